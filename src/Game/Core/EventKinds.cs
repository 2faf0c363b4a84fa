/*
 * Numbers the live events, the goals of quests and the steps of the guided start. The numbers are
 * written out, so moving a line changes nothing, while changing a number changes what data holding
 * it means. Casting any int to these enums succeeds, named or not, so a number from outside needs
 * its own check. Only TargetQuestType has a member for 0; in the other two a field that was never
 * set equals no member, not even the one at -1.
 */
namespace Emberhold.Core;

/// <summary>Live events. A rate-up has the id of its hero or eidolon pair.</summary>
public enum EventOnlineType
{
    /// <summary>
    /// None is -1 and nothing is 0, so default(EventOnlineType) isn't None. Up to Newbie the
    /// numbers simply count on; from 3001 they are ids, and a cast is enough to get from one to the
    /// other: (int)RateUp3005 is 3005. A new hero's rate-up must keep to that.
    /// </summary>
    None = -1, Arena = 1, Tower = 2, Halloween = 3, SkinBundle = 4, WorldBoss = 5, EventSurvey = 6, Xmas = 7, LunarNY = 8, Spring = 9,
    Labyrinth = 10, Summer1 = 11, Summer2 = 12, EventHero = 13, GoldenFall = 14, MidAutumnFestival = 15, BlackFriday = 16, BirthDay = 17,
    SoulboundEvent = 18, EidolonEvent = 19, Newbie = 20, RateUp3001 = 3001, RateUp3002 = 3002, RateUp3003 = 3003, RateUp3004 = 3004,
    RateUp3005 = 3005, RateUp3006 = 3006, RateUp3007 = 3007, RateUp3008 = 3008, RateUp3009 = 3009, RateUp3010 = 3010, RateUp3011 = 3011,
    RateUp3012 = 3012, RateUp3013 = 3013, RateUp3014 = 3014, RateUp3015 = 3015, RateUp3016 = 3016, RateUp3017 = 3017, RateUp3018 = 3018,
    RateUp3019 = 3019, RateUp3020 = 3020, RateUp3021 = 3021, RateUp3022 = 3022, RateUp3023 = 3023, RateUp3024 = 3024, RateUp3025 = 3025,
    RateUp3026 = 3026, RateUp3027 = 3027, RateUp3028 = 3028, RateUp3029 = 3029, RateUp3030 = 3030, RateUp3031 = 3031, RateUp3032 = 3032,
    /// <summary>
    /// A pair's number is its first id times 100 plus the last two digits of the second: 9904 and
    /// 9905 give 990400 + 5 = 990405. Backwards, 990405 / 100 is 9904 and 9900 + 990405 % 100 is
    /// 9905. This works while both ids begin with 99, and the order matters, because 9905 with 9904
    /// would be 990504.
    /// </summary>
    RateUp9904_9905 = 990405, RateUp9903_9907 = 990307, RateUp9901_9908 = 990108, RateUp9902_9906 = 990206, RateUp9909_9910 = 990910,
    RateUp9911_9912 = 991112, RateUp9913_9914 = 991314,
}

/// <summary>What a quest counts.</summary>
public enum TargetQuestType
{
    /// <summary>
    /// There is no None here: 0 is Hero, so a quest whose type was never set counts as a hero
    /// quest. The numbers run from 0 to 67 without a gap, and 68 is the next free one.
    /// </summary>
    Hero = 0, Equipment = 1, EnemyUnlock = 2, AnyStage = 3, AnyHero = 4, AnyEquipment = 5, BuyOnBlackMarket = 6, CollectBakeryOrMine = 7,
    /// <summary>
    /// The dungeons have two goals each, one ending in Level and one beginning with Win. They lie
    /// apart: GoblinLairLevel is 11 and WinGoblinLair 45, so no sum leads from one to the other.
    /// </summary>
    CollectIdle = 8, DailyDungeon = 9, HeroOrEquipment = 10, GoblinLairLevel = 11, SlimeCaveLevel = 12, DarkForestLevel = 13, FirstClear = 14,
    ArenaMode = 15, TowerMode = 16, HeroOfRarity = 17, Online = 18, AccountLevel = 19, EquipmentOfRarity = 20, TownHall = 21, CodexLevel = 22,
    AcademyLevel = 23, FirstClearStage = 24, Tavern = 25, BlackMarket = 26, BlackSmith = 27, Bakery = 28, ClickFightCampaign = 29, CutTree = 30,
    SelectTabEquipmentGacha = 31, AutoEquip = 32, AnyEnemy = 33, CollectChest = 34, ArenaPoint = 35, ArenaFormation = 36, ClearStage = 37,
    /// <summary>
    /// Three goals have much the same name and must not be mixed up: CompleteAllQuest is 38,
    /// CompleteAllQuestDaily 42 and CompleteQuestDaily 55.
    /// </summary>
    CompleteAllQuest = 38, EquipGearFullSlot = 39, Eidolon = 40, ConsumableItem = 41, CompleteAllQuestDaily = 42, EidolonRuinLevel = 43,
    WinEidolonRuin = 44, WinGoblinLair = 45, WinSlimeCave = 46, WinDarkForest = 47, DamageWorldBoss = 48, XmasRift = 49, WorldBossMode = 50,
    LunarNyRift = 51, SpringBossRush = 52, Soulbound = 53, DailyPoint = 54, CompleteQuestDaily = 55, Pet = 56, HeroLevelHighest = 57,
    /// <summary>
    /// First clears have three goals too: FirstClear 14, FirstClearStage 24 and FirstPerfectClear
    /// 59, while ClearStage 37 is a fourth one without the "first".
    /// </summary>
    GoldenFallBossRush = 58, FirstPerfectClear = 59, TowerOfAgonyLevel = 60, TowerOfMiseryLevel = 61, LabyrinthLevel = 62, StreakLogin = 63,
    AnyPet = 64, HalloweenBossRush = 65, RuneDungeonLevel = 66, WinRuneDungeon = 67,
}

