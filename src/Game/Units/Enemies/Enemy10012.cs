using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Team;

namespace Emberhold.Units.Enemies;

/// <summary>A firework that went off early.</summary>
public sealed class Enemy10012Skill1 : ActiveSkill<Enemy10012Skill1Config>
{
    private const float Radius = 2.6f;

    public override bool CheckCondition() => base.CheckCondition() && !FoesIn(Radius).IsEmpty;

    protected override void Warn(float seconds) => Indicator.Circle(OwnerModel, OwnerModel.PosWorld, Radius, seconds, CastLifetime);

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        HitAll(FoesIn(Radius), Row.BonusAtkPercent, foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)));
    }
}

/// <summary>Sparks all around the leader. They burn a share of whoever stands in them.</summary>
public sealed class Enemy10012Skill2 : ActiveSkill<Enemy10012Skill2Config>
{
    protected override void Strike()
    {
        var middle = (LeaderHeroManager.Instance.Leader ?? LiveTarget ?? OwnerModel).PosWorld;
        Put(Zone(), middle, 0);
        for (int i = 1; i < Row.NumberBullet; i++)
            Put(Zone(), middle + Vector2.TransformNormal(new(Row.SkillRange / 2, 0), Matrix3x2.CreateRotation(i * MathF.Tau / (Row.NumberBullet - 1))), 0);
    }

    private IntervalStaticObject Zone() => new() { Duration = Row.BulletDuration, Interval = Row.Interval, Burst = 1, OnHit = Burn };

    private void Burn(CharacterModel foe)
    {
        if (Deal(foe, foe.MaxHp * Row.BonusAtkHpPercent / 100, DamageType.DIRECT)) Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
    }
}
