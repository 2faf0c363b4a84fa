/*
 * Describes the area of a trigger and tells whether two such areas meet. Without Corners it is
 * everything within Radius of the line from A to B, a plain circle when both are equal; with
 * Corners it is a polygon and Radius is 0. Bound and Set work out the box from Least to Most,
 * which Touches uses to dismiss distant pairs once a polygon is involved.
 */
using System.Numerics;

namespace Emberhold.Engine;

/// <summary>What a trigger covers in the world: a circle, the way of a circle from A to B, or the inside of an outline.</summary>
internal struct Shape
{
    public Vector2 A,
        B,
        Least,
        Most;
    public float Radius;
    /// <summary>
    /// Set keeps the given array without copying it, so later changes to the array show here while
    /// the box stays as it was.
    /// </summary>
    public Vector2[]? Corners;

    public void Bound()
    {
        Least = Vector2.Min(A, B) - new Vector2(Radius);
        Most = Vector2.Max(A, B) + new Vector2(Radius);
    }

    public void Set(Vector2[] corners)
    {
        (Corners, Radius) = (corners, 0);
        (Least, Most) = (new(float.MaxValue), new(float.MinValue));
        foreach (var corner in corners)
            (Least, Most) = (Vector2.Min(Least, corner), Vector2.Max(Most, corner));
        // Without corners the box stays inside out, so Touches leaves at its box test before it
        // would read Corners[0].
        A = B = corners.Length == 0 ? Points.NoPoint : (Least + Most) / 2;
    }

    public readonly bool Touches(in Shape other)
    {
        if (Corners == null && other.Corners == null)
        {
            float reach = Radius + other.Radius;
            float distance =
                A == B ? DistanceSquared(A, other.A, other.B)
                : other.A == other.B ? DistanceSquared(other.A, A, B)
                : BetweenSquared(A, B, other.A, other.B);
            return distance <= reach * reach;
        }
        if (Least.X > other.Most.X || other.Least.X > Most.X || Least.Y > other.Most.Y || other.Least.Y > Most.Y)
            return false;
        // Swaps the sides so that the polygon comes first; the other has corners here, so this
        // happens once.
        if (Corners == null)
            return other.Touches(this);
        if (other.Corners == null)
        {
            // One end is enough to test: if A lies outside and the shapes still meet, the way or
            // its radius must reach an edge.
            if (Covers(Corners, other.A))
                return true;
            for (int i = 0, last = Corners.Length - 1; i < Corners.Length; last = i++)
                if (BetweenSquared(Corners[last], Corners[i], other.A, other.B) <= other.Radius * other.Radius)
                    return true;
            return false;
        }
        // Where no edges cross, one polygon lies wholly inside the other or apart from it, so a
        // single corner of each decides.
        if (Covers(Corners, other.Corners[0]) || Covers(other.Corners, Corners[0]))
            return true;
        for (int i = 0, last = Corners.Length - 1; i < Corners.Length; last = i++)
        for (int j = 0, before = other.Corners.Length - 1; j < other.Corners.Length; before = j++)
            if (Cross(Corners[last], Corners[i], other.Corners[before], other.Corners[j]))
                return true;
        return false;
    }

    public static bool Covers(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        bool inside = false;
        for (int i = 0, last = outline.Length - 1; i < outline.Length; last = i++)
        {
            Vector2 a = outline[last],
                b = outline[i];
            // The first test also keeps level edges from dividing by zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < a.X + (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y))
                inside = !inside;
        }
        return inside;
    }

    public static Vector2 Nearest(Vector2 point, Vector2 a, Vector2 b)
    {
        var way = b - a;
        float length = way.LengthSquared();
        return length == 0 ? a : a + way * Math.Clamp(Vector2.Dot(point - a, way) / length, 0, 1);
    }

    private static float DistanceSquared(Vector2 point, Vector2 a, Vector2 b) =>
        a == b ? Vector2.DistanceSquared(point, a) : Vector2.DistanceSquared(point, Nearest(point, a, b));

    /// <summary>
    /// Lines that don't cross are closest at one of their four ends, so the least of four distances
    /// is the answer.
    /// </summary>
    private static float BetweenSquared(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        a != b && Cross(a, b, c, d)
            ? 0
            : Math.Min(
                Math.Min(DistanceSquared(a, c, d), DistanceSquared(b, c, d)),
                Math.Min(DistanceSquared(c, a, b), DistanceSquared(d, a, b))
            );

    private static bool Cross(Vector2 a, Vector2 b, Vector2 c, Vector2 d) =>
        Side(a, b, c) != Side(a, b, d) && Side(c, d, a) != Side(c, d, b);

    /// <summary>
    /// A point exactly on the line counts as false. Two lines along the same course thus don't
    /// cross, but BetweenSquared still finds 0 from their ends where they overlap.
    /// </summary>
    private static bool Side(Vector2 a, Vector2 b, Vector2 point) =>
        (b.X - a.X) * (point.Y - a.Y) > (b.Y - a.Y) * (point.X - a.X);
}
