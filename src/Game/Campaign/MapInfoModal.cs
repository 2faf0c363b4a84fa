/*
 * Shows one campaign map as a tall scroll of stage stops, with the tabs, star chests and neighbour
 * buttons laid over it. Initialize, the tabs, the neighbour buttons and the map-selected event all
 * end in Show, which loads a landscape and swaps it in together with its map, difficulty and
 * lifetime. Build then draws from those fields, so it needs one finished Show before it. Go writes
 * the choice to the player's record, waits for Show, and refreshes only if that request is still
 * the latest. Stand places each stop, Stop draws it as locked, next or cleared, and Leader sets
 * the team's leader beside the next one.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>One place of the campaign: the way through it with all its stages, from the bottom up. The next one calls.</summary>
[View(ScreenIds.map_info_modal)]
public sealed class MapInfoModal : View
{
    /// <summary>How far from the next stop the leader waits.</summary>
    private const float Beside = 185;

    /// <summary>A place is painted before it is shown. Where that lasts longer, it fades in.</summary>
    private const float MostWait = 1.5f;

    private DifficultType difficult = Player.CampaignUserData.Difficult;
    /// <summary>
    /// The remembered map counts only if it is open at the remembered difficulty. Otherwise the
    /// view starts at the furthest one there.
    /// </summary>
    private int map = CampaignProgress.IsOpen(Player.CampaignUserData.MapId, Player.CampaignUserData.Difficult)
        ? Player.CampaignUserData.MapId
        : CampaignProgress.Furthest(Player.CampaignUserData.Difficult);
    /// <summary>
    /// The place asked for last. It runs ahead of map and difficult while a landscape loads, and
    /// Show compares against it to drop outdated results.
    /// </summary>
    private (int Map, DifficultType Difficult) wanted;
    private Panorama land = null!;
    /// <summary>
    /// Belongs to the landscape on screen. Show ends it only when a successor is ready to take
    /// over.
    /// </summary>
    private Lifetime painted = new();

    private static CampaignUserData Record => Player.CampaignUserData;

    /// <summary>
    /// On a broad screen the scroll grows by twice this and the column of controls moves left by it
    /// once. Otherwise it is 0 and both stay as they are.
    /// </summary>
    private static float Beyond => Ui.IsBroad ? Ui.Wide / 2 : 0;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        var stages = CampaignProgress.Stages(map, difficult);
        int stars = CampaignProgress.Stars(map, difficult),
            all = stages.Length * CampaignProgress.StarsPerStage;
        var chests = StarChests.Of(map, difficult);
        // Index of the last open stage, counted from 0: with four open stages it is 3, so Stop
        // locks index 4 and above. The scroll start and the leader both depend on this stop.
        int open = CampaignProgress.OpenStages(map, difficult).Count() - 1;
        var next = land[CampaignProgress.SignOf(map, open)];
        return new Stack
        {
            // The way runs through the middle, or below the right page: so much more land lies beyond the edge.
            new Scroll(gap: 0, from: next.Y - Math.Min(Ui.Tall, Ui.Size.Height) * 0.55f, isLand: true)
            {
                // Stops are placed by coordinates read from the landscape, so their layer takes
                // the landscape's height to stay aligned with it.
                new Stack { land.Land(), new Spots { stages.Select(Stand), Leader(next) }.Size(height: land.Height) },
            }
                .Named($"way {map} {difficult}")
                .Size(Ui.Size.Width + 2 * Beyond, Ui.Size.Height)
                .At(Place.TopLeft),
            land.Air(),
            // Signs of the way pass under the name of the place.
            new Drawing((pen, box) => pen.Shade(box, Tint.Night.WithAlpha(235), Tint.Night.WithAlpha(0)))
                .Size(height: 300)
                .At(Place.Top),
            new Column(Frame.Edge)
            {
                new Row
                {
                    new RoundButton("back").Named("back").Click(Close).Sounds(SoundType.Back),
                    new Label(LocalizeUtils.GetNameMap(map), Style.Title).Grow(),
                    new Button("map/world_map", icon: "globe", small: true).Click(() => WorldMapModal.Open()),
                },
                new Tabs((int)difficult - 1, index => Switch((DifficultType)(index + 1)).Forget())
                {
                    { "map/difficult_normal", "campaign" },
                    {
                        "map/difficult_hard",
                        "hard-map",
                        null,
                        false,
                        !FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign),
                        () => FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign, isShowPopup: true)
                    },
                },
                new Row(Frame.Well, gap: 8)
                {
                    new Icon("star", 52),
                    new Label($"{stars}", Style.Value),
                    new Label($"/ {all}"),
                    Items.Chests(chests, Refresh).Grow(),
                },
                new Column(Frame.Paper) { LocalizeUtils.GetDescMap(map) },
                new Space(),
                new Row
                {
                    map > 1
                        ? new Button(LocalizeUtils.GetNameMap(map - 1), icon: "back", small: true).Click(() => Go(map - 1))
                        : null,
                    new Space(),
                    map < CampaignProgress.Maps
                        ? new Button(LocalizeUtils.GetNameMap(map + 1), icon: "next", small: true)
                            .Named("next map")
                            .Locked(!CampaignProgress.IsOpen(map + 1, difficult))
                            .Refused(() => PopupUtils.ShowToastMessage(CampaignProgress.WhatOpens(map + 1, difficult)))
                            .Click(() => Go(map + 1))
                        : null,
                },
            }
                .Size(width: Ui.Wide, height: Ui.Size.Height)
                .At(Place.Top, -Beyond),
        };

        (float, float, Widget) Stand(StageInfoConfigItem stage, int index)
        {
            var sign = land[CampaignProgress.SignOf(map, index)];
            return (sign.X, sign.Y, Stop(stage, index, open, isLast: index == stages.Length - 1, sign.X));
        }
    }

    /// <summary>
    /// Asks for the very values the fields already hold, which is why Show also tests land for null
    /// before it returns early.
    /// </summary>
    public override Task Initialize() => Show(map, difficult);

    /// <summary>Turns to a place when its picture is there. Whoever taps on meanwhile sees only the last one.</summary>
    private async Task<bool> Show(int to, DifficultType how)
    {
        // Set before anything is awaited, so a later call overrules an earlier one. Tap map 3,
        // then map 4 while 3 still loads: 3 finds that wanted has moved on, ends its own lifetime
        // and returns false.
        wanted = (to, how);
        // Coming back to the place on screen needs no loading. Since wanted is already set, a load
        // still under way for another place will discard itself.
        if (land != null && wanted == (map, difficult))
            return true;
        Lifetime fresh = new();
        Lifetime.Add(fresh);
        var next = await CampaignProgress.WayThrough(to, how, fresh);
        var ready = next.Prepare(2 * Beyond);
        if (!ready.IsCompleted)
            await Task.WhenAny(ready, Wait.RealSeconds(MostWait));
        // Both conditions can change during the awaits above: the view may have closed or another
        // place may have been chosen. Either way the fields stay untouched.
        if (Lifetime.IsOver || wanted != (to, how))
        {
            fresh.End();
            return false;
        }
        // The old landscape lives until this point, so the view has something to draw while the
        // new one loads. The four fields change together with no await between them, because Build
        // combines them.
        painted.End();
        (map, difficult, land, painted) = (to, how, next, fresh);
        return true;
    }

    protected override void Pushed()
    {
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.ChangeMapWorldSelected,
            () => Go(Record.MapId, Record.Difficult).Forget(),
            Lifetime
        );
        // Watches for a finished sweep until this view's lifetime ends. If one is already under
        // way, its window is also shown once while this modal is on top, without waiting for the
        // time to run out.
        SweepCampaignModal.Follow(this, showsRunning: Record.NumbSweep > 0).Forget();
    }

    /// <summary>
    /// Jumps to the furthest map of the other difficulty instead of keeping the map number, which
    /// may not be open there.
    /// </summary>
    private Task Switch(DifficultType to) => Go(CampaignProgress.Furthest(to), to);

    private Task Go(int to) => Go(to, difficult);

    private async Task Go(int to, DifficultType how)
    {
        (Record.MapId, Record.Difficult) = (to, how);
        // A false result means that a newer request took over or the view has ended, so there is
        // nothing to redraw.
        if (await Show(to, how))
            Refresh();
    }

    /// <summary>Whoever leads the team stands beside the next stop, on dry land, and looks at it.</summary>
    private IEnumerable<(float, float, Widget)> Leader(SkiaSharp.SKPoint stop)
    {
        int who = Player.FormationUserData.GetFormationData(FormationType.Campaign).GetLeaderId();
        // Right of the stop by default, left once the stop lies beyond 700. For a stop at 800 he
        // stands at 615, and the ground is tested at 565, at the stop's height and 80 above. He
        // changes sides only if the other one is dry; with water on both he stays.
        int side = stop.X > 700 ? -1 : 1;
        // All of him, not only his feet.
        bool IsWet(int way) => new[] { 0, 80 }.Any(up => land.IsWater(new(stop.X + way * (Beside + 50), stop.Y - up)));
        if (IsWet(side) && !IsWet(-side))
            side = -side;
        // Without a leader in the campaign team nothing is drawn. The negative side in the scale
        // mirrors the figure, so that he faces the stop from either side.
        if (who > 0)
            yield return (
                stop.X + side * Beside,
                stop.Y - 95,
                new Figure(HeroCards.LookOf(who)) { Scale = new(-side, 1) }.Size(200, 190)
            );
    }

    private Widget Stop(StageInfoConfigItem stage, int index, int open, bool isLast, float x)
    {
        string number = CampaignProgress.Say(stage),
            leader = $"{CampaignProgress.LeaderOf(stage)}",
            element = difficult == DifficultType.Hard ? "fire" : "water";
        float size = isLast ? 200 : 132;
        // The message names the stage before this one, so index must be at least 1. That holds as
        // long as the first stage is open.
        if (index > open)
            return new Column(gap: -14, centred: true)
            {
                new Face(leader, size * 0.85f, "dark").Disabled(),
                new Row(Frame.Plate) { new Icon("locked", 30), new Label(number, Style.Count) }.At(Place.Centre),
            }.Click(() =>
                PopupUtils.ShowToastMessage(
                    LocalizeUtils.GetFormattedText(
                        "toast_message/unlock_when_clear_stage_x",
                        CampaignProgress.Say(CampaignProgress.Stages(map, difficult)[index - 1], difficult)
                    )
                )
            );
        int stars = Record.GetNumberStarClear(map, stage.StageId, difficult);
        void Open() => StageInfoModal.Open(map, stage.StageId, difficult).Forget();
        if (!Record.StageClear(map, stage.StageId, difficult))
        {
            // Near the edge a long name makes room for itself.
            Row name = new(Frame.Plate) { new Label($"{number} {CampaignProgress.NameOf(stage)}", Style.Count) };
            // Half the plate plus a margin of 8. The plate's centre is clamped to keep it on the
            // page, and only the difference is used as a shift: with x at 100 and half at 180 the
            // name moves 80 to the right, while the face stays on the way.
            float half = name.Measure(Ui.Wide).Width / 2 + 8;
            return new Column(gap: -8, centred: true)
            {
                new Face(leader, size + 40, element).Glow(),
                new Stack { name.At(Place.Centre, Math.Clamp(x, half, Ui.Wide - half) - x) },
                new Button("button/btn_fight", ButtonKind.Act, small: true).Click(Open),
            }
                .Named($"stage {number}")
                .Click(Open);
        }
        return new Column(gap: -14, centred: true)
        {
            new Stack
            {
                new Face(leader, size, element),
                stars == CampaignProgress.StarsPerStage && Record.StageClearPerfect(map, stage.StageId, difficult)
                    ? new Icon("laurel", 60).At(Place.TopRight, 14, -8)
                    : null,
            }.Size(size, size),
            new Row(Frame.Plate) { new Label(number, Style.Count) }.At(Place.Centre),
            new Stars(stars, of: CampaignProgress.StarsPerStage),
        }
            .Named($"stage {number}")
            .Click(Open);
    }
}
