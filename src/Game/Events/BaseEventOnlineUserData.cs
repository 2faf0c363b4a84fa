using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>What every event keeps: its season and window as last seen, its quests, and how often each bundle was bought.</summary>
public class BaseEventOnlineUserData : IRoamingDataChange
{
    private const string DailyBundle = "0";

    [field: Saved("0")] public long TimeStart { get; set => Set(ref field, value); }
    [field: Saved("1")] public long TimeEnd { get; set => Set(ref field, value); }
    [field: Saved("2")] public bool IsOpenEvent { get; set => Set(ref field, value); }
    [field: Saved("3")] public Dictionary<int, QuestItemUserData> Quest { get; set => Set(ref field, value); } = [];
    [field: Saved("4")] public int EventType { get; set => Set(ref field, value); }
    [field: Saved("5")] public int SeasonId { get; set => Set(ref field, value); }
    [field: Saved("6")] public Dictionary<string, int> BundlePurchased { get; set => Set(ref field, value); } = [];

    /// <summary>On how many days the player has looked in; 0 once the host has said goodbye.</summary>
    [field: Saved("40")] public int Visits { get; private set => Set(ref field, value); }

    [field: Saved("41")] public long LastVisit { get; private set => Set(ref field, value); }

    /// <summary>Counts a day on which the player looks in. What was before this season is forgotten.</summary>
    public void Visit()
    {
        if (LastVisit < TimeStart) Visits = 0;
        if (Visits == 0 || LastVisit < TimeManager.StartTimeOfDaySeconds) Visits++;
        LastVisit = TimeManager.NowInSeconds;
    }

    public void SayGoodbye() => Visits = 0;

    public void InitQuest(int questId)
    {
        if (!Quest.ContainsKey(questId)) Quest[questId] = Own(new QuestItemUserData(questId, null));
    }

    public void PurchaseBundle(int bundle)
    {
        BundlePurchased[$"{bundle}"] = GetNumberPurchase(bundle) + 1;
        DataChanged();
    }

    public int GetNumberPurchase(int bundle) => BundlePurchased.GetValueOrDefault($"{bundle}");

    /// <summary>Takes all the player has of a money that the event brought.</summary>
    public void SpendData(MoneyType type)
    {
        int amount = BaseUserData.Instance.CurrencyRoamingData.GetMoney(type);
        if (amount >= 1) RewardUtils.SpentData(type, amount, "clear_res_end_event");
    }

    /// <summary>Its first bundle can be taken every day; else all are sold by the season.</summary>
    protected virtual bool HasDailyBundle => true;

    /// <summary>The moneys that the event brings and that are worth nothing without it.</summary>
    protected virtual MoneyType[] EventMoney => [];

    /// <summary>Takes what the event brought, once it is over.</summary>
    public virtual void ClearEventResource()
    {
        foreach (var money in EventMoney) SpendData(money);
    }

    /// <summary>Takes over what the schedule says. Another season begins with an empty record.</summary>
    public void SetDataConfig(EventSchedule entry)
    {
        var player = BaseUserData.Instance.EventUserData;
        if (SeasonId != entry.SeasonId)
        {
            Log.Info($"[Event] reset event type: {entry.EventType}");
            if (EventOnlineService.IsEventOnlineGroup((EventOnlineType)EventType)) player.ResetRateUpData(EventType);
            ResetEvent(entry);
            return;
        }
        (TimeStart, TimeEnd, EventType, IsOpenEvent) = (entry.StartTime, entry.EndTime, entry.EventType, entry.IsOpenEvent);
        if (IsOpenEvent && Utils.IsIdHeroUr(EventType)) player.ValidateRateUp(EventType);
    }

    /// <summary>A new day: the daily bundle can be taken again.</summary>
    public virtual void ResetNewDay()
    {
        if (HasDailyBundle && BundlePurchased.Remove(DailyBundle)) DataChanged();
    }

    /// <summary>Begins the season anew, for operators.</summary>
    public void CheatClearData()
    {
        ClearEventResource();
        ResetQuest();
        BundlePurchased = [];
        ClearSeason();
    }

    /// <summary>Finishes every quest, for operators.</summary>
    public void CompleteQuest()
    {
        foreach (var quest in Quest.Values) quest.SetComplete(true);
    }

    /// <summary>What a derived record keeps for one season only.</summary>
    protected virtual void ClearSeason() { }

    protected void ResetQuest()
    {
        foreach (var quest in Quest.Values) quest.ResetData();
    }

    private void ResetEvent(EventSchedule entry)
    {
        ClearEventResource();
        (TimeStart, TimeEnd, EventType, SeasonId, IsOpenEvent) = (entry.StartTime, entry.EndTime, entry.EventType, entry.SeasonId, entry.IsOpenEvent);
        (BundlePurchased, Quest) = ([], []);
        ClearSeason();
    }
}
