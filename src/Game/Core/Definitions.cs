/*
 * Defines the shared vocabulary of the game as enums: goods and money, rarities, buildings and
 * features, ads and products, battles, units, languages and sounds. The config tables type their
 * columns with some of them, and lookups compare those values. Two rules matter when changing a
 * number. A field that nobody sets holds 0, which in many of these enums is a real member and not
 * None. Several enums also share names but not numbers, so a cast between them can compile and
 * still pick the wrong member.
 */
namespace Emberhold.Core;

/// <summary>What a reward or a price is.</summary>
public enum ResourceType
{
    /// <summary>
    /// None is -1, so an unset value is 0 and reads as Money. Code that means "nothing" has to say
    /// None explicitly.
    /// </summary>
    None = -1,
    Money = 0,
    Gear = 1,
    Rune = 2,
    Hero = 3,
    Pet = 4,
    Eidolon = 5,
    Fragment = 6,
    /// <summary>
    /// No member has the number 7, so the values cannot be walked by counting up from Money.
    /// </summary>
    ItemSelect = 8,
    Skin = 9,
    Soulbound = 10,
    ItemChoose = 11,
    Berry = 12,
    ItemRandom = 99,
    ItemRequireUpgrade = 100,
    Enemy = 101,
    UnlockTest = 501,
    UnlockLog = 502,
    UnlockOperator = 503,
}

/// <summary>Everything that is only counted.</summary>
public enum MoneyType
{
    /// <summary>
    /// As with ResourceType, an unset value is not None but 0, here Gold.
    /// </summary>
    None = -1,
    Gold = 0,
    Gem = 1,
    Wood = 2,
    Bread = 3,
    HeroExp = 4,
    GearStone = 5,
    HeroGachaTicket = 6,
    HeroRateupGachaTicket = 7,
    GearGachaTicket = 8,
    GearRateupGachaTicket = 9,
    ShardToken = 10,
    GoblinKey = 11,
    SlimeKey = 12,
    Mileage = 13,
    MysticOrb = 14,
    ArenaTicket = 15,
    ArenaCoin = 16,
    TinyHeroExpChest = 17,
    SmallHeroExpChest = 18,
    BigHeroExpChest = 19,
    TinyGoldChest = 20,
    SmallGoldChest = 21,
    BigGoldChest = 22,
    HallMedal = 23,
    AccountExp = 24,
    DailyPoint = 25,
    WeeklyPoint = 26,
    CommonEquipmentRandom = 27,
    RareEquipmentRandom = 28,
    EpicEquipmentRandom = 29,
    UniqueEquipmentRandom = 30,
    LegendEquipmentRandom = 31,
    UltimateEquipmentRandom = 32,
    RemoveAds = 33,
    Amber = 34,
    BlueAmber = 35,
    UnlockLevelPass1 = 36,
    UnlockLevelPass2 = 37,
    UnlockLevelPass3 = 38,
    UnlockHeroGrowthPass1 = 39,
    UnlockEquipmentGrowthPass1 = 40,
    RemoveAllTutorial = 41,
    UnlockGoldMonthly = 42,
    UnlockGemMonthly = 43,
    UnlockPreCampaignPass = 44,
    UnlockPreTowerPass = 45,
    DivineEssence = 46,
    AncientStone = 47,
    EidolonGachaTicket = 48,
    EidolonKey = 49,
    SkinMoney = 50,
    HalloweenCoin = 51,
    WorldBossCoin = 52,
    XmasStaminaPoint = 53,
    XmasPassPoint = 54,
    XmasSnowflake = 55,
    LunarNYStaminaPoint = 56,
    LunarNYPassPoint = 57,
    LunarNYLixi = 58,
    SoulboundStone = 59,
    UniqueSoulboundRandom = 60,
    LegendSoulboundRandom = 61,
    UltimateSoulboundRandom = 62,
    SoulboundTicket = 63,
    LabyrinthMastery = 64,
    LabyrinthCoin = 65,
    SpringGoldenLeaf = 66,
    LegendSoulboundTicket = 67,
    StarSoulboundEvent = 68,
    TokenSoulboundEvent = 69,
    SunCoin = 70,
    NormalSoul = 71,
    PremiumSoul = 72,
    PetGachaTicket = 73,
    CelestialShard = 74,
    StarShard = 75,
    Fertilizer = 76,
    OliveBranch = 77,
    Lantern = 78,
    Dice = 79,
    PetFood = 80,
    DarkForestKey = 81,
    /// <summary>
    /// 82 and 83 have no member, nor have 97 to 99 further down. C# casts such a number without an
    /// error, so a check needs Enum.IsDefined.
    /// </summary>
    Summer2Exchange = 84,
    Summer2Ticket = 85,
    /// <summary>
    /// The eight seeds stand in the same order as SeedBerryType, so seed number minus 86 gives the
    /// berry: BerrySeedArmorPercent is 89, and 89 - 86 = 3 is ArmorPercent. Keep the block unbroken
    /// and in this order.
    /// </summary>
    BerrySeedHpAdd = 86,
    BerrySeedHpPercent = 87,
    BerrySeedArmorAdd = 88,
    BerrySeedArmorPercent = 89,
    BerrySeedMresAdd = 90,
    BerrySeedMresPercent = 91,
    BerrySeedAtkAdd = 92,
    BerrySeedAtkPercent = 93,
    BlackFridayTicket = 94,
    RuneDungeonKey = 95,
    MagicDust = 96,
    UnlockAllResource = 100,
}

