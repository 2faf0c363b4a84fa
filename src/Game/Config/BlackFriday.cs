namespace Emberhold.Config;

public sealed class EventBlackFridaySeasonConfig : EventSeasonConfig<EventBlackFridayConfig>;

public sealed record EventBlackFridayConfig : EventSeason
{
    public IapConfigItem[] Limited { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] Skin { get; init; } = [];
    public BlackFridayCheckinConfig[] Checkin { get; init; } = [];
    public required BlackFridayGachaConfig Gacha { get; init; }
    public QuestItemData[] Quest { get; init; } = [];
}

/// <summary>A day with two gifts, the second for those who took the pass.</summary>
public sealed record BlackFridayCheckinConfig(int Day, ResourceDataExtra RewardFree, ResourceDataExtra RewardPre);

/// <summary>Summons for which the player names the heroes that the best results may be.</summary>
public sealed record BlackFridayGachaConfig : BaseTavernConfig
{
    public int NumberSelect { get; init; }

    /// <summary>How often a best result is one of the named heroes, in percent.</summary>
    public float RateSelect { get; init; }

    /// <summary>The summon that is a best result at the latest.</summary>
    public int GuaranteeNumber { get; init; }

    /// <summary>Best results in one go; what comes beyond is drawn again.</summary>
    public int UrSingleCap { get; init; }
    public int OverrideNumber { get; init; }

    /// <summary>So many best results bring the other weights.</summary>
    public int OverrideUr { get; init; }

    /// <summary>From the lowest to the best.</summary>
    public BlackFridayRateConfig[] RateConfig { get; init; } = [];

    public override float[] GetListPossibility() => GetListPossibility(false);

    public float[] GetListPossibility(bool isOverride) => [.. RateConfig.Select(row => isOverride ? row.OverrideRate : row.Rate)];
}

/// <param name="OverrideRate">The weight for players who have had their share of luck.</param>
public sealed record BlackFridayRateConfig(int Rarity, int Number, float Rate, float OverrideRate);
