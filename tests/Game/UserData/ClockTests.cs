/*
 * Moves the game clock forward and back and checks that timers, daily and weekly resets, sales and
 * seasons survive it. The tests share one pattern: start something under one clock, shift it with
 * TimeManager.AddTimeServer or Setup, let Player.CheckNewDay react, then compare what is left. A
 * shift only shows its effect on the resets after CheckNewDay, so the two calls belong together
 * and their order matters. The shifts add up within a test, so a later step starts from the time
 * an earlier one left behind.
 */
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Quests;
using Emberhold.Town;
using Emberhold.Town.Airship;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Whoever plays alone has the server on the same computer, so a wrong clock counts as the right time until it is set right.</summary>
public sealed class ClockTests : GameTests
{
    private const int Day = 86400;

    public ClockTests()
    {
        // A fresh account for each test, because the player data is reached through static members
        // and would otherwise carry over.
        BaseUserData.SetInstance(new());
        Player.IsCanCheckNewDay = true;
    }

    [Fact]
    public void What_a_clock_ahead_began_takes_no_longer_than_it_takes()
    {
        // The account sees one day under the right clock first, so that the jump ahead is a change
        // and not its first day.
        Player.RefreshNewDayData();
        var town = Player.BuildingUserData;
        var campaign = Player.CampaignUserData;
        var labyrinth = Player.LabyrinthUserData;
        var week = Player.EventUserData.NewbieUserData;
        var (beds, table) = (town.BerryFarmUserData, Tables.GetData<AirshipQuestConfig>());
        long work = BuildingManager.Next(TypeBuilding.Bakery)!.UpgradeTime;

        // From here until the clock goes back, the end times are set from a present that lies 30
        // days too late.
        TimeManager.AddTimeServer(30 * Day);
        long ahead = TimeManager.NowInSeconds;
        Player.CheckNewDay();
        town.BakeryUserData.BuildingData.EndUpgradeTime = ahead + work;
        town.AirshipUserData.AddTakenQuest(new() { QuestId = 0, TimeComplete = ahead + table.TimeOf(0, 1) });
        beds.PlantBerry(0, SeedBerryType.HpAdd, 10800);
        Player.ShopUserData.AddHeroGrowthBundleData(3005, 1, ahead + 500);
        (campaign.NumbSweep, campaign.SweepTimeEnd) = (2, ahead + 6);
        labyrinth.ChallengeNewLevel(1);
        labyrinth.AddShopNumberBought(1, 1);
        Assert.True(week.CheckShowBundle());

        TimeManager.AddTimeServer(-30 * Day);
        Player.CheckNewDay();
        // The end was stored as 30 days and 500 seconds from the right time. Back under the right
        // clock only the 500 seconds that were meant may remain.
        Assert.Equal(500, Player.ShopUserData.GachaBundle[3005].TimeEnd - TimeManager.NowInSeconds);
        int day = week.CurrentDay;
        // Expected are the lengths given at the start, not those plus 30 days: the sweep has 6
        // seconds again and the berry 10800. The labyrinth reset is half a day away and the newbie
        // bundle closes in seven days.
        Assert.Equal(
            (work, (long)table.TimeOf(0, 1), 10800, 6, Day / 2, 7 * Day),
            (
                town.BakeryUserData.BuildingData.GetTimeRemainUpgrade(work),
                town.AirshipUserData.ListTakenQuest[0].GetRemainTime(),
                beds.GetSpotData(0)!.RemainTime,
                campaign.GetSweepTimeRemain(),
                labyrinth.LevelResetRemain,
                week.TimeCloseBundle - TimeManager.NowInSeconds
            )
        );
        Assert.True(beds.CheckCanPlant(1));

        // It begins anew once, and then runs out.
        TimeManager.AddTimeServer(5);
        // Five seconds later 6 has become 1 and 10800 has become 10795. A timer that was cut to
        // its full length at each reading would stand still and never finish.
        Assert.Equal((1, 10795), (campaign.GetSweepTimeRemain(), beds.GetSpotData(0)!.RemainTime));
        TimeManager.AddTimeServer(Day);
        Player.CheckNewDay();
        // The upgrade is not finished by time alone in this test: this call has to notice that it
        // is due before the level is read.
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Equal(
            (1, AirshipQuestStatus.Complete, true, day + 1),
            (
                town.BakeryUserData.BuildingData.BuildingLevel,
                town.AirshipUserData.ListTakenQuest[0].GetQuestStatus(),
                labyrinth.LevelResetRemain < 1,
                week.CurrentDay
            )
        );
    }

