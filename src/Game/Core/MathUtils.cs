namespace Emberhold.Core;

/// <summary>Distances, the numbers that stand for battles, and places on ladders.</summary>
public static class MathUtils
{
    /// <summary>One number for one battle of any mode. In the campaign it reads difficulty, map, stage: 20307 is Hard 3-7.</summary>
    public static int CalculateStageId(ModeType mode, int mapId, int stageId, int difficult) =>
        mode switch
        {
            ModeType.Campaign => difficult * 10_000 + mapId * 100 + stageId,
            ModeType.DailyDungeon or ModeType.Arena or ModeType.Tower => (int)mode * 100_000 + mapId * 1000 + stageId,
            ModeType.Labyrinth => 8_000_000 + mapId * 10_000 + stageId * 100 + difficult,
            _ => (int)mode * 100_000 + stageId,
        };

    public static int CalculateStageId(int mapId, int stageId, DifficultType difficult) =>
        CalculateStageId(ModeType.Campaign, mapId, stageId, (int)difficult);

    public static (int MapId, int StageId, DifficultType Difficult) DecompressBattleIdCampaign(int id) =>
        (id / 100 % 100, id % 100, (DifficultType)(id / 10_000));

    /// <summary>The three stars of a stage as digits.</summary>
    public static int CalculateStarDataSave(IReadOnlyList<int> data) => data[0] * 100 + data[1] * 10 + data[2];
}
