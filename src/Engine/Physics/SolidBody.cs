using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A circle that moves its object in fixed steps. Obstacles stop it; it
/// slides along them, finds its way out of the notches between them,
/// and walks round what is soon passed.
/// </summary>
public sealed class SolidBody : Component
{
    /// <summary>How far it feels its way where it is held up, and how much farther on it must get there.</summary>
    private const float Feeler = 3.5f,
        Gain = 0.1f;

    /// <summary>The ways that it tries then, beside the straight one.</summary>
    private static readonly float[] Sides = [0.5f, -0.5f, 1, -1, 1.5f, -1.5f];

    /// <summary>How far ahead it looks for free ground behind an obstacle, and how much longer the way round may be.</summary>
    private static readonly float[] Beyond = [3, 6];
    private const float Longest = 2.5f,
        AtCorner = 0.3f;

    private readonly List<Vector2> round = [];
    private float side;
    private Vector2 held,
        ahead,
        stand,
        left;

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
        // A way round ends with the wish for it, and where something else has moved the body.
        if (Vector2.Dot(wanted, ahead) < 0.97f || place != left)
            round.Clear();
        while (round.Count > 0 && Vector2.Distance(place, round[0]) < AtCorner)
            round.RemoveAt(0);
        Owner.WorldPosition = left =
            round.Count > 0 ? Walk(place, 0, length, Vector2.Normalize(round[0] - place)) : Slide(place, length, wanted);
    }

    private Vector2 Slide(Vector2 place, float length, Vector2 wanted)
    {
        var there = Walk(place, 0, length, wanted);
        if (side != 0 || Vector2.Dot(there - place, wanted) < 0.2f * length)
        {
            if (side == 0)
                (held, ahead) = (place, wanted);
            side = FindSide(place);
            if (side != 0)
                there = Walk(place, side, length, ahead);
            // It looks once for each place where it comes to a stand.
            else if (there != stand && Vector2.Distance(there, place) < 0.1f * length)
                FindWayRound(stand = there);
        }
        return there;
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

    /// <summary>To free ground behind what holds it up, where that isn't far.</summary>
    private void FindWayRound(Vector2 place)
    {
        if (PathMap.Current is not { } map)
            return;
        foreach (float far in Beyond)
        {
            var goal = map.Nearest(place + ahead * far);
            if (Vector2.Dot(goal - place, ahead) < far / 2 || map.WayLength(place, goal) > Longest * far)
                continue;
            map.FindPath(place, goal, round);
            return;
        }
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
