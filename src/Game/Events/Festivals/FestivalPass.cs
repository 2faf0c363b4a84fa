/*
 * Draws the festival's pass: progress to the next level, the road of levels with two gifts each,
 * and one button for all that is due. PassState works out points, levels and dues from the
 * festival; Build takes one such state and hands it to each row, so the whole page agrees. Levels
 * are bought in SkipAheadModal, and claiming goes through Take on a state made at the tap.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>Two rows of gifts beside one road, both for everybody. One tap claims all that is reached.</summary>
[FestivalPage(typeof(FestivalPass))]
public sealed class FestivalPass : FestivalView
{
    /// <summary>
    /// Each read makes a new state. Build therefore keeps one for the drawing, while the claim
    /// button reads this again.
    /// </summary>
    private PassState State => new(Festival);

    public override Widget Build()
    {
        var state = State;
        var levels = state.Rules.PassConfig;
        var steps = state.Steps;
        var reached = state.Reached;
        var due = state.Due;
        var list = new ListView(levels.Length, i => Level(state, levels[i]));
        // The list opens at the last level reached: level 12 is index 11, and with none reached -1
        // is raised to 0. The pass needs at least one level, since Clamp throws when its upper
        // bound is below the lower.
        list.JumpTo(Math.Clamp(reached - 1, 0, levels.Length - 1), 0.2f);
        // With 100 points a level, 250 points show 50 of 100. At the last level the remainder
        // would mislead, so the bar is full and the +1 button is gone.
        return new Page(Title, Behind, money: Items.Held(MoneyType.Gem))
        {
            Head(Festival.Says("pass")),
            new Row(gap: 14)
            {
                new Medal(PathUtils.GetIconConsumable(Festival.Points), "light", reached, 96),
                new Bar(
                    reached < levels.Length ? state.Points % steps.LevelExp : steps.LevelExp,
                    steps.LevelExp,
                    Tint.Amber
                ).Grow(),
                reached >= levels.Length
                    ? null
                    : new Button(
                        "+1",
                        ButtonKind.Summon,
                        costs: Items.Price(steps.Price.MoneyType, steps.Price.ResourceNumber),
                        small: true
                    )
                        .Named("level")
                        .Click(() => SkipAhead(state)),
            },
            list,
            new Button("button/btn_claim", ButtonKind.Act)
                .Size(560)
                .At(Place.Centre)
                .Disabled(due == 0 ? "toast_message/no_reward_claim_notice" : null)
                .Badge(due)
                .Named("claim")
                .Click(() => PopupUtils.ShowPopupReward(State.Take())),
        };
    }

    private Task SkipAhead(PassState state) =>
        SkipAheadModal.Open(
            state.Rules.PassConfig,
            state.Steps,
            state.Reached,
            $"{Festival.Words}_pass_level",
            $"{Festival.Words}_pass_points"
        );

    /// <summary>
    /// The medal changes as soon as the level is reached, claimed or not. Each of the two gifts has
    /// its own due check and its own list of collected levels, so one can be taken while the other
    /// waits.
    /// </summary>
    private Row Level(PassState state, BaseEventPassConfig level) =>
        PassRoad.Step(
            new Medal(
                PathUtils.GetIconConsumable(Festival.Points),
                level.Level <= state.Reached ? "nature" : "steel",
                level.Level,
                100
            ),
            new(level.RewardFree, state.IsFreeDue(level), state.Record.ListFreeCollected.Contains(level.Level)),
            new(level.RewardPair, state.IsPairDue(level), state.Record.ListPairCollected.Contains(level.Level)),
            Festival.Card
        );
}
