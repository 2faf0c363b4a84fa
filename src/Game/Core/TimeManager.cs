namespace Emberhold.Core;

/// <summary>
/// The game's one clock, in UTC. It follows the device until the server has told the time,
/// and then no one else; it never looks at the device's clock again, so setting that back
/// gains nothing. A computer that has slept has lost the hour, and asks the server again;
/// so does one whose clock was ahead, and is put right.
/// </summary>
public static class TimeManager
{
    private const long Day = ConfigStatic.TIME_SECONDS_OF_DAY;

    /// <summary>The engine's clock stands still while the computer sleeps; the one on the wall doesn't.</summary>
    private const double LongestGap = 60;

    /// <summary>A clock that is put back by less was hardly wrong.</summary>
    private const double LeastSetBack = 1800;

    private static Base state = new(DateTime.UtcNow, 0, false, -1, default);

    public static DateTime Now
    {
        get
        {
            if (state.Epoch != MainLoop.Epoch)
                state = From(DateTime.UtcNow, false);
            return state.Time.AddMilliseconds(Math.Round((Time.RealNow - state.Since) * 1000));
        }
    }

    /// <summary>The server has told the time.</summary>
    public static bool IsSyncedTime => WasSynced && Gap is > -LeastSetBack and < LongestGap;

    /// <summary>Seconds by which operators and tests have moved the clock.</summary>
    public static long Added => state.Epoch == MainLoop.Epoch ? state.Added : 0;

    private static bool WasSynced => state.IsSynced && state.Epoch == MainLoop.Epoch;
    private static double Gap => (Time.WallClock() - state.Wall).TotalSeconds - (Time.RealNow - state.Since);

    public static long NowInSeconds => ToSeconds(Now);
    public static double NowInMilliseconds => (Now - DateTime.UnixEpoch).TotalMilliseconds;
    public static DayOfWeek DayOfWeek => Now.DayOfWeek;
    public static long StartTimeOfDaySeconds => NowInSeconds / Day * Day;

    /// <summary>The last whole second of today.</summary>
    public static long EndTimeOfDaySeconds => StartTimeOfDaySeconds + Day - 1;

    public static long GetEndTimeOfDaySecondsRemain() => EndTimeOfDaySeconds - NowInSeconds;

    /// <summary>The coming Monday, 00:00; on a Monday the next one.</summary>
    public static long GetEndTimeOfWeekSeconds() => GetEndTimeOfMonthSeconds(1);

    /// <summary>The Monday that ends so many weeks, this one included.</summary>
    public static long GetEndTimeOfMonthSeconds(int weeks) =>
        weeks < 1 ? 0 : StartTimeOfDaySeconds + (weeks * 7 - ((int)DayOfWeek + 6) % 7) * Day;

    /// <summary>Sets the clock. Once the server has done so, nothing else can.</summary>
    public static void Setup(DateTime time, bool isSynced)
    {
        if (!IsSyncedTime)
            state = From(time, isSynced);
    }

    /// <summary>Moves the clock, for operators and tests.</summary>
    public static void AddTimeServer(long seconds) =>
        state = From(Now.AddSeconds(seconds), IsSyncedTime) with { Added = Added + seconds };

    public static DateTime DateTimeFromSeconds(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    public static long ToSeconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;

    private static Base From(DateTime time, bool isSynced) =>
        new(time, Time.RealNow, isSynced, MainLoop.Epoch, Time.WallClock(), Added);

    private readonly record struct Base(
        DateTime Time,
        double Since,
        bool IsSynced,
        int Epoch,
        DateTimeOffset Wall,
        long Added = 0
    );
}
