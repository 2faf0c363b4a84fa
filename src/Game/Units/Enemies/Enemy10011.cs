using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Enemies;

/// <summary>Glowing coals before his feet. He is hot himself, too.</summary>
public sealed class Enemy10011Skill1 : ActiveSkill<Enemy10011Skill1Config>
{
    private const float HeatRadius = 1.6f, HeatPercent = 10;

    protected override void Begin() => new IntervalStaticObject { Follows = OwnerModel, Duration = float.MaxValue, Burst = HeatRadius }.Launch(OwnerModel.PosWorld,
        OwnerModel.GetDamageInfo(PercentOf(StatType.Damage, HeatPercent), DamageType.MAGIC, DamageSource.FromPassive, OwnerModel, null));

    protected override void Strike() => Put(new IntervalStaticObject { Duration = Row.Duration, Interval = Row.Interval, Burst = 2, OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)) },
        LiveTarget?.PosWorld ?? OwnerModel.PosWorld, Row.BonusAtkPercent);
}

/// <summary>Charges at whoever leads.</summary>
public sealed class Enemy10011Skill2 : ActiveSkill<Enemy10011Skill2Config>
{
    protected override void Warn(float seconds)
    {
        if ((LeaderHeroManager.Instance.Leader ?? LiveTarget) is { } goal) Dash(goal.PosWorld, seconds, step: () => OwnerModel.FaceDirectionTarget());
    }

    protected override void Strike()
    {
        foreach (var foe in FoesAt(OwnerModel.PosWorld, 1.8f))
            if (Hit(foe, Row.BonusAtkPercent) && RandomUtils.GetBool(Row.StunChance / 100)) Apply(new StunEffectModel(OwnerModel, foe, Row.StunDuration));
    }
}
