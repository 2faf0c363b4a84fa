using System.Text.Json;
using Emberhold.Backend;
using Emberhold.Events;
using Emberhold.Protocol;

namespace Emberhold.App;

/// <summary>What the operators set for all players: the version that is needed, the schedule of events, switches.</summary>
public sealed class GameRemoteConfig : Singleton<GameRemoteConfig>
{
    public const string VERSION_UPDATE = "version_update",
        EVENT_CONFIG = "event_config",
        SKIP_ALL_TUT = "skip_all_tut",
        SETTING_CODE_ENABLE = "setting_code_enable";

    /// <summary>
    /// Seconds. The server's clock may be a little behind ours, and after weeks in
    /// an open game more than that: then its first answer is still that of yesterday.
    /// </summary>
    private static readonly float[] AfterMidnight = [3, 60, 660];

    /// <summary>Seconds until a server that didn't answer is asked again.</summary>
    private const float Pause = 30;

    private Dictionary<string, string> values = [];
    private Task<bool>? fetching;
    private int nextTry;

    /// <summary>
    /// Events begin at midnight, and by another hour there are others.
    /// Whoever started without a connection hears of them once there is one.
    /// </summary>
    public GameRemoteConfig()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, () =>
        {
            foreach (float wait in AfterMidnight)
                FastInvoke.Instance.Invoke(() => ReloadDataAsync().Forget(), wait);
        });
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.CheatTime, () => TryAgain().Forget());
    }

    /// <summary>The values are there.</summary>
    public bool IsSyncData { get; private set; }

    /// <summary>Fetches the values; who asks meanwhile waits for the same answer. One failure is tried again.</summary>
    public Task<bool> ReloadDataAsync() => fetching is { IsCompleted: false } ? fetching : fetching = Fetch();

    /// <summary>
    /// For whoever started without a connection: fetches what is still missing.
    /// False, with a word to the player, when the game turns out to be too old.
    /// </summary>
    public async Task<bool> CatchUp()
    {
        if (!IsSyncData)
            await ReloadDataAsync();
        return GameSetup.CheckCanPlayGame();
    }

    /// <summary>A value by its key; what is missing or can't be read is the default.</summary>
    public T GetValue<T>(string key, T otherwise)
    {
        if (!values.TryGetValue(key, out string? text) || text == "")
            return otherwise;
        try
        {
            return JsonSerializer.Deserialize<T>(text) ?? otherwise;
        }
        catch (JsonException e)
        {
            Log.Error($"{key}: {e.Message}", nameof(GameRemoteConfig));
            return otherwise;
        }
    }

    /// <summary>Only an answer can tell that the game is too old; nobody hears it at every try.</summary>
    private async Task TryAgain()
    {
        if (await ReloadDataAsync())
            GameSetup.CheckCanPlayGame();
    }

    private async Task<bool> Fetch()
    {
        IsSyncData = false;
        for (int tries = 0; tries < 2 && !IsSyncData; tries++)
        {
            var (code, found) = await GameClient.Instance.Get<Dictionary<string, string>>(HttpConstants.RemoteConfig);
            if (!HttpConstants.IsSuccess(code) || found == null)
                continue;
            (values, IsSyncData) = (found, true);
        }
        FastInvoke.Instance.CancelInvoke(ref nextTry);
        if (!IsSyncData)
        {
            // Else what begins at midnight, while the server is away, would stay shut all day.
            nextTry = FastInvoke.Instance.Invoke(() => TryAgain().Forget(), Pause, unTimeScale: true);
            return false;
        }

        var setting = Player.SettingUserData;
        if (GetValue<Dictionary<string, int>?>(VERSION_UPDATE, null) is { } version)
            (setting.GameVersionUpdate, setting.FeatureVersionUpdate) = (
                version.GetValueOrDefault("version_game"),
                version.GetValueOrDefault("version_feature")
            );
        if (GetValue<EventOnlineConfig?>(EVENT_CONFIG, null) is { } schedule)
            EventOnlineService.Instance.SetData(schedule);
        // What stands open was built with yesterday's events.
        Ui.RefreshAll();
        return true;
    }
}
