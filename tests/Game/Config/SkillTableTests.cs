/*
 * Tests skill tables from two sides: a small table built by hand pins down what the lookups
 * answer, and the game's own tables are walked to find rows, texts and icons that don't fit each
 * other. The walking tests go from UnitTables to the matching SkillTables entry, gather what is
 * wrong as readable lines and expect that list to be empty, so one failure names all offenders at
 * once. Two of them pick properties by a regex on their names and first assert that something was
 * picked, as an empty pick would pass unnoticed.
 */
using System.Text.RegularExpressions;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Heroes;
using Emberhold.Units.Heroes;

namespace Emberhold.Tests;

public sealed partial class SkillTableTests
{
    /// <summary>
    /// The outer list is indexed by skill from 0, the inner one holds the levels from 1 up. The
    /// first number of skill 0 is 5 + 5 * level, so its levels hold 10, 15 and 20, while its other
    /// numbers stay the same.
    /// </summary>
    private static readonly SkillDataConfig Three = new()
    {
        Skills =
        [
            [.. Enumerable.Range(1, 3).Select(level => new Hero1001Skill1Config(5 + 5 * level, 12, 1, 2650) { Level = level })],
            [new Hero1001Skill2Config(150, 4) { SkillId = 1, Level = 1 }],
        ],
    };

    [Theory]
    [InlineData(2, "10/<color=#FF4248>15</color>/20")]
    [InlineData(-1, "10/15/20")]
    public void Values_of_all_levels_are_told_with_the_own_one_marked(int level, string told)
    {
        // Level 2 is the middle row, so 15 is marked; no row has level -1, so none is. A number
        // that is alike at all levels is told once, as 2,650. Places without a number stay empty,
        // but the array keeps its full length.
        var details = Three.GetSkillDetails(0, level)!;
        Assert.Equal(SkillText.MostValues, details.Length);
        Assert.Equal(("2,650", told, ""), (details[0], details[1], details[2]));
    }

    [Fact]
    public void Nothing_is_told_of_what_a_skill_does_not_have()
    {
        // A skill without a cooldown and a level past the last one both give an empty text,
        // whereas a skill index past the end gives null for the details. Callers have to be ready
        // for both answers.
        Assert.Equal("12", Three.GetSkillCooldown(0, 1));
        Assert.Equal("", Three.GetSkillCooldown(1, 1));
        Assert.Equal("", Three.GetSkillCooldown(0, 9));
        Assert.Null(Three.GetSkillDetails(2, 1));
        Assert.Null(Three.GetBuffData(0, 1));
        Assert.Equal(SkillTables.Hero(5).GetSkillDetails(0, 1), SkillTables.Hero(5).GetSkillDetails(4, 1));
    }

