using System.Collections.Concurrent;

namespace Emberhold.Config;

/// <summary>The one owner of the loaded tables. All are in memory before the home screen opens, so looking something up is a plain call.</summary>
public sealed class ConfigDataManager
{
    private readonly ConcurrentDictionary<string, object?> tables = new();

    /// <summary>A table by its type, null when it isn't loaded.</summary>
    public T? GetData<T>() where T : class => GetData<T>(KeyOf<T>());

    public T? GetData<T>(string key) where T : class => tables.GetValueOrDefault(key) as T;

    /// <summary>Loads a table and keeps it. Goes on at once when it is there.</summary>
    public Task<T> Load<T>() where T : class => Load<T>(KeyOf<T>());

    public async Task<T> Load<T>(string key) where T : class
    {
        if (GetData<T>(key) is { } known) return known;
        var table = await Catalogue.Load<T>(key);
        tables[key] = table;
        return table;
    }

    /// <summary>Puts a table in place, for tests and tools.</summary>
    public void Set<T>(T table) where T : class => tables[KeyOf<T>()] = table;

    private static string KeyOf<T>() => "DataConfigModel." + typeof(T).Name;
}
