namespace Emberhold.Config;

/// <summary>What a level adds, and the price of reaching it.</summary>
public sealed record EidolonLevelItemConfig(
    int Level,
    BuffStatConfig[] BuffStatConfigs,
    int GoldRequire,
    int AncientStoneRequire
);

/// <summary>Row i is level i + 1.</summary>
public sealed record EidolonUpgradeLevelConfig(int EidolonId, EidolonLevelItemConfig[] EidolonLevelItemConfigs)
{
    /// <summary>Levels above the table answer with its last row.</summary>
    public EidolonLevelItemConfig GetLevelData(int level) =>
        EidolonLevelItemConfigs[Math.Clamp(level - 1, 0, EidolonLevelItemConfigs.Length - 1)];
}

/// <summary>Row i is the step from promotion i to i + 1.</summary>
public sealed record EidolonPromoteConfigLevel(int EidolonId, PromoteConfig[] PromoteConfigs)
{
    public PromoteConfig GetLevelData(int level) => PromoteConfigs[Math.Clamp(level, 0, PromoteConfigs.Length - 1)];
}

public sealed record EidolonPromoteRewardLevel(int Level, ResourceDataExtra[] Rewards);

public sealed record PairLevel(int Level, BuffStatConfig[] BuffStatConfigs);

/// <summary>Two old friends whose link adds buffs. The id is the smaller eidolon's times 100 plus the last two digits of the larger's.</summary>
public sealed record PairItemConfig(int PairId, int EidolonId1, int EidolonId2, PairLevel[] PairLevels);

/// <summary>Seconds of battle before the first eidolon can come.</summary>
public sealed record EidolonBattleItem(float TimeSummon);

public sealed class EidolonUpgradeConfig : BaseConfig
{
    public EidolonUpgradeLevelConfig[] EidolonUpgradeLevel { get; init; } = [];

    public EidolonUpgradeLevelConfig? GetUpgradeData(int id) => Array.Find(EidolonUpgradeLevel, item => item.EidolonId == id);
}

public sealed class EidolonPromoteConfig : BaseConfig
{
    public EidolonPromoteConfigLevel[] EidolonPromoteConfigLevels { get; init; } = [];
    public EidolonPromoteRewardLevel[] PromoteRewards { get; init; } = [];

    public EidolonPromoteConfigLevel? GetEidolonPromoteData(int id) =>
        Array.Find(EidolonPromoteConfigLevels, item => item.EidolonId == id);

    /// <summary>The step that follows a promotion; at the top the last one.</summary>
    public PromoteConfig GetPromoteConfig(int id, int promoteLevel) =>
        GetEidolonPromoteData(id)?.PromoteConfigs is { Length: > 0 } steps
            ? steps[Math.Clamp(promoteLevel, 0, steps.Length - 1)]
            : PromoteConfig.None;

    /// <summary>What reaching a promotion pays.</summary>
    public ResourceDataExtra[] GetEidolonPromoteReward(int level) => PromoteRewards.ElementAtOrDefault(level - 1)?.Rewards ?? [];
}

public sealed class EidolonPairConfig : BaseConfig
{
    public PairItemConfig[] PairItemConfigs { get; init; } = [];
}

public sealed class EidolonBattleConfig : BaseConfig
{
    public EidolonBattleItem[] EidolonBattleConfigs { get; init; } = [];
}
