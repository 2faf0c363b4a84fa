using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>How many shards of one kind are held. A random shard has its kind as its id too.</summary>
public sealed class ShardItem : IRoamingDataChange
{
    public ShardItem() { }

    public ShardItem(int id, FragmentType type, int quantity) => (ShardId, ShardType, ShardQuantity) = (id, type, quantity);

    [field: Saved("0")]
    public int ShardId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public FragmentType ShardType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int ShardQuantity
    {
        get;
        set => Set(ref field, value);
    }
}

/// <summary>How many tokens are held that let the player pick a reward.</summary>
public sealed class SelectItem : IRoamingDataChange
{
    public SelectItem() { }

    public SelectItem(SelectItemType type, int quantity) => (SelectItemType, Quantity) = (type, quantity);

    [field: Saved("0")]
    public SelectItemType SelectItemType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Quantity
    {
        get;
        set => Set(ref field, value);
    }
}
