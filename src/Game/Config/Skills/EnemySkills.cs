/*
 * Carries the numbers behind enemy skills, one init-only record per skill, plus a small record for
 * the children that a nest spawns. SkillData is built without arguments throughout, so a reader
 * has to know the concrete type and take the values from its named properties. Four records have
 * neither a Cooldown nor IHasCooldown, so code that handles skills by cooldown must allow for
 * their absence. The spider records hold arrays, which record equality compares by reference: two
 * arrays with the same contents do not make two records equal.
 */
namespace Emberhold.Config.Skills;

// The rows of foes: one level only, and no text on any screen.

// Scrumper, Apple Thief
public sealed record Enemy4002Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

// Weatherhen, Off Her Roof
public sealed record Enemy4003Skill1Config(float Cooldown, float BonusAttackPercent, float DelayTime) : SkillData, IHasCooldown;

// Poultice, Field Nurse
public sealed record Enemy4004Skill1Config(float Cooldown, float BonusAttackPercent, float RangeDetectBuff)
    : SkillData,
        IHasCooldown;

// Quivera, Queen of the Puddle Kingdom
public sealed record Enemy4006Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float SkillAngle,
    int NumberWave,
    int NumberBulletPerWave,
    int TimeToNextWave
) : SkillData, IHasCooldown;

// Haymaker, Haystack Champion
public sealed record Enemy4007Skill1Config(float Cooldown, float BonusAttackPercent, float StunDuration, float MaxJumpDistant)
    : SkillData,
        IHasCooldown;

// Aloette, Cactus Nurse
public sealed record Enemy5002Skill1Config(float Cooldown, float BonusAttackPercent, float RangeDetectBuff)
    : SkillData,
        IHasCooldown;

// Tithe, Mummy Taxman
public sealed record Enemy5004Skill1Config(float Cooldown, float BonusAttackPercent, float BonusAttackPercentFormTargetHp)
    : SkillData,
        IHasCooldown;

// Scimmer, Dust Devil
public sealed record Enemy5006Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float AdditionalDamage,
    float PerPercentLosingHealth
) : SkillData, IHasCooldown;

// Napkhet, King of the Long Nap
public sealed record Enemy5007Skill1Config(
    float Cooldown,
    float CastTime,
    float BonusAttackPercent,
    float StunDuration,
    float SkillRadius
) : SkillData, IHasCooldown;

// Hissandra, Oracle of the Hot Sands
public sealed record Enemy5008Skill1Config(float Cooldown, float BonusAttackPercent, float Duration, float Interval)
    : SkillData,
        IHasCooldown;

/// <summary>
/// NumberDirection is an int among floats, so a fractional count does not compile. Parameter names
/// become the property names, so WaveBetweenDistant has to be spelled this way wherever it is read.
/// </summary>
public sealed record Enemy5008Skill2Config(
    float Cooldown,
    float BonusAttackPercent,
    float SkillAngle,
    int NumberDirection,
    float WaveBetweenDistant,
    float BurnDuration
) : SkillData, IHasCooldown;

// Huffkin, Court Bellows
public sealed record Enemy6002Skill1Config(float Cooldown, float BonusAttackPercent, float Interval, float Duration)
    : SkillData,
        IHasCooldown;

// Pepperkin, Court Pepper Pot
public sealed record Enemy6003Skill1Config(float Cooldown, float SkillRange, float BonusAspd, float Duration)
    : SkillData,
        IHasCooldown;

// Roastkin, Chestnut Thrower
public sealed record Enemy6005Skill1Config(float Cooldown, float BonusAttackPercent, float BurnDuration)
    : SkillData,
        IHasCooldown;

// Trivetta, Lady of the Fire Screen
public sealed record Enemy6007Skill1Config(float Cooldown, float Duration, float SkillRange) : SkillData, IHasCooldown;

/// <summary>
/// Cooldown is the one time offered through IHasCooldown; DelayNextTime and WarningTime are plain
/// numbers that must be read from this type itself.
/// </summary>
public sealed record Enemy6007Skill2Config(
    float Cooldown,
    int NumberBullet,
    float BonusDamagePercent,
    float DelayNextTime,
    float WarningTime
) : SkillData, IHasCooldown;

