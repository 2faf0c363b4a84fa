using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>What a button does decides its colour.</summary>
public enum ButtonKind
{
    /// <summary>Leads on or opens something: blue.</summary>
    Go,

    /// <summary>The main action of the view; there is one: green.</summary>
    Act,

    /// <summary>Spends gems or tickets: gold.</summary>
    Summon,

    /// <summary>Gives up or throws away: red.</summary>
    Leave,
}

/// <summary>What something costs, and what the player holds of it.</summary>
public sealed record Price(string Icon, double Amount, double? Held = null)
{
    public override string ToString()
    {
        double shown = Texts.RoundUp(Amount);
        string price = Texts.Number(shown);
        return Held switch
        {
            null => price,
            // Whoever can pay never reads that it is too little.
            { } held when held >= Amount => $"<color=good>{Texts.Number(Math.Max(held, shown))}</color>/{price}",
            { } held => $"<color=bad>{Texts.Number(held)}</color>/{price}",
        };
    }
}

/// <summary>A button with its text, perhaps an icon, and what it costs. It is as wide as its text, or as its share of a row.</summary>
public sealed class Button : Column
{
    private readonly ButtonKind kind;
    private readonly bool small;

    public Button(string text, ButtonKind kind = ButtonKind.Go, string? icon = null, bool small = false, params Price[] costs)
        : base(gap: 0, centred: true)
    {
        (this.kind, this.small) = (kind, small);
        Add(
            new Row(gap: 10, centred: true)
            {
                icon == null ? null : new Icon(icon, small ? 40 : 52),
                new Label(text, small ? Style.Count : Style.Value),
            }
        );
        if (costs.Length > 0)
            Add(new Row(gap: 18, centred: true) { costs.Select(cost => new Cost(cost)) });
    }

    internal bool IsMain => kind == ButtonKind.Act && !small && !IsDisabled;
    protected override float Radius => Box.Height * 0.3f;
    protected internal override bool IsWide => false;
    public override bool IsSolid => true;
    protected override SKRect Room => small ? new(24, 8, 24, 14) : new(28, 14, 28, 22);

    protected override SKSize WishInside(float room)
    {
        var size = base.WishInside(room);
        return new(Math.Max(size.Width, small ? 120 : 220), Math.Max(size.Height, small ? 54 : 72));
    }

    protected override void Paint(Pen pen)
    {
        var colour = kind switch
        {
            ButtonKind.Act => Tint.Green,
            ButtonKind.Summon => Tint.Amber,
            ButtonKind.Leave => Tint.Red,
            _ => Tint.Blue,
        };
        if (!IsPressed)
            pen.Shadow(Box, Radius, 9);
        pen.Draw(IsPressed ? "ui/button-pressed" : "ui/button", Box, 62, colour, Box.Height / 110);
        if (IsPressed)
            pen.Transform(Matrix3x2.CreateTranslation(0, Box.Height * 0.06f));
        PaintChildren(pen);
    }
}

/// <summary>An icon and an amount: of a price what is held and needed, green or red.</summary>
public sealed class Cost : Row
{
    public Cost(Price price)
        : this(price.Icon, price.ToString()) { }

    /// <summary>What comes, which must never look like more than it is.</summary>
    public Cost(string icon, double amount)
        : this(icon, Texts.Number(amount)) { }

    private Cost(string icon, string amount)
        : base(gap: 6)
    {
        Add(new Icon(icon, 40));
        Add(new Label(amount, Style.Count));
    }

    protected internal override bool IsWide => false;
}

/// <summary>What is left of a time: until a season ends, a chest is full, a building is done. It follows the clock on the wall.</summary>
public sealed class Countdown : Row
{
    /// <summary>What began with nothing left ends a moment later: a view that builds it anew each time mustn't spin.</summary>
    private const double Moment = 1;

    private readonly DateTimeOffset end;
    private readonly double since = Time.RealNow;
    private readonly bool wasOver;
    private readonly Action? ended;
    private readonly double redFor;
    private readonly Label label;
    private long seconds = long.MinValue;
    private bool isOver;

    /// <param name="left">Seconds; none are left below 0, too.</param>
    /// <param name="ended">Runs once when nothing is left; most views refresh then.</param>
    /// <param name="redFor">So many seconds before the end it turns red. Else it never does.</param>
    public Countdown(
        double left,
        string text = "",
        Action? ended = null,
        Func<TimeSpan, string>? format = null,
        bool plain = false,
        bool isOnPaper = false,
        double redFor = -1
    )
        : base(gap: 10, centred: plain)
    {
        (end, wasOver, this.ended, this.redFor) = (Time.WallClock().AddSeconds(left), left <= 0, ended, redFor);
        Format = format ?? Texts.Time;
        if (!plain)
            Add(new Icon("cooldown", 44));
        if (text != "")
            Add(text);
        Add(label = new Label("", isOnPaper ? Style.Heading : Style.Value));
        Tell();
        this.EachFrame(Tell);
    }

    private Func<TimeSpan, string> Format { get; }

