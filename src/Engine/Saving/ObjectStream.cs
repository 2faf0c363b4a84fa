/*
 * Turns trees of values into binary object streams and back. The writer works through a queue: an
 * object met inside another leaves just a reference there, gets a number and is written in full
 * when its turn comes. The reader lets NrbfDecoder take the stream apart and copies the outcome
 * into StreamRecords, lists, int arrays and bare values, within limits on size, depth and count.
 * Write closes its stream at the end, so a writer serves for one call.
 */
using System.Collections;
using System.Formats.Nrbf;
using System.Runtime.Serialization;
using System.Text;

namespace Emberhold.Engine;

/// <summary>
/// A record as it stands in an object stream: a type name and named
/// members. Members are texts, numbers, flags, records, arrays or null.
/// </summary>
public sealed class StreamRecord(string typeName) : IEnumerable<KeyValuePair<string, object?>>
{
    private readonly List<KeyValuePair<string, object?>> members = [];

    public string TypeName { get; } = typeName;

    /// <summary>
    /// Finds the first member of that name, as Add doesn't refuse a second. A missing name gives
    /// null, just like a member that holds null.
    /// </summary>
    public object? this[string name] => members.Find(member => member.Key == name).Value;

    public void Add(string name, object? value) => members.Add(new(name, value));

    public IEnumerator<KeyValuePair<string, object?>> GetEnumerator() => members.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>
/// Writes binary object streams (MS-NRBF): a lone text, or a tree of <see cref="StreamRecord"/>s
/// of one library with integer, number, flag, text, record and array members.
/// </summary>
public sealed class ObjectStreamWriter
{
    private const int Library = 2;
    private readonly MemoryStream bytes = new();
    private readonly Queue<(int Id, object Value)> waiting = new();
    /// <summary>
    /// Compares by identity: one object met twice is written once and referenced twice, while two
    /// equal records stay two.
    /// </summary>
    private readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// The root is 1 and the library 2, and both share one range of numbers, so further objects
    /// begin at 3.
    /// </summary>
    private int lastId = Library;

    public byte[] Write(object root)
    {
        using var to = new BinaryWriter(bytes, Encoding.UTF8);
        to.Write((byte)0);
        foreach (int number in (int[])[1, -1, 1, 0])
            to.Write(number);
        // A lone text names no class, so it needs no library to belong to.
        if (root is not string)
        {
            to.Write((byte)12);
            to.Write(Library);
            to.Write("Emberhold");
        }
        waiting.Enqueue((1, root));
        // WriteObject adds to the queue while it runs, so this ends when no object is left that
        // was referenced but not written.
        while (waiting.TryDequeue(out var next))
            WriteObject(to, next.Id, next.Value);
        to.Write((byte)11);
        return bytes.ToArray();
    }

    private void WriteObject(BinaryWriter to, int id, object value)
    {
        switch (value)
        {
            case string text:
                to.Write((byte)6);
                to.Write(id);
                to.Write(text);
                break;
            case int[] numbers:
                to.Write((byte)15);
                to.Write(id);
                to.Write(numbers.Length);
                to.Write((byte)8);
                foreach (int number in numbers)
                    to.Write(number);
                break;
            case IReadOnlyList<object?> items:
                to.Write((byte)16);
                to.Write(id);
                to.Write(items.Count);
                foreach (object? item in items)
                    WriteReference(to, item);
                break;
            case StreamRecord record:
                WriteRecord(to, id, record);
                break;
            // A double, for example, isn't plain, so it is given a reference first and fails here
            // when its turn comes.
            default:
                throw new NotSupportedException($"{value.GetType()} has no place in an object stream.");
        }
    }

    /// <summary>
    /// The order is fixed by the format: names, a sort for each member, the exact type of the plain
    /// ones, the library, then the values. For an int 7 and a text, the sorts are 0 and 2, one type
    /// byte 8 follows, and after the library come the bare 7 and a reference. Plain values carry no
    /// type of their own here, so sorts, types and values must keep the same member order.
    /// </summary>
    private void WriteRecord(BinaryWriter to, int id, StreamRecord record)
    {
        to.Write((byte)5);
        to.Write(id);
        to.Write(record.TypeName);
        to.Write(record.Count());
        foreach (var (name, _) in record)
            to.Write(name);
        // Plain values stand in the record itself, all others behind a reference.
        foreach (var (_, value) in record)
            to.Write((byte)(Plain(value) != 0 ? 0 : 2));
        foreach (var (_, value) in record)
            if (Plain(value) is not 0 and var kind)
                to.Write(kind);
        to.Write(Library);
        foreach (var (_, value) in record)
            if (Plain(value) != 0)
                WritePlain(to, value);
            else
                WriteReference(to, value);
    }

