/*
 * Shows the idle rewards gathered so far and pays them out. Build draws the amounts from
 * IdleRewards and notes the minute, Tick rebuilds the window once a later minute is reached, and
 * both buttons end in Claim.
 */
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>What the chest holds after some time away.</summary>
[View(ScreenIds.idle_reward_modal)]
public sealed class IdleRewardModal : View
{
    private Widget? loot;
    /// <summary>
    /// The minute that the window shows, so that Tick rebuilds only when the count has risen and
    /// not at each call.
    /// </summary>
    private long told;

    public override Widget Build()
    {
        told = IdleRewards.Minutes;
        return new Window("popup/title_idle_reward")
        {
            new Speech(
                "keeper-tavern",
                IdleRewards.Seconds >= IdleRewards.Rules.MaxTimeClaim
                    ? "map/idle_full"
                    : LocalizeUtils.GetFormattedText("map/idle_since", Texts.Time(IdleRewards.Seconds))
            ),
            Items.Cells([.. IdleRewards.Now(steady: true), .. IdleRewards.Now(steady: false)], 150).As(out loot),
            IdleRewards.Seconds < IdleRewards.Rules.TimeEnableBonusAds
                ? null
                : AdsManager.Claim(
                    AdsPlacementType.ClaimIdle,
                    IdleRewards.Now(steady: true),
                    IdleRewards.Rules.RatioBonus,
                    Claim
                ),
            new Button("button/collect", ButtonKind.Act).Named("collect").Size(460).Click(() => Claim(100)),
        };
    }

    /// <summary>It goes on filling. What was just taken stays in sight while the window goes.</summary>
    protected override void Tick()
    {
        if (IdleRewards.Minutes > told)
            Refresh();
    }

    private void Claim(float percent)
    {
        // A late call, such as one from an advert that ends after closing, must not claim again.
        if (!IsOpen)
            return;
        // Null and an empty list both count as nothing to take; the window then stays open.
        if (IdleRewards.Claim(percent) is not { Count: > 0 } given)
        {
            PopupUtils.ShowToastMessage("toast_message/no_reward_claim_notice");
            return;
        }
        PopupUtils.ShowTaken(given, loot!);
        Close();
    }
}
