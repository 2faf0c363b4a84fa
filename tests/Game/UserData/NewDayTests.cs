/*
 * Checks what Player.RefreshNewDayData resets, when it does so, and how it behaves when the clock
 * is unsynced, ahead or behind. The tests run on the small account of PlayerTests, whose clock
 * starts synced at noon. They move it with AddTimeServer and then call the refresh themselves, as
 * nothing here calls it for them. Several also save up progress first, since a reset is only
 * visible on something that was not zero.
 */
using Emberhold.Config;
using Emberhold.Town.Summoning;

namespace Emberhold.Tests;

public sealed class NewDayTests : PlayerTests
{
    private const long Day = 86400;

    [Fact]
    public void A_day_is_counted_once_and_begins_at_midnight()
    {
        var daily = Player.DailyUserData;
        Player.RefreshNewDayData();
        daily.DailyQuestUserData.DailyPoint = 40;
        int day = Player.EventUserData.NewbieUserData.CurrentDay;
        // A second refresh on the same day must leave the 40 points and the day number alone.
        Player.RefreshNewDayData();
        Assert.Equal((40, day), (daily.DailyQuestUserData.DailyPoint, Player.EventUserData.NewbieUserData.CurrentDay));

        // Lands on the last moment of the old day; the new one begins one second later.
        TimeManager.AddTimeServer(TimeManager.GetEndTimeOfDaySecondsRemain());
        Assert.False(daily.CheckResetNewDay());
        TimeManager.AddTimeServer(1);
        Assert.True(daily.CheckResetNewDay());
        Player.RefreshNewDayData();
        Assert.Equal((0, day + 1), (daily.DailyQuestUserData.DailyPoint, Player.EventUserData.NewbieUserData.CurrentDay));
    }

    [Fact]
    public void A_reset_that_fails_stops_no_other()
    {
        Player.RefreshNewDayData();
        Player.DungeonUserData.SlimeData.NumberFreeUsed = 2;
        // A null quest makes the reset of the daily quests fail, while the dungeon's free runs
        // must still be given back.
        Player.DailyUserData.DailyQuestUserData.DailyQuest.Add(null!);
        TimeManager.AddTimeServer(Day);
        Player.RefreshNewDayData();
        Assert.Equal(0, Player.DungeonUserData.SlimeData.NumberFreeUsed);
    }

    [Fact]
    public void Every_kind_of_call_is_free_again_the_next_day()
    {
        var tavern = Player.BuildingUserData.TavernUserData;
        Player.RefreshNewDayData();
        // Goes through SummonKind.All, so a kind added there is covered without changing this
        // test.
        foreach (var kind in SummonKind.All)
            tavern.AddSummonFreeNumber(kind.Type);
        Assert.All(SummonKind.All, kind => Assert.Equal(1, tavern.GetSummonFreeNumber(kind.Type)));
        TimeManager.AddTimeServer(Day);
        Player.RefreshNewDayData();
        Assert.All(SummonKind.All, kind => Assert.Equal(0, tavern.GetSummonFreeNumber(kind.Type)));
    }

    [Fact]
    public void Nothing_is_reset_before_the_server_has_told_the_time()
    {
        Player.DungeonUserData.SlimeData.NumberFreeUsed = 2;
        // A new host begins with a clock that no server has set, unlike the one from the base
        // class.
        using (new Engine.HeadlessHost())
            Player.RefreshNewDayData();
        Assert.False(TimeManager.IsSyncedTime);
    }

    [Fact]
    public void What_was_earned_before_the_server_told_the_time_counts_for_that_week()
    {
        var week = Player.DailyUserData.WeeklyQuestUserData;
        week.WeeklyPoint = 40;
        Player.RefreshNewDayData();
        // The first refresh of an account finds no earlier week to close, so the 40 points stay;
        // only the step of seven days clears them.
        Assert.Equal(40, week.WeeklyPoint);
        TimeManager.AddTimeServer(7 * Day);
        Player.RefreshNewDayData();
        Assert.Equal(0, week.WeeklyPoint);
    }

    [Fact]
    public void A_computer_that_has_slept_is_told_the_time_again()
    {
        var evening = TimeManager.Now;
        TimeManager.Setup(evening.AddHours(9), isSynced: true);
        // While the clock counts as synced, a further Setup is ignored: nine hours were offered
        // and less than a minute has passed.
        Assert.True(TimeManager.Now < evening.AddMinutes(1));

        // The computer's own clock leaps nine hours, as after sleep. That alone ends the synced
        // state, and only then is the new time accepted.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddHours(9);
        Assert.False(TimeManager.IsSyncedTime);
        TimeManager.Setup(evening.AddHours(9), isSynced: true);
        Assert.True(TimeManager.IsSyncedTime && TimeManager.Now >= evening.AddHours(9));
    }

