namespace Emberhold.Config.Skills;

// The rows of Rare heroes, one skill each.

// Tally, Lamplighter's Apprentice
public sealed record Hero1Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;

// Dobb, Kitchen Guard
public sealed record Hero2Skill1Config(float Cooldown, float BonusAttackPercent, float StunDuration)
    : SkillData(BonusAttackPercent, StunDuration),
        IHasCooldown;

// Purl, Village Knitter
public sealed record Hero3Skill1Config(float Cooldown, float BonusAttackPercent, float SkillDetectRange, float NumberTarget)
    : SkillData(BonusAttackPercent),
        IHasCooldown;

// Rusk, Army Baker
public sealed record Hero4Skill1Config(float Cooldown, float BonusHealPercent, float BonusArmorPercent, float BonusArmorDuration)
    : SkillData(BonusHealPercent, BonusArmorPercent, BonusArmorDuration),
        IHasCooldown;

// Nettle, Hedge Trimmer
public sealed record Hero5Skill1Config(float Cooldown, float BonusAttackPercent, float BleedDuration)
    : SkillData(BonusAttackPercent, BleedDuration),
        IHasCooldown;

// Humble, Beekeeper
public sealed record Hero6Skill1Config(float Cooldown, int NumberTarget, float HealValue, float HealInterval, float HealDuration)
    : SkillData(HealValue, HealDuration),
        IHasCooldown;

// Stave, Cooper's Daughter
public sealed record Hero7Skill1Config(float Cooldown, float ReducePercent, float Duration)
    : SkillData(ReducePercent, Duration),
        IHasCooldown;

// Corker, Ginger-Beer Gunner
public sealed record Hero8Skill1Config(float Cooldown, float BonusAttackPercent) : SkillData(BonusAttackPercent), IHasCooldown;
