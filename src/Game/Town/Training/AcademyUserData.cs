/*
 * Holds the academy's saved state: its building data and, for each class, a record of levels by
 * node id. A class's record is made when first asked for, and SetMasteryLevel reports each new
 * level through DataChanged.
 */
using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>What the heroes of each class have learned.</summary>
public sealed class AcademyUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("1")]
    public Dictionary<UnitClass, AcademyClassMasteryUserData> DictClassMasteryData { get; private set; } = [];

    /// <summary>
    /// The new record is stored before it is returned, so a level set on it later lands in the
    /// saved dictionary.
    /// </summary>
    public AcademyClassMasteryUserData GetClassMastery(UnitClass unitClass) =>
        DictClassMasteryData.TryGetValue(unitClass, out var record)
            ? record
            : DictClassMasteryData[unitClass] = Own(new AcademyClassMasteryUserData());

    /// <summary>A class's first record stays.</summary>
    public void TryAddClassMasteryUserData(UnitClass unitClass, AcademyClassMasteryUserData record) =>
        DictClassMasteryData.TryAdd(unitClass, Own(record));

    public void QaClearMasteryLevel()
    {
        DictClassMasteryData.Clear();
        DataChanged();
    }
}

/// <summary>Levels by mastery node.</summary>
public sealed class AcademyClassMasteryUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public Dictionary<int, int> DictMastery { get; private set; } = [];

    /// <summary>
    /// A node without an entry counts as level 0.
    /// </summary>
    public int GetMasteryLevel(int nodeId) => DictMastery.GetValueOrDefault(nodeId);

    public void SetMasteryLevel(int nodeId, int level)
    {
        // Replaces the level and does not add to it; the caller works out the new one.
        DictMastery[nodeId] = level;
        DataChanged();
    }
}
