using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Makes a view known by its key, "Screens/sweep_modal". One that serves
/// several keys finds in its <see cref="View.Key"/> which was asked for.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class ViewAttribute(params string[] keys) : Attribute
{
    public IReadOnlyList<string> Keys => keys;
}

/// <summary>
/// A screen, a modal, a toast or a part of one: a class that builds its widgets from its state.
/// It keeps the state, widgets report, and <see cref="Refresh"/> builds again.
/// </summary>
public abstract class View
{
    private bool isHeld;

    internal ViewBox? Spot { get; set; }

    /// <summary>At which height it opens.</summary>
    internal UiLayer Layer { get; set; }

    /// <summary>Its Initialize runs.</summary>
    internal bool IsOpening { get; set; }

    /// <summary>Closed before it was open.</summary>
    internal bool IsUnwanted { get; set; }

    /// <summary>A part ends with the view that holds it.</summary>
    internal void EndWith(View holder)
    {
        if (!isHeld)
            holder.Lifetime.Add(Lifetime);
        isHeld = true;
    }

    /// <summary>The key it was opened with, or that of its class.</summary>
    public string Key
    {
        get => field ??= ViewBook.KeyOf(GetType());
        internal set;
    }

    /// <summary>What ends when the view is closed.</summary>
    public Lifetime Lifetime { get; } = new();

    /// <summary>Covers all, as a page does, so that what lies below isn't drawn.</summary>
    public virtual bool IsFullScreen => Spot?.Content is Page;

    /// <summary>Shows nothing of the world behind it, so that the world isn't drawn.</summary>
    public virtual bool CoversWorld => IsFullScreen && Spot?.Content is Page;

    /// <summary>A tap beside it closes it, as it does a window that has a button for that.</summary>
    protected internal virtual bool ClosesOutside => Spot?.Content is Window { Closes: true };

    /// <summary>The back key doesn't close it.</summary>
    public virtual bool IgnoresBackKey => false;

    /// <summary>Open, and not on its way out.</summary>
    public bool IsOpen => Spot is { IsClosing: false } && !Lifetime.IsOver;

    /// <summary>The object it lives on, for components of its own.</summary>
    public SceneObject? Owner => Spot;

    /// <summary>Awaited before it shows. What fails here opens nothing.</summary>
    public virtual Task Initialize() => Task.CompletedTask;

    /// <summary>What it shows now.</summary>
    public abstract Widget Build();

    /// <summary>It comes in.</summary>
    protected internal virtual void Pushed() { }

    /// <summary>It stands, and takes taps. That happens once: whoever comes back is <see cref="ShownAgain"/>.</summary>
    protected internal virtual void Entered() { }

    /// <summary>Another one was opened above.</summary>
    protected internal virtual void Covered() { }

    /// <summary>The one above was closed, and may have changed anything: it is built anew. Whoever does more calls this as well.</summary>
    protected internal virtual void ShownAgain() => Refresh();

    /// <summary>It begins to leave.</summary>
    protected internal virtual void Closing() { }

    /// <summary>It is gone.</summary>
    protected internal virtual void Closed() { }

    /// <summary>Every frame while it is shown.</summary>
    protected internal virtual void Tick() { }

    /// <summary>A tap that nothing in the view wanted: the ground of the town, the battlefield, the dark around a lesson.</summary>
    protected internal virtual void Missed(Vector2 at) { }

    /// <summary>
    /// Shows a live widget of another view above the dark behind this one, where
    /// it stands. It stays tappable, and a list that it lies in holds still.
    /// </summary>
    public void Lift(Widget widget)
    {
        Root.Spot?.Lifted.Add(widget);
        for (var around = widget.Parent as Widget; around != null; around = around.Parent as Widget)
            if (around is Sliding list)
                list.Uncover(widget);
    }

    public void PutBack(Widget widget) => Root.Spot?.Lifted.Remove(widget);

    /// <summary>The widget of a name, wherever it is in the view; null while it isn't there. "hero *" is the first hero.</summary>
    public Widget? Find(string name) => Spot?.Find(name);

    /// <summary>A lifted widget was tapped, and did what it does.</summary>
    protected internal virtual void LiftTapped(Widget widget) { }

    /// <summary>Builds the view anew before the next picture; several wishes in one frame are one. Slid lists, presses and typing go on.</summary>
    public void Refresh() => Refresh(null);

