using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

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
