using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Units;

namespace Emberhold.Heroes;

/// <summary>Where a bonus comes from.</summary>
public enum CacheType
{
    Base = 0,
    Gear = 1,
    Rune = 2,
    Promote = 3,
    Transcendence = 4,
    Hall = 5,
    Skill = 6,
    All = 7,
    Linking = 8,
    Mastery = 9,
    Skin = 10,
    Soulbound = 11,
    Academy = 12,
    FeedBerry = 13,
    Last = 14,
}

/// <summary>
/// What a unit is worth outside of battles: the bonuses of each source
/// apart, their sum for each stat, and one number for its power.
/// Percentages are whole numbers here, in what goes in and in what comes out.
/// </summary>
public abstract class StatSheet
{
    private readonly Dictionary<(CacheType Source, StatType Stat), UnitStat> entries = [];
    private int? power;

    /// <summary>All that the unit has from a source now.</summary>
    protected abstract IEnumerable<BuffStatConfig> Bonuses(CacheType source);

    /// <summary>The same without what acts by itself on the field.</summary>
    protected virtual IEnumerable<BuffStatConfig> InBattle(CacheType source) => Bonuses(source);

    /// <summary>Looks at every source anew.</summary>
    public void Refresh()
    {
        entries.Clear();
        power = null;
        for (var source = CacheType.Base; source < CacheType.Last; source++)
            foreach (var bonus in Bonuses(source))
                Enter(source, bonus);
    }

    /// <summary>The sum of all sources up to the stat's cap.</summary>
    public float GetTotalStatValue(StatType stat)
    {
        float flat = 0,
            share = 1,
            late = 0,
            lateShare = 1;
        for (var source = CacheType.Base; source < CacheType.Last; source++)
        {
            if (!entries.TryGetValue((source, stat), out var entry))
                continue;
            flat += entry.BaseBonus;
            share += entry.BaseMultiply - 1;
            late += entry.TotalBonus;
            lateShare += entry.TotalMultiply - 1;
        }
        return Math.Min((flat * share + late) * lateShare, UnitStat.Cap(stat)) * (stat.IsPercentValue() ? 100 : 1);
    }

    public int GetCombatPower() =>
        power ??= (int)
            Math.Clamp(
                Utils.GetCombatPower(
                    GetTotalStatValue(StatType.Damage),
                    GetTotalStatValue(StatType.AttackSpeed),
                    GetTotalStatValue(StatType.LifeSteal) / 100,
                    GetTotalStatValue(StatType.CritChance) / 100,
                    GetTotalStatValue(StatType.CritDamage) / 100,
                    GetTotalStatValue(StatType.Armor),
                    GetTotalStatValue(StatType.Resistance),
                    GetTotalStatValue(StatType.Health),
                    GetTotalStatValue(StatType.MoveSpeed),
                    GetTotalStatValue(StatType.CooldownReduction)
                ),
                0,
                int.MaxValue
            );

    /// <summary>Gives a unit on the field what these sources bring.</summary>
    public void Strengthen(CharacterModel unit, params ReadOnlySpan<CacheType> sources)
    {
        foreach (var source in sources)
        foreach (var bonus in InBattle(source))
            Strengthen(unit, bonus);
    }

    public static void Strengthen(CharacterModel unit, BuffStatConfig bonus) =>
        unit.BuffStat(bonus.StatType, bonus.Share, bonus.StatModifyType);

    /// <summary>Looks at every source anew and tells the player what it is worth: the single numbers turn green on their own page.</summary>
    protected void RefreshAndTell(bool tells)
    {
        int before = tells ? GetCombatPower() : 0;
        Refresh();
        if (tells)
            MessageManager.Instance.PublisherGlobal(
                new StatChangeMessage([new(LocalizeUtils.GetText("common/power"), GetCombatPower() - before, false)])
            );
    }

    private void Enter(CacheType source, BuffStatConfig bonus)
    {
        if (!entries.TryGetValue((source, bonus.StatType), out var entry))
            entry = entries[(source, bonus.StatType)] = new(bonus.StatType);
        entry.ValidateBuffValue(bonus.Share, bonus.StatModifyType);
    }

    /// <summary>The stats of a level model as bonuses.</summary>
    protected static IEnumerable<BuffStatConfig> Own(CharacterLevelModel? model) =>
        model == null
            ? []
            : model.CharacterStatsInfo.StatTypes.Select(stat => new BuffStatConfig(
                stat,
                model.CharacterStatsInfo.GetTotalStatValue(stat) * (stat.IsPercentValue() ? 100 : 1)
            ));
}
