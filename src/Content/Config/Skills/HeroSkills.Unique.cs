/*
 * Sets out in formulas what the three skills of each hero from 2001 to 2013 do. `Skills` merges
 * this table with those of the other rarities once, when the static fields are set up; `Table`
 * then looks up a hero's row and hands it to `SkillWorth.Rows`, along with a way to make a
 * `SkillWorth` from hero, level and the hero's factor in `Practice`. A formula meets that factor
 * only through `w`, so plain literals and terms in `w.Level` don't move with it. To shift a whole
 * hero, change `Practice`; to shift one value against the others, change its multiplier here.
 */
using Emberhold.Config;
using Emberhold.Units.Heroes;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    /// <summary>
    /// Stays a property because `Skills` reads it from another part of the class, and static fields
    /// have no set order across parts: as a field it could still be null then. An id repeated in
    /// this table silently replaces the earlier row, while one shared with another rarity throws as
    /// `Skills` is built. Cooldown and duration are typed twice, as setting and as argument, so
    /// `Cooldown: 12` and `w.Boost(12, 6)` must change together. What a side effect costs comes off
    /// before the multiplier and is scaled too: with a hit of 200, `(200 - 60) * Many` gives up 60
    /// times `Many`.
    /// </summary>
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Unique =>
        new()
        {
            // Brekka: quick darts, hidden lily pads, and dangerous when cornered.
            [2001] =
            [
                w => new Hero2001Skill1Config(
                    Cooldown: 10,
                    BonusAttackSpeedPercent: Tidy(w.Boost(10, 5) * 0.7f),
                    BonusAttackSpeedDuration: 5,
                    PoisonChance: 30,
                    PoisonDuration: 4
                ),
                w => new Hero2001Skill2Config(
                    Cooldown: 8,
                    TrapNumberLimit: 2,
                    AdditionalDamagePercent: Tidy(90 * w.Share),
                    Duration: 1.5f,
                    TimeExpired: 20
                ),
                w => new Hero2001Skill3Config(40, Tidy(w.Flat(100 * w.Share))),
            ],

            // Tumbo: every fallen foe is applause, and applause is food.
            [2002] =
            [
                w => new Hero2002Skill1Config(4, Tidy(w.Flat(300 * w.Share)), Tidy(w.OfArmor(300 * w.Share))),
                w => new Hero2002Skill2Config(
                    Cooldown: 12,
                    ReduceTakenDamageValue: Tidy(100 * w.Share),
                    AdditionalDamageValue: Tidy(w.Flat(100 * w.Share)),
                    AdditionalDamageBaseHp: Tidy(w.OfHealth(100 * w.Share)),
                    Duration: 6
                ),
                w => new Hero2002Skill3Config(Tidy(w.FlatArmor(150 * w.Share))),
            ],

            // Zizz: what touches one touches all.
            [2003] =
            [
                w => new Hero2003Skill1Config(
                    Cooldown: 10,
                    BonusAttackPercent: Tidy(w.Hit(10) * Few),
                    BounceLimit: 4,
                    DecreaseAttackPerBounce: Tidy(w.Hit(10) * 0.075f)
                ),
                w => new Hero2003Skill2Config(25, Tidy(w.Hit(4))),
                w => new Hero2003Skill3Config(Tidy(25 * w.Share), 4, 6),
            ],

            // Levra: the mallet speaks up, the moon looks after her own.
            [2004] =
            [
                w => new Hero2004Skill1Config(
                    Cooldown: 12,
                    BonusAttackPercent: Tidy(w.OfResistance((w.Hit(12) - 60) * Many)),
                    SlowPercent: 20,
                    SlowDuration: 3,
                    HealValuePerTarget: Tidy(w.Flat(w.Hit(12) * 0.1f))
                ),
                w => new Hero2004Skill2Config(
                    Cooldown: 15,
                    NumberTarget: 5,
                    ShieldPercentMaxHp: Tidy(w.OfHealth(w.Hit(15) * 0.25f)),
                    BonusAtkPercent: Tidy(w.BoostAll(15, 6) * 0.5f),
                    SkillAllyRadius: 6,
                    Duration: 6
                ),
                w => new Hero2004Skill3Config(1, Tidy(w.Flat(60 * w.Share)), Tidy(w.OfResistance(60 * w.Share))),
            ],

            // Arpell: a chord for the crowd, a solo for the armoured.
            [2005] =
            [
                w => new Hero2005Skill1Config(
                    Cooldown: 10,
                    BonusAttackPercent: Tidy(w.Hit(10) * Many),
                    NumberArrow: 5,
                    SkillAngle: 50,
                    SkillRange: 8
                ),
                w => new Hero2005Skill2Config(4, Tidy(w.OfTheirArmor(400 * w.Share))),
                w => new Hero2005Skill3Config(Tidy(25 * w.Share), 4, 6),
            ],

            // Castella: shares her walls. Her third knock brings down theirs, which is told in the thin walls that foes are born with.
            [2006] =
            [
                w => new Hero2006Skill1Config(
                    Cooldown: 12,
                    BonusAttackPercent: Tidy(w.OfArmor(w.Hit(12) * 0.2f)),
                    BonusArmorValue: Tidy(w.FlatArmor(100 * w.Share)),
                    BonusResistantValue: Tidy(w.FlatArmor(100 * w.Share)),
                    Duration: 6
                ),
                w => new Hero2006Skill2Config(4, 5, Tidy(100 * w.Flat(400 * w.Share) / 8)),
                w => new Hero2006Skill3Config(50, Tidy(100 * w.Share), Tidy(50 * w.Share)),
            ],

            // Gavella: order, silence, and a sentence after the sixth warning.
            [2007] =
            [
                w => new Hero2007Skill1Config(10, Tidy(w.OfResistance((w.Hit(10) - 3 * Burn) * Few)), 3),
                w => new Hero2007Skill2Config(
                    Cooldown: 15,
                    BonusAttackValue: Tidy(w.Flat((w.Hit(15) - 180) * Many)),
                    BonusEnemyResistantPercent: 300,
                    SilentDuration: 1
                ),
                w => new Hero2007Skill3Config(
                    TriggerChance: 25,
                    NumberTriggerAntiHeal: 3,
                    NumberTriggerExecute: 6,
                    BonusAttackOnBoss: Tidy(2400 * w.Share),
                    StackDuration: 10
                ),
            ],

            // Sorbie: two scoops for mages, one very cold one for foes.
            [2008] =
            [
                w => new Hero2008Skill1Config(
                    Cooldown: 12,
                    NumberTarget: 2,
                    BonusAttackPercent: Tidy(w.Boost(12, 6) * 0.45f),
                    HealValue: Tidy(w.Flat(w.Hit(12) * 0.05f)),
                    Duration: 6
                ),
                w => new Hero2008Skill2Config(8, Tidy((w.Hit(8) - Stun) * Few), 1),
                w => new Hero2008Skill3Config(
                    Cooldown: 12,
                    NumberTarget: 2,
                    ReduceMagicDamagePercent: 25 + 5 * w.Level,
                    ReduceMagicDamageDuration: 5,
                    ReduceAttackSpeedPercent: 20,
                    ReduceAttackSpeedDuration: 3
                ),
            ],

            // Maren: the anchor holds. The worse you feel, the heavier it is.
            [2009] =
            [
                w => new Hero2009Skill1Config(
                    Cooldown: 12,
                    BonusAttackValue: Tidy(w.Flat((w.Hit(12) - 1.5f * Stun) * Few)),
                    BonusLosingHpPercent: Tidy(4 + w.Level),
                    Duration: 1.5f
                ),
                w => new Hero2009Skill2Config(
                    Cooldown: 8,
                    BonusAttackValue: Tidy(w.Flat(w.Hit(8) * 0.6f)),
                    BonusTargetAttackPercent: 40,
                    BleedDuration: 3
                ),
                w => new Hero2009Skill3Config(Tidy(100 * w.Share)),
            ],

            // Postilla: never quite where she was. Her chances are told as fractions.
            [2010] =
            [
                w => new Hero2010Skill1Config(
                    Cooldown: 8,
                    BonusAttackValue: Tidy(w.Flat(w.Hit(8) * 0.25f)),
                    BonusAttackPercent: Tidy(w.Hit(8) * 0.25f),
                    SkillRange: 5
                ),
                w => new Hero2010Skill2Config(0.25f, Tidy(w.Flat(w.Hit(4) * Few)), 200),
                w => new Hero2010Skill3Config(0.25f, Tidy(w.Flat(w.Hit(4) * 0.8f)), 300),
            ],

            // Origo: folds a tiger, later two.
            [2011] =
            [
                w => new Hero2011Skill1Config(
                    Cooldown: 12,
                    StatPercent: 20 + 4 * w.Level,
                    Limit: w.Count(1, 2),
                    AttackMeleeRange: 4,
                    AttackRange: 0,
                    CritChance: 5,
                    CritDamage: 50,
                    LifeSteal: 0,
                    AttackSpeed: 1,
                    MoveSpeed: 3.5f,
                    HpRegen: 0,
                    TimeRespawn: 0
                ),
                w => new Hero2011Skill2Config(
                    Cooldown: 12,
                    BonusAtkValue: Tidy(w.Flat(50 * w.Share)),
                    BonusAspPercent: Tidy(w.Boost(12, 6) * 0.5f),
                    Duration: 6
                ),
                w => new Hero2011Skill3Config(25, 5, Tidy(w.OfHealth(150 * w.Share))),
            ],

            // Tamba: everybody marches to his beat.
            [2012] =
            [
                w => new Hero2012Skill1Config(12, Tidy(w.BoostAll(12, 6)), 6),
                w => new Hero2012Skill2Config(10, Tidy(25 * w.Share)),
                w => new Hero2012Skill3Config(6, Tidy(3 * w.Share)),
            ],

            // Tarry: in no hurry to be hurt.
            [2013] =
            [
                w => new Hero2013Skill1Config(15, Tidy(w.Boost(15, 6) * 0.8f), 6),
                w => new Hero2013Skill2Config(Tidy(w.FlatArmor(120 * w.Share)), 50),
                w => new Hero2013Skill3Config(
                    Cooldown: 12,
                    BonusDamageArmorPercent: Tidy(w.OfArmor(w.Hit(12) * 0.2f)),
                    BonusShieldBaseHpPercent: Tidy(w.OfHealth(w.Hit(12) * 0.7f)),
                    Duration: 6
                ),
            ],
        };
}
