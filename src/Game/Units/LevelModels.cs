/*
 * Turns a unit's id and level into stats read from the config tables. Each builder in UnitLevels
 * looks up the base row, makes a new CharacterStatsInfo from it, lets Grow or Raise work the
 * bonuses into that object, and wraps it with the level in a record. Heroes and enemies grow by a
 * fixed amount per level, eidolons by listed steps, and pets not at all.
 */
using Emberhold.Config;

namespace Emberhold.Units;

/// <summary>A unit's level and the stats it has there.</summary>
public record CharacterLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo);

public sealed record HeroLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo)
    : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record EidolonLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo)
    : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record BossLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo)
    : CharacterLevelModel(Level, CharacterStatsInfo);

public sealed record PetLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo)
    : CharacterLevelModel(Level, CharacterStatsInfo);

/// <summary>
/// Takes no level: the base record gets 1 for each of them.
/// </summary>
public sealed record HeroPetLevelModel(CharacterStatsInfo CharacterStatsInfo) : CharacterLevelModel(1, CharacterStatsInfo);

/// <summary>An enemy's level, and what this spawn of it is and leaves behind.</summary>
public sealed record EnemyLevelModel(int Level, CharacterStatsInfo CharacterStatsInfo, DeathDataIdentity DeathDataIdentity)
    : CharacterLevelModel(Level, CharacterStatsInfo)
{
    public bool IsBoss { get; private set; }
    public bool IsScale { get; private set; }
    /// <summary>
    /// Empty until SetRewardDrop is called, so it can be looped over without a null check.
    /// </summary>
    public IReadOnlyList<ResourceData> Rewards { get; private set; } = [];

    public void SetIsBossAndScale(bool isBoss, bool isScale) => (IsBoss, IsScale) = (isBoss, isScale);

    public void SetRewardDrop(IReadOnlyList<ResourceData> rewards) => Rewards = rewards;
}

/// <summary>What units are at a level, by the tables alone: no gear, no talents. Null for ids that no table has.</summary>
public static class UnitLevels
{
    /// <summary>
    /// The level isn't clamped here; it goes into the growth and the result as given.
    /// </summary>
    public static HeroLevelModel? Hero(int id, int level)
    {
        if (Tables.GetHeroStatsBaseInfo(id) is not { } row)
            return null;
        CharacterStatsInfo stats = new(row);
        Grow(stats, Tables.GetData<HeroUpgradeConfig>().GetUpgradeStat(id), level);
        return new(level, stats);
    }

    public static EnemyLevelModel? Enemy(int id, int level)
    {
        if (Tables.GetData<EnemyBaseStatConfig>().GetEnemy(id) is not { } row)
            return null;
        CharacterStatsInfo stats = new(row);
        Grow(stats, Tables.GetData<EnemyLevelConfig>().GetScaleStat(id), level);
        return new(level, stats, row.DeathType);
    }

    /// <summary>With all that its levels and promotions bring. Both end where their tables do.</summary>
    public static EidolonLevelModel? Eidolon(int id, int level, int promote)
    {
        if (Tables.GetEidolonStatsBaseInfo(id) is not { } row)
            return null;
        CharacterStatsInfo stats = new(row);
        if (Tables.GetData<EidolonUpgradeConfig>().GetUpgradeData(id) is { } steps)
        {
            // Clamped because the level is also returned: asked for 12 with 10 steps in the table,
            // the model says 10. Without upgrade data the level stays as given.
            level = Math.Clamp(level, 0, steps.EidolonLevelItemConfigs.Length);
            foreach (var step in steps.EidolonLevelItemConfigs.Take(level))
                Raise(stats, step.BuffStatConfigs);
        }
        // Promotions need no clamp, since Take stops at the end of the table and takes nothing for
        // 0 or less.
        foreach (var step in Tables.GetData<EidolonPromoteConfig>().GetEidolonPromoteData(id)?.PromoteConfigs.Take(promote) ?? [])
            Raise(stats, step.BuffStatConfigs);
        return new(level, stats);
    }

    /// <summary>
    /// The level is only recorded; the stats are those of the base row at any level.
    /// </summary>
    public static PetLevelModel? Pet(int id, int level) =>
        Tables.GetData<PetBaseStatConfig>().GetPetConfig(id) is { } row ? new(level, new(row)) : null;

    /// <summary>
    /// Adds the per-level value times the level, so level 1 already brings one share: 3 damage each
    /// at level 10 adds 30. Without an upgrade row the base stats stand.
    /// </summary>
    private static void Grow(CharacterStatsInfo stats, CharacterStatsUpgrade? each, int level)
    {
        if (each == null)
            return;
        foreach (
            var (type, value) in new[]
            {
                (StatType.Health, each.Hp),
                (StatType.Damage, each.Damage),
                (StatType.Armor, each.Armor),
                (StatType.Resistance, each.Resistance),
            }
        )
            if (stats.TryGetStat(type, out var stat))
                stat.BuffValue(value * level, StatModifyType.BaseBonus);
    }

    /// <summary>
    /// Buffs go in one by one in table order; one for a stat that the unit doesn't have is skipped.
    /// </summary>
    private static void Raise(CharacterStatsInfo stats, IEnumerable<BuffStatConfig> buffs)
    {
        foreach (var buff in buffs)
            if (stats.TryGetStat(buff.StatType, out var stat))
                stat.BuffValue(buff.Share, buff.StatModifyType);
    }
}
