/*
 * Keeps the concrete type of a row through JSON. Write puts the runtime type's name first, under
 * "kind"; Read looks that name up in Kinds and deserializes as the type found, so a name that
 * isn't a key there ends in a JsonException.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>Writes rows of many kinds into one list: each says its kind, the name of its type, before its numbers.</summary>
internal sealed class KindConverter<T> : JsonConverter<T>
    where T : class
{
    private const string Kind = "kind";

    private static readonly Dictionary<string, Type> Kinds = Registry.Named<T>();

    public override T Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
    {
        var row = JsonNode.Parse(ref reader) as JsonObject ?? throw new JsonException($"A {typeof(T).Name} is an object.");
        if (row[Kind]?.GetValue<string>() is not { } kind || !Kinds.TryGetValue(kind, out var type))
            throw new JsonException($"There is no {typeof(T).Name} of the kind \"{row[Kind]}\".");
        // The row type needn't have such a property, and options that disallow unmapped members
        // would refuse it.
        row.Remove(Kind);
        return (T)row.Deserialize(type, options)!;
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
    {
        // Goes by the runtime type because this converter handles exactly T; passing T would lead
        // back here without end.
        var row = JsonSerializer.SerializeToNode(value, value.GetType(), options)!.AsObject();
        row.Insert(0, Kind, value.GetType().Name);
        row.WriteTo(writer, options);
    }
}
