using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A shape that tells when others enter and leave it. The layer of its object says whom it meets (<see cref="Layers"/>).
/// Its shape, place and layer may change at any time. Switched off, destroyed or put on another layer, it leaves all at once.
/// </summary>
public abstract class Trigger : Component
{
    internal readonly List<Trigger> Met = [];

    /// <summary>Where it is listed, and in the lists of the running pass.</summary>
    internal int Index = -1,
        PassIndex = -1;

    internal int Mark;

    /// <summary>Rises whenever it leaves all others.</summary>
    internal int Stay;

    internal Shape Shape;
    private Vector2 before = Points.NoPoint;

    /// <summary>Both sides hear of it.</summary>
    public event Action<Trigger>? Entered,
        Left;

    /// <summary>From the place of its object.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Whether it also meets what it jumped over since the last pass. For circles that fly.</summary>
    public bool IsFast { get; set; }

    /// <summary>Those it has met and not left.</summary>
    public IReadOnlyList<Trigger> Touching => Met;

    /// <summary>Finds now what the next pass would find.</summary>
    public void Scan()
    {
        if (IsLive)
            Physics.Scan(this);
    }

    public bool Covers(Vector2 point)
    {
        Measure();
        return Shape.Touches(new Shape { A = point, B = point });
    }

    protected internal override void OnEnabled()
    {
        before = Points.NoPoint;
        Physics.Join(this);
    }

    protected internal override void OnDisabled() => Physics.Leave(this);

    protected internal override void LayerChanged()
    {
        if (!IsLive)
            return;
        Physics.Leave(this);
        Physics.Join(this);
    }

    internal void Measure()
    {
        Measure(Owner.WorldMatrix, ref Shape);
        if (!IsFast)
            return;
        Shape.A = before.IsNoPoint() ? Shape.B : before;
        Shape.Bound();
    }

    /// <summary>A fast one starts its next way here.</summary>
    internal void Rest() => before = Shape.B;

    internal void Tell(Trigger other, bool entered) => (entered ? Entered : Left)?.Invoke(other);

    private protected abstract void Measure(in Matrix3x2 world, ref Shape shape);

    private protected static float Growth(in Matrix3x2 world) =>
        MathF.Sqrt(MathF.Abs(world.M11 * world.M22 - world.M12 * world.M21));
}

public sealed class CircleTrigger : Trigger
{
    public float Radius { get; set; } = 0.5f;

    private protected override void Measure(in Matrix3x2 world, ref Shape shape)
    {
        shape.A = shape.B = Vector2.Transform(Offset, world);
        shape.Radius = Radius * Growth(world);
        shape.Bound();
    }
}

public sealed class BoxTrigger : Trigger
{
    private readonly Vector2[] corners = new Vector2[4];

    public Vector2 Size { get; set; } = Vector2.One;

    private protected override void Measure(in Matrix3x2 world, ref Shape shape)
    {
        var half = Size / 2;
        corners[0] = Vector2.Transform(Offset - half, world);
        corners[1] = Vector2.Transform(Offset + half with { Y = -half.Y }, world);
        corners[2] = Vector2.Transform(Offset + half, world);
        corners[3] = Vector2.Transform(Offset + half with { X = -half.X }, world);
        shape.Set(corners);
    }
}

/// <summary>Any outline without holes, also a hollow one.</summary>
public sealed class PolygonTrigger : Trigger
{
    private Vector2[] corners = [];

    public IReadOnlyList<Vector2> Outline { get; set; } = [];

    private protected override void Measure(in Matrix3x2 world, ref Shape shape)
    {
        if (corners.Length != Outline.Count)
            corners = new Vector2[Outline.Count];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = Vector2.Transform(Outline[i] + Offset, world);
        shape.Set(corners);
    }
}
