using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Corker, Ginger-Beer Gunner: shots that burst among several foes.

public sealed record Hero8Skill1Config(float BonusAttackPercent, float Cooldown = 8) : SkillData(BonusAttackPercent), IHasCooldown
{
    public override Hero8Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Shoots a bottle that bursts on the target and its neighbours. The cork comes first.</summary>
public sealed class Hero8Skill1 : ActiveSkill<Hero8Skill1Config>
{
    private const float Radius = 1.5f;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(Bottle(), target, Row.BonusAttackPercent);
    }

    private StraightProjectile Bottle() =>
        new()
        {
            Look = "shot-bolt-{element}",
            Burst = Radius,
            Impact = "burst-{element}",
        };
}
