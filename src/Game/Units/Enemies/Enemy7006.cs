using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Lets it snow around itself, and everybody wades.</summary>
public sealed class Enemy7006Skill1 : ActiveSkill<Enemy7006Skill1Config>
{
    private const float Radius = 2.5f;

    protected override void Strike() => Put(new IntervalStaticObject { Duration = Row.Duration, Interval = Row.Interval, Burst = Radius, OnEnter = Slow, OnHit = Slow },
        LiveTarget?.PosWorld ?? OwnerModel.PosWorld, Row.BonusAttackPercent);

    private void Slow(CharacterModel foe)
    {
        if (!foe.IsDead && !foe.HasEffect(StatusEffectType.Slow)) Apply(new SlowEffectModel(OwnerModel, foe, Row.SlowPercent / 100, Row.DurationSlow, StatModifyType.TotalMultiply));
    }
}
