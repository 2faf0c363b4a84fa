using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// Triggers that meet, solid bodies, and what stands in the way. Bodies move in fixed steps; once a frame, before the units act, all triggers are
/// compared. The same scene gives the same reports in the same order.
/// </summary>
public static class Physics
{
    private const float Cell = 1.5f;
    private const int MostCells = 64;

    private static readonly List<Trigger> Triggers = [],
        Detectors = [];
    private static readonly List<SolidBody> Bodies = [];
    private static readonly List<Obstacle> Blocks = [];

    /// <summary>Those that detectors find, sorted by the cell of the grid in which they stand, each row of cells in one piece.</summary>
    private static Trigger?[] sorted = new Trigger?[64],
        unsorted = new Trigger?[64];
    private static readonly int[] Starts = new int[MostCells * MostCells + 1];
    private static Vector2 corner;
    private static float cell,
        widest;
    private static int columns,
        rows;

    private static readonly List<Trigger> Found = [];
    private static int mark;
    private static Outlines? walls;

    /// <summary>Told in the frame after obstacles came, went or moved.</summary>
    public static event Action? WallsChanged;

    /// <summary>All obstacles, joined.</summary>
    public static Outlines Walls => walls ??= Outlines.Join(Blocks.Select(block => block.InWorld()));

    /// <summary>Whether an obstacle covers the point.</summary>
    public static bool IsBlocked(Vector2 point) => Walls.Covers(point);

    /// <summary>Looks along a line for the first obstacle. A line that starts inside one hits there; a line without length tests its point.</summary>
    public static bool Cast(Vector2 from, Vector2 to, out Vector2 hit) => Walls.Cast(from, to, out hit);

    /// <summary>The farthest point on the way that a circle reaches without touching an obstacle.</summary>
    public static Vector2 Reach(Vector2 from, Vector2 to, float radius = 0)
    {
        var way = to - from;
        float length = way.Length();
        if (length == 0 || !Cast(from, to + way * (radius / length), out var hit))
            return to;
        return from + way * (Math.Max(0, Vector2.Distance(from, hit) - Math.Max(radius, 0.01f)) / length);
    }

    internal static void Join(Trigger trigger)
    {
        trigger.Index = Triggers.Count;
        Triggers.Add(trigger);
    }

    internal static void Leave(Trigger trigger)
    {
        if (trigger.Index < 0)
            return;
        var last = Triggers[^1];
        Triggers[last.Index = trigger.Index] = last;
        Triggers.RemoveAt(Triggers.Count - 1);
        trigger.Index = -1;
        if (trigger.PassIndex >= 0)
            sorted[trigger.PassIndex] = null;
        trigger.PassIndex = -1;
        trigger.Stay++;
        while (trigger.Met.Count > 0)
            Part(trigger, trigger.Met[^1]);
    }

    internal static void Join(SolidBody body) => Bodies.Add(body);

    internal static void Leave(SolidBody body) => Bodies.Remove(body);

    internal static void Join(Obstacle block)
    {
        Blocks.Add(block);
        Change();
    }

    internal static void Leave(Obstacle block)
    {
        Blocks.Remove(block);
        Change();
    }

    internal static void Change() => walls = null;

    /// <summary>One fixed step.</summary>
    internal static void Move()
    {
        for (int i = 0; i < Bodies.Count; i++)
            Bodies[i].Move(Time.FixedDelta);
    }

    /// <summary>Compares all triggers and reports who met and who parted.</summary>
    internal static void Pass()
    {
        foreach (var block in Blocks)
            block.Watch();
        if (walls == null && WallsChanged != null)
        {
            _ = Walls;
            MainLoop.Guard(WallsChanged, nameof(Physics));
        }
        Sort();
        // Who is switched off in the course of it is over, who joins waits for the next pass.
        for (int i = 0; i < Detectors.Count; i++)
            if (Detectors[i].Index >= 0)
                Compare(Detectors[i], true);
        for (int i = 0; i < Triggers.Count; i++)
            if (Triggers[i].IsFast)
                Triggers[i].Rest();
    }

    internal static void Scan(Trigger trigger)
    {
        trigger.Measure();
        if (Layers.SeenBy(trigger.Owner.Layer) != 0)
            Compare(trigger, false);
        if (trigger.IsFast)
            trigger.Rest();
    }

