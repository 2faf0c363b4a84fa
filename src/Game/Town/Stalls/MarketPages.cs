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
                Market.Refresh(BlackMarket.PriceOfChange, BlackMarket.FreeChanges, () =>
                {
                    if (BlackMarket.Change() is { } why)
                        PopupUtils.Explain(why);
                    else
                        changed();
                })
            ),
            new Scroll { Market.Shelf(BlackMarket.Goods().Select(Offer)) }.Grow(),
        }.Grow();

    /// <summary>The heroes of the week stand on a stage of their own.</summary>
    public static Column SoulShop(Action changed)
    {
        var goods = BlackMarket
            .SoulShop()
            .Select(row => Good.Of(BlackMarket.Sparks(row.Row, row.Item), row.Row.Limit, changed))
            .ToLookup(good => BlackMarket.IsHero(good.Item));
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

    private static Good Offer(Ware ware)
    {
        var (row, price) = (ware.Row, ware.Price);
        return new(row.ExchangeItem, price, BlackMarket.IsLeft(ware) ? 1 : 0, 1, () =>
            PopupUtils.AskForGems(price, [row.ExchangeItem], () => Buy(ware).Forget())
        )
        {
            // The present is one of the better goods, but the first player to see it shall take it, not save for it.
            Rarity = row.PriceType == PriceType.Free ? RarityType.Rare : row.Rarity,
            Discount = row.DiscountText,
        };
    }

    private static async Task Buy(Ware ware)
    {
        if (
            ware.Price == null
            && BlackMarket.IsLeft(ware)
            && !await AdsManager.ShowRewardAds(AdsPlacementType.BlackMarketExchangeItem)
        )
            return;
        if (BlackMarket.Buy(ware, out var why) is { } given)
            PopupUtils.ShowPopupReward(given);
        else
            PopupUtils.Explain(why);
    }

    private static Column Guest(Good shards)
    {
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
            (shards.Left > 0 ? Offers.Pay(shards.Price!) : new Button("common/sold_out", small: true))
                .Size(260, 76)
                .Named($"sparks {hero}")
                .Disabled(shards.Left < 1)
                .Refused(() => PopupUtils.ShowToastMessage("common/sold_out"))
                .Click(shards.Buy),
        };
    }
}
