using System.Reflection;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units.Bosses;
using Emberhold.Units.Eidolons;
using Emberhold.Units.Enemies;
using Emberhold.Units.Heroes;
using Emberhold.Units.Pets;

namespace Emberhold.Content.Config;

/// <summary>
/// What the skills of units are worth beside each other. The skills say their own numbers, each in the file of its unit:
/// the first of hero 3010 in Hero3010Skill1Config.
/// </summary>
public static class SkillTables
{
    private const int Levels = 5;

    /// <summary>The share of a hero's normal attacks that each skill is worth at its last level. Rarer ones have more skills.</summary>
    private static readonly float[] HeroShares = [0.50f, 0.38f, 0.32f, 0.28f];

    /// <summary>They stay for moments only, so theirs are worth twice a hero's.</summary>
    private const float EidolonShare = 0.64f;

    public static readonly int[] Bosses = [.. BossTables.All.Where(Utils.IsIdBoss)];

    public static SkillDataConfig Hero(int id)
    {
        var hero = UnitTables.HeroOf(id);
        float share = HeroShares[(int)hero.Rarity] * UnitTables.PracticeOf(id);
        // The first heroes know one skill, whatever they are asked about.
        return Grown(typeof(Hero), hero, hero.ClassHero, share, answersAnySkill: id is >= 3 and <= 8);
    }

    public static SkillDataConfig Eidolon(int id)
    {
        var eidolon = UnitTables.Eidolon(id);
        return Grown(typeof(Eidolon), eidolon, eidolon.ClassEidolon, EidolonShare);
    }

    /// <summary>One skill each: small, but for many. Rarer pets are worth a little more.</summary>
    public static SkillDataConfig Pet(int id)
    {
        var pet = UnitTables.Pet(id);
        float share = 0.30f + 0.04f * (int)pet.Rarity;
        return Grown(typeof(Pet), pet, pet.ClassPet, share, answersAnySkill: id == UnitTables.Pets[0]);
    }

    /// <summary>
    /// Their skills don't grow. A common foe hits one hero for 150 % of
    /// its Damage or all for 80, no more often than every ten seconds;
    /// a boss three heroes for 150 every eight, and 100 with what else it knows.
    /// </summary>
    public static SkillDataConfig Enemy(int id) => new() { Skills = [.. Rows(typeof(Enemy), id).Select(row => new[] { row })] };

    /// <summary>Their levels make world bosses stronger, not their skills.</summary>
    public static SkillDataConfig Boss(int id) =>
        new() { Skills = [.. Rows(typeof(Boss), id).Select(row => new[] { row with { Level = 1 } })] };

    private static SkillDataConfig Grown(
        Type family,
        CharacterBaseStats unit,
        UnitClass unitClass,
        float share,
        bool answersAnySkill = false
    )
    {
        SkillWorth[] worths = [.. Enumerable.Range(1, Levels).Select(level => new SkillWorth(unit, unitClass, level, share))];
        return new()
        {
            AnswersAnySkill = answersAnySkill,
            Skills =
            [
                .. Rows(family, unit.Id, grow: true)
                    .Select(row =>
                        worths.Select(worth => row.At(worth) with { SkillId = row.SkillId, Level = worth.Level }).ToArray()
                    ),
            ],
        };
    }

    /// <summary>The skills of a unit in their order, with the numbers that never change. Some foes have none.</summary>
    private static IEnumerable<SkillData> Rows(Type family, int id, bool grow = false)
    {
        for (int skill = 0; family.Assembly.GetType($"{family.FullName}{id}Skill{skill + 1}Config") is { } type; skill++)
        {
            var row = Row(type, grow);
            yield return row with
            {
                SkillId = skill,
            };
        }
    }

    private static SkillData Row(Type type, bool grow)
    {
        var make = type.GetConstructors().Single();
        var numbers = make.GetParameters();
        grow &= type.GetMethod(nameof(SkillData.At))!.DeclaringType == type;
        if (!grow && Array.Find(numbers, number => !number.IsOptional) is { } forgotten)
            throw new InvalidOperationException(
                $"{type.Name} doesn't tell its {forgotten.Name}: give it a default value or, if it can be raised, say in At how it grows."
            );
        return (SkillData)make.Invoke([.. numbers.Select(ValueOf)]);
    }

    /// <summary>What grows is still 0, and a list of it empty.</summary>
    private static object? ValueOf(ParameterInfo number) =>
        number.IsOptional ? number.DefaultValue
        : number.ParameterType.GetElementType() is { } one ? Array.CreateInstance(one, 0)
        : null;
}
