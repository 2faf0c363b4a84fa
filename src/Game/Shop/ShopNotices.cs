/*
 * Tells which parts of the shop have something waiting. The static lists group the kinds of notice
 * by tab, and ShopModal passes them to UINotify for its marks; Tests supplies the condition behind
 * each kind. Nothing is stored here, as the tests read the player's data whenever they run.
 * FirstPurchase has a test but no tab, since ShopOffers asks for it.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>What the shop gives away.</summary>
public sealed class ShopNotices : INotices
{
    /// <summary>What waits behind each tab of the shop.</summary>
    public static readonly NotifyType[] Days =
        [NotifyType.ShopDailyBundle, NotifyType.ShopWeeklyBundle, NotifyType.ShopMonthlyBundle],
        Gifts = [.. Passes.All.Select(pass => pass.Waits)],
        Subscriptions = [NotifyType.Subscription],
        Bundles = [NotifyType.ShopMoney],
        Campaign = [NotifyType.ShopCampaignBundleFree, NotifyType.ShopCampaignBundle];

    /// <summary>
    /// Static fields are set in the order they are written, so this must stay below the lists it
    /// spreads; above them it would find null and throw.
    /// </summary>
    public static readonly NotifyType[] All = [.. Days, .. Gifts, .. Subscriptions, .. Bundles, .. Campaign];

    /// <summary>
    /// HasFreeBundle stops at the first bundle with another price type: of free, ad, paid, free it
    /// sees only the first two, so the config must put the free ones in front. It is false while
    /// the feature is locked. FirstPurchase holds when the gift can be claimed or DailyNoti is
    /// still false, and not without a record.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            (NotifyType.ShopMoney, _ => AdsPacks.All.Any(pack => AdsPacks.Left(pack) > 0)),
            (NotifyType.ShopDailyBundle, _ => HasFreeBundle(table => table.DailyBundle)),
            (NotifyType.ShopWeeklyBundle, _ => HasFreeBundle(table => table.WeeklyBundle)),
            (NotifyType.ShopMonthlyBundle, _ => HasFreeBundle(table => table.MonthlyBundle)),
            (NotifyType.ShopCampaignBundleFree, _ =>
                HasFreeBundle(table => table.CampaignBundleConfigItems, FeatureType.ShopCampaignBundle)
            ),
            (NotifyType.ShopCampaignBundle, _ =>
                Player.ShopUserData.IsHasNewCampaignBundle
                && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.ShopCampaignBundle)
            ),
            (NotifyType.FirstPurchase, _ =>
                Player.DailyUserData.FirstPurchaseUserData is { IsCanClaim: true } or { DailyNoti: false }
            ),
            (NotifyType.Subscription, _ => Player.ShopUserData.GemMonthly.Waits || Player.ShopUserData.GoldMonthly.Waits),
            .. Passes.All.Select(pass => (pass.Waits, new Func<int, bool>(_ => pass.Ready().Count > 0))),
        ];

    /// <summary>The bundles that cost nothing stand before those that do.</summary>
    private static bool HasFreeBundle(
        Func<IapDataConfig, IapConfigItem[]> bundles,
        FeatureType feature = FeatureType.ShopDailyWeeklyMonthlyBundle
    ) =>
        FeatureUnlockUtils.CheckFeatureUnlock(feature)
        && bundles(Tables.GetData<IapDataConfig>())
            .TakeWhile(bundle => bundle.PriceType is PriceType.Free or PriceType.WatchAds)
            .Any(bundle => Purchases.Left(bundle) > 0);
}
