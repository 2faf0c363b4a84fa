/*
 * Lists the quest kinds that are moved by stages, dungeons, towers, the arena and festival fights.
 * A row joins a quest type and a target with the rules that listen for it and, where saved data
 * can tell, a function for how far the player has come. BaseQuest.Init sets the rules listening. A
 * rule either works out a new count from what it is told or, when made with Again, calls CatchUp,
 * which asks that function and only raises the count. Rows without the function count just what
 * happens while they listen.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Modes.Dungeons;
using Emberhold.Shared;
using Emberhold.UserData;
using static Emberhold.Config.QuestType;
using static Emberhold.Quests.Counting;
using Event = Emberhold.Core.EventDispatcherIDs;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Quests;

/// <summary>What is fought and won, and what happens around it.</summary>
public sealed class BattleQuests : IQuestKinds
{
    private static DungeonUserData Dungeons => Player.DungeonUserData;

    /// <summary>
    /// Levels use Best and wins use Sum: at 12, a told 9 leaves Best at 12, while a told 3 takes
    /// Sum to 15. For ArenaPoint the victim is the least score that counts; without a victim the
    /// comparison is false and nothing is counted. CollectChest adds the chests of a battle from
    /// its total when it is won, so OpenChest is ignored during battle, or they would count twice.
    /// DamageWorldBoss looks at saved damage only for quests without a feature focus; the others
    /// begin with the next fight.
    /// </summary>
    public IEnumerable<QuestKind> Kinds =>
        [
            new(Complete, Target.AnyStage, On(Event.CampaignComplete, Once)),
            new(Complete, Target.FirstClear, _ => Player.CampaignUserData.GetNumberStageClear(), Again(Event.FirstClearCampaign)),
            new(
                Complete,
                Target.FirstPerfectClear,
                _ => Player.CampaignUserData.CampaignClearInfo.Values.Count(stage => stage.IsPerfect),
                Again(Event.FirstPerfectClearCampaign)
            ),
            new(Complete, Target.FirstClearStage, On(Event.FirstClearCampaign, OnceForVictim)),
            new(
                Complete,
                Target.ClearStage,
                quest => Player.CampaignUserData.StageClear(quest.Victim ?? 0) ? 1 : null,
                Again(Event.FirstClearCampaign),
                Again(Event.CampaignComplete)
            ),
            new(Complete, Target.GoblinLairLevel, _ => Dungeons.GoblinData.CurrentStage, On(Event.ClearGoblinLair, Best)),
            new(Complete, Target.SlimeCaveLevel, _ => Dungeons.SlimeData.CurrentStage, On(Event.ClearSlimeCave, Best)),
            new(Complete, Target.EidolonRuinLevel, _ => Dungeons.EidolonData.CurrentStage, On(Event.ClearEidolonRuin, Best)),
            new(Complete, Target.DarkForestLevel, _ => Dungeons.DarkForest.CurrentStage, On(Event.ClearDarkForest, Best)),
            new(Complete, Target.RuneDungeonLevel, _ => Dungeons.RuneDungeon.HighestLevel, Again(Event.ClearRuneDungeon)),
            new(Complete, Target.WinGoblinLair, On(Event.WinGoblinLair, Sum)),
            new(Complete, Target.WinSlimeCave, On(Event.WinSlimeCave, Sum)),
            new(Complete, Target.WinEidolonRuin, On(Event.WinEidolonRuin, Sum)),
            new(Complete, Target.WinDarkForest, On(Event.WinDarkForest, Sum)),
            new(Complete, Target.WinRuneDungeon, On(Event.WinRuneDungeon, Sum)),
            new(Complete, Target.TowerMode, _ => Player.TowerUserData.CurrentStage, Again<GameResultAnalyticsMessage>()),
            new(
                Complete,
                Target.TowerOfAgonyLevel,
                _ => Player.TowerUserData.CurrentStageArcane,
                On(Event.ClearTowerOfAgony, Best)
            ),
            new(
                Complete,
                Target.TowerOfMiseryLevel,
                _ => Player.TowerUserData.CurrentStageBulwark,
                On(Event.ClearTowerOfMisery, Best)
            ),
            new(Complete, Target.LabyrinthLevel, _ => Player.LabyrinthUserData.GetLevelHighest(), On(Event.ClearLabyrinth, Best)),
            new(Complete, Target.ArenaMode, On(Event.ArenaWin, Once)),
            new(
                Complete,
                Target.ArenaPoint,
                On(Event.ArenaPoint, (quest, score) => score >= quest.Victim ? quest.CurrentCount + 1 : null)
            ),
            new(
                Complete,
                Target.CompleteAllQuest,
                quest => QuestManager.Instance.GetQuest<NewbieQuests>()?.CountDone(quest.Victim ?? 0),
                Again(Event.NewbieCompleteQuest)
            ),
            .. Festival.All.Select(festival => festival.Fight).OfType<FestivalFight>().SelectMany(Errands),
            new(
                Kill,
                Target.AnyEnemy,
                AtBattle(GameStateEventType.WinStage, (quest, battle) => Sum(quest, battle.NumberKillEnemy))
            ),
            // A dungeon counts when it is won, swept or not, the others however they end.
            new(Play, Target.DailyDungeon, [.. DungeonKinds.Kinds.Values.Select(kind => On(kind.Win, Sum))]),
            new(Play, Target.ArenaMode, Fought(ModeType.Arena)),
            new(Play, Target.WorldBossMode, Fought(ModeType.WorldBoss)),
            new(
                Count,
                Target.EnemyUnlock,
                quest => Player.CampaignUserData.EnemyUnlocks.Contains(quest.Victim ?? 0) ? 1 : null,
                On(Event.UnlockEnemy, OnceForVictim)
            ),
            new(
                Count,
                Target.CutTree,
                AtBattle(GameStateEventType.WinStage, (quest, battle) => Sum(quest, battle.NumberTreeCut))
            ),
            new(
                Count,
                Target.CollectChest,
                AtBattle(GameStateEventType.WinStage, (quest, battle) => Sum(quest, battle.NumberChestOpened)),
                On(Event.OpenChest, (quest, chests) => DirectionGoTo.IsInBattle ? null : Sum(quest, chests))
            ),
            new(
                Count,
                Target.DamageWorldBoss,
                quest => quest.FeatureFocusType == FeatureFocusType.None ? MostDamage : null,
                AtBattle(GameStateEventType.WinStage, BestHit, ModeType.WorldBoss),
                AtBattle(GameStateEventType.LoseStage, BestHit, ModeType.WorldBoss)
            ),
            new(Count, Target.ArenaFormation, On(Event.ChangeArenaDefenseFormation, Once)),
            new(Count, Target.ClickFightCampaign, On(Event.ClickFightCampaign, Once)),
        ];

    /// <summary>
    /// The highest count among the saved achievements. DefaultIfEmpty makes it 0 when there are
    /// none, where Max alone would throw on an empty sequence.
    /// </summary>
    private static int MostDamage =>
        Player.WorldBossUserData.WorldBossAchievementUserData.Select(saved => saved.Count).DefaultIfEmpty().Max();

    /// <summary>Damage to the giant is ranked however the fight ends.</summary>
    private static int? BestHit(BaseQuest quest, GameplayDataManager battle) =>
        Best(quest, (int)Math.Min(battle.MyTeamTracking.TotalAtk, int.MaxValue - 127));

    /// <summary>Stages of a rift count when they are won for the first time, a rush each time it is fought.</summary>
    private static IEnumerable<QuestKind> Errands(FestivalFight fight)
    {
        // The two differ in quest type as well as in rule: a rift is a Complete quest and needs a
        // first win, the others are Play quests and move on after a defeat too. A table row must
        // carry the matching type to be counted.
        if (fight.IsRift)
            yield return new(Complete, fight.Errand, FirstWon(fight.Mode));
        else
            yield return new(Play, fight.Errand, Fought(fight.Mode));
        // Comes on top of the kind above, not in its place: a fight with an event of its own for
        // winning also gets a Complete kind under the same errand, which adds one each time that
        // event is told.
        if (fight.Won is { } won)
            yield return new(Complete, fight.Errand, On(won, Once));
    }

    /// <summary>
    /// One event serves all rifts and tells the mode, so a first clear in another rift has to
    /// answer null here. Once ignores the number it is given, hence the plain 0.
    /// </summary>
    private static QuestRule FirstWon(ModeType rift) =>
        On(Event.FirstClearStageRift, (quest, mode) => mode == rift ? Once(quest, 0) : null);

    /// <summary>Told with the result: whoever closes the game before its window has fought all the same.</summary>
    private static QuestRule[] Fought(ModeType mode)
    {
        // AtBattle watches a single turn, so winning and losing need a rule each. A battle in
        // another mode is passed over by both.
        return [At(GameStateEventType.WinStage), At(GameStateEventType.LoseStage)];

        QuestRule At(GameStateEventType end) => AtBattle(end, (quest, _) => Once(quest, 0), mode);
    }
}
