using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// Where the middle of a unit may walk: a rectangle without the obstacles, each wider by the unit's radius.
/// Ways are found over a fine grid and then pulled straight. It never changes, so workers can make it.
/// </summary>
public sealed class PathMap
{
    private const float Cell = 0.25f;

    /// <summary>A little less than that of solid bodies, so that who leans against a wall stands on free ground.</summary>
    private const float DefaultRadius = 0.27f;

    /// <summary>Who is led back from beyond the edge must not come to stand on the outline of a wall there.</summary>
    private const float Margin = 0.01f;

    /// <summary>Longer ways lead over roomier ground, where that is so near, and if they are no longer than so many times the shortest.</summary>
    private const float ShortWay = 2,
        Nearby = 1.5f,
        MostDetour = 1.5f;

    /// <summary>How often chance is asked for a free point.</summary>
    private const int Tries = 30;

    private static readonly (int X, int Y, float Length)[] Steps =
    [
        (1, 0, 1),
        (0, 1, 1),
        (-1, 0, 1),
        (0, -1, 1),
        (1, 1, 1.4142f),
        (-1, 1, 1.4142f),
        (-1, -1, 1.4142f),
        (1, -1, 1.4142f),
    ];

    private readonly Outlines walls;
    private readonly Vector2 least,
        most;
    private readonly int columns,
        rows;

    /// <summary>Which of the eight neighbours a cell leads to, and which cells hang together; 0 is no ground.</summary>
    private readonly byte[] links;
    private readonly int[] areas;

    private readonly PriorityQueue<int, (float, int)> open = new();
    private readonly float[] lengths;
    private readonly int[] from,
        searches;
    private readonly List<Vector2> way = [];
    private int search;

    public PathMap(Outlines obstacles, Vector2 least, Vector2 most, float radius = DefaultRadius)
    {
        walls = obstacles.Grow(radius);
        (this.least, this.most) = (least + new Vector2(radius + Margin), most - new Vector2(radius + Margin));
        var size = Vector2.Max(this.most - this.least, Vector2.Zero);
        (columns, rows) = ((int)(size.X / Cell) + 1, (int)(size.Y / Cell) + 1);
        int count = columns * rows;
        links = new byte[count];
        areas = new int[count];
        lengths = new float[count];
        from = new int[count];
        searches = new int[count];
        Link();
        Divide();
    }

    /// <summary>The one of the map that is played; none in an open field.</summary>
    public static PathMap? Current { get; set; }

    /// <summary>The same ground with a wide berth around all walls: long ways go there, where everybody is seen whole.</summary>
    public PathMap? Roomy { get; init; }

    public bool Contains(Vector2 point) =>
        point.X >= least.X && point.Y >= least.Y && point.X <= most.X && point.Y <= most.Y && !walls.Covers(point);

    /// <summary>The nearest free point; the point itself when it is free.</summary>
    public Vector2 Nearest(Vector2 point)
    {
        point = Vector2.Clamp(point, least, most);
        if (!walls.Covers(point))
            return point;
        var edge = walls.Nearest(point);
        var beyond = edge + Vector2.Normalize(edge - point) * 0.01f;
        if (Contains(beyond))
            return beyond;
        int cell = NearestCell(point);
        return cell < 0 ? point : Middle(cell);
    }

    /// <summary>Whether a straight walk leads from one to the other.</summary>
    public bool CanSee(Vector2 one, Vector2 other) => Contains(other) && !walls.Cast(one, other, out _);

    /// <summary>Adds the corners of the way and its goal, or nothing when there is no way.</summary>
    public void FindPath(Vector2 start, Vector2 goal, List<Vector2> path)
    {
        if (!Contains(goal))
            return;
        int before = path.Count;
        if (Roomy == null || Vector2.Distance(start, goal) <= ShortWay || !FindRoomyPath(Roomy, start, goal, path))
        {
            FindShortestPath(start, goal, path);
            return;
        }
        float length = Length(start, path, before);
        if (length <= MostDetour * Vector2.Distance(start, goal))
            return;
        // Nobody goes round half the field for it.
        int after = path.Count;
        FindShortestPath(start, goal, path);
        if (length > MostDetour * Length(start, path, after))
            path.RemoveRange(before, after - before);
        else
            path.RemoveRange(after, path.Count - after);
    }

