using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Where something sits in room larger than itself: shares of the free width and height.</summary>
public readonly record struct Place(float X, float Y)
{
    public static readonly Place TopLeft = new(0, 0),
        Top = new(0.5f, 0),
        TopRight = new(1, 0),
        Left = new(0, 0.5f),
        Centre = new(0.5f, 0.5f),
        Right = new(1, 0.5f),
        BottomLeft = new(0, 1),
        Bottom = new(0.5f, 1),
        BottomRight = new(1, 1),
        Fill = new(-1, -1);
}

/// <summary>A component that paints on the widget it sits on: an effect, a spark.</summary>
public interface IPaints
{
    void Paint(Pen pen, SKRect box);
}

/// <summary>
/// All that a view shows. Widgets measure and place themselves; a view only says what they are.
/// Position, scale and rotation move a widget away from its place, around its middle, without a new layout: tweens use them.
/// </summary>
public abstract class Widget : SceneObject
{
    private readonly List<Widget> parts = [];
    private bool arePartsStale;
    private (float Room, SKSize Size) measured = (float.NaN, default),
        before = (float.NaN, default);
    private float press;

    internal float Share { get; set; }

    /// <summary>When it last hopped.</summary>
    internal double Hopped { get; private set; } = double.NegativeInfinity;
    internal float? FixedWidth { get; set; }
    internal float? FixedHeight { get; set; }
    internal Place? Own { get; set; }
    internal SKPoint Shift { get; set; }
    internal Action? Tapped { get; set; }

    public bool TakesTaps => Tapped != null;
    internal Action? RefusedTap { get; set; }
    internal Action<Drag>? Dragged { get; set; }
    internal bool Repeats => RepeatsEvery > 0;
    internal double RepeatsEvery { get; set; }

    /// <summary>What a tap on it changes. It tells whether a second one means the same.</summary>
    internal long State { get; set; }
    internal Action? Held { get; set; }
    internal string? Sound { get; set; }
    internal bool IsPressed { get; set; }
    internal bool IsGlowing { get; set; }
    internal bool IsSelected { get; set; }
    internal bool IsDone { get; set; }
    internal string? Condition { get; set; }

    /// <summary>What its red dot says; empty where nothing waits.</summary>
    public string BadgeText { get; internal set; } = "";
    internal string TagText { get; set; } = "";

    /// <summary>Not one of those that a container puts in a row: it has a place of its own.</summary>
    internal bool IsApart { get; set; }

    /// <summary>Has the left page for itself where two find room.</summary>
    internal bool IsAside { get; set; }

    /// <summary>Grey, and takes no tap.</summary>
    public bool IsDisabled { get; set; }

    /// <summary>Takes taps in what is grey, too.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>Takes taps but looks as always; false lets them through to nothing.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>Where it was placed, in design units of its view and before anything slid or moved.</summary>
    public SKRect Box { get; private set; }

    /// <summary>Where it is seen now.</summary>
    public SKRect ScreenBox => OnScreen(Box);

    /// <summary>Where its red dot is seen; empty without one.</summary>
    public SKRect BadgeBox => HasBadge ? OnScreen(Marks.BadgeBox(BadgeSpot, BadgeText)) : default;

    /// <summary>Where the flag on its corner is seen; empty without one.</summary>
    public SKRect TagBox => TagText == "" ? default : OnScreen(Marks.TagBox(TagCorner, TagText));

    private SKPoint TagCorner => new(Box.Left, Box.Top);

    /// <summary>What waits behind a lock can't be fetched.</summary>
    private bool HasBadge => BadgeText != "" && Condition == null;

    private SKPoint BadgeSpot => new(Face.Right - Radius * 0.3f, Face.Top + Radius * 0.3f);

    /// <summary>How round its corners are: glow, dimming and marks follow them.</summary>
    protected virtual float Radius => 22;

    /// <summary>The part that a lock dims, and that has the red dot on its corner.</summary>
    protected virtual SKRect Face => Box;

    /// <summary>Light follows its edge; things that only stand together have a soft light behind them.</summary>
    protected virtual bool HasOutline => true;

    /// <summary>Whether it takes all the width it is given, as lists and bars do, or keeps its own, as icons do.</summary>
    protected internal virtual bool IsWide => false;

