/*
 * Lays out the eight beds above the seed choice and turns a tap on a bed into planting, picking or
 * a hint at what is missing. Build asks BerryBeds for the state anew, so the page keeps no copy of
 * it; what lasts from one build to the next is the seed chosen in seeds. A tap that changes a bed
 * therefore ends in window.Refresh, or the old picture would stay.
 */
using Emberhold.Config;
using Emberhold.Shared;
using SkiaSharp;

namespace Emberhold.Town.Farm;

/// <summary>All beds of the farm: a tap plants the chosen seed, or picks what is ripe.</summary>
/// <param name="window">Shows the page, and shows it anew when something changed.</param>
/// <param name="toShop">Leads to where seeds are sold.</param>
public sealed class BedsPage(View window, Action toShop)
{
    private const int InRow = 4;

    /// <summary>A wide window is low, and seeds lie below.</summary>
    private static float Tall => Ui.IsBroad ? 96 : 130;

    /// <summary>
    /// Made once with the page, not in Build, so that the choice outlasts a refresh.
    /// </summary>
    private readonly SeedChoice seeds = new(window);

    /// <summary>
    /// Chosen moves on to another held seed when its own runs out, so this is false only when no
    /// seed of any kind is left.
    /// </summary>
    private bool HasSeeds => BerryBeds.HeldOf(seeds.Chosen) > 0;

    public Widget Build() =>
        new Column(gap: 24)
        {
            new Grid(InRow, gap: 16) { Enumerable.Range(0, BerryBeds.Count).Select(Bed) },
            new Scroll(gap: 20)
            {
                seeds.Build(),
                HasSeeds
                    ? null
                    : new Button("button/tab_seeds", icon: "bag").Named("shop").Size(460).At(Place.Centre).Click(toShop),
            }.Grow(),
        }.Grow();

    private Widget Bed(int bed)
    {
        // StateOf gives Growing only for a bed with a record, so plant is not null in that arm.
        // The time is read again there and may have run out in between, hence the countdown of at
        // least 1.
        var state = BerryBeds.StateOf(bed);
        var plant = BerryBeds.PlantIn(bed);
        var place = new Column(Frame.Well, gap: 6, centred: true)
        {
            new Drawing((pen, box) => Draw(pen, box, state, plant)).Size(height: Tall),
            state switch
            {
                BedState.Growing => new Countdown(Math.Max(1, plant!.RemainTime), ended: window.Refresh),
                BedState.Ripe => new Label("button/gather", Style.Count, Tint.Good),
                BedState.Empty => new Label("button/plant", Style.Count),
                _ => new Label(LocalizeUtils.GetFormattedText("common/level_short", LevelFor(bed)), Style.Count, Tint.Quiet),
            },
        }.Named($"bed {bed}");
        // A growing bed falls to the last arm and takes no tap.
        return state switch
        {
            BedState.Empty => place
                .Glow(HasSeeds)
                .Click(() =>
                {
                    // Asked again at the tap, not taken from the build. Plant gives null on
                    // success, so an empty refusal also goes to Explain and skips the refresh.
                    if (!HasSeeds)
                        toShop();
                    else if (BerryBeds.Plant(bed, seeds.Chosen) is { } why)
                        PopupUtils.Explain(why);
                    else
                        window.Refresh();
                }),
            BedState.Ripe => place
                .Badge(true)
                .Click(() =>
                {
                    Pick(bed);
                    window.Refresh();
                }),
            BedState.Closed => place.Click(() =>
                PopupUtils.ShowToastMessage(
                    LocalizeUtils.GetFormattedText(
                        "toast_message/not_enough_condition",
                        LocalizeUtils.GetFormattedText(
                            "building/need_building_level",
                            LocalizeUtils.GetNameBuilding(TypeBuilding.BerryFarm),
                            LevelFor(bed)
                        )
                    )
                )
            ),
            _ => place,
        };
    }

    /// <summary>Takes what is ripe and shows it.</summary>
    public static void Pick(int bed)
    {
        // A null list means that nothing was taken from the bed.
        if (BerryBeds.Pick(bed, out var why) is { } berries)
            PopupUtils.ShowPopupReward(berries);
        else
            PopupUtils.Explain(why);
    }

    private static void Draw(Pen pen, SKRect box, BedState state, SpotBerryUserData? plant)
    {
        // Soil fills the lower half and comes first, so that the plant is drawn over it.
        pen.Whole(BerryYard.SoilOf(state), new(box.Left, box.MidY, box.Right, box.Bottom));
        if (plant == null)
            return;
        // The foot stays at 20% of the height while the bush grows. At size 1 it is 84% of the box
        // wide and reaches up to 95%; at size 0.45 it reaches about 54%.
        var (part, size) = BerryYard.LookOf(plant);
        float half = box.Width * 0.42f * size;
        pen.Whole(
            part,
            new(box.MidX - half, box.Bottom - box.Height * (0.2f + 0.75f * size), box.MidX + half, box.Bottom - box.Height * 0.2f)
        );
    }

    /// <summary>A larger farm opens more beds: how large it has to be for this one.</summary>
    private static int LevelFor(int bed) =>
        BuildingManager
            .RowsOf(TypeBuilding.BerryFarm)
            ?.BuildingUpgradeDatas.FirstOrDefault(row =>
                row.FeatureUnlocks.Any(feature => feature.FeatureType == FeatureType.BerrySpot && feature.ValueNew > bed)
            )
            ?.LevelBuilding
        ?? 0;
}
