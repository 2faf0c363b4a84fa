/*
 * Gives each pair of picture and colours one shared drawing, and drops them all when the effects
 * are read anew for another art book.
 */
using System.Collections.Concurrent;
using Emberhold.Art;

namespace Emberhold.Engine;

/// <summary>What effects are made of: parts in the colours of each effect.</summary>
internal static class EffectPictures
{
    private static readonly ConcurrentDictionary<(string Picture, string Colours), Painted> Known = [];
    private static (LookBook Book, EffectBook Effects)? read;

    public static EffectBook Book
    {
        get
        {
            var book = ArtBaker.Book;
            if (read is { } known && known.Book == book) return known.Effects;
            // Clearing the dictionary alone would forget the drawings without giving back their
            // textures.
            foreach (var picture in Known.Values) picture.Drop();
            Known.Clear();
            var effects = new EffectBook(Path.Combine(book.Folder, "effects"), message => Log.Error(message, "art"));
            read = (book, effects);
            return effects;
        }
    }

    /// <summary>
    /// Workers may ask at once: the factory can then run twice for a key, but only one result is
    /// kept.
    /// </summary>
    public static Painted Of(Layer layer) => Known.GetOrAdd((layer.Picture, layer.Colours), key =>
    {
        // Glyphs and other parts keep their own colours.
        bool borrowed = key.Picture.Contains('/');
        var colours = borrowed ? ArtBaker.Book.Palette : ArtBaker.Book.Palette.With(Book.ColoursOf(key.Colours));
        // A plain "spark" is looked up as "effect/spark"; a name with a slash stays as it is.
        return Painted.Of(borrowed ? key.Picture : "effect/" + key.Picture, colours, 1.5f);
    });
}
