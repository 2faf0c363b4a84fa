using System.Text.Json.Serialization;
using Emberhold.Units;

namespace Emberhold.Config;

public enum AffectTriggerPoint
{
    OnCalculate = 0,
    OnStartBattle = 1,
}

public enum BuffClassTarget
{
    None = 0,
    ClassRandom = 1,
    Fighter = 2,
    Tanker = 3,
    Mage = 4,
    Supporter = 5,
}

public enum PromoteType
{
    None = 0,
    UnlockSkill = 1,
    UpgradeLevelSkill = 2,
}

/// <summary>Something that raises one stat. Tables write percentages whole: 0.3 is 0.3 %.</summary>
public sealed record BuffStatConfig(
    StatType StatType,
    float ValueBuff,
    StatModifyType StatModifyType = StatModifyType.BaseBonus,
    float Duration = 0,
    TeamType TeamType = TeamType.None,
    AffectTriggerPoint TriggerPoint = AffectTriggerPoint.OnCalculate,
    BuffClassTarget BuffClassTarget = BuffClassTarget.None
)
{
    /// <summary>Only heroes of this class get the buff, unless it is None. A random class is drawn at every look.</summary>
    [JsonIgnore]
    public UnitClass BuffClass => BuffClassTarget.ConvertToUnitClass();

    /// <summary>The value as units count it, with percentages as shares.</summary>
    [JsonIgnore]
    public float Share =>
        StatModifyType is StatModifyType.BaseMultiply or StatModifyType.TotalMultiply || StatType.IsPercentValue()
            ? ValueBuff / 100
            : ValueBuff;
}

/// <summary>One promotion: what it adds, the skill (from 1) that it unlocks or raises, and its price.</summary>
public sealed record PromoteConfig(
    int Level,
    BuffStatConfig[] BuffStatConfigs,
    PromoteType PromoteType,
    int Value,
    int GoldRequire,
    int FragmentRequire
)
{
    /// <summary>Stands for a step that isn't there: free, and without effect.</summary>
    public static readonly PromoteConfig None = new(0, [], PromoteType.None, 0, 0, 0);
}

public static class UnitClassExtension
{
    private static readonly UnitClass[] Classes = [UnitClass.Fighter, UnitClass.Tanker, UnitClass.Mage, UnitClass.Supporter];

    public static UnitClass ConvertToUnitClass(this BuffClassTarget target) =>
        target switch
        {
            BuffClassTarget.ClassRandom => Classes[RandomUtils.Range(0, Classes.Length)],
            >= BuffClassTarget.Fighter and <= BuffClassTarget.Supporter => Classes[target - BuffClassTarget.Fighter],
            _ => UnitClass.None,
        };

    public static BuffClassTarget ConvertToClassTarget(this UnitClass unitClass) =>
        unitClass == UnitClass.None ? BuffClassTarget.None : BuffClassTarget.Fighter + (int)unitClass;
}
