/*
 * Binds the generic season table to birthday seasons, each adding offers, check-in days and
 * level-bound exchanges to the common season data.
 */
namespace Emberhold.Config;

public sealed class EventBirthDaySeasonConfig : EventSeasonConfig<EventBirthDayConfig>;

public sealed record EventBirthDayConfig : EventSeason
{
    /// <summary>
    /// Like the two lists below, stays empty rather than null when left unset.
    /// </summary>
    public IapConfigItem[] LimitedOffer { get; init; } = [];
    public BirthDayExchangeConfig[] AccountLevelExchange { get; init; } = [];
    public CheckinDayConfig[] Checkin { get; init; } = [];
}

/// <summary>For a player's level: a gift, an exchange and an offer.</summary>
public sealed record BirthDayExchangeConfig(
    int LevelRequired,
    ResourceDataExtra FreeItem,
    ResourceDataExtra ExchangeItem,
    ResourceDataExtra ExchangePrice,
    IapConfigItem Iap
);
