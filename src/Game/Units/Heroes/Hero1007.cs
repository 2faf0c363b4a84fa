using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Petunio, Balcony Wizard: stuns from afar, and roots.

public sealed record Hero1007Skill1Config(float Cooldown, float BonusAttackPercent, float StunDuration)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown;

/// <summary>Hits and stuns the target and its neighbours a moment later: a flower pot takes its time.</summary>
public sealed class Hero1007Skill1 : ActiveSkill<Hero1007Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        Put(
            new StaticObject
            {
                Falls = "fall-flower-pot",
                Burst = 1.2f,
                DelayTime = 0.4f,
                Warns = true,
                OnHit = victim => Apply(new StunEffectModel(OwnerModel, victim, Row.StunDuration)),
            },
            target.PosWorld,
            Row.BonusAttackPercent
        );
    }
}

public sealed record Hero1007Skill2Config(float RootChance, float TakenDamageModified, float Duration)
    : SkillData(TakenDamageModified);

/// <summary>Now and then roots whom he hits, who then takes more harm.</summary>
public sealed class Hero1007Skill2 : PassiveSkill<Hero1007Skill2Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (!blow.Source.IsAttack() || !RandomUtils.GetBool(Row.RootChance / 100))
                return;
            Apply(new RootEffectModel(OwnerModel, blow.Target, Row.Duration));
            Apply(TakesMore(blow.Target, Row.TakenDamageModified, Row.Duration));
        };
}