    public TimeSpan Left => end - Time.WallClock() is { Ticks: > 0 } left ? left : TimeSpan.Zero;

    protected internal override bool IsWide => false;

    private void Tell()
    {
        long now = (long)Math.Ceiling(Left.TotalSeconds);
        if (now != seconds)
        {
            seconds = now;
            string text = Format(TimeSpan.FromSeconds(now));
            label.Text = now <= redFor ? $"<color=bad>{text}</color>" : text;
        }
        if (now > 0 || isOver || !ActiveInHierarchy || wasOver && Time.RealNow - since < Moment)
            return;
        isOver = true;
        ended?.Invoke();
    }
}

/// <summary>A round button with an icon, and its name below when it leads somewhere.</summary>
public sealed class RoundButton : Column
{
    private readonly SKColor colour;
    private readonly float size;

    public RoundButton(string icon, string name = "", SKColor? colour = null, float size = 96)
        : base(gap: -10, centred: true)
    {
        (this.colour, this.size) = (colour ?? Tint.Blue, size);
        Add(new Icon(icon, size, inset: 0.2f));
        if (name != "")
            Add(new Label(name, Style.Count));
    }

    protected override float Radius => size / 2;

    /// <summary>The round part. Its name may be wider.</summary>
    protected override SKRect Face => Parts[0].Box;
    protected internal override bool IsWide => false;
    protected internal override bool IsRigid => true;
    public override bool IsSolid => true;

    /// <summary>Its name lies on the open ground: it can be read there even when the button is locked.</summary>
    protected override void PaintChildren(Pen pen)
    {
        pen.Shadow(Face, size / 2, 8);
        pen.Whole("ui/round-button", SKRect.Inflate(Face, size * 0.07f, size * 0.07f), colour);
        Parts[0].Draw(pen);
        if (Parts.Count > 1)
        {
            pen.State = pen.State with { IsGrey = false };
            Parts[1].Draw(pen);
        }
    }
}

/// <summary>A switch: on or off.</summary>
public sealed class Toggle : Widget
{
    private readonly bool on;
    private float share;

    public Toggle(bool on, Action<bool>? changed = null)
    {
        (this.on, share) = (on, on ? 1 : 0);
        this.Switched(on).Click(() => changed?.Invoke(!on));
    }

    protected override float Radius => 32;
    protected internal override bool IsRigid => true;

    protected override SKSize Wish(float room) => new(132, 76);

    protected internal override void Inherit(Widget old) => share = ((Toggle)old).share;

    protected override void Paint(Pen pen)
    {
        share += Math.Clamp((on ? 1 : 0) - share, -Time.RealDelta / 0.12f, Time.RealDelta / 0.12f);
        var track = SKRect.Create(Box.Left + 4, Box.MidY - 27, Box.Width - 8, 54);
        pen.Draw("ui/bar", track, 15, scale: 1.8f);
        if (share > 0.02f)
        {
            var state = pen.State;
            pen.Fade(share);
            pen.Draw("ui/bar-fill", track, 15, Tint.Green, 1.8f);
            pen.State = state;
        }
        var knob = SKRect.Create(Box.Left + share * (Box.Width - 76), Box.Top, 76, 76);
        pen.Whole("ui/round-button", knob, on ? Tint.Amber : Tint.Indigo.Mix(Tint.White, 0.3f));
    }
}

/// <summary>One of several, chosen from a list that opens below.</summary>
public sealed class DropDown : Row
{
    public DropDown(IReadOnlyList<string> options, int chosen, Action<int>? changed = null)
        : base(Frame.Card, gap: 12)
    {
        Add(new Label(options.Count == 0 ? "" : options[Math.Clamp(chosen, 0, options.Count - 1)], Style.Value).Grow());
        Add(new Icon("next", 40) { Rotation = 90 });
        this.Click(() => Ui.Open(new Choices(this, options, chosen, changed)));
    }

    protected override SKRect Room => new(26, 12, 22, 16);

    private sealed class Choices(DropDown field, IReadOnlyList<string> options, int chosen, Action<int>? changed) : View
    {
        private const float RowHeight = 84,
            Most = 720;

        protected internal override bool ClosesOutside => true;

        public override Widget Build()
        {
            var under = field.ScreenBox;
            float height = Math.Min(Most, options.Count * RowHeight + 44);
            bool above = under.Bottom + height > Ui.Area.Bottom;
            return new Column(Frame.Well with { Colour = Tint.Indigo.Mix(Tint.Night, 0.4f), Shadow = 14 })
            {
                new Scroll(gap: 0, from: Math.Max(0, (chosen - 3) * RowHeight)) { options.Select(Option) },
            }
                .Size(under.Width, height)
                .At(Place.TopLeft, under.Left, above ? under.Top - height - 8 : under.Bottom + 8);
        }

        private Widget Option(string name, int index) =>
            new Stack { new Label(name, Style.Value, index == chosen ? Tint.Gold : null).At(Place.Left, 16) }
                .Size(height: RowHeight)
                .Click(() =>
                {
                    Close();
                    changed?.Invoke(index);
                });
    }
}
