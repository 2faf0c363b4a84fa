using Emberhold.Config;
using Emberhold.Config.Skills;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Unique =>
        new()
        {
            // Brekka: quick darts, hidden lily pads, and dangerous when cornered.
            [2001] =
            [
                w => new Hero2001Skill1Config(10, Tidy(w.Boost(10, 5) * 0.7f), 5, 30, 4),
                w => new Hero2001Skill2Config(8, 2, Tidy(90 * w.Share), 1.5f, 20),
                w => new Hero2001Skill3Config(40, Tidy(w.Flat(100 * w.Share))),
            ],

            // Tumbo: every fallen foe is applause, and applause is food.
            [2002] =
            [
                w => new Hero2002Skill1Config(4, Tidy(w.Flat(300 * w.Share)), Tidy(w.OfArmor(300 * w.Share))),
                w => new Hero2002Skill2Config(
                    12,
                    Tidy(100 * w.Share),
                    Tidy(w.Flat(100 * w.Share)),
                    Tidy(w.OfHealth(100 * w.Share)),
                    6
                ),
                w => new Hero2002Skill3Config(Tidy(w.FlatArmor(150 * w.Share))),
            ],

            // Zizz: what touches one touches all.
            [2003] =
            [
                w => new Hero2003Skill1Config(10, Tidy(w.Hit(10) * Few), 4, Tidy(w.Hit(10) * 0.075f)),
                w => new Hero2003Skill2Config(25, Tidy(w.Hit(4))),
                w => new Hero2003Skill3Config(Tidy(25 * w.Share), 4, 6),
            ],

            // Levra: the mallet speaks up, the moon looks after her own.
            [2004] =
            [
                w => new Hero2004Skill1Config(
                    12,
                    Tidy(w.OfResistance((w.Hit(12) - 60) * Many)),
                    20,
                    3,
                    Tidy(w.Flat(w.Hit(12) * 0.1f)),
                    6
                ),
                w => new Hero2004Skill2Config(15, 5, Tidy(w.OfHealth(w.Hit(15) * 0.25f)), Tidy(w.BoostAll(15, 6) * 0.5f), 6, 6),
                w => new Hero2004Skill3Config(1, Tidy(w.Flat(60 * w.Share)), Tidy(w.OfResistance(60 * w.Share))),
            ],

            // Arpell: a chord for the crowd, a solo for the armoured.
            [2005] =
            [
                w => new Hero2005Skill1Config(10, Tidy(w.Hit(10) * Many), 5, 50, 8),
                w => new Hero2005Skill2Config(4, Tidy(w.OfTheirArmor(400 * w.Share))),
                w => new Hero2005Skill3Config(Tidy(25 * w.Share), 4, 6),
            ],

            // Castella: shares her walls. Her third knock brings down theirs, which is told in the thin walls that foes are born with.
            [2006] =
            [
                w => new Hero2006Skill1Config(
                    12,
                    Tidy(w.OfArmor(w.Hit(12) * 0.2f)),
                    Tidy(w.FlatArmor(100 * w.Share)),
                    Tidy(w.FlatArmor(100 * w.Share)),
                    6
                ),
                w => new Hero2006Skill2Config(4, 5, Tidy(100 * w.Flat(400 * w.Share) / 8)),
                w => new Hero2006Skill3Config(50, Tidy(100 * w.Share), Tidy(50 * w.Share)),
            ],

            // Gavella: order, silence, and a sentence after the sixth warning.
            [2007] =
            [
                w => new Hero2007Skill1Config(10, Tidy(w.OfResistance((w.Hit(10) - 3 * Burn) * Few)), 3),
                w => new Hero2007Skill2Config(15, Tidy(w.Flat((w.Hit(15) - 180) * Many)), 300, 1),
                w => new Hero2007Skill3Config(25, 3, 6, Tidy(2400 * w.Share), 10),
            ],

            // Sorbie: two scoops for mages, one very cold one for foes.
            [2008] =
            [
                w => new Hero2008Skill1Config(12, 2, Tidy(w.Boost(12, 6) * 0.45f), Tidy(w.Flat(w.Hit(12) * 0.05f)), 6),
                w => new Hero2008Skill2Config(8, Tidy((w.Hit(8) - Stun) * Few), 1),
                w => new Hero2008Skill3Config(12, 2, 25 + 5 * w.Level, 5, 20, 3),
            ],

            // Maren: the anchor holds. The worse you feel, the heavier it is.
            [2009] =
            [
                w => new Hero2009Skill1Config(12, Tidy(w.Flat((w.Hit(12) - 1.5f * Stun) * Few)), Tidy(4 + w.Level), 1.5f),
                w => new Hero2009Skill2Config(8, Tidy(w.Flat(w.Hit(8) * 0.6f)), 40, 3),
                w => new Hero2009Skill3Config(Tidy(100 * w.Share)),
            ],

            // Postilla: never quite where she was. Her chances are told as fractions.
            [2010] =
            [
                w => new Hero2010Skill1Config(8, Tidy(w.Flat(w.Hit(8) * 0.25f)), Tidy(w.Hit(8) * 0.25f), 5),
                w => new Hero2010Skill2Config(0.25f, Tidy(w.Flat(w.Hit(4) * Few)), 200),
                w => new Hero2010Skill3Config(0.25f, Tidy(w.Flat(w.Hit(4) * 0.8f)), 300),
            ],

            // Origo: folds a tiger, later two.
            [2011] =
            [
                w => new Hero2011Skill1Config(12, 20 + 4 * w.Level, w.Count(1, 2), 4, 0, 100, 5, 50, 0, 0, 1, 3.5f, 0, 0),
                w => new Hero2011Skill2Config(12, Tidy(w.Flat(50 * w.Share)), Tidy(w.Boost(12, 6) * 0.5f), 6),
                w => new Hero2011Skill3Config(25, 5, Tidy(w.OfHealth(150 * w.Share))),
            ],

            // Tamba: everybody marches to his beat.
            [2012] =
            [
                w => new Hero2012Skill1Config(12, Tidy(w.BoostAll(12, 6)), 6),
                w => new Hero2012Skill2Config(10, Tidy(25 * w.Share)),
                w => new Hero2012Skill3Config(6, Tidy(3 * w.Share)),
            ],

            // Tarry: in no hurry to be hurt.
            [2013] =
            [
                w => new Hero2013Skill1Config(15, Tidy(w.Boost(15, 6) * 0.8f), 6),
                w => new Hero2013Skill2Config(Tidy(w.FlatArmor(120 * w.Share)), 50),
                w => new Hero2013Skill3Config(12, 0, Tidy(w.OfArmor(w.Hit(12) * 0.2f)), Tidy(w.OfHealth(w.Hit(12) * 0.7f)), 6),
            ],
        };
}
