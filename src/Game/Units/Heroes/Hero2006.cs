using Emberhold.Config;
using Emberhold.Units.Effects;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;

namespace Emberhold.Units.Heroes;

// Castella, The Walking Keep: hits with her Armour, and lends it to the team.

public sealed record Hero2006Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float BonusArmorValue,
    float BonusResistantValue,
    float Duration
) : SkillData(BonusAttackPercent, BonusArmorValue, Duration), IHasCooldown;

/// <summary>Hits everybody around her, and gives the heroes Armour and Resistance. Her wall comes down there and stands up here.</summary>
public sealed class Hero2006Skill1 : ActiveSkill<Hero2006Skill1Config>
{
    private RangeUnit range = null!;

    public override bool MoveToUse => true;

    protected override void Begin() => range = FoesIn(2);

    protected override void Strike()
    {
        PlayVfx("smash", OwnerModel.PosWorld, range.Radius);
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

public sealed record Hero2006Skill2Config(int NumberStackTrigger, int StackDuration, float BonusAttackPercent)
    : SkillData(StackDuration, NumberStackTrigger, BonusAttackPercent);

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

public sealed record Hero2006Skill3Config(float HpPercentTrigger, float BonusAttackSpeedPercent, float BonusLifeStealPercent)
    : SkillData(HpPercentTrigger, BonusAttackSpeedPercent, BonusLifeStealPercent);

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
