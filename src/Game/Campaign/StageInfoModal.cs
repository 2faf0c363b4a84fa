/*
 * Shows one stage before the fight: its star goals, rewards, the team's power against the
 * recommended power, and the ways to sweep or fight. Open puts the window on the main navigator,
 * and Build reads the player's stars and team afresh each time it runs. Fight checks the team and
 * the bread before it hands over to CampaignWays, while Sweep opens the sweep window for the same
 * stage. A sweep refused for missing stars leads to SaySweep, which names a stage that can be
 * swept, if there is one.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>Before a fight: what it pays, what it asks, and whether the team is up to it.</summary>
[View(ScreenIds.stage_info_modal)]
public sealed class StageInfoModal(int map, int stageId, DifficultType difficult) : View
{
    /// <summary>
    /// An unknown stage fails here, when the window is created, so the rest of the class can use
    /// stage without testing for null.
    /// </summary>
    private readonly StageInfoConfigItem stage = Tables.GetStageInfo(map, stageId, difficult)
        ?? throw new ArgumentException($"There is no stage {map}-{stageId}.");

    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.Campaign);

    public static Task Open(int map, int stageId, DifficultType difficult) =>
        Navigator.Main.OpenAsync(() => new StageInfoModal(map, stageId, difficult));

    public override Widget Build()
    {
        var rewards = Tables.GetRewardStageInfo(map, stageId, difficult);
        var goals = Tables.GetStageObjectiveInfo(map, stageId, difficult).Conditions;
        int[] reached = Player.CampaignUserData.GetStarClear(map, stageId, difficult);
        // Entries above 0 are earned stars: [1, 0, 1] gives 2. The first-clear rewards go by this
        // count and not by which goals were met, so here the first two are marked as done.
        int stars = reached.Count(star => star > 0);
        int power = TeamPower.Of(Formation);
        // Only colours the power figure. A weaker team may still fight.
        bool isStrong = power >= stage.RecCp;
        return new Window(CampaignProgress.TitleOf(stage, difficult))
        {
            new Label(CampaignProgress.NameOf(stage), Style.Value),
            new StarTasks(stage, goals, reached)
            {
                Player.CampaignUserData.StageClearPerfect(map, stageId, difficult)
                    ? new Row(gap: 14) { new Icon("laurel", 52), new Label("map/perfect_clear", colour: Tint.White) }
                    : null,
            },
            new Row(gap: 24)
            {
                Pays(
                        "map/text_star_rewards",
                        rewards.FirstClearRewards.Select(
                            (reward, i) => StarTasks.Gift(i + 1, Items.Cell(reward, 104).Done(i < stars), 104)
                        )
                    )
                    .Grow(),
                Pays("common/rewards_again", rewards.ReplayRewards.Select(reward => Items.Cell(reward, 104))),
            },
            new Column(Frame.Card, gap: 14)
            {
                new Row
                {
                    new Icon("power", 52),
                    new Label(power, Style.Value, isStrong ? Tint.Good : Tint.Bad),
                    new Label($"/ {TeamPower.Asked(stage.RecCp)}").Grow(),
                    TeamRow
                        .Door(FormationType.Campaign, small: true)
                        .Click(() =>
                            GameAnalytics.StageClick("arrange", MathUtils.CalculateStageId(stage.MapId, stage.StageId, difficult))
                        ),
                },
                TeamRow.Of(FormationType.Campaign),
            },
            new Row
            {
                new Button("button/sweep", icon: "skip")
                    .Locked(stars < CampaignProgress.StarsPerStage)
                    .Refused(SaySweep)
                    .Click(Sweep)
                    .Grow(),
                new Button("button/btn_fight", ButtonKind.Act, "attack", costs: Items.Price(MoneyType.Bread, stage.StaminaSpend))
                    .Named("fight")
                    .Click(Fight)
                    .Grow(1.6f),
            },
        };
    }

    /// <summary>Names the stage to go back to.</summary>
    private static void SaySweep() =>
        PopupUtils.ShowToastMessage(
            CampaignProgress.Swept is { } best
                ? LocalizeUtils.GetFormattedText("toast_message/sweep_furthest", CampaignProgress.Say(best))
                : "toast_message/sweep_require_notice"
        );

    /// <summary>
    /// The button stays locked until the stage has all its stars.
    /// </summary>
    private Task Sweep() => SweepCampaignModal.Open(stage, difficult);

    /// <summary>
    /// An empty team is turned away with a message before the bread is looked at. The fight starts
    /// only if there is enough bread for the stage's stamina cost.
    /// </summary>
    private void Fight()
    {
        if (Formation.GetNumberHeroInTeam() == 0)
        {
            PopupUtils.ShowToastMessage("map/text_warning_available_hero");
            return;
        }
        if (RewardUtils.CheckEnoughResource(MoneyType.Bread, stage.StaminaSpend))
            CampaignWays.Fight(stage, difficult);
    }

    private static Column Pays(string name, IEnumerable<Widget> rewards) =>
        new(gap: 10)
        {
            name,
            new Row(gap: 12) { rewards },
        };
}
