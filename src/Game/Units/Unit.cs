namespace Emberhold.Units;

public interface IUnit
{
    int UnitUId { get; }
    void Build(UnitModel model, Vector2 position);
    T? GetBehavior<T>()
        where T : class;
}

/// <summary>One thing that a unit can do. Made anew for every build.</summary>
public interface IUnitBehavior
{
    /// <summary>False: the unit does without it.</summary>
    bool InitBehavior(UnitModel model, SceneObject transform);
}

/// <summary>A behaviour that its unit ticks once a frame.</summary>
public interface IUpdateManually
{
    void Update();
}

/// <summary>A behaviour that its unit ticks with the physics, also while nobody acts: bodies would glide on.</summary>
public interface IPhysicsUpdatable
{
    void Update();
}

/// <summary>A behaviour that has something to end when its unit is disposed. Whatever hangs on the lifetime needs no such step.</summary>
public interface IDisable
{
    void Disable();
}

public abstract class UnitBehavior : IUnitBehavior
{
    protected SceneObject OwnerTransform { get; private set; } = null!;

    /// <summary>Ends with this build of the unit. Waits, subscriptions to others and tweens belong on it.</summary>
    protected internal Lifetime Lifetime { get; internal set; } = Lifetime.Endless;

    public virtual bool InitBehavior(UnitModel model, SceneObject transform)
    {
        OwnerTransform = transform;
        return true;
    }
}

/// <summary>A component that stands for a unit in the scene. Pools build it again and again, each time with a new model.</summary>
public abstract class Unit : Component, IUnit, IDisposable
{
    /// <summary>0 until it is built.</summary>
    public int UnitUId { get; private set; }

    public int UnitId { get; private set; }
    public float UnitSize { get; private set; }
    public bool HasDisposed { get; private set; }

    /// <summary>Ends when the unit is disposed. Each build begins a new one.</summary>
    public Lifetime BuildLifetime { get; private set; } = new();

    public virtual void Build(UnitModel model, Vector2 position)
    {
        Dispose();
        (HasDisposed, BuildLifetime) = (false, new());
        (UnitUId, UnitId, UnitSize) = (model.UnitUId, model.UnitId, model.UnitSize);
        Owner.WorldPosition = position;
    }

    /// <summary>Ends all that this build started. A second time does nothing.</summary>
    public virtual void Dispose()
    {
        if (HasDisposed)
            return;
        HasDisposed = true;
        BuildLifetime.End();
    }

    public abstract T? GetBehavior<T>()
        where T : class;

    protected override void Destroyed() => Dispose();
}

/// <summary>A unit that does what its behaviours do. Its template lists their kinds; it makes one of each.</summary>
public abstract class BehavioralUnit<T> : Unit
    where T : struct, Enum
{
    private readonly List<UnitBehavior> behaviors = [];

    /// <summary>In the order in which they are made and ticked. What another looks up must stand before it.</summary>
    public IReadOnlyList<T> BehaviorTypes { get; set; } = [];

    public IReadOnlyList<UnitBehavior> Behaviors => behaviors;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        SetSkin(model);
        SetBodyVfx(model.SkinId);
        InitLayerBody(model.TeamType);
        SetUpBehaviors(model);
        Owner.WorldPosition = position;
    }

    public override void Dispose()
    {
        if (HasDisposed)
            return;
        foreach (var behavior in behaviors)
            (behavior as IDisable)?.Disable();
        base.Dispose();
    }

    public override TB? GetBehavior<TB>()
        where TB : class
    {
        foreach (var behavior in behaviors)
            if (behavior is TB found)
                return found;
        return null;
    }

    protected virtual void SetUpBehaviors(UnitModel model)
    {
        behaviors.Clear();
        foreach (var type in BehaviorTypes)
        {
            if (GetBehaviorByType(type, model) is not { } behavior)
                continue;
            behavior.Lifetime = BuildLifetime;
            if (behavior.InitBehavior(model, Owner))
                behaviors.Add(behavior);
        }
    }

    /// <summary>None where the kind isn't for this unit.</summary>
    protected abstract UnitBehavior? GetBehaviorByType(T type, UnitModel model);

    protected virtual void SetSkin(UnitModel model) { }

    protected virtual void SetBodyVfx(int skinId) { }

    public virtual void InitLayerBody(TeamType teamType) { }
}
