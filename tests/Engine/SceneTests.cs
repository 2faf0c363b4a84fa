/*
 * Checks the loop around scene objects: the order of component steps, errors within a frame,
 * places in the world, waits, tweens and work from other threads. The host drives the frames by
 * Step and Run, and nothing in the scene moves on between them. Teller components and waiting
 * tasks write words into the shared list Told, whose content and order the tests then compare.
 */
using System.Numerics;
using Emberhold.Engine;

namespace Emberhold.Tests;

public sealed class SceneTests : IDisposable
{
    /// <summary>
    /// Static, because components are created by type and have no way to reach the test. The
    /// constructor empties it before each test.
    /// </summary>
    private static readonly List<string> Told = [];

    private readonly HeadlessHost host = new();

    public SceneTests() => Told.Clear();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Steps_come_in_order_and_only_while_it_lives()
    {
        var thing = new SceneObject("thing");
        thing.Add<Teller>();
        // The object has no parent yet. Had it been enabled on Add, this call would put a
        // "disabled" into the list, and the step while it is inactive must add nothing either.
        thing.SetActive(false);
        thing.Parent = Scene.Root;
        host.Step();
        thing.SetActive(true);
        host.Step();
        thing.Destroy();
        Assert.False(thing.Exists());
        host.Step();
        Assert.Equal("created enabled started frame late disabled destroyed", string.Join(' ', Told));
    }

    [Fact]
    public void A_console_on_a_full_disk_stops_nobody()
    {
        var (console, told) = (Console.Error, 0);
        void Count(LogLevel level, string text, object? source) => told++;
        Log.Written += Count;
        // The error stream belongs to the whole process, so it is put back in a finally. The
        // listener must hear the message once, although writing it to the console throws.
        Console.SetError(new FullDisk());
        try
        {
            Log.Error("heard");
        }
        finally
        {
            Console.SetError(console);
        }
        Log.Written -= Count;
        Assert.Equal(1, told);
    }

    private sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void What_throws_does_not_stop_the_frame()
    {
        // The thrower is added first, so the teller gets its frame only if the loop goes on after
        // the exception.
        new SceneObject("bad", Scene.Root).Add<Thrower>();
        new SceneObject("good", Scene.Root).Add<Teller>();
        int logged = 0;
        void Count(LogLevel level, string text, object? source) => logged++;
        Log.Written += Count;
        host.Step();
        Log.Written -= Count;
        Assert.Contains("frame", Told);
        Assert.Equal(1, logged);
    }

    [Fact]
    public void World_places_follow_parents()
    {
        var parent = new SceneObject("parent", Scene.Root)
        {
            Position = new(10, 0),
            Rotation = 90,
            Scale = new(2, 2),
        };
        var child = new SceneObject("child", parent) { Position = new(1, 0) };
        // The child's (1, 0) is scaled to (2, 0), turned by 90 degrees to (0, 2) and moved by the
        // parent to (10, 2).
        Assert.True(Vector2.Distance(new(10, 2), child.WorldPosition) < 0.001f);
        parent.Position = default;
        Assert.True(Vector2.Distance(new(0, 2), child.WorldPosition) < 0.001f);
        // Setting a world place has to undo the parent's turn and scale: here the local place
        // becomes (2.5, -2.5).
        child.WorldPosition = new(5, 5);
        Assert.True(Vector2.Distance(new(5, 5), child.WorldPosition) < 0.001f);
    }

    [Fact]
    public void Waits_never_end_inside_the_call_and_keep_their_order()
    {
        async Task Say(string word, Task wait)
        {
            await wait;
            Told.Add(word);
        }

        Say("frame", Wait.NextFrame()).Forget();
        Say("second", Wait.Seconds(0.05f)).Forget();
        Say("real", Wait.RealSeconds(0.05f)).Forget();
        Say("until", Wait.Until(() => true)).Forget();
        // Even a condition that is already true must not go on within the call, so the list is
        // still empty before the first step.
        Assert.Empty(Told);
        host.Step();
        Assert.Equal(["frame", "until"], Told);
        // At scale 0 game time stands still while real time passes, so only the real wait can end.
        // The other ends once the scale is back at 1.
        Time.Scale = 0;
        host.Run(1);
        Assert.Equal("real", Told[^1]);
        Time.Scale = 1;
        host.Run(0.1f);
        Assert.Equal("second", Told[^1]);
    }

    [Fact]
    public void A_lifetime_ends_waits_and_tweens()
    {
        var thing = new SceneObject("thing", Scene.Root);
        async Task Go()
        {
            await Wait.Seconds(0.1f, thing.Lifetime.Token);
            Told.Add("went on");
        }

        Go().Forget();
        var tween = thing.TweenMove(new(1, 0), 1);
        // Half of the wait is over and the tween of one second is under way, so both are cut off
        // in the middle. Afterwards 0.25 seconds have passed in total, so the tween can't be over
        // by itself.
        host.Run(0.05f);
        Assert.NotEqual(default, thing.Position);
        thing.Destroy();
        host.Run(0.2f);
        Assert.Empty(Told);
        Assert.True(tween.IsOver);
    }

    [Fact]
    public void Work_from_other_threads_comes_back_to_the_loop()
    {
        int here = Environment.CurrentManagedThreadId;
        int after = host.Run(async () =>
        {
            // The pause runs on a pool thread, and what follows the await must be back on the
            // thread that called Run.
            await Task.Run(() => Thread.Sleep(5));
            return Environment.CurrentManagedThreadId;
        });
        Assert.Equal(here, after);
    }

    [Fact]
    public void Work_that_an_earlier_start_began_is_forgotten()
    {
        var elsewhere = new TaskCompletionSource();
        bool isTold = false;
        // Tell runs up to its await at once and so belongs to the first host. Its task is
        // completed only after the second host has started, which must not carry it on.
        Tell().Forget();
        using var next = new HeadlessHost();
        elsewhere.SetResult();
        next.Run(0.1f);
        Assert.False(isTold);

        async Task Tell()
        {
            await elsewhere.Task;
            isTold = true;
        }
    }

    private sealed class Thrower : Component
    {
        protected override void Frame() => throw new InvalidOperationException("bad frame");
    }

    private sealed class Teller : Component
    {
        protected override void Created() => Told.Add("created");

        protected override void OnEnabled() => Told.Add("enabled");

        protected override void OnDisabled() => Told.Add("disabled");

        protected override void Started() => Told.Add("started");

        protected override void Frame() => Told.Add("frame");

        protected override void LateFrame() => Told.Add("late");

        protected override void Destroyed() => Told.Add("destroyed");
    }
}
