using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Linnet, Bard of Small Victories: heals the hurt and makes the strong stronger.

public sealed record Hero1010Skill1Config(float BonusAttackBuffPercent, float Cooldown = 8, int NumberTarget = 3)
    : SkillData(BonusAttackBuffPercent, NumberTarget),
        IHasCooldown
{
    public override Hero1010Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * 0.6f));
}

/// <summary>Heals the most hurt heroes with a verse.</summary>
public sealed class Hero1010Skill1 : ActiveSkill<Hero1010Skill1Config>
{
    protected override void Strike()
    {
        foreach (var hero in MostHurt.Take(Row.NumberTarget))
            Heal(hero, PercentOf(StatType.Damage, Row.BonusAttackBuffPercent));
    }
}

public sealed record Hero1010Skill2Config(
    float BonusAttackBuffPercent,
    float Cooldown = 12,
    float Duration = 6,
    int NumberTarget = 2
) : SkillData(BonusAttackBuffPercent, Duration, NumberTarget), IHasCooldown
{
    public override Hero1010Skill2Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.65f));
}

/// <summary>Raises the Damage of the strongest heroes with a march.</summary>
public sealed class Hero1010Skill2 : ActiveSkill<Hero1010Skill2Config>
{
    protected override void Strike()
    {
        foreach (var hero in Strongest(Heroes).Take(Row.NumberTarget))
            ApplyAndKeep(Raise(hero, StatType.Damage, Row.BonusAttackBuffPercent, Row.Duration));
    }
}
