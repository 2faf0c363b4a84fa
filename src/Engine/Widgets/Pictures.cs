using System.Collections.Concurrent;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

internal enum Subject
{
    Frame,
    Whole,
    Glyph,
    Portrait,
    Unit,
    Round,
    Ring,
    Tail,
    Ink,
    Letter,
    Painting,
}

/// <summary>What a baked picture shows. Two widgets that ask for the same get the same.</summary>
internal readonly record struct Recipe(
    Subject Subject,
    string Name,
    float Width,
    float Height,
    float Radius = 0,
    float Scale = 1,
    SKColor? Main = null,
    SKColor? Second = null,
    int Detail = 0,
    bool IsGrey = false
);

/// <summary>A picture that was painted once and is shown many times.</summary>
public sealed class Baked
{
    internal Baked() { }

    /// <summary>Somebody else painted it.</summary>
    public Baked(Pixels pixels) => (Pixels, Box) = (pixels, SKRect.Create(pixels.Width, pixels.Height));

    public Pixels Pixels { get; internal set; } = Pixels.None;

    /// <summary>What the window made of it.</summary>
    public object? Texture { get; set; }

    /// <summary>What it covers around the place it was asked for, in design units.</summary>
    internal SKRect Box;
    internal Task Work = Task.CompletedTask;

    /// <summary>The last frame that showed it.</summary>
    internal long Used;

    internal bool IsEmpty => Box.IsEmpty;

    /// <summary>The window has them on a texture: kept here too, they would take twice the memory.</summary>
    internal void LeavePixels()
    {
        Leftovers.Add(Pixels.Bytes.Length);
        Pixels = Pixels with { Bytes = [] };
    }

    /// <summary>Nobody shows it any more.</summary>
    internal void Drop()
    {
        if (Texture != null)
            Pictures.Dropped(Texture);
        (Texture, Pixels, Box) = (null, Pixels.None, default);
    }
}

/// <summary>
/// Paints frames, icons, portraits and letters once, at the size in which they are seen. Views are looked through
/// before they open, and worker threads paint what is missing; so nothing pops in late and nothing is painted twice.
/// </summary>
public static class Pictures
{
    /// <summary>
    /// Pictures that nobody sees any more may stay until they would fill the window a dozen times. Letters and icons stay
    /// for good: they are small. Frames are not, and there is one for each size that a row or a window ever had.
    /// </summary>
    internal static long MostBytes =>
        Math.Min(64 << 20, 12 * 4 * (long)(Ui.Size.Width * Ui.Density) * (long)(Ui.Size.Height * Ui.Density));

    private const int Small = 80 * 80 * 4,
        Rests = 300;

    /// <summary>How long a window must keep its size until all is painted anew for it.</summary>
    private const double Calm = 0.3;

    private static readonly List<Task> Waiting = [];
    private static readonly ConcurrentDictionary<string, bool> Reported = [];
    private static readonly Lazy<IconBook> Icons = new(() => new(ArtBaker.Book.Folder, message => Log.Error(message, "art")));
    private static readonly Pen Scout = new(null);

    /// <summary>What is shown, and what is painted for a window of another size until it is complete.</summary>
    private static Album now = new(1);
    private static Album? next;
    private static Task nextIsDone = Task.CompletedTask;
    private static (float Density, double Since) wish = (1, 0);

    /// <summary>Told which textures are no longer needed. The window connects it.</summary>
    public static Action<object> Dropped { get; set; } = _ => { };

    /// <summary>Moves together what lies on half empty textures. The window connects it.</summary>
    public static Action Packing { get; set; } = () => { };

    internal static IconLook Icon(string name) => Icons.Value[name];

    /// <summary>Paints what a view needs, and ends when all that is in sight is there. The rest follows.</summary>
    internal static Task Ready(Widget widget)
    {
        Look(widget);
        if (Waiting.Count == 0)
            return Task.CompletedTask;
        var all = Task.WhenAll(Waiting);
        Waiting.Clear();
        return all;
    }

    /// <summary>Something else that a view waits for before it shows.</summary>
    internal static void Expect(Task work)
    {
        if (!work.IsCompleted)
            Waiting.Add(work);
    }

