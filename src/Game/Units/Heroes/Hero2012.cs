using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Tamba, Drum Major: makes the whole team faster.

public sealed record Hero2012Skill1Config(float Cooldown, float BonusAspCritDamagePercent, float Duration)
    : SkillData(BonusAspCritDamagePercent, Duration),
        IHasCooldown;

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

public sealed record Hero2012Skill2Config(float BonusSpeedPercent, float BonusCooldownReductionPercent)
    : SkillData(BonusSpeedPercent, BonusCooldownReductionPercent);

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

public sealed record Hero2012Skill3Config(float NumberAttackTrigger, float ReduceCooldownSecond)
    : SkillData(NumberAttackTrigger, ReduceCooldownSecond);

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
