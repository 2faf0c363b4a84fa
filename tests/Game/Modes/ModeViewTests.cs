/*
 * Opens the windows of arena, dungeons, towers, labyrinth and world boss on a prepared player and
 * checks their layout, what they say and what their buttons change. The constructor sets up teams,
 * arena records and progress, and a table of openers feeds the layout test and lends its victory
 * window to another. Tests put state in place first, then open a window and let the host run,
 * since windows are built and refreshed while it runs. Several go on to move the server time or
 * the wall clock under an open window.
 */
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Modes;
using Emberhold.Modes.Arena;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The windows of the modes, with a full team, part of the way done, and the longest rows in sight.</summary>
public sealed class ModeViewTests : GameTests
{
    /// <summary>
    /// From tall and narrow (1080x2520) to wide (2560x1440); the layout test takes every window
    /// through all five.
    /// </summary>
    private static readonly (float Width, float Height)[] Shapes =
    [
        (1080, 1920),
        (1440, 1920),
        (1080, 2520),
        (2160, 1440),
        (2560, 1440),
    ];

    /// <summary>
    /// xUnit builds the class anew for each case, so every test starts after these steps. The arena
    /// is prepared before the names are set, because Own and Rival are read without a null check.
    /// </summary>
    public ModeViewTests()
    {
        LocalizeUtils.Open(Path.Combine(AppContext.BaseDirectory, "Content", "texts"));
        TestBattles.MakeTeams([3005, 3001, 3014, 2004, 3021], 60, [9903, 9905]);
        TestBattles.Prepare("arena");
        // As long as a name may be.
        Own.Name = Rival.Name = "Wolfgang Maximilian2";
        (Player.TowerUserData.CurrentStage, Player.TowerUserData.CurrentStageArcane, Player.TowerUserData.CurrentStageBulwark) = (
            98,
            48,
            48
        );
        // Levels 0 to 3 of rune mode 1, the mode whose window the table below opens.
        for (int level = 0; level < 4; level++)
            Player.DungeonUserData.RuneDungeon.AddPassLevel(1, level);
    }

    private static ArenaServerData Own => ArenaService.Instance.YourData!;
    private static ArenaServerData Rival => ArenaService.Instance.NearestEnemy!;

    /// <summary>
    /// The key is both the name of the test case and the window expected. The values are functions,
    /// so Own and Rival are read when a window is opened, after the constructor has run, and not
    /// when this static table is built.
    /// </summary>
    private static readonly Dictionary<string, Func<Task>> Opened = new()
    {
        [ScreenIds.review_opponent_modal] = () => ArenaReviewOpponentModal.Open(Own, Rival, fee: 1),
        [ScreenIds.formation_opponent_modal] = () =>
            OpponentTeamModal.Open(
                Rival,
                [.. new[] { 3005, 3001, 3014, 2004, 3021, 9903, 9801 }.Select(id => new Fighter(id, 60, $"{id}"))]
            ),
        [ScreenIds.victory_arena_modal] = () =>
            VictoryArenaModal.Open(new(Rival) { IsWin = true }, [new(MoneyType.ArenaCoin, 20)]),
        [ScreenIds.dungeon_mode_modal] = () => DungeonModeModal.Open(DungeonMode.DarkForest),
        [ScreenIds.dungeon_rune_diff_modal] = () => DungeonRuneDiffModal.Open(1),
        [ScreenIds.tower_mode_modal] = () => TowerModeModal.Open(TowerModeType.Agony),
        [ScreenIds.world_map_modal] = () => WorldMapModal.Open(showsNew: true),
    };

    /// <summary>
    /// Taken from the table, so a new entry there is tested in all shapes without further work.
    /// </summary>
    public static TheoryData<string> Keys => [.. Opened.Keys];

    /// <summary>Who has never been in a tower is strong enough for its first floors too.</summary>
    [Fact]
    public void A_tower_measures_the_team_that_will_go()
    {
        const FormationType team = FormationType.Tower;
        // With no team of its own, the tower has to be given one by opening its window; only then
        // is the power measured against 1000.
        Player.FormationUserData.RemoveFormationData(team);
        host.Run(() => TowerModeModal.Open());
        Assert.Equal(Tint.Good, TeamPower.Against(1000, team));
    }

