using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The pictures behind menus: files of art/backdrops.</summary>
public static class Scenery
{
    public static Painting Of(string name) => new($"scenery {name}", (canvas, box) =>
    {
        // It covers the screen, whatever its shape, and keeps its foot at the lower edge.
        float scale = Math.Max(box.Width / Ui.Wide, box.Height / Ui.Tall);
        canvas.Translate(box.MidX - Ui.Wide / 2 * scale, box.Bottom - Ui.Tall * scale);
        canvas.Scale(scale);
        var book = ArtBaker.Book;
        new Art.Backdrop(book, new Grounds(book), Path.Combine(book.Folder, "backdrops", name + ".txt")).Paint(canvas);
    });

    /// <summary>A land by its number, 1 to 6, as it lies behind a page: its trees on the horizon, and little else.</summary>
    public static Painting Land(int land) => Land(land, 9, "20,230 150,190 280,215 420,185 560,205 700,190 830,220 960,185 1080,215");

    /// <summary>A land with trees in the given places, and perhaps a way through it.</summary>
    public static Painting Land(int land, int seed, string trees, string way = "") => new($"land {land} {seed} {way}", (canvas, box) =>
    {
        var look = ArtBaker.Book.Lands[Math.Clamp(land, 1, 6) - 1];
        var painter = new LandPainter(canvas, ArtBaker.Book.Parts, ArtBaker.Book.Palette.With(look.Colours), seed);
        canvas.Translate(box.MidX - Ui.Wide / 2, box.Top);
        var area = SKRect.Create(Ui.Wide / 2 - box.Width / 2, 0, box.Width, box.Height);
        painter.Ground(area);
        if (way != "") painter.Way(Outline.Smooth(Outline.Points(way), closed: true));
        painter.Scatter(area, 110);
        foreach (var at in Outline.Points(trees).OrderBy(at => at.Y)) painter.Prop(look.Tree, at, 1.2f);
    });
}
