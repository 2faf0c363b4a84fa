using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>The gifts of one side at one step of a pass.</summary>
public readonly record struct PassGift(ResourceDataExtra[] Gifts, bool IsDue, bool IsTaken);

/// <summary>
/// The road of every pass: two gifts at each step,
/// one at each side, and between them what the step asks.
/// </summary>
public static class PassRoad
{
    private const float Wide = 170,
        Gap = 20;

    public static Row Heads() =>
        new(gap: Gap)
        {
            new Row(Frame.Plate, centred: true) { new Label("shop/pass_free", Style.Count) }.Grow(),
            new Space().Size(Wide),
            new Row(Frame.Plate, centred: true) { new Label("shop/pass_premium", Style.Count, Tint.Gold) }.Grow(),
        };

    /// <param name="card">In the colour of its event.</param>
    public static Row Step(Widget mark, PassGift first, PassGift second, Frame? card = null) =>
        new(gap: Gap) { Side(first, card ?? Frame.Card).Grow(), mark.Size(Wide), Side(second, card ?? Frame.Card).Grow() };

    private static Row Side(PassGift side, Frame card) =>
        new Row(side.IsDue ? Frame.Ready : card, centred: true)
        {
            side.Gifts.Select(gift => Items.Cell(gift, 124).Done(side.IsTaken)),
            // One alone leaves room for its name.
            side.Gifts
                is [var gift]
                ? new Label(LocalizeUtils.GetNameItem(gift), Style.Count, side.IsTaken ? Tint.Quiet : null).Grow()
                : null,
        };
}
