using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class NavigatorTests : IDisposable
{
    private static readonly List<string> Told = [];

    private readonly HeadlessHost host = new();

    public NavigatorTests() => Told.Clear();

    public void Dispose() => host.Dispose();

    private static Navigator Main => Navigator.Main;

    /// <summary>Tells its steps. Its second argument says what its Initialize does.</summary>
    public abstract class Teller : View
    {
        private string Called => $"{Key[^1]}";

        public override async Task Initialize(object[] args)
        {
            Told.Add($"{Called}:init");
            if (args.Length > 0 && args[0] is Func<Task> work)
                await work();
        }

        public override Widget Build() => new Window("Title") { new Button("Close Me").Click(() => Close("result")) };

        protected override void Pushed() => Told.Add($"{Called}:pushed");

        protected override void Entered() => Told.Add($"{Called}:entered");

        protected override void Covered() => Told.Add($"{Called}:covered");

        protected override void ShownAgain(object[] results) => Told.Add($"{Called}:again({string.Join(',', results)})");

        protected override void Closed() => Told.Add($"{Called}:closed");
    }

    [View("Test/a")]
    public sealed class A : Teller;

    [View("Test/b")]
    public sealed class B : Teller;

    [View("Test/c")]
    public sealed class C : Teller;

    private static void AssertTold(string expected)
    {
        Assert.Equal(expected, string.Join(' ', Told));
        Told.Clear();
    }

    [Fact]
    public void Modals_tell_their_steps_and_pass_results_down()
    {
        host.Run(() => Main.LoadModalAsync("Test/a"));
        host.Run(() => Main.LoadModalAsync("Test/b"));
        AssertTold("a:init a:pushed a:entered b:init a:covered b:pushed b:entered");
        host.Run(() => Main.LoadModalAsync("Test/b"));
        AssertTold("");
        Ui.Tap(Check.Find((Widget)Main.TopModal!.Owner!, "Close Me")!.Middle);
        host.Run(1);
        AssertTold("b:closed a:again(result)");
        int last = 0;
        Main.LastModalPopped = () => last++;
        host.Run(() => Main.PopModalAsync());
        host.Run(() => Main.PopModalAsync());
        AssertTold("a:closed");
        Assert.Equal((1, false), (last, Main.IsOpeningAModal));
    }

    [Fact]
    public void Orders_queue()
    {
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
            "a:init a:pushed a:entered b:init a:covered b:pushed b:entered b:closed a:again() a:closed c:init c:pushed c:entered"
        );
    }

    [Fact]
    public void A_modal_may_close_itself_or_open_others_while_it_is_initialised()
    {
        host.Run(() => Main.LoadModalAsync("Test/a", () => Main.PopModalAsync()));
        AssertTold("a:init");
        Assert.Null(Main.TopModal);
        host.Run(() => Main.LoadModalAsync("Test/a", () => Main.LoadModalAsync("Test/b")));
        host.Run(1);
        AssertTold("a:init a:pushed a:entered b:init a:covered b:pushed b:entered");
        Assert.Equal("Test/b", Main.TopModal!.Key);
    }

    [Fact]
    public void What_fails_to_load_opens_nothing_and_blocks_nobody()
    {
        Assert.ThrowsAny<Exception>(() =>
            host.Run(() => Main.LoadModalAsync("Test/a", () => Task.FromException(new InvalidDataException())))
        );
        Assert.Throws<KeyNotFoundException>(() => host.Run(() => Main.LoadModalAsync("Test/nobody")));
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
        Ui.Tap(button.Middle);
        host.Run(() => opening);
        Assert.NotNull(Main.TopModal);
        Ui.Tap(button.Middle);
        Ui.Tap(button.Middle);
        host.Run(1);
        AssertTold("a:init a:pushed a:entered a:closed");
    }

    [Fact]
    public void Screens_stack_reload_and_go_back()
    {
        host.Run(() => Main.LoadScreenAsync("Test/a"));
        host.Run(() => Main.LoadScreenAsync("Test/b"));
        host.Run(() => Main.ReloadScreenAsync("Test/b", "new"));
        Assert.Equal(("new", 2), ((string)Main.CurrentScreen!.Args[0], Main.ScreenCount));
        host.Run(() => Main.LoadScreenAsync("Test/c"));
        host.Run(() => Main.PopToRootAsync());
        Assert.Equal("Test/a", Main.CurrentScreen!.Key);
        AssertTold(
            "a:init a:pushed a:entered b:init a:covered b:pushed b:entered b:init b:closed b:pushed b:entered c:init b:covered c:pushed c:entered b:closed c:closed a:again()"
        );
        host.Run(() => Main.PopScreenAsync());
        Assert.Equal("Test/a", Main.CurrentScreen!.Key);
    }

    [Fact]
    public void The_activity_lifts_even_while_it_comes()
    {
        Main.ShowActivity("Test/a", () => Wait.RealSeconds(0.5f)).Forget();
        host.Step();
        host.Run(() => Main.HideActivity("Test/a"));
        host.Run(1);
        Assert.False(Main.IsActivityOpen);
        Main.ShowActivity("Test/a").Forget();
        host.Step();
        host.Run(() => Main.HideActivity("Test/a"));
        host.Run(() => Main.HideActivity("Test/a"));
        host.Run(1);
        Assert.False(Main.IsActivityOpen);
        AssertTold("a:init a:init a:pushed a:closed");
    }

    [Fact]
    public void A_loading_cover_may_wait_for_the_screen_it_loads()
    {
        host.Run(() => Main.ShowActivity("Test/a", () => Main.LoadScreenAsync("Test/b")));
        AssertTold("a:init b:init b:pushed b:entered a:pushed a:entered");
    }

    [Fact]
    public void The_back_key_closes_the_top_once()
    {
        host.Run(() => Main.LoadScreenAsync("Test/a"));
        host.Run(() => Main.LoadScreenAsync("Test/b"));
        host.Run(() => Main.LoadModalAsync("Test/c"));
        Main.PressBack();
        Main.PressBack();
        host.Run(1);
        Assert.Equal((null, "Test/b"), (Main.TopModal?.Key, Main.CurrentScreen!.Key));
        Main.PressBack();
        host.Run(1);
        Assert.Equal("Test/a", Main.CurrentScreen!.Key);
    }
}
