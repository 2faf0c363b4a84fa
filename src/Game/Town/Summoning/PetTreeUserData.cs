using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>Counts the summons of pets.</summary>
public sealed class PetTreeData : TavernData;

/// <summary>Pets: their summons, and how much less it costs to raise them.</summary>
public sealed class PetTreeUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("1")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public PetTreeData PetData { get; private set; } = new();

    // Old saves hold something else under "3".
    /// <summary>By level of the tree, the percent it takes off; all levels reached add up.</summary>
    [field: Saved("4")]
    public Dictionary<int, float> DictReduceGold
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("5")]
    public Dictionary<int, float> DictReduceFood
    {
        get;
        set => Set(ref field, value);
    } = [];

    public void AddReduceGold(int level, float percent) => Add(DictReduceGold, level, percent);

    public void AddReduceFood(int level, float percent) => Add(DictReduceFood, level, percent);

    public float GetReduceGold() => DictReduceGold.Values.Sum();

    public float GetReduceFood() => DictReduceFood.Values.Sum();

    public void ResetNewDay()
    {
        if (!NewDay.IsDue(TimeResetNewDay))
            return;
        TimeResetNewDay = NewDay.End;
        PetData.NumberFree = 0;
    }

    private void Add(Dictionary<int, float> reductions, int level, float percent)
    {
        if (reductions.TryAdd(level, percent))
            DataChanged();
    }
}
