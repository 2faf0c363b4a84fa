namespace Emberhold.UserData;

/// <summary>When daily counters start anew: at midnight. What is stored is the last second of the day that was counted.</summary>
public static class NewDay
{
    private const long Day = ConfigStatic.TIME_SECONDS_OF_DAY,
        Week = 7 * Day;

    public static long End => TimeManager.EndTimeOfDaySeconds;
    private static long WeekEnd => TimeManager.GetEndTimeOfWeekSeconds();

    public static bool IsDue(long reset) => reset > End ? !GoesOn(End, Day) : reset < TimeManager.NowInSeconds;

    public static bool IsWeekDue(long reset) => reset > WeekEnd ? !GoesOn(WeekEnd, Week) : reset <= TimeManager.NowInSeconds;

    /// <summary>One that lies beyond its period was noted by a clock that was ahead. Nobody waits for that day.</summary>
    public static bool IsDue(long reset, long latest) => reset <= TimeManager.NowInSeconds || reset > latest;

    /// <summary>Seconds until a reset: no more than are left of its period, whatever is noted.</summary>
    public static long Left(long reset) => Left(reset, End);

    public static long WeekLeft(long reset) => Left(reset, WeekEnd);

    private static long Left(long reset, long end) =>
        TimeManager.NowInSeconds is var now && reset < now ? 0 : Math.Min(reset, end) - now;

    /// <summary>The clock was put right in this period, while the game was open: what it had begun ahead of time is this one.</summary>
    private static bool GoesOn(long end, long length) =>
        Player.DailyUserData.PutRight is var putRight && putRight > end - length && putRight <= end;
}
