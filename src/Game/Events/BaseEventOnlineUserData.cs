using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>What every event keeps: its season and window as last seen, its quests, and how often each bundle was bought.</summary>
public class BaseEventOnlineUserData : IRoamingDataChange
{
    private const string DailyBundle = "0";
    private const int SeasonsKept = 2;

    [field: Saved("0")]
    public long TimeStart
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public long TimeEnd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public bool IsOpenEvent
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public Dictionary<int, QuestItemUserData> Quest
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("4")]
    public int EventType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("5")]
    public int SeasonId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public Dictionary<string, int> BundlePurchased
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>On how many days the player has looked in; 0 once the host has said goodbye.</summary>
    [field: Saved("40")]
    public int Visits
    {
        get;
        private set => Set(ref field, value);
    }

    [field: Saved("41")]
    public long LastVisit
    {
        get;
        private set => Set(ref field, value);
    }

    /// <summary>The event's money, while the season doesn't run.</summary>
    [field: Saved("42")]
    private Dictionary<int, int> Purse
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>How much of it was changed into gems.</summary>
    [field: Saved("43")]
    private Dictionary<int, int> Changed
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>The player could take part, and what was earned isn't paid yet.</summary>
    [field: Saved("44")]
    private bool IsOwing
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>What the end has paid, until the host has told of it.</summary>
    [field: Saved("45")]
    public List<ResourceDataExtra> Gifts
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>And which money it has changed.</summary>
    [field: Saved("46")]
    public List<ResourceDataExtra> Rests
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("47")]
    private List<LeftSeason> Left
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Counts a day on which the player looks in. What was before this season is forgotten.</summary>
    public void Visit()
    {
        if (LastVisit < TimeStart)
            Visits = 0;
        if (Visits == 0 || LastVisit < TimeManager.StartTimeOfDaySeconds)
            Visits++;
        LastVisit = TimeManager.NowInSeconds;
    }

    public void SayGoodbye() => (Visits, Gifts, Rests) = (0, [], []);

    public void PurchaseBundle(int bundle)
    {
        BundlePurchased[$"{bundle}"] = GetNumberPurchase(bundle) + 1;
        DataChanged();
    }

    public int GetNumberPurchase(int bundle) => BundlePurchased.GetValueOrDefault($"{bundle}");

    /// <summary>What was bought for the event's money, by its offers.</summary>
    protected virtual Dictionary<int, int> Exchanged => [];

    public void AddNumberExchange(int offer, int number) => this.Count(Exchanged, offer, number);

    public int GetNumberExchange(int offer) => Exchanged.GetValueOrDefault(offer);

    /// <summary>Takes all the player has of a money that the event brought; answers how much it was.</summary>
    public int SpendData(MoneyType type)
    {
        int amount = Player.CurrencyRoamingData.GetMoney(type);
        if (amount >= 1)
            RewardUtils.SpentData(type, amount, "clear_res_end_event");
        return amount;
    }

    /// <summary>Its first bundle can be taken every day; else all are sold by the season.</summary>
    protected virtual bool HasDailyBundle => true;

    /// <summary>The festival that it is kept for; guests of the tavern have none.</summary>
    private Festival? Festival => Festival.Find((EventOnlineType)EventType);

    private MoneyType[] EventMoney => Festival?.OwnMoney ?? [];

    /// <summary>Puts the event's money aside. It is worth nothing without the event, and is there again should the season go on.</summary>
    public virtual void ClearEventResource()
    {
        foreach (var money in EventMoney)
            if (SpendData(money) is > 0 and var amount)
                this.Count(Purse, (int)money, amount);
    }

    /// <summary>
    /// Takes over what the schedule says. Another season begins with an empty record,
    /// or goes on where it was left: a clock that was wrong once takes nothing.
    /// </summary>
    public void SetDataConfig(EventSchedule entry)
    {
        var player = Player.EventUserData;
        EventType = entry.EventType;
        if (SeasonId != entry.SeasonId)
        {
            Log.Info($"[Event] reset event type: {entry.EventType}");
            ResetEvent(entry);
            if (EventOnlineService.IsEventOnlineGroup((EventOnlineType)EventType))
                player.ResetRateUpData(EventType);
        }
        TimeStart = entry.StartTime;
        TimeEnd = entry.EndTime;
        IsOpenEvent = entry.IsOpenEvent;
        if (IsOpenEvent)
            GoOn();
        else
            Settle();
        if (IsOpenEvent && Utils.IsIdHeroUr(EventType))
            player.ValidateRateUp(EventType);
    }

    /// <summary>Once the season is over: pays what was earned and never taken, and changes the money that is left. The host tells of it.</summary>
    public void Settle()
    {
        if (IsOver)
            PayOut();
    }

    private void PayOut()
    {
        if (IsOwing)
        {
            IsOwing = false;
            var given =
                EventOnlineService.IsEventOnlineGroup((EventOnlineType)EventType) ? GuestCalls.Take(EventType)
                : Festival is { } festival ? FestivalEnd.Take(festival)
                : [];
            Gifts = RewardUtils.CompactGift([
                .. Gifts,
                .. given.Where(gift => gift.ResourceType != ResourceType.Money || !EventMoney.Contains(gift.MoneyType)),
            ]);
        }
        ClearEventResource();
        foreach (var (money, amount) in Purse)
        {
            // The end may come twice, when the clock was ahead. What was changed then isn't changed again.
            int rest = amount - Changed.GetValueOrDefault(money);
            if (rest <= 0 || FestivalEnd.GemsFor((MoneyType)money, rest) is not (> 0 and var gems))
                continue;
            Changed[money] = amount;
            Rests = [.. Rests, new((MoneyType)money, rest)];
            RewardUtils.EarnData(MoneyType.Gem, gems, "event_rest");
        }
    }

    /// <summary>A new day: the daily bundle can be taken again.</summary>
    public virtual void ResetNewDay()
    {
        // Before anything of the last day is forgotten.
        Settle();
        if (HasDailyBundle && BundlePurchased.Remove(DailyBundle))
            DataChanged();
    }

    /// <summary>Begins the season anew, for operators.</summary>
    public void CheatClearData()
    {
        ClearEventResource();
        (Purse, Changed) = ([], []);
        ResetQuest();
        BundlePurchased = [];
        ClearSeason();
    }

    /// <summary>Finishes every quest, for operators.</summary>
    public void CompleteQuest()
    {
        foreach (var quest in Quest.Values)
            quest.SetComplete(true);
    }

    /// <summary>What a derived record keeps for one season only.</summary>
    protected virtual void ClearSeason() { }

    protected void ResetQuest()
    {
        foreach (var quest in Quest.Values)
            quest.ResetData();
    }

    /// <summary>As the server's clock tells it. The operators may keep an event open beyond its time.</summary>
    public bool IsOver =>
        TimeManager.IsSyncedTime
        && TimeStart >= 0
        && TimeEnd > 0
        && TimeEnd <= TimeManager.NowInSeconds
        && !(
            EventOnlineService.Instance.GetEventData((EventOnlineType)EventType) is { IsOpenEvent: true } entry
            && entry.SeasonId == SeasonId
        );

    private void ResetEvent(EventSchedule entry)
    {
        // Operators may let another season begin before this one's time is up. One that
        // lies ahead hasn't ended: the clock is wrong now, and the season comes again.
        if (IsOver || IsOwing && TimeManager.IsSyncedTime && TimeStart <= TimeManager.NowInSeconds)
            PayOut();
        ClearEventResource();
        var left = Left;
        Left = [];
        if (TimeEnd != 0)
            left.Add(new(SeasonId, SavedJson.Write(this)));

        TimeStart = entry.StartTime;
        TimeEnd = entry.EndTime;
        SeasonId = entry.SeasonId;
        IsOpenEvent = entry.IsOpenEvent;
        BundlePurchased = [];
        Quest = [];
        Visits = 0;
        LastVisit = 0;
        IsOwing = false;
        Purse = [];
        Changed = [];
        Gifts = [];
        Rests = [];
        ClearSeason();
        if (left.Find(one => one.Id == SeasonId) is { } before)
        {
            left.Remove(before);
            SavedJson.Fill(this, before.Record);
            SetDataSave(RoamingData);
            // Whoever has looked in today has had what the day brings.
            if (LastVisit < TimeManager.StartTimeOfDaySeconds || LastVisit > TimeManager.EndTimeOfDaySeconds)
                ResetNewDay();
        }
        Left = [.. left.TakeLast(SeasonsKept)];
    }

    /// <summary>The season runs, perhaps again.</summary>
    private void GoOn()
    {
        IsOwing = true;
        if (Festival is { } festival)
            FestivalDays.Begin(festival);
        if (Purse.Count == 0)
            return;
        var purse = Purse;
        Purse = [];
        RewardUtils.AddRewards(purse.Select(money => new ResourceData((MoneyType)money.Key, money.Value)), "event_goes_on");
    }
}

/// <summary>Bundles and quests, and nothing else to keep.</summary>
public sealed class EidolonEventUserData : BaseEventOnlineUserData;

/// <summary>Bundles and quests, and nothing else to keep.</summary>
public sealed class EventHeroUserData : BaseEventOnlineUserData;
