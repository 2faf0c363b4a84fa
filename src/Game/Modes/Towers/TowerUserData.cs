using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

/// <summary>The highest cleared floor of each tower, and the idle reward that the main one earns.</summary>
[Block("toweruserdata")]
public sealed class TowerUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public int CurrentStage
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 until the first floor is cleared.</summary>
    [field: Saved("1")]
    public int LevelIdle
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public long TimeStartIdle
    {
        get => Since(ref field);
        set => Set(ref field, value);
    }

    /// <summary>Seconds banked at earlier levels, by level.</summary>
    [field: Saved("3")]
    public Dictionary<int, long> CacheTimeIdle
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("4")]
    public int CurrentStageArcane
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("5")]
    public int CurrentStageBulwark
    {
        get;
        set => Set(ref field, value);
    }

    public long GetTotalTimeIdle()
    {
        if (TimeStartIdle < 1 && LevelIdle > 0 && TimeManager.IsSyncedTime)
            ClaimIdle();
        return TimeStartIdle < 1 ? 0 : TimeManager.NowInSeconds - TimeStartIdle;
    }

    public void ClaimIdle() => TimeStartIdle = TimeManager.NowInSeconds;
}
