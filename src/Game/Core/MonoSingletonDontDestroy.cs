namespace Emberhold.Core;

/// <summary>
/// A component of which there is one: found in the scene, or made when it is first asked for. It lives as long as the game.
/// Set-up goes into <see cref="SetUp"/>, which never runs for a duplicate.
/// </summary>
public abstract class MonoSingletonDontDestroy<T> : Component
    where T : MonoSingletonDontDestroy<T>, new()
{
    private static T? instance;
    private static int epoch = -1;

    /// <summary>There is none, and asking doesn't make one.</summary>
    public static bool IsNull => Current == null;

    /// <summary>Null only after the program has said goodbye.</summary>
    public static T Instance =>
        Current ?? Scene.Find<T>() ?? (MainLoop.IsQuitting ? null! : new SceneObject(typeof(T).Name, Scene.Root).Add<T>());

    private static T? Current => epoch == MainLoop.Epoch && instance is { IsDestroyed: false } ? instance : null;

    protected sealed override void Created()
    {
        if (Current != null && Current != this)
        {
            Owner.Destroy();
            return;
        }
        (instance, epoch) = ((T)this, MainLoop.Epoch);
        SetUp();
    }

    protected virtual void SetUp() { }
}
