namespace Emberhold.Config;

/// <summary>Something that a shop gives for something else.</summary>
public record ExchangeItemConfig
{
    public int Id { get; init; }
    public required ResourceDataExtra ExchangeItem { get; init; }
    public required ResourceDataExtra ExchangePrice { get; init; }
    public string DiscountText { get; init; } = "";

    /// <summary>How often it can be had; without end when below 1.</summary>
    public int Limit { get; init; }
    public PriceType PriceType { get; init; } = PriceType.Money;
}

public sealed record BlackMarketItemConfig : ExchangeItemConfig
{
    public RarityType Rarity { get; init; }
}

public sealed record BlackMarketLevelConfig(int Level, int NumberSlot);

public sealed class BlackMarketBuildingConfig : BaseConfig
{
    public BlackMarketLevelConfig[] LevelConfigs { get; init; } = [];

    public int GetNumberSlot(int level) => Array.FindLast(LevelConfigs, row => row.Level <= level)?.NumberSlot ?? 0;
}

/// <param name="Rate">How often an offer is of this rarity, in percent.</param>
public sealed record BlackMarketRateConfig(RarityType Rarity, float Rate);

public sealed record BlackMarketRateLevelConfig(int Level, BlackMarketRateConfig[] Config);

/// <summary>What new offers cost: some are free, then the price rises each time.</summary>
public sealed record MarketRefresh(int NumberFree, ResourceData StartPrice, int PriceIncrease)
{
    /// <summary>The price after so many refreshes.</summary>
    public ResourceData GetPrice(int done) =>
        StartPrice with
        {
            ResourceNumber = done < NumberFree ? 0 : StartPrice.ResourceNumber + (done - NumberFree) * PriceIncrease,
        };
}

public sealed class BlackMarketShopConfig : BaseConfig
{
    public BlackMarketItemConfig[] Items { get; init; } = [];
    public BlackMarketRateLevelConfig[] RateConfigs { get; init; } = [];
    public ExchangeItemConfig[] SoulShopItems { get; init; } = [];
    public required MarketRefresh RefreshConfig { get; init; }

    /// <summary>Seconds from one stock of the soul shop to the next.</summary>
    public long TimeRefreshSoulShop { get; init; }

    public BlackMarketItemConfig? GetItem(int id) => Array.Find(Items, item => item.Id == id);

    public BlackMarketItemConfig[] GetItems(RarityType rarity) => Array.FindAll(Items, item => item.Rarity == rarity);

    public BlackMarketRateConfig[] GetRates(int level) => Array.FindLast(RateConfigs, row => row.Level <= level)?.Config ?? [];
}
