using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>
/// An event with a reward for each of its days: one on which the player was there is free, a missed one costs an ad.
/// The event's day is settled once between two new days, so it doesn't change while somebody plays.
/// </summary>
public abstract class CheckinEventUserData : BaseEventOnlineUserData
{
    private const int Day = ConfigStatic.TIME_SECONDS_OF_DAY;

    [field: Saved("7")]
    public int CurrentDay
    {
        get
        {
            ValidateCurrentDay();
            return field;
        }
        private set => Set(ref field, value);
    }

    /// <summary>The days on which the player was there, in order.</summary>
    [field: Saved("9")]
    public List<int> ListCheckinDay
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>The days whose reward was taken, as they were taken.</summary>
    [field: Saved("10")]
    public List<int> ListCheckinClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>The day is settled.</summary>
    [field: Saved("11")]
    public bool IsChecked
    {
        get;
        private set => Set(ref field, value);
    }

    public void ValidateCurrentDay()
    {
        if (IsChecked || EventOnlineService.Instance.GetEventData((EventOnlineType)EventType) is not { } entry)
            return;
        IsChecked = true;
        AddCheckinDay((int)(Math.Max(TimeManager.NowInSeconds - entry.StartTime, 0) / Day) + 1);
    }

    public bool IsClaimed(int day) => ListCheckinClaimed.Contains(day);

    public bool IsShowCanClaim(int day) => IsOpen(day) && IsThere(day);

    public bool IsShowTagAds(int day) => IsOpen(day) && !IsThere(day);

    /// <summary>Notes a day's reward as taken; whoever gives it asked first.</summary>
    public void ClaimReward(int day) => this.Note(ListCheckinClaimed, day);

    public void CheatCheckinDay(int day)
    {
        IsChecked = true;
        AddCheckinDay(day);
    }

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        ValidateCurrentDay();
        IsChecked = false;
        ValidateCurrentDay();
    }

    protected override void ClearSeason()
    {
        (ListCheckinDay, ListCheckinClaimed, IsChecked) = ([], [], false);
        ValidateCurrentDay();
    }

    protected bool IsThere(int day) => ListCheckinDay.Contains(day);

    /// <summary>At the end all days are over, whichever one a wrong clock has told last.</summary>
    private bool IsOpen(int day) => !IsClaimed(day) && (day <= CurrentDay || IsOver);

    private void AddCheckinDay(int day)
    {
        CurrentDay = day;
        if (!IsThere(day))
            ListCheckinDay = [.. ListCheckinDay.Append(day).Order()];
    }
}
