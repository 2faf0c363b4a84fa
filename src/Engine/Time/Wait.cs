using System.Runtime.CompilerServices;

namespace Emberhold.Engine;

/// <summary>
/// Waits on the main loop. They never end inside the call, and go on in the order they began.
/// A cancelled wait ends at the next frame and skips the rest of its method.
/// </summary>
public static class Wait
{
    private static List<Waiter> waiting = [],
        next = [];

    /// <summary>Game time: the pause stops it.</summary>
    public static Task Seconds(float seconds, CancellationToken ct = default) => Start(new(ct) { Due = Time.Now + seconds });

    public static Task RealSeconds(float seconds, CancellationToken ct = default) =>
        Start(new(ct) { Due = Time.RealNow + seconds, IsReal = true });

    public static Task NextFrame(CancellationToken ct = default) => Start(new(ct));

    /// <summary>Tests once a frame, first in the next one.</summary>
    public static Task Until(Func<bool> test, CancellationToken ct = default) => Start(new(ct) { Test = test });

    /// <summary>Lets something run by itself. What fails is logged; what was cancelled is forgotten.</summary>
    public static async void Forget(this Task task, [CallerMemberName] string source = "")
    {
        if (task.IsCompletedSuccessfully)
            return;
        try
        {
            await task;
        }
        catch (OperationCanceledException) { }
        catch (Exception e)
        {
            Log.Exception(e, source);
        }
    }

    internal static void Resume()
    {
        if (waiting.Count == 0)
            return;
        var now = waiting;
        // What starts to wait meanwhile lands behind those that still wait.
        (waiting, next) = (next, now);
        int keep = 0;
        for (int i = 0; i < now.Count; i++)
            if (!now[i].TryEnd())
                now[keep++] = now[i];
        now.RemoveRange(keep, now.Count - keep);
        now.AddRange(waiting);
        waiting.Clear();
        (waiting, next) = (now, waiting);
    }

    internal static void Reset() => waiting.Clear();

    private static Task Start(Waiter waiter)
    {
        waiting.Add(waiter);
        return waiter.Task;
    }

    private sealed class Waiter(CancellationToken ct) : TaskCompletionSource
    {
        private readonly long since = Time.FrameCount;

        public double Due;
        public bool IsReal;
        public Func<bool>? Test;

        public bool TryEnd()
        {
            if (ct.IsCancellationRequested)
                return TrySetCanceled(ct);
            if (Time.FrameCount <= since || (IsReal ? Time.RealNow : Time.Now) < Due)
                return false;
            try
            {
                return Test?.Invoke() != false && TrySetResult();
            }
            catch (Exception e)
            {
                return TrySetException(e);
            }
        }
    }
}

/// <summary>
/// Brings what ran elsewhere (files, decoding, the network) back to
/// the main loop. What comes back after a new start is forgotten.
/// </summary>
internal sealed class LoopContext : SynchronizationContext
{
    private readonly int start = MainLoop.Epoch;

    public override void Post(SendOrPostCallback callback, object? state) =>
        MainLoop.Post(() =>
        {
            if (start == MainLoop.Epoch)
                callback(state);
        });

    public override SynchronizationContext CreateCopy() => this;
}
