using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Teams;
using Emberhold.Units;

namespace Emberhold.Battles;

public enum GameState
{
    None = 0,
    Prepare = 1,
    Playing = 2,
    Pause = 3,
    EndGame = 4,
}

/// <summary>The record of a mode that remembers whether its battles were left to the team.</summary>
public interface IAutoChoice
{
    bool EnableAutoPlay { get; set; }
}

/// <summary>
/// The battle that is being fought, or is about to be: where, how far it has come, and
/// what has happened in it. What the numbers of its order mean is the mode's own affair.
/// </summary>
public sealed class GameplayDataManager : Singleton<GameplayDataManager>
{
    private readonly List<HeroModel> heroes = [];
    private Lifetime tracking = new();
    private float totalHpHero;

    public GameState GameState { get; set; }

    /// <summary>None as soon as the battle is left.</summary>
    public ModeType ModeType => Mode.Type;

    /// <summary>All that the mode says about itself.</summary>
    public GameMode Mode { get; private set; } = GameMode.Of(ModeType.None);

    /// <summary>The share that the mode takes off every hit.</summary>
    public float Softened { get; private set; }

    /// <summary>What is fought, or was last.</summary>
    public BattleOrder Order { get; private set; } = new(ModeType.None);

    /// <summary>The mode of a lost fight that the player left to grow stronger for it. Home shows the way back.</summary>
    public ModeType Unfinished { get; set; } = ModeType.None;

    public int MapId => Order.MapId;
    public int StageId => Order.StageId;
    public int StagePrefId => Order.StagePrefId;
    public DifficultType DifficultType => Order.DifficultType;

    /// <summary>The stage as its table has it; an empty one where a mode has none.</summary>
    public StageInfoConfigItem StageDataConfig { get; set; } = new();

    public List<ConditionStar> ConditionStars { get; set; } = [];
    public bool IsAutoBattle { get; set; }
    public bool IsInMapIdle { get; set; }

    /// <summary>What enemies and chests have left so far. The player has it when the battle is won.</summary>
    public List<ResourceData> RewardDrops { get; } = [];

    public string ModalSource => Order.ModalSource;

    public int NumberKillEnemy { get; private set; }
    public int NumberTreeCut => TreesCut.Count;
    public int NumberChestOpened { get; private set; }
    public List<int> TreesCut { get; } = [];
    public List<int> MinesDestroyed { get; } = [];

    /// <summary>Seconds that the fight took, known when it ends.</summary>
    public long TimeInBattle { get; private set; }

    /// <summary>When the battle began: what it is known by in reports.</summary>
    public double BattleAnalyticsId { get; private set; }

    public TeamTrackingData MyTeamTracking { get; } = new();
    public TeamTrackingData OpponentTeamTracking { get; } = new();

    /// <summary>Modes that always fight on their own.</summary>
    public bool ModeCanAutoPlay => Mode.IsAutomatic;

    /// <summary>Who is sent out: the mode's formation, or who is lent for this fight.</summary>
    public FormationData Formation =>
        (Order.Mode == ModeType ? Order.Lent : null) ?? Player.FormationUserData.GetFormationData(Mode.Team);

    /// <summary>Keeps the choice. Who lets the team fight alone wants that everywhere; who steers may do so in one mode only.</summary>
    public void KeepAutoChoice()
    {
        foreach (var mode in IsAutoBattle ? GameMode.All : [Mode])
            mode.AutoChoice()?.EnableAutoPlay = IsAutoBattle;
    }

    /// <summary>Units do something: the battle runs, or there is none and they are at home.</summary>
    public bool UnitsAct => GameState == GameState.Playing || ModeType == ModeType.None || IsInMapIdle;

    /// <summary>Another battle, or another room of the same one.</summary>
    public void Take(BattleOrder order)
    {
        (Order, Unfinished) = (order, ModeType.None);
        Enter(order.Mode);
    }

    /// <summary>There is no battle any more. Its order stays known: the way back and "again" ask for it.</summary>
    public void Leave()
    {
        GameState = GameState.None;
        Enter(ModeType.None);
    }

