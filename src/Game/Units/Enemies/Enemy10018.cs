/*
 * Shoots a projectile at the live target for a share of the gunner's damage, with a burst of 1.3
 * where it strikes; without a live target the strike does nothing.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Squint, Star Gunner: shots that burst.

public sealed record Enemy10018Skill1Config(float Cooldown = 10, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Shoots a falling star that bursts.</summary>
public sealed class Enemy10018Skill1 : ActiveSkill<Enemy10018Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(FallingStar(), target, Row.BonusAttackPercent);
    }

    /// <summary>
    /// Built anew for each shot, so no two shots share one projectile.
    /// </summary>
    private StraightProjectile FallingStar() =>
        new()
        {
            Look = "shot-star",
            Burst = 1.3f,
            Impact = "burst-{element}",
        };
}
