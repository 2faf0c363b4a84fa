using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

/// <summary>One of the three towers: its floors, how far the player has climbed, and who goes there.</summary>
internal sealed record Tower(
    TowerModeType Mode,
    string Name,
    string Text,
    string House,
    string Unit,
    FormationType Team,
    Func<TowerUserData, int> Climbed,
    Func<TowerStageConfigData, TowerStageInfo[]> Floors
)
{
    public static readonly Tower[] All =
    [
        new(
            TowerModeType.MainTower,
            "building/feature_name_31",
            "popup/tower_darkness_warn",
            "long-candle",
            "3031",
            FormationType.Tower,
            player => player.CurrentStage,
            table => table.TowerStageInfos
        ),
        new(
            TowerModeType.Agony,
            "building/tower_agony_title",
            "popup/tower_agony_warn",
            "quill",
            "3008",
            FormationType.Agony,
            player => player.CurrentStageArcane,
            table => table.TowerArcaneStageInfos
        ),
        new(
            TowerModeType.Misery,
            "building/tower_misery_title",
            "popup/tower_misery_warn",
            "doorstop",
            "2006",
            FormationType.Misery,
            player => player.CurrentStageBulwark,
            table => table.TowerBulwarkStageInfos
        ),
    ];

    public static TowerConfigData Rules => Tables.GetData<TowerConfigData>();

    public int Reached => Climbed(Player.TowerUserData);
    public TowerStageInfo[] Stages => Floors(Tables.GetData<TowerStageConfigData>());
    public bool IsToday => Mode == TowerModeType.MainTower || Rules.CheckDayUnlockSubTower(Mode, (int)TimeManager.DayOfWeek);
}

/// <summary>The three towers, and what lies on top of each.</summary>
[View(ScreenIds.tower_main_modal)]
public sealed class TowerMainModal : View
{
    public override Widget Build() =>
        new Page("popup/title_tower_main") { new Scroll(gap: 26) { Tower.All.Select(Poster) } }.Corner(
            ShadowRealm.Rules("popup/tower_desc")
        );

    protected override void Pushed() => this.RefreshOn(EventDispatcherIDs.RefreshNewDay);

    protected override void ShownAgain() => Refresh();

    private static Widget Poster(Tower tower)
    {
        int needed = Tower.Rules.TowerConfigItems[0].ConditionUnlockSubTower;
        string? missing =
            tower.Mode == TowerModeType.MainTower || Player.TowerUserData.CurrentStage >= needed
                ? null
                : LocalizeUtils.GetFormattedText("common/tower_lock_condition", needed);
        return new Poster(
            ShadowRealm.Place(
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
            tower.IsToday
                ? new Label(
                    $"{LocalizeUtils.GetFormattedText("common/title_floor", tower.Reached)} / {tower.Stages.Length}",
                    Style.Count,
                    Tint.Gold
                )
                : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain()),
        }
            .Named($"{tower.Mode}")
            .Click(() => ShadowRealm.Enter(missing, () => Enter(tower)));
    }

    private static void Enter(Tower tower)
    {
        if (!tower.IsToday)
            PopupUtils.ShowToastMessage("toast_message/tower_not_play_day");
        else if (Connection.IsConnect())
            TowerModeModal.Open(tower.Mode).Forget();
    }
}

/// <summary>What the main tower has gathered. Only whole periods are paid, the rest keeps counting.</summary>
public static class TowerIdle
{
    private const string Source = "idle_tower_reward";

    /// <summary>What can be taken now, and the seconds that it uses up.</summary>
    public static (List<ResourceDataExtra> Rewards, long Used) Now()
    {
        var (rules, player) = (Tower.Rules.TowerConfigItems[0], Player.TowerUserData);
        long seconds = Math.Min(player.GetTotalTimeIdle(), rules.MaxTimeClaim);
        if (seconds < rules.MinTimeClaim)
            return ([], 0);
        long banked = player.CacheTimeIdle.Values.Sum(),
            periods = Math.Max(0, (seconds - banked) / rules.MinTimeClaim);
        List<ResourceDataExtra> rewards =
        [
            .. player.CacheTimeIdle.SelectMany(part => Earned(part.Key, part.Value / rules.MinTimeClaim)),
            .. Earned(player.LevelIdle, periods),
        ];
        return (RewardUtils.CompactGift(rewards), banked + periods * rules.MinTimeClaim);
    }

    public static void Claim(float percent = 100)
    {
        var (rewards, used) = Now();
        if (rewards.Count == 0)
            return;
        rewards = [.. rewards.Select(reward => reward with { ResourceNumber = (int)(reward.ResourceNumber * percent / 100) })];
        long idle = Player.TowerUserData.GetTotalTimeIdle();
        var given = RewardUtils.AddRewards(rewards, Source);
        Player.TowerUserData.CacheTimeIdle = [];
        Player.TowerUserData.TimeStartIdle =
            TimeManager.NowInSeconds - (idle < Tower.Rules.TowerConfigItems[0].MaxTimeClaim ? idle - used : 0);
        PopupUtils.ShowPopupReward(given);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.CollectIdleTower);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private static IEnumerable<ResourceDataExtra> Earned(int level, long periods) =>
        from reward in Tower.Rules.TowerIdleConfigs.ElementAtOrDefault(level - 1)?.Rewards ?? []
        let amount = (int)MathF.Round(reward.ResourceNumber * periods)
        where amount > 0
        select ResourceDataExtra.From(reward) with
        {
            ResourceNumber = amount,
        };
}

[View(ScreenIds.tower_idle_reward_modal)]
public sealed class TowerIdleRewardModal : View
{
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
            Items.Cells(TowerIdle.Now().Rewards, 150, inRow: 5),
            TowerIdle.Now().Rewards.Count == 0
                ? null
                : AdsManager.Claim(AdsPlacementType.ClaimIdleTower, Tower.Rules.TowerConfigItems[0].RatioBonus - 100, () =>
                    Claim(Tower.Rules.TowerConfigItems[0].RatioBonus)
                ),
            new Button("button/btn_claim", ButtonKind.Act).Size(460).Click(() => Claim(100)),
        };

    private void Claim(float percent)
    {
        if (!IsOpen)
            return;
        Close();
        TowerIdle.Claim(percent);
    }
}
