using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

public sealed record Enemy6007Skill1Config(float Cooldown, float Duration, float SkillRange) : SkillData, IHasCooldown;

/// <summary>Iron lace that no blade gets through, for her and hers.</summary>
public sealed class Enemy6007Skill1 : WardSkill<Enemy6007Skill1Config>
{
    protected override void Strike() => Ward(AlliesIn(Row.SkillRange), int.MaxValue, DamageType.PHYSICS, Row.Duration);
}

public sealed record Enemy6007Skill2Config(
    float Cooldown,
    int NumberBullet,
    float BonusDamagePercent,
    float DelayNextTime,
    float WarningTime
) : SkillData, IHasCooldown;

/// <summary>Toast falls wherever the leader goes.</summary>
public sealed class Enemy6007Skill2 : ActiveSkill<Enemy6007Skill2Config>
{
    protected override void Strike()
    {
        for (int i = 0; i < Row.NumberBullet; i++)
            After(i * Row.DelayNextTime + 0.01f, Fall, FightLifetime);
    }

    private void Fall()
    {
        if (Team.Leader is { } leader)
            Put(
                new Blast
                {
                    DelayTime = Row.WarningTime,
                    Burst = 1.2f,
                    Falls = "fall-toast",
                },
                leader.PosWorld,
                Row.BonusDamagePercent
            );
    }
}
