/*
 * Pairs one item of the bag with its sale price, worked out once in the constructor from the
 * config tables. Shards take a path of their own, because only the surplus beyond the hero's
 * promotions is sold; everything else is priced for the whole stack.
 */
using Emberhold.Config;

namespace Emberhold.Bag;

/// <summary>A cell of the bag's grid, and what selling it gives.</summary>
public sealed class InventoryData
{
    private readonly int numberSell;

    public InventoryData(ResourceDataExtra data, bool isLock = false)
    {
        (DataItemView, IsLock) = (data, isLock);
        (RewardSell, numberSell) =
            data.ResourceType == ResourceType.Fragment ? PriceOfShards(data) : (PriceOfItems(data), data.ResourceNumber);
    }

    public ResourceDataExtra DataItemView { get; }
    public bool IsLock { get; }

    /// <summary>Null for what can't be sold.</summary>
    public ResourceData? RewardSell { get; }

    /// <summary>How many of the items are sold: of shards only those that the hero doesn't need any more.</summary>
    public int NumberSell => Math.Min(numberSell, DataItemView.ResourceNumber);

    private static ResourceData? PriceOfItems(ResourceDataExtra data)
    {
        // The rarity of gear is the sixth digit of its id from the right: 1234567 / 100000 is 12,
        // and 12 % 10 is 2.
        var (rarity, type) = data.ResourceType switch
        {
            ResourceType.Gear or ResourceType.Rune or ResourceType.Soulbound => (data.ResourceId / 100000 % 10, 0),
            ResourceType.ItemSelect => (0, data.ResourceId),
            _ => (0, 0),
        };
        var price = Tables.GetData<InventorySellConfig>().GetItemSellConfig(data.ResourceType, rarity, type).ValueExchange;
        return price?.Times(data.ResourceNumber);
    }

    private static (ResourceData? Price, int Number) PriceOfShards(ResourceDataExtra data)
    {
        const int kind = (int)FragmentType.Hero;
        // Only shards of a hero that is already unlocked get a price.
        if (
            data.ExtendData != kind
            || !Utils.IsIdHero(data.ResourceId)
            || Player.InventoryUserData.GetHero(data.ResourceId) is not { Unlock: true } hero
        )
            return (null, data.ResourceNumber);
        var rarity = Utils.GetRarityHero(data.ResourceId);
        var price = Tables.GetData<InventorySellConfig>().GetFragmentItemSellConfig(ResourceType.Fragment, (int)rarity, kind);
        // With 120 shards held and 80 still needed the surplus is 40, worth 80 at a rate of 2. A
        // surplus of zero or less, or a worth that the cast cuts down to 0, gives no price.
        int surplus =
            data.ResourceNumber - Tables.GetData<HeroPromoteConfig>().GetTotalFragmentToLevelMax(rarity, hero.LevelPromote);
        return price != null && (int)(price.ExResourceNumber * surplus) is > 0 and var worth
            ? (new(price.ExResourceType, price.ExResourceId, worth), surplus)
            : (null, data.ResourceNumber);
    }
}
