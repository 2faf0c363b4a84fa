/*
 * Runs the four skills of a hero: a falling area hit, a chance to turn an attack into an area hit,
 * a pair of buffs that swap with her health, and a Damage buff for all heroes. Each config record
 * builds its numbers from a SkillWorth in At, and the skill beside it reads them through Row. The
 * first two act in Strike when they are used; the last two set up their buffs once in Begin. The
 * skills keep no state in common, and health is compared as a fraction, so percentages from a row
 * are divided by 100 first.
 */
using Emberhold.Config;
using Emberhold.Units.Bullets;
using Emberhold.Units.Skills;

namespace Emberhold.Units.Heroes;

// Imara, Lioness of Noon: sunlight on crowds; she is faster while well, and heals by her blows when hurt.

public sealed record Hero3001Skill1Config(
    float BonusAttackPercent,
    float Cooldown = 10,
    float AttackDamage = 0,
    float SlowPercent = 20,
    float SlowTime = 3,
    float HpDoubleDamagePercent = 30,
    float Region = 2.5f
) : SkillData(BonusAttackPercent, SlowPercent), IHasCooldown
{
    public override Hero3001Skill1Config At(SkillWorth w) => new(Tidy((w.Hit(Cooldown) - 60) * Few * 0.8f));
}

/// <summary>Hits and slows foes around the target, and badly hurt ones twice as much: the sun comes down on them.</summary>
public sealed class Hero3001Skill1 : ActiveSkill<Hero3001Skill1Config>
{
    /// <summary>
    /// The base damage is settled before the spear falls, but Heat is asked inside the two
    /// callbacks, for each foe and at the moment each callback runs. A foe whose health changes in
    /// between can so get a different factor for the slow than for the damage.
    /// </summary>
    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.AttackDamage + PercentOf(StatType.Damage, Row.BonusAttackPercent);
        // Without the soulbound's data the right side is null, and a comparison with null is
        // false, so the critical chance passed on is then 0 and not 1.
        bool isCertain = OwnerModel.HpPercent >= SpecialSoulbound<Soulbound600500DataItem>()?.HpTriggerPercent / 100;
        new StaticObject
        {
            Falls = "fall-sun-spear",
            Burst = Row.Region,
            DamageOf = foe => damage * Heat(foe),
            OnHit = foe => Slow(foe, Row.SlowPercent * Heat(foe), Row.SlowTime),
        }.Launch(target.PosWorld, GetDamageInfo(damage, target, type: DamageType.PHYSICS, critChance: isCertain ? 1 : 0));
    }

    /// <summary>
    /// The limit itself counts as badly hurt: with 30 in the row, a foe at exactly 0.3 gets 2,
    /// which also turns a slow of 20 percent into 40.
    /// </summary>
    private float Heat(CharacterModel foe) => foe.HpPercent <= Row.HpDoubleDamagePercent / 100 ? 2 : 1;
}

public sealed record Hero3001Skill2Config(float BonusAttackPercent, float Ratio = 25, float Damage = 0, float Region = 2.5f)
    : SkillData(Ratio, BonusAttackPercent)
{
    public override Hero3001Skill2Config At(SkillWorth w) => new(Tidy(w.Hit(4) * Few));
}

/// <summary>Now and then an attack hits all around the target. Some of her blows are too bright for one alone.</summary>
public sealed class Hero3001Skill2 : AttackSkill<Hero3001Skill2Config>
{
    /// <summary>
    /// Carries the kind of attack from Replaces to Strike, which isn't told it.
    /// </summary>
    private bool isThrown;

    /// <summary>
    /// Goes by its own argument and not by isThrown, so it doesn't matter whether Replaces has run
    /// before.
    /// </summary>
    protected override string ClipOf(AttackType type) => type == AttackType.AttackRange ? "skill_2_1" : AnimName;

    /// <summary>
    /// Both kinds of attack can be replaced. The kind is noted even when luck fails, which does no
    /// harm, as the next call writes it anew.
    /// </summary>
    protected override bool Replaces(AttackType type)
    {
        isThrown = type == AttackType.AttackRange;
        return Luck(Row.Ratio);
    }

