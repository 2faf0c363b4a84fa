/*
 * Gives a boss her burning ranged blows and two fire skills. The unit adds the burn through a
 * damage event, the breath only hands its numbers to BreathSkill, and the rings are laid by the
 * "cast_time" events of the cast. A wave count, set back at each Execute, decides how far out the
 * next ring lies.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

/// <summary>Hissandra, Oracle of the Hot Sands: a boss of fire, before her and around her. Her sparks set this one or that on fire.</summary>
public sealed class Enemy5008 : Enemy
{
    private const float BurnChance = 0.2f,
        BurnSeconds = 3;

    public override void Build(UnitModel model, Vector2 position)
    {
        base.Build(model, position);
        CharacterModel.OnDealDamage += blow =>
        {
            // Only blows from a ranged attack draw for the burn, and a target without an
            // Interactable gets none.
            if (blow.Source == DamageSource.FromRangeAttack && RandomUtils.GetBool(BurnChance))
                blow.Target.Interactable?.GetAffectStatus(new BurnModel(CharacterModel, blow.Target, BurnSeconds));
        };
    }
}

public sealed record Enemy5008Skill1Config(
    float Cooldown = 12,
    float BonusAttackPercent = 30,
    float Duration = 4,
    float Interval = 0.5f
) : SkillData, IHasCooldown;

/// <summary>Breathes fire to where you stand.</summary>
public sealed class Enemy5008Skill1 : BreathSkill<Enemy5008Skill1Config>
{
    protected override float Reach => 5;
    protected override float Percent => Row.BonusAttackPercent;
    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;
}

public sealed record Enemy5008Skill2Config(
    float Cooldown = 8,
    float BonusAttackPercent = 100,
    float SkillAngle = 360,
    int NumberDirection = 8,
    float WaveBetweenDistant = 1.5f,
    float BurnDuration = 3
) : SkillData, IHasCooldown;

/// <summary>Lets rings of fire grow around her, each farther out than the last.</summary>
public sealed class Enemy5008Skill2 : ActiveSkill<Enemy5008Skill2Config>
{
    private int waves;

    protected override void Begin() => OnBlow("cast_time", () =>
        {
            // An event that comes when she isn't casting lays no ring.
            if (IsCasting)
                LayWave();
        });

    protected override void Execute()
    {
        // Must be zero before the cast starts, or the first ring would begin where the last cast
        // ended.
        waves = 0;
        base.Execute();
    }

    private void LayWave()
    {
        // Counts up first, so the rings lie at 1.5, 3, 4.5 and so on, never on her own spot.
        Vector2 up = new(0, ++waves * Row.WaveBetweenDistant);
        // With 8 directions Fan gives 7 ways, 360 / 8 = 45 degrees apart, and the one straight
        // down is added as the eighth.
        foreach (var offset in Fan(up, Math.Max(Row.NumberDirection - 1, 1), Row.SkillAngle / Row.NumberDirection).Append(-up))
        {
            var place = OwnerModel.PosWorld + offset;
            if (GamePlayHelper.ValidatePointInAreaSafe(place))
                Put(Flame(), place, Row.BonusAttackPercent);
        }
    }

    private StaticObject Flame() =>
        new()
        {
            DelayTime = 1,
            ExpireTime = 1.2f,
            Warns = true,
            Burst = 0.8f,
            Impact = "burst-{element}",
            OnHit = Burn,
        };

    private void Burn(CharacterModel foe) => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration));
}
