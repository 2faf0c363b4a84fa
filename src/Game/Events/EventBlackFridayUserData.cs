using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Days with a free and a paid reward, bundles, and summons that favour the heroes the player picks.</summary>
public sealed class EventBlackFridayUserData : BaseEventOnlineUserData
{
    [field: Saved("10")]
    public int CurrentDay
    {
        get;
        private set => Set(ref field, value);
    }

    [field: Saved("13")]
    public List<int> ListCheckinDay
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("14")]
    public List<int> ListClaimFree
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("15")]
    public List<int> ListClaimPre
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("16")]
    public Dictionary<int, int> DictLimited
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("19")]
    public int SummonTotalCount
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Pulls since the last hero of the top rarity. It goes on from season to season.</summary>
    [field: Saved("20")]
    public int GuaranteeCount
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>So many pulls make a window, in which <see cref="UrCount"/> counts the best results.</summary>
    [field: Saved("21")]
    public int OverrideStep
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("22")]
    public int UrCount
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("23")]
    public List<int> ListSelectHero
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Picked heroes that have come.</summary>
    [field: Saved("24")]
    public List<int> ListResultCache
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("25")]
    public bool BlockSelectHero
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How many heroes make a full pick.</summary>
    public int NumberSelectCache { get; set; } = 3;

    /// <summary>
    /// Every day of the event up to today counts as checked in, whether or not
    /// the player came. A clock that is behind for once takes none back.
    /// </summary>
    /// <param name="maxDay">The last day of the season's check-in.</param>
    public void ValidateCurrentDay(int maxDay)
    {
        if (EventOnlineService.Instance.GetEventData(EventOnlineType.BlackFriday) is not { } entry)
            return;
        long elapsed = Math.Max(TimeManager.NowInSeconds - entry.StartTime, 0);
        CheatCheckinDay((int)Math.Max(CurrentDay, Math.Min(elapsed / ConfigStatic.TIME_SECONDS_OF_DAY + 1, maxDay)));
    }

    public void CheatCheckinDay(int day)
    {
        if (day == CurrentDay && ListCheckinDay.Count == day)
            return;
        (CurrentDay, ListCheckinDay) = (day, [.. Enumerable.Range(1, day)]);
    }

    public bool IsCheckin(int day) => ListCheckinDay.Contains(day);

    public bool IsFreeClaimed(int day) => ListClaimFree.Contains(day);

    public void ClaimRewardFree(int day) => this.Note(ListClaimFree, day);

    public void ClaimRewardPre(int day) => this.Note(ListClaimPre, day);

    public void PurchaseLimitedBundle(int bundle) => this.Count(DictLimited, bundle, 1);

    public int GetNumberLimitedPurchase(int bundle) => DictLimited.GetValueOrDefault(bundle);

    public void SetSelectHero(IReadOnlyList<int> heroes) => (ListSelectHero, NumberSelectCache) = ([.. heroes], heroes.Count);

    /// <summary>A pick stays until all of it has come, unless it was never complete.</summary>
    public bool CheckCanSelectHero()
    {
        if (BlockSelectHero && (ListResultCache.Count >= NumberSelectCache || ListSelectHero.Count < NumberSelectCache))
            BlockSelectHero = false;
        return !BlockSelectHero;
    }

    /// <summary>A hero of the top rarity has come; notes it if it was picked.</summary>
    public void ValidateHeroResult(int heroId)
    {
        if (CheckCompleteHero(heroId) || !ListSelectHero.Contains(heroId))
            return;
        this.Note(ListResultCache, heroId);
        if (ListResultCache.Count == NumberSelectCache)
            BlockSelectHero = false;
    }

    public bool CheckCompleteHero(int heroId) => ListResultCache.Contains(heroId);

    public void AddNumberSummon(int number)
    {
        int before = Window;
        SummonTotalCount += number;
        if (Window != before)
            UrCount = 0;
    }

    /// <summary>Begins a new pick.</summary>
    public void ClearSummonData()
    {
        BlockSelectHero = false;
        UrCount = 0;
        ListSelectHero = [];
        ListResultCache = [];
    }

    protected override void ClearSeason()
    {
        CurrentDay = 0;
        ListCheckinDay = [];
        ListClaimFree = [];
        ListClaimPre = [];
        (DictLimited, OverrideStep, SummonTotalCount) = ([], 0, 0);
        ClearSummonData();
    }

    private int Window => OverrideStep == 0 ? 0 : SummonTotalCount / OverrideStep;
}
