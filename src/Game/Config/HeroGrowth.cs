namespace Emberhold.Config;

/// <summary>Row i is the step from promotion i to i + 1.</summary>
public sealed record PromoteConfigLevel(RarityType RarityHero, PromoteConfig[] PromoteConfigs);

/// <summary>The price of the level reached.</summary>
public sealed record HeroUpgradeCost(int Level, int GoldRequire, int ExpRequire);

public sealed record TranscendenceConfig(int Level, BuffStatConfig[] BuffStatConfigs);

public sealed record TranscendenceLevelConfig(int HeroId, TranscendenceConfig[] TranscendenceConfigs);

public sealed record TranscendenceCost(int Level, int GoldReq, int AmberReq, int BlueAmberReq);

public sealed record TranscendenceCostItem(RarityType RarityType, TranscendenceCost[] TranscendenceCosts);

public sealed class HeroPromoteConfig : BaseConfig
{
    public PromoteConfigLevel[] PromoteConfigItems { get; init; } = [];

    public int GetLevelMax(RarityType rarityHero) => Steps(rarityHero).Length;

    /// <summary>The step that follows a promotion; at the top the last one.</summary>
    public PromoteConfig GetPromoteHero(RarityType rarityHero, int levelPromote) =>
        Steps(rarityHero) is { Length: > 0 } steps ? steps[Math.Clamp(levelPromote, 0, steps.Length - 1)] : PromoteConfig.None;

    /// <summary>The steps that a hero has behind it; beyond the table they are empty.</summary>
    public PromoteConfig[] GetPromoteHeroLevelReached(RarityType rarityHero, int levelPromote)
    {
        var steps = Steps(rarityHero);
        return [.. Enumerable.Range(0, levelPromote).Select(level => level < steps.Length ? steps[level] : PromoteConfig.None)];
    }

    /// <summary>The shards that a hero still needs to reach the top.</summary>
    public int GetTotalFragmentToLevelMax(RarityType rarityHero, int currentLevel) =>
        Steps(rarityHero).Where(step => step.Level > currentLevel).Sum(step => step.FragmentRequire);

    private PromoteConfig[] Steps(RarityType rarity) =>
        Array.Find(PromoteConfigItems, item => item.RarityHero == rarity)?.PromoteConfigs ?? [];
}

public sealed class HeroUpgradeConfig : BaseConfig
{
    public CharacterStatsUpgrade[] CharacterStatsUpgrades { get; init; } = [];

    public CharacterStatsUpgrade? GetUpgradeStat(int heroId) => Array.Find(CharacterStatsUpgrades, row => row.Id == heroId);
}

public sealed class HeroUpgradeCostConfig : BaseConfig
{
    public HeroUpgradeCost[] HeroUpgradeCosts { get; init; } = [];

    /// <summary>The price of reaching a level; null where nobody gets.</summary>
    public HeroUpgradeCost? GetUpgradeCost(int level) => Array.Find(HeroUpgradeCosts, row => row.Level == level);
}

public sealed class HeroTranscendenceConfig : BaseConfig
{
    public TranscendenceLevelConfig[] TranscendenceLevelConfigs { get; init; } = [];

    /// <summary>The steps that a hero has behind it, null where it has none.</summary>
    public TranscendenceConfig?[] GetTranscendenceHeroLevelReached(int heroId, int levelTranscendence)
    {
        var steps = Steps(heroId);
        return [.. Enumerable.Range(0, levelTranscendence).Select(level => steps.ElementAtOrDefault(level))];
    }

    private TranscendenceConfig[] Steps(int heroId) =>
        Array.Find(TranscendenceLevelConfigs, item => item.HeroId == heroId)?.TranscendenceConfigs ?? [];
}

public sealed class TranscendenceCostConfig : BaseConfig
{
    public TranscendenceCostItem[] TranscendenceCosts { get; init; } = [];

    /// <summary>The price of a step; null where there is none.</summary>
    public TranscendenceCost? GetTranscendenceCost(RarityType rarityType, int level) =>
        Array
            .Find(TranscendenceCosts, item => item.RarityType == rarityType)
            ?.TranscendenceCosts.FirstOrDefault(cost => cost.Level == level);
}
