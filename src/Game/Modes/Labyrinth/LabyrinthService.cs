using Emberhold.Backend;
using Emberhold.Protocol;

namespace Emberhold.Modes.Labyrinth;

/// <summary>The labyrinth's calendar.</summary>
public sealed class LabyrinthService : Singleton<LabyrinthService>
{
    public LabyrinthConfigData? ConfigData { get; set; }

    /// <summary>A season has begun since the calendar was fetched.</summary>
    public bool CheckResetNewSeason() =>
        ConfigData is { } known && known.SeasonAt(TimeManager.NowInSeconds) != known.SeasonCurrent;

    /// <summary>A season or the shop's stock is over, and the server hasn't told what comes next.</summary>
    public static bool IsOutdated =>
        Player.LabyrinthUserData is var player && Math.Min(player.SeasonTimeRemain, player.ShopResetRemain) < 1;

    /// <summary>The calendar; the server is only asked when something of it is over.</summary>
    public async Task<(GameClientCode Code, LabyrinthConfigData? Data)> GetConfig(bool showLoading = false)
    {
        var player = Player.LabyrinthUserData;
        if (ConfigData is { } known && !CheckResetNewSeason() && !IsOutdated && known.SeasonCurrent == player.SeasonId)
            return (GameClientCode.SUCCESS, known);
        var (code, data) = await GameClient.Instance.Post<LabyrinthConfigData>(
            HttpConstants.LabyrinthGetConfig,
            showLoading: showLoading
        );
        if (!HttpConstants.IsSuccess(code) || data == null)
            return (code, data);
        ConfigData = data;
        data.TimeNextSeasonCache = data.GetTimeNextSeason();
        player.SetData(data.SeasonCurrent, data.TimeNextSeasonCache, data.TimeNextResetShop);
        return (code, data);
    }
}
