using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Town.Stalls;

/// <summary>What the black market sells: each day other goods, and shards of three heroes who change every week.</summary>
public static class BlackMarket
{
    private const string Source = "black_market",
        SoulSource = "soul_shop";

    /// <summary>This main quest promises a present, so until then one stands in front.</summary>
    private const int FirstErrand = 12;

    private static BlackMarketUserData Record => Player.BuildingUserData.BlackMarketUserData;
    private static BlackMarketShopConfig Table => Tables.GetData<BlackMarketShopConfig>();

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

    /// <summary>Today's goods in their places, the rarest first.</summary>
    public static IEnumerable<Good> Goods()
    {
        if (Record.ListShopItemIdId.Count == 0)
            Stock();
        return Record
            .ListShopItemIdId.Select((id, place) => Table.GetItem(id) is { } row ? Offer(row, place) : null)
            .OfType<Good>();
    }

    /// <summary>Brings other goods. Answers whether it could be paid.</summary>
    public static bool Change()
    {
        var price = PriceOfChange;
        if (FreeChanges == 0 && (!RewardUtils.CheckEnoughResource(price) || RewardUtils.Buy([price], [], Source) == null))
            return false;
        Record.NumberRefresh++;
        Stock();
        return true;
    }

    /// <summary>Whose shards the Spark Shop sells, and everything else in it.</summary>
    public static (List<(int Hero, Good Shards)> Heroes, List<Good> Others) SoulShop(Action changed)
    {
        if (Record.IsCanResetNewSoulShop())
            Invite();
        var (heroes, others) = (new List<(int, Good)>(), new List<Good>());
        foreach (var row in Table.SoulShopItems.OrderBy(row => row.Id))
        {
            bool isHero = row.ExchangeItem is { ResourceType: ResourceType.Fragment, ExtendData: (int)FragmentType.Hero };
            if (!isHero)
                others.Add(Trade(row, row.ExchangeItem, changed));
            else if (Record.ListSoulHeroIds.ElementAtOrDefault(row.Id) is > 0 and var id)
                heroes.Add((id, Trade(row, row.ExchangeItem with { ResourceId = id }, changed)));
        }
        return (heroes, others);
    }

    public static long SecondsToNewSouls => Record.TimeResetSoulShop - TimeManager.NowInSeconds;

    private static Good Offer(BlackMarketItemConfig row, int place)
    {
        // The present is one of the better goods, but the first player to see it shall take it, not save for it.
        bool isFree = row.PriceType == PriceType.Free;
        ResourceData? price =
            row.PriceType == PriceType.WatchAds ? null
            : isFree ? row.ExchangePrice with { ResourceNumber = 0 }
            : row.ExchangePrice;
        return new(row.ExchangeItem, price, Record.ListBoughtIndex.Contains(place) ? 0 : 1, 1, () =>
            PopupUtils.AskForGems(price, [row.ExchangeItem], () => Buy(row, place, price).Forget())
        )
        {
            Rarity = isFree ? RarityType.Rare : row.Rarity,
            Discount = row.DiscountText,
        };
    }

    private static async Task Buy(BlackMarketItemConfig row, int place, ResourceData? price)
    {
        if (price == null && !await AdsManager.ShowRewardAds(AdsPlacementType.BlackMarketExchangeItem))
            return;
        // An ad takes a while: other goods may stand here by now.
        if (Record.ListShopItemIdId.ElementAtOrDefault(place) != row.Id || Record.ListBoughtIndex.Contains(place))
            return;
        if (price is { ResourceNumber: > 0 } && !RewardUtils.CheckEnoughResource(price))
            return;
        if (RewardUtils.Buy(price is { ResourceNumber: > 0 } ? [price] : [], [row.ExchangeItem], Source) is not { } given)
            return;
        Record.AddBuyDict(row.Id, 1);
        Record.AddListBoughtIndex(place);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.BuyAtBlackMarket);
        PopupUtils.ShowPopupReward(given);
    }

    private static Good Trade(ExchangeItemConfig row, ResourceDataExtra item, Action changed)
    {
        int left = row.Limit < 1 ? int.MaxValue : Math.Max(0, row.Limit - Record.GetSoulShopNumberBuy(row.Id));
        int most = Math.Min(
            left,
            Math.Max(
                1,
                Player.CurrencyRoamingData.GetMoney(row.ExchangePrice.MoneyType) / Math.Max(1, row.ExchangePrice.ResourceNumber)
            )
        );
        return new(item, row.ExchangePrice, left, row.Limit, () =>
            PopupUtils.ShowPopupBuyResourceMultiple(item, row.ExchangePrice, SoulSource, most, count =>
            {
                Record.AddBuySoulShopDict(row.Id, count);
                changed();
            })
        );
    }

    /// <summary>Draws a rarity for each place, then one of its goods that can still be had today.</summary>
    private static void Stock()
    {
        int level = Math.Max(1, Record.BuildingData.BuildingLevel);
        List<BlackMarketItemConfig> drawn = [];
        bool IsLeft(BlackMarketItemConfig row) =>
            row.Limit < 1 || Record.DictBuy.GetValueOrDefault(row.Id) + drawn.Count(other => other == row) < row.Limit;

        var present =
            Doors.WhatIsMissing(FirstErrand) == null
                ? null
                : Array.Find(Table.Items, row => row.PriceType == PriceType.Free && IsLeft(row));
        if (present != null)
            drawn.Add(present);
        var rates = Table.GetRates(level);
        int places = Tables.GetData<BlackMarketBuildingConfig>().GetNumberSlot(level);
        while (drawn.Count < places)
        {
            float[] weights = [.. rates.Select(rate => Table.GetItems(rate.Rarity).Any(IsLeft) ? rate.Rate : 0)];
            if (weights.Sum() <= 0)
                break;
            drawn.Add(
                RandomUtils.Random(
                    Array.FindAll(Table.GetItems(rates[RandomUtils.RandomChoiceFollowingDistribution(weights)].Rarity), IsLeft)
                )!
            );
        }
        (Record.ListBoughtIndex, Record.ListShopItemIdId) = (
            [],
            [.. drawn.OrderByDescending(row => row == present).ThenByDescending(row => row.Rarity).Select(row => row.Id)]
        );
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
