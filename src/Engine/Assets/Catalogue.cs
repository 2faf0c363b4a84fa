using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Emberhold.Engine;

/// <summary>Nothing answers to a key. Says who asked.</summary>
public sealed class AssetMissingException(string message) : Exception(message);

/// <summary>The parts of a key that stood for something in its pattern.</summary>
public readonly struct AssetKey(string text, GroupCollection? parts)
{
    public string Text { get; } = text;
    public string this[string part] => parts![part].Value;

    public int Number(string part) => int.Parse(this[part], CultureInfo.InvariantCulture);

    public override string ToString() => Text;
}

/// <summary>
/// Everything that is loaded by a key: tables, pictures, sounds, templates. Files beside the program come first, then what makers give.
/// What was loaded stays for the life of the program and is shared: nobody changes it.
/// </summary>
public static partial class Catalogue
{
    private static readonly ConcurrentDictionary<(string Key, Type Type), Lazy<Task<object>>> Loaded = new();
    private static readonly ConcurrentDictionary<(string Key, Type Type), Delegate> Exact = new();
    private static readonly ConcurrentDictionary<Type, (string Ending, Func<Stream, object> Read)> Readers = new();
    private static Pattern[] patterns = [];
    private static string[] folders = [];

    /// <summary>A folder whose files replace the default content. The latest one added is asked first.</summary>
    public static void AddFolder(string folder) => folders = [folder, .. folders];

    /// <summary>How a file becomes an asset of this type: <c>"Tables/heroes"</c> with the ending ".json" is the file Tables/heroes.json.</summary>
    public static void AddReader<T>(string ending, Func<Stream, T> read)
        where T : class => Readers[typeof(T)] = (ending, read);

    /// <summary>
    /// Registers the maker of a key, or of all keys of a pattern: <c>"Prefabs/Heroes/hero_{id}"</c>. Of several that fit, the one that spells out most is taken;
    /// the same one again replaces the earlier. Makers of shared assets may run on any thread.
    /// </summary>
    public static void Add<T>(string pattern, Func<AssetKey, T> make)
        where T : class
    {
        if (pattern.Contains('{'))
            patterns =
            [
                .. patterns
                    .Where(p => p.Text != pattern || p.Type != typeof(T))
                    .Append(new(pattern, typeof(T), make))
                    .OrderByDescending(p => p.Spelled),
            ];
        else
            Exact[(pattern, typeof(T))] = make;
        foreach (var key in Loaded.Keys)
            if (key.Type == typeof(T) && (key.Key == pattern || pattern.Contains('{')))
                Loaded.TryRemove(key, out _);
    }

    /// <summary>Whether anything answers to the key.</summary>
    public static bool Has<T>(string key)
        where T : class => FileOf(key, typeof(T)) != null || MakerOf<T>(key) != null;

    /// <summary>The asset of a key. Goes on at once where it is already loaded; loads that overlap share one task.</summary>
    public static async Task<T> Load<T>(
        string key,
        CancellationToken ct = default,
        [CallerMemberName] string member = "",
        [CallerFilePath] string file = ""
    )
        where T : class
    {
        var task = Begin<T>(key, $"{Path.GetFileNameWithoutExtension(file)}.{member}");
        return (T)await (task.IsCompleted ? task : task.WaitAsync(ct));
    }

    /// <summary>The asset of a key, now: waits where it isn't loaded yet.</summary>
    public static T Get<T>(string key, [CallerMemberName] string member = "", [CallerFilePath] string file = "")
        where T : class => (T)Begin<T>(key, $"{Path.GetFileNameWithoutExtension(file)}.{member}").GetAwaiter().GetResult();

    /// <summary>A new thing from the maker of a key, for what is not shared: units, shots, views. Runs inside the call.</summary>
    public static T Make<T>(string key, [CallerMemberName] string member = "", [CallerFilePath] string file = "")
        where T : class =>
        MakerOf<T>(key) is { } make ? make() : throw Missing<T>(key, $"{Path.GetFileNameWithoutExtension(file)}.{member}");

    private static Task<object> Begin<T>(string key, string asker)
        where T : class
    {
        // A failure is told to those who waited for it; the next one to ask tries again.
        if (Loaded.TryGetValue((key, typeof(T)), out var before) && before.Value.IsFaulted)
            Loaded.TryRemove(new((key, typeof(T)), before));
        return Loaded.GetOrAdd((key, typeof(T)), _ => new(() => Task.Run(() => Read<T>(key, asker)))).Value;
    }

    private static object Read<T>(string key, string asker)
        where T : class
    {
        if (FileOf(key, typeof(T)) is { } path)
        {
            try
            {
                using var file = File.OpenRead(path);
                return Readers[typeof(T)].Read(file);
            }
            // A broken replacement must not take the default away.
            catch (Exception e) when (MakerOf<T>(key) != null)
            {
                Log.Error($"{path} can't be read, the default is used: {e.Message}", nameof(Catalogue));
            }
        }
        return MakerOf<T>(key)?.Invoke() ?? throw Missing<T>(key, asker);
    }

    private static string? FileOf(string key, Type type)
    {
        if (!Readers.TryGetValue(type, out var reader) || key.Length == 0 || key.Contains("..") || Path.IsPathRooted(key))
            return null;
        return folders.Select(folder => Path.Combine(folder, key + reader.Ending)).FirstOrDefault(File.Exists);
    }

    private static Func<T>? MakerOf<T>(string key)
        where T : class
    {
        if (Exact.TryGetValue((key, typeof(T)), out var exact))
            return () => ((Func<AssetKey, T>)exact)(new(key, null));
        foreach (var pattern in patterns)
            if (pattern.Type == typeof(T) && pattern.Test.Match(key) is { Success: true } match)
                return () => ((Func<AssetKey, T>)pattern.Make)(new(key, match.Groups));
        return null;
    }

    private static AssetMissingException Missing<T>(string key, string asker) =>
        new($"There is no {typeof(T).Name} \"{key}\", which {asker} asked for.");

    private sealed partial class Pattern(string text, Type type, Delegate make)
    {
        public string Text => text;
        public Type Type => type;
        public Delegate Make => make;
        public int Spelled { get; } = Placeholder().Replace(text, "").Length;
        public Regex Test { get; } =
            new(
                "^" + Placeholder().Replace(Regex.Escape(text).Replace("}", "\\}"), "(?<$1>[^/]+)") + "$",
                RegexOptions.CultureInvariant
            );

        [GeneratedRegex(@"\\?\{(\w+)\\?\}")]
        private static partial Regex Placeholder();
    }
}
