/*
 * Draws a translucent green disc with a stronger rim around its origin, squashed to 0.42 of its
 * height so that it seems to lie flat.
 */
using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>The ring on the ground under the player's own heroes.</summary>
public sealed class FootRing : Visual
{
    public FootRing() => Order = -50;

    protected override float Reach => 60;

    protected override void Draw(Pen pen)
    {
        pen.Transform(Matrix3x2.CreateScale(1, 0.42f));
        pen.Paint("foot-ring", SKRect.Create(-56, -56, 112, 112), static (canvas, box) =>
        {
            using SKPaint paint = new() { IsAntialias = true, Color = Tint.Green.WithAlpha(70) };
            canvas.DrawCircle(box.MidX, box.MidY, 46, paint);
            (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 6, Tint.Good.WithAlpha(200));
            // The stroke covers radii 45 to 51, so it overlaps the disc's edge at 46 and stays
            // within the box's 56.
            canvas.DrawCircle(box.MidX, box.MidY, 48, paint);
        });
    }
}
