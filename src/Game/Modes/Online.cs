using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Modes.Arena;
using Emberhold.Modes.WorldBoss;
using Emberhold.Protocol;
using Emberhold.Shared;

namespace Emberhold.Modes;

/// <summary>What the modes have in common whose seasons and scores the server keeps.</summary>
internal static class Online
{
    /// <summary>Seconds between two questions to a server that has nothing new to say, or doesn't answer.</summary>
    private const float Pause = 30;

    /// <summary>The run of the game in which a door was found shut last.</summary>
    private static int? shutIn;

    /// <summary>The last visit failed, so nobody is sent there until one has gone well again.</summary>
    public static bool IsShut => shutIn == MainLoop.Epoch;

    /// <summary>Signs in and fetches what a window shows. Without it the window says why, and goes.</summary>
    /// <param name="fetch">Answers the first code that isn't a success.</param>
    public static async Task<bool> Fetch(View window, Func<Task<GameClientCode>> fetch)
    {
        string? problem = !await GameLogin.CheckLoginAsync()
            ? "toast_message/not_autheticate"
            : await fetch() switch
            {
                GameClientCode.SUCCESS => null,
                GameClientCode.SERVER_MAINTAIN => "common/connect_internet",
                GameClientCode.USER_LOCK => "toast_message/acc_has_been_ban",
                _ => "toast_message/error_support_discord",
            };
        shutIn = problem == null ? null : MainLoop.Epoch;
        if (!window.IsOpen || problem == null)
            return window.IsOpen;
        PopupUtils.ShowToastMessage(problem);
        window.Close();
        return false;
    }

    /// <summary>A mode's calendar. The server is only asked when the season is over, or isn't the one that the player's record is about.</summary>
    /// <param name="known">What it said before.</param>
    /// <param name="keep">Takes over what it says now.</param>
    public static async Task<(GameClientCode Code, T? Data)> Calendar<T>(
        string path,
        T? known,
        int recordSeason,
        bool showLoading,
        Action<T> keep
    )
        where T : SeasonConfig
    {
        if (
            known != null
            && known.SeasonAt(TimeManager.NowInSeconds) == known.SeasonCurrent
            && known.SeasonCurrent == recordSeason
        )
            return (GameClientCode.SUCCESS, known);
        var (code, data) = await GameClient.Instance.Post<T>(path, showLoading: showLoading);
        if (HttpConstants.IsSuccess(code) && data != null)
            keep(data);
        return (code, data);
    }

    /// <summary>How long one can still play, and in the break when the next season begins.</summary>
    public static Countdown Clock(SeasonConfig season, Action? ended = null)
    {
        long now = TimeManager.NowInSeconds;
        var (end, text) = season.IsMaintained(now)
            ? (season.GetTimeNextSeason(), "arena/time_season_start")
            : (season.GetEndTimeCanPlay(), "arena/time_season_end");
        return new(end - now, ended: ended, format: left => LocalizeUtils.GetFormattedText(text, Texts.Time(left)));
    }

    /// <summary>Whether the season can still be played. In the break, and until the server has told of the next one, says when that begins.</summary>
    public static bool CanPlay(SeasonConfig season)
    {
        long now = TimeManager.NowInSeconds;
        if (season.IsPlayable(now))
            return true;
        PopupUtils.ShowToastMessage(
            LocalizeUtils.GetFormattedText(
                "toast_message/arena_on_cd",
                Utils.ChangeColorOrange(Texts.Time(Math.Max(0, season.GetTimeNextSeason() - now)))
            )
        );
        return false;
    }

    /// <summary>Whether such a fight is on, or on its way. A window that the player has just left for it may still be asking.</summary>
    public static bool IsFighting(ModeType mode) =>
        Battle.ModeType == mode
        && (DirectionGoTo.IsTravelling || DirectionGoTo.IsInBattle && Battle.GameState != GameState.EndGame);

    /// <summary>Asks again when something is over while a window stands open.</summary>
    public static async Task Follow(View window, Func<bool> isOver, Func<Task> ask)
    {
        for (float wait = 1; ; wait = isOver() ? Pause : 1)
        {
            await Wait.RealSeconds(wait, window.Lifetime.Token);
            if (isOver())
                await ask();
        }
    }

    /// <summary>
    /// Tells of fights that ended without a connection, and asks for the places that they have brought. At home, again and
    /// again until the server answers: a season may end before the player looks at the mode or starts the game again.
    /// </summary>
    public static Task SettleOwedResults(View home) =>
        Follow(
            home,
            () =>
                Player is { InfoUserData.IsAuthenticated: true }
                && (Player.ArenaUserData.IsOwed || Player.WorldBossUserData.IsOwed),
            async () =>
            {
                await ArenaService.Instance.CheckUpdateScore();
                await WorldBossService.Instance.CheckUpdateScore();
            }
        );

    /// <summary>A report keeps its number as long as it may be told again: the server counts it once, also when its answer was lost.</summary>
    public static long NewReport() => Random.Shared.NextInt64(1, long.MaxValue);

    /// <summary>
    /// Tells the result of a fight, once more if that fails. A success when nothing
    /// is left to tell: the server has taken it, or will never believe it.
    /// Else the caller keeps it for the next visit.
    /// </summary>
    public static async Task<GameClientCode> Tell(Func<Task<GameClientCode>> send)
    {
        var code = await send();
        if (!IsOver(code))
            code = await send();
        return IsOver(code) ? GameClientCode.SUCCESS : code;

        static bool IsOver(GameClientCode code) => code is GameClientCode.SUCCESS or GameClientCode.CODE_USER_CHEAT;
    }
}
