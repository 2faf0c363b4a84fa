using System.Reflection;

namespace Emberhold.Core;

/// <summary>Finds the game's classes, wherever they are written: nobody keeps a list of them.</summary>
public static class Registry
{
    private static readonly Type[] Classes =
    [
        .. typeof(Registry).Assembly.GetTypes().Where(type => type is { IsClass: true, IsAbstract: false }),
    ];

    /// <summary>One of each class of this kind that needs nothing to be made.</summary>
    public static IEnumerable<T> MakeAll<T>() =>
        Of<T>().Where(type => type.GetConstructor([]) != null).Select(type => (T)Activator.CreateInstance(type)!);

    /// <summary>The classes of a kind by their names, "Hero3005".</summary>
    public static Dictionary<string, Type> Named<T>() => Of<T>().DistinctBy(type => type.Name).ToDictionary(type => type.Name);

    /// <summary>The classes that wear a mark, once for each of theirs.</summary>
    public static IEnumerable<(TAttribute Mark, Type Class)> Marked<TAttribute>()
        where TAttribute : Attribute =>
        Classes.SelectMany(type => type.GetCustomAttributes<TAttribute>(inherit: false), (type, mark) => (mark, type));

    private static IEnumerable<Type> Of<T>() => Classes.Where(type => type.IsAssignableTo(typeof(T)));
}
