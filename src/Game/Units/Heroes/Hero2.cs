using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Dobb, Kitchen Guard: stuns one foe at a time.

public sealed record Hero2Skill1Config(float BonusAttackPercent, float Cooldown = 10, float StunDuration = 1.5f)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown
{
    public override Hero2Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) - StunDuration * Stunning));
}

/// <summary>Hits the target and stuns it: a mallet leaves them dizzy.</summary>
public sealed class Hero2Skill1 : ActiveSkill<Hero2Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is { } target && Hit(target, Row.BonusAttackPercent))
            Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
    }
}
