using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

public sealed record Hero3Skill1Config(float Cooldown, float BonusAttackPercent, float SkillDetectRange, float NumberTarget)
    : SkillData(BonusAttackPercent),
        IHasCooldown;

/// <summary>Ties up the nearest foes with her yarn.</summary>
public sealed class Hero3Skill1 : NearSkill<Hero3Skill1Config>
{
    protected override float Reach => Row.SkillDetectRange;

    protected override void Strike()
    {
        foreach (var target in Near.GetListClosestTarget(OwnerModel.PosWorld, (int)MathF.Ceiling(Row.NumberTarget)))
            Shoot(new TetherProjectile(), target, Row.BonusAttackPercent);
    }
}
