using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Rhona, Duchess of the Ring: stuns crowds with all of her Health, and now and then beats a foe at once.

public sealed record Hero3004Skill1Config(float BonusAttackBaseHpPercent, float Cooldown = 15, float StunDuration = 1)
    : SkillData(BonusAttackBaseHpPercent, StunDuration),
        IHasCooldown
{
    public override Hero3004Skill1Config At(SkillWorth w) => new(Tidy(w.OfHealth((w.Hit(Cooldown) - StunningAll) * Few)));
}

/// <summary>Hits and stuns everybody around with her Health: a curtsy, and all of her weight with it.</summary>
public sealed class Hero3004Skill1 : NearSkill<Hero3004Skill1Config>
{
    protected override float Reach => 3;

    protected override void Strike()
    {
        PlayVfx("ring-bell", OwnerModel.PosWorld, Near.Radius);
        foreach (var foe in Near.Targets.ToArray())
            if (Deal(foe, OwnerModel.MaxHp * Row.BonusAttackBaseHpPercent / 100, DamageType.DIRECT))
                Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
        if (HasSpecialSoulbound)
            SoulboundBehavior!.Execute();
    }
}

public sealed record Hero3004Skill2Config(
    float BaseChance,
    float UnitHpRequire,
    float Limit,
    float AdditionalChance = 0.5f,
    float BossDamagePercent = 2
) : SkillData(BaseChance, AdditionalChance, UnitHpRequire, BossDamagePercent, Limit)
{
    public override Hero3004Skill2Config At(SkillWorth w) => new(Tidy(20 * w.Share), Tidy(w.EachHealth(8)), 7 + w.Level);
}

/// <summary>Now and then a hit beats a foe at once, more often the more Health she has. They see stars, and then nothing.</summary>
public sealed class Hero3004Skill2 : PassiveSkill<Hero3004Skill2Config>
{
    private const DamageSource Gloves =
        DamageSource.FromMeleeAttack
        | DamageSource.FromSkill_1
        | DamageSource.FromSkill_2
        | DamageSource.FromSkill_3
        | DamageSource.FromSkill_4;

    private float Chance =>
        Math.Min(Row.BaseChance + Row.AdditionalChance * MathF.Truncate(OwnerModel.MaxHp / Row.UnitHpRequire), Row.Limit);

    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if ((blow.Source & Gloves) == 0 || blow.Target.IsDead || !Luck(Chance))
                return;
            if (!blow.Target.IsBoss)
                KnockOut(blow.Target, DamageType.KO);
            // Not a blow of hers, or it might bring another.
            else
                Harm(blow.Target, blow.Target.MaxHp * Row.BossDamagePercent / 100, DamageType.DIRECT, DamageSource.FromPassive);
        };
}

public sealed record Hero3004Skill3Config(int AttackSpeedBuffPercent) : SkillData(AttackSpeedBuffPercent)
{
    public override Hero3004Skill3Config At(SkillWorth w) => new(w.Count(5, 12));
}

/// <summary>Strikes faster for each other hero who stands. A lady is at her best in company.</summary>
public sealed class Hero3004Skill3 : PassiveSkill<Hero3004Skill3Config>
{
    protected override void Begin()
    {
        StackedBuff company = new(this, int.MaxValue, others =>
            [Raise(OwnerModel, StatType.AttackSpeed, others * Row.AttackSpeedBuffPercent, -1)]
        );
        _ = new Watch(this, () => company.Set(Team.CountHeroActive(OwnerModel.TeamType) - 1));
    }
}

public sealed record Hero3004Skill4Config(float BonusDamageBaseHpPercent, int NumberAttackTrigger = 5, int SilentDuration = 1)
    : SkillData(NumberAttackTrigger, BonusDamageBaseHpPercent, SilentDuration)
{
    public override Hero3004Skill4Config At(SkillWorth w) => new(Fine(2.25f + 0.75f * w.Level));
}

/// <summary>Every few attacks one hits and silences everybody around. She takes off a ring first.</summary>
public sealed class Hero3004Skill4 : NthAttackSkill<Hero3004Skill4Config>
{
    private const float Radius = 2.5f;

    protected override int Every => Row.NumberAttackTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    protected override void Strike()
    {
        PlayVfx("ring-bell", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            foe.Interactable?.GetHit(
                GetDamageInfo(OwnerModel.MaxHp * Row.BonusDamageBaseHpPercent / 100, foe, DamageSource.FromMeleeAttack)
            );
            Apply(new SilentEffectModel(OwnerModel, foe, Row.SilentDuration));
        }
    }
}
