using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Modes.Arena;

/// <summary>Each day other goods for the ring's coins. Each stands there once; whoever wants more asks for new ones.</summary>
public static class ArenaMarket
{
    private const string Source = "arena_market";

    private static ArenaUserData Record => Player.ArenaUserData;
    private static ArenaMarketShopConfig Table => Record.GetShopLocalData();

    /// <summary>How many changes of the goods are free today.</summary>
    public static int FreeChanges => Math.Max(0, Table.RefreshConfig.NumberFree - Record.NumberRefresh);

    public static ResourceData PriceOfChange => Table.RefreshConfig.GetPrice(Record.NumberRefresh);

    public static IEnumerable<Trade> Goods()
    {
        if (Record.ListShopItemIdId.Count == 0)
            Stock();
        return Record
            .ListShopItemIdId.Select((id, place) => Table.GetShopItemConfig(id) is { } row ? Stall(place, row) : null)
            .OfType<Trade>();
    }

    private static Trade Stall(int place, ArenaMarketItemConfig row) =>
        new(row.ExchangeItem, row.ExchangePrice, Source)
        {
            Left = () => Trade.LeftAt(place, row.Id, Record.ListShopItemIdId, Record.ListBoughtIndex),
            Count = number =>
            {
                Record.AddBuyDict(row.Id, number);
                Record.BuyItem(place);
            },
        };

    /// <summary>Brings other goods, while there are any that the player may still buy today.</summary>
    public static Refusal? Change()
    {
        if (!Array.Exists(Table.ShopItems, row => IsLeft(row)))
            return "common/sold_out";
        if (RewardUtils.Pay(Source, PriceOfChange) is { } isShort)
            return isShort;
        Record.NumberRefresh++;
        Stock();
        return null;
    }

    /// <summary>Whether one more may be bought today, beside those that stand there.</summary>
    private static bool IsLeft(ArenaMarketItemConfig row, int there = 0) =>
        row.Rate > 0 && (row.Limit < 1 || Record.GetNumberItemBought(row.Id) + there < row.Limit);

    /// <summary>Draws by weight among what may still be bought today. The same thing stands there twice only when there is nothing else.</summary>
    private static void Stock()
    {
        var table = Table;
        List<int> drawn = [];
        while (drawn.Count < table.NumberItemActive)
        {
            var left = Array.FindAll(table.ShopItems, row => IsLeft(row, drawn.Count(id => id == row.Id)));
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
