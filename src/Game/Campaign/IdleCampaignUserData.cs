using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>
/// Since when idle rewards gather, at which level, and what was already
/// drawn of them, so that reopening a screen draws nothing new.
/// </summary>
public sealed class IdleCampaignUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public long TimeStartIdle
    {
        get => Since(ref field);
        set => Set(ref field, value);
    }

    [field: Saved("01")]
    public int Level
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("04")]
    public List<int> ListIdleConsumable
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("05")]
    public List<int> ListIdleShard
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("06")]
    public int HardLevel
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("09")]
    public List<int> HardListIdleConsumable
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("10")]
    public List<int> HardListIdleShard
    {
        get;
        set => Set(ref field, value);
    } = [];

    public int GetLevel(DifficultType difficulty) =>
        difficulty switch
        {
            DifficultType.Hard => HardLevel,
            DifficultType.Normal => Level,
            _ => 1,
        };

    public void SetLevel(DifficultType difficulty, int level)
    {
        if (difficulty == DifficultType.Hard)
            HardLevel = level;
        else if (difficulty == DifficultType.Normal)
            Level = level;
    }

    /// <summary>Indexes into the pool of rewards, one for each claim period that has passed.</summary>
    public List<int> GetListConsumableRewards(DifficultType difficulty) =>
        difficulty switch
        {
            DifficultType.Hard => HardListIdleConsumable,
            DifficultType.Normal => ListIdleConsumable,
            _ => [],
        };

    public List<int> GetListShardRewards(DifficultType difficulty) =>
        difficulty switch
        {
            DifficultType.Hard => HardListIdleShard,
            DifficultType.Normal => ListIdleShard,
            _ => [],
        };

    /// <summary>Seconds since the last claim; the first call begins to count.</summary>
    public long GetTotalTimeIdle()
    {
        if (TimeStartIdle < 1)
            ClaimIdle();
        return TimeManager.NowInSeconds - TimeStartIdle;
    }

    public void ClaimIdle() => TimeStartIdle = TimeManager.NowInSeconds;

    public void AddTimeIdle(long seconds) => TimeStartIdle -= seconds;

    /// <summary>Forgets what was drawn behind so many.</summary>
    public void Shorten(List<int> list, int size)
    {
        if (list.Count > size)
            list.RemoveRange(size, list.Count - size);
        DataChanged();
    }
}
