using Emberhold.Shop;
using Emberhold.Ui;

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
                    if (BlackMarket.Change())
                        changed();
                })
            ),
            new Scroll { Market.Shelf(BlackMarket.Goods()) }.Grow(),
        }.Grow();

    /// <summary>The heroes of the week stand on a stage of their own.</summary>
    public static Column SoulShop(Action changed)
    {
        var (heroes, others) = BlackMarket.SoulShop(changed);
        return new Column(gap: 20)
        {
            new Countdown(BlackMarket.SecondsToNewSouls, "common/refresh_in", changed),
            new Scroll(gap: 16)
            {
                new Space().Size(height: 8),
                new Grid(3, gap: 18) { heroes.Select(row => Guest(row.Hero, row.Shards)) },
                Market.Shelf(others),
            }.Grow(),
        }.Grow();
    }

    private static Column Guest(int hero, Good shards) =>
        new Column(gap: 10, centred: true)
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