    /// <summary>Whether it keeps its width when a row is too short. Text gives way first.</summary>
    protected internal virtual bool IsRigid => FixedWidth != null;

    /// <summary>Whether something in it slides, so that it can do with less height than all of it takes.</summary>
    internal virtual bool HoldsList => FixedHeight == null && CurrentParts.Exists(part => part.HoldsList);

    /// <summary>Whether taps end here even when nobody waits for them.</summary>
    public virtual bool IsSolid => false;

    /// <summary>How far the inside is slid away.</summary>
    protected internal virtual Vector2 Slid => default;

    /// <summary>What it holds and shows, from below to above.</summary>
    public IReadOnlyList<Widget> Parts => CurrentParts;

    internal List<Widget> CurrentParts
    {
        get
        {
            if (!arePartsStale)
                return parts;
            arePartsStale = false;
            parts.Clear();
            foreach (var child in Children)
                if (child is Widget { ActiveSelf: true, IsApart: false } part)
                    parts.Add(part);
            PlacedCount = parts.Count;
            foreach (var child in Children)
                if (child is Widget { ActiveSelf: true, IsApart: true } part)
                    parts.Add(part);
            return parts;
        }
    }

    /// <summary>How many of its parts it puts in their places; the others, which come last, have their own.</summary>
    internal int PlacedCount { get; private set; }

    /// <summary>Disabled or locked, by itself or with what it lies in: a tap is refused.</summary>
    public bool IsGrey => Greying.Any();

    /// <summary>It is disabled or locked itself, and greys all that lies in it.</summary>
    internal bool GreysOut => IsDisabled || Condition != null;

    /// <summary>All that makes it grey, from itself outwards.</summary>
    private IEnumerable<Widget> Greying
    {
        get
        {
            for (var widget = this; widget != null; widget = widget.IsAwake ? null : widget.Parent as Widget)
                if (widget.GreysOut)
                    yield return widget;
        }
    }

    /// <summary>The view that it belongs to, once that is open.</summary>
    public View? View => this is ViewBox box ? box.Shown : (Parent as Widget)?.View;

    /// <summary>Says that something changed its size or what it holds. The view is laid out anew before the next picture.</summary>
    public void Invalidate()
    {
        for (var widget = this; widget != null; widget = widget.Parent as Widget)
        {
            widget.measured.Room = widget.before.Room = float.NaN;
            if (widget is ViewBox { IsRoot: true } box)
                box.NeedsLayout = true;
        }
    }

    protected override void ChildrenChanged()
    {
        PartsChanged();
        Invalidate();
    }

    private protected void PartsChanged() => arePartsStale = true;

    /// <summary>The size it would like to have when so much width is free.</summary>
    public SKSize Measure(float room)
    {
        if (measured.Room == room)
            return measured.Size;
        if (before.Room == room)
            return before.Size;
        var size = Wish(FixedWidth ?? room);
        before = measured;
        return (measured = (room, new(FixedWidth ?? size.Width, FixedHeight ?? size.Height))).Size;
    }

    protected abstract SKSize Wish(float room);

    /// <summary>Takes its place in a slot. The parent says where small things sit, and in which directions this one fills the slot.</summary>
    public void Arrange(SKRect slot, Place place, bool wide = false, bool tall = false)
    {
        bool fill = Own == Place.Fill;
        if (Own is { } own && !fill)
            (place, wide, tall) = (own, false, false);
        else
            wide |= IsWide;
        var size = Measure(slot.Width);
        float width = FixedWidth ?? (fill || wide ? slot.Width : Math.Min(size.Width, slot.Width));
        float height = FixedHeight ?? (fill || tall ? slot.Height : Math.Min(size.Height, slot.Height));
        Box = SKRect.Create(
            slot.Left + (slot.Width - width) * Math.Max(0, place.X) + Shift.X,
            slot.Top + (slot.Height - height) * Math.Max(0, place.Y) + Shift.Y,
            width,
            height
        );
        Settle(place);
    }

    /// <summary>Places what is inside, now that the box is known.</summary>
    protected virtual void Settle(Place place) { }

