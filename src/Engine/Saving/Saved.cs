using System.Text.Json;

namespace Emberhold.Engine;

/// <summary>
/// Marks a field that is saved, under its short name: <c>[field:
/// Saved("3")] public int Level { get; set => Set(ref field, value); }</c>.
/// On a class: of it and what derives from it nothing but such fields is
/// saved. A class without the mark saves its public fields by their names.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class SavedAttribute(string name = "") : Attribute
{
    public string Name { get; } = name;
}

/// <summary>Records as JSON text and back. Reading writes fields, never setters, and passes over what it doesn't know.</summary>
public static class SavedJson
{
    public static string Write(object record) => Snapshot.Of(record).ToJson();

    /// <summary>A new record, or null where the text holds none. Text that is no JSON is a <see cref="JsonException"/>.</summary>
    public static T? Read<T>(string json)
        where T : class => (T?)Read(typeof(T), json);

    public static object? Read(Type type, string json)
    {
        if (json.Length == 0)
            return null;
        using var document = JsonDocument.Parse(json);
        return document.RootElement.ValueKind switch
        {
            JsonValueKind.Null => null,
            JsonValueKind.Object => SavedType.Of(type).Read(document.RootElement),
            var kind => throw new JsonException($"A {type.Name} is an object, not {kind}."),
        };
    }

    /// <summary>Puts what the text holds into a record that is there already; what the text doesn't name stays.</summary>
    public static void Fill(object record, string json)
    {
        using var document = JsonDocument.Parse(json);
        SavedType.Of(record.GetType()).Fill(record, document.RootElement);
    }

    /// <summary>
    /// Calls a visitor with every record that another holds in its saved
    /// fields, in lists and maps too, parents first. No getter runs.
    /// </summary>
    public static void VisitChildren(object record, Action<object> visit) =>
        SavedType.Of(record.GetType()).VisitChildren(record, visit);
}
