using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Town.Farm;

/// <summary>All seeds that the farm sells.</summary>
public static class SeedShop
{
    private const string Source = "berry_farm_shop";

    public static Scroll Of() => new() { Market.Shelf(Tables.GetData<BerryFarmBuildingConfig>().ShopConfig.Select(Offer)) };

    private static Good Offer(BerryShopConfig row)
    {
        int most = Math.Max(1, Player.CurrencyRoamingData.GetMoney(row.Price.MoneyType) / Math.Max(1, row.Price.ResourceNumber));
        return new(row.Item, row.Price, most, 0, () => PopupUtils.ShowPopupBuyResourceMultiple(row.Item, row.Price, Source, most))
        {
            Discount = row.Discount,
        };
    }
}
