using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What the festival's money buys. Where there are shelves, each opens when enough was spent.</summary>
[FestivalPage(typeof(FestivalExchange))]
public sealed class FestivalExchange : FestivalView
{
    public override Widget Build()
    {
        var shelves = Festival.Season.Shelves;
        return new Page(Title, Behind, money: Items.Held(Festival.Money))
        {
            Head(
                Festival.Says("exchange"),
                shelves.Sum(shelf => MathF.Ceiling(shelf.ExchangeArr.Length / 3f) * 345 + (shelves.Length > 1 ? 70 : 0))
            ),
            FestivalGoods.Shelves(Festival, Refresh),
        };
    }
}

/// <summary>The festival's parcels, and above them its one big offer where it has one.</summary>
[FestivalPage(typeof(FestivalPackages))]
public sealed class FestivalPackages : FestivalView
{
    public override Widget Build()
    {
        var season = Festival.Season;
        var best = Festival.Limited == "" ? null : season.Limited;
        return new Page(Title, Behind, money: Items.Held(MoneyType.Gem))
        {
            best == null
                ? Head(Festival.Says("parcels"), season.Packages.Length * 190)
                : FestivalLimited
                    .Banner(Festival, best)
                    .Click(() => Navigator.Main.LoadModalAsync(Festival.Limited))
                    .Named("limited")
                    .Aside(),
            FestivalGoods.Bundles(Festival),
        };
    }
}

/// <summary>What an event sells, on whichever page it stands.</summary>
internal static class FestivalGoods
{
    public static Scroll Bundles(Festival festival) =>
        new(gap: 18)
        {
            festival
                .Season.Packages.Select((offer, i) => (Offer: offer, Number: i))
                .OrderBy(one => festival.PutsSoldOutLast && Purchases.Left(one.Offer) < 1)
                .Select(one => Bundle(festival, one.Offer, one.Number)),
        };

    private static Row Bundle(Festival festival, IapConfigItem offer, int number) =>
        Offers.Wide(offer, festival.BundleAds, Offers.Wrapping(number), NameOf(festival, offer, number), festival.Card);

    public static Scroll Shelves(Festival festival, Action changed)
    {
        var shelves = festival.Season.Shelves;
        return new(gap: 26) { shelves.Select(shelf => Shelf(festival, shelf, shelves.Length > 1, changed)) };
    }

    /// <summary>Whether the player can afford something that is left.</summary>
    public static bool CanTrade(Festival festival) =>
        festival.Season.Shelves.Any(shelf =>
            shelf.ExchangeArr.Any(row =>
                festival.Record!.GetNumberExchange(row.Id) < row.Limit && RewardUtils.IsEnough(row.Price)
            )
        );

    private static Widget Shelf(Festival festival, BaseEventExchangeLevelConfig shelf, bool isNamed, Action changed)
    {
        // Shelves are long: what is sold out makes room.
        var goods = Market.Shelf(shelf.ExchangeArr.Select(row => Offer(festival, row, changed)).OrderBy(good => good.Left < 1));
        if (!isNamed)
            return goods;
        int spent = (festival.Record as RiftEventUserData)?.UsedCurrency ?? 0;
        bool isOpen = spent >= shelf.ConditionUnlock;
        return new Column(gap: 14)
        {
            new Row(gap: 14)
            {
                new Label($"game_event/{festival.Words}_exchange_title_{shelf.Level}", Style.Value).Grow(),
                isOpen ? null : new Bar(spent, shelf.ConditionUnlock, festival.Colour).Size(420),
            },
            isOpen
                ? null
                : new Label(
                    LocalizeUtils.GetFormattedText(
                        $"game_event/{festival.Words}_exchange_unlock",
                        Texts.Number(shelf.ConditionUnlock)
                    ),
                    Style.Text,
                    Tint.White
                ),
            isOpen ? goods : goods.Locked(),
        };
    }

    private static Good Offer(Festival festival, BaseEventExchangeConfig row, Action changed)
    {
        int left = Player.SkinUserData.Has(row.ExchangeItem)
            ? 0
            : Math.Max(0, row.Limit - festival.Record!.GetNumberExchange(row.Id));
        return new(row.ExchangeItem, row.Price, left, row.Limit, () =>
            PopupUtils.ShowPopupBuyResourceMultiple(row.ExchangeItem, row.Price, $"{festival.Words}_exchange", left, count =>
            {
                festival.Record!.AddNumberExchange(row.Id, count);
                if (festival.Record is RiftEventUserData rift)
                    rift.UsedCurrency += row.Price.ResourceNumber * count;
                changed();
            })
        );
    }

    private static string NameOf(Festival festival, IapConfigItem offer, int number) =>
        LocalizeUtils.Find($"game_event/{festival.Words}_bundle_{number + 1}_name")
        ?? LocalizeUtils.Find($"game_event/{festival.Words}_bundle_{offer.ItemId}")
        ?? $"shop/parcel_{number}";
}

/// <summary>One big thing, so many times and no more.</summary>
[FestivalPage(typeof(FestivalLimited))]
public sealed class FestivalLimited : FestivalView
{
    public override bool IsFullScreen => false;

    public override Widget Build()
    {
        if (Festival.Season.Limited is not { } offer)
            return new Window(Title) { new Speech(Festival.Host, "common/sold_out") };
        return new Window(Title)
        {
            new Poster(
                new Stack
                {
                    Scenery.Part(Festival.Scene, new(700, 940), 0.9f),
                    Star(Festival, offer, 1.7f).Size(440, 470).At(Place.Bottom, 0, -6),
                },
                520
            )
            {
                Offers.Discount(offer) is not "" and var discount ? new Label(discount, Style.Title, Tint.Gold) : null,
                new Space(),
                TimeLeft(),
            },
            Items.Cells(offer.Rewards, 150, inRow: 5),
            new Label(LocalizeUtils.GetLimit($"{Purchases.Left(offer)}"), Style.Count, Tint.Quiet),
            Offers.Price(offer, small: false).Size(520).At(Place.Centre),
        };
    }

    /// <summary>The same, small, where it leads there. In a wide window it has the left page for itself.</summary>
    internal static Poster Banner(Festival festival, IapConfigItem offer)
    {
        float size = Ui.IsBroad ? 2.2f : 1;
        return new Poster(
            new Stack
            {
                Scenery.Part(festival.Scene, new(700, 1010), 0.8f),
                Star(festival, offer, -1.1f * size).Size(300 * size, 290 * size).At(Place.BottomRight, -10, -4),
            },
            Ui.IsBroad ? 760 : 280
        )
        {
            new Label(Door.TitleOf(festival.Limited), Style.Value, Tint.Gold),
            new Space(),
            new Row(gap: 10) { offer.Rewards.Take(4).Select(reward => Items.Cell(reward, 108, tells: false)) },
        };
    }

    /// <summary>Somebody in the outfit that it brings.</summary>
    private static Figure Star(Festival festival, IapConfigItem offer, float scale) =>
        new(SkinStand.SkinsOf([offer]) is [var skin, ..] ? PathUtils.GetLook(skin) : festival.Host, scale: scale);
}
