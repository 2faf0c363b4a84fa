/*
 * Draws one tower as a scrolling list, roof first and door last, and leads from its next floor to
 * the battle. Build picks Roof, Door or Floor for each row, and Floor hands the one that can be
 * fought to Next, whose button goes through Choose to the team selection. The mode selects both
 * the Tower, which holds the floors and how many were won, and the Look, which gives art, colours
 * and outline. The main tower adds Chest, a live bar of idle time whose button opens the reward
 * window; once that is collected, an event refreshes the page.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using SkiaSharp;

namespace Emberhold.Modes.Towers;

/// <summary>
/// A tower from its top to its door. Floors that were won are lit, the
/// next one stands open with its team in it, those above are dark.
/// </summary>
[View(ScreenIds.tower_mode_modal)]
public sealed class TowerModeModal(TowerModeType mode = TowerModeType.MainTower) : View
{
    /// <summary>
    /// Row heights. The list lays rows out by them and the widgets size themselves by them, so both
    /// must go on using the same values. Unfolded is for the floor that can be fought next.
    /// </summary>
    private const float Tall = 170,
        Unfolded = 580,
        Base = 170;

    private static readonly SKColor Lamp = Tint.Find("#FFD877"),
        Night = Tint.Find("#39336B");

    /// <summary>
    /// Tower.All and Looks are both indexed by the number of the mode, so the order of each has to
    /// follow TowerModeType.
    /// </summary>
    private readonly Tower tower = Tower.All[(int)mode];
    private readonly Look look = Looks[(int)mode];

    /// <summary>How a tower is built.</summary>
    /// <param name="Roof">How high the roof is.</param>
    /// <param name="Place">How far a floor stands from the middle, and how wide it is, by its share of the way up.</param>
    private sealed record Look(string Name, SKColor Lit, SKColor Dark, float Roof, Func<float, (float Shift, float Width)> Place)
    {
        /// <summary>
        /// Name is part of the picture's path, here and with "-top" in Roof, so a new look needs
        /// art under matching names.
        /// </summary>
        public Frame Floor(bool isLit) => new($"building/floor-{Name}", 60, 30, Colour: isLit ? Lit : Dark);
    }

    /// <summary>
    /// Place gets 0 at the door and 1 at the roof. Halfway up, the quill stands in the middle (110
    /// * 0.5 - 55 = 0), while the doorstop is shifted by 65 and has narrowed from 1010 to 880.
    /// </summary>
    private static readonly Look[] Looks =
    [
        new("candle", Tint.Find("#FFEBC2"), Tint.Find("#7C72B4"), 320, _ => (0, 880)),
        new("quill", Tint.Find("#F1ECFF"), Tint.Find("#6F7CC4"), 480, up => (110 * up - 55, 780)),
        new("doorstop", Tint.Find("#E2AC78"), Tint.Find("#7F6690"), 350, up => (130 * up, 1010 - 260 * up)),
    ];

    public static Task Open(TowerModeType mode = TowerModeType.MainTower) =>
        Navigator.Main.OpenAsync(() => new TowerModeModal(mode));

    /// <summary>What a floor asks is held against the team that will go.</summary>
    public override Task Initialize()
    {
        Player.FormationUserData.BeginTeam(tower.Team);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        var floors = tower.Stages;
        // Here next is a row, not a floor number. With 10 floors and 3 won there are 12 rows, and
        // row 7 shows floors[3], the fourth floor. With all won it is 0, the roof's row, and no
        // floor unfolds.
        int rows = floors.Length + 2,
            next = floors.Length - tower.Reached;
        // Both functions test roof and door first. That keeps floors.Length - i inside the array,
        // from the top floor in row 1 down to index 0 just above the door, and lets the roof keep
        // its own height when next is 0.
        var list = new ListView(
            rows,
            i =>
                i == 0 ? Roof()
                : i == rows - 1 ? Door()
                : Floor(floors[floors.Length - i], floors.Length),
            i =>
                i == 0 ? look.Roof
                : i == rows - 1 ? Base
                : i == next ? Unfolded
                : Tall,
            gap: 0
        );
        list.JumpTo(Math.Max(0, next), 0.5f);
        // Gathered is read only when this holds; it takes the first row of the idle table and
        // would throw if there were none.
        bool hasChest = mode == TowerModeType.MainTower && tower.Reached > 0;
        return new Page(tower.Name, Scenery.Living("flicker"), hasChest ? new TopBar(Gathered) : null)
        {
            new Row(Frame.Well)
            {
                new Label(tower.Text, Style.Text, Tint.White).Grow(),
                mode == TowerModeType.MainTower
                    ? new RoundButton("info", size: 76)
                        .Named("info")
                        .Click(() => PopupUtils.ShowPopupInfo("popup/tower_darkness_desc"))
                    : null,
            }.Aside(),
            // Its keeper has a page of his own in a wide window.
            Portrait.Host(tower.Unit),
            list,
            hasChest ? Chest().Aside() : null,
        };
    }

    protected override void Pushed()
    {
        // TowerIdle.Claim posts this event after it has reset the clock, so the rebuilt chest
        // starts from the time left over.
        this.RefreshOn(EventDispatcherIDs.CollectIdleTower);
        this.CloseOn(EventDispatcherIDs.RefreshNewDay, () => !tower.IsToday);
    }

    private Stack Roof()
    {
        // The roof stands at 1, just beyond the last floor, which is at 0.9 in a tower of 10. It
        // is lit only once every floor is won. On the main tower its art is 190 high in a row of
        // 320, which leaves room for the flame.
        var (shift, width) = look.Place(1);
        var colour = tower.Reached < tower.Stages.Length ? look.Dark : look.Lit;
        return new Stack
        {
            new Drawing((pen, box) => pen.Whole($"building/floor-{look.Name}-top", box, colour))
                .Size(width + 24, mode == TowerModeType.MainTower ? 190 : look.Roof)
                .At(Place.Bottom, shift, 6),
            mode == TowerModeType.MainTower ? new Drawing(Flame).Size(190, 190).At(Place.Top) : null,
        }.Size(height: look.Roof);
    }

    /// <summary>It breathes, and lights the night around it.</summary>
    private static void Flame(Pen pen, SKRect box)
    {
        // One full sine every two seconds, from -1 to 1, so the glow reaches between 22 and 38
        // beyond the box. Taking the remainder before the cast keeps the motion smooth when the
        // clock is large.
        float breath = MathF.Sin((float)(Time.RealNow % 2) * MathF.PI);
        pen.Round(SKRect.Inflate(box, 30 + 8 * breath, 30 + 8 * breath), 200, Lamp.WithAlpha(110), blur: 46);
        // Set after the glow, so only the fire is stretched, and about its bottom edge, so that
        // its foot stays on the candle.
        pen.Transform(Matrix3x2.CreateScale(1 + 0.03f * breath, 1 + 0.07f * breath, new(box.MidX, box.Bottom)));
        pen.Glyph("fire", box);
    }

    private Stack Door()
    {
        var (shift, width) = look.Place(0);
        return new Stack
        {
            new Column(new Frame("building/floor-base", 60, 0)).Size(width + 40, Base).At(Place.Top, shift),
            new Drawing((pen, box) => pen.Whole("building/kit/door", box)).Size(130, 150).At(Place.Bottom, shift, -4),
        }.Size(height: Base);
    }

    private Widget Floor(TowerStageInfo floor, int top)
    {
        // The lowest floor gets 0, level with the door.
        var (shift, width) = look.Place((floor.StageId - 1f) / top);
        // A floor number this time, unlike the row in Build: lower ones are won, this one unfolds,
        // higher ones are locked and answer a click with a toast.
        int next = tower.Reached + 1;
        bool isWon = floor.StageId < next;
        Widget row =
            floor.StageId == next
                ? Next(floor).Size(width + 40, Unfolded + 4)
                : new Row(look.Floor(isWon), gap: 16)
                {
                    new Row(Frame.Plate)
                    {
                        new Label(
                            LocalizeUtils.GetFormattedText("common/title_floor", floor.StageId),
                            Style.Value,
                            isWon ? null : Tint.Quiet
                        ),
                    },
                    new Space(),
                    Window(isWon),
                    Window(isWon),
                    new Space(),
                    floor.Rewards.Take(3).Select(reward => Items.Cell(reward, 92).Done(isWon)),
                    isWon ? null : new Icon("locked", 56),
                }
                    .Size(width, Tall + 4)
                    .Click(isWon ? null : () => PopupUtils.ShowToastMessage("toast_message/unlock_when_clear_x_floor"));
        // The row inside is 4 taller than its place in the list and hangs from the top, so it
        // reaches into the row below and leaves no seam.
        return new Stack { row.At(Place.Top, shift) }.Named($"floor {floor.StageId}");
    }

    private static Drawing Window(bool isLit) =>
        new Drawing((pen, box) => pen.Whole("building/floor-window", box, isLit ? Lamp : Night)).Size(60, 92);

    /// <summary>Who waits on the next floor, how strong one should be, and what it pays.</summary>
    private Column Next(TowerStageInfo floor)
    {
        return new Column(look.Floor(isLit: true), gap: 14)
        {
            new Row(gap: 10)
            {
                new Row(Frame.Plate)
                {
                    new Label(LocalizeUtils.GetFormattedText("common/title_floor", floor.StageId), Style.Title),
                },
                new Space(),
                new Row(Frame.Plate, gap: 8)
                {
                    new Icon("power", 44),
                    new Label(TeamPower.Asked(floor.RecCp), Style.Value, TeamPower.Against(floor.RecCp, tower.Team)),
                },
            },
            new Row(new Frame("building/floor-room", 50, 16), gap: 0, centred: true)
            {
                floor.OpponentInfos.Select(foe =>
                    new Column(gap: -6, centred: true)
                    {
                        new Figure($"{foe.EnemyId}", scale: -0.78f).Size(height: 216),
                        new Label($"{foe.EnemyLevel}", Style.Count),
                    }.Grow()
                ),
            },
            new Row(gap: 14)
            {
                floor.Rewards.Take(4).Select(reward => Items.Cell(reward, 108)),
                new Space(),
                new Button("button/btn_fight", ButtonKind.Act, "attack").Named("fight").Size(360).Click(() => Choose(floor)),
            },
        };
    }

    /// <summary>Where it goes is seen while it is taken.</summary>
    private static MoneyType[] Gathered => [.. Tower.Rules.TowerIdleConfigs.First().Rewards.Select(rate => rate.MoneyType)];

    /// <summary>What the candle gathers while it burns. It fills while one looks.</summary>
    private static Row Chest()
    {
        int most = Tower.Rules.TowerConfigItems[0].MaxTimeClaim;
        var earns = Tower.Rules.TowerIdleConfigs.ElementAtOrDefault(Player.TowerUserData.LevelIdle - 1);
        // No real time is -1, so the first Tell sets the bar even at 0 seconds.
        long shown = -1;
        var bar = new Bar(0, most, height: 44);
        void Tell()
        {
            // Capped like the time in TowerIdle.Now, so the bar stops where the earning stops.
            // Tell runs each frame, but touches the bar only when the second changes.
            long seconds = Math.Min(Player.TowerUserData.GetTotalTimeIdle(), most);
            if (seconds == shown)
                return;
            bar.Set(shown = seconds, most, Texts.Time(seconds));
        }
        Tell();
        return new Row(Frame.Card, gap: 18)
        {
            new Icon("coin-chest", 104).Notify(NotifyType.TowerIdle),
            new Column(gap: 8)
            {
                new Row(gap: 22) { (earns?.Rewards ?? []).Select(Hourly) },
                bar,
            }.Grow(),
            new Button("button/btn_claim")
                .Named("claim")
                .Click(() =>
                {
                    if (!Connection.KnowsTheHour())
                        return;
                    // Asked at the click, not when the page is built, because the time runs on
                    // meanwhile. It is empty until the minimum time has passed.
                    if (TowerIdle.Now().Rewards.Count == 0)
                        PopupUtils.ShowToastMessage("toast_message/no_reward_claim_notice");
                    else
                        Navigator.Main.LoadModalAsync(ScreenIds.tower_idle_reward_modal).Forget();
                }),
        }.EachFrame(Tell);
    }

    private static Row Hourly(ResourceData rate) =>
        new(gap: 6)
        {
            new Icon(PathUtils.GetIcon(rate), 40),
            new Label($"+{Texts.Number(rate.ResourceNumber)}/{LocalizeUtils.GetText("common/format_hour")}", Style.Count),
        };

    private void Choose(TowerStageInfo floor)
    {
        if (!Connection.IsConnect())
            return;
        // The battle is only handed over as a callback here, with the floor's strength to compare
        // against and the same team that Initialize began.
        FormationModal.Open(
            new(() => DirectionGoTo.GotoTowerBattle(mode, floor.StageId)) { Asks = floor.RecCp, Hint = tower.Text },
            tower.Team
        );
    }
}
