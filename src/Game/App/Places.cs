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
}
