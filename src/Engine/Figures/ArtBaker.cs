using Emberhold.Art;

namespace Emberhold.Engine;

/// <summary>Where all art comes from: drawings are baked into textures on worker threads, ahead of need, and kept on disk between starts.</summary>
public static class ArtBaker
{
    private static Lazy<LookBook> book = new(() => Read(ProgramFiles.PathOf("Content", "art")));

    /// <summary>The data of all drawings.</summary>
    public static LookBook Book => book.Value;

    /// <summary>Baked figures stay here between starts; nowhere when null.</summary>
    internal static string? CacheFolder { get; private set; }

    /// <summary>Tells where the art lies, and where baked figures may be kept.</summary>
    public static void Open(string artFolder, string? cacheFolder = null)
    {
        FigurePlates.Clear();
        book = new(() => Read(artFolder));
        CacheFolder = cacheFolder;
    }

    /// <summary>
    /// Bakes the figures of a battle or a town before they are seen, with all their forms:
    /// await it while the loading cover is up. Without a window it is done at once.
    /// </summary>
    public static Task Prepare(IEnumerable<string> looks) =>
        Ui.Paper != null
            ? Task.WhenAll(
                looks
                    .SelectMany(Book.AllForms)
                    .Distinct()
                    .Select(look => FigurePlates.Of(look, FigureVisual.Size * Ui.Density * Stage.Richness).Work)
            )
            : Task.CompletedTask;

    private static LookBook Read(string folder) => new(folder, message => Log.Error(message, "art"));
}
