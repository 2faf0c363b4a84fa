namespace Emberhold.UserData;

/// <summary>When daily counters start anew. A reset is due in the last second of its day already, so one that comes then belongs to the next day.</summary>
public static class NewDay
{
    public static long End
    {
        get
        {
            long end = TimeManager.EndTimeOfDaySeconds;
            return end - TimeManager.NowInSeconds < 1 ? end + 86400 : end;
        }
    }

    public static bool IsDue(long reset) => IsDue(reset, End);

    public static bool IsWeekDue(long reset) => IsDue(reset, TimeManager.GetEndTimeOfWeekSeconds());

    /// <summary>One that lies beyond its period was noted by a clock that was ahead. Nobody waits for that day.</summary>
    public static bool IsDue(long reset, long latest) => reset - TimeManager.NowInSeconds < 1 || reset > latest;
}
