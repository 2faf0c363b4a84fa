using System.Numerics;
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

    /// <summary>Taps on what the player sees by that name, or reads there, and watches what comes of it.</summary>
    protected void Tap(string name)
    {
        host.Run(0.5f);
        Tap(Check.Reachable().First(thing => thing.Name == name).At);
    }

    protected void Tap(Vector2 place)
    {
        Ui.Tap(place);
        host.Run(0.5f);
    }

    /// <summary>All that lies in it.</summary>
    internal static IEnumerable<Widget> Below(Widget widget) => widget.Parts.SelectMany(part => Below(part).Prepend(part));

    public virtual void Dispose()
    {
        host.Dispose();
        EmptyTables.Open();
        GC.SuppressFinalize(this);
    }
}
