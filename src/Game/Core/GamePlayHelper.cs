using Emberhold.Units;

namespace Emberhold.Core;

/// <summary>The layers that decide who meets whom.</summary>
public static class LayerConstants
{
    public const int DEFAULT = 0, UI = 5, ALLY = 6, ENEMY = 7, INTERACTABLE = 8, ALLY_ONLY = 9, ENEMY_ONLY = 10, INTERACTABLE_ONLY = 11,
        ENEMY_N_INTERACTABLE = 12, OBSTACLE = 13, FOOT = 14, NPC = 15, TOWN = 16, MINI_MAP = 17, PET = 18, FarmSpot = 19;
}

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
        TeamType.Ally => LayerConstants.ALLY,
        TeamType.Enemy or TeamType.Boss => LayerConstants.ENEMY,
        TeamType.Object => LayerConstants.INTERACTABLE,
        TeamType.Pet => LayerConstants.PET,
        _ => LayerConstants.DEFAULT,
    };

    /// <summary>Whether a detector on one layer sees a body on the other.</summary>
    public static bool Meets(int detector, int body) =>
        (detector, body) is (LayerConstants.ALLY_ONLY, LayerConstants.ALLY) or (LayerConstants.ENEMY_ONLY, LayerConstants.ENEMY) or (LayerConstants.INTERACTABLE_ONLY, LayerConstants.INTERACTABLE);

    public static int GetLayerDetectTarget(TeamType team) => team switch
    {
        TeamType.Ally => LayerConstants.ENEMY_ONLY,
        TeamType.Enemy or TeamType.Boss => LayerConstants.ALLY_ONLY,
        _ => LayerConstants.DEFAULT,
    };

    public static int GetLayerDetectAlly(TeamType team) => team switch
    {
        TeamType.Ally => LayerConstants.ALLY_ONLY,
        TeamType.Enemy or TeamType.Boss => LayerConstants.ENEMY_ONLY,
        _ => LayerConstants.DEFAULT,
    };
}
