using Emberhold.Core;

namespace Emberhold.UserData;

public sealed class PetItem : IRoamingDataChange
{
    public PetItem() { }

    public PetItem(int id, ISaveRoamingData? block)
    {
        (PetId, Level) = (id, 1);
        Skills.Add(new(0, 0, null));
        SetDataSave(block);
    }

    [field: Saved("0")] public int PetId { get; set => Set(ref field, value); }
    [field: Saved("1")] public int Level { get; set => Set(ref field, value); }
    [field: Saved("2")] public int Promote { get; set => Set(ref field, value); }
    [field: Saved("3")] public List<Skill> Skills { get; set => Set(ref field, value); } = [];
    [field: Saved("4")] public bool IsDoneFeed { get; set => Set(ref field, value); }
    [field: Saved("5")] public List<BerryEatUserData> ListAteBerry { get; set => Set(ref field, value); } = [];

    /// <summary>Every stat that berries raise is at its cap; known once it was found out.</summary>
    public bool CacheIsMaxBerry { get; set; }

    public int LevelCap => Promote * 5 + 100;

    /// <summary>Notes berries as eaten. Taking them out of the stock is the feeder's task.</summary>
    public void EatBerry(IEnumerable<(BerryType Type, RarityType Rarity, int Number)> berries)
    {
        foreach (var (type, rarity, number) in berries)
        {
            if (ListAteBerry.Find(eaten => eaten.BerryType == type && eaten.BerryRarity == rarity) is { } known) known.BerryNumber += number;
            else ListAteBerry.Add(new(type, rarity, number, RoamingData));
        }
        DataChanged();
    }
}

/// <summary>How many berries of one kind and rarity a pet has eaten.</summary>
public sealed class BerryEatUserData : IRoamingDataChange
{
    public BerryEatUserData() { }

    public BerryEatUserData(BerryType type, RarityType rarity, int number, ISaveRoamingData? block)
    {
        (BerryType, BerryRarity, BerryNumber) = (type, rarity, number);
        SetDataSave(block);
    }

    [field: Saved("0")] public BerryType BerryType { get; set => Set(ref field, value); }
    [field: Saved("1")] public RarityType BerryRarity { get; set => Set(ref field, value); }
    [field: Saved("2")] public int BerryNumber { get; set => Set(ref field, value); }
}
