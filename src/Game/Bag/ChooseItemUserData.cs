/*
 * Saves which entry of a pool the player picked, under one integer key made of pool and reward
 * position. Adding again replaces the earlier pick; removing and clearing report the change
 * themselves, as a plain dictionary can't.
 */
using Emberhold.UserData;

namespace Emberhold.Bag;

/// <summary>What the player picked in each choose-one reward slot.</summary>
[Block("chooseitemuserdata")]
public sealed class ChooseItemUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public Dictionary<int, ChooseItem> ChooseItems { get; private set; } = [];

    public ChooseItem? GetChooseItems(int poolId, int itemIndex) => ChooseItems.GetValueOrDefault(Key(poolId, itemIndex));

    public void AddChooseItem(int poolId, int itemIndex, int idSelected) =>
        ChooseItems[Key(poolId, itemIndex)] = Own(new ChooseItem { IdSelected = idSelected });

    public void RemoveChooseItem(int poolId, int itemIndex)
    {
        ChooseItems.Remove(Key(poolId, itemIndex));
        DataChanged();
    }

    public void ClearData()
    {
        ChooseItems.Clear();
        DataChanged();
    }

    /// <summary>
    /// Pool 12 with index 3 gives 1203. Keys stay apart only for indexes from 0 to 99.
    /// </summary>
    private static int Key(int poolId, int itemIndex) => poolId * 100 + itemIndex;
}

public sealed class ChooseItem : IRoamingDataChange
{
    // Old saves hold something else under "0" and "1".
    [field: Saved("2")]
    public int IdSelected
    {
        get;
        set => Set(ref field, value);
    }
}