    /// <summary>Starts to paint what a widget needs, without waiting: first what is in sight, then all that can be slid there.</summary>
    internal static void Look(Widget widget, bool everywhere = true)
    {
        if (Ui.Paper == null)
            return;
        if (now.Known.Count == 0 && now.Density != Ui.Density)
            now = new(Ui.Density);
        Waiting.RemoveAll(work => work.IsCompleted);
        Send(widget, everywhere: false);
        if (!everywhere)
            return;
        int first = Waiting.Count;
        Send(widget, everywhere: true);
        Waiting.RemoveRange(first, Waiting.Count - first);
        Forget();
    }

    private static void Send(Widget widget, bool everywhere)
    {
        Scout.Begin(SKRect.Create(Ui.Size), Ui.Density, everywhere);
        if (widget.Parent is Widget parent)
            Scout.Transform(parent.LensOfParts);
        widget.Draw(Scout);
    }

    /// <summary>
    /// Follows the size of the window, once that has come to rest. Until
    /// all is painted anew, the old pictures are shown larger or smaller.
    /// </summary>
    internal static void Follow(float density)
    {
        if (density != wish.Density)
            wish = (density, Time.RealNow);
        if (next == null)
        {
            if (density == now.Density || Time.RealNow - wish.Since < Calm)
                return;
            next = new(density);
            Waiting.Clear();
            var shown = now;
            now = next;
            foreach (var view in Ui.Live)
                Send(view, everywhere: false);
            now = shown;
            nextIsDone = Task.WhenAll(Waiting);
        }
        if (!nextIsDone.IsCompleted)
            return;
        foreach (var baked in now.Known.Values)
            baked.Drop();
        (now, next) = (next, null);
    }

    /// <summary>The picture of a recipe. A scout only orders it; others wait the moment that it takes.</summary>
    internal static Baked Get(in Recipe recipe, bool isScout, Action<SKCanvas, SKRect>? paint = null)
    {
        if (!now.Known.TryGetValue(recipe, out var baked))
            baked = Start(recipe, isScout, paint);
        baked.Used = Time.FrameCount;
        if (!isScout && !baked.Work.IsCompleted)
            baked.Work.Wait();
        return baked;
    }

    private static Baked Start(Recipe recipe, bool isScout, Action<SKCanvas, SKRect>? paint)
    {
        var baked = now.Known[recipe] = new();
        float density = now.Density;
        // A digit is painted sooner than a worker wakes up.
        if (!isScout && recipe.Subject is (Subject.Letter or Subject.Ink or Subject.Round))
            Paint();
        else
            baked.Work = Task.Run(Paint);
        if (isScout)
            Waiting.Add(baked.Work);
        return baked;

        void Paint()
        {
            try
            {
                new Painter(recipe, baked, density).Paint(paint);
            }
            catch (Exception e)
            {
                // One broken drawing shows nothing, says so once, and spares the others.
                if (Reported.TryAdd(recipe.Name, true))
                    Log.Error($"{recipe.Subject} {recipe.Name}: {e.Message}", "art");
            }
        }
    }

    /// <summary>
    /// For the moment before a cover lifts: gives back the memory of all that was left behind.
    /// What the cover still hides counts as seen.
    /// </summary>
    public static void GiveBack()
    {
        if (Ui.Paper == null)
            return;
        // Whatever goes wrong here, the cover must lift.
        MainLoop.Guard(DropUnseen, nameof(Pictures));
        MainLoop.Guard(Packing, nameof(Pictures));
        GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private static void DropUnseen()
    {
        foreach (var view in Ui.Live)
            Send(view, everywhere: false);
        Forget(rests: 1);
        FigurePlates.Forget();
    }

    /// <summary>Drops pictures that were not seen for some frames, the oldest first.</summary>
    private static void Forget(int rests = Rests)
    {
        var heavy = now
            .Known.Where(pair => pair.Value is { Work.IsCompleted: true, Pixels.Size: > Small })
            .OrderByDescending(pair => pair.Value.Used);
        long bytes = 0;
        foreach (var (recipe, baked) in heavy.ToList())
        {
            bytes += baked.Pixels.Size;
            if (bytes < MostBytes || baked.Used > Time.FrameCount - rests)
                continue;
            baked.Drop();
            now.Known.Remove(recipe);
        }
    }

    /// <summary>Pictures for one density: pixels for each design unit.</summary>
    private sealed class Album(float density)
    {
        public float Density => density;
        public readonly Dictionary<Recipe, Baked> Known = [];
    }
}
