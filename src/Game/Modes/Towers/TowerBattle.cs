/*
 * Runs the battles of towers and rifts through one controller, from the order that names the floor
 * to the victory window that leads to the next. ReadDataMap turns either kind of config row into a
 * TowerFloor, from which the map's time, the opponents and the advised power are taken. After a
 * win, Settle goes to WinFloor or WinStage, which pay rewards and move the player's progress
 * before the window is opened. The static Rift, worked out from the current battle at each read,
 * decides between the two kinds throughout; null means a tower.
 */
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

public sealed record TowerOrder(TowerModeType Tower, int Floor) : BattleOrder(ModeType.Tower)
{
    public override int MapId => (int)Tower;
    public override int StageId => Floor;
    /// <summary>
    /// Each step of MapId shifts the number by 1000, so that the same floor in two towers gets two
    /// numbers.
    /// </summary>
    public override int Number => base.Number + MapId * 1000;
}

/// <summary>A stage of a festival's rift.</summary>
public sealed record RiftOrder(ModeType Rift, int Stage) : BattleOrder(Rift)
{
    public override int StageId => Stage;
}

/// <summary>A floor of a tower or a stage of a rift, as both are fought: a team against a team.</summary>
public sealed record TowerFloor(int Time, int RecCp, TowerOpponentInfo[] Opponents, int GodId, int GodLevel, int GodPromote);

/// <summary>The three towers and the two rifts.</summary>
public sealed class TowerBattleController : VersusBattleController
{
    /// <summary>
    /// Null until ReadDataMap has run; AdvisedPower and GenTeamOpponent must not be used before
    /// that.
    /// </summary>
    private TowerFloor floor = null!;

    public override string Title =>
        LocalizeUtils.GetFormattedText(Rift != null ? "common/title_rift_stage" : "common/title_floor", Battle.StageId);
    protected override float CameraSize => 10.5f;
    public override bool CanRetry => Rift == null;
    public override bool CanRetryAfterDefeat => true;
    public override int AdvisedPower => floor.RecCp;
    /// <summary>
    /// This states the price; the stamina is taken in WinStage, after a victory.
    /// </summary>
    public override Price? Price => Rift is { } rift ? Items.Price(rift.Stamina, 1) : null;

    /// <summary>What belongs to the rift that is played; null in the towers.</summary>
    internal static RiftMode? Rift =>
        Festival.Of(Battle.ModeType) is not { Record: RiftEventUserData record } festival
            ? null
            : new(record, festival.Key, festival.Fight!.Source, festival.Rules as RiftEventConfig);

    /// <summary>
    /// Season is null when the festival's rules are not a RiftEventConfig. ReadDataMap then throws,
    /// so the win code may count on it being there.
    /// </summary>
    internal sealed record RiftMode(RiftEventUserData Record, MoneyType Stamina, string Source, RiftEventConfig? Season);

    /// <summary>To the tower, while it is open.</summary>
    internal static WayBack WayBack(TowerModeType tower) =>
        new(
            TabHomeIds.ShadowRealm,
            IsOpenToday(tower)
                ? [DirectionGoTo.Window(ScreenIds.tower_main_modal), () => TowerModeModal.Open(tower)]
                : [DirectionGoTo.Window(ScreenIds.tower_main_modal)]
        );

    private static bool IsOpenToday(TowerModeType tower) =>
        tower == TowerModeType.MainTower
        || Tables.GetData<TowerConfigData>().CheckDayUnlockSubTower(tower, (int)TimeManager.DayOfWeek);

    /// <summary>
    /// Any mode but Agony and Misery is looked up in the main tower. Null means that there is no
    /// such floor.
    /// </summary>
    internal static TowerStageInfo? Floor(TowerModeType tower, int floor)
    {
        var floors = Tables.GetData<TowerStageConfigData>();
        return tower switch
        {
            TowerModeType.Agony => floors.GetArcaneTowerFloorData(floor),
            TowerModeType.Misery => floors.GetBulwarkTowerFloorData(floor),
            _ => floors.GetMainTowerFloorData(floor),
        };
    }

    protected override Task ReadDataMap()
    {
        // A missing season, stage or floor stops the battle here with an exception. The later code
        // relies on this where it takes the row as not null.
        floor = Rift is { } rift
            ? rift.Season?.GetInfoStage(Battle.StageId) is { } stage
                ? new(stage.Time, stage.RecCp, stage.OpponentInfos, stage.GodId, stage.GodLevel, stage.GodPromote)
                : throw Missing()
            : Floor((TowerModeType)Battle.MapId, Battle.StageId) is { } row
                ? new(row.Time, row.RecCp, row.OpponentInfos, row.GodId, row.GodLevel, row.GodPromote)
                : throw Missing();
        // The map opens after floor is set, as its time comes from there.
        return OpenMap(new() { Time = floor.Time });

        static InvalidDataException Missing() => new($"There is no floor {Battle.StageId} in {Battle.ModeType} {Battle.MapId}.");
    }

