/*
 * Holds the effect numbers of rune sets and keepsakes, and hands them out one id at a time. Rune
 * sets are found by their BuffId, keepsakes by a place worked out from the id. The keepsake rows
 * must therefore stand in the same order as the ids in GeneralSoulbounds and then HeroSoulbounds.
 * The rows are shared static data built once.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What runes and keepsakes do. Four runes of a set are worth a tenth of damage or toughness, a keepsake 12 to 15 %.</summary>
public static class ItemTables
{
    /// <summary>
    /// The order carries meaning: RareRarities cuts off the first three, leaving Unique, Legendary
    /// and Ultimate. It must also stay above RareRarities, since static fields are set in the order
    /// they are written.
    /// </summary>
    public static readonly EquipmentRarity[] Rarities =
    [
        EquipmentRarity.Common,
        EquipmentRarity.Rare,
        EquipmentRarity.Epic,
        EquipmentRarity.Unique,
        EquipmentRarity.Legendary,
        EquipmentRarity.Ultimate,
    ];

    /// <summary>Runes and keepsakes start here.</summary>
    public static readonly EquipmentRarity[] RareRarities = Rarities[3..];

    /// <summary>
    /// Ids run without gaps, 500500 to 500509 and 600500 to 600531. Soulbound counts on that, and
    /// on every general id being below the first hero id.
    /// </summary>
    public static readonly int[] GeneralSoulbounds = [.. Enumerable.Range(500_500, 10)],
        HeroSoulbounds = [.. Enumerable.Range(600_500, 32)];

    /// <summary>
    /// A BuffId may stand here only once, as RuneSet takes the first match.
    /// </summary>
    private static readonly RuneBuffData[] Sets =
    [
        new Rune50104BuffDataItem(10) { BuffId = 50104 },
        new Rune50204BuffDataItem(15) { BuffId = 50204 },
        new Rune50304BuffDataItem(15) { BuffId = 50304 },
        new Rune50404BuffDataItem(20) { BuffId = 50404 },
        new Rune50504BuffDataItem(10) { BuffId = 50504 },
        new Rune50604BuffDataItem(20, 20, 4) { BuffId = 50604 },
        new Rune50704BuffDataItem(15, 4) { BuffId = 50704 },
        new Rune50804BuffDataItem(50, 40) { BuffId = 50804 },
        new Rune50904BuffDataItem(2, 12) { BuffId = 50904 },
        new Rune51004BuffDataItem(6, 0.5f) { BuffId = 51004 },
    ];

    /// <summary>
    /// Rows are found by place, not by the number in their type: ten general ones, then 32 for
    /// heroes. A row put in the middle would shift all that follow, so a new one needs its id list
    /// lengthened to match.
    /// </summary>
    private static readonly SoulboundData[] Soulbounds =
    [
        new Soulbound500500DataItem(20),
        new Soulbound500501DataItem(60, 40),
        new Soulbound500502DataItem(40, 25),
        new Soulbound500503DataItem(60, 35),
        new Soulbound500504DataItem(12),
        new Soulbound500505DataItem(18),
        new Soulbound500506DataItem(18),
        new Soulbound500507DataItem(50, 25),
        new Soulbound500508DataItem(60, 40),
        new Soulbound500509DataItem(50, 25),
        Own(1, new Soulbound600500DataItem(70)),
        Own(1, new Soulbound600501DataItem(30, 20)),
        Own(1, new Soulbound600502DataItem(50, 50)),
        Own(1, new Soulbound600503DataItem(12, 6)),
        Own(4, new Soulbound600504DataItem(40)),
        Own(1, new Soulbound600505DataItem(1.5f)),
        Own(1, new Soulbound600506DataItem(25, 4)),
        Own(4, new Soulbound600507DataItem(20, 50, 50)),
        Own(1, new Soulbound600508DataItem(30, 2)),
        Own(1, new Soulbound600509DataItem(1.5f, 15, 4)),
        Own(4, new Soulbound600510DataItem(2)),
        Own(1, new Soulbound600511DataItem(15)),
        Own(3, new Soulbound600512DataItem(3)),
        Own(3, new Soulbound600513DataItem(2)),
        Own(2, new Soulbound600514DataItem(2)),
        Own(4, new Soulbound600515DataItem(5, 25, 5, 25)),
        Own(1, new Soulbound600516DataItem(2)),
        Own(1, new Soulbound600517DataItem(2, 1)),
        Own(4, new Soulbound600518DataItem(1.5f)),
        Own(4, new Soulbound600519DataItem(70, 10)),
        Own(1, new Soulbound600520DataItem(70, 150)),
        Own(1, new Soulbound600521DataItem(200, 1)),
        Own(1, new Soulbound600522DataItem(1)),
        Own(1, new Soulbound600523DataItem(20)),
        Own(1, new Soulbound600524DataItem(50, 30)),
        Own(1, new Soulbound600525DataItem(2)),
        Own(1, new Soulbound600526DataItem(30, 2, 2)),
        Own(1, new Soulbound600527DataItem(5, 4)),
        Own(4, new Soulbound600528DataItem(1)),
        Own(4, new Soulbound600529DataItem()),
        Own(4, new Soulbound600530DataItem(2)),
        Own(1, new Soulbound600531DataItem(10, 4)),
    ];

    public static IEnumerable<int> RuneSets => Sets.Select(set => set.BuffId);

    /// <summary>
    /// An unknown id throws, as First finds nothing. Ids from RuneSets always have a row.
    /// </summary>
    public static RuneBuffConfig RuneSet(int setId) => new() { DataItems = [Sets.First(set => set.BuffId == setId)] };

    /// <summary>
    /// Takes only ids from the two lists, since the place is calculated and not looked up.
    /// </summary>
    public static SoulboundDataConfig Soulbound(int id)
    {
        // Hero rows follow the general ones: 500503 gives place 3, 600500 gives 10 + 0 = 10, and
        // 600531 gives 41, the last.
        var index = id < HeroSoulbounds[0] ? id - GeneralSoulbounds[0] : GeneralSoulbounds.Length + id - HeroSoulbounds[0];
        // The copy made by "with" leaves the shared row untouched while the id and hero are filled
        // in. Hero ids run alongside keepsake ids: 600500 belongs to 3001, 600531 to 3032. General
        // ones get 0, for no hero.
        return new()
        {
            DataItems =
            [
                Soulbounds[index] with
                {
                    SoulboundId = id,
                    VictimHero = id < HeroSoulbounds[0] ? 0 : 3001 + id - HeroSoulbounds[0],
                },
            ],
        };
    }

    /// <summary>Changes one skill, counted from 1, of the hero it belongs to.</summary>
    private static SoulboundData Own(int skill, SoulboundData row) => row with { VictimSkill = skill };
}
