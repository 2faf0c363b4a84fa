using Emberhold.Config.Skills;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>A wet mop, with all its weight.</summary>
public sealed class Enemy10016Skill1 : ActiveSkill<Enemy10016Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        // The mop is wet, not sharp.
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent / 2);
    }
}