    /// <summary>Measures all, and puts those that can be found into the grid.</summary>
    private static void Sort()
    {
        for (int i = 0; i < sorted.Length && sorted[i] is { } old; i++)
            old.PassIndex = -1;
        Detectors.Clear();
        int count = 0;
        (Vector2 least, Vector2 most) = (new(float.MaxValue), new(float.MinValue));
        widest = 0;
        if (unsorted.Length <= Triggers.Count)
            (unsorted, sorted) = (new Trigger?[Triggers.Count * 2], new Trigger?[Triggers.Count * 2]);
        foreach (var trigger in Triggers)
        {
            trigger.Measure();
            if (Layers.SeenBy(trigger.Owner.Layer) != 0)
            {
                Detectors.Add(trigger);
                continue;
            }
            if (!float.IsFinite(trigger.Shape.B.X + trigger.Shape.B.Y))
                continue;
            unsorted[count++] = trigger;
            (least, most) = (Vector2.Min(least, trigger.Shape.B), Vector2.Max(most, trigger.Shape.B));
            var reach = Vector2.Max(trigger.Shape.Most - trigger.Shape.B, trigger.Shape.B - trigger.Shape.Least);
            widest = Math.Max(widest, Math.Max(reach.X, reach.Y));
        }
        corner = least;
        var size = count == 0 ? default : most - least;
        cell = Math.Max(Cell, Math.Max(size.X, size.Y) / (MostCells - 1));
        (columns, rows) = ((int)(size.X / cell) + 1, (int)(size.Y / cell) + 1);
        var starts = Starts.AsSpan(0, columns * rows + 1);
        starts.Clear();
        for (int i = 0; i < count; i++)
            starts[CellOf(unsorted[i]!) + 1]++;
        for (int i = 1; i < starts.Length; i++)
            starts[i] += starts[i - 1];
        // Filling moves each start to its end, which is the next one's start.
        for (int i = 0; i < count; i++)
        {
            var trigger = unsorted[i]!;
            sorted[trigger.PassIndex = starts[CellOf(trigger)]++] = trigger;
        }
        starts[..^1].CopyTo(starts[1..]);
        starts[0] = 0;
        sorted.AsSpan(count).Clear();
    }

    private static int CellOf(Trigger trigger) =>
        (int)((trigger.Shape.B.Y - corner.Y) / cell) * columns + (int)((trigger.Shape.B.X - corner.X) / cell);

    private static void Compare(Trigger detector, bool byGrid)
    {
        int from = Found.Count,
            known = ++mark,
            now = ++mark,
            seen = Layers.SeenBy(detector.Owner.Layer),
            stay = detector.Stay;
        foreach (var other in detector.Met)
            other.Mark = known;
        if (byGrid)
        {
            var (least, most) = (
                detector.Shape.Least - corner - new Vector2(widest),
                detector.Shape.Most - corner + new Vector2(widest)
            );
            int left = Math.Max(0, (int)(least.X / cell)),
                right = most.X < 0 ? -1 : Math.Min(columns - 1, (int)(most.X / cell));
            int top = most.Y < 0 ? -1 : Math.Min(rows - 1, (int)(most.Y / cell));
            if (right >= left)
                for (int y = Math.Max(0, (int)(least.Y / cell)); y <= top; y++)
                for (int i = Starts[y * columns + left], end = Starts[y * columns + right + 1]; i < end; i++)
                    if (sorted[i] is { } other)
                        Check(detector, other, seen, known, now);
        }
        else
        {
            foreach (var other in Triggers)
            {
                if ((seen >> other.Owner.Layer & 1) == 0)
                    continue;
                other.Measure();
                Check(detector, other, seen, known, now);
            }
        }
        int entered = Found.Count;
        foreach (var other in detector.Met)
            if (other.Mark == known)
                Found.Add(other);
        // What they are told may switch off or scan others, the detector too.
        for (int i = entered, end = Found.Count; i < end && detector.Stay == stay; i++)
            if (detector.Met.Contains(Found[i]))
                Part(detector, Found[i]);
        for (int i = from; i < entered && detector.Stay == stay; i++)
            if (Found[i].Index >= 0 && (seen >> Found[i].Owner.Layer & 1) != 0 && !detector.Met.Contains(Found[i]))
                Meet(detector, Found[i]);
        Found.RemoveRange(from, Found.Count - from);
    }

    private static void Check(Trigger detector, Trigger other, int seen, int known, int now)
    {
        if ((seen >> other.Owner.Layer & 1) == 0 || !detector.Shape.Touches(other.Shape))
            return;
        if (other.Mark != known)
            Found.Add(other);
        other.Mark = now;
    }

    private static void Meet(Trigger detector, Trigger other)
    {
        detector.Met.Add(other);
        other.Met.Add(detector);
        Tell(detector, other, true);
        // The first one told may have ended it.
        if (detector.Met.Contains(other))
            Tell(other, detector, true);
    }

    private static void Part(Trigger one, Trigger other)
    {
        one.Met.Remove(other);
        other.Met.Remove(one);
        Tell(one, other, false);
        Tell(other, one, false);
    }

    private static void Tell(Trigger whom, Trigger other, bool entered)
    {
        try
        {
            whom.Tell(other, entered);
        }
        catch (Exception e)
        {
            Log.Exception(e, whom);
        }
    }
}
