using System.Text.Json.Serialization;
using Emberhold.Gear;
using Emberhold.Units;

namespace Emberhold.Config;

public sealed record EquipmentBaseStatKey(int Id, EquipmentRarity RarityType, EquipmentType EquipmentType, int SetId = 0);

/// <summary>The range of one stat.</summary>
public sealed record EquipmentStatConfig(
    StatType StatType,
    float MinValue,
    float MaxValue,
    StatModifyType StatModifyType,
    BuffClassTarget BuffClassTarget = BuffClassTarget.None
);

/// <summary>An item that heroes wear: gear, a rune or a soulbound item, which may be made for one hero.</summary>
public sealed record EquipmentBaseStatConfigItem(
    EquipmentBaseStatKey Key,
    EquipmentStatConfig StatBonus,
    float StatBonusPerLevelEnhance,
    float StatBonusPerLevelPromote,
    bool HasSpecialEffect = false,
    int VictimActiveEffect = 0
)
{
    /// <summary>Stands for an item that isn't in the table.</summary>
    public static readonly EquipmentBaseStatConfigItem None = new(
        new(0, EquipmentRarity.None, EquipmentType.Weapon),
        new(StatType.None, 0, 0, StatModifyType.BaseBonus),
        0,
        0
    );
}

public sealed class EquipmentBaseStatConfig : BaseConfig
{
    private readonly Lazy<Dictionary<int, EquipmentBaseStatConfigItem>> byId;

    public EquipmentBaseStatConfig() => byId = new(() => ItemEquipments.ToDictionary(item => item.Key.Id));

    public EquipmentBaseStatConfigItem[] ItemEquipments { get; init; } = [];

    public EquipmentBaseStatConfigItem GetGearConfig(int id) =>
        byId.Value.GetValueOrDefault(id, EquipmentBaseStatConfigItem.None);

    /// <summary>What goes into the four slots of gear.</summary>
    public EquipmentBaseStatConfigItem[] GetAllGearItem() =>
        Array.FindAll(ItemEquipments, item => item.Key.EquipmentType < EquipmentType.Soulbound);

    public EquipmentBaseStatConfigItem[] GetListGearItemByRarity(EquipmentRarity rarity) =>
        Array.FindAll(GetAllGearItem(), item => item.Key.RarityType == rarity);

    public EquipmentBaseStatConfigItem[] GetAllSoulboundItem() =>
        Array.FindAll(ItemEquipments, item => item.Key.EquipmentType == EquipmentType.Soulbound);

    public EquipmentBaseStatConfigItem[] GetListSoulboundItemByRarity(EquipmentRarity rarity) =>
        Array.FindAll(GetAllSoulboundItem(), item => item.Key.RarityType == rarity);
}

/// <summary>One enhancement: its price in gold and stones, how often it works, and what a failure adds to the next try, in percent.</summary>
public sealed record EquipmentEnhanceLevel(int Level, int GoldCost, int ExpCost, float SuccessRate, float SuccessRateBonus);

public sealed record EquipmentEnhanceItem(EquipmentRarity EquipmentRarity, EquipmentEnhanceLevel[] EquipmentEnhanceLevel)
{
    public EquipmentEnhanceLevel? GetEnhanceLevel(int level) => Array.Find(EquipmentEnhanceLevel, row => row.Level == level);
}

public sealed class EquipmentEnhanceConfig : BaseConfig
{
    public EquipmentEnhanceItem[] EquipmentEnhanceItems { get; init; } = [];

    public EquipmentEnhanceItem? GetEnhanceConfig(EquipmentRarity rarity) =>
        Array.Find(EquipmentEnhanceItems, row => row.EquipmentRarity == rarity);
}

/// <summary>One star more: gold and copies of the item.</summary>
public sealed record EquipmentPromoteLevel(int Level, int GoldCost, int CopyCost);

public sealed record EquipmentPromoteItem(EquipmentRarity EquipmentRarity, EquipmentPromoteLevel[] EquipmentPromoteLevel)
{
    public EquipmentPromoteLevel? GetPromoteLevel(int level) => Array.Find(EquipmentPromoteLevel, row => row.Level == level);
}

public sealed class EquipmentPromoteConfig : BaseConfig
{
    public EquipmentPromoteItem[] EquipmentPromoteItems { get; init; } = [];

    public EquipmentPromoteItem? GetPromoteConfig(EquipmentRarity rarity) =>
        Array.Find(EquipmentPromoteItems, row => row.EquipmentRarity == rarity);
}

public enum SetBuffType
{
    Stat = 0,
    Behavior = 1,
}

/// <summary>What so many pieces of a set bring: a stat, or an effect in battle.</summary>
public sealed record EquipmentSetBuffConfig(
    int RequireNumber,
    int BuffId,
    float BuffValue,
    SetBuffType BuffType,
    StatType StatType = StatType.None,
    StatModifyType ModifyType = StatModifyType.BaseBonus
);

public sealed record EquipmentSetItem(int SetId, int[] SetItem, EquipmentSetBuffConfig[] BuffConfig)
{
    /// <summary>All that the worn pieces earn, the hardest first.</summary>
    public List<EquipmentSetBuffConfig> GetBuffByNumber(int number) =>
        [.. BuffConfig.Where(buff => buff.RequireNumber <= number).Reverse()];
}

public sealed class EquipmentSetConfig : BaseConfig
{
    public EquipmentSetItem[] Sets { get; init; } = [];

