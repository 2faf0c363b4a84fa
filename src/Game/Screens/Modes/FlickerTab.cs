/*
 * Shows a poster for each way to fight besides the campaign and opens its window when pressed. The
 * Modes table holds what sets them apart, so Poster and Enter serve them all. Arrived fetches the
 * world boss config ahead of time, since its poster shows a countdown once that config is there.
 * Enter checks the account, the connection and the online event before it opens a window.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Core;
using Emberhold.Protocol;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Modes;

/// <summary>The ways to fight besides the campaign, a poster for each.</summary>
[HomeTab(TabHomeIds.ShadowRealm)]
public sealed class FlickerTab : HomeTab
{
    /// <param name="Units">Who stands on the poster, the nearest first.</param>
    private sealed record Mode(string Name, string Text, string Window, FeatureType Feature, EventOnlineType Event, int Land, params string[] Units)
    {
        /// <summary>
        /// Arena and world boss are the two that Enter keeps from players whose account is locked
        /// or whose data is being checked.
        /// </summary>
        public bool IsRanked => Event is EventOnlineType.Arena or EventOnlineType.WorldBoss;
    }

    /// <summary>
    /// Feature None means that a poster is never locked, and Event None that Enter opens the window
    /// without any online check. The dungeons have both.
    /// </summary>
    private static readonly Mode[] Modes =
    [
        new("building/feature_name_15", "town/flicker_arena", ScreenIds.arena_modal, FeatureType.Arena, EventOnlineType.Arena, 2, "3004", "2002"),
        new("building/feature_name_31", "town/flicker_tower", ScreenIds.tower_main_modal, FeatureType.TowerOfDarkness, EventOnlineType.Tower, 6, "3006", "3031"),
        new("building/feature_name_32", "town/flicker_dungeon", ScreenIds.dungeon_modal, FeatureType.None, EventOnlineType.None, 4, "4004", "king-slime"),
        new("building/feature_name_33", "town/flicker_boss", ScreenIds.world_boss_modal, FeatureType.RailBoss, EventOnlineType.WorldBoss, 5, "20001"),
        new("building/feature_name_34", "town/flicker_maze", ScreenIds.labyrinth_modal, FeatureType.Labyrinth, EventOnlineType.Labyrinth, 3, "7008"),
    ];

    private static BaseUserData Player => BaseUserData.Instance;

    public override Widget Scene => Backdrop.Rays(Tint.Find("#4B2E9A"), 0.2f);

    public override Widget Build() => new Column(gap: 20)
    {
        new Label("town/name_btn_flicker", Style.Title),
        new Scroll(gap: 28) { Modes.Select(Poster) },
    }.Grow();

    public override void Arrived(CampaignCallbackType wish)
    {
        // Fetched only if it is not there yet, the boss is unlocked and there is a connection. The
        // refresh afterwards brings the countdown onto the poster; without a login the poster just
        // stays without it.
        if (WorldBossService.Instance.ConfigData == null && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.RailBoss) && Utils.IsConnect(false, true)) Fetch().Forget();

        async Task Fetch()
        {
            if (!await GameLogin.CheckLoginAsync()) return;
            await WorldBossService.Instance.GetConfig();
            Refresh();
        }
    }

    private static Widget Poster(Mode mode)
    {
        string? missing = mode.Feature == FeatureType.None ? null : FeatureUnlockUtils.WhatIsMissing(mode.Feature);
        // Each further figure stands 200 more to the left: the first is at -20, the second at
        // -220.
        return new Poster(new Stack { Scenery.Land(mode.Land), mode.Units.Select((unit, i) => new Figure(unit, scale: -0.82f).Size(260, 230).At(Place.BottomRight, -20 - i * 200, -14)) }, 250)
        {
            new Label(mode.Name, Style.Value),
            new Label(mode.Text, Style.Text, Tint.White).Size(460),
            new Space(),
            missing == null && mode.Event == EventOnlineType.WorldBoss && WorldBossService.Instance.ConfigData is { } season ? Remaining(season) : null,
        }.Locked(missing).Named(mode.Window).Click(() => Enter(mode).Forget());
    }

    /// <summary>Until the season ends, and in the break after it until the next one.</summary>
    private static Widget Remaining(WorldBossConfigData season)
    {
        // In the break the clock aims at the start of the next season, otherwise at the end of
        // play.
        long now = TimeManager.NowInSeconds, end = season.IsMaintained(now) ? season.GetTimeNextSeason() : season.GetEndTimeCanPlay();
        return new Countdown(TimeSpan.FromSeconds(end - now));
    }

    private static async Task Enter(Mode mode)
    {
        // Modes without an online event leave here, so the dungeons open without a connection or a
        // login.
        if (mode.Event == EventOnlineType.None)
        {
            await Navigator.Main.LoadModalAsync(mode.Window);
            return;
        }
        if (mode.IsRanked && Player.IsCheckData) return;
        if (mode.IsRanked && Player.InfoUserData.IsLocked)
        {
            PopupUtils.ShowToastMessage("toast_message/acc_has_been_ban");
            return;
        }
        if (!Utils.IsConnect(true, true)) return;
        // The config may still be missing if the fetch on arrival was skipped or failed. It is
        // asked for again before the event is checked, this time with the loading display and a
        // message if the login fails.
        if (mode.Event == EventOnlineType.WorldBoss && WorldBossService.Instance.ConfigData == null)
        {
            if (!await GameLogin.CheckLoginAsync())
            {
                PopupUtils.ShowToastMessage("toast_message/not_autheticate");
                return;
            }
            await WorldBossService.Instance.GetConfig(showLoading: true);
        }
        if (EventOnlineService.Instance.CheckEventOnlineOpen(mode.Event)) await Navigator.Main.LoadModalAsync(mode.Window);
        else PopupUtils.ShowToastMessage("common/coming_soon");
    }
}
