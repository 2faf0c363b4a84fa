using System.Collections.Concurrent;

namespace Emberhold.Engine;

/// <summary>
/// One frame after the other, always in the same order: input, fixed steps (bodies move),
/// modules, tweens, component frames, resumed waits, late frames, what was destroyed
/// ends, layout. One thread runs all of it. What throws is logged, and the frame goes on.
/// </summary>
public static class MainLoop
{
    private const int MostFixedSteps = 8;

    private static readonly Roster Starting = new((c, i) => c.StartIndex = i),
        Frames = new((c, i) => c.FrameIndex = i),
        Fixed = new((c, i) => c.FixedIndex = i),
        Late = new((c, i) => c.LateIndex = i),
        App = new((c, i) => c.AppIndex = i);

    private static readonly ConcurrentQueue<Action> Posted = new();
    private static readonly List<SceneObject> Buried = [];
    private static double unspent;

    public static Phase Input { get; } = new();

    /// <summary>Once for each fixed step, right before the bodies move.</summary>
    public static Phase Physics { get; } = new();

    /// <summary>Before the component frames: the back key, units, bullets.</summary>
    public static Phase Modules { get; } = new();

    public static Phase Layout { get; } = new();

    /// <summary>Counts the starts of the game within this process; what belongs to an earlier one is stale.</summary>
    public static int Epoch { get; private set; }

    public static bool IsPaused { get; private set; }

    /// <summary>The last chance to save is over; nothing new begins.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>Runs something on the main thread, in the next frame. Any thread may call it.</summary>
    public static void Post(Action action) => Posted.Enqueue(action);

    public static void Step(double realSeconds)
    {
        Time.Advance(realSeconds);
        Input.Run();

        unspent += Time.Delta;
        // Fast time needs more of them: bodies must not fall behind the rest.
        float most = MostFixedSteps * Math.Max(1, Time.Scale);
        for (int i = 0; unspent >= Time.FixedDelta && i < most; i++)
        {
            unspent -= Time.FixedDelta;
            Fixed.Run(component => component.FixedStep());
            Physics.Run();
            Engine.Physics.Move();
        }
        // After a hiccup the world goes on from here instead of racing to catch up.
        if (unspent >= Time.FixedDelta)
            unspent = 0;

        Engine.Physics.Watch();
        Modules.Run();
        Tweens.Step();
        Starting.RunAndClear(component => component.Started());
        Frames.Run(component => component.Frame());
        for (int i = Posted.Count; i > 0 && Posted.TryDequeue(out var action); i--)
            Guard(action, "posted work");
        Wait.Resume();
        Late.Run(component => component.LateFrame());
        for (int i = 0; i < Buried.Count; i++)
            Guard(Buried[i].End, Buried[i]);
        Buried.Clear();
        Layout.Run();
    }

    /// <summary>The player looks elsewhere, or comes back.</summary>
    public static void Pause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        App.Run(component => component.AppPaused(paused));
    }

    /// <summary>The program is about to end: the last chance to save.</summary>
    public static void Quit()
    {
        App.Run(component => component.AppQuitting());
        IsQuitting = true;
    }

    /// <summary>Starts afresh: an empty scene, clocks at 0, new singletons.</summary>
    internal static void Reset()
    {
        Scene.Reset();
        PathMap.Current = null;
        Epoch++;
        (unspent, IsPaused, IsQuitting) = (0, false, false);
        foreach (var roster in new[] { Starting, Frames, Fixed, Late, App })
            roster.Clear();
        Buried.Clear();
        Posted.Clear();
        Wait.Reset();
        Tweens.Reset();
        Time.Reset();
    }

    internal static void Enter(Component component, Steps steps)
    {
        if ((steps & Steps.Start) != 0 && component.StartIndex != Roster.Done)
            Starting.Add(component);
        if ((steps & Steps.Frame) != 0)
            Frames.Add(component);
        if ((steps & Steps.Fixed) != 0)
            Fixed.Add(component);
        if ((steps & Steps.Late) != 0)
            Late.Add(component);
        if ((steps & Steps.App) != 0)
            App.Add(component);
    }

    internal static void Leave(Component component)
    {
        Starting.Remove(component.StartIndex);
        Frames.Remove(component.FrameIndex);
        Fixed.Remove(component.FixedIndex);
        Late.Remove(component.LateIndex);
        App.Remove(component.AppIndex);
    }

    internal static void Bury(SceneObject thing) => Buried.Add(thing);

    /// <summary>Runs a step of the game; what it throws is logged with its source and stops nothing else.</summary>
    public static void Guard(Action step, object source)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Exception(e, source);
        }
    }

    /// <summary>
    /// Components that take part in a step, in the order they came. They
    /// may come and go while it runs; newcomers wait for the next time.
    /// </summary>
    private sealed class Roster(Action<Component, int> place)
    {
        /// <summary>Marks what has started and never will again.</summary>
        public const int Done = -2;

        private readonly List<Component?> members = [];
        private int gaps;

        public void Add(Component component)
        {
            place(component, members.Count);
            members.Add(component);
        }

        public void Remove(int index)
        {
            if (index < 0)
                return;
            place(members[index]!, -1);
            members[index] = null;
            gaps++;
        }

        public void Run(Action<Component> step)
        {
            for (int i = 0, count = members.Count; i < count && i < members.Count; i++)
            {
                if (members[i] is { } component)
                    Try(step, component);
            }
            if (gaps > 0)
                Close();
        }

        public void RunAndClear(Action<Component> step)
        {
            if (members.Count == 0)
                return;
            for (int i = 0; i < members.Count; i++)
            {
                if (members[i] is not { } component)
                    continue;
                members[i] = null;
                place(component, Done);
                Try(step, component);
            }
            Clear();
        }

        public void Clear()
        {
            members.Clear();
            gaps = 0;
        }

        private static void Try(Action<Component> step, Component component)
        {
            try
            {
                step(component);
            }
            catch (Exception e)
            {
                Log.Exception(e, component);
            }
        }

        private void Close()
        {
            int to = 0;
            for (int i = 0; i < members.Count; i++)
            {
                if (members[i] is not { } component)
                    continue;
                members[to] = component;
                place(component, to++);
            }
            members.RemoveRange(to, members.Count - to);
            gaps = 0;
        }
    }
}

/// <summary>A moment of every frame that the engine's parts and the game hook into. Handlers run in the order they came.</summary>
public sealed class Phase
{
    private Action[] handlers = [];

    public void Add(Action handler, Lifetime? lifetime = null)
    {
        handlers = [.. handlers, handler];
        lifetime?.OnEnd(() => Remove(handler));
    }

    public void Remove(Action handler) => handlers = [.. handlers.Where(other => other != handler)];

    internal void Run()
    {
        foreach (var handler in handlers)
            MainLoop.Guard(handler, handler.Target ?? handler.Method);
    }
}
