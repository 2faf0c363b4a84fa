/*
 * Turns the level tables of a summon into what can be drawn from them, and into the odds of each
 * single result. Results gives one array per row, in the table's own order, and Heroes, Units and
 * Things fill these arrays from ids, rarities and gear types. Chances pairs them by index with the
 * table's weights, so a row that brings nothing must still keep its place as an empty array.
 * Nothing is drawn or stored here.
 */
using Emberhold.Config;

namespace Emberhold.Town.Summoning;

/// <summary>What the rows of a summon's table mean: a row comes as often as its weight says, and then brings one of its results.</summary>
public static class SummonTable
{
    private static EquipmentBaseStatConfig Gears => Tables.GetData<EquipmentBaseStatConfig>();

    /// <param name="guest">Has rows of his own, and never comes by the others.</param>
    public static ResourceDataExtra[][] Results(this BaseTavernConfig table, int guest = 0) =>
        table switch
        {
            TavernEquipmentLevelConfigItem gear =>
            [
                .. gear.SummonEquipmentData.Select(row =>
                    Things(
                        Array.FindAll(Gears.GetListGearItemByRarity(row.Rarity), item => item.Key.EquipmentType == row.Type),
                        ResourceType.Gear
                    )
                ),
            ],
            TavernSoulboundLevelConfigItem soulbounds =>
            [
                .. soulbounds.SummonSoulboundData.Select(row =>
                    row.Type == ResourceType.Soulbound
                        ? Things(Gears.GetListSoulboundItemByRarity(row.Rarity), ResourceType.Soulbound)
                        : [new(row.Type, row.Id, row.Number)]
                ),
            ],
            TavernEidolonLevelConfigItem eidolons =>
            [
                .. eidolons.SummonEidolonData.Select(row =>
                    Units(
                        row.Type,
                        FragmentType.Eidolon,
                        row.Number,
                        row.Id,
                        Utils.IsIdEidolon(row.Id) ? [row.Id] : Ids(Tables.GetAllEidolonStatsBaseInfo())
                    )
                ),
            ],
            TavernPetLevelConfigItem pets =>
            [
                .. pets.SummonPetData.Select(row =>
                    Units(
                        row.Type,
                        FragmentType.Pet,
                        row.Number,
                        row.Id,
                        Utils.IsIdPet(row.Id) ? [row.Id]
                            : Utils.IsIdPet(row.Rarity) ? [row.Rarity]
                            : Ids(Tables.GetListPetByRarity((RarityType)row.Rarity))
                    )
                ),
            ],
            TavernHeroLevelConfigItem heroes => [.. heroes.SummonHeroData.Select(row => Heroes(row.Rarity, row.Number, guest))],
            _ => throw new ArgumentException($"{table.GetType().Name} has no meaning in {nameof(SummonTable)}."),
        };

    /// <summary>How often each single one comes, in percent. Shards of somebody count together, however many there are.</summary>
    public static List<(ResourceDataExtra Item, float Percent)> Chances(this BaseTavernConfig table, int guest = 0)
    {
        // One weight per row, matched to Results by position alone: leaving out or moving a row
        // there would give its weight to another.
        float[] rates = table.GetListPossibility();
        // Weights needn't add up to 100. With 30 and 10 this is 0.4, and a first row of three
        // results gives each 30 / 3 / 0.4 = 25 percent.
        float all = rates.Sum() / 100;
        // An empty row yields no entries though its weight stays in the sum, so the percentages
        // then add up to less than 100.
        var single =
            from row in table.Results(guest).Zip(rates)
            from item in row.First
            let one = item.ResourceType == ResourceType.Fragment ? item with { ResourceNumber = 1 } : item
            select (Item: one, Percent: row.Second / row.First.Length / all);
        // The same result may stand in several rows, so its shares are added. Only shards had
        // their number evened out: other results that differ in number stay apart.
        return [.. single.GroupBy(row => row.Item).Select(same => (same.Key, same.Sum(row => row.Percent)))];
    }

    /// <summary>
    /// The first number is either a hero's id or a rarity. The guest is taken out of a rarity's
    /// list only; a row that names him keeps him. As many shards as make a hero become the hero
    /// himself.
    /// </summary>
    private static ResourceDataExtra[] Heroes(int who, int shards, int guest) =>
        Units(
            shards == ConfigStatic.NUMBER_SHARD_PER_HERO ? ResourceType.Hero : ResourceType.Fragment,
            FragmentType.Hero,
            shards,
            0,
            Utils.IsIdHeroUr(who) ? [who] : [.. Ids(Tables.GetListHeroByRarity((RarityType)who)).Where(id => id != guest)]
        );

    /// <summary>
    /// A hero counts as one whatever the row's number says, while shards, eidolons and pets keep
    /// it. Other types ignore the units and bring a single result from the id and number.
    /// </summary>
    private static ResourceDataExtra[] Units(ResourceType type, FragmentType shards, int number, int id, int[] units) =>
        type switch
        {
            ResourceType.Fragment => [.. units.Select(unit => new ResourceDataExtra(shards, unit, number))],
            ResourceType.Hero => [.. units.Select(unit => new ResourceDataExtra(type, unit, 1))],
            ResourceType.Eidolon or ResourceType.Pet => [.. units.Select(unit => new ResourceDataExtra(type, unit, number))],
            _ => [new(type, id, number)],
        };

    private static ResourceDataExtra[] Things(EquipmentBaseStatConfigItem[] items, ResourceType type) =>
        [.. items.Select(item => new ResourceDataExtra(type, item.Key.Id, 1))];

    private static int[] Ids(CharacterBaseStats[] units) => [.. units.Select(unit => unit.Id)];
}
