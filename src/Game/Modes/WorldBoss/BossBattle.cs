using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Modes.WorldBoss;

/// <summary>
/// A boss that rises to its next level whenever it is beaten, until the time is up or nobody stands. One level makes it a win;
/// each level pays a row, the last of the table again and again.
/// </summary>
public abstract class LevelledBossController : BaseBattleController
{
    private SceneObject? boss;

    /// <summary>The level reached; 0 before the first win over it.</summary>
    public int CurrLevel { get; private set; }

    public override string EndWarning => "world_boss/text_quit_warning_popup";

    protected abstract (BossLevelReward[] Levels, RewardPoolItem[] Pool) Rows { get; }

    protected override Vector2? AutoTarget => Team.Leader?.PosWorld;

    /// <summary>A giant is seen whole, wherever the team runs.</summary>
    protected override float CameraSize => CameraController.WholeField;

    public override Task Initialize()
    {
        MessageManager.Instance.SubscriberGlobal<WorldBossDeathMessage>(
            message =>
            {
                CurrLevel = message.CurrentLevel;
                if (message.IsMaxLevel)
                    EndGame(true);
            },
            Lifetime
        );
        return base.Initialize();
    }

    /// <summary>The boss, on its place; null where there is none of that number.</summary>
    protected abstract SceneObject? CreateBoss();

    protected sealed override Task GenTeamOpponent()
    {
        boss = CreateBoss() ?? throw new InvalidDataException($"There is no boss for '{Title}'.");
        if (IsWatched)
            Entrance.Hide(boss);
        return Task.CompletedTask;
    }

    /// <summary>The boss has the field to itself for a moment.</summary>
    protected override Task Intro() => IsWatched ? Watch(Entrance.Of(boss!)) : Wait.Seconds(Entrance.Seconds, Lifetime.Token);

    protected override bool? Decide() => Team.NumberHeroActive == 0 ? false : null;

    protected List<ResourceDataExtra> GetStageReward()
    {
        var (levels, pool) = Rows;
        List<ResourceDataExtra> rewards = [];
        for (int i = 0; i < CurrLevel && levels.Length > 0; i++)
        {
            var row = levels[Math.Min(i, levels.Length - 1)];
            rewards.AddRange(row.MainRewards);
            if (row.HasRandomReward && pool.Length > 0)
                rewards.Add(pool[RandomUtils.RandomChoiceFollowingDistribution([.. pool.Select(item => item.Rate)])].Reward);
        }
        return RewardUtils.CompactGift(rewards);
    }
}

/// <summary>The season's boss. The damage is the score, and the server keeps it.</summary>
public sealed class WorldBossBattleController : LevelledBossController
{
    private static WorldBossService Service => WorldBossService.Instance;
    private static WorldBossModeConfig Rules => Tables.GetData<WorldBossModeConfig>();
    private static int BossId =>
        Service.ConfigData?.BossId ?? throw new InvalidOperationException("There is no season of the world boss.");

    public override string Title => LocalizeUtils.GetNameBoss(BossId);
    protected override (BossLevelReward[], RewardPoolItem[]) Rows => (Rules.WorldBossRewards, Rules.PoolRewards);

    protected override string MapName => MapOf(BossId);

    public static string MapOf(int boss) => boss == 20002 ? "tantara" : "grumbold";

    protected override Task ReadDataMap() => OpenMap(new() { Time = Rules.GetWorldBossConfig.TimeBattleWorldBoss });

    protected override SceneObject? CreateBoss() => UnitsManager.Instance.CreateBoss(BossId, 1, Map.BossPoint);

    protected override async Task<BattleEnd?> Settle(bool isVictory)
    {
        isVictory = CurrLevel > 0;
        PublishResult(isVictory);
        if (Service.ConfigData!.IsMaintained(TimeManager.NowInSeconds))
        {
            LeaveWith("toast_message/end_season_notice");
            return null;
        }
        if (Service.YourData?.IsLocked == true)
        {
            LeaveWith("toast_message/acc_has_been_ban");
            return null;
        }
        long score = Score();
        Outcome = new(Score: score);
        if (score < 1)
            return BattleEnd.Defeat;

        // Paid and noted before the server is asked: a score that it doesn't hear now is told later.
        var (record, given) = (Player.WorldBossUserData, RewardUtils.AddRewards(GetStageReward(), "world_boss_battle"));
        record.NearestScore = score;
        record.LevelHighest = Math.Max(record.LevelHighest, CurrLevel);
        await Service.CheckUpdateScore(showLoading: true);
        if (record.NearestScore > 0)
            PopupUtils.ShowToastMessage("toast_message/result_told_later");
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        return isVictory ? new(() => VictoryWorldBossModal.Open(given, score), 1) : BattleEnd.Defeat with { Wait = 1 };
    }

    /// <summary>The damage dealt, as far as the levels that were reached could take it.</summary>
    private long Score()
    {
        long score = (long)Battle.MyTeamTracking.TotalAtk,
            most = Tables.GetBossStats(BossId)?.GetTotalHpBossAllLevel(CurrLevel + 1) ?? 0;
        return most > 0 && score > most * 1.1f ? most : score;
    }
}

/// <summary>A festival's boss of the day.</summary>
public sealed record RushOrder(ModeType Rush, int Boss) : BattleOrder(Rush);

