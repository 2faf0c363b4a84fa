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
    public static void Ask(SummonCall call, int count, Action<List<ResourceDataExtra>> came) =>
        Ask(
            () =>
            {
                if (Summons.Summon(call, count, out var why) is { } result)
                    came(result);
                return why;
            },
            call.Prices,
            count,
            TicketSource,
            call.Guest > 0 ? () => GuestPackages.Open(call.Guest).Forget() : null
        );

    /// <summary>Calls. Where nothing but tickets is missing, offers them and calls again.</summary>
    /// <param name="call">Answers why nobody came.</param>
    /// <param name="source">What the tickets are booked under.</param>
    /// <param name="isShort">Runs when there is no money for them either;
    /// without it the player sees where they are found.</param>
    public static void Ask(Func<Refusal?> call, SummonPrice prices, int count, string source, Action? isShort = null)
    {
        if (Call())
            return;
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
            // A guest may have left while the player thought about it.
            if (!Call() && RewardUtils.Buy([gems], [tickets], source) is { } given)
                PopupUtils.ShowPopupReward(given, () => Ask(call, prices, count, source, isShort));
        }

        // False when nothing but tickets is missing. Whatever else is in the way is explained.
        bool Call()
        {
            var why = call();
            if (why?.Price != null)
                return false;
            PopupUtils.Explain(why);
            return true;
        }
    }
}
