/*
 * Counts the owner's attacks through its damage event and answers every CountAttack-th with a
 * delayed magic hit on the same target.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Lutz, Ice Skater: every few blows a stronger one.

public sealed record Enemy7002Skill1Config(float Cooldown = 10, int CountAttack = 4, float BonusAttackPercent = 150)
    : SkillData,
        IHasCooldown;

/// <summary>Every few blows an icicle follows.</summary>
public sealed class Enemy7002Skill1 : PassiveSkill<Enemy7002Skill1Config>
{
    private const float Later = 0.3f;

    private int blows;

    protected override void Begin()
    {
        blows = 0;
        OwnerModel.OnDealDamage += blow =>
        {
            // Other damage leaves the count alone, since || skips the increment. With CountAttack
            // 4, blows 1 to 3 return here.
            if (!blow.Source.IsAttack() || ++blows < Row.CountAttack)
                return;
            blows = 0;
            // Fixed before the delay, so Damage changing meanwhile doesn't matter.
            float damage = PercentOf(StatType.Damage, Row.BonusAttackPercent);
            After(Later, () => Again(blow.Target, damage), FightLifetime);
        };
    }

    private void Again(CharacterModel target, float damage)
    {
        // He may have died during the delay.
        if (!target.IsDead)
            Deal(target, damage, DamageType.MAGIC);
    }
}
