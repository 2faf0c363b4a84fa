/*
 * Gives each pet its single skill as a formula, and works it out when `Table` is asked for that
 * pet. `Table` finds the pet's row, then passes the formula to `SkillWorth.Rows` with a way to
 * make a `SkillWorth` for a level. Class and rarity reach a formula only through that
 * `SkillWorth`, so the same text yields more or less for different pets. A new pet needs both a
 * row in `UnitTables.PetRows` and a formula here.
 */
using Emberhold.Config;
using Emberhold.Units.Pets;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

/// <summary>The one skill of each pet: small, but for many. Rarer pets are worth a little more.</summary>
public static class PetSkills
{
    /// <summary>
    /// Only formulas are stored; none runs while the dictionary is built. Where `Boost` or
    /// `BoostAll` is used, its two arguments repeat the cooldown and duration given beside it, so
    /// change them as pairs. Values made from `w.Share` don't take the cooldown in: for 9805, going
    /// from 10 to 5 would leave `35 * w.Share` as it is and simply let it come twice as often. 9817
    /// splits one boost into 0.3 and 0.7, which add up to 1; raise one and the other should fall.
    /// An id written twice keeps only its last formula.
    /// </summary>
    private static readonly Dictionary<int, Func<SkillWorth, SkillData>> Skills = new()
    {
        [9801] = w => new Pet9801Skill1Config(Tidy(w.Always / 2)),
        [9802] = w => new Pet9802Skill1Config(Tidy(w.Always / 3)),
        [9803] = w => new Pet9803Skill1Config(Tidy(100 * w.Share)),
        [9804] = w => new Pet9804Skill1Config(Tidy(100 * w.Share)),
        [9805] = w => new Pet9805Skill1Config(10, Tidy(35 * w.Share)),
        [9806] = w => new Pet9806Skill1Config(Tidy(20 * w.Share)),
        [9807] = w => new Pet9807Skill1Config(15, Tidy(w.BoostAll(15, 6)), 6),
        [9808] = w => new Pet9808Skill1Config(15, Tidy(w.BoostAll(15, 6) * 0.9f), 6),

        [9809] = w => new Pet9809Skill1Config(12, Tidy(35 * w.Share), 2),
        [9810] = w => new Pet9810Skill1Config(12, Tidy(w.BoostAll(12, 6) * 1.2f), 6),
        [9811] = w => new Pet9811Skill1Config(12, Tidy(w.BoostAll(12, 6) * 2.5f), 6),
        [9812] = w => new Pet9812Skill1Config(12, Tidy(w.BoostAll(12, 5) * 0.7f), 5),
        [9813] = w => new Pet9813Skill1Config(10, w.Count(1, 2), w.Count(2, 4)),
        [9814] = w => new Pet9814Skill1Config(Cooldown: 12, BuffNumber: 2, ShieldPercent: Tidy(45 * w.Share), Duration: 6),
        [9815] = w => new Pet9815Skill1Config(12, Tidy(w.Hit(12) * Few), 1),
        [9816] = w => new Pet9816Skill1Config(10, Tidy(w.Hit(10) * 0.6f), 3),

        [9817] = w => new Pet9817Skill1Config(
            Cooldown: 12,
            NumberBuff: 2,
            BuffCritChance: Tidy(w.Boost(12, 6) * 0.3f),
            BuffCritDmg: Tidy(w.Boost(12, 6) * 0.7f),
            Duration: 6
        ),
        [9818] = w => new Pet9818Skill1Config(Cooldown: 15, RegenPercent: Tidy(8 * w.Share), Interval: 1, Duration: 5),
        [9819] = w => new Pet9819Skill1Config(12, Tidy(w.BoostAll(12, 6)), 6),
        [9820] = w => new Pet9820Skill1Config(15, w.Count(1, 2), 6),
        [9821] = w => new Pet9821Skill1Config(Cooldown: 12, AddDmgTaken: Tidy(w.BoostAll(12, 6) * 0.8f), Duration: 6, Range: 6),
        [9822] = w => new Pet9822Skill1Config(Cooldown: 12, AddDmgTaken: Tidy(w.BoostAll(12, 6) * 0.8f), Duration: 6, Range: 6),
        [9823] = w => new Pet9823Skill1Config(10, Tidy(w.BoostAll(10, 5)), 5),
        [9824] = w => new Pet9824Skill1Config(12, Tidy(w.BoostAll(12, 6) * 1.3f), 6),

        [9825] = w => new Pet9825Skill1Config(12, Tidy(6 * w.Share)),
        [9826] = w => new Pet9826Skill1Config(12, Tidy(w.Boost(12, 6) * 0.6f), 6),
        [9827] = w => new Pet9827Skill1Config(Tidy(w.Always * 0.7f)),
        [9828] = w => new Pet9828Skill1Config(Tidy(100 * w.Share), Tidy(100 * w.Share)),
        [9829] = w => new Pet9829Skill1Config(Cooldown: 12, Number: w.Count(2, 3), Range: 6, Duration: 1.5f),
        [9830] = w => new Pet9830Skill1Config(15, Tidy(15 * w.Share), 0.5f),
        [9831] = w => new Pet9831Skill1Config(12, Tidy(w.Boost(12, 6) * 0.6f), 6),
        [9832] = w => new Pet9832Skill1Config(
            Cooldown: 12,
            BuffArmor: Tidy(w.Boost(12, 6)),
            BuffMres: Tidy(w.Boost(12, 6)),
            Duration: 6
        ),
    };

    /// <summary>
    /// Works out one pet's table anew on each call. The last argument is the pet's counterpart to a
    /// hero's factor in `Practice`, and rises by 0.04 with each step of rarity: a rarity whose
    /// number is 2 gives 0.30 + 0.08 = 0.38. Reordering the numbers of that enum would therefore
    /// change the strength of pets. The formula is wrapped in a list of one because `Rows` takes a
    /// list of skills, as it does for heroes.
    /// </summary>
    public static SkillDataConfig Table(int petId)
    {
        // Looked up once and shared by all levels. An id without a row throws here, before the
        // formula is looked for; an id with a row but no formula throws at `Skills[petId]`.
        var pet = UnitTables.PetRows.First(row => row.Id == petId);
        return new()
        {
            AnswersAnySkill = petId == UnitTables.Pets[0],
            Skills = SkillWorth.Rows([Skills[petId]], level => new(pet, pet.ClassPet, level, 0.30f + 0.04f * (int)pet.Rarity)),
        };
    }
}
