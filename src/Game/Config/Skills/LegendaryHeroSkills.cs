/*
 * Holds the skill numbers of 32 heroes, a record per skill, and passes a selected list of them to
 * SkillData. Each number stays readable as a named property, while the base gets an ordered list
 * fixed at construction. Three records change a count by one on the way, Hero3031Skill4Config puts
 * a null in the list, and Hero3008Skill4Config also gives out a ready buff through
 * IHasInstantBuff. Base positions are counted from zero in the comments here. After adding or
 * moving a parameter, check both lists, since swapped floats still compile.
 */
using Emberhold.Units;

namespace Emberhold.Config.Skills;

// The rows of Legendary heroes, four skills each.

// Imara, Lioness of Noon
public sealed record Hero3001Skill1Config(
    float Cooldown,
    float Range,
    float AttackDamage,
    float BonusAttackPercent,
    float SlowPercent,
    float SlowTime,
    float HpDoubleDamagePercent,
    float Region
) : SkillData(BonusAttackPercent, SlowPercent), IHasCooldown;

/// <summary>
/// Damage and Region are left out of the base call, so BonusAttackPercent, the third parameter,
/// lands at position 1. A reader that needs the flat Damage has to take it from the property.
/// </summary>
public sealed record Hero3001Skill2Config(float Ratio, float Damage, float BonusAttackPercent, float Region)
    : SkillData(Ratio, BonusAttackPercent);

/// <summary>
/// HpPercent, LimitAspBuff and LimitLifeStealBuff stay off the base list, so LifestealPercent is at
/// position 2 although its parameter index is 4. Nothing is capped here; the code that applies the
/// buffs has to read the two limits by name.
/// </summary>
public sealed record Hero3001Skill3Config(
    float HpPercent,
    float AttackSpeedPercent,
    float AttackPerAttackPercent,
    float LimitAspBuff,
    float LifestealPercent,
    float HpPerLifesteal,
    float LimitLifeStealBuff
) : SkillData(AttackSpeedPercent, AttackPerAttackPercent, LifestealPercent, HpPerLifesteal);

public sealed record Hero3001Skill4Config(float AttackIncreasePercent) : SkillData(AttackIncreasePercent);

// Vitralda, Window Witch
public sealed record Hero3002Skill1Config(float Cooldown, float BonusAttackPercent, float MagicResistantPenetration)
    : SkillData(BonusAttackPercent, MagicResistantPenetration),
        IHasCooldown;

/// <summary>
/// TriggerChance jumps from third parameter to position 0, while BonusAttackValue and SlowDuration
/// are not passed. A row of 50, 0.4, 0.25, 0.3, 2 reaches the base as 0.25, 0.4, 0.3.
/// </summary>
public sealed record Hero3002Skill2Config(
    float BonusAttackValue,
    float BonusMagicResistantPercent,
    float TriggerChance,
    float SlowPercent,
    float SlowDuration
) : SkillData(TriggerChance, BonusMagicResistantPercent, SlowPercent);

/// <summary>
/// HpTriggerPercent is kept from the base, so the list opens with BonusShieldPercent. The skill has
/// both a cooldown and a health threshold, and a reader that looks just at IHasCooldown misses the
/// second.
/// </summary>
public sealed record Hero3002Skill3Config(
    float Cooldown,
    float HpTriggerPercent,
    float BonusShieldPercent,
    float Duration,
    float BonusAttackSpeedPercent
) : SkillData(BonusShieldPercent, Duration, BonusAttackSpeedPercent), IHasCooldown;

/// <summary>
/// StackDuration and AffectDuration are two different lengths next to each other, at positions 1
/// and 2. Swapping them compiles, so keep the order the same in both lists.
/// </summary>
public sealed record Hero3002Skill4Config(int StackTrigger, float StackDuration, float AffectDuration)
    : SkillData(StackTrigger, StackDuration, AffectDuration);

// Tern, Far-North Archer
public sealed record Hero3003Skill1Config(float Cooldown, int NumberAttack, float BonusAttackPercent, float ReduceCooldown)
    : SkillData(NumberAttack, BonusAttackPercent, ReduceCooldown),
        IHasCooldown;

public sealed record Hero3003Skill2Config(int NumberAttackTrigger, float BonusAttackPercent)
    : SkillData(NumberAttackTrigger, BonusAttackPercent);

/// <summary>
/// NumberStackTrigger and ResistantReducePercent are missing from the base list. If a row gives 0.2
/// for armour and 0.3 for resistance, the base gets just the 0.2, at position 2.
/// </summary>
public sealed record Hero3003Skill3Config(
    int NumberStackTrigger,
    float StackDuration,
    float SlowPercent,
    float ArmorReducePercent,
    float ResistantReducePercent,
    float AffectDuration
) : SkillData(StackDuration, SlowPercent, ArmorReducePercent, AffectDuration);

/// <summary>
/// The limit is passed beside the bonus and not multiplied into it: 0.05 and 10 arrive as those two
/// numbers, and a total of 0.5 is for the reader to work out.
/// </summary>
public sealed record Hero3003Skill4Config(float BonusAttackSpeedPercent, int StackLimit)
    : SkillData(BonusAttackSpeedPercent, StackLimit);

// Rhona, Duchess of the Ring
public sealed record Hero3004Skill1Config(float Cooldown, float BonusAttackBaseHpPercent, float StunDuration)
    : SkillData(BonusAttackBaseHpPercent, StunDuration),
        IHasCooldown;

/// <summary>
/// BaseChance, AdditionalChance and Limit travel apart. The record neither adds up the chance nor
/// holds it to Limit, so the code that uses it has to do both.
/// </summary>
public sealed record Hero3004Skill2Config(
    float BaseChance,
    float AdditionalChance,
    float UnitHpRequire,
    float BossDamagePercent,
    float Limit
) : SkillData(BaseChance, AdditionalChance, UnitHpRequire, BossDamagePercent, Limit);

/// <summary>
/// The percent is an int, so 15 fits and 12.5 does not compile. Convert it before dividing, because
/// 15 / 100 in whole numbers is 0.
/// </summary>
public sealed record Hero3004Skill3Config(int AttackSpeedBuffPercent) : SkillData(AttackSpeedBuffPercent);

/// <summary>
/// All three values are ints, so a SilentDuration of one and a half cannot be given, and any two of
/// them can change places without a compile error.
/// </summary>
public sealed record Hero3004Skill4Config(int NumberAttackTrigger, int BonusDamageBaseHpPercent, int SilentDuration)
    : SkillData(NumberAttackTrigger, BonusDamageBaseHpPercent, SilentDuration);

