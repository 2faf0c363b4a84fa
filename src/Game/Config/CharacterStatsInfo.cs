/*
 * Holds the base stats of one unit, keyed by StatType, each wrapped in a UnitStat. The constructor
 * that takes a table row fills the dictionary through Add and AddStatDict, first with the stats
 * common to all rows, then with those of heroes, eidolons or pets. After that ReplaceStat can only
 * restart stats that are already there, so what the constructor adds decides which stats the unit
 * has.
 */
using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>The stats of a unit before anything is layered on top. Percentages are fractions here.</summary>
public class CharacterStatsInfo
{
    /// <summary>
    /// Nothing here removes a key, and replacing a value keeps the key's place; the order of
    /// StatTypes rests on both.
    /// </summary>
    private readonly Dictionary<StatType, UnitStat> stats = [];

    public CharacterStatsInfo() { }

    /// <summary>What a row of the tables says, and the stats of its kind that only start to count when something raises them.</summary>
    public CharacterStatsInfo(CharacterBaseStats row)
    {
        // The tables hold whole percents, so a CritChance of 25 is stored as 0.25. HealScale goes
        // in at 0 because ReplaceStat and TryGetStat pass over a stat that has no entry.
        Add(
            (StatType.Health, row.Hp),
            (StatType.MoveSpeed, row.MoveSpeed),
            (StatType.AttackSpeed, row.AttackSpeed),
            (StatType.AttackMeleeRange, row.AttackMeleeRange),
            (StatType.AttackRange, row.AttackRange),
            (StatType.Armor, row.Armor),
            (StatType.Resistance, row.Resistance),
            (StatType.Damage, row.Damage),
            (StatType.DistanceAttack, row.DistanceAttack),
            (StatType.CritChance, row.CritChance / 100),
            (StatType.CritDamage, row.CritDamage / 100),
            (StatType.LifeSteal, row.LifeSteal / 100),
            (StatType.CooldownReduction, row.CooldownReduce / 100),
            (StatType.DodgeChance, row.DodgeChance / 100),
            (StatType.HealScale, 0)
        );
        // Pets keep the PHYSICS default, which the property initializer has set before this body
        // runs.
        if (row is not PetBaseStats)
            DamageType = row.DamageType;
        // A row of another kind keeps just the common stats and the Fighter class; eidolons keep
        // that class too.
        switch (row)
        {
            case HeroBaseStats hero:
                ClassUnit = hero.ClassHero;
                Add(
                    (StatType.HpRegen, hero.HpRegen / 100),
                    (StatType.TimeRespawn, hero.TimeRespawn),
                    (StatType.DmgDeal, 0),
                    (StatType.DmgTaken, 0),
                    (StatType.IgnoreArmorResChance, 0)
                );
                break;
            case EidolonBaseStats eidolon:
                Add(
                    (StatType.TimeRespawn, eidolon.TimeRespawn),
                    (StatType.CcResistant, 0),
                    (StatType.LifeTime, eidolon.TimeExist),
                    (StatType.DmgDeal, 0),
                    (StatType.DmgTaken, 0),
                    (StatType.TimeReducePvp, 0),
                    (StatType.TimeReducePve, 0)
                );
                break;
            case PetBaseStats pet:
                ClassUnit = pet.ClassPet;
                Add((StatType.DmgDeal, 0), (StatType.DmgTaken, 0), (StatType.IgnoreArmorResChance, 0));
                break;
        }
    }

    public DamageType DamageType { get; init; } = DamageType.PHYSICS;
    public UnitClass ClassUnit { get; init; } = UnitClass.Fighter;

    /// <summary>In the order in which they were added.</summary>
    public IReadOnlyCollection<StatType> StatTypes => stats.Keys;

    /// <summary>Adds a stat, lowered to its cap.</summary>
    public void AddStatDict(StatType type, float value) => stats.Add(type, new(type, Math.Min(value, UnitStat.Cap(type))));

    /// <summary>
    /// A type listed twice throws, since AddStatDict uses Dictionary.Add; the lists per kind must
    /// not repeat a common stat.
    /// </summary>
    private void Add(params ReadOnlySpan<(StatType Type, float Value)> rows)
    {
        foreach (var (type, value) in rows)
            AddStatDict(type, value);
    }

    /// <summary>Starts a stat afresh; one that isn't there stays away.</summary>
    public void ReplaceStat(StatType type, float value)
    {
        // Without this check the indexer would add the missing stat.
        if (stats.ContainsKey(type))
            stats[type] = new(type, value);
    }

    public bool TryGetStat(StatType type, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out UnitStat? stat) =>
        stats.TryGetValue(type, out stat);

    /// <summary>
    /// A missing stat and one that stands at 0 both give 0; TryGetStat tells them apart.
    /// </summary>
    public float GetTotalStatValue(StatType type) => stats.TryGetValue(type, out var stat) ? stat.TotalValue : 0;
}
