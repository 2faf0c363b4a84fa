/*
 * Holds the skills of common foes and their bosses as finished rows, grouped by the region they
 * live in. These skills have no levels, so no formula is involved and a number written here is the
 * number in the config. Skilled tells which foes have an entry, and Table turns the entry of one
 * foe into a SkillDataConfig. Both read the same dictionary, so adding an entry is enough to make
 * a foe appear in both. Foes without skills are left out instead of being given an empty list.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units.Enemies;

namespace Emberhold.Content.Config.Skills;

/// <summary>
/// The skills of foes. A common one hits one hero for 150 % of its Damage or all for 80, no more often than every ten seconds;
/// a boss three heroes for 150 every eight, and 100 with what else it knows.
/// </summary>
public static class EnemySkills
{
    /// <summary>
    /// Each array is in skill order, because Table numbers the rows by their place. Rows without
    /// argument names depend on the parameter order of their config type: swapping two number
    /// parameters there would change the meaning of a row here and still compile. Where a row has
    /// an Interval, read its percent together with the duration: 5008's first skill has 30 with an
    /// Interval of 0.5 over 4 seconds, which is eight intervals. Nothing checks the rule of thumb
    /// in the summary, and 4004 has 200 where 4002 has 150. A repeated id would silently replace
    /// the earlier entry.
    /// </summary>
    private static readonly Dictionary<int, SkillData[]> Skills = new()
    {
        // Sunny Meadow
        [4002] = [new Enemy4002Skill1Config(10, 150)],
        [4003] = [new Enemy4003Skill1Config(10, 150)],
        [4004] = [new Enemy4004Skill1Config(10, 200, 5)],
        [4006] =
        [
            new Enemy4006Skill1Config(
                Cooldown: 8,
                BonusAttackPercent: 50,
                SkillAngle: 60,
                NumberWave: 3,
                NumberBulletPerWave: 5,
                TimeToNextWave: 1
            ),
        ],
        [4007] = [new Enemy4007Skill1Config(Cooldown: 8, BonusAttackPercent: 150, StunDuration: 1, MaxJumpDistant: 8)],

        // Amber Dunes
        [5002] = [new Enemy5002Skill1Config(10, 200, 5)],
        [5004] = [new Enemy5004Skill1Config(10, 100, 3)],
        [5006] =
        [
            new Enemy5006Skill1Config(Cooldown: 10, BonusAttackPercent: 100, AdditionalDamage: 10, PerPercentLosingHealth: 10),
        ],
        [5007] = [new Enemy5007Skill1Config(Cooldown: 8, BonusAttackPercent: 150, StunDuration: 1, SkillRadius: 3)],
        [5008] =
        [
            new Enemy5008Skill1Config(Cooldown: 12, BonusAttackPercent: 30, Duration: 4, Interval: 0.5f),
            new Enemy5008Skill2Config(
                Cooldown: 8,
                BonusAttackPercent: 100,
                SkillAngle: 360,
                NumberDirection: 8,
                WaveBetweenDistant: 1.5f,
                BurnDuration: 3
            ),
        ],

        // Ember Peaks
        [6002] = [new Enemy6002Skill1Config(Cooldown: 10, BonusAttackPercent: 25, Interval: 0.5f, Duration: 2)],
        [6003] = [new Enemy6003Skill1Config(Cooldown: 12, SkillRange: 5, BonusAspd: 25, Duration: 5)],
        [6005] = [new Enemy6005Skill1Config(10, 80, 3)],
        [6007] =
        [
            new Enemy6007Skill1Config(15, 6, 5),
            new Enemy6007Skill2Config(
                Cooldown: 8,
                NumberBullet: 5,
                BonusDamagePercent: 100,
                DelayNextTime: 0.4f,
                WarningTime: 1.2f
            ),
        ],
        [6008] =
        [
            new Enemy6008Skill1Config(12, 30, 6),
            new Enemy6008Skill2Config(8, 150),
            new Enemy6008Skill3Config(Cooldown: 20, BuffDuration: 8, AtkBuffPercent: 25, SkillChance: 30, BurnDuration: 3),
        ],
        [6009] =
        [
            new Enemy6009Skill1Config(Cooldown: 12, Duration: 4, BonusAtkPercent: 20, Interval: 0.5f, BurnDuration: 2),
            new Enemy6009Skill2Config(Cooldown: 8, BonusAtkPercent: 150, AtkReducePercent: 20, AtkReduceDuration: 5),
            new Enemy6009Skill3Config(Cooldown: 15, Number: 5, BonusAtkPercent: 80, StunDuration: 1),
            new Enemy6009Skill4Config(
                HpTrigger: 40,
                AspdBuffPercent: 25,
                PhysicDmgReduce: 40,
                BuffDuration: 8,
                BurnTriggerChance: 25,
                BurnDuration: 2
            ),
        ],

        // Frost Hollow. Globlin's blow grows with his Resistance, of which he has little, and the Count's chill is a plain number.
        [7001] = [new Enemy7001Skill1Config(12, 1)],
        [7002] = [new Enemy7002Skill1Config(10, 4, 150)],
        [7003] = [new Enemy7003Skill1Config(12, 40, 5)],
        [7004] = [new Enemy7004Skill1Config(10, 2500, 2)],
        [7005] = [new Enemy7005Skill1Config(Cooldown: 10, Rate: 30, NumberTarget: 2, BonusAttackPercent: 80)],
        [7006] = [new Enemy7006Skill1Config(Cooldown: 12, BonusAttackPercent: 20, Interval: 1, Duration: 4, SlowPercent: 20)],
        [7007] = [new Enemy7007Skill1Config(10, 30, 150)],
        [7008] = [new Enemy7008Skill1Config(Cooldown: 10, BonusAttackPercent: 80, RateStun: 30, Duration: 1)],
        [7009] = [new Enemy7009Skill1Config(8, 150), new Enemy7009Skill2Config(14, 100, 1)],
        [7010] =
        [
            new Enemy7010Skill1Config(15, 40, 6),
            new Enemy7010Skill2Config(Cooldown: 12, Bleed: 500, Interval: 1, Duration: 5),
            new Enemy7010Skill3Config(8, 150),
        ],

        // Gloom Marsh
        [10001] = [new Enemy10001Skill1Config(Cooldown: 10, BonusAttackPercent: 150, JumpRange: 4, Duration: 3)],
        [10004] =
        [
            new Enemy10004Skill1Config(12, [new(10005, 1)], 4),
            new Enemy10004Skill2Config(
                Interval: 3,
                TriggerChance: 25,
                ArrSpider: [new(10005, 1), new(10006, 1), new(10007, 1, IsPrimary: true)],
                Reward: new(0.2f, [new(0.5f, MoneyType.Gold, 200, 400)])
            ),
        ],
        [10009] =
        [
            new Enemy10009Skill1Config(8, 70, 150),
            new Enemy10009Skill2Config(Cooldown: 14, BonusAtkPercent: 100, StunDuration: 1),
        ],
        [10010] =
        [
            new Enemy10010Skill1Config(8, 150),
            new Enemy10010Skill2Config(
                Cooldown: 25,
                TriggerPercent: 50,
                Duration: 5,
                RegenHpPercent: 2,
                Interval: 1,
                DamageReducePercent: 30
            ),
        ],
        [10023] =
        [
            new Enemy10023Skill1Config(Cooldown: 12, NumberTarget: 2, SkillInterval: 1, BonusAtkPercent: 30, RootDuration: 2),
        ],

        // Ember Peaks, the wild side
        [10011] =
        [
            new Enemy10011Skill1Config(Cooldown: 12, BonusAtkPercent: 25, Duration: 4, Interval: 1, BurnDuration: 2),
            new Enemy10011Skill2Config(Cooldown: 8, BonusAtkPercent: 50, StunChance: 15, StunDuration: 1),
        ],
        [10012] =
        [
            new Enemy10012Skill1Config(8, 150, 2),
            new Enemy10012Skill2Config(
                Cooldown: 15,
                NumberBullet: 6,
                BulletDuration: 4,
                BonusAtkHpPercent: 3,
                Interval: 1,
                BurnDuration: 1
            ),
        ],

        // Starlit Ruins
        [10013] = [new Enemy10013Skill1Config(40, 30), new Enemy10013Skill2Config(8, 150, 5)],
        [10014] = [new Enemy10014Skill1Config(10, 1), new Enemy10014Skill2Config(15)],
        [10016] = [new Enemy10016Skill1Config(10, 80)],
        [10017] = [new Enemy10017Skill1Config(14, 30, 4)],
        [10018] = [new Enemy10018Skill1Config(10, 150)],
        [10019] = [new Enemy10019Skill1Config(), new Enemy10019Skill2Config(8, 150), new Enemy10019Skill3Config(12, 100, 3)],
        [10020] = [new Enemy10020Skill1Config(10, 80)],
        [10021] = [new Enemy10021Skill1Config(14, 60, 1)],
        [10022] = [new Enemy10022Skill1Config(Cooldown: 12, SkillRange: 5, NumberAllyInteract: 2, ShieldDuration: 4)],
        [10024] =
        [
            new Enemy10024Skill1Config(8, 150),
            new Enemy10024Skill2Config(
                Cooldown: 14,
                BonusAtkPercent: 100,
                NumberCast: 3,
                IntervalCast: 0.6f,
                DelayImpact: 1.2f,
                ReduceResRatio: 20,
                ReduceResDuration: 5
            ),
        ],
    };

    /// <summary>The foes that know more than hitting.</summary>
    public static IEnumerable<int> Skilled => Skills.Keys;

    /// <summary>
    /// Gives each skill an inner array of one row and sets SkillId to its index: for 5008 the row
    /// with Cooldown 12 gets 0 and the one with Cooldown 8 gets 1. Level is not set here, unlike in
    /// BossSkills.Table, so it keeps the value the row was made with. The id must be one of
    /// Skilled, since the lookup throws a KeyNotFoundException for others. Rows are copied by with,
    /// but only shallowly: lists inside them, such as ArrSpider of 10004, are shared between the
    /// configs of all calls.
    /// </summary>
    public static SkillDataConfig Table(int enemyId) =>
        new() { Skills = [.. Skills[enemyId].Select((row, id) => new[] { row with { SkillId = id } })] };
}
