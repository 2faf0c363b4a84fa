namespace Emberhold.Config;

/// <summary>What may drop, and how likely, from 0 to 1.</summary>
public sealed record StageRewardConfigItem(float ResourceRate, ResourceData Reward);

/// <summary>Some foes of one kind in a wave.</summary>
public sealed record WaveConfigItem
{
    /// <summary>The place where they come: 1 to 3 on the way, 4 at the boss.</summary>
    public int Id { get; init; } = 1;

    /// <summary>The waves of a place come one after the other.</summary>
    public int WaveId { get; init; }

    public int EnemyId { get; init; }
    public int EnemyLevel { get; init; }
    public int EnemyPromote { get; init; }
    public int EnemyNumber { get; init; } = 1;

    /// <summary>How likely one carries drops at all, from 0 to 1; each drop then has a rate of its own.</summary>
    public float DropRate { get; init; }

    public bool IsBoss { get; init; }

    /// <summary>Larger than its fellows, and counted as an elite.</summary>
    public bool IsScale { get; init; }

    /// <summary>Above 0, how likely each one comes at all, from 0 to 1; it is then a boss that needn't be beaten.</summary>
    public float RatioSpawn { get; init; }

    public StageRewardConfigItem[] Rewards { get; init; } = [];
}

public sealed record StageInfoConfigItem
{
    public int MapId { get; init; }
    public int StageId { get; init; }

    /// <summary>Stages of a map that have the same number share a chest.</summary>
    public int StagePrefId { get; init; }

    /// <summary>What its ore holds: a row of the mines, or 0 for nothing.</summary>
    public int MineId { get; init; }

    /// <summary>Seconds until it is lost.</summary>
    public long Time { get; init; }
    public int RecCp { get; init; }
    public int StaminaSpend { get; init; }
    public WaveConfigItem[] Waves { get; init; } = [];
}

/// <summary>The stages of five maps in one difficulty.</summary>
public sealed class StageInfoConfig : BaseConfig
{
    private readonly Lazy<Dictionary<(int Map, int Stage), StageInfoConfigItem>> byPlace;

    public StageInfoConfig() => byPlace = new(() => Stages.ToDictionary(row => (row.MapId, row.StageId)));

    public StageInfoConfigItem[] Stages { get; init; } = [];

    public StageInfoConfigItem? GetStage(int mapId, int stageId) => byPlace.Value.GetValueOrDefault((mapId, stageId));
}

public sealed record StageRewardItem(int MapId, int StageId, ResourceData[] FirstClearRewards, ResourceData[] ReplayRewards);

public sealed class StageRewardConfig : BaseConfig
{
    private readonly Lazy<Dictionary<(int Map, int Stage), StageRewardItem>> byPlace;

    public StageRewardConfig() => byPlace = new(() => StageRewardItems.ToDictionary(row => (row.MapId, row.StageId)));

    public StageRewardItem[] StageRewardItems { get; init; } = [];

    /// <summary>Without rewards for a stage that isn't there.</summary>
    public StageRewardItem GetStageRewardItem(int mapId, int stageId) =>
        byPlace.Value.GetValueOrDefault((mapId, stageId)) ?? new(mapId, stageId, [], []);
}

public enum ConditionStarCampaign
{
    KilledStageBoss = 0,
    CompletedInTime = 1,
    CompletedWithHp = 2,
    CompletedWithNumberHero = 3,
    CompletedWithoutClassHero = 4,
    KillAtLeastEnemy = 5,
    CutTree = 6,
}

/// <summary>What a star is given for.</summary>
public sealed record ConditionStar(ConditionStarCampaign ConditionType, int ValueCondition);

public sealed record ConditionStarCampaignItem(int MapId, int StageId, ConditionStar[] Conditions);

public sealed class StageObjectiveConfig : BaseConfig
{
    private readonly Lazy<Dictionary<(int Map, int Stage), ConditionStarCampaignItem>> byPlace;

    public StageObjectiveConfig() =>
        byPlace = new(() => ConditionStarCampaignItems.ToDictionary(row => (row.MapId, row.StageId)));

    public ConditionStarCampaignItem[] ConditionStarCampaignItems { get; init; } = [];

    public ConditionStarCampaignItem GetObjectives(int mapId, int stageId) =>
        byPlace.Value.GetValueOrDefault((mapId, stageId)) ?? new(mapId, stageId, []);
}

/// <summary>Whom the team meets while the player is at home.</summary>
public sealed record IdleStageConfigItem(int MapId, int StageId, WaveConfigItem[] Waves);

public sealed class IdleStageInfoConfig : BaseConfig
{
    public IdleStageConfigItem[] IdleStageConfigItems { get; init; } = [];
}

