namespace Emberhold.Core;

/// <summary>Finds what registers itself by its type, wherever in the game it is written.</summary>
public static class Registry
{
    /// <summary>One of each class of this kind that needs nothing to be made.</summary>
    public static IEnumerable<T> MakeAll<T>() =>
        typeof(Registry)
            .Assembly.GetTypes()
            .Where(type =>
                type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(T)) && type.GetConstructor([]) != null
            )
            .Select(type => (T)Activator.CreateInstance(type)!);
}