    private void FindShortestPath(Vector2 start, Vector2 goal, List<Vector2> path)
    {
        if (CanSee(start, goal))
        {
            path.Add(goal);
            return;
        }
        if (!Contains(start))
            start = Nearest(start);
        int first = NearestCell(start),
            last = NearestCell(goal);
        if (first < 0 || areas[first] != areas[last] || !Search(first, last))
            return;

        way.Clear();
        way.Add(goal);
        for (int cell = last; cell != first; cell = from[cell])
            way.Add(Middle(cell));
        way.Add(Middle(first));
        way.Reverse();
        // Each time as far as one can see.
        for (int i = 0, here = -1; i < way.Count; i++)
        {
            if (i > here + 1 && !CanSee(here < 0 ? start : way[here], way[i]))
            {
                path.Add(way[i - 1]);
                here = i - 1;
            }
        }
        path.Add(goal);
    }

    /// <summary>The same over the roomier ground; false where that doesn't lead there.</summary>
    private bool FindRoomyPath(PathMap roomy, Vector2 start, Vector2 goal, List<Vector2> path)
    {
        Vector2 off = roomy.Nearest(start),
            on = roomy.Nearest(goal);
        if (!IsBeside(start, off) || !IsBeside(on, goal))
            return false;
        int before = path.Count,
            led = before + 1;
        path.Add(off);
        roomy.FindPath(off, on, path);
        // A pocket of the roomy ground may hold no cell: its way would begin or end behind a wall.
        if (path.Count == led || !CanSee(off, path[led]) || path.Count > led + 1 && !CanSee(path[^2], on))
        {
            path.RemoveRange(before, path.Count - before);
            return false;
        }
        if (on != goal)
        {
            if (CanSee(path[^2], goal))
                path.RemoveAt(path.Count - 1);
            path.Add(goal);
        }
        // Nobody goes back for the roomier ground, unless only it leads round the corner.
        while (
            path.Count > led
            && (path[before] == off || Vector2.Dot(path[before] - start, path[led] - start) < 0)
            && CanSee(start, path[led])
        )
            path.RemoveAt(before);
        return true;
    }

