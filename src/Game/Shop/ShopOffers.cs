/*
 * Describes the shop's entries on the town's board: the first purchase, the flash sale and three
 * growth offers. Each gets a function for the seconds it still runs, which yields 0 or -1 when
 * there is nothing to show, and further functions for its marks. They read the player's record at
 * each call.
 */
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>The shop's own notes on the notice board.</summary>
public sealed class ShopOffers : ITownOffers
{
    public IEnumerable<TownOffer> Offers =>
        [
            new("FirstPurchase", "town/name_btn_first_purchase", ScreenIds.first_purchase_modal, () =>
                WelcomeModal.IsRunning ? TownOffer.Lasting : 0
            )
            {
                // The notice also waits while DailyNoti is false, whereas coming forward needs a
                // gift that can be claimed now.
                Waits = () => UINotify.CanShowNotify(NotifyType.FirstPurchase),
                ComesForward = () => Player.DailyUserData.FirstPurchaseUserData.IsCanClaim,
            },
            new("FlashSale", "town/name_btn_flash_sale", ScreenIds.flash_sale_modal, () =>
                Player.ShopUserData.GetTimeRemainFlashSale()
            )
            {
                Greets = Greeting.Sale,
                Waits = () => FlashSaleModal.Sales.Any(sale => Purchases.IsPresent(sale.Offer)),
            },
            // The record is asked anew each time: another may have taken its place since.
            Growth(0, "Hero", () => Player.ShopUserData.GetHeroGrowthBundleActive()),
            Growth(1, "Eidolon", () => Player.ShopUserData.GetEidolonGrowthBundleActive()),
            Growth(2, "Soulbound", () => Player.ShopUserData.GetSoulboundGrowthBundleActive()),
        ];

    /// <summary>
    /// The name makes both the id and the text key: "Hero" gives HeroGrowthBundle and
    /// town/name_btn_hero_growth_bundle. The time is that of the offer ending first, or 0 without
    /// any. The kind must match the numbering of GrowthOfferModal, and running ids without a row
    /// there are passed over.
    /// </summary>
    private static TownOffer Growth(int kind, string name, Func<Dictionary<int, FlashSaleNewUserData>> running) =>
        new(
            $"{name}GrowthBundle",
            $"town/name_btn_{name.ToLowerInvariant()}_growth_bundle",
            ScreenIds.bundle_legend_hero_modal,
            () => running().Values.Select(offer => offer.TimeEnd - TimeManager.NowInSeconds).DefaultIfEmpty().Min()
        )
        {
            Window = () => GrowthOfferModal.Open(kind),
            Greets = Greeting.Growth,
            Waits = () =>
                running().Keys.Any(id => GrowthOfferModal.RowsOf(kind).TryGetValue(id, out var row) && Purchases.IsPresent(row)),
        };
}
