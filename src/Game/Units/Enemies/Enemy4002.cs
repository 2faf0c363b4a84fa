using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

public sealed record Enemy4002Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

/// <summary>One hard blow with the apple picker.</summary>
public sealed class Enemy4002Skill1 : ActiveSkill<Enemy4002Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}
