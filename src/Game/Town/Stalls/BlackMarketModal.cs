/*
 * Lays out the black market window as two pages, the day's goods and the soul shop; MarketPages
 * builds both and gets Refresh to redraw them after a purchase.
 */
using Emberhold.Shared;

namespace Emberhold.Town.Stalls;

[View(ScreenIds.black_market_modal)]
public sealed class BlackMarketModal() : BuildingModal(TypeBuilding.BlackMarket)
{
    /// <summary>
    /// BlackMarket.Place leads here by the key "button/tab_market", so change it in both.
    /// </summary>
    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_market",
                "market-tent",
                () => MarketPages.Stalls(Refresh),
                FeatureType.BlackMarket,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.Gem]
            ),
            new(
                "button/tab_spark_shop",
                "spark",
                () => MarketPages.SoulShop(Refresh),
                FeatureType.SoulShop,
                IsTall: true,
                Money: [MoneyType.NormalSoul, MoneyType.PremiumSoul],
                Info: "popup/soul_shop_info"
            ),
        ];
}