// Calenda, Marigold Bonecaller
public sealed record Hero3005Skill1Config(
    float Cooldown,
    float BonusAttackBaseResistant,
    float SkillRange,
    float ImpactDamagePercent,
    int ImpactNumberTarget,
    float ImpactRange
) : SkillData(BonusAttackBaseResistant), IHasCooldown;

/// <summary>
/// HealValueBaseAtkSteal is the one value besides Cooldown that the base does not get. The other
/// four keep their order, which puts OwnerDamageBuffPercent at position 3.
/// </summary>
public sealed record Hero3005Skill2Config(
    float Cooldown,
    float BonusAttackBaseResistant,
    float MarkDuration,
    float TargetDamageReducePercent,
    float OwnerDamageBuffPercent,
    float HealValueBaseAtkSteal
) : SkillData(BonusAttackBaseResistant, MarkDuration, TargetDamageReducePercent, OwnerDamageBuffPercent), IHasCooldown;

/// <summary>
/// SkillRange is left out, so the chance opens the list at position 0 and UnitLifetime closes it at
/// 2. UnitStatPercentBaseOwner is passed as a plain share; no stats of a unit are computed here.
/// </summary>
public sealed record Hero3005Skill3Config(float SkillRange, float SkillChance, float UnitStatPercentBaseOwner, float UnitLifetime)
    : SkillData(SkillChance, UnitStatPercentBaseOwner, UnitLifetime);

public sealed record Hero3005Skill4Config(float Duration) : SkillData(Duration);

// Chuffer, Steam Guardian
public sealed record Hero3006Skill1Config(
    float Cooldown,
    float BonusAttackBaseArmor,
    float StunDuration,
    float DamageBuff,
    float MaxBuffValue
) : SkillData(BonusAttackBaseArmor, DamageBuff, MaxBuffValue), IHasCooldown;

/// <summary>
/// Duration goes ahead of ShieldBaseArmor, the reverse of the parameters, and BuffRange is dropped.
/// A shield of 2, a duration of 8 and a range of 3 reach the base as 8, 2.
/// </summary>
public sealed record Hero3006Skill2Config(float Cooldown, float ShieldBaseArmor, float Duration, float BuffRange)
    : SkillData(Duration, ShieldBaseArmor),
        IHasCooldown;

/// <summary>
/// MaxBuffValue is handed on beside the bonus it belongs with and is not applied here, so a reader
/// that scales CritDamageBuffPercent has to stop at the maximum itself.
/// </summary>
public sealed record Hero3006Skill3Config(float HpUnitRequire, float CritDamageBuffPercent, float MaxBuffValue)
    : SkillData(HpUnitRequire, CritDamageBuffPercent, MaxBuffValue);

public sealed record Hero3006Skill4Config(
    int NumberAttackTrigger,
    float BonusDamageBaseArmorPercent,
    float StunChance,
    float Duration
) : SkillData(NumberAttackTrigger, BonusDamageBaseArmorPercent, StunChance, Duration);

// Flambert, Dragon Chef
public sealed record Hero3007Skill1Config(
    float Cooldown,
    float BonusAttackBaseMagicResPercent,
    float Interval,
    float Duration,
    float BurnDuration
) : SkillData(BonusAttackBaseMagicResPercent, Interval, Duration, BurnDuration), IHasCooldown;

/// <summary>
/// Cooldown is the last parameter here, while the neighbouring records have it first. All four are
/// floats, so a positional row in the usual order would compile and load the cooldown into
/// BonusAllyAttackPercent.
/// </summary>
public sealed record Hero3007Skill2Config(float BonusAllyAttackPercent, float RegenHpPercent, float Duration, float Cooldown)
    : SkillData(BonusAllyAttackPercent, RegenHpPercent, Duration),
        IHasCooldown;

/// <summary>
/// CapReduceTakenDmgValue is the third parameter but closes the base list at position 5, so
/// BonusReducePercent to BurnDuration take positions 1 to 4. Moving the cap back beside
/// ReduceTakenDmgPercent would shift those four values.
/// </summary>
public sealed record Hero3007Skill3Config(
    float Cooldown,
    float ReduceTakenDmgPercent,
    float CapReduceTakenDmgValue,
    float BonusReducePercent,
    float BonusReduceRequireHp,
    float ShieldDuration,
    float BurnDuration
)
    : SkillData(
        ReduceTakenDmgPercent,
        BonusReducePercent,
        BonusReduceRequireHp,
        ShieldDuration,
        BurnDuration,
        CapReduceTakenDmgValue
    ),
        IHasCooldown;

/// <summary>
/// The base gets NumberAttack plus one while the property keeps the plain count: 3 becomes 4 at
/// position 2. The two magic resistance values also trade places, with BonusAttackBaseMagicRes
/// first. Code must not mix the base number with the property.
/// </summary>
public sealed record Hero3007Skill4Config(float RegenHPBaseMagicRes, int NumberAttack, float BonusAttackBaseMagicRes)
    : SkillData(BonusAttackBaseMagicRes, RegenHPBaseMagicRes, NumberAttack + 1);

// Libello, Dragonfly Duellist
public sealed record Hero3008Skill1Config(
    float Cooldown,
    float TotalBonusAttackPercent,
    float FirstDamagePercent,
    float SecondDamagePercent,
    float ReduceSkillCooldown
) : SkillData(TotalBonusAttackPercent, ReduceSkillCooldown), IHasCooldown;

/// <summary>
/// StackTrigger is raised by one for the base alone: 4 is handed over as 5 at position 3, and the
/// property still reads 4. The other four values pass unchanged.
/// </summary>
public sealed record Hero3008Skill2Config(
    float AspPercentPerAttack,
    float AspPercentLimit,
    float ExpireTime,
    int StackTrigger,
    float DmgPercent
) : SkillData(AspPercentPerAttack, AspPercentLimit, ExpireTime, StackTrigger + 1, DmgPercent);

public sealed record Hero3008Skill3Config(float DodgeChance, float BonusEnemyArmorPercent)
    : SkillData(DodgeChance, BonusEnemyArmorPercent);

/// <summary>
/// The same BonusCritPercent travels two ways: to the base once, at construction, and through
/// GetBuffData on each call. After a with-expression the method gives the new number, while the
/// base constructor was handed the old one.
/// </summary>
public sealed record Hero3008Skill4Config(float BonusCritPercent) : SkillData(BonusCritPercent), IHasInstantBuff
{
    /// <summary>
    /// Builds a new one-element list from the current BonusCritPercent, so 0.2 gives (0.2,
    /// CritChance, TotalBonus). The tuple elements have no names, so a caller takes them by
    /// position: amount, stat, way of changing it.
    /// </summary>
    public IReadOnlyList<(float, StatType, StatModifyType)> GetBuffData() =>
        [(BonusCritPercent, StatType.CritChance, StatModifyType.TotalBonus)];
}

