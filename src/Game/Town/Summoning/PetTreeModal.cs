using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Town.Summoning;

[View(ScreenIds.pet_tree_modal)]
public sealed class PetTreeModal() : BuildingModal(TypeBuilding.PetTree)
{
    private UnitBook? pets;
    private SummonPage[]? calls;

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_pets",
                "paw",
                () => (pets ??= new(TabHeroFormation.Pet, Refresh)).Build(),
                FeatureType.PetFeature,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.PetFood]
            )
            {
                Waits = [NotifyType.PetLevelUpAll],
            },
            .. (calls ??= SummonPage.At(TypeBuilding.PetTree, Refresh)).Select(call => call.In()),
        ];
}
