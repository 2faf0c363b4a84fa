/*
 * Keeps the stat, its value, how it modifies and whom it helps. Each property writes through Set
 * and has a Saved key of its own on its backing field, and ConvertToBuffStat hands all four on as
 * a buff.
 */
using Emberhold.Config;
using Emberhold.Units;
using Emberhold.UserData;

namespace Emberhold.Gear;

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

    /// <summary>
    /// Adds to the stored value for good, by way of the setter, so Set is called for this change
    /// too.
    /// </summary>
    public void AddStatValue(float value) => Value += value;

    public BuffStatConfig ConvertToBuffStat() =>
        new(StatType, Value, StatModify, BuffClassTarget: BuffClass.ConvertToClassTarget());
}
