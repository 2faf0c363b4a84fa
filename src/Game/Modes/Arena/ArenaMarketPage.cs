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
                corner: Market.Refresh(ArenaMarket.PriceOfChange, ArenaMarket.FreeChanges, () =>
                {
                    if (ArenaMarket.Change() is { } why)
                        PopupUtils.Explain(why);
                    else
                        changed();
                })
            ),
            new Scroll
            {
                Market.Shelf(
                    ArenaMarket
                        .Goods()
                        .Select(good => new Good(
                            good.Row.ExchangeItem,
                            good.Row.ExchangePrice,
                            ArenaMarket.IsLeft(good.Place) ? 1 : 0,
                            0,
                            () => Buy(good.Place, changed)
                        ))
                ),
            },
        }.Grow();

    private static void Buy(int place, Action changed)
    {
        if (ArenaMarket.Buy(place, out var why) is not { } given)
        {
            PopupUtils.Explain(why);
            return;
        }
        changed();
        PopupUtils.ShowPopupReward(given);
    }
}