// Matroya, Nesting-Doll Witch
public sealed record Hero3009Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float BonusResistance,
    float MaxBonusResistance,
    float BurnDuration
) : SkillData(BonusAttackPercent, BurnDuration, BonusResistance, MaxBonusResistance), IHasCooldown;

/// <summary>
/// ReduceDuration is in the base list, at position 1, but BuffDuration is not. The one length found
/// there belongs to the reduction and must not be taken for that of the buff.
/// </summary>
public sealed record Hero3009Skill2Config(
    float ReduceMagicResPercent,
    float ReduceDuration,
    float BuffAtkPercent,
    float MaxBuffAtkPercent,
    float BuffDuration
) : SkillData(ReduceMagicResPercent, ReduceDuration, BuffAtkPercent, MaxBuffAtkPercent);

/// <summary>
/// Two sets of three run in parallel, first attack speed at positions 0 to 2, then attack at 3 to
/// 5, each as bonus, bonus by magic resistance and requirement. The three durations follow at 6 to
/// 8. Keep the inner order of the sets alike, since all nine are floats.
/// </summary>
public sealed record Hero3009Skill3Config(
    float Cooldown,
    float BonusAspPercent,
    float BonusAspBaseMagicRes,
    float AspMagicResRequire,
    float BonusAtkPercent,
    float BonusAtkBaseMagicRes,
    float AtkMagicResRequire,
    float Duration,
    float BonusDuration,
    float MaxBonusDuration
)
    : SkillData(
        BonusAspPercent,
        BonusAspBaseMagicRes,
        AspMagicResRequire,
        BonusAtkPercent,
        BonusAtkBaseMagicRes,
        AtkMagicResRequire,
        Duration,
        BonusDuration,
        MaxBonusDuration
    ),
        IHasCooldown;

public sealed record Hero3009Skill4Config(float Cooldown, float BonusAttackPercent, float MarkDuration, float ImpactDmgPercent)
    : SkillData(BonusAttackPercent, MarkDuration, ImpactDmgPercent),
        IHasCooldown;

// Morrow, Apprentice Reaper
public sealed record Hero3010Skill1Config(
    float Cooldown,
    float TotalAttackPercent,
    float ExecuteMinionHp,
    float ExecuteBossHp,
    float ShieldBaseDealDmg,
    float ShieldDuration,
    float FirstDamagePercent,
    float SecondDamagePercent,
    float ThirdDamagePercent
) : SkillData(TotalAttackPercent, ExecuteMinionHp, ExecuteBossHp, ShieldBaseDealDmg, ShieldDuration), IHasCooldown;

/// <summary>
/// Duration is declared last but opens the base list: crit 0.1, attack 0.2, reduction 1 and
/// duration 6 arrive as 6, 0.1, 0.2, 1. ReduceCooldown is a separate number from the Cooldown seen
/// through IHasCooldown.
/// </summary>
public sealed record Hero3010Skill2Config(
    float Cooldown,
    float BonusCritPercent,
    float BonusAttackPercent,
    float ReduceCooldown,
    float Duration
) : SkillData(Duration, BonusCritPercent, BonusAttackPercent, ReduceCooldown), IHasCooldown;

public sealed record Hero3010Skill3Config(float BonusAttackPercent, float EnemyHpTrigger)
    : SkillData(BonusAttackPercent, EnemyHpTrigger);

public sealed record Hero3010Skill4Config(float SkillChance, float BonusAttackHpPercent, float BleedDuration)
    : SkillData(SkillChance, BonusAttackHpPercent, BleedDuration);

// Geoda, Girl from the Geode
public sealed record Hero3011Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float StunDuration,
    float MarkDuration,
    float MarkTrigger,
    float ImpactDamagePercent
) : SkillData(BonusAttackPercent, StunDuration, MarkDuration, MarkTrigger, ImpactDamagePercent), IHasCooldown;

/// <summary>
/// The reduction is kept as a base, an extension, a health requirement and a maximum, with nothing
/// combined. MaxReduceValue comes after Duration, at position 4, so it is not next to the values it
/// limits.
/// </summary>
public sealed record Hero3011Skill2Config(
    float Cooldown,
    float ReduceBase,
    float ReduceExtend,
    float HpRequire,
    float Duration,
    float MaxReduceValue
) : SkillData(ReduceBase, ReduceExtend, HpRequire, Duration, MaxReduceValue), IHasCooldown;

/// <summary>
/// Of the two attack bonuses just BonusAttackArmorPercent goes to the base. Changing
/// BonusAttackPercent in a row leaves the base list as it was.
/// </summary>
public sealed record Hero3011Skill3Config(
    float Cooldown,
    float BonusAttackPercent,
    float BonusAttackArmorPercent,
    float StunDuration
) : SkillData(BonusAttackArmorPercent, StunDuration), IHasCooldown;

/// <summary>
/// The flat HealValue is not passed, so HealArmorPercent directly follows the trigger.
/// NumberAttackTrigger is a float here, unlike in Hero3004Skill4Config, and comparing it with an
/// attack counter needs care if it is not whole.
/// </summary>
public sealed record Hero3011Skill4Config(float NumberAttackTrigger, float HealValue, float HealArmorPercent)
    : SkillData(NumberAttackTrigger, HealArmorPercent);

// Arroya, Two-Bow Drifter
public sealed record Hero3012Skill1Config(
    float Cooldown,
    float BonusAttackHpPercent,
    float NumberBullet,
    float Duration,
    float DurationAttackExtend,
    float DurationExtendLimit,
    float KillEnemyReduceCooldown
)
    : SkillData(NumberBullet, BonusAttackHpPercent, DurationAttackExtend, DurationExtendLimit, KillEnemyReduceCooldown),
        IHasCooldown;

public sealed record Hero3012Skill2Config(float Cooldown, float Duration, float BuffAtkPercent, float BuffAspPercent)
    : SkillData(Duration, BuffAtkPercent, BuffAspPercent),
        IHasCooldown;

