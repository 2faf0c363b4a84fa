using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Tithe, Mummy Taxman: hurts those most who have the most Health.

public sealed record Enemy5004Skill1Config(
    float Cooldown = 10,
    float BonusAttackPercent = 100,
    float BonusAttackPercentFormTargetHp = 3
) : SkillData, IHasCooldown;

/// <summary>Hits with part of the target's own Health: who has more pays more.</summary>
public sealed class Enemy5004Skill1 : ActiveSkill<Enemy5004Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Deal(
                target,
                PercentOf(StatType.Damage, Row.BonusAttackPercent) + target.MaxHp * Row.BonusAttackPercentFormTargetHp / 100
            );
    }
}
