using Emberhold.Shop;
using Emberhold.UserData;
using static Emberhold.Art.ColourExtensions;

namespace Emberhold.Shared;

/// <summary>Something on a market's shelf.</summary>
/// <param name="Most">How often it can be had in all; 0 shows no limit.</param>
public sealed record Good(Trade Trade, int Most, Action Buy)
{
    /// <summary>How often it could still be had when it was put there.</summary>
    public int Left { get; } = Trade.Left();

    /// <summary>The colour of its card; without one it is plain.</summary>
    public RarityType Rarity { get; init; } = RarityType.None;

    /// <summary>"-20%", or nothing.</summary>
    public string Discount { get; init; } = "";

    /// <summary>It comes again tomorrow, and the others don't.</summary>
    public bool IsToday { get; init; }

    public ResourceDataExtra Item => Trade.Item;

    /// <summary>Sold one or several at a time.</summary>
    /// <param name="changed">After somebody has bought.</param>
    public static Good Of(Trade trade, int most, Action? changed = null) =>
        new(trade, most, () => PopupUtils.ShowPopupBuyResourceMultiple(trade, changed));

    /// <summary>Sold one at a time, with a tap.</summary>
    /// <param name="changed">After somebody has bought.</param>
    public static Good One(Trade trade, int most, Action? changed = null) =>
        new(trade, most, () => PopupUtils.AskForGems(trade.Price, trade.GoodsOf(1), () => Till.Buy(trade, 1, changed).Forget()));
}

/// <summary>The shelves that all markets have in common.</summary>
public static class Market
{
    private const int InRow = 3;
    private const string SoldOut = "common/sold_out";

    /// <summary>When new goods come, and the button that brings them now.</summary>
    public static Row Head(long seconds, Widget refresh) => new() { new Countdown(seconds, "common/refresh_in").Grow(), refresh };

    /// <summary>A market with a house of its own: who sells, and when there is something new.</summary>
    /// <param name="picture">What lies behind the stall.</param>
    public static Widget Stall(Widget picture, string keeper, long seconds, Action? ended = null, Widget? corner = null) =>
        new Diorama(picture, 300)
        {
            new Drawing((pen, box) => pen.Whole("building/market-small", box)).Size(320, 240).At(Place.BottomLeft, 24, -24),
            new Figure(keeper, scale: 0.92f).Size(220, 240).At(Place.BottomLeft, 300, -22),
            seconds > 0 ? Items.Clock(seconds, "common/refresh_in", ended).At(Place.BottomRight, -24, -22) : null,
            corner?.At(Place.TopRight, -22, 20),
        };

    /// <summary>The button that brings other goods.</summary>
    /// <param name="free">How many changes cost nothing today.</param>
    public static Row Refresh(ResourceData price, int free, Func<Refusal?> change, Action changed) =>
        new(gap: 14)
        {
            free > 0 ? new Label(LocalizeUtils.GetFormattedText("common/free_runs", free), Style.Count, Tint.Good) : null,
            new Button(
                "common/refresh",
                ButtonKind.Go,
                "swap",
                small: true,
                costs: free > 0 ? [] : [Items.Price(price.MoneyType, price.ResourceNumber)]
            )
                .Named("refresh")
                .Click(() => PopupUtils.AskForGems(free > 0 ? null : price, [], () =>
                    {
                        if (change() is { } why)
                            PopupUtils.Explain(why);
                        else
                            changed();
                    })),
        };

    /// <summary>Three on a board. What has a limit says how much of it is left.</summary>
    public static Grid Shelf(IEnumerable<Good> goods) =>
        new(1, gap: 20)
        {
            goods
                .Select((good, i) => Card(good).Named($"good {i}"))
                .Chunk(InRow)
                .Select(row => new Column(gap: -6)
                {
                    new Grid(InRow, gap: 18) { row },
                    new Drawing((pen, box) => pen.Draw("ui/shelf", box, 40)).Size(height: 54),
                }),
        };

    private static Column Card(Good good)
    {
        bool isLeft = good.Left > 0;
        return new Column(
            good.Rarity == RarityType.None
                ? Frame.Card
                : Frame.Card with
                {
                    Colour = Tint.Rarity[(int)good.Rarity].Mix(Tint.Night, 0.25f),
                },
            gap: 10,
            centred: true
        )
        {
            new Label(LocalizeUtils.GetNameItem(good.Item), Style.Count),
            new Row(gap: 8, centred: true)
            {
                Items.Cell(good.Item, 140),
                good.Trade.Bonus.Select(bonus => Items.Cell(bonus, 96)),
            },
            good.Most == 0
                ? null
                : new Label(
                    LocalizeUtils.GetLimit($"{good.Left}/{good.Most}", good.IsToday),
                    Style.Count,
                    isLeft ? Tint.Quiet : Tint.Bad
                ),
            Price(good).Size(height: 76).Named("buy"),
        }
            .Disabled(isLeft ? null : SoldOut)
            .Tag(isLeft ? good.Discount : "")
            .Badge(isLeft && good.Trade.Price is null or { ResourceNumber: 0 });
    }

    /// <summary>The button alone. It sells the good, or says that there is none left.</summary>
    public static Button Price(Good good)
    {
        bool isLeft = good.Left > 0;
        var button = good.Trade.Price switch
        {
            _ when !isLeft => new Button(SoldOut, small: true),
            null => new Button("shop/watch", ButtonKind.Go, "speech-bubble", small: true),
            { ResourceNumber: 0 } => new Button("button/free_name", ButtonKind.Act, small: true),
            var price => Offers.Pay(price),
        };
        return button.Disabled(isLeft ? null : SoldOut).Click(good.Buy);
    }
}