    protected override async Task GenTeamOpponent()
    {
        // Opponents beyond the number of places start again at the first: with five places, the
        // sixth stands on place 0. The map must have at least one.
        var places = Map.PlacesOf(TeamType.Enemy);
        for (int i = 0; i < floor.Opponents.Length; i++)
        {
            BattleTeam.Join(
                TeamType.Enemy,
                UnitsManager.Instance.CreateHeroPve(
                    Guard(floor.Opponents[i]),
                    places[i % places.Length],
                    Rift == null ? floor.Opponents[i] : null
                )
            );
            // One opponent is made per frame, which spreads the work of a large team.
            await Wait.NextFrame(Lifetime.Token);
        }
        // A GodId of zero, or one without stats, means that no eidolon helps the enemy.
        if (floor.GodId > 0 && EidolonUiController.StatsOf(floor.GodId) is { } stats)
            _ = new EidolonUiController(
                TeamType.Enemy,
                [
                    new(floor.GodId, stats.TimeRespawn, stats.TimeExist, at =>
                        UnitsManager.Instance.CreateEidolonOpponent(floor.GodId, floor.GodLevel, floor.GodPromote, at)
                    ),
                ],
                Map.BossPoint,
                Lifetime
            );
    }

    private static HeroItem Guard(TowerOpponentInfo row)
    {
        var guard = UnitsManager.GenHeroItem(row.EnemyId, row.EnemyLevel, row.LevelPromote, row.LevelTranscendence);
        guard.SkinId = row.Skin;
        return guard;
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        // The result goes out before rewards are given and progress is moved.
        PublishResult(isVictory);
        return Task.FromResult<BattleEnd?>(
            !isVictory ? BattleEnd.Defeat
            : Rift is { } rift ? WinStage(rift)
            : WinFloor()
        );
    }

    protected override void Report(bool isVictory)
    {
        base.Report(isVictory);
        // The test for a rift keeps out a rift stage that happens to have the same two numbers.
        if (Rift == null && (Battle.MapId, Battle.StageId) == ((int)TowerModeType.MainTower, 1))
            GameAnalytics.LevelEndTower(TowerModeType.MainTower);
    }

    private BattleEnd WinFloor()
    {
        var (tower, row) = (Player.TowerUserData, Floor((TowerModeType)Battle.MapId, Battle.StageId)!);
        var given = RewardUtils.AddRewards(row.Rewards, "tower_mode");
        switch ((TowerModeType)Battle.MapId)
        {
            case TowerModeType.Agony:
                // Winning floor 12 again after reaching 30 leaves the progress at 30. The event is
                // posted for a repeated floor as well.
                tower.CurrentStageArcane = Math.Max(tower.CurrentStageArcane, row.StageId);
                this.PostEvent(EventDispatcherIDs.ClearTowerOfAgony, tower.CurrentStageArcane);
                break;
            case TowerModeType.Misery:
                tower.CurrentStageBulwark = Math.Max(tower.CurrentStageBulwark, row.StageId);
                this.PostEvent(EventDispatcherIDs.ClearTowerOfMisery, tower.CurrentStageBulwark);
                break;
            default:
                tower.CurrentStage = Math.Max(tower.CurrentStage, row.StageId);
                // Has to follow the line above, as the idle level is reckoned from CurrentStage.
                RaiseIdle(tower);
                break;
        }
        return new(() => VictoryTowerModal.Open(given));
    }

    /// <summary>Higher floors pay more while the player is away. What the old level has earned by now is put aside.</summary>
    private static void RaiseIdle(TowerUserData tower)
    {
        var table = Tables.GetData<TowerConfigData>();
        // The first win starts the idle rewards at level 1 and goes no further; a higher level is
        // worked out at a later win.
        if (tower.LevelIdle == 0)
        {
            tower.LevelIdle = 1;
            tower.ClaimIdle();
            return;
        }
        var rules = table.TowerConfigItems[0];
        // With an interval of 10, floor 25 gives 25 / 10 + 1 = 3. The number of idle configs is
        // the upper limit.
        int level = Math.Min(tower.CurrentStage / rules.IntervalNextLevelIdle + 1, table.TowerIdleConfigs.Length);
        if (level <= tower.LevelIdle)
            return;
        // Time beyond MaxTimeClaim doesn't count, and what was put aside for earlier levels is
        // taken off, so that it isn't banked twice.
        long earned = Math.Min(tower.GetTotalTimeIdle(), rules.MaxTimeClaim) - tower.CacheTimeIdle.Values.Sum();
        // Whole units of MinTimeClaim are banked. Of 130 with a unit of 60, 120 is put aside; the
        // other 10 stays in the total and counts for the new level.
        long banked = earned / rules.MinTimeClaim * rules.MinTimeClaim;
        // Stored under the old level, so this must come before LevelIdle is raised.
        if (banked > 0)
            tower.CacheTimeIdle = new(tower.CacheTimeIdle) { [tower.LevelIdle] = banked };
        tower.LevelIdle = level;
    }