    [Fact]
    public void A_clock_that_is_wrong_again_and_again_makes_no_days()
    {
        Player.CheckNewDay();
        var (checkin, week) = (Player.DailyUserData.CheckinUserData, Player.EventUserData.NewbieUserData);
        // Once nobody can know: the player may have been away so long.
        foreach (int days in new[] { 12, -12, 12, -12, 12, -12 })
            Go(days);
        // Both counters stand at 2 after six jumps. The first jump of 12 days counts as one new
        // day, and the returns and repeats add nothing.
        Assert.Equal((2, 2), (checkin.CurrentDay, week.CurrentDay));
        // The six jumps cancel out, so this is one real day after the start, and it must count
        // although the clock has already been further ahead.
        Go(1);
        Assert.Equal((3, 3), (checkin.CurrentDay, week.CurrentDay));

        void Go(int days)
        {
            TimeManager.AddTimeServer(days * Day);
            Player.CheckNewDay();
        }
    }

    /// <summary>
    /// Up to a day ahead or behind, or ten years: a sitting begins with a wrong clock now and
    /// then. It is put right meanwhile, or in the evening also before the next start.
    /// </summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void Each_day_and_week_brings_something_new_whatever_the_clock_says(int seed)
    {
        var (dice, shop) = (new Random(seed), Player.ShopUserData);
        // The true time and the error are kept apart: the game sees their sum, while the test
        // counts days by the true time alone.
        var (monday, now, wrong) = (TimeManager.Now.Date, TimeManager.Now, TimeSpan.Zero);
        HashSet<int> days = [],
            weeks = [];
        // The lambda reads both variables anew at each call, so later changes to them move the
        // computer's clock without setting it again.
        Time.WallClock = () => new(now + wrong, TimeSpan.Zero);
        for (int sitting = 0; sitting < 200; sitting++)
        {
            bool isEvening = sitting % 2 == 1;
            // Two sittings make a day. The first begins between 6:00 and 14:19, the second between
            // 15:00 and 23:19, so true time only moves forward and no sitting crosses midnight.
            now = monday.AddDays(sitting / 2).AddMinutes((isEvening ? 900 : 360) + dice.Next(500));
            if (dice.Next(3) == 0)
                wrong = dice.Next(10) == 0 ? TimeSpan.FromDays(-3650) : TimeSpan.FromMinutes(dice.Next(-1440, 1440));
            Start();
            (now, wrong) = (now.AddMinutes(1), TimeSpan.Zero);
            if (isEvening && dice.Next(2) == 0)
                Start();
            Look();
        }
        // 200 sittings cover days 0 to 99, and 99 / 7 is 14, which makes 15 weeks. A smaller count
        // means that a day or week passed without its reset.
        Assert.Equal((100, 15), (days.Count, weeks.Count));

        // Another run knows nothing of the last one's clock.
        void Start()
        {
            TimeManager.AddTimeServer(0);
            Look();
        }

        void Look()
        {
            TimeManager.Setup(now + wrong, isSynced: true);
            Player.CheckNewDay();
            int day = (now - monday).Days;
            // An empty purchase list is the sign of a reset, since the previous look left a
            // purchase in it. The sets take a day or week once, however often it is found empty.
            if (shop.DailyBundlePurchase.Count == 0)
                days.Add(day);
            if (shop.WeeklyBundlePurchase.Count == 0)
                weeks.Add(day / 7);
            // Buying again arms the check for the next look; without it the lists would stay empty
            // and each look would pass for a reset.
            shop.PurchaseDailyBundle(0);
            shop.PurchaseWeeklyBundle(0);
        }
    }

    [Theory, InlineData(-3650), InlineData(-7), InlineData(30)]
    public void The_work_of_a_week_outlasts_a_wrong_clock(int days)
    {
        QuestManager.Instance.Initialized();
        Player.CheckNewDay();
        // Starts from a week reached by an ordinary step, so the jump that follows is the only
        // irregular one.
        Go(7);
        var week = Player.DailyUserData.WeeklyQuestUserData;
        // More than two are needed so that the count can go from 1 to 2 and the quest is still
        // unfinished.
        var quest = QuestManager
            .Instance.GetQuest(QuestContainerIds.Weekly)!
            .GetQuests()
            .First(quest => quest.TargetType != TargetQuestType.Online && quest.Count > 2);
        (week.WeeklyPoint, quest.CurrentCount) = (60, 1);
        Go(days);
        // The wrong week starts empty, and the progress of the real one must be set aside rather
        // than lost.
        Assert.Equal((0, 0), (week.WeeklyPoint, quest.CurrentCount));
        Go(-days);
        // Raising the restored count by one gives 2 only if the 1 came back, and the saved record
        // must follow the live quest.
        quest.CurrentCount++;
        Assert.Equal((60, 2), (week.WeeklyPoint, week.GetQuest(quest.QuestId)!.Count));
        Go(7);
        Assert.Equal((0, 0), (week.WeeklyPoint, quest.CurrentCount));

        void Go(int days)
        {
            TimeManager.AddTimeServer(days * Day);
            Player.CheckNewDay();
        }
    }

