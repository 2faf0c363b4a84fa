using System.Diagnostics;
using System.Reflection;
using System.Text.Json;
using Emberhold.Art;
using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Shared;

namespace Emberhold.App;

/// <summary>The build: its settings and version, and the gate that keeps too old versions out.</summary>
public static class GameSetup
{
    private const float PlayTimeStep = 180;

    public static GameSettings Settings { get; set; } = new();

    /// <summary>Ends the program. The window connects it.</summary>
    public static Action Quit { get; set; } = () => { };

    /// <summary>"1.0.0" as the player reads it.</summary>
    public static string Version { get; } = Assembly.GetExecutingAssembly().GetName().Version?.ToString(3) ?? "0";

    public static GameProviderType GetGameProviderType() => GameProviderType.ANDROID;

    /// <summary>All digits of the version in a row: 1.0.12 is 1012.</summary>
    public static int GetGameVersion() =>
        int.TryParse(string.Concat(Version.Where(char.IsAsciiDigit)), out int number) ? number : 0;

    /// <summary>1012 is v1.0.12: a dot before every digit but the first and the last.</summary>
    public static string ConvertGameVersion(int version)
    {
        string digits = $"{version}";
        return "v" + string.Concat(digits.Select((digit, i) => i > 0 && i < digits.Length - 1 ? $".{digit}" : $"{digit}"));
    }

    /// <summary>Testers read along: from then on console and screen tell everything, not only what went wrong.</summary>
    public static void CheckShowLog()
    {
        if (!(Settings.IsQa || Settings.ShowLogEffect || Settings.ShowLogDamage || Player.AnalyticsUserData.IsAccountTest))
            return;
        Log.Console = LogLevel.Info;
        Qa.LogPlate.Show();
    }

    /// <summary>False, with a word to the player, when the server asks for a newer version.</summary>
    public static bool CheckCanPlayGame()
    {
        bool isNewEnough = GetGameVersion() >= Player.SettingUserData.GameVersionUpdate;
        if (!isNewEnough)
            PopupUtils.ShowPopupForceUpdate();
        return isNewEnough;
    }

    /// <summary>Counts the time played from now on.</summary>
    public static void CountPlayTime() =>
        FastInvoke.Instance.InvokeRepeat(
            () =>
            {
                Player.AnalyticsUserData.TimePlaySeconds += (long)PlayTimeStep;
                PlayerTraits.Tell();
            },
            PlayTimeStep,
            PlayTimeStep
        );

    /// <summary>While another's town is looked at, operators stay who they are.</summary>
    public static void SetHeader()
    {
        if (!Player.IsCheckData)
            GameClient.Instance.SetHeaderSync(Player.InfoUserData.AuthToken, GetGameProviderType(), Settings.ClientKey);
    }

    /// <summary>Whether there is a page to show. Doors without one stay hidden.</summary>
    public static bool HasAddress(string address) => PageOf(address) != null;

    /// <summary>Only pages of the web are opened.</summary>
    private static Uri? PageOf(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is ("https" or "http") ? uri : null;

    /// <summary>Shows a page in the player's browser.</summary>
    public static void OpenAddress(string address)
    {
        if (PageOf(address) is not { } uri)
        {
            PopupUtils.ShowComingSoon();
            return;
        }
        OpenOutside(uri.AbsoluteUri);
    }

    /// <summary>Of all that the game is built from. Only the game that is given away has them beside it.</summary>
    public static bool HasLicences => Directory.Exists(Licences);

    public static void OpenLicences() => OpenOutside(Licences);

    private static string Licences => ProgramFiles.PathOf("licences");

    /// <summary>The system knows what shows it. Where nothing does, the player reads where it is.</summary>
    private static void OpenOutside(string place)
    {
        try
        {
            using var program = Process.Start(new ProcessStartInfo(place) { UseShellExecute = true });
        }
        catch (Exception e)
            when (e is System.ComponentModel.Win32Exception or InvalidOperationException or PlatformNotSupportedException)
        {
            PopupUtils.ShowPopupInfo(place);
        }
    }
}
