namespace Emberhold.Config;

public sealed record BossRushConfigItem
{
    /// <summary>Fights a day that need nothing.</summary>
    public int TicketFee { get; init; }

    /// <summary>Further fights a day, each after an ad.</summary>
    public int TicketAds { get; init; }

    /// <summary>Seconds of one season; they follow one another from the event's start.</summary>
    public long SeasonTime { get; init; }
    public int TimeBattleBossRush { get; init; }
    public int[] ListBossIds { get; init; } = [];

    /// <summary>What the player's heroes get for these fights.</summary>
    public BuffStatConfig? BuffHero { get; init; }
    public ResourceDataExtra[] RewardsPreview { get; init; } = [];
}

public sealed record BossRushDailyReward(int NumberPlayRequire, ResourceDataExtra[] Rewards);

/// <summary>A row of growing bosses against the clock. Each event has a table of its own.</summary>
public sealed class BossRushConfig : BaseConfig
{
    public BossRushConfigItem[] BossRushConfigItems { get; init; } = [];
    public BossLevelReward[] BossRushRewards { get; init; } = [];
    public RewardPoolItem[] PoolRewards { get; init; } = [];
    public BossRushDailyReward[] BossRushDailyRewards { get; init; } = [];

    public BossRushConfigItem GetBossRushConfig() => BossRushConfigItems[0];
}
