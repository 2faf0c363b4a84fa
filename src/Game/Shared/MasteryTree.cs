/*
 * Draws one tree of masteries as medals joined by ways, with a panel below where the shown
 * mastery's next level can be bought. The owner calls Of for each fresh picture and passes a
 * callback that has to lead to another call of Of, because the medals, the ways and the panel are
 * worked out from the list given there. A tap stores the id in chosen and runs that callback;
 * learning does the same after the learn delegate has accepted. Of also leaves behind chosenNode
 * and canGoOn, which Shine reads two frames later, when they should belong to the new picture.
 */
using Emberhold.Config;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Shared;

/// <summary>Masteries that follow from one another, and below them the chosen one with its next level.</summary>
/// <param name="learn">Pays for the next level of a mastery and raises it.</param>
public sealed class MasteryTree(Func<int, Refusal?> learn)
{
    private const float Across = 134,
        Down = 208,
        First = 90,
        Size = 124,
        Thick = 12;

    /// <summary>
    /// An id and not a Mastery, since the records are replaced with each new list. An id that the
    /// list doesn't hold, such as 0 after Reset, lets Of pick one.
    /// </summary>
    private int chosen;
    private Widget? chosenNode;
    /// <summary>
    /// Whether the shown mastery could take one more level when Of last ran. Shine needs the answer
    /// from after the purchase.
    /// </summary>
    private bool canGoOn;

    /// <summary>Forgets which mastery was looked at: another tree is shown.</summary>
    public void Reset() => chosen = 0;

    /// <param name="changed">Runs when another mastery was chosen, or one was learned.</param>
    public Widget Of(IReadOnlyList<Mastery> masteries, Action changed)
    {
        // The tapped one comes first, then the first that isn't full, then simply the first. The
        // list must not be empty: the last step would throw. What is picked here isn't written to
        // chosen, so without a tap the choice can move on as levels rise.
        var shown = masteries.FirstOrDefault(mastery => mastery.Id == chosen)
            ?? masteries.FirstOrDefault(mastery => mastery.Level < mastery.Most)
            ?? masteries[0];
        canGoOn = shown.CanLearn;
        float Y(Mastery mastery) => First + mastery.Line * Down;
        return new Column(gap: 18)
        {
            // With all of what it follows from above it.
            new Scroll(from: Math.Max(0, Y(shown) - Down - First))
            {
                new Stack
                {
                    // The ways come before the medals and run from centre to centre, so the medals
                    // cover their ends.
                    new Drawing((pen, box) => DrawWays(pen, box, masteries)).At(Place.Fill),
                    new Spots { masteries.Select(mastery => (X(mastery), Y(mastery), NodeOf(mastery))) },
                }.Size(height: masteries.Max(Y) + 110),
            }.Grow(),
            Details(shown, changed),
        }.Grow();

        Widget NodeOf(Mastery mastery)
        {
            var node = Node(mastery, mastery == shown, () => Choose(mastery, changed));
            // Kept for Shine, which lights up the medal of the latest picture and not the one that
            // was tapped.
            if (mastery == shown)
                chosenNode = node;
            return node;
        }

        void DrawWays(Pen pen, SKRect box, IReadOnlyList<Mastery> all)
        {
            // X counts in a picture 1080 wide with its middle at 540. This moves it to the middle
            // of whatever width the box has.
            float left = box.MidX - 540;
            // Two rounds over the same ways: first those whose condition isn't met, then the met
            // ones, so that amber lies on top where both share a stretch.
            foreach (bool isWalked in new[] { false, true })
            foreach (var mastery in all)
            foreach (var (id, level) in mastery.After)
            {
                // The comparison of levels is done before the != against isWalked. With 3 of 5
                // needed levels the way is drawn in the first round only, with 5 in the second
                // only. A requirement whose id isn't in the list has no way at all.
                if (all.FirstOrDefault(other => other.Id == id) is not { } before || before.Level >= level != isWalked)
                    continue;
                var colour = isWalked ? Tint.Amber : Tint.Night;
                var (from, to) = (
                    new SKPoint(left + X(before), box.Top + Y(before)),
                    new SKPoint(left + X(mastery), box.Top + Y(mastery))
                );
                // The height of the crossbar, 88 above the centre of the later medal. For one at
                // 506 that is 418, between its upper edge at 444 and the lower edge, at 360, of a
                // medal one line above.
                float half = to.Y - Down / 2 + 16;
                Way(pen, from.X, from.Y, from.X, half, colour);
                Way(pen, from.X, half, to.X, half, colour);
                Way(pen, to.X, half, to.X, to.Y, colour);
            }
        }
    }

