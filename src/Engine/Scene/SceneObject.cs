using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Emberhold.Engine;

/// <summary>
/// Everything that is seen or ticked: a place in the scene with children and components.
/// It lives while it is active and some ancestor is <see cref="Scene.Root"/>; before that it can be built in peace.
/// </summary>
public class SceneObject
{
    private static readonly List<SceneObject> None = [];

    private List<SceneObject>? children;
    private List<Component>? components;
    private SceneObject? parent;
    private Lifetime? lifetime;
    private Vector2 position,
        scale = Vector2.One;
    private float rotation;
    private Matrix3x2 world = Matrix3x2.Identity;
    private bool isMoved;

    public SceneObject(string name = "", SceneObject? parent = null)
    {
        Name = name;
        Parent = parent;
    }

    public string Name { get; set; }

    /// <summary>Tells searches what it is.</summary>
    public int Layer { get; set; }

    /// <summary>Opacity, from 0 to 1. It multiplies down the tree.</summary>
    public float Alpha { get; set; } = 1;

    public bool ActiveSelf { get; private set; } = true;

    /// <summary>Active with all its ancestors, and part of the scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>What ends when this object is destroyed.</summary>
    public Lifetime Lifetime => lifetime ??= new(IsDestroyed);

    public IReadOnlyList<SceneObject> Children => children ?? None;
    public IReadOnlyList<Component> Components => components ?? (IReadOnlyList<Component>)[];

    public SceneObject? Parent
    {
        get => parent;
        set
        {
            if (value == parent)
                return;
            if (value != null && (value == this || value.HasAncestor(this)))
                throw new InvalidOperationException($"'{Name}' can't hang below itself.");
            parent?.Leave(this);
            parent = value;
            if (parent != null)
                (parent.children ??= []).Add(this);
            Move();
            Live(value?.ActiveInHierarchy ?? false);
            parent?.ChildrenChanged();
        }
    }

    /// <summary>Relative to the parent.</summary>
    public Vector2 Position
    {
        get => position;
        set
        {
            if (position == value)
                return;
            position = value;
            Move();
        }
    }

    /// <summary>Degrees, relative to the parent.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            Move();
        }
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            Move();
        }
    }

    public Matrix3x2 LocalMatrix
    {
        get
        {
            var place =
                rotation == 0
                    ? Matrix3x2.CreateScale(scale)
                    : Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
            place.Translation = position;
            return place;
        }
    }

    public Matrix3x2 WorldMatrix
    {
        get
        {
            if (!isMoved)
                return world;
            world = parent == null ? LocalMatrix : LocalMatrix * parent.WorldMatrix;
            isMoved = false;
            return world;
        }
    }

    public Vector2 WorldPosition
    {
        get => WorldMatrix.Translation;
        set =>
            Position =
                parent != null && Matrix3x2.Invert(parent.WorldMatrix, out var inside) ? Vector2.Transform(value, inside) : value;
    }

    /// <summary>Switches it on or off. Its components hear of it before this returns.</summary>
    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed)
            return;
        ActiveSelf = active;
        Live(parent?.ActiveInHierarchy ?? ActiveInHierarchy);
        parent?.ChildrenChanged();
    }

    /// <summary>Moves it among its siblings: later ones are drawn on top.</summary>
    public void SetSiblingIndex(int index)
    {
        if (parent?.children is not { } siblings)
            return;
        siblings.Remove(this);
        siblings.Insert(Math.Clamp(index, 0, siblings.Count), this);
        parent.ChildrenChanged();
    }

    public T Add<T>()
        where T : Component, new() => Add(new T());

    /// <summary>Attaches a component. It is created inside this call, also on an inactive object.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        (components ??= []).Add(component);
        component.Attach(this);
        if (ActiveInHierarchy)
            component.Live(true);
        return component;
    }

    public T? Get<T>()
        where T : class
    {
        if (components != null)
            foreach (var component in components)
                if (component is T found)
                    return found;
        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() => components?.OfType<T>() ?? [];

    /// <summary>The first one on this object or below, depth first, in the order of the tree.</summary>
    public T? GetInChildren<T>(bool includeInactive = true)
        where T : class
    {
        if (!includeInactive && !ActiveSelf)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Children)
            if (child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = true) =>
        !includeInactive && !ActiveSelf
            ? []
            : GetAll<T>().Concat(Children.SelectMany(child => child.GetAllInChildren<T>(includeInactive)));

    public SceneObject? FindChild(string name) => Children.FirstOrDefault(child => child.Name == name);

    /// <summary>Ends it at the end of the frame. It leaves its parent, the physics and all lists at once.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Live(false);
        MarkDestroyed();
        Parent = null;
        MainLoop.Bury(this);
    }

    /// <summary>Told when children come, go, move or change their state. Layouts measure again then.</summary>
    protected virtual void ChildrenChanged() { }

    /// <summary>Told when it appears in the scene or disappears from it.</summary>
    protected virtual void LiveChanged(bool live) { }

    internal void Forget(Component component) => components?.Remove(component);

    internal void End()
    {
        foreach (var child in Children.ToArray())
            child.End();
        for (int i = 0; i < (components?.Count ?? 0); i++)
            components![i].End();
        lifetime?.End();
    }

    internal void Live(bool parentLives)
    {
        bool live = parentLives && ActiveSelf && !IsDestroyed;
        if (live == ActiveInHierarchy)
            return;
        ActiveInHierarchy = live;
        LiveChanged(live);
        for (int i = 0; i < (components?.Count ?? 0); i++)
            components![i].Live(live);
        // Steps may add, remove or switch children.
        for (int i = 0; i < (children?.Count ?? 0) && ActiveInHierarchy == live; i++)
            children![i].Live(live);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in Children)
            child.MarkDestroyed();
    }

    private void Leave(SceneObject child)
    {
        children?.Remove(child);
        ChildrenChanged();
    }

    private bool HasAncestor(SceneObject other) => parent != null && (parent == other || parent.HasAncestor(other));

    private void Move()
    {
        if (isMoved)
            return;
        isMoved = true;
        if (children == null)
            return;
        foreach (var child in children)
            child.Move();
    }

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;
}

/// <summary>Whether something can still be used: neither null nor destroyed. Ask after every wait.</summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing is { IsDestroyed: false };
}

/// <summary>The tree of all that lives.</summary>
public static class Scene
{
    public static SceneObject Root { get; private set; } = NewRoot();

    /// <summary>The first component of a kind in the scene that is switched on.</summary>
    public static T? Find<T>()
        where T : class => Root.GetInChildren<T>(includeInactive: false);

    public static IEnumerable<T> FindAll<T>() => Root.GetAllInChildren<T>(includeInactive: false);

    internal static void Reset()
    {
        Root.Live(false);
        Root.End();
        Root = NewRoot();
    }

    private static SceneObject NewRoot()
    {
        var root = new SceneObject("Scene");
        root.Live(true);
        return root;
    }
}
