using Emberhold.Config;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Gear;

/// <summary>What gear, runes and soulbound items share: which item, how far raised, who wears it.</summary>
public abstract class BaseItemInventory : IRoamingDataChange
{
    /// <summary>The row of the equipment table.</summary>
    [field: Saved("0")]
    public int FullId
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The item's own number; never given twice.</summary>
    [field: Saved("1")]
    public int ID
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int Level
    {
        get;
        set => Set(ref field, Math.Min(value, ConfigStatic.GEAR_LEVEL_ENHANCE_MAX));
    }

    [field: Saved("3")]
    public int LevelPromote
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The hero who wears it; 0 when it is free.</summary>
    [field: Saved("4")]
    public int IDOwner
    {
        get;
        set => Set(ref field, value);
    }

    public bool IsItemFree() => IDOwner == 0;
}

public sealed class GearItem : BaseItemInventory
{
    /// <summary>Each five levels open one more sub-stat.</summary>
    public const int LevelsPerSubStat = 5;

    private EquipmentRarity? rarity;
    private float power;

    public GearItem() { }

    public GearItem(int fullId, int id) => (FullId, ID) = (fullId, id);

    [field: Saved("10")]
    public StatEquipment MainStat
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("11")]
    public List<StatEquipment> SubStats
    {
        get;
        set
        {
            foreach (var stat in value)
                stat.SetDataSave(RoamingData);
            Set(ref field, value);
        }
    } = [];

    /// <summary>Percentage points that failed attempts add to the next one.</summary>
    [field: Saved("12")]
    public float EnhanceBonus
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public bool IsLock
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The hero a soulbound item is made for; 0 for any.</summary>
    public int VictimHero { get; set; }

    public EquipmentRarity RarityType => rarity ??= (EquipmentRarity)Utils.GetRarityEquipment(FullId);

    /// <summary>The power as last computed; <see cref="UpdateCp"/> computes it anew.</summary>
    public float CpGear => power == 0 ? power = CalculateCp() : power;

    public void UpdateCp() => power = CalculateCp();

    public float CalculateCp() => GetStatData().Sum(stat => Utils.GetCombatPowerGear(stat.StatType, stat.Value));

    /// <summary>The main stat and the sub-stats that the level has opened.</summary>
    public List<StatEquipment> GetStatData() => [MainStat, .. SubStats.Take(Level / LevelsPerSubStat)];
}

/// <summary>One stat line of an item.</summary>
public sealed class StatEquipment : IRoamingDataChange
{
    public StatEquipment() { }

    public StatEquipment(StatType type, float value, StatModifyType modify, UnitClass buffClass)
    {
        StatType = type;
        Value = value;
        StatModify = modify;
        BuffClass = buffClass;
    }

    [field: Saved("0")]
    public StatType StatType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public float Value
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public StatModifyType StatModify
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The class of heroes it helps; None for all.</summary>
    [field: Saved("3")]
    public UnitClass BuffClass
    {
        get;
        set => Set(ref field, value);
    } = UnitClass.None;

    public void AddStatValue(float value) => Value += value;

    public BuffStatConfig ConvertToBuffStat() =>
        new(StatType, Value, StatModify, BuffClassTarget: BuffClass.ConvertToClassTarget());
}