/// <summary>
/// BonusAttackValue is left out, so BonusAttackPercent stands at position 1, right after
/// NumberBullet. That count is a float and has to be converted before it can run a loop or size an
/// array.
/// </summary>
public sealed record Hero3012Skill3Config(
    float Cooldown,
    float NumberBullet,
    float BonusAttackValue,
    float BonusAttackPercent,
    float ReduceArmorPercent,
    float Duration
) : SkillData(NumberBullet, BonusAttackPercent, ReduceArmorPercent, Duration), IHasCooldown;

/// <summary>
/// TargetCooldown is not the cooldown of the skill: the record has no IHasCooldown, and the value
/// is handed on as an ordinary third number.
/// </summary>
public sealed record Hero3012Skill4Config(float ImpactTriggerTime, float ImpactTriggerDamagePercent, float TargetCooldown)
    : SkillData(ImpactTriggerTime, ImpactTriggerDamagePercent, TargetCooldown);

// Henna, Phoenix Mother
public sealed record Hero3013Skill1Config(float Cooldown, float Duration, float BonusAttackPercent)
    : SkillData(Duration, BonusAttackPercent),
        IHasCooldown;

/// <summary>
/// HealValue stays on the record while HealBonusPercentAtk opens the base list, so someone who has
/// just the base values does not see the flat part of the heal.
/// </summary>
public sealed record Hero3013Skill2Config(
    float Cooldown,
    float HealValue,
    float HealBonusPercentAtk,
    int NumberTarget,
    float BonusAtkPercent,
    float StunDuration
) : SkillData(HealBonusPercentAtk, NumberTarget, BonusAtkPercent, StunDuration), IHasCooldown;

public sealed record Hero3013Skill3Config(float Cooldown, float BonusAtkPercent, float BonusCritPercent, float Duration)
    : SkillData(BonusAtkPercent, BonusCritPercent, Duration),
        IHasCooldown;

/// <summary>
/// The trigger is followed by two pairs of size and length: the attack speed bonus at positions 1
/// and 2, the attack reduction at 3 and 4. Each length must stay right after its own size.
/// </summary>
public sealed record Hero3013Skill4Config(
    int NumberSkillTrigger,
    float BonusAspValue,
    float BonusDuration,
    float ReduceAtkPercent,
    float ReduceDuration
) : SkillData(NumberSkillTrigger, BonusAspValue, BonusDuration, ReduceAtkPercent, ReduceDuration);

// Hue, Chameleon Paladin
public sealed record Hero3014Skill1Config(float Cooldown, float BonusAtkPercent, int StackSpecial, float SpecialBonusAtkValue)
    : SkillData(BonusAtkPercent, SpecialBonusAtkValue),
        IHasCooldown;

public sealed record Hero3014Skill2Config(float LimitTakenDamagePercent, float BonusMagicResValue)
    : SkillData(LimitTakenDamagePercent, BonusMagicResValue);

/// <summary>
/// Interval and Distant are not passed, which brings AdditionAttackMagicResPercent from parameter
/// index 5 to position 2. A Duration of 4 with an Interval of 0.5 spans eight intervals, a count
/// that the record does not hold.
/// </summary>
public sealed record Hero3014Skill3Config(
    float Cooldown,
    float Duration,
    float BonusAttackPercent,
    float Interval,
    float Distant,
    float AdditionAttackMagicResPercent
) : SkillData(Duration, BonusAttackPercent, AdditionAttackMagicResPercent), IHasCooldown;

/// <summary>
/// The flat BonusAttackValue is dropped from the base call, and the health-based bonus opens it.
/// ReduceCooldown, at position 2, is apart from the Cooldown property.
/// </summary>
public sealed record Hero3014Skill4Config(
    float Cooldown,
    float BonusAttackValue,
    float BonusAttackHpPercent,
    float MarkDuration,
    float ReduceCooldown
) : SkillData(BonusAttackHpPercent, MarkDuration, ReduceCooldown), IHasCooldown;

// Sporrel, Mushroom Sage
public sealed record Hero3015Skill1Config(
    float Cooldown,
    float SkillRange,
    float BonusAtkPercent,
    float ImpactDmgValue,
    float ImpactDmgHpPercent,
    float MarkDuration,
    float TargetCooldown,
    int Limit
) : SkillData(BonusAtkPercent, MarkDuration, ImpactDmgHpPercent, Limit), IHasCooldown;

/// <summary>
/// NumberBlockDamage alone reaches the base; PenetrateMagicResPercent has to be read from the
/// property.
/// </summary>
public sealed record Hero3015Skill2Config(float Cooldown, int NumberBlockDamage, float PenetrateMagicResPercent)
    : SkillData(NumberBlockDamage),
        IHasCooldown;

public sealed record Hero3015Skill3Config(float Cooldown, float BonusAtkValue, float BonusAtkPercent)
    : SkillData(BonusAtkPercent),
        IHasCooldown;

public sealed record Hero3015Skill4Config(int StackTrigger, float DmgPercent, float CooldownReduce)
    : SkillData(StackTrigger, DmgPercent, CooldownReduce);

// Wallop, The Leaping Whale
public sealed record Hero3016Skill1Config(
    float Cooldown,
    float BonusAttackValue,
    float BonusAttackHpPercent,
    float StunDuration,
    float ReduceCooldownValue,
    float ShieldHpPercent,
    float ShieldDuration
) : SkillData(BonusAttackHpPercent, StunDuration, ReduceCooldownValue, ShieldHpPercent, ShieldDuration), IHasCooldown;

/// <summary>
/// HealRange is the one value held back, so the base list ends with HealPercent at position 4.
/// DurationReduceAttackSpeed belongs with the value just before it.
/// </summary>
public sealed record Hero3016Skill2Config(
    float SkillChance,
    float BonusAttackHpPercent,
    float ReduceAttackSpeedPercent,
    float DurationReduceAttackSpeed,
    float HealPercent,
    float HealRange
) : SkillData(SkillChance, BonusAttackHpPercent, ReduceAttackSpeedPercent, DurationReduceAttackSpeed, HealPercent);

public sealed record Hero3016Skill3Config(
    float MarkDuration,
    float BonusMagicDmgPercent,
    float BonusPercent,
    float BonusHpRequire
) : SkillData(MarkDuration, BonusMagicDmgPercent, BonusPercent, BonusHpRequire);

/// <summary>
/// Range is held back and the two percents move up to positions 0 and 1. The maximum is not applied
/// here: a bonus of 0.1 for each of five units would be 0.5, and holding that to MaxBonusAspPercent
/// is left to the reader.
/// </summary>
public sealed record Hero3016Skill4Config(float Range, float BonusAspPercent, float MaxBonusAspPercent)
    : SkillData(BonusAspPercent, MaxBonusAspPercent);

