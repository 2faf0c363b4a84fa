using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Town.Stalls;

/// <summary>What the black market sells: each day other goods, and shards of three heroes who change every week.</summary>
public static class BlackMarket
{
    private const string Source = "black_market";

    /// <summary>This main quest promises a present, so until then one stands in front.</summary>
    private const int FirstErrand = 12;

    /// <summary>Where the goods are: inside, not at the door.</summary>
    public static QuestGoToMessage Place => new(TabHomeIds.Town, TypeBuilding.BlackMarket, "button/tab_market");

    private static BlackMarketUserData Record => Player.BuildingUserData.BlackMarketUserData;
    private static BlackMarketShopConfig Table => Tables.GetData<BlackMarketShopConfig>();
    private static int Level => Math.Max(1, Record.BuildingData.BuildingLevel);
    private static int Places => Tables.GetData<BlackMarketBuildingConfig>().GetNumberSlot(Level);

    /// <summary>How many changes of the goods are free today.</summary>
    public static int FreeChanges => Math.Max(0, Table.RefreshConfig.NumberFree - Record.NumberRefresh);

    /// <summary>The first paid one costs a step less.</summary>
    public static ResourceData PriceOfChange =>
        Table.RefreshConfig.GetPrice(Record.NumberRefresh) is var price && FreeChanges > 0
            ? price
            : price with
            {
                ResourceNumber = Math.Max(0, price.ResourceNumber - Table.RefreshConfig.PriceIncrease),
            };

    /// <summary>Today's goods in their places: the rarest first, and behind them what a new shelf has brought since.</summary>
    public static IEnumerable<(BlackMarketItemConfig Row, Trade Trade)> Goods()
    {
        if (Record.ListShopItemIdId.Count < Places)
            Stock();
        return Record
            .ListShopItemIdId.Select((id, place) => (Row: Table.GetItem(id)!, Place: place))
            .Where(good => good.Row != null)
            .Select(good => (good.Row, Stall(good.Place, good.Row)));
    }

    private static Trade Stall(int place, BlackMarketItemConfig row) =>
        new(
            row.ExchangeItem,
            row.PriceType switch
            {
                PriceType.WatchAds => null,
                PriceType.Free => row.ExchangePrice with { ResourceNumber = 0 },
                _ => row.ExchangePrice,
            },
            Source
        )
        {
            Ads = AdsPlacementType.BlackMarketExchangeItem,
            Left = () => Trade.LeftAt(place, row.Id, Record.ListShopItemIdId, Record.ListBoughtIndex),
            Count = number =>
            {
                Record.AddBuyDict(row.Id, number);
                Record.AddListBoughtIndex(place);
                EventDispatcher.Instance.PostEvent(EventDispatcherIDs.BuyAtBlackMarket);
            },
        };

    /// <summary>Brings other goods, while there are any that the player may still buy today.</summary>
    public static Refusal? Change()
    {
        if (!Array.Exists(Table.Items, row => IsLeft(row)))
            return "common/sold_out";
        if (RewardUtils.Pay(Source, PriceOfChange) is { } isShort)
            return isShort;
        Record.NumberRefresh++;
        (Record.ListBoughtIndex, Record.ListShopItemIdId) = ([], []);
        Stock();
        return null;
    }

    /// <summary>What the Spark Shop sells: shards of the heroes of the week, and everything else.</summary>
    public static IEnumerable<(ExchangeItemConfig Row, ResourceDataExtra Item)> SoulShop()
    {
        if (Record.IsCanResetNewSoulShop())
            Invite();
        foreach (var row in Table.SoulShopItems.OrderBy(row => row.Id))
            if (!IsHero(row.ExchangeItem))
                yield return (row, row.ExchangeItem);
            else if (Record.ListSoulHeroIds.ElementAtOrDefault(row.Id) is > 0 and var id)
                yield return (row, row.ExchangeItem with { ResourceId = id });
    }

    public static bool IsHero(ResourceDataExtra item) =>
        item is { ResourceType: ResourceType.Fragment, ExtendData: (int)FragmentType.Hero };

    /// <summary>What it sells for sparks, so many a week.</summary>
    public static Trade Sparks(ExchangeItemConfig row, ResourceDataExtra item) =>
        new(item, row.ExchangePrice, "soul_shop")
        {
            Left = () => row.Limit < 1 ? int.MaxValue : Math.Max(0, row.Limit - Record.GetSoulShopNumberBuy(row.Id)),
            Count = number => Record.AddBuySoulShopDict(row.Id, number),
            IsByPurse = true,
        };

    public static long SecondsToNewSouls => Record.TimeResetSoulShop - TimeManager.NowInSeconds;

    /// <summary>Whether one more may be bought today, beside those that stand there.</summary>
    private static bool IsLeft(BlackMarketItemConfig row, int there = 0) =>
        row.Limit < 1 || Record.DictBuy.GetValueOrDefault(row.Id) + there < row.Limit;

    /// <summary>Draws a rarity for each empty place, then one of its goods that can still be had today.</summary>
    private static void Stock()
    {
        var there = Record.ListShopItemIdId;
        List<int> waiting = [.. there.Where((_, place) => !Record.ListBoughtIndex.Contains(place))];
        List<BlackMarketItemConfig> drawn = [];
        bool CanStandThere(BlackMarketItemConfig row) =>
            IsLeft(row, waiting.Count(id => id == row.Id) + drawn.Count(other => other == row));

        var present =
            there.Count > 0 || Doors.WhatIsMissing(FirstErrand) == null
                ? null
                : Array.Find(Table.Items, row => row.PriceType == PriceType.Free && CanStandThere(row));
        if (present != null)
            drawn.Add(present);
        var rates = Table.GetRates(Level);
        while (there.Count + drawn.Count < Places)
        {
            float[] weights = [.. rates.Select(rate => Table.GetItems(rate.Rarity).Any(CanStandThere) ? rate.Rate : 0)];
            if (weights.Sum() <= 0)
                break;
            drawn.Add(
                RandomUtils.Random(
                    Array.FindAll(
                        Table.GetItems(rates[RandomUtils.RandomChoiceFollowingDistribution(weights)].Rarity),
                        CanStandThere
                    )
                )!
            );
        }
        if (drawn.Count > 0)
            Record.ListShopItemIdId =
            [
                .. there,
                .. drawn.OrderByDescending(row => row == present).ThenByDescending(row => row.Rarity).Select(row => row.Id),
            ];
    }

    /// <summary>Three other heroes for the next week.</summary>
    private static void Invite()
    {
        var others = Tables
            .GetListHeroByRarity(RarityType.Legendary)
            .Select(hero => hero.Id)
            .Except(Record.ListSoulHeroIds)
            .ToList();
        Record.TimeResetSoulShop = TimeManager.NowInSeconds + Table.TimeRefreshSoulShop;
        foreach (
            int id in RandomUtils
                .GetRandomList(others)
                .Take(Table.SoulShopItems.Count(row => row.ExchangeItem.ResourceType == ResourceType.Fragment))
        )
            Record.AddListHeroIndex(id);
        Record.ResetSoulShop();
    }
}
