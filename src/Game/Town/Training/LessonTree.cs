/*
 * Builds a tree of upgradeable lessons with a details panel under it, and sells the next level of
 * the chosen one. Of lays out nodes, ways and details from a list of Lesson snapshots. A click
 * goes through Choose, which keeps the id and runs the caller's callback; that callback is the
 * only sign that the view has to be built again with fresh lessons. Learn pays first, then has the
 * owner raise the level, and ends in Choose as well. The chosen id and its newest node outlive a
 * single build, so that Shine can find the node afterwards.
 */
using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Town.Training;

/// <summary>One lesson of a tree: where it stands, how far it is learned, and what the next level asks.</summary>
/// <param name="Line">From 0, from top to bottom.</param>
/// <param name="Slot">One of seven columns.</param>
/// <param name="When">Says when the bonus counts, around it; null for always.</param>
/// <param name="Missing">What has to be done first; null when the lesson is open.</param>
public sealed record Lesson(
    int Id,
    int Line,
    int Slot,
    string Name,
    BuffStatConfig Buff,
    int Level,
    int Most,
    NodeRequireConfig[] After,
    ResourceData[] Price,
    Func<string, string>? When = null,
    string? Missing = null
)
{
    /// <summary>
    /// Each price is tested by itself, and an empty price list counts as affordable. This only
    /// decides the badge on a node; Learn asks again before it pays.
    /// </summary>
    public bool CanLearn => Missing == null && Level < Most && Price.All(RewardUtils.IsEnough);
}

/// <summary>Lessons that follow from one another, and below them the chosen one with its next level.</summary>
/// <param name="learn">Raises a lesson that has been paid.</param>
public sealed class LessonTree(string source, Action<Lesson> learn)
{
    /// <summary>
    /// Icons of 124 leave 10 between neighbouring columns (134 - 124) and 84 between lines (208 -
    /// 124), which is the room that the ways have.
    /// </summary>
    private const float Across = 134,
        Down = 208,
        Size = 124,
        Thick = 12;

    /// <summary>
    /// An id and not a Lesson, because a record keeps the level it was built with. When no lesson
    /// has this id, as after Reset, Of picks one itself.
    /// </summary>
    private int chosen;
    private Widget? chosenNode;

    /// <summary>Forgets which lesson was looked at: another tree is shown.</summary>
    public void Reset() => chosen = 0;

    /// <param name="changed">Runs when another lesson was chosen, or one was learned.</param>
    public Widget Of(IReadOnlyList<Lesson> lessons, Action changed)
    {
        // Without a valid choice the first lesson below its top level is shown, even a locked one,
        // and the very first when all are full. The list must not be empty: the index here and Max
        // below would throw.
        var shown = lessons.FirstOrDefault(lesson => lesson.Id == chosen)
            ?? lessons.FirstOrDefault(lesson => lesson.Level < lesson.Most)
            ?? lessons[0];
        float Y(Lesson lesson) => 90 + lesson.Line * Down;
        return new Column(gap: 18)
        {
            new Scroll(from: Math.Max(0, Y(shown) - 240))
            {
                new Stack
                {
                    new Drawing((pen, box) => DrawWays(pen, box, lessons)).At(Place.Fill),
                    new Spots { lessons.Select(lesson => (X(lesson), Y(lesson), NodeOf(lesson))) },
                }.Size(height: lessons.Max(Y) + 110),
            }.Grow(),
            Details(shown, changed),
        }.Grow();

        Widget NodeOf(Lesson lesson)
        {
            var node = Node(lesson, lesson == shown, () => Choose(lesson, changed));
            // Each build makes new widgets, so the node is replaced here for Shine to light up the
            // current one.
            if (lesson == shown)
                chosenNode = node;
            return node;
        }

        void DrawWays(Pen pen, SKRect box, IReadOnlyList<Lesson> all)
        {
            // X counts from a middle of 540. In a box from 0 to 1200 the shift is 60, which puts
            // slot 3 at 600, the middle.
            float left = box.MidX - 540;
            // Open ways are drawn in a first pass and walked ones in a second, so amber lies on
            // top where they share a stretch.
            foreach (bool isWalked in new[] { false, true })
            foreach (var lesson in all)
            foreach (var (id, level) in lesson.After)
            {
                // Skips a requirement whose lesson isn't in this tree, and a way that belongs to
                // the other pass. A way is walked once the earlier lesson has the level asked for,
                // whether or not the later one is learned.
                if (all.FirstOrDefault(other => other.Id == id) is not { } before || before.Level >= level != isWalked)
                    continue;
                var colour = isWalked ? Tint.Amber : Tint.Night;
                var (from, to) = (
                    new SKPoint(left + X(before), box.Top + Y(before)),
                    new SKPoint(left + X(lesson), box.Top + Y(lesson))
                );
                float half = to.Y - Down / 2 + 16;
                Way(pen, from.X, from.Y, from.X, half, colour);
                Way(pen, from.X, half, to.X, half, colour);
                Way(pen, to.X, half, to.X, to.Y, colour);
            }
        }
    }

