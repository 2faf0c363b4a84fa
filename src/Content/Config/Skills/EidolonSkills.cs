using Emberhold.Config;
using Emberhold.Config.Skills;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

/// <summary>The skills of eidolons. They stay for moments only, so theirs are worth twice a hero's.</summary>
public static class EidolonSkills
{
    private const float ShareAtTop = 0.64f;

    private static readonly Dictionary<int, Func<SkillWorth, SkillData>[]> Skills = new()
    {
        // Tolmar, the Hammer: starts slowly and never quite stops.
        [9901] =
        [
            w => new Eidolon9901Skill1Config(10, Tidy((w.Hit(10) - StunAll) * Few), 1),
            w => new Eidolon9901Skill2Config(4, Tidy(w.Hit(4) * Few)),
            w => new Eidolon9901Skill3Config(Tidy(20 * w.Share), 4, 4, 8),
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
            w => new Eidolon9903Skill1Config(10, Tidy(w.Hit(10) * Few / 5), 1, 30, 4, 3, 1),
            w => new Eidolon9903Skill2Config(12, 1, Tidy((w.Hit(12) - StunAll) * Few)),
            w => new Eidolon9903Skill3Config(10, 20 + 4 * w.Level, 2, 5),
        ],

        // Selumo, the Moon: shines on everybody.
        [9904] =
        [
            w => new Eidolon9904Skill1Config(10, Tidy(w.Hit(10) * Few / 4), 1, 4, w.Count(2, 3), 5),
            w => new Eidolon9904Skill2Config(12, Tidy(w.BoostAll(12, 6)), 6),
            w => new Eidolon9904Skill3Config(12, Tidy(w.Hit(12) * 0.4f), 2, 30, 6),
        ],

        // Stellor, the Star: three foes, chosen carefully.
        [9905] =
        [
            w => new Eidolon9905Skill1Config(8, Tidy(w.Hit(8) * Few), 3, 30),
            w => new Eidolon9905Skill2Config(12, 5, Tidy(w.Hit(12) * Few / 5), 15),
            w => new Eidolon9905Skill3Config(12, Tidy(w.Hit(12) * Few / 4), 0.5f, 0.5f, 5),
        ],

        // Pluviel, the Rain: waters the team.
        [9906] =
        [
            w => new Eidolon9906Skill1Config(10, Tidy(w.Hit(10) * 0.08f), 1, 5, 15),
            w => new Eidolon9906Skill2Config(Tidy(60 * w.Share)),
            w => new Eidolon9906Skill3Config(6, Tidy(1.5f * w.Share)),
        ],

        // Cindrak, the Last Coal: hates to be alone, so he warms everybody up.
        [9907] =
        [
            w => new Eidolon9907Skill1Config(10, Tidy((w.Hit(10) - 3 * Burn) * Few), 3, 2, Tidy(15 * w.Share), 6),
            w => new Eidolon9907Skill2Config(10, 3, Tidy(w.OfHealth(w.Hit(10) * 0.1f)), Tidy(w.OfHealth(w.Hit(10) * 0.15f))),
            w => new Eidolon9907Skill3Config(Tidy(60 * w.Share), 10),
        ],

        // Anvara, the Anvil: gives nothing away, except shelter.
        [9908] =
        [
            w => new Eidolon9908Skill1Config(10, Tidy(w.OfArmor((w.Hit(10) - StunAll) * Few)), 1, 15, 5),
            w => new Eidolon9908Skill2Config(12, 3, Tidy(w.OfHealth(w.Hit(12) * 0.6f)), 20, 6),
            w => new Eidolon9908Skill3Config(12, 30 + 6 * w.Level, 10, 6),
        ],

        // Lucerin, the Lamp: one long beam.
        [9909] =
        [
            w => new Eidolon9909Skill1Config(8, Tidy(w.Hit(8) * Few)),
            w => new Eidolon9909Skill2Config(10, Tidy(w.Hit(10) * 0.4f), 40, 1.5f),
            w => new Eidolon9909Skill3Config(20 + 4 * w.Level, 3),
        ],

        // Umbrik, the Shadow: one foe at a time, from behind.
        [9910] =
        [
            w => new Eidolon9910Skill1Config(10, Tidy(w.Hit(10) - 4 * Bleed), 4, 6),
            w => new Eidolon9910Skill2Config(12, Tidy(w.Boost(12, 6) * 0.6f), 6),
            w => new Eidolon9910Skill3Config(3, Tidy(150 * w.Share), Tidy(240 * w.Share)),
        ],

        // Vesprax, the Dusk: what he closes stays closed.
        [9911] =
        [
            w => new Eidolon9911Skill1Config(10, Tidy(w.Hit(10) * Few), 6, 40, 5),
            w => new Eidolon9911Skill2Config(Tidy(w.Hit(5) * Many), 30, 50, 5),
            w => new Eidolon9911Skill3Config(15, Tidy(w.Hit(15) * Few), 6, 20, 15, 3),
        ],

        // Aurelin, the Dawn: nobody sleeps in.
        [9912] =
        [
            w => new Eidolon9912Skill1Config(10, Tidy(w.OfHealth(w.Hit(10) * 0.5f)), 6, 2),
            w => new Eidolon9912Skill2Config(4, Tidy(w.OfHealth(w.Hit(4) * 0.2f))),
            w => new Eidolon9912Skill3Config(15, 2, w.Count(1, 2), 25 + 5 * w.Level),
        ],

        // Rosamar, the Rose: everyone loves her.
        [9913] =
        [
            w => new Eidolon9913Skill1Config(8, 2.5f, Tidy(w.BoostAll(12, 6) * 1.5f), 8),
            w => new Eidolon9913Skill2Config(6, Tidy(w.OfResistance(w.Hit(10) * Few)), 20, 5, 40, 40),
            w => new Eidolon9913Skill3Config(15, 1, 2, Tidy(20 * w.Share)),
        ],

        // Thorrick, the Thorn: makes sure of it.
        [9914] =
        [
            w => new Eidolon9914Skill1Config(10, 1, Tidy((w.Hit(10) - StunAll) * Few), 5),
            w => new Eidolon9914Skill2Config(5, 10, 10, Tidy(25 * w.Share), Tidy(12 * w.Share)),
            w => new Eidolon9914Skill3Config(15, 25, 10, 6, 3, Tidy(w.Hit(3) * Few), 50, 15, 4),
        ],
    };

    public static SkillDataConfig Table(int eidolonId)
    {
        var eidolon = UnitTables.Eidolon(eidolonId);
        return new()
        {
            Skills = SkillWorth.Rows(Skills[eidolonId], level => new(eidolon, eidolon.ClassEidolon, level, ShareAtTop)),
        };
    }
}
