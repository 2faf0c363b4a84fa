/*
 * Describes what the shop sells and what it asks in return: store products, flash sales,
 * subscriptions, currency or ad offers, and the reward tracks of passes. IapConfigItem is the
 * common row, and the campaign, flash sale and subscription rows extend it. IapDataConfig gathers
 * most product lists and indexes its growth packs by ItemId when they are first asked for. The
 * rows are plain data except for the flash sale, which asks the player's campaign progress whether
 * its stage is cleared.
 */
using System.Text.Json.Serialization;

namespace Emberhold.Config;

/// <summary>
/// None is -1, so the default value of this enum is Free and not None. A row type that wants
/// another default has to set it itself, as IapConfigItem does.
/// </summary>
public enum PriceType
{
    None = -1,
    Free = 0,
    WatchAds = 1,
    Money = 2,
    Iap = 3,
}

/// <summary>Something the shop sells.</summary>
public record IapConfigItem
{
    public StoreBundleType BundleType { get; init; }
    public int ItemId { get; init; }
    public string ProductId { get; init; } = "";
    public float Price { get; init; }

    /// <summary>The price before the discount, shown beside the price.</summary>
    public float PricePrev { get; init; }
    public ResourceDataExtra[] Rewards { get; init; } = [];
    public bool IsHidden { get; init; }
    /// <summary>
    /// Without this initialiser, a row that doesn't name its price type would count as Free, the
    /// enum's zero value.
    /// </summary>
    public PriceType PriceType { get; init; } = PriceType.Iap;
    public float Profit { get; init; }
    public int Limit { get; init; }
    public int LimitDaily { get; init; }
    public int LimitWeekly { get; init; }
    public int Time { get; init; }

    /// <summary>Depends on the product: the currency paid for one priced in money, the id of a rate-up for its bundles.</summary>
    public int Victim { get; init; }
}

public sealed record CampaignBundleConfigItem : IapConfigItem
{
    public int LevelUnlock { get; init; }
}

/// <summary>A sale that a cleared stage opens.</summary>
public sealed record IapFlashSaleConfigItem : IapConfigItem
{
    /// <summary>
    /// The three conditions name one stage together. Numbers left out stay 0 and are still checked
    /// as 0; they don't make the sale unconditional.
    /// </summary>
    public int ConditionsDifficult { get; init; }
    public int ConditionsMapId { get; init; }
    public int ConditionsStageId { get; init; }

    /// <summary>
    /// Reads the current player through static state on each call, so the answer can change while
    /// the row stays the same. The cast to DifficultType isn't range checked: a number without a
    /// member is passed on as it is.
    /// </summary>
    public bool IsPassMapCondition() =>
        Player.CampaignUserData.StageClear(ConditionsMapId, ConditionsStageId, (DifficultType)ConditionsDifficult);
}

public sealed record SubscriptionConfigItem : IapConfigItem
{
    /// <summary>
    /// Separate from the inherited Rewards; filling one leaves the other empty.
    /// </summary>
    public ResourceDataExtra[] DailyRewards { get; init; } = [];
}

/// <summary>A product shown once its condition is met.</summary>
public sealed record IapConditionItem(
    IapConfigItem IapItem,
    ConditionType ConditionType,
    int ConditionValue,
    int ConditionData = 0
);

/// <summary>
/// The last two parameters matter to levels with a price. One that is paid by an ad can stop after
/// its rewards, which leaves both at 0.
/// </summary>
public sealed record ExchangeItemLevel(
    int Time,
    PriceType PriceType,
    ResourceDataExtra[] Rewards,
    int ResourceTypeExchange = 0,
    float Price = 0
);

/// <summary>An offer paid in currency or by an ad. Taking it again uses its levels in turn.</summary>
public sealed record ExchangeConfigItem(int ItemId, ExchangeItemLevel[] ExchangeItemLevels, int Limit = 0, int LimitDaily = 0);

public sealed class IapDataConfig : BaseConfig
{
    /// <summary>
    /// Each index is built on the first read of its Value and then kept. A failure is kept too: if
    /// building throws, later reads throw the same exception again.
    /// </summary>
    private readonly Lazy<Dictionary<int, IapConfigItem>> heroGrowth,
        eidolonGrowth,
        soulboundGrowth;

    public IapDataConfig()
    {
        // The packs are still empty while the constructor runs, because init properties are set
        // after it. The lambda puts off reading HeroGrowthPack until the first lookup; building
        // the dictionary right here would freeze an empty one.
        heroGrowth = new(() => GetDictGrowthPack(HeroGrowthPack));
        eidolonGrowth = new(() => GetDictGrowthPack(EidolonGrowthPack));
        soulboundGrowth = new(() => GetDictGrowthPack(SoulboundGrowthPack));
    }

