using Emberhold.Units;

namespace Emberhold.Config;

/// <summary>
/// The skills of one unit: for each skill its rows by rising level.
/// Foes have one row a skill, of level 0, which serves every level.
/// </summary>
public sealed class SkillDataConfig : BaseConfig
{
    public SkillData[][] Skills { get; init; } = [];

    /// <summary>Units with a single skill that answers whatever skill is asked for.</summary>
    public bool AnswersAnySkill { get; init; }

    public int GetNumberSkill() => Skills.Length;

    /// <summary>The row of a skill (counted from 0) at a level; null when there is none.</summary>
    public SkillData? GetLevelData(int skillId, int level) =>
        Array.Find(Rows(skillId), row => row.Level == level || row.Level == 0);

    public T? GetLevelData<T>(int skillId, int level)
        where T : SkillData => GetLevelData(skillId, level) as T;

    /// <summary>Ten texts for the placeholders of the skill's description; null for a skill that the unit doesn't have.</summary>
    public string[]? GetSkillDetails(int skillId, int levelSkill) =>
        Rows(skillId) is { Length: > 0 } rows ? SkillText.Values(levelSkill, rows) : null;

    /// <summary>The cooldown in seconds as text; empty when the skill has none to show.</summary>
    public string GetSkillCooldown(int skillId, int levelSkill) =>
        GetLevelData(skillId, levelSkill) is IHasCooldown row ? SkillText.Value(row.Cooldown) : "";

    /// <summary>What the skill lastingly adds to its unit's stats; null when nothing.</summary>
    public IReadOnlyList<(float Value, StatType Stat, StatModifyType Layer)>? GetBuffData(int skillId, int levelSkill) =>
        (GetLevelData(skillId, levelSkill) as IHasInstantBuff)?.GetBuffData();

    private SkillData[] Rows(int skillId) =>
        AnswersAnySkill ? Skills[0]
        : skillId >= 0 && skillId < Skills.Length ? Skills[skillId]
        : [];
}
