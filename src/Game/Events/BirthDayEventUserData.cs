using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>Seven days of check-in, and rewards for account levels: one free, one for money, one from the store.</summary>
public sealed class BirthDayEventUserData : BaseEventOnlineUserData
{
    private const int Days = 7;

    [field: Saved("7")]
    public List<int> LvlAccFreeClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("8")]
    public List<int> LvlAccExchangeClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("9")]
    public List<int> LvlAccIapClaimed
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Days paid.</summary>
    [field: Saved("10")]
    public int CurrentDay
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Days reached.</summary>
    [field: Saved("11")]
    public int CheckinDay
    {
        get;
        set => Set(ref field, value);
    }

    protected override bool HasDailyBundle => false;

    /// <summary>
    /// Every day since the first has its candle, whether or not the player came:
    /// missed ones wait. A clock that is behind for once puts none out.
    /// </summary>
    public void InitCheckInDay()
    {
        long today = (TimeManager.NowInSeconds - TimeStart) / ConfigStatic.TIME_SECONDS_OF_DAY + 1;
        if (IsOpenEvent && TimeManager.NowInSeconds < TimeEnd)
            CheckinDay = (int)Math.Min(Math.Max(today, Math.Max(CheckinDay, 1)), Days);
    }

    public bool IsDayClaimable(int day) => day <= Days && day <= CheckinDay && day > CurrentDay;

    public bool IsFreeExchangeClaimed(int level) => LvlAccFreeClaimed.Contains(level);

    public bool IsResourceExchangeClaimed(int level) => LvlAccExchangeClaimed.Contains(level);

    public bool IsIapExchangeClaimed(int itemId) => LvlAccIapClaimed.Contains(itemId);

    public void ClaimFreeExchange(int level) => Claim(LvlAccFreeClaimed, level);

    public void ClaimResourceExchange(int level) => Claim(LvlAccExchangeClaimed, level);

    public void ClaimIapExchange(int itemId) => Claim(LvlAccIapClaimed, itemId);

    /// <summary>Whether one of these account levels is reached and its free reward still there.</summary>
    public bool GetExchangeNotifyStatus(IEnumerable<int> levels) =>
        levels.Any(level => level <= Player.InfoUserData.PlayerLevel && !IsFreeExchangeClaimed(level));

    protected override void ClearSeason()
    {
        LvlAccFreeClaimed = [];
        LvlAccExchangeClaimed = [];
        LvlAccIapClaimed = [];
        CurrentDay = 0;
        CheckinDay = 0;
    }

    private void Claim(List<int> claimed, int id)
    {
        if (!claimed.Contains(id))
            this.Note(claimed, id);
    }
}
