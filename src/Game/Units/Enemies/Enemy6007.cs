using Emberhold.Config;

namespace Emberhold.Units.Enemies;

// Trivetta, Lady of the Fire Screen: a boss whom no blade reaches for a while, and whose toast falls on the leader.

public sealed record Enemy6007Skill1Config(float Cooldown = 15, float Duration = 6, float SkillRange = 5)
    : SkillData,
        IHasCooldown;

/// <summary>Keeps all blows off herself and hers for a while, behind iron lace.</summary>
public sealed class Enemy6007Skill1 : WardSkill<Enemy6007Skill1Config>
{
    protected override void Strike() => Ward(AlliesIn(Row.SkillRange), int.MaxValue, DamageType.PHYSICS, Row.Duration);
}

public sealed record Enemy6007Skill2Config(
    float Cooldown = 8,
    int NumberBullet = 5,
    float BonusDamagePercent = 100,
    float DelayNextTime = 0.4f,
    float WarningTime = 1.2f
) : SkillData, IHasCooldown;

/// <summary>Drops toast wherever the leader goes.</summary>
public sealed class Enemy6007Skill2 : RainSkill<Enemy6007Skill2Config>
{
    protected override int Number => Row.NumberBullet;
    protected override float Pause => Row.DelayNextTime;

    protected override void Fall(Vector2 leader) => Put(Toast(), leader, Row.BonusDamagePercent);

    private Blast Toast() =>
        new()
        {
            DelayTime = Row.WarningTime,
            Burst = 1.2f,
            Falls = "fall-toast",
        };
}
