using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Mopstone, Gargoyle Cleaner: hits with a mop.

public sealed record Enemy10016Skill1Config(float Cooldown = 10, float BonusAttackPercent = 80) : SkillData, IHasCooldown;

/// <summary>Hits with a wet mop and all its weight.</summary>
public sealed class Enemy10016Skill1 : ActiveSkill<Enemy10016Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}
