using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Quivera, Queen of the Puddle Kingdom: a boss who throws cherries in waves.

public sealed record Enemy4006Skill1Config(
    float Cooldown = 8,
    float BonusAttackPercent = 50,
    float SkillAngle = 60,
    int NumberWave = 3,
    int NumberBulletPerWave = 5,
    int TimeToNextWave = 1
) : SkillData, IHasCooldown;

/// <summary>Shoots fans of cherries, wave after wave.</summary>
public sealed class Enemy4006Skill1 : ChannelSkill<Enemy4006Skill1Config>
{
    private Vector2 aim;

    protected override float Duration => Row.NumberWave * Row.TimeToNextWave;
    protected override float Interval => Row.TimeToNextWave;
    protected override bool ShowsEachTime => true;
    protected override bool CooldownWaits => IsCasting;

    /// <summary>Whoever stops her has her begin again, also before the first wave.</summary>
    protected override void Begin() =>
        OwnerModel.SkillCancellationEvent += id =>
        {
            if (id == SkillId)
                GetReady();
        };

    protected override void Tick()
    {
        // Whoever has fallen meanwhile is still aimed at, where he was.
        if (LiveTarget is { } target)
            aim = target.PosWorld;
        float step = Row.SkillAngle / Row.NumberBulletPerWave;
        foreach (var way in Fan((aim - OwnerModel.PosWorld).Direction(), Row.NumberBulletPerWave, step))
            Shoot(Cherries(way), GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent)));
    }

    private StraightProjectileOver Cherries(Vector2 way) =>
        new()
        {
            Look = "shot-cherries",
            Speed = 6,
            Length = 1.5f * OwnerModel.GetTotalStatValue(StatType.AttackRange),
            Direction = way,
            StopsAtFirst = true,
        };
}
