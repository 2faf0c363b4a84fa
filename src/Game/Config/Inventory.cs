using Emberhold.Core;

namespace Emberhold.Config;

/// <summary>A box from which the player picks.</summary>
public enum SelectItemType
{
    NONE = -1, TEST = 0, EVENT_SOULBOUND_POOL_1 = 1, EVENT_SOULBOUND_POOL_2 = 2, EVENT_SUMMER_2 = 3, EVENT_HALLOWEEN_SKIN = 4,
    HERO_ALL = 3000, PET_ALL = 9800, EIDOLON_ALL = 9900, SOULBOUND_NORMAL_ALL = 400500, SOULBOUND_HERO_ALL = 600500, EIDOLON_PAIR = 990000,
}

/// <summary>What a box offers, and how many of it the player takes: one at least.</summary>
public sealed record SelectItemConfig(SelectItemType SelectType, int NumberUse, ResourceDataExtra[] Resource)
{
    public int NumberUse { get; } = Math.Max(1, NumberUse);
}

public sealed class InventoryDataConfig : BaseConfig
{
    public SelectItemConfig[] SelectItemConfig { get; init; } = [];

    public SelectItemConfig? GetSelectItem(SelectItemType type) => Array.Find(SelectItemConfig, item => item.SelectType == type);
}

/// <summary>What one item of a kind sells for. Without a value it can't be sold.</summary>
public sealed record ItemSellConfig(ResourceType ResourceType, int Rarity, int Type, ResourceData? ValueExchange);

/// <summary>The size of the bag, and what making it larger costs.</summary>
public sealed record CapacityItemConfig(ResourceData ExchangePrice, int QuantitySlotItem, int NumberSlotStart, int NumberSlotMax);

/// <summary>What one surplus shard sells for; fractions add up before they are cut.</summary>
public sealed record FragmentItemSellConfig(ResourceType ResourceType, int Rarity, int Type, ResourceType ExResourceType, int ExResourceId, float ExResourceNumber);

public sealed class InventorySellConfig : BaseConfig
{
    private static readonly ItemSellConfig Unsold = new(default, 0, 0, null);
    private static readonly FragmentItemSellConfig UnsoldFragment = new(default, 0, 0, default, 0, 0);

    public ItemSellConfig[] ItemSellConfigs { get; init; } = [];
    public CapacityItemConfig[] CapacityConfig { get; init; } = [];
    public FragmentItemSellConfig[] FragmentItemSellConfigs { get; init; } = [];

    public ItemSellConfig GetItemSellConfig(ResourceType resourceType, int rarity, int type) =>
        Array.Find(ItemSellConfigs, row => (row.ResourceType, row.Rarity, row.Type) == (resourceType, rarity, type)) ?? Unsold;

    public FragmentItemSellConfig GetFragmentItemSellConfig(ResourceType resourceType, int rarity, int type) =>
        Array.Find(FragmentItemSellConfigs, row => (row.ResourceType, row.Rarity, row.Type) == (resourceType, rarity, type)) ?? UnsoldFragment;
}

/// <summary>A place where something can be had.</summary>
public enum SourceLocationType
{
    Campaign = 1, Arena = 2, Tower = 3, Checkin = 4, Quest = 5, Dungeon = 6, Town = 7, Shop = 8, SellEquipment = 9, Tavern = 10, PetTree = 11,
}

public enum SubSourceLocationType
{
    None = 0,
    CampaignStageReward = 101, CampaignIdleReward = 102, CampaignStarReward = 103, CampaignClearReward = 104, CampaignStarAccumulation = 105,
    ArenaMatchReward = 201, ArenaShop = 202, ArenaRankingReward = 203, ArenaAchievement = 204,
    TowerFloorClearReward = 301, TowerIdleReward = 302,
    DailyQuest = 501, WeeklyQuest = 502, Achievement = 503,
    GoblinLair = 601, SlimeCave = 602, EidolonRuin = 603, DarkForest = 604, RuneDungeon = 605,
    Bakery = 701, GoldMine = 702, BlackMarket = 703, Altar = 704, Tavern = 705, PetTree = 706,
    GachaSoulbound = 1001, GachaPet = 1002,
}

public sealed record LocationConfig(SourceLocationType SourceLocationType, SubSourceLocationType SubSourceLocationType = SubSourceLocationType.None);
public sealed record SourceItem(MoneyType ResourceType, LocationConfig[] LocationConfigs);

/// <summary>Where to get more of a currency.</summary>
public sealed class SourceLocationDataConfig : BaseConfig
{
    public SourceItem[] SourceItems { get; init; } = [];

    public bool IsHasLocation(MoneyType moneyType) => Array.Exists(SourceItems, item => item.ResourceType == moneyType);
}

public sealed record DropRewardMinMaxItem(float Rate, MoneyType MoneyType, int NumberMin, int NumberMax, int ExtendData = 0);

/// <summary>What may lie where something on the field was beaten.</summary>
public sealed record DropRewardMinMax(float DropRate, DropRewardMinMaxItem[] PossibleReward);
