/*
 * Numbers the things a player can own, pay or win, and their rarities. ResourceType says how the
 * id beside it is to be read, and for a fragment the extra value is a FragmentType. LocalizeUtils
 * puts many of these numbers, and some member names in lower case, into its text keys, so a
 * changed number or name loses its text. FragmentTypes.Rarity also calculates with them and needs
 * their even spacing.
 */
namespace Emberhold.Core;

/// <summary>What a reward or a price is.</summary>
public enum ResourceType
{
    /// <summary>
    /// None is -1 because 0 is taken: a ResourceType that was never set reads as Money.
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
    /// The count skips 7, so numbers can't be taken from a member's position.
    /// </summary>
    ItemSelect = 8,
    Skin = 9,
    Soulbound = 10,
    ItemChoose = 11,
    Berry = 12,
    /// <summary>
    /// Its texts are item_consumable_name_99 and item_desc_name_99, which follow the pattern of
    /// MoneyType. A MoneyType with the number 99 would therefore share them; there is none today.
    /// </summary>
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
    /// As with ResourceType, a value that was never set isn't None but the member at 0, Gold.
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
    /// 82 and 83 have no name, so a loop from 0 to the last number meets values that aren't
    /// members.
    /// </summary>
    Summer2Exchange = 84,
    Summer2Ticket = 85,
    /// <summary>
    /// The eight seeds stand in the same order as BerryType and SeedBerryType: less 86,
    /// BerrySeedMresPercent is 91 - 86 = 5, which is BerryMresPercent. A seed put in between would
    /// break that row.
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
    Hero = 100000,
    Pet = 200000,
    /// <summary>
    /// Pet shards step by 10000 from rarity to rarity and hero shards by 100000, each starting at
    /// Rare. Rarity divides by these steps.
    /// </summary>
    PetRandomRare = 210000,
    PetRandomEpic = 220000,
    PetRandomUnique = 230000,
    PetRandomLegendary = 240000,
    Eidolon = 300000,
    HeroRandomRare = 400000,
    HeroRandomEpic = 500000,
    HeroRandomUnique = 600000,
    HeroRandomLegendary = 700000,
    /// <summary>
    /// Lies outside both ranges that Rarity knows, so these shards have the rarity None.
    /// </summary>
    EidolonRandom = 900000,
}

/// <summary>
/// The distance from the first random kind, divided by the step, is the RarityType: for
/// HeroRandomUnique (600000 - 400000) / 100000 = 2, for PetRandomLegendary (240000 - 210000) /
/// 10000 = 3. This holds only while RarityType starts with Rare at 0 and counts up by one.
/// </summary>
public static class FragmentTypes
{
    /// <summary>That of shards which become somebody of one rarity; None for all others.</summary>
    public static RarityType Rarity(this FragmentType kind) =>
        kind switch
        {
            >= FragmentType.HeroRandomRare and <= FragmentType.HeroRandomLegendary => (RarityType)(
                (kind - FragmentType.HeroRandomRare) / 100000
            ),
            >= FragmentType.PetRandomRare and <= FragmentType.PetRandomLegendary => (RarityType)(
                (kind - FragmentType.PetRandomRare) / 10000
            ),
            _ => RarityType.None,
        };
}

/// <summary>A box from which the player picks.</summary>
public enum SelectItemType
{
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
    /// <summary>
    /// The eidolon pairs of EventOnlineType lie above this number, from 990108 to 991314.
    /// </summary>
    EIDOLON_PAIR = 990000,
}

/// <summary>
/// Counts from 0 for Rare. EquipmentRarity is another scale, where Rare is 2, so a cast between the
/// two gives a wrong rarity: Unique here is 2 as well.
/// </summary>
public enum RarityType
{
    None = -1,
    Rare = 0,
    Epic = 1,
    Unique = 2,
    Legendary = 3,
}

public enum EquipmentType
{
    Weapon = 0,
    Robe = 1,
    Necklace = 2,
    Ring = 3,
    Soulbound = 4,
    Rune = 5,
}

/// <summary>
/// The member names in lower case end the text keys, as in items/rarity_common, so renaming one
/// needs a new key in the sheet.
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
/// Even numbers add a fixed amount, odd ones a percentage, two for each stat.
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

/// <summary>Which berry a seed grows.</summary>
public enum SeedBerryType
{
    HpAdd = 0,
    HpPercent = 1,
    ArmorAdd = 2,
    ArmorPercent = 3,
    MresAdd = 4,
    MresPercent = 5,
    AtkAdd = 6,
    AtkPercent = 7,
}

/// <summary>What was done with a thing from the bag.</summary>
public enum ActionItemType
{
    /// <summary>
    /// The default of this type is SellItem, so an action that was never set looks like a sale.
    /// </summary>
    SellItem = 0,
    UseItem = 1,
    CombineItem = 2,
    ChooseItem = 3,
}
