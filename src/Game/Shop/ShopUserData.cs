/*
 * Keeps the saved record of what a player has taken from the shop and turns it over by day, week
 * and four-week month. Purchases and ads are counted by id in dictionaries, and the methods listed
 * in NewDayResets empty the counts whose time is up. Week and month hang together: ResetNewWeek
 * lowers WeekRemainingInMonth, and the next read of that property begins a new month if the old
 * one is spent. Dictionaries and lists are changed in place, past the setters, so the code that
 * changes them has to see to DataChanged.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>What was taken of the shop: products, packs and bundles with their limits, older passes, and offers that end.</summary>
[Block("shopuserdata")]
public sealed partial class ShopUserData : ISaveRoamingData
{
    /// <summary>
    /// In seconds, like the week ends that ResetNewWeek divides by it.
    /// </summary>
    private const int Week = 7 * ConfigStatic.TIME_SECONDS_OF_DAY,
        WeeksInMonth = 4;

    /// <summary>By product id.</summary>
    [field: Saved("0")]
    public Dictionary<string, int> BundlePurchased { get; private set; } = [];

    /// <summary>
    /// By item id, for the running day: ResetNewDay empties it.
    /// </summary>
    [field: Saved("1")]
    public Dictionary<int, int> AdsPackWatched { get; private set; } = [];

    [field: Saved("2")]
    public int SpecialBreadPurchase
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public List<int> LvlAccPassClaimed { get; private set; } = [];

    [field: Saved("5")]
    public List<int> LvlAccPassPreClaimed { get; private set; } = [];

    [field: Saved("6")]
    public List<int> HeroGrowthPassClaimed { get; private set; } = [];

    [field: Saved("7")]
    public List<int> HeroGrowthPassPreClaimed { get; private set; } = [];

    [field: Saved("8")]
    public List<int> EquipmentGrowthPassClaimed { get; private set; } = [];

    [field: Saved("9")]
    public List<int> EquipmentGrowthPassPreClaimed { get; private set; } = [];

    /// <summary>Summons so far, which the growth passes count.</summary>
    [field: Saved("10")]
    public int HeroSummonAccumulation
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public int EquipmentSummonAccumulation
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("12")]
    public float TotalPurchaseUsd
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    [field: Saved("16")]
    public SubscriptionUserData GoldMonthly { get; private set; } = new();

    [field: Saved("17")]
    public SubscriptionUserData GemMonthly { get; private set; } = new();

    [field: Saved("18")]
    public List<int> CampaignPassClaimed { get; private set; } = [];

    [field: Saved("19")]
    public List<int> CampaignPassPreClaimed { get; private set; } = [];

    [field: Saved("20")]
    public List<int> TowerPassClaimed { get; private set; } = [];

    [field: Saved("21")]
    public List<int> TowerPassPreClaimed { get; private set; } = [];

    [field: Saved("26")]
    public Dictionary<int, int> DailyBundlePurchase { get; private set; } = [];

    [field: Saved("27")]
    public Dictionary<int, int> WeeklyBundlePurchase { get; private set; } = [];

    [field: Saved("28")]
    public Dictionary<int, int> MonthlyBundlePurchase { get; private set; } = [];

    /// <summary>
    /// Also the point from which ResetNewWeek measures how many weeks have gone by.
    /// </summary>
    [field: Saved("29")]
    public long TimeResetNewWeek
    {
        get => WeekEnd(ref field);
        set => Set(ref field, value);
    }

    /// <summary>A shop month is four weeks; the first look at a spent one, or at a number that no month has, begins the next.</summary>
    [field: Saved("30")]
    public int WeekRemainingInMonth
    {
        get
        {
            // Reading can change the record: a count of 0 is replaced by 4 and the monthly
            // purchases are emptied. ResetMonth has to set the count without reading it first, or
            // the two would call each other without end.
            if (field is < 1 or > WeeksInMonth)
                ResetMonth();
            return field;
        }
        set => Set(ref field, value);
    }

    [field: Saved("31")]
    public bool ClaimCampaignBundleFree
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("32")]
    public bool IsHasNewCampaignBundle
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Any type but GoldMonthlyNew gets the gem record, so a third kind of subscription would share
    /// it unless it has a case of its own.
    /// </summary>
    public SubscriptionUserData RecordOf(SubscriptionConfigItem offer) =>
        offer.BundleType == StoreBundleType.GoldMonthlyNew ? GoldMonthly : GemMonthly;

    public void AddItemPurchase(string productId)
    {
        // The dictionary would throw on a null key.
        if (string.IsNullOrEmpty(productId))
            return;
        BundlePurchased[productId] = BundlePurchased.GetValueOrDefault(productId) + 1;
        DataChanged();
    }

    /// <summary>
    /// Counts purchases, not products: two of one and one of another make 3, and an empty record
    /// makes 0.
    /// </summary>
    public int GetTotalPurchasedCount() => BundlePurchased.Values.Sum();

    public void UpdateAdsPackData(int itemId) => this.Count(AdsPackWatched, itemId, 1);

    public int GetNumberAdsPackWatched(int itemId) => AdsPackWatched.GetValueOrDefault(itemId);

    public void PurchaseDailyBundle(int id) => this.Count(DailyBundlePurchase, id, 1);

    public void PurchaseWeeklyBundle(int id) => this.Count(WeeklyBundlePurchase, id, 1);

    public void PurchaseMonthlyBundle(int id) => this.Count(MonthlyBundlePurchase, id, 1);

    public long GetDailyBundleRemain() => NewDay.Left(TimeResetNewDay);

    public long GetWeeklyBundleRemain() => NewDay.WeekLeft(TimeResetNewWeek);

    /// <summary>
    /// Asking can change the record: if the month is spent, the read begins a new one, and the
    /// answer is for that one.
    /// </summary>
    public long GetMonthlyBundleRemain() => TimeManager.GetEndTimeOfMonthSeconds(WeekRemainingInMonth) - TimeManager.NowInSeconds;

    /// <summary>
    /// The week stands before the month because ResetNewWeek may use up the last week, which
    /// ResetNewMonth then notices. The other way round, a spent month would wait for its next
    /// reader.
    /// </summary>
    public override IEnumerable<Action> NewDayResets =>
        [ResetNewDay, ResetNewWeek, ResetNewMonth, () => ClaimCampaignBundleFree = false, NoteEnds];

    public bool IsCanResetNewDay() => NewDay.IsDue(TimeResetNewDay);

    public bool IsCanResetNewWeek() => NewDay.IsWeekDue(TimeResetNewWeek);

    public void ResetNewDay()
    {
        // Without this, a second call on the same day would give the day's limits back.
        if (!IsCanResetNewDay())
            return;
        (TimeResetNewDay, SpecialBreadPurchase) = (NewDay.End, 0);
        // Reports nothing by itself; the DataChanged in ClearDailyBundle, right after, covers
        // both.
        AdsPackWatched.Clear();
        ClearDailyBundle();
    }

    public void ResetNewWeek()
    {
        if (!IsCanResetNewWeek())
            return;
        // The month's shelf has said on which day it is filled again, also to whoever was away for weeks.
        long end = NewDay.WeekEnd;
        // Takes off the whole weeks between the stored end and the new one, at least 1. With 3
        // weeks left, an end two weeks behind leaves 1; with 1 left it gives -1, and the next read
        // begins a month of 4. This has to run before TimeResetNewWeek is set, or the gap would be
        // 0 and a long absence would count as one week.
        WeekRemainingInMonth -= (int)Math.Max(1, (end - TimeResetNewWeek) / Week);
        TimeResetNewWeek = end;
        ClearWeeklyBundle();
    }

    /// <summary>
    /// The read itself is the work: the getter begins a new month when the count is spent. Without
    /// it the old monthly purchases would stay until something else asked for the count.
    /// </summary>
    public void ResetNewMonth() => _ = WeekRemainingInMonth;

    public void ResetMonth()
    {
        WeekRemainingInMonth = WeeksInMonth;
        ClearMonthlyBundle();
    }

    public void ClearDailyBundle() => Clear(DailyBundlePurchase);

    public void ClearWeeklyBundle() => Clear(WeeklyBundlePurchase);

    public void ClearMonthlyBundle() => Clear(MonthlyBundlePurchase);

    /// <summary>
    /// Empties what was bought and claimed, but sets neither the reset times nor the weeks left in
    /// the month.
    /// </summary>
    public void ClearShopUserdata()
    {
        BundlePurchased.Clear();
        AdsPackWatched.Clear();
        SpecialBreadPurchase = 0;
        HeroSummonAccumulation = 0;
        EquipmentSummonAccumulation = 0;
        TotalPurchaseUsd = 0;
        ClaimCampaignBundleFree = false;
        // A pass list has to stand in this array to be emptied.
        List<int>[] claimed =
        [
            LvlAccPassClaimed,
            LvlAccPassPreClaimed,
            HeroGrowthPassClaimed,
            HeroGrowthPassPreClaimed,
            EquipmentGrowthPassClaimed,
            EquipmentGrowthPassPreClaimed,
            CampaignPassClaimed,
            CampaignPassPreClaimed,
            TowerPassClaimed,
            TowerPassPreClaimed,
        ];
        Array.ForEach(claimed, list => list.Clear());
        FlashSales.Clear();
        FlashSaleByMode.Clear();
        ClearGachaBundleData();
        GoldMonthly.Clear();
        GemMonthly.Clear();
        Player.PassUserData.ClearPassUserData();
        // These come last, so that their DataChanged follows the lists and dictionaries emptied
        // above without a report.
        ClearDailyBundle();
        ClearWeeklyBundle();
        ClearMonthlyBundle();
    }

    /// <summary>
    /// Empties the dictionary instead of replacing it, so no setter runs and the change is reported
    /// by hand.
    /// </summary>
    private void Clear(Dictionary<int, int> counts)
    {
        counts.Clear();
        DataChanged();
    }
}
