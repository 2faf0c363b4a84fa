/*
 * Records a tree of values as a flat run of marks in a pooled array and later replays them into a
 * Utf8JsonWriter. Of lets SavedType walk the record, which calls StartObject, Name, Value and the
 * like in document order; each call adds one mark. ToJson then turns the marks into text and gives
 * the array back, as Dispose does for a snapshot that is never turned into text. There is no lock,
 * so a snapshot may pass from one thread to another but must not be used by two at once.
 */
using System.Buffers;
using System.Text;
using System.Text.Json;

namespace Emberhold.Engine;

/// <summary>
/// What a record and all below it held at one moment. Taking one only copies values, so the main thread hardly notices;
/// turning it into text is work for another thread, once.
/// </summary>
public sealed class Snapshot : IDisposable
{
    /// <summary>
    /// True and False carry their value in the kind itself; the other values need Bits or Text.
    /// </summary>
    private enum Kind : byte
    {
        StartObject,
        EndObject,
        StartArray,
        EndArray,
        Name,
        NumberName,
        Integer,
        Single,
        Double,
        True,
        False,
        Text,
        Null,
    }

    /// <summary>
    /// Rent may give more than 256 places, so the code goes by marks.Length, and count tells how
    /// many are in use.
    /// </summary>
    private Mark[] marks = ArrayPool<Mark>.Shared.Rent(256);
    private int count;

    private Snapshot() { }

    /// <summary>
    /// Later changes to the record don't reach the snapshot: numbers are copied, and strings,
    /// though shared, can't change.
    /// </summary>
    public static Snapshot Of(object record)
    {
        var snapshot = new Snapshot();
        SavedType.Of(record.GetType()).Write(record, snapshot);
        return snapshot;
    }

    /// <summary>The JSON text. It can be made once: the memory goes to the next snapshot.</summary>
    public string ToJson()
    {
        // Eight bytes a mark is a first guess, and the buffer grows if needed. The floor of 16 is
        // there because ArrayBufferWriter refuses a capacity of 0.
        var bytes = new ArrayBufferWriter<byte>(Math.Max(count * 8, 16));
        // Validation can be skipped because SavedType and Forms write starts, names and ends in
        // matching order. The writer must be disposed before the bytes are read, as that flushes
        // what it still holds.
        using (var json = new Utf8JsonWriter(bytes, new() { SkipValidation = true }))
            foreach (ref readonly var mark in marks.AsSpan(0, count))
                Write(json, mark);
        Dispose();
        return Encoding.UTF8.GetString(bytes.WrittenSpan);
    }

    public void Dispose()
    {
        // An emptied snapshot has an array of length 0, so a second Dispose returns nothing; the
        // same array returned twice could be rented to two owners.
        if (marks.Length > 0)
            Return(marks);
        (marks, count) = ([], 0);
    }

    internal void StartObject() => Add(Kind.StartObject);

    internal void EndObject() => Add(Kind.EndObject);

    internal void StartArray() => Add(Kind.StartArray);

    internal void EndArray() => Add(Kind.EndArray);

    internal void Name(string name) => Add(Kind.Name, text: name);

    internal void Name(long name) => Add(Kind.NumberName, name);

    internal void Value(long value) => Add(Kind.Integer, value);

    /// <summary>
    /// Kept apart from double so that the text has a float's short digits: 0.1f is written as 0.1,
    /// not as 0.10000000149011612.
    /// </summary>
    internal void Value(float value) => Add(Kind.Single, BitConverter.SingleToInt32Bits(value));

    internal void Value(double value) => Add(Kind.Double, BitConverter.DoubleToInt64Bits(value));

    internal void Value(bool value) => Add(value ? Kind.True : Kind.False);

    internal void Value(string? value) => Add(value == null ? Kind.Null : Kind.Text, text: value);

    internal void Null() => Add(Kind.Null);

    private void Add(Kind kind, long bits = 0, string? text = null)
    {
        if (count == marks.Length)
            Grow();
        ref var mark = ref marks[count++];
        (mark.Kind, mark.Bits, mark.Text) = (kind, bits, text);
    }

    private void Grow()
    {
        var larger = ArrayPool<Mark>.Shared.Rent(marks.Length * 2);
        // Copy first, then return: returning clears the old array.
        marks.AsSpan(0, count).CopyTo(larger);
        Return(marks);
        marks = larger;
    }

    /// <summary>Texts must not live on in the pool.</summary>
    private static void Return(Mark[] marks) => ArrayPool<Mark>.Shared.Return(marks, clearArray: true);

    private static void Write(Utf8JsonWriter json, in Mark mark)
    {
        switch (mark.Kind)
        {
            case Kind.StartObject:
                json.WriteStartObject();
                break;
            case Kind.EndObject:
                json.WriteEndObject();
                break;
            case Kind.StartArray:
                json.WriteStartArray();
                break;
            case Kind.EndArray:
                json.WriteEndArray();
                break;
            case Kind.Name:
                json.WritePropertyName(mark.Text!);
                break;
            // The number becomes text only here, which keeps that work out of taking the snapshot.
            case Kind.NumberName:
                json.WritePropertyName(mark.Bits.ToString(System.Globalization.CultureInfo.InvariantCulture));
                break;
            case Kind.Integer:
                json.WriteNumberValue(mark.Bits);
                break;
            // JSON has no word for infinite or undefined numbers; one such value must not cost the whole block.
            case Kind.Single when float.IsFinite(BitConverter.Int32BitsToSingle((int)mark.Bits)):
                json.WriteNumberValue(BitConverter.Int32BitsToSingle((int)mark.Bits));
                break;
            case Kind.Double when double.IsFinite(BitConverter.Int64BitsToDouble(mark.Bits)):
                json.WriteNumberValue(BitConverter.Int64BitsToDouble(mark.Bits));
                break;
            case Kind.True:
                json.WriteBooleanValue(true);
                break;
            case Kind.False:
                json.WriteBooleanValue(false);
                break;
            case Kind.Text:
                json.WriteStringValue(mark.Text);
                break;
            // Takes Null and also the floats and doubles that failed the finite tests above. On
            // reading, such a null leaves a member as the constructor made it, and gives 0 in a
            // list.
            default:
                json.WriteNullValue();
                break;
        }
    }

    /// <summary>
    /// Text is set for names and texts, Bits for numbers and number names, where a float or double
    /// is held as its raw bits.
    /// </summary>
    private struct Mark
    {
        public string? Text;
        public long Bits;
        public Kind Kind;
    }
}
