/*
 * Holds the numbers behind the Unique heroes' skills, one record type per hero and skill. Each
 * record keeps its numbers as properties and also passes some or all of them to the SkillData
 * constructor, in an order that often differs from that of its parameters. Those base arguments
 * are worked out once, when the record is built. Rows with a Cooldown carry IHasCooldown, two rows
 * also offer their bonus as a stat buff through IHasInstantBuff, and the summoning skill derives
 * its pet's stats from the hero it is given.
 */
using Emberhold.Units;
using Emberhold.Units.Skills;

namespace Emberhold.Config.Skills;

// The rows of Unique heroes, three skills each.

// Brekka, Dart-Frog Scout
public sealed record Hero2001Skill1Config(
    float Cooldown,
    float BonusAttackSpeedPercent,
    float BonusAttackSpeedDuration,
    float PoisonChance,
    float PoisonDuration
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, PoisonChance, PoisonDuration), IHasCooldown;

/// <summary>
/// The base gets one more than the row's trap limit: TrapNumberLimit 3 is passed as 4, while the
/// property still reads 3. Duration goes first although it is declared fourth, and TimeExpired can
/// be read only as a property.
/// </summary>
public sealed record Hero2001Skill2Config(
    float Cooldown,
    int TrapNumberLimit,
    float AdditionalDamagePercent,
    float Duration,
    float TimeExpired
) : SkillData(Duration, AdditionalDamagePercent, TrapNumberLimit + 1), IHasCooldown;

public sealed record Hero2001Skill3Config(float HpPercentBelow, float BonusAttackValue)
    : SkillData(HpPercentBelow, BonusAttackValue);

// Tumbo, Champion of Tuesdays
public sealed record Hero2002Skill1Config(float SkillActiveRange, float HealValue, float ExtendHealBaseArmor)
    : SkillData(HealValue, ExtendHealBaseArmor);

/// <summary>
/// Cooldown and Duration stay out of the base values, so adding either in front would shift the
/// position of the three that are passed.
/// </summary>
public sealed record Hero2002Skill2Config(
    float Cooldown,
    float ReduceTakenDamageValue,
    float AdditionalDamageValue,
    float AdditionalDamageBaseHp,
    float Duration
) : SkillData(ReduceTakenDamageValue, AdditionalDamageValue, AdditionalDamageBaseHp), IHasCooldown;

/// <summary>
/// The one number serves twice, as the base value and as the amount in GetBuffData, so a change to
/// the row moves both together.
/// </summary>
public sealed record Hero2002Skill3Config(float BonusArmorValue) : SkillData(BonusArmorValue), IHasInstantBuff
{
    /// <summary>
    /// Builds its list from the property on each call. The tuple order is amount, stat, way of
    /// applying it.
    /// </summary>
    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusArmorValue, StatType.Armor, StatModifyType.TotalBonus)];
}

// Zizz, Static Witch
public sealed record Hero2003Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    int BounceLimit,
    float DecreaseAttackPerBounce
) : SkillData(BonusAttackPercent, DecreaseAttackPerBounce, BounceLimit), IHasCooldown;

/// <summary>
/// SkillChance is passed on unscaled, whereas the Hero2010 rows multiply theirs by 100. Check the
/// scale before copying a chance from one to the other.
/// </summary>
public sealed record Hero2003Skill2Config(float SkillChance, float BonusAttackPercent)
    : SkillData(SkillChance, BonusAttackPercent);

/// <summary>
/// Duration fills both the second and the fourth position. With BonusAttackSpeed 5, StackLimit 3
/// and Duration 4 the base receives 5, 4, 3, 4, so dropping the repeat would leave the fourth
/// position without a value.
/// </summary>
public sealed record Hero2003Skill3Config(float BonusAttackSpeed, int StackLimit, float Duration)
    : SkillData(BonusAttackSpeed, Duration, StackLimit, Duration);

// Levra, Moon-Rabbit Priestess
public sealed record Hero2004Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float SlowPercent,
    float SlowDuration,
    float HealValuePerTarget,
    float SkillAllyRadius
) : SkillData(BonusAttackPercent, SlowPercent, SlowDuration, HealValuePerTarget), IHasCooldown;

/// <summary>
/// Just the shield and attack percents reach the base; the target count, radius, duration and
/// cooldown are available as properties alone.
/// </summary>
public sealed record Hero2004Skill2Config(
    float Cooldown,
    int NumberTarget,
    float ShieldPercentMaxHp,
    float BonusAtkPercent,
    float SkillAllyRadius,
    float Duration
) : SkillData(ShieldPercentMaxHp, BonusAtkPercent), IHasCooldown;

