/*
 * Keeps the skill numbers of fourteen eidolons in records that derive from SkillData. Building a
 * record sets its own properties and hands a list of values to the base constructor, where
 * position counts: the order can differ from the parameter order, some values are left out, and a
 * null can hold a place. Two swapped floats still compile, so both lists need a look after a
 * change. A with-expression alters a property but does not run the base constructor call again.
 * Base positions are counted from zero below.
 */
namespace Emberhold.Config.Skills;

// The rows of eidolons, three skills each.

// Tolmar, The Hammer
public sealed record Eidolon9901Skill1Config(float Cooldown, float RatioDamage, float DurationStun)
    : SkillData(RatioDamage, DurationStun),
        IHasCooldown;

/// <summary>
/// CountTrigger stands where Skill1 has its cooldown, and IHasCooldown is left out. Both numbers
/// keep their order, so a row of 5 and 1.2 hands over 5, then 1.2.
/// </summary>
public sealed record Eidolon9901Skill2Config(int CountTrigger, float RatioDamage) : SkillData(CountTrigger, RatioDamage);

/// <summary>
/// MaxTimes is a float, so a reader that needs a whole count has to convert it. With no
/// IHasCooldown, code that works by cooldown does not see this skill.
/// </summary>
public sealed record Eidolon9901Skill3Config(
    float BonusAttackSpeedPercent,
    float BonusAttackSpeedDuration,
    float MaxTimes,
    float ExpireTime
) : SkillData(BonusAttackSpeedPercent, BonusAttackSpeedDuration, MaxTimes, ExpireTime);

// Orrum, The Thunder
public sealed record Eidolon9902Skill1Config(float Cooldown, float RatioDamage, int NumberTarget)
    : SkillData(NumberTarget, RatioDamage),
        IHasCooldown;

public sealed record Eidolon9902Skill2Config(float RatioTrigger, int NumberTarget, float RatioDamageReduce)
    : SkillData(RatioTrigger, NumberTarget, RatioDamageReduce);

public sealed record Eidolon9902Skill3Config(float RatioTrigger, float DurationStun) : SkillData(RatioTrigger, DurationStun);

// Nivara, The First Snow
public sealed record Eidolon9903Skill1Config(
    float Cooldown,
    float BonusAttack,
    float Interval,
    float SlowPercent,
    float LifeTime,
    float TimeToFreeze,
    float FreezeDuration
) : SkillData(BonusAttack, SlowPercent, LifeTime, TimeToFreeze, FreezeDuration), IHasCooldown;

public sealed record Eidolon9903Skill2Config(float Cooldown, float TimeFreeze, float BonusAttack)
    : SkillData(TimeFreeze, BonusAttack),
        IHasCooldown;

/// <summary>
/// NumberTarget is a float here but an int in Eidolon9902Skill1Config, so code that counts targets
/// for both has to convert one of them.
/// </summary>
public sealed record Eidolon9903Skill3Config(float Cooldown, float ReduceAttack, float NumberTarget, float Time)
    : SkillData(ReduceAttack, NumberTarget, Time),
        IHasCooldown;

// Selumo, The Moon
public sealed record Eidolon9904Skill1Config(
    float Cooldown,
    float BonusAttack,
    float Interval,
    float TimeAttack,
    float BonusAttackBuff,
    float TimeBuff
) : SkillData(BonusAttack, TimeAttack, BonusAttackBuff, TimeBuff), IHasCooldown;

public sealed record Eidolon9904Skill2Config(float Cooldown, float BuffAttackSpeed, float TimeBuff)
    : SkillData(BuffAttackSpeed, TimeBuff),
        IHasCooldown;

/// <summary>
/// Duration is declared last but goes in at position 1, which puts NumberTarget at 2 and HealthBuff
/// at 3. Lining the base call up with the parameters would compile and shift three values.
/// </summary>
public sealed record Eidolon9904Skill3Config(
    float Cooldown,
    float BonusAttack,
    float NumberTarget,
    float HealthBuff,
    float Duration
) : SkillData(BonusAttack, Duration, NumberTarget, HealthBuff), IHasCooldown;

// Stellor, The Star
public sealed record Eidolon9905Skill1Config(float Cooldown, float BonusAttack, float NumberTarget, float MagicPenetration)
    : SkillData(BonusAttack, NumberTarget, MagicPenetration),
        IHasCooldown;

public sealed record Eidolon9905Skill2Config(float Cooldown, float Time, float BonusAttack, float ReduceAttack)
    : SkillData(Time, BonusAttack, ReduceAttack),
        IHasCooldown;

public sealed record Eidolon9905Skill3Config(
    float Cooldown,
    float BonusAttack,
    float TimeSilence,
    float ReduceCooldown,
    float Duration
) : SkillData(BonusAttack, TimeSilence, ReduceCooldown, Duration), IHasCooldown;

