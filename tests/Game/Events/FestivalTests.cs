using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What the windows of a festival do from its first day to its last.</summary>
public sealed class FestivalTests : GameTests
{
    private const int Day = 86_400,
        Days = 20;

    public FestivalTests()
    {
        TimeManager.Setup(new DateTime(2026, 5, 4, 0, 0, 1, DateTimeKind.Utc), isSynced: true);
        long start = TimeManager.NowInSeconds - 1;
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new[] { EventOnlineType.Spring, EventOnlineType.Xmas }.ToDictionary(
                    type => (int)type,
                    _ =>
                        (EventSchedule?)
                            new EventSchedule
                            {
                                SeasonId = 1,
                                IsLive = true,
                                StartTime = start,
                                EndTime = start + Days * Day,
                            }
                ),
            }
        );
        QuestManager.Instance.Initialized();
    }

    /// <summary>Tells what a new one still lacks.</summary>
    [Fact]
    public void Every_festival_has_its_words_its_pictures_and_what_its_pages_show()
    {
        LocalizeUtils.Open();
        Assert.Empty(Festival.All.SelectMany(festival => Missing(festival).Select(what => $"{festival.Type}: {what}")));
    }

    private static IEnumerable<string> Missing(Festival festival)
    {
        string art = Path.Combine(AppContext.BaseDirectory, "Content", "art");
        bool Lacks(string table, string id) => !File.ReadLines(Path.Combine(art, table)).Any(row => row.StartsWith(id + '\t'));
        bool Has(Type page) => Array.Exists(festival.Doors, door => door.Page == page);

        if (!File.Exists(Path.Combine(art, "backdrops", festival.Scene + ".txt")))
            yield return $"the scene art/backdrops/{festival.Scene}.txt";
        if (Lacks("grounds.tsv", festival.Scene))
            yield return $"the ground of its scene, {festival.Scene} in art/grounds.tsv";
        if (Lacks("icons-items.tsv", $"Town/btn{festival.Sign}"))
            yield return $"the icon of its note in town, Town/btn{festival.Sign} in art/icons-items.tsv";

        if (Has(typeof(FestivalCheckin)) && festival.Season.Days.Length == 0)
            yield return "gifts for coming by, in its Table";
        if (Has(typeof(FestivalQuests)) && festival.Season.Quests.Length == 0)
            yield return "quests, in its Table";
        if (Has(typeof(FestivalQuests)) && festival.Quests == default)
            yield return "a family for its quests, in Quests";
        if (festival.Record == null && (Has(typeof(FestivalCheckin)) || Has(typeof(FestivalQuests))))
            yield return "a record of what the player did there, in Saved";

        List<string> texts = [festival.Name, festival.ShortName];
        if (festival.Record != null)
            texts.AddRange([festival.Line, .. festival.Doors.Select(door => door.Title)]);
        if (festival.Record != null)
            texts.AddRange(new[] { "again_0", "again_1", "again_2", "last", "bye" }.Select(festival.Says));
        if (festival.About != "")
            texts.Add($"game_event/{festival.About}");
        texts.AddRange(festival.Season.Packages.Select((offer, i) => FestivalGoods.NameOf(festival, offer, i)));
        foreach (string text in texts.Where(text => LocalizeUtils.Find(text) == null))
            yield return $"the text {text}";
    }

    [Fact]
    public void Each_guest_of_a_rush_brings_new_tries_and_two_other_helpers()
    {
        var record = Player.EventUserData.SpringEventUserData;
        var (boss, pair) = (0, Array.Empty<int>());
        for (int day = 1; day <= Days; day++)
        {
            Open(ScreenIds.spring_boss_rush_modal);
            // Nobody takes what the tries of the day before have earned: it comes by itself.
            Assert.Equal((0, 20 * (day - 1)), (record.NumberChallenge, Player.CurrencyRoamingData.SpringGoldenLeaf));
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

    [Fact]
    public void The_host_has_another_word_each_day_that_one_comes_and_says_goodbye_once()
    {
        List<string> heard = [];
        for (int day = 0; day < 5; day++)
        {
            Open(ScreenIds.spring_modal);
            string Word() => ((Label)Navigator.Main.TopModal!.Find("word")!).Text.Replace("game_event/", "");
            Open(ScreenIds.spring_modal, () => heard.Add(Word()));
            GoOn(day == 3 ? Days - 4 : 1);
        }
        Assert.Equal(
            ["event_line_9", "spring_says_again_0", "spring_says_again_1", "spring_says_again_2", "spring_says_last"],
            heard
        );

        TestGrants.UnlockAllMap();
        Assert.Equal(ScreenIds.festival_farewell_modal, Greeted());
        Assert.NotEqual(ScreenIds.festival_farewell_modal, Greeted());

        string? Greeted()
        {
            Greetings.Instance.Come(() => true).Forget();
            host.Run(2);
            string? shown = Navigator.Main.TopModal?.Key;
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
            return shown;
        }
    }

    /// <summary>Also where no clock runs on the page.</summary>
    [Theory]
    [InlineData(ScreenIds.spring_modal, ScreenIds.spring_quest_modal)]
    [InlineData(ScreenIds.spring_boss_rush_modal)]
    [InlineData(ScreenIds.xmas_package_modal)]
    public void Who_is_there_to_the_end_hears_one_goodbye_however_many_windows_are_open(params string[] windows)
    {
        Player.EventUserData.XmasEventUserData.Visit();
        Player.EventUserData.SpringEventUserData.Visit();
        TimeManager.AddTimeServer(Days * Day - 3);
        foreach (string window in windows)
            host.Run(() => Navigator.Main.LoadModalAsync(window));
        Time.WallClock = () => DateTimeOffset.UtcNow.AddSeconds(9);
        TimeManager.AddTimeServer(9);
        host.Run(3);
        Assert.Equal(ScreenIds.festival_farewell_modal, Navigator.Main.TopModal?.Key);
        host.Run(() => Navigator.Main.PopModalAsync());
        Assert.Null(Navigator.Main.TopModal);
    }

    [Fact]
    public void The_town_dresses_for_a_festival_that_begins_or_ends_while_somebody_plays()
    {
        static string? Ground() => Scene.Root.Children.FirstOrDefault(child => child.Name == "town")?.Children[0].Name;
        GoOn(-1);
        TownTab town = new();
        host.Run(() => town.Initialize());
        town.Arrived();
        string? bare = Ground();
        GoOn(1);
        host.Run(() => Wait.Until(() => Ground() == "The Spring Fair"));
        // So do the yards of its houses.
        host.Run(() => Wait.Until(() => Scenery.Season == "fair-spring"));
        GoOn(Days);
        host.Run(() => Wait.Until(() => Ground() == bare));
    }

    [Fact]
    public void A_door_calls_while_something_waits_there_and_falls_silent_at_once()
    {
        QuestManager.Instance.GetQuest(QuestContainerIds.EventSpring)!.GetQuests().First().SetCompleteProgress();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.spring_modal));
        var square = Navigator.Main.TopModal!;
        Assert.Equal(
            [
                ScreenIds.spring_boss_rush_modal,
                ScreenIds.spring_checkin_modal,
                ScreenIds.spring_quest_modal,
                ScreenIds.spring_package_modal,
            ],
            Calling()
        );
        Claim(ScreenIds.spring_package_modal, "SpringBundle 0");
        Claim(ScreenIds.spring_checkin_modal);
        Assert.Equal([ScreenIds.spring_boss_rush_modal, ScreenIds.spring_quest_modal], Calling());
        Claim(ScreenIds.spring_quest_modal);
        Assert.Equal([ScreenIds.spring_boss_rush_modal], Calling());

        void Claim(string window, string button = "claim")
        {
            host.Run(() => Navigator.Main.LoadModalAsync(window));
            host.Run(0.5f);
            Navigator.Main.TopModal!.Find(button)!.Tap();
            host.Run(0.1f);
        }

        string[] Calling() =>
            [
                .. Festival
                    .Find(EventOnlineType.Spring)!
                    .Doors.Select(door => door.Window)
                    .Where(window => square.Find(window)!.BadgeText != ""),
            ];
    }

    [Fact]
    public void Whoever_follows_a_red_dot_to_a_page_with_tabs_finds_it_again()
    {
        string market = PathUtils.GetIconConsumable(MoneyType.Lantern);
        TestGrants.OpenEvents();
        QuestManager.Instance.Initialized();
        Assert.Equal(["bundle-gift"], Calling(ScreenIds.event_hero));
        Assert.Equal(["bundle-gift"], Calling(ScreenIds.eidolon_event));
        Assert.Equal(["bundle-gift"], Calling(ScreenIds.mid_autumn_festival_features_modal));
        Assert.Equal(["bundle-parcel", "soulbound"], Calling(ScreenIds.event_soulbound_modal));

        RewardUtils.EarnData(MoneyType.Lantern, 1000, "test");
        foreach (var festival in Festival.All.Where(one => one.Quests != default))
            QuestManager.Instance.GetQuest(festival.Quests)!.GetQuests().First().SetCompleteProgress();
        Assert.Equal(["quest", "bundle-gift"], Calling(ScreenIds.event_hero));
        Assert.Equal(["quest", market, "bundle-gift"], Calling(ScreenIds.mid_autumn_festival_features_modal));
        Assert.Equal(["quest", "bundle-gift"], Calling(ScreenIds.event_newbie_modal));
        Assert.Equal(["winged-star", "bundle-parcel", "soulbound"], Calling(ScreenIds.event_soulbound_modal));

        string[] Calling(string window)
        {
            string[] tabs = ["quest", "winged-star", market, "wing-token", "bundle-gift", "bundle-parcel", "soulbound"];
            Open(window, () =>
                tabs = [.. tabs.Where(tab => Navigator.Main.TopModal!.Find($"tab {tab}") is { BadgeText: not "" })]
            );
            return tabs;
        }
    }

    [Fact]
    public void Each_guest_of_the_day_calls_until_somebody_has_looked()
    {
        TestGrants.OpenEvents();
        Open(ScreenIds.event_modal, () =>
        {
            Assert.Equal(("", "!", true), (Tab(3001).BadgeText, Tab(9901).BadgeText, CallsInTown()));
            foreach (int guest in new[] { 9901, 3002 })
            {
                Tab(guest).Tap();
                host.Run(0.5f);
            }
            Assert.Equal(("", "", false), (Tab(3001).BadgeText, Tab(9901).BadgeText, CallsInTown()));
        });

        static Widget Tab(int guest) => Navigator.Main.TopModal!.Find($"tab {PathUtils.GetAvatar(guest)}")!;
        static bool CallsInTown() => UINotify.CanShowNotify(NotifyType.EventRateUpNew);
    }

    [Fact]
    public void The_quests_open_on_the_day_that_has_something_to_claim()
    {
        QuestManager.Instance.GetQuest(QuestContainerIds.EventXmas)!.GetQuests().First().SetCompleteProgress();
        GoOn(Days / 2);
        Open(ScreenIds.xmas_quest_modal, () => Navigator.Main.TopModal!.Find("claim")!.Tap());
        Open(ScreenIds.xmas_quest_modal, () => Assert.Null(Navigator.Main.TopModal!.Find("claim")));
    }

    [Fact]
    public void A_pass_ends_with_its_last_level_whatever_else_is_earned()
    {
        var pass = new PassState(Festival.Find(EventOnlineType.Xmas)!);
        RewardUtils.EarnData(MoneyType.XmasPassPoint, 30 * pass.Steps.LevelExp, "test");
        Assert.Equal(pass.Rules.PassConfig[^1].Level, pass.Reached);
    }

    [Fact]
    public void The_parcels_of_the_first_week_take_their_tab_with_them_and_tell_whoever_looks_at_it() =>
        Open(ScreenIds.event_newbie_modal, () =>
        {
            Tap("tab bundle-gift");
            Player.EventUserData.NewbieUserData.TimeCloseBundle = TimeManager.NowInSeconds;
            // As at midnight: all windows are built anew in the same moment.
            Ui.RefreshAll();
            host.Run(0.5f);
            Assert.Null(Navigator.Main.TopModal!.Find("tab bundle-gift"));
            Assert.Contains("shop/offers_over", Check.Says((Widget)Assert.Single(Navigator.Main.Toasts).Owner!));
        });

    [Fact]
    public void The_first_week_opens_on_the_day_where_something_was_left()
    {
        Player.EventUserData.NewbieUserData.CurrentDay = 7;
        var family = QuestManager.Instance.GetQuest(QuestContainerIds.EventNewbie)!;
        var left = family.GetQuests().First(quest => quest.TargetType == TargetQuestType.ClearStage);
        foreach (var quest in family.GetQuests().Where(quest => quest != left))
            quest.SetCompleteProgress();
        while (family.Claim().Count > 0) { }
        Open(ScreenIds.event_newbie_modal, () => Assert.NotNull(Navigator.Main.TopModal!.Find($"go {left.QuestId}")));
    }

    [Fact]
    public void Nothing_is_asked_for_that_cannot_be_done()
    {
        const string Fight = "go 0",
            Pets = "go 2",
            Stages = "go 4";
        Assert.Equal([Fight, Stages], Asked());
        GoOn(Days - 1);
        Assert.Equal([Stages], Asked());

        string[] Asked()
        {
            string[] asked = [];
            Open(ScreenIds.spring_quest_modal, () =>
                asked = [.. new[] { Fight, Pets, Stages }.Where(way => Navigator.Main.TopModal!.Find(way) != null)]
            );
            return asked;
        }
    }

    private void Open(string window, Action? look = null)
    {
        host.Run(() => Navigator.Main.LoadModalAsync(window));
        host.Run(0.5f);
        look?.Invoke();
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
    }

    private static void GoOn(int days)
    {
        TimeManager.AddTimeServer(days * Day);
        foreach (var reset in Player.EventUserData.NewDayResets)
            reset();
    }
}
