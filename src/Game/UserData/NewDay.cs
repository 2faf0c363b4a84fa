namespace Emberhold.UserData;

/// <summary>When daily counters start anew: at midnight. What is stored is the last second of the day that was counted.</summary>
public static class NewDay
{
    public static long End => TimeManager.EndTimeOfDaySeconds;

    public static bool IsDue(long reset) => reset < TimeManager.NowInSeconds || reset > End;

    public static bool IsWeekDue(long reset) => IsDue(reset, TimeManager.GetEndTimeOfWeekSeconds());

    /// <summary>One that lies beyond its period was noted by a clock that was ahead. Nobody waits for that day.</summary>
    public static bool IsDue(long reset, long latest) => reset <= TimeManager.NowInSeconds || reset > latest;
}
