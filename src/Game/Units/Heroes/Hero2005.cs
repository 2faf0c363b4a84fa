/*
 * Shoots fans of arrows, swaps a ranged attack for a shot that gains by the target's Armour, and
 * raises her Damage after kills. The swap has the longest path: OnDealDamage feeds Hear, which
 * counts blows on one target and sets isTuned; Replaces reads that flag to claim a ranged attack,
 * and Strike spends it through Forget. The kill bonus needs no Strike, since its handler is set up
 * once in Begin.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;
using Emberhold.Units.States;

namespace Emberhold.Units.Heroes;

// Arpell, Harp Archer: fans of arrows, and one against armour.

public sealed record Hero2005Skill1Config(
    float BonusAttackPercent,
    float Cooldown = 10,
    int NumberArrow = 5,
    float SkillAngle = 50,
    float SkillRange = 8
) : SkillData(BonusAttackPercent), IHasCooldown
{
    public override Hero2005Skill1Config At(SkillWorth w) => new(Tidy(w.Hit(Cooldown) * Many));
}

/// <summary>Shoots a fan of arrows: all strings at once.</summary>
public sealed class Hero2005Skill1 : ActiveSkill<Hero2005Skill1Config>
{
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        // The last argument is the angle divided by the number of arrows, 50 / 5 = 10 by default.
        // Each arrow carries the whole percentage, not a fifth of it.
        foreach (var way in Fan(target.PosWorld - OwnerModel.PosWorld, Row.NumberArrow, Row.SkillAngle / Row.NumberArrow))
            Shoot(Arrow(way), GetDamageInfo(PercentOf(StatType.Damage, Row.BonusAttackPercent)));
    }

    private StraightProjectileOver Arrow(Vector2 way) =>
        new()
        {
            Look = "shot-arrow",
            Length = Row.SkillRange,
            StopsAtFirst = true,
            Direction = way,
        };
}

public sealed record Hero2005Skill2Config(float BonusAttackPercent, int NumberAttackTrigger = 4)
    : SkillData(NumberAttackTrigger, BonusAttackPercent)
{
    public override Hero2005Skill2Config At(SkillWorth w) => new(Tidy(w.OfTheirArmor(400 * w.Share)));
}

/// <summary>Every few shots at the same target one turns its Armour against it. She has found the right note.</summary>
public sealed class Hero2005Skill2 : AttackSkill<Hero2005Skill2Config>
{
    /// <summary>
    /// Whoever was hit last; notes counts the blows in a row on that target. The two change
    /// together, and the count is compared with the old listener before the new one is stored.
    /// </summary>
    private CharacterModel? listener;
    private int notes;
    /// <summary>
    /// Once set it stays set, even if she then hits somebody else, until Forget clears it.
    /// </summary>
    private bool isTuned;

    protected override void Begin()
    {
        Forget();
        OwnerModel.OnDealDamage += blow =>
        {
            if (blow.Source.IsAttack())
                Hear(blow.Target);
        };
    }

    /// <summary>For somebody else she begins anew.</summary>
    private void Hear(CharacterModel target)
    {
        (notes, listener) = (
            target.IsDead ? 0
            : target == listener ? notes + 1
            : 1,
            target
        );
        // One less than the trigger, because the replaced attack is itself the last of the row:
        // with 4, three hits tune her and the fourth is the note. The check for notes above 0
        // matters at a trigger of 1, where a dead target's count of 0 would otherwise be enough.
        isTuned |= notes >= Row.NumberAttackTrigger - 1 && notes > 0 && target == OwnerModel.CurrentTargetedTarget;
    }

    private void Forget() => (listener, notes, isTuned) = (null, 0, false);

    protected override bool Replaces(AttackType type) => type == AttackType.AttackRange && isTuned;

    protected override void Strike()
    {
        // Cleared before the target is checked, so the count is spent even when there is nobody
        // left to shoot at.
        Forget();
        if (LiveTarget is not { } target)
            return;
        // A full attack plus a share of the target's Armour: 100 Damage against 50 Armour at 200
        // percent makes 100 + 100 = 200.
        float damage =
            OwnerModel.GetTotalStatValue(StatType.Damage)
            + target.GetTotalStatValue(StatType.Armor) * Row.BonusAttackPercent / 100;
        Shoot(
            new CurveProjectile { Look = "shot-note", Impact = "crit" },
            GetDamageInfo(damage, target, type: DamageType.PHYSICS)
        );
    }
}

public sealed record Hero2005Skill3Config(float BonusAttackPercent, int StackLimit = 4, float Duration = 6)
    : SkillData(BonusAttackPercent, Duration, StackLimit, Duration)
{
    public override Hero2005Skill3Config At(SkillWorth w) => new(Tidy(25 * w.Share));
}

/// <summary>Hits harder for a while after each foe she beats, one laurel for each.</summary>
public sealed class Hero2005Skill3 : PassiveSkill<Hero2005Skill3Config>
{
    protected override void Begin()
    {
        // Builds one effect for the whole count instead of one for each laurel. The percentage
        // becomes a fraction here: 3 laurels at 10 percent give 0.3.
        StackedBuff laurels = new(this, Row.StackLimit, count =>
            [
                new StatBuffEffectModel(
                    OwnerModel,
                    OwnerModel,
                    count * Row.BonusAttackPercent / 100,
                    StatType.Damage,
                    Row.Duration,
                    StatModifyType.BaseMultiply
                ),
            ]
        );
        OwnerModel.OnKillTarget += _ => laurels.Add();
    }
}
