/*
 * Builds the shop's offers, exchanges and passes as config objects, made anew on each call. Offers
 * for money come from Offer, Sale, Growth and Subscription, which derive the product id from the
 * bundle type; Bundle makes those for gems, for an ad or for nothing. The passes all go through
 * Pass, which takes a function from step to required level and fills both reward rows. Several
 * lists follow other tables, so a new Legendary hero, eidolon, keepsake or map brings its own
 * offer with it.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>The shop. What is priced in money is given at once, so every such offer is a gift: limited, and worth what the passes of a few weeks are.</summary>
public static class ShopTables
{
    /// <summary>
    /// In seconds: 24 x 60 x 60. Every Time in the shop is built from it.
    /// </summary>
    private const int Day = 86_400;

    /// <summary>
    /// The pass offers share the type LevelUpBundle with a flash sale, so their ids start at 100 to
    /// keep product ids apart: levelupbundle.100 to levelupbundle.106 beside levelupbundle.1. In
    /// the eidolon event the two budgets add up to the gems that set the price: for i = 2, 320 for
    /// tickets and 180 for AncientStone make 500, sold at 4.99. Growth packs use the unit's or
    /// keepsake's own id as the item id.
    /// </summary>
    public static IapDataConfig Products() => new()
    {
        BeginnerPackages =
        [
            Offer(StoreBundleType.StarterPack, 0, 500, [Reward.Of(HeroGachaTicket, 1), Reward.Of(GearGachaTicket, 2), Reward.Of(Bread, 100)]),
            Offer(StoreBundleType.ExpertPack, 1, 1000, [Reward.Of(HeroGachaTicket, 3), Reward.Of(SmallGoldChest, 5), Reward.Of(SmallHeroExpChest, 5)]),
        ],
        SpecialPackages = [Offer(StoreBundleType.SpecialBreadPack, 0, 300, [Reward.Of(Bread, 300)])],
        SubscriptionPackages =
        [
            Subscription(StoreBundleType.GoldMonthlyNew, 0, [Reward.Of(SmallGoldChest, 1)], [Reward.Of(TinyGoldChest, 1)]),
            Subscription(StoreBundleType.GemMonthlyNew, 1, [Reward.Gem(100)], [Reward.Gem(20)]),
        ],
        PremiumPassPackages = [.. new[] { UnlockLevelPass1, UnlockLevelPass2, UnlockLevelPass3, UnlockHeroGrowthPass1, UnlockEquipmentGrowthPass1, UnlockPreCampaignPass, UnlockPreTowerPass }
            .Select((pass, i) => Offer(StoreBundleType.LevelUpBundle, 100 + i, 500, [Reward.Of(pass, 1)]))],
        FlashSale =
        [
            Sale(StoreBundleType.HeroBundle, 0, [Reward.Of(HeroGachaTicket, 2), Reward.Of(SmallHeroExpChest, 3)]),
            Sale(StoreBundleType.LevelUpBundle, 1, [Reward.Of(SmallHeroExpChest, 5), Reward.Of(SmallGoldChest, 5)]),
            Sale(StoreBundleType.RubyBundle, 2, [Reward.Gem(500)]),
            Sale(StoreBundleType.HeroGachaBundle, 3, [Reward.Of(HeroGachaTicket, 3)]),
        ],
        EidolonEventPackages = [.. Enumerable.Range(0, 6).Select(i => Offer(StoreBundleType.EidolonBundle, i, 300 + 100 * i, [Reward.Worth(EidolonGachaTicket, 200 + 60 * i), Reward.Worth(AncientStone, 100 + 40 * i)]))],
        HeroGrowthPack = [.. UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).Select(hero =>
            Growth(StoreBundleType.GachaLegendHeroBundle, hero.Id, [Reward.Shards(FragmentType.Hero, hero.Id, 5), Reward.Of(SmallHeroExpChest, 5), Reward.Of(SmallGoldChest, 5)]))],
        EidolonGrowthPack = [.. UnitTables.Eidolons.Select(id => Growth(StoreBundleType.EidolonGrowthBundle, id, [Reward.Shards(FragmentType.Eidolon, id, 10), Reward.Of(AncientStone, 500)]))],
        SoulboundGrowthPack = [.. ItemTables.HeroKeepsakes.Select(id => Growth(StoreBundleType.SoulboundGrowthBundle, id, [Reward.Of(SoulboundStone, 200), Reward.Of(SmallGoldChest, 5)]))],
        DailyBundle =
        [
            Bundle(StoreBundleType.ShopDailyBundle, 0, PriceType.Free, 0, [Reward.Gem(10), Reward.Of(Bread, 10)]),
            Bundle(StoreBundleType.ShopDailyBundle, 1, PriceType.WatchAds, 0, [Reward.Of(GearStone, 50)]),
            Bundle(StoreBundleType.ShopDailyBundle, 2, PriceType.WatchAds, 0, [Reward.Gem(15)]),
            Bundle(StoreBundleType.ShopDailyBundle, 3, PriceType.Money, 40, [Reward.Of(Bread, 50)]),
            Bundle(StoreBundleType.ShopDailyBundle, 4, PriceType.Money, 60, [Reward.Of(GearGachaTicket, 1)]),
            Bundle(StoreBundleType.ShopDailyBundle, 5, PriceType.Money, 160, [Reward.Of(HeroGachaTicket, 1)]),
        ],
        WeeklyBundle =
        [
            Bundle(StoreBundleType.ShopWeeklyBundle, 0, PriceType.Free, 0, [Reward.Gem(50)]),
            Bundle(StoreBundleType.ShopWeeklyBundle, 1, PriceType.WatchAds, 0, [Reward.Of(Bread, 50)]),
            Bundle(StoreBundleType.ShopWeeklyBundle, 2, PriceType.Money, 120, [Reward.Of(SmallGoldChest, 5)]),
            Bundle(StoreBundleType.ShopWeeklyBundle, 3, PriceType.Money, 150, [Reward.Of(GearStone, 500)]),
            Bundle(StoreBundleType.ShopWeeklyBundle, 4, PriceType.Money, 360, [Reward.Of(EidolonGachaTicket, 3)]),
            Bundle(StoreBundleType.ShopWeeklyBundle, 5, PriceType.Money, 800, [Reward.Of(HeroGachaTicket, 5)]),
        ],
        MonthlyBundle =
        [
            Bundle(StoreBundleType.ShopMonthlyBundle, 0, PriceType.Free, 0, [Reward.Gem(100)]),
            Bundle(StoreBundleType.ShopMonthlyBundle, 1, PriceType.Money, 300, [Reward.Of(BigGoldChest, 3)]),
            Bundle(StoreBundleType.ShopMonthlyBundle, 2, PriceType.Money, 300, [Reward.Of(BigHeroExpChest, 3)]),
            Bundle(StoreBundleType.ShopMonthlyBundle, 3, PriceType.Money, 500, [Reward.Box(SelectItemType.HERO_ALL)]),
            Bundle(StoreBundleType.ShopMonthlyBundle, 4, PriceType.Money, 600, [Reward.Of(SoulboundTicket, 5)]),
            Bundle(StoreBundleType.ShopMonthlyBundle, 5, PriceType.Money, 1500, [Reward.Of(HeroGachaTicket, 10)]),
        ],
        CampaignBundleConfigItems =
        [
            new() { BundleType = StoreBundleType.ShopCampaignBundle, PriceType = PriceType.Free, LimitDaily = 1, Limit = 1, Rewards = [Reward.Of(Bread, 10), Reward.Gem(5)] },
            .. Enumerable.Range(1, Curves.Maps).Select(map => new CampaignBundleConfigItem
            {
                BundleType = StoreBundleType.ShopCampaignBundle, ItemId = map, ProductId = $"campaign.{map}", Price = 4.99f, Limit = 1, Profit = 100,
                LevelShow = Stage(map, 1), LevelUnlock = Stage(map, Curves.StagesPerMap), Rewards = [Reward.Gem(100), Reward.Of(HeroGachaTicket, 1), Reward.Of(SmallGoldChest, 3)],
            }),
        ],
    };

    /// <summary>A parcel at the end of each land.</summary>
    public static FlashSaleIapConfig CampaignSales() => new()
    {
        CampaignPack = [.. Enumerable.Range(0, 6).Select(land => new IapFlashSaleConfigItem
        {
            BundleType = StoreBundleType.FlashSaleCampaignPack, ItemId = land, ProductId = $"land.{land}", Price = 4.99f, Limit = 1, Time = Day, Profit = 100,
            ConditionsDifficult = (int)DifficultType.Normal, ConditionsMapId = 5 * land + 5, ConditionsStageId = Curves.StagesPerMap,
            Rewards = [Reward.Of(HeroGachaTicket, 2), Reward.Of(SmallGoldChest, 4), Reward.Of(SmallHeroExpChest, 4)],
        })],
    };

    /// <summary>Stamps for what one would buy anyway, and small things for an ad.</summary>
    public static ShopExchangeConfig Exchange() => new()
    {
        MileagePackages = [.. new[] { Reward.Of(GearGachaTicket, 1), Reward.Of(HeroGachaTicket, 1), Reward.Of(EidolonGachaTicket, 2), Reward.Box(SelectItemType.PET_ALL), Reward.Box(SelectItemType.HERO_ALL), Reward.Box(SelectItemType.HERO_ALL, 3) }
            .Select((gift, i) => new ExchangeConfigItem(i, [new(0, PriceType.Money, [gift], (int)Mileage, new[] { 80, 200, 300, 500, 600, 1700 }[i])]))],
        AdsPackages = [.. new[] { Reward.Gem(15), Reward.Of(TinyGoldChest, 1), Reward.Of(Bread, 15), Reward.Of(GearGachaTicket, 1) }
            .Select((gift, i) => new ExchangeConfigItem(i, [new(0, i == 0 ? PriceType.Free : PriceType.WatchAds, [gift])], LimitDaily: 1))],
    };

    /// <summary>
    /// Days count from 1, not from 0 like the ids of the offers. By the prices in Reward, the
    /// second day is worth 5 x 80 + 100 = 500 gems and the third 3 x 200 + 5 x 30 = 750.
    /// </summary>
    public static FirstPurchaseConfig FirstPurchase() => new()
    {
        DayConfig = [new(1, [Reward.Box(SelectItemType.HERO_ALL, 2), Reward.Of(HeroGachaTicket, 2)]), new(2, [Reward.Of(GearGachaTicket, 5), Reward.Gem(100)]), new(3, [Reward.Of(HeroGachaTicket, 3), Reward.Of(SmallGoldChest, 5)])],
    };

    /// <summary>By account level.</summary>
    public static LevelPassAccountConfig LevelPass()
    {
        // The three passes join without a gap: levels 2 to 40, 42 to 80 and 82 to 120. The offsets
        // 40 and 80 come from twenty steps of two levels, so a change in the number of steps in
        // Pass must change them too.
        LevelPassConfig[] first = Pass(i => 2 * i), second = Pass(i => 40 + 2 * i), third = Pass(i => 80 + 2 * i);
        // Each array is set under both its plain and its New name, so the two always agree, and a
        // change made to an element of one shows in the other.
        return new() { LevelPass1 = first, LevelPass2 = second, LevelPass3 = third, LevelPass1New = first, LevelPass2New = second, LevelPass3New = third };
    }

    /// <summary>By heroes summoned.</summary>
    public static HeroGrowthPassConfig HeroPass() => new() { HeroPass1 = Pass(i => 10 * i), HeroPass1New = Pass(i => 10 * i) };

    /// <summary>By gear summoned.</summary>
    public static EquipmentGrowthPassConfig EquipmentPass() => new() { EquipmentPass1 = Pass(i => 10 * i), EquipmentPass1New = Pass(i => 10 * i) };

    /// <summary>By the highest stage won: half a map a step.</summary>
    public static CampaignPassConfig CampaignPass()
    {
        // The first pass covers maps 1 to 10, from stage id 10110 to 11020. The second starts at
        // step 21, which is map 11 stage 10, and ends at map 20 stage 20, id 12020.
        LevelPassConfig[] first = Pass(i => HalfMap(i)), second = Pass(i => HalfMap(20 + i));
        // The first array serves two properties, the second just the New one.
        return new() { CampaignPass1 = first, CampaignPass1New = first, CampaignPass2New = second };
    }

    /// <summary>By floors of the main tower.</summary>
    public static TowerPassConfig TowerPass() => new() { TowerPass1 = Pass(i => 5 * i), TowerPass1New = Pass(i => 5 * i) };

    /// <summary>
    /// The gem budget only sets the price and is not checked against the rewards: 500 gems cost
    /// 4.99, with 9.99 as the previous price. MathF.Round takes halves to the even number, so 250
    /// gives 1.99 and 350 gives 3.99. Budgets must be above 50, as 50 already rounds to zero. Type
    /// and id make the product id, such as starterpack.0, so the pair must be unique and renaming
    /// an enum member changes the id.
    /// </summary>
    public static IapConfigItem Offer(StoreBundleType type, int id, float gems, ResourceDataExtra[] rewards) => new()
    {
        BundleType = type, ItemId = id, ProductId = $"{type}.{id}".ToLowerInvariant(), Price = MathF.Round(gems / 100) - 0.01f, PricePrev = MathF.Round(gems / 50) - 0.01f,
        Profit = 100, Limit = 1, Rewards = rewards,
    };

    /// <summary>Something for gems, for an ad or for nothing.</summary>
    public static IapConfigItem Bundle(StoreBundleType type, int id, PriceType priceType, int gems, ResourceDataExtra[] rewards, int limit = 1) =>
        new() { BundleType = type, ItemId = id, PriceType = priceType, Price = gems, Victim = (int)Gem, Limit = limit, Rewards = rewards };

    /// <summary>Twenty steps: 30 gems' worth for everybody, 90 on the second row.</summary>
    private static LevelPassConfig[] Pass(Func<int, int> level)
    {
        // Everything listed here needs a price in Reward, or Worth throws. Gem stands twice in the
        // premium row and so comes up in two of every five steps.
        MoneyType[] free = [Gem, Bread, GearStone, TinyGoldChest], premium = [HeroGachaTicket, Gem, GearGachaTicket, SmallHeroExpChest, Gem];
        // Steps start at 1, so a row opens with its second entry and reaches its first when the
        // step is a multiple of its length. Step 3 gives 30 / 10 = 3 TinyGoldChest and 90 / 30 = 3
        // SmallHeroExpChest, before Handful. The lengths 4 and 5 share no factor, so the pairs of
        // rewards do not repeat within the twenty steps. The level function should rise with the
        // step; nothing here sorts it.
        return [.. Enumerable.Range(1, 20).Select(i => new LevelPassConfig(level(i), [Reward.Worth(free[i % free.Length], 30)], [Reward.Worth(premium[i % premium.Length], 90)]))];
    }

    /// <summary>
    /// Must give the same ids as QuestTables.Stage: map 3 stage 1 is 10301. Stages stay below 100
    /// so that maps do not overlap.
    /// </summary>
    private static int Stage(int map, int stage) => 10_000 + 100 * map + stage;
    /// <summary>
    /// Integer division gives two steps to a map: steps 1 and 2 are map 1 at stages 10 and 20, step
    /// 3 is map 2 at stage 10. Both stage numbers are written out and do not follow
    /// Curves.StagesPerMap.
    /// </summary>
    private static int HalfMap(int step) => Stage((step + 1) / 2, step % 2 == 1 ? 10 : 20);

    /// <summary>
    /// One price for all flash sales, whatever they hold, and one day to buy. Product ids have the
    /// same form as in Offer, so an id must not be used in both for the same type.
    /// </summary>
    private static IapFlashSaleConfigItem Sale(StoreBundleType type, int id, ResourceDataExtra[] rewards) =>
        new() { BundleType = type, ItemId = id, ProductId = $"{type}.{id}".ToLowerInvariant(), Price = 4.99f, Limit = 1, Time = Day, Profit = 100, Rewards = rewards };

    /// <summary>
    /// Goes through Offer with a budget of 500, hence 4.99, then copies the result with a time
    /// limit of one day.
    /// </summary>
    private static IapConfigItem Growth(StoreBundleType type, int id, ResourceDataExtra[] rewards) => Offer(type, id, 500, rewards) with { Time = Day };

    /// <summary>
    /// The product id is the type alone, without the item id, so each subscription needs a type of
    /// its own. It runs for 30 days: the gem one gives 100 at once and 20 a day, which is 700 if
    /// all thirty days are paid.
    /// </summary>
    private static SubscriptionConfigItem Subscription(StoreBundleType type, int id, ResourceDataExtra[] now, ResourceDataExtra[] daily) =>
        new() { BundleType = type, ItemId = id, ProductId = $"{type}".ToLowerInvariant(), Price = 4.99f, Time = 30 * Day, Rewards = now, DailyRewards = daily };
}
