using Emberhold.Config;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Stave, Cooper's Daughter: a tank who shuts herself in.

public sealed record Hero7Skill1Config(float ReducePercent, float Cooldown = 12, float Duration = 6)
    : SkillData(ReducePercent, Duration),
        IHasCooldown
{
    public override Hero7Skill1Config At(SkillWorth w) => new(40 + 8 * w.Level);
}

/// <summary>Takes less harm from blows for a while: pulls her head in and shuts the lid.</summary>
public sealed class Hero7Skill1 : ActiveSkill<Hero7Skill1Config>
{
    protected override void Strike()
    {
        StopKept();
        ApplyAndKeep(TakesLess(OwnerModel, Row.ReducePercent, Row.Duration, DamageType.PHYSICS, "shield"));
    }
}
