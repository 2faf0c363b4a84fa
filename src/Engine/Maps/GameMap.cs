using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Something on a map that the game brings to life: a tree to fell, a mine, a chest, a building.</summary>
public sealed record MapSpot(string Part, Vector2 At, float Scale);

/// <summary>Somebody who always stands there.</summary>
public sealed record MapUnit(string Look, Vector2 At, bool FacesLeft);

/// <summary>
/// A map drawn in letters, read and measured: where everything is, in units of the world, with 0,0 at its lower left corner.
/// Workers make it and paint it; <see cref="Open"/> brings it into the scene.
/// </summary>
public sealed class GameMap
{
    /// <summary>How much more than a screen cameras show at most.</summary>
    private const float Farthest = 1.3f;

    private static readonly Dictionary<string, string> Files = [];
    private static string? filesOf;

    internal readonly MapGround Ground;
    internal readonly MapPictures Pictures;
    internal readonly IReadOnlyList<Lamp> Lamps;

    /// <summary>What nobody walks through: woods, cliffs, water, and all beyond the edge.</summary>
    internal readonly Vector2[][] Terrain;

    private readonly float height;
    private bool isOpened;

    private GameMap(MapGround ground)
    {
        Ground = ground;
        var area = ground.Plan.Area;
        (Size, height) = (new Vector2(area.Width, area.Height) / Stage.Pixels, area.Height);
        var painter = new GroundPainter(ArtBaker.Book, ground);
        Pictures = new(ground, painter);
        Lamps = [.. painter.Lamps()];
        Terrain = [.. Outline(), .. OutlinesOf(ground)];
        Spots = [.. ground.Standing.Where(thing => thing.Changes).Select(thing => new MapSpot(thing.Part, ToWorld(thing.At), thing.Scale))];
        var plan = ground.Plan;
        Foes = [.. "123456789".Where(plan.Has).Select(letter => this[letter])];
        Walks = [.. plan.Walks.Select(walk => Array.ConvertAll(walk, ToWorld))];
        Units = [.. plan.Units.Select(unit => new MapUnit(unit.Look.TrimStart('-'), ToWorld(unit.At), unit.Look[0] == '-'))];
    }

    public static IEnumerable<string> Names => Index().Keys;

    public string Title => Ground.Ground.Name;

    /// <summary>Mood, pace and instrument of its music.</summary>
    public string Music => Ground.Ground.Music;

    public Vector2 Size { get; }

    /// <summary>Where the team starts; the middle where the map doesn't say.</summary>
    public Vector2 Start => Has('S') ? this['S'] : Size / 2;

    /// <summary>Where foes wait, in the order in which they are met.</summary>
    public IReadOnlyList<Vector2> Foes { get; }

    public Vector2 Boss => Has('B') ? this['B'] : Points.NoPoint;

    /// <summary>Everything that the game brings to life.</summary>
    public IReadOnlyList<MapSpot> Spots { get; }

    public IEnumerable<MapSpot> Trees => Spots.Where(spot => spot.Part.StartsWith("prop/timber-"));
    public IEnumerable<MapSpot> Mines => Spots.Where(spot => spot.Part.StartsWith("prop/ore-"));
    public IEnumerable<MapSpot> Chests => Spots.Where(spot => spot.Part.StartsWith("prop/chest-"));
    public IEnumerable<MapSpot> Buildings => Spots.Where(spot => spot.Part.StartsWith("building/"));

    /// <summary>Rounds that people walk.</summary>
    public IReadOnlyList<Vector2[]> Walks { get; }

    /// <summary>Who always stands where.</summary>
    public IReadOnlyList<MapUnit> Units { get; }

    public bool Has(char letter) => Ground.Plan.Has(letter);

    /// <summary>Where a letter of the drawing stands.</summary>
    public Vector2 this[char letter] => ToWorld(Ground.Plan[letter]);

