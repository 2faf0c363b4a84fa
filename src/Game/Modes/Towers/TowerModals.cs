/*
 * Shows the towers to choose from, and the window that collects the main tower's idle reward. The
 * first view makes a poster for each tower, works out whether a side tower is still locked, and
 * leads through Enter to TowerModeModal. The second previews TowerIdle.Now and pays through
 * TowerIdle.Claim, which calculates afresh, so the sum paid can differ from the one shown if
 * another period ended in between.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

/// <summary>The three towers, and what lies on top of each.</summary>
[View(ScreenIds.tower_main_modal)]
public sealed class TowerMainModal : View
{
    public override Widget Build() =>
        new Page("popup/title_tower_main") { new Scroll(gap: 26) { Tower.All.Select(Poster) } }.Corner(
            ShadowRealm.Rules("popup/tower_desc")
        );

    private static Widget Poster(Tower tower)
    {
        int needed = Tower.Rules.TowerConfigItems[0].ConditionUnlockSubTower;
        // Null means unlocked. Side towers wait for the main tower's CurrentStage: if 20 is
        // needed, 19 still gives the text and 20 gives null. The poster, the choice between floor
        // count and countdown, and the click all go by this value.
        string? missing =
            tower.Mode == TowerModeType.MainTower || Player.TowerUserData.CurrentStage >= needed
                ? null
                : LocalizeUtils.GetFormattedText("common/tower_lock_condition", needed);
        return new Poster(
            ShadowRealm.Poster(
                tower.House,
                480,
                missing,
                new Figure(tower.Unit, scale: -0.95f).Size(230, 260).At(Place.BottomRight, -14, -14)
            ),
            480
        )
        {
            new Label(tower.Name, Style.Value),
            new Label(tower.Text, Style.Text, Tint.White).Size(320),
            new Space(),
            new Row(gap: 10) { tower.Stages[^1].Rewards.Take(5).Select(reward => Items.Cell(reward, 96)) },
            // Before it is unlocked, no day opens it.
            tower.IsToday
            || missing != null
                ? new Label(
                    $"{LocalizeUtils.GetFormattedText("common/title_floor", tower.Reached)} / {tower.Stages.Length}",
                    Style.Count,
                    Tint.Gold
                )
                : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain()),
        }
            .Named($"{tower.Mode}")
            .Notify(tower.Mode == TowerModeType.MainTower ? [NotifyType.TowerIdle] : [])
            .Click(() => ShadowRealm.Enter(missing, () => Enter(tower)));
    }

    private static void Enter(Tower tower)
    {
        // The day is checked before the connection, so a tower that is closed today says so even
        // when offline.
        if (!tower.IsToday)
            PopupUtils.ShowToastMessage("toast_message/tower_not_play_day");
        else if (Connection.IsConnect())
            TowerModeModal.Open(tower.Mode).Forget();
    }
}

[View(ScreenIds.tower_idle_reward_modal)]
public sealed class TowerIdleRewardModal : View
{
    private Widget? loot;

    /// <summary>
    /// LevelIdle counts from 1; at 0 the index is -1, which finds no row and leaves the list of
    /// rates empty.
    /// </summary>
    public override Widget Build() =>
        new Window("popup/title_tower_idle_reward")
        {
            new Row(Frame.Well, centred: true)
            {
                (Tower.Rules.TowerIdleConfigs.ElementAtOrDefault(Player.TowerUserData.LevelIdle - 1)?.Rewards ?? []).Select(
                    rate => new Row(gap: 8)
                    {
                        new Icon(PathUtils.GetIcon(rate), 48),
                        new Label(
                            $"+{Texts.Number(rate.ResourceNumber)}/{LocalizeUtils.GetText("common/format_hour")}",
                            Style.Count
                        ),
                    }
                ),
            },
            Items.Cells(TowerIdle.Now().Rewards, 150).As(out loot),
            AdsManager.Claim(
                AdsPlacementType.ClaimIdleTower,
                TowerIdle.Now().Rewards,
                Tower.Rules.TowerConfigItems[0].RatioBonus,
                Claim
            ),
            new Button("button/collect", ButtonKind.Act).Size(460).Click(() => Claim(100)),
        };

    private void Claim(float percent)
    {
        // Both the advert and the plain button lead here, so a call that comes after the window
        // has closed must not claim or close again.
        if (!IsOpen)
            return;
        // The claim is paid first, as an argument, and the window closes last because loot is one
        // of its widgets.
        PopupUtils.ShowTaken(TowerIdle.Claim(percent), loot!);
        Close();
    }
}
