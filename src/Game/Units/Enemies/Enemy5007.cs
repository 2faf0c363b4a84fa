using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Napkhet, King of the Long Nap: a boss who stuns whoever stands near.

public sealed record Enemy5007Skill1Config(
    float Cooldown = 8,
    float BonusAttackPercent = 150,
    float StunDuration = 1,
    float SkillRadius = 3
) : SkillData, IHasCooldown;

/// <summary>Hits and stuns whoever stands near: his stone pillow comes down.</summary>
public sealed class Enemy5007Skill1 : ActiveSkill<Enemy5007Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Row.SkillRadius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Row.SkillRadius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Row.SkillRadius))
        {
            Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
            Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS);
        }
    }
}
