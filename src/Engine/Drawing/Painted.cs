using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// A drawing painted at several sizes, each half as large as the one before, so that it stays calm when it gets small.
/// Each size is painted when it is first seen, or ahead by workers.
/// </summary>
/// <param name="area">All that is painted.</param>
/// <param name="body">What counts as its size; light may reach further.</param>
internal sealed class Painted(SKRect area, float sharpness, Action<SKCanvas> draw, SKRect? body = null)
{
    private const int Most = 4;

    private readonly (Baked Picture, Lazy<bool> Work)[] sizes =
    [
        .. Enumerable.Range(0, Most).Select(size => Start(area, sharpness / (1 << size), draw)),
    ];

    private readonly Task?[] orders = new Task[Most];

    public SKRect Box => body ?? area;

    /// <summary>A part in some colours. A broken one is reported once, when it is first asked for, and shows nothing.</summary>
    /// <param name="margin">Room for ink that reaches over the edge of the drawing.</param>
    public static Painted Of(string part, Palette colours, float sharpness, float margin = 0)
    {
        try
        {
            var drawing = ArtBaker.Book.Parts[part];
            var body = SKRect.Inflate(drawing.Box, margin, margin);
            return new(
                drawing
                    .Marks.Select(mark => mark.Mark)
                    .OfType<GlowMark>()
                    .Aggregate(body, (area, glow) => SKRect.Union(area, glow.Box)),
                sharpness,
                canvas => Picture.Draw(canvas, drawing, colours),
                body
            );
        }
        catch (FormatException e)
        {
            Log.Error(e.Message, "art");
            return new(new(0, 0, 1, 1), 1, _ => { });
        }
    }

    /// <summary>Shows it where the matrix carries the drawing's own measure.</summary>
    public void Show(Pen pen, in Matrix3x2 place, Vector4 tint)
    {
        float pixels = pen.Fineness * MathF.Sqrt(MathF.Abs(place.M11 * place.M22 - place.M12 * place.M21));
        int size = Math.Clamp((int)MathF.Log2(sharpness / Math.Max(pixels, 0.001f)), 0, Most - 1);
        if (pen.IsScout)
        {
            Pictures.Expect(Order(size));
            return;
        }
        if (!sizes[size].Work.IsValueCreated && Nearest(size) is { } ready)
        {
            Order(size);
            size = ready;
        }
        _ = sizes[size].Work.Value;
        pen.Show(
            sizes[size].Picture,
            Matrix3x2.CreateScale((1 << size) / sharpness) * Matrix3x2.CreateTranslation(area.Left, area.Top) * place,
            tint
        );
    }

    /// <summary>Lets a worker paint a size. What fails there is told when it is shown.</summary>
    private Task Order(int size) =>
        orders[size] ??= sizes[size].Work is { IsValueCreated: false } work
            ? Task.Run(() => work.Value).ContinueWith(_ => { })
            : Task.CompletedTask;

    /// <summary>Another size, which serves until the right one is painted.</summary>
    private int? Nearest(int wanted) =>
        Enumerable
            .Range(0, Most)
            .Where(size => sizes[size].Work.IsValueCreated)
            .OrderBy(size => Math.Abs(size - wanted))
            .Cast<int?>()
            .FirstOrDefault();

    /// <summary>Paints the size in which it is seen as a rule.</summary>
    public void Prepare(float pixels) => _ = sizes[Math.Clamp((int)MathF.Log2(sharpness / pixels), 0, Most - 1)].Work.Value;

    /// <summary>Gives back its textures.</summary>
    public void Drop()
    {
        foreach (var (picture, _) in sizes)
            picture.Drop();
    }

    private static (Baked, Lazy<bool>) Start(SKRect box, float pixels, Action<SKCanvas> draw)
    {
        Baked baked = new();
        return (
            baked,
            new(() =>
            {
                baked.Pixels = Pixels.Paint(
                    (int)MathF.Ceiling(box.Width * pixels),
                    (int)MathF.Ceiling(box.Height * pixels),
                    canvas =>
                    {
                        canvas.Scale(pixels);
                        canvas.Translate(-box.Left, -box.Top);
                        draw(canvas);
                    }
                );
                return true;
            })
        );
    }
}
