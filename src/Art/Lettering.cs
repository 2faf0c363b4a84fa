/*
 * Draws text as a filled shape with an ink outline and a drop shadow. The first Write turns a
 * string into glyph outlines and hands them to the second, which draws the same path three times,
 * from back to front. All three passes share one paint that changes on the way, so their order
 * matters.
 */
using SkiaSharp;

namespace Emberhold.Art;

/// <summary>
/// The numbers behind the names count: Write multiplies half the text's width by 0, 1 or 2, so
/// reordering the members would shift text.
/// </summary>
public enum Align
{
    Left,
    Centre,
    Right,
}

/// <summary>Text as the game writes it: rounded black letters in an ink outline with a small drop.</summary>
public static class Lettering
{
    /// <summary>How much letters grow to lose their sharp corners, for each unit of their size.</summary>
    public const float Rounding = 0.03f;

    public static readonly SKTypeface Black = SKTypeface.FromFile(ProgramFiles.Font("Roboto-Black"));

    public static readonly SKTypeface Italic = SKTypeface.FromFile(ProgramFiles.Font("Roboto-BlackItalic"));

    private static readonly SKColor Cream = SKColor.Parse("#FFE7A6");

    public static void Write(
        SKCanvas canvas,
        string text,
        float x,
        float y,
        float size,
        Align align = Align.Centre,
        SKTypeface? face = null
    )
    {
        using var font = new SKFont(face ?? Black, size) { Subpixel = true };
        // Text 80 wide at x 100 starts at 100, 60 or 20 for Left, Centre and Right.
        float left = x - font.MeasureText(text) * (int)align / 2f;
        using var letters = font.GetTextPath(text, new SKPoint(left, y));
        Write(canvas, letters, y, size);
    }

    /// <summary>Letters whose outline is known already.</summary>
    /// <param name="y">Where they stand.</param>
    public static void Write(
        SKCanvas canvas,
        SKPath letters,
        float y,
        float size,
        SKColor? top = null,
        SKColor? bottom = null,
        SKColor? ink = null,
        float rounding = Rounding
    )
    {
        // A stroke lies half inside the outline, hence the doubling. At size 20 the floor of 2.4
        // wins over 1.9, and with 0.6 of rounding the width is 6.
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeJoin = SKStrokeJoin.Round,
            Color = ink ?? Inks.Interface,
            StrokeWidth = 2 * (MathF.Max(2.4f, size * 0.095f) + rounding * size),
        };
        using (var drop = letters.Moved(0, size * 0.06f))
            canvas.DrawPath(drop, paint);
        canvas.DrawPath(letters, paint);

        paint.StrokeWidth = 2 * rounding * size;
        paint.Color = SKColors.White;
        // Bottom falls back to top before Cream, so a caller who gives only top gets one plain
        // colour.
        paint.Shader = SKShader.CreateLinearGradient(
            new(0, y - size * 0.72f),
            new(0, y),
            [top ?? SKColors.White, top ?? SKColors.White, bottom ?? top ?? Cream, bottom ?? top ?? Cream],
            [0, 0.42f, 0.6f, 1],
            SKShaderTileMode.Clamp
        );
        canvas.DrawPath(letters, paint);
    }
}
