using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Heroes;

/// <summary>How a look of a hero is had today: it is the player's own, has a price, is sold by a running event, or isn't for sale.</summary>
/// <param name="Event">The event that sells it.</param>
public readonly record struct SkinOffer(
    bool IsOwned,
    ResourceData? Price = null,
    IapConfigItem? Product = null,
    EventOnlineType Event = EventOnlineType.None
)
{
    private const string Source = "buy_skin";

    public static SkinOffer Of(int skinId)
    {
        if (Utils.IsSkinDefault(skinId) || Player.SkinUserData.IsUnlockSkin(skinId))
            return new(IsOwned: true);
        if (Tables.GetData<SkinDataConfig>().GetSkin(skinId) is not { } row)
            return default;
        var sold = row
            .EventId.Where(id => id > 0)
            .Select(id => (EventOnlineType)id)
            .FirstOrDefault(type => EventOnlineService.Instance.CheckEventOnlineOpen(type), EventOnlineType.None);
        if (sold != EventOnlineType.None && row.HideInEvent)
            return default;
        if (
            sold != EventOnlineType.None
            && BundlesOf(sold).FirstOrDefault(bundle => bundle.Rewards.FirstOrDefault()?.ResourceId == skinId) is { } product
        )
            return new(false, Product: product, Event: sold);
        return row.PriceType switch
        {
            PriceType.Iap when row.Product is { Price: > 0 } own => new(false, Product: own),
            PriceType.Money => new(false, new ResourceData(row.PriceId, row.PriceNumber)),
            _ => default,
        };
    }

    /// <summary>
    /// Pays its price in gems and gives it; a product is sold at the <see cref="Till"/>. Null, and nothing
    /// happened, where that can't be: what has changed since it was shown is not bought.
    /// </summary>
    public IReadOnlyList<ResourceDataExtra>? Buy(int skinId, out Refusal? why)
    {
        var now = Of(skinId);
        why = now.Event == Event ? null : "toast_message/event_has_end";
        if (why != null || now.IsOwned)
            return null;
        if (now.Price is not { } price)
            return null;
        return RewardUtils.Buy([price], [new(ResourceType.Skin, skinId, 1)], Source, out why);
    }

    private static IapConfigItem[] BundlesOf(EventOnlineType type) => Festival.Find(type)?.Season.Skins ?? [];
}
