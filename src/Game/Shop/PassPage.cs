/*
 * Draws the chosen pass as a column: the row of choices, the banner, the road and a claim button
 * if anything is ready. The object remembers only which pass is chosen, so the caller must keep it
 * between draws. A tap changes the state first and then calls the caller's action, which has to
 * call Of again for the change to be seen.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>All passes on one page: which one above, below it the road with a gift for everybody at each side.</summary>
public sealed class PassPage
{
    /// <summary>
    /// An index into Passes.All, so the order there decides which pass opens first.
    /// </summary>
    private int chosen;

    public Column Of(Action changed)
    {
        var pass = Passes.All[chosen];
        // Now may move the pass on to its second edition. It is asked before Ready, which asks
        // again and gets the same edition.
        var (now, progress, ready) = (pass.Now(), pass.Progress(), pass.Ready().Count);
        // A step counts as done only when both sides are taken. -1 means that nothing is left.
        int next = Array.FindIndex(now.Steps, step => !now.IsTaken(step));
        // It begins with the step that comes next, and again there after gifts were taken: another name is another list.
        var road = new ListView(now.Steps.Length, i => Step(pass, now.Steps[i], now, progress)).Named($"road {chosen} {next}");
        // Starts one row above the next step: with next at 4 it is row 3. With all of 30 steps
        // taken it is row 29, the last.
        road.JumpTo((next < 0 ? now.Steps.Length : next) - 1);
        float tall = Ui.IsBroad ? 560 : 240;
        return new Column(gap: 18)
        {
            new Scroll(gap: 12, across: true) { Passes.All.Select((other, i) => Choice(other, i, changed)) }
                .Size(height: 124)
                .Aside(),
            new Poster(Posters.Of(pass.Face, Tint.Find("#2F7AB5"), tall), tall)
            {
                new Label($"shop/{pass.Text}_name", Style.Title),
                new Label($"shop/{pass.Text}_des", Style.Text, Tint.White),
                new Space(),
                new Row(gap: 10) { new Icon(pass.Goal, 48), new Label(pass.Say(progress), Style.Value) },
            }.Aside(),
            PassRoad.Heads(),
            road.Grow(),
            ready == 0
                ? null
                : new Button($"{LocalizeUtils.GetText("button/btn_claim")} ({ready})", ButtonKind.Act)
                    .Named("claim")
                    .Size(560)
                    .At(Place.Centre)
                    .Click(() =>
                    {
                        // Claims everything that is ready, not just one step. The lists have
                        // changed by the time the page is drawn again, so the road gets another
                        // name and place.
                        PopupUtils.ShowPopupReward(pass.Claim());
                        changed();
                    }),
        }.Grow();
    }

    private Widget Choice(Pass pass, int index, Action changed) =>
        new Column(index == chosen ? Frame.Ready : Frame.Card, centred: true) { new Icon(pass.Icon, 76) }
            .Size(124, 116)
            .Badge(pass.Ready().Count > 0)
            .Named($"pass {index}")
            .Click(() =>
            {
                // Must be set before the call, or the old pass would be drawn again.
                chosen = index;
                changed();
            });

    private static Row Step(Pass pass, LevelPassConfig step, PassEdition now, int progress)
    {
        bool isReached = step.Level <= progress;
        return PassRoad.Step(
            new Column(gap: 0, centred: true)
            {
                new Icon(pass.Goal, 64),
                new Label(pass.Say(step.Level), Style.Count, isReached ? Tint.Good : null),
            },
            Gift(step.NormalRewards, now.First),
            Gift(step.PremiumRewards, now.Second)
        );

        // Each side is judged by its own list. At step 10 with progress 12, and 10 only in First,
        // the first gift shows as taken and the second as due. A gift is never both, and a step
        // not reached yet is neither unless it was taken.
        PassGift Gift(ResourceDataExtra[] gifts, List<int> taken) =>
            new(gifts, isReached && !taken.Contains(step.Level), taken.Contains(step.Level));
    }
}