    [Theory]
    [MemberData(nameof(Keys))]
    public void Everything_has_room(string key)
    {
        // Gathered over all shapes and asserted once at the end, so a failure names every shape
        // that is too small and not just the first.
        List<string> faults = [];
        foreach (var (width, height) in Shapes)
        {
            // The size is set before the window opens, and the window is closed again below, so
            // each shape gets a freshly built one.
            Ui.Resize(width, height);
            host.Run(Opened[key]);
            host.Run(0.5f);
            faults.AddRange(Check.Faults(Navigator.Main.TopModal!).Select(fault => $"{width}x{height}: {fault}"));
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void A_secret_of_the_labyrinth_costs_a_sock_and_strengthens_the_next_walk()
    {
        // Exactly one, so that the first lesson leaves 0 and a second would have to be refused.
        RewardUtils.AddRewards([new(MoneyType.LabyrinthMastery, 1)], "test");
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.labyrinth_modal));
        Tap("button/tab_labyrinth_mastery");
        Tap("common/unlock");
        Assert.Equal(0, Player.CurrencyRoamingData.GetMoney(MoneyType.LabyrinthMastery));
        Assert.Single(LabyrinthBuffManager.GetStatBuffAlly());
        Assert.Equal(1, Player.LabyrinthUserData.DictMastery.Values.Sum());

        // Held down, the button goes on by itself, and asks for no more than there is.
        RewardUtils.AddRewards([new(MoneyType.LabyrinthMastery, 3)], "test");
        host.Run(0.5f);
        // Found once and kept, so press and release hit the same point even if the window is
        // rebuilt in between.
        var learn = Navigator.Main.TopModal!.Find("learn")!.Middle;
        Ui.Press(learn);
        host.Run(2);
        Ui.Release(learn);
        // 1 learnt before and 3 while holding makes 4. The window still on top and the lack of
        // toasts show that the button stopped quietly when nothing was left to spend.
        Assert.Equal(4, Player.LabyrinthUserData.DictMastery.Values.Sum());
        Assert.Equal(ScreenIds.labyrinth_modal, Navigator.Main.TopModal!.Key);
        Assert.Empty(Navigator.Main.Toasts);
    }

