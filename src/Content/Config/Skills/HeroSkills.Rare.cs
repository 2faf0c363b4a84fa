using Emberhold.Config;
using Emberhold.Units.Heroes;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Rare =>
        new()
        {
            // Tally: one lamp, thrown often.
            [1] = [w => new Hero1Skill1Config(8, Tidy(w.Hit(8)))],

            // Dobb: a mallet that leaves them dizzy.
            [2] = [w => new Hero2Skill1Config(10, Tidy(w.Hit(10) - 1.5f * Stun), 1.5f)],

            // Purl: ties up three at once.
            [3] =
            [
                w => new Hero3Skill1Config(
                    Cooldown: 10,
                    BonusAttackPercent: Tidy(w.Hit(10) * Few),
                    SkillDetectRange: 5,
                    NumberTarget: 3
                ),
            ],

            // Rusk: bread inside, crust outside.
            [4] =
            [
                w => new Hero4Skill1Config(
                    Cooldown: 10,
                    BonusHealPercent: Tidy(w.Hit(10) * 0.9f),
                    BonusArmorPercent: 15 + 5 * w.Level,
                    BonusArmorDuration: 6
                ),
            ],

            // Nettle: the cut goes on after the snip.
            [5] = [w => new Hero5Skill1Config(8, Tidy(w.Hit(8) - 5 * Bleed), 5)],

            // Humble: honey takes its time, for everybody who needs some.
            [6] =
            [
                w => new Hero6Skill1Config(
                    Cooldown: 12,
                    NumberTarget: 3,
                    HealValue: new float[] { 300, 600, 1000, 1700, 2600 }[w.Level - 1],
                    HealInterval: 2,
                    HealDuration: 4
                ),
            ],

            // Stave: shuts the lid.
            [7] = [w => new Hero7Skill1Config(12, 40 + 8 * w.Level, 6)],

            // Corker: small bottles, but many.
            [8] = [w => new Hero8Skill1Config(8, Tidy(w.Hit(8) * Few))],
        };
}
