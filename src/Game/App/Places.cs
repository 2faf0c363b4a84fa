using Emberhold.Art;

namespace Emberhold.App;

/// <summary>Painted places that stand behind menus.</summary>
public static class Places
{
    private static readonly Lazy<Grounds> Grounds = new(() => new(ArtBaker.Book, ArtBaker.Book.Folder));

    /// <summary>A picture from art/backdrops, in the middle of the screen and as large as it needs.</summary>
    public static Painting Backdrop(string name) => new($"backdrop {name}", (canvas, box) =>
    {
        float size = Math.Max(box.Width / Engine.Ui.Wide, box.Height / Engine.Ui.Tall);
        canvas.Translate(box.MidX - Engine.Ui.Wide / 2 * size, box.Bottom - Engine.Ui.Tall * size);
        canvas.Scale(size);
        new Art.Backdrop(ArtBaker.Book, Grounds.Value, Path.Combine(ArtBaker.Book.Folder, "backdrops", name + ".txt")).Paint(canvas);
    });

    /// <summary>A land by its number, 1 to 6, as it lies behind a page: its trees on the horizon, and little else.</summary>
    public static Painting Land(int land) => Land(land, 9, "20,230 150,190 280,215 420,185 560,205 700,190 830,220 960,185 1080,215");

    /// <summary>A land with trees in the given places, and perhaps a way through it.</summary>
    public static Painting Land(int land, int seed, string trees, string way = "") => new($"land {land} {seed} {way}", (canvas, box) =>
    {
        var look = ArtBaker.Book.Lands[Math.Clamp(land, 1, 6) - 1];
        var painter = new LandPainter(canvas, ArtBaker.Book.Parts, ArtBaker.Book.Palette.With(look.Colours), seed);
        canvas.Translate(box.MidX - Engine.Ui.Wide / 2, box.Top);
        var area = SkiaSharp.SKRect.Create(Engine.Ui.Wide / 2 - box.Width / 2, 0, box.Width, box.Height);
        painter.Ground(area);
        if (way != "") painter.Way(Outline.Smooth(Outline.Points(way), closed: true));
        painter.Scatter(area, 110);
        foreach (var at in Outline.Points(trees).OrderBy(at => at.Y)) painter.Prop(look.Tree, at, 1.2f);
    });
}
