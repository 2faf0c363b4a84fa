using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Scrumper, Apple Thief: steals apples, and hits with the picker.

public sealed record Enemy4002Skill1Config(float Cooldown = 10, float BonusAttackPercent = 150) : SkillData, IHasCooldown;

/// <summary>Hits hard with the apple picker.</summary>
public sealed class Enemy4002Skill1 : ActiveSkill<Enemy4002Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}
