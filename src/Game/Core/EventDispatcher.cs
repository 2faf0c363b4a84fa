namespace Emberhold.Core;

/// <summary>
/// Events with a sender, and perhaps a value. Quests count by them,
/// screens refresh. All listeners have run when the sender goes on.
/// </summary>
public sealed class EventDispatcher : Singleton<EventDispatcher>
{
    private readonly Dictionary<AnyEvent, HandlerList<Delegate>> listeners = [];

    /// <summary>Calls back until it is removed or its lifetime ends. Registered twice, it is called twice.</summary>
    public void RegisterListener(AnyEvent id, Action callback, Lifetime? lifetime = null) => Register(id, callback, lifetime);

    /// <summary>The same, with the value.</summary>
    public void RegisterListener<T>(GameEvent<T> id, Action<T> callback, Lifetime? lifetime = null) =>
        Register(id, callback, lifetime);

    private void Register(AnyEvent id, Delegate callback, Lifetime? lifetime)
    {
        if (!listeners.TryGetValue(id, out var list))
            listeners[id] = list = new();
        list.Add(callback);
        lifetime?.OnEnd(() => list.Remove(callback));
    }

    public void RemoveListener(AnyEvent id, Delegate callback)
    {
        if (listeners.TryGetValue(id, out var list))
            list.Remove(callback);
    }

    public void PostEvent(object sender, GameEvent id)
    {
        if (Listeners(sender, id) is { } list)
            list.Run(static (listener, _) => ((Action)listener)(), 0);
    }

    public void PostEvent<T>(object sender, GameEvent<T> id, T value)
    {
        if (Listeners(sender, id) is { } list)
            list.Run(
                static (listener, value) =>
                {
                    if (listener is Action<T> wantsValue)
                        wantsValue(value);
                    else
                        ((Action)listener)();
                },
                value
            );
    }

    /// <summary>Whoever has been destroyed has nothing to say any more.</summary>
    private HandlerList<Delegate>? Listeners(object sender, AnyEvent id)
    {
        if (sender is not (Component { IsDestroyed: true } or SceneObject { IsDestroyed: true }))
            return listeners.GetValueOrDefault(id);
        Log.Warning($"{id} was posted by something destroyed: {sender}", this);
        return null;
    }
}

public static class EventDispatcherExtension
{
    public static void PostEvent(this object sender, GameEvent id) => EventDispatcher.Instance.PostEvent(sender, id);

    public static void PostEvent<T>(this object sender, GameEvent<T> id, T value) =>
        EventDispatcher.Instance.PostEvent(sender, id, value);

    /// <summary>The view is built anew whenever it hears one of these.</summary>
    public static void RefreshOn(this View view, params ReadOnlySpan<AnyEvent> news)
    {
        foreach (var one in news)
            EventDispatcher.Instance.RegisterListener(one, view.Refresh, view.Lifetime);
    }

    /// <summary>The same for a message.</summary>
    public static void RefreshOn<T>(this View view) =>
        MessageManager.Instance.SubscriberGlobal<T>(_ => view.Refresh(), view.Lifetime);

    /// <summary>The view closes when it hears this, and what it is about has gone with it.</summary>
    public static void CloseOn(this View view, AnyEvent news, Func<bool>? isGone = null) =>
        EventDispatcher.Instance.RegisterListener(
            news,
            () =>
            {
                if (isGone?.Invoke() != false)
                    view.Close();
            },
            view.Lifetime
        );
}
