using Emberhold.Config;
using Emberhold.Config.Skills;
using Emberhold.Core;

namespace Emberhold.Content.Config.Skills;

/// <summary>
/// The skills of foes. A common one hits one hero for 150 % of its Damage or all for 80, no more often than every ten seconds;
/// a boss three heroes for 150 every eight, and 100 with what else it knows.
/// </summary>
public static class EnemySkills
{
    private static readonly Dictionary<int, SkillData[]> Skills = new()
    {
        // Sunny Meadow
        [4002] = [new Enemy4002Skill1Config(10, 150)],
        [4003] = [new Enemy4003Skill1Config(10, 150, 0.5f)],
        [4004] = [new Enemy4004Skill1Config(10, 200, 5)],
        [4006] = [new Enemy4006Skill1Config(8, 50, 60, 3, 5, 1)],
        [4007] = [new Enemy4007Skill1Config(8, 150, 1, 8)],

        // Amber Dunes
        [5002] = [new Enemy5002Skill1Config(10, 200, 5)],
        [5004] = [new Enemy5004Skill1Config(10, 100, 3)],
        [5006] = [new Enemy5006Skill1Config(10, 100, 10, 10)],
        [5007] = [new Enemy5007Skill1Config(8, 1.5f, 150, 1, 3)],
        [5008] = [new Enemy5008Skill1Config(12, 30, 4, 0.5f), new Enemy5008Skill2Config(8, 100, 360, 8, 1.5f, 3)],

        // Ember Peaks
        [6002] = [new Enemy6002Skill1Config(10, 25, 0.5f, 2)],
        [6003] = [new Enemy6003Skill1Config(12, 5, 25, 5)],
        [6005] = [new Enemy6005Skill1Config(10, 80, 3)],
        [6007] = [new Enemy6007Skill1Config(15, 6, 5), new Enemy6007Skill2Config(8, 5, 100, 0.4f, 1.2f)],
        [6008] =
        [
            new Enemy6008Skill1Config(12, 30, 6),
            new Enemy6008Skill2Config(8, 150),
            new Enemy6008Skill3Config(20, 8, 25, 30, 3),
        ],
        [6009] =
        [
            new Enemy6009Skill1Config(12, 4, 20, 0.5f, 2),
            new Enemy6009Skill2Config(8, 150, 20, 5),
            new Enemy6009Skill3Config(15, 5, 80, 1),
            new Enemy6009Skill4Config(40, 25, 40, 8, 25, 2),
        ],

        // Frost Hollow. Globlin's blow grows with his Resistance, of which he has little, and the Count's chill is a plain number.
        [7001] = [new Enemy7001Skill1Config(12, 0, 1)],
        [7002] = [new Enemy7002Skill1Config(10, 4, 150)],
        [7003] = [new Enemy7003Skill1Config(12, 40, 5)],
        [7004] = [new Enemy7004Skill1Config(10, 2500, 2)],
        [7005] = [new Enemy7005Skill1Config(10, 30, 2, 80)],
        [7006] = [new Enemy7006Skill1Config(12, 20, 1, 4, 20, 2)],
        [7007] = [new Enemy7007Skill1Config(10, 30, 150)],
        [7008] = [new Enemy7008Skill1Config(10, 80, 30, 1)],
        [7009] = [new Enemy7009Skill1Config(8, 150), new Enemy7009Skill2Config(14, 100, 1)],
        [7010] =
        [
            new Enemy7010Skill1Config(15, 40, 6),
            new Enemy7010Skill2Config(12, 500, 1, 5),
            new Enemy7010Skill3Config(8, 150, 50),
        ],

        // Gloom Marsh
        [10001] = [new Enemy10001Skill1Config(10, 150, 4, 3)],
        [10004] =
        [
            new Enemy10004Skill1Config(12, [new(10005, 1)], 4),
            new Enemy10004Skill2Config(
                3,
                25,
                [new(10005, 1), new(10006, 1), new(10007, 1, IsPrimary: true)],
                new(0.2f, [new(0.5f, MoneyType.Gold, 200, 400)])
            ),
        ],
        [10009] = [new Enemy10009Skill1Config(8, 70, 150), new Enemy10009Skill2Config(14, 100, 100, 1)],
        [10010] = [new Enemy10010Skill1Config(8, 150), new Enemy10010Skill2Config(25, 50, 5, 2, 1, 30)],
        [10023] = [new Enemy10023Skill1Config(12, 2, 1, 30, 2)],

        // Ember Peaks, the wild side
        [10011] = [new Enemy10011Skill1Config(12, 25, 4, 1, 2), new Enemy10011Skill2Config(8, 50, 15, 1)],
        [10012] = [new Enemy10012Skill1Config(8, 150, 2), new Enemy10012Skill2Config(15, 6, 5, 4, 3, 1, 1)],

        // Starlit Ruins
        [10013] = [new Enemy10013Skill1Config(40, 30), new Enemy10013Skill2Config(8, 150, 5)],
        [10014] = [new Enemy10014Skill1Config(10, 1), new Enemy10014Skill2Config(15)],
        [10016] = [new Enemy10016Skill1Config(10, 160)],
        [10017] = [new Enemy10017Skill1Config(14, 30, 4)],
        [10018] = [new Enemy10018Skill1Config(10, 150)],
        [10019] = [new Enemy10019Skill1Config(), new Enemy10019Skill2Config(8, 150), new Enemy10019Skill3Config(12, 100, 3)],
        [10020] = [new Enemy10020Skill1Config(10, 80)],
        [10021] = [new Enemy10021Skill1Config(14, 60, 1)],
        [10022] = [new Enemy10022Skill1Config(12, 5, 2, 4)],
        [10024] = [new Enemy10024Skill1Config(8, 150), new Enemy10024Skill2Config(14, 100, 3, 0.6f, 1.2f, 20, 5)],
    };

    /// <summary>The foes that know more than hitting.</summary>
    public static IEnumerable<int> Skilled => Skills.Keys;

    public static SkillDataConfig Table(int enemyId) =>
        new() { Skills = [.. Skills[enemyId].Select((row, id) => new[] { row with { SkillId = id } })] };
}
