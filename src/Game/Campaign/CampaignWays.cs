using Emberhold.App;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Campaign;

/// <summary>What the campaign shows first, when somebody comes from a battle.</summary>
public enum CampaignCallbackType
{
    None,
    GoSelectStage,
    GoNextStage,
    GoWorldMap,
}

/// <summary>The ways to the stages.</summary>
public static class CampaignWays
{
    /// <summary>The list of stages, and the window of one.</summary>
    /// <param name="opens">Without it the player finds the stage on the map.</param>
    public static async Task Show(StageInfoConfigItem? stage, DifficultType difficult, bool opens = true)
    {
        Player.CampaignUserData.Difficult = difficult;
        if (stage != null)
            Player.CampaignUserData.MapId = stage.MapId;
        await Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal);
        if (stage != null && opens)
            await StageInfoModal.Open(stage.MapId, stage.StageId, difficult);
    }

    /// <summary>Goes on where a battle ended.</summary>
    internal static Task Follow(CampaignCallbackType wish) =>
        wish switch
        {
            CampaignCallbackType.GoSelectStage => Show(null, Battle.DifficultType),
            CampaignCallbackType.GoNextStage => Show(
                CampaignProgress.After(Battle.MapId, Battle.StageId, Battle.DifficultType),
                Battle.DifficultType
            ),
            CampaignCallbackType.GoWorldMap => WorldMapModal.Open(showsNew: true),
            _ => Task.CompletedTask,
        };

    /// <summary>To the map; for a fight that was left to grow stronger, right to its stage.</summary>
    internal static WayBack WayBack()
    {
        var (map, id, difficult) = (Battle.MapId, Battle.StageId, Battle.DifficultType);
        var stage =
            Battle.Unfinished == ModeType.Campaign
                ? Array.Find(CampaignProgress.Stages(map, difficult), stage => stage.StageId == id)
                : null;
        return new(TabHomeIds.Campaign, [() => Show(stage, difficult)]);
    }

    /// <summary>From anywhere to the window of the stage that comes next.</summary>
    public static Task GoToNextStage(DifficultType difficult) => GoTo(CampaignProgress.Next(difficult), difficult);

    /// <summary>From anywhere to the window of a stage.</summary>
    public static async Task GoTo(StageInfoConfigItem? stage, DifficultType difficult)
    {
        await DirectionGoTo.GoTo(new(TabHomeIds.Campaign, TypeBuilding.TownHall));
        await Show(stage, difficult);
    }

    /// <summary>Sets out for a stage. Whoever has looked at the world map before comes back to this place all the same.</summary>
    public static void Fight(StageInfoConfigItem stage, DifficultType difficult)
    {
        Player.CampaignUserData.MapId = stage.MapId;
        stage.PostEvent(EventDispatcherIDs.ClickFightCampaign);
        DirectionGoTo.GotoBattleCampaign(stage.MapId, stage.StageId, difficult);
    }
}
