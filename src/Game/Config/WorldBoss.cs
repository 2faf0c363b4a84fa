using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>Fights a day, free and after an ad, and how long one lasts.</summary>
public sealed record WorldBossConfigItem(
    int TicketFee,
    int TicketAds,
    int TimeBattleWorldBoss,
    ResourceDataExtra[] RewardsPreview
);

/// <summary>What getting the boss to a level pays.</summary>
public sealed record BossLevelReward(int Level, ResourceDataExtra[] MainRewards, bool HasRandomReward);

/// <summary>One of the rewards drawn at random; the rates are weights.</summary>
public sealed record RewardPoolItem(float Rate, ResourceDataExtra Reward);

public enum WorldBossRankType
{
    None = -1,
    Top1 = 1,
    Top2 = 2,
    Top3 = 3,
    Top4 = 4,
    Top5 = 5,
    Top6 = 6,
    Top7 = 7,
    Top8 = 8,
}

public sealed record WorldBossRankingItem(
    WorldBossRankType WorldBossRankingType,
    int MinRank,
    int MaxRank,
    ResourceDataExtra[] Rewards
);

public sealed class WorldBossModeConfig : BaseConfig
{
    public WorldBossConfigItem[] WorldBossConfigItems { get; init; } = [];
    public BossLevelReward[] WorldBossRewards { get; init; } = [];
    public RewardPoolItem[] PoolRewards { get; init; } = [];

    [JsonIgnore]
    public WorldBossConfigItem GetWorldBossConfig => WorldBossConfigItems[0];
}

/// <summary>What a season's places pay: for the damage of all fights, and for the best fight.</summary>
public sealed class WorldBossRankingConfig : BaseConfig
{
    public WorldBossRankingItem[] TotalDmgRankings { get; init; } = [];
    public WorldBossRankingItem[] SingleDmgRankings { get; init; } = [];

    public WorldBossRankingItem? GetRankingSingleConfig(WorldBossRankType type) =>
        Array.Find(SingleDmgRankings, row => row.WorldBossRankingType == type);

    public WorldBossRankingItem? GetRankingTotalConfig(WorldBossRankType type) =>
        Array.Find(TotalDmgRankings, row => row.WorldBossRankingType == type);

    /// <summary>What a place is worth; behind all rows stands the last.</summary>
    public WorldBossRankType RankOf(int place, bool isTotal) =>
        Array
            .Find(isTotal ? TotalDmgRankings : SingleDmgRankings, row =>
                row.MinRank <= place && (row.MaxRank >= place || row.MaxRank == 0)
            )
            ?.WorldBossRankingType
        ?? WorldBossRankType.Top8;
}

public sealed class WorldBossMarketConfig : BaseConfig
{
    public ExchangeConfigItem[] WorldBossMarket { get; init; } = [];
}
