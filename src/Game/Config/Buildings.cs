using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>A level that the account or another building must have.</summary>
public sealed record ConditionUnlockBuilding(TypeCondition TypeCondition, int ValueCondition);

public enum FeatureUnlockType
{
    UnlockCapacity = 0,
    UnlockBuilding = 1,
    UnlockFeature = 2,
}

/// <summary>Something that a building's level opens or raises.</summary>
public sealed record FeatureUnlock(
    FeatureUnlockType FeatureUnlockType,
    FeatureType FeatureType,
    float ValueOld,
    float ValueNew,
    string IconFeature = "",
    string TitleParam = ""
);

/// <summary>What it takes to reach a building's level, and what that brings.</summary>
public sealed record BuildingLevelConfig(
    int LevelBuilding,
    ConditionUnlockBuilding[] ConditionUpgrades,
    FeatureUnlock[] FeatureUnlocks,
    ResourceData[] MaterialUpgrades,
    int UpgradeTime
);

/// <param name="ShortenTime">Seconds that one shortening takes off an upgrade.</param>
public sealed record BuildingDataItem(
    TypeBuilding TypeBuilding,
    ConditionUnlockBuilding[] ConditionUnlocks,
    BuildingLevelConfig[] BuildingUpgradeDatas,
    int UpgradeMaxLevel,
    int ShortenTime
)
{
    public BuildingLevelConfig? GetBuildingUpgradeDataByLevel(int level) =>
        Array.Find(BuildingUpgradeDatas, row => row.LevelBuilding == level);
}

public sealed class BuildingDataConfig : BaseConfig
{
    public BuildingDataItem[] BuildingDataConfigs { get; init; } = [];

    public BuildingDataItem? GetBuildingData(TypeBuilding building) =>
        Array.Find(BuildingDataConfigs, row => row.TypeBuilding == building);
}

/// <summary>What a building makes while time passes: so much each unit of time, until the store is full.</summary>
public sealed record ProductBuildingLevelConfig(
    MoneyType MoneyType,
    float ProductTimeUnit,
    float ProductTimeCapacity,
    int[] ProductSpeeds
)
{
    public int GetProductSpeed(int level) =>
        ProductSpeeds.Length == 0 ? 0 : ProductSpeeds[Math.Clamp(level - 1, 0, ProductSpeeds.Length - 1)];
}

public sealed class BakeryBuildingConfig : BaseConfig
{
    public ProductBuildingLevelConfig? BakeryDatas { get; init; }
}

public sealed class GoldmineBuildingConfig : BaseConfig
{
    public ProductBuildingLevelConfig? GoldmineDatas { get; init; }
}

public sealed record BlacksmithLevelConfig(int Level, float GoldReducePercent);

public sealed class BlacksmithBuildingConfig : BaseConfig
{
    public BlacksmithLevelConfig[] BlacksmithLevelConfigs { get; init; } = [];

    /// <summary>How many percent less gold the work on items costs.</summary>
    public float GetGoldReducePercent(int level) =>
        Array.Find(BlacksmithLevelConfigs, row => row.Level == level)?.GoldReducePercent ?? 0;
}

public sealed record HallLevel(int LevelHall, int MedalSpend, BuffStatConfig[] BuffStats);

public sealed class HallEnhanceConfig : BaseConfig
{
    private readonly Dictionary<int, IReadOnlyList<BuffStatConfig>> bonuses = [];

    public HallLevel[] HallLevels { get; init; } = [];

    public HallLevel? GetHallLevelConfig(int level) => Array.Find(HallLevels, row => row.LevelHall == level);

    /// <summary>What all levels up to this one add to every hero. One list for all who ask.</summary>
    public IReadOnlyList<BuffStatConfig> GetBonusHallByLevel(int level) =>
        bonuses.TryGetValue(level, out var known)
            ? known
            : bonuses[level] = [.. HallLevels.Where(row => row.LevelHall <= level).SelectMany(row => row.BuffStats)];
}

public sealed record AltarNodeConfig(
    int Id,
    int Slot,
    int LevelMax,
    int MasteryCost,
    NodeRequireConfig[] NoteRequire,
    BuffStatConfig BuffStat
);

public sealed record AltarMasteryConfig(int Line, AltarNodeConfig[] Config);

