using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

/// <summary>Each day other goods for the ring's coins. Each stands there once; whoever wants more asks for new ones.</summary>
internal static class ArenaMarket
{
    private const string Source = "arena_market";

    private static ArenaUserData Record => Player.ArenaUserData;

    public static Widget Build(Action changed)
    {
        var table = Record.GetShopLocalData();
        if (Record.ListShopItemIdId.Count == 0)
            Stock(table);
        var (price, free) = (
            table.RefreshConfig.GetPrice(Record.NumberRefresh),
            Math.Max(0, table.RefreshConfig.NumberFree - Record.NumberRefresh)
        );
        return new Column(gap: 20)
        {
            Market.Stall(
                Scenery.Of("ring").Size(height: 560).At(Place.Bottom, 0, 200),
                "keeper-tavern",
                TimeManager.GetEndTimeOfDaySecondsRemain(),
                corner: Market.Refresh(price, free, () =>
                {
                    if (free == 0 && (!RewardUtils.CheckEnoughResource(price) || RewardUtils.Buy([price], [], Source) == null))
                        return;
                    Record.NumberRefresh++;
                    Stock(table);
                    changed();
                })
            ),
            new Scroll
            {
                Market.Shelf(
                    Player
                        .ArenaUserData.ListShopItemIdId.Select(
                            (id, place) => table.GetShopItemConfig(id) is { } row ? Offer(row, place, changed) : null
                        )
                        .OfType<Good>()
                ),
            },
        }.Grow();
    }

    private static Good Offer(ArenaMarketItemConfig row, int place, Action changed) =>
        new(row.ExchangeItem, row.ExchangePrice, Record.ListBoughtIndex.Contains(place) ? 0 : 1, 0, () =>
        {
            if (
                Record.ListBoughtIndex.Contains(place)
                || !RewardUtils.CheckEnoughResource(row.ExchangePrice)
                || RewardUtils.Buy([row.ExchangePrice], [row.ExchangeItem], Source) is not { } given
            )
                return;
            Record.AddBuyDict(row.Id, 1);
            Record.BuyItem(place);
            changed();
            PopupUtils.ShowPopupReward(given);
        });

    /// <summary>Draws by weight among what may still be bought today. The same thing stands there twice only when there is nothing else.</summary>
    private static void Stock(ArenaMarketShopConfig table)
    {
        List<int> drawn = [];
        while (drawn.Count < table.NumberItemActive)
        {
            var left = Array.FindAll(table.ShopItems, row =>
                row.Rate > 0
                && (row.Limit < 1 || Record.GetNumberItemBought(row.Id) + drawn.Count(id => id == row.Id) < row.Limit)
            );
            var others = Array.FindAll(left, row => !drawn.Contains(row.Id));
            if (others.Length > 0)
                left = others;
            if (left.Length == 0)
                break;
            drawn.Add(left[RandomUtils.RandomChoiceFollowingDistribution([.. left.Select(row => row.Rate)])].Id);
        }
        (Record.ListBoughtIndex, Record.ListShopItemIdId) = ([], drawn);
    }
}
