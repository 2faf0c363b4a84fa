namespace Emberhold.Shared;

/// <summary>Tests of what waits. Each folder brings those of its own; they are found wherever they are written.</summary>
public interface INotices
{
    IEnumerable<(NotifyType Type, Func<int, bool> Test)> Tests { get; }
}

/// <summary>
/// A red dot on a widget while something waits there. It looks again whenever
/// something was claimed, bought or raised, and now and then because time passes.
/// </summary>
public sealed class UINotify(Widget widget, Func<bool> waits) : Component
{
    private const float Again = 10;

    private static readonly Lazy<Dictionary<NotifyType, Func<int, bool>>> Known = new(() =>
        Registry.MakeAll<INotices>().SelectMany(notices => notices.Tests).ToDictionary(row => row.Type, row => row.Test)
    );

    /// <summary>Whether something waits.</summary>
    /// <param name="id">The hero, building, pack or slot that is meant.</param>
    public static bool CanShowNotify(NotifyType type, int id = 0) =>
        type != NotifyType.None && Holds(() => TestOf(type)(id), type);

    private static Func<int, bool> TestOf(NotifyType type) =>
        Known.Value.TryGetValue(type, out var test)
            ? test
            : throw new ArgumentException($"No {nameof(INotices)} has a test for it.");

    /// <summary>The first that holds is enough.</summary>
    public static bool CanShowNotify(IEnumerable<NotifyType> types, int id = 0) => types.Any(type => CanShowNotify(type, id));

    /// <summary>A test that fails answers no: a missing row must not cost the player a screen.</summary>
    /// <param name="source">What is tested, for the log.</param>
    public static bool Holds(Func<bool> test, object source)
    {
        try
        {
            return test();
        }
        catch (Exception e)
        {
            Log.Exception(e, source);
            return false;
        }
    }

    protected override void Created()
    {
        EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNotify, Refresh, Lifetime);
        Lifetime.Every(Again, Refresh);
        Refresh();
    }

    private void Refresh() => widget.Badge(Holds(waits, widget));
}

public static class NotifySettings
{
    extension<T>(T widget)
        where T : Widget
    {
        /// <summary>A red dot while one of these waits.</summary>
        public T Notify(params NotifyType[] types) => widget.Notify(0, types);

        public T Notify(int id, params NotifyType[] types) => widget.Notify(() => UINotify.CanShowNotify(types, id));

        public T Notify(Func<bool> waits)
        {
            widget.Add(new UINotify(widget, waits));
            return widget;
        }
    }
}
