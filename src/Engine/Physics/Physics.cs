namespace Emberhold.Engine;

/// <summary>Solid bodies, which move in fixed steps, and the obstacles in their way.</summary>
public static class Physics
{
    private static readonly List<SolidBody> Bodies = [];
    private static readonly List<Obstacle> Blocks = [];
    private static Outlines? walls;

    /// <summary>Told in the frame after obstacles came, went or moved.</summary>
    public static event Action? WallsChanged;

    /// <summary>All obstacles, joined.</summary>
    public static Outlines Walls => walls ??= Outlines.Join(Blocks.Select(block => block.InWorld()));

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

    internal static void Change() => walls = null;

    /// <summary>One fixed step.</summary>
    internal static void Move()
    {
        for (int i = 0; i < Bodies.Count; i++)
            Bodies[i].Move(Time.FixedDelta);
    }

    /// <summary>Once a frame: tells of walls that are no longer as they were.</summary>
    internal static void Watch()
    {
        foreach (var block in Blocks)
            block.Watch();
        if (walls != null || WallsChanged == null)
            return;
        _ = Walls;
        MainLoop.Guard(WallsChanged, nameof(Physics));
    }
}
