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
