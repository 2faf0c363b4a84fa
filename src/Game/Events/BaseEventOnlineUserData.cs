using Emberhold.Backend;
using Emberhold.Core;
using Emberhold.Protocol;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>What every event keeps: its season and window as last seen, its quests, and how often each bundle was bought.</summary>
public class BaseEventOnlineUserData : IRoamingDataChange
{
    [field: Saved("0")] public long TimeStart { get; set => Set(ref field, value); }
    [field: Saved("1")] public long TimeEnd { get; set => Set(ref field, value); }
    [field: Saved("2")] public bool IsOpenEvent { get; set => Set(ref field, value); }
    [field: Saved("3")] public Dictionary<int, QuestItemUserData> Quest { get; set => Set(ref field, value); } = [];
    [field: Saved("4")] public int EventType { get; set => Set(ref field, value); }
    [field: Saved("5")] public int SeasonId { get; set => Set(ref field, value); }
    [field: Saved("6")] public Dictionary<string, int> BundlePurchased { get; set => Set(ref field, value); } = [];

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

    /// <summary>A new season. What a derived record keeps beyond the base's it clears here.</summary>
    protected virtual void ResetEvent(EventSchedule entry)
    {
        (TimeStart, TimeEnd, EventType, SeasonId, IsOpenEvent) = (entry.StartTime, entry.EndTime, entry.EventType, entry.SeasonId, entry.IsOpenEvent);
        (BundlePurchased, Quest) = ([], []);
    }

    public virtual void ResetNewDay() { }

    public virtual void CheatClearData()
    {
        foreach (var quest in Quest.Values) quest.ResetData();
        BundlePurchased = [];
    }
}

public sealed class EidolonEventUserData : BaseEventOnlineUserData;

public sealed class EventHalloweenUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.HalloweenCoin];
}

public sealed class EventBlackFridayUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.BlackFridayTicket];
}

public sealed class XmasEventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.XmasStaminaPoint, MoneyType.XmasPassPoint, MoneyType.XmasSnowflake];
}

public sealed class LunarNYEventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.LunarNYStaminaPoint, MoneyType.LunarNYPassPoint, MoneyType.LunarNYLixi];
}

public sealed class BirthDayEventUserData : BaseEventOnlineUserData;

public sealed class SpringEventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.SpringGoldenLeaf];
}

public sealed class EventSoulboundUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.TokenSoulboundEvent, MoneyType.StarSoulboundEvent];
}

public sealed class Summer1EventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.SunCoin];
}

public sealed class Summer2EventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.Summer2Exchange, MoneyType.Summer2Ticket];
}

public sealed class EventHeroUserData : BaseEventOnlineUserData;

public sealed class EventGoldenFallUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.OliveBranch];
}

public sealed class MidAutumnFestivalEventUserData : BaseEventOnlineUserData
{
    protected override MoneyType[] EventMoney => [MoneyType.Dice, MoneyType.Lantern];
}
