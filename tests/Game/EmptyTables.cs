using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Emberhold.Config;
using Emberhold.Content.Config;

namespace Emberhold.Tests;

/// <summary>All tables are there, but without a row: a test puts in what it is about. Tables of one unit or item each are missing.</summary>
public static class EmptyTables
{
    private static readonly ConcurrentDictionary<string, Type> Kinds = new();

    private static readonly Dictionary<string, Func<BaseConfig>> All = DefaultTables
        .All.Where(table => !Regex.IsMatch(table.Key, @"\d{4}"))
        .ToDictionary(table => table.Key, table => Empty(table.Key, table.Value));

    /// <summary>So it is before the first test, and after each that opened the game's own tables.</summary>
    [ModuleInitializer]
    public static void Open() => ConfigDataManager.Open(All);

    private static Func<BaseConfig> Empty(string key, Func<BaseConfig> make) =>
        () => (BaseConfig)Activator.CreateInstance(Kinds.GetOrAdd(key, _ => make().GetType()))!;
}
