/*
 * Builds the balance tables for heroes, eidolons and pets: what they gain by level or promotion
 * step, and the prices that go with it. A call keeps no state and makes a fresh config from the
 * base rows of UnitTables and the formulas of Curves, so a change there moves these tables too.
 * Steps lays out the skill promotions of heroes and eidolons, while pets follow a pattern of their
 * own in PetPromote. Stronger makes the health and damage percents shared by transcendence, pairs
 * and pet buffs. Gains and prices of one feature often come from separate methods, so their level
 * ranges must be changed together.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Core.StatType;
using static Emberhold.Units.StatModifyType;

namespace Emberhold.Content.Config;

/// <summary>What levels, promotions, transcendence and links give, and what they cost.</summary>
public static class GrowthTables
{
    /// <summary>
    /// Hero costs run from level 2 to 200, as they are the price of reaching a level. Pet costs run
    /// from 1 to 150, as they are the price of leaving one.
    /// </summary>
    private const int HeroLevels = 200,
        EidolonLevels = 200,
        PetLevels = 150;

    private static readonly RarityType[] Rarities = [RarityType.Rare, RarityType.Epic, RarityType.Unique, RarityType.Legendary];

    /// <summary>
    /// Gains are amounts, not percents: a fixed share of the hero's own base row. Raising a base
    /// stat in UnitTables therefore raises its growth by the same proportion.
    /// </summary>
    public static HeroUpgradeConfig HeroUpgrade() =>
        new()
        {
            CharacterStatsUpgrades =
            [
                .. UnitTables.Heroes.Select(hero => new CharacterStatsUpgrade(
                    hero.Id,
                    Curves.HeroGrowth * hero.Hp,
                    Curves.HeroGrowth * hero.Armor,
                    Curves.HeroGrowth * hero.Resistance,
                    Curves.HeroGrowth * hero.Damage
                )),
            ],
        };

    public static HeroUpgradeCostConfig HeroUpgradeCost() =>
        new()
        {
            HeroUpgradeCosts =
            [
                .. Enumerable
                    .Range(2, HeroLevels - 1)
                    .Select(level =>
                    {
                        // The linear part leads at low levels and the power soon overtakes it:
                        // level 2 costs 120 + 22.6, rounded to 143, and level 100 costs 6,000 +
                        // 400,000.
                        var cost = (int)MathF.Round(60 * level + 4 * MathF.Pow(level, 2.5f));
                        return new HeroUpgradeCost(level, cost, cost);
                    }),
            ],
        };

    /// <summary>Five steps for each skill: they raise the skills in turn, the last one raises none.</summary>
    public static HeroPromoteConfig HeroPromote() =>
        new()
        {
            PromoteConfigItems =
            [
                .. Rarities.Select(rarity => new PromoteConfigLevel(
                    rarity,
                    Steps(
                        5 * ((int)rarity + 1),
                        (int)rarity + 1,
                        rarity,
                        [new(Health, 360), new(Damage, 32), new(Armor, 2), new(Resistance, 2)]
                    )
                )),
            ],
        };

    /// <summary>Of Unique and Legendary heroes: a percent of health and damage each, and every tenth armour too.</summary>
    public static HeroTranscendenceConfig HeroTranscendence() =>
        new()
        {
            TranscendenceLevelConfigs =
            [
                .. from hero in UnitTables.Heroes
                where hero.Rarity >= RarityType.Unique
                select new TranscendenceLevelConfig(hero.Id, [.. Enumerable.Range(1, 50).Select(Transcendence)]),
            ],
        };

    /// <summary>
    /// Gives the gains of one level alone, not a running total: levels 10, 20, 30, 40 and 50 carry
    /// a third row, for armour.
    /// </summary>
    private static TranscendenceConfig Transcendence(int level)
    {
        var always = Stronger(1, BaseMultiply);
        return new(level, level % 10 == 0 ? [.. always, new(Armor, 5, BaseMultiply)] : always);
    }

    /// <summary>
    /// Covers the same two rarities and the same 50 levels as HeroTranscendence, and must keep
    /// doing so for each gain to have a price. The last number rises every third level, by whole
    /// division: 1 at level 1, 2 at level 3, 17 at level 50.
    /// </summary>
    public static TranscendenceCostConfig TranscendenceCosts() =>
        new()
        {
            TranscendenceCosts =
            [
                .. new[] { RarityType.Unique, RarityType.Legendary }.Select(rarity => new TranscendenceCostItem(
                    rarity,
                    [
                        .. Enumerable
                            .Range(1, 50)
                            .Select(level => new TranscendenceCost(level, 40_000 * level, 10 + level, 1 + level / 3)),
                    ]
                )),
            ],
        };

    /// <summary>A level adds 6 % of the base row, and a little more the higher it is.</summary>
    public static EidolonUpgradeConfig EidolonUpgrade() =>
        new()
        {
            EidolonUpgradeLevel =
            [
                .. from eidolon in UnitTables.Eidolons.Select(UnitTables.Eidolon)
                select new EidolonUpgradeLevelConfig(
                    eidolon.Id,
                    [.. Enumerable.Range(1, EidolonLevels).Select(level => Raised(eidolon, level))]
                ),
            ],
        };

    private static EidolonLevelItemConfig Raised(EidolonBaseStats eidolon, int level)
    {
        // The share is a fraction of the base row, unlike the whole percents given to Stronger:
        // 0.0615 at level 1, 0.36 at level 200.
        float share = 0.06f + 0.0015f * level;
        BuffStatConfig[] buffs = [new(Health, share * eidolon.Hp), new(Damage, share * eidolon.Damage)];
        // Counting from level - 1 makes the first level free. Level 2 costs 40 and 1, level 200
        // costs 1,584,040 and 199.
        return new(level, buffs, 40 * (level - 1) * (level - 1), level - 1);
    }

    /// <summary>
    /// With three skills the raises end at step 14, so steps 15 to 20 give only stats. Shards are
    /// priced as Legendary for every eidolon. The rewards must cover the same 20 steps.
    /// </summary>
    public static EidolonPromoteConfig EidolonPromote() =>
        new()
        {
            EidolonPromoteConfigLevels =
            [
                .. UnitTables
                    .Eidolons.Select(UnitTables.Eidolon)
                    .Select(eidolon => new EidolonPromoteConfigLevel(
                        eidolon.Id,
                        Steps(20, 3, RarityType.Legendary, [new(Health, 0.5f * eidolon.Hp), new(Damage, 0.5f * eidolon.Damage)])
                    )),
            ],
            PromoteRewards =
            [
                .. Enumerable.Range(1, 20).Select(step => new EidolonPromoteRewardLevel(step, [Reward.Gem(20 * step)])),
            ],
        };

    /// <summary>The seven pairs of old friends.</summary>
    public static EidolonPairConfig EidolonPairs() =>
        new()
        {
            PairItemConfigs =
            [
                .. EventRateUpConfig.Pairs.Select(id => new PairItemConfig(
                    id,
                    id / 100,
                    9900 + id % 100,
                    [.. Enumerable.Range(1, 20).Select(level => new PairLevel(level, Stronger(0.3f, BaseMultiply)))]
                )),
            ],
        };

    public static EidolonBattleConfig EidolonBattle() => new() { EidolonBattleConfigs = [new(15)] };

    /// <summary>Every level of a pet lends the whole team a little, and a rare one more.</summary>
    public static PetBaseLevelBuffConfig PetLevelBuff(int petId)
    {
        // The rarity's number sets the size, from 0.06 percent for the lowest to 0.15 for a rarity
        // numbered 3. It is the same at each of the pet's levels.
        float percent = 0.06f + 0.03f * (int)UnitTables.PetRarity(petId);
        return new() { Config = [TeamBuffs(petId, PetLevels, percent)] };
    }

    /// <summary>
    /// The ten steps match those of PetPromote. Rarity plays no part here, unlike in PetLevelBuff.
    /// </summary>
    public static PetPromoteBuffConfig PetPromoteBuff() =>
        new() { PromoteConfig = [.. UnitTables.Pets.Select(id => TeamBuffs(id, 10, 0.6f))] };

    private static PetLevelBuff TeamBuffs(int petId, int steps, float percent) =>
        new(petId, [.. Enumerable.Range(1, steps).Select(step => new LevelStatBuff(step, Stronger(percent, TotalMultiply)))]);

    /// <summary>
    /// The percent is in whole points: 1 means one percent, not a hundredfold. The layer decides
    /// what it multiplies, so the same number is not worth the same in BaseMultiply and
    /// TotalMultiply.
    /// </summary>
    private static BuffStatConfig[] Stronger(float percent, StatModifyType layer) =>
        [new(Health, percent, layer), new(Damage, percent, layer)];

    /// <summary>Every second step raises the one skill, which the first one wakes.</summary>
    public static PetPromoteConfig PetPromote()
    {
        // Step 1 wakes the skill, steps 3, 5, 7 and 9 raise it, and even steps raise nothing. The
        // skill number stays 1 even on those, where Steps would write 0.
        PromotePetLevelConfig[] steps =
        [
            .. Enumerable
                .Range(1, 10)
                .Select(step => new PromotePetLevelConfig(
                    step,
                    step == 1 ? PromoteType.UnlockSkill
                        : step % 2 == 1 ? PromoteType.UpgradeLevelSkill
                        : PromoteType.None,
                    1,
                    Curves.PromoteGold(step),
                    5 * step
                )),
        ];
        // All four rarities hold the very same array, so changing an entry in place would change
        // it for each of them. To set one rarity apart, build it an array of its own.
        return new()
        {
            ConfigRare = steps,
            ConfigEpic = steps,
            ConfigUnique = steps,
            ConfigLegendary = steps,
        };
    }

    /// <summary>A pet eats what makes it better at what it is, and grows full after 20 to 50 Epic berries of a kind.</summary>
    public static PetStatCapConfig PetStatCaps() =>
        new()
        {
            Caps =
            [
                .. UnitTables.Pets.Select(UnitTables.Pet).Select(pet => CapsOf(pet.Id, pet.ClassPet, 20 + 10 * (int)pet.Rarity)),
            ],
        };

    private static StatCapConfig CapsOf(int pet, UnitClass role, int berries)
    {
        // Caps grow in step with the berries, so filling any stat takes the same number. With 20
        // berries they are 400 health, 6 toughness, 40 damage and 1 percent; with 50 they are
        // 1,000, 15, 100 and 2.5.
        float health = 20 * berries,
            tough = 0.3f * berries,
            damage = 2 * berries,
            percent = 0.05f * berries;
        // A stat left out keeps the default of its parameter. Any role not named above the last
        // arm, a new one included, gets the mixed row.
        return role switch
        {
            UnitClass.Fighter => new(pet, HpAdd: health, ArmorAdd: tough, AtkAdd: damage, AtkPercent: percent),
            UnitClass.Tanker => new(pet, HpAdd: health, HpPercent: percent, ArmorAdd: tough, ArmorPercent: percent),
            UnitClass.Mage => new(pet, MresAdd: tough, MresPercent: percent, AtkAdd: damage, AtkPercent: percent),
            _ => new(pet, HpAdd: health, HpPercent: percent, MresAdd: tough, AtkAdd: damage),
        };
    }

    /// <summary>The price of leaving a level: gold and food.</summary>
    public static PetUpgradeCostConfig PetUpgradeCost() =>
        new()
        {
            UpgradeCosts =
            [
                .. Enumerable.Range(1, PetLevels).Select(level => new PetUpgradeCost(level, 30 * level * level, 3 * level)),
            ],
        };

    /// <summary>Promotions that raise the skills in turn, from the second on; a skill's first raise wakes it.</summary>
    private static PromoteConfig[] Steps(int steps, int skills, RarityType rarity, BuffStatConfig[] buffs) =>
        [
            .. Enumerable
                .Range(1, steps)
                .Select(step =>
                {
                    // The order of the tests matters, as the end of the raises is checked first.
                    // With four skills, steps 1 to 3 wake skills 2 to 4, steps 4 to 19 raise, and
                    // step 20 gives none. With one skill nothing is woken, and steps 1 to 4 raise
                    // it.
                    var kind =
                        step > skills * 5 - 1 ? PromoteType.None
                        : step < skills ? PromoteType.UnlockSkill
                        : PromoteType.UpgradeLevelSkill;
                    // The remainder takes the skills in a circle: with three, steps 1, 2, 3 and 4
                    // go to skills 2, 3, 1 and 2. Number 0 marks a step without a skill. Every
                    // step is handed the same buffs array, so the gain does not grow with the
                    // step.
                    return new PromoteConfig(
                        step,
                        buffs,
                        kind,
                        kind == PromoteType.None ? 0 : step % skills + 1,
                        Curves.PromoteGold(step),
                        Curves.PromoteShards(rarity, step)
                    );
                }),
        ];
}
