using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Tarry, Tortoise Sentinel: a tank who grows harder the more he is hurt.

public sealed record Hero2013Skill1Config(float ReduceTakenDamagePercent, float Cooldown = 15, float Duration = 6)
    : SkillData(Duration, ReduceTakenDamagePercent),
        IHasCooldown
{
    public override Hero2013Skill1Config At(SkillWorth w) => new(Tidy(w.Boost(Cooldown, Duration) * 0.8f));
}

/// <summary>Takes less harm for a while. He draws in his head; let them knock.</summary>
public sealed class Hero2013Skill1 : ActiveSkill<Hero2013Skill1Config>
{
    protected override void Strike()
    {
        StopKept();
        ApplyAndKeep(TakesLess(OwnerModel, Row.ReduceTakenDamagePercent, Row.Duration, vfx: "shield-up"));
    }
}

public sealed record Hero2013Skill2Config(float BonusArmorValue, float TriggerHpPercent = 50)
    : SkillData(BonusArmorValue, TriggerHpPercent)
{
    public override Hero2013Skill2Config At(SkillWorth w) => new(Tidy(w.FlatArmor(120 * w.Share)));
}

/// <summary>Has more Armour, and twice as much more while hurt. He has stood longer than most walls.</summary>
public sealed class Hero2013Skill2 : PassiveSkill<Hero2013Skill2Config>
{
    protected override void Begin()
    {
        _ = new WhileBuff(this, () => true, Harden);
        _ = new WhileBuff(this, () => OwnerModel.HpPercent < Row.TriggerHpPercent / 100, Harden);
    }

    private IEnumerable<StatusEffectModel> Harden() => [RaiseBy(OwnerModel, StatType.Armor, Row.BonusArmorValue, -1, vfx: "")];
}

public sealed record Hero2013Skill3Config(
    float BonusDamageArmorPercent,
    float BonusShieldBaseHpPercent,
    float Cooldown = 12,
    float Duration = 6
) : SkillData(BonusDamageArmorPercent, BonusShieldBaseHpPercent, Duration), IHasCooldown
{
    public override Hero2013Skill3Config At(SkillWorth w) =>
        new(Tidy(w.OfArmor(w.Hit(Cooldown) * 0.2f)), Tidy(w.OfHealth(w.Hit(Cooldown) * 0.7f)));
}

/// <summary>Hits foes around him with his Armour, and shields himself. It takes a while until he is angry.</summary>
public sealed class Hero2013Skill3 : ActiveSkill<Hero2013Skill3Config>
{
    private const float Radius = 2;

    public override bool MoveToUse => true;

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        float damage = PercentOf(StatType.Armor, Row.BonusDamageArmorPercent);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Deal(foe, damage);
        Apply(new ShieldEffectModel(OwnerModel, OwnerModel, OwnerModel.MaxHp * Row.BonusShieldBaseHpPercent / 100, Row.Duration));
    }
}