/// <summary>
/// NumberTarget is not a base value, so HealBaseValue holds the first position despite being
/// declared second.
/// </summary>
public sealed record Hero2004Skill3Config(int NumberTarget, float HealBaseValue, float HealPercentMagicResistant)
    : SkillData(HealBaseValue, HealPercentMagicResistant);

// Arpell, Harp Archer
public sealed record Hero2005Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    int NumberArrow,
    float SkillAngle,
    float SkillRange
) : SkillData(BonusAttackPercent), IHasCooldown;

public sealed record Hero2005Skill2Config(int NumberAttackTrigger, float BonusAttackPercent)
    : SkillData(NumberAttackTrigger, BonusAttackPercent);

/// <summary>
/// Same layout as Hero2003Skill3Config: bonus, duration, stack limit, then the duration again.
/// </summary>
public sealed record Hero2005Skill3Config(float BonusAttackPercent, int StackLimit, float Duration)
    : SkillData(BonusAttackPercent, Duration, StackLimit, Duration);

// Castella, The Walking Keep
public sealed record Hero2006Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float BonusArmorValue,
    float BonusResistantValue,
    float Duration
) : SkillData(BonusAttackPercent, BonusArmorValue, Duration), IHasCooldown;

/// <summary>
/// The two whole numbers change places on the way to the base: NumberStackTrigger 5 and
/// StackDuration 8 arrive as 8, 5. Both are int, so the compiler would not notice a mix-up.
/// </summary>
public sealed record Hero2006Skill2Config(int NumberStackTrigger, int StackDuration, float BonusAttackPercent)
    : SkillData(StackDuration, NumberStackTrigger, BonusAttackPercent);

public sealed record Hero2006Skill3Config(float HpPercentTrigger, float BonusAttackSpeedPercent, float BonusLifeStealPercent)
    : SkillData(HpPercentTrigger, BonusAttackSpeedPercent, BonusLifeStealPercent);

// Gavella, Judge of Small Claims
public sealed record Hero2007Skill1Config(float Cooldown, float BonusAttackPercent, float BurnDuration)
    : SkillData(BonusAttackPercent, BurnDuration),
        IHasCooldown;

public sealed record Hero2007Skill2Config(
    float Cooldown,
    float BonusAttackValue,
    float BonusEnemyResistantPercent,
    float SilentDuration
) : SkillData(BonusAttackValue, BonusEnemyResistantPercent, SilentDuration), IHasCooldown;

/// <summary>
/// StackDuration moves up from last to second, ahead of BonusAttackOnBoss. The two NumberTrigger
/// counts are not base values and must be read from the properties.
/// </summary>
public sealed record Hero2007Skill3Config(
    float TriggerChance,
    int NumberTriggerAntiHeal,
    int NumberTriggerExecute,
    float BonusAttackOnBoss,
    float StackDuration
) : SkillData(TriggerChance, StackDuration, BonusAttackOnBoss);

// Sorbie, Ice-Cream Alchemist
public sealed record Hero2008Skill1Config(
    float Cooldown,
    int NumberTarget,
    float BonusAttackPercent,
    float HealValue,
    float Duration
) : SkillData(NumberTarget, BonusAttackPercent, HealValue, Duration), IHasCooldown;

public sealed record Hero2008Skill2Config(int NumberAttackTrigger, float BonusAttackPercent, float FreezeDuration)
    : SkillData(NumberAttackTrigger, BonusAttackPercent, FreezeDuration);

/// <summary>
/// The two effects are passed in opposite order: the magic damage pair as duration then percent,
/// the attack speed pair as percent then duration. Positions one and four are therefore the
/// durations.
/// </summary>
public sealed record Hero2008Skill3Config(
    float Cooldown,
    int NumberTarget,
    float ReduceMagicDamagePercent,
    float ReduceMagicDamageDuration,
    float ReduceAttackSpeedPercent,
    float ReduceAttackSpeedDuration
)
    : SkillData(ReduceMagicDamageDuration, ReduceMagicDamagePercent, ReduceAttackSpeedPercent, ReduceAttackSpeedDuration),
        IHasCooldown;

// Maren, Anchor Thrower
public sealed record Hero2009Skill1Config(float Cooldown, float BonusAttackValue, float BonusLosingHpPercent, float Duration)
    : SkillData(BonusAttackValue, BonusLosingHpPercent, Duration),
        IHasCooldown;

/// <summary>
/// Cooldown is itself the first base value here, which the other cooldown rows don't do, so
/// BonusAttackValue comes second instead of first.
/// </summary>
public sealed record Hero2009Skill2Config(
    float Cooldown,
    float BonusAttackValue,
    float BonusTargetAttackPercent,
    float BleedDuration
) : SkillData(Cooldown, BonusAttackValue, BonusTargetAttackPercent, BleedDuration), IHasCooldown;

