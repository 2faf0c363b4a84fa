using Emberhold.App;
using Emberhold.Battles;
using Emberhold.Content.Config;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.UserData;

/// <summary>
/// How a fight went. The health that is left is a share; 0 after a
/// defeat. <paramref name="Woken"/> is how often a boss got up again.
/// </summary>
internal readonly record struct Fight(bool IsWon, float Seconds, float Health, int Woken);

/// <summary>The game without a window. It plays one battle after the other by itself.</summary>
internal sealed class Fights : IDisposable
{
    private const float Frame = 1 / 30f,
        Longest = 400,
        LongestLabyrinth = 1500;

    private readonly HeadlessHost host = new();

    public Fights()
    {
        DefaultTables.Open();
        LocalizeUtils.Open();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        // Whoever measures needs no lessons, and a clock that is as fast as the fights.
        Time.WallClock = () => DateTimeOffset.UnixEpoch.AddSeconds(Time.RealNow);
        TimeManager.Setup(new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc), isSynced: true);
        BaseUserData.LoadAndSetData();
        Player.TutorialUserData.SkipAllTutorial = true;
        foreach (var (_, begin) in LoadingActivity.Steps)
            host.Run(begin);
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
    }

    /// <param name="name">As <see cref="TestBattles"/> knows it.</param>
    /// <param name="prepared">Runs when the opponents stand, before the battle takes over the own team.</param>
    /// <param name="watch">Sees every frame, and how long it was.</param>
    /// <param name="isSteered">A hand on the stick leads the team, where players may.</param>
    public Fight Play(string name, Action? prepared = null, Action<float>? watch = null, bool isSteered = false)
    {
        string screen = TestBattles.Prepare(name);
        prepared?.Invoke();
        var opening = Navigator.Main.LoadScreenAsync(screen, animate: false);
        while (!opening.IsCompleted)
            StepAndWait();
        opening.GetAwaiter().GetResult();
        // Where the game always fights by itself, this would set the leader off before the others.
        Battle.IsAutoBattle = !Battle.ModeCanAutoPlay && !isSteered;
        bool? isWon = null;
        int woken = 0;
        Lifetime listening = new();
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(
            message =>
            {
                if (message.GameStateType is GameStateEventType.WinStage or GameStateEventType.LoseStage)
                    isWon = message.GameStateType == GameStateEventType.WinStage;
            },
            listening
        );
        MessageManager.Instance.SubscriberGlobal<WorldBossDeathMessage>(message => woken = message.CurrentLevel, listening);
        if (isSteered && !Battle.ModeCanAutoPlay)
            _ = new Hand(listening);
        float longest = Battle.ModeType == ModeType.Labyrinth ? LongestLabyrinth : Longest;
        for (float time = 0; time < longest && isWon == null; time += Frame)
        {
            host.Step(Frame);
            watch?.Invoke(Frame);
            // The maze's next room is painted by workers, in real time.
            while (Battle.ModeType == ModeType.Labyrinth && Battle.GameState == GameState.Prepare && isWon == null)
                StepAndWait();
        }
        Fight result = new(isWon == true, (float)Battle.TimeInBattle, isWon == true ? Battle.GetHpPercentRemain() : 0, woken);
        listening.End();
        host.Run(3, Frame);
        host.Run(async () =>
        {
            await Navigator.Main.PopAllModalAsync(animate: false);
            await Navigator.Main.PopToRootAsync(animate: false);
        });
        UnitPools.Clear();
        Battle.Leave();
        return result;
    }

    private void StepAndWait()
    {
        host.Step(0.002f);
        Thread.Sleep(1);
    }

    public void Dispose() => host.Dispose();
}
