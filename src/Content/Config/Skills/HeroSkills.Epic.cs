using Emberhold.Config;
using Emberhold.Units.Heroes;
using static Emberhold.Content.Config.Skills.SkillWorth;

namespace Emberhold.Content.Config.Skills;

public static partial class HeroSkills
{
    private static Dictionary<int, Func<SkillWorth, SkillData>[]> Epic =>
        new()
        {
            // Mizzle: his cloud rains on whoever stands under it, drop by drop.
            [1001] =
            [
                w => new Hero1001Skill1Config(
                    Cooldown: 12,
                    BonusAttackPercent: Tidy(w.Hit(12) * Few / 4),
                    Interval: 1,
                    Duration: 4
                ),
                w => new Hero1001Skill2Config(Tidy(w.Hit(4)), 4),
            ],

            // Urchin: hugs back.
            [1002] =
            [
                w => new Hero1002Skill1Config(12, 6, Tidy(50 + 10 * w.Level)),
                w => new Hero1002Skill2Config(12, 1.5f, Tidy(w.OfHealth(w.Hit(12) - 1.5f * Stun))),
            ],

            // Brine: one shot often, a broadside rarely.
            [1003] =
            [
                w => new Hero1003Skill1Config(8, Tidy(w.Hit(8) * Few)),
                w => new Hero1003Skill2Config(
                    Cooldown: 15,
                    BonusAttackPercent: Tidy(w.Hit(15) * Many),
                    SkillAngle: 60,
                    NumberBullet: 5
                ),
            ],

            // Oolan: tea against magic, and a sip with every blow.
            [1004] =
            [
                w => new Hero1004Skill1Config(
                    Cooldown: 10,
                    BonusMagicResistant: Tidy(w.FlatArmor(60)),
                    NumberTarget: 2,
                    Duration: 6
                ),
                w => new Hero1004Skill2Config(Tidy(60 * w.Share), 2),
            ],

            // Zaffi: two, three, four, ouch.
            [1005] =
            [
                w => new Hero1005Skill1Config(
                    10,
                    [Tidy(w.Hit(10) * 0.2f), Tidy(w.Hit(10) * 0.2f), Tidy(w.Hit(10) * 0.2f), Tidy(w.Hit(10) * 0.4f)]
                ),
                w => new Hero1005Skill2Config(
                    BonusAttackPercent: Tidy(400 * w.Share - 24),
                    NumberAttackTrigger: 4,
                    BleedChance: 30,
                    BleedDuration: 4
                ),
            ],

            // Brunna: a log for them, a coat for you.
            [1006] =
            [
                w => new Hero1006Skill1Config(15, Tidy((w.Hit(15) - StunAll) * Many), 1),
                w => new Hero1006Skill2Config(
                    Cooldown: 12,
                    ShieldValuePercent: Tidy(w.OfHealth(w.Hit(12) * 0.8f)),
                    ShieldDuration: 6
                ),
            ],

            // Petunio: drops things, then apologises with roots.
            [1007] =
            [
                w => new Hero1007Skill1Config(12, Tidy((w.Hit(12) - 1.5f * Stun) * Few), 1),
                w => new Hero1007Skill2Config(20, Tidy(60 * w.Share), 2),
            ],

            // Savonna: washes friends and leaves a slippery floor.
            [1008] =
            [
                w => new Hero1008Skill1Config(12, Tidy(w.Flat(w.Hit(12) * 0.5f)), 2),
                w => new Hero1008Skill2Config(
                    Cooldown: 12,
                    DamageValuePerSecond: Tidy(w.Flat(w.Hit(12) * Many / 4)),
                    DamageInterval: 1,
                    SlowValue: 30,
                    Duration: 4
                ),
            ],

            // Joss: a whirl every moment, a bigger whirl every other.
            [1009] =
            [
                w => new Hero1009Skill1Config(8, Tidy(w.Hit(8) * Few)),
                w => new Hero1009Skill2Config(12, Tidy((w.Hit(12) - 3 * Bleed) * Few), 3),
            ],

            // Linnet: a verse for the hurt, a march for the strong.
            [1010] =
            [
                w => new Hero1010Skill1Config(8, Tidy(w.Hit(8) * 0.6f), 3),
                w => new Hero1010Skill2Config(
                    Cooldown: 12,
                    BonusAttackBuffPercent: Tidy(w.Boost(12, 6) * 0.65f),
                    Duration: 6,
                    NumberTarget: 2
                ),
            ],
        };
}
