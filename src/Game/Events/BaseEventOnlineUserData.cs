using Emberhold.Core;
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

    /// <summary>Takes what the event brought and is worth nothing without it.</summary>
    public virtual void ClearEventResource() { }

    public virtual void ResetNewDay() { }

    public virtual void CheatClearData()
    {
        foreach (var quest in Quest.Values) quest.ResetData();
        BundlePurchased = [];
    }
}

public sealed class EidolonEventUserData : BaseEventOnlineUserData;

public sealed class EventHalloweenUserData : BaseEventOnlineUserData;

public sealed class EventBlackFridayUserData : BaseEventOnlineUserData;

public sealed class XmasEventUserData : BaseEventOnlineUserData;

public sealed class LunarNYEventUserData : BaseEventOnlineUserData;

public sealed class BirthDayEventUserData : BaseEventOnlineUserData;

public sealed class SpringEventUserData : BaseEventOnlineUserData;

public sealed class EventSoulboundUserData : BaseEventOnlineUserData;

public sealed class Summer1EventUserData : BaseEventOnlineUserData;

public sealed class Summer2EventUserData : BaseEventOnlineUserData;

public sealed class EventHeroUserData : BaseEventOnlineUserData;

public sealed class EventGoldenFallUserData : BaseEventOnlineUserData;

public sealed class MidAutumnFestivalEventUserData : BaseEventOnlineUserData;
