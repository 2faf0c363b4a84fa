/*
 * Computes the settings of the town's buildings from short formulas over the level. All turns each
 * row of Buildings into ten levels through Level, which adds the conditions, the price and the
 * features that change. Bread, Gold and Cheaper feed those features and also the buildings' own
 * tables, so the two agree. Altar and Academy take their layout from Tree and their requirements
 * from Halfway. The public methods need no order of calls: each builds a new result, and the
 * static arrays are only read.
 */
using Emberhold.Config;
using Emberhold.Core;
using static Emberhold.Core.FeatureType;
using static Emberhold.Units.StatModifyType;
using static Emberhold.Units.StatType;

namespace Emberhold.Content.Config;

/// <summary>The town: what a level of each building takes and brings.</summary>
public static class BuildingTables
{
    private const int Levels = 10, Hour = 3600, FarmSpots = 8;

    /// <summary>
    /// Read at level - 1, so it needs at least Levels entries, or Level runs past its end. Level 10
    /// takes 43,200 seconds.
    /// </summary>
    private static readonly int[] UpgradeSeconds = [3, 10, 120, 900, Hour, 2 * Hour, 4 * Hour, 6 * Hour, 8 * Hour, 12 * Hour];

    /// <summary>The account level at which a building can be built, and its features with their value by the level.</summary>
    private static readonly (TypeBuilding Building, int Account, (FeatureType Feature, Func<int, float> Value)[] Features)[] Buildings =
    [
        (TypeBuilding.TownHall, 1, [(MaxHeroSlot, level => Math.Min(2 + level, 5)), (ConstructionLevel, level => level)]),
        (TypeBuilding.Blacksmith, 1, [(DecreaseGoldUpgradeEquipment, level => 3 * (level - 1))]),
        (TypeBuilding.Tavern, 1, [(HeroGachaRateUpLegendary, level => 3 + level), (GearGachaRateUpLegend, level => 0.5f + 0.9f * (level - 1))]),
        (TypeBuilding.Bakery, 1, [(Productivity, Bread)]),
        (TypeBuilding.Goldmine, 4, [(Productivity, Gold)]),
        (TypeBuilding.BlackMarket, 1, [(SlotItem, level => 4 + level / 2)]),
        (TypeBuilding.Academy, 8, [(AcademyDecreaseResearchGold, Cheaper), (AcademyDecreaseResearchWood, Cheaper)]),
        (TypeBuilding.PetTree, 12, [(PetSlot1st, _ => 1), (PetReduceEnhanceFood, Cheaper), (PetReduceEnhanceGold, Cheaper), (PetIncreaseRateLegend, level => 3 + level)]),
        (TypeBuilding.Altar, 12, [(Eidolon1st, _ => 1), (Eidolon2nd, level => level < 2 ? 0 : 2)]),
        (TypeBuilding.Airship, 12, [(ExpeditionQuestSlot, level => 3 + level / 2), (ExpeditionTimeReducePercent, level => 5 * (level - 1))]),
        (TypeBuilding.BerryFarm, 20, [(BerrySpot, level => Math.Min(level, FarmSpots)), (BerryPlantingReduceTime, level => 2 * (level - 1))]),
    ];

    public static BuildingDataConfig All() => new()
    {
        BuildingDataConfigs = [.. Buildings.Select(row => new BuildingDataItem(row.Building, [new(TypeCondition.AccountLevel, row.Account)],
            [.. Enumerable.Range(1, Levels).Select(level => Level(row.Building, level, row.Account, row.Features))], Levels, Hour / 2))],
    };

    public static BakeryBuildingConfig Bakery() => new() { BakeryDatas = new(MoneyType.Bread, Hour, 12 * Hour, [.. Enumerable.Range(1, Levels).Select(level => (int)Bread(level))]) };

    public static GoldmineBuildingConfig GoldMine() => new() { GoldmineDatas = new(MoneyType.Gold, Hour, 12 * Hour, [.. Enumerable.Range(1, Levels).Select(level => (int)Gold(level))]) };

    /// <summary>
    /// The same formula stands in the Blacksmith row of Buildings, so change both together. It
    /// gives 0 at level 1 and 27 at level 10.
    /// </summary>
    public static BlacksmithBuildingConfig Blacksmith() => new() { BlacksmithLevelConfigs = [.. Enumerable.Range(1, Levels).Select(level => new BlacksmithLevelConfig(level, 3 * (level - 1)))] };

