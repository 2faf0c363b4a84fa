using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

// Chimelet, Quarter-Hour Bell: hurts all who stand near.

public sealed record Enemy10020Skill1Config(float Cooldown = 10, int BonusAttackPercent = 80) : SkillData, IHasCooldown;

/// <summary>Hits everybody around. It rings in their ears.</summary>
public sealed class Enemy10020Skill1 : ActiveSkill<Enemy10020Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike() => HitAll(FoesIn(2), Row.BonusAttackPercent);
}
