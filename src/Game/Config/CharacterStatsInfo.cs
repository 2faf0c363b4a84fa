using Emberhold.Units;

namespace Emberhold.Config;

public enum UnitClass { None = -1, Fighter = 0, Tanker = 1, Mage = 2, Supporter = 3 }

/// <summary>The stats of a unit before anything is layered on top. Percentages are fractions here.</summary>
public class CharacterStatsInfo
{
    private readonly Dictionary<StatType, UnitStat> stats = [];

    public DamageType DamageType { get; init; } = DamageType.PHYSICS;
    public UnitClass ClassUnit { get; init; } = UnitClass.Fighter;

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyCollection<StatType> StatTypes => stats.Keys;

    /// <summary>Adds a stat, lowered to its cap.</summary>
    public void AddStatDict(StatType type, float value) => stats.Add(type, new(type, Math.Min(value, UnitStat.Cap(type))));

    /// <summary>Starts a stat afresh; one that isn't there stays away.</summary>
    public void ReplaceStat(StatType type, float value)
    {
        if (stats.ContainsKey(type)) stats[type] = new(type, value);
    }

    public bool TryGetStat(StatType type, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out UnitStat? stat) => stats.TryGetValue(type, out stat);

    public float GetTotalStatValue(StatType type) => stats.TryGetValue(type, out var stat) ? stat.TotalValue : 0;
}
