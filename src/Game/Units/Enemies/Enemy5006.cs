/*
 * Strikes the foes around the owner and adds a second, magic blow that grows with the health each
 * has lost.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Scimmer, Dust Devil: hurts the wounded most.

public sealed record Enemy5006Skill1Config(
    float Cooldown = 10,
    float BonusAttackPercent = 100,
    float AdditionalDamage = 10,
    float PerPercentLosingHealth = 10
) : SkillData, IHasCooldown;

/// <summary>Hits all around it, the harder the more health they miss.</summary>
public sealed class Enemy5006Skill1 : ActiveSkill<Enemy5006Skill1Config>
{
    private const float Radius = 1.7f;

    public override bool MoveToUse => true;

    protected override void Strike()
    {
        PlayVfx("slash-{element}", OwnerModel);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            // Counted before the first blow, so that its harm doesn't raise the second. Only whole
            // steps count: at 65% health 35 is missing, 35 / 10 is cut to 3, and 30% of Damage is
            // added.
            int steps = (int)((1 - foe.HpPercent) * 100 / Row.PerPercentLosingHealth);
            if (Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.PHYSICS) && steps > 0)
                Deal(foe, PercentOf(StatType.Damage, steps * Row.AdditionalDamage), DamageType.MAGIC);
        }
    }
}
