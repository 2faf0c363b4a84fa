namespace Emberhold.Engine;

/// <summary>Runs the same frames as the window, without one and as fast as the machine can. There is one at a time.</summary>
public sealed class HeadlessHost : IDisposable
{
    private readonly SynchronizationContext? before = SynchronizationContext.Current;

    public HeadlessHost() => Host.Begin();

    public void Step(float seconds = 1 / 60f) => MainLoop.Step(seconds);

    /// <summary>Lets the game run for so long.</summary>
    public void Run(float seconds, float frame = 1 / 60f)
    {
        for (float left = seconds; left > 0.0001f; left -= frame)
            Step(Math.Min(left, frame));
    }

    /// <summary>Runs frames until something has finished, and returns or throws what it did.</summary>
    public void Run(Func<Task> work, float mostSeconds = 60) => Finish(work(), mostSeconds).GetAwaiter().GetResult();

    public T Run<T>(Func<Task<T>> work, float mostSeconds = 60) =>
        ((Task<T>)Finish(work(), mostSeconds)).GetAwaiter().GetResult();

    public void Dispose()
    {
        MainLoop.Reset();
        SynchronizationContext.SetSynchronizationContext(before);
    }

    private Task Finish(Task task, float mostSeconds)
    {
        // Work on other threads takes real time; don't let simulated seconds run away from it.
        var patience = System.Diagnostics.Stopwatch.StartNew();
        for (float waited = 0; !task.IsCompleted; waited += 1 / 60f)
        {
            Step();
            if (waited < mostSeconds)
                continue;
            if (patience.Elapsed.TotalSeconds > mostSeconds)
                throw new TimeoutException($"Not finished after {mostSeconds} seconds.");
            Thread.Sleep(1);
        }
        return task;
    }
}

/// <summary>What a window, or a program without one, does before its first frame.</summary>
public static class Host
{
    /// <summary>Starts afresh on this thread: an empty scene, clocks at 0, new singletons.</summary>
    public static void Begin()
    {
        MainLoop.Reset();
        SynchronizationContext.SetSynchronizationContext(new LoopContext());
    }
}