    /// <summary>Reads and paints a map by the name of its file or of its ground: "puddle-court", "4". Await it while the cover is up, or earlier.</summary>
    /// <param name="ground">Another ground than its own: "town-night".</param>
    public static Task<GameMap> Load(string name, string? ground = null)
    {
        string file = Index().GetValueOrDefault(name) ?? throw new AssetMissingException($"There is no map '{name}'.");
        float sharpness = Ui.Paper == null ? 0 : Ui.Density;
        var view = Ui.Paper == null ? default : new SKSize(Ui.Size.Width * Farthest, Ui.Size.Height * Farthest);
        return Task.Run(() =>
        {
            var plan = new MapPlan(File.ReadAllLines(file), view);
            var map = new GameMap(new(ArtBaker.Book, new Grounds(ArtBaker.Book)[ground ?? plan.Ground], plan));
            if (sharpness > 0) map.Pictures.Paint(sharpness);
            return map;
        });
    }

    /// <summary>
    /// Brings it into the scene, with all that stands on it, walls for bodies and paths for walkers. It goes with its object, and its pictures go with it:
    /// a map is loaded for each time it is played.
    /// </summary>
    public async Task<MapScene> Open(SceneObject parent)
    {
        if (isOpened) throw new InvalidOperationException($"'{Title}' was opened before: load it again.");
        isOpened = true;
        var scene = new SceneObject(Title, parent).Add(new MapScene(this));
        await scene.FindPaths();
        return scene;
    }

    /// <summary>The place nearest to this one where the camera sees no more than the map; its middle when it sees more anyway.</summary>
    public Vector2 Confine(Vector2 eye)
    {
        var view = Camera.Instance.View;
        Vector2 half = new Vector2(view.Width, view.Height) / 2, room = Size - half;
        return new(room.X < half.X ? Size.X / 2 : Math.Clamp(eye.X, half.X, room.X), room.Y < half.Y ? Size.Y / 2 : Math.Clamp(eye.Y, half.Y, room.Y));
    }

    internal Vector2 ToWorld(SKPoint at) => new Vector2(at.X, height - at.Y) / Stage.Pixels;

    private Vector2[][] Outline()
    {
        Vector2 more = new(3);
        return [[-more, new(Size.X + more.X, -more.Y), Size + more, new(-more.X, Size.Y + more.Y)], [default, new(Size.X, 0), Size, new(0, Size.Y)]];
    }

    private IEnumerable<Vector2[]> OutlinesOf(MapGround ground)
    {
        using var water = ground.Water.Op(ground.Ways, SKPathOp.Difference) ?? new SKPath();
        using var rough = ground.Woods.Op(ground.Cliffs, SKPathOp.Union) ?? ground.Woods;
        using var all = rough.Op(water, SKPathOp.Union) ?? rough;
        using var area = new SKPathBuilder();
        area.AddRect(ground.Plan.Area, SKPathDirection.Clockwise);
        using var edge = area.Detach();
        using var inside = all.Op(edge, SKPathOp.Intersect) ?? all;
        using var measure = new SKPathMeasure(inside);
        List<Vector2[]> outlines = [];
        do
        {
            int count = (int)(measure.Length / 16);
            if (count > 4) outlines.Add([.. Enumerable.Range(0, count).Select(i => ToWorld(measure.GetPosition(i * measure.Length / count)))]);
        }
        while (measure.NextContour());
        return outlines;
    }

    private static Dictionary<string, string> Index()
    {
        string folder = Path.Combine(ArtBaker.Book.Folder, "maps");
        lock (Files)
        {
            if (filesOf == folder) return Files;
            Files.Clear();
            foreach (string file in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.txt").Order().ToArray() : [])
            {
                Files[Path.GetFileNameWithoutExtension(file)] = file;
                if (File.ReadLines(file).FirstOrDefault(line => line.StartsWith("ground ")) is { } line) Files.TryAdd(line[7..].Trim(), file);
            }
            filesOf = folder;
            return Files;
        }
    }
}