    [Fact]
    public void What_the_labyrinth_sells_is_counted()
    {
        // The stock's end is set before the window opens. The purse then gets exactly the price of
        // the first row, so buying it once must leave 0 coins and a count of 1.
        Stock(day: 1);
        var row = Tables.GetData<LabyrinthShopConfig>().ShopConfig[0];
        RewardUtils.AddRewards([new(MoneyType.LabyrinthCoin, row.ExchangePrice.ResourceNumber)], "test");
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.labyrinth_modal));
        Tap("button/btn_shop");
        Tap("buy");
        Tap("pay");
        Assert.Equal(
            (0, 1),
            (Player.CurrencyRoamingData.GetMoney(MoneyType.LabyrinthCoin), Player.LabyrinthUserData.GetNumberBought(row.Id))
        );
    }

    [Fact]
    public void A_soulbound_is_what_its_shelf_showed_and_new_stock_brings_others()
    {
        var shop = Tables.GetData<LabyrinthShopConfig>().ShopConfig;
        // A negative id names no fixed item; what the shelf offers is drawn and kept in
        // DictSlotRandomId. The index serves twice, for the price here and for picking the buy
        // button below, so the buttons must come in the order of the config.
        int place = Array.FindIndex(shop, row => row.ExchangeItem is { ResourceType: ResourceType.Soulbound, ResourceId: < 0 });
        RewardUtils.AddRewards([new(MoneyType.LabyrinthCoin, shop[place].ExchangePrice.ResourceNumber)], "test");
        Stock(day: 1);
        // All shelves in sight.
        Ui.Resize(1080, 4000);
        Open();
        // Copied into an array, so the later comparisons are with what was shown now and not with
        // the live dictionary.
        int[] shown = [.. Player.LabyrinthUserData.DictSlotRandomId.Values];
        // As many different ids as there are drawn shelves: none is empty and no two show the
        // same.
        Assert.Equal(shop.Count(row => row.ExchangeItem.ResourceId < 0), shown.Distinct().Count());

        Tap(Check.Reachable().Where(thing => thing.Name == "buy").ElementAt(place).At);
        Tap("pay");
        Assert.Equal(shown[0], Assert.Single(Player.InventoryUserData.GetGearItemByType(EquipmentType.Soulbound)).FullId);

        Open();
        // Opening the shop again, even after a purchase, must not draw anew. Only the later end of
        // stock set next may do that, and then none of the old ids may return.
        Assert.Equal(shown, Player.LabyrinthUserData.DictSlotRandomId.Values);
        Stock(day: 2);
        Open();
        Assert.Empty(Player.LabyrinthUserData.DictSlotRandomId.Values.Intersect(shown));

        void Open()
        {
            // Closes everything first, so the shop is built again from the present stock.
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
            host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.labyrinth_modal));
            Tap("button/btn_shop");
        }
    }

    [Fact]
    public void A_maze_that_stands_open_at_midnight_can_be_walked_again()
    {
        Player.LabyrinthUserData.ChallengeNewLevel(1);
        Player.LabyrinthUserData.ChallengeLevelComplete();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.labyrinth_modal));
        Assert.Null(Navigator.Main.TopModal!.Find("start"));
        // One second past midnight by server time, with the window still open; the event is what
        // makes it look again and offer the start.
        TimeManager.AddTimeServer(TimeManager.GetEndTimeOfDaySecondsRemain() + 1);
        Player.PostEvent(EventDispatcherIDs.RefreshNewDay);
        host.Run(0.1f);
        Assert.NotNull(Navigator.Main.TopModal.Find("start"));
    }

    [Fact]
    public void A_computers_clock_set_forward_brings_no_second_walk()
    {
        Player.LabyrinthUserData.ChallengeNewLevel(1);
        Player.LabyrinthUserData.ChallengeLevelComplete();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.labyrinth_modal));
        // Only the computer's clock jumps a day here. Server time is not moved and no new day is
        // announced, so the finished walk still counts.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddDays(1);
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal!.Find("start"));
    }

    [Fact]
    public void The_giant_s_market_closes_with_its_season()
    {
        // Begun 60 seconds ago and 60 seconds long, the season is just at its end. The market
        // still stands after the first run and must close by itself once the clock is two seconds
        // further.
        WorldBossService.Instance.ConfigData = new() { StartTime = TimeManager.NowInSeconds - 60, SeasonTime = 60 };
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.shop_world_boss_modal));
        host.Run(1);
        Assert.NotNull(Navigator.Main.TopModal);
        Time.WallClock = () => DateTimeOffset.UtcNow.AddSeconds(2);
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal);
    }

    [Fact]
    public void Two_who_have_fought_never_share_a_rank()
    {
        (Own.PlayerId, Own.Score, Own.Index, Rival.PlayerId, Rival.Score, Rival.Index) = (1, 835, 1, 2, 833, 1);
        ArenaService.Instance.SeasonData.Clear();
        // The list still holds the own score of before the fight, 815, and both records claim
        // index 1. With the new 835 against 833 the window has to work out ranks 1 and 2 itself.
        ArenaService.Instance.SeasonData.AddRange([new() { PlayerId = 2, Score = 833 }, new() { PlayerId = 1, Score = 815 }]);
        host.Run(Opened[ScreenIds.victory_arena_modal]);
        var says = Check.Says((Widget)Navigator.Main.TopModal!.Owner!);
        Assert.Contains(LocalizeUtils.GetFormattedText("arena/rank_x", 1), says);
        Assert.Contains(LocalizeUtils.GetFormattedText("arena/rank_x", 2), says);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Only_who_has_struck_somebody_is_the_star_of_a_fight(int damage)
    {
        ArenaBattleHistory fight = new(Rival) { IsWin = true };
        // One fighter with 0 or 1 damage: a single point is enough for the title, and a win
        // without any names nobody.
        fight.SetStats([new(3005, damage, 0, 0)], []);
        host.Run(() => VictoryArenaModal.Open(fight, []));
        var says = Check.Says((Widget)Navigator.Main.TopModal!.Owner!);
        Assert.Equal(damage > 0, says.Contains("common/hero_of_the_fight"));
    }

    [Fact]
    public void A_medal_that_was_lost_and_won_back_is_no_news_until_the_next_season()
    {
        var record = Player.ArenaUserData;
        // NoteMedal takes the rank before and after and says whether the new one is news. The
        // first rise to Platinum_II is, the fall and the second rise are not, and Platinum_III is
        // again because it is higher than any before.
        Assert.True(record.NoteMedal(ArenaRankType.Platinum_I, ArenaRankType.Platinum_II));
        Assert.False(record.NoteMedal(ArenaRankType.Platinum_II, ArenaRankType.Platinum_I));
        Assert.False(record.NoteMedal(ArenaRankType.Platinum_I, ArenaRankType.Platinum_II));
        Assert.True(record.NoteMedal(ArenaRankType.Platinum_II, ArenaRankType.Platinum_III));
        // A new season forgets the best rank, so even Bronze_I, far below Platinum_III, is news.
        record.SetData(record.SeasonId + 1, 0);
        Assert.True(record.NoteMedal(ArenaRankType.Iron, ArenaRankType.Bronze_I));
    }

    [Fact]
    public void Dungeons_open_one_after_the_other()
    {
        QuestManager.Instance.Initialized();
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.dungeon_modal));
        Assert.Empty(Opening());
        foreach (int stage in Enumerable.Range(1, 20))
            Player.CampaignUserData.SetStarCampaign(4, stage, DifficultType.Normal, 7);
        // Closed and loaded again, so the posters are built with the campaign stars just given.
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.dungeon_modal));
        Assert.Equal([DungeonMode.EidolonRuin], Opening());

        // Finds out by tapping: a mode counts as open if its poster leads to another window. That
        // window is closed before the next tap, which needs the list of dungeons on top.
        List<DungeonMode> Opening()
        {
            List<DungeonMode> open = [];
            Ui.Resize(1080, 2520);
            foreach (var mode in Enum.GetValues<DungeonMode>())
            {
                host.Run(0.5f);
                // Covers both a poster that is not there and one out of reach, since the default
                // value has no name.
                if (Check.Reachable().FirstOrDefault(thing => thing.Name == $"{mode}") is not { Name: not null } poster)
                    continue;
                Ui.Tap(poster.At);
                host.Run(0.5f);
                if (Navigator.Main.TopModal!.Key == ScreenIds.dungeon_modal)
                    continue;
                open.Add(mode);
                host.Run(() => Navigator.Main.PopModalAsync(animate: false));
            }
            return open;
        }
    }

    [Fact]
    public void A_sweep_takes_keys_also_while_a_fight_is_free()
    {
        // Stage 1 counts as done, which gives the sweep a floor to work on.
        Player.DungeonUserData.GoblinData.CurrentStage = 1;
        RewardUtils.AddRewards([new(MoneyType.GoblinKey, 1)], "test");
        int gold = Player.CurrencyRoamingData.Gold;
        Ui.Resize(1080, 2520);
        host.Run(() => DungeonModeModal.Open(DungeonMode.GoblinLair));
        Tap("floor 1");
        Tap("button/sweep");
        Tap("button/sweep");
        // The one key is gone and the free fight is still unused, so the sweep was paid for
        // although a free try was left.
        Assert.Equal(
            (0, 0),
            (Player.CurrencyRoamingData.GetMoney(MoneyType.GoblinKey), Player.DungeonUserData.GoblinData.NumberFreeUsed)
        );
        Assert.True(Player.CurrencyRoamingData.Gold > gold);
    }

    /// <summary>What the server tells of the maze.</summary>
    private static void Stock(int day) =>
        Player.LabyrinthUserData.SetData(1, TimeManager.NowInSeconds + 1_000_000, TimeManager.NowInSeconds + day * 86_400);
}
