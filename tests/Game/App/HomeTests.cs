/*
 * Opens the home screen on one of its tabs, changes the player's data while a window covers it,
 * and checks that the tab shows the change once the window is gone. Come brings the screen up, and
 * Above wraps the change between opening and closing a window.
 */
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;

namespace Emberhold.Tests;

/// <summary>What windows above the home screen change is seen there as soon as they close.</summary>
public sealed class HomeTests : GameTests
{
    private static Navigator Screens => Navigator.Main;

    [Fact]
    public void The_way_to_the_next_fight_follows_the_road_that_was_chosen_on_the_map()
    {
        TestGrants.ClearMap(1, DifficultType.Normal);
        Come(TabHomeIds.Campaign);
        Assert.Equal(2, MapOfNextFight());
        Above(() => Player.CampaignUserData.Difficult = DifficultType.Hard);
        // Map 1 was cleared on Normal only, so on Hard the way starts there again.
        Assert.Equal(1, MapOfNextFight());

        int MapOfNextFight()
        {
            Tap("fight");
            Assert.Equal(ScreenIds.stage_info_modal, Screens.TopModal?.Key);
            host.Run(() => Screens.PopAllModalAsync());
            return Player.CampaignUserData.MapId;
        }
    }

    [Fact]
    public void In_town_the_leader_changes_at_once_and_nobody_is_greeted_again()
    {
        TestBattles.MakeTeams([3005], 10, []);
        TestGrants.UnlockAllMap();
        TestGrants.OpenEvents();
        QuestManager.Instance.Initialized();
        Come(TabHomeIds.Town);
        host.Run(2);
        // The greeting has to come once, or its absence at the end would prove nothing.
        Assert.NotNull(Screens.TopModal);
        host.Run(() => Screens.PopAllModalAsync());
        Above(() => Player.InventoryUserData.GetHero(3005)!.SkinId = 1);
        Assert.Equal("3005~1", Scene.Find<TownScene>()!.LeaderLook);
        host.Run(3);
        Assert.Null(Screens.TopModal);
    }

    /// <summary>The land is painted on other threads, in real time.</summary>
    private void Come(TabHomeIds tab)
    {
        var way = HomeScene.Open(tab);
        while (!way.IsCompleted)
        {
            // The host's time is not real time, so each frame is followed by a short sleep that
            // lets the painting threads get on.
            host.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Something changes under a window, which then closes.</summary>
    private void Above(Action change)
    {
        host.Run(() => Screens.LoadModalAsync(ScreenIds.daily_quest_modal));
        change();
        host.Run(() => Screens.PopModalAsync());
    }
}