// Rambert, Shepherd Knight
public sealed record Hero3017Skill1Config(
    float Cooldown,
    float DmgArmorPercent,
    float DmgTakenAddPercent,
    float Duration,
    float CooldownExtend
) : SkillData(DmgArmorPercent, DmgTakenAddPercent, Duration, CooldownExtend), IHasCooldown;

/// <summary>
/// RegenHpPercent is an int, so it takes whole steps only and needs converting before a division.
/// With three ints in the row, NumberTarget, RegenHpPercent and NumberBlockDebuff can be mixed up
/// without a compile error.
/// </summary>
public sealed record Hero3017Skill2Config(
    float Cooldown,
    int NumberTarget,
    int RegenHpPercent,
    float Duration,
    int NumberBlockDebuff
) : SkillData(NumberTarget, RegenHpPercent, Duration, NumberBlockDebuff), IHasCooldown;

public sealed record Hero3017Skill3Config(float Cooldown, float Duration, float DmgSplitPercent, float DmgTakenSubPercent)
    : SkillData(Duration, DmgSplitPercent, DmgTakenSubPercent),
        IHasCooldown;

public sealed record Hero3017Skill4Config(int StackTrigger, float DmgHpPercent, float SilenceChance, float Duration)
    : SkillData(StackTrigger, DmgHpPercent, SilenceChance, Duration);

// Ora, Keeper of the Late Clock
public sealed record Hero3018Skill1Config(float Cooldown, float HealPercent, float HpTrigger)
    : SkillData(HealPercent, HpTrigger),
        IHasCooldown;

public sealed record Hero3018Skill2Config(
    float Cooldown,
    int NumberBuff,
    float CritChanceBuff,
    float CritDamageBuff,
    float Duration
) : SkillData(NumberBuff, CritChanceBuff, CritDamageBuff, Duration), IHasCooldown;

/// <summary>
/// HealInterval is left out, so Duration is at position 2. The base list alone therefore does not
/// tell how many heals fit in the duration: 6 with an interval of 2 would be three.
/// </summary>
public sealed record Hero3018Skill3Config(float Cooldown, int NumberBuff, float HealPercent, float HealInterval, float Duration)
    : SkillData(NumberBuff, HealPercent, Duration),
        IHasCooldown;

/// <summary>
/// The three counts are ints at positions 0, 1 and 5, so NumberActive stands apart from the other
/// two. Putting it next to NumberPassive would move four values. CooldownReduce is an ordinary
/// value; the skill has no cooldown of its own.
/// </summary>
public sealed record Hero3018Skill4Config(
    int NumberPassive,
    int NumberTrigger,
    float ShieldPercent,
    float Duration,
    float CooldownReduce,
    int NumberActive
) : SkillData(NumberPassive, NumberTrigger, ShieldPercent, Duration, CooldownReduce, NumberActive);

// Serico, The Emperor Moth
public sealed record Hero3019Skill1Config(
    float Cooldown,
    float SkillDuration,
    float AspdReducePercent,
    float DebuffDuration,
    float HealAtkPercent
) : SkillData(SkillDuration, AspdReducePercent, DebuffDuration, HealAtkPercent), IHasCooldown;

/// <summary>
/// Duration is an int here and a float in the records around it, so a half is not accepted.
/// NumberTarget is not passed, and Duration takes position 0.
/// </summary>
public sealed record Hero3019Skill2Config(float Cooldown, int NumberTarget, int Duration, float AtkBuffPercent)
    : SkillData(Duration, AtkBuffPercent),
        IHasCooldown;

/// <summary>
/// Duration moves from last parameter to position 1 and Interval is dropped. A trigger of 0.3, an
/// interval of 1, a regeneration of 0.5, a reduction of 0.2 and a duration of 8 arrive as 0.3, 8,
/// 0.5, 0.2.
/// </summary>
public sealed record Hero3019Skill3Config(
    float Cooldown,
    float PercentHpTrigger,
    float Interval,
    float RegenAtkPercent,
    float ReduceDmgTakenPercent,
    float Duration
) : SkillData(PercentHpTrigger, Duration, RegenAtkPercent, ReduceDmgTakenPercent), IHasCooldown;

/// <summary>
/// RootDuration and NumberAllyBuff are not passed, so the one length in the base list is
/// SkillDuration. The stack values follow it at positions 1 and 2, with the maximum unapplied.
/// </summary>
public sealed record Hero3019Skill4Config(
    float Cooldown,
    float SkillDuration,
    float RootDuration,
    float NumberAllyBuff,
    float StackBuffPercent,
    float MaxStackBuffPercent
) : SkillData(SkillDuration, StackBuffPercent, MaxStackBuffPercent), IHasCooldown;

// Daw, Crow-Cloaked Thief
public sealed record Hero3020Skill1Config(float Cooldown, float DmgPercent, float BonusDmgPercent)
    : SkillData(DmgPercent, BonusDmgPercent),
        IHasCooldown;

/// <summary>
/// The base gets one less than NumberAttack: 4 is handed over as 3, and 1 as 0, while the property
/// keeps the full number. This is the opposite step to the plus one in Hero3007Skill4Config, so the
/// two cannot share one conversion.
/// </summary>
public sealed record Hero3020Skill2Config(int NumberAttack, float BonusDmgPercent) : SkillData(NumberAttack - 1, BonusDmgPercent);

/// <summary>
/// Duration is the last parameter but comes first in the base call, ahead of the bonus and its
/// maximum: 0.1, 0.5 and 6 arrive as 6, 0.1, 0.5.
/// </summary>
public sealed record Hero3020Skill3Config(float Cooldown, float AtkBuffPercent, float MaxBuffPercent, float Duration)
    : SkillData(Duration, AtkBuffPercent, MaxBuffPercent),
        IHasCooldown;

public sealed record Hero3020Skill4Config(float Cooldown, float DmgPercent, float KillPercent)
    : SkillData(DmgPercent, KillPercent),
        IHasCooldown;

// Hartwin, Lord of the Lantern Stags
public sealed record Hero3021Skill1Config(float Cooldown, float BonusDmgPercent, float AntiHealDuration)
    : SkillData(BonusDmgPercent, AntiHealDuration),
        IHasCooldown;

public sealed record Hero3021Skill2Config(
    float Cooldown,
    float BonusDmgPercent,
    float SlowPercent,
    float SlowDuration,
    float BuffAtkPercent,
    float BuffAtkDuration
) : SkillData(BonusDmgPercent, SlowPercent, SlowDuration, BuffAtkPercent, BuffAtkDuration), IHasCooldown;

