using System.Net.NetworkInformation;
using Emberhold.Ui;

namespace Emberhold.Backend;

/// <summary>The way to the game server.</summary>
public static class Connection
{
    private const float BetweenChecks = 10;

    /// <summary>The run of the game, and its real time, from which the server may be asked for the hour again.</summary>
    private static (int Epoch, double Time) nextCheck;

    /// <summary>
    /// Whether there is a way to the server; whatever needs it asks first. While
    /// the clock isn't set yet, asking also sets it and lets a new day begin.
    /// </summary>
    public static bool IsConnect(bool showNotify = true, bool isCheckNewDay = true)
    {
        if (!HasNetwork())
        {
            if (showNotify)
                PopupUtils.ShowToastMessage("common/connect_internet");
            return false;
        }
        if (isCheckNewDay && !TimeManager.IsSyncedTime && (nextCheck.Epoch != MainLoop.Epoch || Time.RealNow >= nextCheck.Time))
        {
            nextCheck = (MainLoop.Epoch, Time.RealNow + BetweenChecks);
            CatchUp().Forget();
        }
        return true;
    }

    /// <summary>
    /// Whether the server has told the hour; says so when it hasn't. What time
    /// alone gives is handed out by that clock: anybody can turn their own forward.
    /// </summary>
    public static bool KnowsTheHour()
    {
        if (!IsConnect())
            return false;
        if (!TimeManager.IsSyncedTime)
            PopupUtils.ShowToastMessage("common/connect_internet");
        return TimeManager.IsSyncedTime;
    }

    /// <summary>The server of a player on his own runs on the same machine.</summary>
    private static bool HasNetwork() =>
        !Uri.TryCreate(GameClient.Instance.ServerUrl, UriKind.Absolute, out var server)
        || server.IsLoopback
        || NetworkInterface.GetIsNetworkAvailable();

    private static async Task CatchUp()
    {
        if (!await PlayerService.Instance.SetupTimeAndVerify())
            return;
        Player.CheckNewDay();
        // Upgrades may have ended meanwhile, and every timer counts from a new hour.
        Player.PostEvent(EventDispatcherIDs.CheatTime);
    }
}
