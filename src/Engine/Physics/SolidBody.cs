using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// A circle that moves its object in fixed steps. Obstacles don't stop it for long: it looks ahead, and walks
/// round what is soon passed, and else along the edge, as far as that leads on at all.
/// </summary>
public sealed class SolidBody : Component
{
    /// <summary>So far off it looks for a free place straight ahead, and for another one where it is held up.</summary>
    private static readonly float[] Far = [2, 3.5f, 6],
        Aside = [0, 0.4f, -0.4f, 0.8f, -0.8f, 1.2f, -1.2f, 1.5f, -1.5f];

    /// <summary>How much longer the way there may be: little for who could go straight on, more for who is held up.</summary>
    private const float Short = 1.4f,
        Longest = 2.5f;

    /// <summary>Whoever gets on no faster than this share of his pace is held up.</summary>
    private const float Slow = 0.5f;

    /// <summary>How much of a way aside must lead on: else it would go to and fro.</summary>
    private const float Gain = 0.1f;

    /// <summary>How far it goes back for a way out of a bay, and never along a whole cliff.</summary>
    private const float Back = 1.2f;

    private const float Sight = 1.5f,
        LookAgain = 0.2f,
        Pushed = 0.5f,
        Patience = 0.2f,
        AtCorner = 0.3f,
        SameWay = 0.97f;

    private readonly List<Vector2> way = [];
    private float farthest,
        heldFor;
    private Vector2 ahead,
        left,
        looked,
        stand;

    public Vector2 Velocity { get; set; }

    /// <summary>Where it really gets on, along a wall or round it: as long as 1, or less when something holds it up.</summary>
    public Vector2 Heading { get; private set; }

    public float Radius { get; set; } = 0.3f;

    protected internal override void OnEnabled() => Physics.Join(this);

    protected internal override void OnDisabled() => Physics.Leave(this);

    internal void Move(float seconds)
    {
        float length = Velocity.Length() * seconds;
        if (length == 0)
        {
            Heading = Vector2.Zero;
            return;
        }
        var place = Owner.WorldPosition;
        var wanted = Vector2.Normalize(Velocity);
        // A way ends with the wish for it, and where something else has moved the body.
        if (Vector2.Dot(wanted, ahead) < SameWay || Vector2.Distance(place, left) > Pushed)
        {
            way.Clear();
            (ahead, looked, stand, farthest) = (wanted, Points.NoPoint, Points.NoPoint, float.MinValue);
        }
        if (PathMap.Current is { } map)
            Look(map, place);
        var there = Walk(place, length);
        heldFor = Vector2.Distance(there, place) < Slow * length ? heldFor + seconds : 0;
        // It looks once for each place where it comes to a stand. Rounding a corner on its way takes a moment.
        if (heldFor > (way.Count > 0 ? Patience : 0) && Vector2.Distance(place, stand) > LookAgain)
        {
            way.Clear();
            if (PathMap.Current is { } ground && FindWay(ground, place))
                there = Walk(place, length);
            else
                stand = place;
        }
        Heading = (there - place) / length;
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

    /// <summary>Goes on with its way, or finds one before it runs into something.</summary>
    private void Look(PathMap map, Vector2 place)
    {
        while (way.Count > 0 && Vector2.Distance(place, way[0]) < AtCorner)
            way.RemoveAt(0);
        if (way.Count > 0)
        {
            if (map.CanSee(place, way[0]))
                return;
            var goal = way[^1];
            way.Clear();
            map.FindPath(place, goal, way);
        }
        if (way.Count > 0 || Vector2.Distance(place, looked) < LookAgain)
            return;
        looked = place;
        if (map.CanSee(place, place + ahead * Sight))
            return;
        foreach (float far in Far)
        {
            var goal = place + ahead * far;
            if (!map.Contains(goal) || map.WayLength(place, goal) > Short * far)
                continue;
            map.FindPath(place, goal, way);
            return;
        }
    }

    /// <summary>Held up, it takes the nearest place that leads on, straight ahead or else as little aside as can be.</summary>
    private bool FindWay(PathMap map, Vector2 place)
    {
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
            if (way.TrueForAll(corner => Vector2.Dot(corner - place, ahead) > -Back))
                return true;
            way.Clear();
        }
        return false;
    }
}
