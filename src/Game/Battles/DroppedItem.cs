/*
 * Animates one icon on its own clock: Created notes the start, Frame moves, turns and fades the
 * owner from there, and Draw paints it. At the end it hands its last place to the callback and
 * destroys its owner.
 */
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>An icon that jumps to one side, lies still for a moment, and rises and fades.</summary>
internal sealed class DroppedItem(string icon, float delay, Action<Vector2> gone) : Visual
{
    private const float FlySeconds = 0.7f,
        RestSeconds = 0.8f,
        RiseSeconds = 0.7f,
        Height = 1.3f,
        Rise = 0.8f,
        Size = 56;

    private readonly float aside = GameRandom.Looks.Float(0.35f, 1) * (GameRandom.Looks.Int(0, 2) * 2 - 1);
    /// <summary>
    /// Below zero it waits unseen at its start.
    /// </summary>
    private float time = -delay;
    private Vector2 start;

    protected override float Reach => 60;

    protected override void Created() => start = Owner.Position;

    protected override void Frame()
    {
        time += Time.Delta;
        // The flight ends at 0.7 seconds, the rise runs from 1.5 to 2.2.
        float fly = Math.Clamp(time / FlySeconds, 0, 1),
            rise = Math.Clamp((time - FlySeconds - RestSeconds) / RiseSeconds, 0, 1);
        // The arc peaks at Height when fly is 0.5 and is back at 0 when fly is 1.
        Owner.Position = start + new Vector2(aside * fly, 4 * Height * fly * (1 - fly) + Rise * rise);
        Owner.Rotation = fly < 1 ? -MathF.Sign(aside) * 360 * fly : 0;
        // Fading begins only after two thirds of the rise.
        Owner.Alpha = time < 0 ? 0 : Math.Min(3 * (1 - rise), 1);
        if (rise < 1)
            return;
        gone(Owner.Position);
        Owner.Destroy();
    }

    protected override void Draw(Pen pen)
    {
        // Like everything on the ground it stands on its lower edge.
        var turn = Matrix3x2.CreateRotation(-Owner.Rotation * MathF.PI / 180, new(0, -Size / 2));
        pen.Transform(turn);
        pen.Glyph(icon, SKRect.Create(-Size / 2, -Size, Size, Size));
    }
}