/// <summary>
/// SpeedPercent and SpeedDuration are held back as a pair, so the Duration at position 1 is the
/// skill's own and not that of the speed change.
/// </summary>
public sealed record Hero3021Skill3Config(
    float Cooldown,
    float BonusDmgPercent,
    float Duration,
    float SpeedPercent,
    float SpeedDuration
) : SkillData(BonusDmgPercent, Duration), IHasCooldown;

/// <summary>
/// Interval and BonusDmgPercent trade places in the base call: 1 and 0.4 in the row become 0.4 at
/// position 2 and 1 at position 3. The remaining four keep their places.
/// </summary>
public sealed record Hero3021Skill4Config(
    int Stack,
    float LifeTime,
    float Interval,
    float BonusDmgPercent,
    float SlowPercent,
    float InstantKillPercent
) : SkillData(Stack, LifeTime, BonusDmgPercent, Interval, SlowPercent, InstantKillPercent);

// Ulvo, Polite Werewolf
public sealed record Hero3022Skill1Config(
    float Cooldown,
    float Duration,
    float AtkBuffPercent,
    float CritChanceBuffPercent,
    float ArmorPenetrationBuffPercent
) : SkillData(Duration, AtkBuffPercent, CritChanceBuffPercent, ArmorPenetrationBuffPercent), IHasCooldown;

public sealed record Hero3022Skill2Config(float Cooldown, float AtkBuffPercent, float FreezeChance, float FreezeDuration)
    : SkillData(AtkBuffPercent, FreezeChance, FreezeDuration),
        IHasCooldown;

/// <summary>
/// Duration goes first and ReduceDmgPercentUnit is left out, though the base, requirement and
/// maximum around it are passed. A reader that scales the reduction has to get the unit step by
/// name. TimeExtend and TimeExtendMax end the list at 5 and 6.
/// </summary>
public sealed record Hero3022Skill3Config(
    float Cooldown,
    float AspdBuffPercent,
    float ReduceDmgPercentBase,
    float ReduceDmgPercentUnit,
    float ReduceDmgPercentRequire,
    float ReduceDmgPercentMax,
    float Duration,
    float TimeExtend,
    float TimeExtendMax
)
    : SkillData(
        Duration,
        AspdBuffPercent,
        ReduceDmgPercentBase,
        ReduceDmgPercentRequire,
        ReduceDmgPercentMax,
        TimeExtend,
        TimeExtendMax
    ),
        IHasCooldown;

/// <summary>
/// Human values fill positions 0 to 3 and beast values 4 to 7 in the same inner order, so a beast
/// value is always four places after its human twin: the heal is at 2 and at 6. A value added to
/// one form needs a match in the other to keep that distance.
/// </summary>
public sealed record Hero3022Skill4Config(
    int HumanHitTrigger,
    float HumanAtkBuffPercent,
    float HumanHealByHpPercent,
    float HumanCooldownReduceTime,
    int BeastHitTrigger,
    float BeastAtkBuffPercent,
    float BeastHealByHpPercent,
    float BeastCooldownReduceTime
)
    : SkillData(
        HumanHitTrigger,
        HumanAtkBuffPercent,
        HumanHealByHpPercent,
        HumanCooldownReduceTime,
        BeastHitTrigger,
        BeastAtkBuffPercent,
        BeastHealByHpPercent,
        BeastCooldownReduceTime
    );

// Tuska, Mammoth's Granddaughter
public sealed record Hero3023Skill1Config(
    float Cooldown,
    float BonusDmgPercent,
    int NumberBuff,
    int BlockNumber,
    float ShieldDuration
) : SkillData(BonusDmgPercent, NumberBuff, ShieldDuration, BlockNumber), IHasCooldown;

/// <summary>
/// StackTrigger opens the list and a cooldown exists as well, so the record holds two conditions
/// without saying how they combine.
/// </summary>
public sealed record Hero3023Skill2Config(float Cooldown, int StackTrigger, float ShieldPercent, float ShieldDuration)
    : SkillData(StackTrigger, ShieldPercent, ShieldDuration),
        IHasCooldown;

public sealed record Hero3023Skill3Config(int StackTrigger, float BonusDmgPercent, float FreezeDuration, float HealPercent)
    : SkillData(StackTrigger, BonusDmgPercent, FreezeDuration, HealPercent);

/// <summary>
/// Seven floats go over in declared order, with three different lengths at positions 0, 2 and 4.
/// There is no cooldown, so TransformDuration must not be taken for one.
/// </summary>
public sealed record Hero3023Skill4Config(
    float TransformDuration,
    float ShieldPercent,
    float ShieldDuration,
    float BonusDmgPercent,
    float FreezeDuration,
    float BaseStatBuffPercent,
    float AspdBuffPercent
)
    : SkillData(
        TransformDuration,
        ShieldPercent,
        ShieldDuration,
        BonusDmgPercent,
        FreezeDuration,
        BaseStatBuffPercent,
        AspdBuffPercent
    );

// Lotta, The Luckiest Granny Alive
public sealed record Hero3024Skill1Config(
    float Cooldown,
    float PetDuration,
    float StatPercent,
    float BuffAtkPercent,
    float BuffAtkChance,
    float BuffArmorPercent,
    float BuffResPercent,
    float BuffArmorResChance,
    float BuffShieldPercent,
    float BuffShieldChance,
    float AllBuffChance
)
    : SkillData(
        PetDuration,
        StatPercent,
        BuffAtkPercent,
        BuffArmorPercent,
        BuffShieldPercent,
        BuffAtkChance,
        BuffArmorResChance,
        BuffShieldChance,
        AllBuffChance
    ),
        IHasCooldown;

/// <summary>
/// NumberBuff is a float in this record but an int in Hero3023Skill1Config. Code that uses it as a
/// count of allies or buffs has to convert it.
/// </summary>
public sealed record Hero3024Skill2Config(
    float Cooldown,
    float PetDuration,
    float NumberBuff,
    float DodgeChance,
    float BuffAspdPercent
) : SkillData(PetDuration, NumberBuff, DodgeChance, BuffAspdPercent), IHasCooldown;

public sealed record Hero3024Skill3Config(
    float Cooldown,
    float PetDuration,
    float Interval,
    float BonusDmgPercent,
    float AddDmgTakenPercent,
    float AddDmgTakenDuration
) : SkillData(PetDuration, Interval, BonusDmgPercent, AddDmgTakenPercent, AddDmgTakenDuration), IHasCooldown;