// Simmer, Captain of the Pots
public sealed record Enemy6008Skill1Config(float Cooldown, float AspdBuffPercent, float Duration) : SkillData, IHasCooldown;

/// <summary>
/// Other foes have records with this same parameter list, but record equality also compares the
/// type. A Cooldown of 8 and a bonus of 1.5 here therefore do not equal the same two numbers in
/// Enemy7009Skill1Config.
/// </summary>
public sealed record Enemy6008Skill2Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

/// <summary>
/// BuffDuration comes before the size of the buff, whereas Skill1 has the size first and the
/// duration after it. Both are floats, so a positional call in the wrong order compiles and swaps
/// them.
/// </summary>
public sealed record Enemy6008Skill3Config(
    float Cooldown,
    float BuffDuration,
    float AtkBuffPercent,
    float SkillChance,
    float BurnDuration
) : SkillData, IHasCooldown;

// Baron Clinker, Baron of All Sparks
public sealed record Enemy6009Skill1Config(
    float Cooldown,
    float Duration,
    float BonusAtkPercent,
    float Interval,
    float BurnDuration
) : SkillData, IHasCooldown;

/// <summary>
/// Two percents stand side by side, and in a constructor call just their position tells them apart.
/// Named arguments keep BonusAtkPercent and AtkReducePercent from changing places.
/// </summary>
public sealed record Enemy6009Skill2Config(float Cooldown, float BonusAtkPercent, float AtkReducePercent, float AtkReduceDuration)
    : SkillData,
        IHasCooldown;

public sealed record Enemy6009Skill3Config(float Cooldown, int Number, float BonusAtkPercent, float StunDuration)
    : SkillData,
        IHasCooldown;

/// <summary>
/// HpTrigger stands where this foe's other three skills have Cooldown, so code that goes through
/// his skills by cooldown has to deal with this one by its type. BuffDuration and BurnDuration are
/// separate lengths and neither is derived from the other.
/// </summary>
public sealed record Enemy6009Skill4Config(
    float HpTrigger,
    float AspdBuffPercent,
    float PhysicDmgReduce,
    float BuffDuration,
    float BurnTriggerChance,
    float BurnDuration
) : SkillData;

// Shushet, Snow Librarian
public sealed record Enemy7001Skill1Config(float Cooldown, float BonusAttackPercent, float Duration) : SkillData, IHasCooldown;

// Lutz, Ice Skater
public sealed record Enemy7002Skill1Config(float Cooldown, int CountAttack, float BonusAttackPercent) : SkillData, IHasCooldown;

// Iglet, Igloo Crab
public sealed record Enemy7003Skill1Config(float Cooldown, float ReducePhysicAttackPercent, float Duration)
    : SkillData,
        IHasCooldown;

// Globlin, Snow-Globe Goblin
public sealed record Enemy7004Skill1Config(float Cooldown, float BonusAttackPercent, float SkillAllyRadius)
    : SkillData,
        IHasCooldown;

// Parsnip, Well-Armed Snowman
public sealed record Enemy7005Skill1Config(float Cooldown, float Rate, float NumberTarget, float BonusAttackPercent)
    : SkillData,
        IHasCooldown;

// Downpour, Blizzard Goose
public sealed record Enemy7006Skill1Config(
    float Cooldown,
    float BonusAttackPercent,
    float Interval,
    float Duration,
    float SlowPercent,
    float DurationSlow
) : SkillData, IHasCooldown;

// Codger, Walrus Fishmonger
public sealed record Enemy7007Skill1Config(float Cooldown, float Rate, float BonusAttackPercent) : SkillData, IHasCooldown;

// Avalamb, Rolling Lamb
public sealed record Enemy7008Skill1Config(float Cooldown, float BonusAttackPercent, float RateStun, float Duration)
    : SkillData,
        IHasCooldown;

// Nanna Muffle, Giantess with the Mittens
public sealed record Enemy7009Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

