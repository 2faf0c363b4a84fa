using SkiaSharp;

namespace Emberhold.Units.Views;

/// <summary>The ring on the ground under heroes: green for the player's own, red for those of a rival, who may wear the same.</summary>
public sealed class FootRing : Visual
{
    public FootRing() => Order = -50;

    public bool IsRival { get; set; }

    protected override float Reach => 60;

    protected override void Draw(Pen pen)
    {
        pen.Transform(Matrix3x2.CreateScale(1, 0.42f));
        if (IsRival)
            pen.Paint("foot-ring rival", SKRect.Create(-56, -56, 112, 112), static (canvas, box) =>
                Ring(canvas, box, Tint.Red, Tint.Bad)
            );
        else
            pen.Paint("foot-ring", SKRect.Create(-56, -56, 112, 112), static (canvas, box) =>
                Ring(canvas, box, Tint.Green, Tint.Good)
            );
    }

    private static void Ring(SKCanvas canvas, SKRect box, SKColor inside, SKColor edge)
    {
        using SKPaint paint = new() { IsAntialias = true, Color = inside.WithAlpha(70) };
        canvas.DrawCircle(box.MidX, box.MidY, 46, paint);
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 6, edge.WithAlpha(200));
        canvas.DrawCircle(box.MidX, box.MidY, 48, paint);
    }
}