    private void WriteReference(BinaryWriter to, object? value)
    {
        if (value == null)
        {
            to.Write((byte)10);
            return;
        }
        // Reached for array items: an array of objects declares no types, so a plain item brings
        // its own. WriteRecord sends its plain members elsewhere.
        if (Plain(value) is not 0 and var kind)
        {
            to.Write((byte)8);
            to.Write(kind);
            WritePlain(to, value);
            return;
        }
        // The number is given at first sight, before the object is written, so records that refer
        // to each other don't queue up without end.
        if (!ids.TryGetValue(value, out int id))
        {
            ids[value] = id = ++lastId;
            waiting.Enqueue((id, value));
        }
        to.Write((byte)9);
        to.Write(id);
    }

    /// <summary>
    /// Must know the same types as Plain. One that is missing here would write nothing, and a
    /// reader would take the bytes after it for its value.
    /// </summary>
    private static void WritePlain(BinaryWriter to, object? value)
    {
        switch (value)
        {
            case bool flag:
                to.Write(flag);
                break;
            case int number:
                to.Write(number);
                break;
            case long number:
                to.Write(number);
                break;
            case float number:
                to.Write(number);
                break;
        }
    }

    /// <summary>The format's number of a plain type, 0 for all that isn't plain.</summary>
    private static byte Plain(object? value) =>
        value switch
        {
            bool => 1,
            int => 8,
            long => 9,
            float => 11,
            _ => 0,
        };
}

/// <summary>
/// Reads object streams from outside into plain texts, numbers and
/// <see cref="StreamRecord"/>s. It makes no other object, whatever the stream names.
/// </summary>
public static class ObjectStreamReader
{
    private const int MostItems = 20_000,
        MostDepth = 12;

    public static object? Read(byte[] stream)
    {
        if (stream.Length > ConvertUtils.MostBytes)
            throw new InvalidDataException("The stream is too large.");
        // The InvalidDataException that Plain throws isn't in this list and passes through with
        // its own message.
        try
        {
            int left = MostItems;
            return Plain(NrbfDecoder.Decode(new MemoryStream(stream)), MostDepth, ref left);
        }
        catch (Exception e)
            when (e
                    is SerializationException
                        or EndOfStreamException
                        or NotSupportedException
                        or InvalidCastException
                        or ArgumentException
                        or FormatException
            )
        {
            throw new InvalidDataException("This is no object stream.", e);
        }
    }

    /// <summary>
    /// Every call takes one from left, which the whole tree shares, and nesting lowers depth: the
    /// root and eleven levels below it pass, the twelfth throws. A record referenced twice is
    /// copied and counted twice, and a circle of references ends at the depth limit.
    /// </summary>
    private static object? Plain(object? value, int depth, ref int left)
    {
        if (depth == 0 || --left < 0)
            throw new InvalidDataException("The stream holds too much.");
        switch (value)
        {
            case PrimitiveTypeRecord primitive:
                return primitive.Value;
            case ClassRecord record:
                var plain = new StreamRecord(record.TypeName.FullName);
                foreach (string name in record.MemberNames)
                    plain.Add(name, Plain(record.GetRawValue(name), depth - 1, ref left));
                return plain;
            // The length is checked before GetArray makes the array, since a few bytes can declare
            // a long run of nulls. The numbers count as a single item towards left.
            case SZArrayRecord<int> { Length: <= MostItems } numbers:
                return numbers.GetArray();
            case SZArrayRecord<SerializationRecord?> { Length: <= MostItems } items:
                var list = new List<object?>();
                foreach (var item in items.GetArray())
                    list.Add(Plain(item, depth - 1, ref left));
                return list;
            // Arrays of the two kinds above also end here when they are longer than MostItems.
            case ArrayRecord:
                throw new InvalidDataException("The stream holds an array that no record has.");
            // Null matches no type above and comes out as null.
            default:
                return value;
        }
    }
}
