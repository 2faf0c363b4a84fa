using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>A cycle of up to four weeks. It grows by a day a day, waits at its last day until that is paid, and starts anew.</summary>
public sealed class CheckinUserData : IRoamingDataChange
{
    private const int LastWeek = 4;

    /// <summary>Days reached; whoever plays has reached the first.</summary>
    [field: Saved("00")]
    public int CurrentDay
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    /// <summary>Days paid.</summary>
    [field: Saved("01")]
    public int CheckinDay
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The last day that was counted.</summary>
    [field: Saved("02")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    public bool IsCanCheckIn => CheckinDay < CurrentDay;

    public bool IsTaken(CheckinDayConfig day) => day.Day <= CheckinDay;

    public bool IsDue(CheckinDayConfig day) => !IsTaken(day) && day.Day <= CurrentDay;

    /// <summary>Gives what is due for all days reached.</summary>
    public List<ResourceDataExtra> Claim()
    {
        List<ResourceDataExtra> gifts =
        [
            .. Tables
                .GetData<CheckinConfig>()
                .CheckinDatas.SelectMany(week => week.DayConfig)
                .Where(IsDue)
                .Select(day => day.Rewards[0]),
        ];
        CheckinDay = CurrentDay;
        var given = RewardUtils.AddRewards(gifts, "check_in");
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    public void ResetNewDay()
    {
        if (TimeResetNewDay == Player.DailyUserData.LastVisit)
            return;
        TimeResetNewDay = Player.DailyUserData.LastVisit;
        if (Tables.GetData<CheckinConfig>().GetWeek(LastWeek) is not { } week)
            return;
        int lastDay = week.DayConfig[^1].Day;
        if (CurrentDay < lastDay)
            CurrentDay++;
        if (CheckinDay >= lastDay)
            (CheckinDay, CurrentDay) = (0, 1);
    }
}
