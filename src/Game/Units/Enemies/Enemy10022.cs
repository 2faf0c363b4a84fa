using Emberhold.Config;

namespace Emberhold.Units.Enemies;

// Parasolo, Cloakroom Keeper: keeps magic off his friends.

public sealed record Enemy10022Skill1Config(
    float Cooldown = 12,
    float SkillRange = 5,
    int NumberAllyInteract = 2,
    float ShieldDuration = 4
) : SkillData, IHasCooldown;

/// <summary>Keeps magic off himself and a few friends for a while. It's the umbrella.</summary>
public sealed class Enemy10022Skill1 : WardSkill<Enemy10022Skill1Config>
{
    protected override void Strike() =>
        Ward(AlliesIn(Row.SkillRange), Row.NumberAllyInteract, DamageType.MAGIC, Row.ShieldDuration);
}