/// <summary>Whose shards. Random shards become a unit drawn from their pool.</summary>
public enum FragmentType
{
    /// <summary>
    /// The numbers are wide apart, in steps of 100000 for most kinds. The random pet pools are the
    /// exception: they lie inside the block of Pet, so 230000 / 100000 gives 2 just as 200000 /
    /// 100000 does. Whole-number division by 100000 therefore cannot tell them from Pet. No member
    /// is 0, so an unset value matches none of them.
    /// </summary>
    Hero = 100000,
    Pet = 200000,
    PetRandomRare = 210000,
    PetRandomEpic = 220000,
    PetRandomUnique = 230000,
    PetRandomLegendary = 240000,
    Eidolon = 300000,
    HeroRandomRare = 400000,
    HeroRandomEpic = 500000,
    HeroRandomUnique = 600000,
    HeroRandomLegendary = 700000,
    EidolonRandom = 900000,
}

/// <summary>
/// Rises with the rarity. Rare is 0, which is why CharacterBaseStats sets None itself: a unit row
/// without a rarity then stays out of the lists that UnitLookups draws up for Rare.
/// </summary>
public enum RarityType
{
    None = -1,
    Rare = 0,
    Epic = 1,
    Unique = 2,
    Legendary = 3,
}

/// <summary>
/// Not interchangeable with RarityType. The shared names lie two higher here, Epic being 3 instead
/// of 1 and Legendary 5 instead of 3, while Common and Ultimate have no counterpart there. Here
/// None is 0, so an unset value does mean no rarity.
/// </summary>
public enum EquipmentRarity
{
    None = 0,
    Common = 1,
    Rare = 2,
    Epic = 3,
    Unique = 4,
    Legendary = 5,
    Ultimate = 6,
}

/// <summary>
/// There is no None; an unset value is Weapon.
/// </summary>
public enum EquipmentType
{
    Weapon = 0,
    Robe = 1,
    Necklace = 2,
    Ring = 3,
    Soulbound = 4,
    Rune = 5,
}

/// <summary>Which berry a seed grows.</summary>
public enum SeedBerryType
{
    /// <summary>
    /// Even numbers add a flat amount and odd ones a percentage, in pairs for each stat. BerryType
    /// uses the same numbers from 0 to 7, so a cast from one to the other keeps the meaning as long
    /// as both lists change together.
    /// </summary>
    HpAdd = 0,
    HpPercent = 1,
    ArmorAdd = 2,
    ArmorPercent = 3,
    MresAdd = 4,
    MresPercent = 5,
    AtkAdd = 6,
    AtkPercent = 7,
}

