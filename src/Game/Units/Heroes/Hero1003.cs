/*
 * Two skills that shoot bursting balls at a live target and do nothing without one. The first
 * sends a single ball at the target itself. The second uses the target only for the direction of a
 * fan, and gives every ball its own path, length and damage.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Brine, Otter Buccaneer: shoots at crowds.

public sealed record Hero1003Skill1Config(float BonusAttackPercent, float Cooldown = 8)
    : SkillData(BonusAttackPercent),
        IHasCooldown
{
    public override Hero1003Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Shoots one ball that bursts.</summary>
public sealed class Hero1003Skill1 : ActiveSkill<Hero1003Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(new StraightProjectile { Impact = "burst-{element}", Burst = 1.5f }, target, Row.BonusAttackPercent);
    }
}

public sealed record Hero1003Skill2Config(
    float BonusAttackPercent,
    float Cooldown = 15,
    int SkillAngle = 60,
    int NumberBullet = 5
) : SkillData(BonusAttackPercent), IHasCooldown
{
    public override Hero1003Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many));
}

/// <summary>Shoots a fan of balls. Each bursts at the first foe in its way, or where its flight ends.</summary>
public sealed class Hero1003Skill2 : ActiveSkill<Hero1003Skill2Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // Balls fly past the attack range: a range of 4 gives 6.
        float length = 1.5f * OwnerModel.GetTotalStatValue(StatType.AttackRange);
        // Both numbers are integers, so the division drops any remainder: 60 / 5 passes 12, but 60
        // / 7 would pass 8.
        foreach (var way in Fan(target.PosWorld - OwnerModel.PosWorld, Row.NumberBullet, Row.SkillAngle / Row.NumberBullet))
        {
            // A new ball for each way, since the direction is stored in the ball.
            StraightProjectileOver ball = new()
            {
                Look = "shot-orb-{element}",
                Impact = "burst-{element}",
                Burst = 1.2f,
                Length = length,
                StopsAtFirst = true,
                Direction = way,
            };
            Shoot(ball, GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent)));
        }
    }
}
