namespace Emberhold.Core;

/// <summary>
/// Handlers in the order they came. They may come, go and call each other while it runs: all that were there at the start
/// and haven't left since are called. Leaving costs the same however many there are.
/// </summary>
internal sealed class HandlerList<T>
    where T : Delegate
{
    private readonly List<T?> handlers = [];
    private readonly Dictionary<T, int> places = [];
    private int gaps,
        doubles,
        running;

    public void Add(T handler)
    {
        if (!places.TryAdd(handler, handlers.Count))
            doubles++;
        handlers.Add(handler);
    }

    /// <summary>Takes the handler out once: the first one, where it stands there several times.</summary>
    public bool Remove(T handler)
    {
        if (!places.Remove(handler, out int place))
            return false;
        handlers[place] = null;
        gaps++;
        if (doubles > 0 && handlers.IndexOf(handler, place + 1) is > -1 and var next)
        {
            places[handler] = next;
            doubles--;
        }
        if (running == 0 && gaps > 16 && gaps * 2 > handlers.Count)
            Close();
        return true;
    }

    public void Run<TState>(Action<T, TState> call, TState state)
    {
        running++;
        for (int i = 0, count = handlers.Count; i < count; i++)
        {
            if (handlers[i] is not { } handler)
                continue;
            try
            {
                call(handler, state);
            }
            catch (Exception e)
            {
                Log.Exception(e, handler.Target ?? handler.Method);
            }
        }
        running--;
    }

    private void Close()
    {
        handlers.RemoveAll(handler => handler == null);
        gaps = 0;
        places.Clear();
        for (int i = 0; i < handlers.Count; i++)
            places.TryAdd(handlers[i]!, i);
    }
}
