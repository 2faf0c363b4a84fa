/*
 * Fills the tables for opening features, finding more of a thing, choosing from boxes and selling
 * from the bag. Each public method builds a fresh config object at every call and keeps no state,
 * so a changed row shows in the next object built. The private helpers below turn short rows into
 * config items and hold the number codes for stages, buildings and places. Boxes and sale prices
 * also draw on the unit, item and skin tables, so a longer list there changes what is built here.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Config.SubSourceLocationType;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>What opens when, where to get more of a thing, what is in the boxes, and what the bag buys back.</summary>
public static class FeatureTables
{
    /// <summary>Everything that isn't listed is open from the start.</summary>
    public static FeatureUnlockConditionConfig Unlocks() => new()
    {
        Conditions =
        [
            AfterStage(FeatureType.Checkin, 1, 5), AfterStage(FeatureType.AutoPlay, 1, 4), AfterStage(FeatureType.ShopDailyWeeklyMonthlyBundle, 2, 1), AfterStage(FeatureType.ShopCampaignBundle, 1, 10),
            AfterStage(FeatureType.DailyDungeon, 1, 15), AfterStage(FeatureType.GoblinLair, 1, 15), AfterStage(FeatureType.SlimeCave, 2, 5), AfterStage(FeatureType.Arena, 2, 20),
            AfterStage(FeatureType.TowerOfDarkness, 3, 5), AfterStage(FeatureType.AirshipExpedition, 3, 20), AfterStage(FeatureType.EidolonRuin, 4, 20), AfterStage(FeatureType.RailBoss, 5, 20),
            AfterStage(FeatureType.DarkForest, 6, 20), AfterStage(FeatureType.Labyrinth, 7, 20), AfterStage(FeatureType.RuneDungeon, 10, 20), AfterStage(FeatureType.HardCampaign, 10, 20),
            AtAccount(FeatureType.AltarBuilding, 12), AtAccount(FeatureType.PetTree, 12), AtAccount(FeatureType.BerryFarm, 20), AtAccount(FeatureType.SoulShop, 15),
            AtBuilding(FeatureType.GachaHero, TypeBuilding.Tavern, 1), AtBuilding(FeatureType.GachaGear, TypeBuilding.Tavern, 1), AtBuilding(FeatureType.BlackMarket, TypeBuilding.BlackMarket, 1),
            AtBuilding(FeatureType.EquipmentEnhance, TypeBuilding.Blacksmith, 1), AtBuilding(FeatureType.EquipmentPromote, TypeBuilding.Blacksmith, 2), AtBuilding(FeatureType.AcademyMastery, TypeBuilding.Academy, 1),
            AtBuilding(FeatureType.GachaEidolon, TypeBuilding.Altar, 1), AtBuilding(FeatureType.Eidolon, TypeBuilding.Altar, 1), AtBuilding(FeatureType.Eidolon1st, TypeBuilding.Altar, 1),
            AtBuilding(FeatureType.Eidolon2nd, TypeBuilding.Altar, 2), AtBuilding(FeatureType.AltarLinking, TypeBuilding.Altar, 2), AtBuilding(FeatureType.AltarMastery, TypeBuilding.Altar, 3),
            AtBuilding(FeatureType.PetFeature, TypeBuilding.PetTree, 1), AtBuilding(FeatureType.GachaPet, TypeBuilding.PetTree, 1), AtBuilding(FeatureType.PetSlot1st, TypeBuilding.PetTree, 1),
            AtBuilding(FeatureType.PetLevelUp, TypeBuilding.PetTree, 1), AtBuilding(FeatureType.PetPromote, TypeBuilding.PetTree, 2), AtBuilding(FeatureType.PetFeedBerry, TypeBuilding.BerryFarm, 1),
        ],
    };

    /// <summary>
    /// Each row names a money and then its places, which stay in the order written. Only the place
    /// is given, since From works out the wider location from the place's number. A new place whose
    /// hundreds don't match its location needs its own case there, as GachaSoulbound and GachaPet
    /// have.
    /// </summary>
    public static SourceLocationDataConfig Sources() => new()
    {
        SourceItems =
        [
            From(Gold, CampaignIdleReward, GoldMine, GoblinLair), From(Gem, DailyQuest, Achievement, TowerFloorClearReward, CampaignClearReward), From(Wood, CampaignStageReward, CampaignIdleReward),
            From(Bread, Bakery, DailyQuest), From(HeroExp, CampaignIdleReward, SlimeCave), From(GearStone, GoblinLair, CampaignIdleReward, DailyQuest), From(HeroGachaTicket, DailyQuest, WeeklyQuest, CampaignClearReward),
            From(GearGachaTicket, DailyQuest, CampaignStarAccumulation), From(ArenaCoin, ArenaMatchReward, ArenaAchievement), From(HallMedal, Achievement), From(Amber, TowerIdleReward), From(BlueAmber, TowerIdleReward),
            From(AncientStone, EidolonRuin, Altar), From(DivineEssence, EidolonRuin), From(EidolonGachaTicket, WeeklyQuest), From(PetGachaTicket, WeeklyQuest, DarkForest), From(PetFood, DarkForest, GachaPet),
            From(SoulboundTicket, WeeklyQuest), From(SoulboundStone, GachaSoulbound), From(MagicDust, RuneDungeon), From(GoblinKey, BlackMarket), From(SlimeKey, BlackMarket), From(EidolonKey, BlackMarket),
        ],
    };

    /// <summary>
    /// The choices are read from the game's lists, so a new Legendary hero, pet or eidolon joins
    /// its box by itself; heroes of other rarities are left out. A rate-up pair holds two things in
    /// one number, and dividing by 100 drops the last two digits, so 1234 would offer shards of 12.
    /// The two event pools split the hero keepsakes after the sixteenth: together they hold the
    /// whole list with no overlap, but an entry put in near the front pushes another from the first
    /// pool into the second.
    /// </summary>
    public static InventoryDataConfig Boxes() => new()
    {
        SelectItemConfig =
        [
            new(SelectItemType.HERO_ALL, 1, [.. UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).Select(hero => Reward.Shards(FragmentType.Hero, hero.Id, 10))]),
            new(SelectItemType.PET_ALL, 1, [.. UnitTables.Pets.Select(id => Reward.Shards(FragmentType.Pet, id, 20))]),
            new(SelectItemType.EIDOLON_ALL, 1, [.. UnitTables.Eidolons.Select(id => Reward.Shards(FragmentType.Eidolon, id, 20))]),
            new(SelectItemType.EIDOLON_PAIR, 1, [.. EventRateUpConfig.Pairs.Select(pair => Reward.Shards(FragmentType.Eidolon, pair / 100, 20))]),
            new(SelectItemType.SOULBOUND_NORMAL_ALL, 1, Keepsakes(ItemTables.GeneralKeepsakes)),
            new(SelectItemType.SOULBOUND_HERO_ALL, 1, Keepsakes(ItemTables.HeroKeepsakes)),
            new(SelectItemType.EVENT_SOULBOUND_POOL_1, 1, Keepsakes(ItemTables.HeroKeepsakes.Take(16))),
            new(SelectItemType.EVENT_SOULBOUND_POOL_2, 1, Keepsakes(ItemTables.HeroKeepsakes.Skip(16))),
            new(SelectItemType.EVENT_SUMMER_2, 1, [Reward.Of(HeroGachaTicket, 5), Reward.Of(EidolonGachaTicket, 7), Reward.Of(PetGachaTicket, 7)]),
            new(SelectItemType.EVENT_HALLOWEEN_SKIN, 1, [.. SkinTables.EventSkins.Select(Reward.Skin)]),
        ],
    };

    /// <summary>
    /// Prices are matched to rarities by position, not by value. The gear row needs at least six
    /// prices for its rarities and the other two need three for theirs: a longer rarity list would
    /// run past the array and throw, and a reordered one would quietly swap prices. The first gear
    /// rarity brings 2 stones and the sixth 150. All three kinds share one list and are told apart
    /// by their ResourceType.
    /// </summary>
    public static InventorySellConfig Sales() => new()
    {
        ItemSellConfigs =
        [
            .. ItemTables.Rarities.Select((rarity, i) => new ItemSellConfig(ResourceType.Gear, (int)rarity, 0, Reward.Of(GearStone, new[] { 2, 4, 10, 25, 60, 150 }[i]))),
            .. ItemTables.RareRarities.Select((rarity, i) => new ItemSellConfig(ResourceType.Rune, (int)rarity, 0, Reward.Of(MagicDust, new[] { 8, 20, 50 }[i]))),
            .. ItemTables.RareRarities.Select((rarity, i) => new ItemSellConfig(ResourceType.Soulbound, (int)rarity, 0, Reward.Of(SoulboundStone, new[] { 20, 40, 80 }[i]))),
        ],
        CapacityConfig = [new(Reward.Gem(50), 10, 100, 500)],
        FragmentItemSellConfigs = [Surplus(RarityType.Rare, NormalSoul, 0.2f), Surplus(RarityType.Epic, NormalSoul, 0.5f), Surplus(RarityType.Unique, PremiumSoul, 0.3f), Surplus(RarityType.Legendary, PremiumSoul, 1)],
    };

    /// <summary>
    /// Packs map and stage into one number: map 3, stage 20 becomes 10320, and map 10, stage 20
    /// becomes 11020. Stages must stay below 100, or they'd run into the next map's numbers.
    /// </summary>
    private static FeatureUnlockConditionItem AfterStage(FeatureType feature, int map, int stage) => new(feature, new(ConditionType.CampaignStage, 10_000 + 100 * map + stage, 0));
    /// <summary>
    /// The level stands where a stage condition has its packed number, and the last value stays 0
    /// because an account has no building to name.
    /// </summary>
    private static FeatureUnlockConditionItem AtAccount(FeatureType feature, int level) => new(feature, new(ConditionType.AccountLevel, level, 0));
    /// <summary>
    /// Here the last value carries the building, so one level can mean different things: Tavern 1
    /// and Altar 1 differ only by it.
    /// </summary>
    private static FeatureUnlockConditionItem AtBuilding(FeatureType feature, TypeBuilding building, int level) => new(feature, new(ConditionType.BuildingLevel, level, (int)building));

    /// <summary>The hundreds of a place name its kind.</summary>
    private static SourceItem From(MoneyType money, params SubSourceLocationType[] places) => new(money, [.. places.Select(place => new LocationConfig(
        place switch { GachaSoulbound => SourceLocationType.Tavern, GachaPet => SourceLocationType.PetTree, _ => (SourceLocationType)((int)place / 100) }, place))]);

    /// <summary>
    /// Gives one of each id, in the order handed in. It takes any sequence so that Boxes can pass
    /// part of a list through Take or Skip; an empty sequence gives an empty array.
    /// </summary>
    private static ResourceDataExtra[] Keepsakes(IEnumerable<int> ids) => [.. ids.Select(id => new ResourceDataExtra(ResourceType.Soulbound, id, 1))];

    /// <summary>
    /// Ties the sale to hero fragments by fixing FragmentType.Hero, so shards of pets and eidolons
    /// get no row from here. The rate is a float because it's below one for all but Legendary: at
    /// 0.2, five shards come to one soul.
    /// </summary>
    private static FragmentItemSellConfig Surplus(RarityType rarity, MoneyType money, float each) => new(ResourceType.Fragment, (int)rarity, (int)FragmentType.Hero, ResourceType.Money, (int)money, each);
}
