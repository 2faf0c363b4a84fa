namespace Emberhold.UserData;

/// <summary>
/// The day and the week that are on. All records note them by names that come only once: clocks are wrong at times, and
/// put right, and then only the date changes under which a day goes on. A wrong clock may bring a day too many, and takes none.
/// </summary>
public sealed class CalendarUserData : IRoamingDataChange
{
    private const int MostVisits = 60;
    private const long InWeek = 7 * ConfigStatic.TIME_SECONDS_OF_DAY;

    /// <summary>The last second of the day that is on.</summary>
    [Saved("0")]
    private long date;

    [Saved("1")]
    private long day;

    /// <summary>The end of the week that is on.</summary>
    [Saved("2")]
    private long monday;

    [Saved("3")]
    private long week;

    /// <summary>A date that can't be today's, as it has told since. Nothing happens on it.</summary>
    [Saved("4")]
    private long passing;

    /// <summary>The dates on which a day has begun.</summary>
    [Saved("5")]
    private List<long> visits = [];

    [Saved("6")]
    private long lastVisit;

    private bool hasGoneBack;

    /// <summary>What today is called: its last second, or the one before if a clock that was ahead has used that.</summary>
    public long Day => IsKnown() ? day : TimeManager.EndTimeOfDaySeconds;

    /// <summary>What this week is called: the Monday that ends it, or the second before.</summary>
    public long Week => IsKnown() ? week : TimeManager.GetEndTimeOfWeekSeconds();

    /// <summary>The day that was counted last: what grows by a day a day has taken its step while it knows this one.</summary>
    public long LastVisit => lastVisit > 0 ? lastVisit : Day;

    /// <summary>Today comes after the day before it; else the clock went back.</summary>
    public bool IsLater => IsKnown() && !hasGoneBack;

    /// <summary>Counts the day that has begun. A date counts once, whatever the clock does.</summary>
    public void Visit()
    {
        if (!IsKnown() || visits.Contains(date))
            return;
        if (visits.Count >= MostVisits)
            visits.RemoveAt(0);
        visits.Add(date);
        Set(ref lastVisit, day);
    }

    /// <summary>Follows the clock. Another day is on once the server has told its date.</summary>
    private bool IsKnown()
    {
        long today = TimeManager.EndTimeOfDaySeconds;
        bool isPast = today < date && (passing == 0 || today <= passing) && IsPast(today);
        if (today == date || isPast)
        {
            long last = isPast ? Math.Max(passing, today) : 0;
            if (passing != last)
                Set(ref passing, last);
            return true;
        }
        if (!TimeManager.IsSyncedTime)
            return false;
        Follow(today, TimeManager.GetEndTimeOfWeekSeconds());
        return true;
    }

    /// <summary>Other days have begun since, or all have: it's the clock now that is behind, not the one before that was ahead.</summary>
    private bool IsPast(long today) =>
        visits.Contains(today)
            ? visits.Exists(visit => visit > today && visit < date)
            : visits.Count > 1 && visits.TrueForAll(visit => visit > today);

    /// <summary>
    /// Another date: a new day, unless the clock was put right. Then what had begun
    /// ahead of time is today's, and the next midnight begins all anew.
    /// </summary>
    private void Follow(long today, long nextMonday)
    {
        bool hasBeen = visits.Contains(today),
            isPutRight = date > 0 && (date == TimeManager.WrongDate || (passing == 0 && today < date && hasBeen));
        if (nextMonday != monday && !isPutRight && !(nextMonday < monday && HasBeenIn(nextMonday)))
            week = nextMonday == week ? nextMonday - 1 : nextMonday;
        if (!isPutRight)
            day = today == day ? today - 1 : today;
        else if (!hasBeen && visits.IndexOf(date) is >= 0 and var last)
            visits[last] = today;
        hasGoneBack = today < (passing > 0 ? passing : date);
        (date, monday, passing) = (today, nextMonday, 0);
        DataChanged();
    }

    private bool HasBeenIn(long itsMonday) => visits.Exists(visit => visit < itsMonday && visit > itsMonday - InWeek);
}
