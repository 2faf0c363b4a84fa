using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Tally, Lamplighter's Apprentice: throws lamps at one foe.

public sealed record Hero1Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;

/// <summary>Throws a lamp at the target.</summary>
public sealed class Hero1Skill1 : ActiveSkill<Hero1Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(new CurveProjectile { Look = "shot-fireball", Impact = "burst-fire" }, target, Row.BonusAttackPercent);
    }
}
