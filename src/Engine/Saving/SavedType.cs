/*
 * Builds a cached plan of a class's saved fields and uses it to write a record into a Snapshot, to
 * make or fill one from JSON, and to visit the records inside it. SavedType.Of makes the plan by
 * reflection; its Members fetch field values through compiled getters and leave their conversion
 * to Form<T>. Form<T> gets its typed delegates from Forms.Make on first use, and those for nested
 * records call back into SavedType, so writing and reading recurse through the whole tree. Records
 * must not form a cycle, as nothing here remembers what was already seen.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Emberhold.Engine;

/// <summary>The saved fields of one class, those of its bases first.</summary>
internal sealed class SavedType
{
    /// <summary>
    /// Reflection and compiling are costly, so plans stay for the life of the process. Two threads
    /// asking at once may both build one, but GetOrAdd hands both the same stored plan.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, SavedType> Known = new();

    private readonly Func<object> create;
    private readonly Member[] members;
    private readonly Dictionary<string, Member> byName;

    private SavedType(Type type)
    {
        // The field's type is known only at run time, so Member<T> is closed over it here. Its
        // constructor doesn't touch Form<T>, so a class with a field of its own kind can be
        // planned without asking for itself.
        members =
        [
            .. Fields(type)
                .Select(pair =>
                    (Member)
                        Activator.CreateInstance(typeof(Member<>).MakeGenericType(pair.Field.FieldType), pair.Field, pair.Name)!
                ),
        ];
        // ToDictionary throws on a repeated key, so a saved name must be unique across the class
        // and its bases.
        byName = members.ToDictionary(member => member.Name);
        // The first constructor whose parameters all have defaults is taken, private ones
        // included; one without parameters passes this test too.
        var constructor = Array.Find(
            type.GetConstructors(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic),
            one => one.GetParameters().All(parameter => parameter.HasDefaultValue)
        );
        // A class without such a constructor still gets a plan and can be written, filled and
        // visited; only creating it throws. For a record inside another, the outer Fill catches
        // that JsonException and passes over the one member.
        create =
            constructor == null
                ? () => throw new JsonException($"{type.Name} needs a constructor without arguments to be read.")
                : Expression
                    .Lambda<Func<object>>(Expression.New(constructor, constructor.GetParameters().Select(Default)))
                    .Compile();
    }

    public static SavedType Of(Type type) => Known.GetOrAdd(type, type => new(type));

    public void Write(object record, Snapshot to)
    {
        to.StartObject();
        foreach (var member in members)
            member.Write(record, to);
        to.EndObject();
    }

    public object Read(JsonElement json)
    {
        var record = create();
        Fill(record, json);
        return record;
    }

    public void Fill(object record, JsonElement json)
    {
        // A name that occurs twice is read twice, and the later value stays.
        foreach (var property in json.EnumerateObject())
        {
            if (!byName.TryGetValue(property.Name, out var member))
                continue;
            // The value is converted before the field is set, so a failure leaves the field as it
            // was. A nested record catches trouble with its fields in its own Fill, but an
            // unreadable item directly in a list or map costs that whole list or map.
            try
            {
                member.Read(record, property.Value);
            }
            // An earlier version may have kept something else here: that member starts anew, the rest stays.
            catch (Exception e) when (e is InvalidOperationException or FormatException or OverflowException or JsonException)
            {
                Log.Warning(
                    $"\"{property.Name}\" of {record.GetType().Name} holds something else and was passed over: {e.Message}",
                    nameof(SavedJson)
                );
            }
        }
    }

    public void VisitChildren(object record, Action<object> visit)
    {
        // HoldsRecords is settled by the field's type, so numbers, texts and lists of them are
        // neither fetched nor boxed.
        foreach (var member in members)
            if (member.HoldsRecords)
                Visit(member.Get(record), visit);
    }

    private static void Visit(object? value, Action<object> visit)
    {
        // The order of cases matters: a string is also an IEnumerable, and so is a Dictionary,
        // whose key-value pairs would land in the default case as if they were records. Keys of
        // maps are not visited.
        switch (value)
        {
            case null or string:
                break;
            case IDictionary map:
                foreach (var item in map.Values)
                    Visit(item, visit);
                break;
            case IEnumerable list:
                foreach (var item in list)
                    Visit(item, visit);
                break;
            default:
                visit(value);
                Of(value.GetType()).VisitChildren(value, visit);
                break;
        }
    }

    /// <summary>
    /// DefaultValue is null both for a null reference and for a struct's default, and
    /// Expression.Default makes either. Other constants need the conversion: a default of 3 is an
    /// int, though the parameter may be an int?.
    /// </summary>
    private static Expression Default(ParameterInfo parameter) =>
        parameter.DefaultValue == null
            ? Expression.Default(parameter.ParameterType)
            : Expression.Convert(Expression.Constant(parameter.DefaultValue), parameter.ParameterType);

    /// <summary>
    /// One named field in the class or its bases is enough to leave out the unnamed ones: with a
    /// public A and a private field marked "3", only "3" is saved. Without any names the public
    /// fields are taken, unless the class or a base bears the mark; then nothing is.
    /// </summary>
    private static IEnumerable<(FieldInfo Field, string Name)> Fields(Type type)
    {
        bool onlyMarked = type.GetCustomAttribute<SavedAttribute>(inherit: true) != null;
        var fields = new List<(FieldInfo, string Name)>();
        for (var owner = type; owner != null && owner != typeof(object); owner = owner.BaseType)
        {
            // GetFields leaves out the private fields of bases, so every class on the way up is
            // asked for its own; DeclaredOnly keeps inherited ones from coming twice.
            const BindingFlags own =
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            // The loop climbs from the class to its bases, so inserting at the front puts the
            // topmost base first.
            fields.InsertRange(
                0,
                owner.GetFields(own).Select(field => (field, field.GetCustomAttribute<SavedAttribute>()?.Name ?? ""))
            );
        }
        return onlyMarked || fields.Exists(field => field.Name != "")
            ? fields.Where(field => field.Name != "")
            : fields.Where(field => field.Item1.IsPublic).Select(field => (field.Item1, field.Item1.Name));
    }

    private abstract class Member(string name)
    {
        public string Name { get; } = name;
        public abstract bool HoldsRecords { get; }
        public abstract object? Get(object record);
        public abstract void Write(object record, Snapshot to);
        public abstract void Read(object record, JsonElement json);
    }

    private sealed class Member<T> : Member
    {
        private readonly Func<object, T> get;
        /// <summary>
        /// Needed for SetValue, which can set readonly fields as well.
        /// </summary>
        private readonly FieldInfo field;

        public Member(FieldInfo field, string name)
            : base(name)
        {
            this.field = field;
            var record = Expression.Parameter(typeof(object));
            get = Expression
                .Lambda<Func<object, T>>(Expression.Field(Expression.Convert(record, field.DeclaringType!), field), record)
                .Compile();
        }

        public override bool HoldsRecords => Form<T>.HoldsRecords;

        public override object? Get(object record) => get(record);

        public override void Write(object record, Snapshot to)
        {
            var value = get(record);
            // A null is left out together with its name, so on reading the member isn't touched
            // and has what the constructor made.
            if (value == null)
                return;
            to.Name(Name);
            Form<T>.Write(value, to);
        }

        /// <summary>Nothing saved keeps what the constructor made.</summary>
        public override void Read(object record, JsonElement json)
        {
            if (json.ValueKind != JsonValueKind.Null)
                field.SetValue(record, Form<T>.Read(json));
        }
    }
}

/// <summary>How values of one type are written and read: numbers, flags, texts, lists, maps, records.</summary>
internal static class Form<T>
{
    /// <summary>
    /// Filled once for each T, so later uses need no lookup by type. A type that can't be saved
    /// fails on the first use of its Form, not when the SavedType is built.
    /// </summary>
    public static readonly Action<T, Snapshot> Write;
    public static readonly Func<JsonElement, T> Read;
    public static readonly bool HoldsRecords;

    static Form()
    {
        var form = Forms.Make(typeof(T));
        (Write, Read, HoldsRecords) = ((Action<T, Snapshot>)form.Write, (Func<JsonElement, T>)form.Read, form.HoldsRecords);
    }
}

internal static class Forms
{
    /// <summary>
    /// The order of tests counts: byte[] must come before other arrays, and string before other
    /// classes. What no test accepts, such as a short or an interface, is refused.
    /// </summary>
    public static (Delegate Write, Delegate Read, bool HoldsRecords) Make(Type type)
    {
        if (type == typeof(int))
            return Plain<int>((value, to) => to.Value(value), json => json.TryGetInt32(out int value) ? value : Saturate(json));
        // A number with a fraction fails TryGetInt64 and goes through double, which cuts it: 2.9
        // becomes 2.
        if (type == typeof(long))
            return Plain<long>(
                (value, to) => to.Value(value),
                json => json.TryGetInt64(out long value) ? value : (long)json.GetDouble()
            );
        if (type == typeof(float))
            return Plain<float>((value, to) => to.Value(value), json => json.GetSingle());
        if (type == typeof(double))
            return Plain<double>((value, to) => to.Value(value), json => json.GetDouble());
        if (type == typeof(bool))
            return Plain<bool>((value, to) => to.Value(value), json => json.GetBoolean());
        if (type == typeof(string))
            return Plain<string>((value, to) => to.Value(value), json => json.GetString()!);
        // One text instead of a mark per byte: 1, 2, 3 becomes "AQID".
        if (type == typeof(byte[]))
            return Plain<byte[]>((value, to) => to.Value(Convert.ToBase64String(value)), json => json.GetBytesFromBase64());
        // Enumerations are saved by number, so their members may be renamed but must keep their
        // values.
        if (type.IsEnum)
            return Call(nameof(Enum), type);
        if (type.IsArray)
            return Call(nameof(Array), type.GetElementType()!);
        if (type.IsGenericType)
        {
            var kind = type.GetGenericTypeDefinition();
            if (kind == typeof(List<>))
                return Call(nameof(List), type.GenericTypeArguments);
            if (kind == typeof(Dictionary<,>))
                return Call(nameof(Map), type.GenericTypeArguments);
            if (kind == typeof(Nullable<>))
                return Call(nameof(Optional), type.GenericTypeArguments);
        }
        return type.IsClass ? Call(nameof(Record), type) : throw new NotSupportedException($"{type} can't be saved.");
    }

    private static (Delegate, Delegate, bool) Plain<T>(
        Action<T, Snapshot> write,
        Func<JsonElement, T> read,
        bool records = false
    ) => (write, read, records);

    /// <summary>
    /// Finds one of the generic builders below by name and closes it over the given types.
    /// GetMethod throws if a name is overloaded, so each builder's name must stay unique in this
    /// class.
    /// </summary>
    private static (Delegate, Delegate, bool) Call(string method, params Type[] types) =>
        ((Delegate, Delegate, bool))
            typeof(Forms)
                .GetMethod(method, BindingFlags.Static | BindingFlags.NonPublic)!
                .MakeGenericMethod(types)
                .Invoke(null, null)!;

    /// <summary>
    /// Reached when TryGetInt32 fails on a number: 5000000000 becomes 2147483647, and 3.7 becomes
    /// 3.
    /// </summary>
    private static int Saturate(JsonElement json) => (int)Math.Clamp(json.GetDouble(), int.MinValue, int.MaxValue);

    private static (Delegate, Delegate, bool) Enum<T>()
        where T : struct, Enum => Plain<T>((value, to) => to.Value(Numbers<T>.Of(value)), json => Numbers<T>.To(json.GetInt64()));

    /// <summary>
    /// Value is there to take because members, lists and maps deal with null before they call
    /// Write; JSON nulls are likewise caught before Read.
    /// </summary>
    private static (Delegate, Delegate, bool) Optional<T>()
        where T : struct =>
        Plain<T?>((value, to) => Form<T>.Write(value!.Value, to), json => Form<T>.Read(json), Form<T>.HoldsRecords);

    private static (Delegate, Delegate, bool) Array<T>() =>
        Plain<T[]>(
            (items, to) => WriteItems(items, to),
            json => [.. json.EnumerateArray().Select(ReadItem<T>)],
            MayHoldRecords(typeof(T))
        );

    private static (Delegate, Delegate, bool) List<T>() =>
        Plain<List<T>>(
            (items, to) => WriteItems(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items), to),
            json => [.. json.EnumerateArray().Select(ReadItem<T>)],
            MayHoldRecords(typeof(T))
        );

    /// <summary>
    /// Nulls are written here, unlike in members and maps, because an item's position counts:
    /// without them the items behind would move up.
    /// </summary>
    private static void WriteItems<T>(ReadOnlySpan<T> items, Snapshot to)
    {
        to.StartArray();
        foreach (var item in items)
            if (item == null)
                to.Null();
            else
                Form<T>.Write(item, to);
        to.EndArray();
    }

    private static T ReadItem<T>(JsonElement json) => json.ValueKind == JsonValueKind.Null ? default! : Form<T>.Read(json);

    /// <summary>
    /// Keys must be strings, or integers or enumerations of at most eight bytes, which become
    /// decimal names. Entries with a null value are dropped. A name that isn't a number where one
    /// is needed makes long.Parse throw, and the Fill above then passes over the whole map.
    /// </summary>
    private static (Delegate, Delegate, bool) Map<TKey, T>()
        where TKey : notnull =>
        Plain<Dictionary<TKey, T>>(
            (map, to) =>
            {
                to.StartObject();
                foreach (var (key, value) in map)
                {
                    if (value == null)
                        continue;
                    if (typeof(TKey) == typeof(string))
                        to.Name((string)(object)key);
                    else
                        to.Name(Numbers<TKey>.Of(key));
                    Form<T>.Write(value, to);
                }
                to.EndObject();
            },
            json =>
            {
                var map = new Dictionary<TKey, T>();
                foreach (var property in json.EnumerateObject())
                    map[KeyOf(property.Name)] = ReadItem<T>(property.Value);
                return map;

                static TKey KeyOf(string name) =>
                    typeof(TKey) == typeof(string)
                        ? (TKey)(object)name
                        : Numbers<TKey>.To(long.Parse(name, System.Globalization.CultureInfo.InvariantCulture));
            },
            MayHoldRecords(typeof(T))
        );

    private static (Delegate, Delegate, bool) Record<T>()
        where T : class
    {
        // Asked for on use: records may hold their own kind.
        SavedType? own = null;
        // Writing follows the record's runtime type, so fields of a derived class are written too.
        // Reading makes a T, the declared type, and passes over names that T doesn't know.
        return Plain<T>(
            (record, to) =>
                (record.GetType() == typeof(T) ? own ??= SavedType.Of(typeof(T)) : SavedType.Of(record.GetType())).Write(
                    record,
                    to
                ),
            json => (T)(own ??= SavedType.Of(typeof(T))).Read(json),
            records: true
        );
    }

    /// <summary>
    /// Looks through arrays and type arguments to the innermost types: a
    /// List&lt;Dictionary&lt;string, int&gt;&gt; holds no records, a List&lt;Dictionary&lt;string,
    /// SomeClass&gt;&gt; may.
    /// </summary>
    private static bool MayHoldRecords(Type item) =>
        item.IsArray ? MayHoldRecords(item.GetElementType()!)
        : item.IsGenericType ? item.GenericTypeArguments.Any(MayHoldRecords)
        : item.IsClass && item != typeof(string);

    /// <summary>Integers and enumerations as one kind of number, without boxing.</summary>
    private static class Numbers<T>
    {
        /// <summary>
        /// Reads the value's bytes as a signed number of the same size, so a byte enumeration's 200
        /// is written as -56.
        /// </summary>
        public static long Of(T value) =>
            Unsafe.SizeOf<T>() switch
            {
                1 => Unsafe.As<T, sbyte>(ref value),
                2 => Unsafe.As<T, short>(ref value),
                4 => Unsafe.As<T, int>(ref value),
                _ => Unsafe.As<T, long>(ref value),
            };

        /// <summary>
        /// Takes the first bytes of the long, the low ones on little-endian machines: -56 gives the
        /// byte 200 again, and a number too large for T loses its upper bytes.
        /// </summary>
        public static T To(long value) => Unsafe.As<long, T>(ref value);
    }
}
