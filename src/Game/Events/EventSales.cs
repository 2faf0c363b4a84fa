using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>What events sell is counted in their own records, which a new season empties.</summary>
public sealed class EventSales : ISales
{
    public IEnumerable<Sale> Sales =>
        [
            .. Festival.All.Where(one => one.Bundles != StoreBundleType.None).Select(BundlesOf),
            new(
                StoreBundleType.NewbieBundle,
                offer => Player.EventUserData.NewbieUserData.GetNumberPurchase(offer.ItemId),
                offer => Player.EventUserData.NewbieUserData.PurchaseBundle(offer.ItemId)
            )
            {
                Missing = offer =>
                    Array.Find(Tables.GetData<NewbieDataConfig>().Bundle, row => row.IapItem.ItemId == offer.ItemId) is { } row
                        ? NewbieWeek.WhatIsMissing(row)
                        : null,
            },
            new(
                StoreBundleType.RateUpHeroBundle,
                offer => Player.EventUserData.GetRateUpData(offer.Victim).GetNumberBuy(offer.ItemId),
                offer => Player.EventUserData.GetRateUpData(offer.Victim).AddNumberBuy(offer.ItemId)
            )
            {
                Missing = GuestCalls.WhatIsMissing,
            },
            new(
                StoreBundleType.BirthDayExchangeBundle,
                offer => Player.EventUserData.BirthDayEventUserData.IsIapExchangeClaimed(offer.ItemId) ? 1 : 0,
                offer => Player.EventUserData.BirthDayEventUserData.ClaimIapExchange(offer.ItemId)
            )
            {
                Missing = offer =>
                    Array.Find(BirthdayPresents.Rows, row => row.Iap.ItemId == offer.ItemId) is { } row
                        ? BirthdayPresents.WhatIsMissing(row)
                        : null,
            },
            Large(
                StoreBundleType.XmasLimitedBundle,
                offer => Player.EventUserData.XmasEventUserData.GetNumberLimitedPurchase(offer.ItemId),
                offer => Player.EventUserData.XmasEventUserData.AddNumberLimited(offer.ItemId)
            ),
            Large(
                StoreBundleType.LunarNyLimitedBundle,
                offer => Player.EventUserData.LunarNyEventUserData.GetNumberLimitedPurchase(offer.ItemId),
                offer => Player.EventUserData.LunarNyEventUserData.AddNumberLimited(offer.ItemId)
            ),
            Large(
                StoreBundleType.BlackFridayLimitedBundle,
                offer => Player.EventUserData.EventBlackFridayUserData.GetNumberLimitedPurchase(offer.ItemId),
                offer => Player.EventUserData.EventBlackFridayUserData.PurchaseLimitedBundle(offer.ItemId)
            ),
            .. new[]
            {
                StoreBundleType.SpringSpecialBundle,
                StoreBundleType.GoldenFallSpecialBundle,
                StoreBundleType.BlackFridaySkinBundle,
                StoreBundleType.MidAutumnFestivalSkinsBundle,
                StoreBundleType.SkinBundle,
                StoreBundleType.EventSkinBundle,
                StoreBundleType.EventSkinSummer1Bundle,
                StoreBundleType.EventSkinSummer2Bundle,
                StoreBundleType.MidAutumnFestivalSkinBundle,
            }.Select(Skins),
        ];

    private static Sale BundlesOf(Festival festival) =>
        new(
            festival.Bundles,
            offer => festival.Record!.GetNumberPurchase(offer.ItemId),
            offer => festival.Record!.PurchaseBundle(offer.ItemId)
        );

    /// <summary>Counted by what hangs in the wardrobe, whichever way it came there: nobody pays for an outfit twice.</summary>
    private static Sale Skins(StoreBundleType type) => new(type, offer => IsUseful(offer) ? 0 : 1, _ => { }) { Allowed = _ => 1 };

    /// <summary>A large parcel comes again with each season, but not for whoever has its outfit.</summary>
    private static Sale Large(StoreBundleType type, Func<IapConfigItem, int> bought, Action<IapConfigItem> count) =>
        new(type, bought, count) { Allowed = offer => offer.Rewards.Any(Player.SkinUserData.Has) ? 0 : Purchases.LimitOf(offer) };

    /// <summary>
    /// A set is for those who lack two outfits at least, and a choice for those who lack more
    /// than it gives: else it would be the rest of the set, for another price.
    /// </summary>
    private static bool IsUseful(IapConfigItem offer) =>
        Missing(offer).Count > (ChoiceOf(offer)?.NumberUse ?? (offer.Rewards.Count(IsSkin) > 1 ? 1 : 0));

    /// <summary>A set as it is sold to this player: the outfits that are missing, for their share of the price. A choice always costs the same.</summary>
    public static IapConfigItem RestOf(IapConfigItem offer)
    {
        var (missing, all) = (Missing(offer), offer.Rewards.Count(IsSkin));
        return missing.Count >= all
            ? offer
            : offer with
            {
                Rewards =
                [
                    .. missing,
                    .. offer
                        .Rewards.Where(reward => !IsSkin(reward))
                        .Select(reward => reward with { ResourceNumber = reward.ResourceNumber * missing.Count / all }),
                ],
                Price = MathF.Round(offer.Price * missing.Count / all / 50) * 50,
            };
    }

    private static List<ResourceDataExtra> Missing(IapConfigItem offer) =>
        [.. (ChoiceOf(offer)?.Resource ?? offer.Rewards).Where(reward => IsSkin(reward) && !Player.SkinUserData.Has(reward))];

    private static bool IsSkin(ResourceDataExtra reward) => reward.ResourceType == ResourceType.Skin;

    /// <summary>What an offer lets the player choose; null where it holds what it says.</summary>
    public static SelectItemConfig? ChoiceOf(IapConfigItem offer) =>
        Array.Find(offer.Rewards, reward => reward.ResourceType == ResourceType.ItemSelect) is { } box
            ? Tables.GetData<InventoryDataConfig>().GetSelectItem((SelectItemType)box.ResourceId)
            : null;
}
