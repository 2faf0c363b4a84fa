using Emberhold.Config;

namespace Emberhold.Units.Enemies;

public sealed record Enemy10022Skill1Config(float Cooldown, float SkillRange, int NumberAllyInteract, float ShieldDuration)
    : SkillData,
        IHasCooldown;

/// <summary>His umbrella keeps magic off, for a few friends too.</summary>
public sealed class Enemy10022Skill1 : WardSkill<Enemy10022Skill1Config>
{
    protected override void Strike() =>
        Ward(AlliesIn(Row.SkillRange), Row.NumberAllyInteract, DamageType.MAGIC, Row.ShieldDuration);
}
