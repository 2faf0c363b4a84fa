/*
 * Works out the skill numbers of eidolons 9901 to 9914 from formulas instead of storing a finished
 * row per level. Each eidolon has three functions that take a SkillWorth and return a row. Table
 * looks up the unit and hands its functions to SkillWorth.Rows, together with a way to make the
 * worth of a given level. Numbers that don't use the worth stay the same at every level, and the
 * others follow the level, the share or the unit through it. A change in balance can thus be made
 * for all eidolons in ShareAtTop or for one skill in its formula.
 */
using Emberhold.Config;
using Emberhold.Units.Eidolons;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

/// <summary>The skills of eidolons. They stay for moments only, so theirs are worth twice a hero's.</summary>
public static class EidolonSkills
{
    /// <summary>
    /// Given unchanged to the worth of every level, so any growth by level has to come from
    /// SkillWorth or from w.Level in a formula. 0.64 is twice 0.32, the third of the HeroShares in
    /// SkillTables. EidolonShare there holds the same number separately, so changing one leaves the
    /// other as it is.
    /// </summary>
    private const float ShareAtTop = 0.64f;

    /// <summary>
    /// The formulas stand in skill order. Many pass their own Cooldown to w.Hit, and then both
    /// numbers must change together; others count differently, as 9914's third skill does with
    /// Hit(3) for its AttackTrigger of 3. Side effects are paid for before scaling: 9907 takes off
    /// 3 * Burn for a TimeBurn of 3, and 9910 takes off 4 * Bleed for a TimeBleed of 4. Some
    /// numbers grow by level alone: 6 + 2 * w.Level is 8 at level 1 and 12 at level 3. Entries are
    /// set by index, so a repeated id would silently replace the earlier one.
    /// </summary>
    private static readonly Dictionary<int, Func<SkillWorth, SkillData>[]> Skills = new()
    {
        // Tolmar, the Hammer: starts slowly and never quite stops.
        [9901] =
        [
            w => new Eidolon9901Skill1Config(10, Tidy((w.Hit(10) - StunAll) * Few), 1),
            w => new Eidolon9901Skill2Config(4, Tidy(w.Hit(4) * Few)),
            w => new Eidolon9901Skill3Config(
                BonusAttackSpeedPercent: Tidy(20 * w.Share),
                BonusAttackSpeedDuration: 4,
                MaxTimes: 4,
                ExpireTime: 8
            ),
        ],

        // Orrum, the Thunder: cannot whisper.
        [9902] =
        [
            w => new Eidolon9902Skill1Config(10, Tidy(w.Hit(10) * 0.25f), w.Count(4, 6)),
            w => new Eidolon9902Skill2Config(30, 4, 25),
            w => new Eidolon9902Skill3Config(6 + 2 * w.Level, 1),
        ],

        // Nivara, the First Snow: soft, then deep.
        [9903] =
        [
            w => new Eidolon9903Skill1Config(
                Cooldown: 10,
                BonusAttack: Tidy(w.Hit(10) * Few / 5),
                Interval: 1,
                SlowPercent: 30,
                LifeTime: 4,
                TimeToFreeze: 3,
                FreezeDuration: 1
            ),
            w => new Eidolon9903Skill2Config(12, 1, Tidy((w.Hit(12) - StunAll) * Few)),
            w => new Eidolon9903Skill3Config(Cooldown: 10, ReduceAttack: 20 + 4 * w.Level, NumberTarget: 2, Time: 5),
        ],

        // Selumo, the Moon: shines on everybody.
        [9904] =
        [
            w => new Eidolon9904Skill1Config(
                Cooldown: 10,
                BonusAttack: Tidy(w.Hit(10) * Few / 4),
                Interval: 1,
                TimeAttack: 4,
                BonusAttackBuff: w.Count(2, 3),
                TimeBuff: 5
            ),
            w => new Eidolon9904Skill2Config(12, Tidy(w.BoostAll(12, 6)), 6),
            w => new Eidolon9904Skill3Config(
                Cooldown: 12,
                BonusAttack: Tidy(w.Hit(12) * 0.4f),
                NumberTarget: 2,
                HealthBuff: 30,
                Duration: 6
            ),
        ],

        // Stellor, the Star: three foes, chosen carefully.
        [9905] =
        [
            w => new Eidolon9905Skill1Config(
                Cooldown: 8,
                BonusAttack: Tidy(w.Hit(8) * Few),
                NumberTarget: 3,
                MagicPenetration: 30
            ),
            w => new Eidolon9905Skill2Config(Cooldown: 12, Time: 5, BonusAttack: Tidy(w.Hit(12) * Few / 5), ReduceAttack: 15),
            w => new Eidolon9905Skill3Config(
                Cooldown: 12,
                BonusAttack: Tidy(w.Hit(12) * Few / 4),
                TimeSilence: 0.5f,
                ReduceCooldown: 0.5f,
                Duration: 5
            ),
        ],

        // Pluviel, the Rain: waters the team.
        [9906] =
        [
            w => new Eidolon9906Skill1Config(
                Cooldown: 10,
                RatioConvertHeal: Tidy(w.Hit(10) * 0.08f),
                IntervalHeal: 1,
                DurationHeal: 5,
                RatioReduceDealDamage: 15
            ),
            w => new Eidolon9906Skill2Config(Tidy(60 * w.Share)),
            w => new Eidolon9906Skill3Config(6, Tidy(1.5f * w.Share)),
        ],

        // Cindrak, the Last Coal: hates to be alone, so he warms everybody up.
        [9907] =
        [
            w => new Eidolon9907Skill1Config(
                Cooldown: 10,
                BonusAttack: Tidy((w.Hit(10) - 3 * Burn) * Few),
                TimeBurn: 3,
                NumberHeroBuff: 2,
                BonusBuffAttack: Tidy(15 * w.Share),
                TimeBuffAttack: 6
            ),
            w => new Eidolon9907Skill2Config(
                Cooldown: 10,
                CountNormalAttack: 3,
                BonusAttack: Tidy(w.OfHealth(w.Hit(10) * 0.1f)),
                BonusAttackBurn: Tidy(w.OfHealth(w.Hit(10) * 0.15f))
            ),
            w => new Eidolon9907Skill3Config(Tidy(60 * w.Share), 10),
        ],

        // Anvara, the Anvil: gives nothing away, except shelter.
        [9908] =
        [
            w => new Eidolon9908Skill1Config(
                Cooldown: 10,
                RatioArmorConvert: Tidy(w.OfArmor((w.Hit(10) - StunAll) * Few)),
                DurationStun: 1,
                RatioReduceAtk: 15,
                DurationReduceAtk: 5
            ),
            w => new Eidolon9908Skill2Config(
                Cooldown: 12,
                NumberAlly: 3,
                RatioHpConvertShield: Tidy(w.OfHealth(w.Hit(12) * 0.6f)),
                RatioReduceDamage: 20,
                DurationShield: 6
            ),
            w => new Eidolon9908Skill3Config(Cooldown: 12, RatioCounter: 30 + 6 * w.Level, RatioHealing: 10, DurationShield: 6),
        ],

        // Lucerin, the Lamp: one long beam.
        [9909] =
        [
            w => new Eidolon9909Skill1Config(8, Tidy(w.Hit(8) * Few)),
            w => new Eidolon9909Skill2Config(
                Cooldown: 10,
                BonusAttack: Tidy(w.Hit(10) * 0.4f),
                RateSilence: 40,
                TimeSilence: 1.5f
            ),
            w => new Eidolon9909Skill3Config(20 + 4 * w.Level, 3),
        ],

        // Umbrik, the Shadow: one foe at a time, from behind.
        [9910] =
        [
            w => new Eidolon9910Skill1Config(
                Cooldown: 10,
                BonusAttack: Tidy(w.Hit(10) - 4 * Bleed),
                TimeBleed: 4,
                RangeDetectSkill: 6
            ),
            w => new Eidolon9910Skill2Config(12, Tidy(w.Boost(12, 6) * 0.6f), 6),
            w => new Eidolon9910Skill3Config(3, Tidy(150 * w.Share), Tidy(240 * w.Share)),
        ],

        // Vesprax, the Dusk: what he closes stays closed.
        [9911] =
        [
            w => new Eidolon9911Skill1Config(
                Cooldown: 10,
                RatioConvertAtk: Tidy(w.Hit(10) * Few),
                DurationMark: 6,
                RatioReduceHeal: 40,
                RangeDetectSkill: 5
            ),
            w => new Eidolon9911Skill2Config(
                RatioConvertAtk: Tidy(w.Hit(5) * Many),
                ChanceIgnoreRes: 30,
                IgnoreResRatio: 50,
                NumberDragonOrb: 5
            ),
            w => new Eidolon9911Skill3Config(
                Cooldown: 15,
                RatioConvertAtk: Tidy(w.Hit(15) * Few),
                DurationDragonEffect: 6,
                ResReduceRatio: 20,
                MagicDamageIncreaseRatio: 15,
                NumberHeroMage: 3
            ),
        ],

        // Aurelin, the Dawn: nobody sleeps in.
        [9912] =
        [
            w => new Eidolon9912Skill1Config(
                Cooldown: 10,
                RatioConvertHp: Tidy(w.OfHealth(w.Hit(10) * 0.5f)),
                DurationShield: 6,
                NumberHeroSupport: 2
            ),
            w => new Eidolon9912Skill2Config(4, Tidy(w.OfHealth(w.Hit(4) * 0.2f))),
            w => new Eidolon9912Skill3Config(
                Cooldown: 15,
                MaxFireGem: 2,
                MaxFireGemReturn: w.Count(1, 2),
                RatioConvertHp: 25 + 5 * w.Level
            ),
        ],

        // Rosamar, the Rose: everyone loves her.
        [9913] =
        [
            w => new Eidolon9913Skill1Config(
                Cooldown: 8,
                EnchantDuration: 2.5f,
                AtkBuffPercent: Tidy(w.BoostAll(12, 6) * 1.5f),
                BuffDuration: 8
            ),
            w => new Eidolon9913Skill2Config(
                Cooldown: 6,
                AtkMresPercent: Tidy(w.OfResistance(w.Hit(10) * Few)),
                DmgAddPercent: 20,
                Duration: 5,
                HealPercent: 40,
                TriggerPercent: 40
            ),
            w => new Eidolon9913Skill3Config(
                TriggerChance: 15,
                EnchantDuration: 1,
                NumberBuff: 2,
                AtkBuffPercent: Tidy(20 * w.Share)
            ),
        ],

        // Thorrick, the Thorn: makes sure of it.
        [9914] =
        [
            w => new Eidolon9914Skill1Config(
                Cooldown: 10,
                StunDuration: 1,
                DmgAtkPercent: Tidy((w.Hit(10) - StunAll) * Few),
                ReduceDmgPercent: 5
            ),
            w => new Eidolon9914Skill2Config(
                SkillRange: 5,
                ReduceAtkPercent: 10,
                ReduceAspdPercent: 10,
                BuffAtkPercent: Tidy(25 * w.Share),
                BuffAspdPercent: Tidy(12 * w.Share)
            ),
            w => new Eidolon9914Skill3Config(
                Cooldown: 15,
                BuffAspdPercent: 25,
                BuffLifeSteal: 10,
                Duration: 6,
                AttackTrigger: 3,
                DmgAtkPercent: Tidy(w.Hit(3) * Few),
                ReduceChance: 50,
                ReduceArmorPercent: 15,
                ReduceDuration: 4
            ),
        ],
    };

    /// <summary>
    /// Builds a new config on each call by running the eidolon's formulas again, so a caller that
    /// needs it often should keep the result. The id must be a key of Skills as well as known to
    /// UnitTables, because the dictionary lookup throws a KeyNotFoundException for a missing key. A
    /// new eidolon therefore needs an entry in both places before it is asked for here.
    /// </summary>
    public static SkillDataConfig Table(int eidolonId)
    {
        // Looked up once and captured by the lambda below, so the worths of all levels rest on the
        // same stats and class, and only the level differs between them.
        var eidolon = UnitTables.Eidolon(eidolonId);
        return new()
        {
            Skills = SkillWorth.Rows(Skills[eidolonId], level => new(eidolon, eidolon.ClassEidolon, level, ShareAtTop)),
        };
    }
}
