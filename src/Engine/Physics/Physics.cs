using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Solid bodies, which move in fixed steps, and the obstacles in their way.</summary>
public static class Physics
{
    private static readonly List<SolidBody> Bodies = [];
    private static readonly List<Obstacle> Blocks = [];
    private static Outlines? walls;
    private static Task<Outlines>? joining;
    private static bool isOld;

    /// <summary>Told when obstacles have come, gone or moved, and the walls are as they are now.</summary>
    public static event Action? WallsChanged;

    /// <summary>
    /// All obstacles, joined. On a map that is played on they stay as they were for
    /// a few frames, while a worker joins them anew: a tree that falls stops nobody.
    /// </summary>
    public static Outlines Walls => walls == null || WallsChanged == null && (isOld || joining != null) ? Renew() : walls;

    /// <summary>Joins all obstacles at once.</summary>
    internal static Outlines Renew()
    {
        (isOld, joining) = (false, null);
        return walls = Outlines.Join(Blocks.Select(block => block.InWorld()));
    }

    internal static void Join(SolidBody body) => Bodies.Add(body);

    internal static void Leave(SolidBody body) => Bodies.Remove(body);

    internal static void Join(Obstacle block)
    {
        Blocks.Add(block);
        Change();
    }

    internal static void Leave(Obstacle block)
    {
        Blocks.Remove(block);
        Change();
    }

    internal static void Change() => isOld = true;

    /// <summary>One fixed step.</summary>
    internal static void Move()
    {
        for (int i = 0; i < Bodies.Count; i++)
            Bodies[i].Move(Time.FixedDelta);
    }

    /// <summary>Once a frame: has walls joined anew that are no longer as they were, and tells when that is done.</summary>
    internal static void Watch()
    {
        foreach (var block in Blocks)
            block.Watch();
        if (WallsChanged == null)
            return;
        if (joining is { IsCompleted: true } done)
        {
            joining = null;
            walls = done.Result;
            MainLoop.Guard(WallsChanged, nameof(Physics));
        }
        if (isOld && joining == null)
            joining = JoinSoon();
    }

    private static Task<Outlines> JoinSoon()
    {
        isOld = false;
        Vector2[][][] all = [.. Blocks.Select(block => block.InWorld().ToArray())];
        return Task.Run(() => Outlines.Join(all));
    }
}
