/*
 * Shows the academy as a building window with one page, whose content AcademyPage makes from the
 * mastery levels held at that moment.
 */
using Emberhold.Shared;

namespace Emberhold.Town.Training;

[View(ScreenIds.academy_modal)]
public sealed class AcademyModal() : BuildingModal(TypeBuilding.Academy)
{
    /// <summary>
    /// Kept in a field because Pages makes its page entries anew on each read, while the chosen
    /// class must outlast them.
    /// </summary>
    private readonly AcademyPage masteries = new();

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_academy_mastery",
                "open-book",
                () => masteries.Of(Refresh),
                FeatureType.AcademyMastery,
                IsTall: true,
                Money: [MoneyType.Gold, MoneyType.Wood],
                Info: "building/academy_info_mastery"
            )
            {
                Waits = [NotifyType.AcademyMastery],
            },
        ];
}
