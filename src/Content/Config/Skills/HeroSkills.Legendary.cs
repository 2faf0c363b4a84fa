using Emberhold.Config;
using Emberhold.Config.Skills;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Legendary =>
        new()
        {
            // Imara: noon is hottest for those who already sweat. The limits of skill 3 are told as fractions.
            [3001] =
            [
                w => new Hero3001Skill1Config(10, 5, 0, Tidy((w.Hit(10) - 60) * Few * 0.8f), 20, 3, 30, 2.5f),
                w => new Hero3001Skill2Config(25, 0, Tidy(w.Hit(4) * Few), 2.5f),
                w => new Hero3001Skill3Config(
                    50,
                    Tidy(w.Always),
                    Tidy(w.Flat(15)),
                    MathF.Round(1.2f * w.Share, 2),
                    Tidy(w.Always / 2),
                    Tidy(w.FlatHealth(15)),
                    MathF.Round(0.6f * w.Share, 2)
                ),
                w => new Hero3001Skill4Config(Tidy(30 * w.Share)),
            ],

            // Vitralda: light goes through everything, so do her colours.
            [3002] =
            [
                w => new Hero3002Skill1Config(12, Tidy(w.Hit(12) * Many), 30),
                w => new Hero3002Skill2Config(0, Tidy(w.OfResistance(w.Hit(4) * Many)), 25, 20, 3),
                w => new Hero3002Skill3Config(20, 40, Tidy(w.OfResistance(w.Hit(20) * 0.8f)), 6, 20),
                w => new Hero3002Skill4Config(w.Count(9, 6), 6, 1.5f),
            ],

            // Tern: one good arrow deserves another.
            [3003] =
            [
                w => new Hero3003Skill1Config(10, 3, Tidy(w.Hit(10) * 0.2f), 0.5f),
                w => new Hero3003Skill2Config(4, Tidy(200 * w.Share)),
                w => new Hero3003Skill3Config(5, 5, 20, Tidy(60 * w.Share), Tidy(60 * w.Share), 5),
                w => new Hero3003Skill4Config(Tidy(w.Always / 4), 4),
            ],

            // Rhona: all the weight behind one glove.
            [3004] =
            [
                w => new Hero3004Skill1Config(15, Tidy(w.OfHealth((w.Hit(15) - StunAll) * Few)), 1),
                w => new Hero3004Skill2Config(Tidy(20 * w.Share), 0.5f, Tidy(w.FlatHealth(8)), 2, 12),
                w => new Hero3004Skill3Config(w.Count(5, 12)),
                w => new Hero3004Skill4Config(5, w.Count(3, 6), 1),
            ],

            // Calenda: whoever leaves the party early takes the neighbours along.
            [3005] =
            [
                w => new Hero3005Skill1Config(10, Tidy(w.OfResistance(w.Hit(10) * Many)), 5, 50, 3, 3),
                w => new Hero3005Skill2Config(12, Tidy(w.OfResistance(w.Hit(12) * Few * 0.8f)), 5, 20, 20, 0),
                w => new Hero3005Skill3Config(6, 15 + 3 * w.Level, 40, 10),
                w => new Hero3005Skill4Config(2 + w.Level),
            ],

            // Chuffer: the more passengers, the more steam.
            [3006] =
            [
                w => new Hero3006Skill1Config(
                    15,
                    Tidy(w.OfArmor((w.Hit(15) - StunAll) * Few)),
                    1,
                    Tidy(w.Flat(12 * w.Share)),
                    5 * Tidy(w.Flat(12 * w.Share))
                ),
                w => new Hero3006Skill2Config(15, Tidy(w.OfArmor(w.Hit(15) * 0.5f)), 6, 5),
                w => new Hero3006Skill3Config(Tidy(w.FlatHealth(10)), 2, 16 + 4 * w.Level),
                w => new Hero3006Skill4Config(8, Tidy(w.OfArmor(w.Hit(8) * Few * 0.6f)), 20, 1),
            ],

            // Flambert: cooks for friends, toasts the rest.
            [3007] =
            [
                w => new Hero3007Skill1Config(15, Tidy(w.OfResistance(w.Hit(15) * Few / 5)), 1, 5, 2),
                w => new Hero3007Skill2Config(Tidy(w.OfHealth(w.BoostAll(15, 6) * 1.3f)), 2, 6, 15),
                w => new Hero3007Skill3Config(
                    15,
                    Tidy(w.BoostAll(15, 6) * 0.7f),
                    Tidy(w.BoostAll(15, 6) * 0.7f) + 10,
                    1,
                    Tidy(w.FlatHealth(15)),
                    6,
                    2
                ),
                w => new Hero3007Skill4Config(Tidy(w.OfResistance(60 * w.Share)), 4, Tidy(w.OfResistance(w.Hit(5) * Few * 0.8f))),
            ],

            // Libello: faster with every step, and never where the answer lands.
            [3008] =
            [
                w => new Hero3008Skill1Config(12, Tidy(w.Hit(12) * 0.6f), 25, 50, 0.5f),
                w => new Hero3008Skill2Config(2, Tidy(w.Always), 3, 6, Tidy(100 + 300 * w.Share)),
                w => new Hero3008Skill3Config(Tidy(w.Always), Tidy(100 + 300 * w.Share)),
                w => new Hero3008Skill4Config(Tidy(100 * w.Share)),
            ],

            // Matroya: inside every blast is another one.
            [3009] =
            [
                w => new Hero3009Skill1Config(
                    10,
                    Tidy((w.Hit(10) - 3 * Burn) * Few),
                    Tidy(w.FlatArmor(5)),
                    8 * Tidy(w.FlatArmor(5)),
                    3
                ),
                w => new Hero3009Skill2Config(Tidy(60 * w.Share), 5, w.Count(2, 4), 5 * w.Count(2, 4), 5),
                w => new Hero3009Skill3Config(
                    15,
                    Tidy(w.Boost(15, 8) * 0.35f),
                    1,
                    Tidy(w.FlatArmor(10)),
                    Tidy(w.Boost(15, 8) * 0.35f),
                    1,
                    Tidy(w.FlatArmor(10)),
                    6,
                    0.5f,
                    4
                ),
                w => new Hero3009Skill4Config(12, Tidy(w.OfResistance(w.Hit(12) * Many * 0.7f)), 6, Tidy(w.Hit(12) * Many / 2)),
            ],

            // Morrow: three strokes, then the date in the diary.
            [3010] =
            [
                w => new Hero3010Skill1Config(12, Tidy(w.Hit(12) * 0.45f), 8, 2, 10, 6, 30, 30, 40),
                w => new Hero3010Skill2Config(15, Tidy(w.Boost(15, 6) * 0.45f), Tidy(w.Boost(15, 6) * 0.45f), 1, 6),
                w => new Hero3010Skill3Config(Tidy(100 * w.Share), 35),
                w => new Hero3010Skill4Config(20, Tidy(w.OfTheirHealth((w.Hit(5) - 3 * Bleed) * Few)), 3),
            ],

            // Geoda: every blow leaves a crack that the next one finds.
            [3011] =
            [
                w => new Hero3011Skill1Config(
                    15,
                    Tidy(w.OfHealth((w.Hit(15) - 150) * 0.3f)),
                    1,
                    6,
                    4,
                    Tidy(w.OfHealth(w.Hit(15) * 0.25f))
                ),
                w => new Hero3011Skill2Config(
                    12,
                    Tidy(w.Boost(12, 6) * 0.6f),
                    1,
                    Tidy(w.FlatHealth(10)),
                    6,
                    Tidy(w.Boost(12, 6) * 0.6f) + 15
                ),
                w => new Hero3011Skill3Config(12, 0, Tidy(w.OfArmor((w.Hit(12) - 150) * Few)), 1),
                w => new Hero3011Skill4Config(10, 0, Tidy(w.OfArmor(600 * w.Share))),
            ],

            // Arroya: goes on shooting until somebody takes the bolts away.
            [3012] =
            [
                w => new Hero3012Skill1Config(15, Tidy(100 * (1 + 2.5f * w.Share) / 3), 3, 5, 0.2f, 3, 1),
                w => new Hero3012Skill2Config(60, w.Count(3, 5), Tidy(100 * w.Share), Tidy(100 * w.Share)),
                w => new Hero3012Skill3Config(10, 5, 0, Tidy(w.Hit(10) * Many * 0.8f), 15, 5),
                w => new Hero3012Skill4Config(4, Tidy(200 * w.Share), 6),
            ],

            // Henna: nobody naps while she counts.
            [3013] =
            [
                w => new Hero3013Skill1Config(25, w.Count(2, 3), Tidy(100 * w.Share)),
                w => new Hero3013Skill2Config(12, 0, Tidy(w.Hit(12) * 0.5f), 2, Tidy(w.OfTheirHealth(w.Hit(12) * 0.15f)), 0.5f),
                w => new Hero3013Skill3Config(60, Tidy(100 * w.Share), 15, 8),
                w => new Hero3013Skill4Config(3, Tidy(w.BoostAll(12, 6)), 6, 10, 4),
            ],

            // Hue: a long tongue and a longer tail.
            [3014] =
            [
                w => new Hero3014Skill1Config(
                    8,
                    Tidy(w.OfResistance(w.Hit(8) * Many)),
                    3,
                    Tidy(w.OfTheirHealth(w.Hit(8) * Many / 2))
                ),
                w => new Hero3014Skill2Config(32 - 2 * w.Level, Tidy(w.FlatArmor(3))),
                w => new Hero3014Skill3Config(
                    15,
                    5,
                    Tidy(w.OfTheirHealth(w.Hit(15) * Few / 5)),
                    1,
                    8,
                    Tidy(w.OfResistance(40 * w.Share))
                ),
                w => new Hero3014Skill4Config(12, 0, Tidy(w.OfTheirHealth(w.Hit(12) * Many)), 5, 1),
            ],

            // Sporrel: spreads first, bursts later.
            [3015] =
            [
                w => new Hero3015Skill1Config(
                    10,
                    5,
                    Tidy(w.Hit(10) * Many * 0.6f),
                    0,
                    Tidy(w.OfTheirHealth(w.Hit(10) * 0.3f)),
                    8,
                    3,
                    3
                ),
                w => new Hero3015Skill2Config(15, w.Count(3, 5), 30),
                w => new Hero3015Skill3Config(12, 0, Tidy(w.Hit(12) * Few)),
                w => new Hero3015Skill4Config(10, Tidy(w.Hit(10) * Few), 1),
            ],

            // Wallop: the bigger the splash, the drier his friends.
            [3016] =
            [
                w => new Hero3016Skill1Config(
                    15,
                    0,
                    Tidy(w.OfHealth((w.Hit(15) - StunAll) * Few)),
                    1,
                    0.3f,
                    Tidy(6 * w.Share),
                    6
                ),
                w => new Hero3016Skill2Config(20, Tidy(w.OfHealth(w.Hit(5) * Few * 0.7f)), 15, 3, Tidy(3 * w.Share), 6),
                w => new Hero3016Skill3Config(5, Tidy(30 * w.Share), 1, Tidy(w.FlatHealth(20))),
                w => new Hero3016Skill4Config(5, Tidy(12 * w.Share), 5 * Tidy(12 * w.Share)),
            ],

            // Rambert: stands where the blow would have landed.
            [3017] =
            [
                w => new Hero3017Skill1Config(12, Tidy(w.OfArmor(w.Hit(12) * 0.3f)), 10, 5, 2),
                w => new Hero3017Skill2Config(12, 2, w.Count(1, 3), 4, 2),
                w => new Hero3017Skill3Config(15, 6, 30, Tidy(w.Boost(15, 6) * 0.6f)),
                w => new Hero3017Skill4Config(5, Tidy(w.OfTheirHealth(250 * w.Share)), 30, 1),
            ],

            // Ora: always on time with somebody else's minutes.
            [3018] =
            [
                w => new Hero3018Skill1Config(12, Tidy(w.Hit(12) * 0.4f), 50),
                w => new Hero3018Skill2Config(12, 2, Tidy(w.Boost(12, 6) * 0.35f), Tidy(w.Boost(12, 6) * 0.9f), 6),
                w => new Hero3018Skill3Config(15, 2, Tidy(w.Hit(15) * 0.16f), 1, 5),
                w => new Hero3018Skill4Config(2, 4, Tidy(w.OfResistance(w.Hit(20) * 0.25f)), 6, 1, 2),
            ],

            // Serico: silk between everybody.
            [3019] =
            [
                w => new Hero3019Skill1Config(15, 5, 20, 2, Tidy(w.Hit(15) * 0.027f)),
                w => new Hero3019Skill2Config(12, 2, 6, Tidy(w.Boost(12, 6) * 0.7f)),
                w => new Hero3019Skill3Config(12, 50, 1, Tidy(w.Hit(12) * 0.18f), 20, 5),
                w => new Hero3019Skill4Config(15, 6, 1.5f, 2, Tidy(20 * w.Share), 5 * Tidy(20 * w.Share)),
            ],

            // Daw: goes for whoever carries the most spoons.
            [3020] =
            [
                w => new Hero3020Skill1Config(10, Tidy(w.Hit(10) * 0.6f), 25),
                w => new Hero3020Skill2Config(3, Tidy(540 * w.Share)),
                w => new Hero3020Skill3Config(12, Tidy(w.BoostAll(12, 6)), 4 * Tidy(w.BoostAll(12, 6)), 6),
                w => new Hero3020Skill4Config(10, Tidy(w.Hit(10) * 0.7f), Tidy(w.Always)),
            ],

            // Hartwin: forty deer, of which some eight step on each foe, then one beam of light.
            [3021] =
            [
                w => new Hero3021Skill1Config(12, Tidy(w.Hit(12) * Many / 8), 4),
                w => new Hero3021Skill2Config(10, Tidy(w.Hit(10) * Many * 0.8f), 25, 3, Tidy(w.Boost(10, 5) * 0.3f), 5),
                w => new Hero3021Skill3Config(15, Tidy((w.Hit(15) - StunAll) * Few), 1, 30, 3),
                w => new Hero3021Skill4Config(5, 4, 0.5f, Tidy(w.Hit(20) * Few / 8), 20, 8),
            ],

            // Ulvo: excuse him for ten seconds.
            [3022] =
            [
                w => new Hero3022Skill1Config(20, 10, Tidy(w.Boost(20, 10) / 2), 10, 20),
                w => new Hero3022Skill2Config(10, Tidy(w.Hit(10) * 0.4f), 30, 1),
                w => new Hero3022Skill3Config(15, Tidy(w.Boost(15, 6) * 0.45f), 10, 1, Tidy(w.Flat(15)), 10, 6, 0.3f, 3),
                w => new Hero3022Skill4Config(4, Tidy(250 * w.Share), 5, 0.5f, 3, Tidy(w.OfTheirHealth(240 * w.Share)), 8, 0.5f),
            ],

            // Tuska: shy until shaken, then very large.
            [3023] =
            [
                w => new Hero3023Skill1Config(12, Tidy(w.OfHealth(w.Hit(12) * 0.3f)), 2, w.Count(2, 3), 6),
                w => new Hero3023Skill2Config(8, 10, Tidy(w.OfHealth(500 * w.Share)), 5),
                w => new Hero3023Skill3Config(6, Tidy(w.OfHealth((w.Hit(6) - 50) * Few * 0.7f)), 0.5f, 10),
                w => new Hero3023Skill4Config(10, 15 + 3 * w.Level, 10, 4 + 0.5f * w.Level, 1.5f, 15 + 5 * w.Level, 20),
            ],

            // Lotta: something always comes up, now and then all of it.
            [3024] =
            [
                w => new Hero3024Skill1Config(
                    20,
                    10,
                    40,
                    BuffAtkPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffAtkChance: 30,
                    BuffArmorPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffResPercent: Tidy(w.Boost(20, 10) / 2),
                    BuffArmorResChance: 30,
                    BuffShieldPercent: Tidy(w.OfHealth(w.Hit(20) * 0.4f)),
                    BuffShieldChance: 30,
                    AllBuffChance: 10
                ),
                w => new Hero3024Skill2Config(20, 10, 2, 10, Tidy(w.Boost(20, 10) * 0.35f)),
                w => new Hero3024Skill3Config(20, 10, 2, Tidy(w.OfResistance(w.Hit(20) * 0.03f)), 8, 3),
                w => new Hero3024Skill4Config(20, 10, 2, Tidy(w.OfResistance(w.Hit(20) * 0.08f)), 0.5f, 2),
            ],

            // Sarnai: the horse picks the target, she brings the weather.
            [3025] =
            [
                w => new Hero3025Skill1Config(12, Tidy((w.Hit(12) - Stun) / 4), 2, 0.5f, 20, 1),
                w => new Hero3025Skill2Config(3, 3, Tidy(300 * w.Share)),
                w => new Hero3025Skill3Config(12, Tidy((w.Hit(12) - 150) * Few), 1, 1),
                w => new Hero3025Skill4Config(40, Tidy(150 * w.Share), 10, 8, 15 + 3 * w.Level),
            ],

            // Pillar: six small shields, one big plan.
            [3026] =
            [
                w => new Hero3026Skill1Config(
                    15,
                    Tidy(w.OfHealth(w.Hit(15) * 0.8f)),
                    6,
                    20,
                    40,
                    Tidy(w.OfArmor(w.Hit(15) * 0.05f)),
                    4,
                    1
                ),
                w => new Hero3026Skill2Config(Tidy(80 * w.Share), Tidy(80 * w.Share), Tidy(55 * w.Share)),
                w => new Hero3026Skill3Config(8, Tidy(w.OfHealth(280 * w.Share)), 10, 20, 5, 3, 15, 1),
                w => new Hero3026Skill4Config(4, 25 + 5 * w.Level, w.Count(1, 2)),
            ],

            // Mildred: counts to ten.
            [3027] =
            [
                w => new Hero3027Skill1Config(10, 2, 0.5f, Tidy((w.Hit(10) - 50) * Few / 4), 0.5f, 10, 5),
                w => new Hero3027Skill2Config(4, 5, 5, 10, Tidy(120 * w.Share), 6),
                w => new Hero3027Skill3Config(
                    10,
                    Tidy(w.OfTheirHealth(250 * w.Share)),
                    30,
                    15 + 15 * w.Level,
                    150 + 150 * w.Level
                ),
                w => new Hero3027Skill4Config(Tidy(60 * w.Share), 5, Tidy(100 * w.Share), 10),
            ],

            // Pomelle: the garden does the fighting, and the forgiving.
            [3028] =
            [
                w => new Hero3028Skill1Config(15, 4, 8, 2, Tidy(w.OfResistance(w.Hit(15) * 0.05f)), 1),
                w => new Hero3028Skill2Config(15, 2, 3, 8, 5, Tidy(w.Hit(15) / 20), 1, 30, 5, 4),
                w => new Hero3028Skill3Config(2, 6, 2, 2, 2, Tidy(150 * w.Share)),
                w => new Hero3028Skill4Config(Tidy(80 * w.Share), 3, 6, 5, 5),
            ],

            // Odora: finds the weakest nose.
            [3029] =
            [
                w => new Hero3029Skill1Config(10, Tidy(w.Hit(10) * Many), 4, 0.2f),
                w => new Hero3029Skill2Config(12, Tidy(w.Hit(12) * 0.4f), 40, 5),
                w => new Hero3029Skill3Config(12, Tidy(w.Hit(12) * Many), Tidy(w.Hit(12) * 0.55f)),
                w => new Hero3029Skill4Config(6, 1, Tidy(w.OfTheirHealth(360 * w.Share))),
            ],

            // Shiwu: the lion bows, then it brings the family.
            [3030] =
            [
                w => new Hero3030Skill1Config(
                    20,
                    Tidy(w.OfHealth(w.Hit(20) * 0.25f)),
                    6,
                    PetNumber: 1,
                    PetMax: 2,
                    PetDuration: 10,
                    PetStatPercent: 40,
                    PetHealPercent: 3,
                    PetS1Cooldown: 5,
                    PetS1ShieldDuration: 4,
                    PetS1ShieldValue: 3,
                    PetS2Cooldown: 6,
                    PetS2StunDuration: 1,
                    PetS2StunDmgPercent: 60
                ),
                w => new Hero3030Skill2Config(
                    15,
                    5,
                    Tidy(w.Boost(15, 5) * 0.45f),
                    Tidy(w.OfHealth(w.Hit(15) * 0.2f)),
                    2,
                    30,
                    0.5f
                ),
                w => new Hero3030Skill3Config(12, 2, Tidy(w.OfHealth(w.Hit(12) * 0.4f)), 6, Tidy(w.OfHealth(40 * w.Share))),
                w => new Hero3030Skill4Config(3, 5, 5, Tidy(w.OfHealth(60 * w.Share))),
            ],

            // Fanal: everyone look at the light.
            [3031] =
            [
                w => new Hero3031Skill1Config(12, 4, 1, Tidy(w.Hit(12) * 0.1f), 30, 40, 20),
                w => new Hero3031Skill2Config(5, Tidy(250 * w.Share), 1, 20),
                w => new Hero3031Skill3Config(12, Tidy((w.Hit(12) - Stun) * 0.6f), 1, 8, 4, Tidy(w.Hit(12) * 0.075f)),
                w => new Hero3031Skill4Config(12, 3, Tidy(w.Hit(12) * Many), 3, 15),
            ],

            // Meiru: tea first, then the dragon.
            [3032] =
            [
                w => new Hero3032Skill1Config(12, Tidy(w.OfHealth(w.Hit(12) * 0.2f)), 30, 1.5f, 6),
                w => new Hero3032Skill2Config(
                    12,
                    2,
                    Tidy(w.OfHealth(w.Hit(12) * 0.4f)),
                    Tidy(w.OfResistance(w.Boost(12, 6) * 0.3f)),
                    6,
                    60
                ),
                w => new Hero3032Skill3Config(10, 3, Tidy(w.OfResistance((w.Hit(10) - 50) * Few)), 0.5f, 30),
                w => new Hero3032Skill4Config(5, 8, 1, Tidy(w.OfResistance(50 * w.Share)), 4, 4, 5),
            ],
        };
}