    private BattleEnd WinStage(RiftMode rift)
    {
        var (record, stage) = (rift.Record, Battle.StageId);
        // Read before ClearStage changes the record. The first clear pays another reward than a
        // repeat, and isStrong asks whether enough heroes are still active for the next stage.
        bool isFirst = !record.IsClearStage(stage),
            isStrong = Team.NumberHeroActive >= rift.Season!.GetInfoStage(stage)!.ConditionNextStage;
        var rewards = rift.Season.GetStageReward(stage) is { } row
            ? isFirst
                ? row.RewardClear
                : row.RewardSweep
            : [];
        var given = RewardUtils.AddRewards(rewards, rift.Source);
        // Comes before canGoOn, which asks whether any stamina is left after this run.
        RewardUtils.SpentData(rift.Stamina, 1, rift.Source);
        // Uses CurrentStage from before NextStage. An earlier stage can lead on at once; the
        // furthest one does so when enough heroes were left.
        bool canGoOn =
            Player.CurrencyRoamingData.GetMoney(rift.Stamina) > 0
            && (stage < record.CurrentStage || stage == record.CurrentStage && isStrong);
        if (isFirst)
        {
            record.ClearStage();
            this.PostEvent(EventDispatcherIDs.FirstClearStageRift, Battle.ModeType);
        }
        // Progress moves by one, and just from the furthest stage. With CurrentStage at 5, a
        // strong win on 5 leads to 6, while a win on 3 changes nothing. The last stage has nowhere
        // to lead.
        if (stage == record.CurrentStage && isStrong && stage < rift.Season.GetMaxStage())
            record.NextStage();
        return new(() => VictoryTowerModal.Open(given, canGoOn));
    }

    /// <summary>Rifts close with their event, the smaller towers at midnight.</summary>
    public override bool IsOpen =>
        Rift is { } rift
            ? EventOnlineService.Instance.GetEventData((EventOnlineType)rift.Record.EventType)?.IsOpenEvent != false
            : IsOpenToday((TowerModeType)Battle.MapId);
}

[View(ScreenIds.battle_tower_scene)]
public sealed class BattleTowerScene() : VersusScene(new TowerBattleController());

/// <summary>One floor up, or one stage on.</summary>
[View(ScreenIds.victory_tower_modal)]
public sealed class VictoryTowerModal(IReadOnlyList<ResourceDataExtra> reward, bool canGoOn = true)
    : VictoryView(TowerBattleController.Rift == null ? "popup/title_victory_tower" : "popup/title_victory_rift", reward)
{
    /// <summary>
    /// A rift without a season counts as zero floors, which hides the button for the next one.
    /// </summary>
    private static int Floors =>
        TowerBattleController.Rift is { } rift
            ? rift.Season?.GetMaxStage() ?? 0
            : FloorsOf(Tables.GetData<TowerStageConfigData>());

    private static int FloorsOf(TowerStageConfigData table) =>
        (TowerModeType)Battle.MapId switch
        {
            TowerModeType.Agony => table.GetMaxFloorArcane(),
            TowerModeType.Misery => table.GetMaxFloorBulwark(),
            _ => table.GetMaxFloor(),
        };

    public static Task Open(IReadOnlyList<ResourceDataExtra> reward, bool canGoOn = true) =>
        Navigator.Main.OpenAsync(() => new VictoryTowerModal(reward, canGoOn));

    /// <summary>
    /// On floor 20 of 20 there is no button. WinFloor leaves canGoOn at true, so in a tower the
    /// number of floors alone decides.
    /// </summary>
    protected override Button? Next =>
        !canGoOn || Battle.StageId >= Floors
            ? null
            : new Button(
                TowerBattleController.Rift != null ? "button/next_stage" : "button/next_floor",
                ButtonKind.Act,
                "next",
                costs: TowerBattleController.Rift is { } rift ? [Items.Price(rift.Stamina, 1)] : []
            )
                .Click(GoOn)
                .Named("next");

    private void GoOn()
    {
        if (TowerBattleController.Rift is { } rift && !RewardUtils.CheckEnoughResource(rift.Stamina, 1))
            return;
        // The event may have closed or the day changed during the fight, so it is asked again at
        // the tap. Then Confirm runs in place of the next battle. Without a current scene the
        // check is passed over.
        if (BattleScene.Current?.BattleController.IsOpen == false)
        {
            Confirm();
            return;
        }
        // The order tells which kind of battle comes next; tower or rift stays the same and the
        // number goes up by one.
        if (Battle.Order is TowerOrder tower)
            DirectionGoTo.GotoTowerBattle(tower.Tower, tower.Floor + 1);
        else
            DirectionGoTo.Fight(new RiftOrder(Battle.ModeType, Battle.StageId + 1));
    }
}
