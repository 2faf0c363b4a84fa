/*
 * Checks the campaign from end to end: which stage follows which, what opens a map, where its
 * signs stand, and what chests, idle time and sweeps bring. The constructor gives each test a
 * player of a high level who has beaten maps 1 and 2 on Normal, so map 3 is the next one; tests
 * that need less overwrite it. Some ask CampaignProgress directly, while others open the real
 * screens and modals through the host, tap them and compare the save or the modal on top. Time is
 * moved in two ways: the host's run plays the game on, and AddTimeServer makes the server's clock
 * jump.
 */
using Emberhold.App;
using Emberhold.Bag;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The road, map by map.</summary>
public sealed class CampaignTests : GameTests
{
    public CampaignTests()
    {
        Player.InfoUserData.PlayerLevel = 200;
        foreach (int map in new[] { 1, 2 })
        foreach (var stage in CampaignProgress.Stages(map, DifficultType.Normal))
            Player.CampaignUserData.SetStarCampaign(map, stage.StageId, DifficultType.Normal, map == 1 ? 100 : 111);
    }

    /// <summary>
    /// Maps 1 and 2 are already beaten here, so the answer may not depend on progress. The last
    /// stage, 20, leads to stage 1 of the next map; behind (3, 20) there is none, and the null
    /// turns into default, which is (0, 0).
    /// </summary>
    [Theory]
    [InlineData(1, 4, 1, 5)]
    [InlineData(1, 20, 2, 1)]
    [InlineData(2, 20, 3, 1)]
    [InlineData(3, 20, 0, 0)]
    public void After_a_stage_comes_the_one_behind_it_also_the_second_time(int map, int stage, int nextMap, int next) =>
        Assert.Equal(
            (nextMap, next),
            CampaignProgress.After(map, stage, DifficultType.Normal) is { } row ? (row.MapId, row.StageId) : default
        );

    [Fact]
    public void A_saved_difficulty_that_there_isnt_leads_on_all_the_same()
    {
        // C# lets any number be cast to an enum, so a save can hold a value without a name. Next
        // must still find map 3.
        Player.CampaignUserData.Difficult = (DifficultType)7;
        Assert.Equal(3, CampaignProgress.Next(Player.CampaignUserData.Difficult)?.MapId);
    }

    [Fact]
    public void Every_sign_on_the_world_map_has_a_face_of_its_own() =>
        Assert.Equal(CampaignProgress.Maps, CampaignProgress.FacesOfMaps().Distinct().Count());