    public void Draw(Pen pen)
    {
        // What has yet to pop in is only looked for, as large as it will be.
        bool isToCome = Scale == Vector2.Zero;
        if (Alpha <= 0 || (isToCome && !pen.IsScout) || !pen.Sees(Box))
            return;
        var state = pen.State;
        // What fills the screen stays where it is: it would show its edges.
        float size =
                Motion.Press(ref press, IsPressed && Box.Width < Ui.Size.Width)
                * (IsGlowing && Tapped != null ? Motion.Breath() : 1),
            hop = Motion.Hop(Hopped);
        if (hop != 0)
            pen.Transform(Matrix3x2.CreateTranslation(0, hop));
        if (!isToCome && (size != 1 || IsMoved))
            pen.Transform(MatrixWith(size));
        pen.Fade(Alpha);
        if ((IsSelected || IsGlowing) && HasOutline)
            pen.Round(SKRect.Inflate(Box, 9, 9), Radius + 9, Tint.Cream, blur: 9);
        else if (IsGlowing)
            pen.Round(
                SKRect.Inflate(Box, -24, -24),
                Math.Min(Box.Width, Box.Height) / 2 - 24,
                Tint.Cream.WithAlpha(150),
                blur: 64
            );
        var shown = pen.State;
        if (GreysOut)
            pen.Grey();
        Paint(pen);
        for (int i = 0; i < Components.Count; i++)
            if (Components[i] is IPaints paints && Components[i].Enabled)
                paints.Paint(pen, Box);
        pen.State = shown;
        if (IsDone)
            Marks.Done(pen, Box, Radius);
        if (Condition != null)
            Marks.Lock(pen, Face, Radius, Condition);
        if (IsSelected)
            pen.Glyph("done", SKRect.Create(Box.Right - 34, Box.Top - 18, 52, 52));
        if (TagText != "")
            Marks.Tag(pen, TagCorner, TagText);
        if (HasBadge)
            Marks.Badge(pen, BadgeSpot, BadgeText);
        pen.State = state;
    }

    /// <summary>The same above the dark: what can be tapped there shines.</summary>
    internal void DrawLit(Pen pen)
    {
        bool glowed = IsGlowing;
        IsGlowing |= Tapped != null;
        Draw(pen);
        IsGlowing = glowed;
    }

    protected abstract void Paint(Pen pen);

    protected void PaintParts(Pen pen)
    {
        var shown = CurrentParts;
        for (int i = 0; i < shown.Count; i++)
            shown[i].Draw(pen);
    }

    /// <summary>The innermost widget at a point that has something to do with taps. The point is one of the parent's.</summary>
    internal virtual Widget? Find(Vector2 at)
    {
        if (IsMoved && Matrix3x2.Invert(MatrixWith(1), out var back))
            at = Vector2.Transform(at, back);
        bool inside = Box.Contains(at.X, at.Y);
        // Nobody means what a lock hides.
        if ((inside || !Clips) && !Marks.Plate(Face, Condition).Contains(at.X, at.Y))
        {
            var all = CurrentParts;
            for (int i = all.Count - 1; i >= 0; i--)
                if (all[i].Find(at + Slid) is { } found)
                    return found;
        }
        return inside && (IsSolid || GreysOut || Tapped != null || Dragged != null) ? this : null;
    }

    /// <summary>The first of its parts with this name, or itself. "hero *" is any hero.</summary>
    internal Widget? Find(string name)
    {
        if (
            name is [.., '*'] ? Name.AsSpan().StartsWith(name.AsSpan(0, name.Length - 1), StringComparison.Ordinal) : Name == name
        )
            return this;
        var all = CurrentParts;
        for (int i = 0; i < all.Count; i++)
            if (all[i].Find(name) is { } found)
                return found;
        return null;
    }

    /// <summary>Shows nothing outside its box.</summary>
    protected virtual bool Clips => false;

    /// <summary>Runs what waits for a tap, as if the player had tapped. What makes it grey refuses, and says why.</summary>
    public void Tap()
    {
        if (IsGrey)
            Greying.FirstOrDefault(widget => widget.RefusedTap != null)?.RefusedTap?.Invoke();
        else if (!IsInteractable)
            RefusedTap?.Invoke();
        else
            Tapped?.Invoke();
    }

