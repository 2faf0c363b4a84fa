/*
 * Walks festivals through simulated days and checks what the player is paid, keeps or loses at
 * their edges. `Hold` publishes a calendar with a single event, and `GoOn` moves the server clock,
 * runs the new-day resets and posts `Online`. The tests drive the game with these two, in an order
 * that tells each story, then read the purse, the festival's record or the open window. Calendar,
 * clock and player data are reached through static members, so a step takes effect without being
 * handed to the code under test.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.Town;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Every event from its first day to the day after its last: what is earned is never lost.</summary>
public sealed class SeasonTests : GameTests
{
    /// <summary>
    /// Seconds in a day, as an int. `days * Day` is therefore int arithmetic: the longest jump
    /// here, 7300 days, gives 630,720,000, and past 24,855 days it would overflow.
    /// </summary>
    private const int Day = 86_400;

    private readonly long start;

    /// <summary>
    /// The base constructor has already set noon, and this moves the clock to one second past
    /// midnight. An event of n days held from `start` is thus over by one second after `GoOn(n)`,
    /// and no test has to add a margin.
    /// </summary>
    public SeasonTests()
    {
        TimeManager.Setup(new DateTime(2026, 5, 4, 0, 0, 1, DateTimeKind.Utc), isSynced: true);
        start = TimeManager.StartTimeOfDaySeconds;
        Player.InfoUserData.PlayerLevel = 12;
    }

    public static TheoryData<int> Events =>
        [
            .. Festival
                .All.Where(one => one.Type is not (EventOnlineType.Newbie or EventOnlineType.SkinBundle))
                .Select(one => (int)one.Type),
        ];

    /// <summary>
    /// The event began nine days ago and lasted seven, so it was already over two days before the
    /// player's first start. Neither the purse nor the inventory may change, and no goodbye is
    /// owed.
    /// </summary>
    [Theory, MemberData(nameof(Events))]
    public void Who_was_never_there_gets_nothing(int type)
    {
        string before = Possessions();
        Hold(type, season: 1, 7, start - 9 * Day);
        GoOn(1);
        Assert.Equal((before, false), (Possessions(), Festival.Find((EventOnlineType)type)!.OwesGoodbye));
    }

    [Theory, MemberData(nameof(Events))]
    public void What_waits_when_an_event_ends_is_paid_once_and_its_money_changed(int type)
    {
        var festival = Festival.Find((EventOnlineType)type)!;
        // At least 14 days, or as many as the season's own table has, so that stopping five days
        // before the end still leaves earlier days to have been missed.
        int days = Math.Max(festival.Season.Days.Length, 14);
        Hold(type, season: 1, days);
        QuestManager.Instance.Initialized();
        GoOn(days - 5);
        // Somebody comes by, finishes a quest, puts money in a pocket and forgets it all.
        festival.Record!.Visit();
        FestivalDays.Begin(festival);
        // Festivals that use the `Daily` container are left out here, and for them the test
        // finishes no quest.
        if (festival.Quests != QuestContainerIds.Daily)
            QuestManager.Instance.GetQuest(festival.Quests)!.GetQuests().First().SetCompleteProgress();
        foreach (var money in festival.OwnMoney)
            RewardUtils.EarnData(money, 250, "test");
        // Taken after the money has been earned, so the difference asserted below comes from the
        // end of the event and not from the 250 of each currency.
        string before = Possessions();

        GoOn(5);
        Assert.Equal((false, true), (festival.IsOn, festival.OwesGoodbye));
        Assert.NotEqual(before, Possessions());
        // Gifts and exchanged remainders are joined because one of the two lists may be empty,
        // depending on the festival.
        Assert.NotEmpty(festival.Record.Gifts.Concat(festival.Record.Rests));
        Assert.All(festival.OwnMoney, money => Assert.Equal(0, Player.CurrencyRoamingData.GetMoney(money)));
        // All that could still be spent has become gems.
        Assert.Equal(
            festival.OwnMoney.Where(money => money != festival.Points).Order(),
            festival.Record.Rests.Select(rest => rest.MoneyType).Order()
        );
        Assert.DoesNotContain(festival.Record.Quest.Values, quest => quest.CanReceive);
        Assert.False(FestivalDays.IsDue(festival));
        // Today's parcel is there again each day.
        Assert.DoesNotContain(festival.Season.Packages, parcel => parcel.LimitDaily == 0 && Purchases.IsPresent(parcel));
        Assert.False(festival.HasNews);

        // The same season is announced again and one more day passes. Comparing with the state
        // after the payment shows that the end is settled once per season and not once per start.
        string paid = Possessions();
        Hold(type, season: 1, days);
        GoOn(1);
        Assert.Equal(paid, Possessions());
        host.Run(() => FestivalFarewell.Open(type));
        Assert.False(festival.OwesGoodbye);
    }

    /// <summary>
    /// Season 1 would run for 14 days, but on day 4 the calendar names season 2, begun on day 3.
    /// The change of season id alone has to close the first one, though its end time was never
    /// reached.
    /// </summary>
    [Fact]
    public void A_season_is_paid_also_when_another_begins_before_its_time_is_up()
    {
        const int Halloween = (int)EventOnlineType.Halloween;
        Hold(Halloween, season: 1, 14);
        GoOn(3);
        Player.EventUserData.EventHalloweenUserData.NumberChallenge = 1;
        RewardUtils.EarnData(MoneyType.HalloweenCoin, 250, "test");
        // One challenge was won and its daily reward not collected. The expected coins are the 250
        // in the purse plus this reward, added before the exchange, so the rounding up to whole
        // gems happens once, on the sum.
        var present = EventTables.HalloweenRush().BossRushDailyRewards[0];
        int gems = Player.CurrencyRoamingData.Gem,
            coins = 250 + present.Rewards.Sum(reward => reward.ResourceNumber);
        Hold(Halloween, season: 2, 14, start + 2 * Day);
        Assert.Equal(
            (gems + (int)Math.Ceiling(coins * Tables.GetData<EventRestConfig>()!.Gems[MoneyType.HalloweenCoin]), 0),
            (Player.CurrencyRoamingData.Gem, Player.CurrencyRoamingData.GetMoney(MoneyType.HalloweenCoin))
        );
    }

    /// <summary>
    /// Day 13 of 22 is interrupted by one start under a wrong clock. With 12 days more the same
    /// season looks finished; with 400 more or 20 years less the calendar shows season 99, begun a
    /// day ago.
    /// </summary>
    [Theory, InlineData(12), InlineData(400), InlineData(-20 * 365)]
    public void One_start_with_a_wrong_clock_takes_nothing(int ahead)
    {
        const int Xmas = (int)EventOnlineType.Xmas,
            Days = 22;
        var (record, purse) = (Player.EventUserData.XmasEventUserData, Player.CurrencyRoamingData);
        Hold(Xmas, season: 24315, Days);
        QuestManager.Instance.Initialized();
        GoOn(12);
        purse.XmasPassPoint = 2000;
        purse.XmasSnow = 70;
        record.CurrentStage = 9;
        record.UsedCurrency = 300;
        record.AddNumberExchange(1, 2);
        // Collects the pass prizes earned with the 2000 points, so that restoring the points later
        // can be checked not to make them due again.
        new PassState(Festival.Find(EventOnlineType.Xmas)!).Take();
        int gems = purse.Gem;

        // The calendar knows another season then, or this one as over.
        GoOn(ahead);
        Hold(Xmas, ahead == 12 ? 24315 : 99, Days, ahead == 12 ? start : TimeManager.NowInSeconds - Day);
        Assert.Equal((0, 0), (purse.XmasPassPoint, purse.XmasSnow));
        // What the mistaken ending paid out in gems. It is kept for the last assertion, where the
        // true ending must not pay the same remainder again.
        int changed = purse.Gem - gems;

        // The clock is right again and the old season is back, so its points, money, stage,
        // spending and exchanges have to return exactly as they were put aside.
        GoOn(-ahead);
        Hold(Xmas, season: 24315, Days);
        Assert.Equal(
            (2000, 70, 9, 300, 2),
            (purse.XmasPassPoint, purse.XmasSnow, record.CurrentStage, record.UsedCurrency, record.GetNumberExchange(1))
        );
        Assert.Equal(0, new PassState(Festival.Find(EventOnlineType.Xmas)!).Due);

        // The true end changes no more than was left over.
        GoOn(Days);
        // After a clock that ran ahead, the total gain stays what the false ending paid. For the
        // clock that ran behind, the expected gain is the fixed 21 gems, whatever `changed` was.
        Assert.Equal(gems + (ahead < 0 ? 21 : changed), purse.Gem);
    }

    /// <summary>
    /// The player is there on day 5, then the clock falls back to day 2, and the next start is on
    /// day 11, after the seven days are over. Day 5 must still count as visited and be paid,
    /// although the last visit seemed to be earlier.
    /// </summary>
    [Theory]
    [InlineData(EventOnlineType.Spring)]
    [InlineData(EventOnlineType.BirthDay)]
    [InlineData(EventOnlineType.BlackFriday)]
    public void A_clock_that_is_behind_at_the_last_visit_takes_no_gift(EventOnlineType type)
    {
        var festival = Festival.Find(type)!;
        Hold((int)type, season: 1, 7);
        GoOn(4);
        GoOn(-3);
        Hold((int)type, season: 1, 7);
        GoOn(9);
        Assert.Equal(DayState.Taken, FestivalDays.Of(festival, 5));
    }

    /// <summary>
    /// The calendar is emptied before the clock moves, so `Online` on day 3 finds no schedule, and
    /// only the next `Hold` brings it. Day 3 is still entered; day 2 is not, because `GoOn(2)`
    /// posts `Online` once, after the whole jump.
    /// </summary>
    [Fact]
    public void A_day_counts_for_whoever_is_there_also_when_the_calendar_comes_late()
    {
        const int Spring = (int)EventOnlineType.Spring;
        Hold(Spring, season: 1, 14);
        EventOnlineService.Instance.SetData(new());
        GoOn(2);
        Hold(Spring, season: 1, 14);
        Assert.Equal([1, 3], Player.EventUserData.SpringEventUserData.ListCheckinDay);
    }

    [Fact]
    public void Nobody_says_goodbye_before_the_server_has_told_the_hour()
    {
        var festival = Festival.Find(EventOnlineType.Xmas)!;
        Hold((int)festival.Type, season: 1, 14);
        festival.Record!.Visit();
        // Shifts the device clock by an hour against the synced time. Until `Setup` is called
        // again the festival counts neither as running nor as finished.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddHours(1);
        Assert.Equal((false, false), (festival.IsOn, festival.OwesGoodbye));
        // Nor while the calendar is still on its way.
        TimeManager.Setup(TimeManager.Now, isSynced: true);
        EventOnlineService.Instance.SetData(new());
        Assert.False(festival.OwesGoodbye);
        // The calendar is still empty at this point, so the goodbye follows from what the player's
        // record kept of the season.
        GoOn(14);
        Assert.True(festival.OwesGoodbye);
    }

    /// <summary>
    /// On day 14 the first day, when the player was present, and today are both due, and day 2 was
    /// missed. `Take` hands out the two due ones and passes over the gap, which only an ad can
    /// still fill.
    /// </summary>
    [Fact]
    public void Todays_gift_waits_for_no_missed_day()
    {
        var festival = Festival.Find(EventOnlineType.MidAutumnFestival)!;
        Hold((int)festival.Type, season: 1, 14);
        GoOn(13);
        Assert.Equal(
            (DayState.Due, DayState.Missed, DayState.Due),
            (FestivalDays.Of(festival, 1), FestivalDays.Of(festival, 2), FestivalDays.Of(festival, 14))
        );
        Assert.Equal(2, FestivalDays.Take(festival).Count);
        Assert.False(FestivalDays.IsDue(festival));

        // Nothing asks for an ad when today's are used up.
        Assert.Equal(2, FestivalDays.Missed(festival)?.Day);
        for (int i = 0; i < 7; i++)
            Player.AdsUserData.CountAdsInDay(AdsPlacementType.MidAutumnFestivalCheckin);
        Assert.Null(FestivalDays.Missed(festival));
        Assert.False(
            festival.HasNewsAt(festival.Doors.Single(door => door.Window == ScreenIds.mid_autumn_festival_checkin_modal))
        );
    }

    /// <summary>Nothing in the streets changes then.</summary>
    [Fact]
    public void Who_stands_in_town_when_a_sale_ends_hears_its_host()
    {
        var festival = Festival.Find(EventOnlineType.BlackFriday)!;
        Hold((int)festival.Type, season: 1, 7);
        festival.Record!.Visit();
        TestGrants.UnlockAllMap();
        TownTab town = new();
        host.Run(() => town.Initialize());
        town.Arrived();
        host.Run(3);
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        // Another window lies on top when the sale ends. The farewell must wait behind it and
        // appear only after it has been closed.
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.daily_quest_modal));
        GoOn(7);
        host.Run(3);
        Assert.Equal(ScreenIds.daily_quest_modal, Navigator.Main.TopModal?.Key);
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        host.Run(4);
        Assert.Equal(ScreenIds.festival_farewell_modal, Navigator.Main.TopModal?.Key);
    }

    /// <summary>
    /// Follows the call counter from one guest to the next: 50 calls carry over unchanged, with 60
    /// as the next goal. Past the last goal the count starts again with the surplus, so 65 gives
    /// the hero and leaves 5, and 67 leaves 7.
    /// </summary>
    [Fact]
    public void Calls_for_a_guest_who_leaves_are_paid_and_count_for_the_next()
    {
        const int First = 3001,
            Second = 3004;
        Hold(First, season: 1, 14);
        Player.EventUserData.GetRateUpData(First).PityValue = 50;
        Player.EventUserData.GetRateUpData(First).AddNumberBuy(0);
        int gems = Player.CurrencyRoamingData.Gem;
        GoOn(14);
        Hold(Second, season: 2, 14, start + 14 * Day);
        Assert.Equal(gems + 50 + 20, Player.CurrencyRoamingData.Gem);
        var presents = SummonCall.For(Second).Presents;
        Assert.Equal((50, 60, false), (presents.Reached, presents.Next?.Goal, presents.Wait));

        // Whoever had them all begins with the calls beyond the last.
        Player.EventUserData.GetRateUpData(Second).PityValue = 65;
        GoOn(14);
        Hold(First, season: 3, 14, start + 28 * Day);
        Assert.Contains(Player.InventoryUserData.HeroItems, hero =>
            hero.HeroId == Second && Player.InventoryUserData.IsUnlockedHero(Second)
        );
        Assert.Equal((5, 10), (SummonCall.For(First).Presents.Reached, SummonCall.For(First).Presents.Next?.Goal));

        // Also when the same one comes again, and nobody was here in between.
        Player.EventUserData.GetRateUpData(First).PityValue = 67;
        SummonCall.For(First).Presents.Take();
        Hold(First, season: 4, 14, start + 28 * Day);
        Assert.Equal((7, 10), (SummonCall.For(First).Presents.Reached, SummonCall.For(First).Presents.Next?.Goal));
    }

    [Fact]
    public void The_question_about_a_parcel_goes_with_the_guest()
    {
        Hold(3001, season: 1, 14);
        RewardUtils.AddRewards([new(MoneyType.Gem, 10_000)], "test");
        host.Run(() => GuestPackages.Open());
        Tap("RateUpHeroBundle 0");
        Assert.Equal(ScreenIds.buy_resource_modal, Navigator.Main.TopModal?.Key);
        GoOn(14);
        // `GoOn` posts only `Online`; the refresh that open windows react to at a day change is
        // posted by hand.
        Player.PostEvent(EventDispatcherIDs.RefreshNewDay);
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal);
    }

    /// <summary>
    /// The visits fall on days 1, 5 and 7, yet every day of the table ends up taken: in this
    /// festival a later visit also collects the days in between.
    /// </summary>
    [Fact]
    public void Missed_candles_wait()
    {
        var festival = Festival.Find(EventOnlineType.BirthDay)!;
        Hold((int)festival.Type, season: 1, 7);
        FestivalDays.Begin(festival);
        Assert.Single(FestivalDays.Take(festival));
        GoOn(4);
        FestivalDays.Begin(festival);
        FestivalDays.Take(festival);
        GoOn(2);
        FestivalDays.Begin(festival);
        FestivalDays.Take(festival);
        Assert.All(festival.Season.Days, day => Assert.Equal(DayState.Taken, FestivalDays.Of(festival, day.Day)));
    }

    /// <summary>
    /// Written as text so that two states can be compared whole. It covers the purse and the
    /// inventory only; changes in event records don't show in it.
    /// </summary>
    private static string Possessions() =>
        SavedJson.Write(Player.CurrencyRoamingData) + SavedJson.Write(Player.InventoryUserData);

    /// <summary>
    /// Replaces the whole calendar, so any event held before is gone from it. A `from` of 0 stands
    /// for `start`; the end is `days` full days later.
    /// </summary>
    private void Hold(int type, int season, int days, long from = 0) =>
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new()
                {
                    [type] = new EventSchedule
                    {
                        SeasonId = season,
                        IsLive = true,
                        StartTime = from == 0 ? start : from,
                        EndTime = (from == 0 ? start : from) + days * Day,
                    },
                },
            }
        );

    /// <summary>
    /// Negative days turn the clock back. The resets run once however many days are skipped, and
    /// before `Online`, so whatever reacts to that event sees the new day's counters.
    /// </summary>
    private static void GoOn(int days)
    {
        TimeManager.AddTimeServer(days * Day);
        foreach (var reset in Player.EventUserData.NewDayResets)
            reset();
        Player.PostEvent(EventDispatcherIDs.Online);
    }
}
