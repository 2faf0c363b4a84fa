using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Shared;

namespace Emberhold.Tests;

/// <summary>A game of its own for each test, without a window: all tables, a new player, noon on a day in May, and no server that answers.</summary>
public abstract class GameTests : IDisposable
{
    protected readonly HeadlessHost host = new();

    protected GameTests()
    {
        ConfigDataManager.Open(DefaultTables.All);
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        GameClient.Instance.ServerUrl = "http://127.0.0.1:1/";
        Player.Complete();
        TimeManager.Setup(new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc), isSynced: true);
    }

    public virtual void Dispose()
    {
        host.Dispose();
        EmptyTables.Open();
        GC.SuppressFinalize(this);
    }
}