    public static HallEnhanceConfig Hall() => new()
    {
        HallLevels = [.. Enumerable.Range(1, 20).Select(level => new HallLevel(level, 8 * level, [new(Health, 1.5f, BaseMultiply), new(Damage, 1.5f, BaseMultiply)]))],
    };

    public static PetTreeBuildingConfig PetTree() => new() { CapacityConfig = new(50, 10, Reward.Gem(50)) };

    /// <summary>Eight lines of one and two lessons by turns: strength, and longer and more frequent visits.</summary>
    public static AltarBuildingConfig Altar()
    {
        // The order matters: a node takes the lesson at (Id - 1) % 6, so the twelve nodes go
        // through the list twice. Node 7 teaches Damage like node 1, and node 11 TimeReducePve
        // like node 5.
        BuffStatConfig[] lessons = [new(Damage, 3, BaseMultiply), new(Health, 3, BaseMultiply), new(LifeTime, 0.5f), new(Armor, 3, BaseMultiply), new(TimeReducePve, 0.5f), new(Resistance, 3, BaseMultiply)];
        return new()
        {
            MasteryConfigs = [.. Tree([1, 2, 1, 2, 1, 2, 1, 2]).GroupBy(node => node.Line).Select(line => new AltarMasteryConfig(line.Key, [.. line.Select(node =>
                new AltarNodeConfig(node.Id, node.Slot, 10, 7 * node.Line, node.After, Halfway(node.Before), lessons[(node.Id - 1) % lessons.Length]))]))],
        };
    }

    /// <summary>Sixteen lessons for each class: lines of one raise Damage, lines of two Health, and lines of four teach what helps only at times.</summary>
    public static AcademyBuildingConfig Academy()
    {
        (BuffStatConfig Buff, AcademyBuffConditionConfig When)[] special =
        [
            (new(Armor, 1, BaseMultiply), new()), (new(Resistance, 1, BaseMultiply), new()),
            (new(Damage, 1, BaseMultiply), new(AcademyBuffConditionType.HeroSameClassInParty, 2)), (new(Health, 1, BaseMultiply), new(AcademyBuffConditionType.HpPercentBelow, 50)),
            (new(Armor, 1, BaseMultiply), new()), (new(Resistance, 1, BaseMultiply), new()),
            (new(Damage, 1, BaseMultiply), new(AcademyBuffConditionType.ModePvp)), (new(Damage, 1, BaseMultiply), new(AcademyBuffConditionType.ModePve)),
        ];
        // Counts on across the calls of Line: nodes 5 to 8 take the first four of special, nodes
        // 13 to 16 the last four. This holds because the groups come in the order of the tree and
        // are read just once.
        int next = 0;
        AcademyMasteryConfig Line(IGrouping<int, TreeNode> line)
        {
            int size = line.Count();
            return new(line.Key, [.. line.Select(node =>
            {
                // A line of any size but one or two draws from special, so such lines may hold
                // eight nodes together; a ninth draw would throw.
                var (buff, when) = size switch { 1 => (new(Damage, 1, BaseMultiply), new()), 2 => (new(Health, 1, BaseMultiply), new()), _ => special[next++] };
                return new AcademyNodeConfig(node.Id, 10, line.Key, buff, when, [Reward.Gold(11_000 * line.Key * line.Key), Reward.Of(MoneyType.Wood, 17 * line.Key)], Halfway(node.Before), node.Id);
            })]);
        }
        return new()
        {
            LevelConfigs = [.. Enumerable.Range(1, Levels).Select(level => new AcademyLevelConfig(level, [Cheaper(level), Cheaper(level)]))],
            MasteryConfigs = [.. Tree([1, 2, 1, 4, 1, 2, 1, 4]).GroupBy(node => node.Line).Select(Line)],
        };
    }

    /// <summary>Eight berries in three grades. Those that count in percent grow longer.</summary>
    public static BerryFarmBuildingConfig BerryFarm()
    {
        // The position is the berry: it is added to BerrySeedHpAdd and cast to BerryType, so both
        // enums must keep this order. The first berry gives 20 as Epic, 40 as Unique and 80 as
        // Legendary.
        float[] epic = [20, 0.05f, 0.3f, 0.05f, 0.3f, 0.05f, 2, 0.05f];
        return new()
        {
            SeedConfig = [.. epic.Select((value, berry) => new BerrySeedDataConfig(MoneyType.BerrySeedHpAdd + berry, (BerryType)berry, 1, (berry % 2 == 0 ? 4 : 8) * Hour,
                [new(RarityType.Epic, value, 70), new(RarityType.Unique, 2 * value, 25), new(RarityType.Legendary, 4 * value, 5)]))],
            ShopConfig = [.. epic.Select((_, berry) => new BerryShopConfig(berry, Reward.Of(MoneyType.BerrySeedHpAdd + berry, 1), Reward.Gem(15)))],
        };
    }

