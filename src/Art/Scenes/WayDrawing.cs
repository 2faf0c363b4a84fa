using SkiaSharp;

namespace Emberhold.Art;

/// <summary>A land with a way through it, to be looked at and not to be played on, drawn in letters. Lengths are letters and lines.</summary>
internal abstract class WayDrawing
{
    protected const int Columns = 27;

    /// <summary>Signs for what stands there; the others have a meaning in every map.</summary>
    private const string Free = "ADEFGHIJKLMNPQRUVWXYZ0456789!?$%&()[]{}<>/|;,_@";

    protected static readonly float Tall = MapPlan.Height / MapPlan.Width;

    private readonly char[,] things;
    private readonly SKPoint[] road;
    private readonly List<SKPoint> standing = [];
    private readonly Dictionary<string, char> signs = [];

    /// <param name="stops">From below to above.</param>
    /// <param name="before">Where the way comes from, and where it goes on to, outside of the picture.</param>
    protected WayDrawing(int rows, (int X, int Y)[] stops, (int X, int Y)[] before, (int X, int Y)[] after)
    {
        (Rows, Stops) = (rows, stops);
        Ground = new char[Columns, rows];
        things = new char[Columns, rows];
        road =
        [
            .. MapPlan
                .Along([.. before.Concat(stops).Concat(after).Select(bend => Scaled(At(bend), MapPlan.Width))])
                .Select(point => Scaled(point, 1 / MapPlan.Width)),
        ];
        Path = string.Join(
            ' ',
            before.Select(Beyond).Concat(stops.Select((_, i) => $"{SignOf(i)}")).Concat(after.Select(Beyond))
        );
        for (int i = 0; i < stops.Length; i++)
            things[stops[i].X, stops[i].Y] = SignOf(i);

        static string Beyond((int X, int Y) bend) => $"{bend.X}:{bend.Y}";
        static SKPoint Scaled(SKPoint point, float by) => new(point.X * by, point.Y * by);
    }

    protected int Rows { get; }
    protected (int X, int Y)[] Stops { get; }
    protected char[,] Ground { get; }
    private string Path { get; }

    protected virtual char SignOf(int stop) => (char)('a' + stop);

    public string[] Lines(string title, string groundLine) =>
        [
            title,
            groundLine,
            $"path {Path}",
            .. signs.Where(sign => sign.Key.Length > 1).Select(sign => $"{sign.Value} {sign.Key.Replace('*', ' ')}"),
            "",
            .. Enumerable
                .Range(0, Rows)
                .Select(y =>
                    string.Concat(Enumerable.Range(0, Columns).Select(x => things[x, y] != 0 ? things[x, y] : Ground[x, y]))
                ),
        ];

    /// <summary>Woods at both edges, and open ground between.</summary>
    protected void Border()
    {
        for (int y = 0; y < Rows; y++)
        for (int x = 0; x < Columns; x++)
            Ground[x, y] =
                Math.Min(x, Columns - 1 - x) < 1.6f + Contour.Wave(x < 13 ? y / 3f : y / 3f + 90, 5) * 1.6f ? '#' : '.';
    }

    /// <summary>A lake, a hill or a copse, as far as the way leaves room.</summary>
    protected void Patch(char kind, SKPoint middle, float size)
    {
        for (int y = 0; y < Rows; y++)
        for (int x = 0; x < Columns; x++)
        {
            SKPoint at = At((x, y)),
                off = at - middle;
            if (
                MathF.Sqrt(off.X * off.X + off.Y * off.Y * 1.3f) < size + Contour.Wave(x / 3f + middle.Y, y / 2f) * 1.2f
                && FromRoad(at) > 3.2f
            )
                Ground[x, y] = kind;
        }
    }

    /// <summary>Stands as near to a stop as there is room.</summary>
    protected void Furnish(SKPoint stop, string thing, Func<SKPoint, bool>? fits = null)
    {
        var best = (At: default(SKPoint), Far: 10f);
        for (int y = 3; y < Rows - 1; y++)
        for (int x = 2; x < Columns - 2; x++)
        {
            var at = At((x, y));
            float far = SKPoint.Distance(at, stop);
            if (
                far < best.Far
                && far > 4
                && fits?.Invoke(at) != false
                && Ground[x, y] == '.'
                && things[x, y] == 0
                && FromRoad(at) > 3.2f
                && standing.TrueForAll(other => SKPoint.Distance(other, at) > 3.1f)
            )
                best = (at, far);
        }
        if (best.Far < 10)
            Put(thing, best.At);
    }

    protected void Put(string thing, SKPoint at)
    {
        if (!signs.TryGetValue(thing, out char sign))
            signs[thing] = sign = thing.Length == 1 ? thing[0] : Free[signs.Count];
        things[(int)at.X, (int)(at.Y / Tall)] = sign;
        standing.Add(at);
    }

    protected float FromRoad(SKPoint at) => road.Min(point => SKPoint.Distance(point, at));

    /// <summary>Lines are as high as two letters are wide.</summary>
    protected static SKPoint At((int X, int Y) cell) => new(cell.X + 0.5f, (cell.Y + 0.6f) * Tall);
}
