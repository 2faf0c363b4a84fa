/*
 * Joins filled shapes with Clipper and answers where points, lines and circles stand to the
 * result. Join and Grow compute new paths and hand them to the private constructor, which cuts
 * them into edges and files these by horizontal strips. The queries turn a height into a strip
 * number with StripOf and read that strip's edges with In. No field changes after construction, so
 * other shapes take a new instance.
 */
using System.Numerics;
using Clipper2Lib;

namespace Emberhold.Engine;

/// <summary>
/// Filled shapes joined into outlines that never overlap. Edges are kept by the strip of
/// the world they run through, so that questions about a place look only at its strip.
/// </summary>
public sealed class Outlines
{
    private const float Strip = 0.5f;
    private const int Decimals = 4;

    private readonly PathsD paths;
    private readonly Edge[] edges;
    /// <summary>
    /// The edges of strip i lie from starts[i] up to, not including, starts[i + 1]; an edge that
    /// spans several strips stands in each of them.
    /// </summary>
    private readonly int[] starts;
    private readonly float bottom;

    private Outlines(PathsD paths)
    {
        this.paths = paths;
        List<Edge> all = [];
        foreach (var path in paths)
            for (int i = 0; i < path.Count; i++)
                all.Add(new(Point(path[i]), Point(path[(i + 1) % path.Count])));
        float top = bottom = 0;
        if (all.Count > 0)
            (bottom, top) = (all.Min(edge => edge.Low), all.Max(edge => edge.High));
        // Heights from 0 to 1.2 give (int)2.4 + 2 = 4 numbers for three strips. Without edges one
        // empty strip remains, so StripOf still has a range to clamp to.
        starts = new int[(int)((top - bottom) / Strip) + 2];
        // Counts go one place late, so that the running sum turns them into starts: 2, 0 and 3
        // edges become 0, 2, 2, 5.
        foreach (var edge in all)
            for (int i = StripOf(edge.Low); i <= StripOf(edge.High); i++)
                starts[i + 1]++;
        for (int i = 1; i < starts.Length; i++)
            starts[i] += starts[i - 1];
        edges = new Edge[starts[^1]];
        var next = starts.ToArray();
        foreach (var edge in all)
            for (int i = StripOf(edge.Low); i <= StripOf(edge.High); i++)
                edges[next[i]++] = edge;
    }

    /// <summary>The boxes around all edges; some come more than once.</summary>
    internal IEnumerable<(Vector2 Least, Vector2 Most)> Boxes =>
        edges.Select(edge => (Vector2.Min(edge.A, edge.B), Vector2.Max(edge.A, edge.B)));

    /// <summary>Whether there is nothing at all.</summary>
    public bool IsEmpty => edges.Length == 0;

    /// <summary>Joins shapes. The outlines of each are filled alternately: one within another is a hole.</summary>
    public static Outlines Join(IEnumerable<IEnumerable<Vector2[]>> shapes)
    {
        PathsD all = [];
        foreach (var shape in shapes)
        {
            PathsD own = [.. shape.Select(outline => new PathD(outline.Select(corner => new PointD(corner.X, corner.Y))))];
            // The union leaves holes wound against their outlines. A lone outline skips it, but is
            // turned round when its area is negative, or it could cancel out a shape it overlaps
            // in the last union.
            if (own.Count > 1)
                own = Clipper.BooleanOp(ClipType.Union, own, null, FillRule.EvenOdd, Decimals);
            else if (own.Count == 1 && Clipper.Area(own[0]) < 0)
                own[0].Reverse();
            all.AddRange(own);
        }
        // Windings add up here: two overlapping shapes make 2, still filled, and a shape that lies
        // over another's hole makes 0 + 1 and fills it.
        return new(Clipper.BooleanOp(ClipType.Union, all, null, FillRule.NonZero, Decimals));
    }

    /// <summary>The same shapes, wider on all sides.</summary>
    public Outlines Grow(float by) => new(Clipper.InflatePaths(paths, by, JoinType.Round, EndType.Polygon, 2, Decimals, 0.02));

    /// <summary>
    /// Counts the edges to the right of the point; an odd number means inside. An edge that crosses
    /// this height stands once in this strip, so no other strip matters. A corner exactly at the
    /// height counts as below, so an outline passing through it is counted once.
    /// </summary>
    public bool Covers(Vector2 point)
    {
        bool inside = false;
        foreach (ref readonly var edge in At(point.Y))
            if (edge.A.Y > point.Y != edge.B.Y > point.Y && point.X < edge.A.X + edge.Slope * (point.Y - edge.A.Y))
                inside = !inside;
        return inside;
    }

