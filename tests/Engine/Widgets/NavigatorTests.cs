/*
 * Drives the navigator through modals, screens and activities, and checks the order in which views
 * hear of their steps. The small views at the top write each step to one static list, as "a:init"
 * or "b:closed"; a test gives orders, lets the host run until they are done, and compares the list
 * with one expected line. Views are opened by key or by a factory, the latter where a test needs
 * its own Initialize or the instance itself. Taps and the back key only start a change, so the
 * host has to run on before the result is checked.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class NavigatorTests : IDisposable
{
    /// <summary>
    /// Static because the navigator creates views from their keys, and those have no link to the
    /// running test. The constructor empties it, as it outlives each test.
    /// </summary>
    private static readonly List<string> Told = [];

    private readonly HeadlessHost host = new();

    public NavigatorTests() => Told.Clear();

    public void Dispose() => host.Dispose();

    private static Navigator Main => Navigator.Main;

    /// <summary>Tells its steps.</summary>
    /// <param name="work">What its Initialize does.</param>
    public abstract class Teller(Func<Task>? work) : View
    {
        /// <summary>
        /// The last letter of the key, so "Test/a" is told as "a"; a new Teller needs a last letter
        /// of its own.
        /// </summary>
        private string Called => $"{Key[^1]}";

        public override Task Initialize()
        {
            // Told before the work starts, so whatever the work opens is listed after it.
            Told.Add($"{Called}:init");
            return work?.Invoke() ?? Task.CompletedTask;
        }

        public override Widget Build() => new Window("Title") { new Button("Close Me").Click(() => Close()) };

        protected override void Pushed() => Told.Add($"{Called}:pushed");

        protected override void Entered() => Told.Add($"{Called}:entered");

        protected override void Covered() => Told.Add($"{Called}:covered");

        protected override void ShownAgain()
        {
            base.ShownAgain();
            Told.Add($"{Called}:again");
        }

        protected override void Closed() => Told.Add($"{Called}:closed");
    }

    [View("Test/a")]
    public sealed class A(Func<Task>? work = null) : Teller(work);

    [View("Test/b")]
    public sealed class B() : Teller(null);

    [View("Test/c")]
    public sealed class C() : Teller(null);

    /// <summary>Shows three things that were won.</summary>
    [View("Test/prizes")]
    public sealed class Prizes : View
    {
        private readonly Gains gains = new();
        private Widget[] built = [];

        /// <summary>
        /// Counts in the widgets of the latest Build; before the first one the array is empty and
        /// the answer is 0.
        /// </summary>
        public int Seen => built.Count(prize => prize.Scale != Vector2.Zero);

        /// <summary>
        /// A rebuild makes new labels, but gains stays the same object, so it can carry over which
        /// prizes have had their turn.
        /// </summary>
        public override Widget Build() =>
            new Window("Title") { new Row { (built = gains.Of([new Label("1"), new Label("2"), new Label("3")])) } };

        /// <summary>
        /// Not awaited, so the opening can be complete while prizes are still to come.
        /// </summary>
        protected override void Entered() => gains.Show(Lifetime).Forget();
    }

    /// <summary>
    /// Empties the list after comparing, so each call judges only the steps since the one before.
    /// </summary>
    private static void AssertTold(string expected)
    {
        Assert.Equal(expected, string.Join(' ', Told));
        Told.Clear();
    }

    [Fact]
    public void Modals_tell_their_steps()
    {
        host.Run(() => Main.LoadModalAsync("Test/a"));
        host.Run(() => Main.LoadModalAsync("Test/b"));
        AssertTold("a:init a:pushed a:entered b:init a:covered b:pushed b:entered");
        // The key is already on top, so nothing opens and not even an init is told.
        host.Run(() => Main.LoadModalAsync("Test/b"));
        AssertTold("");
        Ui.Tap(Check.Find((Widget)Main.TopModal!.Owner!, "Close Me")!.Middle);
        host.Run(1);
        AssertTold("b:closed a:again");
        int last = 0;
        Main.LastModalPopped += () => last++;
        host.Run(() => Main.PopModalAsync());
        // Nothing is left to pop: the call still completes, and LastModalPopped is not raised a
        // second time.
        host.Run(() => Main.PopModalAsync());
        AssertTold("a:closed");
        Assert.Equal((1, false), (last, Main.IsOpeningAModal));
    }

    /// <summary>Whatever stood above may have changed anything.</summary>
    [Fact]
    public void What_comes_into_sight_again_is_built_anew_the_screen_below_the_last_window_too()
    {
        host.Run(() => Main.LoadScreenAsync("Test/a"));
        host.Run(() => Main.LoadModalAsync("Test/b"));
        host.Run(() => Main.LoadModalAsync("Test/c"));
        Told.Clear();
        // Both are picked before anything closes: first b, the modal under c, then the screen a
        // under b.
        foreach (var below in new[] { Main.Modals.First(), Main.Screen! })
        {
            var before = Seen();
            host.Run(() => Main.PopModalAsync());
            host.Step();
            // The button is looked up again after the pop; another instance proves that the view
            // was rebuilt.
            Assert.NotSame(before, Seen());

            Widget Seen() => Check.Find((Widget)below.Owner!, "Close Me")!;
        }
        AssertTold("c:closed b:again b:closed a:again");
    }

    [Fact]
    public void Orders_queue()
    {
        // All six orders are given before any is awaited. Each waits for the one before, and the
        // third pop finds nothing open, tells nothing and still lets c through.
        var orders = new[]
        {
            Main.LoadModalAsync("Test/a"),
            Main.LoadModalAsync("Test/b"),
            Main.PopModalAsync(),
            Main.PopModalAsync(),
            Main.PopModalAsync(),
            Main.LoadModalAsync("Test/c"),
        };
        host.Run(() => Task.WhenAll(orders));
        AssertTold(
            "a:init a:pushed a:entered b:init a:covered b:pushed b:entered b:closed a:again a:closed c:init c:pushed c:entered"
        );
    }

    [Fact]
    public void A_modal_may_close_itself_or_open_others_while_it_is_initialised()
    {
        // The view pops itself before it was pushed, so it is dropped after its init and never
        // gets a closed step.
        host.Run(() => Main.OpenAsync(() => new A(() => Main.PopModalAsync())));
        AssertTold("a:init");
        Assert.Null(Main.TopModal);
        // Initialize returns the task that loads b, yet a is pushed and entered before b begins.
        // If a waited for b to open while b waited its turn, neither would ever come.
        host.Run(() => Main.OpenAsync(() => new A(() => Main.LoadModalAsync("Test/b"))));
        host.Run(1);
        AssertTold("a:init a:pushed a:entered b:init a:covered b:pushed b:entered");
        Assert.Equal("Test/b", Main.TopModal!.Key);
    }

    [Fact]
    public void What_fails_to_load_opens_nothing_and_blocks_nobody()
    {
        Assert.ThrowsAny<Exception>(() =>
            host.Run(() => Main.OpenAsync(() => new A(() => Task.FromException(new InvalidDataException()))))
        );
        Assert.Throws<KeyNotFoundException>(() => host.Run(() => Main.LoadModalAsync("Test/nobody")));
        // A failure must reach the caller and also free the queue, or the next load would wait for
        // ever.
        Assert.False(Main.IsLoading);
        host.Run(() => Main.LoadModalAsync("Test/b"));
        Assert.Equal("Test/b", Main.TopModal!.Key);
    }

    [Fact]
    public void What_opens_or_closes_takes_no_taps()
    {
        var opening = Main.LoadModalAsync("Test/a");
        host.Step();
        var button = Check.Find((Widget)Main.TopModal!.Owner!, "Close Me")!;
        // The modal is on top after one step but still coming in, so this tap does nothing.
        Ui.Tap(button.Middle);
        host.Run(() => opening);
        Assert.NotNull(Main.TopModal);
        Ui.Tap(button.Middle);
        // The first tap starts the closing and the second meets a modal on its way out, so only
        // one closed step is told.
        Ui.Tap(button.Middle);
        host.Run(1);
        AssertTold("a:init a:pushed a:entered a:closed");
    }

    [Fact]
    public void Screens_stack_reload_and_go_back()
    {
        host.Run(() => Main.LoadScreenAsync("Test/a"));
        host.Run(() => Main.LoadScreenAsync("Test/b"));
        B anew = new();
        host.Run(() => Main.ReloadScreenAsync(() => anew));
        // A reload swaps the top screen, so the count stays 2. The new b is initialised before the
        // old one is closed.
        Assert.Equal((anew, 2), (Main.Screen, Main.ScreenCount));
        host.Run(() => Main.LoadScreenAsync("Test/c"));
        // Closes b and then c, from the lower to the upper, and only then shows a again.
        host.Run(() => Main.PopToRootAsync());
        Assert.Equal("Test/a", Main.Screen!.Key);
        AssertTold(
            "a:init a:pushed a:entered b:init a:covered b:pushed b:entered b:init b:closed b:pushed b:entered "
                + "c:init b:covered c:pushed c:entered b:closed c:closed a:again"
        );
        // The last screen stays: popping it changes nothing.
        host.Run(() => Main.PopScreenAsync());
        Assert.Equal("Test/a", Main.Screen!.Key);
    }

    [Fact]
    public void The_activity_lifts_even_while_it_comes()
    {
        Main.ShowActivity(new A(() => Wait.RealSeconds(0.5f))).Forget();
        host.Step();
        // Hidden while its Initialize still waits, the activity is never pushed and so tells only
        // its init.
        host.Run(() => Main.HideActivity("Test/a"));
        host.Run(1);
        Assert.False(Main.IsActivityOpen);
        Main.ShowActivity(new A()).Forget();
        host.Step();
        host.Run(() => Main.HideActivity("Test/a"));
        // Hiding twice closes once. It was pushed but had not entered yet, so that step is missing
        // from the list.
        host.Run(() => Main.HideActivity("Test/a"));
        host.Run(1);
        Assert.False(Main.IsActivityOpen);
        AssertTold("a:init a:init a:pushed a:closed");
    }

    [Fact]
    public void A_loading_cover_may_wait_for_the_screen_it_loads()
    {
        // Unlike a modal opened from a modal, b loads completely while the cover is still
        // initialising. If activities queued with screens, each would wait for the other.
        host.Run(() => Main.ShowActivity(new A(() => Main.LoadScreenAsync("Test/b"))));
        AssertTold("a:init b:init b:pushed b:entered a:pushed a:entered");
    }

    /// <summary>They came in with their window, vanished, and came again.</summary>
    [Fact]
    public void What_was_won_is_seen_from_its_turn_on_however_often_the_view_is_built()
    {
        Prizes view = new();
        var opening = Main.OpenAsync(() => view);
        List<int> seen = [];
        while (seen.Count < 60)
        {
            host.Step(0.02f);
            // Rebuilds the view on purpose while exactly one prize is out. The opening takes more
            // than one step, so seen is not empty when its last entry is read.
            if (opening.IsCompleted && seen[^1] == 1)
                view.Refresh();
            seen.Add(view.Seen);
        }
        // Distinct keeps the order of first appearance. Prizes that came in with the window would
        // put 3 first and fail here.
        Assert.Equal([0, 1, 2, 3], seen.Distinct());
    }

    [Fact]
    public void The_back_key_closes_the_top_once()
    {
        host.Run(() => Main.LoadScreenAsync("Test/a"));
        host.Run(() => Main.LoadScreenAsync("Test/b"));
        host.Run(() => Main.LoadModalAsync("Test/c"));
        Main.PressBack();
        // No frame passes between the two presses, so the second finds c already closing and must
        // not go on to pop screen b.
        Main.PressBack();
        host.Run(1);
        Assert.Equal((null, "Test/b"), (Main.TopModal?.Key, Main.Screen!.Key));
        Main.PressBack();
        host.Run(1);
        Assert.Equal("Test/a", Main.Screen!.Key);
    }
}
