using Emberhold.Config;

namespace Emberhold.Shop;

/// <summary>Small things that the shop gives each day, most of them for an ad.</summary>
public static class AdsPacks
{
    private static ShopUserData Record => Player.ShopUserData;

    public static ExchangeConfigItem[] All => Tables.GetData<ShopExchangeConfig>().AdsPackages;

    /// <summary>How often it can still be had today.</summary>
    public static int Left(ExchangeConfigItem pack) => Math.Max(0, pack.LimitDaily - Record.GetNumberAdsPackWatched(pack.ItemId));

    /// <summary>What it holds this time.</summary>
    public static Trade Next(ExchangeConfigItem pack)
    {
        var step = pack.ExchangeItemLevels[
            Math.Min(Record.GetNumberAdsPackWatched(pack.ItemId), pack.ExchangeItemLevels.Length - 1)
        ];
        return new(step.Rewards[0], step.PriceType == PriceType.Free ? new ResourceDataExtra(MoneyType.Gem, 0) : null, "ads_pack")
        {
            Ads = AdsPlacementType.AdPack,
            Left = () => Left(pack),
            Count = _ => Record.UpdateAdsPackData(pack.ItemId),
            Bonus = step.Rewards[1..],
        };
    }
}
