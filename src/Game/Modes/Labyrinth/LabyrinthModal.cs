/*
 * Shows the maze's window as three pages and starts or resumes a run from the first of them.
 * LabyrinthModal keeps the chosen tab; turning to one calls that page's Shown and then redraws,
 * and each page builds its widgets from the player's record and the config tables. While the
 * window is open, a loop asks for a new calendar whenever the season or the shop's stock has run
 * out. On the first page Start checks the level, ChooseTeam opens the formation window, and Enter
 * writes the new run into the record before it travels to the battle.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Modes.Labyrinth;

/// <summary>A page of the maze's window.</summary>
internal abstract class LabyrinthTab(View window)
{
    /// <summary>
    /// Read anew at each use, so a page shows the record as it is at that moment and keeps no copy
    /// of its own.
    /// </summary>
    protected static LabyrinthUserData Run => Player.LabyrinthUserData;
    protected static LabyrinthDataConfig Table => Tables.GetData<LabyrinthDataConfig>();

    protected bool IsOpen => window.IsOpen;

    public abstract Widget Build();

    /// <summary>The player turned to it.</summary>
    public abstract void Shown();

    /// <summary>What its tab has a red dot for.</summary>
    public virtual NotifyType[] Waits => [];

    protected void Refresh() => window.Refresh();

    protected static RoundButton Info(string text) =>
        new RoundButton("info", size: 76).Named("info").Click(() => PopupUtils.ShowPopupInfo(text));
}

/// <summary>The maze: today's walk, what can be learned for it, and the shop that takes what was found there.</summary>
[View(ScreenIds.labyrinth_modal)]
public sealed class LabyrinthModal : View
{
    private readonly (string Name, string Icon, LabyrinthTab Page)[] tabs;
    private int chosen;

    /// <summary>
    /// LabyrinthMain reads the player's record and the level table as soon as it is made, so both
    /// have to be loaded before this window is constructed.
    /// </summary>
    public LabyrinthModal() =>
        tabs = [
            ("button/tab_labyrinth", "maze", new LabyrinthMain(this)),
            ("button/tab_labyrinth_mastery", "odd-sock", new LabyrinthSecrets(this)),
            ("button/btn_shop", "shop", new LabyrinthShop(this)),
        ];

    public override Widget Build()
    {
        var pages = new Tabs(chosen, Show);
        // Build is handed over as a method, while the red dots are tested right here; a dot
        // therefore changes only when the window is redrawn.
        foreach (var (name, icon, page) in tabs)
            pages.Add(name, icon, page.Build, UINotify.CanShowNotify(page.Waits));
        return new Page(
            "popup/title_labyrinth",
            Scenery.Living("maze-page"),
            new TopBar(MoneyType.LabyrinthMastery, MoneyType.LabyrinthCoin)
        )
        {
            pages,
        };
    }

    protected override void Pushed() => TopBar.Watch(this);

    protected override void Entered()
    {
        Show(0);
        // A new season or a new stock may come while one looks.
        Online
            .Follow(
                this,
                () => LabyrinthService.IsOutdated,
                async () =>
                {
                    // Ends without new data if the server fails or a labyrinth fight is on. The
                    // calendar then stays outdated, and Follow asks again after its longer pause.
                    await LabyrinthService.Instance.GetConfig();
                    // The window may have been closed during the wait. Turning to the chosen tab
                    // again, not just redrawing, lets LabyrinthMain pick its level anew after a
                    // change of season.
                    if (IsOpen && !LabyrinthService.IsOutdated)
                        Show(chosen);
                }
            )
            .Forget();
    }

    private void Show(int tab)
    {
        // Has to be set before the redraw, because Build opens the tabs at this index.
        chosen = tab;
        tabs[tab].Page.Shown();
        Refresh();
    }
}

/// <summary>One walk a day: choose a level, see who waits at its end and what it pays, and go.</summary>
internal sealed class LabyrinthMain(View window) : LabyrinthTab(window)
{
    /// <summary>
    /// The level looked at, which needn't be the one being played. Load puts it back to Furthest
    /// each time the page is shown.
    /// </summary>
    private int level = Furthest;

    private static bool IsUnderway => Run.LevelCurrent > 0;

    /// <summary>The level of today's walk, or else the first that was never won.</summary>
    private static int Furthest => IsUnderway ? Run.LevelCurrent : Math.Min(Run.LevelHighest + 1, Table.LevelConfigs.Length);

    public override Widget Build()
    {
        // Comes before anything is read: a run whose midnight has passed must be gone before the
        // level list and the button are chosen from it.
        Run.EndDay();
        var row = Table.GetLevelConfig(level)!;
        return new Column(gap: 22)
        {
            new Row
            {
                LabyrinthService.Instance.ConfigData != null && Run.SeasonTimeRemain > 0
                    ? new Countdown(Run.SeasonTimeRemain, "common/season_refresh_in", Refresh)
                    : null,
                new Space(),
                Info("popup/labyrinth_desc"),
            },
            IsUnderway
                ? null
                : new Scroll(gap: 14, across: true, from: Math.Max(0, (level - 3) * 164))
                {
                    // A tile is 150 wide with a gap of 14, hence the 164 in the scroll's start.
                    // Level 5 starts at (5 - 3) * 164 = 328, which leaves two tiles in view before
                    // it; levels 1 to 3 start at 0.
                    Table.LevelConfigs.Select(entry => Level(entry.Level)),
                },
            Ahead(row).Aside(),
            new Column(Frame.Card, gap: 14)
            {
                new Label("common/first_clear", Style.Value),
                new Row { row.LevelRewards.Select(reward => Items.Cell(reward).Done(Run.LevelHighest >= level)) },
            },
            Run.LevelResetRemain > 0 ? new Countdown(Run.LevelResetRemain, "common/refresh_in", Refresh).At(Place.Centre) : null,
            Run.IsClaimReward
                ? new Column(Frame.Paper) { "toast_message/labyrinth_error_level_clear" }.At(Place.Centre)
                : new Button(level == Run.LevelCurrent ? "button/btncontinue" : "button/btnstart", ButtonKind.Act)
                    .Named("start")
                    .Size(560)
                    .At(Place.Centre)
                    .Disabled(!Run.CheckCanChallenge(level))
                    .Refused(Start)
                    .Click(Start),
        }.Grow();
    }

    public override void Shown() => Load().Forget();

    /// <summary>
    /// Brings the calendar up to date if there is a connection and then picks the level. Offline it
    /// goes straight to the stored record, so the page works without the server.
    /// </summary>
    private async Task Load()
    {
        if (Connection.IsConnect(showNotify: false))
        {
            using (Ui.Block())
            {
                if (await GameLogin.CheckLoginAsync())
                    await LabyrinthService.Instance.GetConfig(showLoading: true);
            }
            // Only needed after the waits above; offline nothing is awaited, so the window can't
            // have closed in between.
            if (!IsOpen)
                return;
        }
        // Read after the calendar, since a change of season can set LevelHighest and LevelCurrent
        // back.
        level = Furthest;
        Refresh();
    }

    /// <summary>Those that aren't open yet can be looked at too.</summary>
    private Widget Level(int number)
    {
        // One level beyond the highest won is open: with 4 won, 5 can be played and 6 carries the
        // lock.
        bool isOpen = number <= Run.LevelHighest + 1;
        return new Stack
        {
            new Row(number == level ? Frame.Ready : Frame.Card, gap: 0, centred: true)
            {
                new Label($"{number}", Style.Title, isOpen ? null : Tint.Quiet),
            }.At(Place.Fill),
            isOpen ? null : new Icon("locked", 48).At(Place.BottomRight, 4, 4),
        }
            .Size(150, 116)
            .Named($"level {number}")
            .Done(Run.LevelHighest >= number)
            .Click(() => Choose(number));
    }

    private void Choose(int number)
    {
        level = number;
        Refresh();
    }

    /// <summary>Who has the last room, how strong one should be for it, and how far today's walk has come.</summary>
    private static Poster Ahead(LabyrinthLevelConfig row)
    {
        var last = row.RoomConfig[^1];
        var end = EndOf(row);
        // The first wave marked as a boss gives the figure; a room without one shows the enemy of
        // its last wave. A room with no waves at all would throw here.
        int boss = (end.Waves.FirstOrDefault(wave => wave.IsBoss) ?? end.Waves[^1]).EnemyId;
        return new Poster(
            new Stack { Scenery.Of("maze"), new Figure($"{boss}", scale: -1.9f).Size(560, 560).At(Place.BottomRight, -20, -40) },
            gap: 14
        )
        {
            // The buffs further down are filtered before they are numbered, so the list has no
            // gaps: with 0, 10 and 5 percent, attack becomes 1 and armour 2.
            new Label(LocalizeUtils.GetFormattedText("gameplay/level_x", row.Level), Style.Title),
            new Row(gap: 10) { new Icon("power", 44), new Label(TeamPower.Asked(end.RecCp), Style.Value) },
            new (string Text, float Percent)[]
            {
                ("common/txt_enemy_hp_buff", row.EnemyHpBuff),
                ("common/txt_enemy_atk_buff", row.EnemyAtkBuff),
                ("common/txt_enemy_armor_res_buff", row.EnemyArmorResBuff),
            }
                .Where(buff => buff.Percent > 0)
                .Select(
                    (buff, i) => new Label($"{i + 1}. {LocalizeUtils.GetText(buff.Text)} <color=orange>{buff.Percent}%</color>")
                ),
            new Space(),
            new Bar(
                Run.RoomIdCurrent,
                last.RoomId,
                height: 48,
                text: LocalizeUtils.GetFormattedText(
                    "common/room_x",
                    $"{(row.Level == Run.LevelCurrent ? Run.RoomIdCurrent : 0)}/{last.RoomId}"
                )
            ).Size(440),
        }.Grow();
    }

    private void Start()
    {
        // Also runs when the disabled button is pressed, to say why. A level already completed
        // today needs no text here, because Build then shows a note in place of the button.
        string? problem =
            level > Run.LevelHighest + 1 ? "toast_message/labyrinth_error_highest"
            : IsUnderway && level != Run.LevelCurrent ? "toast_message/labyrinth_error_diff_level"
            : null;
        if (problem != null)
            PopupUtils.ShowToastMessage(problem);
        else if (level == Run.LevelCurrent && Run.RoomIdCurrent > 0)
            Enter();
        else
            ChooseTeam();
    }

    private void ChooseTeam() =>
        FormationModal.Open(new(Enter) { Asks = EndOf(Table.GetLevelConfig(level)!).RecCp }, FormationType.Labyrinth);

    /// <summary>The fight in the last room.</summary>
    private static StageInfoConfigItem EndOf(LabyrinthLevelConfig row) => row.RoomConfig[^1].GetRoomVariantConfig(1).StageInfo;

    /// <summary>
    /// Called back by the formation window, or directly when a run is past its first room. An empty
    /// team leads back to the choice of heroes, before the record is touched.
    /// </summary>
    private void Enter()
    {
        if (Player.FormationUserData.GetFormationData(FormationType.Labyrinth).GetNumberHeroInTeam() == 0)
        {
            PopupUtils.ShowToastMessage("map/text_warning_available_hero");
            ChooseTeam();
            return;
        }
        // Only for a level that isn't running yet: starting it anew clears the rooms, chest
        // rewards and statistics, which would throw away a run being continued.
        if (Run.LevelCurrent != level)
            Run.ChallengeNewLevel(level);
        // Reads the rooms after the step above, so a new run travels to room 0 and a continued one
        // to where it stopped.
        DirectionGoTo.GotoLabyrinthBattle(level, Run.RoomIdCurrent, Run.SubRoomIdCurrent);
    }
}
