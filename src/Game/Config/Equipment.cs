using System.Text.Json.Serialization;
using Emberhold.Core;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Config;

public sealed record EquipmentBaseStatKey(int Id, EquipmentRarity RarityType, EquipmentType EquipmentType, int SetId = 0);

/// <summary>The range of one stat.</summary>
public sealed record EquipmentStatConfig(StatType StatType, float MinValue, float MaxValue, StatModifyType StatModifyType, BuffClassTarget BuffClassTarget = BuffClassTarget.None);

/// <summary>An item that heroes wear: gear, a rune or a soulbound item, which may be made for one hero.</summary>
public sealed record EquipmentBaseStatConfigItem(
    EquipmentBaseStatKey Key, EquipmentStatConfig StatBonus, float StatBonusPerLevelEnhance, float StatBonusPerLevelPromote,
    bool HasSpecialEffect = false, int VictimActiveEffect = 0)
{
    /// <summary>Stands for an item that isn't in the table.</summary>
    public static readonly EquipmentBaseStatConfigItem None = new(new(0, EquipmentRarity.None, EquipmentType.Weapon), new(StatType.None, 0, 0, StatModifyType.BaseBonus), 0, 0);
}

public sealed class EquipmentBaseStatConfig : BaseConfig
{
    private readonly Lazy<Dictionary<int, EquipmentBaseStatConfigItem>> byId;

    public EquipmentBaseStatConfig() => byId = new(() => ItemEquipments.ToDictionary(item => item.Key.Id));

    public EquipmentBaseStatConfigItem[] ItemEquipments { get; init; } = [];

    public EquipmentBaseStatConfigItem GetGearConfig(int id) => byId.Value.GetValueOrDefault(id, EquipmentBaseStatConfigItem.None);
}

/// <summary>A sub-stat that may be drawn, the more likely the larger its chance.</summary>
public sealed record EquipmentSubStat(StatType StatType, float MinValue, float MaxValue, StatModifyType StatModifyType, float Chance, BuffClassTarget BuffClass = BuffClassTarget.None);

/// <summary>How many sub-stats an item of a rarity gets, and of which kinds.</summary>
[method: JsonConstructor]
public sealed record EquipmentSubStatConfigItem(EquipmentRarity EquipmentRarity, int NumberSubStats, EquipmentSubStat[] EquipmentStatConfigs)
{
    public EquipmentSubStatConfigItem(EquipmentRarity rarity) : this(rarity, 0, []) { }
}

/// <summary>The sub-stats of gear; runes and soulbound items have tables of their own.</summary>
public sealed class EquipmentSubStatConfig : BaseConfig
{
    public EquipmentSubStatConfigItem[] SubStats { get; init; } = [];
}

/// <summary>Draws the stats of new items.</summary>
public static class EquipmentExtension
{
    public static StatEquipment GetEquipmentStat(EquipmentStatConfig stat, ISaveRoamingData? block) =>
        new(stat.StatType, GameRandom.Rules.Float(stat.MinValue, stat.MaxValue), stat.StatModifyType, stat.BuffClassTarget.ConvertToUnitClass(), block);

    public static List<StatEquipment> GetEquipmentSubStat(EquipmentRarity rarity, ISaveRoamingData? block) => Draw(DataManager.ConfigData.GetData<EquipmentSubStatConfig>()?.SubStats, rarity, block);

    public static List<StatEquipment> GetRuneSubStat(EquipmentRarity rarity, ISaveRoamingData? block) => Draw(DataManager.ConfigData.GetData<RuneSubStatConfig>()?.SubStats, rarity, block);

    public static List<StatEquipment> GetSoulboundSubStat(EquipmentRarity rarity, ISaveRoamingData? block) => Draw(DataManager.ConfigData.GetData<SoulboundSubStatConfig>()?.SubStats, rarity, block);

    /// <summary>Each draw stands for itself: the same stat may come twice.</summary>
    private static List<StatEquipment> Draw(EquipmentSubStatConfigItem[]? table, EquipmentRarity rarity, ISaveRoamingData? block)
    {
        if (Array.Find(table ?? [], item => item.EquipmentRarity == rarity) is not { EquipmentStatConfigs.Length: > 0 } row) return [];
        return [.. Enumerable.Range(0, row.NumberSubStats).Select(_ =>
        {
            var stat = Pick(row.EquipmentStatConfigs);
            return new StatEquipment(stat.StatType, GameRandom.Rules.Float(stat.MinValue, stat.MaxValue), stat.StatModifyType, stat.BuffClass.ConvertToUnitClass(), block);
        })];
    }

    private static EquipmentSubStat Pick(EquipmentSubStat[] stats)
    {
        float left = GameRandom.Rules.Float(0, stats.Sum(stat => stat.Chance));
        return Array.Find(stats, stat => (left -= stat.Chance) < 0) ?? Array.FindLast(stats, stat => stat.Chance > 0) ?? stats[^1];
    }
}
