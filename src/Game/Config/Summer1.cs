/*
 * Holds the data of a summer event, with check-in days, bundles, quests and a lucky wheel whose
 * slots pair a Rate with a reward; it has no logic of its own.
 */
namespace Emberhold.Config;

public sealed class EventSummer1SeasonConfig : EventSeasonConfig<EventSummer1Config>;

public sealed record EventSummer1Config : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
    /// <summary>
    /// Required, as is the wheel: a season can't be constructed without them, whereas the lists
    /// above default to empty.
    /// </summary>
    public required EventSummer1CommonConfig CommonConfig { get; init; }
    public required EventSummer1SpinConfigSeason LuckyWheelConfig { get; init; }
}

public sealed record EventSummer1CommonConfig(int MaxSunCoin, ResourceDataExtra RewardConvert);

/// <summary>The lucky wheel: its prices, its slots, and what many turns bring.</summary>
public sealed record EventSummer1SpinConfigSeason(
    ResourceData FeeSpin1,
    ResourceData FeeSpin10,
    ItemSpinConfig[] ItemSpinConfigs,
    AccumulatedSpinConfig[] AccumulatedSpin
);

public sealed record ItemSpinConfig(int SlotId, float Rate, ResourceDataExtra RewardSpin);

public sealed record AccumulatedSpinConfig(int ItemId, int Point, ResourceDataExtra RewardAccumulated);
