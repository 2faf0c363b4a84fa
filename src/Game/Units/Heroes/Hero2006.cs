using Emberhold.Config;
using Emberhold.Units.Skills;
using Emberhold.Units.States;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

// Castella, The Walking Keep: hits with her Armour, and lends it to the team.

public sealed record Hero2006Skill1Config(
    float BonusAttackPercent,
    float BonusArmorValue,
    float BonusResistantValue,
    float Cooldown = 12,
    float Duration = 6
) : SkillData(BonusAttackPercent, BonusArmorValue, Duration), IHasCooldown
{
    public override Hero2006Skill1Config At(SkillWorth w) =>
        new(Tidy(w.OfArmor(w.Hit(Cooldown) * 0.2f)), Tidy(w.FlatArmor(100 * w.Share)), Tidy(w.FlatArmor(100 * w.Share)));
}

/// <summary>Hits everybody around her, and gives the heroes Armour and Resistance. Her wall comes down there and stands up here.</summary>
public sealed class Hero2006Skill1 : ActiveSkill<Hero2006Skill1Config>
{
    private RangeUnit range = null!;

    public override bool MoveToUse => true;

    protected override void Begin() => range = FoesIn(2);

    protected override void Strike()
    {
        PlayVfx("wall-rises", OwnerModel.PosWorld, range.Radius);
        float damage = PercentOf(StatType.Armor, Row.BonusAttackPercent);
        foreach (var target in range.Targets.ToArray())
            Deal(target, damage);
        foreach (var hero in Heroes)
        {
            Apply(RaiseBy(hero, StatType.Armor, Row.BonusArmorValue, Row.Duration));
            Apply(RaiseBy(hero, StatType.Resistance, Row.BonusResistantValue, Row.Duration));
        }
    }
}

public sealed record Hero2006Skill2Config(float BonusAttackPercent, int NumberStackTrigger = 4, int StackDuration = 5)
    : SkillData(StackDuration, NumberStackTrigger, BonusAttackPercent)
{
    public override Hero2006Skill2Config At(SkillWorth w) => new(Tidy(w.OfTheirResistance(400 * w.Share)));
}

/// <summary>Each melee blow leaves a crack; enough of them, and the target's own Resistance breaks over it.</summary>
public sealed class Hero2006Skill2 : PassiveSkill<Hero2006Skill2Config>
{
    protected override void Begin() =>
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source != DamageSource.FromMeleeAttack)
                return;
            var cracks = Mark(blow.Target, MarkType.Mark2006, Row.StackDuration);
            if (cracks?.NumberStack >= Row.NumberStackTrigger)
                Break(blow.Target, cracks);
        };

    private void Break(CharacterModel target, MarkEffect cracks)
    {
        Deal(target, target.GetBaseStatValue(StatType.Resistance) * Row.BonusAttackPercent / 100, DamageType.PHYSICS);
        // The last crack is seen for a moment, and whoever hits it then breaks it once more.
        After(0.5f, cracks.Stop, BuildLifetime);
    }
}

public sealed record Hero2006Skill3Config(float BonusAttackSpeedPercent, float BonusLifeStealPercent, float HpPercentTrigger = 50)
    : SkillData(HpPercentTrigger, BonusAttackSpeedPercent, BonusLifeStealPercent)
{
    public override Hero2006Skill3Config At(SkillWorth w) => new(Tidy(100 * w.Share), Tidy(50 * w.Share));
}

/// <summary>Strikes faster and heals by it while she has little health.</summary>
public sealed class Hero2006Skill3 : PassiveSkill<Hero2006Skill3Config>
{
    protected override void Begin() =>
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent <= Row.HpPercentTrigger / 100,
            () =>
                [
                    Raise(OwnerModel, StatType.AttackSpeed, Row.BonusAttackSpeedPercent, -1),
                    Raise(OwnerModel, StatType.LifeSteal, Row.BonusLifeStealPercent, -1),
                ]
        );
}
