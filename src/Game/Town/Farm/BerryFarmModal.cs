using Emberhold.Ui;

namespace Emberhold.Town.Farm;

[View(ScreenIds.berry_farm_modal)]
public sealed class BerryFarmModal() : BuildingModal(TypeBuilding.BerryFarm)
{
    protected override IEnumerable<BuildingPage> Pages =>
        [new("button/tab_seeds", "strawberry-seeds", SeedShop.Of, FeatureType.BerryShop, IsTall: true)];
}
