/*
 * Plays whole battles in a game without a window against a server in the same process, and
 * compares the window at the end, the score and what is left to be reported. The constructor
 * starts the server and signs the player in; a test then makes teams, fetches the mode's data,
 * sets the mode and calls Play. The game's state lives in singletons that outlast a test, so
 * Dispose leaves the battle and empties the config again.
 */
using Emberhold.Backend;
using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Core;
using Emberhold.Engine;
using Emberhold.Protocol;
using Emberhold.Qa;
using Emberhold.Server;
using Emberhold.Ui;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The battles whose scores the server keeps, played before the real one, and without any.</summary>
public sealed class OnlineBattleTests : IDisposable
{
    private const string Nowhere = "http://127.0.0.1:9/";

    private readonly string file = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}.db");
    private readonly HeadlessHost host = new();
    private readonly GameServer server;
    private readonly Microsoft.AspNetCore.Builder.WebApplication app;

    public OnlineBattleTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        UnitTemplates.Register();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        server = new(new() { Database = file });
        app = server.Open("http://127.0.0.1:0");
        // Port 0 lets the system choose, so the address is known only after the start. Task.Run
        // keeps the start off this thread, which is blocked meanwhile.
        Task.Run(() => app.StartAsync()).Wait();
        GameClient.Instance.ServerUrl = app.Urls.First() + "/";
        Player.InfoUserData.AuthToken = "ann-0123456789-0";
        GameClient.Instance.SetHeaderSync(Player.InfoUserData.AuthToken, GameProviderType.ANDROID, "");
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
    }

    private static BaseUserData Player => BaseUserData.Instance;
    private static GameplayDataManager Battle => GameplayDataManager.Instance;
    private static ArenaService Arena => ArenaService.Instance;

    public void Dispose()
    {
        // The battle is left while the server still answers, and the files are deleted only after
        // the server is disposed.
        host.Run(() => Navigator.Main.LoadScreenAsync(new ScreenOptions("Screens/gallery", Stacks: false)));
        Task.Run(async () => await app.DisposeAsync()).Wait();
        server.Dispose();
        host.Dispose();
        ConfigDataManager.Open(new Dictionary<string, Func<BaseConfig>>());
        foreach (string part in new[] { "", "-wal", "-shm" }) File.Delete(file + part);
    }

    /// <summary>
    /// Lets the battle play itself until a modal opens and returns its key, or "no end" after 400
    /// rounds. The address changes only once the screen is loaded, so Nowhere cuts off the battle
    /// and not the loading.
    /// </summary>
    private string Play(string screen, string address)
    {
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        Wait(Navigator.Main.LoadScreenAsync(new ScreenOptions(screen, Animate: false)));
        GameClient.Instance.ServerUrl = address;
        Battle.IsAutoBattle = true;
        for (int second = 0; second < 400 && !Navigator.Main.IsOpeningAModal; second++)
        {
            host.Run(1, 1 / 30f);
            // Game time runs apart from the clock; the pause gives the server's answer real time
            // to arrive.
            if (Battle.GameState == GameState.EndGame) Thread.Sleep(50);
        }
        return Navigator.Main.TopModal?.Key ?? "no end";
    }

    private void Wait(Task task)
    {
        // The host is stepped with short real pauses, so that work on other threads can finish
        // too. GetResult then throws the task's own exception if it failed.
        for (; !task.IsCompleted; Thread.Sleep(1)) host.Step(0.002f);
        task.GetAwaiter().GetResult();
    }

    private void Challenge()
    {
        host.Run(() => Arena.GetConfig());
        host.Run(() => Arena.GetData());
        Battle.ModeType = ModeType.Arena;
        Arena.SetNearestEnemy(host.Run(() => Arena.BattleFind(wantsOthers: true)).Data[0]);
        Arena.StartBattle();
    }

    [Theory]
    [InlineData(200, ScreenIds.victory_arena_modal, 20)]
    [InlineData(1, ScreenIds.defeat_arena_modal, -10)]
    public void An_arena_fight_is_told_and_paid(int level, string window, int change)
    {
        TestBattles.MakeTeams(level > 1 ? [2009, 3005, 3018, 3016, 1009] : [1009], level, []);
        Challenge();
        int before = Arena.YourData!.Score;
        Assert.Equal(window, Play(ScreenIds.battle_arena_scene, GameClient.Instance.ServerUrl));
        // The score stops at zero: from 100 a defeat leaves 90, from 5 it leaves 0.
        Assert.Equal(Math.Max(before + change, 0), Arena.YourData.Score);
        // Here -1 means that no fight is left to report.
        Assert.Equal(-1, Player.ArenaUserData.NearestPlayerIdFight);
    }

    [Fact]
    public void A_win_without_a_connection_is_told_later()
    {
        TestBattles.MakeTeams([2009, 3005, 3018, 3016, 1009], 200, []);
        Challenge();
        var (address, before) = (GameClient.Instance.ServerUrl, Arena.YourData!.Score);
        Assert.Equal(ScreenIds.victory_arena_modal, Play(ScreenIds.battle_arena_scene, Nowhere));
        Assert.Equal(before, Arena.YourData.Score);
        // Still without a connection: this try must not lose the win, so that the same call can
        // deliver it below, for 20 points once.
        host.Run(() => Arena.CheckUpdateScore());
        GameClient.Instance.ServerUrl = address;
        host.Run(() => Arena.CheckUpdateScore());
        Assert.Equal(before + 20, Arena.YourData.Score);
    }

    [Theory]
    [InlineData(200, ScreenIds.victory_wb_modal)]
    [InlineData(1, ScreenIds.defeat_modal)]
    public void Damage_to_the_world_boss_counts(int level, string window)
    {
        TestBattles.MakeTeams(level > 1 ? [2009, 3005, 3018, 3016, 1009] : [1009], level, []);
        host.Run(() => WorldBossService.Instance.GetConfig());
        host.Run(() => WorldBossService.Instance.GetData());
        Battle.ModeType = ModeType.WorldBoss;
        Assert.Equal(window, Play(ScreenIds.battle_world_boss_scene, GameClient.Instance.ServerUrl));
        // A defeat counts too: the lone hero of level 1 loses, but the damage done remains as a
        // score.
        Assert.True(Player.WorldBossUserData.BestScore > 0);
        Assert.Equal(-1, Player.WorldBossUserData.NearestScore);
    }

    [Fact]
    public void A_score_without_a_connection_is_told_later()
    {
        TestBattles.MakeTeams([2009, 3005, 3018, 3016, 1009], 200, []);
        host.Run(() => WorldBossService.Instance.GetConfig());
        host.Run(() => WorldBossService.Instance.GetData());
        Battle.ModeType = ModeType.WorldBoss;
        string address = GameClient.Instance.ServerUrl;
        Assert.Equal(ScreenIds.victory_wb_modal, Play(ScreenIds.battle_world_boss_scene, Nowhere));
        // The undelivered score waits in NearestScore. On this new server it is the player's
        // first, so it becomes the best just as it is.
        long score = Player.WorldBossUserData.NearestScore;
        Assert.True(score > 0);
        GameClient.Instance.ServerUrl = address;
        host.Run(() => WorldBossService.Instance.CheckUpdateScore());
        Assert.Equal((score, -1), (Player.WorldBossUserData.BestScore, Player.WorldBossUserData.NearestScore));
    }
}