    private bool IsBeside(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < Nearby && CanSee(one, other);

    /// <summary>How far one walks from one to the other; endless where no way leads.</summary>
    public float WayLength(Vector2 start, Vector2 goal)
    {
        if (CanSee(start, goal))
            return Vector2.Distance(start, goal);
        List<Vector2> corners = [];
        FindPath(start, goal, corners);
        return Length(start, corners, 0);
    }

    private static float Length(Vector2 start, List<Vector2> corners, int first)
    {
        float length = corners.Count == first ? float.PositiveInfinity : 0;
        for (int i = first; i < corners.Count; i++)
            length += Vector2.Distance(i == first ? start : corners[i - 1], corners[i]);
        return length;
    }

    /// <summary>A free point within a circle that can be walked to from its middle.</summary>
    public bool TryFindFree(Vector2 centre, float radius, RandomSource random, out Vector2 point)
    {
        int home = NearestCell(centre);
        for (int i = 0; i < Tries && home >= 0; i++)
        {
            var (sin, cos) = MathF.SinCos(random.Float(0, MathF.Tau));
            point = centre + new Vector2(cos, sin) * (radius * MathF.Sqrt(random.Float(0, 1)));
            if (Contains(point) && CellOf(point) is var cell && areas[cell] == areas[home])
                return true;
        }
        point = Nearest(centre);
        return false;
    }

    private void Link()
    {
        bool[] near = NearWalls();
        for (int i = 0; i < links.Length; i++)
        {
            // Away from walls it is as beside it.
            bool isFree = near[i] || i % columns == 0 || near[i - 1] ? !walls.Covers(Middle(i)) : areas[i - 1] != 0;
            if (isFree)
                areas[i] = -1;
        }
        for (int i = 0; i < links.Length; i++)
        {
            if (areas[i] == 0)
                continue;
            // The other four directions are the same ways back.
            foreach (int step in (ReadOnlySpan<int>)[0, 1, 4, 5])
            {
                int other = Neighbour(i, step);
                if (other < 0 || areas[other] == 0 || near[i] && near[other] && walls.Cast(Middle(i), Middle(other), out _))
                    continue;
                int back =
                    step < 4 ? step + 2
                    : step == 4 ? 6
                    : 7;
                links[i] |= (byte)(1 << step);
                links[other] |= (byte)(1 << back);
            }
        }
    }

    /// <summary>The cells from which a step can lead into a wall.</summary>
    private bool[] NearWalls()
    {
        bool[] near = new bool[links.Length];
        foreach (var box in walls.Boxes)
        {
            var (from, to) = ((box.Least - least) / Cell, (box.Most - least) / Cell);
            for (int y = Math.Max(0, (int)MathF.Floor(from.Y) - 1); y <= Math.Min(rows - 1, (int)MathF.Ceiling(to.Y) + 1); y++)
            for (int x = Math.Max(0, (int)MathF.Floor(from.X) - 1); x <= Math.Min(columns - 1, (int)MathF.Ceiling(to.X) + 1); x++)
                near[y * columns + x] = true;
        }
        return near;
    }

    private void Divide()
    {
        Stack<int> reached = [];
        int area = 0;
        for (int i = 0; i < areas.Length; i++)
        {
            if (areas[i] >= 0)
                continue;
            areas[i] = ++area;
            reached.Push(i);
            while (reached.TryPop(out int cell))
            {
                for (int step = 0; step < 8; step++)
                {
                    if ((links[cell] >> step & 1) == 0 || Neighbour(cell, step) is var other && areas[other] >= 0)
                        continue;
                    areas[other] = area;
                    reached.Push(other);
                }
            }
        }
    }

    private bool Search(int first, int last)
    {
        search++;
        open.Clear();
        (searches[first], lengths[first], from[first]) = (search, 0, first);
        open.Enqueue(first, (0, 0));
        int order = 0;
        while (open.TryDequeue(out int cell, out var rank))
        {
            if (cell == last)
                return true;
            if (rank.Item1 > lengths[cell] + Left(cell, last) + 0.001f)
                continue;
            for (int step = 0; step < 8; step++)
            {
                if ((links[cell] >> step & 1) == 0)
                    continue;
                int other = Neighbour(cell, step);
                float length = lengths[cell] + Steps[step].Length;
                if (searches[other] == search && lengths[other] <= length)
                    continue;
                (searches[other], lengths[other], from[other]) = (search, length, cell);
                // Of equals the latest: it goes straight on instead of widening.
                open.Enqueue(other, (length + Left(other, last), --order));
            }
        }
        return false;
    }

    private float Left(int cell, int last)
    {
        int x = Math.Abs(cell % columns - last % columns),
            y = Math.Abs(cell / columns - last / columns);
        return Math.Max(x, y) + 0.4142f * Math.Min(x, y);
    }

    /// <summary>The nearest free cell that can be seen; else the nearest at all.</summary>
    private int NearestCell(Vector2 point)
    {
        int middle = CellOf(point),
            column = middle % columns,
            row = middle / columns,
            nearest = -1;
        float least = float.PositiveInfinity;
        for (int ring = 0; ring < Math.Max(columns, rows) && (nearest < 0 || ring < 3); ring++)
        {
            for (int y = Math.Max(0, row - ring); y <= Math.Min(rows - 1, row + ring); y++)
            {
                int stride = Math.Abs(y - row) == ring ? 1 : Math.Max(1, ring * 2);
                for (int x = column - ring; x <= column + ring; x += stride)
                {
                    if (x < 0 || x >= columns || areas[y * columns + x] == 0)
                        continue;
                    var at = Middle(y * columns + x);
                    float distance = Vector2.DistanceSquared(at, point) + (walls.Cast(point, at, out _) ? 1000 : 0);
                    if (distance < least)
                        (least, nearest) = (distance, y * columns + x);
                }
            }
        }
        return nearest;
    }

    private Vector2 Middle(int cell) => least + new Vector2(cell % columns, cell / columns) * Cell;

    private int CellOf(Vector2 point) =>
        Math.Clamp((int)MathF.Round((point.Y - least.Y) / Cell), 0, rows - 1) * columns
        + Math.Clamp((int)MathF.Round((point.X - least.X) / Cell), 0, columns - 1);

    private int Neighbour(int cell, int step)
    {
        int x = cell % columns + Steps[step].X,
            y = cell / columns + Steps[step].Y;
        return x < 0 || y < 0 || x >= columns || y >= rows ? -1 : y * columns + x;
    }
}
