/*
 * Holds the per-season settings of one event: shared limits, bundles, quests, exchange rows by
 * level, star rewards and summon prices. The records only carry data. Each list starts empty, so a
 * season that leaves one out has no rows there rather than null.
 */
namespace Emberhold.Config;

public sealed class EventSoulboundSeasonConfig : EventSeasonConfig<EventSoulboundConfig>;

public sealed record EventSoulboundConfig : EventSeason
{
    /// <summary>
    /// Has no default: System.Text.Json throws on a season that lacks it, instead of running with
    /// limits of 0.
    /// </summary>
    public required EventSoulboundCommonConfig CommonConfig { get; init; }
    public IapConfigItem[] Bundle { get; init; } = [];
    public EventSoulboundExchangeLevelConfig[] ExchangeConfig { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
    public EventSoulboundStarReward[] StarReward { get; init; } = [];
    public EventSoulboundConditionAddStar[] SeasonalConfigs { get; init; } = [];
    public SummonPrice[] SummonPriceConfig { get; init; } = [];
}

public sealed record EventSoulboundCommonConfig(
    int MaxRoundClaimStar,
    int MaxStarPerDay,
    int MaxRoundGachaExclusive,
    int NumberGachaReceiveExclusive
);

public sealed record EventSoulboundExchangeLevelConfig(int Level, ResourceData BonusItem, BaseEventExchangeConfig[] ExchangeArr);

public sealed record EventSoulboundStarReward(int Id, int StarRequired, ResourceData[] Rewards);

public sealed record EventSoulboundConditionAddStar(TargetQuestType TargetQuestType, ResourceDataExtra[] RewardBonus);
