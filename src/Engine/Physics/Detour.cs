using System.Numerics;

namespace Emberhold.Engine;

/// <summary>The way of a body round what lies ahead of it: short before it runs into that, and longer where it is held up.</summary>
internal sealed class Detour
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
        Patience = 0.2f,
        AtCorner = 0.3f,
        SameWay = 0.97f;

    private readonly List<Vector2> way = [];
    private float farthest,
        heldFor;
    private Vector2 wanted,
        looked,
        stand;

    public void Forget() => wanted = default;

    /// <summary>Which direction to take here, to get on in another one. A way ends with the wish for it.</summary>
    public Vector2 Ahead(Vector2 place, Vector2 direction, float reach)
    {
        if (Vector2.Dot(direction, wanted) < SameWay)
        {
            way.Clear();
            (wanted, looked, stand, farthest) = (direction, Points.NoPoint, Points.NoPoint, float.MinValue);
        }
        if (PathMap.Current is { } map)
            Look(map, place, Math.Min(Sight, reach));
        return way.Count > 0 ? Vector2.Normalize(way[0] - place) : direction;
    }

    /// <summary>Which one to take instead, for who gets on with only a share of his pace; null where that is enough, and where none leads on.</summary>
    public Vector2? Instead(Vector2 place, float share, float seconds)
    {
        heldFor = share < Slow ? heldFor + seconds : 0;
        // It looks once for each place where it comes to a stand. Rounding a corner on its way takes a moment.
        if (heldFor <= (way.Count > 0 ? Patience : 0) || Vector2.Distance(place, stand) <= LookAgain)
            return null;
        way.Clear();
        if (PathMap.Current is { } map && FindWay(map, place))
            return Vector2.Normalize(way[0] - place);
        stand = place;
        return null;
    }

    /// <summary>Goes on with its way, or finds one before it runs into something.</summary>
    private void Look(PathMap map, Vector2 place, float sight)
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
        if (map.CanSee(place, place + wanted * sight))
            return;
        foreach (float far in Far)
        {
            var goal = place + wanted * far;
            if (!map.Contains(goal) || map.WayLength(place, goal) > Short * far)
                continue;
            map.FindPath(place, goal, way);
            return;
        }
    }

    /// <summary>Held up, it takes the nearest place that leads on, straight ahead or else as little aside as can be.</summary>
    private bool FindWay(PathMap map, Vector2 place)
    {
        farthest = Math.Max(farthest, Vector2.Dot(place, wanted));
        foreach (float far in Far)
        foreach (float turn in Aside)
        {
            var direction = Vector2.Transform(wanted, Matrix3x2.CreateRotation(turn));
            var goal = map.Nearest(place + direction * far);
            if (
                Vector2.Dot(goal, wanted) < farthest + Gain * far
                || Vector2.Dot(goal - place, direction) < far / 2
                || map.WayLength(place, goal) > Longest * far
            )
                continue;
            map.FindPath(place, goal, way);
            if (way.TrueForAll(corner => Vector2.Dot(corner - place, wanted) > -Back))
                return true;
            way.Clear();
        }
        return false;
    }
}
