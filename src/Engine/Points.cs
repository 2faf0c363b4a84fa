using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Points with a meaning of their own.</summary>
public static class Points
{
    /// <summary>Nowhere. To move there means to stop.</summary>
    public static readonly Vector2 NoPoint = new(float.PositiveInfinity);

    public static bool IsNoPoint(this Vector2 point) => float.IsPositiveInfinity(point.X) || float.IsPositiveInfinity(point.Y);
}
