using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Petunio, Balcony Wizard: stuns from afar, and roots.

public sealed record Hero1007Skill1Config(float BonusAttackPercent, float Cooldown = 12, float StunDuration = 1)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown
{
    public override Hero1007Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - 1.5f * Stunning) * Few));
}

/// <summary>Hits and stuns the target and its neighbours a moment later: a flower pot takes its time.</summary>
public sealed class Hero1007Skill1 : ActiveSkill<Hero1007Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Drop(FlowerPot(), target, GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent)));
    }

    private StaticObject FlowerPot() =>
        new()
        {
            Falls = "fall-flower-pot",
            Burst = 1.2f,
            DelayTime = 0.4f,
            Warns = true,
            OnHit = victim => Apply(new StunEffectModel(OwnerModel, victim, Row.StunDuration)),
        };
}

public sealed record Hero1007Skill2Config(float TakenDamageModified, float RootChance = 20, float Duration = 2)
    : SkillData(TakenDamageModified)
{
    public override Hero1007Skill2Config At(SkillWorth w) => new(Tidy(60 * w.Share));
}

/// <summary>Now and then roots whom he hits, who then takes more harm.</summary>
public sealed class Hero1007Skill2 : PassiveSkill<Hero1007Skill2Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (!blow.Source.IsAttack() || !Luck(Row.RootChance))
                return;
            Apply(new RootEffectModel(OwnerModel, blow.Target, Row.Duration));
            Apply(TakesMore(blow.Target, Row.TakenDamageModified, Row.Duration));
        };
}