/// <summary>
/// Starts at 1, so an unset value is neither Normal nor Hard.
/// </summary>
public enum DifficultType
{
    Normal = 1,
    Hard = 2,
}

/// <summary>
/// The numbers run from 0 without a gap, which makes Last both the end mark and the count of
/// buildings, 12. A new building takes the number of Last, and Last moves up by one.
/// </summary>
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
    Last = 12,
}

/// <summary>What a building or the account level opens.</summary>
public enum FeatureType
{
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
    /// The numbers jump from 15 to 25 here; nothing has 16 to 24.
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
/// FeatureType repeats these names with other numbers and no common offset: SlimeCave is 1 here and
/// 35 there, DarkForest 4 and 79, RuneDungeon 5 and 81. An unset value is 0, which is not even
/// None.
/// </summary>
public enum DungeonMode
{
    None = -1,
    SlimeCave = 1,
    GoblinLair = 2,
    EidolonRuin = 3,
    DarkForest = 4,
    RuneDungeon = 5,
}

/// <summary>
/// A higher number is a better rank, so ranks can be compared with &lt; and &gt;. The top places
/// keep to this by counting backwards: Top3 is 17, Top2 is 18 and Top1 is 19.
/// </summary>
public enum ArenaRankType
{
    None = -1,
    Iron = 0,
    Bronze_I = 1,
    Bronze_II = 2,
    Bronze_III = 3,
    Silver_I = 4,
    Silver_II = 5,
    Silver_III = 6,
    Gold_I = 7,
    Gold_II = 8,
    Gold_III = 9,
    Platinum_I = 10,
    Platinum_II = 11,
    Platinum_III = 12,
    Diamond_I = 13,
    Diamond_II = 14,
    Diamond_III = 15,
    Master = 16,
    Top3 = 17,
    Top2 = 18,
    Top1 = 19,
}

/// <summary>Where an ad can be watched. Both idle claims share one count.</summary>
public enum AdsPlacementType
{
    None = -1,
    TownHallUpgrade = 0,
    TavernUpgrade = 1,
    GoldmineUpgrade = 2,
    BakeryUpgrade = 3,
    BlacksmithUpgrade = 4,
    ClaimIdle = 5,
    /// <summary>
    /// To C# this is the same value as ClaimIdle. A switch cannot have a case for each,
    /// Enum.GetValues returns 5 twice, and which of the two names ToString gives is not guaranteed.
    /// </summary>
    ClaimIdleTower = 5,
    BlackMarketUpgrade = 6,
    AdPack = 7,
    BlackMarketExchangeItem = 8,
    AltarUpgrade = 9,
    WorldBossChallenge = 10,
    WorldBossMarketExchangeItem = 11,
    AirshipUpgrade = 12,
    AcademyUpgrade = 13,
    ShopDaily = 14,
    ShopWeekly = 15,
    ShopMonthly = 16,
    SpringCheckin = 17,
    SpringBossRush = 18,
    SoulboundEventExchange = 19,
    SummerCheckin = 20,
    EventSummer1Bundle = 21,
    EventSummer2Bundle = 22,
    GoldenFallCheckin = 23,
    GoldenFallBossRush = 24,
    PetTreeUpgrade = 25,
    BerryFarmUpgrade = 26,
    MidAutumnFestivalCheckin = 27,
    MidAutumnFestivalBundle = 28,
    HalloweenBossRush = 29,
    BlackFridayBundle = 30,
    BlackFridayCheckIn = 31,
    NewbieBundle = 32,
}

/// <summary>The kinds of products.</summary>
public enum StoreBundleType
{
    None = -1,
    StarterPack = 0,
    ExpertPack = 1,
    RubyPack = 2,
    SpecialBreadPack = 3,
    /// <summary>
    /// The numbers have gaps, as from 4 to 10 just above, so they identify a kind but cannot serve
    /// as positions in a list.
    /// </summary>
    HeroBundle = 11,
    LevelUpBundle = 12,
    RubyBundle = 13,
    HeroGachaBundle = 14,
    GachaLegendHeroBundle = 15,
    GachaUltGearBundle = 16,
    RateUpHeroBundle = 19,
    EidolonBundle = 22,
    HalloweenBundle = 23,
    SkinBundle = 24,
    EventSkinBundle = 25,
    EidolonGrowthBundle = 26,
    BlackFridayLimitedBundle = 27,
    BlackFridayBundle = 28,
    XmasBundle = 29,
    FlashSaleCampaignPack = 31,
    LunarNyBundle = 32,
    SoulboundGrowthBundle = 34,
    SoulboundHeroBundle = 35,
    ShopDailyBundle = 36,
    ShopWeeklyBundle = 37,
    ShopMonthlyBundle = 38,
    ShopCampaignBundle = 39,
    BirthDayLimitedOfferBundle = 40,
    BirthDayExchangeBundle = 41,
    SpringBundle = 42,
    SpringSpecialBundle = 43,
    SoulboundBundle = 44,
    Summer1Bundle = 45,
    EventSkinSummer1Bundle = 46,
    Summer2Bundle = 47,
    EventSkinSummer2Bundle = 48,
    EventHeroBundle = 49,
    GoldMonthlyNew = 50,
    GemMonthlyNew = 51,
    GoldenFallBundle = 52,
    GoldenFallSpecialBundle = 53,
    MidAutumnFestivalBundle = 54,
    MidAutumnFestivalSkinBundle = 55,
    MidAutumnFestivalSkinsBundle = 56,
    BlackFridaySkinBundle = 65,
    NewbieBundle = 67,
    XmasLimitedBundle = 68,
    LunarNyLimitedBundle = 69,
}

/// <summary>Where battles are fought.</summary>
public enum ModeType
{
    None = -1,
    Campaign = 0,
    DailyDungeon = 1,
    Arena = 2,
    Tower = 3,
    WorldBoss = 4,
    XmasRift = 5,
    HeroTrial = 6,
    LunarRift = 7,
    Labyrinth = 8,
    SpringBossRush = 9,
    GoldenFallBossRush = 10,
    HalloweenBossRush = 11,
}

/// <summary>The turns that a battle takes.</summary>
public enum GameStateEventType
{
    InitBattle = 0,
    InitDone = 1,
    StartStage = 2,
    PauseGame = 3,
    ContinueGame = 4,
    QuitGame = 5,
    ReplayGame = 6,
    PressBackKey = 7,
    StopGameplayByBackKey = 8,
    WinStage = 9,
    LoseStage = 10,
    HandleEndGame = 11,
    LabyrinthClearRoom = 12,
    LabyrinthStartRoom = 13,
    GiveUp = 14,
}

/// <summary>What was done with a thing from the bag.</summary>
public enum ActionItemType
{
    SellItem = 0,
    UseItem = 1,
    CombineItem = 2,
    ChooseItem = 3,
}

/// <summary>What a building waits for.</summary>
public enum TypeCondition
{
    /// <summary>
    /// These are not the numbers of TypeBuilding. HallLevel is 1 while TownHall is 0, and
    /// TavernLevel is 4 while Tavern is 2. Only BlackMarketLevel with 5 and PetTree with 7 happen
    /// to agree, so map each case by name.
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

/// <summary>The tabs of the home screen.</summary>
public enum TabHomeIds
{
    Town = 0,
    ShadowRealm = 1,
    Heroes = 2,
    Campaign = 3,
}

/// <summary>The languages that a player can choose.</summary>
public enum LanguageType
{
    /// <summary>
    /// The member names are data: DeviceUtility turns them into language codes with ToString and
    /// compares those with the first part of the system's language name, so "pt-BR" finds pt.
    /// Renaming a member changes its code. English is also the fallback when no system language
    /// matches.
    /// </summary>
    en = 0,
    vi = 1,
    pt = 2,
    th = 3,
    zh = 4,
    ko = 5,
    ja = 6,
    de = 7,
    it = 8,
    es = 9,
    fr = 10,
    id = 11,
    ru = 12,
    nl = 13,
    tr = 14,
    pl = 15,
    /// <summary>
    /// The one member whose code is not its name, because a C# name cannot contain a hyphen:
    /// DeviceUtility writes it as "zh-TW". It is chosen when the system's language starts with zh
    /// and has a part TW, HK, MO or Hant. So "zh-HK" leads here, while "zh-CN" gives plain zh.
    /// </summary>
    zhTW = 16,
}

/// <summary>The sounds that are asked for by what happens.</summary>
public enum SoundType
{
    /// <summary>
    /// An unset sound is 0 and so Button; silence has to be given as None.
    /// </summary>
    None = -1,
    Button = 0,
    Tab = 1,
    PurchaseSuccess = 2,
    PurchaseFail = 3,
    PopupOpen = 4,
    PopupClose = 5,
    LevelUp = 6,
    Reward = 7,
    Start = 8,
    Buy = 9,
    Defeat = 10,
    Victory = 11,
    GachaCommon = 12,
    GachaUnCommon = 13,
    StatGain = 14,
    TeleIn = 15,
    TeleOut = 16,
    GachaStart = 17,
    BlockPort = 18,
    BuildingStart = 19,
    BuildingComplete = 20,
    TextDialog = 21,
    Confirm = 22,
    Back = 23,
    Sell = 24,
    Upgrade = 25,
    HeroAppearance = 26,
    Notice = 27,
    Equip = 28,
    MapReveal = 29,
    Unequip = 30,
    Enhance = 31,
    Fuse = 32,
    Delete = 33,
    BossAppear = 34,
    MainMenu = 35,
    Gold = 36,
    Gem = 37,
    Wood = 38,
    ChestUnlock = 39,
    AccLevelUp = 40,
    ChopTree = 41,
    DigRuby = 42,
    TreeFall = 43,
    MainMenuXmas = 44,
    MainMenuLunar = 45,
    MainMenuSpring = 46,
    MainMenuSummer = 47,
}

/// <summary>The numbers that describe a unit in a fight.</summary>
public enum StatType
{
    /// <summary>
    /// The real stats fill 1 to 27 without a gap, so an array of length Last can be indexed by
    /// stat, with slot 0 left to None. A new stat has to go in below Last and push it up.
    /// ArmorResistance, at 99, lies outside such an array.
    /// </summary>
    None = 0,
    Health = 1,
    Armor = 2,
    Resistance = 3,
    AttackSpeed = 4,
    CritChance = 5,
    CritDamage = 6,
    CooldownReduction = 7,
    Damage = 8,
    AttackMeleeRange = 9,
    AttackRange = 10,
    MoveSpeed = 11,
    LifeSteal = 12,
    HpRegen = 13,
    TimeRespawn = 14,
    ArmorPenetration = 15,
    Shield = 16,
    DistanceAttack = 17,
    MagicPenetration = 18,
    CcResistant = 19,
    LifeTime = 20,
    DmgDeal = 21,
    DmgTaken = 22,
    TimeReducePvp = 23,
    TimeReducePve = 24,
    DodgeChance = 25,
    HealScale = 26,
    IgnoreArmorResChance = 27,

