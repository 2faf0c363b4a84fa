using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Text. Sentences wrap; names and numbers stay on one line and shrink until they fit.</summary>
/// <remarks>Tags colour and strike: &lt;color=good&gt;+12&lt;/color&gt;, &lt;s&gt;200&lt;/s&gt;.</remarks>
public sealed class Label(string text, Style? style = null, SKColor? colour = null) : Widget
{
    private const float Green = 1;

    private readonly double? number;
    private Place place;
    private double from;
    private double since = -1,
        risen = double.NegativeInfinity;
    private bool counts,
        rises,
        isTyped;
    private int shown = int.MaxValue;
    private Revealing? reveal;

    public Label(double number, Style? style = null, SKColor? colour = null)
        : this(Texts.Number(number), style ?? Style.Value, colour) => this.number = number;

    /// <summary>What a player typed, such as a name. It never writes over what stands beside it.</summary>
    public static Label Typed(string? text, Style style) => new(Texts.Typed(text ?? ""), style) { isTyped = true };

    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Invalidate();
        }
    } = text;

    public SKColor? Colour { get; set; } = colour;

    /// <summary>Letters smaller than intended, because they had no room.</summary>
    public float Squeeze => Lay(Box.Width).Scale;

    /// <summary>How many letters are seen, tags not counted.</summary>
    public int Shown
    {
        get => Math.Min(shown, Length);
        set => shown = value;
    }

    public int Length => Lay(Box.Width > 0 ? Box.Width : Ui.Wide).Length;

    /// <summary>Where its letters are seen now: often in a small part of its box.</summary>
    public SKRect Written
    {
        get
        {
            var text = Lay(Box.Width);
            float left = Box.Left + (Box.Width - text.Width) * Math.Max(0, place.X);
            return OnScreen(SKRect.Create(left, Box.MidY - text.Height / 2, text.Width, text.Height));
        }
    }

    /// <summary>When the view is refreshed with another number, it counts there instead of jumping.</summary>
    public Label Counting()
    {
        counts = true;
        return this;
    }

    /// <summary>When the view is refreshed with something else to tell, it is green for a moment: it got better.</summary>
    public Label Rising()
    {
        rises = true;
        return this;
    }

    /// <summary>
    /// Letter after letter. Ends when all stand there, at once when
    /// <see cref="Shown"/> is set to the end; a refreshed view goes on with it.
    /// </summary>
    public async Task Reveal(float lettersASecond = 40)
    {
        (shown, reveal) = (0, new() { Label = this });
        var own = reveal;
        for (double letters = 0; own.Label is { IsDestroyed: false } label && label.reveal == own && label.shown < label.Length; )
        {
            await Wait.NextFrame();
            label = own.Label;
            letters += Time.RealDelta * lettersASecond;
            if ((int)letters <= label.shown || label.shown >= label.Length)
                continue;
            label.shown = (int)letters;
            if (label.shown % 3 == 1)
                Audio.Play("TextDialog");
        }
        if (own.Label.reveal == own)
            own.Label.shown = int.MaxValue;
    }

    /// <summary>Follows its label when the view is built anew.</summary>
    private sealed class Revealing
    {
        public required Label Label;
    }

    private TextBlock Lay(float room) => TextBlock.Of(Text, style ?? Style.Text, room, isTyped);

    protected override SKSize Wish(float room)
    {
        var text = Lay(room);
        return new(MathF.Ceiling(text.Width), text.Height);
    }

    protected override void Settle(Place place) => this.place = place;

    protected internal override void Inherit(Widget old)
    {
        var before = (Label)old;
        risen = rises && before.Text != Text ? Time.RealNow : before.risen;
        if (before.Text == Text)
        {
            (shown, reveal) = (before.shown, before.reveal);
            if (reveal != null)
                reveal.Label = this;
        }
        if (counts && before.number is { } last && number is { } now && last != now)
            (from, since) = (last, Time.RealNow);
    }

    protected override void Paint(Pen pen)
    {
        var colour = Time.RealNow < risen + Green ? Tint.Good : Colour;
        if (since >= 0 && number is { } to)
        {
            float share = (float)(Time.RealNow - since) / Motion.Counting;
            if (share >= 1)
                since = -1;
            else
            {
                string now = Texts.Number(Math.Round(from + (to - from) * Ease.OutCubic.At(share)));
                pen.Write(now, style ?? Style.Value, Box, place, colour);
                return;
            }
        }
        pen.Write(Lay(Box.Width), Box, place, colour, shown);
    }
}

