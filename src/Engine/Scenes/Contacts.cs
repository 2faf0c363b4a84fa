using System.Numerics;

namespace Emberhold.Engine;

/// <summary>Acts when somebody enters or leaves the trigger of its object, which has to be there before.</summary>
public abstract class ContactComponent : Component
{
    protected Trigger Zone { get; private set; } = null!;

    protected internal override void Created()
    {
        Zone = Owner.Get<Trigger>() ?? throw new InvalidOperationException($"{this} needs a trigger: add that first.");
        Zone.Entered += other => Entered(other.Owner);
        Zone.Left += other => Left(other.Owner);
    }

    protected abstract void Entered(SceneObject who);
    protected virtual void Left(SceneObject who) { }
}

/// <summary>Switches objects when somebody comes, and perhaps back when they go. The last visit that counts leaves them switched.</summary>
public abstract class ObjectSwitch(bool active) : ContactComponent
{
    private int counter;

    /// <summary>The layer of those who count: <see cref="Layers"/>.</summary>
    public int ActivatorLayer { get; init; } = Layers.Ally;

    public int LimitTrigger { get; init; } = 3;
    public IReadOnlyList<SceneObject> Objects { get; init; } = [];

    protected abstract bool SwitchesBack { get; }

    protected override void Entered(SceneObject who)
    {
        if (Switch(who, active)) counter++;
    }

    protected override void Left(SceneObject who)
    {
        if (SwitchesBack) Switch(who, !active);
    }

    private bool Switch(SceneObject who, bool on)
    {
        if (who.Layer != ActivatorLayer || counter >= LimitTrigger) return false;
        foreach (var thing in Objects) thing.SetActive(on);
        return true;
    }
}

public sealed class ObjectActivator() : ObjectSwitch(true)
{
    public bool DeactivateOnExit { get; init; }
    protected override bool SwitchesBack => DeactivateOnExit;
}

public sealed class ObjectDeactivator() : ObjectSwitch(false)
{
    public bool ActivateOnExit { get; init; }
    protected override bool SwitchesBack => ActivateOnExit;
}

/// <summary>Lets one see through a thing, or into a room, while somebody is behind or inside it.</summary>
public sealed class RendererFader : ContactComponent
{
    private Tween? fade;
    private float initialAlpha;

    /// <summary>What fades, with all that hangs on it; without it, the object itself.</summary>
    public SceneObject? RendererToHide { get; init; }

    public float FinalAlpha { get; init; } = 0.2f;

    /// <summary>Seconds to fade, and to come back.</summary>
    public float TimeShow { get; init; } = 0.5f;

    /// <inheritdoc cref="TimeShow"/>
    public float TimeEnd { get; init; } = 0.5f;

    public Ease Curve { get; init; } = Ease.Linear;

    /// <summary>For the roofs of rooms: slower, and more of it stays.</summary>
    public static RendererFader ShowRoom(SceneObject? roof = null) => new() { RendererToHide = roof, FinalAlpha = 0.4f, TimeShow = 2, TimeEnd = 1 };

    private SceneObject Target => RendererToHide ?? Owner;

    protected internal override void Created()
    {
        base.Created();
        initialAlpha = Target.Alpha;
    }

    protected override void Entered(SceneObject who)
    {
        if (Zone.Touching.Count == 1) Fade(FinalAlpha, TimeShow);
    }

    protected override void Left(SceneObject who)
    {
        if (Zone.Touching.Count == 0) Fade(initialAlpha, TimeEnd);
    }

    /// <summary>From wherever the last fade has come to, which ends here.</summary>
    private void Fade(float alpha, float seconds)
    {
        fade?.Kill();
        fade = Target.TweenFade(alpha, seconds).Ease(Curve);
    }
}

/// <summary>Trembles when it is touched.</summary>
public sealed class WiggleObject : ContactComponent
{
    private Tween? shake;

    public Vector2 Strength { get; init; }
    public float TimeDuration { get; init; }
    public int Loops { get; init; } = 1;
    public int Vibrato { get; init; } = 10;

    /// <summary>Goes on during the pause.</summary>
    public bool IgnoreTimeScale { get; init; }

    protected override void Entered(SceneObject who)
    {
        // Back to its place first: it would wander off with every hit.
        shake?.Complete();
        shake = Owner.TweenShake(Strength, TimeDuration, Vibrato, fades: false).Ease(Ease.Linear).Loop(Loops == 0 ? 1 : Loops);
        if (IgnoreTimeScale) shake.RealTime();
    }
}
