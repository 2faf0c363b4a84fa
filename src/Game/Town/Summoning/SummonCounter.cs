using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Events.Festivals;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Town.Summoning;

/// <summary>Where a player asks for a call. What is missing for it is offered on the spot.</summary>
public static class SummonCounter
{
    private const string TicketSource = "gacha";

    /// <summary>Answers through the callback what came.</summary>
    public static void Ask(SummonCall call, int count, Action<List<ResourceDataExtra>> came)
    {
        if (Summons.Summon(call, count, out var why) is { } result)
            came(result);
        else if (why?.Price == null)
            PopupUtils.Explain(why);
        else
            SellTickets(
                call.Prices,
                count,
                TicketSource,
                () => Ask(call, count, came),
                call.Guest > 0 ? () => GuestPackages.Open(call.Guest).Forget() : null,
                () => call.IsHere
            );
    }

    /// <summary>Offers the tickets that are missing for so many calls.</summary>
    /// <param name="source">What they are booked under.</param>
    /// <param name="sold">Calls again.</param>
    /// <param name="isShort">Runs when there is no money for them either;
    /// without it the player sees where they are found.</param>
    /// <param name="isHere">Whoever they are for may leave while the player thinks about it.
    /// Then nothing is sold, and the call says why.</param>
    public static void SellTickets(
        SummonPrice prices,
        int count,
        string source,
        Action sold,
        Action? isShort = null,
        Func<bool>? isHere = null
    )
    {
        var (price, each) = (prices.Of(count), prices.PriceConvert);
        int held = RewardUtils.GetStock(price),
            missing = price.ResourceNumber - held;
        var tickets = ResourceDataExtra.From(price) with { ResourceNumber = missing };
        var gems = each.Times(missing);
        GameAnalytics.InneedCurrency($"{gems.MoneyType}".ToLowerInvariant(), source, gems.ResourceNumber);
        if (price.ResourceId != each.ResourceId && RewardUtils.IsEnough(gems))
            PopupUtils.ShowPopupBuyResource([tickets], gems, Sell);
        else if (isShort != null)
            isShort();
        else
            PopupUtils.ShowItemDetailCommon(new(price.MoneyType, held), showLocation: true).Forget();

        void Sell()
        {
            if (isHere?.Invoke() == false)
                sold();
            else if (RewardUtils.Buy([gems], [tickets], source) is { } given)
                PopupUtils.ShowPopupReward(given, sold);
        }
    }
}
