namespace Emberhold.Core;

/// <summary>Where units may stand, and on which layers a team's bodies and searches are.</summary>
public static class GamePlayHelper
{
    private const int Samples = 50;

    /// <summary>No obstacle covers the point.</summary>
    public static bool ValidatePointInAreaSafe(Vector2 point) => PathMap.Current?.Contains(point) ?? true;

    /// <summary>The way there in a straight line is free.</summary>
    public static bool ValidatePointInAreaSafe(Vector2 origin, Vector2 point) => PathMap.Current?.CanSee(origin, point) ?? true;

    /// <summary>A free point at most this far off in each direction; the start itself where luck finds none.</summary>
    public static Vector2 GetValidPointInRange(Vector2 start, float range)
    {
        for (int i = 0; i < Samples; i++)
        {
            var point = start + new Vector2(RandomUtils.Range(-range, range), RandomUtils.Range(-range, range));
            if (ValidatePointInAreaSafe(point)) return point;
        }
        return start;
    }

    /// <summary>The farthest point on the way that still keeps this distance from the next obstacle.</summary>
    public static Vector2 GetValidPointInSafeArea(Vector2 start, Vector2 end, float extendDistant)
    {
        var way = end - start;
        float length = way.Length();
        if (length == 0) return end;
        var margin = way / length * extendDistant;
        if (ValidatePointInAreaSafe(start, end + margin)) return end;

        // Free ways end where the first blocked one begins, so the samples needn't be walked one by one.
        int free = 0, blocked = Samples;
        while (blocked - free > 1)
        {
            int middle = (free + blocked) / 2;
            if (ValidatePointInAreaSafe(start, start + way * middle / Samples + margin)) free = middle;
            else blocked = middle;
        }
        return start + way * free / Samples;
    }

    public static int GetLayerBodyByTeamType(TeamType team) => team switch
    {
        TeamType.Ally => Layers.Ally,
        TeamType.Enemy or TeamType.Boss => Layers.Enemy,
        TeamType.Object => Layers.Object,
        TeamType.Pet => Layers.Pet,
        _ => Layers.Default,
    };

    public static int GetLayerDetectTarget(TeamType team) => team switch
    {
        TeamType.Ally => Layers.EnemyDetector,
        TeamType.Enemy or TeamType.Boss => Layers.AllyDetector,
        _ => Layers.Default,
    };

    public static int GetLayerDetectAlly(TeamType team) => team switch
    {
        TeamType.Ally => Layers.AllyDetector,
        TeamType.Enemy or TeamType.Boss => Layers.EnemyDetector,
        _ => Layers.Default,
    };
}
