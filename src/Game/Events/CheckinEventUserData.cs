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

    private bool IsOpen(int day) => !IsClaimed(day) && day <= CurrentDay;

    private void AddCheckinDay(int day)
    {
        CurrentDay = day;
        if (!IsThere(day))
            ListCheckinDay = [.. ListCheckinDay.Append(day).Order()];
    }
}

/// <summary>An event whose quests pay by themselves, up to the season's cap.</summary>
public interface ISummerEventUserData
{
    /// <summary>What they have paid.</summary>
    int NumberSpin { get; set; }
}

/// <summary>A lucky wheel.</summary>
public sealed class Summer1EventUserData : CheckinEventUserData, ISummerEventUserData
{
    [field: Saved("12")]
    public int AccumulateSpin
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public List<int> ListAchievementClaimed
    {
        get;
        set => Set(ref field, value);
    } = [];

    // Old saves hold something else under "14".
    [field: Saved("15")]
    public int NumberSpin
    {
        get;
        set => Set(ref field, value);
    }

    public void ClaimAchievement(IEnumerable<int> achievements) =>
        ListAchievementClaimed = [.. ListAchievementClaimed.Union(achievements)];

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        ResetQuest();
    }

    protected override void ClearSeason()
    {
        base.ClearSeason();
        AccumulateSpin = 0;
        ListAchievementClaimed = [];
        NumberSpin = 0;
    }
}

/// <summary>Digging for shells: the big find of a shell leads on to the next.</summary>
public sealed class Summer2EventUserData : CheckinEventUserData, ISummerEventUserData
{
    [field: Saved("12")]
    public Dictionary<int, int> DictExchange
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("13")]
    public int ShellMatrixId
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Tiles dug on this shell.</summary>
    [field: Saved("15")]
    public List<int> ListSeashellSecretsOpened
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Small finds already made on it.</summary>
    [field: Saved("16")]
    public List<int> ListRewardNormalClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("17")]
    public int NumberSpin
    {
        get;
        set => Set(ref field, value);
    }

    protected override Dictionary<int, int> Exchanged => DictExchange;

    public void ClaimRewardNormal(int reward) => this.Note(ListRewardNormalClaimed, reward);

    public void ClaimRewardSpecial(int tile) => this.Note(ListSeashellSecretsOpened, tile);

    public void NextShell() => (ShellMatrixId, ListRewardNormalClaimed, ListSeashellSecretsOpened) = (ShellMatrixId + 1, [], []);

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        ResetQuest();
    }

    protected override void ClearSeason()
    {
        base.ClearSeason();
        DictExchange = [];
        ShellMatrixId = 0;
        ListSeashellSecretsOpened = [];
        ListRewardNormalClaimed = [];
        NumberSpin = 0;
    }
}

/// <summary>A board on which dice move the player round, and a streak of days.</summary>
public sealed class MidAutumnFestivalEventUserData : CheckinEventUserData
{
    [field: Saved("12")]
    public Dictionary<int, int> DictExchange
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("13")]
    public int CurrentBoardRound
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("14")]
    public List<int> ListClaimedRounds
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("15")]
    public int CurrentBoardIndex
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Days in a row up to today on which the player was there.</summary>
    public int StreakLoginDays => Enumerable.Range(0, CurrentDay).TakeWhile(back => IsThere(CurrentDay - back)).Count();

    protected override Dictionary<int, int> Exchanged => DictExchange;

    protected override void ClearSeason()
    {
        base.ClearSeason();
        DictExchange = [];
        CurrentBoardRound = 0;
        ListClaimedRounds = [];
        CurrentBoardIndex = 0;
    }
}