    /// <summary>The tables are asked now, so that a hit is done within its call.</summary>
    private void Enter(ModeType mode)
    {
        Mode = GameMode.Of(mode, MapId);
        Softened = (Mode.Softened() ?? 0) / 100;
    }

    /// <summary>A battle begins: everything is counted anew.</summary>
    public void InitTracking()
    {
        IsAutoBattle = Mode.AutoChoice()?.EnableAutoPlay == true;
        NumberKillEnemy = 0;
        NumberChestOpened = 0;
        TimeInBattle = 0;
        totalHpHero = 0;
        RewardDrops.Clear();
        TreesCut.Clear();
        MinesDestroyed.Clear();
        heroes.Clear();
        MyTeamTracking.ResetTracking();
        OpponentTeamTracking.ResetTracking();
        ListenEvent();
        BattleAnalyticsId = Math.Floor(TimeManager.NowInMilliseconds);
        GameAnalytics.LevelStart(ModeType, CalculateStageId(), BattleAnalyticsId);
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.InitBattle));
    }

    private void ListenEvent()
    {
        tracking.End();
        tracking = new();
        var (messages, events) = (MessageManager.Instance, EventDispatcher.Instance);
        messages.SubscriberGlobal<HeroSpawnedMessage>(
            message =>
            {
                // At home they only pass the time.
                if (IsInMapIdle)
                    return;
                heroes.Add(message.HeroModel);
                totalHpHero += message.HeroModel.MaxHp;
            },
            tracking
        );
        messages.SubscriberGlobal<CharacterDiedMessage>(
            message =>
            {
                if (message.CharacterModel.TeamType != TeamType.Ally)
                    NumberKillEnemy++;
            },
            tracking
        );
        messages.SubscriberGlobal<TrackingAtkMessage>(
            message => TrackingOf(message.TeamType)?.AddTrackingAtk(message.UnitId, message.Value),
            tracking
        );
        messages.SubscriberGlobal<TrackingDefenseMessage>(
            message => TrackingOf(message.TeamType)?.AddTrackingDef(message.UnitId, message.Value),
            tracking
        );
        messages.SubscriberGlobal<TrackingHealMessage>(
            message => TrackingOf(message.TeamType)?.AddTrackingHeal(message.UnitId, message.Value),
            tracking
        );
        events.RegisterListener(EventDispatcherIDs.CutTree, id => TreesCut.Add(id), tracking);
        events.RegisterListener(EventDispatcherIDs.ClaimMine, id => MinesDestroyed.Add(id), tracking);
        events.RegisterListener(EventDispatcherIDs.OpenChest, () => NumberChestOpened++, tracking);
        events.RegisterListener(EventDispatcherIDs.TimeInBattle, seconds => TimeInBattle = seconds, tracking);
    }

    private TeamTrackingData? TrackingOf(TeamType team) =>
        team switch
        {
            TeamType.Ally => MyTeamTracking,
            TeamType.Enemy => OpponentTeamTracking,
            _ => null,
        };

    public int GetNumberHero() => heroes.Count;

    public bool CheckTeamHasClass(UnitClass unitClass) =>
        heroes.Exists(hero => Tables.GetHeroStatsBaseInfo(hero.UnitId)?.ClassHero == unitClass);

    /// <summary>A share from 0 to 1; 0 without heroes.</summary>
    public float GetHpPercentRemain() => totalHpHero > 0 ? heroes.Sum(hero => Math.Max(hero.CurrentHp, 0)) / totalHpHero : 0;

    public long CalculateStageId() => Order.Number;
}

/// <summary>What a won stage of the campaign brought.</summary>
public sealed class RewardGamePlayData
{
    public bool IsFirstClear { get; init; }

    /// <summary>One for each star condition: above 0 is earned, now or earlier.</summary>
    public int[] Star { get; init; } = [];

    public List<ResourceData> ListReward { get; init; } = [];

    /// <summary>How many of them, from the front, only this win brought.</summary>
    public int Firsts { get; init; }
}