    public sealed record TreeNode(int Id, int Line, int Slot, int[] Before, int[] After);

    /// <summary>A tree by the size of its lines. Ids run on from 1, nodes lie in the middle of seven columns, and each waits for those above it.</summary>
    public static TreeNode[] Tree(int[] sizes)
    {
        // Takes a line counted from 0, while TreeNode.Line counts from 1. With sizes 1, 2, 1, 4
        // the last line starts at id 1 + 2 + 1 + 1 = 5.
        int First(int line) => sizes.Take(line).Sum() + 1;
        // Where lines differ, a node is joined to the share of the other line that lies above or below it.
        int[] Near(int line, int place, int count)
        {
            if (line < 0 || line >= sizes.Length) return [];
            // From a line of two to one of four, place 1 gives 2 to 4, the last two nodes. From
            // four to one, place 0 would give 0 to 0, so Math.Max keeps one neighbour. Before and
            // After mirror each other where one size divides the other, as here.
            int from = place * sizes[line] / count, to = Math.Max(from + 1, (place + 1) * sizes[line] / count);
            return [.. Enumerable.Range(First(line) + from, to - from)];
        }
        // Columns run from 0 to 6: two nodes lie at 1 and 5, four at 0, 2, 4 and 6. Five would
        // reach column 8, so keep sizes from 1 to 4.
        return [.. sizes.SelectMany((size, line) => Enumerable.Range(0, size).Select(place => new TreeNode(
            First(line) + place, line + 1, size switch { 1 => 3, 2 => 1 + 4 * place, 3 => 1 + 2 * place, _ => 2 * place }, Near(line - 1, place, size), Near(line + 1, place, size))))];
    }

    /// <summary>The nodes above must be halfway up.</summary>
    public static NodeRequireConfig[] Halfway(int[] nodes) => [.. nodes.Select(node => new NodeRequireConfig(node, 5))];

    private static float Bread(int level) => 7 + level;
    private static float Gold(int level) => 1000 * level * level;
    private static float Cheaper(int level) => 2 * (level - 1);

    /// <summary>
    /// Gold grows with the cube of the level and wood with its square: for most buildings level 2
    /// costs 24,000 gold and 12 wood, and level 10 costs 3,000,000 and 300.
    /// </summary>
    private static BuildingLevelConfig Level(TypeBuilding building, int level, int account, (FeatureType Feature, Func<int, float> Value)[] features)
    {
        bool isHall = building == TypeBuilding.TownHall;
        // The hall asks for account level 1, then 3, and 43 at level 10; Math.Max is needed
        // because 5 * 1 - 7 is -2. Other buildings ask for the account level just once, then for a
        // hall of their own new level, so the hall must go first.
        ConditionUnlockBuilding[] conditions = isHall ? [new(TypeCondition.AccountLevel, Math.Max(1, 5 * level - 7))]
            : level == 1 ? [new(TypeCondition.AccountLevel, account)] : [new(TypeCondition.HallLevel, level)];
        // The guided start builds the first levels: they are free, but for the wood that the mayor gives.
        ResourceData[] price = (isHall, level) switch
        {
            (_, 1) => [],
            (true, 2) => [Reward.Of(MoneyType.Wood, 12)],
            _ => [Reward.Gold(3000 * level * level * level), Reward.Of(MoneyType.Wood, 3 * level * level)],
        };
        // Level 1 lists all features, with 0 as the old value; later levels list those whose value
        // changes. MaxHeroSlot goes 3, 4, 5 and then stays, so it is left out from level 4 on.
        return new(level, conditions, [.. features.Where(feature => level == 1 || feature.Value(level) != feature.Value(level - 1)).Select(feature => new FeatureUnlock(
            FeatureUnlockType.UnlockCapacity, feature.Feature, level == 1 ? 0 : feature.Value(level - 1), feature.Value(level), feature.Feature.ToString()))], price, UpgradeSeconds[level - 1]);
    }
}
