using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes.Arena;
using Emberhold.Protocol;
using Emberhold.Server;
using Emberhold.Shared;

namespace Emberhold.Tests;

/// <summary>A game without a window whose player is signed in to a real server of its own.</summary>
public abstract class OnlineTests : IDisposable
{
    private readonly string file = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}.db");
    private readonly Microsoft.AspNetCore.Builder.WebApplication app;
    protected readonly HeadlessHost host = new();
    protected readonly GameServer server;

    /// <summary>All seasons are a day old: in the break at their end the tests would meet closed doors.</summary>
    internal static long FirstSeason => DateTimeOffset.UtcNow.AddDays(-15).ToUnixTimeSeconds();

    protected OnlineTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        server = new(new() { Database = file, FirstSeason = FirstSeason });
        app = server.Open("http://127.0.0.1:0");
        Task.Run(() => app.StartAsync()).Wait();
        GameClient.Instance.ServerUrl = app.Urls.First() + "/";
        Player.InfoUserData.AuthToken = "ann-0123456789-0";
        GameClient.Instance.SetHeaderSync(Player.InfoUserData.AuthToken, GameProviderType.ANDROID, "");
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
    }

    protected static ArenaService Arena => ArenaService.Instance;

    public void Dispose()
    {
        // Nothing of an unfinished battle may run on in the next test.
        host.Run(() => Navigator.Main.PopToRootAsync(animate: false));
        Task.Run(async () => await app.DisposeAsync()).Wait();
        server.Dispose();
        host.Dispose();
        foreach (string part in new[] { "", "-wal", "-shm" })
            File.Delete(file + part);
        GC.SuppressFinalize(this);
    }
}
