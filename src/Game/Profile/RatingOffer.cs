/*
 * Puts the rating popup among the town's offers, lasting while RatingModal.IsDue holds and with a
 * time of 0 otherwise.
 */
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Profile;

public sealed class RatingOffer : ITownOffers
{
    public IEnumerable<TownOffer> Offers =>
        [
            new("Rating", "popup/title_rating", ScreenIds.rating_modal, () => RatingModal.IsDue ? TownOffer.Lasting : 0)
            {
                Greets = Greeting.Rating,
                IsOnBoard = false,
            },
        ];
}
