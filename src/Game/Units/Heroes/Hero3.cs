using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Purl, Village Knitter: strikes several of the nearest foes at once.

public sealed record Hero3Skill1Config(
    float BonusAttackPercent,
    float Cooldown = 10,
    float SkillDetectRange = 5,
    float NumberTarget = 3
) : SkillData(BonusAttackPercent, NumberTarget), IHasCooldown
{
    public override Hero3Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits the nearest foes, tied up with her yarn.</summary>
public sealed class Hero3Skill1 : NearSkill<Hero3Skill1Config>
{
    protected override float Reach => Row.SkillDetectRange;

    protected override void Strike()
    {
        foreach (var target in Near.GetListClosestTarget(OwnerModel.PosWorld, (int)MathF.Ceiling(Row.NumberTarget)))
            Shoot(new TetherProjectile(), target, Row.BonusAttackPercent);
    }
}
