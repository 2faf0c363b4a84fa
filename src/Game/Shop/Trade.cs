using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>
/// What a market sells for the game's own money, one or several at a time. All markets
/// sell through it: none gives more than is left, nor what isn't open yet.
/// </summary>
/// <param name="Price">Of one.</param>
public sealed record Trade(ResourceDataExtra Item, ResourceData Price, string Source)
{
    /// <summary>How many can still be had.</summary>
    public Func<int> Left { get; init; } = () => int.MaxValue;

    /// <summary>What has to happen first; null where nothing stands in the way.</summary>
    public Func<string?> Missing { get; init; } = () => null;

    /// <summary>Told how many were sold.</summary>
    public Action<int> Count { get; init; } = _ => { };

    /// <summary>Comes with each of them.</summary>
    public ResourceDataExtra? Bonus { get; init; }

    /// <summary>Offers no more at once than the player can pay.</summary>
    public bool IsByPurse { get; init; }

    /// <summary>How many are offered at once: one to look at, also for whoever can't pay it.</summary>
    public int Most =>
        IsByPurse
            ? Math.Min(
                Left(),
                Math.Max(1, Player.CurrencyRoamingData.GetMoney(Price.MoneyType) / Math.Max(1, Price.ResourceNumber))
            )
            : Left();

    /// <summary>Why nobody gets it now, whatever they pay; null while it is for sale.</summary>
    public Refusal? WhyNot => Left() < 1 ? "common/sold_out" : Missing();

    public ResourceData PriceOf(int number) => Price.Times(number);

    public ResourceDataExtra[] GoodsOf(int number) =>
        [.. new[] { Item, Bonus }.OfType<ResourceDataExtra>().Select(one => one.Times(number))];

    /// <summary>Pays, gives and counts. Null, and nothing happened, where that can't be.</summary>
    public List<ResourceDataExtra>? Buy(int number, out Refusal? why)
    {
        why = WhyNot ?? (number < 1 || number > Left() ? "common/sold_out" : null);
        if (why != null || RewardUtils.Buy([PriceOf(number)], GoodsOf(number), Source, out why) is not { } given)
            return null;
        Count(number);
        return given;
    }
}
