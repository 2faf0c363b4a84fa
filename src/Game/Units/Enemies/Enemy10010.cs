using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>
/// Auntie Blup, Bubble Witch of the Gloom: a boss who takes a bath
/// when she is hurt. Stars and weak knees never get into her bathroom.
/// </summary>
public sealed class Enemy10010 : Enemy
{
    protected override bool IsUnshakable => true;
}

public sealed record Enemy10010Skill1Config(float Cooldown = 8, float BonusAtkPercent = 150) : SkillData, IHasCooldown;

/// <summary>Hits everybody near her: her bath bubbles over.</summary>
public sealed class Enemy10010Skill1 : NearSkill<Enemy10010Skill1Config>
{
    protected override float Reach => 2.8f;

    protected override void Warn(float seconds) =>
        Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Reach, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Reach);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Reach))
            Deal(foe, PercentOf(StatType.Damage, Row.BonusAtkPercent), DamageType.MAGIC);
    }
}

public sealed record Enemy10010Skill2Config(
    float Cooldown = 25,
    float TriggerPercent = 50,
    float Duration = 5,
    float RegenHpPercent = 2,
    float Interval = 1,
    float DamageReducePercent = 30
) : SkillData, IHasCooldown;

/// <summary>Hurt, she heals in a bubble that keeps harm off. It bursts with her.</summary>
public sealed class Enemy10010Skill2 : ChannelSkill<Enemy10010Skill2Config>
{
    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;
    protected override bool CooldownWaits => IsCasting;

    /// <summary>Also when whoever hurt her is gone.</summary>
    public override bool NeedsTarget => false;

    public override bool CheckCondition() => base.CheckCondition() && OwnerModel.HpPercent <= Row.TriggerPercent / 100;

    protected override void Open()
    {
        var bubble = Apply(TakesLess(OwnerModel, Row.DamageReducePercent, Row.Duration, vfx: "shield"));
        CastLifetime.OnEnd(() =>
        {
            bubble?.Stop();
            if (OwnerModel.IsDead)
                PlayVfx("shield-break", OwnerModel);
        });
    }

    protected override void Tick() => Heal(OwnerModel, OwnerModel.MaxHp * Row.RegenHpPercent / 100);
}
