using Emberhold.Backend;
using Emberhold.Bag;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>An ad that was seen to its end.</summary>
/// <param name="Revenue">What it earned, in dollars.</param>
public sealed record Impression(
    string Platform = "",
    string Source = "",
    string Unit = "",
    string Format = "",
    double Revenue = 0
);

/// <summary>Who shows ads for a reward.</summary>
public interface IAds
{
    /// <summary>Null when the player didn't see it to its end.</summary>
    Task<Impression?> Show();
}

/// <summary>A short word from the townsfolk in the place of an ad.</summary>
public sealed class TownAds : IAds
{
    public async Task<Impression?> Show()
    {
        AdsModal? ads = null;
        await Navigator.Main.OpenAsync(() => ads = new AdsModal());
        if (ads == null)
            return null;
        await Wait.Until(() => ads.Lifetime.IsOver);
        return ads.WasSeen ? new() : null;
    }
}

/// <summary>Ads that bring something, so many a day for each place.</summary>
public static class AdsManager
{
    public static IAds Service { get; set; } = new TownAds();

    /// <summary>
    /// Claims more for an ad, and shows of what; nothing where today's are used up
    /// or none would grow. Whoever claims looks again whether it is still allowed.
    /// </summary>
    /// <param name="rewards">Those that an ad raises.</param>
    /// <param name="percent">What it makes of them. The claim is told it.</param>
    public static Button? Claim(
        AdsPlacementType place,
        IEnumerable<ResourceDataExtra> rewards,
        float percent,
        Action<float> claim
    )
    {
        var grown = rewards.Where(reward => reward.Percent(percent).ResourceNumber > reward.ResourceNumber).ToList();
        return grown.Count == 0 || !Player.AdsUserData.CanWatchAds(place)
            ? null
            : new Button("button/collect", icon: "speech-bubble")
            {
                new Row(gap: 8, centred: true)
                {
                    new Label(Texts.Show($"+{percent - 100:0}%"), Style.Count),
                    grown.Select(reward => new Icon(PathUtils.GetIcon(reward), 40)),
                },
            }
                .Named("ads")
                .Size(460)
                .Click(async () =>
                {
                    if (await ShowRewardAds(place))
                        claim(percent);
                });
    }

    /// <summary>Shows one and tells whether it was seen. Where today's are used up it says so.</summary>
    public static async Task<bool> ShowRewardAds(AdsPlacementType place)
    {
        var record = Player.AdsUserData;
        if (!record.CanWatchAds(place))
        {
            PopupUtils.ShowToastMessage("toast_message/max_ads_per_day");
            return false;
        }
        if (await Service.Show() is not { } seen)
        {
            PopupUtils.ShowToastMessage("toast_message/skipped_ads");
            return false;
        }
        record.CountAdsInDay(place);
        if (seen.Revenue > 0)
            GameAnalytics.SendAdsRevenue(seen, place);
        return true;
    }
}