public sealed class AltarBuildingConfig : BaseConfig
{
    public AltarMasteryConfig[] MasteryConfigs { get; init; } = [];

    public AltarNodeConfig? GetNode(int id) =>
        MasteryConfigs.SelectMany(line => line.Config).FirstOrDefault(node => node.Id == id);
}

public enum AcademyBuffConditionType
{
    None = 0,
    HeroSameClassInParty = 1,
    ModePvp = 2,
    ModePve = 3,
    OpponentClass = 4,
    HpPercentBelow = 5,
}

/// <summary>When a bonus counts.</summary>
public sealed record AcademyBuffConditionConfig(
    AcademyBuffConditionType BuffConditionType = AcademyBuffConditionType.None,
    float BuffConditionValue = 0
);

public sealed record AcademyNodeConfig(
    int Id,
    int LevelMax,
    int AcademyLevelRequired,
    BuffStatConfig BuffStatConfig,
    AcademyBuffConditionConfig BuffConditionConfig,
    ResourceData[] UpgradeCost,
    NodeRequireConfig[] NodeRequired
);

public sealed record AcademyMasteryConfig(int Line, AcademyNodeConfig[] Config);

/// <param name="ResourceDecreaseValue">How much less research costs, in whole percents: gold, then wood.</param>
public sealed record AcademyLevelConfig(int Level, float[] ResourceDecreaseValue);

public sealed class AcademyBuildingConfig : BaseConfig
{
    private readonly Lazy<Dictionary<int, (AcademyNodeConfig Node, int Slot)>> nodes;

    public AcademyBuildingConfig() =>
        nodes = new(() =>
            MasteryConfigs
                .SelectMany(line => line.Config.Select((node, i) => (node, Slot: SlotOf(i, line.Config.Length))))
                .ToDictionary(place => place.node.Id)
        );

    public AcademyLevelConfig[] LevelConfigs { get; init; } = [];
    public AcademyMasteryConfig[] MasteryConfigs { get; init; } = [];

    [JsonIgnore]
    public IEnumerable<AcademyNodeConfig> MasteryNodeConfig => nodes.Value.Values.Select(place => place.Node);

    public AcademyNodeConfig? GetNode(int id) => nodes.Value.GetValueOrDefault(id).Node;

    /// <summary>The column of a node, from 0 to 6.</summary>
    public int GetSlot(int nodeId) => nodes.Value.GetValueOrDefault(nodeId).Slot;

    /// <summary>The share that research costs less, 0 for gold and 1 for wood.</summary>
    public float GetDecrease(int level, int resource) =>
        Array.Find(LevelConfigs, row => row.Level == level)?.ResourceDecreaseValue.ElementAtOrDefault(resource) / 100 ?? 0;

    private static int SlotOf(int place, int count) =>
        count switch
        {
            1 => 3,
            2 => 1 + 4 * place,
            4 => 2 * place,
            _ => 0,
        };
}

/// <param name="Rate">Its weight in the draw.</param>
public sealed record BerryBuffConfig(RarityType RarityType, float BuffValue, float Rate);

/// <param name="NumberBerry">How many berries one planting gives, each of a rarity of its own.</param>
public sealed record BerrySeedDataConfig(
    MoneyType SeedType,
    BerryType BerryType,
    int NumberBerry,
    int GrowTime,
    BerryBuffConfig[] BuffConfig
)
{
    public float GetBuffValue(RarityType rarity) => Array.Find(BuffConfig, row => row.RarityType == rarity)?.BuffValue ?? 0;

    public BerryBuffConfig GetRandomBerry() =>
        BuffConfig[RandomUtils.RandomChoiceFollowingDistribution([.. BuffConfig.Select(row => row.Rate)])];
}

public sealed record BerryShopConfig(int Id, ResourceDataExtra Item, ResourceDataExtra Price, string Discount = "");

public sealed class BerryFarmBuildingConfig : BaseConfig
{
    public BerrySeedDataConfig[] SeedConfig { get; init; } = [];
    public BerryShopConfig[] ShopConfig { get; init; } = [];

    public BerrySeedDataConfig? GetBerryConfig(BerryType berry) => Array.Find(SeedConfig, row => row.BerryType == berry);

    public BerrySeedDataConfig? GetBerryConfig(MoneyType seed) => Array.Find(SeedConfig, row => row.SeedType == seed);
}
