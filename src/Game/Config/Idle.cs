namespace Emberhold.Config;

public enum IdleRewardPoolType
{
    DEFAULT = 0,
    CONSUMABLE = 1,
    SHARD = 2,
}

/// <summary>Seconds between two payments of a kind: what the level pays, or one draw from a pool.</summary>
public sealed record IdleRewardOfPoolTypeTimeConfig(IdleRewardPoolType IdleRewardPoolType, int MinTimeToClaim);

public sealed record IdleRewardTimeConfig(
    DifficultType Difficult,
    IdleRewardOfPoolTypeTimeConfig[] IdleRewardOfPoolTypeTimeConfigs
);

public sealed record IdleDataConfig
{
    /// <summary>Seconds before anything can be claimed, and after which no more is added.</summary>
    public int MinTimeClaim { get; init; }
    public int MaxTimeClaim { get; init; }
    public IdleRewardTimeConfig[] IdleRewardsTimeConfigs { get; init; } = [];

    /// <summary>What the claim with an ad pays, in percent of the normal one, and from how many idle seconds on it is offered.</summary>
    public float RatioBonus { get; init; }
    public int TimeEnableBonusAds { get; init; }
}

public sealed class IdleConfig : BaseConfig
{
    public required IdleDataConfig IdleDataConfig { get; init; }
}

public sealed record ResourceIdle(ResourceType ResourceType, int ResourceId, float ResourceNumber);

/// <summary>What a stage, once won, makes the idle team earn.</summary>
public sealed record IdleRewardLevel(int Level, int MapIdUnlock, int StageIdUnlock, ResourceIdle[] Rewards);

/// <param name="Rate">Its weight in the draw.</param>
public sealed record IdleRewardPool(float Rate, ResourceData Reward);

public class IdleRewardConfig : BaseConfig
{
    public IdleRewardLevel[] IdleRewardLevels { get; init; } = [];
    public IdleRewardPool[] PoolConsumables { get; init; } = [];
    public IdleRewardPool[] PoolShards { get; init; } = [];

    /// <summary>What the claim of the guided start always pays.</summary>
    public ResourceDataExtra[] IdleRewardTutorial { get; init; } = [];

    public IdleRewardLevel? GetLevel(int levelIdle) => Array.Find(IdleRewardLevels, row => row.Level == levelIdle);

    /// <summary>The level that a stage opens; 1 where it opens none.</summary>
    public int CheckIdleLevelUp(int mapId, int stageId) =>
        Array.Find(IdleRewardLevels, row => (row.MapIdUnlock, row.StageIdUnlock) == (mapId, stageId))?.Level ?? 1;
}

public sealed class HardIdleRewardConfig : IdleRewardConfig;
