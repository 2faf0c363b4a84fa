using Emberhold.Config.Skills;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

/// <summary>Ties up the nearest foes with her yarn.</summary>
public sealed class Hero3Skill1 : ActiveSkill<Hero3Skill1Config>
{
    private RangeUnit range = null!;

    protected override void Begin() => range = FoesIn(Row.SkillDetectRange);

    public override bool CheckCondition() => base.CheckCondition() && !range.IsEmpty;

    protected override void Strike()
    {
        foreach (var target in range.GetListClosestTarget(OwnerModel.PosWorld, (int)MathF.Ceiling(Row.NumberTarget)))
            Shoot(new TetherProjectile(), target, Row.BonusAttackPercent);
    }
}
