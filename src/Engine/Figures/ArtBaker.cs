using Emberhold.Art;

namespace Emberhold.Engine;

/// <summary>Where all art comes from: drawings are baked into textures on worker threads, ahead of need, and kept on disk between starts.</summary>
public static class ArtBaker
{
    private static Lazy<LookBook> book = new(() => Read(Path.Combine(AppContext.BaseDirectory, "Content", "art")));

    /// <summary>The data of all drawings.</summary>
    public static LookBook Book => book.Value;

    /// <summary>Tells where the art lies, and where baked pictures may be kept between starts.</summary>
    public static void Open(string artFolder, string? cacheFolder = null) => book = new(() => Read(artFolder));

    private static LookBook Read(string folder) => new(folder, message => Log.Error(message, "art"));
}
