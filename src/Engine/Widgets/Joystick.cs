using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The stick under the left thumb. It reports where it points, y up as in the world, up to a length of 1; zero when it is let go.</summary>
public sealed class Joystick : Widget
{
    private const float Reach = 86, Knob = 104, Still = 0.12f;

    private Vector2 way;

    public Joystick(Action<Vector2> moved) => this.Drag(drag =>
    {
        way = drag.Step == DragStep.Ended ? Vector2.Zero : (drag.At - Middle) / Reach;
        if (way.Length() > 1) way = Vector2.Normalize(way);
        moved(way.Length() < Still ? Vector2.Zero : way with { Y = -way.Y });
    });

    protected override float Radius => 115;
    protected internal override bool IsRigid => true;
    protected override SKSize Wish(float room) => new(230, 230);

    protected internal override void Inherit(Widget old) => way = ((Joystick)old).way;

    protected override void Paint(Pen pen)
    {
        pen.Whole("ui/joystick", Box);
        pen.Whole("ui/joystick-knob", SKRect.Create(Box.MidX + way.X * Reach - Knob / 2, Box.MidY + way.Y * Reach - Knob / 2, Knob, Knob));
    }
}
