using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>What the heroes of each class have learned.</summary>
public sealed class AcademyUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("1")]
    public Dictionary<UnitClass, AcademyClassMasteryUserData> DictClassMasteryData { get; private set; } = [];

    /// <summary>A class's record. Whoever raises it says so by <see cref="TryAddClassMasteryUserData"/>.</summary>
    public AcademyClassMasteryUserData GetClassMastery(UnitClass unitClass) =>
        DictClassMasteryData.TryGetValue(unitClass, out var record) ? record : DictClassMasteryData[unitClass] = new();

    /// <summary>Saves a raised record; a class's first one stays.</summary>
    public void TryAddClassMasteryUserData(UnitClass unitClass, AcademyClassMasteryUserData record)
    {
        DictClassMasteryData.TryAdd(unitClass, record);
        DataChanged();
    }

    public void QaClearMasteryLevel()
    {
        DictClassMasteryData.Clear();
        DataChanged();
    }
}

/// <summary>Levels by mastery node. Changes are saved through the academy.</summary>
public sealed class AcademyClassMasteryUserData
{
    [field: Saved("0")]
    public Dictionary<int, int> DictMastery { get; private set; } = [];

    public int GetMasteryLevel(int nodeId) => DictMastery.GetValueOrDefault(nodeId);

    public void SetMasteryLevel(int nodeId, int level) => DictMastery[nodeId] = level;
}
