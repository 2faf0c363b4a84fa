/*
 * Gives fixed numbers to the modes, difficulties, arena ranks, formations and turns of a battle.
 * The enums hold no logic and do not refer to each other, so their numbers match only in places:
 * Tower is 3 as a mode and as a formation, but Labyrinth is 8 as a mode and 10 as a formation.
 * Convert between them by name, never by a cast.
 */
namespace Emberhold.Core;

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

public enum DifficultType
{
    Normal = 1,
    Hard = 2,
}

public enum DungeonMode
{
    None = -1,
    SlimeCave = 1,
    GoblinLair = 2,
    EidolonRuin = 3,
    DarkForest = 4,
    RuneDungeon = 5,
}

public enum TowerModeType
{
    MainTower = 0,
    Agony = 1,
    Misery = 2,
}

/// <summary>
/// Rises with the rank, so the better of two ranks is the greater number: Top1 is 19, Top3 is 17.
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
