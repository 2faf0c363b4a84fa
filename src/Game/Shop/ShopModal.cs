using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>Gifts first, then offers with their worth. Nothing blinks, nothing begs.</summary>
[View(ScreenIds.shop_modal)]
public sealed class ShopModal : View
{
    private static IapDataConfig Offers => DataManager.ConfigData.GetData<IapDataConfig>()!;
    private static ShopUserData Record => BaseUserData.Instance.ShopUserData;

    public override bool IsFullScreen => true;

    public override Widget Build() => new Page("button/btn_shop", money: [Held(MoneyType.Mileage), Held(MoneyType.Gem)])
    {
        new Tabs
        {
            { "button/tab_daily", "bundle-gift", Daily }, { "button/tab_bundles", "bundle-chest", () => Packs([.. Offers.BeginnerPackages, .. Offers.SpecialPackages, .. Offers.RubyPackages], AdsPlacementType.AdPack) },
            { "button/tab_campaign_bundles", "campaign-pass", () => Packs(Offers.CampaignBundleConfigItems.Where(offer => offer.PriceType == PriceType.Free || BaseUserData.Instance.CampaignUserData.StageClear(offer.LevelUnlock)), AdsPlacementType.AdPack) },
        }.Grow(),
    };

    protected override void Pushed()
    {
        MessageManager.Instance.SubscriberGlobal<ChangeMoneyMessage>(_ => Refresh(), Lifetime);
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNotify, (_, _) => Refresh(), Lifetime);
    }

    private static (string, double) Held(MoneyType money) => (PathUtils.GetIconConsumable(money), BaseUserData.Instance.CurrencyRoamingData.GetMoney(money));

    private static Scroll Daily() => new(gap: 26)
    {
        Shelf("button/tab_daily", Record.GetDailyBundleRemain(), Offers.DailyBundle, AdsPlacementType.ShopDaily),
        Shelf("button/tab_weekly", Record.GetWeeklyBundleRemain(), Offers.WeeklyBundle, AdsPlacementType.ShopWeekly),
        Shelf("button/tab_monthly", Record.GetMonthlyBundleRemain(), Offers.MonthlyBundle, AdsPlacementType.ShopMonthly),
    };

    private static Column Shelf(string name, long seconds, IapConfigItem[] offers, AdsPlacementType clips) => new(gap: 16)
    {
        new Row(gap: 12) { new Label(name, Style.Value).Grow(), new Countdown(TimeSpan.FromSeconds(Math.Max(0, seconds))) },
        new Grid(3, gap: 18)
        {
            offers.Select(offer => new Column(Frame.Card, gap: 14, centred: true)
            {
                new Row(gap: 8, centred: true) { offer.Rewards.Select(reward => Items.Cell(reward, offer.Rewards.Length > 1 ? 116 : 140)) }, Price(offer, clips),
            }.Badge(offer.PriceType == PriceType.Free && Purchases.Left(offer) > 0)),
        },
    };

    private static Widget Packs(IEnumerable<IapConfigItem> offers, AdsPlacementType clips) => new Scroll(gap: 22)
    {
        offers.Select(offer => new Row(Frame.Card, gap: 20)
        {
            new Icon("bundle-chest", 120), new Row(gap: 10) { offer.Rewards.Select(reward => Items.Cell(reward, 108)) }.Grow(), Price(offer, clips),
        }),
    };

    private static Button Price(IapConfigItem offer, AdsPlacementType clips)
    {
        bool isLeft = Purchases.Left(offer) > 0;
        var button = offer.PriceType switch
        {
            PriceType.WatchAds => new Button("shop/watch", ButtonKind.Go, "film-clip", small: true),
            PriceType.Money => new Button(Texts.Number(offer.Price), ButtonKind.Summon, "gem", small: true),
            _ => new Button("button/free_name", ButtonKind.Go, small: true),
        };
        return button.Named($"{offer.BundleType} {offer.ItemId}").Disabled(!isLeft).Click(() => Purchases.Buy(offer, clips).Forget());
    }
}
