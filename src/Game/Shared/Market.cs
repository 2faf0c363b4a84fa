using Emberhold.Shop;
using static Emberhold.Art.ColourExtensions;

namespace Emberhold.Shared;

/// <summary>Something on a market's shelf.</summary>
/// <param name="Price">What it costs: an amount of 0 is a present; null is an ad.</param>
/// <param name="Left">How often it can still be had.</param>
/// <param name="Most">How often in all; 0 shows no limit.</param>
public sealed record Good(ResourceDataExtra Item, ResourceData? Price, int Left, int Most, Action Buy)
{
    /// <summary>The colour of its card; without one it is plain.</summary>
    public RarityType Rarity { get; init; } = RarityType.None;

    /// <summary>"-20%", or nothing.</summary>
    public string Discount { get; init; } = "";

    /// <summary>Comes along with it.</summary>
    public ResourceDataExtra? Bonus { get; init; }

    public bool IsFree => Price is { ResourceNumber: 0 };

    /// <summary>Sold one or several at a time.</summary>
    /// <param name="changed">After somebody has bought.</param>
    public static Good Of(Trade trade, int most, Action? changed = null) =>
        new(trade.Item, trade.Price, trade.Left(), most, () => PopupUtils.ShowPopupBuyResourceMultiple(trade, changed))
        {
            Bonus = trade.Bonus,
        };
}

/// <summary>The shelves that all markets have in common.</summary>
public static class Market
{
    private const int InRow = 3;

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
    public static Row Refresh(ResourceData price, int free, Action refresh) =>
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
                .Click(() => PopupUtils.AskForGems(free > 0 ? null : price, [], refresh)),
        };

    /// <summary>Three on a board. All of them say how many are left, or none.</summary>
    public static Grid Shelf(IEnumerable<Good> goods)
    {
        Good[] all = [.. goods];
        bool isCounted = Array.Exists(all, good => good.Most > 1);
        return new(1, gap: 20)
        {
            all.Select((good, i) => Card(good, isCounted).Named($"good {i}"))
                .Chunk(InRow)
                .Select(row => new Column(gap: -6)
                {
                    new Grid(InRow, gap: 18) { row },
                    new Drawing((pen, box) => pen.Draw("ui/shelf", box, 40)).Size(height: 54),
                }),
        };
    }

    private static Column Card(Good good, bool isCounted)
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
            new Row(gap: 8, centred: true) { Items.Cell(good.Item, 140), good.Bonus is { } bonus ? Items.Cell(bonus, 96) : null },
            !isCounted || good.Most == 0
                ? null
                : new Label(LocalizeUtils.GetLimit($"{good.Left}/{good.Most}"), Style.Count, isLeft ? Tint.Quiet : Tint.Bad),
            Price(good, isLeft).Size(height: 76).Named("buy").Click(good.Buy),
        }
            .Disabled(!isLeft)
            .Refused(() => PopupUtils.ShowToastMessage("common/sold_out"))
            .Tag(isLeft ? good.Discount : "")
            .Badge(isLeft && (good.IsFree || good.Price == null));
    }

    private static Button Price(Good good, bool isLeft) =>
        !isLeft ? new("common/sold_out", small: true)
        : good.Price is not { } price ? new("shop/watch", ButtonKind.Go, "speech-bubble", small: true)
        : good.IsFree ? new("button/free_name", ButtonKind.Act, small: true)
        : Offers.Pay(price);
}
