using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Sells whatever is offered, in the shop, in town and by events, whatever the price is paid in.</summary>
public static class Purchases
{
    private const string Source = "shop";

    /// <summary>Being paid just now: a second tap must not pay again.</summary>
    private static readonly HashSet<string> Paying = [];

    private static readonly Lazy<Dictionary<StoreBundleType, Sale>> Known = new(() =>
        Registry.MakeAll<ISales>().SelectMany(some => some.Sales).ToDictionary(sale => sale.Type)
    );

    public static ICheckout Checkout { get; set; } = new GiftCheckout();

    /// <summary>How often it can still be had; offers without a limit always.</summary>
    public static int Left(IapConfigItem offer) =>
        Known.Value.TryGetValue(offer.BundleType, out var sale)
            ? Math.Max(0, sale.Allowed(offer) - sale.Bought(offer))
            : Math.Max(0, LimitOf(offer) - BoughtForGood(offer));

    /// <summary>What its row allows for a day, a week, a season or for good.</summary>
    public static int LimitOf(IapConfigItem offer) =>
        offer.LimitDaily > 0 ? offer.LimitDaily
        : offer.LimitWeekly > 0 ? offer.LimitWeekly
        : offer.Limit > 0 ? offer.Limit
        : int.MaxValue;

    /// <summary>What it costs in the game's own money; null for presents, ads and what the checkout asks for.</summary>
    public static ResourceDataExtra? PriceOf(IapConfigItem offer)
    {
        if (offer.PriceType != PriceType.Money)
            return null;
        // There the number names the guest.
        bool isGem = offer.Victim < 1 || offer.BundleType == StoreBundleType.RateUpHeroBundle;
        return new(isGem ? MoneyType.Gem : (MoneyType)offer.Victim, (int)offer.Price);
    }

    /// <summary>Nothing in it waits for a choice. That comes before the price.</summary>
    public static bool IsChosen(IapConfigItem offer) => offer.Rewards.All(reward => ItemUses.Chosen(reward) != null);

    /// <summary>Pays, counts, gives and shows it. Answers whether it was bought.</summary>
    public static async Task<bool> Buy(IapConfigItem offer, AdsPlacementType ads = AdsPlacementType.None)
    {
        string key = KeyOf(offer);
        if (Left(offer) < 1)
            return false;
        ResourceDataExtra?[] goods = [.. offer.Rewards.Select(ItemUses.Chosen)];
        if (Array.IndexOf(goods, null) is >= 0 and var open)
        {
            PopupUtils.ShowItemDetailCommon(offer.Rewards[open]).Forget();
            return false;
        }
        if (!Paying.Add(key))
            return false;
        try
        {
            // An ad takes a while: the last one may be gone by then. But what was paid for is given in any case.
            if (!await Pay(offer, ads) || offer.PriceType == PriceType.WatchAds && Left(offer) < 1)
                return false;
        }
        finally
        {
            Paying.Remove(key);
        }
        if (PriceOf(offer) is { } price)
            RewardUtils.SpentData(price, Source);
        PopupUtils.ShowPopupReward(Give(offer, goods!));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return true;
    }

    /// <summary>Costs nothing, not even an ad, and is still there.</summary>
    public static bool IsPresent(IapConfigItem offer) =>
        Left(offer) > 0
        && (offer.PriceType == PriceType.Free || offer.PriceType == PriceType.Iap && Checkout.PriceOf(offer) == null);

    /// <summary>Calls for the player: a present, or one for an ad.</summary>
    public static bool Waits(IapConfigItem offer) => IsPresent(offer) || offer.PriceType == PriceType.WatchAds && Left(offer) > 0;

    /// <summary>Gives all presents among some offers in one go.</summary>
    public static List<ResourceDataExtra> TakePresents(IEnumerable<IapConfigItem> offers) =>
        [.. offers.Where(IsPresent).ToList().SelectMany(offer => Give(offer, offer.Rewards))];

    private static List<ResourceDataExtra> Give(IapConfigItem offer, ResourceDataExtra[] goods)
    {
        string key = KeyOf(offer);
        if (Known.Value.TryGetValue(offer.BundleType, out var sale))
            sale.Count(offer);
        if (sale == null || offer.PriceType == PriceType.Iap)
            Player.ShopUserData.AddItemPurchase(key);
        var given = RewardUtils.AddRewards(goods, Source);
        if (offer.PriceType == PriceType.Iap)
            Report(offer, key);
        return given;
    }

    /// <summary>What comes through the checkout is added up, told, and safe on the server at once.</summary>
    private static void Report(IapConfigItem offer, string key)
    {
        Player.ShopUserData.TotalPurchaseUsd += offer.Price;
        if (Player.ShopUserData.GetTotalPurchasedCount() == 1)
            Player.SettingUserData.RatingUserData.showWhenFirstPurchase = true;
        GameAnalytics.SendIAPRevenue(key, offer.Price, "USD");
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
    }

    internal static int BoughtForGood(IapConfigItem offer) => Player.ShopUserData.BundlePurchased.GetValueOrDefault(KeyOf(offer));

    /// <summary>Whether nothing stands in the way. The game's own money is taken when all else is settled.</summary>
    private static async Task<bool> Pay(IapConfigItem offer, AdsPlacementType ads) =>
        offer.PriceType switch
        {
            PriceType.WatchAds => await AdsManager.ShowRewardAds(ads),
            PriceType.Iap => await PayMoney(offer),
            PriceType.Money => RewardUtils.CheckEnoughResource(PriceOf(offer)!),
            _ => true,
        };

    private static async Task<bool> PayMoney(IapConfigItem offer)
    {
        var receipt = await Checkout.Pay(offer);
        if (receipt == null)
            GameAnalytics.SendIAPFailed(KeyOf(offer));
        else if (receipt.Transaction != "")
            GameAnalytics.SendIAPReceipt(KeyOf(offer), offer.Price, receipt.Transaction);
        return receipt != null;
    }

    internal static string KeyOf(IapConfigItem offer) =>
        offer.ProductId != "" ? offer.ProductId : $"{offer.BundleType}.{offer.ItemId}";
}
