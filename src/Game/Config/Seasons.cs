namespace Emberhold.Config;

/// <summary>An offer of an event's shop.</summary>
public sealed record BaseEventExchangeConfig(int Id, ResourceDataExtra ExchangeItem, ResourceDataExtra Price, int Limit);

/// <summary>Given once a day to whoever holds less of it than the limit.</summary>
public sealed record BaseEventDailyRewardSeasonConfig(ResourceDataExtra[] Exchange, int StaminaLimit);

/// <summary>All that an event offers in one of its runs.</summary>
public abstract record EventSeason
{
    public int SeasonId { get; init; }
}

/// <summary>An event that comes back: its seasons in order. The schedule says which one runs.</summary>
public abstract class EventSeasonConfig<T> : BaseConfig
    where T : EventSeason
{
    public T[] Seasons { get; init; } = [];

    /// <summary>A season that the table doesn't know (yet) looks like the first.</summary>
    public T GetSeasonConfig(int seasonId) => Seasons[seasonId >= 0 && seasonId < Seasons.Length ? seasonId : 0];
}

public sealed class EventHeroSeasonConfig : EventSeasonConfig<EventHeroConfig>;

public sealed class EventSkinBundleConfig : EventSeasonConfig<BundleSeasonConfig>;

public sealed record BundleSeasonConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
}

public sealed record EventHeroConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
    public QuestItemData[] Quest { get; init; } = [];
}

/// <summary>What is left of an event's money when the event is over, in gems for each.</summary>
public sealed class EventRestConfig : BaseConfig
{
    public Dictionary<MoneyType, float> Gems { get; init; } = [];
}
