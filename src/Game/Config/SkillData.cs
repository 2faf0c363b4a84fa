using System.Text.Json.Serialization;
using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>
/// One skill at one level. Every skill has a row type of its own with the numbers that it reads: percentages as whole
/// percents, times in seconds. What never changes is the default value of its parameter; what grows with the skill's level
/// has none, and comes from <see cref="At"/>. The constructor of this base takes the numbers for the placeholders {0}, {1} ...
/// of the skill's text; null leaves one empty.
/// </summary>
[JsonConverter(typeof(KindConverter<SkillData>))]
public abstract record SkillData
{
    /// <summary>Shares of what one foe would get: for each of two or three, for each of many.</summary>
    protected const float Few = 0.5f,
        Many = 0.35f;

    /// <summary>What a second of an effect is worth in damage.</summary>
    protected const float Burning = 25,
        Bleeding = 20,
        Stunning = 100,
        StunningAll = 250;

    private readonly float?[] told;

    protected SkillData(params float?[] told) => this.told = told;

    /// <summary>Counts from 0 within the unit.</summary>
    public int SkillId { get; init; }
    public int Level { get; init; }

    /// <summary>A changed target doesn't stop this skill once it is being cast.</summary>
    public bool HasCastSkill { get; init; }

    /// <summary>
    /// The row for what the skill is worth at one of its levels. It
    /// is asked of a row that has only the numbers that never change.
    /// </summary>
    public virtual SkillData At(SkillWorth w) => this;

    /// <summary>Numbers that read well.</summary>
    protected static float Tidy(float value) =>
        MathF.Abs(value) switch
        {
            >= 1000 => MathF.Round(value / 50) * 50,
            >= 200 => MathF.Round(value / 10) * 10,
            >= 50 => MathF.Round(value / 5) * 5,
            >= 10 => MathF.Round(value),
            >= 3 => MathF.Round(value * 2) / 2,
            _ => MathF.Round(value, 1),
        };

    /// <summary>Small ones a digit finer: where tidy ones would be the same for two levels, the second would bring nothing.</summary>
    protected static float Fine(float value) => MathF.Round(value, MathF.Abs(value) < 1 ? 2 : 1);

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
