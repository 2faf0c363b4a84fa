using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Iglet, Igloo Crab: hides from blows.

public sealed record Enemy7003Skill1Config(float Cooldown = 12, float ReducePhysicAttackPercent = 40, float Duration = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Takes less harm from blows for a while, in its igloo.</summary>
public sealed class Enemy7003Skill1 : ActiveSkill<Enemy7003Skill1Config>
{
    protected override void Strike() =>
        Apply(TakesLess(OwnerModel, Row.ReducePhysicAttackPercent, Row.Duration, DamageType.PHYSICS, "shield"));
}
