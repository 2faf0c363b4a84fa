using System.Text.Json.Serialization;
using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>
/// One skill at one level. Every skill has a row type of its own with the numbers that it reads: percentages as whole
/// percents, times in seconds. The constructor of this base takes the numbers for the placeholders {0}, {1} ... of the
/// skill's text; null leaves one empty.
/// </summary>
[JsonConverter(typeof(KindConverter<SkillData>))]
public abstract record SkillData
{
    private readonly float?[] told;

    protected SkillData(params float?[] told) => this.told = told;

    /// <summary>Counts from 0 within the unit.</summary>
    public int SkillId { get; init; }
    public int Level { get; init; }

    /// <summary>A changed target doesn't stop this skill once it is being cast.</summary>
    public bool HasCastSkill { get; init; }

    /// <summary>The number for a placeholder, marked when it is the one of the level asked for; empty when the text has no such number.</summary>
    public string GetSkillDesc(int indexParam, int levelGet) =>
        indexParam >= 0 && indexParam < told.Length && told[indexParam] is { } value
            ? SkillText.Value(value, levelGet == Level)
            : "";

    // The numbers told follow from the others: two rows are equal when those are.
    public virtual bool Equals(SkillData? other) =>
        other is not null
        && EqualityContract == other.EqualityContract
        && (SkillId, Level, HasCastSkill) == (other.SkillId, other.Level, other.HasCastSkill);

    public override int GetHashCode() => HashCode.Combine(SkillId, Level, HasCastSkill);
}

/// <summary>A skill with seconds between two uses; screens show them.</summary>
public interface IHasCooldown
{
    float Cooldown { get; }
}

/// <summary>A skill that lastingly raises stats of its own unit.</summary>
public interface IHasInstantBuff
{
    IReadOnlyList<(float Value, StatType Stat, StatModifyType Layer)> GetBuffData();
}
