/*
 * Sends a player through DirectionGoTo to homes, modes, dungeons and fights, and looks at the
 * screen, the windows and the state left behind. Each test starts with Begin, which opens the
 * tables and readies the player, and steps the host with Arrive until the journey's task is done.
 * Where a journey depends on a fight, Battle.Take is given the order first. The tables are shared,
 * so Dispose opens the empty ones before the base class cleans up.
 */
using System.Runtime.CompilerServices;
using Emberhold.App;
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes;
using Emberhold.Modes.Dungeons;
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Tests;

public sealed class RouterTests : PlayerTests
{
    private static Navigator Screens => Navigator.Main;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_way_that_leads_nowhere_ends_at_home_and_the_cover_lifts(bool hangs)
    {
        Begin();
        // The clock is stopped on purpose: the comparison at the end wants the scale back at 1.
        Time.Scale = 0;
        var journey = DirectionGoTo.Travel(LoadingType.None, road =>
        {
            Battle.Take(new(ModeType.Campaign));
            // The hanging road waits for something that never comes true, so only its token can
            // end it; the other one fails at once.
            return hangs ? Wait.Until(() => false, road.Token) : throw new InvalidOperationException("no such place");
        });
        Assert.True(DirectionGoTo.IsTravelling);
        // While a journey is under way, a second one gets a finished task straight away, not one
        // that waits for its turn.
        Assert.True(DirectionGoTo.GotoHome(TabHomeIds.Heroes).IsCompleted);
        if (hangs)
            Host.Run(41);
        Arrive(journey);
        Assert.Equal(
            (false, false, 1f, ScreenIds.home_scene, ModeType.None),
            (DirectionGoTo.IsTravelling, Screens.IsActivityOpen, Time.Scale, Screens.Screen?.Key, Battle.ModeType)
        );
    }

    /// <summary>Whoever keeps them fills the memory within an evening.</summary>
    [Fact]
    public void Whoever_comes_home_keeps_neither_the_home_nor_the_town_before()
    {
        Begin();
        Ui.Paper = new Sheet();
        List<WeakReference> homes = [],
            towns = [];
        // Three visits leave three weak references in each list, and after the collection only one
        // home and one town may still be alive.
        for (int i = 0; i < 3; i++)
            Visit(homes, towns);
        GC.Collect();
        Assert.Equal((1, 1), (homes.Count(home => home.IsAlive), towns.Count(town => town.IsAlive)));
    }

    /// <summary>
    /// Inlined into the test, the last home and town could stay reachable from its stack frame and
    /// be counted as leaks.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void Visit(List<WeakReference> homes, List<WeakReference> towns)
    {
        Arrive(DirectionGoTo.GotoHome(TabHomeIds.Town));
        Host.Run(2);
        homes.Add(new(Screens.Screen));
        towns.Add(new(Scene.Find<MapScene>()));
    }

    [Fact]
    public void A_quest_leads_to_its_place_past_all_windows()
    {
        Begin();
        Arrive(DirectionGoTo.GotoHome(TabHomeIds.Campaign));
        var home = (HomeScene)Screens.Screen!;
        var town = (TownTab)home[TabHomeIds.Town];
        // The home opens on the campaign, so the town has to be waited for: the quest is sent only
        // once its map and paths exist.
        Arrive(Wait.Until(() => town.HasTown && PathMap.Current != null));
        Host.Run(() => Screens.LoadModalAsync(ScreenIds.daily_quest_modal));
        Host.Run(() => DirectionGoTo.GoTo(new(TabHomeIds.Town, TypeBuilding.Tavern)));
        Assert.Equal((false, TabHomeIds.Town), (Screens.IsOpeningAModal, home.Current));
        Host.Run(3);
        Assert.Equal(TypeBuilding.Tavern, town.With);
    }

    [Fact]
    public void The_way_to_the_next_fight_leads_to_its_map_also_from_one_that_is_done()
    {
        Begin();
        // Map 1 is done but still the chosen one, so the tap on "fight" has to move MapId on to 2
        // before the stage's window opens.
        TestGrants.ClearMap(1, DifficultType.Normal);
        Player.CampaignUserData.MapId = 1;
        Arrive(DirectionGoTo.GotoHome(TabHomeIds.Campaign));
        Host.Run(1);
        Ui.Tap(Check.Reachable().First(found => found.Name == "fight").At);
        Host.Run(1);
        Assert.Equal((ScreenIds.stage_info_modal, 2), (Screens.TopModal?.Key, Player.CampaignUserData.MapId));
    }

