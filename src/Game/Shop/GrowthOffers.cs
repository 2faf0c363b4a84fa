using Emberhold.Config;

namespace Emberhold.Shop;

/// <summary>Opens the offers that come with a new hero, eidolon or soulbound item. What has no row in the shop's table has no offer.</summary>
public static class GrowthOffers
{
    private static IapDataConfig Table => Tables.GetData<IapDataConfig>();

    public static void OpenForHero(int heroId) => Open(Table.DictHeroGrowth, heroId, Player.ShopUserData.AddHeroGrowthBundleData);

    /// <summary>A hero who has come far is offered what was made for it.</summary>
    public static void OpenSoulboundsOf(int heroId)
    {
        foreach (int id in SoulboundsOf(heroId))
            OpenForSoulbound(id);
    }

    public static void OpenForEidolon(int eidolonId) =>
        Open(Table.DictEidolonGrowth, eidolonId, Player.ShopUserData.AddEidolonGrowthBundleData);

    public static void OpenForSoulbound(int soulboundId) =>
        Open(Table.DictSoulboundGrowth, soulboundId, Player.ShopUserData.AddSoulboundGrowthBundleData);

    private static IEnumerable<int> SoulboundsOf(int heroId) =>
        Tables
            .GetData<EquipmentBaseStatConfig>()
            .ItemEquipments.Where(item => item.Key.EquipmentType == EquipmentType.Soulbound && item.VictimActiveEffect == heroId)
            .Select(item => item.Key.Id);

    private static void Open(IReadOnlyDictionary<int, IapConfigItem>? rows, int id, Action<int, int, long> add)
    {
        if (rows != null && rows.TryGetValue(id, out var row))
            add(id, row.Limit, TimeManager.NowInSeconds + row.Time);
    }
}
