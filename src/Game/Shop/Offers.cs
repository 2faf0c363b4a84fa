using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>How an offer looks wherever it stands: its name, what is in it, what is left of it, and its price.</summary>
public static class Offers
{
    private const float Rich = 2;

    private static readonly string[] Wrappings =
    [
        "bundle-pouch",
        "bundle-gift",
        "bundle-parcel",
        "bundle-chest",
        "bundle-cart",
        "bundle-tower",
    ];

    public static string NameOf(IapConfigItem offer) =>
        offer.BundleType switch
        {
            StoreBundleType.ShopDailyBundle => $"shop/daily_bundle_{offer.ItemId}",
            StoreBundleType.ShopWeeklyBundle => $"shop/weekly_bundle_{offer.ItemId}",
            StoreBundleType.ShopMonthlyBundle => $"shop/monthly_bundle_{offer.ItemId}",
            StoreBundleType.ShopCampaignBundle => offer.ItemId == 0
                ? "shop/campaign_bundle_0"
                : LocalizeUtils.GetFormattedText("shop/campaign_bundle_x", offer.ItemId),
            StoreBundleType.StarterPack or StoreBundleType.ExpertPack => $"shop/starter_pack_{offer.ItemId}",
            StoreBundleType.SpecialBreadPack => "shop/bread_pack",
            StoreBundleType.FlashSaleCampaignPack => $"shop/FlashSaleCampaignPack_{offer.ItemId}",
            StoreBundleType.HeroBundle => "shop/herobundle_title",
            StoreBundleType.LevelUpBundle => "shop/levelupbundle_title",
            StoreBundleType.RubyBundle => "shop/rubybundle_title",
            StoreBundleType.HeroGachaBundle => "shop/herogachabundle_title",
            _ => offer.Rewards.Length > 0 ? LocalizeUtils.GetNameItem(offer.Rewards[0]) : "",
        };

    /// <summary>What parcels come in: the larger, the more is in them.</summary>
    public static string Wrapping(int size) => Wrappings[Math.Clamp(size, 0, Wrappings.Length - 1)];

    /// <summary>A card for shelves of three.</summary>
    public static Column Card(IapConfigItem offer, AdsPlacementType ads) =>
        Stand(
            offer,
            new Column(Frame.Card, gap: 12, centred: true)
            {
                new Label(NameOf(offer), Style.Count),
                new Row(gap: 8, centred: true) { offer.Rewards.Select(reward => Items.Cell(reward, 130)) },
                LeftOf(offer),
                Price(offer, ads).Size(height: 76),
            }
        );

    /// <summary>A row for lists: the picture speaks first.</summary>
    /// <param name="name">Where it has one of its own.</param>
    /// <param name="card">In the colour of its event.</param>
    public static Row Wide(IapConfigItem offer, AdsPlacementType ads, string picture, string? name = null, Frame? card = null) =>
        Stand(
            offer,
            new Row(card ?? Frame.Card, gap: 20)
            {
                new Icon(picture, 130),
                new Column(gap: 10)
                {
                    new Row(gap: 12) { new Label(name ?? NameOf(offer), Style.Value).Grow(), LeftOf(offer) },
                    new Row(gap: 10) { offer.Rewards.Select(reward => Items.Cell(reward, 104)) },
                }.Grow(),
                Price(offer, ads),
            }
        );

    /// <summary>The button alone. It buys the offer, or says why it isn't for sale.</summary>
    public static Button Price(IapConfigItem offer, AdsPlacementType ads = AdsPlacementType.None, bool small = true)
    {
        bool isLeft = Purchases.Left(offer) > 0;
        var button = offer.PriceType switch
        {
            _ when !isLeft => new Button("common/sold_out", small: small),
            PriceType.WatchAds => new Button("shop/watch", ButtonKind.Go, "speech-bubble", small),
            _ when Purchases.PriceOf(offer) is { } price => Pay(price, small),
            PriceType.Iap when Purchases.Checkout.PriceOf(offer) is { } price => new Button(
                price,
                ButtonKind.Summon,
                small: small
            ),
            _ => new Button("button/free_name", ButtonKind.Act, small: small),
        };
        return button
            .Named($"{offer.BundleType} {offer.ItemId}")
            .Disabled(Purchases.WhyNot(offer))
            .Click(() =>
                PopupUtils.AskForGems(Purchases.IsChosen(offer) ? Purchases.PriceOf(offer) : null, offer.Rewards, () =>
                    Till.Buy(offer, ads).Forget()
                )
            );
    }

    /// <summary>A price to tap, red for whoever can't pay it.</summary>
    public static Button Pay(ResourceData price, bool small = true)
    {
        string amount = Texts.Number(Texts.RoundUp(price.ResourceNumber));
        return new(
            RewardUtils.IsEnough(price) ? amount : $"<color=bad>{amount}</color>",
            ButtonKind.Summon,
            PathUtils.GetIcon(price),
            small
        );
    }

    /// <summary>"-20%", where there is a price that could be higher.</summary>
    public static string Discount(IapConfigItem offer) =>
        offer.PriceType switch
        {
            PriceType.Money when offer.Profit > 0 => Texts.Show($"-{offer.Profit:0}%"),
            PriceType.Iap when Purchases.Checkout.PriceOf(offer) != null && offer.PricePrev >= Rich * offer.Price => Texts.Show(
                $"-{(int)Math.Round(100 - 100 * offer.Price / offer.PricePrev)}%"
            ),
            _ => "",
        };

    /// <summary>What is sold out turns grey where it stands, and what isn't sold yet has a lock. A gift waits.</summary>
    private static T Stand<T>(IapConfigItem offer, T card)
        where T : Widget
    {
        bool isLeft = Purchases.Left(offer) > 0;
        return card.Disabled(!isLeft)
            .Locked(Purchases.WhatIsMissing(offer))
            .Refused(() => PopupUtils.Explain(Purchases.WhyNot(offer)))
            .Badge(Purchases.Waits(offer))
            .Tag(isLeft ? Discount(offer) : "");
    }

    private static Label? LeftOf(IapConfigItem offer)
    {
        int left = Purchases.Left(offer),
            most = Purchases.LimitOf(offer);
        return most == int.MaxValue
            ? null
            : new(
                LocalizeUtils.GetLimit($"{left}/{most}", isToday: offer.LimitDaily > 0),
                Style.Count,
                left > 0 ? Tint.Quiet : Tint.Bad
            );
    }
}
