namespace Emberhold.Config;

/// <summary>The rules of the towers. Days are weekday numbers from Sunday 0, joined by an underscore.</summary>
public sealed record TowerConfigItem
{
    /// <summary>Seconds of one idle reward, and the least that can be claimed.</summary>
    public int MinTimeClaim { get; init; }
    public int MaxTimeClaim { get; init; }

    /// <summary>Percent of the idle reward that a claim with an ad pays.</summary>
    public float RatioBonus { get; init; }

    /// <summary>Floors of the main tower for one idle level.</summary>
    public int IntervalNextLevelIdle { get; init; }

    /// <summary>Percent that all damage in the towers is cut by.</summary>
    public float RatioReduceAtk { get; init; }

    /// <summary>Floor of the main tower that opens the other two.</summary>
    public int ConditionUnlockSubTower { get; init; }
    public string DayUnlockArcane { get; init; } = "";
    public string DayUnlockBulwark { get; init; } = "";
}

public sealed record TowerIdleLevel(int Level, ResourceData[] Rewards);

/// <summary>A hero on the other side. Crits and life steal above 1 are whole percents, up to 1 fractions.</summary>
public sealed record TowerOpponentInfo(
    int Id,
    int EnemyId,
    int EnemyLevel,
    int LevelPromote = 0,
    int LevelTranscendence = 0,
    float CritRate = 0,
    float CritDamage = 0,
    float Lifesteal = 0,
    int Skin = 0
)
{
    public string Look => PathUtils.GetLook(EnemyId, Skin, 0);
}

public sealed record TowerStageInfo
{
    /// <summary>The tower, a <see cref="TowerModeType"/>.</summary>
    public int MapId { get; init; }
    public int StageId { get; init; }
    public int RecCp { get; init; }
    public int Time { get; init; }
    public ResourceDataExtra[] Rewards { get; init; } = [];
    public TowerOpponentInfo[] OpponentInfos { get; init; } = [];

    /// <summary>The eidolon on the other side; none when 0.</summary>
    public int GodId { get; init; }
    public int GodLevel { get; init; }
    public int GodPromote { get; init; }
}

public sealed class TowerConfigData : BaseConfig
{
    public TowerConfigItem[] TowerConfigItems { get; init; } = [];

    /// <summary>Row i is idle level i + 1.</summary>
    public TowerIdleLevel[] TowerIdleConfigs { get; init; } = [];

    public bool CheckDayUnlockSubTower(TowerModeType towerModeType, int currDay)
    {
        var settings = TowerConfigItems[0];
        var days = towerModeType == TowerModeType.Agony ? settings.DayUnlockArcane : settings.DayUnlockBulwark;
        return days.Split('_').Any(day => int.TryParse(day, out var number) && number == currDay);
    }
}

/// <summary>The floors of the three towers, rising.</summary>
public sealed class TowerStageConfigData : BaseConfig
{
    public TowerStageInfo[] TowerStageInfos { get; init; } = [];
    public TowerStageInfo[] TowerArcaneStageInfos { get; init; } = [];
    public TowerStageInfo[] TowerBulwarkStageInfos { get; init; } = [];

    public TowerStageInfo? GetMainTowerFloorData(int floor) => Floor(TowerStageInfos, floor);

    public TowerStageInfo? GetArcaneTowerFloorData(int floor) => Floor(TowerArcaneStageInfos, floor);

    public TowerStageInfo? GetBulwarkTowerFloorData(int floor) => Floor(TowerBulwarkStageInfos, floor);

    public int GetMaxFloor() => TowerStageInfos.Length;

    public int GetMaxFloorArcane() => TowerArcaneStageInfos.Length;

    public int GetMaxFloorBulwark() => TowerBulwarkStageInfos.Length;

    /// <summary>Above the top, the top floor.</summary>
    private static TowerStageInfo? Floor(TowerStageInfo[] floors, int floor) =>
        floor > floors.Length ? floors.MaxBy(row => row.StageId) : Array.Find(floors, row => row.StageId == floor);
}
