/*
 * Builds every wearable item, its stat ranges, its rune sets and the costs of raising it. Items
 * makes the ids and main stats through Gear, Rune and Soulbound, which all end in Item, where the
 * ranges are set. Sub-stats, enhancing and promoting each have one shared builder, which gear,
 * runes and soulbounds call with their own rarities and factors. Most arrays are read by rarity
 * number less one or by rune kind less one, so their order and length must follow those numbers.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Core.StatType;
using static Emberhold.Units.StatModifyType;

namespace Emberhold.Content.Config;

/// <summary>
/// What heroes wear, how its stats are drawn, and what raising it costs.
/// Ids read rarity, kind, design: 500201 is the second Legendary robe.
/// </summary>
public static class GearTables
{
    /// <summary>
    /// Designs can't grow alone: rings pick their stat from an array of three, and a fourth design
    /// would throw. RuneKinds likewise must not pass the length of RuneStats.
    /// </summary>
    private const int Designs = 3,
        MostEnhance = 20,
        MostStars = 5,
        RuneKinds = 10;

    /// <summary>A new item's main stat in hero levels, Common to Ultimate.</summary>
    private static readonly float[] Levels = [3, 6, 10, 16, 25, 36];

    /// <summary>
    /// Read by rarity less one. The leading 0 goes with the 0 in the next array: the lowest rarity
    /// has no sub-stats.
    /// </summary>
    private static readonly float[] SubStatFactors = [0, 0.3f, 0.45f, 0.6f, 0.8f, 1];
    private static readonly int[] SubStatNumbers = [0, 1, 2, 3, 4, 4];

    /// <summary>The best sub-stats of an Ultimate item. Sixteen of one kind add 5 to 20 % of strength.</summary>
    private static readonly (StatType Stat, float Points, StatModifyType Layer)[] Best =
    [
        (Damage, 5, BaseMultiply),
        (Health, 7, BaseMultiply),
        (Armor, 10, BaseMultiply),
        (Resistance, 12, BaseMultiply),
        (AttackSpeed, 6, BaseMultiply),
        (CritChance, 6, BaseBonus),
        (CritDamage, 18, BaseBonus),
        (LifeSteal, 3, BaseBonus),
        (CooldownReduction, 2, BaseBonus),
    ];

    /// <summary>What each kind of rune raises, and two of its set together.</summary>
    private static readonly StatType[] RuneStats =
    [
        Damage,
        Armor,
        Resistance,
        Health,
        AttackSpeed,
        CritChance,
        CritDamage,
        Health,
        Armor,
        CooldownReduction,
    ];

    public static EquipmentBaseStatConfig Items() =>
        new()
        {
            ItemEquipments =
            [
                .. from rarity in ItemTables.Rarities
                from type in new[] { EquipmentType.Weapon, EquipmentType.Robe, EquipmentType.Necklace, EquipmentType.Ring }
                from design in Enumerable.Range(0, Designs)
                select Gear(rarity, type, design),
                .. from rarity in ItemTables.RareRarities from kind in Enumerable.Range(1, RuneKinds) select Rune(rarity, kind),
                .. ItemTables.GeneralSoulbounds.Concat(ItemTables.HeroSoulbounds).Select(Soulbound),
            ],
        };

    /// <summary>
    /// The share scales all sub-stats. Gear takes them whole, runes and soulbounds by half: the
    /// best Damage on an Ultimate item is 5 on gear and 2.5 on a rune.
    /// </summary>
    public static EquipmentSubStatConfig GearSubStats() => new() { SubStats = SubStats(ItemTables.Rarities, 1) };

    public static RuneSubStatConfig RuneSubStats() => new() { SubStats = SubStats(ItemTables.RareRarities, 0.5f) };

    public static SoulboundSubStatConfig SoulboundSubStats() => new() { SubStats = SubStats(ItemTables.RareRarities, 0.5f) };

    /// <summary>Runes take dust, a third of what gear takes in stones.</summary>
    public static EquipmentEnhanceConfig GearEnhance() => new() { EquipmentEnhanceItems = Enhance(ItemTables.Rarities, 1, 1) };

    /// <summary>
    /// The f matters: 1 / 3 in whole numbers is 0, and every level would then cost the least amount
    /// of 1.
    /// </summary>
    public static RuneEnhanceConfig RuneEnhance() => new() { EnhanceConfig = Enhance(ItemTables.RareRarities, 1 / 3f, 1) };

    /// <summary>
    /// Two thirds of the stones, but half as much gold again as gear.
    /// </summary>
    public static SoulboundEnhanceConfig SoulboundEnhance() =>
        new() { EnhanceItems = Enhance(ItemTables.RareRarities, 1 / 1.5f, 1.5f) };

    public static EquipmentPromoteConfig GearPromote() => new() { EquipmentPromoteItems = Promote(ItemTables.Rarities, 1) };

    public static RunePromoteConfig RunePromote() => new() { PromoteItems = Promote(ItemTables.RareRarities, 1) };

    public static SoulboundPromoteConfig SoulboundPromote() => new() { PromoteItems = Promote(ItemTables.RareRarities, 1.5f) };

    /// <summary>Two runes of a set raise a stat, four do something in battle.</summary>
    public static EquipmentSetConfig Sets() =>
        new() { Sets = [.. ItemTables.RuneSets.Select((buffId, i) => Set(i + 1, buffId, RuneStats[i]))] };

    /// <summary>
    /// The set lists its rune in every rare rarity, so a mix of rarities belongs to one set. The
    /// kind must equal the set id that Rune gives its items, and it does as both count from 1.
    /// </summary>
    private static EquipmentSetItem Set(int kind, int buffId, StatType stat) =>
        new(
            kind,
            [.. ItemTables.RareRarities.Select(rarity => RuneId(rarity, kind))],
            [new(2, 0, 8, SetBuffType.Stat, stat, LayerOf(stat)), new(4, buffId, 0, SetBuffType.Behavior)]
        );

    /// <summary>
    /// Kind 1 of rarity 5 is 500601 and kind 10 is 500610. Gear uses the hundreds from its type
    /// number plus one, so those must stay clear of 600.
    /// </summary>
    public static int RuneId(EquipmentRarity rarity, int kind) => (int)rarity * 100_000 + 600 + kind;

    private static EquipmentBaseStatConfigItem Gear(EquipmentRarity rarity, EquipmentType type, int design)
    {
        // The mean is the unit times the hero levels of the rarity. A Legendary robe: 90 * 25 =
        // 2250, which Item draws from 2025 to 2475. Rings multiply instead of adding, so their
        // unit is small: 0.25 * 25 = 6.25. Only the middle necklace gives Resistance, and any type
        // not named here is treated as a ring.
        var (stat, unit, layer) = type switch
        {
            EquipmentType.Weapon => (Damage, 9f, BaseBonus),
            EquipmentType.Robe => (Health, 90f, BaseBonus),
            EquipmentType.Necklace => (design == 1 ? Resistance : Armor, 1.5f, BaseBonus),
            _ => (new[] { Damage, Health, AttackSpeed }[design], 0.25f, BaseMultiply),
        };
        return Item(
            (int)rarity * 100_000 + ((int)type + 1) * 100 + design,
            rarity,
            type,
            0,
            stat,
            unit * Levels[(int)rarity - 1],
            layer
        );
    }

    /// <summary>
    /// A Unique rune has a mean of 1.5, and each rarity above adds 0.5. The layer is looked up from
    /// the stat, so it matches the sub-stats and the set bonus.
    /// </summary>
    private static EquipmentBaseStatConfigItem Rune(EquipmentRarity rarity, int kind) =>
        Item(
            RuneId(rarity, kind),
            rarity,
            EquipmentType.Rune,
            kind,
            RuneStats[kind - 1],
            1.5f + 0.5f * (rarity - EquipmentRarity.Unique),
            LayerOf(RuneStats[kind - 1])
        );

    private static EquipmentBaseStatConfigItem Soulbound(int id)
    {
        var rarity = Utils.GetRarityEquipment(id);
        // Finds the hero by distance from the first hero soulbound: that id gives 3001, the next
        // 3002. This holds only while those ids run without gaps in the order of the heroes, with
        // the general ones below them, which get 0.
        int hero = id < ItemTables.HeroSoulbounds[0] ? 0 : 3001 + id - ItemTables.HeroSoulbounds[0];
        return Item(
            id,
            rarity,
            EquipmentType.Soulbound,
            0,
            id % 2 == 0 ? Damage : Health,
            3 + 2 * (rarity - EquipmentRarity.Unique),
            BaseMultiply
        ) with
        {
            HasSpecialEffect = true,
            VictimActiveEffect = hero,
        };
    }

    /// <summary>Drawn up to a tenth off. A level adds a tenth of it, a star a fifth.</summary>
    private static EquipmentBaseStatConfigItem Item(
        int id,
        EquipmentRarity rarity,
        EquipmentType type,
        int setId,
        StatType stat,
        float mean,
        StatModifyType layer
    ) => new(new(id, rarity, type, setId), new(stat, 0.9f * mean, 1.1f * mean, layer), 0.1f * mean, 0.2f * mean);

    /// <summary>
    /// Throws when the stat isn't in Best, so a stat given to a rune kind needs a row there first.
    /// </summary>
    private static StatModifyType LayerOf(StatType stat) => Best.First(best => best.Stat == stat).Layer;

    private static EquipmentSubStatConfigItem[] SubStats(EquipmentRarity[] rarities, float share) =>
        [
            .. rarities.Select(rarity =>
            {
                // Legendary gear: 1 * 0.8, so Damage is drawn from 2.8 to 4, the low end being
                // seven tenths of the high.
                float factor = share * SubStatFactors[(int)rarity - 1];
                return new EquipmentSubStatConfigItem(
                    rarity,
                    SubStatNumbers[(int)rarity - 1],
                    [
                        .. Best.Select(best => new EquipmentSubStat(
                            best.Stat,
                            0.7f * factor * best.Points,
                            factor * best.Points,
                            best.Layer,
                            1
                        )),
                    ]
                );
            }),
        ];

    private static EquipmentEnhanceItem[] Enhance(EquipmentRarity[] rarities, float stones, float gold) =>
        [
            .. rarities.Select(rarity =>
            {
                int k = Curves.GearCost[(int)rarity - 1];
                return new EquipmentEnhanceItem(rarity, [.. Enumerable.Range(1, MostEnhance).Select(Step)]);

                // Gold grows with the square of both k and level: for gear with k 2, level 3 costs
                // 25 * 4 * 9 = 900. Stones grow evenly, and the floor of 1 keeps small shares from
                // rounding to nothing. The 100 holds through level 5, then falls by 3 a level: 97
                // at 6, 55 at 20. It would drop below 1 past level 38, which bounds MostEnhance.
                EquipmentEnhanceLevel Step(int level) =>
                    new(
                        level,
                        (int)(gold * 25 * k * k * level * level),
                        Math.Max(1, (int)MathF.Round(stones * k * level)),
                        level <= 5 ? 100 : 100 - 3 * (level - 5),
                        10
                    );
            }),
        ];

    private static EquipmentPromoteItem[] Promote(EquipmentRarity[] rarities, float gold) =>
        [
            .. rarities.Select(rarity =>
            {
                int k = Curves.GearCost[(int)rarity - 1];
                return new EquipmentPromoteItem(rarity, [.. Enumerable.Range(1, MostStars).Select(Step)]);

                // Gold rises evenly with the star: k 2 and star 3 cost 48000 for gear, 72000 for a
                // soulbound at 1.5.
                EquipmentPromoteLevel Step(int star) => new(star, (int)(gold * 4000 * k * k * star), 1);
            }),
        ];
}