    [Theory, InlineData(30, false), InlineData(-30, true)]
    public void A_sale_goes_on_after_a_start_with_a_wrong_clock(int days, bool isOpenThen)
    {
        var shop = Player.ShopUserData;
        shop.AddHeroGrowthBundleData(3005, 1, TimeManager.NowInSeconds + 500);
        bool IsOpen(int later)
        {
            TimeManager.AddTimeServer(later);
            Player.CheckNewDay();
            return shop.GetHeroGrowthBundleActive().Count > 0;
        }
        // Each element moves the clock when Select reaches it, so the array is a sequence: 499
        // seconds left, the wrong clock, back to 499, then one second past the end. Ahead by 30
        // days the sale looks over, behind by 30 it looks open; neither may end it for good.
        Assert.Equal([true, isOpenThen, true, false], new[] { 1, days * Day, -days * Day, 500 }.Select(IsOpen));
    }

    [Fact]
    public void Whoever_first_came_with_a_clock_ahead_is_new_when_it_is_right()
    {
        TimeManager.AddTimeServer(30 * Day);
        BaseUserData.SetInstance(new());
        TimeManager.AddTimeServer(-30 * Day);
        // The first opening now lies 30 days in the future; the count must be 0, not -30, and must
        // grow from the corrected day on.
        Assert.Equal(0, Player.AnalyticsUserData.DaysSinceFirstOpen);
        TimeManager.AddTimeServer(2 * Day);
        Assert.Equal(2, Player.AnalyticsUserData.DaysSinceFirstOpen);
    }

    [Fact]
    public void A_wrong_season_takes_nothing_from_the_labyrinth()
    {
        var labyrinth = Player.LabyrinthUserData;
        Go(5);
        RewardUtils.EarnData(MoneyType.LabyrinthMastery, 9, "test");
        labyrinth.CheatLevelHighest(3);
        labyrinth.AddMasteryLevel(7);
        Go(7);
        Assert.Equal((0, 0, 0), State());
        Go(5);
        // Season 5 gets back its level, mastery and currency, so progress is kept by season and
        // not wiped when another one is set.
        Assert.Equal((3, 1, 9), State());
        Go(6);
        Assert.Equal((0, 0, 0), State());
        // What was reached meanwhile stays reached.
        labyrinth.CheatLevelHighest(8);
        Go(5);
        // LevelHighest belongs to the season and is 3 again, while GetLevelHighest keeps the 8
        // reached in season 6.
        Assert.Equal((3, 8), (labyrinth.LevelHighest, labyrinth.GetLevelHighest()));

        void Go(int season) => labyrinth.SetData(season, TimeManager.NowInSeconds + Day, TimeManager.NowInSeconds + Day);
        (int, int, int) State() =>
            (
                labyrinth.LevelHighest,
                labyrinth.GetMasteryLevel(7),
                Player.CurrencyRoamingData.GetMoney(MoneyType.LabyrinthMastery)
            );
    }

    [Fact]
    public void Who_plays_through_midnight_wakes_up_in_the_new_day_and_week()
    {
        long start = TimeManager.StartTimeOfDaySeconds;
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new()
                {
                    [(int)EventOnlineType.MidAutumnFestival] = new()
                    {
                        SeasonId = 1,
                        IsLive = true,
                        StartTime = start,
                        EndTime = start + 20 * Day,
                    },
                },
            }
        );
        var (moon, week) = (Player.EventUserData.MidAutumnFestivalEventUserData, Player.DailyUserData.WeeklyQuestUserData);
        List<(int, int, int)> mornings = [];
        for (int day = 1; day <= 7; day++)
        {
            Player.CheckNewDay();
            if (day == 7)
                week.WeeklyPoint = 50;
            mornings.Add((moon.CurrentDay, moon.ListCheckinDay.Count, moon.StreakLoginDays));
            // Stops one second short of the time the day is said to have left, so that the four
            // steps below lie on both sides of the change.
            TimeManager.AddTimeServer(TimeManager.GetEndTimeOfDaySecondsRemain() - 1);
            for (int second = 0; second < 4; second++)
            {
                Player.CheckNewDay();
                // Seconds 0 and 1 still belong to the old day, 2 and 3 to the next, because second
                // / 2 turns from 0 to 1. On the seventh day the same moment also clears the 50
                // weekly points.
                Assert.Equal((day + second / 2, day == 7 && second < 2 ? 50 : 0), (moon.CurrentDay, week.WeeklyPoint));
                TimeManager.AddTimeServer(1);
            }
        }
        // Day, check-ins and streak rise together by one each morning, although CheckNewDay ran
        // several times in between.
        Assert.Equal(Enumerable.Range(1, 7).Select(day => (day, day, day)), mornings);
    }
}
