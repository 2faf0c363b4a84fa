namespace Emberhold.Core;

/// <summary>Distances, the numbers that stand for battles, and places on ladders.</summary>
public static class MathUtils
{
    /// <summary>For ranges up to 1 the square of the distance is compared with the range itself: close combat reaches a little further than it says.</summary>
    public static bool IsSmallerThanRange(Vector2 position1, Vector2 position2, float range) =>
        Vector2.DistanceSquared(position1, position2) < (range > 1 ? range * range : range);

    public static bool IsInCircleRange(Vector2 positionCurrent, Vector2 position, float range) => Vector2.DistanceSquared(positionCurrent, position) < range * range;

    /// <summary>Outside a map of this size around the middle; without a size, never.</summary>
    public static bool CheckLimitPositionMap(Vector2 position, float limitWidth, float limitHeight) =>
        limitWidth != 0 && limitHeight != 0 && (Math.Abs(position.X) > limitWidth || Math.Abs(position.Y) > limitHeight);

    /// <summary>What a hit must be for the armor to leave as much of it as if that share of the armor weren't there.</summary>
    public static float GetDamageIgnoreArmor(float damage, float armor, float ignorePercent)
    {
        float defence = Math.Abs(armor);
        return damage <= 0 ? damage : damage * (defence + 100) / (defence * (1 - ignorePercent) + 100);
    }

    public static float GetDamageIgnoreResistance(float damage, float resistance, float ignorePercent) => GetDamageIgnoreArmor(damage, resistance, ignorePercent);

    /// <summary>One number for one battle of any mode. In the campaign it reads difficulty, map, stage: 20307 is Hard 3-7.</summary>
    public static int CalculateStageId(ModeType mode, int mapId, int stageId, int difficult) => mode switch
    {
        ModeType.Campaign => difficult * 10_000 + mapId * 100 + stageId,
        ModeType.DailyDungeon or ModeType.Arena or ModeType.Tower => (int)mode * 100_000 + mapId * 1000 + stageId,
        ModeType.Labyrinth => 8_000_000 + mapId * 10_000 + stageId * 100 + difficult,
        _ => (int)mode * 100_000 + stageId,
    };

    public static int CalculateStageId(int mapId, int stageId, DifficultType difficult) => CalculateStageId(ModeType.Campaign, mapId, stageId, (int)difficult);

    public static (int MapId, int StageId, DifficultType Difficult) DecompressBattleIdCampaign(int id) => (id / 100 % 100, id % 100, (DifficultType)(id / 10_000));

    /// <summary>The three stars of a stage as digits.</summary>
    public static int CalculateStarDataSave(IReadOnlyList<int> data) => data[0] * 100 + data[1] * 10 + data[2];

    public static int CalculateKeyChooseItem(int poolId, int itemId) => poolId * 100 + itemId;

    public static bool RandomRate(float percent) => GameRandom.Rules.Chance(percent);
}
