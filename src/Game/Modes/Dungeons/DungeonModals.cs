/*
 * Shows the dungeons and the floors of all but the rune dungeon, and tells when a run can be had.
 * DungeonModal draws a poster for each dungeon, which opens either DungeonModeModal or the list of
 * vaults. In DungeonModeModal a chosen floor goes through Choose to the formation window, from
 * which it is fought or, once won, swept. Progress is read from Player.DungeonUserData: floors up
 * to CurrentStage are won, the one after it is open, and the rest are closed.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;
using SkiaSharp;
using static Emberhold.Art.ColourExtensions;

namespace Emberhold.Modes.Dungeons;

/// <summary>Dungeons that are open, with a free run or a key left.</summary>
public sealed class DungeonNotices : INotices
{
    /// <summary>
    /// Each test runs when it is called, so it sees the runs and keys of that moment. FeeOf gives
    /// null while free runs are left, which passes without a look at the player's keys; otherwise
    /// the keys must cover the fee.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        DungeonKinds.Kinds.Select(kind =>
            (
                kind.Value.Key,
                new Func<int, bool>(_ =>
                    DungeonKinds.WhatIsMissing(kind.Key) == null
                    && (DungeonKinds.FeeOf(kind.Key) is not { } fee || RewardUtils.IsEnough(fee))
                )
            )
        );
}

/// <summary>The five dungeons, what they pay, and what opens them.</summary>
[View(ScreenIds.dungeon_modal)]
public sealed class DungeonModal : View
{
    /// <summary>Who stands before each, and how large: crowns shall stay on the poster.</summary>
    private static readonly (DungeonMode Mode, string House, string Unit, float Size)[] Places =
    [
        (DungeonMode.SlimeCave, "jelly-cellar", "king-slime", 0.9f),
        (DungeonMode.GoblinLair, "goblin-pantry", "4002", 0.9f),
        (DungeonMode.EidolonRuin, "hall-of-halves", "9903", 0.7f),
        (DungeonMode.DarkForest, "hushwood", "7001", 0.9f),
        (DungeonMode.RuneDungeon, "chisel-vaults", "6001", 0.9f),
    ];

    /// <summary>
    /// The mode must have an entry in Places: Array.Find gives an empty tuple for an unknown one,
    /// and Unit would be null.
    /// </summary>
    public static string HostOf(DungeonMode mode) => Array.Find(Places, place => place.Mode == mode).Unit;

    public override Widget Build() =>
        new Page("popup/title_dungeon", Backdrop.Rays(Tint.Find("#1F5A6E"), 0.2f))
        {
            new Scroll(gap: 26) { Places.Select(place => Poster(place.Mode, place.House, place.Unit, place.Size)) },
        };

    private static Widget Poster(DungeonMode mode, string house, string unit, float size)
    {
        var row = DungeonKinds.Table.GetDungeonConfigByMode(mode);
        // Doubles as the index of the next floor, since floors count from 1 and Stages from 0:
        // with 3 floors won, Stages[3] is the fourth. The Math.Min below keeps it on the last
        // floor once all are won.
        int floor = Player.DungeonUserData.GetDungeonDataByMode(mode)?.CurrentStage ?? 0;
        string? missing = DungeonKinds.WhatIsMissing(mode);
        // Held at 0 while the dungeon is closed, so that no badge promises runs that cannot be
        // used yet.
        int free = missing == null ? DungeonKinds.FreeRuns(mode) : 0;
        float tall = ShadowRealm.Tall(270, 396);
        // The figure grows with the poster: at a height of 270 a size of 0.9 stays as it is, at
        // 396 it becomes 0.9 * 396 / 270 = 1.32.
        size *= tall / 270;
        var poster = new Poster(
            ShadowRealm.Poster(
                house,
                tall,
                missing,
                new Figure(unit, scale: -size).Size(240 * size, 240 * size).At(Place.BottomRight, -14, -14)
            ),
            tall
        )
        {
            new Label(DungeonKinds.NameOf(mode), Style.Value),
            new Row(gap: 10)
            {
                // What the next floor pays. Runes are drawn: nobody knows which.
                (mode == DungeonMode.RuneDungeon ? row.RewardPreview : row.Stages[Math.Min(floor, row.Stages.Length - 1)].Reward)
                    .Take(5)
                    .Select(reward => Items.Cell(reward, 96)),
            },
            new Space(),
            missing == null ? DungeonKinds.FreeSign(mode) : null,
        }
            .Named($"{mode}")
            .Click(() => ShadowRealm.Enter(missing, () => Open(mode).Forget()));
        // The count of free runs takes the place of the dot. A closed dungeon has free at 0 and so
        // gets the dot's key, but its test in DungeonNotices fails until the dungeon opens.
        return free > 0 ? poster.Badge(free) : poster.Notify(DungeonKinds.Kinds[mode].Key);
    }

    private static Task Open(DungeonMode mode) =>
        mode == DungeonMode.RuneDungeon
            ? Navigator.Main.LoadModalAsync(ScreenIds.dungeon_rune_mode_modal)
            : DungeonModeModal.Open(mode);
}

/// <summary>The floors of a dungeon. Those won before can be swept.</summary>
/// <param name="next">The floor that the player wants to go on to.</param>
[View(ScreenIds.dungeon_mode_modal)]
public sealed class DungeonModeModal(DungeonMode mode, int next = 0) : View
{
    private readonly DungeonModeConfig row = DungeonKinds.Table.GetDungeonConfigByMode(mode);

    public DungeonMode Mode => mode;

    /// <summary>
    /// Looked up at each use rather than kept, so that slabs and choices go by the current
    /// progress. Every mode in DungeonKinds.Kinds has a record, which is what the null-forgiving
    /// mark relies on.
    /// </summary>
    private DungeonModeData Record => Player.DungeonUserData.GetDungeonDataByMode(mode)!;

    /// <summary>
    /// The names must match those in DungeonModal.Places, or poster and floors show different
    /// houses. The last case serves the Dark Forest; DungeonModal sends the rune dungeon to its
    /// vaults instead.
    /// </summary>
    private string House =>
        mode switch
        {
            DungeonMode.SlimeCave => "jelly-cellar",
            DungeonMode.GoblinLair => "goblin-pantry",
            DungeonMode.EidolonRuin => "hall-of-halves",
            _ => "hushwood",
        };

    private SKColor Stone =>
        Tint.Find(
            mode switch
            {
                DungeonMode.SlimeCave => "#5BB58A",
                DungeonMode.GoblinLair => "#CF9655",
                DungeonMode.EidolonRuin => "#9C8FE0",
                _ => "#4F8CA6",
            }
        );

    public static Task Open(DungeonMode mode, int next = 0) => Navigator.Main.OpenAsync(() => new DungeonModeModal(mode, next));

    public override Widget Build()
    {
        var list = new ListView(row.Stages.Length, i => Floor(row.Stages[i]));
        // CurrentStage is the index of the first floor not yet won. With 12 floors and 4 won the
        // list goes to index 4, the fifth floor; with all 12 won the index is held at 11, the
        // last.
        list.JumpTo(Math.Min(Record.CurrentStage, row.Stages.Length - 1), 0.5f);
        return new Page(
            DungeonKinds.NameOf(mode),
            Backdrop.Rays(Stone.Mix(Tint.Indigo, 0.5f), 0.2f),
            money: Items.Held(row.Key.MoneyType)
        )
        {
            Guard(row.Stages[Math.Min(Record.CurrentStage, row.Stages.Length - 1)]),
            list,
        };
    }

    /// <summary>
    /// Goes straight to the formation window if next is the StageId of a floor. The default 0, or a
    /// number beyond the last floor, matches none and leaves the player at the list.
    /// </summary>
    protected override void Entered()
    {
        if (Array.Find(row.Stages, stage => stage.StageId == next) is { } stage)
            Choose(stage);
    }

    /// <summary>Who guards the next floor; the others keep their colours, won or not.</summary>
    private Diorama Guard(DungeonStageConfig stage)
    {
        var fight = FightOf(stage);
        // Bosses sort to the front, and the sort keeps the order of the waves otherwise. Waves of
        // 10, 11, 10 and a boss 12 give 12, 10, 11. A floor without a stage row gives no foes at
        // all.
        int[] foes =
        [
            .. fight?.Waves.OrderByDescending(wave => wave.IsBoss).Select(wave => wave.EnemyId).Distinct().Take(3) ?? [],
        ];
        // The first foe is added after the other two, so that it stands in front of them, and it
        // is drawn larger. The others stand 260 apart, at -330 and -70 from the right.
        return new Diorama(ShadowRealm.Ground(House, 430), 430)
        {
            new Drawing((pen, box) => pen.Whole($"building/{House}", box)).Size(430, 340).At(Place.BottomLeft, 10, -50),
            foes.Skip(1)
                .Select(
                    (foe, i) =>
                        new Figure($"{foe}", scale: -0.85f).Size(200, 220).At(Place.BottomRight, -330 + 130 * i * 2, -40 - 14 * i)
                ),
            foes.Take(1).Select(foe => new Figure($"{foe}", scale: -1.25f).Size(320, 330).At(Place.BottomRight, -130, -26)),
            new Row(gap: 12)
            {
                new Row(Frame.Plate) { new Label(LocalizeUtils.GetFormattedText("common/stage_x", stage.StageId), Style.Title) },
                DungeonKinds.FreeSign(mode) is { } free
                    ? new Row(Frame.Plate) { free }
                    : null,
            }.At(Place.TopLeft, 24, 22),
            new Row(Frame.Plate, gap: 8) { new Icon("power", 44), new Label(TeamPower.Asked(fight?.RecCp ?? 0), Style.Value) }.At(
                Place.TopRight,
                -24,
                22
            ),
        };
    }

    /// <summary>
    /// Serves the floors here and the vaults in DungeonRuneDiffModal. DungeonKinds.Sweep makes its
    /// checks before it spends, so a null result means that nothing was paid or given, and why
    /// holds the reason.
    /// </summary>
    internal static void Sweep(DungeonMode mode, int stage, int runs, int runeMode = 0)
    {
        if (DungeonKinds.Sweep(mode, stage, runs, out var why, runeMode) is { } given)
            PopupUtils.ShowPopupReward(given);
        else
            PopupUtils.Explain(why);
    }

    /// <summary>
    /// Null where the table has no such stage; those who ask then show a power of 0 instead of
    /// failing.
    /// </summary>
    private StageInfoConfigItem? FightOf(DungeonStageConfig stage) =>
        Tables.GetData<DungeonStageInfoConfig>().GetDungeonStageInfo(mode, stage.StageId);

    private FloorSlab Floor(DungeonStageConfig stage)
    {
        // One floor beyond the record is open. With CurrentStage at 4, floors 1 to 4 are won, 5
        // can be entered and 6 is closed.
        bool isOpen = stage.StageId <= Record.CurrentStage + 1;
        return new(
            stage.StageId,
            Stone,
            isOpen,
            isWon: stage.StageId <= Record.CurrentStage,
            new Row(gap: 8)
            {
                new Icon("power", 38),
                new Label(TeamPower.Asked(FightOf(stage)?.RecCp ?? 0), Style.Value, isOpen ? null : Tint.Quiet),
            },
            stage.Reward.Take(4).Select(reward => Items.Cell(reward, 104)),
            $"floor {stage.StageId}",
            () => Choose(stage)
        );
    }

    /// <summary>
    /// A floor not yet won gets null for the sweep, so only its fight is on offer. The fight's fee
    /// is null while free runs are left, but SweepKey is passed regardless, because
    /// DungeonKinds.Sweep charges a key for each run and uses up no free ones.
    /// </summary>
    private void Choose(DungeonStageConfig stage) =>
        FormationModal.Open(
            new(
                () => DirectionGoTo.GotoDungeonBattle(mode, stage.StageId),
                DungeonKinds.FeeOf(mode),
                stage.StageId > Record.CurrentStage ? null : runs => Sweep(mode, stage.StageId, runs),
                SweepKey: row.Key
            )
            {
                Asks = FightOf(stage)?.RecCp ?? 0,
            },
            FormationType.Campaign
        );
}