/// <summary>
/// The last two values trade places: NumberCooldownReduce goes in at position 3 and CooldownReduce
/// at 4. A reduction of 2 with a number of 3 arrives as 3, 2, and as both are floats the compiler
/// would not notice a change of order.
/// </summary>
public sealed record Hero3024Skill4Config(
    float Cooldown,
    float PetDuration,
    float Interval,
    float HealPercent,
    float CooldownReduce,
    float NumberCooldownReduce
) : SkillData(PetDuration, Interval, HealPercent, NumberCooldownReduce, CooldownReduce), IHasCooldown;

// Sarnai, Storm Rider
public sealed record Hero3025Skill1Config(
    float Cooldown,
    float BonusAtkPercent,
    float Duration,
    float Interval,
    float CooldownReset,
    float StunDuration
) : SkillData(BonusAtkPercent, Interval, Duration, CooldownReset, StunDuration), IHasCooldown;

public sealed record Hero3025Skill2Config(float Cooldown, int NumberSpear, float BonusAtkPercent)
    : SkillData(NumberSpear, BonusAtkPercent);

public sealed record Hero3025Skill3Config(float Cooldown, float BonusAtkPercent, float StunDuration, int NumberBuffRemove)
    : SkillData(BonusAtkPercent, StunDuration, NumberBuffRemove),
        IHasCooldown;

public sealed record Hero3025Skill4Config(
    float TriggerPercent,
    float BuffAtkPercent,
    float HealPercent,
    float MountTime,
    float MountHeal
) : SkillData(TriggerPercent, BuffAtkPercent, HealPercent, MountTime, MountHeal);

// Pillar, Caterpillar Knight
public sealed record Hero3026Skill1Config(
    float Cooldown,
    float ShieldValue,
    float Duration,
    float DmgReduce,
    float HpTrigger,
    float RegenPercent,
    float RegenDuration,
    float Interval
) : SkillData(ShieldValue, Duration, DmgReduce, HpTrigger, RegenPercent, RegenDuration, Interval), IHasCooldown;

public sealed record Hero3026Skill2Config(float ReducePhysic, float ReduceMagic, float ReduceBalance)
    : SkillData(ReducePhysic, ReduceMagic, ReduceBalance);

/// <summary>
/// All eight values are passed in declared order. CritChanceReduce is a float but CritDamageReduce
/// an int, so the two reductions take different literals: 7.5 is accepted for the first alone.
/// </summary>
public sealed record Hero3026Skill3Config(
    int HitTrigger,
    float BonusDmgPercent,
    float CritChanceReduce,
    int CritDamageReduce,
    float Duration,
    int StunTriggerStack,
    int StunStackExpire,
    int StunDuration
)
    : SkillData(
        HitTrigger,
        BonusDmgPercent,
        CritChanceReduce,
        CritDamageReduce,
        Duration,
        StunTriggerStack,
        StunStackExpire,
        StunDuration
    );

/// <summary>
/// ReviveAlly is an int and not a bool, so a reader has to compare it with a number instead of
/// using it directly as a condition.
/// </summary>
public sealed record Hero3026Skill4Config(float Duration, float HealPercent, int ReviveAlly)
    : SkillData(Duration, HealPercent, ReviveAlly);

// Mildred, Recovering Berserker
public sealed record Hero3027Skill1Config(
    int StackLimit,
    float SkillDuration,
    float Interval,
    float DmgAtkPercent,
    float StunDuration,
    float BuffAtkPercent,
    float BuffDuration
) : SkillData(StackLimit, SkillDuration, Interval, DmgAtkPercent, StunDuration, BuffAtkPercent, BuffDuration);

public sealed record Hero3027Skill2Config(
    float ReduceArmorPercent,
    int MaxStack,
    float ReduceDuration,
    float BuffLifeStealPercent,
    float BuffAspdPercent,
    float BuffDuration
) : SkillData(ReduceArmorPercent, MaxStack, ReduceDuration, BuffLifeStealPercent, BuffAspdPercent, BuffDuration);

public sealed record Hero3027Skill3Config(
    int StackLimit,
    float DmgHpPercent,
    float HealDmgPercent,
    float AtkBuffValue,
    float AtkBuffLimit
) : SkillData(StackLimit, DmgHpPercent, HealDmgPercent, AtkBuffValue, AtkBuffLimit);

/// <summary>
/// TargetCooldown goes to the base as the fourth value and is not offered through IHasCooldown.
/// TriggerReduceValue is likewise passed on as it is; no threshold is checked here.
/// </summary>
public sealed record Hero3027Skill4Config(
    float ReducePercent,
    float ReduceDuration,
    float TriggerReduceValue,
    float TargetCooldown
) : SkillData(ReducePercent, ReduceDuration, TriggerReduceValue, TargetCooldown);

// Pomelle, The Walking Orchard
public sealed record Hero3028Skill1Config(
    float Cooldown,
    int PetHp,
    float PetDuration,
    float Interval,
    float HealPercent,
    int NumberDebuffRemove
) : SkillData(PetHp, PetDuration, Interval, HealPercent, NumberDebuffRemove), IHasCooldown;

/// <summary>
/// Nine values follow Cooldown in unchanged order, so each base position is the parameter index
/// less one: PoisonChance has index 7 and lands at 6. The ints among them, such as PetHp and
/// DmgTakenAdd, take whole numbers only.
/// </summary>
public sealed record Hero3028Skill2Config(
    float Cooldown,
    int NumberPet,
    int PetHp,
    float PetDuration,
    float PetRange,
    float PetAtk,
    float PetAspd,
    float PoisonChance,
    int DmgTakenAdd,
    float EffectDuration
) : SkillData(NumberPet, PetHp, PetDuration, PetRange, PetAtk, PetAspd, PoisonChance, DmgTakenAdd, EffectDuration), IHasCooldown;

/// <summary>
/// PetHp and PetDuration are at positions 0 and 1 here but at 1 and 2 in Skill2, where NumberPet
/// comes first. Code that reads pet values by position cannot serve both records.
/// </summary>
public sealed record Hero3028Skill3Config(
    int PetHp,
    float PetDuration,
    int PetLimit,
    float Interval,
    int NumberBuff,
    float HealPercent
) : SkillData(PetHp, PetDuration, PetLimit, Interval, NumberBuff, HealPercent);

public sealed record Hero3028Skill4Config(
    float DmgPercent,
    float CritChanceReduce,
    float CritDmgReduce,
    float Duration,
    int NumberStack
) : SkillData(DmgPercent, CritChanceReduce, CritDmgReduce, Duration, NumberStack);

