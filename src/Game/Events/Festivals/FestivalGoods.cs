using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What an event sells, on whichever page it stands.</summary>
internal static class FestivalGoods
{
    public static Scroll Bundles(Festival festival) =>
        new(gap: 18)
        {
            festival
                .Season.Packages.Select((offer, i) => (Offer: offer, Number: i))
                .OrderBy(one => festival.PutsSoldOutLast && Purchases.Left(one.Offer) < 1)
                .Select(one => Bundle(festival, one.Offer, one.Number)),
        };

    private static Row Bundle(Festival festival, IapConfigItem offer, int number) =>
        Offers.Wide(offer, festival.BundleAds, Offers.Wrapping(number), NameOf(festival, offer, number), festival.Card);

    public static Scroll Shelves(Festival festival, Action changed)
    {
        var shelves = festival.Season.Shelves;
        return new(gap: 26) { shelves.Select(shelf => Shelf(festival, shelf, shelves.Length > 1, changed)) };
    }

    /// <summary>Whether the player can afford something that is left.</summary>
    public static bool CanTrade(Festival festival) =>
        festival.Season.Shelves.Any(shelf =>
            shelf.ExchangeArr.Any(row =>
                festival.Record!.GetNumberExchange(row.Id) < row.Limit && RewardUtils.IsEnough(row.Price)
            )
        );

    private static Widget Shelf(Festival festival, BaseEventExchangeLevelConfig shelf, bool isNamed, Action changed)
    {
        // Shelves are long: what is sold out makes room.
        var goods = Market.Shelf(shelf.ExchangeArr.Select(row => Offer(festival, row, changed)).OrderBy(good => good.Left < 1));
        if (!isNamed)
            return goods;
        int spent = (festival.Record as RiftEventUserData)?.UsedCurrency ?? 0;
        bool isOpen = spent >= shelf.ConditionUnlock;
        return new Column(gap: 14)
        {
            new Row(gap: 14)
            {
                new Label($"game_event/{festival.Words}_exchange_title_{shelf.Level}", Style.Value).Grow(),
                isOpen ? null : new Bar(spent, shelf.ConditionUnlock, festival.Colour).Size(420),
            },
            isOpen
                ? null
                : new Label(
                    LocalizeUtils.GetFormattedText(
                        $"game_event/{festival.Words}_exchange_unlock",
                        Texts.Number(shelf.ConditionUnlock)
                    ),
                    Style.Text,
                    Tint.White
                ),
            isOpen ? goods : goods.Locked(),
        };
    }

    private static Good Offer(Festival festival, BaseEventExchangeConfig row, Action changed)
    {
        int left = Player.SkinUserData.Has(row.ExchangeItem)
            ? 0
            : Math.Max(0, row.Limit - festival.Record!.GetNumberExchange(row.Id));
        return new(row.ExchangeItem, row.Price, left, row.Limit, () =>
            PopupUtils.ShowPopupBuyResourceMultiple(row.ExchangeItem, row.Price, $"{festival.Words}_exchange", left, count =>
            {
                festival.Record!.AddNumberExchange(row.Id, count);
                if (festival.Record is RiftEventUserData rift)
                    rift.UsedCurrency += row.Price.ResourceNumber * count;
                changed();
            })
        );
    }

    private static string NameOf(Festival festival, IapConfigItem offer, int number) =>
        LocalizeUtils.Find($"game_event/{festival.Words}_bundle_{number + 1}_name")
        ?? LocalizeUtils.Find($"game_event/{festival.Words}_bundle_{offer.ItemId}")
        ?? $"shop/parcel_{number}";
}