    [Fact]
    public void Every_skill_has_a_name_an_icon_and_a_text_that_speaks_of_its_own_numbers()
    {
        // Each table is paired with the pattern of its text keys, in which # stands for the
        // skill's index from 0. The index isn't at the end for bosses, so a common beginning
        // wouldn't do.
        var heroes = UnitTables.Heroes.Select(hero => (SkillTables.Hero(hero.Id), $"hero/hero_skill_desc_{hero.Id}_#"));
        var eidolons = UnitTables.Eidolons.Select(id => (SkillTables.Eidolon(id), $"eidolon/eidolon_skill_desc_{id}_#"));
        var pets = UnitTables.Pets.Select(id => (SkillTables.Pet(id), $"pet/pet_{id}_skill_desc_#"));
        var bosses = SkillTables.Bosses.Select(id => (SkillTables.Boss(id), $"world_boss/world_boss_{id}_skill_#_desc"));
        // A lookup bears a key that comes twice and answers an unknown one with an empty sequence.
        // The query below relies on that to report a missing text instead of throwing.
        var texts = Directory
            .EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "Content", "texts"), "*.tsv")
            .SelectMany(file =>
                File.ReadLines(file)
                    .Select(line => line.Split('\t'))
                    .Where(cells => cells.Length > 1)
                    .Select(cells => ($"{Path.GetFileNameWithoutExtension(file)}/{cells[0]}", cells[1]))
            )
            .ToLookup(text => text.Item1, text => text.Item2);

        var icons = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "Content", "art", "icons-skills.tsv"))
            .Select(line => string.Join(' ', line.Split('\t').Take(2)))
            .ToHashSet();

        // Faults are tried in order and the first one is reported, so a text is known to exist
        // before its places are read. For hero/hero_skill_desc_1001_0 the name is sought under
        // hero/hero_skill_name_1001_0 and the icon under "1001 1", because the icon list counts
        // skills from 1. A place {1} is a fault when details[1] is empty or 0 at level 1.
        var wrong =
            from unit in heroes.Concat(eidolons).Concat(pets).Concat(bosses)
            from skill in Enumerable.Range(0, unit.Item1.GetNumberSkill())
            let key = unit.Item2.Replace("#", $"{skill}")
            let details = unit.Item1.GetSkillDetails(skill, 1)!
            let text = texts[key].FirstOrDefault()
            let icon = $"{Number().Match(key)} {skill + 1}"
            let fault = text is null ? "there is no such text"
            : !texts.Contains(key.Replace("_desc", "_name")) ? "it has no name"
            : !icons.Contains(icon) ? $"there is no '{icon}' in art/icons-skills.tsv"
            : Placeholder().Matches(text).Any(match => details[int.Parse(match.Groups[1].Value)] is "" or "0") ? text
            : null
            where fault != null
            select $"{key}: {fault}";
        Assert.Empty(wrong);
    }

    /// <summary>A common hero has one skill, each rarity above one more.</summary>
    [Fact]
    public void Every_hero_has_as_many_skills_as_can_be_learned()
    {
        // The classes are sought by name through reflection, which gives null for an unknown name.
        // With two learned skills, Skill1 and Skill2 must exist and Skill3 to Skill9 must not; a
        // class beyond the skills of the hero's table is a fault too.
        var wrong =
            from hero in UnitTables.Heroes
            let learned = new HeroItem(hero.Id, hero.Rarity).Skills.Count
            let known = SkillTables.Hero(hero.Id).GetNumberSkill()
            from skill in Enumerable.Range(1, 9)
            let name = $"Hero{hero.Id}Skill{skill}"
            let isWritten = typeof(Hero).Assembly.GetType($"{typeof(Hero).Namespace}.{name}") != null
            where isWritten != (skill <= learned) || isWritten && skill > known
            select $"{name} {(isWritten ? "can never be learned" : "is missing")}: a hero of the rarity {hero.Rarity} has {learned} skills";
        Assert.Empty(wrong);
    }

    /// <summary>"1% more per 120 Health": a hero who raises such a skill has no more Health than a moment ago.</summary>
    [Fact]
    public void A_raised_skill_asks_no_more_of_its_hero()
    {
        // The properties come from the type of the first row and are read from all rows, so the
        // levels of one skill must share a type. The cast unboxes: a matching property that isn't
        // a float throws here.
        var asked = (
            from hero in UnitTables.Heroes
            from levels in SkillTables.Hero(hero.Id).Skills
            from number in levels[0].GetType().GetProperties()
            where Asked().IsMatch(number.Name)
            select (Name: $"{hero.Id} {number.Name}", Values: levels.Select(row => (float)number.GetValue(row)!).ToArray())
        ).ToList();
        Assert.NotEmpty(asked);
        // Equal neighbours pass: 120, 110, 110 is already in descending order, 120, 130 is not.
        Assert.Empty(
            asked.Where(number => !number.Values.SequenceEqual(number.Values.OrderDescending())).Select(number => number.Name)
        );
    }

    /// <summary>"1% more per 220 Damage" ends somewhere, and "heals the most hurt" somebody: who isn't told expects more than the skill gives.</summary>
    [Fact]
    public void How_much_a_skill_gives_at_most_and_to_how_many_is_told()
    {
        // The row of the highest level stands for the whole skill. Convert takes whole numbers as
        // well as floats, which a cast of the boxed value would not.
        var limits = (
            from unit in UnitTables
                .Heroes.Select(hero => SkillTables.Hero(hero.Id))
                .Concat(UnitTables.Eidolons.Select(SkillTables.Eidolon))
            from levels in unit.Skills
            from number in levels[^1].GetType().GetProperties()
            where Limit().IsMatch(number.Name)
            let value = Convert.ToSingle(number.GetValue(levels[^1]))
            // One alone is told in words.
            where value != 1
            select (Row: levels[^1], number.Name, Value: value)
        ).ToList();
        Assert.NotEmpty(limits);
        // Limits are compared as the text that SkillText.Value makes of them. A limit of 0.3 is
        // told by 0.3, 30 or 1.3, a limit of 4 by 4, 400 or 5.
        Assert.Empty(
            limits.Where(limit => !IsTold(limit.Row, limit.Value)).Select(limit => $"{limit.Row.GetType().Name} {limit.Name}")
        );

        // Some are shares, and some don't count the first one.
        static bool IsTold(SkillData row, float most) =>
            Enumerable
                .Range(0, SkillText.MostValues)
                .Select(place => row.GetSkillDesc(place, 0))
                .Intersect(new[] { most, 100 * most, most + 1 }.Select(value => SkillText.Value(value)))
                .Any();
    }

    /// <summary>Players pay for the levels. Some numbers grow in steps, so two neighbours may be alike.</summary>
    [Fact]
    public void Every_skill_grows()
    {
        var skills = UnitTables
            .Heroes.Select(hero => SkillTables.Hero(hero.Id))
            .Concat(UnitTables.Eidolons.Select(SkillTables.Eidolon))
            .Concat(UnitTables.Pets.Select(SkillTables.Pet))
            .SelectMany(unit => unit.Skills);
        // All told values of the first and the last level are compared together, so one growing
        // number is enough. A skill with a single level fails, since both ends are then the same
        // row.
        Assert.Empty(skills.Where(levels => Told(levels[0]) == Told(levels[^1])).Select(levels => levels[0].GetType().Name));

        static string Told(SkillData row) =>
            string.Join(' ', Enumerable.Range(0, SkillText.MostValues).Select(number => row.GetSkillDesc(number, 0)));
    }

    [GeneratedRegex(@"\{(\d)\}")]
    private static partial Regex Placeholder();

    [GeneratedRegex("Require|^(Attack|Hp)Per")]
    private static partial Regex Asked();

    [GeneratedRegex("Max|Limit|Cap|Number(Target|Ally)")]
    private static partial Regex Limit();

    /// <summary>
    /// The first run of digits in a key is the unit's id, as all four patterns name the id before
    /// the skill.
    /// </summary>
    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
