using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Heroes;

/// <summary>A march for everybody who fights hand to hand.</summary>
public sealed class Hero2012Skill1 : ActiveSkill<Hero2012Skill1Config>
{
    protected override void Strike()
    {
        StopKept();
        PlayVfx("aura-{element}", OwnerModel, Row.Duration);
        foreach (var hero in LeaderHeroManager.Instance.GetAllHeroActive(OwnerModel.TeamType).Where(hero => hero.ClassHero == UnitClass.Fighter))
        {
            ApplyAndKeep(new StatBuffEffectModel(OwnerModel, hero, Row.BonusAspCritDamagePercent / 100, StatType.CritChance, Row.Duration, StatModifyType.TotalBonus));
            ApplyAndKeep(new StatBuffEffectModel(OwnerModel, hero, Row.BonusAspCritDamagePercent / 100, StatType.AttackSpeed, Row.Duration, StatModifyType.TotalMultiply));
        }
    }
}

/// <summary>As long as the beat goes on, nobody drags his feet.</summary>
public sealed class Hero2012Skill2 : PassiveSkill<Hero2012Skill2Config>
{
    protected override void Begin() => _ = new SideBuff(this, hero =>
    [
        new StatBuffEffectModel(OwnerModel, hero, Row.BonusSpeedPercent / 100, StatType.MoveSpeed, -1, StatModifyType.TotalMultiply),
        new StatBuffEffectModel(OwnerModel, hero, Row.BonusCooldownReductionPercent / 100, StatType.CooldownReduction, -1, StatModifyType.TotalBonus),
    ]);
}

/// <summary>Every few of his own blows are on the big drum.</summary>
public sealed class Hero2012Skill3 : PassiveSkill<Hero2012Skill3Config>
{
    private int beats;

    protected override void Begin()
    {
        beats = 0;
        OwnerModel.OnDealDamage += (_, _, source, _, _) =>
        {
            if (source is not (DamageSource.FromMeleeAttack or DamageSource.FromRangeAttack) || ++beats < Row.NumberAttackTrigger) return;
            beats = 0;
            foreach (var hero in LeaderHeroManager.Instance.GetAllHeroActive(OwnerModel.TeamType)) Apply(new CooldownReduceEffectModel(OwnerModel, hero, Row.ReduceCooldownSecond));
        };
    }
}
