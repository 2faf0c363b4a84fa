using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Maren, Anchor Thrower: roots foes, and hits harder the worse they feel.

public sealed record Hero2009Skill1Config(
    float BonusAttackValue,
    float BonusLosingHpPercent,
    float Cooldown = 12,
    float Duration = 1.5f
) : SkillData(BonusAttackValue, BonusLosingHpPercent, Duration), IHasCooldown
{
    public override Hero2009Skill1Config At(SkillWorth w) =>
        new(Tidy(w.Flat((w.Hit(Cooldown) - Duration * Stunning) * Few)), Tidy(4 + w.Level));
}

/// <summary>Hits and roots foes around the target, the harder the more health they miss. Nobody sails away from an anchor.</summary>
public sealed class Hero2009Skill1 : ActiveSkill<Hero2009Skill1Config>
{
    private const float Radius = 1.6f;

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        StaticObject anchor = new()
        {
            Falls = "fall-anchor",
            Burst = Radius,
            DamageOf = foe => Row.BonusAttackValue + (foe.MaxHp - foe.CurrentHp) * Row.BonusLosingHpPercent / 100,
            OnHit = foe => Apply(new RootEffectModel(OwnerModel, foe, Row.Duration)),
        };
        Drop(anchor, target, GetDamageInfo(Row.BonusAttackValue));
    }
}

public sealed record Hero2009Skill2Config(
    float BonusAttackValue,
    float Cooldown = 8,
    float BonusTargetAttackPercent = 40,
    float BleedDuration = 3
) : SkillData(Cooldown, BonusAttackValue, BonusTargetAttackPercent, BleedDuration), IHasCooldown
{
    public override Hero2009Skill2Config At(SkillWorth w) => new(Tidy(w.Flat(w.Hit(Cooldown) * 0.6f)));
}

/// <summary>Hits the target with part of its own Damage, and makes it bleed.</summary>
public sealed class Hero2009Skill2 : ActiveSkill<Hero2009Skill2Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.BonusAttackValue + target.GetTotalStatValue(StatType.Damage) * Row.BonusTargetAttackPercent / 100;
        Shoot(Harpoon(), GetDamageInfo(damage, target));
    }

    private ThrownProjectile Harpoon() =>
        new() { Look = "shot-spear", OnHit = foe => Apply(new BleedEffectModel(OwnerModel, foe, Row.BleedDuration)) };
}

public sealed record Hero2009Skill3Config(float BonusCritChance) : SkillData(BonusCritChance), IHasInstantBuff
{
    public override Hero2009Skill3Config At(SkillWorth w) => new(Tidy(100 * w.Share));

    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusCritChance, StatType.CritChance, StatModifyType.TotalBonus)];
}

/// <summary>Has more chance of critical hits. She knows where it hurts.</summary>
public sealed class Hero2009Skill3 : BonusSkill<Hero2009Skill3Config>;
