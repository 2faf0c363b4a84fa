/*
 * Gives numbers to the buildings, berry bed actions, opened features, their conditions and the
 * home tabs. Each member's value is written out, so moving a line changes nothing, while changing
 * a number changes what any stored or cast value means. Zero is what an unset field holds, and
 * only in ConditionType does that mean None.
 */
namespace Emberhold.Core;

public enum TypeBuilding
{
    TownHall = 0,
    Blacksmith = 1,
    Tavern = 2,
    Bakery = 3,
    Goldmine = 4,
    BlackMarket = 5,
    Academy = 6,
    PetTree = 7,
    Altar = 8,
    Airship = 9,
    GoddessStatue = 10,
    BerryFarm = 11,
    /// <summary>
    /// One past the highest building, so a loop from 0 up to but without Last meets all twelve. A
    /// new building would take 12 and push Last to 13.
    /// </summary>
    Last = 12,
}

/// <summary>What a building waits for.</summary>
public enum TypeCondition
{
    /// <summary>
    /// Below zero because 0 is already AccountLevel; an unset field therefore reads as
    /// AccountLevel, and None has to be assigned.
    /// </summary>
    None = -1,
    AccountLevel = 0,
    HallLevel = 1,
    BakeryLevel = 2,
    GoldMineLevel = 3,
    TavernLevel = 4,
    BlackMarketLevel = 5,
    AltarLevel = 6,
    PetTree = 7,
}

/// <summary>What happens at a bed of the berry farm.</summary>
public enum BerrySpotAction
{
    Enter = 0,
    Exit = 1,
    Plant = 2,
    Gather = 3,
    SlotReadyToGather = 4,
}

/// <summary>What a building or the account level opens.</summary>
public enum FeatureType
{
    /// <summary>
    /// Has to be assigned as well: an unset field is 0, which is MaxHeroSlot.
    /// </summary>
    None = -1,
    MaxHeroSlot = 0,
    ConstructionLevel = 1,
    GachaHero = 2,
    GachaGear = 3,
    GachaFree = 4,
    HeroGachaRateUpEpic = 5,
    HeroGachaRateUpUnique = 6,
    HeroGachaRateUpLegendary = 7,
    GearGachaRateUpUnique = 8,
    GearGachaRateUpLegend = 9,
    GearGachaRateUpUltimate = 10,
    ReduceGoldRequire = 11,
    SlotItem = 12,
    IncreaseDiscount = 13,
    Productivity = 14,
    Arena = 15,
    /// <summary>
    /// The numbers jump from 15 to 25; a cast from 16 to 24 compiles but gives a value without a
    /// name.
    /// </summary>
    EquipmentEnhance = 25,
    EquipmentPromote = 26,
    DecreaseGoldUpgradeEquipment = 27,
    Checkin = 28,
    BlackMarket = 29,
    IncreaseAppearDiscountItem = 30,
    TowerOfDarkness = 31,
    DailyDungeon = 32,
    RailBoss = 33,
    Labyrinth = 34,
    SlimeCave = 35,
    GoblinLair = 36,
    EidolonRuin = 37,
    MainGacha = 38,
    GachaEidolon = 39,
    GachaEidolonRateUp = 40,
    GachaWholeEidolonRateUp = 41,
    GachaEidolonFree = 42,
    AltarBuilding = 43,
    AltarEidolon = 44,
    AltarMastery = 45,
    AltarLinking = 46,
    Eidolon = 47,
    AutoPlay = 48,
    ExpeditionQuestSlot = 49,
    ExpeditionQuestRarityRate = 50,
    ExpeditionTimeReducePercent = 51,
    AirshipExpedition = 52,
    AcademyMastery = 53,
    AcademyUnlockResearchStat = 54,
    AcademyDecreaseResearchGold = 55,
    AcademyDecreaseResearchWood = 56,
    ShopDailyWeeklyMonthlyBundle = 57,
    ShopCampaignBundle = 58,
    SoulShop = 59,
    PetTree = 60,
    PetFeature = 61,
    GachaPet = 62,
    PetLevelUp = 63,
    PetSlot1st = 64,
    PetPromote = 65,
    PetReduceEnhanceFood = 66,
    PetReduceEnhanceGold = 67,
    PetIncreaseRateEpic = 68,
    PetIncreaseRateUnique = 69,
    PetIncreaseRateLegend = 70,
    BerryFarm = 71,
    BerryShop = 72,
    BerryPlanting = 73,
    BerrySpot = 74,
    BerryPlantingReduceTime = 75,
    PetFeedBerry = 76,
    Eidolon1st = 77,
    Eidolon2nd = 78,
    DarkForest = 79,
    HardCampaign = 80,
    RuneDungeon = 81,
}

/// <summary>
/// Numbered apart from TypeCondition: AccountLevel is 2 here and 0 there, so a cast between the two
/// changes the meaning.
/// </summary>
public enum ConditionType
{
    None = 0,
    BuildingLevel = 1,
    AccountLevel = 2,
    CampaignStage = 3,
    Day = 4,
}

/// <summary>The tabs of the home screen.</summary>
public enum TabHomeIds
{
    Town = 0,
    ShadowRealm = 1,
    Heroes = 2,
    Campaign = 3,
}
