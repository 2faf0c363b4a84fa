using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Town.Training;
using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>What a battle ends with: a window, and how long the field is looked at before.</summary>
public sealed record BattleEnd(Func<Task> Show, float Wait = BattleEnd.Short)
{
    public static readonly BattleEnd Defeat = new(() => Navigator.Main.LoadModalAsync(ScreenIds.defeat_modal));

    /// <summary>The longer one leaves time for a great win.</summary>
    public const float Short = 2,
        Long = 5;
}

/// <summary>What reports tell of a result beside won or lost.</summary>
/// <param name="Stars">As digits, one for each task.</param>
/// <param name="Score">Where it is told instead of won or lost.</param>
public readonly record struct BattleOutcome(int Stars = 0, bool IsPerfect = false, long? Score = null);

/// <summary>
/// Runs one battle, from the empty field to the window with its result. A mode says where it is fought, by whom, when
/// it is decided, and what a result changes. That is settled at once, whatever the player does next, and once only.
/// </summary>
public abstract class BaseBattleController
{
    /// <summary>Longer than any server may take to answer.</summary>
    private const float LongestEnd = 30;

    private AutoLeader autoLeader = null!;
    private bool hasBeatenAll,
        isWon;

    /// <summary>Ends with the battle's screen.</summary>
    public Lifetime Lifetime { get; } = new();

    public BaseMapControl Map { get; private set; } = null!;
    public bool IsEndGame { get; protected set; }

    /// <summary>Seconds of the whole fight, and what is left of them. Without a limit the clock isn't shown.</summary>
    public float TimeLimit { get; protected set; }
    public float TimeLeft { get; protected set; }

    // ---- what the screen, the pause and the defeat show ----

    public abstract string Title { get; }
    public virtual string Name => "";

    /// <summary>What another try costs.</summary>
    public virtual Price? Price => null;

    public virtual bool CanRetry => false;
    public virtual bool CanRetryAfterDefeat => CanRetry;

    /// <summary>The team's power that the stage is made for; 0 where nobody is told.</summary>
    public virtual int AdvisedPower => 0;

    /// <summary>What more than winning is asked for, where something is.</summary>
    public virtual Widget? Tasks => null;

    /// <summary>What leaving early means, where the battle is settled by it; none where it is only left.</summary>
    public virtual string EndWarning => "";

    /// <summary>What giving up means, where there is more to lose than this fight.</summary>
    public virtual string GiveUpWarning => "";

    public FormationType FormationType => Battle.Mode.Team;

    protected FormationData Formation => Player.FormationUserData.GetFormationData(FormationType);

    // ---- the set-up, under the loading cover: what fails here leads home ----

