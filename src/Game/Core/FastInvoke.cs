namespace Emberhold.Core;

/// <summary>
/// Calls back later, or again and again. Tasks have ids from 1 that are never used twice; 0 is no task.
/// What should end with its owner gets the owner's lifetime.
/// </summary>
public sealed class FastInvoke : Singleton<FastInvoke>
{
    private readonly Dictionary<int, CancellationTokenSource> tasks = [];
    private int lastId;

    /// <summary>Once, never inside this call. <paramref name="unTimeScale"/>: in real time, which goes on during the pause.</summary>
    public int Invoke(Action callback, float timeDelay, bool unTimeScale = false, Lifetime? lifetime = null)
    {
        int id = Begin(lifetime, out var token);
        Run().Forget();
        return id;

        async Task Run()
        {
            await Delay(timeDelay, unTimeScale, token);
            tasks.Remove(id);
            callback();
        }
    }

    /// <summary>After the delay and then at every interval. Without a delay the first call happens inside this one.</summary>
    public int InvokeRepeat(Action callback, float timeDelay, float interval, bool unTimeScale = false, Lifetime? lifetime = null)
    {
        int id = Begin(lifetime, out var token);
        Run().Forget();
        return id;

        async Task Run()
        {
            if (timeDelay > 0)
                await Delay(timeDelay, unTimeScale, token);
            while (!token.IsCancellationRequested)
            {
                MainLoop.Guard(callback, callback.Target ?? this);
                await Delay(interval, unTimeScale, token);
            }
        }
    }

    public void CancelInvoke(int taskId)
    {
        if (tasks.Remove(taskId, out var source))
            source.Cancel();
    }

    /// <summary>Also sets the caller's id to 0, so that it tells whether a task is pending.</summary>
    public void CancelInvoke(ref int taskId)
    {
        if (taskId < 0)
            return;
        CancelInvoke(taskId);
        taskId = 0;
    }

    private static Task Delay(float seconds, bool unTimeScale, CancellationToken token) =>
        unTimeScale ? Wait.RealSeconds(Math.Max(0, seconds), token) : Wait.Seconds(Math.Max(0, seconds), token);

    private int Begin(Lifetime? lifetime, out CancellationToken token)
    {
        int id = ++lastId;
        var source = new CancellationTokenSource();
        tasks[id] = source;
        token = source.Token;
        lifetime?.OnEnd(() => CancelInvoke(id));
        return id;
    }
}
