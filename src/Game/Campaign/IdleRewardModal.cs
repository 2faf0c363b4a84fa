using Emberhold.Shop;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>What the chest holds after some time away.</summary>
[View(ScreenIds.idle_reward_modal)]
public sealed class IdleRewardModal : View
{
    private readonly List<ResourceDataExtra> steady = IdleRewards.Now(steady: true),
        others = IdleRewards.Now(steady: false);

    private Widget? loot;

    public override Widget Build() =>
        new Window("popup/title_idle_reward")
        {
            new Speech(
                "keeper-tavern",
                IdleRewards.Seconds >= IdleRewards.Rules.MaxTimeClaim
                    ? "map/idle_full"
                    : LocalizeUtils.GetFormattedText("map/idle_since", Texts.Time(IdleRewards.Seconds))
            ),
            Items.Cells([.. steady, .. others], 150, inRow: 5).As(out loot),
            IdleRewards.Seconds < IdleRewards.Rules.TimeEnableBonusAds
                ? null
                : AdsManager.Claim(AdsPlacementType.ClaimIdle, IdleRewards.Rules.RatioBonus - 100, () =>
                    Claim(IdleRewards.Rules.RatioBonus)
                ),
            new Button("button/collect", ButtonKind.Act).Named("collect").Size(460).Click(() => Claim(100)),
        };

    /// <param name="percent">Of the steady income. What was drawn stays as it is.</param>
    private void Claim(float percent)
    {
        List<ResourceDataExtra> rewards =
        [
            .. steady.Select(reward => reward with { ResourceNumber = (int)(reward.ResourceNumber * percent / 100) }),
            .. others,
        ];
        if (rewards.Count == 0 || !IsOpen)
            return;
        IdleRewards.Restart();
        var given = RewardUtils.AddRewards(rewards, "idle_reward");
        PopupUtils.ShowTaken(given, loot!);
        Close();
        this.PostEvent(EventDispatcherIDs.CollectIdle);
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
