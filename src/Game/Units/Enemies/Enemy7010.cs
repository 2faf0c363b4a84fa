using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Count Ajar, Who Never Shuts a Door: a boss who keeps magic off, drinks health, and breathes in.

public sealed record Enemy7010Skill1Config(float Cooldown = 15, float ReduceAttackPercent = 40, float Duration = 6)
    : SkillData,
        IHasCooldown;

/// <summary>Keeps magic off himself for a while, and nothing sticks to him.</summary>
public sealed class Enemy7010Skill1 : ActiveSkill<Enemy7010Skill1Config>
{
    protected override void Begin()
    {
        OwnerModel.ClearAllDebuffEffect();
        OwnerModel.Interactable?.GetAffectStatus(new BlockDebuffEffectModel(OwnerModel, OwnerModel, -1), isInnate: true);
    }

    protected override void Strike() =>
        Apply(TakesLess(OwnerModel, Row.ReduceAttackPercent, Row.Duration, DamageType.MAGIC, "shield"));
}

// What he takes is a plain number, not a share.
public sealed record Enemy7010Skill2Config(float Cooldown = 12, float Bleed = 500, float Interval = 1, float Duration = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Takes health from everybody in a draught, and gives it to himself.</summary>
public sealed class Enemy7010Skill2 : ActiveSkill<Enemy7010Skill2Config>
{
    protected override void Strike()
    {
        IntervalStaticObject draught = new()
        {
            Duration = Row.Duration,
            Interval = Row.Interval,
            Burst = 2,
            OnHit = _ => Heal(OwnerModel, Row.Bleed),
        };
        draught.Launch(LiveTarget?.PosWorld ?? OwnerModel.PosWorld, GetDamageInfo(Row.Bleed, type: DamageType.DIRECT));
        FightLifetime.OnEnd(draught.Finish);
    }
}

public sealed record Enemy7010Skill3Config(float Cooldown = 8, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Hits everybody around, and takes half the harm while he draws breath.</summary>
public sealed class Enemy7010Skill3 : ActiveSkill<Enemy7010Skill3Config>
{
    private const float Radius = 2.6f;

    private bool isDrawingBreath;

    protected override void Begin() =>
        OwnerModel.OnCalculateTakeDamage += (ref float damage, ref DamageInfo _) =>
        {
            if (IsCasting && isDrawingBreath)
                damage *= 0.5f;
        };

    protected override void Execute()
    {
        isDrawingBreath = true;
        base.Execute();
    }

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        isDrawingBreath = false;
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
            Deal(foe, PercentOf(StatType.Damage, Row.BonusAttackPercent), DamageType.MAGIC);
    }
}