/// <summary>
/// Adds a Duration to what Skill1 has, but the two types are not related by inheritance, so code
/// written for Skill1 does not accept this record.
/// </summary>
public sealed record Enemy7009Skill2Config(float Cooldown, float BonusAttackPercent, float Duration) : SkillData, IHasCooldown;

// Count Ajar, Who Never Shuts a Door
public sealed record Enemy7010Skill1Config(float Cooldown, float ReduceAttackPercent, float Duration) : SkillData, IHasCooldown;

/// <summary>
/// A Duration of 3 with an Interval of 0.5 spans six intervals. That count is not stored, so a
/// reader that needs it must work it out, and must not divide by an Interval of zero.
/// </summary>
public sealed record Enemy7010Skill2Config(float Cooldown, float Bleed, float Interval, float Duration) : SkillData, IHasCooldown;

/// <summary>
/// Shares ReduceAttackPercent with Skill1 but has no Duration, so common code cannot count on a
/// length coming with the reduction.
/// </summary>
public sealed record Enemy7010Skill3Config(float Cooldown, float BonusAttackPercent, float ReduceAttackPercent)
    : SkillData,
        IHasCooldown;

// Coffrey, Perfectly Normal Chest
public sealed record Enemy10001Skill1Config(float Cooldown, float BonusAttackPercent, float JumpRange, float Duration)
    : SkillData,
        IHasCooldown;

// Spindlenook, Spider Nursery
public sealed record Enemy10004Skill1Config(float Cooldown, SpiderSpawn[] ArrSpider, int Limit) : SkillData, IHasCooldown;

/// <summary>
/// Works from an Interval and a TriggerChance, with no IHasCooldown, unlike Skill1. ArrSpider is
/// the very array the caller passed in, so replacing one of its elements later shows in this
/// record, and in other records built from the same array.
/// </summary>
public sealed record Enemy10004Skill2Config(float Interval, float TriggerChance, SpiderSpawn[] ArrSpider, DropRewardMinMax Reward)
    : SkillData;

// Mossop, Do Not Wake
public sealed record Enemy10009Skill1Config(float Cooldown, float BonusAtkPercent, float BonusAtkPercentSpecial)
    : SkillData,
        IHasCooldown;

/// <summary>
/// BonusSpeedPercent comes second here, where Skill1 has BonusAtkPercent. A positional row copied
/// from Skill1 would put the attack bonus into the speed.
/// </summary>
public sealed record Enemy10009Skill2Config(float Cooldown, float BonusSpeedPercent, float BonusAtkPercent, float StunDuration)
    : SkillData,
        IHasCooldown;

// Auntie Blup, Bubble Witch of the Gloom
public sealed record Enemy10010Skill1Config(float Cooldown, float BonusAtkPercent) : SkillData, IHasCooldown;

/// <summary>
/// Cooldown and TriggerPercent stand side by side and the record does not combine them; that is
/// left to the code that reads it. RegenHpPercent is kept apart from Interval too, so a Duration of
/// 6 and an Interval of 1.5 give four intervals, with no total stored.
/// </summary>
public sealed record Enemy10010Skill2Config(
    float Cooldown,
    float TriggerPercent,
    float Duration,
    float RegenHpPercent,
    float Interval,
    float DamageReducePercent
) : SkillData, IHasCooldown;

// Crackling, Boar of the Peaks
public sealed record Enemy10011Skill1Config(
    float Cooldown,
    float BonusAtkPercent,
    float Duration,
    float Interval,
    float BurnDuration
) : SkillData, IHasCooldown;

/// <summary>
/// StunChance is stored as given, with no scale set here, so the row and its reader have to agree
/// on whether a half is written 0.5 or 50.
/// </summary>
public sealed record Enemy10011Skill2Config(float Cooldown, float BonusAtkPercent, float StunChance, float StunDuration)
    : SkillData,
        IHasCooldown;

// Duchess Squib, Firework Maker
public sealed record Enemy10012Skill1Config(float Cooldown, float BonusAtkPercent, float BurnDuration) : SkillData, IHasCooldown;

