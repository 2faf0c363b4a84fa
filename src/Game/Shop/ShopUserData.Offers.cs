/*
 * Keeps the player's offers that run for a time and opens those that are due. OpenDue is the way
 * in: it catches up on growth offers, begins flash sales by kind and opens campaign offers, and
 * ShopSales later reads and counts on the records made here. An offer that has ended keeps its
 * record, which is what stops it from being opened again. For the countdown, campaign offers go
 * first, with the latest end among them; only without any does the soonest end of the other sales
 * count.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Offers that end: flash sales, and bundles that help a new hero, eidolon or soulbound item to grow.</summary>
public sealed partial class ShopUserData
{
    /// <summary>
    /// Holds at most one record for each kind, added by GetFlashSaleUserData when the kind is first
    /// asked for.
    /// </summary>
    [field: Saved("13")]
    public List<FlashSaleUserData> FlashSales { get; private set; } = [];

    /// <summary>By hero, or by soulbound item made for one.</summary>
    [field: Saved("14")]
    public Dictionary<int, FlashSaleNewUserData> GachaBundle { get; private set; } = [];

    /// <summary>
    /// By the id of the eidolon.
    /// </summary>
    [field: Saved("23")]
    public Dictionary<int, FlashSaleNewUserData> EidolonGrowthBundle { get; private set; } = [];

    /// <summary>
    /// First by kind, then by the id of the offer. The inner dictionary appears with the first
    /// offer of its kind.
    /// </summary>
    [field: Saved("24")]
    public Dictionary<StoreBundleType, Dictionary<int, FlashSaleNewUserData>> FlashSaleByMode { get; private set; } = [];

    [field: Saved("25")]
    public Dictionary<int, FlashSaleNewUserData> SoulboundGrowthBundle { get; private set; } = [];

    /// <summary>
    /// Never answers null: an unknown kind gets a fresh record, which is kept. Even a mere
    /// question, such as the ones in ShopSales, can therefore lengthen FlashSales, so don't call
    /// this while looping over that list.
    /// </summary>
    public FlashSaleUserData GetFlashSaleUserData(StoreBundleType type)
    {
        if (FlashSales.Find(sale => sale.BundleType == type) is { } known)
            return known;
        var sale = Own(new FlashSaleUserData { BundleType = type });
        FlashSales.Add(sale);
        return sale;
    }

    public List<StoreBundleType> GetFlashSaleActive() =>
        [.. FlashSales.Where(sale => sale.CanShowBundle()).Select(sale => sale.BundleType)];

    public List<StoreBundleType> CheckCanPopupFlashSale()
    {
        var active = GetFlashSaleActive();
        // Campaign offers are kept in FlashSaleByMode and not in FlashSales, so they are added by
        // hand, as one entry however many are open.
        if (GetListFlashSaleNew().Count > 0)
            active.Add(StoreBundleType.FlashSaleCampaignPack);
        return active;
    }

    /// <summary>Seconds of the offer to count down; -1 when there is none.</summary>
    public long GetTimeRemainFlashSale() =>
        GetListFlashSaleNew() is { Count: > 0 } offers
            ? offers[^1].TimeEnd - TimeManager.NowInSeconds
            : FlashSales.Where(sale => sale.CanShowBundle()).Select(sale => sale.GetTimeRemain()).DefaultIfEmpty(-1).Min();

    public void AddNewFlashSaleByMode(StoreBundleType type, int bundleId, int limit, long endTime)
    {
        if (!FlashSaleByMode.TryGetValue(type, out var offers))
            FlashSaleByMode[type] = offers = [];
        // TryAdd leaves an offer with the same id as it is, so its end and its count don't start
        // over. The end is a point in time in seconds, not a duration.
        offers.TryAdd(bundleId, Own(new FlashSaleNewUserData(bundleId, limit, endTime)));
    }

    /// <summary>The offers of a kind, in the order of their ids.</summary>
    public SortedDictionary<int, FlashSaleNewUserData> GetListFlashSaleByType(StoreBundleType type) =>
        new(FlashSaleByMode.GetValueOrDefault(type) ?? []);

    /// <summary>
    /// Null if either the kind or the offer is unknown; ShopSales reads that as none bought and
    /// none allowed.
    /// </summary>
    public FlashSaleNewUserData? GetItemFlashSaleByType(StoreBundleType type, int bundleId) =>
        FlashSaleByMode.GetValueOrDefault(type)?.GetValueOrDefault(bundleId);

    /// <summary>The campaign's open offers, the one that ends first in front.</summary>
    public List<FlashSaleNewUserData> GetListFlashSaleNew() =>
        [
            .. GetListFlashSaleByType(StoreBundleType.FlashSaleCampaignPack)
                .Values.Where(offer => offer.IsActive)
                .OrderBy(offer => offer.TimeEnd),
        ];

    /// <summary>
    /// True for an offer that has ended as well, since only the key is looked at. CheckAddUnlocked
    /// relies on this to open a hero's offer just once.
    /// </summary>
    public bool CheckHasHeroBundleGrowth(int id) => GachaBundle.ContainsKey(id);

    /// <summary>
    /// Replaces a record that is already there, together with its count, unlike the soulbound
    /// method below. Ask CheckHasHeroBundleGrowth first.
    /// </summary>
    public void AddHeroGrowthBundleData(int heroId, int limit, long endTime) =>
        GachaBundle[heroId] = Own(new FlashSaleNewUserData(heroId, limit, endTime));

    /// <summary>
    /// Replaces an existing record too; CheckAddUnlocked leaves out eidolons that have one.
    /// </summary>
    public void AddEidolonGrowthBundleData(int eidolonId, int limit, long endTime) =>
        EidolonGrowthBundle[eidolonId] = Own(new FlashSaleNewUserData(eidolonId, limit, endTime));

    /// <summary>An offer that is already there stays.</summary>
    public void AddSoulboundGrowthBundleData(int id, int limit, long endTime)
    {
        if (!SoulboundGrowthBundle.ContainsKey(id))
            SoulboundGrowthBundle[id] = Own(new FlashSaleNewUserData(id, limit, endTime));
    }

    /// <summary>
    /// The dictionary also holds ids that are not those of such heroes, so they are sifted out by
    /// key. The answer is a new dictionary, but its values are the saved records themselves.
    /// </summary>
    public Dictionary<int, FlashSaleNewUserData> GetHeroGrowthBundleActive() =>
        GachaBundle.Where(offer => Utils.IsIdHeroUr(offer.Key) && offer.Value.IsActive).ToDictionary();

    public Dictionary<int, FlashSaleNewUserData> GetEidolonGrowthBundleActive() =>
        EidolonGrowthBundle.Where(offer => offer.Value.IsActive).ToDictionary();

    public Dictionary<int, FlashSaleNewUserData> GetSoulboundGrowthBundleActive() =>
        SoulboundGrowthBundle.Where(offer => offer.Value.IsActive).ToDictionary();

    /// <summary>Opens the campaign's offers whose stage is cleared by now; answers how many are new.</summary>
    public int ValidateFlashSaleCampaign()
    {
        // A sorted copy that includes ended offers, so each row is opened once and never again
        // after its time is up.
        var known = GetListFlashSaleByType(StoreBundleType.FlashSaleCampaignPack);
        var due = Tables
            .GetData<FlashSaleIapConfig>()
            .CampaignPack.Where(row => !row.IsHidden && !known.ContainsKey(row.ItemId) && row.IsPassMapCondition())
            .ToList();
        // The end is fixed at the moment of opening: at second 1000, a row with a Time of 3600
        // ends at 4600.
        foreach (var row in due)
            AddNewFlashSaleByMode(
                StoreBundleType.FlashSaleCampaignPack,
                row.ItemId,
                row.Limit,
                TimeManager.NowInSeconds + row.Time
            );
        return due.Count;
    }

    /// <summary>Opens every offer whose time has come; answers the sales among them.</summary>
    public List<StoreBundleType> OpenDue()
    {
        // Growth offers opened here are not part of the answer, which names sales only.
        CheckAddUnlocked();
        // BeginFlashSale serves as the filter but also starts the sale. Spreading into a list runs
        // it at once for each row; left as a lazy query, nothing would begin until somebody read
        // it.
        List<StoreBundleType> begun =
        [
            .. Tables.GetData<IapDataConfig>().FlashSale.Select(row => row.BundleType).Where(BeginFlashSale),
        ];
        if (ValidateFlashSaleCampaign() > 0)
            begun.Add(StoreBundleType.FlashSaleCampaignPack);
        return begun;
    }

    /// <summary>Begins the sale of a kind once its stage is won. Two of them wait until the player has settled in.</summary>
    public bool BeginFlashSale(StoreBundleType type)
    {
        // Compared with the days since the first start: RubyBundle is refused on day 1 and can
        // begin from day 2. Other kinds need only CanActiveBundle.
        int firstDay = type switch
        {
            StoreBundleType.RubyBundle => 2,
            StoreBundleType.HeroGachaBundle => 3,
            _ => 0,
        };
        var sale = GetFlashSaleUserData(type);
        if (!sale.CanActiveBundle() || Player.AnalyticsUserData.DaysSinceFirstOpen < firstDay)
            return false;
        sale.ActiveBundle();
        return true;
    }

    /// <summary>Opens the offers of units and items that came before their offers did.</summary>
    public void CheckAddUnlocked()
    {
        var inventory = Player.InventoryUserData;
        // This runs with each OpenDue, so what already has an offer must be passed over.
        foreach (var hero in inventory.GetListHeroUnlocked().Where(hero => Utils.IsIdHeroUr(hero.HeroId)))
        {
            if (!CheckHasHeroBundleGrowth(hero.HeroId))
                GrowthOffers.OpenForHero(hero.HeroId);
            // Asked apart from the hero's own offer, because the hero may reach this level long
            // after that one was opened.
            if (hero.Level >= ConfigStatic.HERO_LEVEL_TRIGGER_SOULBOUND)
                GrowthOffers.OpenSoulboundsOf(hero.HeroId);
        }
        foreach (var eidolon in inventory.GetAllEidolonUnlocked().Where(eidolon => !EidolonGrowthBundle.ContainsKey(eidolon.ID)))
            GrowthOffers.OpenForEidolon(eidolon.ID);
        // Several items can share a FullId, and one offer serves them all.
        foreach (int soulbound in inventory.GetListSoulboundItem().Select(item => item.FullId).Distinct())
            GrowthOffers.OpenForSoulbound(soulbound);
    }

    /// <summary>What a clock that was ahead began lasts no longer than others.</summary>
    private void NoteEnds()
    {
        if (!Player.DailyUserData.IsLater)
            return;
        // A start that lies ahead is pulled back to now, an earlier one stays: at second 4000, a
        // start of 5000 becomes 4000 and one of 3000 is kept.
        foreach (var sale in FlashSales)
            sale.TimeStart = Math.Min(sale.TimeStart, TimeManager.NowInSeconds);
        // Each dictionary of timed offers has to be listed here, or its offers miss NoteEnd.
        Dictionary<int, FlashSaleNewUserData>[] all =
        [
            .. FlashSaleByMode.Values,
            GachaBundle,
            EidolonGrowthBundle,
            SoulboundGrowthBundle,
        ];
        foreach (var offer in all.SelectMany(offers => offers.Values))
            offer.NoteEnd();
    }

    /// <summary>
    /// Empties all three growth dictionaries, not only the one it is named for, and leaves flash
    /// sales and campaign offers alone. With the records gone, the next CheckAddUnlocked takes
    /// those heroes and eidolons for new and asks for their offers again.
    /// </summary>
    public void ClearGachaBundleData()
    {
        GachaBundle.Clear();
        EidolonGrowthBundle.Clear();
        SoulboundGrowthBundle.Clear();
        DataChanged();
    }
}
