using Emberhold.Events.Festivals;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>The player's part in the online events: a record for each.</summary>
[Block("eventuserdata")]
public sealed class EventUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public EventNewbieUserData NewbieUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>Rate-up events, by hero or eidolon pair.</summary>
    [field: Saved("1")]
    public Dictionary<int, BaseEventOnlineUserData> EventOnlineData
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("3")]
    public EidolonEventUserData EidolonEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("4")]
    public Dictionary<int, RateUpUserData> DictRateUpEvent
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("5")]
    public EventHalloweenUserData EventHalloweenUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("6")]
    public EventBlackFridayUserData EventBlackFridayUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("7")]
    public XmasEventUserData XmasEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("8")]
    public LunarNYEventUserData LunarNyEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("9")]
    public BirthDayEventUserData BirthDayEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("10")]
    public SpringEventUserData SpringEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("11")]
    public EventSoulboundUserData EventSoulboundUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("12")]
    public Summer1EventUserData EventSummer1UserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("13")]
    public Summer2EventUserData EventSummer2UserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("14")]
    public EventHeroUserData EventHeroUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("15")]
    public EventGoldenFallUserData EventGoldenFallUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("16")]
    public MidAutumnFestivalEventUserData MidAutumnFestivalEventUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    public IEnumerable<Action> NewDayResets =>
        [
            NewbieUserData.ResetNewDay,
            .. Festival
                .All.Select(festival => festival.Saved(this))
                .OfType<BaseEventOnlineUserData>()
                .Select(record => (Action)record.ResetNewDay),
        ];

    public BaseEventOnlineUserData GetOrAddEventOnline(int key)
    {
        if (!EventOnlineData.TryGetValue(key, out var data))
            EventOnlineData[key] = data = Own(new BaseEventOnlineUserData());
        return data;
    }

    public RateUpUserData GetRateUpData(int heroId)
    {
        if (!DictRateUpEvent.TryGetValue(heroId, out var data))
            DictRateUpEvent[heroId] = data = Own(new RateUpUserData());
        return data;
    }

    public void ValidateRateUp(int heroId) => GetRateUpData(heroId);

    public void ResetRateUpData(int heroId) => DictRateUpEvent.GetValueOrDefault(heroId)?.ClearData();

    public void ClearRateUpDict() => DictRateUpEvent = [];
}

/// <summary>Seven days for newcomers: quests, and bundles on offer for a week.</summary>
public sealed class EventNewbieUserData : IRoamingDataChange
{
    public const int BUNDLE_DAY = 7;

    private const int LastDay = 7,
        DailyBundles = 4;

    [field: Saved("00")]
    public int CurrentDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public List<QuestItemUserData> DailyQuest { get; private set; } = [];

    [field: Saved("03")]
    public long TimeResetNewDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("04")]
    public Dictionary<int, int> BundlePurchased
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Below 1 until the bundles were first shown.</summary>
    [field: Saved("05")]
    public long TimeCloseBundle
    {
        get => Until(ref field, BUNDLE_DAY * 86400);
        set => Set(ref field, value);
    } = -1;

    /// <summary>Whoever plays has reached the first day.</summary>
    public int Today => Math.Max(1, CurrentDay);

    public int NumbQuestClaimed => DailyQuest.Count(quest => quest.IsReceived);

    public void ResetNewDay()
    {
        ResetBundleNewDay();
        if (!NewDay.IsDue(TimeResetNewDay) || CurrentDay >= LastDay)
            return;
        (TimeResetNewDay, CurrentDay) = (NewDay.End, CurrentDay + 1);
    }

    public void ResetBundleNewDay()
    {
        for (int bundle = 0; bundle < DailyBundles; bundle++)
            if (BundlePurchased.Remove(bundle))
                DataChanged();
    }

    public int GetTotalQuest() => DailyQuest.Count;

    /// <summary>The first look opens the bundles for a week.</summary>
    public bool CheckShowBundle()
    {
        if (TimeCloseBundle < 1)
            TimeCloseBundle = TimeManager.StartTimeOfDaySeconds + BUNDLE_DAY * 86400;
        return TimeManager.NowInSeconds < TimeCloseBundle;
    }

    public bool IsCanShowNotiBundle() =>
        (TimeCloseBundle < 1 || TimeManager.NowInSeconds < TimeCloseBundle) && GetNumberPurchase(0) == 0;

    public int GetNumberPurchase(int bundle) => BundlePurchased.GetValueOrDefault(bundle);

    public void PurchaseBundle(int bundle) => this.Count(BundlePurchased, bundle, 1);

    public void ClearDataEvent()
    {
        (CurrentDay, BundlePurchased, TimeCloseBundle) = (0, [], 0);
        DailyQuest.Clear();
    }
}

/// <summary>The rate-up summon of one hero or eidolon pair.</summary>
public sealed class RateUpUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public int PityValue
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public List<int> ListClaimedPity
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("2")]
    public Dictionary<int, int> DictBought
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("3")]
    public Dictionary<int, int> DictFreeClaim
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("4")]
    public bool IsClickNoti
    {
        get;
        set => Set(ref field, value);
    }

    public int GetNumberBuy(int pack) => DictBought.GetValueOrDefault(pack);

    public void AddNumberBuy(int pack) => this.Count(DictBought, pack, 1);

    public int GetFreeClaim(int pack) => DictFreeClaim.GetValueOrDefault(pack);

    public void AddFreeClaim(int pack) => this.Count(DictFreeClaim, pack, 1);

    public void AddPityClaim(int milestone) => this.Note(ListClaimedPity, milestone);

    /// <summary>A pack was bought, and what comes with it for free is still there.</summary>
    public bool FreePackNoti(int pack) => GetNumberBuy(pack) > 0 && GetFreeClaim(pack) == 0;

    public bool FreePackNoti() => DictBought.Keys.Any(FreePackNoti);

    /// <summary>The guest comes again. The calls go on counting.</summary>
    public void ClearData() => (IsClickNoti, DictBought, DictFreeClaim) = (false, [], []);
}