/// <summary>
/// NumberBullet is a float here and an int in Enemy6007Skill2Config, so shared code has to convert.
/// BulletDuration, Interval and BurnDuration are three separate times, and BonusAtkHpPercent sits
/// between the first two.
/// </summary>
public sealed record Enemy10012Skill2Config(
    float Cooldown,
    float NumberBullet,
    float SkillRange,
    float BulletDuration,
    float BonusAtkHpPercent,
    float Interval,
    float BurnDuration
) : SkillData, IHasCooldown;

// Clatterby, Armour with Nobody In
public sealed record Enemy10013Skill1Config(float HpPercentBelow, float BonusAspdValue) : SkillData;

/// <summary>
/// Skill1 of this foe has HpPercentBelow and no cooldown, so a search by IHasCooldown finds just
/// this one of the two.
/// </summary>
public sealed record Enemy10013Skill2Config(float Cooldown, float BonusAttackPercent, float HealBaseHpPercent)
    : SkillData,
        IHasCooldown;

// Sproing, Runaway Jack-in-the-Box
public sealed record Enemy10014Skill1Config(float Cooldown, float Duration) : SkillData, IHasCooldown;

/// <summary>
/// Cooldown is the whole content, so the type itself is what tells this skill from others; the
/// numbers cannot.
/// </summary>
public sealed record Enemy10014Skill2Config(float Cooldown) : SkillData, IHasCooldown;

// Mopstone, Gargoyle Cleaner
public sealed record Enemy10016Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

// Hingeworth, Night Doorman
public sealed record Enemy10017Skill1Config(float Cooldown, float ReducePercent, float Duration) : SkillData, IHasCooldown;

// Squint, Star Gunner
public sealed record Enemy10018Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

// Encorio, Who Dies Beautifully
public sealed record Enemy10019Skill1Config : SkillData;

/// <summary>
/// Skill1 of this foe takes no parameters and has no cooldown, so code that expects numbers or a
/// cooldown can start only with this record.
/// </summary>
public sealed record Enemy10019Skill2Config(float Cooldown, float BonusAttackPercent) : SkillData, IHasCooldown;

public sealed record Enemy10019Skill3Config(float Cooldown, float BonusAttackPercent, float BleedDuration)
    : SkillData,
        IHasCooldown;

// Chimelet, Quarter-Hour Bell
public sealed record Enemy10020Skill1Config(float Cooldown, int BonusAttackPercent) : SkillData, IHasCooldown;

// Tollard, Midnight Bell
public sealed record Enemy10021Skill1Config(float Cooldown, int BonusAtk, float EffectDuration) : SkillData, IHasCooldown;

// Parasolo, Cloakroom Keeper
public sealed record Enemy10022Skill1Config(float Cooldown, float SkillRange, int NumberAllyInteract, float ShieldDuration)
    : SkillData,
        IHasCooldown;

// Huggleroot, Lonely Stump
public sealed record Enemy10023Skill1Config(
    float Cooldown,
    int NumberTarget,
    float SkillInterval,
    float BonusAtkPercent,
    float RootDuration
) : SkillData, IHasCooldown;

// Director Noctule, Head of the Night Shift
public sealed record Enemy10024Skill1Config(float Cooldown, float BonusAtkPercent) : SkillData, IHasCooldown;

/// <summary>
/// NumberCast is an int and is followed by four floats in a row, so the compiler catches a
/// fractional cast count but not a mix-up among the interval, the delay, the ratio and the
/// duration.
/// </summary>
public sealed record Enemy10024Skill2Config(
    float Cooldown,
    float BonusAtkPercent,
    int NumberCast,
    float IntervalCast,
    float DelayImpact,
    float ReduceResRatio,
    float ReduceResDuration
) : SkillData, IHasCooldown;

/// <summary>Little ones that a nest lets out.</summary>
public sealed record SpiderSpawn(int ChildId, int ChildNumber, bool IsBoss = false, bool IsScale = false, bool IsPrimary = false);
