namespace Emberhold.Engine;

/// <summary>Game time, which the pause stops, and real time, which nothing stops. For hours and days ask the wall clock.</summary>
public static class Time
{
    /// <summary>The most that a single frame moves the game on, however long it took.</summary>
    private const float LongestFrame = 0.1f;

    /// <summary>How fast game time runs; 0 is the pause.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Seconds of game time since the last frame.</summary>
    public static float Delta { get; private set; }

    public static float RealDelta { get; private set; }
    public static double Now { get; private set; }
    public static double RealNow { get; private set; }
    public static long FrameCount { get; private set; }

    public const float FixedDelta = 0.02f;

    /// <summary>The time of day, in UTC. Tests set their own.</summary>
    public static Func<DateTimeOffset> WallClock { get; set; } = () => DateTimeOffset.UtcNow;

    internal static void Advance(double seconds)
    {
        RealDelta = (float)seconds;
        Delta = Math.Min(RealDelta, LongestFrame) * Scale;
        Now += Delta;
        RealNow += seconds;
        FrameCount++;
    }

    internal static void Reset() => (Scale, Delta, RealDelta, Now, RealNow, FrameCount, WallClock) = (1, 0, 0, 0, 0, 0, () => DateTimeOffset.UtcNow);
}
