using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The rewards that follow a first purchase, one a day.</summary>
public sealed class FirstPurchaseUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public bool IsTrigger
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public int CurrentDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("02")]
    public int LastDay
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The start of the day on which the count last moved.</summary>
    [field: Saved("03")]
    public long LastLoginTime
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Its screen was opened today.</summary>
    [field: Saved("04")]
    public bool DailyNoti
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("05")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    public bool IsCanClaim => LastDay < CurrentDay;

    private static FirstPurchaseDayConfig[] Days => Tables.GetData<FirstPurchaseConfig>().DayConfig;

    /// <summary>Presents that are still to come.</summary>
    public bool IsRunning => IsTrigger && LastDay < Days.Length;

    public bool IsDue(FirstPurchaseDayConfig day) => day.Day > LastDay && day.Day <= CurrentDay;

    /// <summary>Gives what is due; days that were missed come along.</summary>
    public List<ResourceDataExtra> Claim()
    {
        var due = Days.Where(IsDue).SelectMany(day => day.Reward).ToList();
        if (due.Count == 0)
            return [];
        LastDay = Math.Min(CurrentDay, Days.Length);
        var given = RewardUtils.AddRewards(due, "first_purchase");
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>Opens the track: from the first start on there is a first day to see.</summary>
    public void Open()
    {
        if (IsTrigger)
            return;
        IsTrigger = true;
        LastDay = 0;
        CurrentDay = 1;
        LastLoginTime = TimeManager.StartTimeOfDaySeconds;
    }

    public void ResetNewDay()
    {
        if (!NewDay.IsDue(TimeResetNewDay))
            return;
        (DailyNoti, TimeResetNewDay) = (false, NewDay.End);
        long today = TimeManager.StartTimeOfDaySeconds;
        if (CurrentDay >= Days.Length)
            return;
        // A clock that was ahead costs no more than today.
        CurrentDay += (int)(Math.Max(0, today - LastLoginTime) / ConfigStatic.TIME_SECONDS_OF_DAY);
        LastLoginTime = today;
    }

    public void CheatClearUserData() => (CurrentDay, LastDay) = (0, 0);
}
