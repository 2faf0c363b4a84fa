using System.Net.NetworkInformation;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>The way to the game server.</summary>
public static class Connection
{
    private const float BetweenChecks = 10;

    /// <summary>The run of the game, and its real time, from which the server may be asked for the hour again.</summary>
    private static (int Epoch, double Time) nextCheck;

    /// <summary>For rules that need the server: null while there is a way to it.</summary>
    public static Refusal? Missing => IsConnect(showNotify: false) ? null : "common/connect_internet";

    /// <summary>
    /// Null once the server has told the hour. What time alone gives is
    /// handed out by that clock: anybody can turn their own forward.
    /// </summary>
    public static Refusal? HourMissing => Missing ?? (TimeManager.IsSyncedTime ? null : "common/connect_internet");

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

    /// <summary>Whether the server has told the hour; says so when it hasn't.</summary>
    public static bool KnowsTheHour()
    {
        var missing = HourMissing;
        PopupUtils.Explain(missing);
        return missing == null;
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
        // What ran out while the computer slept was built anew by the hour before.
        Ui.RefreshAll();
    }
}
