/*
 * Builds the festival's selling windows: goods for its own money, parcels, and one limited offer.
 * The pages hold no state and read Festival.Season at each build, leaving the goods to
 * FestivalGoods and the limited offer's price to Offers. FestivalPackages puts the banner of
 * FestivalLimited on top where there is such an offer, and a tap on it opens that window.
 */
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
        // The sum tells Head how tall the goods are, in rows of three at 345, with 70 more for
        // each shelf if there are several. Shelves of 7 and 3 goods make 1035 + 70 + 345 + 70 =
        // 1520, and Head fits its poster to what remains.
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
        // The banner needs both a window to open and an offer in the season. If either is missing,
        // the host's poster takes its place: 5 parcels count as 950 tall, which leaves it 690
        // before Head applies its limits.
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

/// <summary>One big thing, so many times and no more.</summary>
[FestivalPage(typeof(FestivalLimited))]
public sealed class FestivalLimited : FestivalView
{
    public override bool IsFullScreen => false;

    public override Widget Build()
    {
        // The window can be opened when the season has no such offer, and then says so. Below this
        // point the offer is there.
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
                // An offer without a discount text puts null here, so no empty label is made.
                Offers.Discount(offer) is not "" and var discount ? new Label(discount, Style.Title, Tint.Gold) : null,
                new Space(),
                TimeLeft(),
            },
            Items.Cells(offer.Rewards, 150),
            new Label(LocalizeUtils.GetLimit($"{Purchases.Left(offer)}"), Style.Count, Tint.Quiet),
            Offers.Price(offer, small: false).Size(520).At(Place.Centre),
        };
    }

    /// <summary>The same, small, where it leads there. In a wide window it has the left page for itself.</summary>
    internal static Poster Banner(Festival festival, IapConfigItem offer)
    {
        // One factor enlarges the figure and its box together, so they must change together: at
        // 2.2 the scale is 2.42 and the box 660 by 638. The poster's height is chosen separately.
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
