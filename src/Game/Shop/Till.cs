using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Where the player pays: asks for what is still to be chosen, waits for an ad or the checkout, and shows what came.</summary>
public static class Till
{
    /// <summary>Being paid just now: a second tap must not pay again.</summary>
    private static readonly HashSet<string> Paying = [];

    /// <summary>Answers whether it was bought.</summary>
    public static async Task<bool> Buy(IapConfigItem offer, AdsPlacementType ads = AdsPlacementType.None)
    {
        string key = Purchases.KeyOf(offer);
        if (Purchases.WhyNot(offer) is { } closed)
        {
            PopupUtils.Explain(closed);
            return false;
        }
        if (Array.Find(offer.Rewards, reward => ItemUses.Chosen(reward) == null) is { } open)
        {
            PopupUtils.ShowItemDetailCommon(open).Forget();
            return false;
        }
        if (!Paying.Add(key))
            return false;
        try
        {
            if (!await Pay(offer, ads))
                return false;
        }
        finally
        {
            Paying.Remove(key);
        }
        // An ad takes a while: the last one may be gone by then.
        Refusal? why = null;
        var given = offer.PriceType == PriceType.Iap ? Purchases.Give(offer) : Purchases.Buy(offer, out why);
        PopupUtils.Explain(why);
        PopupUtils.ShowPopupReward(given ?? []);
        return given != null;
    }

    /// <summary>So many of what a market sells. Nobody listens for nothing, and what an ad is heard for may be gone by its end.</summary>
    /// <param name="bought">After they were paid and given.</param>
    public static async Task Buy(Trade trade, int number, Action? bought = null)
    {
        if (trade.Price == null && trade.WhyNot == null && !await AdsManager.ShowRewardAds(trade.Ads))
            return;
        if (trade.Buy(number, out var why) is not { } given)
        {
            PopupUtils.Explain(why);
            return;
        }
        bought?.Invoke();
        PopupUtils.ShowPopupReward(given);
    }

    private static async Task<bool> Pay(IapConfigItem offer, AdsPlacementType ads) =>
        offer.PriceType switch
        {
            PriceType.WatchAds => await AdsManager.ShowRewardAds(ads),
            PriceType.Iap => await PayMoney(offer),
            _ => true,
        };

    private static async Task<bool> PayMoney(IapConfigItem offer)
    {
        var receipt = await Purchases.Checkout.Pay(offer);
        if (receipt == null)
            GameAnalytics.SendIAPFailed(Purchases.KeyOf(offer));
        else if (receipt.Transaction != "")
            GameAnalytics.SendIAPReceipt(Purchases.KeyOf(offer), offer.Price, receipt.Transaction);
        return receipt != null;
    }
}
