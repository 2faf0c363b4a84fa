using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Large pictures without gaps are kept on disk as photographs: they are read in a tenth of the time that painting takes.</summary>
internal static class Photograph
{
    /// <summary>What all scenes of one art may take on disk.</summary>
    private const long MostBytes = 60 << 20;

    private static readonly System.Threading.Lock Gate = new();
    private static (string Art, string? Folder) scenes = ("", null);

    public static Pixels? Load(string? file)
    {
        if (!File.Exists(file))
            return null;
        using var codec = SKCodec.Create(file);
        if (codec == null)
            return null;
        using var bitmap = SKBitmap.Decode(
            codec,
            new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul)
        );
        return bitmap == null ? null : new(bitmap.Width, bitmap.Height, bitmap.GetPixelSpan().ToArray());
    }

    /// <param name="edge">Pixels at each side that stay away.</param>
    public static void Save(Pixels pixels, string file, int edge = 0)
    {
        using var whole = SKImage.FromPixelCopy(
            new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul),
            pixels.Bytes
        );
        using var image = whole.Subset(new(edge, edge, pixels.Width - edge, pixels.Height - edge));
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, 95);
        Kept.Write(file, data.SaveTo);
    }

    /// <summary>Where a painted scene is kept; null when it is too small to be worth it, or there is no place.</summary>
    public static string? FileOf(Recipe recipe, float density)
    {
        const float smallest = 400_000;
        // Soft light is painted coarsely and quickly, and would get spots.
        if (recipe.Scale < 1 || recipe.Width * recipe.Height < smallest || ArtBaker.CacheFolder is not { } cache)
            return null;
        string art = ArtBaker.Book.Folder;
        lock (Gate)
        {
            if (scenes.Art != art)
                scenes = (art, Prepare(cache, art));
            return scenes.Folder == null
                ? null
                : Path.Combine(scenes.Folder, Text.Fingerprint([$"{recipe} {density}"])[..20] + ".jpg");
        }
    }

    /// <summary>Scenes of other art, or by other painters, are of no use any more.</summary>
    private static string? Prepare(string cache, string art)
    {
        string print = Text.Fingerprint([
            .. new DirectoryInfo(art)
                .EnumerateFiles("*", SearchOption.AllDirectories)
                .Select(file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}")
                .Order(),
            .. new[] { typeof(LookBook), typeof(Photograph) }.Select(type => $"{type.Module.ModuleVersionId}"),
        ]);
        return Kept.Folder(Path.Combine(cache, "scenes"), print, MostBytes);
    }
}