/// <summary>The steps of the guided start.</summary>
public enum TutorialIds
{
    /// <summary>
    /// ForceToCampaign stands outside the count at -1, 0 is no step, and the others run from 1 to
    /// 207 without a gap. A test such as "greater than 0" thus takes in all the numbered steps and
    /// leaves out ForceToCampaign.
    /// </summary>
    ForceToCampaign = -1, ShowNpcStartGame = 1, TapToClaimQuest1 = 2, TapToNextStage2 = 3, TapToArrange = 4, TapToHero1010 = 5,
    TapToBackFormation = 6, TapToFightStage2 = 7, TapToClaimQuest2 = 8, TapToNextStage3 = 9, TapToFightStage3 = 10, TapToClaimQuest3 = 11,
    /// <summary>
    /// The number of a quest in a name says nothing about the order of the steps: TapToClaimQuest8
    /// is step 17, but TapToClaimQuest4 is step 34. Only the value counts.
    /// </summary>
    TapToConfirmStage1003 = 12, TapToBackListStage = 13, ShowNpcIdle = 14, TapToChestIdle = 15, TapToClaimIdle = 16, TapToClaimQuest8 = 17,
    TapToFight = 18, TapToStage4Hide = 19, TapToFightStage4Hide = 20, TapToClaimQuest5_1 = 21, TapToConfirmStage1004 = 22, TapToBackListStage1 = 23,
    /// <summary>
    /// A place that is visited again gets a step of its own with a digit at the end: TapToTown is
    /// 24, TapToTown1 59, TapToTown2 75 and so on to TapToTown5 at 142. So one number tells which
    /// visit is meant, which the place alone couldn't.
    /// </summary>
    TapToTown = 24, TapToMiniMap = 25, TapToTavern = 26, TapToResearchTavern = 27, ShowNpcTavern = 28, ShowNpcTavern1 = 29, ShowNpcTavern2 = 30,
    ShowNpcTavern3 = 31, ShowNpcTavern4 = 32, TapToUpgradeTavern = 33, TapToClaimQuest4 = 34, TapToButtonGacha = 35, TapToGacha10 = 36,
    ShowNpcResultSummon = 37, TapToClaimQuest5 = 38, TapToBackTavern = 39, TapToTabHero = 40, TapToHeroUpgrade = 41, TapToUpgrade4Times = 42,
    TapToClaimQuest6 = 43, TapToBackHeroInfo = 44, TapToCampaign = 45, TapToFight1 = 46, TapToStage4 = 47, TapToArrange1 = 48, TapToHero1009 = 49,
    TapToNewHero = 50, TapToBackFormation1 = 51, TapToFightStage4 = 52, TapToClaimQuest7 = 53, TapToNextStage6 = 54, TapToFightStage6 = 55,
    TapToClaimQuest10 = 56, TapToConfirmStage6 = 57, TapToBackListStage2 = 58, TapToTown1 = 59, TapToMiniMap1 = 60, TapToBlackMarket = 61,
    TapToResearchBlackMarket = 62, ShowNpcBlackMarket = 63, ShowNpcBlackMarket1 = 64, ShowNpcBlackMarket2 = 65, ShowNpcBlackMarket3 = 66,
    ShowNpcBlackMarket4 = 67, TapToUpgradeBlackMarket = 68, TapToClaimQuest11 = 69, TapToMarket = 70, TapToClaimItemFree = 71,
    TapToClaimQuest12 = 72, TapToConfirmStage1008 = 73, TapToBackListStage3 = 74, TapToTown2 = 75, TapToMiniMap2 = 76, TapToBakery = 77,
    TapToResearchBakery = 78, ShowNpcBakery = 79, ShowNpcBakery1 = 80, ShowNpcBakery2 = 81, ShowNpcBakery3 = 82, ShowNpcBakery4 = 83,
    ShowNpcBakery5 = 84, TapToUpgradeBakery = 85, TapToBackBakery = 86, TapToCollectBakery = 87, TapToConfirmStage1010 = 88,
    TapToBackListStage4 = 89, ShowNpcShadowRealm = 90, TapToShadowRealm = 91, TapToDungeon = 92, TapToGoblinLair = 93, ShowNpcGiveGoblinTicket = 94,
    TapToStageGoblin1 = 95, TapToFightGoblin1 = 96, TapToConfirmStage2002 = 97, TapToBackListStage5 = 98, TapToTown3 = 99,
    TapToResearchTownHall = 100, ShowNpcTownHall = 101, ShowNpcTownHall1 = 102, ShowNpcTownHall2 = 103, ShowNpcTownHall3 = 104,
    ShowNpcTownHall4 = 105, ShowNpcTownHall5 = 106, ShowNpcTownHall6 = 107, ShowNpcTownHall7 = 108, ShowNpcTownHall8 = 109, ShowNpcGiveWood = 110,
    TapToUpgradeTownHall = 111, TapToConfirmStage2005 = 112, TapToBackListStage6 = 113, TapToTown4 = 114, TapToMiniMap3 = 115,
    TapToTavernEquipment = 116, TapToResearchTavernEquipment = 117, ShowNpcTavernEquipment1 = 118, ShowNpcTavernEquipment2 = 119,
    ShowNpcTavernEquipment3 = 120, ShowNpcTavernEquipment4 = 121, TapToButtonGachaEquipment = 122, ShowNpcTavernEquipment5 = 123,
    TapToGachaEquipment10 = 124, TapToBackTavernEquipment = 125, TapToTabHero1 = 126, TapToHeroEquipment = 127, TapToTabEquipment = 128,
    TapToAutoEquip = 129, TapToConfirmStage2006 = 130, TapToBackListStage7 = 131, ShowNpcSlimeCave1 = 132, ShowNpcSlimeCave2 = 133,
    TapToShadowRealm1 = 134, TapToDungeon1 = 135, TapToSlimeCave = 136, ShowNpcGiveSlimeCaveTicket = 137, TapToStageSlime1 = 138,
    TapToFightSlime1 = 139, TapToConfirmStage2007 = 140, TapToBackListStage8 = 141, TapToTown5 = 142, TapToMiniMap4 = 143, TapToBlackSmith = 144,
    TapToResearchBlackSmith = 145, ShowNpcBlackSmith1 = 146, ShowNpcBlackSmith2 = 147, ShowNpcBlackSmith3 = 148, ShowNpcBlackSmith4 = 149,
    TapToUpgradeBlackSmith = 150, TapToBackBlackSmith = 151, TapToTabHero2 = 152, TapToHeroEnhanceEquipment = 153, ShowNpcGiveEnhanceStone = 154,
    /// <summary>
    /// In spite of its name TapToCampaignEndTut isn't the last number. Steps for the leader, the
    /// arena, the tower, the altar and the world boss follow, so being past 159 doesn't mean being
    /// past all steps.
    /// </summary>
    TapToTabEquipment1 = 155, TapToSlotEquip1 = 156, TapToTabEnhance = 157, TapToButtonEnhance = 158, TapToCampaignEndTut = 159, TapToLeader = 160,
    TapToSlotHeroLegendary = 161, TapToBackBlackMarket = 162, TapToCampaign1 = 163, TapToFightCampaign = 164, TapToConfirmStageTriggerArena = 165,
    TapToBackListStageTriggerArena = 166, TapToShadowRealm2 = 167, TapToArena = 168, TapToDefFormation = 169, TapToAuto = 170,
    TapToBackDefFormation = 171, TapToChallengeArena = 172, TapToOpponent = 173, TapToArrangeArena = 174, TapToAutoAtkTeam = 175,
    TapToBackAtkFormation = 176, TapToFightOpponent = 177, ShowNpcArena = 178, TapToConfirmStageTriggerTower = 179,
    TapToBackListStageTriggerTower = 180, TapToShadowRealm3 = 181, TapToTower = 182, TapToFightFloor1 = 183, TapToMiniMap5 = 184, TapToAltar = 185,
    TapToResearchAltar = 186, TapToUpgradeAltar = 187, TapToTabGachaEidolon = 188, TapToGacha10Eidolon = 189, TapToTabEidolon = 190,
    TapToEidolonItem = 191, TapToUpgradeEidolonLevel18 = 192, TapToBackEidolonUpgrade = 193, TapToBackAltar = 194, TapToCampaign2 = 195,
    TapToFight2 = 196, TapToCurrentStage = 197, TapToArrangeEidolon = 198, TapToEquipEidolon = 199, TapToConfirmStageTriggerWorldBoss = 200,
    TapToBackListStageTriggerWorldBoss = 201, TapToShadowRealm4 = 202, TapToWorldBoss = 203, TapToFormationWorldBoss = 204,
    /// <summary>
    /// The highest step. A new one goes on from 208, wherever it belongs in the play, as a number
    /// put in between would shift the meaning of those after it.
    /// </summary>
    TapToConfirmStage2030 = 205, TapToDifficultChange = 206, TapToSelectHardDifficult = 207,
}
