using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A circle that moves its object in fixed steps. Obstacles stop it; it
/// slides along them, and finds its way out of the notches between them.
/// </summary>
public sealed class SolidBody : Component
{
    /// <summary>How far it feels its way where it is held up, and how much farther on it must get there.</summary>
    private const float Feeler = 3.5f,
        Gain = 0.1f;

    /// <summary>The ways that it tries then, beside the straight one.</summary>
    private static readonly float[] Sides = [0.5f, -0.5f, 1, -1, 1.5f, -1.5f];

    private float side;
    private Vector2 held,
        ahead;

    public Vector2 Velocity { get; set; }
    public float Radius { get; set; } = 0.3f;

    protected internal override void OnEnabled() => Physics.Join(this);

    protected internal override void OnDisabled() => Physics.Leave(this);

    internal void Move(float seconds)
    {
        float length = Velocity.Length() * seconds;
        if (length == 0)
            return;
        var place = Owner.WorldPosition;
        var wanted = Vector2.Normalize(Velocity);
        if (Vector2.Dot(wanted, ahead) < 0.97f)
            side = 0;
        var there = Walk(place, 0, length, wanted);
        if (side != 0 || Vector2.Dot(there - place, wanted) < 0.2f * length)
        {
            if (side == 0)
                (held, ahead) = (place, wanted);
            side = FindSide(place);
            if (side != 0)
                there = Walk(place, side, length, ahead);
        }
        Owner.WorldPosition = there;
    }

    /// <summary>0 for straight on.</summary>
    private float FindSide(Vector2 place)
    {
        if (GainOf(0) > Gain)
            return 0;
        // Not to and fro between two ways that are as good.
        if (side != 0 && GainOf(side) > Gain)
            return side;
        float best = Sides.MaxBy(GainOf);
        return GainOf(best) > Gain ? best : 0;

        float GainOf(float turn) => Vector2.Dot(Walk(place, turn, Feeler, ahead) - held, ahead);
    }

    private Vector2 Walk(Vector2 place, float turn, float length, Vector2 way)
    {
        // Short strides: none passes through a wall.
        int strides = 1 + (int)(length / (Radius * 0.5f));
        var stride = Vector2.Transform(way, Matrix3x2.CreateRotation(turn)) * (length / strides);
        for (int i = 0; i < strides; i++)
            place = Physics.Walls.PushOut(place + stride, Radius);
        return place;
    }
}
