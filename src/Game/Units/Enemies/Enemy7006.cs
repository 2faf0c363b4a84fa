using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Downpour, Blizzard Goose: lets it snow on foes, which slows them.

public sealed record Enemy7006Skill1Config(
    float Cooldown = 12,
    float BonusAttackPercent = 20,
    float Interval = 1,
    float Duration = 4,
    float SlowPercent = 20
) : SkillData, IHasCooldown;

/// <summary>Lets it snow on the target: whoever is in it is hurt and slow.</summary>
public sealed class Enemy7006Skill1 : ActiveSkill<Enemy7006Skill1Config>
{
    private const float Radius = 2.5f;

    protected override void Strike() =>
        Put(Snow(), LiveTarget?.PosWorld ?? OwnerModel.PosWorld, Row.BonusAttackPercent, FightLifetime);

    private IntervalStaticObject Snow() =>
        new()
        {
            Look = "zone-snow",
            Impact = "tick-snow",
            Duration = Row.Duration,
            Interval = Row.Interval,
            Burst = Radius,
            Inside = foe => Slow(foe, Row.SlowPercent, 2 * IntervalStaticObject.LookSeconds),
        };
}
