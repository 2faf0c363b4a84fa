namespace Emberhold.Core;

/// <summary>Distances, the numbers that stand for stages, and places on ladders.</summary>
public static class MathUtils
{
    /// <summary>One number for a stage of the campaign. It reads difficulty, map, stage: 20307 is Hard 3-7.</summary>
    public static int CalculateStageId(int mapId, int stageId, DifficultType difficult) =>
        (int)difficult * 10_000 + mapId * 100 + stageId;

    public static (int MapId, int StageId, DifficultType Difficult) DecompressBattleIdCampaign(int id) =>
        (id / 100 % 100, id % 100, (DifficultType)(id / 10_000));

    /// <summary>The three stars of a stage as digits.</summary>
    public static int CalculateStarDataSave(IReadOnlyList<int> data) => data[0] * 100 + data[1] * 10 + data[2];
}
