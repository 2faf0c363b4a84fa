/*
 * Builds the list of cells for one tab of the bag, read afresh from the player's records at each
 * call. Of picks the sections and their order, and each section wraps its own kind of record in an
 * InventoryData, which works out the sale price. Nothing is kept here, so a caller that holds a
 * list has to ask again after the records change.
 */
using Emberhold.Gear;
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>What lies in the bag, in the order of its tabs: all, gear, shards, items.</summary>
public static class BagContents
{
    /// <summary>
    /// Any number but 1, 2 and 3 gives the whole bag, so tab 0 needs no case of its own. Spreading
    /// into a new list runs the lazy queries at once.
    /// </summary>
    public static List<InventoryData> Of(int tab) =>
        [
            .. (
                tab switch
                {
                    1 => Gear(),
                    2 => Shards(),
                    3 => [.. Money(), .. Boxes(), .. Berries()],
                    _ => (IEnumerable<InventoryData>)[.. Money(), .. Boxes(), .. Shards(), .. Gear(), .. Berries()],
                }
            ),
        ];

    /// <summary>Runes, keepsakes and gear that nobody wears, the rarest first.</summary>
    private static IEnumerable<InventoryData> Gear() =>
        from types in (EquipmentType[][])
            [
                [EquipmentType.Rune],
                [EquipmentType.Soulbound],
                [EquipmentType.Weapon, EquipmentType.Necklace, EquipmentType.Ring, EquipmentType.Robe],
            ]
        from gear in types
            .SelectMany(Player.InventoryUserData.GetGearItemByType)
            .Where(gear => gear.IsItemFree())
            .OrderByDescending(gear => gear.RarityType)
            .ThenByDescending(gear => gear.CpGear)
        select new InventoryData(GearLooks.AsItem(gear), gear.IsLock);

    /// <summary>
    /// Records that were spent down to 0 stay in ShardItems, so they are left out here.
    /// </summary>
    private static IEnumerable<InventoryData> Shards() =>
        Player
            .InventoryUserData.ShardItems.Where(shard => shard.ShardQuantity > 0)
            .OrderByDescending(shard => shard.ShardId)
            .Select(shard => Entry(new(shard.ShardType, shard.ShardId, shard.ShardQuantity)));

    /// <summary>
    /// Distinct matters where two names of the enum share one value: GetValues returns that value
    /// twice, and the currency would get two cells.
    /// </summary>
    private static IEnumerable<InventoryData> Money() =>
        from money in Enum.GetValues<MoneyType>().Distinct().Order()
        let held = Player.CurrencyRoamingData.GetMoney(money)
        where held > 0
        select Entry(new(money, held));

    private static IEnumerable<InventoryData> Boxes() =>
        Player
            .InventoryUserData.SelectItems.Where(box => box.Quantity > 0)
            .Select(box => Entry(new(ResourceType.ItemSelect, (int)box.SelectItemType, box.Quantity)));

    private static IEnumerable<InventoryData> Berries() =>
        Player
            .BerryUserData.GetListBerry()
            .Select(berry => Entry(new(ResourceType.Berry, (int)berry.BerryType, berry.BerryNumber, (int)berry.BerryRarity)));

    private static InventoryData Entry(ResourceDataExtra item) => new(item);
}
