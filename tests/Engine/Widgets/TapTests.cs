/*
 * Plays with widgets in a headless host by simulated fingers, keys and wheel, and checks what was
 * clicked, scrolled or built. A test opens a Show through Open and hands it a delegate that builds
 * its content; the handlers in there add words to Told, and the test compares those words in
 * order. Time passes only while the host steps or runs, so a test must let frames go by before it
 * looks at something that moves or is rebuilt.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class TapTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>A view made of whatever a test needs.</summary>
    [View("Test/show")]
    public sealed class Show(Func<Show, Widget> build) : View
    {
        /// <summary>
        /// Belongs to the view and not to its widgets, so the words outlast every Refresh that
        /// builds new ones.
        /// </summary>
        public readonly List<string> Told = [];

        public override Widget Build() => build(this);

        public void Tell(string what) => Told.Add(what);

        protected override void Missed(Vector2 at) => Tell("missed");
    }

    /// <summary>
    /// Loads the screen to its end and steps one frame more, so that the caller can look up widgets
    /// and their places at once.
    /// </summary>
    private Show Open(Func<Show, Widget> build)
    {
        host.Run(() => Navigator.Main.LoadScreenAsync("Test/show", build));
        host.Step();
        return (Show)Navigator.Main.CurrentScreen!;
    }

    /// <summary>
    /// Searches from the widget that owns the view's root. A text that isn't there comes back as
    /// null in spite of the return type, and the test then fails where the result is used.
    /// </summary>
    private static Widget Find(View view, string text) => Check.Find(view.Root.Owner as Widget ?? throw new InvalidOperationException(), text)!;

    /// <summary>
    /// Moves in equal parts with one frame before each: from 900 to 150 in 10 frames makes 75 a
    /// frame. The release follows the last move in the same frame, so the finger is still in motion
    /// when it lifts.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to, int frames = 10)
    {
        Ui.Press(from);
        for (int i = 1; i <= frames; i++)
        {
            host.Step();
            Ui.Move(Vector2.Lerp(from, to, i / (float)frames));
        }
        Ui.Release(to);
    }

    /// <summary>
    /// Each tap may add one word only. A button in the card keeps the tap from the card, a disabled
    /// one tells its reason and also keeps it, and what hits nothing goes to Missed.
    /// </summary>
    [Fact]
    public void The_topmost_takes_a_tap_and_grey_swallows_it()
    {
        var view = Open(show => new Stack
        {
            new Row(Frame.Card)
            {
                new Button("Inner").Click(() => show.Tell("inner")), new Button("Grey").Click(() => show.Tell("grey")).Disabled().Refused(() => show.Tell("why")),
                new Label("Name", Style.Value),
            }.Click(() => show.Tell("card")).At(Place.Top),
        });
        Ui.Tap(Find(view, "Inner").Middle);
        Ui.Tap(Find(view, "Grey").Middle);
        // At the height of the buttons but to the right of them, so only the card is under the
        // finger.
        Ui.Tap(Find(view, "Inner").Middle with { X = 900 });
        Ui.Tap(new(500, 1500));
        Assert.Equal("inner why card missed", string.Join(' ', view.Told));
    }

    [Fact]
    public void A_finger_that_leaves_or_slides_the_list_clicks_nothing()
    {
        var view = Open(show => new Column
        {
            new Button("Top").Click(() => show.Tell("top")),
            new Scroll { Enumerable.Range(0, 40).Select(i => new Button($"Row {i}").Click(() => show.Tell($"{i}"))) },
        });
        Drag(Find(view, "Top").Middle, new(1000, 1000));
        var row = Find(view, "Row 5");
        var before = row.Middle;
        Drag(before, before - new Vector2(0, 300));
        Assert.Empty(view.Told);
        // The list goes with the finger: 300 up, give or take 10. Three seconds later it must have
        // gone beyond 320 from its own swing.
        Assert.InRange(before.Y - row.Middle.Y, 290, 310);
        host.Run(3);
        float moved = before.Y - row.Middle.Y;
        Assert.True(moved > 320, $"It runs on a little, not {moved}.");
        Ui.Wheel(new(500, 1000), -100);
        host.Run(3);
        // Box is where the row lies in the list's content, so the offset is taken off to get its
        // place on the screen. The last row must end at the lower edge, 1920, with 1 to spare for
        // rounding.
        Assert.True(Find(view, "Row 39").Box.Bottom - ((Sliding)Find(view, "Row 39").Parent!).Offset <= 1921);
    }

    /// <summary>
    /// Every letter and every click refreshes the view, which replaces all widgets. Offset, cursor
    /// and held button must pass from the old ones to the new.
    /// </summary>
    [Fact]
    public void Refreshing_keeps_scroll_press_and_typing()
    {
        string typed = "";
        var view = Open(show => new Column
        {
            new TextInput("", text => { typed = text; show.Refresh(); }),
            new Button("Hold").Click(() => { show.Tell("x"); show.Refresh(); }).Repeat(),
            new Scroll { Enumerable.Range(0, 40).Select(i => new Button($"Row {i}")) },
        });
        var list = (Scroll)Find(view, "Row 1").Parent!;
        list.SlideTo(500, 0);
        Ui.Tap(new(200, 40));
        foreach (string letter in new[] { "a", "b", "c" })
        {
            Ui.Type(letter);
            host.Step();
        }
        // From "abc" the cursor steps back before the c, and Backspace takes the b. A cursor lost
        // in a refresh would give another text.
        Ui.UseKey(Key.Left);
        Ui.UseKey(Key.Backspace);
        Assert.Equal("ac", typed);
        Assert.Equal(500, ((Scroll)Find(view, "Row 1").Parent!).Offset);
        Assert.NotSame(list, Find(view, "Row 1").Parent);

        Ui.Press(Find(view, "Hold").Middle);
        host.Run(0.3f);
        // A held button waits before it repeats: nothing after 0.3 seconds, 4 to 7 clicks after
        // 0.8. Letting go brings exactly one more, and the second that follows adds none.
        Assert.Empty(view.Told);
        host.Run(0.5f);
        int clicks = view.Told.Count;
        Assert.InRange(clicks, 4, 7);
        Ui.Release(Find(view, "Hold").Middle);
        host.Run(1);
        Assert.Equal(clicks + 1, view.Told.Count);
    }

    [Fact]
    public void Tabs_report_a_choice_and_never_a_rollback()
    {
        var view = Open(show => new Tabs(changed: index => show.Tell($"{index}")) { { "One", () => new Label("first") }, { "Two", () => new Label("second") } });
        Ui.Tap(Find(view, "Two").Middle);
        var tabs = (Tabs)Find(view, "Two").Parent!.Parent!;
        host.Step();
        Assert.Contains("second", Check.Says(tabs));
        // The content is read right after this without a frame between, so the old tab must be
        // back at once.
        tabs.RollbackSelected(0);
        Assert.Contains("first", Check.Says(tabs));
        Ui.Tap(Find(view, "Two").Middle);
        tabs.SetSelected(0);
        tabs.SetSelected(1);
        host.Run(1);
        Ui.Tap(Find(view, "Two").Middle);
        view.Refresh();
        host.Step();
        // An exact string: one more report from any of these steps, the last tap and the refresh
        // included, would make it longer.
        Assert.Equal("1 0 1", string.Join(' ', view.Told));
        Assert.Contains("second", Check.Says((Widget)view.Owner!));
    }

    [Fact]
    public void A_slider_follows_the_finger_while_its_view_refreshes()
    {
        double value = 2;
        var view = Open(show => new Slider(value, 10, chosen => { value = chosen; show.Refresh(); }).At(Place.Top));
        var slider = (Widget)((Widget)view.Owner!).Parts[0];
        // The goal lies beyond the right edge, so the value must stop at the maximum of 10. Each
        // change on the way replaces the slider under the finger.
        Drag(slider.Middle, slider.Middle with { X = 2000 });
        Assert.Equal(10, value);
        host.Step();
        // The first part of the slider is its button for less: 10 becomes 9. It is looked up anew
        // because the refresh has replaced the slider.
        Ui.Tap(((Widget)view.Owner!).Parts[0].Parts[0].Middle);
        Assert.Equal(9, value);
    }

    [Fact]
    public void A_list_builds_only_what_is_in_sight()
    {
        // Holds the numbers of the rows that exist now: building a row adds its number, the end of
        // its lifetime takes it out.
        HashSet<int> live = [];
        var view = Open(show => new Column
        {
            new ListView(10_000, i =>
            {
                var row = new Button($"Row {i}").Size(null, 100);
                live.Add(i);
                row.Lifetime.OnEnd(() => live.Remove(i));
                return row;
            }, gap: 20),
        });
        var list = (ListView)((Widget)view.Owner!).Parts[0].Parts[0];
        // A row takes 100 and its gap 20, so 1920 / 120 = 16 rows fill the screen; a few more may
        // be kept ready.
        Assert.InRange(live.Count, 16, 20);
        // Half way down the screen, so the middle of row 5000 comes to 960. The refresh below must
        // leave it there.
        list.JumpTo(5000, 0.5f);
        host.Step();
        Assert.InRange(live.Count, 18, 22);
        Assert.True(live.Contains(5000) && !live.Contains(0) && list.RowAt(0) == null);
        Assert.InRange(list.RowAt(5000)!.Middle.Y, 958, 962);
        view.Refresh();
        host.Step();
        host.Step();
        Assert.InRange(((ListView)((Widget)view.Owner!).Parts[0].Parts[0]).RowAt(5000)!.Middle.Y, 958, 962);
    }

    [Fact]
    public void A_carousel_comes_to_rest_on_a_whole_thing()
    {
        int middle = 0;
        var view = Open(show => new Column { new ListView(20, i => new Button($"{i}").Size(400, 300), _ => 400, across: true) { Snaps = true, Centred = row => middle = row } });
        var list = (ListView)((Widget)view.Owner!).Parts[0].Parts[0];
        // The finger goes 750 to the left, nearly two things of 400, and the list runs on from
        // there. Wherever that ends, one thing must rest with its middle at 540, half the width.
        Drag(new(900, 100), new(150, 100));
        host.Run(2);
        Assert.InRange(middle, 2, 5);
        Assert.InRange(list.RowAt(middle)!.Middle.X, 538, 542);
    }

    /// <summary>Lets the player tap one thing only.</summary>
    private sealed class Lesson(Show about) : View
    {
        public override Widget Build() => new Row(Frame.Paper) { "Tap it." }.At(Place.Bottom);
        /// <summary>
        /// Writes into the list of the view below, so that the order of click and message can be
        /// checked.
        /// </summary>
        protected override void LiftTapped(Widget widget) => about.Tell("heard");
    }

    [Fact]
    public void A_lifted_widget_is_tapped_through_the_dark()
    {
        var view = Open(show => new Column { new Button("Fight").Click(() => { show.Tell("fight"); show.Refresh(); }), new Button("Other").Click(() => show.Tell("other")) });
        var lesson = new Lesson(view);
        Ui.Open(lesson, dim: 0.7f);
        lesson.Lift(Find(view, "Fight"));
        Ui.Tap(Find(view, "Other").Middle);
        Ui.Tap(Find(view, "Fight").Middle);
        host.Step();
        // The first click has refreshed the view, so this is a new button. It must be lifted like
        // the one it replaced.
        Ui.Tap(Find(view, "Fight").Middle);
        host.Step();
        Assert.Equal("fight heard fight heard", string.Join(' ', view.Told));
        lesson.PutBack(Find(view, "Fight"));
        // Put back, the button lies in the dark like the other and adds nothing. Only after the
        // lesson has closed does a tap count again, hence the four words that are skipped.
        Ui.Tap(Find(view, "Fight").Middle);
        lesson.Close();
        host.Step();
        Ui.Tap(Find(view, "Other").Middle);
        Assert.Equal("other", string.Join(' ', view.Told.Skip(4)));
    }
}
