/*
 * Turns each row of the farm's ShopConfig into a Good on one shelf, bought under a common source
 * and with the discount of its row.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Town.Farm;

/// <summary>All seeds that the farm sells.</summary>
public static class SeedShop
{
    private const string Source = "berry_farm_shop";

    public static Scroll Of() => new() { Market.Shelf(Tables.GetData<BerryFarmBuildingConfig>().ShopConfig.Select(Offer)) };

    private static Good Offer(BerryShopConfig row) =>
        Good.Of(new(row.Item, row.Price, Source) { IsByPurse = true }, 0) with
        {
            Discount = row.Discount,
        };
}
