using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

public sealed record Enemy7003Skill1Config(float Cooldown, float ReducePhysicAttackPercent, float Duration)
    : SkillData,
        IHasCooldown;

/// <summary>Goes into its igloo, where blows hurt less.</summary>
public sealed class Enemy7003Skill1 : ActiveSkill<Enemy7003Skill1Config>
{
    protected override void Strike() =>
        Apply(
            new DmgTakenSubEffectModel(
                OwnerModel,
                OwnerModel,
                DamageType.PHYSICS,
                Row.ReducePhysicAttackPercent / 100,
                Row.Duration,
                vfx: "shield"
            )
        );
}