    public EquipmentSetItem? GetSetConfig(int setId) => Array.Find(Sets, set => set.SetId == setId);
}

/// <summary>A sub-stat that may be drawn, the more likely the larger its chance.</summary>
public sealed record EquipmentSubStat(
    StatType StatType,
    float MinValue,
    float MaxValue,
    StatModifyType StatModifyType,
    float Chance,
    BuffClassTarget BuffClass = BuffClassTarget.None
);

/// <summary>How many sub-stats an item of a rarity gets, and of which kinds.</summary>
[method: JsonConstructor]
public sealed record EquipmentSubStatConfigItem(
    EquipmentRarity EquipmentRarity,
    int NumberSubStats,
    EquipmentSubStat[] EquipmentStatConfigs
)
{
    public EquipmentSubStatConfigItem(EquipmentRarity rarity)
        : this(rarity, 0, []) { }
}

/// <summary>The sub-stats of gear; runes and soulbound items have tables of their own.</summary>
public sealed class EquipmentSubStatConfig : BaseConfig
{
    public EquipmentSubStatConfigItem[] SubStats { get; init; } = [];
}

/// <summary>Draws the stats of new items.</summary>
public static class EquipmentExtension
{
    public static StatEquipment GetEquipmentStat(EquipmentStatConfig stat) =>
        new(
            stat.StatType,
            RandomUtils.Range(stat.MinValue, stat.MaxValue),
            stat.StatModifyType,
            stat.BuffClassTarget.ConvertToUnitClass()
        );

    public static List<StatEquipment> GetEquipmentSubStat(EquipmentRarity rarity) =>
        Draw(Tables.GetData<EquipmentSubStatConfig>().SubStats, rarity);

    public static List<StatEquipment> GetRuneSubStat(EquipmentRarity rarity) =>
        Draw(Tables.GetData<RuneSubStatConfig>().SubStats, rarity);

    public static List<StatEquipment> GetSoulboundSubStat(EquipmentRarity rarity) =>
        Draw(Tables.GetData<SoulboundSubStatConfig>().SubStats, rarity);

    public static int NumberSubStats(EquipmentBaseStatKey item) => SubStatsOf(item)?.NumberSubStats ?? 0;

    /// <summary>An item from outside brings no line that its table hasn't, and none more of it than its level and its stars can give.</summary>
    public static void KeepToTable(GearItem item)
    {
        var row = Tables.GetData<EquipmentBaseStatConfig>().GetGearConfig(item.FullId);
        item.Level = Math.Clamp(item.Level, 0, ConfigStatic.GEAR_LEVEL_ENHANCE_MAX);
        item.LevelPromote = Math.Clamp(item.LevelPromote, 0, ConfigStatic.GEAR_LEVEL_PROMOTE_MAX);
        float raised = item.Level * row.StatBonusPerLevelEnhance + item.LevelPromote * row.StatBonusPerLevelPromote;
        var (main, subs) = (row.StatBonus, SubStatsOf(row.Key));
        Limit(item.MainStat, [(main.StatType, main.StatModifyType, main.BuffClassTarget, main.MaxValue + raised)]);
        item.SubStats = [.. item.SubStats.Take(subs?.NumberSubStats ?? 0)];
        foreach (var line in item.SubStats)
            Limit(
                line,
                subs!.EquipmentStatConfigs.Select(sub => (sub.StatType, sub.StatModifyType, sub.BuffClass, sub.MaxValue))
            );

        static void Limit(
            StatEquipment line,
            IEnumerable<(StatType Stat, StatModifyType Layer, BuffClassTarget Class, float Most)> rows
        )
        {
            var known = rows.Where(row =>
                row.Stat == line.StatType && row.Layer == line.StatModify && row.Class.ConvertToUnitClass() == line.BuffClass
            );
            line.Value = Math.Clamp(line.Value, 0, known.Select(row => row.Most).DefaultIfEmpty().Max());
        }
    }

    private static EquipmentSubStatConfigItem? SubStatsOf(EquipmentBaseStatKey item)
    {
        var rows = item.EquipmentType switch
        {
            EquipmentType.Rune => Tables.GetData<RuneSubStatConfig>().SubStats,
            EquipmentType.Soulbound => Tables.GetData<SoulboundSubStatConfig>().SubStats,
            _ => Tables.GetData<EquipmentSubStatConfig>().SubStats,
        };
        return Array.Find(rows ?? [], row => row.EquipmentRarity == item.RarityType);
    }

    /// <summary>Each draw stands for itself: the same stat may come twice.</summary>
    private static List<StatEquipment> Draw(EquipmentSubStatConfigItem[]? table, EquipmentRarity rarity)
    {
        if (Array.Find(table ?? [], item => item.EquipmentRarity == rarity) is not { EquipmentStatConfigs.Length: > 0 } row)
            return [];
        return
        [
            .. Enumerable
                .Range(0, row.NumberSubStats)
                .Select(_ =>
                {
                    var stat = row.EquipmentStatConfigs[
                        RandomUtils.RandomChoiceFollowingDistribution([.. row.EquipmentStatConfigs.Select(rule => rule.Chance)])
                    ];
                    return new StatEquipment(
                        stat.StatType,
                        RandomUtils.Range(stat.MinValue, stat.MaxValue),
                        stat.StatModifyType,
                        stat.BuffClass.ConvertToUnitClass()
                    );
                }),
        ];
    }
}
