namespace Emberhold.Core;

/// <summary>Tells that something has happened, by number. Whoever listened when it was posted and still does hears of it, in the order of registration, before the post returns.</summary>
public sealed class EventDispatcher : Singleton<EventDispatcher>
{
    private readonly Dictionary<EventDispatcherIDs, List<Action<object, object?>>> listeners = [];

    /// <summary>Sender and parameter reach the callback, until its lifetime ends or it is removed.</summary>
    public void RegisterListener(EventDispatcherIDs id, Action<object, object?> callback, Lifetime? lifetime = null)
    {
        if (!listeners.TryGetValue(id, out var list)) listeners[id] = list = [];
        list.Add(callback);
        lifetime?.OnEnd(() => RemoveListener(id, callback));
    }

    public void RemoveListener(EventDispatcherIDs id, Action<object, object?> callback) => listeners.GetValueOrDefault(id)?.Remove(callback);

    public void PostEvent(object sender, EventDispatcherIDs id, object? param = null)
    {
        if (!listeners.TryGetValue(id, out var list) || list.Count == 0) return;
        foreach (var listener in list.ToArray())
        {
            if (!list.Contains(listener)) continue;
            try { listener(sender, param); }
            catch (Exception e) { Log.Exception(e, id); }
        }
    }
}

public static class EventDispatcherExtension
{
    public static void PostEvent(this object sender, EventDispatcherIDs id, object? param = null) => EventDispatcher.Instance.PostEvent(sender, id, param);
}