// Pluviel, The Rain
public sealed record Eidolon9906Skill1Config(
    float Cooldown,
    float RatioConvertHeal,
    float IntervalHeal,
    float DurationHeal,
    float RatioReduceDealDamage
) : SkillData(RatioConvertHeal, IntervalHeal, DurationHeal, RatioReduceDealDamage), IHasCooldown;

public sealed record Eidolon9906Skill2Config(float RatioConvertHeal) : SkillData(RatioConvertHeal);

/// <summary>
/// RangeDetect stays out of the base call, so TimeCooldownReduce is at position 0. It is not a
/// cooldown of this skill, which has none to offer through IHasCooldown.
/// </summary>
public sealed record Eidolon9906Skill3Config(float RangeDetect, float TimeCooldownReduce) : SkillData(TimeCooldownReduce);

// Cindrak, The Last Coal
public sealed record Eidolon9907Skill1Config(
    float Cooldown,
    float BonusAttack,
    float TimeBurn,
    float NumberHeroBuff,
    float BonusBuffAttack,
    float TimeBuffAttack
) : SkillData(BonusAttack, TimeBurn, NumberHeroBuff, BonusBuffAttack, TimeBuffAttack), IHasCooldown;

public sealed record Eidolon9907Skill2Config(float Cooldown, float CountNormalAttack, float BonusAttack, float BonusAttackBurn)
    : SkillData(CountNormalAttack, BonusAttack, BonusAttackBurn),
        IHasCooldown;

public sealed record Eidolon9907Skill3Config(float BonusAttack, float RegenHealth) : SkillData(BonusAttack, RegenHealth);

// Anvara, The Anvil
public sealed record Eidolon9908Skill1Config(
    float Cooldown,
    float RatioArmorConvert,
    float DurationStun,
    float RatioReduceAtk,
    float DurationReduceAtk
) : SkillData(RatioArmorConvert, DurationStun, RatioReduceAtk, DurationReduceAtk), IHasCooldown;

/// <summary>
/// NumberAlly is kept from the base, and the last two values trade places: a shield ratio of 0.3, a
/// reduction of 0.1 and a duration of 6 arrive as 0.3, 6, 0.1.
/// </summary>
public sealed record Eidolon9908Skill2Config(
    float Cooldown,
    int NumberAlly,
    float RatioHpConvertShield,
    float RatioReduceDamage,
    float DurationShield
) : SkillData(RatioHpConvertShield, DurationShield, RatioReduceDamage), IHasCooldown;

/// <summary>
/// The literal 1 fills position 0 whatever the row says, so the parameters start at 1, with
/// DurationShield ahead of the ratios. RatioCounter 0.5, RatioHealing 0.2 and DurationShield 4
/// arrive as 1, 4, 0.5, 0.2. Dropping the 1 would move the other three down by one.
/// </summary>
public sealed record Eidolon9908Skill3Config(float Cooldown, float RatioCounter, float RatioHealing, float DurationShield)
    : SkillData(1, DurationShield, RatioCounter, RatioHealing),
        IHasCooldown;

// Lucerin, The Lamp
public sealed record Eidolon9909Skill1Config(float Cooldown, float BonusAttack) : SkillData(BonusAttack), IHasCooldown;

public sealed record Eidolon9909Skill2Config(float Cooldown, float BonusAttack, float RateSilence, float TimeSilence)
    : SkillData(BonusAttack, RateSilence, TimeSilence),
        IHasCooldown;

public sealed record Eidolon9909Skill3Config(float RateBurn, float TimeBurn) : SkillData(RateBurn, TimeBurn);

// Umbrik, The Shadow
public sealed record Eidolon9910Skill1Config(float Cooldown, float BonusAttack, float TimeBleed, float RangeDetectSkill)
    : SkillData(BonusAttack, TimeBleed),
        IHasCooldown;

public sealed record Eidolon9910Skill2Config(float Cooldown, float BonusAttack, float TimeBuff)
    : SkillData(BonusAttack, TimeBuff),
        IHasCooldown;

public sealed record Eidolon9910Skill3Config(float NumberAttack, float BonusAttack, float BonusAttackBleed)
    : SkillData(NumberAttack, BonusAttack, BonusAttackBleed);

// Vesprax, The Dusk
public sealed record Eidolon9911Skill1Config(
    float Cooldown,
    float RatioConvertAtk,
    float DurationMark,
    float RatioReduceHeal,
    float RangeDetectSkill
) : SkillData(RatioConvertAtk, DurationMark, RatioReduceHeal), IHasCooldown;

