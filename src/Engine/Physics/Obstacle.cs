/*
 * Keeps outlines in its object's own coordinates and gives them out in the world's. Enabling
 * stores the object's matrix and joins Physics; new outlines while live, or a moved object found
 * by Watch, call Physics.Change. InWorld applies the stored matrix, not the current one.
 */
using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Stops bodies, rays and paths. Its outlines are filled; one within another is a hole.</summary>
public sealed class Obstacle : Component
{
    private Matrix3x2 place;

    public IReadOnlyList<Vector2[]> Outlines
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                Physics.Change();
        }
    } = [];

    /// <summary>A round one.</summary>
    public static Vector2[] Circle(Vector2 centre, float radius, float height = 1) =>
        [
            .. Enumerable
                .Range(0, 10)
                .Select(i =>
                    centre + new Vector2(MathF.Cos(i * MathF.Tau / 10), MathF.Sin(i * MathF.Tau / 10) * height) * radius
                ),
        ];

    protected internal override void OnEnabled()
    {
        place = Owner.WorldMatrix;
        Physics.Join(this);
    }

    protected internal override void OnDisabled() => Physics.Leave(this);

    internal void Watch()
    {
        // An obstacle at rest stops here and causes no change.
        if (place == Owner.WorldMatrix)
            return;
        // Stored before the call, so that InWorld already gives the new place.
        place = Owner.WorldMatrix;
        Physics.Change();
    }

    internal IEnumerable<Vector2[]> InWorld() =>
        Outlines.Select(outline => Array.ConvertAll(outline, corner => Vector2.Transform(corner, place)));
}
