using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// The stick under the left thumb. It comes to where a finger goes down beside
/// all other widgets, and goes back after. Arrow keys and WASD push it too.
/// It reports where it points, y up as in the world, up to a length of 1; zero when it is let go.
/// </summary>
public sealed class Joystick : Widget
{
    private const float Reach = 86,
        Knob = 104,
        Still = 0.12f;

    /// <summary>A tap on the ground isn't for the stick.</summary>
    private const float Brief = 0.12f;

    private readonly Action<Vector2> moved;
    private Vector2 way;
    private (Vector2 At, double Since)? held;

    public Joystick(Action<Vector2> moved)
    {
        this.moved = moved;
        this.Drag(Follow).EachFrame(Step);
    }

    protected override float Radius => 115;
    protected internal override bool IsRigid => true;

    protected override SKSize Wish(float room) => new(230, 230);

    protected internal override void Inherit(Widget old)
    {
        var before = (Joystick)old;
        (way, held, Position) = (before.way, before.held, before.Position);
        before.way = default;
    }

    /// <summary>Nobody can let go of a stick that isn't there.</summary>
    protected override void LiveChanged(bool live)
    {
        if (!live)
            Point(default);
    }

    private void Follow(Drag drag)
    {
        if (drag.Step == DragStep.Began)
            held = (drag.At, Time.RealNow);
        if (held is not { } start)
            return;
        if (drag.Step == DragStep.Ended)
            held = null;
        Point(held == null ? default : (drag.At - start.At) / Reach);
    }

    /// <summary>Keys count while a finger would reach the stick, and none holds it.</summary>
    private void Step()
    {
        if (held is { } start)
        {
            if (way != default || Time.RealNow - start.Since > Brief)
                Position += start.At - Middle;
            return;
        }
        Position = default;
        Point(Ui.Arrows is var keys && keys != default && Ui.Hit(Middle, out _) == this ? keys : default);
    }

    private void Point(Vector2 now)
    {
        if (now.Length() > 1)
            now = Vector2.Normalize(now);
        if (now.Length() < Still)
            now = default;
        if (now == way)
            return;
        way = now;
        moved(way with { Y = -way.Y });
    }

    protected override void Paint(Pen pen)
    {
        pen.Whole("ui/joystick", Box);
        pen.Whole(
            "ui/joystick-knob",
            SKRect.Create(Box.MidX + way.X * Reach - Knob / 2, Box.MidY + way.Y * Reach - Knob / 2, Knob, Knob)
        );
    }
}
