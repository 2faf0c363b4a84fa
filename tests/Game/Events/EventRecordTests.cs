/*
 * Checks what the players' seasonal event records keep and drop as time moves on. The constructor
 * installs one spring season with fourteen check-in days and makes both events live from now; each
 * test then moves the clock with GoOn or starts a season with Schedule, and reads the record.
 * Tables, schedule, clock and player are reached through shared state, so the setup has to run
 * before any record is read.
 */
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Protocol;

namespace Emberhold.Tests;

public sealed class EventRecordTests : PlayerTests
{
    private const int Day = 86400;

    public EventRecordTests()
    {
        Tables.Set(
            new EventSpringSeasonConfig
            {
                Seasons = [new() { Checkin = [.. Enumerable.Range(1, 14).Select(day => new CheckinDayConfig(day, []))] }],
            }
        );
        Schedule(season: 1, TimeManager.NowInSeconds);
    }

    [Fact]
    public void A_new_season_begins_empty_and_takes_the_old_money()
    {
        var spring = Player.EventUserData.SpringEventUserData;
        GoOn(3);
        spring.PurchaseBundle(5);
        Player.CurrencyRoamingData.SpringGoldenLeaf = 30;
        // Only the season id changes and no new-day refresh follows, so the reset has to show in
        // the plain reads below.
        Schedule(season: 2, TimeManager.NowInSeconds);
        Assert.Equal((0, 0), (spring.GetNumberPurchase(5), Player.CurrencyRoamingData.SpringGoldenLeaf));
        Assert.Equal([1], spring.ListCheckinDay);
    }

    [Fact]
    public void A_streak_grows_by_a_day_a_day_and_breaks()
    {
        var autumn = Player.EventUserData.MidAutumnFestivalEventUserData;
        var streak = new List<int>();
        // Zero days repeats the refresh within one day and leaves the streak at 1; two single days
        // raise it to 2 and 3; a gap of two starts again at 1.
        foreach (int days in (int[])[0, 0, 1, 1, 2])
        {
            GoOn(days);
            streak.Add(autumn.StreakLoginDays);
        }
        Assert.Equal([1, 1, 2, 3, 1], streak);
    }

    private static void GoOn(int days)
    {
        // The clock has to move first, since the refresh judges the new day by it.
        TimeManager.AddTimeServer(days * Day);
        Player.RefreshNewDayData();
    }

    private static void Schedule(int season, long start) =>
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new[] { EventOnlineType.Spring, EventOnlineType.MidAutumnFestival }.ToDictionary(
                    type => (int)type,
                    _ =>
                        (EventSchedule?)
                            new EventSchedule
                            {
                                SeasonId = season,
                                IsLive = true,
                                StartTime = start,
                                EndTime = start + 20 * Day,
                            }
                ),
            }
        );
}