public sealed record ChestMapLevel(ResourceDataExtra[] Rewards);

/// <summary>What the stars of a map add up to.</summary>
public sealed record ChestMapReward(int MapId, ChestMapLevel[] ChestMapLevels);

public sealed class ChestRewardConfig : BaseConfig
{
    public ChestMapReward[] ChestMapRewards { get; init; } = [];
}

public sealed record LockMapConfig(int MapId, bool IsLocked);

/// <summary>Maps whose Hard stages nobody can play yet.</summary>
public sealed class CampaignHardLockMapsConfig : BaseConfig
{
    public LockMapConfig[] LockMapConfigs { get; init; } = [];

    public bool IsLocked(int mapId) => Array.Exists(LockMapConfigs, row => row.MapId == mapId && row.IsLocked);
}

/// <summary>The campaign's tables by difficulty. A difficulty that isn't one is an error of the caller.</summary>
public static class CampaignLookups
{
    public const int MapsPerTable = 5;

    /// <summary>The key of the table that holds a map's stages. The first one has no number for Normal.</summary>
    public static string StageTable(int mapId, DifficultType difficult)
    {
        int number = (Math.Max(mapId, 1) - 1) / MapsPerTable + 1;
        return ConfigDataManager.KeyOf(
            Pick(
                difficult,
                number == 1 ? "NormalStageInfoConfig" : $"NormalStageInfoConfig{number}",
                $"HardStageInfoConfig{number}"
            )
        );
    }

    /// <summary>Null for a stage that isn't there.</summary>
    public static StageInfoConfigItem? GetStageInfo(
        this ConfigDataManager tables,
        int mapId,
        int stageId,
        DifficultType difficult
    ) => tables.FindData<StageInfoConfig>(StageTable(mapId, difficult))?.GetStage(mapId, stageId);

    /// <summary>The stages of a map, the first one first.</summary>
    public static StageInfoConfigItem[] GetAllStageInMap(this ConfigDataManager tables, int mapId, DifficultType difficult) =>
        [
            .. (tables.FindData<StageInfoConfig>(StageTable(mapId, difficult))?.Stages ?? [])
                .Where(row => row.MapId == mapId)
                .OrderBy(row => row.StageId),
        ];

    public static StageRewardItem GetRewardStageInfo(
        this ConfigDataManager tables,
        int mapId,
        int stageId,
        DifficultType difficult
    ) =>
        tables
            .Of<StageRewardConfig>(difficult, "NormalStageRewardConfig", "HardStageRewardConfig")
            .GetStageRewardItem(mapId, stageId);

    public static ConditionStarCampaignItem GetStageObjectiveInfo(
        this ConfigDataManager tables,
        int mapId,
        int stageId,
        DifficultType difficult
    ) =>
        tables
            .Of<StageObjectiveConfig>(difficult, "ObjectiveNormalStageConfig", "ObjectiveHardStageConfig")
            .GetObjectives(mapId, stageId);

    /// <summary>Later maps have the foes of the last idle map.</summary>
    public static IdleStageConfigItem? GetStageIdleInfo(
        this ConfigDataManager tables,
        int mapId,
        int stageId,
        DifficultType difficult
    ) =>
        Array.Find(
            tables.Of<IdleStageInfoConfig>(difficult, "IdleStageInfoConfig", "IdleHardStageInfoConfig").IdleStageConfigItems,
            row => row.MapId == Math.Min(mapId, ConfigStatic.MAX_MAP_IDLE) && row.StageId == stageId
        );

    public static ChestMapReward GetChestMapReward(this ConfigDataManager tables, int mapId, DifficultType difficult) =>
        Array.Find(
            tables.Of<ChestRewardConfig>(difficult, "ChestRewardConfig", "HardStageChestRewardConfig").ChestMapRewards,
            row => row.MapId == mapId
        ) ?? new(mapId, []);

    public static IdleRewardConfig GetIdleRewardConfig(this ConfigDataManager tables, DifficultType difficult) =>
        difficult == DifficultType.Hard ? tables.GetData<HardIdleRewardConfig>() : tables.GetData<IdleRewardConfig>();

    private static T Of<T>(this ConfigDataManager tables, DifficultType difficult, string normal, string hard)
        where T : BaseConfig => tables.GetData<T>(ConfigDataManager.KeyOf(Pick(difficult, normal, hard)));

    private static string Pick(DifficultType difficult, string normal, string hard) =>
        difficult switch
        {
            DifficultType.Normal => normal,
            DifficultType.Hard => hard,
            _ => throw new ArgumentOutOfRangeException(nameof(difficult), difficult, "There is no such difficulty."),
        };
}
