namespace Emberhold.Core;

/// <summary>Numbered events with a sender and perhaps a parameter. Quests count by them, screens refresh. All listeners have run when the sender goes on.</summary>
public sealed class EventDispatcher : Singleton<EventDispatcher>
{
    private readonly Dictionary<EventDispatcherIDs, HandlerList<Action<object, object?>>> listeners = [];

    /// <summary>Calls back with the sender and the parameter, until it is removed or its lifetime ends. Registered twice, it is called twice.</summary>
    public void RegisterListener(EventDispatcherIDs id, Action<object, object?> callback, Lifetime? lifetime = null)
    {
        if (!listeners.TryGetValue(id, out var list))
            listeners[id] = list = new();
        list.Add(callback);
        lifetime?.OnEnd(() => list.Remove(callback));
    }

    public void RemoveListener(EventDispatcherIDs id, Action<object, object?> callback)
    {
        if (listeners.TryGetValue(id, out var list))
            list.Remove(callback);
    }

    /// <summary>Whoever has been destroyed has nothing to say any more.</summary>
    public void PostEvent(object sender, EventDispatcherIDs id, object? param = null)
    {
        if (sender is Component { IsDestroyed: true } or SceneObject { IsDestroyed: true })
        {
            Log.Warning($"{id} was posted by something destroyed: {sender}", this);
            return;
        }
        if (listeners.TryGetValue(id, out var list))
            list.Run(static (listener, told) => listener(told.sender, told.param), (sender, param));
    }
}

public static class EventDispatcherExtension
{
    public static void PostEvent(this object sender, EventDispatcherIDs id, object? param = null) =>
        EventDispatcher.Instance.PostEvent(sender, id, param);
}
