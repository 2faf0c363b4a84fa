/*
 * Tells Purchases how the shop's own kinds of bundle are counted and limited. Purchases gathers
 * the rows of all ISales once, on first use, into a dictionary by type, so a type may have only
 * one row in the whole program; a second one makes ToDictionary throw. Because the rows are kept,
 * their functions look up the record when called.
 */
using Emberhold.Config;

namespace Emberhold.Shop;

/// <summary>What the shop and its offers in town count. What has no row is sold by its limit for good.</summary>
public sealed class ShopSales : ISales
{
    /// <summary>
    /// A property and not a field, so that the rows kept by Purchases reach the player's present
    /// record.
    /// </summary>
    private static ShopUserData Record => Player.ShopUserData;

    /// <summary>
    /// Rows without Allowed use Purchases.LimitOf. Counting a campaign parcel changes nothing here:
    /// Purchases.Give notes it under its key, and with a row present does so only for
    /// PriceType.Iap. In the records of the four flash sales, Limit is the number bought, while
    /// offer.Limit is the cap: 2 against 1 leaves 1, and a sale that can't be shown allows 0. In
    /// WhileItLasts the record's Limit is the cap and NumberBought the count; no record means none
    /// bought and none allowed.
    /// </summary>
    public IEnumerable<Sale> Sales =>
        [
            new(
                StoreBundleType.ShopDailyBundle,
                offer => Record.DailyBundlePurchase.GetValueOrDefault(offer.ItemId),
                offer => Record.PurchaseDailyBundle(offer.ItemId)
            ),
            new(
                StoreBundleType.ShopWeeklyBundle,
                offer => Record.WeeklyBundlePurchase.GetValueOrDefault(offer.ItemId),
                offer => Record.PurchaseWeeklyBundle(offer.ItemId)
            ),
            new(
                StoreBundleType.ShopMonthlyBundle,
                offer => Record.MonthlyBundlePurchase.GetValueOrDefault(offer.ItemId),
                offer => Record.PurchaseMonthlyBundle(offer.ItemId)
            ),
            new(StoreBundleType.SpecialBreadPack, _ => Record.SpecialBreadPurchase, _ => Record.SpecialBreadPurchase++),
            // The snack comes back every day, the parcels of the road are there once.
            new(
                StoreBundleType.ShopCampaignBundle,
                offer =>
                    offer.ItemId > 0 ? Purchases.BoughtForGood(offer)
                    : Record.ClaimCampaignBundleFree ? 1
                    : 0,
                offer => Record.ClaimCampaignBundleFree |= offer.ItemId == 0
            )
            {
                Missing = offer =>
                    offer is CampaignBundleConfigItem { ItemId: > 0 } parcel
                    && !Player.CampaignUserData.StageClear(parcel.LevelUnlock)
                        ? LocalizeUtils.GetFormattedText("shop/parcel_locked", LocalizeUtils.GetNameMap(parcel.ItemId))
                        : null,
            },
            .. new[]
            {
                StoreBundleType.HeroBundle,
                StoreBundleType.LevelUpBundle,
                StoreBundleType.RubyBundle,
                StoreBundleType.HeroGachaBundle,
            }.Select(type => new Sale(
                type,
                _ => Record.GetFlashSaleUserData(type).Limit,
                _ => Record.GetFlashSaleUserData(type).Limit++
            )
            {
                Allowed = offer => Record.GetFlashSaleUserData(type).CanShowBundle() ? offer.Limit : 0,
            }),
            WhileItLasts(StoreBundleType.FlashSaleCampaignPack, id =>
                Record.GetItemFlashSaleByType(StoreBundleType.FlashSaleCampaignPack, id)
            ),
            WhileItLasts(StoreBundleType.GachaLegendHeroBundle, id => Record.GachaBundle.GetValueOrDefault(id)),
            WhileItLasts(StoreBundleType.EidolonGrowthBundle, id => Record.EidolonGrowthBundle.GetValueOrDefault(id)),
            WhileItLasts(StoreBundleType.SoulboundGrowthBundle, id => Record.SoulboundGrowthBundle.GetValueOrDefault(id)),
        ];

    /// <summary>Offers with a record of their own, which knows their end.</summary>
    private static Sale WhileItLasts(StoreBundleType type, Func<int, FlashSaleNewUserData?> recordOf) =>
        new(type, offer => recordOf(offer.ItemId)?.NumberBought ?? 0, offer => recordOf(offer.ItemId)?.NumberBought += 1)
        {
            Allowed = offer => recordOf(offer.ItemId) is { IsHaveTime: true } record ? record.Limit : 0,
        };
}
