using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Small things that the shop gives each day, most of them for an ad.</summary>
public static class AdsPacks
{
    private static ShopUserData Record => Player.ShopUserData;

    public static ExchangeConfigItem[] All => Tables.GetData<ShopExchangeConfig>().AdsPackages;

    /// <summary>How often it can still be had today.</summary>
    public static int Left(ExchangeConfigItem pack) => Math.Max(0, pack.LimitDaily - Record.GetNumberAdsPackWatched(pack.ItemId));

    /// <summary>What it holds this time.</summary>
    public static ExchangeItemLevel Next(ExchangeConfigItem pack) =>
        pack.ExchangeItemLevels[Math.Min(Record.GetNumberAdsPackWatched(pack.ItemId), pack.ExchangeItemLevels.Length - 1)];

    /// <summary>Gives it and counts. An ad was seen before, and takes a while: it may be gone by now.</summary>
    public static List<ResourceDataExtra> Take(ExchangeConfigItem pack)
    {
        if (Left(pack) < 1)
            return [];
        var step = Next(pack);
        Record.UpdateAdsPackData(pack.ItemId);
        var given = RewardUtils.AddRewards(step.Rewards, "ads_pack");
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
