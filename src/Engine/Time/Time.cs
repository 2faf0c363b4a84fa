namespace Emberhold.Engine;

/// <summary>Game time, which the pause stops, and real time, which nothing stops. For hours and days ask the wall clock.</summary>
public static class Time
{
    /// <summary>The most that a single frame moves the game on, however long it took.</summary>
    internal const float LongestFrame = 0.1f;

    /// <summary>How fast game time runs; 0 is the pause.</summary>
    public static float Scale { get; set; } = 1;

    private static float held;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    public static float RealDelta { get; private set; }
    public static double Now { get; private set; }
    public static double RealNow { get; private set; }
    public static long FrameCount { get; private set; }

    public const float FixedDelta = 0.02f;

    /// <summary>The time of day, in UTC. Tests set their own.</summary>
    public static Func<DateTimeOffset> WallClock { get; set; } = () => DateTimeOffset.UtcNow;

    /// <summary>Game time stands still for a moment: a great blow has landed.</summary>
    public static void Hold(float seconds) => held = Math.Max(held, seconds);

    internal static void Advance(double seconds)
    {
        RealDelta = (float)seconds;
        Delta = held > 0 ? 0 : Math.Min(RealDelta, LongestFrame) * Scale;
        held -= Math.Min(held, RealDelta);
        Now += Delta;
        RealNow += seconds;
        FrameCount++;
    }

    internal static void Reset()
    {
        Scale = 1;
        held = 0;
        (Delta, RealDelta) = (0, 0);
        (Now, RealNow) = (0, 0);
        FrameCount = 0;
        WallClock = () => DateTimeOffset.UtcNow;
    }
}
