using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>
/// What a market sells, one or several at a time. All markets sell through
/// it: none gives more than is left, nor what isn't open yet.
/// </summary>
/// <param name="Price">Of one, in the game's own money: an amount of 0 is a present; null is an ad, which the <see cref="Till"/> shows.</param>
public sealed record Trade(ResourceDataExtra Item, ResourceData? Price, string Source)
{
    /// <summary>Where the ad is counted.</summary>
    public AdsPlacementType Ads { get; init; } = AdsPlacementType.None;

    /// <summary>How many can still be had.</summary>
    public Func<int> Left { get; init; } = () => int.MaxValue;

    /// <summary>What has to happen first; null where nothing stands in the way.</summary>
    public Func<string?> Missing { get; init; } = () => null;

    /// <summary>Told how many were sold.</summary>
    public Action<int> Count { get; init; } = _ => { };

    /// <summary>Comes with each of them.</summary>
    public ResourceDataExtra[] Bonus { get; init; } = [];

    /// <summary>Offers no more at once than the player can pay.</summary>
    public bool IsByPurse { get; init; }

    /// <summary>How many are offered at once: one to look at, also for whoever can't pay it.</summary>
    public int Most =>
        IsByPurse && Price is { } price
            ? Math.Min(
                Left(),
                Math.Max(1, Player.CurrencyRoamingData.GetMoney(price.MoneyType) / Math.Max(1, price.ResourceNumber))
            )
            : Left();

    /// <summary>Why nobody gets it now, whatever they pay; null while it is for sale.</summary>
    public Refusal? WhyNot => Left() < 1 ? "common/sold_out" : Missing();

    public ResourceData[] PricesOf(int number) => Price == null ? [] : [Price.Times(number)];

    public ResourceDataExtra[] GoodsOf(int number) => [.. Bonus.Prepend(Item).Select(one => one.Times(number))];

    /// <summary>Where goods change, and each stands in a place and is sold once: 1 while this one still stands there.</summary>
    public static int LeftAt(int place, int id, List<int> goods, List<int> sold) =>
        place < goods.Count && goods[place] == id && !sold.Contains(place) ? 1 : 0;

    /// <summary>Pays, gives and counts. Null, and nothing happened, where that can't be.</summary>
    public List<ResourceDataExtra>? Buy(int number, out Refusal? why)
    {
        why = WhyNot ?? (number < 1 || number > Left() ? "common/sold_out" : null);
        if (why != null || RewardUtils.Buy(PricesOf(number), GoodsOf(number), Source, out why) is not { } given)
            return null;
        Count(number);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }
}
