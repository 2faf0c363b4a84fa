using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Sells whatever is offered, in the shop, in town and by events, whatever the price is paid in.</summary>
public static class Purchases
{
    private const string Source = "shop";

    private static readonly Lazy<Dictionary<StoreBundleType, Sale>> Known = new(() =>
        Registry.MakeAll<ISales>().SelectMany(some => some.Sales).ToDictionary(sale => sale.Type)
    );

    public static ICheckout Checkout { get; set; } = new GiftCheckout();

    /// <summary>How often it can still be had; offers without a limit always.</summary>
    public static int Left(IapConfigItem offer) =>
        Known.Value.TryGetValue(offer.BundleType, out var sale)
            ? Math.Max(0, sale.Allowed(offer) - sale.Bought(offer))
            : Math.Max(0, LimitOf(offer) - BoughtForGood(offer));

    /// <summary>What has to happen before it is sold; null where nothing stands in the way, or it is sold out.</summary>
    public static string? WhatIsMissing(IapConfigItem offer) =>
        Left(offer) < 1 ? null : Known.Value.GetValueOrDefault(offer.BundleType)?.Missing(offer);

    /// <summary>Why nobody gets it now, whatever they pay; null while it is for sale.</summary>
    public static Refusal? WhyNot(IapConfigItem offer) => Left(offer) < 1 ? "common/sold_out" : WhatIsMissing(offer);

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

    /// <summary>
    /// Pays in the game's own money, counts and gives it. Null, and nothing happened, where that
    /// can't be. Ads and the checkout are the player's business and come before: <see cref="Till"/>.
    /// </summary>
    public static List<ResourceDataExtra>? Buy(IapConfigItem offer, out Refusal? why)
    {
        why = WhyNot(offer)
            ?? (
                !IsChosen(offer) ? "toast_message/please_select_item"
                : PriceOf(offer) is { } price ? Refusal.IfShort(price)
                : null
            );
        return why == null ? Give(offer) : null;
    }

    /// <summary>What was paid for is given in any case.</summary>
    internal static List<ResourceDataExtra> Give(IapConfigItem offer)
    {
        if (PriceOf(offer) is { } price)
            RewardUtils.SpentData(price, Source);
        string key = KeyOf(offer);
        if (Known.Value.TryGetValue(offer.BundleType, out var sale))
            sale.Count(offer);
        if (sale == null || offer.PriceType == PriceType.Iap)
            Player.ShopUserData.AddItemPurchase(key);
        var given = RewardUtils.AddRewards(offer.Rewards.Select(ItemUses.Chosen).OfType<ResourceDataExtra>(), Source);
        if (offer.PriceType == PriceType.Iap)
            Report(offer, key);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>Costs nothing, not even an ad, and is there for the taking.</summary>
    public static bool IsPresent(IapConfigItem offer) =>
        WhyNot(offer) == null
        && (offer.PriceType == PriceType.Free || offer.PriceType == PriceType.Iap && Checkout.PriceOf(offer) == null);

    /// <summary>Calls for the player: a present, or one for an ad.</summary>
    public static bool Waits(IapConfigItem offer) =>
        IsPresent(offer) || offer.PriceType == PriceType.WatchAds && WhyNot(offer) == null;

    /// <summary>Gives all presents among some offers in one go. Where there is something to choose, they wait.</summary>
    public static List<ResourceDataExtra> TakePresents(IEnumerable<IapConfigItem> offers) =>
        [.. offers.Where(offer => IsPresent(offer) && IsChosen(offer)).ToList().SelectMany(Give)];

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

    internal static string KeyOf(IapConfigItem offer) =>
        offer.ProductId != "" ? offer.ProductId : $"{offer.BundleType}.{offer.ItemId}";
}
