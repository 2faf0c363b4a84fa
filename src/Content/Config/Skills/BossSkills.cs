/*
 * Supplies the skill numbers of the two world bosses, with one list of four finished rows for each
 * boss. Table picks a list by boss id and wraps it in a SkillDataConfig, numbering the skills by
 * their place in the list. The lists are built once and shared, while each call to Table makes
 * copies of the rows. The place of a row therefore decides its SkillId, and moving a row renumbers
 * the skills after it.
 */
using Emberhold.Config;
using Emberhold.Units.Bosses;

namespace Emberhold.Content.Config.Skills;

/// <summary>The skills of world bosses. Their levels make them stronger, not their skills.</summary>
public static class BossSkills
{
    /// <summary>Grumbold, who got up on the wrong side of the valley.</summary>
    private static readonly SkillData[] Grumbold =
    [
        new Boss20001Skill1Config(Cooldown: 8, NumberAttack: 2, AtkConvertPercent: 75, AtkReducePercent: 20, TimeReduce: 5),
        new Boss20001Skill2Config(10, 100, 3),
        new Boss20001Skill3Config(20, 30, 6),
        new Boss20001Skill4Config(5, 1),
    ];

    /// <summary>Tantara, who practises upstairs.</summary>
    private static readonly SkillData[] Tantara =
    [
        new Boss20002Skill1Config(
            Cooldown: 10,
            AtkConvertPercent: 100,
            ArmorReducePercent: 20,
            TimeStun: 1,
            ArmorReduceDuration: 5
        ),
        new Boss20002Skill2Config(Cooldown: 12, AtkConvertPercent: 100, StackImmortal: 2, TimeReduceCooldown: 0.5f),
        new Boss20002Skill3Config(
            Cooldown: 10,
            AtkConvertPercent: 100,
            NumberTargetLink: 4,
            DamageReducePercent: 15,
            ChanceReduceAspd: 50,
            ReduceAspdRatio: 20,
            ReduceAspdDuration: 4
        ),
        new Boss20002Skill4Config(15, 150, 2),
    ];

    /// <summary>
    /// The order matters here, because Table compares its argument with the first entry to choose
    /// between the lists. With 20001 in front, that id gets Grumbold's rows. If the two ids were
    /// swapped, each boss would get the other's skills, with no error to show it.
    /// </summary>
    public static readonly int[] Bosses = [20001, 20002];

    /// <summary>
    /// Turns the chosen list into one inner array per skill, each holding a single row, since these
    /// skills have only Level 1. SkillId is the zero-based index, so for 20001 the row with
    /// Cooldown 8 gets 0 and the last of the four gets 3. The with expression copies a row before
    /// setting both values, which leaves the shared lists as they were. An id other than Bosses[0]
    /// gets Tantara's rows, so a third boss needs its own list and its own branch here.
    /// </summary>
    public static SkillDataConfig Table(int bossId) =>
        new()
        {
            Skills =
            [
                .. (bossId == Bosses[0] ? Grumbold : Tantara).Select((row, id) => new[] { row with { SkillId = id, Level = 1 } }),
            ],
        };
}
