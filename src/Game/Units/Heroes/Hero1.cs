using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Tally, Lamplighter's Apprentice: throws lamps at one foe.

public sealed record Hero1Skill1Config(float BonusAttackPercent, float Cooldown = 8) : SkillData(BonusAttackPercent), IHasCooldown
{
    public override Hero1Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown)));
}

/// <summary>Throws a lamp at the target.</summary>
public sealed class Hero1Skill1 : ActiveSkill<Hero1Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Lamp(), target, Row.BonusAttackPercent);
    }

    private static ThrownProjectile Lamp() => new() { Look = "shot-fireball", Impact = "burst-fire" };
}
