using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Tumbo, Champion of Tuesdays: a tank who heals by the foes who fall around him.

public sealed record Hero2002Skill1Config(float HealValue, float ExtendHealBaseArmor, float SkillActiveRange = 4)
    : SkillData(HealValue, ExtendHealBaseArmor)
{
    public override Hero2002Skill1Config At(SkillWorth w) => new(Tidy(w.Flat(300 * w.Share)), Tidy(w.OfArmor(300 * w.Share)));
}

/// <summary>Heals when a foe falls near him. He lives on applause.</summary>
public sealed class Hero2002Skill1 : PassiveSkill<Hero2002Skill1Config>
{
    protected override void Begin() =>
        _ = new Witness(this, Row.SkillActiveRange, _ =>
            Heal(OwnerModel, Row.HealValue + PercentOf(StatType.Armor, Row.ExtendHealBaseArmor))
        );
}

public sealed record Hero2002Skill2Config(
    float ReduceTakenDamageValue,
    float AdditionalDamageValue,
    float AdditionalDamageBaseHp,
    float Cooldown = 12,
    float Duration = 6
) : SkillData(ReduceTakenDamageValue, AdditionalDamageValue, AdditionalDamageBaseHp), IHasCooldown
{
    public override Hero2002Skill2Config At(SkillWorth w) =>
        new(Tidy(100 * w.Share), Tidy(w.Flat(100 * w.Share)), Tidy(w.OfHealth(100 * w.Share)));
}

/// <summary>Takes less harm for a while, and his blows gain by his Health: he flexes.</summary>
public sealed class Hero2002Skill2 : ActiveSkill<Hero2002Skill2Config>
{
    private IStatusEffect? guard;

    protected override void Begin()
    {
        guard = null;
        OwnerModel.OnAttack += blow =>
        {
            if (blow.Source == DamageSource.FromMeleeAttack && guard is { HasFinished: false })
                LeanOn(blow.Target);
        };
    }

    protected override void Execute()
    {
        base.Execute();
        StopKept();
        guard = ApplyAndKeep(TakesLess(OwnerModel, Row.ReduceTakenDamageValue, Row.Duration));
    }

    private void LeanOn(CharacterModel target) =>
        Harm(
            target,
            Row.AdditionalDamageValue + OwnerModel.MaxHp * Row.AdditionalDamageBaseHp / 100,
            DamageType.DIRECT,
            DamageSource.FromMeleeAttack
        );
}

public sealed record Hero2002Skill3Config(float BonusArmorValue) : SkillData(BonusArmorValue), IHasInstantBuff
{
    public override Hero2002Skill3Config At(SkillWorth w) => new(Tidy(w.FlatArmor(150 * w.Share)));

    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusArmorValue, StatType.Armor, StatModifyType.TotalBonus)];
}

/// <summary>Has more Armour. Nobody has ever seen him without it.</summary>
public sealed class Hero2002Skill3 : BonusSkill<Hero2002Skill3Config>;
