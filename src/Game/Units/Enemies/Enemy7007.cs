using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Codger, Walrus Fishmonger: sometimes a harder blow.

public sealed record Enemy7007Skill1Config(float Cooldown = 10, float Rate = 30, float BonusAttackPercent = 150)
    : SkillData,
        IHasCooldown;

/// <summary>Now and then strikes harder, with the cod in both hands.</summary>
public sealed class Enemy7007Skill1 : AttackSkill<Enemy7007Skill1Config>
{
    protected override bool Replaces(AttackType type) => type == AttackType.AttackMelee && Luck(Row.Rate);

    protected override void Strike()
    {
        if (LiveTarget is { } target)
            Hit(target, Row.BonusAttackPercent);
    }
}
