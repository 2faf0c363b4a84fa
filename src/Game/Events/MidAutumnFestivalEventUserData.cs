using Emberhold.UserData;

namespace Emberhold.Events;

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
