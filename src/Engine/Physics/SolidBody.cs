using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A circle that moves its object in fixed steps. Obstacles stop it, but not for long: it walks
/// round what is soon passed, and else along the edge, as far as that leads on at all.
/// </summary>
public sealed class SolidBody : Component
{
    /// <summary>Whoever gets on no faster than this share of his pace looks for a better way.</summary>
    private const float Slow = 0.5f;

    /// <summary>Where it tries to get then: so far off, so much aside of where it wants to go, and on a way that is so much longer at most.</summary>
    private static readonly float[] Far = [2, 3.5f, 6],
        Aside = [0, 0.4f, -0.4f, 0.8f, -0.8f, 1.2f, -1.2f, 1.5f, -1.5f];
    private const float Longest = 2.5f;

    /// <summary>How much of that must lead on: else it would go to and fro.</summary>
    private const float Gain = 0.1f;

    private const float AtCorner = 0.3f,
        SameWay = 0.97f,
        SamePlace = 0.05f;

    private readonly List<Vector2> way = [];
    private float farthest;
    private Vector2 ahead,
        left,
        stand;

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
        bool isNew = Vector2.Dot(wanted, ahead) < SameWay;
        if (isNew)
            (ahead, stand) = (wanted, Points.NoPoint);
        // A way ends with the wish for it, and where something else has moved the body.
        if (isNew || place != left)
        {
            way.Clear();
            farthest = float.MinValue;
        }
        while (way.Count > 0 && Vector2.Distance(place, way[0]) < AtCorner)
            way.RemoveAt(0);
        var there = Walk(place, length);
        // It looks once for each place where it comes to a stand.
        if (Vector2.Distance(there, place) < Slow * length && Vector2.Distance(place, stand) > SamePlace)
        {
            way.Clear();
            FindWay(place);
            if (way.Count > 0)
                there = Walk(place, length);
            else
                stand = there;
        }
        Owner.WorldPosition = left = there;
    }

    private Vector2 Walk(Vector2 place, float length)
    {
        var stride = way.Count > 0 ? Vector2.Normalize(way[0] - place) : Vector2.Normalize(Velocity);
        // Short strides: none passes through a wall.
        int strides = 1 + (int)(length / (Radius * 0.5f));
        for (int i = 0; i < strides; i++)
            place = Physics.Walls.PushOut(place + stride * (length / strides), Radius);
        return place;
    }

    /// <summary>The nearest place that leads on, straight ahead or else as little aside as can be.</summary>
    private void FindWay(Vector2 place)
    {
        if (PathMap.Current is not { } map)
            return;
        farthest = Math.Max(farthest, Vector2.Dot(place, ahead));
        foreach (float far in Far)
        foreach (float turn in Aside)
        {
            var direction = Vector2.Transform(ahead, Matrix3x2.CreateRotation(turn));
            var goal = map.Nearest(place + direction * far);
            if (
                Vector2.Dot(goal, ahead) < farthest + Gain * far
                || Vector2.Dot(goal - place, direction) < far / 2
                || map.WayLength(place, goal) > Longest * far
            )
                continue;
            map.FindPath(place, goal, way);
            return;
        }
    }
}
