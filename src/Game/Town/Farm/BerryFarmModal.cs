/*
 * Joins the beds and the seed shop as two pages of one window, and hands BedsPage the way to the
 * shop as a callback.
 */
using Emberhold.Shared;

namespace Emberhold.Town.Farm;

[View(ScreenIds.berry_farm_modal)]
public sealed class BerryFarmModal : BuildingModal
{
    private const string Seeds = "button/tab_seeds";

    /// <summary>
    /// Kept for the life of the window, and the chosen seed with it.
    /// </summary>
    private readonly BedsPage beds;

    public BerryFarmModal()
        : base(TypeBuilding.BerryFarm) => beds = new(this, () => TurnTo(Seeds));

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new("building/feature_name_74", "sprout", beds.Build, FeatureType.BerrySpot, IsTall: true)
            {
                Waits = [NotifyType.BerryFarmSlot],
            },
            new(Seeds, "strawberry-seeds", SeedShop.Of, FeatureType.BerryShop, IsTall: true),
        ];
}
