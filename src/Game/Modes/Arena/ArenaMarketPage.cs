/*
 * Lays out the arena's market tab: the keeper's stall with the day's remaining time and the
 * refresh button, above a scrolling shelf of today's goods. The button and each good receive the
 * same changed callback.
 */
using Emberhold.Shared;

namespace Emberhold.Modes.Arena;

/// <summary>The market's tab in the window of the ring.</summary>
internal static class ArenaMarketPage
{
    public static Widget Build(Action changed) =>
        new Column(gap: 20)
        {
            Market.Stall(
                Scenery.Of("ring").Size(height: 560).At(Place.Bottom, 0, 200),
                "keeper-tavern",
                TimeManager.GetEndTimeOfDaySecondsRemain(),
                corner: Market.Refresh(ArenaMarket.PriceOfChange, ArenaMarket.FreeChanges, ArenaMarket.Change, changed)
            ),
            new Scroll { Market.Shelf(ArenaMarket.Goods().Select(trade => Good.One(trade, 0, changed))) },
        }.Grow();
}
