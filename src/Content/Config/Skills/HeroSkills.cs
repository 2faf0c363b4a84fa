using Emberhold.Config;

namespace Emberhold.Content.Config.Skills;

/// <summary>The skills of heroes: one line for each, with what makes it this hero's.</summary>
public static partial class HeroSkills
{
    private static readonly Dictionary<int, Func<SkillWorth, SkillData>[]> Skills = new([.. Rare, .. Epic, .. Unique, .. Legendary]);

    public static SkillDataConfig Table(int heroId)
    {
        var hero = UnitTables.HeroOf(heroId);
        return new()
        {
            // The first heroes know one skill, whatever they are asked about.
            AnswersAnySkill = heroId is >= 3 and <= 8,
            Skills = SkillWorth.Rows(Skills[heroId], level => new(hero, level)),
        };
    }
}
