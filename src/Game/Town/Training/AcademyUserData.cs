using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Town.Training;

/// <summary>What the heroes of each class have learned.</summary>
public sealed class AcademyUserData : IRoamingDataChange
{
    private const int Classes = 4;

    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("1")]
    public Dictionary<UnitClass, AcademyClassMasteryUserData> DictClassMasteryData { get; private set; } = [];

    /// <summary>A class's record, or a new one that isn't saved before <see cref="TryAddClassMasteryUserData"/> stores it.</summary>
    public AcademyClassMasteryUserData GetClassMastery(UnitClass unitClass) =>
        DictClassMasteryData.GetValueOrDefault(unitClass) ?? new();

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

    /// <summary>Whether some node can be raised now. A class that has learned nothing yet stands for all.</summary>
    public bool CheckMasteryNotify()
    {
        var nodes = Tables.GetData<AcademyBuildingConfig>().MasteryNodeConfig;
        var classes = DictClassMasteryData.Count >= Classes ? DictClassMasteryData.Values.AsEnumerable() : [new()];
        return classes.Any(record => record.CheckMasteryNotify(nodes, BuildingData.BuildingLevel));
    }
}

/// <summary>Levels by mastery node. Changes are saved through the academy.</summary>
public sealed class AcademyClassMasteryUserData
{
    [field: Saved("0")]
    public Dictionary<int, int> DictMastery { get; private set; } = [];

    public int GetMasteryLevel(int nodeId) => DictMastery.GetValueOrDefault(nodeId);

    public void SetMasteryLevel(int nodeId, int level) => DictMastery[nodeId] = level;

    public bool CheckMasteryNotify(IEnumerable<AcademyNodeConfig> nodes, int academyLevel) =>
        nodes
            .TakeWhile(node => node.AcademyLevelRequired <= academyLevel)
            .Any(node => GetMasteryLevel(node.Id) < node.LevelMax && node.UpgradeCost.All(RewardUtils.IsEnough));
}
