using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>Keeps the objects of units that left the field, for the next one of their kind. Between two places all of them go.</summary>
public static class UnitPools
{
    private sealed class Store
    {
        public readonly Dictionary<string, Stack<SceneObject>> Idle = [];
        public readonly Dictionary<SceneObject, string> Known = [];
    }

    private static Store Now => Singleton<Store>.Instance;

    /// <summary>An object by its template's key, inactive and ready to be built.</summary>
    public static SceneObject Take(string key)
    {
        var store = Now;
        if (store.Idle.TryGetValue(key, out var idle))
            while (idle.TryPop(out var known))
                if (known.Exists())
                    return known;
        var unit = UnitTemplates.Make(key);
        unit.Parent = Scene.Root;
        store.Known[unit] = key;
        return unit;
    }

    /// <summary>Its last build is over. A second time does nothing, also when somebody else was made of the object since.</summary>
    public static void Return(CharacterModel model)
    {
        if (model.Character is not { HasDisposed: false } character || !character.Exists() || character.CharacterModel != model)
            return;
        var unit = character.Owner;
        character.HandleRemoveUnit();
        unit.SetActive(false);
        if (!Now.Known.TryGetValue(unit, out string? key))
            return;
        if (!Now.Idle.TryGetValue(key, out var idle))
            Now.Idle[key] = idle = [];
        idle.Push(unit);
    }

    /// <summary>Between two places: nothing of a battle goes along.</summary>
    public static void Clear()
    {
        SceneObject[] all = [.. Now.Known.Keys.Where(unit => unit.Exists())];
        Now.Known.Clear();
        Now.Idle.Clear();
        foreach (var unit in all)
            unit.Destroy();
        // At once: what somebody still had to do in this frame would happen in the next place.
        foreach (var unit in all)
            unit.Get<Character>()?.Dispose();
        Units.Bullets.BaseBullet.ClearAll();
    }
}
