/*
 * Lists five modes in a static table and turns each row into a poster, with its figures, texts,
 * news mark and, for the world boss, a season clock. Lock state and season data are read while the
 * posters are built, so a Refresh is what brings a change onto the screen. A tap goes through
 * ShadowRealm.Enter, which shows a toast for a locked mode and otherwise runs the private Enter
 * with its checks on account, connection and event. Beside this, Initialize starts the fetching of
 * the world boss config, which the clock needs.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Events;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Shared;

namespace Emberhold.Modes;

/// <summary>The ways to fight besides the campaign, a poster for each.</summary>
[HomeTab(TabHomeIds.ShadowRealm)]
public sealed class ShadowRealmTab : HomeTab
{
    /// <param name="Units">Who stands on the poster, the nearest first.</param>
    private sealed record Mode(
        string Name,
        string Text,
        Type Window,
        FeatureType Feature,
        EventOnlineType Event,
        string House,
        string[] Units,
        params NotifyType[] News
    )
    {
        /// <summary>
        /// Serves twice: as the name of the poster's widget and as the key with which Enter loads
        /// the modal, so both follow from the window's type.
        /// </summary>
        public string Key => ViewBook.KeyOf(Window);

        /// <summary>
        /// For these two, Enter also looks at the state of the player's data and account before it
        /// goes online.
        /// </summary>
        public bool IsRanked => Event is EventOnlineType.Arena or EventOnlineType.WorldBoss;

        /// <summary>What the player has to do before it opens; null when it is open.</summary>
        public string? WhatIsMissing => FeatureUnlockUtils.WhatIsMissing(Feature);

        /// <summary>Nothing waits behind a locked door.</summary>
        public NotifyType[] Waits => WhatIsMissing == null ? News : [];
    }

    /// <summary>
    /// The order here is the order of the posters. An empty House puts the first unit in its place
    /// as a giant, so such a row needs at least one unit. EventOnlineType.None makes Enter skip its
    /// online checks, as for the dungeons. The news of the dungeons are gathered once, when this
    /// table is initialised.
    /// </summary>
    private static readonly Mode[] Modes =
    [
        new(
            "building/feature_name_15",
            "town/flicker_arena",
            typeof(ArenaModal),
            FeatureType.Arena,
            EventOnlineType.Arena,
            "friendly-ring",
            ["3004", "2002"],
            NotifyType.ArenaKey,
            NotifyType.ArenaAchievement
        ),
        new(
            "building/feature_name_31",
            "town/flicker_tower",
            typeof(TowerMainModal),
            FeatureType.TowerOfDarkness,
            EventOnlineType.Tower,
            "long-candle",
            ["3006", "3031"],
            NotifyType.TowerIdle
        ),
        new(
            "building/feature_name_32",
            "town/flicker_dungeon",
            typeof(DungeonModal),
            FeatureType.None,
            EventOnlineType.None,
            "jelly-cellar",
            ["4004", "king-slime"],
            [.. DungeonKinds.Kinds.Values.Select(kind => kind.Key)]
        ),
        new(
            "building/feature_name_33",
            "town/flicker_boss",
            typeof(WorldBossModal),
            FeatureType.RailBoss,
            EventOnlineType.WorldBoss,
            "",
            ["20001", "2002", "1003"],
            NotifyType.WorldBossAchievement,
            NotifyType.WorldBossMarket
        ),
        new(
            "building/feature_name_34",
            "town/flicker_maze",
            typeof(LabyrinthModal),
            FeatureType.Labyrinth,
            EventOnlineType.Labyrinth,
            "mislaid-maze",
            ["7008"],
            NotifyType.LabyrinthMode
        ),
    ];

    public override Widget Scene => Backdrop.Rays(Tint.Find("#4B2E9A"), 0.2f);

    /// <summary>
    /// A locked mode hands over an empty array, so its own news types are not asked about here.
    /// </summary>
    public override bool Waits => Modes.Any(mode => UINotify.CanShowNotify(mode.Waits));

    public override Widget Build() =>
        new Column(gap: 20)
        {
            new Label("town/name_btn_flicker", Style.Title),
            new Scroll(gap: 28) { Modes.Select(Poster) },
        }.Grow();

    /// <summary>The giant's poster tells how long the season lasts, also when another one begins meanwhile.</summary>
    public override Task Initialize()
    {
        // The fetch is due while there is no config or the service reports a new season, and then
        // just for a player who has unlocked the boss and is connected. Initialize doesn't wait
        // for it, so the tab can be built before the season is known.
        Online
            .Follow(
                this,
                () =>
                    (WorldBossService.Instance.ConfigData == null || WorldBossService.Instance.CheckResetNewSeason())
                    && FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.RailBoss)
                    && Connection.IsConnect(showNotify: false),
                async () =>
                {
                    // Without a login this attempt ends and the poster stays as it was.
                    if (!await GameLogin.CheckLoginAsync())
                        return;
                    await WorldBossService.Instance.GetConfig();
                    // Poster reads ConfigData while it builds, so the clock needs a rebuild to
                    // appear.
                    Refresh();
                }
            )
            .Forget();
        return Task.CompletedTask;
    }

    /// <summary>
    /// The clock is added for the world boss alone, when it is unlocked and its config has arrived;
    /// it gets Refresh as its callback.
    /// </summary>
    private Widget Poster(Mode mode)
    {
        // Read once, so that the dark cover, the clock and the tap agree on whether the mode is
        // open.
        string? missing = mode.WhatIsMissing;
        // Figures are measured for a height of 270. On a broad screen the poster is 300 high, size
        // is about 1.11, and a figure of 230 becomes about 256. The giant and his heroes keep
        // fixed sizes.
        float tall = ShadowRealm.Tall(270, 300),
            size = tall / 270;
        return new Poster(
            ShadowRealm.Poster(
                mode.House,
                tall,
                missing,
                [
                    .. mode.House == ""
                        ? WorldBoss(mode.Units)
                        : mode.Units.Select(
                            (unit, i) =>
                                new Figure(unit, scale: -0.82f * size)
                                    .Size(230 * size, 230 * size)
                                    .At(Place.BottomRight, -10 - i * 400 * size, -14)
                        ),
                ]
            ),
            tall
        )
        {
            new Label(mode.Name, Style.Value),
            new Label(mode.Text, Style.Text, Tint.White).Size(400),
            new Space(),
            missing == null && mode.Event == EventOnlineType.WorldBoss && WorldBossService.Instance.ConfigData is { } season
                ? Online.Clock(season, Refresh)
                : null,
        }
            .Named(mode.Key)
            .Notify(mode.Waits)
            .Click(() => ShadowRealm.Enter(missing, () => Enter(mode).Forget()));
    }

    /// <summary>A giant fills the place of a house. How large he is, tiny heroes before him show.</summary>
    private static IEnumerable<Widget> WorldBoss(string[] units) =>
        units
            .Skip(1)
            .Select(
                (hero, i) => new Figure(hero, scale: 0.36f).Size(100, 100).At(Place.BottomRight, -330 - i * 90, -14 - i % 2 * 12)
            )
            .Prepend(new Figure(units[0], scale: -0.62f).Size(230, 230).At(Place.BottomRight, -10, -14));

    private static async Task Enter(Mode mode)
    {
        // A mode without an online event opens at once, with no check of connection, remote config
        // or event.
        if (mode.Event == EventOnlineType.None)
        {
            await Navigator.Main.LoadModalAsync(mode.Key);
            return;
        }
        // This stop is silent, unlike the locked account below, which gets a toast.
        if (mode.IsRanked && Player.IsCheckData)
            return;
        if (mode.IsRanked && Player.InfoUserData.IsLocked)
        {
            PopupUtils.ShowToastMessage("toast_message/acc_has_been_ban");
            return;
        }
        if (!Connection.IsConnect())
            return;
        // Input is blocked just while the remote config catches up; the using ends the block on
        // the early return too.
        using (Ui.Block())
        {
            if (!await GameRemoteConfig.Instance.CatchUp())
                return;
        }
        // Asked after the config has caught up. Null means that nothing shuts the event; otherwise
        // the answer itself is the text of the toast.
        if (EventOnlineService.Instance.WhatShuts(mode.Event) is { } notice)
            PopupUtils.ShowToastMessage(notice);
        else
            await Navigator.Main.LoadModalAsync(mode.Key);
    }
}
