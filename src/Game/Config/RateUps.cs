namespace Emberhold.Config;

/// <summary>The free package of one step of the event.</summary>
public sealed record RateUpFreePackageConfig(int StepId, ResourceDataExtra[] Resource);

/// <summary>An event that features one hero or one pair of eidolons in the tavern. Each has a table of its own.</summary>
public abstract class EventRateUpConfig : BaseConfig
{
    public RateUpFreePackageConfig[] FreePackages { get; init; } = [];
    public IapConfigItem[] PairPackages { get; init; } = [];
    public PityConfig[] PityConfigs { get; init; } = [];

    /// <summary>What may come while the guest is here, at a level of the building.</summary>
    public abstract BaseTavernConfig At(int level);

    /// <summary>The pairs that can be featured.</summary>
    public static IReadOnlyList<int> Pairs { get; } = [990108, 990206, 990307, 990405, 990910, 991112, 991314];
}

public sealed class EventRateUpHeroConfig : EventRateUpConfig
{
    /// <summary>What the tavern gives during the event, by its level.</summary>
    public TavernHeroLevelConfigItem[] RateUpConfig { get; init; } = [];

    public override BaseTavernConfig At(int level) => RateUpConfig.At(level);
}

public sealed class EventRateUpEidolonConfig : EventRateUpConfig
{
    public TavernEidolonLevelConfigItem[] RateUpConfig { get; init; } = [];

    public override BaseTavernConfig At(int level) => RateUpConfig.At(level);
}
