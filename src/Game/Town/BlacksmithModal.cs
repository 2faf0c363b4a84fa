/*
 * Shows the player's gear in the blacksmith's window, five to a row, and opens an item's details
 * on a tap. Without any gear, the keeper points to the place where equipment is summoned.
 */
using Emberhold.Gear;
using Emberhold.Shared;
using Emberhold.Town.Summoning;

namespace Emberhold.Town;

[View(ScreenIds.blacksmith_modal)]
public sealed class BlacksmithModal() : BuildingModal(TypeBuilding.Blacksmith)
{
    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_gear",
                "sword",
                Gear,
                FeatureType.EquipmentEnhance,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.GearStone]
            ),
        ];

    /// <summary>What heroes wear comes first: that is what a better hammer is for.</summary>
    private static Widget Gear()
    {
        var gear = GearLooks.All();
        // An empty list would leave a blank page, so this case gets words and a way to find gear.
        if (gear.Count == 0)
        {
            const string keeper = "keeper-blacksmith",
                words = "building/no_gear";
            var find = new Button("button/find_more")
                .Named("find")
                .Click(() => DirectionGoTo.GoTo(new SummonCall(SummonType.Equipment).Place));
            // In a wide window she stands beside it already.
            return Ui.IsBroad
                ? new Column(gap: 44, centred: true) { new Speech(keeper, words), find }.Grow()
                : new Nothing(keeper, words, find);
        }
        // Worked out once for the whole list, so that each cell has merely to look up its ID.
        var better = Wardrobe.BetterForTeam();
        // An item that would improve the team gets the mark, and any other goes through WithOwner.
        // The order is that of GearLooks.All.
        return ListView.Cells(
            gear,
            5,
            item =>
                (
                    better.Contains(item.ID) ? GearLooks.Marked(GearLooks.Cell(item, 160), 160) : GearLooks.WithOwner(item, 160)
                ).Click(() => GearDetailModal.Open(heroId: 0, item)),
            18
        );
    }
}
