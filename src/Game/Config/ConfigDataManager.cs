using System.Collections.Concurrent;
using System.Text.Json;

namespace Emberhold.Config;

/// <summary>One table: rows in arrays, and what looks them up. Nobody changes a table once it is there.</summary>
public abstract class BaseConfig;

/// <summary>
/// The one owner of the tables. They are in memory before the home screen opens, so looking something up is a plain call;
/// one that isn't there yet is made on the spot. A file "{key}.json" beside the program takes the place of the default table.
/// </summary>
public sealed class ConfigDataManager : Singleton<ConfigDataManager>
{
    private static readonly JsonSerializerOptions Json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    private static IReadOnlyDictionary<string, Func<BaseConfig>> makers = new Dictionary<string, Func<BaseConfig>>();
    private static string? replacements;

    private readonly ConcurrentDictionary<string, Lazy<BaseConfig?>> tables = new();

    /// <summary>Says which tables there are, and where files that replace some of them may lie.</summary>
    public static void Open(IReadOnlyDictionary<string, Func<BaseConfig>> defaults, string? replacementFolder = null) =>
        (makers, replacements) = (defaults, replacementFolder);

    public static string KeyOf(string name) => "DataConfigModel." + name;

    /// <summary>The table of this kind, or the one under this key. All tables are there: a missing one is an error that names it.</summary>
    public T GetData<T>(string? key = null)
        where T : BaseConfig =>
        FindData<T>(key ??= KeyOf(typeof(T).Name))
        ?? throw new AssetMissingException($"DefaultTables names no {typeof(T).Name} \"{key}\".");

    /// <summary>For tables that only some units, items or maps have: null when there is none.</summary>
    public T? FindData<T>(string key)
        where T : BaseConfig => tables.GetOrAdd(key, key => new(() => Read(key))).Value as T;

    /// <summary>Makes all tables on other threads, while the game starts.</summary>
    public Task LoadAll() => Task.Run(() => Parallel.ForEach(makers.Keys, key => FindData<BaseConfig>(key)));

    /// <summary>Puts a table in place, for tests and tools.</summary>
    public void Set<T>(T table, string? key = null)
        where T : BaseConfig => tables[key ?? KeyOf(typeof(T).Name)] = new(table);

    private static BaseConfig? Read(string key)
    {
        if (!makers.TryGetValue(key, out var make))
            return null;
        var table = make();
        string? file = replacements == null ? null : Path.Combine(replacements, key + ".json");
        if (!File.Exists(file))
            return table;
        try
        {
            using var stream = File.OpenRead(file);
            return JsonSerializer.Deserialize(stream, table.GetType(), Json) as BaseConfig ?? table;
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException or NotSupportedException)
        {
            string line = e is JsonException { LineNumber: { } number } ? $", line {number + 1}" : "";
            Log.Error($"{file}{line} can't be read, the default table is used: {e.Message}", nameof(ConfigDataManager));
            return table;
        }
    }
}