    protected override void Strike()
    {
        if (LiveTarget is not { } target)
            return;
        float damage = Row.Damage + PercentOf(StatType.Damage, Row.BonusAttackPercent);
        // A thrown spear carries its area in Burst and needs only one Shoot. A melee blow has no
        // projectile, so the foes around the target are looked up and hit one by one, each with
        // damage info made for that foe.
        if (isThrown)
        {
            Shoot(Spear(), GetDamageInfo(damage, target, DamageSource.FromRangeAttack, DamageType.DIRECT));
            return;
        }
        PlayVfx("burst-{element}", target.PosWorld, Row.Region);
        foreach (var foe in FoesAt(target.PosWorld, Row.Region))
            foe.Interactable?.GetHit(GetDamageInfo(damage, foe, DamageSource.FromMeleeAttack, DamageType.DIRECT));
    }

    private CurveProjectile Spear() =>
        new()
        {
            Look = "shot-spear",
            Impact = "burst-{element}",
            Burst = Row.Region,
        };
}

/// <summary>
/// The two Per values are divisors: how much Damage or maximum health buys one more percent, so a
/// smaller one makes the buff stronger. The limits are multiplied by 100 wherever they meet the
/// other percentages.
/// </summary>
public sealed record Hero3001Skill3Config(
    float AttackSpeedPercent,
    float AttackPerAttackPercent,
    float LimitAspBuff,
    float LifestealPercent,
    float HpPerLifesteal,
    float LimitLifeStealBuff,
    float HpPercent = 50
)
    : SkillData(
        AttackSpeedPercent,
        AttackPerAttackPercent,
        LifestealPercent,
        HpPerLifesteal,
        100 * LimitAspBuff,
        100 * LimitLifeStealBuff
    )
{
    // The limits are fractions.
    public override Hero3001Skill3Config At(SkillWorth w) =>
        new(
            AttackSpeedPercent: Tidy(w.Always),
            AttackPerAttackPercent: Tidy(w.EachDamage(15)),
            LimitAspBuff: MathF.Round(0.75f * w.Share, 2),
            LifestealPercent: Tidy(w.Always / 2),
            HpPerLifesteal: Tidy(w.EachHealth(15)),
            LimitLifeStealBuff: MathF.Round(0.45f * w.Share, 2)
        );
}

/// <summary>Strikes faster while she is well, and heals by her blows when she isn't.</summary>
public sealed class Hero3001Skill3 : PassiveSkill<Hero3001Skill3Config>
{
    /// <summary>
    /// Both strengths are worked out once, here. Damage or health gained later doesn't change them;
    /// only the choice between the two buffs follows her health.
    /// </summary>
    protected override void Begin()
    {
        // Only whole steps count. With 10 percent to begin with, 250 Damage and 15 Damage for a
        // percent, 16.67 is cut to 16 and the result is 26, well under a limit of 0.75, which
        // means 75.
        float speed = Math.Min(
            Row.AttackSpeedPercent + MathF.Truncate(OwnerModel.GetTotalStatValue(StatType.Damage) / Row.AttackPerAttackPercent),
            100 * Row.LimitAspBuff
        );
        float thirst = Math.Min(
            Row.LifestealPercent + MathF.Truncate(OwnerModel.MaxHp / Row.HpPerLifesteal),
            100 * Row.LimitLifeStealBuff
        );
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent > Row.HpPercent / 100,
            () => [Raise(OwnerModel, StatType.AttackSpeed, speed, -1)]
        );
        // This condition is the exact opposite of the one above, so the two never hold together.
        // At exactly half health, with 50 in the row, it is the life steal that counts.
        _ = new WhileBuff(
            this,
            () => OwnerModel.HpPercent <= Row.HpPercent / 100,
            () => [Raise(OwnerModel, StatType.LifeSteal, thirst, -1)]
        );
    }
}

public sealed record Hero3001Skill4Config(float AttackIncreasePercent) : SkillData(AttackIncreasePercent)
{
    public override Hero3001Skill4Config At(SkillWorth w) => new(Tidy(30 * w.Share));
}

/// <summary>Raises the Damage of all heroes for the whole battle. She roars once, and it echoes.</summary>
public sealed class Hero3001Skill4 : PassiveSkill<Hero3001Skill4Config>
{
    /// <summary>
    /// The three properties are set after the constructor of SideBuff has returned, so it can't act
    /// on them while it is being built.
    /// </summary>
    protected override void Begin() =>
        _ = new SideBuff(this, hero => [Raise(hero, StatType.Damage, Row.AttackIncreasePercent, -1)])
        {
            WaitSeconds = 2,
            IsInnate = true,
            Outlive = true,
        };
}