    [Fact]
    public void A_hard_map_that_is_closed_is_not_shown()
    {
        Player.CampaignUserData.Difficult = DifficultType.Hard;
        host.Run(() => CampaignWays.Show(CampaignProgress.Next(DifficultType.Normal), DifficultType.Normal));
        Assert.Equal((3, DifficultType.Normal), (Player.CampaignUserData.MapId, Player.CampaignUserData.Difficult));

        // Show has left map 3 in the save; with Hard put back, the save holds the pair that is
        // closed. The open modals are popped first, so that the new one has to read it.
        Player.CampaignUserData.Difficult = DifficultType.Hard;
        host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal));
        Assert.NotNull(Navigator.Main.TopModal!.Find("way 1 Hard"));
    }

    [Fact]
    public void A_fight_leads_back_to_its_own_map_whatever_was_looked_at_before()
    {
        Player.CurrencyRoamingData.Bread = 10;
        host.Run(() => CampaignWays.Show(Tables.GetStageInfo(1, 3, DifficultType.Normal), DifficultType.Normal));
        host.Run(() => WorldMapModal.Open());
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        // Looking at the world map has left MapId at 2, although the stage still on show belongs
        // to map 1. The fight must therefore take the map from its stage and write it back.
        Assert.Equal(2, Player.CampaignUserData.MapId);
        Tap("fight");
        Assert.Equal(1, Player.CampaignUserData.MapId);
    }

    [Fact]
    public void The_next_map_asks_for_no_keeper_level_that_the_road_doesnt_bring()
    {
        // This overwrites the 200 of the constructor. Map 2 is beaten, so only the level can keep
        // map 3 closed, and the text has to name level 2.
        Player.InfoUserData.PlayerLevel = 1;
        Assert.False(CampaignProgress.IsOpen(3, DifficultType.Normal));
        Assert.Contains(
            LocalizeUtils.GetFormattedText("building/need_account_level", 2),
            CampaignProgress.WhatOpens(3, DifficultType.Normal)
        );
        // The loop stops before the last map because it asks for map + 1. Levels add up from map
        // to map, as on the real road.
        for (int map = 1; map < CampaignProgress.Maps; map++)
        {
            foreach (var stage in CampaignProgress.Stages(map, DifficultType.Normal))
            {
                Player.CampaignUserData.SetStarCampaign(map, stage.StageId, DifficultType.Normal, 100);
                RewardUtils.AddRewards(
                    Tables
                        .GetRewardStageInfo(map, stage.StageId, DifficultType.Normal)
                        .ReplayRewards.Where(reward => reward.MoneyType == MoneyType.AccountExp),
                    "test"
                );
            }
            Assert.True(
                CampaignProgress.IsOpen(map + 1, DifficultType.Normal),
                $"{map}: keeper level {Player.InfoUserData.PlayerLevel}"
            );
        }
    }

    [Fact]
    public void The_way_through_every_place_passes_all_its_stages() =>
        host.Run(async () =>
        {
            using Lifetime lifetime = new();
            for (int map = 1; map <= CampaignProgress.Maps; map++)
            {
                // The way is a list of points, and SignOf gives the index of the point where a
                // stage has its sign. Stops are thus points of the way itself.
                var way = await CampaignProgress.WayThrough(map, DifficultType.Hard, lifetime);
                var stops = Enumerable
                    .Range(0, CampaignProgress.Stages(map, DifficultType.Normal).Length)
                    .Select(stop => way[CampaignProgress.SignOf(map, stop)])
                    .ToArray();
                Assert.All(stops, stop => Assert.InRange(stop.X, 130, Ui.Wide - 130));
                // Zip with Skip(1) pairs each stop with the next. Y must fall by more than 150
                // each time: from 900 to 740 passes, from 900 to 760 doesn't.
                Assert.All(stops.Zip(stops.Skip(1)), pair =>
                    Assert.True(pair.First.Y - pair.Second.Y > 150, $"map {map}: {pair}")
                );
            }
        });

    [Fact]
    public void A_crate_holds_what_the_road_pays_in_its_hours()
    {
        // Claiming first empties what has gathered, so that exactly 7200 s are paid. The chest
        // must then hold the same gold as those two hours.
        Player.CampaignUserData.IdleCampaignUserData.ClaimIdle();
        Player.CampaignUserData.IdleCampaignUserData.AddTimeIdle(2 * 3600);
        int paid = IdleRewards.Now(steady: true).Single(reward => reward.MoneyType == MoneyType.Gold).ResourceNumber;
        RewardUtils.AddRewards([new(MoneyType.TinyGoldChest, 1)], "test");
        Assert.Equal(paid, Assert.Single(ItemUses.Open(MoneyType.TinyGoldChest, 1, out _)!).ResourceNumber);
    }

    [Fact]
    public void A_chest_that_fills_tells_of_it_while_the_player_looks_at_something_else()
    {
        LocalizeUtils.Open();
        IdleRewards.Restart();
        host.Run(() => HomeScene.Open(TabHomeIds.Heroes));
        // Looks the icon up again at each call, so that it reads the badge as it is now.
        string Dot() => Below(Navigator.Main.Screen!.Find("campaign")!).OfType<Icon>().First().BadgeText;
        Assert.Equal("", Dot());
        // Only the server's clock jumps to the full chest. The 11 s of play that follow give the
        // home screen time to notice it.
        TimeManager.AddTimeServer(IdleRewards.Rules.MaxTimeClaim);
        host.Run(11);
        Assert.Equal("!", Dot());

        IdleRewards.Restart();
        TimeManager.AddTimeServer(IdleRewards.Rules.MinTimeClaim);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.idle_reward_modal));
        // The hour passes while the modal is already open, so its text has to follow the clock and
        // not just show the time of opening.
        TimeManager.AddTimeServer(3600);
        host.Run(0.1f);
        Assert.Contains(Texts.Time(IdleRewards.Seconds), string.Join(' ', Check.Says((Widget)Navigator.Main.TopModal!.Owner!)));
    }

    [Fact]
    public void A_chest_shows_what_it_holds_or_gives_it_once()
    {
        Player.CampaignUserData.MapId = 1;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal));
        Tap("reward 3");
        Assert.Equal(ScreenIds.reward_preview, Navigator.Main.TopModal?.Key);
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        Tap("reward 1");
        Assert.NotEqual(ScreenIds.reward_preview, Navigator.Main.TopModal?.Key);
        // Claimed chests are saved by an index from 0, while the names of the buttons count from
        // 1: "reward 1" is saved as 0.
        Assert.Equal([0], Player.CampaignUserData.GetMapData(1, DifficultType.Normal).ChestClaimed);
        // The tickets are counted after the first claim, so the second tap must leave them
        // unchanged.
        int tickets = Player.CurrencyRoamingData.GetMoney(MoneyType.GearGachaTicket);
        Tap("reward 1");
        Assert.Equal(tickets, Player.CurrencyRoamingData.GetMoney(MoneyType.GearGachaTicket));
    }

    [Fact]
    public void What_a_sweep_has_brought_comes_wherever_at_home_the_player_is()
    {
        Player.InfoUserData.PlayerLevel = 10;
        (Player.CampaignUserData.StageIdSweep, Player.CampaignUserData.NumbSweep) = (
            MathUtils.CalculateStageId(2, 3, DifficultType.Normal),
            2
        );
        // The sweep ends 3 s from now. At home nothing shows after 1 s, while it still runs; after
        // 5 s its modal must have come by itself.
        Player.CampaignUserData.SweepTimeEnd = TimeManager.NowInSeconds + 3;
        host.Run(() => HomeScene.Open(TabHomeIds.Heroes));
        host.Run(1);
        Assert.Null(Navigator.Main.TopModal);
        host.Run(4);
        Assert.Equal(ScreenIds.sweep_modal_campaign, Navigator.Main.TopModal?.Key);
        int gold = Player.CurrencyRoamingData.Gold;
        Ui.Tap(Check.Reachable().First(thing => thing.Name == "button/collect").At);
        host.Run(1);
        Assert.Equal(0, Player.CampaignUserData.NumbSweep);
        Assert.True(Player.CurrencyRoamingData.Gold > gold);

        // Over the map and the stage that one is led to after a fight; once, although both places look after it.
        (Player.CampaignUserData.StageIdSweep, Player.CampaignUserData.NumbSweep) = (
            MathUtils.CalculateStageId(2, 3, DifficultType.Normal),
            1
        );
        // SweepTimeEnd still holds the moment of the first sweep, which is past, so this one
        // counts as finished at once. The list runs from the lowest modal to the top one and would
        // show a second sweep modal.
        host.Run(() => CampaignWays.Show(Tables.GetStageInfo(1, 1, DifficultType.Normal), DifficultType.Normal));
        host.Run(2);
        Assert.Equal(
            [ScreenIds.map_info_modal, ScreenIds.stage_info_modal, ScreenIds.sweep_modal_campaign],
            Navigator.Main.Modals.Select(view => view.Key)
        );
    }

    [Fact]
    public void A_sweep_that_was_closed_comes_back_with_what_it_brought()
    {
        (Player.CampaignUserData.StageIdSweep, Player.CampaignUserData.NumbSweep, Player.CampaignUserData.SweepTimeEnd) = (
            MathUtils.CalculateStageId(2, 3, DifficultType.Normal),
            1,
            TimeManager.NowInSeconds + 3
        );
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.map_info_modal));
        // On the map the modal shows already while the sweep runs, unlike at home.
        host.Run(1);
        Assert.Equal(ScreenIds.sweep_modal_campaign, Navigator.Main.TopModal?.Key);
        // Closed about 1 s in, without collecting. It must stay away while the sweep still runs,
        // at about 2 s, and return once the 3 s are over.
        host.Run(() => Navigator.Main.PopModalAsync(animate: false));
        host.Run(1);
        Assert.Equal(ScreenIds.map_info_modal, Navigator.Main.TopModal?.Key);
        host.Run(4);
        Assert.Equal(ScreenIds.sweep_modal_campaign, Navigator.Main.TopModal?.Key);
    }
}
