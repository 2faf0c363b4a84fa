using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Gavella, Judge of Small Claims: burns, silences, and in the end beats a foe at once.

public sealed record Hero2007Skill1Config(float BonusAttackPercent, float Cooldown = 10, float BurnDuration = 3)
    : SkillData(BonusAttackPercent, BurnDuration),
        IHasCooldown
{
    public override Hero2007Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfResistance((w.Hit(Cooldown) - BurnDuration * Burning) * Few)));
}

/// <summary>Hits and burns the target and its neighbours: her gavel comes down.</summary>
public sealed class Hero2007Skill1 : ActiveSkill<Hero2007Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        StaticObject gavel = new()
        {
            Falls = "fall-gavel",
            Burst = 1.6f,
            OnHit = foe => Apply(new BurnModel(OwnerModel, foe, Row.BurnDuration)),
        };
        Drop(gavel, target, GetDamageInfo(PercentOf(StatType.Resistance, Row.BonusAttackPercent)));
    }
}

public sealed record Hero2007Skill2Config(
    float BonusAttackValue,
    float Cooldown = 15,
    float BonusEnemyResistantPercent = 300,
    float SilentDuration = 1
) : SkillData(BonusAttackValue, BonusEnemyResistantPercent, SilentDuration), IHasCooldown
{
    public override Hero2007Skill2Config At(SkillWorth w) => new(Tidy(w.Flat((w.Hit(Cooldown) - 180) * Many)));
}

/// <summary>Hits and silences foes around her, the harder the more Resistance they have. The more they object, the more it hurts.</summary>
public sealed class Hero2007Skill2 : ActiveSkill<Hero2007Skill2Config>
{
    /// <summary>Of the whole court: whoever she throws at hears her.</summary>
    private const float Radius = 5;

    protected override void Strike()
    {
        PlayVfx("burst-{element}", OwnerModel.PosWorld, Radius);
        foreach (var foe in FoesAt(OwnerModel.PosWorld, Radius))
        {
            float stubbornness = foe.GetTotalStatValue(StatType.Resistance) * Row.BonusEnemyResistantPercent / 100;
            if (Deal(foe, Row.BonusAttackValue + stubbornness))
                Apply(new SilentEffectModel(OwnerModel, foe, Row.SilentDuration));
        }
    }
}

public sealed record Hero2007Skill3Config(
    float BonusAttackOnBoss,
    float TriggerChance = 25,
    int NumberTriggerAntiHeal = 3,
    int NumberTriggerExecute = 6,
    float StackDuration = 10
) : SkillData(TriggerChance, StackDuration, BonusAttackOnBoss)
{
    public override Hero2007Skill3Config At(SkillWorth w) => new(Tidy(2400 * w.Share));
}

/// <summary>Marks foes now and then. Some marks stop their healing, more beat them at once. First warning, second warning, case closed.</summary>
public sealed class Hero2007Skill3 : PassiveSkill<Hero2007Skill3Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (!blow.Source.IsAttack() || !Luck(Row.TriggerChance))
                return;
            if (Mark(blow.Target, MarkType.Mark2007, Row.StackDuration) is { } warnings)
                Judge(blow.Target, warnings);
        };

    private void Judge(CharacterModel target, MarkEffect warnings)
    {
        if (warnings.NumberStack == Row.NumberTriggerAntiHeal)
            Apply(new BlockHealEffectModel(OwnerModel, target, Row.StackDuration));
        else if (warnings.NumberStack == Row.NumberTriggerExecute)
        {
            // A boss appeals, and is warned again.
            warnings.NumberStack = 0;
            if (target.IsBoss)
                Hit(target, Row.BonusAttackOnBoss);
            else
                KnockOut(target, DamageType.KO);
        }
    }
}
