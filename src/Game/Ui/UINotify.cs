namespace Emberhold.Ui;

/// <summary>Tests of what waits. Each folder brings those of its own; they are found wherever they are written.</summary>
public interface INotices
{
    IEnumerable<(NotifyType Type, Func<int, bool> Test)> Tests { get; }
}

/// <summary>A red dot on a widget while one of its conditions holds. It looks again whenever something was claimed, bought or raised, and now and then because time passes.</summary>
public sealed class UINotify(Widget widget, int id, NotifyType[] types) : Component
{
    private const float Again = 10;

    private static readonly Lazy<Dictionary<NotifyType, Func<int, bool>>> Known = new(() =>
        Registry.MakeAll<INotices>().SelectMany(notices => notices.Tests).ToDictionary(row => row.Type, row => row.Test)
    );

    /// <summary>Whether something waits. A test that fails answers no: a missing row must not cost the player a screen.</summary>
    /// <param name="id">The hero, building, pack or slot that is meant.</param>
    public static bool CanShowNotify(NotifyType type, int id = 0)
    {
        if (!Known.Value.TryGetValue(type, out var test))
            return false;
        try
        {
            return test(id);
        }
        catch (Exception e)
        {
            Log.Exception(e, type);
            return false;
        }
    }

    /// <summary>The first that holds is enough.</summary>
    public static bool CanShowNotify(IEnumerable<NotifyType> types, int id = 0) => types.Any(type => CanShowNotify(type, id));

    protected override void Created()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNotify, () => Refresh(), Lifetime);
        FastInvoke.Instance.InvokeRepeat(Refresh, 0, Again, unTimeScale: true, Lifetime);
    }

    private void Refresh() => widget.Badge(CanShowNotify(types, id));
}

public static class NotifySettings
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>A red dot while one of these waits.</summary>
        public T Notify(params NotifyType[] types) => widget.Notify(0, types);

        public T Notify(int id, params NotifyType[] types)
        {
            widget.Add(new UINotify(widget, id, types));
            return widget;
        }
    }
}
