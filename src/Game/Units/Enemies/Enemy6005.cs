/*
 * Makes two kinds of curved shot, both of which burst on the ground and can miss. The shoot
 * component makes the plain one, with a burst of 0.8. The skill throws a wider one, 1.2, at a
 * living target, and sets whom it hits on fire.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Views;

namespace Emberhold.Units.Enemies;

// Roastkin, Chestnut Thrower: throws fire at groups.

/// <summary>Hot chestnuts burst where they land.</summary>
public sealed class Enemy6005ShootComponent : ShootComponent
{
    public override BaseBullet MakeBullet() =>
        new CurveProjectile
        {
            Look = "shot-chestnut",
            Burst = 0.8f,
            BurstsOnGround = true,
            CanMiss = true,
        };
}

public sealed record Enemy6005Skill1Config(float Cooldown = 10, float BonusAttackPercent = 80, float BurnDuration = 3)
    : SkillData,
        IHasCooldown;

/// <summary>Throws a chestnut that sets everybody there on fire.</summary>
public sealed class Enemy6005Skill1 : ActiveSkill<Enemy6005Skill1Config>
{
    /// <summary>
    /// Without a living target nothing is thrown.
    /// </summary>
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Chestnut(), target, Row.BonusAttackPercent);
    }

    /// <summary>
    /// OnHit reads the owner and the row when the shot hits, not when it is thrown.
    /// </summary>
    private CurveProjectile Chestnut() =>
        new()
        {
            Look = "shot-fireball",
            Burst = 1.2f,
            BurstsOnGround = true,
            CanMiss = true,
            OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
        };
}