    /// <summary>
    /// Slots 0 to 6 give 138 to 942, with slot 3 in the middle at 540.
    /// </summary>
    private static float X(Lesson lesson) => 540 + (lesson.Slot - 3) * Across;

    /// <summary>
    /// Takes its ends in either order and reaches half the thickness beyond them, so that the
    /// stretches of a way overlap at the corners. From 540 to 406 it covers 400 to 546.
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
    private static Widget Node(Lesson lesson, bool isChosen, Action choose) =>
        new Stack
        {
            new Medal(PathUtils.GetIconStat(lesson.Buff.StatType), size: Size)
                .Selected(isChosen)
                .Badge(lesson.CanLearn && !isChosen),
            lesson is { Missing: not null, Level: 0 }
                ? null
                : new Row(Frame.Plate)
                {
                    new Label($"{lesson.Level}/{lesson.Most}", Style.Count, lesson.Level == lesson.Most ? Tint.Good : null),
                }.At(Place.Bottom, 0, 34),
        }
            .Size(Size, Size)
            .Disabled(lesson is { Missing: not null, Level: 0 })
            .Refused(choose)
            .Click(choose)
            .Named($"lesson {lesson.Id}");

    /// <summary>
    /// The id has to be stored before the callback runs, since a rebuild inside it reads the id in
    /// Of.
    /// </summary>
    private void Choose(Lesson lesson, Action changed)
    {
        chosen = lesson.Id;
        changed();
    }

    private Widget Details(Lesson lesson, Action changed)
    {
        bool isFull = lesson.Level >= lesson.Most;
        // At the top level this value lies beyond the last level; the lines below then use the
        // current one instead.
        string now = BuffLooks.Value(lesson.Buff, lesson.Level),
            next = BuffLooks.Value(lesson.Buff, lesson.Level + 1);
        return new Column(Frame.Well, gap: 14)
        {
            new Row { new Label(lesson.Name, Style.Value).Grow(), new Label($"{lesson.Level}/{lesson.Most}", Style.Value) },
            BuffLooks.Line(lesson.Buff, now, isFull ? null : next),
            lesson.When is { } when
                ? when($"{LocalizeUtils.GetStatName(lesson.Buff.StatType)} {(isFull ? now : next)}")
                : LocalizeUtils.GetDescStat(lesson.Buff.StatType),
            lesson.Missing != null && !isFull
                ? new Row { new Icon("locked", 44), new Label(lesson.Missing, Style.Text, Tint.Bad).Grow() }
                : null,
            isFull
                ? new Label("common/max_level", Style.Value, Tint.Good)
                : new Button(
                    lesson.Level == 0 ? "common/unlock" : "common/upgrade_title",
                    ButtonKind.Act,
                    costs: [.. lesson.Price.Select(price => Items.Price(price.MoneyType, price.ResourceNumber))]
                )
                    .Named("learn")
                    .Silent()
                    .Size(700)
                    .At(Place.Centre)
                    .Disabled(lesson.Missing != null)
                    .Refused(() => PopupUtils.ShowToastMessage("toast_message/need_upgrade_previous_mastery"))
                    .Click(() => Learn(lesson, changed)),
        };
    }

    private void Learn(Lesson lesson, Action changed)
    {
        // Nothing changes unless every price is covered and the purchase goes through; a null from
        // Buy ends it before the level is raised.
        if (
            !lesson.Price.All(price => RewardUtils.CheckEnoughResource(price))
            || RewardUtils.Buy(lesson.Price, [], source) == null
        )
            return;
        // The level rises before the event and the rebuild, so that both find the new one.
        learn(lesson);
        lesson.PostEvent(EventDispatcherIDs.RefreshNotify);
        // Choosing the lesson again keeps it on view even if it has just become full; otherwise Of
        // could move on to the first unfinished one.
        Choose(lesson, changed);
        Shine().Forget();
    }

    /// <summary>What was learned lights up, once it has its place in the new tree.</summary>
    private async Task Shine()
    {
        // The node is read only after both frames, so a rebuild in the meantime supplies the new
        // one. It may also be gone by then, hence the check.
        await Wait.NextFrame();
        await Wait.NextFrame();
        if (chosenNode.Exists())
            Motion.LevelUp(chosenNode);
    }

    /// <summary>What has to be learned before a lesson; null when nothing is left.</summary>
    public static string? Missing(NodeRequireConfig[] after, Func<int, int> levelOf, Func<int, string> nameOf)
    {
        // Entries with an id of 0 or less ask for nothing. If level 3 is required and 2 is
        // reached, the lesson is named; at 3 it drops out.
        string[] missing =
        [
            .. after
                .Where(need => need.RequireId > 0 && levelOf(need.RequireId) < need.RequireLevel)
                .Select(need =>
                    LocalizeUtils.GetFormattedText("toast_message/x_reach_level", nameOf(need.RequireId), need.RequireLevel)
                ),
        ];
        // Null and not an empty text, because Lesson takes any text here as a lock.
        return missing.Length == 0 ? null : string.Join(", ", missing);
    }
}
