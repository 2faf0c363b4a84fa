using Emberhold.Shared;
using SkiaSharp;
using static Emberhold.Art.ColourExtensions;

namespace Emberhold.Modes.Dungeons;

/// <summary>A floor cut in stone: what it asks, what it pays, and the way in. A closed one says what opens it.</summary>
internal sealed class FloorSlab : Row
{
    /// <param name="number">From 1; the one before it opens it.</param>
    /// <param name="name">By which its button is found.</param>
    public FloorSlab(
        int number,
        SKColor stone,
        bool isOpen,
        bool isWon,
        Widget asks,
        IEnumerable<Widget> pays,
        string name,
        Action enter
    )
        : base(new Frame("building/stone-slab", 56, 24, Shadow: 6, Colour: isOpen ? stone : stone.Mix(Tint.Night, 0.5f)), gap: 16)
    {
        Add(
            new Row(Frame.Plate, gap: 0, centred: true) { new Label(number, Style.Title, isOpen ? null : Tint.Quiet) }.Size(
                96,
                96
            )
        );
        Add(asks.Grow());
        Add(pays);
        Add(
            isOpen
                ? new Button("common/enter", isWon ? ButtonKind.Go : ButtonKind.Act, small: true)
                    .Named(name)
                    .Size(170)
                    .Click(enter)
                : new Stack { new Icon("locked", 72).At(Place.Centre) }.Size(170, 76)
        );
        if (!isOpen)
            this.Click(() =>
                PopupUtils.ShowToastMessage(LocalizeUtils.GetFormattedText("toast_message/unlock_when_clear_stage_x", number - 1))
            );
    }
}
