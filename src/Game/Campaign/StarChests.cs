using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>Chests wait along the way through a map: after a third, two thirds and all of its stars.</summary>
public static class StarChests
{
    public static Presents Of(int map, DifficultType difficult)
    {
        var levels = Tables.GetChestMapReward(map, difficult).ChestMapLevels;
        var record = Player.CampaignUserData.GetMapData(map, difficult);
        int all = CampaignProgress.StarsPerStage * CampaignProgress.Stages(map, difficult).Length;
        return new(
            CampaignProgress.Stars(map, difficult),
            record.ChestClaimed,
            levels.Select(
                (level, i) => new Present(i, i == levels.Length - 1 ? all : all / levels.Length * (i + 1), level.Rewards)
            ),
            record.ClaimChest,
            "campaign_chest"
        );
    }
}
