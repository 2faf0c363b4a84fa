using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Brunna, Everybody's Aunt: stuns the foes around her and shields the strongest.

public sealed record Hero1006Skill1Config(float BonusAttackPercent, float Cooldown = 15, float StunDuration = 1)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown
{
    public override Hero1006Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - StunningAll) * Many));
}

/// <summary>Hits and stuns everybody around: her log comes down, and they sit down with it.</summary>
public sealed class Hero1006Skill1 : NearSkill<Hero1006Skill1Config>
{
    public override bool MoveToUse => true;

    protected override float Reach => 1.8f;

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, Near.Radius);
        foreach (var target in Near.Targets.ToArray())
        {
            Apply(new StunEffectModel(OwnerModel, target, Row.StunDuration));
            Hit(target, Row.BonusAttackPercent);
        }
    }
}

public sealed record Hero1006Skill2Config(float ShieldValuePercent, float Cooldown = 12, float ShieldDuration = 6)
    : SkillData(ShieldValuePercent, ShieldDuration),
        IHasCooldown
{
    public override Hero1006Skill2Config At(SkillWorth w) => new(Tidy(w.OfHealth(w.Hit(Cooldown) * 0.8f)));
}

/// <summary>Shields herself and the strongest other hero. It is a warm coat.</summary>
public sealed class Hero1006Skill2 : ActiveSkill<Hero1006Skill2Config>
{
    protected override void Strike()
    {
        float shield = OwnerModel.MaxHp * Row.ShieldValuePercent / 100;
        var strongest = Strongest(Heroes).FirstOrDefault(hero => hero != OwnerModel);
        ApplyAndKeep(new ShieldEffectModel(OwnerModel, OwnerModel, shield, Row.ShieldDuration));
        if (strongest != null)
            ApplyAndKeep(new ShieldEffectModel(OwnerModel, strongest, shield, Row.ShieldDuration));
    }
}
