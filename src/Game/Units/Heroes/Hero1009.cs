using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

// Joss, Knight of the Tablecloth: whirls among the foes around him.

public sealed record Hero1009Skill1Config(float BonusAttackPercent, float Cooldown = 8)
    : SkillData(BonusAttackPercent),
        IHasCooldown
{
    public override Hero1009Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Few));
}

/// <summary>Hits all foes around him with a whirl.</summary>
public sealed class Hero1009Skill1 : ActiveSkill<Hero1009Skill1Config>
{
    public override bool MoveToUse => true;

    private RangeUnit range = null!;

    protected override void Begin() => range = FoesIn(1.6f);

    protected override void Strike()
    {
        PlayVfx("slash-{element}", OwnerModel);
        HitAll(range, Row.BonusAttackPercent);
    }
}

public sealed record Hero1009Skill2Config(float BonusAttackPercent, float Cooldown = 12, float BleedDuration = 3)
    : SkillData(BonusAttackPercent, BleedDuration),
        IHasCooldown
{
    public override Hero1009Skill2Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - BleedDuration * Bleeding) * Few));
}

/// <summary>Hits all foes around him with a bigger whirl, and makes them bleed.</summary>
public sealed class Hero1009Skill2 : ActiveSkill<Hero1009Skill2Config>
{
    public override bool MoveToUse => true;

    private RangeUnit range = null!;

    protected override void Begin() => range = FoesIn(2);

    protected override void Strike()
    {
        PlayVfx("slash-{element}", OwnerModel);
        HitAll(range, Row.BonusAttackPercent, target => Apply(new BleedEffectModel(OwnerModel, target, Row.BleedDuration)));
    }
}
