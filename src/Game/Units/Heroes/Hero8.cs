using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

public sealed record Hero8Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;

/// <summary>The cork comes first, then the rest of the bottle.</summary>
public sealed class Hero8Skill1 : ActiveSkill<Hero8Skill1Config>
{
    private const float Radius = 1.5f;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new StraightProjectile
                {
                    Look = "shot-bolt-{element}",
                    Burst = Radius,
                    Impact = "burst-{element}",
                },
                target,
                Row.BonusAttackPercent
            );
    }
}
