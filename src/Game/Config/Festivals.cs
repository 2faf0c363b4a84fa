/*
 * Holds the seasonal settings of three festivals. Golden Fall and Spring add nothing to
 * FestivalConfig and differ only by type, which keeps their tables apart; Halloween declares its
 * own, shorter set of lists.
 */
namespace Emberhold.Config;

/// <summary>Two weeks of check-in, quests, a shop and packages.</summary>
public abstract record FestivalConfig : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    /// <summary>
    /// Unlike the lists, this is null when a season leaves it out, so readers must check it.
    /// </summary>
    public BaseEventDailyRewardSeasonConfig? DailyReward { get; init; }
    public BaseEventExchangeConfig[] ExchangeConfig { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
}

public sealed class EventGoldenFallSeasonConfig : EventSeasonConfig<EventGoldenFallConfig>;

public sealed record EventGoldenFallConfig : FestivalConfig;

public sealed class EventSpringSeasonConfig : EventSeasonConfig<EventSpringConfig>;

public sealed record EventSpringConfig : FestivalConfig;

public sealed class EventHalloweenSeasonConfig : EventSeasonConfig<EventHalloweenConfig>;

/// <summary>
/// Derives from EventSeason directly, so code that takes a FestivalConfig can't take it, and its
/// lists are named Exchange and Quest.
/// </summary>
public sealed record EventHalloweenConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public BaseEventExchangeConfig[] Exchange { get; init; } = [];
    public QuestItemData[] Quest { get; init; } = [];
}
