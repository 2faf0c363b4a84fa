using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

/// <summary>Drops anchor. Whoever is hurt already is hurt more, and nobody sails away from it.</summary>
public sealed class Hero2009Skill1 : ActiveSkill<Hero2009Skill1Config>
{
    private const float Radius = 1.6f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        new StaticObject
        {
            Falls = "fall-anchor",
            Burst = Radius,
            DamageOf = foe => Row.BonusAttackValue + (foe.MaxHp - foe.CurrentHp) * Row.BonusLosingHpPercent / 100,
            OnHit = foe => Apply(new RootEffectModel(OwnerModel, foe, Row.Duration)),
        }.Launch(target.PosWorld, GetDamageInfo(Row.BonusAttackValue));
    }
}

/// <summary>The stronger they are, the harder it hits them.</summary>
public sealed class Hero2009Skill2 : ActiveSkill<Hero2009Skill2Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.BonusAttackValue + target.GetTotalStatValue(StatType.Damage) * Row.BonusTargetAttackPercent / 100;
        Shoot(
            new CurveProjectile
            {
                Look = "shot-spear",
                OnHit = foe => Apply(new BleedEffectModel(OwnerModel, foe, Row.BleedDuration)),
            },
            GetDamageInfo(damage, target)
        );
    }
}

/// <summary>She knows where it hurts.</summary>
public sealed class Hero2009Skill3 : BonusSkill<Hero2009Skill3Config>;
