/*
 * Builds the shop screen from the config tables and the player's record, and sells through
 * Purchases and the offer widgets. Build lays out five tabs and hands each a function for its
 * page; a tab change, a money message or a RefreshNotify event asks for a refresh. What must
 * outlast a refresh therefore lives in the view itself: the chosen tab, the pass page and the list
 * of bundles. Once the view is entered, it scrolls to the shelf it was opened for, which works
 * only for shelves named in Bundles.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>Gifts first, then offers with their worth. Nothing blinks, nothing begs.</summary>
/// <param name="tab">0 day by day, 1 passes, 2 thirty days, 3 bundles, 4 the road.</param>
/// <param name="shelf">Of the bundles: "ads" or "mileage". That is seen first.</param>
[View(ScreenIds.shop_modal)]
public sealed class ShopModal(int tab = 0, string shelf = "") : View
{
    /// <summary>
    /// These are places in the row of tabs, so they must agree with the order of the Add calls in
    /// Build: the campaign is added fifth and has index 4. Moving or inserting a tab means changing
    /// them too.
    /// </summary>
    public const int PassesTab = 1,
        BundlesTab = 3,
        CampaignTab = 4;

    /// <summary>
    /// Kept in a field, so that each Build shows the same page object instead of a new one.
    /// </summary>
    private readonly PassPage passes = new();

    /// <summary>What could be had when the page was opened. It stays where it is, so that nothing moves under a finger.</summary>
    private IapConfigItem[]? bundles;

    private static IapDataConfig Table => Tables.GetData<IapDataConfig>();
    private static ShopUserData Record => Player.ShopUserData;

    public static Task Open(int tab = 0, string shelf = "") => Navigator.Main.OpenAsync(() => new ShopModal(tab, shelf));

    public override Widget Build()
    {
        // The tab of the days is the default, so a player who has not unlocked it would land on a
        // locked page. The new value is written to tab itself and holds for later builds as well.
        if (tab == 0 && !FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.ShopDailyWeeklyMonthlyBundle))
            tab = BundlesTab;
        Tabs tabs = new(tab, index =>
        {
            // Remembered in the view, because the next Build passes it to the new Tabs; without it
            // a refresh would jump back to the tab the shop was opened with.
            tab = index;
            // Choosing the tab counts as having seen the new parcels. ShopNotices tests this flag
            // for ShopCampaignBundle, so it has to be cleared before the refresh below works out
            // the marks again.
            if (tab == CampaignTab)
                Record.IsHasNewCampaignBundle = false;
            Refresh();
        });
        Add("button/tab_daily", "bundle-gift", Daily, ShopNotices.Days, FeatureType.ShopDailyWeeklyMonthlyBundle);
        Add("button/tab_passes", "level-pass", () => passes.Of(Refresh), ShopNotices.Gifts);
        Add("button/tab_subscription", "calendar", Subscriptions, ShopNotices.Subscriptions);
        Add("button/tab_bundles", "bundle-chest", Bundles, ShopNotices.Bundles);
        Add("button/tab_campaign_bundles", "campaign-pass", Campaign, ShopNotices.Campaign, FeatureType.ShopCampaignBundle);
        return new Page(
            "button/btn_shop",
            Backdrop.Rays(Tint.Find("#8E2F45"), 0.2f),
            money: [Items.Held(MoneyType.Mileage), Items.Held(MoneyType.Gem)]
        )
        {
            tabs.Grow(),
        };

        // The mark and the lock are worked out here, during Build, and stay as they are until the
        // next one. The last function asks the same question again, this time with the popup.
        void Add(string name, string icon, Func<Widget> page, NotifyType[] waits, FeatureType feature = FeatureType.None) =>
            tabs.Add(name, icon, page, UINotify.CanShowNotify(waits), !FeatureUnlockUtils.CheckFeatureUnlock(feature), () =>
                FeatureUnlockUtils.CheckFeatureUnlock(feature, isShowPopup: true)
            );
    }

    protected override void Pushed()
    {
        // Money alone can change what is affordable. Purchases.Give posts the other event at the
        // end of each sale, when the counts have already changed.
        this.RefreshOn<ChangeMoneyMessage>();
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
    }

    protected override void Entered()
    {
        // The page is looked up by its place and the shelf by the name given in Bundles, "ads" or
        // "mileage". If either is not found, nothing scrolls.
        if (shelf != "" && Find($"page {BundlesTab}") is Scroll shelves && Find(shelf) is { } wanted)
            shelves.Show(wanted);
    }

    private static Scroll Daily() =>
        new(gap: 26)
        {
            Shelf("button/tab_daily", Record.GetDailyBundleRemain(), Table.DailyBundle, AdsPlacementType.ShopDaily),
            Shelf("button/tab_weekly", Record.GetWeeklyBundleRemain(), Table.WeeklyBundle, AdsPlacementType.ShopWeekly),
            Shelf("button/tab_monthly", Record.GetMonthlyBundleRemain(), Table.MonthlyBundle, AdsPlacementType.ShopMonthly),
        };

    /// <summary>
    /// The seconds are those until this shelf's own period ends, and the placement goes on to each
    /// card, so the three shelves of Daily differ only in what they pass here.
    /// </summary>
    private static Column Shelf(string name, long seconds, IapConfigItem[] offers, AdsPlacementType ads) =>
        new(gap: 16)
        {
            new Row(gap: 12) { new Label(name, Style.Value).Grow(), new Countdown(seconds, "common/refresh_in") },
            new Grid(3, gap: 18) { offers.Select(offer => Offers.Card(offer, ads)) },
        };

    /// <summary>
    /// The packs are picked once per opened shop. One with a limit of 1 that is bought now has
    /// nothing left, yet keeps its place until the shop is opened anew. SpecialBreadPack is listed
    /// even when it is sold out from the start.
    /// </summary>
    private Scroll Bundles() =>
        new(gap: 22)
        {
            (
                bundles ??= [
                    .. Table
                        .BeginnerPackages.Concat(Table.SpecialPackages)
                        .Where(offer => Purchases.Left(offer) > 0 || offer.BundleType == StoreBundleType.SpecialBreadPack),
                ]
            ).Select(offer =>
                Offers.Wide(
                    offer,
                    AdsPlacementType.AdPack,
                    offer.BundleType == StoreBundleType.SpecialBreadPack ? "bread" : "bundle-chest"
                )
            ),
            new Row(gap: 12)
            {
                new Label("shop/for_clips", Style.Value).Grow(),
                new Countdown(Record.GetDailyBundleRemain(), "common/refresh_in"),
            },
            Market.Shelf(AdsPacks.All.Select(pack => Good.One(AdsPacks.Next(pack), pack.LimitDaily))).Named("ads"),
            new Label("shop/for_stamps", Style.Value),
            Market.Shelf(Exchange.MileagePackages.Select(Mileage)).Named("mileage"),
        };

    private static ShopExchangeConfig Exchange => Tables.GetData<ShopExchangeConfig>();

    private static Good Mileage(ExchangeConfigItem pack)
    {
        // Only the first level of a pack is sold here, and only its first reward, so the config
        // must give at least one of each; an empty list throws.
        var step = pack.ExchangeItemLevels[0];
        ResourceDataExtra price = new((MoneyType)step.ResourceTypeExchange, (int)step.Price);
        return Good.Of(new(step.Rewards[0], price, "mileage") { IsByPurse = true }, 0);
    }

    // ---- thirty days ----

    private static Scroll Subscriptions() =>
        new(gap: 28)
        {
            Table.SubscriptionPackages.Select(offer =>
                offer.BundleType == StoreBundleType.GoldMonthlyNew
                    ? Gift(offer, "shop/30_day_gold_pack_name_new", "keeper-goldmine", "#B8742A")
                    : Gift(offer, "shop/30_day_gem_pack_name_new", "keeper-goddess", "#2F7AB5")
            ),
            new Speech("keeper-bakery", "shop/no_hurry"),
        };

    /// <summary>Somebody holds out today's gift.</summary>
    private static Poster Gift(SubscriptionConfigItem offer, string name, string who, string colour)
    {
        var record = Record.RecordOf(offer);
        // Read when the page is built, and it settles the look of the cells and the button alike.
        bool waits = !record.IsTaken;
        float tall = Ui.IsBroad ? 780 : 600;
        return new Poster(Posters.Of(who, Tint.Find(colour), tall), tall, gap: 16)
        {
            new Label(name, Style.Title),
            new Label("shop/subscription_daily", Style.Value),
            new Row { offer.DailyRewards.Select(reward => Items.Cell(reward, 190).Done(!waits)) },
            new Space(),
            new Button(waits ? "button/btn_claim" : "shop/subscription_claimed", ButtonKind.Act, small: true)
                .Named($"claim {offer.BundleType}")
                .Size(440)
                .Disabled(waits ? null : "shop/subscription_claimed")
                .Click(() =>
                {
                    // The record is asked again at the click, so the outcome does not rest on what
                    // the page showed when it was built.
                    var given = record.Claim(offer, out var why);
                    PopupUtils.Explain(why);
                    PopupUtils.ShowPopupReward(given);
                }),
        };
    }

    // ---- the road of the campaign ----

    /// <summary>A parcel waits at the end of each map, left and right of the road by turns.</summary>
    private static Column Campaign()
    {
        // ItemId 0 is the daily snack; the ids above it are parcels, each named after the map with
        // that id. The local bundles hides the field of the same name, which belongs to the other
        // tab.
        var (snack, bundles) = (
            Table.CampaignBundleConfigItems.FirstOrDefault(offer => offer.ItemId == 0),
            Table.CampaignBundleConfigItems.Where(offer => offer.ItemId > 0).ToList()
        );
        // Parcels taken long ago lie behind.
        var road = new ListView(bundles.Count, i => Bundle(bundles[i], i), gap: 0);
        // Starts one place before the first parcel still to be had: with two taken, FindIndex
        // gives 2 and the road opens at 1. Locked parcels count too, as Left does not ask what is
        // missing. The result can be below zero: -1 when the first is still there, -2 when none is
        // left.
        road.JumpTo(bundles.FindIndex(offer => Purchases.Left(offer) > 0) - 1);
        return new Column(gap: 20)
        {
            snack == null
                ? null
                : new Row(Purchases.Left(snack) > 0 ? Frame.Ready : Frame.Well)
                {
                    new Column(gap: 8)
                    {
                        new Label(Offers.NameOf(snack), Style.Value),
                        new Countdown(Record.GetDailyBundleRemain(), "common/refresh_in"),
                    }.Grow(),
                    snack.Rewards.Select(reward => Items.Cell(reward, 110)),
                    Offers.Price(snack, AdsPlacementType.AdPack),
                }.Aside(),
            // She sells at the road, which stays one.
            Portrait.Host("keeper-bakery"),
            road.Grow(),
        }.Grow();
    }

    private static Row Bundle(CampaignBundleConfigItem offer, int place)
    {
        // WhatIsMissing is also null for what is sold out, so a taken parcel counts as open. That
        // is why isOpen is tested together with isTaken wherever the parcel is shown as ready or
        // gets a price.
        bool isOpen = Purchases.WhatIsMissing(offer) == null,
            isTaken = Purchases.Left(offer) < 1,
            isLeft = place % 2 == 0;
        var card = new Row(isOpen && !isTaken ? Frame.Ready : Frame.Card, gap: 16)
        {
            new Icon("bundle-parcel", 130),
            new Column(gap: 8)
            {
                new Label(LocalizeUtils.GetNameMap(offer.ItemId), Style.Value),
                new Row(gap: 8) { offer.Rewards.Select(reward => Items.Cell(reward, 92)) },
            }.Grow(),
            isOpen && !isTaken ? Offers.Price(offer, AdsPlacementType.AdPack) : null,
        }
            .Size(790, 190)
            .Done(isTaken)
            .Locked(!isOpen)
            .Refused(() => PopupUtils.Explain(Purchases.WhatIsMissing(offer)));
        // The list has no gap, so these 206 against the card's 190 keep the cards apart, while the
        // steps, drawn over the full height, run on from row to row.
        var stone = new Stack
        {
            new Drawing((pen, box) => Steps(pen, box, isLeft)).At(Place.Fill),
            new Medal("campaign", isOpen ? "nature" : "steel", offer.ItemId, 112),
        }
            .Size(height: 206)
            .Grow();
        return isLeft ? new Row { card, stone } : new Row { stone, card };
    }

    /// <summary>From one parcel to the next, across the page.</summary>
    private static void Steps(Pen pen, SkiaSharp.SKRect box, bool isLeft)
    {
        // Each turn draws one step from the top edge and one from the bottom, 12, 30 and 48 away
        // from it and 40, 20 and 0 beside the middle. They lean towards the card, left if isLeft,
        // so at the border of two rows the path changes sides.
        for (int i = 0; i < 3; i++)
        {
            float down = box.Top + 12 + 18 * i,
                up = box.Bottom - 12 - 18 * i,
                x = box.MidX + (isLeft ? -1 : 1) * (40 - 20 * i);
            pen.Round(SkiaSharp.SKRect.Create(x - 9, down - 6, 18, 12), 6, Tint.Cream.WithAlpha(150));
            pen.Round(SkiaSharp.SKRect.Create(x - 9, up - 6, 18, 12), 6, Tint.Cream.WithAlpha(150));
        }
    }
}
