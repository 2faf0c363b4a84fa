using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Breathes fire to one side for a while. Whoever walks out of it is safe.</summary>
public sealed class Enemy5008Skill1 : ChannelSkill<Enemy5008Skill1Config>
{
    /// <summary>As wide as the warning: 60 degrees to each side.</summary>
    private const float Reach = 5, CosHalfAngle = 0.5f, CosDiagonal = 0.7f;

    private Vector2 way;

    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;

    public override bool CheckCondition() => base.CheckCondition() && !FoesIn(Reach).IsEmpty;

    protected override void Execute()
    {
        way = (OwnerModel.CurrentTargetedTarget!.PosWorld - OwnerModel.PosWorld).Direction();
        // Up, down or aside.
        way = MathF.Abs(way.Y) > CosDiagonal ? new(0, MathF.Sign(way.Y)) : new(way.X < 0 ? -1 : 1, 0);
        base.Execute();
    }

    protected override void Warn(float seconds) => Indicator.Sector(OwnerModel.PosWorld, way * Reach, seconds, CastLifetime);

    protected override void Tick()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld + way * Reach / 2, Reach / 2);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Reach))
            if (Vector2.Dot((foe.PosWorld - OwnerModel.PosWorld).Direction(), way) >= CosHalfAngle) Hit(foe, Row.BonusAttackPercent);
    }
}

/// <summary>Rings of fire around her, each farther out than the last.</summary>
public sealed class Enemy5008Skill2 : ActiveSkill<Enemy5008Skill2Config>
{
    private int waves;

    protected override void Begin() => OnBlow("cast_time", () =>
    {
        if (IsCasting) LayWave();
    });

    protected override void Execute()
    {
        waves = 0;
        base.Execute();
    }

    private void LayWave()
    {
        Vector2 up = new(0, ++waves * Row.WaveBetweenDistant);
        foreach (var offset in Fan(up, Math.Max(Row.NumberDirection - 1, 1), Row.SkillAngle / Row.NumberDirection).Append(-up))
        {
            var place = OwnerModel.PosWorld + offset;
            if (GamePlayHelper.ValidatePointInAreaSafe(place))
                Put(new StaticObject { DelayTime = 1, ExpireTime = 1.2f, Warns = true, Burst = 0.8f, Impact = "burst-{element}", OnHit = Burn }, place, Row.BonusAttackPercent);
        }
    }

    private void Burn(CharacterModel foe) => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
}
