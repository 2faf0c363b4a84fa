using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Savonna, Bathhouse Keeper: heals, washes off what weakens, and leaves foes a slippery floor.

public sealed record Hero1008Skill1Config(float HealValue, float Cooldown = 12, int NumberTarget = 2)
    : SkillData(HealValue, NumberTarget),
        IHasCooldown
{
    public override Hero1008Skill1Config At(SkillWorth w) => new(Tidy(w.Flat(w.Hit(Cooldown) * 0.5f)));
}

/// <summary>Heals the most hurt heroes and washes off what weakens them.</summary>
public sealed class Hero1008Skill1 : ActiveSkill<Hero1008Skill1Config>
{
    protected override void Strike()
    {
        foreach (var hero in MostHurt.Take(Row.NumberTarget))
        {
            hero.ClearAllDebuffEffect();
            Heal(hero, Row.HealValue);
        }
    }
}

public sealed record Hero1008Skill2Config(
    float DamageValuePerSecond,
    float Cooldown = 12,
    float DamageInterval = 1,
    float SlowValue = 30,
    float Duration = 4
) : SkillData(Duration, DamageValuePerSecond, SlowValue), IHasCooldown
{
    public override Hero1008Skill2Config At(SkillWorth w) => new(Tidy(w.Flat(w.Hit(Cooldown) * Many / 4)));
}

/// <summary>Puts a slippery floor under the target: foes on it are slow and lose health.</summary>
public sealed class Hero1008Skill2 : ActiveSkill<Hero1008Skill2Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        IntervalStaticObject floor = null!;
        floor = new()
        {
            Duration = Row.Duration,
            Interval = Row.DamageInterval,
            OnEnter = foe => Slow(foe, Row.SlowValue, floor.TimeLeft),
        };
        floor.Launch(target.PosWorld, GetDamageInfo(Row.DamageValuePerSecond));
    }
}
