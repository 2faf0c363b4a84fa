/*
 * Builds the two kinds of stall an event page can hold: bundles sold as packages, and shelves
 * where event money is exchanged for goods. Bundles sorts and wraps the season's packages. Shelves
 * turns each row into a Trade through TradeOf, whose functions read and write the festival's
 * record; CanTrade asks the same trades, so it agrees with what the shelves allow. What is spent
 * in a rift event is counted there too, and that sum opens further shelves.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What an event sells, on whichever page it stands.</summary>
public static class FestivalGoods
{
    /// <summary>
    /// Numbers are given before the sorting, so a parcel keeps its wrapping and name when it moves
    /// to the end. The sort is stable and false comes first; if the festival doesn't put sold-out
    /// parcels last, the configured order stays.
    /// </summary>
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

    /// <summary>
    /// Shelves get a heading only when there are several of them.
    /// </summary>
    public static Scroll Shelves(Festival festival, Action changed)
    {
        var shelves = festival.Season.Shelves;
        return new(gap: 26) { shelves.Select(shelf => Shelf(festival, shelf, shelves.Length > 1, changed)) };
    }

    /// <summary>Whether the player can afford something that is for sale.</summary>
    public static bool CanTrade(Festival festival) =>
        festival.Season.Shelves.Any(shelf =>
            shelf.ExchangeArr.Any(row => RewardUtils.IsEnough(row.Price) && TradeOf(festival, shelf, row).WhyNot == null)
        );

    private static Widget Shelf(Festival festival, BaseEventExchangeLevelConfig shelf, bool isNamed, Action changed)
    {
        // Shelves are long: what is sold out makes room.
        var goods = Market.Shelf(
            shelf
                .ExchangeArr.Select(row => Good.Of(TradeOf(festival, shelf, row), row.Limit, changed))
                .OrderBy(good => good.Left < 1)
        );
        // A single shelf comes back bare, without title, bar or lock. Its trades still carry their
        // own Missing check.
        if (!isNamed)
            return goods;
        // Null means the shelf is open. Otherwise this text is both the label above the goods and
        // the answer to a tap on them.
        string? missing = WhatIsMissing(festival, shelf);
        return new Column(gap: 14)
        {
            new Row(gap: 14)
            {
                new Label($"game_event/{festival.Words}_exchange_title_{shelf.Level}", Style.Value).Grow(),
                missing == null ? null : new Bar(SpentAt(festival), shelf.ConditionUnlock, festival.Colour).Size(420),
            },
            missing == null ? null : new Label(missing, Style.Text, Tint.White),
            missing == null ? goods : goods.Locked().Refused(() => PopupUtils.ShowToastMessage(missing)),
        };
    }

    /// <summary>
    /// Only rift events count what is spent. For any other record, or none, this is 0, so just the
    /// shelves with an unlock condition of 0 or less are open.
    /// </summary>
    private static int SpentAt(Festival festival) => (festival.Record as RiftEventUserData)?.UsedCurrency ?? 0;

    /// <summary>How much must be spent before a shelf opens.</summary>
    private static string? WhatIsMissing(Festival festival, BaseEventExchangeLevelConfig shelf) =>
        SpentAt(festival) >= shelf.ConditionUnlock
            ? null
            : LocalizeUtils.GetFormattedText($"game_event/{festival.Words}_exchange_unlock", Texts.Number(shelf.ConditionUnlock));

    /// <summary>
    /// The festival needs its record by the time goods are counted. An outfit the player has leaves
    /// 0, whatever the limit; otherwise a limit of 5 with 3 exchanged leaves 2, and never less than
    /// 0.
    /// </summary>
    private static Trade TradeOf(Festival festival, BaseEventExchangeLevelConfig shelf, BaseEventExchangeConfig row) =>
        new(row.ExchangeItem, row.Price, $"{festival.Words}_exchange")
        {
            Left = () =>
                Player.SkinUserData.Has(row.ExchangeItem)
                    ? 0
                    : Math.Max(0, row.Limit - festival.Record!.GetNumberExchange(row.Id)),
            Missing = () => WhatIsMissing(festival, shelf),
            Count = number =>
            {
                // Three pieces at a price of 40 add 3 to the row's count and 120 to the rift's
                // spending. The second sum is what SpentAt reads, so a purchase here can open the
                // next shelf.
                festival.Record!.AddNumberExchange(row.Id, number);
                if (festival.Record is RiftEventUserData rift)
                    rift.UsedCurrency += row.Price.ResourceNumber * number;
            },
        };

    /// <summary>Each event wraps its own. Most count their parcels from 1; the Night Sale calls them by their ids.</summary>
    public static string NameOf(Festival festival, IapConfigItem offer, int number)
    {
        // The text by id wins if it exists. Otherwise the position is used, and as it counts from
        // 0, the first parcel asks for bundle_1_name.
        string byId = $"game_event/{festival.Words}_bundle_{offer.ItemId}";
        return LocalizeUtils.Find(byId) != null ? byId : $"game_event/{festival.Words}_bundle_{number + 1}_name";
    }
}
