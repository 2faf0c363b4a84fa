using Emberhold.Config;

namespace Emberhold.Units.Enemies;

// Huffkin, Court Bellows: blows hot air before itself.

public sealed record Enemy6002Skill1Config(
    float Cooldown = 10,
    float BonusAttackPercent = 25,
    float Interval = 0.5f,
    float Duration = 2
) : SkillData, IHasCooldown;

/// <summary>Blows hot air at whoever is right before it.</summary>
public sealed class Enemy6002Skill1 : BreathSkill<Enemy6002Skill1Config>
{
    protected override float Reach => 2.7f;
    protected override float Nearness => 2;
    protected override float Percent => Row.BonusAttackPercent;
    protected override float Duration => Row.Duration;
    protected override float Interval => Row.Interval;
}
