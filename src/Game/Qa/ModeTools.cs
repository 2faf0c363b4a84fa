/*
 * Offers tools that move the player's progress in campaign, towers, dungeons, maze and teams.
 * Groups ties the input fields to buttons, and each button reads its fields when pressed and
 * writes straight into the player's data. Input that makes no sense is refused with a ToolRefusal
 * before anything is changed, or is clamped into range.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Quests;

namespace Emberhold.Qa;

/// <summary>How far the player has come in each mode.</summary>
public sealed class ModeTools : ITools
{
    /// <summary>
    /// Both in seconds, as the idle clocks count.
    /// </summary>
    private const int HalfAnHour = 1800,
        TwoMinutes = 120;

    /// <summary>
    /// Static, so what was typed or chosen stays when the groups are built again.
    /// </summary>
    private static readonly Field Road = Field.Of<DifficultType>("Road"),
        Map = new("Map"),
        Stage = new("Stage"),
        Tower = Field.Of<TowerModeType>("Tower"),
        Floor = new("Floor"),
        Dungeon = Field.Of("Dungeon", DungeonMode.None),
        DungeonStage = new("Stage", "0"),
        Room = new("Room"),
        SubRoom = new("Fork"),
        Level = new("Highest level"),
        Team = Field.Of<FormationType>("Team");

    /// <summary>
    /// The dungeon tools need data for the chosen mode, as its lookup is used without a null check;
    /// a negative stage is stored as 0. Of the tools here, only the one that clears the campaign
    /// asks a question first.
    /// </summary>
    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Modes,
                "Campaign, up to a stage",
                [Road, Map, Stage],
                new("3 Stars", () => ClearRoad(isPerfect: false)),
                new("Perfectly", () => ClearRoad(isPerfect: true)),
                new("Clear Data", ForgetRoad) { Question = "Forget the whole campaign?" },
                new("Idle +2 min", () => Player.CampaignUserData.IdleCampaignUserData.AddTimeIdle(TwoMinutes)),
                new("All Foes Met", () =>
                    Array.ForEach(Tables.GetData<EnemyBaseStatConfig>().EnemyBaseStats, foe =>
                        Player.CampaignUserData.UnlockEnemy(foe.Id)
                    )
                )
            ),
            new(
                ToolPage.Modes,
                "Towers",
                [Tower, Floor],
                new("Set Floor", SetFloor),
                new("Clear Floors", ClearFloors),
                new("Idle +30 min", WaitInTower)
            ),
            new(
                ToolPage.Modes,
                "Dungeons",
                [Dungeon, DungeonStage],
                new("Set Stage", () =>
                    Player.DungeonUserData.GetDungeonDataByMode(Dungeon.As<DungeonMode>())!.CurrentStage = Math.Max(
                        0,
                        DungeonStage.Needed
                    )
                ),
                new Tool("Free Runs Again", () =>
                    Player.DungeonUserData.GetDungeonDataByMode(Dungeon.As<DungeonMode>())!.ResetNewDay()
                )
            ),
            new(
                ToolPage.Modes,
                "Maze",
                [Room, SubRoom, Level],
                new("Go to Room", GoToRoom),
                new("Set Level", SetLevel),
                new("Clear Data", () => Player.LabyrinthUserData.CheatClearData()),
                new("New Level in 5 s", () => Player.LabyrinthUserData.CheatResetChallengeTime())
            ),
            new(
                ToolPage.Modes,
                "Teams",
                [Team],
                new Tool("Forget Team", () => Player.FormationUserData.RemoveFormationData(Team.As<FormationType>()))
            ),
        ];

    private static CampaignUserData Campaign => Player.CampaignUserData;

    /// <summary>Writes one difficulty anew, up to a stage; without one up to the end of the map. The other stays as it is.</summary>
    private static void ClearRoad(bool isPerfect)
    {
        // A map beyond the last one counts as the last one.
        var (difficulty, map) = (Road.As<DifficultType>(), Math.Min(Map.Number, ConfigStatic.MAX_MAP));
        // On hard, locked maps are stepped over downwards: if 12 is locked and 11 is not, 11
        // becomes the goal. This may leave no map at all, so the check for a map below 1 comes
        // after it.
        while (difficulty == DifficultType.Hard && Tables.GetData<CampaignHardLockMapsConfig>().IsLocked(map))
            map--;
        if (map < 1)
            throw new ToolRefusal("Which map?");
        // The old state goes first, feats and clear records and map data, because the grants below
        // build on an empty road.
        ForgetFeats();
        // A key divided by VALUE_DIFFICULTY, without remainder, gives its difficulty, which is how
        // the other road's keys are spared. ToList copies the keys, since the dictionary is
        // changed within the loop.
        foreach (
            int key in Campaign
                .CampaignClearInfo.Keys.Where(key => key / ConfigStatic.VALUE_DIFFICULTY == (int)difficulty)
                .ToList()
        )
            Campaign.CampaignClearInfo.Remove(key);
        // Runs over all maps and not just up to the goal, so that progress beyond it is wiped too.
        for (int i = 1; i <= ConfigStatic.MAX_MAP; i++)
            Campaign.SetMapData(i, difficulty, new());
        // Only the last map heeds the stage: map 3 with stage 5 clears maps 1 and 2 whole and map
        // 3 up to 5. With no stage, int.MaxValue stands for the end of the map.
        for (int i = 1; i <= map; i++)
            TestGrants.ClearMap(i, difficulty, i == map && Stage.Number > 0 ? Stage.Number : int.MaxValue, isPerfect);
        (Campaign.Difficult, Campaign.MapId, Campaign.StageId) = (difficulty, map, 1);
        // What follows a map is opened only if its last stage is clear. The map before the goal is
        // done as well, because the goal itself may be cleared just in part; a map with no stages,
        // or a null list, does not match the pattern and is passed over.
        foreach (int done in new[] { map - 1, map })
            if (
                Tables.GetAllStageInMap(done, difficulty) is [.., var last]
                && Campaign.StageClear(done, last.StageId, difficulty)
            )
                CampaignBattleController.OpenNext(done, last.StageId, difficulty);
    }

    private static void ForgetRoad()
    {
        // The campaign data covers every difficulty here, unlike ClearRoad, which empties one.
        Campaign.ClearCampaignData();
        ForgetFeats();
    }

    /// <summary>Feats that count first wins: they count again.</summary>
    private static void ForgetFeats()
    {
        // Does nothing when the achievement container or its quests are missing. Only the current
        // count of first clears and first perfect clears is set back, and other achievements keep
        // theirs.
        foreach (var feat in QuestManager.Instance.GetQuest(QuestContainerIds.Achievement)?.GetQuests() ?? [])
            if (
                feat is
                { QuestType: QuestType.Complete, TargetType: TargetQuestType.FirstClear or TargetQuestType.FirstPerfectClear }
            )
                feat.CurrentCount = 0;
    }

    private static void SetFloor()
    {
        // A missing or negative floor is refused before any tower is touched; there is no upper
        // limit here.
        var (tower, floor) = (Player.TowerUserData, Floor.Number);
        if (floor < 1)
            throw new ToolRefusal("Which floor?");
        // Each tower keeps its floor in a field of its own, and any mode but Agony and Misery
        // means the main one.
        switch (Tower.As<TowerModeType>())
        {
            case TowerModeType.Agony:
                tower.CurrentStageArcane = floor;
                break;
            case TowerModeType.Misery:
                tower.CurrentStageBulwark = floor;
                break;
            default:
                tower.CurrentStage = floor;
                // Idle income in the main tower starts with the first floor set: the level becomes
                // 1 and the clock starts now. If it already runs, level and start time are kept.
                if (tower.LevelIdle == 0)
                    (tower.LevelIdle, tower.TimeStartIdle) = (1, TimeManager.NowInSeconds);
                break;
        }
    }

    /// <summary>
    /// Clears all three towers whatever the field says, and stops the idle clock, so that the next
    /// SetFloor on the main tower starts it afresh.
    /// </summary>
    private static void ClearFloors()
    {
        var tower = Player.TowerUserData;
        tower.CurrentStage = 0;
        tower.CurrentStageArcane = 0;
        tower.CurrentStageBulwark = 0;
        tower.LevelIdle = 0;
        tower.TimeStartIdle = 0;
    }

    private static void WaitInTower()
    {
        // Moving the start 1800 seconds back makes the wait seem half an hour longer; the event
        // then tells listeners that the idle state has changed.
        Player.TowerUserData.TimeStartIdle -= HalfAnHour;
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.CollectIdleTower);
    }

    /// <summary>
    /// Level n stands at index n - 1, and GoToRoom reads the first maze while the current level is
    /// still 0.
    /// </summary>
    private static LabyrinthLevelConfig[] Mazes => Tables.GetData<LabyrinthDataConfig>().LevelConfigs;

    /// <summary>No further than the last one: from a room beyond it no door leads out.</summary>
    private static void GoToRoom() =>
        Player.LabyrinthUserData.CheatRoom(
            Math.Clamp(Room.Number, 0, Mazes[Math.Max(0, Player.LabyrinthUserData.LevelCurrent - 1)].RoomConfig.Length),
            Math.Max(0, SubRoom.Number)
        );

    private static void SetLevel()
    {
        // Zero is allowed, a negative level is refused, and one beyond the last maze is cut to the
        // number of mazes.
        if (Level.Needed < 0)
            throw new ToolRefusal($"Failed level: {Level.Needed}");
        Player.LabyrinthUserData.CheatLevelHighest(Math.Min(Level.Needed, Mazes.Length));
    }
}
