using Emberhold.Config;
using Emberhold.Core;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Opens the offers that come with a new hero, eidolon or soulbound item. What has no row in the shop's table has no offer.</summary>
public static class GrowthOffers
{
    private static ShopUserData Shop => BaseUserData.Instance.ShopUserData;

    /// <summary>The hero's own offer, and those of the soulbound items made for it.</summary>
    public static async Task OpenForHero(int heroId)
    {
        if (await DataManager.ConfigData.GetShopConfig() is not { } table) return;
        Open(table.DictHeroGrowth, heroId, Shop.AddHeroGrowthBundleData);
        foreach (var row in await DataManager.ConfigData.GetAllSoulboundItem())
            if (row.VictimActiveEffect == heroId && !Shop.CheckHasHeroBundleGrowth(row.Key.Id)) Open(table.DictHeroGrowth, row.Key.Id, Shop.AddHeroGrowthBundleData);
    }

    public static async Task OpenForEidolon(int eidolonId) => Open((await DataManager.ConfigData.GetShopConfig())?.DictEidolonGrowth, eidolonId, Shop.AddEidolonGrowthBundleData);

    public static async Task OpenForSoulbound(int soulboundId) => Open((await DataManager.ConfigData.GetShopConfig())?.DictSoulboundGrowth, soulboundId, Shop.AddSoulboundGrowthBundleData);

    private static void Open(IReadOnlyDictionary<int, IapConfigItem>? rows, int id, Action<int, int, long> add)
    {
        if (rows != null && rows.TryGetValue(id, out var row)) add(id, row.Limit, TimeManager.NowInSeconds + row.Time);
    }
}
