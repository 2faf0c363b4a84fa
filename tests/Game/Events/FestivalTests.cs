using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Protocol;
using Emberhold.Quests;
using Emberhold.Ui;

namespace Emberhold.Tests;

/// <summary>What the windows of a festival do from its first day to its last.</summary>
public sealed class FestivalTests : GameTests
{
    private const int Day = 86_400, Days = 20;

    public FestivalTests()
    {
        TimeManager.Setup(new DateTime(2026, 5, 4, 0, 0, 1, DateTimeKind.Utc), isSynced: true);
        long start = TimeManager.NowInSeconds - 1;
        EventOnlineService.Instance.SetData(new()
        {
            EventConfig = new[] { EventOnlineType.Spring, EventOnlineType.Xmas }.ToDictionary(type => (int)type, _ => (EventSchedule?)new EventSchedule { SeasonId = 1, IsLive = true, StartTime = start, EndTime = start + Days * Day }),
        });
        QuestManager.Instance.Initialized();
    }

    [Fact]
    public void Each_guest_of_a_rush_brings_new_tries_and_two_other_helpers()
    {
        var record = Player.EventUserData.SpringEventUserData;
        var (boss, pair) = (0, Array.Empty<int>());
        for (int day = 1; day <= Days; day++)
        {
            Open(ScreenIds.spring_boss_rush_modal);
            Assert.Equal(0, record.NumberChallenge);
            Assert.NotEqual(boss, record.BossId);
            Assert.All(record.BuffHeroes, hero => Assert.Equal(RarityType.Legendary, Utils.GetRarityHero(hero)));
            Assert.Equal((2, 0), (record.BuffHeroes.Count, record.BuffHeroes.Intersect(pair).Count()));
            (boss, pair, record.NumberChallenge) = (record.BossId, [.. record.BuffHeroes], 3);
            GoOn(1);
        }
    }

    [Fact]
    public void A_rift_gives_its_keys_once_a_day_until_its_last_days()
    {
        int Keys() => Player.CurrencyRoamingData.GetMoney(MoneyType.XmasStaminaPoint);
        Open(ScreenIds.xmas_rift_modal);
        Open(ScreenIds.xmas_rift_modal);
        Assert.Equal(10, Keys());
        GoOn(1);
        Open(ScreenIds.xmas_rift_modal);
        Assert.Equal(20, Keys());
        GoOn(Days - 4);
        Open(ScreenIds.xmas_rift_modal);
        Assert.Equal(20, Keys());
    }

    private void Open(string window)
    {
        host.Run(() => Navigator.Main.LoadModalAsync(window));
        host.Run(0.5f);
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
    }

    private static void GoOn(int days)
    {
        TimeManager.AddTimeServer(days * Day);
        foreach (var reset in Player.EventUserData.NewDayResets) reset();
    }
}
