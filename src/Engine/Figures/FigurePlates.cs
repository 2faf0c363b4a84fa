using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A figure baked at one size: a sheet with all its plates.</summary>
internal sealed class FigurePlates
{
    /// <summary>
    /// Sizes in pixels per unit, from the world in a small window to
    /// one figure on a large screen. Between them pictures are scaled.
    /// </summary>
    private static readonly float[] Sizes = [0.5f, 0.8f, 1.2f, 1.8f, 2.7f];

    /// <summary>Seconds after which those may go that nobody sees.</summary>
    private const double Rests = 5;

    private static readonly Dictionary<(string Look, int Size), FigurePlates> Known = [];

    private double seen;

    public Art.Figure Figure { get; private set; } = null!;
    public Baked Sheet { get; } = new();
    public BakedPlate[] Front { get; private set; } = [];
    public BakedPlate[] Behind { get; private set; } = [];
    public float Scale { get; private set; } = 1;
    public Task Work { get; private set; } = Task.CompletedTask;

    /// <summary>The plates of a look for a size on the screen. Worker threads bake them; ask some time before you show them.</summary>
    public static FigurePlates Of(string look, float pixels)
    {
        int size = 0;
        while (size < Sizes.Length - 1 && Sizes[size] < pixels * 0.85f)
            size++;
        if (!Known.TryGetValue((look, size), out var plates))
            plates = Start(look, size);
        plates.seen = Time.RealNow;
        return plates;
    }

    /// <summary>What can be shown at once: when a camera comes nearer, the old size serves until the new one is baked.</summary>
    public static FigurePlates Ready(string look, float pixels)
    {
        var plates = Of(look, pixels);
        if (plates.Work.IsCompleted)
            return plates;
        for (int size = Sizes.Length - 1; size >= 0; size--)
            if (Known.TryGetValue((look, size), out var other) && other.Work.IsCompleted)
                return other;
        plates.Work.Wait();
        return plates;
    }

    private static FigurePlates Start(string look, int size)
    {
        Forget();
        var plates = Known[(look, size)] = new();
        plates.Work = Task.Run(() => plates.Bake(look, Sizes[size]));
        return plates;
    }

    /// <summary>All of it is baked anew when next seen: the art has changed.</summary>
    public static void Clear()
    {
        foreach (var plates in Known.Values)
            plates.Sheet.Drop();
        Known.Clear();
    }

    private void Bake(string look, float scale)
    {
        Figure = ArtBaker.Book.FigureOf(look);
        string? file = ArtBaker.CacheFolder is { } folder
            ? Path.Combine(folder, $"{look}-{scale:0.0}-{Figure.Fingerprint[..16]}.plates")
            : null;
        var baked = Load(file);
        if (baked == null)
        {
            baked = BakedFigure.Bake(Figure, scale);
            if (file != null)
            {
                Kept.Renew(Path.GetDirectoryName(file)!, $"{look}-{scale:0.0}-*.plates", Path.GetFileName(file));
                Kept.Write(file, baked.Save);
            }
        }
        (Front, Behind, Scale) = (baked.Front, baked.Behind, baked.Scale);
        Sheet.Pixels = baked.Sheet;
        Sheet.Box = SKRect.Create(baked.Sheet.Width, baked.Sheet.Height);
    }

    private static BakedFigure? Load(string? file)
    {
        try
        {
            if (!File.Exists(file))
                return null;
            using var stream = File.OpenRead(file);
            return BakedFigure.Load(stream);
        }
        catch (IOException)
        {
            return null;
        }
    }

    internal static void Forget()
    {
        long bytes = 0;
        foreach (
            var (key, plates) in Known
                .Where(pair => pair.Value.Work.IsCompleted)
                .OrderByDescending(pair => pair.Value.seen)
                .ToList()
        )
        {
            bytes += plates.Sheet.Pixels.Size;
            if (bytes < Pictures.MostBytes || plates.seen > Time.RealNow - Rests)
                continue;
            plates.Sheet.Drop();
            Known.Remove(key);
        }
    }
}
