using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Town.Summoning;

[View(ScreenIds.pet_tree_modal)]
public sealed class PetTreeModal() : BuildingModal(TypeBuilding.PetTree)
{
    private UnitBook? pets;
    private SummonPage? call;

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
            (call ??= new(SummonType.Pet, Refresh)).In("button/tab_summon", "pet-ticket", FeatureType.GachaPet) with
            {
                Waits = [NotifyType.GachaFreePet, NotifyType.GachaPetReward],
            },
        ];
}
