/*
 * Offers the check-in screen in town, lasting while the CheckIn notification can be shown and with
 * a time of 0 otherwise.
 */
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Quests;

/// <summary>Today's gift is shown to whoever comes to town.</summary>
public sealed class CheckinOffer : ITownOffers
{
    public IEnumerable<TownOffer> Offers =>
        [
            new("CheckIn", "town/name_btn_check_in", ScreenIds.daily_checkin_modal, () =>
                UINotify.CanShowNotify([NotifyType.CheckIn]) ? TownOffer.Lasting : 0
            )
            {
                Greets = Greeting.Gifts,
                IsOnBoard = false,
            },
        ];
}
