namespace Emberhold.Core;

/// <summary>Numbers that stand for stages, and what is left of a price.</summary>
public static class MathUtils
{
    /// <summary>One number for a stage of the campaign. It reads difficulty, map, stage: 20307 is Hard 3-7.</summary>
    public static int CalculateStageId(int mapId, int stageId, DifficultType difficult) =>
        (int)difficult * 10_000 + mapId * 100 + stageId;

    public static (int MapId, int StageId, DifficultType Difficult) DecompressBattleIdCampaign(int id) =>
        (id / 100 % 100, id % 100, (DifficultType)(id / 10_000));

    /// <summary>The three stars of a stage as digits.</summary>
    public static int CalculateStarDataSave(IReadOnlyList<int> data) => data[0] * 100 + data[1] * 10 + data[2];

    /// <summary>A price with so many percent taken off. In a float the last coin would be wrong now and then.</summary>
    public static int Reduced(int price, float percent) => (int)(price * (100 - (decimal)Math.Clamp(percent, 0, 100)) / 100);
}