    public IapConfigItem[] SpecialPackages { get; init; } = [];
    public IapConfigItem[] BeginnerPackages { get; init; } = [];
    public IapFlashSaleConfigItem[] FlashSale { get; init; } = [];
    public SubscriptionConfigItem[] SubscriptionPackages { get; init; } = [];
    public IapConfigItem[] EidolonEventPackages { get; init; } = [];
    public IapConfigItem[] HeroGrowthPack { get; init; } = [];
    public IapConfigItem[] EidolonGrowthPack { get; init; } = [];
    public IapConfigItem[] SoulboundGrowthPack { get; init; } = [];
    public IapConfigItem[] DailyBundle { get; init; } = [];
    public IapConfigItem[] WeeklyBundle { get; init; } = [];
    public IapConfigItem[] MonthlyBundle { get; init; } = [];
    public CampaignBundleConfigItem[] CampaignBundleConfigItems { get; init; } = [];

    /// <summary>Growth packs by the hero, eidolon or soulbound item that they help to grow.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<int, IapConfigItem> DictHeroGrowth => heroGrowth.Value;

    /// <summary>
    /// Derived from EidolonGrowthPack, so it stays out of the JSON. Reading it during serialization
    /// would also build the index.
    /// </summary>
    [JsonIgnore]
    public IReadOnlyDictionary<int, IapConfigItem> DictEidolonGrowth => eidolonGrowth.Value;

    [JsonIgnore]
    public IReadOnlyDictionary<int, IapConfigItem> DictSoulboundGrowth => soulboundGrowth.Value;

    /// <summary>
    /// Each ItemId must occur once in a bundle, as ToDictionary throws on a duplicate key. Items
    /// 101 and 102 give two entries; a second 101 gives an exception. Calling this directly builds
    /// a new dictionary each time, while the Dict properties reuse theirs.
    /// </summary>
    public static Dictionary<int, IapConfigItem> GetDictGrowthPack(IapConfigItem[] bundle) =>
        bundle.ToDictionary(item => item.ItemId);

    /// <summary>
    /// Searches FlashSale alone and returns the first row of that type, or null when there is none.
    /// </summary>
    public IapFlashSaleConfigItem? GetFlashSaleConfigItem(StoreBundleType bundleType) =>
        Array.Find(FlashSale, item => item.BundleType == bundleType);
}

public sealed class FlashSaleIapConfig : BaseConfig
{
    /// <summary>
    /// The position in this array is the bundle id, so inserting or reordering rows changes which
    /// pack an id means. With three packs, ids 0 to 2 find one, while -1 and 3 give null.
    /// </summary>
    public IapFlashSaleConfigItem[] CampaignPack { get; init; } = [];

    /// <summary>Campaign packs count from 0; no other kind of sale has a pack.</summary>
    public IapFlashSaleConfigItem? GetFlashSaleItem(StoreBundleType bundleType, int bundleId) =>
        bundleType == StoreBundleType.FlashSaleCampaignPack ? CampaignPack.ElementAtOrDefault(bundleId) : null;
}

public sealed class ShopExchangeConfig : BaseConfig
{
    public ExchangeConfigItem[] MileagePackages { get; init; } = [];
    public ExchangeConfigItem[] AdsPackages { get; init; } = [];
}

public sealed record FirstPurchaseDayConfig(int Day, ResourceDataExtra[] Reward);

/// <summary>What the days after a first purchase bring.</summary>
public sealed class FirstPurchaseConfig : BaseConfig
{
    public FirstPurchaseDayConfig[] DayConfig { get; init; } = [];
}

/// <summary>One level of a pass. A track whose name ends in New is its second edition.</summary>
public sealed record LevelPassConfig(int Level, ResourceDataExtra[] NormalRewards, ResourceDataExtra[] PremiumRewards);

public sealed class LevelPassAccountConfig : BaseConfig
{
    public LevelPassConfig[] LevelPass1 { get; init; } = [];
    public LevelPassConfig[] LevelPass2 { get; init; } = [];
    public LevelPassConfig[] LevelPass3 { get; init; } = [];
    public LevelPassConfig[] LevelPass1New { get; init; } = [];
    public LevelPassConfig[] LevelPass2New { get; init; } = [];
    public LevelPassConfig[] LevelPass3New { get; init; } = [];
}

/// <summary>
/// The two editions are independent arrays, so a change to the levels of one doesn't carry over to
/// the other.
/// </summary>
public sealed class HeroGrowthPassConfig : BaseConfig
{
    public LevelPassConfig[] HeroPass1 { get; init; } = [];
    public LevelPassConfig[] HeroPass1New { get; init; } = [];
}

public sealed class EquipmentGrowthPassConfig : BaseConfig
{
    public LevelPassConfig[] EquipmentPass1 { get; init; } = [];
    public LevelPassConfig[] EquipmentPass1New { get; init; } = [];
}

/// <summary>
/// CampaignPass2New has no first edition beside it, so code can't assume that a New track comes
/// with a partner.
/// </summary>
public sealed class CampaignPassConfig : BaseConfig
{
    public LevelPassConfig[] CampaignPass1 { get; init; } = [];
    public LevelPassConfig[] CampaignPass1New { get; init; } = [];
    public LevelPassConfig[] CampaignPass2New { get; init; } = [];
}

public sealed class TowerPassConfig : BaseConfig
{
    public LevelPassConfig[] TowerPass1 { get; init; } = [];
    public LevelPassConfig[] TowerPass1New { get; init; } = [];
}
