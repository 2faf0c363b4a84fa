using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The title of a window, or of a great moment.</summary>
public sealed class Ribbon : Widget
{
    private const float Tall = 126,
        Tails = 200;

    /// <summary>The share of its width between the folds, and how small a title becomes before it reaches into them.</summary>
    private const float Flat = 0.67f,
        Small = 0.85f;

    private readonly SKColor? colour;
    private readonly Label title;
    private float whole;

    public Ribbon(string text, SKColor? colour = null)
    {
        this.colour = colour;
        title = new(text, Style.Title) { Parent = this };
    }

    protected override SKSize Wish(float room)
    {
        whole = title.Measure(room).Width;
        return new(Math.Clamp(Math.Max(whole + Tails + 40, whole / Flat), 480, Math.Max(480, room)), Tall);
    }

    protected override void Settle(Place place)
    {
        float wide = Math.Max(Box.Width * Flat, Math.Min(whole * Small, Box.Width - Tails));
        title.Arrange(SKRect.Create(Box.MidX - wide / 2, Box.Top, wide, 94), Place.Centre, wide: true, tall: true);
    }

    protected override void Paint(Pen pen)
    {
        pen.Draw("ui/ribbon", Box, 0, colour);
        PaintParts(pen);
    }
}

/// <summary>A window over another view: its title on a ribbon, a button to close it, and what it shows, from top to bottom.</summary>
public sealed class Window : Column
{
    private readonly Ribbon ribbon;
    private readonly RoundButton? close;

    /// <param name="closes">False for a question that must be answered.</param>
    public Window(string title, bool closes = true, float gap = 24)
        : base(Frame.Window, gap, centred: true)
    {
        ribbon = new(title) { IsApart = true, Parent = this };
        if (closes)
            close = new RoundButton("close", colour: Tint.Red, size: 88) { IsApart = true, Parent = this }
                .Click(() => View?.Root.Back())
                .Sounds("Back")
                .Named("close");
        this.Size(980).At(Place.Centre);
    }

    /// <summary>Can be left without an answer: by its button, the back key, a tap beside it.</summary>
    public bool Closes => close != null;

    protected override SKRect Room => new(48, 104, 48, 52);

    protected override void Settle(Place place)
    {
        base.Settle(place);
        ribbon.Arrange(SKRect.Create(Box.Left + 80, Box.Top - 46, Box.Width - 160, 126), Place.Centre);
        close?.Arrange(SKRect.Create(Box.Right - 66, Box.Top - 30, 88, 88), Place.Centre, wide: true, tall: true);
    }
}

/// <summary>
/// A view that fills the screen: the way back, its title, what the player holds, and below them what
/// it shows. It is two pages wide where they find room; the title then goes aside with what does.
/// </summary>
public sealed class Page : Column
{
    private const float Edge = 28;

    private readonly Widget backdrop;
    private readonly Widget? bar;
    private readonly Row head;

    /// <param name="bar">The player's strip, in the town and in the modes.</param>
    /// <param name="money">What the player holds, where there is no strip.</param>
    public Page(
        string title,
        Widget? backdrop = null,
        Widget? bar = null,
        params (string Icon, double Number, double Most)[] money
    )
        : base(gap: 24)
    {
        this.backdrop = backdrop ?? Backdrop.Night();
        this.backdrop.IsApart = true;
        this.backdrop.Parent = this;
        this.At(Place.Fill);
        Add(this.bar = Ui.IsBroad ? bar?.Size(Ui.Wide - 2 * Edge) : bar);
        Add(
            head = new Row
            {
                new RoundButton("back").Click(() => View?.Root.Back()).Sounds("Back").Named("back"),
                new Label(title, Style.Title).Grow(),
                money.Select(held => new Counter(held.Icon, held.Number, held.Most)),
            }
        );
    }

    protected override bool GoesAside(Widget part) => part.IsAside || part == head || part == bar;

    /// <summary>At the right end of its title: what explains the page.</summary>
    public Page Corner(Widget button)
    {
        head.Add(button);
        return this;
    }

    public override bool IsSolid => true;