/// <summary>A living unit on its feet: as large as its room, or at one scale for several who stand together.</summary>
public sealed class Figure : Widget
{
    private readonly float scale;

    /// <param name="clip">What it does, again and again.</param>
    public Figure(string unit, string clip = "idle", float scale = 0)
    {
        this.scale = scale;
        Player = Add(new FigurePlayer { Look = unit, InRealTime = true });
        if (Player.CanPlay(clip))
            Player.Play(clip, loop: true);
    }

    /// <summary>Plays its clips.</summary>
    public FigurePlayer Player { get; }

    /// <summary>Its scale is what it has at most: nothing of it leaves its room, also when it becomes something larger.</summary>
    public bool IsWhole { get; init; }

    /// <summary>Where it is seen as it stands, with all that it carries: its room may be larger.</summary>
    public SKRect Shown
    {
        get
        {
            var (left, right) = Reach;
            float foot = Foot;
            return OnScreen(new(foot - left, Box.Bottom + Size * Player.Standing.Top, foot + right, Box.Bottom));
        }
    }

    protected internal override void Inherit(Widget old) => Player.GoOn(((Figure)old).Player);

    protected internal override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, room);

    protected override void Paint(Pen pen)
    {
        if (pen.State.IsGrey)
        {
            if (scale == 0)
                pen.Unit(Player.Look, Box);
            else
                pen.Unit(Player.Look, new SKPoint(Box.MidX, Box.Bottom), scale);
            return;
        }
        var state = pen.State;
        float size = Size;
        pen.Transform(Matrix3x2.CreateScale(scale < 0 ? -size : size, size) * Matrix3x2.CreateTranslation(Foot, Box.Bottom));
        Player.DrawShadow(pen);
        Player.Draw(pen);
        pen.State = state;
    }

    private float Size
    {
        get
        {
            if (scale == 0)
                return Player.Fitting(Box.Size);
            float size = Math.Abs(scale);
            return IsWhole
                ? Math.Min(size, Math.Min(Box.Height / -Player.Standing.Top, Box.Width / Player.Standing.Width))
                : size;
        }
    }

    /// <summary>To the left and to the right of its feet.</summary>
    private (float Left, float Right) Reach
    {
        get
        {
            var (size, reach) = (Size, Player.Standing);
            return scale < 0 ? (size * reach.Right, size * -reach.Left) : (size * -reach.Left, size * reach.Right);
        }
    }

    /// <summary>In the middle, or so far beside it that the edge of the screen cuts no lantern off.</summary>
    private float Foot
    {
        get
        {
            var (left, right) = Reach;
            if (IsWhole)
                return Math.Max(Box.Left + left, Math.Min(Box.MidX, Box.Right - right));
            float wide = Ui.Size.Width;
            return Box.Left < 0 || Box.Right > wide || left + right > wide ? Box.MidX : Math.Clamp(Box.MidX, left, wide - right);
        }
    }
}

/// <summary>A picture of its own, drawn anew every frame: a map with the player on it, a light.</summary>
public sealed class Drawing(Action<Pen, SKRect> draw) : Widget
{
    protected internal override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, 0);

    protected override void Paint(Pen pen) => draw(pen, Box);
}

/// <summary>A picture painted once for its size and then only shown: a landscape, a sky. The key says what it is.</summary>
/// <param name="paint">Paints into a box that begins at 0,0. It runs on another thread.</param>
/// <param name="fineness">Soft pictures need only a share of the screen's pixels.</param>
public sealed class Painting(string key, Action<SKCanvas, SKRect> paint, float fineness = 1) : Widget
{
    protected internal override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, 0);

    protected override void Paint(Pen pen) => pen.Paint(key, Box, paint, fineness);
}

/// <summary>Pushes its neighbours apart.</summary>
public sealed class Space : Widget
{
    public Space() => this.Grow();

    protected override SKSize Wish(float room) => SKSize.Empty;

    protected override void Paint(Pen pen) { }
}
