/*
 * Puts the voyages into the airship's building window as a single tab and redraws them when a ship
 * lands or a new day begins.
 */
using Emberhold.Shared;

namespace Emberhold.Town.Airship;

[View(ScreenIds.airship_modal)]
public sealed class AirshipModal() : BuildingModal(TypeBuilding.Airship)
{
    /// <summary>
    /// Kept for the window's whole life: Reveal moves the very rows that this page's last Build
    /// made, so a second page would have none to show.
    /// </summary>
    private AirshipQuestPage? quests;

    private AirshipQuestPage Quests => quests ??= new(this);

    protected override IEnumerable<BuildingPage> Pages =>
        [
            new(
                "button/tab_airship_voyages",
                "airship",
                () => Quests.Build(),
                FeatureType.AirshipExpedition,
                IsTall: true,
                Info: "building/expendition_info"
            )
            {
                Waits = [NotifyType.AirshipQuestComplete, NotifyType.AirshipHasQuest],
            },
        ];

    protected override string Song => "map";

    protected override void Pushed()
    {
        base.Pushed();
        this.RefreshOn<AirshipQuestCompleteMessage>();
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.RefreshNewDay,
            () =>
            {
                // Without a built and unlocked airship there was no offer to renew, so neither
                // toast nor redraw.
                if (!AirshipQuests.IsOpen)
                    return;
                PopupUtils.ShowToastDone("toast_message/airship_auto_reset");
                // The rebuild reads Offered, and that reading draws the new day's voyages.
                Quests.Reveal();
            },
            Lifetime
        );
    }
}
