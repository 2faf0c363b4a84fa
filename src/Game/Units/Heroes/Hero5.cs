using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Nettle, Hedge Trimmer: one foe bleeds at a time.

public sealed record Hero5Skill1Config(float BonusAttackPercent, float Cooldown = 8, float BleedDuration = 5)
    : SkillData(BonusAttackPercent, BleedDuration),
        IHasCooldown
{
    public override Hero5Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) - BleedDuration * Bleeding));
}

/// <summary>Hits the target and makes it bleed. She only minds one hedge at a time.</summary>
public sealed class Hero5Skill1 : ActiveSkill<Hero5Skill1Config>
{
    public override bool MoveToUse => true;

    protected override void Strike()
    {
        if (LiveTarget is not { } target || !Hit(target, Row.BonusAttackPercent))
            return;
        StopKept();
        ApplyAndKeep(new BleedEffectModel(OwnerModel, target, Row.BleedDuration));
    }
}
