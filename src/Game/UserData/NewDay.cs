namespace Emberhold.UserData;

/// <summary>
/// When daily and weekly counters start anew. Whoever has begun a day notes what it is called,
/// and is due while another one is on. Only <see cref="CalendarUserData"/> asks the clock for the date.
/// </summary>
public static class NewDay
{
    private static CalendarUserData Calendar => Player.DailyUserData.Calendar;

    /// <summary>What today is called: mostly its last second.</summary>
    public static long End => Calendar.Day;

    /// <summary>What this week is called: mostly the Monday that ends it.</summary>
    public static long WeekEnd => Calendar.Week;

    public static bool IsDue(long reset) => reset != End;

    public static bool IsWeekDue(long reset) => reset != WeekEnd;

    /// <summary>The day that begins comes after the last one, and not because the clock went back.</summary>
    public static bool IsLater => Calendar.IsLater;

    /// <summary>One that lies beyond its period was noted by a clock that was ahead. Nobody waits for that day.</summary>
    public static bool IsDue(long reset, long latest) => reset <= TimeManager.NowInSeconds || reset > latest;

    /// <summary>Seconds until a reset.</summary>
    public static long Left(long reset) => IsDue(reset) ? 0 : TimeManager.GetEndTimeOfDaySecondsRemain();

    public static long WeekLeft(long reset) =>
        IsWeekDue(reset) ? 0 : TimeManager.GetEndTimeOfWeekSeconds() - TimeManager.NowInSeconds;
}
