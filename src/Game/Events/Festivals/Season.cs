/*
 * Turns season tables of different shapes into one record of check-in days, quests, shelves and
 * offers, so that pages needn't know which table they came from. Season.Of picks an arm by the
 * table's runtime type. Lists that a table lacks become empty arrays, and Limited is null where
 * there is no such offer.
 */
using Emberhold.Config;

namespace Emberhold.Events.Festivals;

/// <summary>What a season brings. Each table has names of its own for it.</summary>
public sealed record Season(
    CheckinDayConfig[] Days,
    QuestItemDataDay[] Quests,
    BaseEventExchangeLevelConfig[] Shelves,
    IapConfigItem[] Packages,
    IapConfigItem[] Skins,
    IapConfigItem? Limited = null
)
{
    /// <summary>
    /// Stands for null and for tables without an arm of their own. Its arrays are empty, so callers
    /// can count or loop without a null check.
    /// </summary>
    public static readonly Season None = new([], [], [], [], []);

    /// <summary>
    /// A new kind of table needs an arm here, or it silently comes out as None.
    /// </summary>
    public static Season Of(EventSeason? season) =>
        season switch
        {
            FestivalConfig fair => new(
                fair.Checkin,
                Always(fair.QuestArr),
                One(fair.ExchangeConfig),
                fair.Bundle,
                fair.SkinBundle
            ),
            EventHalloweenConfig night => new([], Always(night.Quest), One(night.Exchange), night.Bundle, night.SkinBundle),
            RiftEventConfig rift => new(
                [],
                rift.QuestDayArr,
                rift.ExchangeConfig,
                rift.Bundle,
                rift.SkinBundle,
                rift.LimitedBundle.FirstOrDefault()
            ),
            EventSummer1Config sun => new(sun.Checkin, Always(sun.QuestArr), [], sun.Bundle, sun.SkinBundle),
            EventSummer2Config sea => new(sea.Checkin, Always(sea.QuestArr), One(sea.ExchangeArr), sea.Bundle, sea.SkinBundle),
            EventMidAutumnFestivalConfig midAutumn => new(
                midAutumn.Checkin,
                Always(midAutumn.Quests),
                One(midAutumn.Exchanges),
                midAutumn.Bundles,
                midAutumn.SkinBundles
            ),
            EventBlackFridayConfig sale => new(
                [.. sale.Checkin.Select(day => new CheckinDayConfig(day.Day, [day.RewardFree, day.RewardPre]))],
                Always(sale.Quest),
                [],
                sale.Bundle,
                sale.Skin,
                sale.Limited.FirstOrDefault()
            ),
            EventBirthDayConfig day => new(day.Checkin, [], [], day.LimitedOffer, []),
            EventSoulboundConfig soulbound => new([], Always(soulbound.QuestArr), [], soulbound.Bundle, []),
            EventHeroConfig light => new([], Always(light.Quest), [], light.Bundle, []),
            BundleSeasonConfig skins => new([], [], [], [], skins.Bundle),
            _ => None,
        };

    /// <summary>
    /// Quests without days all go under day 1, to fit the shape of those that have days.
    /// </summary>
    private static QuestItemDataDay[] Always(QuestItemData[] quests) => [new(1, quests)];

    private static BaseEventExchangeLevelConfig[] One(BaseEventExchangeConfig[] goods) => [new(0, 0, goods)];
}
