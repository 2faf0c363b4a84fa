/*
 * Buys offers by several routes and compares what is left, what was paid and what was given. Tests
 * prepare money, progress or a schedule, then buy through the awaited Till, directly through
 * Purchases or a Trade, or by tapping in a real window. Player, Tables, the clocks and the
 * services are shared state, so the steps inside a test build on each other: money spent, limits
 * used up and time passed carry over to the next assertion. Services that a test swaps have to be
 * put back before it ends.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Events;
using Emberhold.Events.Boards;
using Emberhold.Events.Festivals;
using Emberhold.Modes.Arena;
using Emberhold.Protocol;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What is offered, in the shop, in town and by events, can be had as often as it says.</summary>
public sealed class SaleTests : GameTests
{
    private const int Day = 86_400;

    [Fact]
    public void Nothing_is_sold_more_often_than_it_says()
    {
        var (shop, end) = (Player.ShopUserData, TimeManager.NowInSeconds + Day);
        foreach (
            var type in new[]
            {
                StoreBundleType.HeroBundle,
                StoreBundleType.LevelUpBundle,
                StoreBundleType.RubyBundle,
                StoreBundleType.HeroGachaBundle,
            }
        )
            shop.GetFlashSaleUserData(type).ActiveBundle();
        // The timed offers are opened under the number of their type, because the loop below gives
        // each item that same number as its ItemId. With another id the purchase would not find
        // its opened offer.
        shop.AddNewFlashSaleByMode(StoreBundleType.FlashSaleCampaignPack, (int)StoreBundleType.FlashSaleCampaignPack, 1, end);
        shop.AddHeroGrowthBundleData((int)StoreBundleType.GachaLegendHeroBundle, 1, end);
        shop.AddEidolonGrowthBundleData((int)StoreBundleType.EidolonGrowthBundle, 1, end);
        shop.AddSoulboundGrowthBundleData((int)StoreBundleType.SoulboundGrowthBundle, 1, end);

        List<string> wrong = [];
        // Rises by one per type and yields a different outfit each time: 0 gives 3001001, 1 gives
        // 3002001, 31 gives 3032001, and 32 wraps round to 3001002. A repeated outfit could count
        // as already owned and spoil the first count.
        int skin = 0;
        foreach (var type in Enum.GetValues<StoreBundleType>())
        {
            // An outfit each, since some count by what hangs in the wardrobe.
            IapConfigItem offer = new()
            {
                BundleType = type,
                ItemId = (int)type,
                Limit = 1,
                Victim = 3001,
                Rewards = [new(ResourceType.Skin, 3001001 + 1000 * (skin % 32) + skin++ / 32, 1)],
            };
            // The tuple is evaluated from left to right, so this is one sequence: count, buy, buy
            // again, count. With a limit of 1 the result has to be 1, true, false, 0.
            var left = (
                Purchases.Left(offer),
                host.Run(() => Till.Buy(offer)),
                host.Run(() => Till.Buy(offer)),
                Purchases.Left(offer)
            );
            // Deviations are collected instead of asserted here, so that one run names every type
            // that fails along with its four results.
            if (left != (1, true, false, 0))
                wrong.Add($"{type} {left}");
        }
        Assert.Empty(wrong);
    }

    /// <summary>The clock doesn't stand still while somebody types a number.</summary>
    [Fact]
    public void What_was_paid_for_is_given_although_the_offer_has_ended_meanwhile()
    {
        IapConfigItem offer = new()
        {
            BundleType = StoreBundleType.GachaLegendHeroBundle,
            ItemId = 3001,
            Victim = 3001,
            PriceType = PriceType.Iap,
            Price = 5,
            Rewards = [new(MoneyType.Gem, 70)],
        };
        // The offer ends in 10 seconds, while the checkout below moves the clock on by 60. It is
        // therefore open when the purchase starts and about 50 seconds over when the receipt
        // arrives.
        Player.ShopUserData.AddHeroGrowthBundleData(3001, 1, TimeManager.NowInSeconds + 10);
        Assert.Equal(1, Purchases.Left(offer));
        int gems = Player.CurrencyRoamingData.Gem;
        // Both services are static, so the usual ones are kept and put back in the finally block.
        // Otherwise later tests would pay through the slow checkout even after a failure here.
        var (usual, told) = ((Purchases.Checkout, GameAnalytics.Service), new Listener());
        (Purchases.Checkout, GameAnalytics.Service) = (new SlowCheckout(), told);
        try
        {
            Assert.True(host.Run(() => Till.Buy(offer)));
        }
        finally
        {
            (Purchases.Checkout, GameAnalytics.Service) = usual;
        }
        // The late purchase has to use up the offer as well as bring the 70 gems; giving the gems
        // alone would leave it open to a second purchase.
        Assert.Equal((0, gems + 70), (Purchases.Left(offer), Player.CurrencyRoamingData.Gem));
        Assert.Contains("purchase_receipt", told.Names);
    }

    /// <summary>
    /// Stands for a payment during which the player takes time: it really waits, then advances the
    /// server clock by a minute before it hands over a receipt.
    /// </summary>
    private sealed class SlowCheckout : ICheckout
    {
        public async Task<Receipt?> Pay(IapConfigItem offer)
        {
            await Wait.RealSeconds(1);
            TimeManager.AddTimeServer(60);
            return new("42");
        }

        public string? PriceOf(IapConfigItem offer) => "5";
    }

    /// <summary>
    /// Keeps the names of reported events in order and drops their values, which is enough to see
    /// that a receipt was reported.
    /// </summary>
    private sealed class Listener : IAnalytics
    {
        public List<string> Names { get; } = [];

        public void Tell(string name, IReadOnlyList<(string Name, object Value)> values) => Names.Add(name);
    }

    [Fact]
    public void A_bundle_is_paid_in_its_own_money_and_is_there_again_next_season()
    {
        Open(season: 1);
        // With PriceType.Money the Victim field holds the currency to pay in, here the golden
        // leaf, and not a hero as in the offers above.
        IapConfigItem bundle = new()
        {
            BundleType = StoreBundleType.SpringBundle,
            ItemId = 2,
            Limit = 1,
            PriceType = PriceType.Money,
            Price = 30,
            Victim = (int)MoneyType.SpringGoldenLeaf,
            Rewards = [new(MoneyType.Bread, 5)],
        };
        // No leaves are held yet, so the purchase has to fail and must not use up the limit; the
        // same bundle is bought successfully further down.
        Assert.False(host.Run(() => Till.Buy(bundle)));

        RewardUtils.AddRewards([new(MoneyType.SpringGoldenLeaf, 40), new(MoneyType.Gem, 100)], "test");
        int gems = Player.CurrencyRoamingData.Gem;
        Assert.True(host.Run(() => Till.Buy(bundle)));
        // 40 leaves minus the price of 30 leaves 10. The gems, though there are enough of them,
        // must stay as they were, which shows that the right purse was charged.
        Assert.Equal(
            (10, gems, 0),
            (Player.CurrencyRoamingData.SpringGoldenLeaf, Player.CurrencyRoamingData.Gem, Purchases.Left(bundle))
        );

        // A new season id alone has to bring the bundle back; nothing in the player's record is
        // cleared by hand.
        Open(season: 2);
        Assert.Equal(1, Purchases.Left(bundle));
    }

    [Fact]
    public void Parcels_that_wait_for_something_are_neither_sold_nor_given()
    {
        RewardUtils.AddRewards([new(MoneyType.Gem, 10_000)], "test");
        var guests = Tables.GetRateUp(3001)!.PairPackages;
        // The second package is refused until the first has been bought. The call runs before the
        // word is read, so the reason belongs to this very attempt.
        Assert.Equal((null, "shop/parcel_before"), (Purchases.Buy(guests[1], out var why), why?.Word));
        Assert.NotNull(Purchases.Buy(guests[0], out _));
        Assert.NotNull(Purchases.Buy(guests[1], out _));

        // Gathers parcels whose condition isn't met at the start: those of the first week that ask
        // for a day after the first, and the campaign ones with an ItemId above zero.
        var later = Tables
            .GetData<NewbieDataConfig>()
            .Bundle.Where(row => row.ConditionType == ConditionType.Day && row.ConditionValue > 1)
            .Select(row => row.IapItem)
            .Concat(Tables.GetData<IapDataConfig>().CampaignBundleConfigItems.Where(parcel => parcel.ItemId > 0))
            .ToList();
        // Taken only now, because the guest packages bought above may have cost gems.
        int gems = Player.CurrencyRoamingData.Gem;
        // Each route is tried in turn: the parcels must not announce themselves, must not be
        // handed out as presents and must not be sold.
        Assert.DoesNotContain(later, Purchases.Waits);
        Assert.Empty(Purchases.TakePresents(later));
        Assert.All(later, parcel => Assert.Null(Purchases.Buy(parcel, out _)));
        Assert.Equal(gems, Player.CurrencyRoamingData.Gem);
    }

    [Fact]
    public void Markets_sell_what_is_left_on_shelves_that_are_open()
    {
        var record = Player.EventUserData.EventSoulboundUserData;
        var rows = Tables.GetData<EventSoulboundSeasonConfig>().GetSeasonConfig(record.SeasonId).ExchangeConfig;
        var (first, next) = (Stall(0), Stall(1));
        RewardUtils.AddRewards([new(first.Price!.MoneyType, 100_000)], "test");
        Assert.Equal((null, "game_event/soulbound_event_unlock_tier"), (next.Buy(1, out var why), why?.Word));
        int left = first.Left();
        // Asking for one more than is left has to be refused as a whole. Selling the remainder
        // instead would change the balance checked next.
        Assert.Null(first.Buy(left + 1, out _));
        Assert.Equal(100_000, Held());

        Assert.NotNull(first.Buy(left, out _));
        int rest = Held();
        Assert.Equal((null, "common/sold_out"), (first.Buy(1, out why), why?.Word));
        // Compares two things at once: the full purchase cost exactly the number left times the
        // unit price, and the sold-out attempt after it took nothing more.
        Assert.Equal((100_000 - left * first.Price.ResourceNumber, rest), (rest, Held()));
        // Buying out the first stall is what unlocks the second; the same call was refused at the
        // start although the money was there.
        Assert.NotNull(next.Buy(1, out _));

        Trade Stall(int row) => EventSoulboundCalls.Stall(rows[row].ExchangeArr[0], rows[row]);
        int Held() => Player.CurrencyRoamingData.GetMoney(first.Price.MoneyType);
    }

    [Fact]
    public void What_a_new_day_has_cleared_away_is_not_sold_any_more()
    {
        var record = Player.ArenaUserData;
        // These trades are made once and kept, like those of a window that stays open while the
        // day changes.
        Trade[] goods = [.. ArenaMarket.Goods()];
        RewardUtils.AddRewards([new(MoneyType.ArenaCoin, 100_000)], "test");
        Assert.NotNull(goods[0].Buy(1, out _));
        int coins = Player.CurrencyRoamingData.GetMoney(MoneyType.ArenaCoin);
        // Every id moves up by one, so no kept trade matches its place in the market any more. The
        // bought list is emptied as well, so that the refusal can't come from a good counting as
        // bought.
        record.ListShopItemIdId = [.. record.ListShopItemIdId.Select(id => id + 1)];
        record.ListBoughtIndex = [];
        Assert.All(goods, good => Assert.Null(good.Buy(1, out _)));
        Assert.Equal(coins, Player.CurrencyRoamingData.GetMoney(MoneyType.ArenaCoin));
    }

    [Fact]
    public void A_locked_shelf_and_a_good_that_is_sold_out_take_no_money()
    {
        // The page is made this tall so that the buttons of all shelves can be reached without
        // scrolling; the count below relies on that.
        Ui.Resize(1080, 5000);
        Open(season: 1, EventOnlineType.Xmas);
        var festival = Festival.Find(EventOnlineType.Xmas)!;
        var shelves = festival.Season.Shelves;
        RewardUtils.AddRewards([new(festival.Money, 100_000)], "test");
        // Sells out the first shelf by raising its counters to their limits directly. No money is
        // spent, so a later refusal can't be put down to an empty purse.
        foreach (var row in shelves[0].ExchangeArr)
            festival.Record!.AddNumberExchange(row.Id, row.Limit);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.xmas_exchange_modal));
        host.Run(0.5f);
        var buttons = Check.Reachable().Where(thing => thing.Name == "buy").ToList();
        // Guards the loop that follows: with buttons missing, it would pass without having tried
        // every good.
        Assert.Equal(shelves.Sum(shelf => shelf.ExchangeArr.Length), buttons.Count);
        foreach (var (_, at) in buttons)
        {
            Tap(at);
            // The exchange has to stay the top window after each tap, so neither a sold-out nor a
            // locked good may open a purchase window over it.
            Assert.Equal(ScreenIds.xmas_exchange_modal, Navigator.Main.TopModal?.Key);
        }
    }

    [Fact]
    public void A_taken_bundle_stays_in_its_place_and_gems_are_asked_for_before_they_go()
    {
        RewardUtils.AddRewards([new(MoneyType.Gem, 100)], "test");
        host.Run(() => ShopModal.Open(ShopModal.BundlesTab));
        var shop = Navigator.Main.TopModal!;
        host.Run(0.5f);
        // The position is remembered before the pack is taken. If taken packs moved away, the
        // second tap at this spot would hit another offer.
        var place = shop.Find("StarterPack 0")!.Middle;
        Tap(place);
        // Closes the window that came up over the shop, so that the next taps reach the shop
        // again.
        host.Run(() => Navigator.Main.PopModalAsync());
        Assert.Equal(place, shop.Find("StarterPack 0")!.Middle);
        Tap(place);
        Tap("SpecialBreadPack 0");
        // Tapping the offer only asks; the 100 gems must be untouched until "pay" is tapped, which
        // then takes 80 and leaves 20.
        Assert.Equal(100, Player.CurrencyRoamingData.Gem);
        Tap("pay");
        Assert.Equal(20, Player.CurrencyRoamingData.Gem);
    }

    [Fact]
    public void A_pass_shows_the_step_that_comes_next_once_all_gifts_are_taken()
    {
        Player.InfoUserData.PlayerLevel = 33;
        host.Run(() => ShopModal.Open(ShopModal.PassesTab));
        var shop = Navigator.Main.TopModal!;
        host.Run(0.5f);
        // At level 33 the next step is 34. It stays hidden while reached gifts are waiting and
        // appears only once the claim below has taken them.
        Assert.DoesNotContain("34", Check.Says((Widget)shop.Root.Owner!));
        Tap("claim");
        Assert.Contains("34", Check.Says((Widget)shop.Root.Owner!));
    }

    [Fact]
    public void The_road_of_parcels_begins_where_the_next_one_waits()
    {
        TestGrants.UnlockAllMap();
        Assert.True(UINotify.CanShowNotify(NotifyType.ShopCampaignBundle));
        // Buys all but the last five, so the next waiting parcel lies far down the road and the
        // window has to open there rather than at its beginning.
        foreach (var parcel in Tables.GetData<IapDataConfig>().CampaignBundleConfigItems[..^5])
            Purchases.Buy(parcel, out _);
        host.Run(() => ShopModal.Open(ShopModal.CampaignTab));
        host.Run(0.5f);
        Assert.NotNull(Navigator.Main.TopModal!.Find("ShopCampaignBundle 26"));
    }

    [Fact]
    public void Offers_of_won_stages_stand_for_a_day_and_never_again()
    {
        var shop = Player.ShopUserData;
        // Opening what is due before any stage is won has to yield nothing, so the offers found
        // later must come from the unlocked map.
        shop.OpenDue();
        Assert.Empty(shop.CheckCanPopupFlashSale());
        TestGrants.UnlockAllMap();
        shop.OpenDue();
        Assert.Contains(StoreBundleType.HeroBundle, shop.CheckCanPopupFlashSale());
        Assert.Contains(StoreBundleType.FlashSaleCampaignPack, shop.CheckCanPopupFlashSale());
        Assert.True(TownOffers.Running().Single(row => row.Offer.Name == "FlashSale").Offer.HasNews);

        // One second more than a day, which puts the clock just past the end of the offers.
        TimeManager.AddTimeServer(Day + 1);
        // The stages still count as won, so this call would open the offers again if it didn't
        // remember that they have been shown.
        shop.OpenDue();
        Assert.Empty(shop.CheckCanPopupFlashSale());
    }

    [Fact]
    public void A_pass_pays_both_sides_once_and_goes_on_with_its_second_edition()
    {
        var pass = Passes.All.Single(pass => pass.Waits == NotifyType.ShopHeroGrowthPass1);
        int last = pass.Now().Steps[^1].Level;
        // One short of the last step: this claim clears everything before it, so that only the
        // last step is left to be reached.
        Player.ShopUserData.HeroSummonAccumulation = last - 1;
        pass.Claim();
        Assert.Empty(pass.Ready());
        Player.ShopUserData.HeroSummonAccumulation = last;
        // Two gifts, one for each side of the pass, from a single step.
        Assert.Equal(2, pass.Ready().Count);

        // Taking the last step switches the pass to its second edition, whose first step lies 10
        // above the old last one. It is not reached yet, so nothing is ready until the count grows
        // by 10.
        pass.Claim();
        Assert.Equal((last + 10, 0), (pass.Now().Steps[0].Level, pass.Ready().Count));
        Player.ShopUserData.HeroSummonAccumulation += 10;
        Assert.Equal(2, pass.Ready().Count);
    }

    [Fact]
    public void The_long_road_counts_the_normal_one()
    {
        var pass = Passes.All.Single(pass => pass.Waits == NotifyType.CampaignPass1);
        // Progress on Hard alone must leave this pass empty; the Normal entry below is what makes
        // a step ready, with one gift on each side.
        Player.CampaignUserData.SetStarCampaign(1, 1, DifficultType.Hard, 111);
        Assert.Empty(pass.Ready());
        Player.CampaignUserData.SetStarCampaign(1, 11, DifficultType.Normal, 111);
        Assert.Equal(2, pass.Ready().Count);
    }

    /// <summary>The last second belongs to the day. The game notices a new one a moment after it has begun.</summary>
    [Fact]
    public void A_subscription_gives_once_a_day()
    {
        var (shop, gift) = (Player.ShopUserData, Player.ShopUserData.GemMonthly);
        var offer = Tables.GetData<IapDataConfig>().SubscriptionPackages[1];
        shop.ResetNewDay();
        Assert.NotEmpty(gift.Claim(offer, out _));
        // Moves to the very last second of the day, which still belongs to it, so a second claim
        // has to fail. One second more begins the next day.
        TimeManager.AddTimeServer(TimeManager.GetEndTimeOfDaySecondsRemain());
        Assert.Empty(gift.Claim(offer, out _));
        TimeManager.AddTimeServer(1);
        // The claim goes by the clock and works before the new-day reset has run. The reset that
        // follows late must not free the gift a second time.
        Assert.NotEmpty(gift.Claim(offer, out _));
        shop.ResetNewDay();
        Assert.Empty(gift.Claim(offer, out _));
    }

    /// <summary>Whoever plays alone could set the device a day ahead before each start.</summary>
    [Fact]
    public void Only_the_server_says_that_a_new_gift_is_there()
    {
        var (gift, offer) = (Player.ShopUserData.GemMonthly, Tables.GetData<IapDataConfig>().SubscriptionPackages[1]);
        // Kept so that the static clock can be put back halfway through; the rest of the test
        // needs the right time.
        var clock = Time.WallClock;
        // Sets the device an hour ahead of the server. The claim then has to be refused with a
        // request to connect, and no notice may call the player to it.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddHours(1);
        Assert.Empty(gift.Claim(offer, out var why));
        Assert.Equal(("common/connect_internet", false), (why?.Word, UINotify.CanShowNotify(NotifyType.Subscription)));
        Time.WallClock = clock;
        // The refused attempt must not have used up the gift: it is announced and can be claimed
        // once as soon as the clock is right.
        Assert.True(UINotify.CanShowNotify(NotifyType.Subscription));
        Assert.NotEmpty(gift.Claim(offer, out _));
        Assert.Empty(gift.Claim(offer, out _));
    }

    [Fact]
    public void Nobody_pays_for_an_outfit_twice_when_its_parcel_comes_again()
    {
        foreach (var type in new[] { EventOnlineType.LunarNY, EventOnlineType.Xmas, EventOnlineType.BlackFriday })
        {
            var festival = Festival.Find(type)!;
            var parcel = festival.Season.Limited!;
            Assert.Equal(1, Purchases.Left(parcel));
            // The outfit is given directly and not through the parcel, so the count can only drop
            // to 0 because the outfit is owned. Single also demands that the parcel holds exactly
            // one.
            RewardUtils.AddReward(parcel.Rewards.Single(reward => reward.ResourceType == ResourceType.Skin), "test");
            Assert.Equal(0, Purchases.Left(parcel));
        }
    }

    [Fact]
    public void Small_presents_are_given_once_and_those_of_missed_days_come_along()
    {
        Assert.All(AdsPacks.All, pack => Assert.NotNull(AdsPacks.Next(pack).Buy(1, out _)));
        // Next is asked again for each pack, so the refusal covers whatever the pack offers after
        // its first present, not just the trade already used.
        Assert.All(AdsPacks.All, pack => Assert.Null(AdsPacks.Next(pack).Buy(1, out _)));

        var welcome = Player.DailyUserData.FirstPurchaseUserData;
        welcome.Open();
        // Jumps to the second day without claiming the first. One claim has to bring the rewards
        // of both days together, and another one nothing.
        welcome.CurrentDay = 2;
        var days = Tables.GetData<FirstPurchaseConfig>().DayConfig;
        Assert.Equal(days[0].Reward.Length + days[1].Reward.Length, welcome.Claim().Count);
        Assert.Empty(welcome.Claim());
    }

    [Fact]
    public void Nobody_pays_for_a_skin_twice()
    {
        var offers = SkinTables.BundlesOf(EventOnlineType.Halloween, StoreBundleType.SkinBundle);
        var set = SkinTables.BundlesOf(EventOnlineType.Spring, StoreBundleType.SpringSpecialBundle)[^1];
        // Everything is on sale while nothing is owned, so the zeros further down come from the
        // skins given next.
        Assert.Equal((1, 1, 1), (Purchases.Left(offers[0]), Purchases.Left(offers[^1]), Purchases.Left(set)));
        RewardUtils.AddRewards([set.Rewards[0], .. offers[..2].Select(offer => offer.Rewards[0])], "test");
        // The last two aren't also sold as a choice of two, for another price. The rest of a set costs its share.
        Assert.Equal((0, 0, 1), (Purchases.Left(offers[0]), Purchases.Left(offers[^1]), Purchases.Left(offers[^2])));
        Assert.DoesNotContain(set.Rewards[0], EventSales.RestOf(set).Rewards);
        // The rest of the set has to cost between 70 and 80 percent of the full price: for a set
        // at 1000, that is 700 to 800.
        Assert.InRange(EventSales.RestOf(set).Price, 0.7f * set.Price, 0.8f * set.Price);
        Assert.Equal(1, Purchases.Left(offers[3]));
    }

    [Fact]
    public void Chosen_skins_are_given_at_once_and_only_the_missing_ones_are_offered()
    {
        var offer = SkinTables.BundlesOf(EventOnlineType.Halloween, StoreBundleType.SkinBundle)[^1];
        int[] all = [.. EventSales.ChoiceOf(offer)!.Resource.Select(skin => skin.ResourceId)];
        // One skin of the choice is already owned, and the gems match the price exactly, so a
        // correct purchase ends at zero.
        RewardUtils.AddRewards([new(ResourceType.Skin, all[0], 1), new(MoneyType.Gem, (int)offer.Price)], "test");
        host.Run(() => SkinChoice.Open(offer));
        var choice = Navigator.Main.TopModal!;
        Assert.Null(choice.Find($"skin {all[0]}"));
        // Taps every skin still on offer, in order. Only the first two may count: the owned one
        // and these two make up the three unlocked skins expected below.
        foreach (int skin in all[1..])
            Tap($"skin {skin}");
        Tap("buy");
        Assert.Equal(all[..3], Player.SkinUserData.SkinUnlocked);
        // No selection item may remain in the inventory, since the skins were chosen before paying
        // and are given at once.
        Assert.Equal(
            (0, 0, 0),
            (Player.CurrencyRoamingData.Gem, Player.InventoryUserData.SelectItems.Count, Purchases.Left(offer))
        );
    }

    /// <summary>
    /// Makes a single event live, starting a second ago so that it is running at once. Calling it
    /// again with another season number begins a new season.
    /// </summary>
    private static void Open(int season, EventOnlineType type = EventOnlineType.Spring) =>
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new()
                {
                    [(int)type] = new EventSchedule
                    {
                        SeasonId = season,
                        IsLive = true,
                        StartTime = TimeManager.NowInSeconds - 1,
                        EndTime = TimeManager.NowInSeconds + 20 * Day,
                    },
                },
            }
        );
}
