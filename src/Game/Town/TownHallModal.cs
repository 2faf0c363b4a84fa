/*
 * Lists the two pages of the town hall window, medals and codex, both with hall medals as their
 * money.
 */
using Emberhold.Codex;
using Emberhold.Shared;

namespace Emberhold.Town;

[View(ScreenIds.town_hall_info_main_modal)]
public sealed class TownHallModal() : BuildingModal(TypeBuilding.TownHall)
{
    protected override bool GrowsFirst => true;

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new("button/tab_medals", "medal", () => HallPage.Of(Refresh), IsTall: true, Money: [MoneyType.HallMedal])
            {
                // Claim is handed over as a method, so listing the pages claims nothing.
                Waits = [NotifyType.HallMedal],
                Opened = HallPage.Claim,
            },
            new("town/name_btn_codex", "open-book", CodexModal.Volumes, IsTall: true, Money: [MoneyType.HallMedal]),
        ];
}