    /// <summary>The first point on a line that is covered.</summary>
    public bool Cast(Vector2 from, Vector2 to, out Vector2 hit)
    {
        hit = from;
        if (Covers(from))
            return true;
        if (from == to)
            return false;
        var way = to - from;
        // Hits lie between 0 and 1 on the way, so 2 means none yet.
        float first = 2;
        int step = to.Y < from.Y ? -1 : 1,
            last = StripOf(to.Y);
        for (int i = StripOf(from.Y); first > 1; i += step)
        {
            foreach (ref readonly var edge in In(i))
            {
                // Solves from + way * there = A + along * share. From (0, 1) by (4, 0) against an
                // edge from (2, 0) to (2, 2), cross is 8 and both results are 0.5: a hit at (2,
                // 1). Parallel lines give a cross of 0, which can't be divided by.
                var (along, off) = (edge.B - edge.A, edge.A - from);
                float cross = way.X * along.Y - way.Y * along.X;
                if (cross == 0)
                    continue;
                float there = (off.X * along.Y - off.Y * along.X) / cross,
                    share = (off.X * way.Y - off.Y * way.X) / cross;
                if (there >= 0 && there < first && there <= 1 && share is >= 0 and <= 1)
                    first = there;
            }
            if (i == last)
                break;
        }
        hit = from + way * Math.Min(first, 1);
        return first <= 1;
    }

    /// <summary>The nearest point on any outline; none when there are no outlines.</summary>
    public Vector2 Nearest(Vector2 point)
    {
        var nearest = Points.NoPoint;
        float least = float.PositiveInfinity;
        int middle = StripOf(point.Y);
        // Goes outwards from the point's strip to both sides. A strip three away is at least two
        // full strips, or 1 unit, off.
        for (int off = 0; off < starts.Length; off++)
        {
            // Strips farther off than the nearest point so far can't hold a nearer one.
            if ((off - 1) * Strip > 0 && (off - 1) * Strip * ((off - 1) * Strip) > least)
                break;
            Look(middle - off);
            if (off > 0)
                Look(middle + off);
        }
        return nearest;

        void Look(int strip)
        {
            foreach (ref readonly var edge in In(strip))
            {
                var there = Nearest(point, edge.A, edge.B);
                float distance = Vector2.DistanceSquared(point, there);
                if (distance < least)
                    (least, nearest) = (distance, there);
            }
        }
    }

    /// <summary>Where a circle comes to lie that doesn't fit here.</summary>
    public Vector2 PushOut(Vector2 centre, float radius)
    {
        if (IsEmpty)
            return centre;
        // In a corner each wall pushes against the other; a few turns settle it.
        for (int turn = 0; turn < 4; turn++)
        {
            // From inside, the way out may be longer than the radius, so the nearest edge counts
            // at any distance; from outside, just those the circle reaches.
            bool isInside = Covers(centre);
            var wall = isInside ? Nearest(centre) : NearestWithin(centre, radius);
            if (wall.IsNoPoint())
                return centre;
            // Points to the free side either way. With a wall at x = 0, a radius of 0.3 and a free
            // centre at x = 0.2, the centre moves to 0.2 * (0.3 / 0.2) = 0.3.
            var away = isInside ? wall - centre : centre - wall;
            float distance = away.Length();
            if (distance < 1e-6f)
                return centre;
            centre = wall + away * (radius / distance);
        }
        return centre;
    }

    /// <summary>
    /// Gives NoPoint unless an edge is closer than the radius less 0.0001. A centre that was just
    /// pushed one radius away therefore counts as fitting, which ends the turns in PushOut.
    /// </summary>
    private Vector2 NearestWithin(Vector2 point, float radius)
    {
        var nearest = Points.NoPoint;
        // Who stands right at a wall doesn't tremble.
        float least = (radius - 1e-4f) * (radius - 1e-4f);
        for (int i = StripOf(point.Y - radius), last = StripOf(point.Y + radius); i <= last; i++)
        {
            foreach (ref readonly var edge in In(i))
            {
                if (Math.Min(edge.A.X, edge.B.X) > point.X + radius || Math.Max(edge.A.X, edge.B.X) < point.X - radius)
                    continue;
                var there = Nearest(point, edge.A, edge.B);
                float distance = Vector2.DistanceSquared(point, there);
                if (distance < least)
                    (least, nearest) = (distance, there);
            }
        }
        return nearest;
    }

    private static Vector2 Nearest(Vector2 point, Vector2 a, Vector2 b)
    {
        var way = b - a;
        float length = way.LengthSquared();
        return length == 0 ? a : a + way * Math.Clamp(Vector2.Dot(point - a, way) / length, 0, 1);
    }

    /// <summary>
    /// Heights beyond either end fall to the first or last strip, so the result fits In.
    /// </summary>
    private int StripOf(float y) => (int)Math.Clamp((y - bottom) / Strip, 0, starts.Length - 2);

    private ReadOnlySpan<Edge> At(float y) => In(StripOf(y));

    /// <summary>
    /// As uint a negative number becomes huge, so one comparison covers both ends. Nearest counts
    /// on the empty answer when it looks past them.
    /// </summary>
    private ReadOnlySpan<Edge> In(int strip) =>
        (uint)strip < starts.Length - 1 ? edges.AsSpan(starts[strip]..starts[strip + 1]) : [];

    private static Vector2 Point(PointD point) => new((float)point.x, (float)point.y);

    private readonly record struct Edge(Vector2 A, Vector2 B)
    {
        /// <summary>
        /// A level edge divides by zero here, but Covers reads the slope only once the ends are
        /// known to lie on different sides of the point's height, which rules level edges out.
        /// </summary>
        public readonly float Slope = (B.X - A.X) / (B.Y - A.Y);
        public float Low => Math.Min(A.Y, B.Y);
        public float High => Math.Max(A.Y, B.Y);
    }
}
