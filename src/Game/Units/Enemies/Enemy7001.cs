/*
 * Strikes the current target once at 100 percent and silences it for Duration.
 */
using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Enemies;

// Shushet, Snow Librarian: silences.

public sealed record Enemy7001Skill1Config(float Cooldown = 12, float Duration = 1) : SkillData, IHasCooldown;

/// <summary>Hits the target and silences it. Hush.</summary>
public sealed class Enemy7001Skill1 : ActiveSkill<Enemy7001Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        // Hit runs first and its result decides: without a target, or when it returns false, no
        // silence is applied.
        if (LiveTarget is { } target && Hit(target, 100))
            Apply(new SilentEffectModel(OwnerModel, target, Row.Duration));
    }
}
