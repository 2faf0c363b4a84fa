namespace Emberhold.UserData;

/// <summary>
/// When daily and weekly counters start anew: at midnight. Whoever has begun a day notes its end, and is due whenever
/// that isn't today's. So a clock that is wrong for a while may bring a day too many, and takes none.
/// </summary>
public static class NewDay
{
    /// <summary>The last second of today.</summary>
    public static long End => TimeManager.EndTimeOfDaySeconds;

    /// <summary>The coming Monday.</summary>
    public static long WeekEnd => TimeManager.GetEndTimeOfWeekSeconds();

    public static bool IsDue(long reset) => reset != End;

    public static bool IsWeekDue(long reset) => reset != WeekEnd;

    /// <summary>One that lies beyond its period was noted by a clock that was ahead. Nobody waits for that day.</summary>
    public static bool IsDue(long reset, long latest) => reset <= TimeManager.NowInSeconds || reset > latest;

    /// <summary>Seconds until a reset.</summary>
    public static long Left(long reset) => IsDue(reset) ? 0 : End - TimeManager.NowInSeconds;

    public static long WeekLeft(long reset) => IsWeekDue(reset) ? 0 : WeekEnd - TimeManager.NowInSeconds;
}
