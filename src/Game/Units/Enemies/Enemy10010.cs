using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Her bath bubbles over.</summary>
public sealed class Enemy10010Skill1 : ActiveSkill<Enemy10010Skill1Config>
{
    private const float Radius = 2.8f;

    public override bool CheckCondition() => base.CheckCondition() && !FoesIn(Radius).IsEmpty;

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius)) Deal(foe, PercentOf(StatType.Damage, Row.BonusAtkPercent), DamageType.MAGIC);
    }
}

/// <summary>Hurt, she goes into a bubble and takes a bath.</summary>
public sealed class Enemy10010Skill2 : ChannelSkill<Enemy10010Skill2Config>
{
    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;

    public override bool CheckCondition() => base.CheckCondition() && OwnerModel.HpPercent <= Row.TriggerPercent / 100;

    protected override void Execute()
    {
        base.Execute();
        Apply(new DmgTakenSubEffectModel(OwnerModel, OwnerModel, DamageType.ANY, Row.DamageReducePercent / 100, GetDurationSkill(), vfx: "shield"));
    }

    protected override void Tick() => Apply(new HealEffectModel(OwnerModel, OwnerModel, OwnerModel.MaxHp * Row.RegenHpPercent / 100));
}