    /// <summary>How many real stats there are.</summary>
    Last = 28,

    /// <summary>Armor and Resistance under one name, for display only.</summary>
    ArmorResistance = 99,
}

/// <summary>The side or kind of a unit. Ally is the player's; Enemy and Boss fight against it.</summary>
public enum TeamType
{
    /// <summary>
    /// The two hostile kinds are not neighbours: Enemy is 2 and Boss is 6. Test for both by name,
    /// since a range from one to the other would also take in Object, Trap and DamageArea.
    /// </summary>
    None = 0,
    Ally = 1,
    Enemy = 2,
    Object = 3,
    Trap = 4,
    DamageArea = 5,
    Boss = 6,
    Decoration = 7,
    Parasite = 8,
    Wood = 9,
    Mine = 10,
    Chest = 11,
    Pet = 12,
}

/// <summary>
/// An unset class is Fighter, not None. The unit records give their class no other default, so a
/// hero, eidolon or pet row without one counts as a Fighter.
/// </summary>
public enum UnitClass
{
    None = -1,
    Fighter = 0,
    Tanker = 1,
    Mage = 2,
    Supporter = 3,
}

/// <summary>The land a foe lives in, by which the codex groups them.</summary>
public enum LandType
{
    /// <summary>
    /// None and Last are bounds, not lands. EnemyBaseStatConfig.Natives keeps the rows strictly
    /// between them, 1 to 6, so a foe whose row names no land is left out. A new land must stand
    /// before Last, with Last raised, or its foes would be missing there.
    /// </summary>
    None = 0,
    SlimeGround = 1,
    GoblinLair = 2,
    LizardDent = 3,
    DarkForest = 4,
    OrcStronghold = 5,
    FieldEnemies = 6,
    Last = 7,
}

/// <summary>
/// The same eight numbers as SeedBerryType, with None added for no berry; a cast of None to that
/// enum gives a value without a name.
/// </summary>
public enum BerryType
{
    None = -1,
    BerryHpAdd = 0,
    BerryHpPercent = 1,
    BerryArmorAdd = 2,
    BerryArmorPercent = 3,
    BerryMresAdd = 4,
    BerryMresPercent = 5,
    BerryAtkAdd = 6,
    BerryAtkPercent = 7,
}

/// <summary>A box from which the player picks.</summary>
public enum SelectItemType
{
    /// <summary>
    /// An unset value is TEST, not NONE.
    /// </summary>
    NONE = -1,
    TEST = 0,
    EVENT_SOULBOUND_POOL_1 = 1,
    EVENT_SOULBOUND_POOL_2 = 2,
    EVENT_SUMMER_2 = 3,
    EVENT_HALLOWEEN_SKIN = 4,
    HERO_ALL = 3000,
    PET_ALL = 9800,
    EIDOLON_ALL = 9900,
    SOULBOUND_NORMAL_ALL = 400500,
    SOULBOUND_HERO_ALL = 600500,
    EIDOLON_PAIR = 990000,
}

/// <summary>
/// Arena is one mode but has two formations, for attack and for defense, and Agony and Misery have
/// their own beside Tower. That shifts the numbers against ModeType: 7 is Agony here and LunarRift
/// there.
/// </summary>
public enum FormationType
{
    Campaign = 0,
    ArenaAttack = 1,
    ArenaDefense = 2,
    Tower = 3,
    WorldBoss = 4,
    Xmas = 5,
    Lunar = 6,
    Agony = 7,
    Misery = 8,
    Spring = 9,
    Labyrinth = 10,
    GoldenFall = 11,
    Halloween = 12,
}

/// <summary>
/// Apart from TypeCondition, though both know an account level: it is 2 here and 0 there.
/// </summary>
public enum ConditionType
{
    None = 0,
    BuildingLevel = 1,
    AccountLevel = 2,
    CampaignStage = 3,
    Day = 4,
}

/// <summary>
/// MainTower corresponds to FormationType.Tower, 0 to 3, but Agony goes from 1 to 7 and Misery from
/// 2 to 8, so no single offset covers all three.
/// </summary>
public enum TowerModeType
{
    MainTower = 0,
    Agony = 1,
    Misery = 2,
}
