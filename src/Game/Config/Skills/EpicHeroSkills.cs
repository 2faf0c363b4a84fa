/*
 * Defines the skill numbers of ten heroes and picks, for each record, which values the SkillData
 * base gets and in what order. Target counts are never among them and have to be read from the
 * record. One constructor computes: Hero1005Skill1Config sums its array, so 0.5, 0.5 and 1 reach
 * the base as a single 2, an empty array gives 0 and a null one throws. The sum is taken once, at
 * construction, so later changes to the array do not reach it.
 */
namespace Emberhold.Config.Skills;

// The rows of Epic heroes, two skills each.

// Mizzle, Owner of One Cloud
public sealed record Hero1001Skill1Config(float Cooldown, float BonusAttackPercent, float Interval, float Duration)
    : SkillData(Duration, BonusAttackPercent),
        IHasCooldown;

/// <summary>
/// The base order is the reverse of the parameters: a row of 0.8 and 4 hands over 4, then 0.8.
/// </summary>
public sealed record Hero1001Skill2Config(float BonusAttackPercent, int NumberAttackTrigger)
    : SkillData(NumberAttackTrigger, BonusAttackPercent);

// Urchin, Hedgehog Hussar
public sealed record Hero1002Skill1Config(float Cooldown, float Duration, float CounterDamagePercent)
    : SkillData(Duration, CounterDamagePercent),
        IHasCooldown;

public sealed record Hero1002Skill2Config(float Cooldown, float StunDuration, float BonusAttackPercent)
    : SkillData(StunDuration, BonusAttackPercent),
        IHasCooldown;

// Brine, Otter Buccaneer
public sealed record Hero1003Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;

public sealed record Hero1003Skill2Config(float Cooldown, float BonusAttackPercent, int SkillAngle, int NumberBullet)
    : SkillData(BonusAttackPercent),
        IHasCooldown;

// Oolan, Tea Monk
public sealed record Hero1004Skill1Config(float Cooldown, float BonusMagicResistant, int NumberTarget, float Duration)
    : SkillData(BonusMagicResistant, Duration),
        IHasCooldown;

public sealed record Hero1004Skill2Config(float BonusHealPercent, int NumberTarget) : SkillData(BonusHealPercent);

// Zaffi, Sabre Dancer
public sealed record Hero1005Skill1Config(float Cooldown, float[] BonusAttackPercent)
    : SkillData(BonusAttackPercent.Sum()),
        IHasCooldown;

/// <summary>
/// NumberAttackTrigger moves ahead of BonusAttackPercent in the base call, as in
/// Hero1001Skill2Config; the two bleed values keep their places.
/// </summary>
public sealed record Hero1005Skill2Config(
    float BonusAttackPercent,
    int NumberAttackTrigger,
    float BleedChance,
    float BleedDuration
) : SkillData(NumberAttackTrigger, BonusAttackPercent, BleedChance, BleedDuration);

// Brunna, Everybody's Aunt
public sealed record Hero1006Skill1Config(float Cooldown, float BonusAttackPercent, float StunDuration)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown;

public sealed record Hero1006Skill2Config(float Cooldown, float ShieldValuePercent, float ShieldDuration, int NumberTarget)
    : SkillData(ShieldValuePercent, ShieldDuration),
        IHasCooldown;

// Petunio, Balcony Wizard
public sealed record Hero1007Skill1Config(float Cooldown, float BonusAttackPercent, float StunDuration)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown;

/// <summary>
/// Just TakenDamageModified reaches the base, so RootChance and Duration must be read by name.
/// </summary>
public sealed record Hero1007Skill2Config(float RootChance, float TakenDamageModified, float Duration)
    : SkillData(TakenDamageModified);

// Savonna, Bathhouse Keeper
public sealed record Hero1008Skill1Config(float Cooldown, float HealValue, int NumberTarget) : SkillData(HealValue), IHasCooldown;

/// <summary>
/// Duration goes from last parameter to base position 0 and DamageInterval is left out. A
/// per-second value of 40, a slow of 0.3 and a duration of 5 arrive as 5, 40, 0.3.
/// </summary>
public sealed record Hero1008Skill2Config(
    float Cooldown,
    float DamageValuePerSecond,
    float DamageInterval,
    float SlowValue,
    float Duration
) : SkillData(Duration, DamageValuePerSecond, SlowValue), IHasCooldown;

// Joss, Knight of the Tablecloth
public sealed record Hero1009Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;

public sealed record Hero1009Skill2Config(float Cooldown, float BonusAttackPercent, float BleedDuration)
    : SkillData(BonusAttackPercent, BleedDuration),
        IHasCooldown;

// Linnet, Bard of Small Victories
public sealed record Hero1010Skill1Config(float Cooldown, float BonusAttackBuffPercent, int NumberTarget)
    : SkillData(BonusAttackBuffPercent),
        IHasCooldown;

public sealed record Hero1010Skill2Config(float Cooldown, float BonusAttackBuffPercent, float Duration, int NumberTarget)
    : SkillData(BonusAttackBuffPercent, Duration),
        IHasCooldown;