    /// <summary>Where a point of its box is seen on the screen, with all that slid or moved.</summary>
    public Vector2 ToScreen(Vector2 at) => Vector2.Transform(at, Lens);

    private protected SKRect OnScreen(SKRect part)
    {
        var (from, to) = (ToScreen(new(part.Left, part.Top)), ToScreen(new(part.Right, part.Bottom)));
        return new(Math.Min(from.X, to.X), Math.Min(from.Y, to.Y), Math.Max(from.X, to.X), Math.Max(from.Y, to.Y));
    }

    private Matrix3x2 Lens =>
        (IsMoved ? MatrixWith(1) : Matrix3x2.Identity) * ((Parent as Widget)?.LensOfParts ?? Matrix3x2.Identity);

    /// <summary>How its parts are seen.</summary>
    internal Matrix3x2 LensOfParts => Matrix3x2.CreateTranslation(-Slid) * Lens;

    /// <summary>The middle of where it is seen: where something flies to.</summary>
    public Vector2 Middle => ToScreen(new(Box.MidX, Box.MidY));

    /// <summary>Hops on the spot, also when the view is built anew meanwhile.</summary>
    public void Hop() => Hopped = Time.RealNow;

    /// <summary>Takes over what a player was doing with the widget that stood here before the view was built anew.</summary>
    protected internal virtual void Inherit(Widget old) { }

    internal void InheritAll(Widget old)
    {
        (press, Hopped) = (old.press, old.Hopped);
        Inherit(old);
        Ui.Replace(old, this);
        // The third label stays the third label, whatever stands between them now.
        var olds = old.CurrentParts;
        Dictionary<Type, int> counts = [];
        foreach (var part in CurrentParts)
        {
            var type = part.GetType();
            int number = counts[type] = counts.GetValueOrDefault(type) + 1;
            foreach (var other in olds)
            {
                if (other.GetType() != type || --number > 0)
                    continue;
                // Another name is another thing: the page of another tab.
                if (other.Name == part.Name)
                    part.InheritAll(other);
                break;
            }
        }
    }

    private bool IsMoved => Position != default || Scale != Vector2.One || Rotation != 0;

    private Matrix3x2 MatrixWith(float size)
    {
        var middle = new Vector2(Box.MidX, Box.MidY);
        var matrix = Matrix3x2.CreateScale(Scale * size, middle);
        if (Rotation != 0)
            matrix *= Matrix3x2.CreateRotation(Rotation * MathF.PI / 180, middle);
        matrix.Translation += Position;
        return matrix;
    }
}

public enum DragStep
{
    Began,
    Moved,
    Ended,
}

/// <summary>A finger on a widget: where it is in design units, and how far it came since the last report.</summary>
public readonly record struct Drag(DragStep Step, Vector2 At, Vector2 By);

/// <summary>What a red dot says: nothing where nothing waits, how much it is, or only that there is something.</summary>
public readonly record struct Badge(string? Text)
{
    public static implicit operator Badge(bool waits) => new(waits ? "!" : "");

    public static implicit operator Badge(int waiting) => new(waiting == 0 ? "" : $"{waiting}");
}