/// <summary>
/// RatioConvertAtk is declared first but passed last, at position 3, so the other three stand one
/// place earlier than in the parameter list.
/// </summary>
public sealed record Eidolon9911Skill2Config(
    float RatioConvertAtk,
    float ChanceIgnoreRes,
    float IgnoreResRatio,
    float NumberDragonOrb
) : SkillData(ChanceIgnoreRes, IgnoreResRatio, NumberDragonOrb, RatioConvertAtk);

/// <summary>
/// The five values after Cooldown keep their order, so the base position is the parameter index
/// less one: ResReduceRatio has index 3 and lands at position 2.
/// </summary>
public sealed record Eidolon9911Skill3Config(
    float Cooldown,
    float RatioConvertAtk,
    float DurationDragonEffect,
    float ResReduceRatio,
    float MagicDamageIncreaseRatio,
    float NumberHeroMage
) : SkillData(RatioConvertAtk, DurationDragonEffect, ResReduceRatio, MagicDamageIncreaseRatio, NumberHeroMage), IHasCooldown;

// Aurelin, The Dawn
public sealed record Eidolon9912Skill1Config(float Cooldown, float RatioConvertHp, float DurationShield, int NumberHeroSupport)
    : SkillData(RatioConvertHp, DurationShield, NumberHeroSupport),
        IHasCooldown;

public sealed record Eidolon9912Skill2Config(int StackAttackTrigger, float RatioConvertHp)
    : SkillData(StackAttackTrigger, RatioConvertHp);

/// <summary>
/// Cooldown is used twice here: as the record's cooldown and at position 2 of the base list, where
/// the other eidolon records leave it out. Cooldown 20, MaxFireGem 5, MaxFireGemReturn 2 and
/// RatioConvertHp 0.1 reach the base as 5, 0.1, 20, 2.
/// </summary>
public sealed record Eidolon9912Skill3Config(float Cooldown, int MaxFireGem, int MaxFireGemReturn, float RatioConvertHp)
    : SkillData(MaxFireGem, RatioConvertHp, Cooldown, MaxFireGemReturn),
        IHasCooldown;

// Rosamar, The Rose
public sealed record Eidolon9913Skill1Config(float Cooldown, float EnchantDuration, float AtkBuffPercent, float BuffDuration)
    : SkillData(null, EnchantDuration, AtkBuffPercent, BuffDuration),
        IHasCooldown;

/// <summary>
/// The leading null keeps position 0 occupied, so AtkMresPercent is at 1 and TriggerPercent at 5.
/// Without it the five values would each move down by one.
/// </summary>
public sealed record Eidolon9913Skill2Config(
    float Cooldown,
    float AtkMresPercent,
    float DmgAddPercent,
    float Duration,
    float HealPercent,
    float TriggerPercent
) : SkillData(null, AtkMresPercent, DmgAddPercent, Duration, HealPercent, TriggerPercent), IHasCooldown;

/// <summary>
/// TriggerChance itself fills position 0, where the two skills above pass null, so EnchantDuration
/// is at position 1 here just as it is in Skill1.
/// </summary>
public sealed record Eidolon9913Skill3Config(float TriggerChance, float EnchantDuration, int NumberBuff, float AtkBuffPercent)
    : SkillData(TriggerChance, EnchantDuration, NumberBuff, AtkBuffPercent);

// Thorrick, The Thorn
public sealed record Eidolon9914Skill1Config(float Cooldown, float StunDuration, float DmgAtkPercent, float ReduceDmgPercent)
    : SkillData(null, StunDuration, DmgAtkPercent, ReduceDmgPercent),
        IHasCooldown;

/// <summary>
/// Position 0 is held by null although there is no cooldown, which puts SkillRange at 1 and the two
/// Buff values at 4 and 5.
/// </summary>
public sealed record Eidolon9914Skill2Config(
    float SkillRange,
    float ReduceAtkPercent,
    float ReduceAspdPercent,
    float BuffAtkPercent,
    float BuffAspdPercent
) : SkillData(null, SkillRange, ReduceAtkPercent, ReduceAspdPercent, BuffAtkPercent, BuffAspdPercent);

/// <summary>
/// With null at position 0, the base position equals the parameter index: BuffAspdPercent is 1 in
/// both lists and ReduceDuration is 8 in both. A new parameter has to go in at the same place in
/// each list to keep this match.
/// </summary>
public sealed record Eidolon9914Skill3Config(
    float Cooldown,
    float BuffAspdPercent,
    float BuffLifeSteal,
    float Duration,
    int AttackTrigger,
    float DmgAtkPercent,
    float ReduceChance,
    float ReduceArmorPercent,
    float ReduceDuration
)
    : SkillData(
        null,
        BuffAspdPercent,
        BuffLifeSteal,
        Duration,
        AttackTrigger,
        DmgAtkPercent,
        ReduceChance,
        ReduceArmorPercent,
        ReduceDuration
    ),
        IHasCooldown;
