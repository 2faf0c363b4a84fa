namespace Emberhold.Config;

/// <summary>The row of a skill at one level. Every skill has its own kind of row.</summary>
public class SkillData
{
    public int SkillId { get; init; }
    public int Level { get; init; }

    /// <summary>A changed target doesn't stop this skill once it is being cast.</summary>
    public bool HasCastSkill { get; init; }
}

/// <summary>The row of a rune set's effect.</summary>
public class RuneBuffData
{
    public int BuffId { get; init; }
}

/// <summary>The row of a soulbound item's effect, and the hero and skill it was made for.</summary>
public class SoulboundData
{
    public int SoulboundId { get; init; }
    public int VictimHero { get; init; }
    public int VictimSkill { get; init; }
}
