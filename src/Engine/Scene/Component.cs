using System.Collections.Concurrent;
using System.Reflection;

namespace Emberhold.Engine;

/// <summary>A piece of behaviour on an object. Override the steps you need; the others cost nothing.</summary>
public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, Steps> Known = new();

    private Lifetime? lifetime;

    /// <summary>Its places in the lists of the main loop, so that leaving them is cheap.</summary>
    internal int FrameIndex = -1,
        FixedIndex = -1,
        LateIndex = -1,
        AppIndex = -1,
        StartIndex = -1;

    public SceneObject Owner { get; private set; } = null!;
    public bool IsDestroyed { get; private set; }

    /// <summary>What ends when this component is destroyed: waits, subscriptions, tweens.</summary>
    public Lifetime Lifetime => lifetime ??= new(IsDestroyed);

    public bool Enabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Live(Owner?.ActiveInHierarchy ?? false);
        }
    } = true;

    /// <summary>Enabled, on an object that is active in the scene.</summary>
    public bool IsLive { get; private set; }

    /// <summary>Inside <see cref="SceneObject.Add{T}()"/>, also on an inactive object.</summary>
    protected internal virtual void Created() { }

    protected internal virtual void OnEnabled() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Once, before its first frame.</summary>
    protected internal virtual void Started() { }

    protected internal virtual void Frame() { }

    /// <summary>Every 0.02 s of game time.</summary>
    protected internal virtual void FixedStep() { }

    /// <summary>After all frames and waits.</summary>
    protected internal virtual void LateFrame() { }

    /// <summary>The window lost the player's attention, or has it again.</summary>
    protected internal virtual void AppPaused(bool paused) { }

    protected internal virtual void AppQuitting() { }

    protected internal virtual void Destroyed() { }

    /// <summary>Takes only this component off its object.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Live(false);
        Owner.Forget(this);
        End();
    }

    internal void Attach(SceneObject owner)
    {
        if (Owner != null)
            throw new InvalidOperationException($"{GetType().Name} already sits on '{Owner.Name}'.");
        Owner = owner;
        MainLoop.Guard(Created, this);
    }

    internal void Live(bool ownerLives)
    {
        bool live = ownerLives && Enabled && !IsDestroyed;
        if (live == IsLive)
            return;
        IsLive = live;
        var steps = Known.GetOrAdd(GetType(), Find);
        if (live)
            MainLoop.Enter(this, steps);
        else
            MainLoop.Leave(this);
        try
        {
            if (live)
                OnEnabled();
            else
                OnDisabled();
        }
        catch (Exception e)
        {
            Log.Exception(e, this);
        }
    }

    internal void End()
    {
        if (IsDestroyed)
            return;
        Live(false);
        IsDestroyed = true;
        MainLoop.Guard(Destroyed, this);
        lifetime?.End();
    }

    public override string ToString() => $"{GetType().Name} on '{Owner}'";

    private static Steps Find(Type type)
    {
        bool Has(string step) =>
            type.GetMethod(step, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType
            != typeof(Component);
        return (Has(nameof(Frame)) ? Steps.Frame : 0)
            | (Has(nameof(FixedStep)) ? Steps.Fixed : 0)
            | (Has(nameof(LateFrame)) ? Steps.Late : 0)
            | (Has(nameof(Started)) ? Steps.Start : 0)
            | (Has(nameof(AppPaused)) || Has(nameof(AppQuitting)) ? Steps.App : 0);
    }
}

[Flags]
internal enum Steps
{
    Frame = 1,
    Fixed = 2,
    Late = 4,
    Start = 8,
    App = 16,
}
