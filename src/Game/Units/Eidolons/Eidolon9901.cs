/*
 * Gives an eidolon three skills, each with a config record whose At works out the damage or bonus
 * from a SkillWorth and leaves the other values at their defaults. The first two strike foes
 * around the owner, one as a NearSkill and one by counting melee attacks. The third listens to
 * OnAttack from Begin on and turns melee blows into a growing attack speed buff.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Eidolons;

// Tolmar, The Hammer: stuns the foes around him, and warms up as he strikes.

public sealed record Eidolon9901Skill1Config(float RatioDamage, float Cooldown = 10, float DurationStun = 1)
    : SkillData(RatioDamage, DurationStun),
        IHasCooldown
{
    /// <summary>
    /// What the stun is worth comes off before the scaling, so a skill that stuns has less left for
    /// damage.
    /// </summary>
    public override Eidolon9901Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - StunningAll) * Few));
}

/// <summary>Hits and stuns foes nearby: he knocks.</summary>
public sealed class Eidolon9901Skill1 : NearSkill<Eidolon9901Skill1Config>
{
    protected override float Reach => 2.2f;

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Reach);
        HitAll(Near, Row.RatioDamage, foe => Apply(new StunEffectModel(OwnerModel, foe, Row.DurationStun)));
    }
}

public sealed record Eidolon9901Skill2Config(float RatioDamage, int CountTrigger = 4) : SkillData(CountTrigger, RatioDamage)
{
    public override Eidolon9901Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(CountTrigger) * Few));
}

/// <summary>Every few attacks one hits all foes nearby.</summary>
public sealed class Eidolon9901Skill2 : NthAttackSkill<Eidolon9901Skill2Config>
{
    private const float Radius = 2;

    protected override int Every => Row.CountTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    /// <summary>
    /// Foes are looked up around the owner at the moment of the strike, so the target of the attack
    /// is only hit if he stands within Radius.
    /// </summary>
    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Hit(foe, Row.RatioDamage);
    }
}

public sealed record Eidolon9901Skill3Config(
    float BonusAttackSpeedPercent,
    float BonusAttackSpeedDuration = 4,
    float MaxTimes = 4,
    float ExpireTime = 8
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, MaxTimes, ExpireTime)
{
    public override Eidolon9901Skill3Config At(SkillWorth w) => new(Tidy(20 * w.Share));
}

/// <summary>Strikes faster with each hit. Once he is warm, it takes longer to cool down.</summary>
public sealed class Eidolon9901Skill3 : PassiveSkill<Eidolon9901Skill3Config>
{
    protected override void Begin()
    {
        // The buff is worked out from the whole number of blows, not added step by step. With the
        // defaults, three blows give 3 * BonusAttackSpeedPercent for 4 seconds, and the fourth
        // gives 4 * BonusAttackSpeedPercent for 8.
        StackedBuff warmth = new(this, (int)Row.MaxTimes, blows =>
            [
                Raise(
                    OwnerModel,
                    StatType.AttackSpeed,
                    blows * Row.BonusAttackSpeedPercent,
                    blows < Row.MaxTimes ? Row.BonusAttackSpeedDuration : Row.ExpireTime
                ),
            ]
        )
        {
            Forgets = true,
        };
        OwnerModel.OnAttack += blow =>
        {
            if (blow.Source == DamageSource.FromMeleeAttack)
                warmth.Add();
        };
    }
}
