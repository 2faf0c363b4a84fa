using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Matroya, Nesting-Doll Witch: foes she has marked burst when they fall, and each makes her harder.

public sealed record Hero3009Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float BonusResistance,
    float MaxBonusResistance,
    float BurnDuration
) : SkillData(BonusAttackPercent, BurnDuration, BonusResistance, MaxBonusResistance), IHasCooldown;

/// <summary>Hits and burns foes around the target, and gets Resistance for each that falls. The bits that come back make her a little thicker.</summary>
public sealed class Hero3009Skill1 : ActiveSkill<Hero3009Skill1Config>
{
    private const float Radius = 1.8f;

    private StackedBuff shell = null!;

    protected override void Begin() =>
        shell = new(this, int.MaxValue, beaten =>
            [RaiseBy(OwnerModel, StatType.Resistance, Math.Min(beaten * Row.BonusResistance, Row.MaxBonusResistance), -1)]
        );

    protected override void Execute()
    {
        if (HasSpecialSoulbound)
            Apply(new BlockDebuffEffectModel(OwnerModel, OwnerModel, GetDurationSkill()));
        base.Execute();
    }

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float times = HasSpecialSoulbound ? ((Soulbound600508Behavior)SoulboundBehavior!).GetBuffDmg() : 1;
        Shoot(
            new CurveProjectile
            {
                Look = "shot-doll",
                Impact = "burst-{element}",
                Burst = Radius,
                BurstsOnGround = true,
                OnHit = Scorch,
            },
            GetDamageInfo(
                PercentOf(StatType.Damage, Row.BonusAttackPercent * times),
                target,
                type: DamageType.MAGIC,
                critChance: CritChance
            )
        );
    }

    private void Scorch(CharacterModel foe)
    {
        if (foe.IsDead)
            shell.Add();
        else
            Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
    }
}

public sealed record Hero3009Skill2Config(
    float ReduceMagicResPercent,
    float ReduceDuration,
    float BuffAtkPercent,
    float MaxBuffAtkPercent
) : SkillData(ReduceMagicResPercent, ReduceDuration, BuffAtkPercent, MaxBuffAtkPercent);

/// <summary>Takes Resistance from everybody she hurts, and has more critical hits for each of them. She likes seeing what is inside.</summary>
public sealed class Hero3009Skill2 : PassiveSkill<Hero3009Skill2Config>
{
    protected override void Begin()
    {
        int open = 0;
        StackedBuff curiosity = new(this, int.MaxValue, foes =>
            [Raise(OwnerModel, StatType.CritChance, Math.Min(foes * Row.BuffAtkPercent, Row.MaxBuffAtkPercent), -1)]
        );
        StackedDebuff opened = new(1, (foe, _) =>
            Lower(foe, StatType.Resistance, Row.ReduceMagicResPercent, Row.ReduceDuration, finished: () => open--)
        );
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Target.IsDead)
                return;
            bool isNew = opened.CountOn(blow.Target) == 0;
            if (opened.Add(blow.Target) > 0 && isNew)
                open++;
        };
        _ = new Watch(this, () => curiosity.Set(open));
    }
}

public sealed record Hero3009Skill3Config(
    float Cooldown,
    float BonusAspPercent,
    float BonusAspBaseMagicRes,
    float AspMagicResRequire,
    float BonusAtkPercent,
    float BonusAtkBaseMagicRes,
    float AtkMagicResRequire,
    float Duration,
    float BonusDuration,
    float MaxBonusDuration
)
    : SkillData(
        BonusAspPercent,
        BonusAspBaseMagicRes,
        AspMagicResRequire,
        BonusAtkPercent,
        BonusAtkBaseMagicRes,
        AtkMagicResRequire,
        Duration,
        BonusDuration,
        MaxBonusDuration
    ),
        IHasCooldown;

/// <summary>Attacks faster and harder for a while, by her Resistance; each attack makes it last longer.</summary>
public sealed class Hero3009Skill3 : ActiveSkill<Hero3009Skill3Config>
{
    private TimedForm heat = null!;

    protected override void Begin()
    {
        heat = new(this, () => PlayVfx("aura-{element}", OwnerModel).Until(heat.Lifetime), StopKept);
        OwnerModel.OnStartBlockBuff += _ => heat.End();
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source.IsAttack())
                heat.Extend(Row.BonusDuration, Row.MaxBonusDuration);
        };
    }

    protected override void Strike()
    {
        StopKept();
        heat.Begin(Row.Duration);
        float resistance = OwnerModel.GetTotalStatValue(StatType.Resistance);
        ApplyAndKeep(
            Raise(
                OwnerModel,
                StatType.AttackSpeed,
                Row.BonusAspPercent + MathF.Truncate(resistance / Row.AspMagicResRequire) * Row.BonusAspBaseMagicRes,
                -1
            )
        );
        ApplyAndKeep(
            Raise(
                OwnerModel,
                StatType.Damage,
                Row.BonusAtkPercent + MathF.Truncate(resistance / Row.AtkMagicResRequire) * Row.BonusAtkBaseMagicRes,
                -1
            )
        );
    }
}

public sealed record Hero3009Skill4Config(float Cooldown, float BonusAttackPercent, float MarkDuration, float ImpactDmgPercent)
    : SkillData(BonusAttackPercent, MarkDuration, ImpactDmgPercent),
        IHasCooldown;

/// <summary>Hits and marks foes around the target, who burst when they fall. She leaves one of her sisters with each.</summary>
public sealed class Hero3009Skill4 : ActiveSkill<Hero3009Skill4Config>
{
    private const float Radius = 1.5f,
        BlastRadius = 2;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Shoot(
                new StraightProjectile { Burst = Radius, OnHit = Mark },
                GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackPercent), target, type: DamageType.MAGIC)
            );
    }

    /// <summary>Each hit leaves one of its own.</summary>
    private void Mark(CharacterModel foe) =>
        (
            Apply(new MarkEffectModel(OwnerModel, foe, MarkType.Mark3009Skill4, Row.MarkDuration, vfx: "mark")) as MarkEffect
        )?.SetOnBeforeComplete(
            (unit, _) =>
            {
                if (unit.IsDead && !OwnerModel.IsDead)
                    Blast(unit.PosWorld);
            }
        );

    private void Blast(Vector2 place)
    {
        PlayVfx("burst-{element}", place, BlastRadius);
        foreach (var foe in FoesAt(place, BlastRadius))
            Deal(foe, PercentOf(StatType.Damage, Row.ImpactDmgPercent), DamageType.MAGIC);
    }
}
