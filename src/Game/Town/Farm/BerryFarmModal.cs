using Emberhold.Ui;

namespace Emberhold.Town.Farm;

[View(ScreenIds.berry_farm_modal)]
public sealed class BerryFarmModal : BuildingModal
{
    private readonly BedsPage beds;

    public BerryFarmModal()
        : base(TypeBuilding.BerryFarm) => beds = new(this);

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new("building/feature_name_74", "sprout", beds.Build, FeatureType.BerrySpot, IsTall: true)
            {
                Waits = [NotifyType.BerryFarmSlot],
            },
            new("button/tab_seeds", "strawberry-seeds", SeedShop.Of, FeatureType.BerryShop, IsTall: true),
        ];
}
