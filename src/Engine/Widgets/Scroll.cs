using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Something longer than its room. It slides under a finger or the wheel, runs on a little, springs back at its ends, and fades where more is to come.</summary>
public abstract class Sliding : Container
{
    private const float Fade = 56, Slowing = 0.135f, Spring = 12, Slowest = 12, Wheel = 180;

    private float velocity, target = float.NaN;
    private bool isHeld;
    private double since = -1;

    protected Sliding(float gap, bool across, float from) : base(null, gap)
    {
        (Across, Offset) = (across, from);
        if (!across) this.Grow();
    }

    /// <summary>Slides sideways.</summary>
    public bool Across { get; }

    /// <summary>How far it has been slid.</summary>
    public float Offset { get; private set; }

    /// <summary>How long it is in all.</summary>
    protected abstract float Length { get; }

    /// <summary>Where it comes to rest near a place: for carousels that stop at whole things.</summary>
    protected virtual float RestNear(float offset) => offset;

    /// <summary>Told after it slid.</summary>
    protected virtual void HasSlid() { }

    private float Extent => Across ? Box.Width : Box.Height;
    public float Furthest => Math.Max(0, Length - Extent);
    internal bool CanSlide => Furthest > 0.5f;
    internal bool IsStill => !isHeld && velocity == 0 && float.IsNaN(target) && Offset >= 0 && Offset <= Furthest;

    /// <summary>By whole pixels, so that letters don't tremble.</summary>
    protected internal override Vector2 Slid => MathF.Round(Offset * Ui.Density) / Ui.Density is var offset && Across ? new(offset, 0) : new(0, offset);
    protected override bool Clips => true;
    protected internal override bool IsSolid => true;

    /// <summary>Slides to a place; in no time when it isn't open yet.</summary>
    public void SlideTo(float offset, float seconds = 0.3f)
    {
        offset = Math.Clamp(offset, 0, Furthest);
        velocity = 0;
        if (seconds <= 0 || !ActiveInHierarchy)
        {
            target = float.NaN;
            Move(offset);
            return;
        }
        target = offset;
        Ui.Start(this);
    }

    internal void Hold()
    {
        (isHeld, velocity, target) = (true, 0, float.NaN);
    }

    /// <summary>Follows the finger; beyond the ends only half as fast.</summary>
    internal void Pull(float by, float seconds)
    {
        bool beyond = (Offset <= 0 && by > 0) || (Offset >= Furthest && by < 0);
        Move(Offset - by * (beyond ? 0.45f : 1));
        float speed = -by / Math.Max(seconds, 0.001f);
        velocity = beyond ? 0 : velocity * 0.4f + speed * 0.6f;
    }

    internal void Release(bool stands)
    {
        isHeld = false;
        if (stands) velocity = 0;
        float rest = RestNear(Offset + velocity * 0.25f);
        if (rest != Offset + velocity * 0.25f) SlideTo(rest);
        Ui.Start(this);
    }

    internal void Turn(float notches) => SlideTo((float.IsNaN(target) ? Offset : target) - notches * Wheel, 0.2f);

    /// <summary>Moves on by itself. False when it stands.</summary>
    internal bool Step(float seconds)
    {
        if (isHeld) return false;
        float at = Offset;
        if (!float.IsNaN(target))
        {
            at += (target - at) * (1 - MathF.Exp(-Spring * seconds));
            if (Math.Abs(target - at) < 0.5f) (at, target) = (target, float.NaN);
        }
        else if (at < 0 || at > Furthest)
        {
            float end = Math.Clamp(at, 0, Furthest);
            at += velocity * seconds;
            velocity *= MathF.Exp(-30 * seconds);
            at += (end - at) * (1 - MathF.Exp(-Spring * seconds));
            if (Math.Abs(end - at) < 0.5f) (at, velocity) = (end, 0);
        }
        else
        {
            at += velocity * seconds;
            velocity *= MathF.Pow(Slowing, seconds);
            if (Math.Abs(velocity) < Slowest) velocity = 0;
        }
        Move(at);
        return !IsStill;
    }

    private protected void Move(float offset)
    {
        if (offset == Offset) return;
        Offset = offset;
        HasSlid();
    }

    /// <summary>After a new layout: never beyond an end that came nearer.</summary>
    private protected void Limit()
    {
        if (since < 0) since = Time.RealNow;
        if (!isHeld && float.IsNaN(target) && velocity == 0) Move(Math.Clamp(Offset, 0, Furthest));
    }

    protected internal override void Inherit(Widget old)
    {
        var before = (Sliding)old;
        (Offset, velocity, target, isHeld, since) = (before.Offset, before.velocity, before.target, before.isHeld, before.since);
        if (!before.IsStill) Ui.Start(this);
    }

    protected override void PaintChildren(Pen pen)
    {
        // Glows, badges and tags may stand out at the sides.
        var view = Across ? SKRect.Inflate(Box, 12, 40) : new(Box.Left - 40, Box.Top - 24, Box.Right + 40, Box.Bottom + 14);
        float before = Math.Clamp(Offset, 0, Fade), after = Math.Clamp(Furthest - Offset, 0, Fade);
        pen.Within(view, Across, before, after);
        pen.Transform(Matrix3x2.CreateTranslation(-Slid));
        var rows = CurrentParts;
        if (Time.RealNow - since > Motion.RowsTake)
        {
            PaintParts(pen);
            return;
        }
        var state = pen.State;
        for (int i = 0; i < rows.Count; i++)
        {
            Motion.Row(pen, i, (float)(Time.RealNow - since));
            rows[i].Draw(pen);
            pen.State = state;
        }
    }
}

/// <summary>A column, or a row, longer than its room. For more than some thirty rows take a <see cref="ListView"/>.</summary>
/// <param name="across">Slides sideways.</param>
/// <param name="from">How far it has been slid already.</param>
public sealed class Scroll(float gap = 16, bool across = false, float from = 0) : Sliding(gap, across, from)
{
    private float length;

    protected override float Length => length;

    protected override SKSize WishInside(float room)
    {
        float along = -Gap, most = 0;
        foreach (var child in Placed)
        {
            var size = child.Measure(room);
            along += (Across ? size.Width : size.Height) + Gap;
            most = Math.Max(most, size.Height);
        }
        return new(room, Across ? most : Math.Max(0, along));
    }

    protected override void SettleInside(SKRect room)
    {
        float at = 0;
        foreach (var child in Placed)
        {
            var size = child.Measure(room.Width);
            var slot = Across ? SKRect.Create(room.Left + at, room.Top, size.Width, room.Height) : SKRect.Create(room.Left, room.Top + at, room.Width, size.Height);
            child.Arrange(slot, Place.Left, wide: Across);
            at += (Across ? size.Width : size.Height) + Gap;
        }
        length = Math.Max(0, at - Gap);
        Limit();
    }

    /// <summary>Slides until a widget inside is seen in the middle.</summary>
    public void Show(Widget inside, float seconds = 0.3f) => SlideTo(Across ? inside.Box.MidX - Box.MidX : inside.Box.MidY - Box.MidY, seconds);
}
