using Emberhold.Config;

namespace Emberhold.Content.Config.Skills;

/// <summary>The skills of heroes: one line for each, with what makes it this hero's.</summary>
public static partial class HeroSkills
{
    private static readonly Dictionary<int, Func<SkillWorth, SkillData>[]> Skills = new([
        .. Rare,
        .. Epic,
        .. Unique,
        .. Legendary,
    ]);

    /// <summary>
    /// What fights have shown: some skills bring more than a share of attacks tells, because they meet many foes or save friends, and others less. tools/Career measures it.
    /// </summary>
    private static readonly Dictionary<int, float> Practice = new()
    {
        [5] = 1.5f,
        [6] = 0.7f,
        [8] = 1.4f,
        [1010] = 0.55f,
        [2004] = 0.75f,
        [2013] = 0.7f,
        [3001] = 1.3f,
        [3002] = 1.4f,
        [3003] = 2.1f,
        [3005] = 0.65f,
        [3007] = 2,
        [3008] = 1.8f,
        [3009] = 1.6f,
        [3010] = 2.6f,
        [3012] = 0.65f,
        [3014] = 2.1f,
        [3015] = 0.8f,
        [3016] = 0.8f,
        [3018] = 0.75f,
        [3020] = 0.8f,
        [3021] = 1.15f,
        [3022] = 1.2f,
        [3023] = 0.6f,
        [3025] = 0.8f,
        [3027] = 1.5f,
        [3028] = 0.65f,
        [3029] = 1.4f,
        [3030] = 0.65f,
        [3031] = 0.8f,
        [3032] = 1.25f,
    };

    public static SkillDataConfig Table(int heroId)
    {
        var hero = UnitTables.HeroOf(heroId);
        return new()
        {
            // The first heroes know one skill, whatever they are asked about.
            AnswersAnySkill = heroId is >= 3 and <= 8,
            Skills = SkillWorth.Rows(Skills[heroId], level => new(hero, level, Practice.GetValueOrDefault(heroId, 1))),
        };
    }
}