/// <summary>
/// What can be said of every widget, in dots behind it: where it sits, how it stands, what a tap does.
/// Each returns the widget, so that all of it reads as one line.
/// </summary>
public static class WidgetSettings
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>Takes a share of the room that its neighbours leave.</summary>
        public T Grow(float share = 1)
        {
            widget.Share = share;
            widget.Invalidate();
            return widget;
        }

        /// <summary>Sits at an edge, a corner or the middle of its slot, perhaps moved by a few pixels.</summary>
        public T At(Place place, float x = 0, float y = 0)
        {
            (widget.Own, widget.Shift) = (place, new(x, y));
            widget.Invalidate();
            return widget;
        }

        /// <summary>Where two pages find room it stands on the left one, and what isn't aside on the right one.</summary>
        public T Aside()
        {
            widget.IsAside = true;
            return widget;
        }

        public T Size(float? width = null, float? height = null)
        {
            (widget.FixedWidth, widget.FixedHeight) = (width, height);
            widget.Invalidate();
            return widget;
        }

        /// <summary>Runs when it is tapped, after all that was said before.</summary>
        public T Click(Action? action)
        {
            widget.Tapped += action;
            return widget;
        }

        /// <summary>Starts something that takes a while; what fails is logged.</summary>
        public T Click(Func<Task> action)
        {
            widget.Tapped += () => action().Forget();
            return widget;
        }

        /// <summary>Runs when it, or what lies in it, is tapped while it is grey: the place to say why.</summary>
        public T Refused(Action? action)
        {
            widget.RefusedTap += action;
            return widget;
        }

        /// <summary>Held down, it clicks again and again. Letting go is no tap then.</summary>
        /// <param name="every">Seconds.</param>
        public T Repeat(double every = Motion.HoldNext)
        {
            widget.RepeatsEvery = every;
            return widget;
        }

        /// <summary>A tap turns it on or off, or takes what waits there. Of a double click only the first one counts.</summary>
        public T Switched(bool on) => widget.Switched(on ? 1 : 0);

        /// <summary>The same for a tap that takes some of many.</summary>
        /// <param name="left">How many are there.</param>
        public T Switched(long left)
        {
            widget.State = left;
            return widget;
        }

        /// <summary>Follows a finger, from the moment it touches.</summary>
        public T Drag(Action<Drag> action)
        {
            widget.Dragged += action;
            return widget;
        }

        /// <summary>Runs once when it is held down for a moment; letting go is no tap then.</summary>
        public T Hold(Action action)
        {
            widget.Held += action;
            return widget;
        }

        /// <summary>The sound of its tap instead of the usual one.</summary>
        public T Sounds(string sound)
        {
            widget.Sound = sound;
            return widget;
        }

        /// <summary>Its tap makes no sound: what it starts has its own.</summary>
        public T Silent() => widget.Sounds("");

        /// <summary>Under a finger. The window sets it; views never do.</summary>
        public T Pressed(bool yes = true)
        {
            widget.IsPressed = yes;
            return widget;
        }

        /// <summary>Shines: ready, or where the player is now.</summary>
        public T Glow(bool yes = true)
        {
            widget.IsGlowing = yes;
            return widget;
        }

        /// <summary>Chosen from several: shines and has a tick.</summary>
        public T Selected(bool yes = true)
        {
            widget.IsSelected = yes;
            return widget.Switched(yes);
        }

        /// <summary>Taken or finished: dim, with a tick.</summary>
        public T Done(bool yes = true)
        {
            widget.IsDone = yes;
            return widget;
        }

        /// <summary>Grey with all that lies in it, and takes no tap.</summary>
        public T Disabled(bool yes = true)
        {
            widget.IsDisabled = yes;
            return widget;
        }

        /// <summary>Grey under a lock, with all that lies in it.</summary>
        public T Locked(bool yes = true) => widget.Locked(yes ? "" : null);

        /// <summary>Grey under a lock that says what opens it. Null is open.</summary>
        public T Locked(string? condition)
        {
            widget.Condition = condition;
            return widget;
        }

        /// <summary>Takes taps in what is grey, too: it only tells something.</summary>
        public T Awake()
        {
            widget.IsAwake = true;
            return widget;
        }

        /// <summary>A red dot: something waits here. A number says how much; 0 and false are none.</summary>
        public T Badge(Badge waits)
        {
            widget.BadgeText = waits.Text ?? "";
            return widget;
        }

        /// <summary>A short ribbon on the corner: New, Free, -40%.</summary>
        public T Tag(string text)
        {
            widget.TagText = text;
            return widget;
        }

        /// <summary>Runs every frame while it is shown.</summary>
        public T EachFrame(Action action)
        {
            widget.Add(new FrameStep(action));
            return widget;
        }

        /// <summary>A name by which tests and the tutorial find it.</summary>
        public T Named(string name)
        {
            widget.Name = name;
            return widget;
        }

        /// <summary>Keeps it under a name, for what changes while the view is open.</summary>
        public T As([NotNull] out T? name) => name = widget;
    }
}

/// <summary>Runs something every frame while its object lives.</summary>
internal sealed class FrameStep(Action action) : Component
{
    protected internal override void Frame() => action();
}
