/*
 * Stores the tuning numbers of two bosses in init-only records, one type per skill. A caller fills
 * a record through its constructor, which passes a chosen part of the values, in a fixed order, to
 * the SkillData base. Values left out of that call can still be read as the record's own
 * properties, and skills with a cooldown offer it through IHasCooldown.
 */
namespace Emberhold.Config.Skills;

// The rows of world bosses, four skills each.

// Grumbold, The Mountain That Got Up
public sealed record Boss20001Skill1Config(
    float Cooldown,
    int NumberAttack,
    float AtkConvertPercent,
    float AtkReducePercent,
    float TimeReduce
) : SkillData(AtkReducePercent, TimeReduce), IHasCooldown;

public sealed record Boss20001Skill2Config(float Cooldown, float AtkConvertPercent, float BurnDuration)
    : SkillData(BurnDuration),
        IHasCooldown;

public sealed record Boss20001Skill3Config(float Cooldown, float DamageReducePercent, float DamageReduceDuration)
    : SkillData(DamageReducePercent, DamageReduceDuration),
        IHasCooldown;

/// <summary>
/// A stack count stands in place of a cooldown, so a test for IHasCooldown fails on this record.
/// </summary>
public sealed record Boss20001Skill4Config(int StackTrigger, float StunDuration) : SkillData;

// Tantara, The Upstairs Neighbour
public sealed record Boss20002Skill1Config(
    float Cooldown,
    float AtkConvertPercent,
    float ArmorReducePercent,
    float TimeStun,
    float ArmorReduceDuration
) : SkillData(TimeStun, ArmorReducePercent, ArmorReduceDuration), IHasCooldown;

public sealed record Boss20002Skill2Config(float Cooldown, float AtkConvertPercent, int StackImmortal, float TimeReduceCooldown)
    : SkillData,
        IHasCooldown;

public sealed record Boss20002Skill3Config(
    float Cooldown,
    float AtkConvertPercent,
    int NumberTargetLink,
    float DamageReducePercent,
    float ChanceReduceAspd,
    float ReduceAspdRatio,
    float ReduceAspdDuration
) : SkillData(ChanceReduceAspd, ReduceAspdRatio, ReduceAspdDuration), IHasCooldown;

public sealed record Boss20002Skill4Config(float Cooldown, float AtkConvertPercent, float TimeIncreaseCooldown)
    : SkillData(TimeIncreaseCooldown),
        IHasCooldown;