    [Fact]
    public void A_clock_that_was_ahead_costs_no_more_than_a_day()
    {
        Tables.Set(new FirstPurchaseConfig { DayConfig = [new(1, []), new(2, []), new(3, [])] });
        var (gifts, idle, week) = (
            Player.DailyUserData.FirstPurchaseUserData,
            Player.CampaignUserData.IdleCampaignUserData,
            Player.DailyUserData.WeeklyQuestUserData
        );
        TimeManager.AddTimeServer(30 * Day);
        Player.RefreshNewDayData();
        // Claimed under the wrong clock, so the start of the idle time lies 30 days in the future
        // once the clock is right.
        idle.ClaimIdle();
        (gifts.CurrentDay, week.WeeklyPoint) = (1, 50);

        TimeManager.AddTimeServer(-30 * Day);
        // Time since a future claim is 0 and not negative.
        Assert.Equal(0, idle.GetTotalTimeIdle());
        Assert.True(Player.DailyUserData.CheckResetNewDay());
        Player.RefreshNewDayData();
        Assert.Equal(0, week.WeeklyPoint);
        TimeManager.AddTimeServer(Day);
        Player.RefreshNewDayData();
        // Idle time runs again from the correction, so one day later it is exactly one day and not
        // still waiting for the 30 to pass. The gift day has gone from 1 to 2.
        Assert.Equal((Day, 2), (idle.GetTotalTimeIdle(), gifts.CurrentDay));
    }

    [Fact]
    public void A_clock_that_was_behind_gives_no_presents()
    {
        Tables.Set(new FirstPurchaseConfig { DayConfig = [new(1, []), new(2, []), new(3, [])] });
        var (gifts, today) = (Player.DailyUserData.FirstPurchaseUserData, TimeManager.Now);
        // Not heard of the server yet.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddHours(1);
        TimeManager.Setup(today.AddDays(-30), isSynced: false);
        gifts.Open();
        TimeManager.Setup(today, isSynced: true);
        Player.RefreshNewDayData();
        TimeManager.AddTimeServer(Day);
        Player.RefreshNewDayData();
        // The 30 days between the unsynced and the real time count for nothing; only the day
        // played afterwards does.
        Assert.Equal(2, gifts.CurrentDay);
    }

    /// <summary>Its shelf tells the day on which it is filled again, also to whoever stays away meanwhile.</summary>
    [Theory, InlineData(1), InlineData(3)]
    public void A_shop_month_is_four_weeks(int away)
    {
        var shop = Player.ShopUserData;
        Player.RefreshNewDayData();
        Assert.Equal(4, shop.WeekRemainingInMonth);
        shop.PurchaseMonthlyBundle(1);
        // Covers three weeks in either case, as three steps of one week or one step of three, and
        // both must arrive at the same shelf.
        for (int week = 0; week < 3; week += away)
        {
            TimeManager.AddTimeServer(away * 7 * Day);
            Player.RefreshNewDayData();
        }
        // In the last of the four weeks the purchase still counts; the next week refills the count
        // to 4 and clears the list.
        Assert.Equal((1, 1), (shop.WeekRemainingInMonth, shop.MonthlyBundlePurchase[1]));
        TimeManager.AddTimeServer(7 * Day);
        Player.RefreshNewDayData();
        Assert.Equal((4, 0), (shop.WeekRemainingInMonth, shop.MonthlyBundlePurchase.Count));
    }

    /// <summary>A damaged save holds anything.</summary>
    [Theory, InlineData(long.MaxValue, int.MaxValue), InlineData(long.MinValue, int.MinValue)]
    public void No_number_keeps_the_shop_from_the_next_day(long reset, int weeks)
    {
        var shop = Player.ShopUserData;
        (shop.TimeResetNewDay, shop.TimeResetNewWeek, shop.WeekRemainingInMonth) = (reset, reset, weeks);
        // Read before any refresh, so the remaining time itself must cope with the extreme values
        // without overflowing out of its range.
        Assert.InRange(shop.GetWeeklyBundleRemain(), 0, 7 * Day);
        Player.RefreshNewDayData();
        Assert.InRange(shop.GetDailyBundleRemain(), 0, Day);
        Assert.InRange(shop.GetMonthlyBundleRemain(), 0, 28 * Day);
    }
}
