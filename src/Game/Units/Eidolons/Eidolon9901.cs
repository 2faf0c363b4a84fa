using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Eidolons;

// Tolmar, The Hammer: stuns the foes around him, and warms up as he strikes.

public sealed record Eidolon9901Skill1Config(float Cooldown, float RatioDamage, float DurationStun)
    : SkillData(RatioDamage, DurationStun),
        IHasCooldown;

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

public sealed record Eidolon9901Skill2Config(int CountTrigger, float RatioDamage) : SkillData(CountTrigger, RatioDamage);

/// <summary>Every few attacks one hits all foes nearby.</summary>
public sealed class Eidolon9901Skill2 : NthAttackSkill<Eidolon9901Skill2Config>
{
    private const float Radius = 2;

    protected override int Every => Row.CountTrigger;

    protected override bool Fits(AttackType type) => type == AttackType.AttackMelee;

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Hit(foe, Row.RatioDamage);
    }
}

public sealed record Eidolon9901Skill3Config(
    float BonusAttackSpeedPercent,
    float BonusAttackSpeedDuration,
    float MaxTimes,
    float ExpireTime
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, MaxTimes, ExpireTime);

/// <summary>Strikes faster with each hit. Once he is warm, it takes longer to cool down.</summary>
public sealed class Eidolon9901Skill3 : PassiveSkill<Eidolon9901Skill3Config>
{
    protected override void Begin()
    {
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
