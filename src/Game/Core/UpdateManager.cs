namespace Emberhold.Core;

/// <summary>Ticked once a frame while registered.</summary>
public interface IUpdatable
{
    void UpdateManually();
}

/// <summary>Ticked at every fixed step while registered.</summary>
public interface IFixedUpdatable
{
    void FixedUpdateManually();
}

/// <summary>
/// Ticks what moves in a battle: units and shots. Coming and going takes effect at the next tick;
/// who comes back takes its old place, so that a battle always runs in the same order.
/// </summary>
public sealed class UpdateManager : Singleton<UpdateManager>
{
    private readonly ModuleList<IUpdatable> modules = new(module => module.UpdateManually());
    private readonly ModuleList<IFixedUpdatable> fixedModules = new(module => module.FixedUpdateManually());

    public UpdateManager()
    {
        MainLoop.Modules.Add(Frame);
        MainLoop.Physics.Add(FixedStep);
    }

    public void Register(IUpdatable module) => modules.Set(module, true);

    public void Register(IFixedUpdatable module) => fixedModules.Set(module, true);

    public void Unregister(IUpdatable module) => modules.Set(module, false);

    public void Unregister(IFixedUpdatable module) => fixedModules.Set(module, false);

    private void Frame() => (Instance == this ? (Action)modules.Tick : Leave)();

    private void FixedStep() => (Instance == this ? (Action)fixedModules.Tick : Leave)();

    /// <summary>The game has started anew, with another manager.</summary>
    private void Leave()
    {
        MainLoop.Modules.Remove(Frame);
        MainLoop.Physics.Remove(FixedStep);
    }

    private sealed class ModuleList<T>(Action<T> tick)
        where T : class
    {
        private readonly List<Entry> order = [];
        private readonly Dictionary<T, Entry> entries = new(ReferenceEqualityComparer.Instance);
        private readonly List<(T Module, bool IsActive)> changes = [];

        public void Set(T module, bool isActive) => changes.Add((module, isActive));

        public void Tick()
        {
            Apply();
            foreach (var entry in order)
            {
                if (!entry.IsActive)
                    continue;
                try
                {
                    tick(entry.Module);
                }
                catch (Exception e)
                {
                    Log.Exception(e, entry.Module);
                }
            }
        }

        private void Apply()
        {
            if (changes.Count == 0)
                return;
            bool anyGone = false;
            foreach (var (module, isActive) in changes)
            {
                if (!entries.TryGetValue(module, out var entry))
                {
                    if (!isActive)
                        continue;
                    order.Add(entries[module] = entry = new(module));
                }
                entry.IsActive = isActive;
                anyGone |= entry.IsGone;
            }
            changes.Clear();
            if (!anyGone)
                return;
            foreach (var entry in order)
                if (entry.IsGone)
                    entries.Remove(entry.Module);
            order.RemoveAll(entry => entry.IsGone);
        }

        private sealed class Entry(T module)
        {
            public T Module => module;
            public bool IsActive;

            /// <summary>Pooled things come back; destroyed ones don't, and must not pile up.</summary>
            public bool IsGone => !IsActive && module is Component { IsDestroyed: true };
        }
    }
}
