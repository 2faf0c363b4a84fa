using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Where offers with a price in money are paid.</summary>
public interface ICheckout
{
    /// <summary>Whether it was paid.</summary>
    Task<bool> Pay(IapConfigItem offer);
}

/// <summary>Nothing costs money here: an offer is a present.</summary>
public sealed class GiftCheckout : ICheckout
{
    public Task<bool> Pay(IapConfigItem offer) => Task.FromResult(true);
}

/// <summary>Who shows clips for a reward.</summary>
public interface IAds
{
    /// <summary>Whether it was seen to its end.</summary>
    Task<bool> Show();
}

/// <summary>A short word from the townsfolk in the place of a clip.</summary>
public sealed class TownAds : IAds
{
    public async Task<bool> Show()
    {
        View? shown = null;
        await Navigator.Main.LoadModalAsync(new ModalOptions(ScreenIds.ads_modal, ClosesOutside: false, Loaded: view => shown = view));
        if (shown is not AdsModal clip) return false;
        await Wait.Until(() => clip.Lifetime.IsOver);
        return clip.WasSeen;
    }
}

/// <summary>Clips that bring something, so many a day for each place.</summary>
public static class AdsManager
{
    public static IAds Service { get; set; } = new TownAds();

    /// <summary>Shows one and tells whether it was seen. Where today's are used up it says so.</summary>
    public static async Task<bool> ShowRewardAds(AdsPlacementType place)
    {
        var record = BaseUserData.Instance.AdsUserData;
        if (!record.CanWatchAds(place))
        {
            PopupUtils.ShowToastMessage("toast_message/no_ads");
            return false;
        }
        if (!await Service.Show()) return false;
        record.CountAdsInDay(place);
        record.AdsCountInDay++;
        return true;
    }
}

/// <summary>Somebody from town has something to say. It takes a moment.</summary>
[View(ScreenIds.ads_modal)]
public sealed class AdsModal : View
{
    private const int Seconds = 3;

    private static readonly (string Who, string Text)[] Words = [("keeper-bakery", "shop/clip_0"), ("keeper-blackmarket", "shop/clip_1"), ("keeper-airship", "shop/clip_2"), ("keeper-berryfarm", "shop/clip_3")];

    private readonly (string Who, string Text) word = GameRandom.Looks.Pick(Words);

    public bool WasSeen { get; private set; }

    public override Widget Build() => new Window("shop/clip_title")
    {
        new Figure(word.Who).Size(460, 460), new Speech(word.Who, word.Text),
        WasSeen ? new Button("button/collect", ButtonKind.Act).Named("done").Click(() => Close()) : new Countdown(TimeSpan.FromSeconds(Seconds), ended: () =>
        {
            WasSeen = true;
            Refresh();
        }),
    };
}

/// <summary>Sells what the shop offers, whatever the price is paid in.</summary>
public static class Purchases
{
    private const string Source = "shop";

    public static ICheckout Checkout { get; set; } = new GiftCheckout();

    private static ShopUserData Record => BaseUserData.Instance.ShopUserData;

    /// <summary>How often it can still be had; offers without a limit always.</summary>
    public static int Left(IapConfigItem offer) => Math.Max(0, offer.BundleType switch
    {
        StoreBundleType.ShopDailyBundle => Most(offer) - Record.DailyBundlePurchase.GetValueOrDefault(offer.ItemId),
        StoreBundleType.ShopWeeklyBundle => Most(offer) - Record.WeeklyBundlePurchase.GetValueOrDefault(offer.ItemId),
        StoreBundleType.ShopMonthlyBundle => Most(offer) - Record.MonthlyBundlePurchase.GetValueOrDefault(offer.ItemId),
        StoreBundleType.SpecialBreadPack => Most(offer) - Record.SpecialBreadPurchase,
        _ => Most(offer) - Record.BundlePurchased.GetValueOrDefault(KeyOf(offer)),
    });

    public static async Task Buy(IapConfigItem offer, AdsPlacementType clips)
    {
        if (Left(offer) < 1 || !await Pay(offer, clips)) return;
        switch (offer.BundleType)
        {
            case StoreBundleType.ShopDailyBundle: Record.PurchaseDailyBundle(offer.ItemId); break;
            case StoreBundleType.ShopWeeklyBundle: Record.PurchaseWeeklyBundle(offer.ItemId); break;
            case StoreBundleType.ShopMonthlyBundle: Record.PurchaseMonthlyBundle(offer.ItemId); break;
            case StoreBundleType.SpecialBreadPack: Record.SpecialBreadPurchase++; break;
            default: Record.AddItemPurchase(KeyOf(offer)); break;
        }
        if (offer.PriceType == PriceType.Iap && Record.GetTotalPurchasedCount() == 1) BaseUserData.Instance.SettingUserData.RatingUserData.showWhenFirstPurchase = true;
        if (offer.PriceType == PriceType.Iap) GameAnalytics.SendIAPRevenue(KeyOf(offer), offer.Price, "USD");
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(offer.Rewards, Source));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private static async Task<bool> Pay(IapConfigItem offer, AdsPlacementType clips)
    {
        if (offer.PriceType == PriceType.WatchAds) return await AdsManager.ShowRewardAds(clips);
        if (offer.PriceType == PriceType.Iap) return await Checkout.Pay(offer);
        if (offer.PriceType != PriceType.Money) return true;
        ResourceDataExtra price = new(MoneyType.Gem, (int)offer.Price);
        int held = BaseUserData.Instance.CurrencyRoamingData.Gem;
        if (held < price.ResourceNumber)
        {
            PopupUtils.ShowItemDetailCommon(new(MoneyType.Gem, held), showLocation: true).Forget();
            return false;
        }
        RewardUtils.SpentData(price, Source);
        return true;
    }

    private static int Most(IapConfigItem offer) => offer.LimitDaily > 0 ? offer.LimitDaily : offer.LimitWeekly > 0 ? offer.LimitWeekly : offer.Limit > 0 ? offer.Limit : int.MaxValue;

    private static string KeyOf(IapConfigItem offer) => offer.ProductId != "" ? offer.ProductId : $"{offer.BundleType}.{offer.ItemId}";
}