    public virtual async Task Initialize()
    {
        Battle.GameState = GameState.Prepare;
        Battle.InitTracking();
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message => HandleGameStateChanged(message.GameStateType),
            Lifetime
        );
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.CheckEndGame, HandleCheckWinLose, Lifetime);
        autoLeader = new(() => AutoTarget, Lifetime);
        MainLoop.Modules.Add(Tick, Lifetime);
        MainLoop.Modules.Add(LeadMusic, Lifetime);
        Lifetime.OnEnd(() => (Audio.Mixer.IsFighting, Audio.Mixer.IsHushed) = (false, false));
        Team.ClearData();
        Team.ClearTeamAlly();
        Team.ClearTeamOpponent();
        var art = BattleArt.Prepare([.. Formation.TeamHeroes, .. Formation.PetIds, .. Formation.GetListEidolon()]);
        await ReadDataMap();
        await art;
        await GenTeams();
        await BattleArt.PrepareField(Formation.GetListEidolon());
        AcademyMastery.Begin(Player.BuildingUserData.AcademyUserData.DictClassMasteryData, OpponentAcademy);
        Publish(GameStateEventType.InitDone);
        this.PostEvent(EventDispatcherIDs.LoadingBattleDone);
    }

    /// <summary>Finds the stage and opens its map.</summary>
    protected abstract Task ReadDataMap();

    /// <summary>The mode's map with the stage's foes and its time.</summary>
    protected async Task OpenMap(StageInfoConfigItem stage, Lifetime? lifetime = null)
    {
        Battle.StageDataConfig = stage;
        Map = await BaseMapControl.Open(MapName, stage.Waves, lifetime ?? Lifetime, CameraSize);
        Team.CalculatePositionsAtTarget(Map.StartPoint);
        SoundManager.PlayMusicMap(Battle.Mode.Song);
        (TimeLimit, TimeLeft) = (stage.Time, stage.Time);
    }

    /// <summary>Half the height that is seen; 0 for as near as the player likes it.</summary>
    protected virtual float CameraSize => 0;

    /// <summary>The player chooses how near the team is looked at.</summary>
    public bool HasZoom => CameraSize == 0;

    protected virtual string MapName => Battle.Mode.Map;

    protected virtual async Task GenTeams()
    {
        await GenTeam();
        await GenTeamOpponent();
    }

    /// <summary>Brings the player's side onto the field.</summary>
    protected virtual async Task GenTeam()
    {
        Team.GenPreparePosMember(Formation.TeamHeroes);
        await BattleTeam.AddHeroes(Formation.TeamHeroes, (id, _) => Team.PlaceOf(id), Lifetime.Token);
        BattleTeam.AddPets(Formation.PetIds, Team.GenPosPet);
    }

    /// <summary>What another player's heroes have learned.</summary>
    protected virtual IReadOnlyDictionary<UnitClass, AcademyClassMasteryUserData>? OpponentAcademy => null;

    /// <summary>The other side, where it is a team and doesn't come in waves.</summary>
    protected virtual Task GenTeamOpponent() => Task.CompletedTask;

    // ---- the fight ----

    /// <summary>The screen stands: everybody looks at the field for a moment, then it begins.</summary>
    public async Task StartBattle()
    {
        await Wait.Seconds(1, Lifetime.Token);
        await Intro();
        if (IsEndGame)
            return;
        Publish(GameStateEventType.StartStage);
        Battle.GameState = GameState.Playing;
        if (Battle.IsAutoBattle)
            this.PostEvent(EventDispatcherIDs.AutoPlay, true);
        // A side without anybody has lost before it began.
        HandleCheckWinLose();
    }

    /// <summary>What is seen before the first blow.</summary>
    protected virtual Task Intro() => Task.CompletedTask;

    /// <summary>The scene that plays before the fight; null when none does.</summary>
    public Timeline? Opening { get; private set; }

    /// <summary>There is something to see and to skip, or no longer.</summary>
    public event Action? OpeningChanged;

    /// <summary>Fights that nobody looks at have no scenes.</summary>
    protected static bool IsWatched => Ui.Paper != null;

    /// <summary>Plays a scene on the field. It ends with the map.</summary>
    protected async Task Watch(Timeline scene)
    {
        Opening = Map.Ground.Add(scene);
        OpeningChanged?.Invoke();
        await scene.Done;
        Lifetime.Token.ThrowIfCancellationRequested();
        Opening = null;
        OpeningChanged?.Invoke();
    }

    protected virtual void HandleGameStateChanged(GameStateEventType turn)
    {
        switch (turn)
        {
            case GameStateEventType.HandleEndGame:
                EndGame(false);
                break;
            // Somebody may have fallen while the pause opened.
            case GameStateEventType.ContinueGame:
                HandleCheckWinLose();
                break;
            // Under the cover nothing is won or lost any more.
            case GameStateEventType.QuitGame or GameStateEventType.ReplayGame:
                (IsEndGame, Battle.GameState) = (true, GameState.EndGame);
                break;
        }
    }

    /// <summary>Won, lost, or null while it goes on.</summary>
    protected virtual bool? Decide()
    {
        // Whoever says goodbye was beaten while the team stood. What befalls it afterwards changes nothing.
        hasBeatenAll |= Map.IsFarewell;
        return Team.NumberHeroActive == 0 && !hasBeatenAll ? false
            : Map.CheckClearMap() ? true
            : null;
    }

    protected void HandleCheckWinLose()
    {
        if (!IsEndGame && Battle.GameState == GameState.Playing && Decide() is { } isVictory)
            EndGame(isVictory);
    }

    protected void HandleTimeUp() => EndGame(false);

    /// <summary>It fights along while somebody has a foe before him, and waits with the pause.</summary>
    private static void LeadMusic() =>
        (Audio.Mixer.IsFighting, Audio.Mixer.IsHushed) = (
            Battle.GameState == GameState.Playing && Team.FindInTeam(TeamType.Ally, unit => unit.HasTarget) != null,
            Battle.GameState == GameState.Pause
        );

    private void Tick()
    {
        // All wait while the guided start explains something.
        if (Battle.GameState != GameState.Playing || Navigator.Main is ScreenNavigator screens && screens.IsInTutorial())
            return;
        if (Battle.IsAutoBattle)
            autoLeader.Tick();
        if (TimeLeft <= 0)
            return;
        if (TimeLeft <= Time.Delta)
        {
            // Whoever is beaten by now was beaten in time, also if he still says goodbye. A swept room has no clock any more.
            HandleCheckWinLose();
            if (IsEndGame || TimeLeft <= 0 || Map.IsFarewell)
                return;
        }
        TimeLeft = Math.Max(0, TimeLeft - Time.Delta);
        if (TimeLeft == 0)
            HandleTimeUp();
    }

    /// <summary>The team goes to where the player has tapped, and fights whom it meets, until the stick wants something else.</summary>
    public void WalkTo(Vector2 place)
    {
        var goal = PathMap.Current?.Nearest(place) ?? place;
        Team.CalculatePositionsAtTarget(goal);
        MessageManager.Instance.PublisherGlobal(new AutoInputMessage(goal, TeamFocus.Ally));
    }

    /// <summary>Where the team goes by itself, to the bosses first; null when there is no goal.</summary>
    protected virtual Vector2? AutoTarget => Map.NextGoal(bossesFirst: true);

    // ---- the end ----

    /// <summary>The one end of a battle. Whoever comes second is too late.</summary>
    public void EndGame(bool isVictory)
    {
        if (IsEndGame)
            return;
        IsEndGame = true;
        Battle.GameState = GameState.EndGame;
        // Whoever was steered would run on the spot.
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        this.PostEvent(EventDispatcherIDs.TimeInBattle, (long)(TimeLimit - TimeLeft));
        CloseBattle(isVictory).Forget();
    }

    /// <summary>Settling fills it in where there is more to tell.</summary>
    protected BattleOutcome Outcome { get; set; }

    /// <summary>Notes, gives and takes all that the result means. Null when it has already led the player away.</summary>
    protected abstract Task<BattleEnd?> Settle(bool isVictory);

    private async Task CloseBattle(bool isVictory)
    {
        using var block = Ui.Block(LongestEnd);
        // A pause that has just been asked for would hold up the result.
        Navigator.Main.PopAllModalAsync().Forget();
        try
        {
            // Nobody watches the clock out here. Whoever has fought through midnight has won today: yesterday's errands are over.
            // A festival's last fight still belongs to it, and is paid with all the rest.
            if (!Battle.Mode.MayEndAtMidnight)
                Player.CheckNewDay();
            var end = await Settle(isVictory);
            Report(isWon);
            MessageManager.Instance.PublisherGlobal(new GameResultAnalyticsMessage(Battle.ModeType, isWon));
            if (end == null || Lifetime.IsOver)
                return;
            await Wait.Seconds(end.Wait, Lifetime.Token);
            await end.Show();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, this);
            if (!Lifetime.IsOver)
                LeaveWith("toast_message/error_support_discord");
        }
    }

    protected virtual void Report(bool isVictory) => GameAnalytics.LevelEnd(Battle, isVictory, Outcome);

    /// <summary>The player has left the fight to the team, or steers again.</summary>
    public virtual void ReportAuto() { }

    /// <summary>Says why there is no result, and leads home.</summary>
    protected void LeaveWith(string text)
    {
        if (!Lifetime.IsOver)
            PopupUtils.ShowPopupNotice(text, Quit, mustAnswer: true);
    }

    /// <summary>Tells everybody how it went. Heroes cheer, foes are gone.</summary>
    protected void PublishResult(bool isVictory)
    {
        isWon = isVictory;
        if (isVictory)
            Map.SendAway();
        Publish(isVictory ? GameStateEventType.WinStage : GameStateEventType.LoseStage);
        if (isVictory)
            Cheer().Forget();
    }

    private async Task Cheer()
    {
        // Some are still in the middle of a blow.
        await Wait.Seconds(0.6f, Lifetime.Token);
        // Shields, circles and flames were for the fight: now there are faces to be seen.
        foreach (var thing in Scene.Root.Children.Where(thing => thing is not Widget))
        foreach (var effect in thing.GetAllInChildren<PlayingEffect>())
            effect.Stop();
        foreach (var hero in Team.GetAllTeamActive(TeamType.Ally))
            hero.Character?.Animation?.SetAnimation("victory", loop: true);
    }

    // ---- leaving ----

    /// <summary>Back to where the battle was started.</summary>
    public void Quit()
    {
        Publish(GameStateEventType.QuitGame);
        DirectionGoTo.GotoMode(Battle.ModeType).Forget();
    }

    /// <summary>Some places shut at midnight. A vault that was entered stays open to whoever tries it again.</summary>
    public virtual bool IsOpen => true;

    /// <summary>The same once more, or back if the place has shut meanwhile.</summary>
    public void Retry()
    {
        if (!IsOpen)
        {
            Quit();
            return;
        }
        Publish(GameStateEventType.ReplayGame);
        DirectionGoTo.ReloadBattle();
    }

    protected static void Publish(GameStateEventType turn) =>
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(turn));
}