    /// <param name="then">Runs when the new widgets have their places: to shake or count them.</param>
    public void Refresh(Action? then) => Spot?.Rebuild(then);

    /// <summary>Closes this view, wherever it stands.</summary>
    public Task CloseAsync() => Navigator.Main.CloseAsync(Root);

    public void Close() => CloseAsync().Forget();

    /// <summary>The button at the corner, the back key, a tap beside a window.</summary>
    public virtual void Back() => Root.Close();

    /// <summary>The opened view that this one is a part of, or itself.</summary>
    public View Root => (Spot?.Parent as Widget)?.View?.Root ?? this;
}

/// <summary>Finds views by their key in all assemblies that have some.</summary>
public static class ViewBook
{
    private static Dictionary<string, Type> types = [];

    public static IEnumerable<string> Keys => Types.Keys.Order();

    private static Dictionary<string, Type> Types => types.Count > 0 ? types : types = Collect();

    /// <summary>What opens in the place of a view that doesn't exist. Without it that is an error.</summary>
    public static Func<string, View>? Missing { get; set; }

    public static bool Has(string key) => Types.ContainsKey(key);

    /// <summary>The key of a class, the first one where it has several; empty for a part of a view.</summary>
    public static string KeyOf(Type view) => view.GetCustomAttribute<ViewAttribute>()?.Keys[0] ?? "";

    public static Type? TypeOf(string key)
    {
        // Assemblies load late, and tests bring views of their own.
        if (!Has(key))
            types = Collect();
        return types.GetValueOrDefault(key);
    }

    /// <summary>Makes the view of a key. One that must be told what it is about is made by its own Open instead.</summary>
    public static View Make(string key)
    {
        var view = TypeOf(key) is { } type
            ? (View)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions, null, Defaults(type, key), null)!
            : Missing?.Invoke(key) ?? throw new KeyNotFoundException($"There is no view '{key}'.");
        view.Key = key;
        return view;
    }

    private static object?[] Defaults(Type type, string key) =>
        [
            .. type.GetConstructors()[0]
                .GetParameters()
                .Select(asked =>
                    asked.HasDefaultValue
                        ? asked.DefaultValue
                        : throw new ArgumentException($"'{key}' must be told its {asked.Name}: {type.Name}.Open does that.")
                ),
        ];

    private static Dictionary<string, Type> Collect()
    {
        Dictionary<string, Type> found = [];
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly.GetName().Name?.StartsWith("Emberhold") != true)
                continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.GetCustomAttribute<ViewAttribute>() is not { } view)
                    continue;
                foreach (string key in view.Keys)
                    if (!found.TryAdd(key, type))
                        Log.Error($"'{key}' is the key of both {found[key].Name} and {type.Name}.", nameof(ViewBook));
            }
        }
        return found;
    }
}

/// <summary>The place of a view among the widgets: a whole screen, a window over it, or a part of another view.</summary>
public sealed class ViewBox : Widget
{
    /// <summary>The view that builds its widgets right now.</summary>
    private static View? builder;

    private Widget? inside;
    private bool isStale;
    private Action? then;

    internal ViewBox(View view, bool isRoot = false)
    {
        (Shown, IsRoot, Name) = (view, isRoot, view.GetType().Name);
        view.Spot = this;
        if (isRoot)
            return;
        // Also one that is never shown.
        if (builder != null)
            view.EndWith(builder);
        Build();
    }

    public View Shown { get; }

    public bool IsRoot { get; }
    internal bool NeedsLayout { get; set; }
    internal bool IsStale => isStale;

    /// <summary>It shows new widgets, whose pictures are still to be looked for.</summary>
    internal bool IsFresh { get; set; }

    /// <summary>How dark it is behind it, and how far that has come.</summary>
    internal float Dim { get; init; }
    internal float Shade { get; set; }

    /// <summary>A window never reaches the upper and lower edge.</summary>
    internal float Edge { get; set; }

    /// <summary>Comes in or leaves: takes no taps.</summary>
    internal bool IsMoving { get; set; }
    internal bool IsClosing { get; set; }

    /// <summary>Hidden below something that covers it.</summary>
    internal bool IsHidden { get; set; }

    internal Vector2 ContentShift { get; set; }
    internal float ContentSize { get; set; } = 1;
    internal float ContentAlpha { get; set; } = 1;

    /// <summary>What the view built.</summary>
    public Widget? Content => inside;

