/*
 * Tests the services the game is built on: events, messages, delayed calls, modules, single
 * managers, weighted draws and texts. xUnit makes a new instance of the class for each test, so
 * each has its own host, which Dispose ends, and its own empty list. Callbacks write into that
 * list, which makes its order the order of the calls. Tests move time on with host.Step or
 * host.Run; what takes effect at the next tick needs one of them before it can be checked.
 */
using Emberhold.Config;

namespace Emberhold.Tests;

public sealed class CoreTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<string> heard = [];

    public void Dispose() => host.Dispose();

    [Fact]
    public void Whoever_was_there_at_the_start_hears_an_event_unless_it_has_left()
    {
        var events = EventDispatcher.Instance;
        var cut = EventDispatcherIDs.CutTree;
        // Changes the listeners in the middle of a post. The post keeps to those who were there at
        // its start, but leaves out who was removed meanwhile: Third stays silent and the newcomer
        // isn't called by this post.
        void First(int tree)
        {
            heard.Add("first");
            events.RemoveListener(cut, First);
            // Naming the method makes a new delegate, so the removal has to match by target and
            // method, not by reference.
            events.RemoveListener(cut, Third);
            events.RegisterListener(cut, () => heard.Add("newcomer"));
        }
        void Third() => heard.Add("third");
        events.RegisterListener(cut, First);
        // Stands between the others on purpose: its exception must not keep the later listeners
        // from hearing.
        events.RegisterListener(cut, () => throw new InvalidOperationException("on purpose"));
        events.RegisterListener(cut, Third);
        events.RegisterListener(cut, tree => heard.Add($"last {tree}"));

        events.PostEvent(this, cut, 5);
        Assert.Equal(["first", "last 5"], heard);
    }

    [Fact]
    public void A_handler_that_subscribes_again_hears_a_message_once_and_ends_with_its_owner()
    {
        var owner = new SceneObject("owner", Scene.Root);
        void Hear(StopMoveMessage message) => heard.Add("stop");
        // Subscribing the same handler again replaces the earlier subscription, so a hundred calls
        // leave one.
        for (int i = 0; i < 100; i++)
            MessageManager.Instance.SubscriberGlobal<StopMoveMessage>(Hear, owner.Lifetime);
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        Assert.Equal(["stop"], heard);

        // An earlier listener's end is nothing to the present one.
        Lifetime earlier = new();
        MessageManager.Instance.SubscriberGlobal<StopMoveMessage>(Hear, earlier);
        MessageManager.Instance.SubscriberGlobal<StopMoveMessage>(Hear, owner.Lifetime);
        // This lifetime belongs to a subscription that has been replaced since, so its end must
        // not take away the one tied to the owner.
        earlier.End();
        heard.Clear();
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        Assert.Equal(["stop"], heard);

        owner.Destroy();
        // The destruction gets a tick to take effect. The message after it adds nothing; the
        // single entry left is the one heard before.
        host.Step();
        MessageManager.Instance.PublisherGlobal(new StopMoveMessage());
        Assert.Single(heard);
    }

    [Fact]
    public void Delayed_calls_keep_game_time_or_real_time_and_can_be_cancelled()
    {
        int id = FastInvoke.Instance.Invoke(() => heard.Add("game"), 0.5f),
            real = FastInvoke.Instance.Invoke(() => heard.Add("real"), 0.5f, unTimeScale: true);
        // With a delay of 0 the first beat comes during this very call, before any time has
        // passed.
        int beat = FastInvoke.Instance.InvokeRepeat(() => heard.Add("beat"), 0, 0.4f, unTimeScale: true);
        Assert.Equal([1, 2, 3], [id, real, beat]);
        Assert.Equal(["beat"], heard);

        // Game time stands still for one real second: a beat comes at 0.4, "real" at 0.5 and a
        // beat at 0.8, while "game" has its whole half second still to wait.
        Time.Scale = 0;
        host.Run(1);
        Assert.Equal(["beat", "beat", "real", "beat"], heard);
        // Cancelling also sets the caller's id to 0. The four entries so far and the late "game"
        // make five.
        FastInvoke.Instance.CancelInvoke(ref beat);
        Time.Scale = 1;
        host.Run(1);
        Assert.Equal((0, "game", 5), (beat, heard[^1], heard.Count));
    }

    [Fact]
    public void Modules_come_and_go_at_the_next_tick_and_come_back_to_their_place()
    {
        var modules = UpdateManager.Instance;
        Module a = new("a", heard),
            b = new("b", heard);
        modules.Register(a);
        modules.Register(b);
        host.Step();
        modules.Unregister(a);
        host.Step();
        modules.Register(a);
        host.Step();
        // The three steps give "a b", "b" and "a b": the module that returns runs before b again,
        // not after it.
        Assert.Equal(["a", "b", "b", "a", "b"], heard);
    }

    [Fact]
    public void A_second_manager_goes_away_without_setting_up()
    {
        var first = Manager.Instance;
        new SceneObject("another", Scene.Root).Add(new Manager());
        host.Step();
        Assert.Same(first, Manager.Instance);
        Assert.Equal(1, first.SetUps);

        first.Owner.Destroy();
        host.Step();
        // IsNull is asked first, because reading Instance makes a new manager.
        Assert.True(Manager.IsNull);
        Assert.NotSame(first, Manager.Instance);
    }

    [Fact]
    public void Weights_decide_and_nothing_of_weight_zero_is_drawn()
    {
        GameRandom.Rules.Seed(7);
        int[] drawn = RandomUtils.RandomChoicesFollowingDistribution([0, 1, 3, 0], 4000);
        Assert.DoesNotContain(0, drawn);
        Assert.DoesNotContain(3, drawn);
        // Index 2 has 3 of 4 parts of the weight, so about 3000 of 4000 draws. The margin of 150
        // is more than five standard deviations, and the seed makes the draws repeatable.
        Assert.InRange(drawn.Count(i => i == 2), 2850, 3150);
    }

    [Fact]
    public void Texts_are_found_filled_and_never_throw()
    {
        LocalizeUtils.Open();
        Assert.Equal("Tally", LocalizeUtils.GetNameHero(1));
        // An unknown key comes back as itself from GetText, but as an empty text from
        // GetFormattedText.
        Assert.Equal("no/such_text", LocalizeUtils.GetText("no/such_text"));
        Assert.Equal("", LocalizeUtils.GetFormattedText("no/such_text", 1));
        Assert.Equal("", LocalizeUtils.GetFormattedText("toast_message/x_reach_level", 1));
        // A short form brings its own dot to the end of a sentence; three dots are meant.
        string full = LocalizeUtils.GetFormattedText("toast_message/not_enough_condition", "<color=red>309 Tsd.</color>. 12...");
        // The doubled dot is found although a closing tag stands between the two.
        Assert.EndsWith("309 Tsd.</color> 12...", full);
        Assert.Contains("5,000", LocalizeUtils.GetDescAchievementQuest(5, 5000));
        Assert.NotEqual(LocalizeUtils.GetDescDailyQuest(1, 15), LocalizeUtils.GetDescDailyQuest(11, 5));
        foreach (var kind in Enum.GetValues<ConditionStarCampaign>())
            Assert.NotEqual("", Descriptions.GetDescObjectiveCampaign(new(kind, 2)));
    }

    private sealed class Module(string name, List<string> heard) : IUpdatable
    {
        public void UpdateManually() => heard.Add(name);
    }

    private sealed class Manager : MonoSingletonDontDestroy<Manager>
    {
        public int SetUps { get; private set; }

        protected override void SetUp() => SetUps++;
    }
}
