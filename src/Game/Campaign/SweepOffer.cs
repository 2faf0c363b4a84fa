using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Campaign;

/// <summary>While a sweep runs, a note in town tells for how long.</summary>
public sealed class SweepOffer : ITownOffers
{
    public IEnumerable<TownOffer> Offers =>
        [
            new("Sweep", "map/title_sweeping", ScreenIds.sweep_modal_campaign, () =>
                Player.CampaignUserData is { NumbSweep: > 0 } record ? record.GetSweepTimeRemain() : 0
            )
            {
                Window = () => SweepCampaignModal.Open(),
            },
        ];
}
