using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Tamba, Drum Major: makes the whole team faster.

public sealed record Hero2012Skill1Config(float BonusAspCritDamagePercent, float Cooldown = 12, float Duration = 6)
    : SkillData(BonusAspCritDamagePercent, Duration),
        IHasCooldown
{
    public override Hero2012Skill1Config At(SkillWorth w) => new(Tidy(w.BoostAll(Cooldown, Duration)));
}

/// <summary>Gives Fighters more speed and critical hits: a march for everybody who fights hand to hand.</summary>
public sealed class Hero2012Skill1 : ActiveSkill<Hero2012Skill1Config>
{
    protected override void Strike()
    {
        StopKept();
        PlayVfx("aura-{element}", OwnerModel, Row.Duration);
        foreach (var hero in Heroes.Where(hero => hero.ClassHero == UnitClass.Fighter))
        {
            ApplyAndKeep(Raise(hero, StatType.CritChance, Row.BonusAspCritDamagePercent, Row.Duration));
            ApplyAndKeep(Raise(hero, StatType.AttackSpeed, Row.BonusAspCritDamagePercent, Row.Duration));
        }
    }
}

public sealed record Hero2012Skill2Config(float BonusCooldownReductionPercent, float BonusSpeedPercent = 10)
    : SkillData(BonusSpeedPercent, BonusCooldownReductionPercent)
{
    public override Hero2012Skill2Config At(SkillWorth w) => new(Tidy(25 * w.Share));
}

/// <summary>Makes all heroes walk faster and use skills more often while he is up.</summary>
public sealed class Hero2012Skill2 : PassiveSkill<Hero2012Skill2Config>
{
    protected override void Begin() =>
        _ = new SideBuff(this, hero =>
            [
                Raise(hero, StatType.MoveSpeed, Row.BonusSpeedPercent, -1),
                Raise(hero, StatType.CooldownReduction, Row.BonusCooldownReductionPercent, -1),
            ]
        );
}

public sealed record Hero2012Skill3Config(float ReduceCooldownSecond, float NumberAttackTrigger = 6)
    : SkillData(NumberAttackTrigger, ReduceCooldownSecond)
{
    public override Hero2012Skill3Config At(SkillWorth w) => new(Tidy(3 * w.Share));
}

/// <summary>Every few attacks all cooldowns get shorter. Those are on the big drum.</summary>
public sealed class Hero2012Skill3 : PassiveSkill<Hero2012Skill3Config>
{
    protected override void Begin()
    {
        Tally beats = new(this, (int)Row.NumberAttackTrigger, () =>
        {
            foreach (var hero in Heroes)
                Apply(new CooldownReduceEffectModel(OwnerModel, hero, Row.ReduceCooldownSecond));
        });
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source.IsAttack())
                beats.Count();
        };
    }
}