    /// <summary>In a window that is wider still it stays together, in the middle.</summary>
    protected override SKRect Room
    {
        get
        {
            float side = Math.Max(0, (Box.Width - Ui.Breadth) / 2) + Edge;
            var free = Ui.Margins;
            return new(
                Math.Max(side, free.Left + Edge),
                Edge + free.Top,
                Math.Max(side, free.Right + Edge),
                Edge + 8 + free.Bottom
            );
        }
    }

    protected override void Settle(Place place)
    {
        base.Settle(place);
        backdrop.Arrange(Box, Place.Centre, wide: true, tall: true);
    }

    protected override void PaintChildren(Pen pen)
    {
        backdrop.Draw(pen);
        PaintPlate(pen);
        foreach (var child in Placed)
            child.Draw(pen);
    }
}

/// <summary>A wide card with a picture, and what is said about it at its left: a mode, a banner, an event.</summary>
public sealed class Poster : Column
{
    private readonly Widget picture;
    private readonly float height;

    public Poster(Widget picture, float height = 230, float gap = 6)
        : base(gap: gap)
    {
        (this.picture, this.height) = (picture, height);
        picture.IsApart = true;
        picture.Parent = this;
    }

    protected override float Radius => 24;
    public override bool IsSolid => true;
    protected override SKRect Room => new(32, 26, 32, 26);

    protected override SKSize WishInside(float room) => new(room, height - Room.Top - Room.Bottom);

    protected override void Settle(Place place)
    {
        base.Settle(place);
        picture.Arrange(Box, Place.Centre, wide: true, tall: true);
    }

    protected override void PaintChildren(Pen pen)
    {
        pen.Shadow(Box, Radius, 10);
        var state = pen.State;
        pen.Within(Box);
        picture.Draw(pen);
        if (Placed.Length > 0)
            pen.Shade(
                new(Box.Left, Box.Top, Box.Left + Box.Width * 0.6f, Box.Bottom),
                Tint.Night.WithAlpha(204),
                Tint.Night.WithAlpha(0),
                across: true
            );
        pen.State = state;
        // The frame covers the corners of the picture.
        pen.Ring(Box, Radius, 4.5f, Inks.Interface, SKColor.Parse("#EDB545"));
        foreach (var child in Placed)
            child.Draw(pen);
    }
}

/// <summary>Somebody says something: a keeper greets, a hero comments, nothing is here yet.</summary>
public sealed class Speech : Row
{
    public Speech(string speaker, string text, string name = "")
        : base(gap: 30)
    {
        Add(new Face(speaker));
        Add(
            new Column(Frame.Paper, gap: 4)
            {
                name == "" ? null : new Label(name, Style.Heading, SKColor.Parse("#8C2F16")),
                new Label(text).As(out var said),
            }.Grow()
        );
        Said = said;
    }

    /// <summary>What is said: to reveal it letter by letter.</summary>
    public Label Said { get; }

    protected override void PaintChildren(Pen pen)
    {
        base.PaintChildren(pen);
        pen.Tail(new(Parts[^1].Box.Left + 4, Parts[0].Box.MidY));
    }
}

/// <summary>A short message that goes by itself.</summary>
public sealed class Toast : Row
{
    private const float Widest = 960;

    public Toast(string text, string icon, SKColor colour)
        : base(Frame.Toast with { Colour = colour }, gap: 18)
    {
        Add(new Icon(icon, 60));
        Add(new Label(text, Style.Note));
        this.At(Place.Centre);
    }

    /// <summary>No wider than its longest line.</summary>
    protected override SKSize WishInside(float room)
    {
        var icon = Parts[0].Measure(room);
        var text = Parts[1].Measure(Math.Min(room, Widest) - icon.Width - Gap);
        return new(icon.Width + Gap + text.Width, Math.Max(icon.Height, text.Height));
    }

    /// <summary>Says no, and is heard.</summary>
    internal bool Refuses { get; private init; }

    public override bool IsSolid => false;

    /// <summary>It worked.</summary>
    public static Toast Done(string text, string icon = "done") => new(text, icon, SKColor.Parse("#2C7A45"));

    /// <summary>It can't be done, and why.</summary>
    public static Toast Refused(string text) => new(text, "warning", SKColor.Parse("#8C2C46")) { Refuses = true };
}
