namespace Emberhold.Core;

/// <summary>Typed messages, for what crosses from one concern to another. All handlers have run when the publisher goes on.</summary>
public sealed class MessageManager : Singleton<MessageManager>
{
    private readonly Dictionary<Type, object> lists = [];

    /// <summary>For whom a handler listens: whoever subscribed it last.</summary>
    private readonly Dictionary<Delegate, Lifetime> owners = [];

    public void PublisherGlobal<T>(T message)
    {
        if (lists.TryGetValue(typeof(T), out object? list))
            ((HandlerList<Action<T>>)list).Run(static (handler, message) => handler(message), message);
    }

    /// <summary>Calls the handler for every message of this type, until it leaves or its lifetime ends. Subscribing again replaces.</summary>
    public void SubscriberGlobal<T>(Action<T> handler, Lifetime? lifetime = null)
    {
        if (!lists.TryGetValue(typeof(T), out object? list))
            lists[typeof(T)] = list = new HandlerList<Action<T>>();
        var handlers = (HandlerList<Action<T>>)list;
        handlers.Remove(handler);
        handlers.Add(handler);
        if (lifetime == null)
        {
            owners.Remove(handler);
            return;
        }
        owners[handler] = lifetime;
        lifetime.OnEnd(() =>
        {
            if (owners.GetValueOrDefault(handler) == lifetime && owners.Remove(handler))
                handlers.Remove(handler);
        });
    }
}
