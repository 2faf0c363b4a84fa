using Emberhold.Config.Skills;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Enemies;

/// <summary>Behind his door little gets through, and some of it comes back.</summary>
public sealed class Enemy10017Skill1 : ActiveSkill<Enemy10017Skill1Config>
{
    protected override float GetDurationSkill() => base.GetDurationSkill() + Row.Duration;

    protected override void Strike()
    {
        Apply(new DmgTakenSubEffectModel(OwnerModel, OwnerModel, DamageType.ANY, Row.ReducePercent / 100, Row.Duration, vfx: "shield"));
        Apply(new DmgReflectEffectModel(OwnerModel, OwnerModel, Row.ReducePercent / 100, Row.Duration));
    }
}
