using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>The round of days and weeks: quests, points, check-in.</summary>
[Block("dailyuserdata")]
public sealed class DailyUserData : ISaveRoamingData
{
    private const int MostVisits = 60;

    [field: Saved("0")]
    public DailyQuestUserData DailyQuestUserData { get; private set; } = new();

    [field: Saved("1")]
    public WeeklyQuestUserData WeeklyQuestUserData { get; private set; } = new();

    [field: Saved("2")]
    public AchievementUserData AchievementUserData { get; private set; } = new();

    /// <summary>When the whole of the data has its next new day.</summary>
    [field: Saved("3")]
    public long TimeResetNewDay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public CheckinUserData CheckinUserData { get; private set; } = new();

    [field: Saved("5")]
    public MainQuestUserData MainQuestUserData { get; private set; } = new();

    [field: Saved("6")]
    public FirstPurchaseUserData FirstPurchaseUserData { get; private set; } = new();

    // Old saves hold something else under "8".
    /// <summary>
    /// The days on which the player came, by their ends. A clock that was
    /// wrong for a while and is right again brings none twice.
    /// </summary>
    [field: Saved("7")]
    private List<long> Visits { get; set; } = [];

    /// <summary>The day that was counted last: what grows by a day a day has taken its step while it knows this one.</summary>
    public long LastVisit => Visits.Count > 0 ? Visits[^1] : NewDay.End;

    /// <summary>The day that begins comes after the one before it; else the clock went back.</summary>
    public bool IsLater { get; private set; }

    /// <summary>The day itself comes first: others ask whether it was counted.</summary>
    public override IEnumerable<Action> NewDayResets =>
        [
            ResetNewDay,
            DailyQuestUserData.ResetNewDay,
            WeeklyQuestUserData.ResetNewWeek,
            CheckinUserData.ResetNewDay,
            FirstPurchaseUserData.ResetNewDay,
        ];

    public bool CheckResetNewDay() => NewDay.IsDue(TimeResetNewDay);

    public void ResetNewDay()
    {
        IsLater = NewDay.End > TimeResetNewDay;
        TimeResetNewDay = NewDay.End;
        if (Visits.Contains(NewDay.End))
            return;
        if (Visits.Count >= MostVisits)
            Visits.RemoveAt(0);
        Visits.Add(NewDay.End);
    }

    public override void RefreshData() => FirstPurchaseUserData.Open();
}

public sealed class AchievementUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public List<QuestItemUserData> AchievementQuest { get; private set; } = [];
}

public sealed class MainQuestUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public List<QuestItemUserData> MainQuest { get; private set; } = [];

    [field: Saved("01")]
    public int QuestId
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }
}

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

    /// <summary>The start of the day on which the count last moved; 0 until the server has told which day it is.</summary>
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

    public bool IsDue(FirstPurchaseDayConfig day) => day.Day > LastDay && day.Day <= CurrentDay;

    /// <summary>Gives what is due. Days that were missed come along.</summary>
    public List<ResourceDataExtra> Claim()
    {
        var days = Tables.GetData<FirstPurchaseConfig>().DayConfig;
        var due = days.Where(IsDue).SelectMany(day => day.Reward).ToList();
        if (due.Count == 0)
            return [];
        LastDay = Math.Min(CurrentDay, days.Length);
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
        LastLoginTime = 0;
    }

    public void ResetNewDay()
    {
        long today = TimeManager.StartTimeOfDaySeconds;
        if (LastLoginTime == 0)
            LastLoginTime = today;
        if (!NewDay.IsDue(TimeResetNewDay))
            return;
        (DailyNoti, TimeResetNewDay) = (false, NewDay.End);
        int days = Tables.GetData<FirstPurchaseConfig>().DayConfig.Length;
        if (CurrentDay >= days)
            return;
        // A clock that was ahead costs no more than today.
        CurrentDay += (int)(Math.Max(0, today - LastLoginTime) / ConfigStatic.TIME_SECONDS_OF_DAY);
        LastLoginTime = today;
    }

    public void CheatClearUserData() => (CurrentDay, LastDay) = (0, 0);
}
