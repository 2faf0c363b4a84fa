/*
 * Answers whether a point lies within a shape by looking it up in a small grid of coverage bytes.
 * The constructor draws the path once at a quarter of its size and keeps the bytes; Covers only
 * reads them, so later changes to the path go unnoticed.
 */
using SkiaSharp;

namespace Emberhold.Art;

/// <summary>Says quickly what a shape covers: it is drawn once, small, and then only looked at. A path takes thousands of times as long.</summary>
public sealed class Mask
{
    private const int Step = 4;

    private readonly SKRect area;
    private readonly int width,
        height;
    private readonly byte[] covered;

    public Mask(SKPath path, SKRect area)
    {
        this.area = area;
        (width, height) = ((int)(area.Width / Step) + 1, (int)(area.Height / Step) + 1);
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(1f / Step);
        canvas.Translate(-area.Left, -area.Top);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Black };
        canvas.DrawPath(path, paint);
        canvas.Flush();
        covered = new byte[width * height];
        // Bitmap rows may be padded, so they are copied one by one into an array without gaps.
        for (int y = 0; y < height; y++)
            bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, width).CopyTo(covered.AsSpan(y * width));
    }

    public bool Covers(float x, float y)
    {
        // Floor, not a plain cast: -0.5 would be cut to 0 and count as inside.
        int column = (int)MathF.Floor((x - area.Left) / Step),
            row = (int)MathF.Floor((y - area.Top) / Step);
        return column >= 0 && row >= 0 && column < width && row < height && covered[row * width + column] > 127;
    }

    public bool Covers(SKPoint at) => Covers(at.X, at.Y);
}