    /// <summary>
    /// The order names only the last window, yet the whole row must be open afterwards. In the
    /// first case it is given spring_skin_modal, and spring_modal has to lie beneath it.
    /// </summary>
    [Theory]
    [InlineData(ScreenIds.spring_modal, ScreenIds.spring_skin_modal)]
    [InlineData(ScreenIds.spring_modal)]
    [InlineData(ScreenIds.skin_bundle_modal_2)]
    [InlineData(ScreenIds.hero_info_main_modal)]
    public void A_trial_leads_back_to_whoever_offered_the_skin(params string[] windows)
    {
        Begin();
        TestGrants.OpenEvents();
        Battle.Take(new TrialOrder(3005, 2, windows[^1]));
        Arrive(DirectionGoTo.GotoMode(ModeType.HeroTrial));
        Assert.Equal(windows, Screens.Modals.Select(view => view.Key));
        // In the hero's own wardrobe it hangs in front: what isn't worn can be changed into other colours.
        Host.Run(0.1f);
        Assert.Equal(windows is [ScreenIds.hero_info_main_modal], Screens.TopModal!.Find("colours") != null);
    }

    [Fact]
    public void Again_means_the_same_fight()
    {
        Begin();
        DirectionGoTo.GotoHeroTrialBattle(3005, 1, ScreenIds.hero_info_main_modal);
        Arrive(Fought());
        var first = Screens.Screen;
        DirectionGoTo.ReloadBattle();
        Arrive(Fought());
        Assert.NotSame(first, Screens.Screen);
        var hero = Assert.Single(Team.GetAllHero(TeamType.Ally));
        Assert.Equal((ScreenIds.battle_hero_trial_scene, 3005, 1), (Screens.Screen?.Key, hero.UnitId, hero.SkinId));
        // Nobody can win there: the way back is always in sight.
        Screens.Screen!.Find("leave")!.Tap();
        Arrive(Fought());
        Assert.Equal((ScreenIds.home_scene, ScreenIds.hero_info_main_modal), (Screens.Screen?.Key, Screens.TopModal?.Key));

        // The calls above aren't awaited, so their end is read from IsTravelling. Each must have
        // set it before it returns, or this would be done at once.
        static Task Fought() => Wait.Until(() => !DirectionGoTo.IsTravelling);
    }

    /// <summary>A vault's number and another dungeon's stage may be the same: today the second vault is open.</summary>
    [Fact]
    public void The_way_to_the_vaults_opens_only_one_that_was_just_fought_in()
    {
        Begin();
        TestGrants.UnlockAllMap();
        Assert.Equal(
            [1, 0],
            new BattleOrder[] { new RuneDungeonOrder(2, 1), new DungeonOrder(DungeonMode.GoblinLair, 1) }.Select(Opened)
        );

        // Takes up a fight and leaves it at once, then goes to the vaults and counts the open
        // stage windows: 1 after the rune dungeon's order, 0 after the goblins', though both carry
        // a 1.
        int Opened(BattleOrder last)
        {
            Battle.Take(last);
            Battle.Leave();
            Arrive(DirectionGoTo.GotoDungeonMode(DungeonMode.RuneDungeon));
            return Screens.Modals.Count(view => view.Key == ScreenIds.dungeon_rune_diff_modal);
        }
    }

    [Theory]
    [InlineData(ModeType.XmasRift, ScreenIds.xmas_rift_modal)]
    [InlineData(ModeType.HalloweenBossRush, ScreenIds.halloween_boss_rush_modal)]
    public void A_fight_of_a_festival_leads_back_there_and_says_so_when_it_has_ended(ModeType fight, string window)
    {
        Begin();
        TestGrants.OpenEvents();
        Arrive(DirectionGoTo.GotoMode(fight));
        Assert.Equal((true, false), (Screens.Modals.Any(view => view.Key == window), SaysItEnded()));

        // 30 * 86,400 is 2,592,000 seconds, thirty days, which takes the server's time past the
        // end of both festivals.
        TimeManager.AddTimeServer(30 * 86_400);
        Arrive(DirectionGoTo.GotoMode(fight));
        Assert.Equal((false, true), (Screens.Modals.Any(view => view.Key == window), SaysItEnded()));

        static bool SaysItEnded() =>
            Screens.Toasts.Any(toast => Check.Says((Widget)toast.Owner!).Contains("toast_message/event_has_end"));
    }

    public override void Dispose()
    {
        EmptyTables.Open();
        base.Dispose();
    }

    /// <summary>The town is painted on other threads, in real time.</summary>
    private void Arrive(Task journey)
    {
        // Steps the host and leaves the other threads a millisecond each round. A journey that
        // failed counts as completed too, and its exception isn't thrown here.
        while (!journey.IsCompleted)
        {
            Host.Step();
            Thread.Sleep(1);
        }
    }

    private void Begin()
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
    }
}
