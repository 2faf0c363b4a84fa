namespace Emberhold.Engine;

/// <summary>
/// What was started together ends together: waits by the token,
/// subscriptions and tweens by being listed. Nobody unsubscribes by hand.
/// </summary>
/// <param name="isOver">Whoever first asks when all is over begins nothing any more.</param>
public sealed class Lifetime(bool isOver = false) : IDisposable
{
    private CancellationTokenSource? source;
    private List<IDisposable>? things;

    /// <summary>One that never ends.</summary>
    public static readonly Lifetime Endless = new();

    public bool IsOver { get; private set; } = isOver;

    public CancellationToken Token
    {
        get
        {
            if (source == null)
            {
                source = new();
                if (IsOver)
                    source.Cancel();
            }
            return source.Token;
        }
    }

    public void Add(IDisposable thing)
    {
        if (IsOver)
            thing.Dispose();
        else if (this != Endless)
            (things ??= []).Add(thing);
    }

    public void OnEnd(Action action) => Add(new Ending(action));

    /// <summary>Again and again until it ends, first when the time is up; in real time, which goes on during the pause.</summary>
    public void Every(float seconds, Action action)
    {
        Repeat().Forget();

        async Task Repeat()
        {
            while (true)
            {
                await Wait.RealSeconds(seconds, Token);
                // Once it fails, it may still work the next time.
                MainLoop.Guard(action, action.Target ?? this);
            }
        }
    }

    /// <summary>Ends all that hangs on it, the latest first. A second time is harmless.</summary>
    public void End()
    {
        if (IsOver)
            return;
        IsOver = true;
        source?.Cancel();
        for (int i = (things?.Count ?? 0) - 1; i >= 0; i--)
        {
            try
            {
                things![i].Dispose();
            }
            catch (Exception e)
            {
                Log.Exception(e, things![i]);
            }
        }
        things = null;
    }

    public void Dispose() => End();

    private sealed class Ending(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
