/*
 * Two skills that turn a config row into projectiles or standing objects. The first puts a raining
 * cloud on a place and finds one even without a live target; the second shoots a single orb and
 * needs a live target. Each row's At works out the percent that Strike later reads.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Mizzle, Owner of One Cloud: rains on foes who stand still.

public sealed record Hero1001Skill1Config(float BonusAttackPercent, float Cooldown = 12, float Interval = 1, float Duration = 4)
    : SkillData(Duration, BonusAttackPercent),
        IHasCooldown
{
    /// <summary>
    /// Only the percent is passed on; the other values of the new row are the defaults. The divisor
    /// 4 is fixed and doesn't follow Duration or Interval.
    /// </summary>
    public override Hero1001Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few / 4));
}

/// <summary>His cloud stays over the target and rains.</summary>
public sealed class Hero1001Skill1 : ActiveSkill<Hero1001Skill1Config>
{
    protected override void Strike()
    {
        // Falls back from the live target to a foe within attack range, then to the owner, so
        // there is always a position for the cloud.
        var target = LiveTarget ?? FoesIn(OwnerModel.GetTotalStatValue(StatType.AttackRange)).SelectTarget() ?? OwnerModel;
        Put(Cloud(), target.PosWorld, Row.BonusAttackPercent);
    }

    private IntervalStaticObject Cloud() =>
        new()
        {
            Duration = Row.Duration,
            Interval = Row.Interval,
            Burst = 1.6f,
        };
}

public sealed record Hero1001Skill2Config(float BonusAttackPercent, int NumberAttackTrigger = 4)
    : SkillData(NumberAttackTrigger, BonusAttackPercent)
{
    public override Hero1001Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(NumberAttackTrigger)));
}

/// <summary>Every few attacks something larger flies out of his umbrella.</summary>
public sealed class Hero1001Skill2 : CountedSkill<Hero1001Skill2Config>
{
    protected override int Every => Row.NumberAttackTrigger;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Cloudburst(), target, Row.BonusAttackPercent);
    }

    private static ThrownProjectile Cloudburst() => new() { Look = "shot-orb-{element}", Impact = "burst-{element}" };
}
