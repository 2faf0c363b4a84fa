namespace Emberhold.Core;

/// <summary>Where units may stand, and on which layers a team's bodies and searches are.</summary>
public static class GamePlayHelper
{
    private const int Samples = 50;

    /// <summary>So far from each other two are left in peace, and so far both are at least seen.</summary>
    private const float Elbows = 1.7f,
        Apart = 0.9f;

    /// <summary>No obstacle covers the point.</summary>
    public static bool ValidatePointInAreaSafe(Vector2 point) => PathMap.Current?.Contains(point) ?? true;

    /// <summary>The way there in a straight line is free.</summary>
    public static bool ValidatePointInAreaSafe(Vector2 origin, Vector2 point) => PathMap.Current?.CanSee(origin, point) ?? true;

    /// <summary>
    /// A free point at most this far off in each direction. One behind a wall counts
    /// only where nothing is in sight, and where luck finds none it is the start itself.
    /// </summary>
    public static Vector2 GetValidPointInRange(Vector2 start, float range)
    {
        Vector2? hidden = null;
        for (int i = 0; i < Samples; i++)
        {
            var point = start + new Vector2(RandomUtils.Range(-range, range), RandomUtils.Range(-range, range));
            if (!ValidatePointInAreaSafe(point))
                continue;
            if (ValidatePointInAreaSafe(start, point))
                return point;
            hidden ??= point;
        }
        return hidden ?? start;
    }

    /// <summary>
    /// Free ground within sight: as far off as wished and in that direction,
    /// else as near to it as can be, and never where others stand.
    /// In the narrowest corners somebody goes round the next one.
    /// </summary>
    public static Vector2 GetFreePlace(Vector2 from, Vector2 way, IEnumerable<Vector2>? taken = null)
    {
        if (PathMap.Current is not { } map)
            return from + way;
        from = map.Nearest(from);
        Vector2[] others = taken?.ToArray() ?? [];
        float length = way.Length();
        foreach (
            var (radius, apart) in (ReadOnlySpan<(float, float)>)
                [(length, Elbows), (2.7f, Elbows), (length, Apart), (1.1f, Apart), (2.7f, Apart)]
        )
        {
            // To one side and the other in turn, until the circle is closed.
            for (int step = 0; step < 24; step++)
            {
                var turn = Matrix3x2.CreateRotation((step % 2 == 0 ? step / 2 : -(step + 1) / 2) * MathF.Tau / 24);
                var point = from + Vector2.Transform(way, turn) * (radius / length);
                if (IsApart(point, apart) && map.CanSee(from, point))
                    return point;
            }
        }
        for (int tries = 0; tries < Samples; tries++)
            if (map.TryFindFree(from, 4, GameRandom.Rules, out var point) && IsApart(point, Apart))
                return point;
        return from;

        bool IsApart(Vector2 point, float room) =>
            !Array.Exists(others, other => Vector2.DistanceSquared(other, point) < room * room);
    }

    /// <summary>The farthest point on the way that still keeps this distance from the next obstacle.</summary>
    public static Vector2 GetValidPointInSafeArea(Vector2 start, Vector2 end, float extendDistant)
    {
        var way = end - start;
        float length = way.Length();
        if (length == 0)
            return end;
        var margin = way / length * extendDistant;
        if (ValidatePointInAreaSafe(start, end + margin))
            return end;

        // Free ways end where the first blocked one begins, so the samples needn't be walked one by one.
        int free = 0,
            blocked = Samples;
        while (blocked - free > 1)
        {
            int middle = (free + blocked) / 2;
            if (ValidatePointInAreaSafe(start, start + way * middle / Samples + margin))
                free = middle;
            else
                blocked = middle;
        }
        return start + way * free / Samples;
    }

    public static int GetLayerBodyByTeamType(TeamType team) =>
        team switch
        {
            TeamType.Ally => Layers.Ally,
            TeamType.Enemy or TeamType.Boss => Layers.Enemy,
            TeamType.Object => Layers.Object,
            TeamType.Pet => Layers.Pet,
            _ => Layers.Default,
        };

    public static int GetLayerDetectTarget(TeamType team) =>
        team switch
        {
            TeamType.Ally => Layers.EnemyDetector,
            TeamType.Enemy or TeamType.Boss => Layers.AllyDetector,
            _ => Layers.Default,
        };

    public static int GetLayerDetectAlly(TeamType team) =>
        team switch
        {
            TeamType.Ally => Layers.AllyDetector,
            TeamType.Enemy or TeamType.Boss => Layers.EnemyDetector,
            _ => Layers.Default,
        };
}
