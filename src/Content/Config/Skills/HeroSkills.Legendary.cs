/*
 * Gives the legendary part of the hero skills: four formulas for each hero from 3001 to 3032, in
 * skill order. A formula takes the SkillWorth of a hero at some level and returns the row for that
 * level. Damage, healing and shields are mostly a share of w.Hit, buffs come from w.Boost or
 * w.BoostAll, and calls such as OfHealth, OfArmor and OfResistance convert a number for skills
 * that build on another stat. Tidy is applied last to such results, and fixed numbers such as
 * cooldowns are written plainly. The Epic property has the same shape, so both can be read in the
 * same way.
 */
using Emberhold.Config;
using Emberhold.Units.Heroes;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    /// <summary>
    /// Each read builds the dictionary anew, so keep the result when looking up several heroes.
    /// Being a property, it also doesn't depend on the order of static field initializers, which C#
    /// leaves open between the parts of a partial class. Limits repeat the step they belong to and
    /// multiply it after Tidy, so they stay whole multiples: 3006 has 5 times its DamageBuff, and
    /// 3027 at level 2 has 45 with a limit of 450. Change both together. 3012 splits its first
    /// skill over three bullets: a share of 0.32 gives 100 * 1.8 / 3 = 60 each before Tidy.
    /// </summary>
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Legendary =>
        new()
        {
            // Imara: noon is hottest for those who already sweat. The limits of skill 3 are told as fractions.
            [3001] =
            [
                w => new Hero3001Skill1Config(
                    Cooldown: 10,
                    AttackDamage: 0,
                    BonusAttackPercent: Tidy((w.Hit(10) - 60) * Few * 0.8f),
                    SlowPercent: 20,
                    SlowTime: 3,
                    HpDoubleDamagePercent: 30,
                    Region: 2.5f
                ),
                w => new Hero3001Skill2Config(Ratio: 25, Damage: 0, BonusAttackPercent: Tidy(w.Hit(4) * Few), Region: 2.5f),
                w => new Hero3001Skill3Config(
                    HpPercent: 50,
                    AttackSpeedPercent: Tidy(w.Always),
                    AttackPerAttackPercent: Tidy(w.Flat(15)),
                    LimitAspBuff: MathF.Round(1.2f * w.Share, 2),
                    LifestealPercent: Tidy(w.Always / 2),
                    HpPerLifesteal: Tidy(w.FlatHealth(15)),
                    LimitLifeStealBuff: MathF.Round(0.6f * w.Share, 2)
                ),
                w => new Hero3001Skill4Config(Tidy(30 * w.Share)),
            ],

            // Vitralda: light goes through everything, so do her colours.
            [3002] =
            [
                w => new Hero3002Skill1Config(12, Tidy(w.Hit(12) * Many), 30),
                w => new Hero3002Skill2Config(
                    BonusAttackValue: 0,
                    BonusMagicResistantPercent: Tidy(w.OfResistance(w.Hit(4) * Many)),
                    TriggerChance: 25,
                    SlowPercent: 20,
                    SlowDuration: 3
                ),
                w => new Hero3002Skill3Config(
                    Cooldown: 20,
                    HpTriggerPercent: 40,
                    BonusShieldPercent: Tidy(w.OfResistance(w.Hit(20) * 0.8f)),
                    Duration: 6,
                    BonusAttackSpeedPercent: 20
                ),
                w => new Hero3002Skill4Config(w.Count(9, 6), 6, 1.5f),
            ],

            // Tern: one good arrow deserves another.
            [3003] =
            [
                w => new Hero3003Skill1Config(
                    Cooldown: 10,
                    NumberAttack: 3,
                    BonusAttackPercent: Tidy(w.Hit(10) * 0.2f),
                    ReduceCooldown: 0.5f
                ),
                w => new Hero3003Skill2Config(4, Tidy(200 * w.Share)),
                w => new Hero3003Skill3Config(
                    NumberStackTrigger: 5,
                    StackDuration: 5,
                    SlowPercent: 20,
                    ArmorReducePercent: Tidy(60 * w.Share),
                    ResistantReducePercent: Tidy(60 * w.Share),
                    AffectDuration: 5
                ),
                w => new Hero3003Skill4Config(Tidy(w.Always / 4), 4),
            ],

            // Rhona: all the weight behind one glove.
            [3004] =
            [
                w => new Hero3004Skill1Config(15, Tidy(w.OfHealth((w.Hit(15) - StunAll) * Few)), 1),
                w => new Hero3004Skill2Config(
                    BaseChance: Tidy(20 * w.Share),
                    AdditionalChance: 0.5f,
                    UnitHpRequire: Tidy(w.FlatHealth(8)),
                    BossDamagePercent: 2,
                    Limit: 12
                ),
                w => new Hero3004Skill3Config(w.Count(5, 12)),
                w => new Hero3004Skill4Config(5, w.Count(3, 6), 1),
            ],

            // Calenda: whoever leaves the party early takes the neighbours along.
            [3005] =
            [
                w => new Hero3005Skill1Config(
                    Cooldown: 10,
                    BonusAttackBaseResistant: Tidy(w.OfResistance(w.Hit(10) * Many)),
                    SkillRange: 5,
                    ImpactDamagePercent: 50,
                    ImpactNumberTarget: 3,
                    ImpactRange: 3
                ),
                w => new Hero3005Skill2Config(
                    Cooldown: 12,
                    BonusAttackBaseResistant: Tidy(w.OfResistance(w.Hit(12) * Few * 0.8f)),
                    MarkDuration: 5,
                    TargetDamageReducePercent: 20,
                    OwnerDamageBuffPercent: 20
                ),
                w => new Hero3005Skill3Config(
                    SkillRange: 6,
                    SkillChance: 15 + 3 * w.Level,
                    UnitStatPercentBaseOwner: 40,
                    UnitLifetime: 10
                ),
                w => new Hero3005Skill4Config(2 + w.Level),
            ],

            // Chuffer: the more passengers, the more steam.
            [3006] =
            [
                w => new Hero3006Skill1Config(
                    Cooldown: 15,
                    BonusAttackBaseArmor: Tidy(w.OfArmor((w.Hit(15) - StunAll) * Few)),
                    StunDuration: 1,
                    DamageBuff: Tidy(w.Flat(12 * w.Share)),
                    MaxBuffValue: 5 * Tidy(w.Flat(12 * w.Share))
                ),
                w => new Hero3006Skill2Config(
                    Cooldown: 15,
                    ShieldBaseArmor: Tidy(w.OfArmor(w.Hit(15) * 0.5f)),
                    Duration: 6,
                    BuffRange: 5
                ),
                w => new Hero3006Skill3Config(Tidy(w.FlatHealth(10)), 2, 16 + 4 * w.Level),
                w => new Hero3006Skill4Config(
                    NumberAttackTrigger: 8,
                    BonusDamageBaseArmorPercent: Tidy(w.OfArmor(w.Hit(8) * Few * 0.6f)),
                    StunChance: 20,
                    Duration: 1
                ),
            ],

            // Flambert: cooks for friends, toasts the rest.
            [3007] =
            [
                w => new Hero3007Skill1Config(
                    Cooldown: 15,
                    BonusAttackBaseMagicResPercent: Tidy(w.OfResistance(w.Hit(15) * Few / 5)),
                    Interval: 1,
                    Duration: 5,
                    BurnDuration: 2
                ),
                w => new Hero3007Skill2Config(
                    BonusAllyAttackPercent: Tidy(w.OfHealth(w.BoostAll(15, 6) * 1.3f)),
                    RegenHpPercent: 2,
                    Duration: 6,
                    Cooldown: 15
                ),
                w => new Hero3007Skill3Config(
                    Cooldown: 15,
                    ReduceTakenDmgPercent: Tidy(w.BoostAll(15, 6) * 0.7f),
                    CapReduceTakenDmgValue: Tidy(w.BoostAll(15, 6) * 0.7f) + 10,
                    BonusReducePercent: 1,
                    BonusReduceRequireHp: Tidy(w.FlatHealth(15)),
                    ShieldDuration: 6,
                    BurnDuration: 2
                ),
                w => new Hero3007Skill4Config(Tidy(w.OfResistance(60 * w.Share)), 4, Tidy(w.OfResistance(w.Hit(5) * Few * 0.8f))),
            ],

            // Libello: faster with every step, and never where the answer lands.
            [3008] =
            [
                w => new Hero3008Skill1Config(
                    Cooldown: 12,
                    TotalBonusAttackPercent: Tidy(w.Hit(12) * 0.6f),
                    FirstDamagePercent: 25,
                    SecondDamagePercent: 50,
                    ReduceSkillCooldown: 0.5f
                ),
                w => new Hero3008Skill2Config(
                    AspPercentPerAttack: 2,
                    AspPercentLimit: Tidy(w.Always),
                    ExpireTime: 3,
                    StackTrigger: 6,
                    DmgPercent: Tidy(100 + 300 * w.Share)
                ),
                w => new Hero3008Skill3Config(Tidy(w.Always), Tidy(100 + 300 * w.Share)),
                w => new Hero3008Skill4Config(Tidy(100 * w.Share)),
            ],

            // Matroya: inside every blast is another one.
            [3009] =
            [
                w => new Hero3009Skill1Config(
                    Cooldown: 10,
                    BonusAttackPercent: Tidy((w.Hit(10) - 3 * Burn) * Few),
                    BonusResistance: Tidy(w.FlatArmor(5)),
                    MaxBonusResistance: 8 * Tidy(w.FlatArmor(5)),
                    BurnDuration: 3
                ),
                w => new Hero3009Skill2Config(
                    ReduceMagicResPercent: Tidy(60 * w.Share),
                    ReduceDuration: 5,
                    BuffAtkPercent: w.Count(2, 4),
                    MaxBuffAtkPercent: 5 * w.Count(2, 4)
                ),
                w => new Hero3009Skill3Config(
                    Cooldown: 15,
                    BonusAspPercent: Tidy(w.Boost(15, 8) * 0.35f),
                    BonusAspBaseMagicRes: 1,
                    AspMagicResRequire: Tidy(w.FlatArmor(10)),
                    BonusAtkPercent: Tidy(w.Boost(15, 8) * 0.35f),
                    BonusAtkBaseMagicRes: 1,
                    AtkMagicResRequire: Tidy(w.FlatArmor(10)),
                    Duration: 6,
                    BonusDuration: 0.5f,
                    MaxBonusDuration: 4
                ),
                w => new Hero3009Skill4Config(
                    Cooldown: 12,
                    BonusAttackPercent: Tidy(w.OfResistance(w.Hit(12) * Many * 0.7f)),
                    MarkDuration: 6,
                    ImpactDmgPercent: Tidy(w.Hit(12) * Many / 2)
                ),
            ],

            // Morrow: three strokes, then the date in the diary.
            [3010] =
            [
                w => new Hero3010Skill1Config(
                    Cooldown: 12,
                    TotalAttackPercent: Tidy(w.Hit(12) * 0.45f),
                    ExecuteMinionHp: 8,
                    ExecuteBossHp: 2,
                    ShieldBaseDealDmg: 10,
                    ShieldDuration: 6,
                    FirstDamagePercent: 30,
                    SecondDamagePercent: 30,
                    ThirdDamagePercent: 40
                ),
                w => new Hero3010Skill2Config(
                    Cooldown: 15,
                    BonusCritPercent: Tidy(w.Boost(15, 6) * 0.45f),
                    BonusAttackPercent: Tidy(w.Boost(15, 6) * 0.45f),
                    ReduceCooldown: 1,
                    Duration: 6
                ),
                w => new Hero3010Skill3Config(Tidy(100 * w.Share), 35),
                w => new Hero3010Skill4Config(20, Tidy(w.OfTheirHealth((w.Hit(5) - 3 * Bleed) * Few)), 3),
            ],

            // Geoda: every blow leaves a crack that the next one finds.
            [3011] =
            [
                w => new Hero3011Skill1Config(
                    Cooldown: 15,
                    BonusAttackPercent: Tidy(w.OfHealth((w.Hit(15) - 150) * 0.3f)),
                    StunDuration: 1,
                    MarkDuration: 6,
                    MarkTrigger: 4,
                    ImpactDamagePercent: Tidy(w.OfHealth(w.Hit(15) * 0.25f))
                ),
                w => new Hero3011Skill2Config(
                    Cooldown: 12,
                    ReduceBase: Tidy(w.Boost(12, 6) * 0.6f),
                    ReduceExtend: 1,
                    HpRequire: Tidy(w.FlatHealth(10)),
                    Duration: 6,
                    MaxReduceValue: Tidy(w.Boost(12, 6) * 0.6f) + 15
                ),
                w => new Hero3011Skill3Config(
                    Cooldown: 12,
                    BonusAttackArmorPercent: Tidy(w.OfArmor((w.Hit(12) - 150) * Few)),
                    StunDuration: 1
                ),
                w => new Hero3011Skill4Config(10, Tidy(w.OfArmor(600 * w.Share))),
            ],

            // Arroya: goes on shooting until somebody takes the bolts away.
            [3012] =
            [
                w => new Hero3012Skill1Config(
                    Cooldown: 15,
                    BonusAttackHpPercent: Tidy(100 * (1 + 2.5f * w.Share) / 3),
                    NumberBullet: 3,
                    Duration: 5,
                    DurationAttackExtend: 0.2f,
                    DurationExtendLimit: 3,
                    KillEnemyReduceCooldown: 1
                ),
                w => new Hero3012Skill2Config(
                    Cooldown: 60,
                    Duration: w.Count(3, 5),
                    BuffAtkPercent: Tidy(100 * w.Share),
                    BuffAspPercent: Tidy(100 * w.Share)
                ),
                w => new Hero3012Skill3Config(
                    Cooldown: 10,
                    NumberBullet: 5,
                    BonusAttackPercent: Tidy(w.Hit(10) * Many * 0.8f),
                    ReduceArmorPercent: 15,
                    Duration: 5
                ),
                w => new Hero3012Skill4Config(4, Tidy(200 * w.Share), 6),
            ],

            // Henna: nobody naps while she counts.
            [3013] =
            [
                w => new Hero3013Skill1Config(25, w.Count(2, 3), Tidy(100 * w.Share)),
                w => new Hero3013Skill2Config(
                    Cooldown: 12,
                    HealBonusPercentAtk: Tidy(w.Hit(12) * 0.5f),
                    NumberTarget: 2,
                    BonusAtkPercent: Tidy(w.OfTheirHealth(w.Hit(12) * 0.15f)),
                    StunDuration: 0.5f
                ),
                w => new Hero3013Skill3Config(
                    Cooldown: 60,
                    BonusAtkPercent: Tidy(100 * w.Share),
                    BonusCritPercent: 15,
                    Duration: 8
                ),
                w => new Hero3013Skill4Config(
                    NumberSkillTrigger: 3,
                    BonusAspValue: Tidy(w.BoostAll(12, 6)),
                    BonusDuration: 6,
                    ReduceAtkPercent: 10,
                    ReduceDuration: 4
                ),
            ],

            // Hue: a long tongue and a longer tail.
            [3014] =
            [
                w => new Hero3014Skill1Config(
                    Cooldown: 8,
                    BonusAtkPercent: Tidy(w.OfResistance(w.Hit(8) * Many)),
                    StackSpecial: 3,
                    SpecialBonusAtkValue: Tidy(w.OfTheirHealth(w.Hit(8) * Many / 2))
                ),
                w => new Hero3014Skill2Config(32 - 2 * w.Level, Tidy(w.FlatArmor(3))),
                w => new Hero3014Skill3Config(
                    Cooldown: 15,
                    Duration: 5,
                    BonusAttackPercent: Tidy(w.OfTheirHealth(w.Hit(15) * Few / 5)),
                    Interval: 1,
                    Distant: 8,
                    AdditionAttackMagicResPercent: Tidy(w.OfResistance(40 * w.Share))
                ),
                w => new Hero3014Skill4Config(
                    Cooldown: 12,
                    BonusAttackHpPercent: Tidy(w.OfTheirHealth(w.Hit(12) * Many)),
                    MarkDuration: 5,
                    ReduceCooldown: 1
                ),
            ],

            // Sporrel: spreads first, bursts later.
            [3015] =
            [
                w => new Hero3015Skill1Config(
                    Cooldown: 10,
                    SkillRange: 5,
                    BonusAtkPercent: Tidy(w.Hit(10) * Many * 0.6f),
                    ImpactDmgHpPercent: Tidy(w.OfTheirHealth(w.Hit(10) * 0.3f)),
                    MarkDuration: 8,
                    TargetCooldown: 3,
                    Limit: 3
                ),
                w => new Hero3015Skill2Config(15, w.Count(3, 5), 30),
                w => new Hero3015Skill3Config(12, Tidy(w.Hit(12) * Few)),
                w => new Hero3015Skill4Config(10, Tidy(w.Hit(10) * Few), 1),
            ],

            // Wallop: the bigger the splash, the drier his friends.
            [3016] =
            [
                w => new Hero3016Skill1Config(
                    Cooldown: 15,
                    BonusAttackHpPercent: Tidy(w.OfHealth((w.Hit(15) - StunAll) * Few)),
                    StunDuration: 1,
                    ReduceCooldownValue: 0.3f,
                    ShieldHpPercent: Tidy(6 * w.Share),
                    ShieldDuration: 6
                ),
                w => new Hero3016Skill2Config(
                    SkillChance: 20,
                    BonusAttackHpPercent: Tidy(w.OfHealth(w.Hit(5) * Few * 0.7f)),
                    ReduceAttackSpeedPercent: 15,
                    DurationReduceAttackSpeed: 3,
                    HealPercent: Tidy(3 * w.Share)
                ),
                w => new Hero3016Skill3Config(
                    MarkDuration: 5,
                    BonusMagicDmgPercent: Tidy(30 * w.Share),
                    BonusPercent: 1,
                    BonusHpRequire: Tidy(w.FlatHealth(20))
                ),
                w => new Hero3016Skill4Config(5, Tidy(12 * w.Share), 5 * Tidy(12 * w.Share)),
            ],

            // Rambert: stands where the blow would have landed.
            [3017] =
            [
                w => new Hero3017Skill1Config(
                    Cooldown: 12,
                    DmgArmorPercent: Tidy(w.OfArmor(w.Hit(12) * 0.3f)),
                    DmgTakenAddPercent: 10,
                    Duration: 5,
                    CooldownExtend: 2
                ),
                w => new Hero3017Skill2Config(
                    Cooldown: 12,
                    NumberTarget: 2,
                    RegenHpPercent: w.Count(1, 3),
                    Duration: 4,
                    NumberBlockDebuff: 2
                ),
                w => new Hero3017Skill3Config(
                    Cooldown: 15,
                    Duration: 6,
                    DmgSplitPercent: 30,
                    DmgTakenSubPercent: Tidy(w.Boost(15, 6) * 0.6f)
                ),
                w => new Hero3017Skill4Config(
                    StackTrigger: 5,
                    DmgHpPercent: Tidy(w.OfTheirHealth(250 * w.Share)),
                    SilenceChance: 30,
                    Duration: 1
                ),
            ],

            // Ora: always on time with somebody else's minutes.
            [3018] =
            [
                w => new Hero3018Skill1Config(12, Tidy(w.Hit(12) * 0.4f), 50),
                w => new Hero3018Skill2Config(
                    Cooldown: 12,
                    NumberBuff: 2,
                    CritChanceBuff: Tidy(w.Boost(12, 6) * 0.35f),
                    CritDamageBuff: Tidy(w.Boost(12, 6) * 0.9f),
                    Duration: 6
                ),
                w => new Hero3018Skill3Config(
                    Cooldown: 15,
                    NumberBuff: 2,
                    HealPercent: Tidy(w.Hit(15) * 0.16f),
                    HealInterval: 1,
                    Duration: 5
                ),
                w => new Hero3018Skill4Config(
                    NumberPassive: 2,
                    NumberTrigger: 4,
                    ShieldPercent: Tidy(w.OfResistance(w.Hit(20) * 0.25f)),
                    Duration: 6,
                    CooldownReduce: 1,
                    NumberActive: 2
                ),
            ],

            // Serico: silk between everybody.
            [3019] =
            [
                w => new Hero3019Skill1Config(
                    Cooldown: 15,
                    SkillDuration: 5,
                    AspdReducePercent: 20,
                    DebuffDuration: 2,
                    HealAtkPercent: Tidy(w.Hit(15) * 0.027f)
                ),
                w => new Hero3019Skill2Config(
                    Cooldown: 12,
                    NumberTarget: 2,
                    Duration: 6,
                    AtkBuffPercent: Tidy(w.Boost(12, 6) * 0.7f)
                ),
                w => new Hero3019Skill3Config(
                    Cooldown: 12,
                    PercentHpTrigger: 50,
                    Interval: 1,
                    RegenAtkPercent: Tidy(w.Hit(12) * 0.18f),
                    ReduceDmgTakenPercent: 20,
                    Duration: 5
                ),
                w => new Hero3019Skill4Config(
                    Cooldown: 15,
                    SkillDuration: 6,
                    RootDuration: 1.5f,
                    NumberAllyBuff: 2,
                    StackBuffPercent: Tidy(20 * w.Share),
                    MaxStackBuffPercent: 5 * Tidy(20 * w.Share)
                ),
            ],

            // Daw: goes for whoever carries the most spoons.
            [3020] =
            [
                w => new Hero3020Skill1Config(10, Tidy(w.Hit(10) * 0.6f), 25),
                w => new Hero3020Skill2Config(3, Tidy(540 * w.Share)),
                w => new Hero3020Skill3Config(
                    Cooldown: 12,
                    AtkBuffPercent: Tidy(w.BoostAll(12, 6)),
                    MaxBuffPercent: 4 * Tidy(w.BoostAll(12, 6)),
                    Duration: 6
                ),
                w => new Hero3020Skill4Config(10, Tidy(w.Hit(10) * 0.7f), Tidy(w.Always)),
            ],

            // Hartwin: fifteen deer, whose hooves meet each foe some eight times, then one beam of light.
            [3021] =
            [
                w => new Hero3021Skill1Config(12, Tidy(w.Hit(12) * Many / 8), 4),
                w => new Hero3021Skill2Config(
                    Cooldown: 10,
                    BonusDmgPercent: Tidy(w.Hit(10) * Many * 0.8f),
                    SlowPercent: 25,
                    SlowDuration: 3,
                    BuffAtkPercent: Tidy(w.Boost(10, 5) * 0.3f),
                    BuffAtkDuration: 5
                ),
                w => new Hero3021Skill3Config(
                    Cooldown: 15,
                    BonusDmgPercent: Tidy((w.Hit(15) - StunAll) * Few),
                    Duration: 1,
                    SpeedPercent: 30
                ),
                w => new Hero3021Skill4Config(
                    Stack: 5,
                    LifeTime: 4,
                    Interval: 0.5f,
                    BonusDmgPercent: Tidy(w.Hit(20) * Few / 8),
                    SlowPercent: 20,
                    InstantKillPercent: 8
                ),
            ],

            // Ulvo: excuse him for ten seconds.
            [3022] =
            [
                w => new Hero3022Skill1Config(
                    Cooldown: 20,
                    Duration: 10,
                    AtkBuffPercent: Tidy(w.Boost(20, 10) / 2),
                    CritChanceBuffPercent: 10,
                    ArmorPenetrationBuffPercent: 20
                ),
                w => new Hero3022Skill2Config(
                    Cooldown: 10,
                    AtkBuffPercent: Tidy(w.Hit(10) * 0.4f),
                    FreezeChance: 30,
                    FreezeDuration: 1
                ),
                w => new Hero3022Skill3Config(
                    Cooldown: 15,
                    AspdBuffPercent: Tidy(w.Boost(15, 6) * 0.45f),
                    ReduceDmgPercentBase: 10,
                    ReduceDmgPercentUnit: 1,
                    ReduceDmgPercentRequire: Tidy(w.Flat(15)),
                    ReduceDmgPercentMax: 10,
                    Duration: 6,
                    TimeExtend: 0.3f,
                    TimeExtendMax: 3
                ),
                w => new Hero3022Skill4Config(
                    HumanHitTrigger: 4,
                    HumanAtkBuffPercent: Tidy(250 * w.Share),
                    HumanHealByHpPercent: 5,
                    HumanCooldownReduceTime: 0.5f,
                    BeastHitTrigger: 3,
                    BeastAtkBuffPercent: Tidy(w.OfTheirHealth(240 * w.Share)),
                    BeastHealByHpPercent: 8,
                    BeastCooldownReduceTime: 0.5f
                ),
            ],

            // Tuska: shy until shaken, then very large.
            [3023] =
            [
                w => new Hero3023Skill1Config(
                    Cooldown: 12,
                    BonusDmgPercent: Tidy(w.OfHealth(w.Hit(12) * 0.3f)),
                    NumberBuff: 2,
                    BlockNumber: w.Count(2, 3),
                    ShieldDuration: 6
                ),
                w => new Hero3023Skill2Config(
                    Cooldown: 8,
                    StackTrigger: 10,
                    ShieldPercent: Tidy(w.OfHealth(500 * w.Share)),
                    ShieldDuration: 5
                ),
                w => new Hero3023Skill3Config(
                    StackTrigger: 6,
                    BonusDmgPercent: Tidy(w.OfHealth((w.Hit(6) - 50) * Few * 0.7f)),
                    FreezeDuration: 0.5f,
                    HealPercent: 10
                ),
                w => new Hero3023Skill4Config(
                    TransformDuration: 10,
                    ShieldPercent: 15 + 3 * w.Level,
                    ShieldDuration: 10,
                    BonusDmgPercent: 4 + 0.5f * w.Level,
                    FreezeDuration: 1.5f,
                    BaseStatBuffPercent: 15 + 5 * w.Level,
                    AspdBuffPercent: 20
                ),
            ],

            // Lotta: something always comes up, now and then all of it.
            [3024] =
            [
                w => new Hero3024Skill1Config(
                    Cooldown: 20,
                    PetDuration: 10,
                    StatPercent: 40,
                    BuffAtkPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffAtkChance: 30,
                    BuffArmorPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffResPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffArmorResChance: 30,
                    BuffShieldPercent: Tidy(w.OfHealth(w.Hit(20) * 0.4f)),
                    BuffShieldChance: 30,
                    AllBuffChance: 10
                ),
                w => new Hero3024Skill2Config(
                    Cooldown: 20,
                    PetDuration: 10,
                    NumberBuff: 2,
                    DodgeChance: 10,
                    BuffAspdPercent: Tidy(w.Boost(20, 10) * 0.35f)
                ),
                w => new Hero3024Skill3Config(
                    Cooldown: 20,
                    PetDuration: 10,
                    Interval: 2,
                    BonusDmgPercent: Tidy(w.OfResistance(w.Hit(20) * 0.03f)),
                    AddDmgTakenPercent: 8,
                    AddDmgTakenDuration: 3
                ),
                w => new Hero3024Skill4Config(
                    Cooldown: 20,
                    PetDuration: 10,
                    Interval: 2,
                    HealPercent: Tidy(w.OfResistance(w.Hit(20) * 0.08f)),
                    CooldownReduce: 0.5f,
                    NumberCooldownReduce: 2
                ),
            ],

            // Sarnai: the horse picks the target, she brings the weather.
            [3025] =
            [
                w => new Hero3025Skill1Config(
                    Cooldown: 12,
                    BonusAtkPercent: Tidy((w.Hit(12) - Stun) / 4),
                    Duration: 2,
                    Interval: 0.5f,
                    CooldownReset: 20,
                    StunDuration: 1
                ),
                w => new Hero3025Skill2Config(3, 3, Tidy(300 * w.Share)),
                w => new Hero3025Skill3Config(
                    Cooldown: 12,
                    BonusAtkPercent: Tidy((w.Hit(12) - 150) * Few),
                    StunDuration: 1,
                    NumberBuffRemove: 1
                ),
                w => new Hero3025Skill4Config(
                    TriggerPercent: 40,
                    BuffAtkPercent: Tidy(150 * w.Share),
                    HealPercent: 10,
                    MountTime: 8,
                    MountHeal: 15 + 3 * w.Level
                ),
            ],

            // Pillar: six small shields, one big plan.
            [3026] =
            [
                w => new Hero3026Skill1Config(
                    Cooldown: 15,
                    ShieldValue: Tidy(w.OfHealth(w.Hit(15) * 0.8f)),
                    Duration: 6,
                    DmgReduce: 20,
                    HpTrigger: 40,
                    RegenPercent: Tidy(w.OfArmor(w.Hit(15) * 0.05f)),
                    RegenDuration: 4,
                    Interval: 1
                ),
                w => new Hero3026Skill2Config(Tidy(80 * w.Share), Tidy(80 * w.Share), Tidy(55 * w.Share)),
                w => new Hero3026Skill3Config(
                    HitTrigger: 8,
                    BonusDmgPercent: Tidy(w.OfHealth(280 * w.Share)),
                    CritChanceReduce: 10,
                    CritDamageReduce: 20,
                    Duration: 5,
                    StunTriggerStack: 3,
                    StunStackExpire: 15,
                    StunDuration: 1
                ),
                w => new Hero3026Skill4Config(4, 25 + 5 * w.Level, w.Count(1, 2)),
            ],

            // Mildred: counts to ten.
            [3027] =
            [
                w => new Hero3027Skill1Config(
                    StackLimit: 10,
                    SkillDuration: 2,
                    Interval: 0.5f,
                    DmgAtkPercent: Tidy((w.Hit(10) - 50) * Few / 4),
                    StunDuration: 0.5f,
                    BuffAtkPercent: 10,
                    BuffDuration: 5
                ),
                w => new Hero3027Skill2Config(
                    ReduceArmorPercent: 4,
                    MaxStack: 5,
                    ReduceDuration: 5,
                    BuffLifeStealPercent: 10,
                    BuffAspdPercent: Tidy(120 * w.Share),
                    BuffDuration: 6
                ),
                w => new Hero3027Skill3Config(
                    StackLimit: 10,
                    DmgHpPercent: Tidy(w.OfTheirHealth(250 * w.Share)),
                    HealDmgPercent: 30,
                    AtkBuffValue: 15 + 15 * w.Level,
                    AtkBuffLimit: 150 + 150 * w.Level
                ),
                w => new Hero3027Skill4Config(
                    ReducePercent: Tidy(60 * w.Share),
                    ReduceDuration: 5,
                    TriggerReduceValue: Tidy(100 * w.Share),
                    TargetCooldown: 10
                ),
            ],

            // Pomelle: the garden does the fighting, and the forgiving.
            [3028] =
            [
                w => new Hero3028Skill1Config(
                    Cooldown: 15,
                    PetHp: 4,
                    PetDuration: 8,
                    Interval: 2,
                    HealPercent: Tidy(w.OfResistance(w.Hit(15) * 0.05f)),
                    NumberDebuffRemove: 1
                ),
                w => new Hero3028Skill2Config(
                    Cooldown: 15,
                    NumberPet: 2,
                    PetHp: 3,
                    PetDuration: 8,
                    PetRange: 5,
                    PetAtk: Tidy(w.Hit(15) / 20),
                    PetAspd: 1,
                    PoisonChance: 30,
                    DmgTakenAdd: 5,
                    EffectDuration: 4
                ),
                w => new Hero3028Skill3Config(
                    PetHp: 2,
                    PetDuration: 6,
                    PetLimit: 2,
                    Interval: 2,
                    NumberBuff: 2,
                    HealPercent: Tidy(150 * w.Share)
                ),
                w => new Hero3028Skill4Config(
                    DmgPercent: Tidy(80 * w.Share),
                    CritChanceReduce: 3,
                    CritDmgReduce: 6,
                    Duration: 5,
                    NumberStack: 5
                ),
            ],

            // Odora: finds the weakest nose.
            [3029] =
            [
                w => new Hero3029Skill1Config(
                    Cooldown: 10,
                    DmgPercent: Tidy(w.Hit(10) * Many),
                    Duration: 4,
                    ReduceCooldown: 0.2f
                ),
                w => new Hero3029Skill2Config(
                    Cooldown: 12,
                    DmgPercent: Tidy(w.Hit(12) * 0.4f),
                    ReduceHealPercent: 40,
                    Duration: 5
                ),
                w => new Hero3029Skill3Config(12, Tidy(w.Hit(12) * Many), Tidy(w.Hit(12) * 0.55f)),
                w => new Hero3029Skill4Config(6, 1, Tidy(w.OfTheirHealth(360 * w.Share))),
            ],

            // Shiwu: the lion bows, then it brings the family.
            [3030] =
            [
                w => new Hero3030Skill1Config(
                    Cooldown: 20,
                    ShieldPercent: Tidy(w.OfHealth(w.Hit(20) * 0.25f)),
                    ShieldDuration: 6,
                    PetNumber: 1,
                    PetMax: 2,
                    PetDuration: 10,
                    PetStatPercent: 40,
                    PetHealPercent: 3,
                    PetS1Cooldown: 5,
                    PetS1ShieldDuration: 4,
                    PetS1ShieldValue: 3,
                    PetS2Cooldown: 6,
                    PetS2StunDuration: 1,
                    PetS2StunDmgPercent: 60
                ),
                w => new Hero3030Skill2Config(
                    Cooldown: 15,
                    Duration: 5,
                    DmgReducePercent: Tidy(w.Boost(15, 5) * 0.45f),
                    DmgPercent: Tidy(w.OfHealth(w.Hit(15) * 0.2f)),
                    NumberBuff: 2,
                    HealPercent: 30,
                    StunDuration: 0.5f
                ),
                w => new Hero3030Skill3Config(
                    Cooldown: 12,
                    NumberBuff: 2,
                    ShieldValue: Tidy(w.OfHealth(w.Hit(12) * 0.4f)),
                    Duration: 6,
                    ExtendDmgPercent: Tidy(w.OfHealth(40 * w.Share))
                ),
                w => new Hero3030Skill4Config(
                    ReduceStatPercent: 3,
                    ReduceDuration: 5,
                    MaxStack: 5,
                    ExtendDmgPercent: Tidy(w.OfHealth(60 * w.Share))
                ),
            ],

            // Fanal: everyone look at the light.
            [3031] =
            [
                w => new Hero3031Skill1Config(
                    Cooldown: 12,
                    Duration: 4,
                    Interval: 1,
                    DmgPercent: Tidy(w.Hit(12) * 0.1f),
                    ArmorPenChance: 30,
                    ArmorPen: 40,
                    TrueDmgTrigger: 20
                ),
                w => new Hero3031Skill2Config(
                    StackTrigger: 5,
                    DmgPercent: Tidy(250 * w.Share),
                    RootDuration: 1,
                    TrueDmgTrigger: 20
                ),
                w => new Hero3031Skill3Config(
                    Cooldown: 12,
                    DmgPercent: Tidy((w.Hit(12) - Stun) * 0.6f),
                    StunDuration: 1,
                    MarkDuration: 8,
                    MarkCount: 4,
                    MarkDmgPercent: Tidy(w.Hit(12) * 0.075f)
                ),
                w => new Hero3031Skill4Config(
                    Cooldown: 12,
                    NumberTarget: 3,
                    DmgPercent: Tidy(w.Hit(12) * Many),
                    BlindDuration: 3,
                    TriggerDmgPercent: 15
                ),
            ],

            // Meiru: tea first, then the dragon.
            [3032] =
            [
                w => new Hero3032Skill1Config(
                    Cooldown: 12,
                    DmgPercent: Tidy(w.OfHealth(w.Hit(12) * 0.2f)),
                    HealPercent: 30,
                    ShieldPercent: 1.5f,
                    ShieldDuration: 6
                ),
                w => new Hero3032Skill2Config(
                    Cooldown: 12,
                    NumberBuff: 2,
                    HealPercent: Tidy(w.OfHealth(w.Hit(12) * 0.4f)),
                    BuffAtkPercent: Tidy(w.OfResistance(w.Boost(12, 6) * 0.3f)),
                    Duration: 6,
                    HpTrigger: 60
                ),
                w => new Hero3032Skill3Config(
                    Cooldown: 10,
                    Number: 3,
                    DmgPercent: Tidy(w.OfResistance((w.Hit(10) - 50) * Few)),
                    StunDuration: 0.5f,
                    RemoveShieldChance: 30
                ),
                w => new Hero3032Skill4Config(
                    SkillCount: 5,
                    Duration: 8,
                    RemoveDebuff: 1,
                    DmgPercent: Tidy(w.OfResistance(50 * w.Share)),
                    DebuffPercent: 4,
                    DebuffDuration: 4,
                    MaxStack: 5
                ),
            ],
        };
}
