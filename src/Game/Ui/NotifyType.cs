/*
 * Names the conditions that can put a red dot on a widget. A value is the key that joins two
 * sides: an INotices class pairs it with a test, and Notify hangs it on a widget, whose UINotify
 * looks the test up. A value without a test simply answers no. A value may have only one test
 * across all INotices classes, because they are gathered with ToDictionary, which throws on a
 * repeated key.
 */
namespace Emberhold.Ui;

/// <summary>What may wait for the player somewhere.</summary>
public enum NotifyType
{
    /// <summary>
    /// The default of this enum is CheckIn, not None, since CheckIn holds 0. A field or array slot
    /// left unset therefore means CheckIn; None has to be written out.
    /// </summary>
    None = -1, CheckIn = 0, DailyQuest = 100, WeeklyQuest = 101, Achievement = 102, MainQuest = 103, ArenaAchievement = 104, HeroLevelUpAll = 110, HeroPromoteAll = 111,
    HeroLevelUp = 112, HeroPromote = 113, HeroEquipment = 114, HeroEquipmentAll = 115, HeroEquipmentWeapon = 116, HeroEquipmentRobe = 117, HeroEquipmentNecklace = 118,
    HeroEquipmentRing = 119, ShopMoney = 120, ShopAccPass1 = 121, ShopAccPass2 = 122, ShopAccPass3 = 123, ShopHeroGrowthPass1 = 124, ShopEquipmentGrowthPass1 = 125,
    ShopMoneyItem = 126, HallMedal = 127, GachaFree = 130, GachaHeroReward = 131, GachaEquipmentReward = 132, GachaFreeHero = 133, GachaFreeEquipment = 134,
    /// <summary>
    /// The id given to Notify matters for GachaFree and GachaReward, which read it as a building,
    /// with 0 for all of them. The tests for a single kind, such as GachaFreeEidolon, ignore it.
    /// </summary>
    GachaFreeEidolon = 135, GachaEidolonReward = 136, GachaReward = 137, CampaignClaimIdle = 140, SlotHeroEmpty = 150, TeamSlotEmptyAll = 151, Setting = 152,
    BuildingGoldmine = 160, BuildingBakery = 161, FirstPurchase = 170, SlimeKey = 180, GoblinKey = 181, EidolonKey = 182, ArenaKey = 183, TowerIdle = 184,
    EventNewbie = 185, Subscription = 186, EventRateUpPity = 187, CampaignPass1 = 188, TowerPass = 189, EidolonLevelUp = 190, EidolonPromote = 191, EventRateUpNew = 192,
    /// <summary>
    /// AltarLinkingUnlock needs the id of a pair; left at the default 0 it matches only a pair
    /// numbered 0. AltarLinkingUnlockAll ignores the id and asks about every pair.
    /// </summary>
    EventRateUpFreeBundle = 193, EventRateUpFreeBundleAll = 194, AltarLinkingUnlock = 195, AltarLinkingUnlockAll = 196, EidolonEventMission = 197, EidolonEventPack = 198,
    AltarMastery = 199, EidolonLevelUpAll = 200, EidolonPromoteAll = 201, EventHalloweenMission = 202, EventHalloweenPack = 203, WorldBossAchievement = 204,
    WorldBossMarket = 205, EventHalloweenBossRush = 206, EventBlackFridayQuest = 207, EventBlackFridayCheckin = 208, EventHalloweenDailyBossRush = 209,
    EventXmasRift = 210, EventXmasPack = 211, EventXmasQuest = 212, EventXmasPass = 213, GachaFreeSoulbound = 214, AirshipQuestComplete = 215, AirshipHasQuest = 216,
    AirshipNoti = 217, EventLunarNYRift = 220, EventLunarNYPack = 221, EventLunarNYQuest = 222, EventLunarNYPass = 223, AcademyMastery = 224,
    HeroEquipmentSoulbound = 225, ShopDailyBundle = 226, ShopWeeklyBundle = 227, ShopMonthlyBundle = 228, ShopCampaignBundle = 229, EventBirthDayExchange = 230,
    EventBirthDayCheckin = 231, ShopCampaignBundleFree = 232, EventSpringCheckIn = 233, EventSpringPack = 234, EventSpringQuest = 235, EventSpringBossRush = 236,
    EventSpringDailyBossRush = 237, LabyrinthMode = 238, LabyrinthChallenge = 239, LabyrinthMastery = 240, LabyrinthShop = 241, EventSoulboundQuest = 242,
    EventSoulboundQuestStar = 243, EventSoulboundBundle = 244, EventSoulboundGacha = 245, EventSummer1Checkin = 246, EventSummer1Pack = 247, EventSummer1Spin = 248,
    EventSummer1Accumulate = 249, EventSummer2Checkin = 250, EventSummer2Pack = 251, EventSummer2SeashellSecrets = 252, EventSummer2ExchangeShop = 253,
    SlotEidolonEmpty = 254, SlotPetEmpty = 255, EventHeroMission = 256, EventHeroPack = 257, GachaFreePet = 258, PetLevelUp = 259, PetLevelUpAll = 260, PetPromote = 261,
    PetPromoteAll = 262, GachaPetReward = 263, PetFeedBerry = 264, PetFeedBerryAll = 265, BerryFarmSlot = 266, EventGoldenFallCheckIn = 270, EventGoldenFallPack = 271,
    EventGoldenFallQuest = 272, EventGoldenFallBossRush = 273, EventGoldenFallDailyBossRush = 274, EventMidAutumnFestivalCheckIn = 275, EventMidAutumnFestivalQuest = 276,
    EventMidAutumnFestivalDice = 277, EventMidAutumnFestivalExchange = 278, EventMidAutumnFestivalWatchAdsBundle = 279, DarkForestKey = 280, CampaignPass2 = 281,
    /// <summary>
    /// A new member needs a number of its own: C# accepts two names with one value, but they would
    /// then be the same key and share one test.
    /// </summary>
    EventBlackFridayGacha = 282, EventBlackFridayBundle = 283, EventNewbieQuest = 284, EventNewbieBundle = 285, RuneDungeonKey = 286, HeroRune = 288, HeroRuneSlot0 = 289,
    HeroRuneSlot1 = 290, HeroRuneSlot2 = 291, HeroRuneSlot3 = 292, HeroEquipmentRuneAll = 293, BagPresents = 294,
}