/// <summary>
/// BonusCritChance is used both as the base value and as the buff amount, with no scaling in
/// between.
/// </summary>
public sealed record Hero2009Skill3Config(float BonusCritChance) : SkillData(BonusCritChance), IHasInstantBuff
{
    /// <summary>
    /// One entry, in the same amount, stat, modifier order as the armor buff of
    /// Hero2002Skill3Config.
    /// </summary>
    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusCritChance, StatType.CritChance, StatModifyType.TotalBonus)];
}

// Postilla, Express Courier
public sealed record Hero2010Skill1Config(float Cooldown, float BonusAttackValue, float BonusAttackPercent, float SkillRange)
    : SkillData(BonusAttackValue, BonusAttackPercent),
        IHasCooldown;

/// <summary>
/// The base gets the chance times 100, so a SkillChance of 0.25 is passed as 25. The property keeps
/// 0.25, and code that reads it must not expect the scaled number.
/// </summary>
public sealed record Hero2010Skill2Config(float SkillChance, float BonusAttackValue, float BonusAttackPercent)
    : SkillData(100 * SkillChance, BonusAttackValue, BonusAttackPercent);

/// <summary>
/// Scales the chance as Hero2010Skill2Config does; keep the two alike so that their rows can be
/// written on one scale.
/// </summary>
public sealed record Hero2010Skill3Config(float SkillChance, float BonusAttackValue, float BonusAttackPercent)
    : SkillData(100 * SkillChance, BonusAttackValue, BonusAttackPercent);

// Origo, Paper Folder
public sealed record Hero2011Skill1Config(
    float Cooldown,
    float StatPercent,
    int Limit,
    float AttackMeleeRange,
    float AttackRange,
    float Accuracy,
    float CritChance,
    float CritDamage,
    float LifeSteal,
    float DamageType,
    float AttackSpeed,
    float MoveSpeed,
    float HpRegen,
    float TimeRespawn
) : SkillData(StatPercent, Limit), IHasCooldown
{
    /// <summary>What the summoned folding is like: a share of the hero's own strength, the rest as the row says.</summary>
    public HeroBaseStats GetPetStatInfo(CharacterModel hero) =>
        Summons.ShareOf(hero, StatPercent) with
        {
            DamageType = Units.DamageType.PHYSICS,
            AttackSpeed = AttackSpeed,
            CritChance = CritChance,
            CritDamage = CritDamage,
            MoveSpeed = MoveSpeed,
            LifeSteal = LifeSteal,
            AttackMeleeRange = AttackMeleeRange,
            AttackRange = AttackRange,
            HpRegen = HpRegen,
            TimeRespawn = TimeRespawn,
        };
}

public sealed record Hero2011Skill2Config(float Cooldown, float BonusAtkValue, float BonusAspPercent, float Duration)
    : SkillData(BonusAtkValue, BonusAspPercent, Duration),
        IHasCooldown;

public sealed record Hero2011Skill3Config(float MarkChance, float MarkDuration, float RestoreMaxHpPercent)
    : SkillData(MarkChance, MarkDuration, RestoreMaxHpPercent);

// Tamba, Drum Major
public sealed record Hero2012Skill1Config(float Cooldown, float BonusAspCritDamagePercent, float Duration)
    : SkillData(BonusAspCritDamagePercent, Duration),
        IHasCooldown;

public sealed record Hero2012Skill2Config(float BonusSpeedPercent, float BonusCooldownReductionPercent)
    : SkillData(BonusSpeedPercent, BonusCooldownReductionPercent);

/// <summary>
/// The attack count is a float here but an int in the Hero2005 and Hero2008 rows, so a fraction in
/// the data would be accepted.
/// </summary>
public sealed record Hero2012Skill3Config(float NumberAttackTrigger, float ReduceCooldownSecond)
    : SkillData(NumberAttackTrigger, ReduceCooldownSecond);

// Tarry, Tortoise Sentinel
public sealed record Hero2013Skill1Config(float Cooldown, float ReduceTakenDamagePercent, float Duration)
    : SkillData(Duration, ReduceTakenDamagePercent),
        IHasCooldown;

/// <summary>
/// The HP threshold comes second, whereas Hero2006Skill3Config passes its threshold first.
/// </summary>
public sealed record Hero2013Skill2Config(float BonusArmorValue, float TriggerHpPercent)
    : SkillData(BonusArmorValue, TriggerHpPercent);

/// <summary>
/// The base values begin with BonusDamageArmorPercent; Cooldown and BonusAttackValue before it are
/// read as properties.
/// </summary>
public sealed record Hero2013Skill3Config(
    float Cooldown,
    float BonusAttackValue,
    float BonusDamageArmorPercent,
    float BonusShieldBaseHpPercent,
    float Duration
) : SkillData(BonusDamageArmorPercent, BonusShieldBaseHpPercent, Duration), IHasCooldown;
