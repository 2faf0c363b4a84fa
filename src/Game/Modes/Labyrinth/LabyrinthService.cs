using Emberhold.Protocol;

namespace Emberhold.Modes.Labyrinth;

/// <summary>The labyrinth's calendar.</summary>
public sealed class LabyrinthService : Singleton<LabyrinthService>
{
    public LabyrinthConfigData? ConfigData { get; set; }

    /// <summary>A season or the shop's stock is over, and the server hasn't told what comes next.</summary>
    public static bool IsOutdated =>
        Player.LabyrinthUserData is var player && Math.Min(player.SeasonTimeRemain, player.ShopResetRemain) < 1;

    /// <summary>The calendar; the server is only asked when something of it is over.</summary>
    public Task<(GameClientCode Code, LabyrinthConfigData? Data)> GetConfig(bool showLoading = false)
    {
        var (player, known) = (Player.LabyrinthUserData, IsOutdated ? null : ConfigData);
        return Online.Calendar(HttpConstants.LabyrinthGetConfig, known, player.SeasonId, showLoading, data =>
        {
            // A walk ends in the season in which it began. Whoever comes back asks again.
            if (Online.IsFighting(ModeType.Labyrinth))
                return;
            ConfigData = data;
            player.SetData(data.SeasonCurrent, data.GetTimeNextSeason(), data.TimeNextResetShop);
        });
    }
}