    /// <summary>Widgets of other views that are seen above the dark.</summary>
    internal List<Widget> Lifted { get; } = [];

    internal bool IsLifted(Widget? widget) => widget != null && (Lifted.Contains(widget) || IsLifted(widget.Parent as Widget));

    internal override Widget? Find(Vector2 at)
    {
        if (base.Find(at) is { } own)
            return own;
        foreach (var widget in Lifted)
            if (
                IsThere(widget)
                && Matrix3x2.Invert(LensOver(widget), out var back)
                && widget.Find(Vector2.Transform(at, back)) is { } found
            )
                return found;
        return null;
    }

    private static bool IsThere(Widget widget) => widget.Exists() && widget.ActiveInHierarchy;

    private static Matrix3x2 LensOver(Widget widget) => (widget.Parent as Widget)?.LensOfParts ?? Matrix3x2.Identity;

    protected internal override bool IsWide => IsRoot || inside?.IsWide == true;
    protected internal override bool IsRigid => inside?.IsRigid == true;

    protected override SKSize Wish(float room) => inside?.Measure(room) ?? default;

    protected override void Settle(Place place)
    {
        var room = IsRoot ? SKRect.Inflate(Box, 0, -Edge) : Box;
        // A window that is too tall for a low screen, and has no list to shorten, is seen smaller, until less stands in it.
        if (IsRoot && inside is Window { HoldsList: false } window)
        {
            float tall = Math.Max(room.Height, window.Measure(room.Width).Height);
            window.Scale = new(room.Height / tall);
            room.Inflate(0, (tall - room.Height) / 2);
        }
        inside?.Arrange(room, IsRoot ? Place.Centre : place, wide: true, tall: true);
    }

    internal void Rebuild(Action? then)
    {
        isStale = true;
        this.then += then;
    }

    internal void BuildIfStale()
    {
        if (isStale && !IsDestroyed)
            Build();
    }

    internal void Finish()
    {
        var after = then;
        then = null;
        if (!IsDestroyed)
            after?.Invoke();
    }

    internal void Build()
    {
        isStale = false;
        if (Shown.Root.Spot is { } root)
            root.IsFresh = true;
        var old = inside;
        var before = builder;
        builder = Shown;
        try
        {
            inside = Shown.Build();
        }
        finally
        {
            builder = before;
        }
        if (old != null && old.GetType() == inside.GetType())
            inside.InheritAll(old);
        inside.Parent = this;
        old?.Destroy();
        if (IsRoot)
            return;
        // The box stands where its content wants to, which then fills it.
        (Share, Own, Shift) = (Math.Max(Share, inside.Share), Own ?? inside.Own, inside.Own == null ? Shift : inside.Shift);
        inside.Shift = default;
    }

    protected override void LiveChanged(bool live)
    {
        if (!live)
        {
            Ui.Live.Remove(this);
            return;
        }
        Ui.Live.Add(this);
        // What a list makes while it is slid is built by nobody.
        if (!IsRoot)
            Shown.EndWith(Shown.Root);
    }

    protected override void Paint(Pen pen)
    {
        if (Shade > 0)
            pen.Round(Box, 0, Tint.Night.WithAlpha((byte)(255 * Dim * Shade)));
        if (Lifted.Count > 0)
            PaintLifted(pen);
        // Its pictures are still being painted: whoever shows one waits for it.
        if (ContentAlpha <= 0 && !pen.IsScout)
            return;
        if (ContentSize != 1 || ContentShift != default)
        {
            var middle = new Vector2(Box.MidX, Box.MidY);
            pen.Transform(Matrix3x2.CreateScale(ContentSize, middle) * Matrix3x2.CreateTranslation(ContentShift));
        }
        pen.Fade(ContentAlpha);
        PaintParts(pen);
    }

    private void PaintLifted(Pen pen)
    {
        var state = pen.State;
        foreach (var widget in Lifted)
        {
            if (!IsThere(widget))
                continue;
            pen.Transform(LensOver(widget));
            widget.DrawLit(pen);
            pen.State = state;
        }
    }
}

/// <summary>A message that rises, stays a while and goes by itself.</summary>
public abstract class PassingView : View
{
    /// <summary>Seconds until it goes.</summary>
    protected virtual float Stays => 1.5f;

    protected internal override void Entered() => Go().Forget();

    private async Task Go()
    {
        await Wait.RealSeconds(Stays, Lifetime.Token);
        await CloseAsync();
    }
}