/// <summary>The boss rush of a festival: whoever is chosen today, and no server.</summary>
public sealed class BossRushBattleController : LevelledBossController
{
    private static Festival Festival => Festival.Of(Battle.ModeType)!;

    private readonly int bossId = ((RushOrder)Battle.Order).Boss;
    private readonly BossRushConfig rules = RushDay.Rules(Festival);

    public override string Title => LocalizeUtils.GetNameBoss(bossId);
    protected override (BossLevelReward[], RewardPoolItem[]) Rows => (rules.BossRushRewards, rules.PoolRewards);

    protected override Task ReadDataMap() => OpenMap(new() { Time = rules.GetBossRushConfig().TimeBattleBossRush });

    protected override SceneObject? CreateBoss() => UnitsManager.Instance.CreateUnitAsBoss(bossId, Map.BossPoint);

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(CurrLevel > 0);
        if (CurrLevel < 1)
            return Task.FromResult<BattleEnd?>(BattleEnd.Defeat);
        long damage = (long)Battle.MyTeamTracking.TotalAtk;
        var given = RewardUtils.AddRewards(GetStageReward(), $"{Festival.Words}_boss_rush");
        if (Festival.Fight!.Won is { } won)
            this.PostEvent(won);
        return Task.FromResult<BattleEnd?>(new(() => VictoryWorldBossModal.Open(given, damage)));
    }
}

/// <summary>Shows how far the boss has been woken, and the chests on the way.</summary>
public abstract class LevelledBossScene(LevelledBossController controller) : BattleScene(controller)
{
    private const int LevelsPerChest = 5;

    private static readonly string[] Chests = ["bundle-pouch", "bundle-chest", "chest"];

    protected override bool HasGiant => true;

    /// <summary>The name comes with the giant.</summary>
    protected override Widget Prologue => controller.Opening == null ? new Stack() : base.Prologue;

    private Label? score;
    private long shown = -1;
    private long? final;

    private static long Dealt => (long)Battle.MyTeamTracking.TotalAtk;

    /// <summary>The best damage and the best level so far; 0 where none are kept.</summary>
    protected virtual long BestScore => 0;
    protected virtual int BestLevel => 0;

    protected override Widget Goals
    {
        get
        {
            int level = Math.Max(controller.CurrLevel, 1),
                done = (level - 1) % LevelsPerChest;
            if (done == 0 && level > 1)
                done = LevelsPerChest;
            int chest = (level - 1 - done) / LevelsPerChest;
            shown = -1;
            return new Row(Frame.Plate, gap: 14)
            {
                new Label(LocalizeUtils.GetFormattedText("common/level_short", level), Style.Value),
                BestLevel == 0
                    ? null
                    : new Row(gap: 4) { new Icon("trophy", 44), new Label(Math.Max(BestLevel, level - 1), Style.Count) },
                new Bar(done, LevelsPerChest, Tint.Amber, 30).Grow(),
                new Icon(Chests[Math.Min(chest, Chests.Length - 1)], 64),
                new Label("", Style.Count).As(out score),
            }
                .Size(BarWidth)
                .At(Place.Top);
        }
    }

    protected override void Pushed()
    {
        base.Pushed();
        this.RefreshOn<WorldBossDeathMessage>();
    }

    /// <summary>Fires go on burning, but the result is what was dealt when the fight ended.</summary>
    protected override void HandleGameStateChanged(GameStateEventType turn)
    {
        if (turn is GameStateEventType.WinStage or GameStateEventType.LoseStage)
            final = Dealt;
        base.HandleGameStateChanged(turn);
    }

    protected override void Tick()
    {
        long damage = final ?? Dealt;
        if (damage == shown || !score.Exists())
            return;
        shown = damage;
        score.Text =
            BestScore == 0 ? Texts.Number(damage) : $"{Texts.Number(damage)}/{Texts.Number(Math.Max(damage, BestScore))}";
    }
}

[View(ScreenIds.battle_world_boss_scene)]
public sealed class BattleWorldBossScene() : LevelledBossScene(new WorldBossBattleController())
{
    protected override long BestScore => Player.WorldBossUserData.BestScore;
    protected override int BestLevel => Player.WorldBossUserData.LevelHighest;
}

[View(ScreenIds.battle_boss_rush_scene)]
public sealed class BattleBossRushScene() : LevelledBossScene(new BossRushBattleController());

/// <summary>It is awake enough for today.</summary>
/// <param name="damage">When the fight ended: fires go on burning.</param>
[View(ScreenIds.victory_wb_modal)]
public sealed class VictoryWorldBossModal(IReadOnlyList<ResourceDataExtra> reward, long damage)
    : VictoryView("popup/title_victory_wb", reward)
{
    public static Task Open(IReadOnlyList<ResourceDataExtra> reward, long damage) =>
        Navigator.Main.OpenAsync(() => new VictoryWorldBossModal(reward, damage));

    /// <summary>What the ranking counts.</summary>
    protected override Widget Deeds =>
        new Row(Frame.Well, gap: 18)
        {
            new Icon("attack", 56),
            new Label("common/damage_dealt", colour: Tint.White).Grow(),
            new Label(Texts.Number(damage), Style.Value),
        };
}