    private static float X(Mastery mastery) => 540 + (mastery.Slot - 3) * Across;

    /// <summary>
    /// Takes a level or upright stretch in either direction, hence Min and Max. Half the thickness
    /// is added on all sides, so two stretches that meet at a corner overlap there and leave no
    /// notch.
    /// </summary>
    private static void Way(Pen pen, float x1, float y1, float x2, float y2, SKColor colour) =>
        pen.Round(
            new(
                Math.Min(x1, x2) - Thick / 2,
                Math.Min(y1, y2) - Thick / 2,
                Math.Max(x1, x2) + Thick / 2,
                Math.Max(y1, y2) + Thick / 2
            ),
            Thick / 2,
            colour
        );

    /// <summary>Also what is closed can be looked at.</summary>
    private static Widget Node(Mastery mastery, bool isChosen, Action choose) =>
        new Stack
        {
            new Medal(PathUtils.GetIconStat(mastery.Buff.StatType), size: Size)
                .Glow(isChosen)
                .Badge(mastery.CanLearn && !isChosen),
            mastery is { Missing: not null, Level: 0 }
                ? null
                : new Row(Frame.Plate)
                {
                    new Label($"{mastery.Level}/{mastery.Most}", Style.Count, mastery.Level == mastery.Most ? Tint.Good : null),
                }.At(Place.Bottom, 0, 34),
        }
            .Size(Size, Size)
            .Disabled(mastery is { Missing: not null, Level: 0 })
            .Refused(choose)
            .Click(choose)
            .Named($"mastery {mastery.Id}");

    /// <summary>
    /// Stores the id before changed runs, because Of reads it while building the new picture.
    /// </summary>
    private void Choose(Mastery mastery, Action changed)
    {
        chosen = mastery.Id;
        changed();
    }

    private Widget Details(Mastery mastery, Action changed)
    {
        bool isFull = mastery.Level >= mastery.Most;
        // The value after the next level is worked out for a full mastery too, but isn't shown
        // there.
        string now = BuffLooks.Value(mastery.Buff, mastery.Level),
            next = BuffLooks.Value(mastery.Buff, mastery.Level + 1);
        // A missing requirement greys the button, a price that is too high doesn't. Either way the
        // tap reaches Learn, whose refusal then says what is wrong.
        return new Column(Frame.Well, gap: 14)
        {
            new Row { new Label(mastery.Name, Style.Value).Grow(), new Label($"{mastery.Level}/{mastery.Most}", Style.Value) },
            BuffLooks.Line(mastery.Buff, now, isFull ? null : next),
            mastery.When is { } when
                ? when($"{LocalizeUtils.GetStatName(mastery.Buff.StatType)} {(isFull ? now : next)}")
                : LocalizeUtils.GetDescStat(mastery.Buff.StatType),
            mastery.Missing != null && !isFull
                ? new Row { new Icon("locked", 44), new Label(mastery.Missing, Style.Text, Tint.Bad).Grow() }
                : null,
            isFull
                ? new Label("common/max_level", Style.Value, Tint.Good)
                : new Button(
                    mastery.Level == 0 ? "common/unlock" : "common/upgrade_title",
                    ButtonKind.Act,
                    costs: [.. mastery.Price.Select(price => Items.Price(price.MoneyType, price.ResourceNumber))]
                )
                    .Named("learn")
                    .Repeat(Motion.WatchedPace)
                    .Silent()
                    .Size(700)
                    .At(Place.Centre)
                    .Disabled(mastery.Missing != null)
                    .Refused(() => Learn(mastery, changed))
                    .Click(() => Learn(mastery, changed)),
        };
    }

    private void Learn(Mastery mastery, Action changed)
    {
        // A refusal leaves the choice and the picture as they were. Only null means that the level
        // was raised.
        if (learn(mastery.Id) is { } why)
        {
            PopupUtils.Explain(why);
            return;
        }
        // Also pins a mastery that Of had picked by itself. Otherwise, once it reached its last
        // level, the panel would jump to the next unfinished one.
        Choose(mastery, changed);
        Shine().Forget();
    }

    /// <summary>What was learned lights up, once it has its place in the new tree.</summary>
    private async Task Shine()
    {
        await Wait.NextFrame();
        await Wait.NextFrame();
        // Held down, the button ends with what there is and asks for nothing.
        if (!canGoOn)
            Ui.LetGo();
        // The screen may have gone during the two frames.
        if (chosenNode.Exists())
            Motion.LevelUp(chosenNode);
    }
}
