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
}