// Odora, Skunk Alchemist
public sealed record Hero3029Skill1Config(float Cooldown, float DmgPercent, float Duration, float ReduceCooldown)
    : SkillData(DmgPercent, Duration, ReduceCooldown),
        IHasCooldown;

public sealed record Hero3029Skill2Config(float Cooldown, float DmgPercent, float ReduceHealPercent, float Duration)
    : SkillData(DmgPercent, ReduceHealPercent, Duration),
        IHasCooldown;

public sealed record Hero3029Skill3Config(float Cooldown, float DmgPercent, float Dmg2Percent)
    : SkillData(DmgPercent, Dmg2Percent),
        IHasCooldown;

/// <summary>
/// ExtendCooldown is an ordinary value at position 1; with no Cooldown in the record, it has
/// nothing of its own to extend.
/// </summary>
public sealed record Hero3029Skill4Config(int StackTrigger, float ExtendCooldown, float DmgPercent)
    : SkillData(StackTrigger, ExtendCooldown, DmgPercent);

// Shiwu, Lion Dancer
public sealed record Hero3030Skill1Config(
    float Cooldown,
    float ShieldPercent,
    float ShieldDuration,
    int PetNumber,
    int PetMax,
    float PetDuration,
    float PetStatPercent,
    float PetHealPercent,
    float PetS1Cooldown,
    float PetS1ShieldDuration,
    float PetS1ShieldValue,
    float PetS2Cooldown,
    float PetS2StunDuration,
    float PetS2StunDmgPercent
)
    : SkillData(
        ShieldPercent,
        ShieldDuration,
        PetNumber,
        PetMax,
        PetDuration,
        PetStatPercent,
        PetHealPercent,
        PetS1Cooldown,
        PetS1ShieldDuration,
        PetS1ShieldValue,
        PetS2Cooldown,
        PetS2StunDuration,
        PetS2StunDmgPercent
    ),
        IHasCooldown;

/// <summary>
/// Duration and StunDuration stand at the two ends of the base list, positions 0 and 5, so the
/// length next to HealPercent is that of the stun.
/// </summary>
public sealed record Hero3030Skill2Config(
    float Cooldown,
    float Duration,
    float DmgReducePercent,
    float DmgPercent,
    int NumberBuff,
    float HealPercent,
    float StunDuration
) : SkillData(Duration, DmgReducePercent, DmgPercent, NumberBuff, HealPercent, StunDuration), IHasCooldown;

public sealed record Hero3030Skill3Config(
    float Cooldown,
    int NumberBuff,
    float ShieldValue,
    float Duration,
    float ExtendDmgPercent
) : SkillData(NumberBuff, ShieldValue, Duration, ExtendDmgPercent), IHasCooldown;

/// <summary>
/// ReduceStatPercent and MaxStack are passed apart: 0.05 with 4 stacks stays as two numbers, not as
/// 0.2. ReduceDuration stands between them and has to stay there to keep MaxStack at position 2.
/// </summary>
public sealed record Hero3030Skill4Config(float ReduceStatPercent, float ReduceDuration, int MaxStack, float ExtendDmgPercent)
    : SkillData(ReduceStatPercent, ReduceDuration, MaxStack, ExtendDmgPercent);

// Fanal, Lighthouse Keeper
public sealed record Hero3031Skill1Config(
    float Cooldown,
    float Duration,
    float Interval,
    float DmgPercent,
    float ArmorPenChance,
    float ArmorPen,
    float TrueDmgTrigger
) : SkillData(Duration, Interval, DmgPercent, ArmorPenChance, ArmorPen, TrueDmgTrigger), IHasCooldown;

/// <summary>
/// TrueDmgTrigger is last here, at position 3, but at position 5 in Skill1, so it cannot be found
/// by one shared position.
/// </summary>
public sealed record Hero3031Skill2Config(int StackTrigger, float DmgPercent, float RootDuration, float TrueDmgTrigger)
    : SkillData(StackTrigger, DmgPercent, RootDuration, TrueDmgTrigger);

public sealed record Hero3031Skill3Config(
    float Cooldown,
    float DmgPercent,
    float StunDuration,
    float MarkDuration,
    int MarkCount,
    float MarkDmgPercent
) : SkillData(DmgPercent, StunDuration, MarkDuration, MarkCount, MarkDmgPercent), IHasCooldown;

/// <summary>
/// Four values fill five places: the null at position 3 keeps TriggerDmgPercent at 4. Taking it out
/// would move that value to 3. The gap exists just in the base call, so the property list gives no
/// hint of it.
/// </summary>
public sealed record Hero3031Skill4Config(
    float Cooldown,
    int NumberTarget,
    float DmgPercent,
    float BlindDuration,
    float TriggerDmgPercent
) : SkillData(NumberTarget, DmgPercent, BlindDuration, null, TriggerDmgPercent), IHasCooldown;

// Meiru, Jade Dragon Dowager
public sealed record Hero3032Skill1Config(
    float Cooldown,
    float DmgPercent,
    float HealPercent,
    float ShieldPercent,
    float ShieldDuration
) : SkillData(DmgPercent, HealPercent, ShieldPercent, ShieldDuration), IHasCooldown;

/// <summary>
/// HpTrigger ends the base list at position 4 although the skill also has a cooldown, so a reader
/// must look at both values.
/// </summary>
public sealed record Hero3032Skill2Config(
    float Cooldown,
    int NumberBuff,
    float HealPercent,
    float BuffAtkPercent,
    float Duration,
    float HpTrigger
) : SkillData(NumberBuff, HealPercent, BuffAtkPercent, Duration, HpTrigger), IHasCooldown;

public sealed record Hero3032Skill3Config(
    float Cooldown,
    int Number,
    float DmgPercent,
    float StunDuration,
    float RemoveShieldChance
) : SkillData(Number, DmgPercent, StunDuration, RemoveShieldChance), IHasCooldown;

/// <summary>
/// RemoveDebuff is an int, not a bool, and stands between two floats. Duration at position 1 and
/// DebuffDuration at 5 are separate lengths. MaxStack is handed on unapplied, so the code that adds
/// stacks has to stop at it.
/// </summary>
public sealed record Hero3032Skill4Config(
    int SkillCount,
    float Duration,
    int RemoveDebuff,
    float DmgPercent,
    float DebuffPercent,
    float DebuffDuration,
    int MaxStack
) : SkillData(SkillCount, Duration, RemoveDebuff, DmgPercent, DebuffPercent, DebuffDuration, MaxStack);
