/*
 * Builds the widgets of the two black market pages from what BlackMarket offers. Each row becomes
 * a Trade, then a Good, and the goods go onto a shelf or, for heroes, into a grid. The callback
 * named changed is handed down to whatever can alter the offer, so the page is built anew from the
 * record.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Town.Stalls;

/// <summary>The two counters of the black market.</summary>
public static class MarketPages
{
    public static Column Stalls(Action changed) =>
        new Column(gap: 20)
        {
            Market.Head(
                TimeManager.GetEndTimeOfDaySecondsRemain(),
                Market.Refresh(BlackMarket.PriceOfChange, BlackMarket.FreeChanges, BlackMarket.Change, changed)
            ),
            new Scroll { Market.Shelf(BlackMarket.Goods().Select(good => Offer(good.Row, good.Trade, changed))) }.Grow(),
        }.Grow();

    /// <summary>The heroes of the week stand on a stage of their own.</summary>
    public static Column SoulShop(Action changed)
    {
        // ToLookup runs the lazy SoulShop at once. That may invite new heroes and move the end
        // time, so it has to come before SecondsToNewSouls is read below; otherwise the countdown
        // would show the old week.
        var goods = BlackMarket
            .SoulShop()
            .Select(row => Good.Of(BlackMarket.Sparks(row.Row, row.Item), row.Row.Limit, changed))
            .ToLookup(good => BlackMarket.IsHero(good.Item));
        // A lookup answers a missing key with an empty sequence, so a week without hero shards
        // just leaves the grid empty.
        return new Column(gap: 20)
        {
            new Countdown(BlackMarket.SecondsToNewSouls, "common/refresh_in", changed),
            new Scroll(gap: 16)
            {
                new Space().Size(height: 8),
                new Grid(3, gap: 18) { goods[true].Select(Guest) },
                Market.Shelf(goods[false]),
            }.Grow(),
        }.Grow();
    }

    /// <summary>
    /// Changes only the copy that is shown: BlackMarket.Stock still draws and sorts by the rarity
    /// in the row.
    /// </summary>
    private static Good Offer(BlackMarketItemConfig row, Trade trade, Action changed) =>
        Good.One(trade, 0, changed) with
        {
            // The present is one of the better goods, but the first player to see it shall take it, not save for it.
            Rarity = row.PriceType == PriceType.Free ? RarityType.Rare : row.Rarity,
            Discount = row.DiscountText,
        };

    private static Column Guest(Good shards)
    {
        // For hero shards ResourceId is the hero's own id, put there by BlackMarket.SoulShop.
        int hero = shards.Item.ResourceId;
        return new Column(gap: 10, centred: true)
        {
            new UnitCard(
                $"{hero}",
                role: Items.ShardOf(hero),
                foot: $"{LocalizeUtils.GetNameHero(hero)} x{shards.Item.ResourceNumber}"
            )
                .Size(290, 390)
                .Click(() => PopupUtils.ShowItemDetailCommon(shards.Item)),
            new Label(
                LocalizeUtils.GetLimit($"{shards.Left}/{shards.Most}"),
                Style.Count,
                shards.Left > 0 ? Tint.Quiet : Tint.Bad
            ),
            Market.Price(shards).Size(260, 76).Named($"sparks {hero}"),
        };
    }
}
