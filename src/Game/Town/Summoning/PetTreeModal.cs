/*
 * Shows the pet tree as one page with the player's pets, followed by a page for each summon made
 * at this building.
 */
using Emberhold.Heroes;
using Emberhold.Shared;
using Emberhold.Teams;

namespace Emberhold.Town.Summoning;

[View(ScreenIds.pet_tree_modal)]
public sealed class PetTreeModal() : BuildingModal(TypeBuilding.PetTree)
{
    private UnitBook? pets;
    private SummonPage[]? calls;

    /// <summary>
    /// Pages is computed at each read, so the book is kept here to stay the same one; Refresh can't
    /// be used in a field initializer.
    /// </summary>
    private UnitBook Pets => pets ??= new(TabHeroFormation.Pet, Refresh);

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_pets",
                "paw",
                () => Pets.Build(),
                FeatureType.PetFeature,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.PetFood]
            )
            {
                Waits = Pets.Waits,
            },
            .. (calls ??= SummonPage.At(TypeBuilding.PetTree, Refresh)).Select(call => call.In()),
        ];
}
