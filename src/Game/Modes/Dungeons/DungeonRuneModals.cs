/*
 * Leads through the rune dungeon: first to a vault, then to a difficulty, then to the formation
 * window. DungeonRuneModeModal lets the player through only to vaults that are open today, and
 * DungeonRuneDiffModal draws a slab for each difficulty in RuneDiffs. Difficulties count from 0 in
 * the data and from 1 on the slabs, and winning one opens the next in the same vault only. The bag
 * must have room for the most runes that a run may bring, which is checked before the formation
 * window and again before the fight.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Modes.Dungeons;

/// <summary>The vaults of the rune dungeon, a door for each: today's stand open and come first, the others say when they open.</summary>
[View(ScreenIds.dungeon_rune_mode_modal)]
public sealed class DungeonRuneModeModal : View
{
    /// <summary>
    /// Wall has to stay ahead of Shut: static fields are set in the order in which they are
    /// written, and Shut is a copy of Wall with another colour.
    /// </summary>
    private static readonly Frame Wall = new("building/vault-wall", 70, 20, Shadow: 8),
        Shut = Wall with { Colour = Tint.Find("#5C5890") };

    public override Widget Build() =>
        new Page(
            "popup/title_dungeon_rune_mode",
            Backdrop.Rays(Tint.Find("#46508F"), 0.2f),
            money: Items.Held(DungeonKinds.Table.GetDungeonConfigByMode(DungeonMode.RuneDungeon).Key.MoneyType)
        )
        {
            new Scroll
            {
                new Grid(2, gap: 20)
                {
                    // False sorts before true, so vaults with no wait come first, and ModeId
                    // orders each group. If 0 is shut while 1 and 2 are open, the doors read 1, 2,
                    // 0.
                    DungeonKinds
                        .Table.RuneModes.OrderBy(runeMode => DungeonKinds.UntilOpen(runeMode) > 0)
                        .ThenBy(runeMode => runeMode.ModeId)
                        .Select(Door),
                },
            },
        }.Corner(ShadowRealm.Rules("building/dungeon_rune_mode_info"));

    private static Column Door(RuneModeConfig runeMode)
    {
        // Settles how the door looks and where its countdown starts, once per build. Enter asks
        // again on the click, so a door drawn before midnight still goes by the day on which it is
        // tapped.
        long wait = DungeonKinds.UntilOpen(runeMode);
        bool isOpen = wait == 0;
        // The click belongs to the whole column and not to the button, so that a shut door answers
        // too, with the time until it opens.
        return new Column(isOpen ? Wall : Shut, gap: 12, centred: true)
        {
            new Label($"building/rune_mode_{runeMode.ModeId}", Style.Value, isOpen ? null : Tint.Quiet),
            new Stack
            {
                new Drawing((pen, box) => pen.Whole(isOpen ? "building/vault-door-open" : "building/vault-door", box)).At(
                    Place.Fill
                ),
                new Row(gap: 4) { Kinds(runeMode).Select(icon => new Icon(icon, 82)) }.At(Place.Centre),
                isOpen
                    ? new Button("common/enter", ButtonKind.Act, small: true).Named("enter").Size(190).At(Place.Bottom, 0, 6)
                    : new Row(Frame.Plate) { new Countdown(wait, "common/open_in", plain: true) }.At(Place.Bottom, 0, 6),
            }.Size(height: 270),
            new Row(gap: 8, centred: true)
            {
                runeMode.PossibleRune.Select(rune => Items.Cell(new ResourceData(ResourceType.Rune, rune, 0), 68)),
            },
        }
            .Named($"rune mode {runeMode.ModeId}")
            .Click(() => Enter(runeMode));
    }

    /// <summary>A rune of each kind: all rarities look alike.</summary>
    internal static IEnumerable<string> Kinds(RuneModeConfig runeMode) =>
        runeMode.PossibleRune.Select(rune => PathUtils.GetIcon(new ResourceData(ResourceType.Rune, rune, 0))).Distinct();

    private static void Enter(RuneModeConfig runeMode)
    {
        if (DungeonKinds.WhatShuts(runeMode) is { } notice)
            PopupUtils.ShowToastMessage(notice);
        else
            DungeonRuneDiffModal.Open(runeMode.ModeId).Forget();
    }
}

/// <summary>
/// How hard the stone of a vault may be: each level is a slab of its
/// own kind, with the chance of each rarity, and opens the next.
/// </summary>
[View(ScreenIds.dungeon_rune_diff_modal)]
public sealed class DungeonRuneDiffModal(int runeMode) : View
{
    /// <summary>
    /// Slab wraps round when there are more difficulties than colours: difficulty 12 takes the
    /// colour at index 12 % 10 = 2.
    /// </summary>
    private static readonly SKColor[] Stones =
    [
        .. new[]
        {
            "#B9A78C",
            "#D9D4C8",
            "#DBA060",
            "#5F7BA6",
            "#B8B488",
            "#CFC8E6",
            "#B07F8C",
            "#5A6480",
            "#A85F48",
            "#7A58B8",
        }.Select(Tint.Find),
    ];

    private readonly ResourceDataExtra key = DungeonKinds.Table.GetDungeonConfigByMode(DungeonMode.RuneDungeon).Key;

    public static Task Open(int runeMode) => Navigator.Main.OpenAsync(() => new DungeonRuneDiffModal(runeMode));

    public override Widget Build() =>
        new Page($"building/rune_mode_{runeMode}", Backdrop.Rays(Tint.Find("#46508F"), 0.2f), money: Items.Held(key.MoneyType))
        {
            Portrait.Host(
                DungeonModal.HostOf(DungeonMode.RuneDungeon),
                new Drawing((pen, box) => pen.Whole("building/vault-door-open", box)).Size(1024, 900).At(Place.Bottom)
            ),
            new Scroll(gap: 14) { DungeonKinds.Table.RuneDiffs.Select(Slab) },
        };

    /// <summary>
    /// A vault may shut at midnight while its levels are on the screen; the modal then closes, and
    /// stays if the vault is open on the new day too. RuneModes is indexed by the vault's id here
    /// and in Slab, so each row must stand at the index equal to its ModeId.
    /// </summary>
    protected override void Pushed() =>
        this.CloseOn(EventDispatcherIDs.RefreshNewDay, () => DungeonKinds.UntilOpen(DungeonKinds.Table.RuneModes[runeMode]) > 0);

    private bool IsWon(int level) => Player.DungeonUserData.RuneDungeon.IsPassDiff(runeMode, level);

    /// <summary>
    /// A level without a stage row counts as 0 here, while starting its battle would throw in
    /// DungeonBattleController.
    /// </summary>
    private int PowerOf(int level) => Tables.GetData<DungeonStageInfoConfig>().GetRuneStageInfo(runeMode, level)?.RecCp ?? 0;

    private FloorSlab Slab(RuneDiffConfig level)
    {
        // The first difficulty has none before it and is open from the start. Difficulty 3 needs
        // difficulty 2 of this vault; its slab bears the number 4, and when closed FloorSlab names
        // stage 3, which is that same difficulty 2 as players count it.
        bool isOpen = level.Diff == 0 || IsWon(level.Diff - 1);
        // Rarities with no chance at this level are left out, so the cells show only what can
        // drop.
        return new(
            level.Diff + 1,
            Stones[level.Diff % Stones.Length],
            isOpen,
            IsWon(level.Diff),
            new Column(gap: 6)
            {
                new Label($"building/rune_diff_{level.Diff}", Style.Value, isOpen ? null : Tint.Quiet),
                new Row(gap: 8)
                {
                    new Icon("power", 38),
                    new Label(TeamPower.Asked(PowerOf(level.Diff)), Style.Count),
                    DungeonRuneModeModal.Kinds(DungeonKinds.Table.RuneModes[runeMode]).Select(kind => new Icon(kind, 48)),
                },
            },
            level
                .Reward.Where(reward => reward.Chance > 0)
                // Any of its kinds may come.
                .Select(reward => new Cell("rune", Texts.Show($"{reward.Chance}%"), size: 104, grade: (int)reward.Rarity)),
            $"level {level.Diff}",
            () => Choose(level.Diff)
        );
    }

    /// <summary>
    /// A full bag stops the player here, before a team is picked, and HasRoom has told why by then.
    /// </summary>
    private void Choose(int level)
    {
        if (!HasRoom(level))
            return;
        // Sweeping is offered only for a level already won. The last function limits the runs to
        // what the bag can hold: 25 free places at 10 runes a run give 2. With 5 places the
        // division gives 0, which is raised to 1, and DungeonKinds.Sweep then checks that one run
        // against the bag.
        FormationModal.Open(
            new(
                // Sweeps may have filled the bag meanwhile.
                () =>
                {
                    if (HasRoom(level))
                        DirectionGoTo.Fight(new RuneDungeonOrder(runeMode, level));
                },
                key,
                IsWon(level) ? times => DungeonModeModal.Sweep(DungeonMode.RuneDungeon, level, times, runeMode) : null,
                () => Math.Max(1, DungeonKinds.RunsThatFit(level))
            )
            {
                Asks = PowerOf(level),
            },
            FormationType.Campaign
        );
    }

    /// <summary>Whether all that one run may bring finds a place. Else the player is told, and may buy more.</summary>
    private static bool HasRoom(int level)
    {
        // IfFull reckons with the most runes that a run can bring, not with the likely number. The
        // result goes to Explain even when it is null, so Explain has to take null as nothing to
        // tell.
        var why = DungeonKinds.IfFull(level, runs: 1);
        PopupUtils.Explain(why);
        return why == null;
    }
}
