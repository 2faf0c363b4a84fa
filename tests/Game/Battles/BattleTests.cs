/*
 * Plays whole battles without a window and checks what must hold in the modes and in the campaign.
 * A test opens or begins a battle by its name, lets game time run in frames of a thirtieth of a
 * second or so, and reads the outcome from Battle, the team, the player's data or the window on
 * top. Battle, Team, Player and Navigator.Main are shared by all that runs, so the order of steps
 * matters: a battle has to be open before its map or leader is asked for, and a result is looked
 * up only after enough frames.
 */
using System.Numerics;
using Emberhold.Backend;
using Emberhold.Battles;
using Emberhold.Campaign;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes;
using Emberhold.Modes.Dungeons;
using Emberhold.Modes.Labyrinth;
using Emberhold.Modes.Towers;
using Emberhold.Modes.WorldBoss;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Teams;
using Emberhold.Units;
using Emberhold.Units.Skills;
using Emberhold.Units.Targeting;
using Emberhold.Units.Views;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What holds for every mode, and for the stages of the campaign.</summary>
public sealed class BattleTests : PlayedTests
{
    /// <summary>Wherever the player has left his team.</summary>
    [Theory]
    [InlineData("campaign-3-2")]
    [InlineData("rush-9909")]
    public void A_team_that_stands_about_goes_on_by_itself(string battle)
    {
        Open(battle, 100);
        host.Run(8, 1 / 30f);
        // The nearest walkable point to a place far down to the left, so the team stands on valid
        // ground but away from its foes.
        var corner = PathMap.Current!.Nearest(Team.Leader!.PosWorld + new Vector2(-20, -20));
        foreach (var hero in Team.GetAllHeroActive(TeamType.Ally))
            hero.Character!.SetPositionUnit(corner);
        // Soon those who shoot call him.
        host.Run(0.2f, 1 / 30f);
        // Must hold first, or finding a target below would prove nothing.
        Assert.False(Team.Leader.HasTarget);

        Battle.IsAutoBattle = true;
        // Gives the team up to 30 seconds and stops as soon as the leader has found somebody.
        for (int second = 0; second < 30 && !Team.Leader.HasTarget; second++)
            host.Run(1, 1 / 30f);
        Assert.True(Team.Leader.HasTarget);
    }

    /// <summary>Whoever only walked there would turn back to his foe.</summary>
    [Fact]
    public void A_tap_leads_the_team_out_of_a_fight()
    {
        Begin("campaign-3-2");
        // Nobody may die, or the fight could be over before the team has walked away.
        foreach (var unit in FieldUnits.Instance.All)
            unit.CharacterModel.IsImmortalByMode = true;
        var start = Team.Leader!.PosWorld;
        // Automatic play is only used to get into the fight, for at most 300 times 0.1 seconds. It
        // is off again before the taps, which are what is tested.
        Battle.IsAutoBattle = true;
        for (int i = 0; i < 300 && !Team.Leader.HasTarget; i++)
            host.Run(0.1f, 1 / 30f);
        Battle.IsAutoBattle = false;
        host.Run(1, 1 / 30f);
        Assert.True(Team.Leader.HasTarget);

        // Four units back on the way the team came, moved to a place where it can stand.
        var goal = Team.GenPosSafe(Team.Leader.PosWorld + 4 * (start - Team.Leader.PosWorld).Direction());
        // Kept before the tap, as the leader may drop his target when he is led away.
        var foe = Team.Leader.CurrentTargetedTarget!;
        Ui.Tap(Camera.Instance.ToScreen(goal));
        host.Run(0.5f, 1 / 30f);
        Assert.True(Team.Leader.IsMoving);
        // Led back to his foe he would run past him.
        Ui.Tap(Camera.Instance.ToScreen(foe.PosWorld + new Vector2(0, foe.Stature / 2)));
        host.Run(0.1f, 1 / 30f);
        Assert.False(Team.Leader.IsMoving);

        host.Run(1, 1 / 30f);
        Ui.Tap(Camera.Instance.ToScreen(goal));
        // He has 8 seconds to get there. Half a unit from the goal counts as arrived.
        for (int i = 0; i < 80 && Vector2.Distance(Team.Leader.PosWorld, goal) > 0.5f; i++)
            host.Run(0.1f, 1 / 30f);
        Assert.InRange(Vector2.Distance(Team.Leader.PosWorld, goal), 0, 0.5f);
    }

    /// <summary>The first errands lead there: no foe may fell a team that has all that is asked.</summary>
    [Theory]
    [InlineData(DungeonMode.SlimeCave)]
    [InlineData(DungeonMode.GoblinLair)]
    [InlineData(DungeonMode.EidolonRuin)]
    [InlineData(DungeonMode.DarkForest)]
    public void Who_has_come_so_far_wins_the_first_stage_of_a_dungeon(DungeonMode mode)
    {
        int asks = Tables.GetData<DungeonStageInfoConfig>().GetDungeonStageInfo(mode, 1)!.RecCp,
            level = 1;
        int[] evening = [1006, 1, 1009, 1005, 1010];
        // The level is raised before each try, so the first team has level 2. The loop ends at the
        // first level whose power is at least 1.4 times what the stage asks for: 1400 if it asks
        // for 1000.
        do TestBattles.MakeTeams(evening, ++level, []);
        while (TeamPower.Of(Player.FormationUserData.GetFormationData(FormationType.Campaign)) < 1.4f * asks);
        Open($"dungeon-{(int)mode}-1", level, evening);
        Assert.Equal(ScreenIds.victory_dungeon_modal, End());
    }

    /// <summary>Until the fight begins he may change his mind.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Heroes_whom_the_player_steers_stand_on_rings(bool isAuto)
    {
        // The opposite of what is chosen below, so the switch itself is tested and not just the
        // stored setting.
        Player.CampaignUserData.EnableAutoPlay = !isAuto;
        Open("campaign-3-2", 100);
        Assert.Equal((GameState.Prepare, !isAuto), (Battle.GameState, Battle.IsAutoBattle));
        Battle.IsAutoBattle = isAuto;
        host.Run(2, 1 / 30f);
        // A ring is live under each hero if the player steers, and under none if the team fights
        // by itself.
        Assert.All(Team.GetAllHeroActive(TeamType.Ally), hero =>
            Assert.Equal(!isAuto, hero.OwnerTransform!.GetInChildren<FootRing>()!.IsLive)
        );
    }

    /// <summary>All come from below, and push.</summary>
    [Fact]
    public void The_guest_of_a_rush_stays_where_it_woke()
    {
        Open("rush-9909", 100);
        Battle.IsAutoBattle = true;
        // Lets the guest appear and wake before its place is noted.
        host.Run(5, 1 / 30f);
        var guest = FieldUnits.Instance.All.Select(unit => unit.CharacterModel).First(unit => unit.IsBoss);
        var woke = guest.PosWorld;
        host.Run(30, 1 / 30f);
        // Half a minute of blows from all sides may move it by one unit at most.
        Assert.InRange(Vector2.Distance(woke, guest.PosWorld), 0, 1);
    }

    /// <summary>The fall of the leader ends a stage: what stars ask for comes before, and so does the gem.</summary>
    [Theory]
    [InlineData("campaign-1-5", ConditionStarCampaign.CutTree)]
    [InlineData("campaign-1-10", ConditionStarCampaign.KillAtLeastEnemy)]
    [InlineData("campaign-1-13", ConditionStarCampaign.KillAtLeastEnemy)]
    public void A_team_left_to_itself_earns_the_stars_on_the_way(string battle, ConditionStarCampaign task)
    {
        // With other numbers the leader comes along by himself now and then, and falls too early.
        GameRandom.Rules.Seed(1);
        Open(battle, 60, [2009, 3005, 1009]);
        Assert.Equal(ScreenIds.victory_modal, End());
        // The stars are stored in the order of their conditions, so the index of the condition
        // finds its star. A stage without this condition gives -1, and the next line throws.
        int star = Battle.ConditionStars.FindIndex(star => star.ConditionType == task);
        Assert.Equal(1, Player.CampaignUserData.GetStarClear(Battle.MapId, Battle.StageId, Battle.DifficultType)[star]);
        // Every mine on the map has to be destroyed by the team on its way.
        Assert.Equal(BattleScene.Current!.BattleController.Map.Mines, Battle.MinesDestroyed);
    }

    /// <summary>The camera follows the own leader elsewhere, and would leave out whoever stands behind the other one.</summary>
    [Fact]
    public void Both_teams_are_in_the_picture_while_they_are_introduced()
    {
        Open("tower-0-80", 100);
        host.Run(1, 1 / 30f);
        Assert.Equal(GameState.Prepare, Battle.GameState);
        // Heroes of both teams, since the picture is framed by the outermost of all.
        float[] places =
        [
            .. Team.GetAllHero(TeamType.Ally).Concat(Team.GetAllHero(TeamType.Enemy)).Select(hero => hero.PosWorld.X),
        ];
        // So the same room is left at both sides.
        Assert.Equal((places.Min() + places.Max()) / 2, Camera.Instance.Position.X, 0.3f);
    }

    /// <summary>Saved data and reports know battles by them.</summary>
    [Fact]
    public void Every_battle_keeps_its_number()
    {
        BattleOrder[] orders =
        [
            new StageOrder(3, 7, DifficultType.Hard),
            new DungeonOrder(DungeonMode.GoblinLair, 4),
            new RuneDungeonOrder(3, 2),
            new(ModeType.Arena),
            new TowerOrder(TowerModeType.Agony, 25),
            new(ModeType.WorldBoss),
            new RiftOrder(ModeType.XmasRift, 9),
            new TrialOrder(3005, 2, ""),
            new RoomOrder(2, 4, 3),
            new RushOrder(ModeType.SpringBossRush, 9909),
        ];
        // One number for each order above, in the same order. Hard 3-7 gives 20307, with the
        // difficulty in front and two digits each for map and stage. The trial of hero 3005 at 2
        // gives 600000 + 3005 * 1000 + 2 = 3605002. A change here would make saved data point to
        // other battles.
        Assert.Equal(
            [20307, 102004, 105002, 200000, 301025, 400000, 500009, 3605002, 8020401, 900000],
            orders.Select(order => order.Number)
        );
    }

    /// <summary>
    /// The leader is pushed up in one run and to the right in the other, for 480 frames, which
    /// drives the team against whatever wall stands there.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void The_team_keeps_to_firm_ground(float x, float y)
    {
        Open("campaign-1-1", 1);
        host.Run(1);
        for (int i = 0; i < 8 * 60; i++)
        {
            // Sent anew before every frame, as a held stick would do.
            MessageManager.Instance.PublisherGlobal(new LeaderInputMessage(new(x, y)));
            host.Step();
            // The leader is included. Checking after each frame also catches a hero who is in a
            // wall for a moment only.
            foreach (var hero in Team.GetAllAllyActive(TeamType.Ally, ignoreLeader: false))
                Assert.False(Physics.Walls.Covers(hero.PosWorld), $"{hero.PosWorld} after {i} frames");
        }
    }

    [Fact]
    public void Before_the_last_fight_of_a_land_its_army_marches_up_and_whoever_skips_that_finds_all_in_their_places()
    {
        Open("campaign-5-20", 60);
        var foes = BattleScene.Current!.BattleController.Map.Foes.ToArray();
        // Copied before the march begins, because the foes themselves move.
        Vector2[] places = [.. foes.Select(foe => foe.PosWorld)];
        // With something to draw on, the march is shown; it is set only after the places have been
        // noted.
        Ui.Paper = new Blank();
        host.Run(2);
        // Every foe has to be away from his place, while the battle still waits in Prepare.
        Assert.All(foes.Zip(places), pair => Assert.True(Vector2.Distance(pair.First.PosWorld, pair.Second) > 0.5f));
        Assert.Equal(GameState.Prepare, Battle.GameState);
        Ui.Tap(BattleScene.Current.Find("skip")!.Middle);
        // No frame passes after the tap, so skipping must put all of them exactly where they
        // belong at once.
        Assert.Equal(places, foes.Select(foe => foe.PosWorld));
        host.Run(0.2f);
        Assert.Equal(GameState.Playing, Battle.GameState);
        // Shared by all tests, so it is cleared for those that follow.
        Ui.Paper = null;
    }

    /// <summary>Somebody looks on.</summary>
    private sealed class Blank : IPaper
    {
        /// <summary>
        /// Draws nothing: it is enough that there is a paper.
        /// </summary>
        public void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d) { }
    }

    /// <summary>
    /// One or more battles of many modes, each with the window that its win must open. The team has
    /// level 200 and is kept from being beaten, so a failure means that a battle doesn't end or
    /// ends in the wrong window.
    /// </summary>
    [Theory]
    [InlineData("campaign-1-1", ScreenIds.victory_modal)]
    [InlineData("campaign-7-10", ScreenIds.victory_modal)]
    [InlineData("dungeon-1-1", ScreenIds.victory_dungeon_modal)]
    [InlineData("dungeon-4-2", ScreenIds.victory_dungeon_modal)]
    [InlineData("rune-1-1", ScreenIds.victory_dungeon_modal)]
    [InlineData("trial-3005-0", ScreenIds.victory_dungeon_modal)]
    [InlineData("tower-0-1", ScreenIds.victory_tower_modal)]
    [InlineData("tower-1-1", ScreenIds.victory_tower_modal)]
    [InlineData("xmas-1", ScreenIds.victory_tower_modal)]
    [InlineData("rush-9909", ScreenIds.victory_wb_modal)]
    [InlineData("rush-3003001", ScreenIds.victory_wb_modal)]
    public void A_strong_team_wins(string name, string window)
    {
        Open(name, 200);
        // A trial is fought by its one hero, everything else by the whole team.
        Assert.Equal(name.StartsWith("trial") ? 1 : Heroes.Length, Team.NumberHeroActive);
        Assert.Equal(window, End(isUnbeatable: true));
        // Nothing lies about that nobody would be given.
        Assert.True(Battle.Mode.HasLoot || Battle.RewardDrops.Count == 0 || name.StartsWith("labyrinth"));
    }

    [Fact]
    public void Against_itself_a_team_wins_as_often_as_it_loses()
    {
        // So many that chance alone doesn't decide the test.
        const int fights = 30;
        int won = 0;
        for (int i = 0; i < fights; i++)
        {
            Open("arena", 60);
            while (Battle.GameState != GameState.EndGame)
                host.Step(1 / 30f);
            // The battle is over, so if any of the own heroes still stands, the other side has
            // lost.
            if (Team.NumberHeroActive > 0)
                won++;
            // Lets the result come up, then closes all windows, goes back to the first screen and
            // empties the unit pools, so that nothing of this fight reaches the next.
            host.Run(3, 1 / 30f);
            host.Run(() => Navigator.Main.PopAllModalAsync(animate: false));
            host.Run(() => Navigator.Main.PopToRootAsync(animate: false));
            UnitPools.Clear();
        }
        // From 6 to 24 wins out of 30. Only a clear advantage for one side falls outside.
        Assert.InRange(won, fights / 5, fights * 4 / 5);
    }

    [Fact]
    public void Guards_of_a_tower_grow_stronger_to_its_last_floor()
    {
        var floors = Tables.GetData<TowerStageConfigData>();
        // The level is read from the first guard of the last floor, and then every guard in the
        // battle must have it.
        int last = floors.GetMaxFloor(),
            level = floors.GetMainTowerFloorData(last)!.OpponentInfos[0].EnemyLevel;
        Open($"tower-0-{last}", 200);
        Assert.All(Team.GetAllHero(TeamType.Enemy), guard => Assert.Equal(level, guard.Level));
        // The guards go beyond the highest level a hero can reach, so the last floor isn't capped
        // by the heroes' limit.
        Assert.True(level > ConfigStatic.HERO_LEVEL_MAX, "No player's hero comes so far.");
    }

    [Fact]
    public void Nobody_loses_to_a_foe_who_is_beaten_and_only_says_goodbye()
    {
        Open("campaign-5-20", 200);
        Battle.IsAutoBattle = true;
        var map = BattleScene.Current!.BattleController.Map;
        // At most 600 times 0.2 seconds. Foes are only beaten while the game is in Playing, as the
        // stage has a scene before the fight.
        for (int i = 0; i < 600 && !map.IsFarewell; i++)
        {
            host.Run(0.2f, 1 / 30f);
            // The list is copied because a beaten foe may leave the map's own list while it is
            // walked through.
            if (Battle.GameState == GameState.Playing)
                map.Foes.ToList().ForEach(Beat);
        }
        Assert.True(map.IsFarewell);
        // Now the own team falls while the beaten foe still talks. The stage must end as won all
        // the same.
        while (Team.NumberHeroActive > 0)
        {
            Team.GetAllHeroActive(TeamType.Ally).ForEach(Beat);
            host.Run(0.2f, 1 / 30f);
        }
        Assert.Equal(ScreenIds.chapter_end_modal, End(20));
    }

    [Theory]
    [InlineData("campaign-25-10")]
    [InlineData("dungeon-2-10")]
    [InlineData("rune-1-5")]
    [InlineData("tower-0-30")]
    [InlineData("lunar-20")]
    [InlineData("rush-9913")]
    [InlineData("labyrinth-1")]
    public void A_team_that_isn_t_ready_takes_a_nap(string name)
    {
        // At level 1 all of these are lost. The rush is tried by a single hero; the others pass
        // null for their team.
        Open(name, 1, name.StartsWith("rush") ? [1009] : null);
        Assert.Equal(ScreenIds.defeat_modal, End());
    }

    [Theory]
    [InlineData("tower-0-1", ScreenIds.defeat_modal)]
    [InlineData("trial-3005-0", ScreenIds.victory_dungeon_modal)]
    public void Giving_up_is_a_defeat_unless_it_was_only_a_trial(string name, string window)
    {
        Open(name, 200);
        host.Run(3, 1 / 30f);
        // The message that ends the battle as if the player had given up, after three seconds of
        // fight.
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.HandleEndGame));
        Assert.Equal(window, End());
    }

    [Fact]
    public void Foes_that_vanish_or_fly_off_the_map_hold_nobody_up()
    {
        Open("campaign-7-10", 200);
        Battle.IsAutoBattle = true;
        var map = ((BattleScene)Navigator.Main.Screen!).BattleController.Map;
        // Up to 200 seconds, a foe a second, until a window opens.
        for (int i = 0; i < 200 && !Navigator.Main.IsOpeningAModal; i++)
        {
            host.Run(1, 1 / 30f);
            // A number beyond the foes that are left gives nothing, and the round is skipped.
            if (map.Foes.ElementAtOrDefault(i % 7)?.Character is not { } foe)
                continue;
            // Foes are picked by i % 7 and treated by i % 3. As 7 and 3 share no factor, 21 rounds
            // pair each place with each treatment: the first is sent off the map at 0, switched
            // off at 7 and destroyed at 14.
            if (i % 3 == 0)
                foe.SetPositionUnit(new(-50, -50));
            else if (i % 3 == 1)
                foe.Owner.SetActive(false);
            else
                foe.Owner.Destroy();
        }
        Assert.Equal(ScreenIds.victory_modal, Navigator.Main.TopModal?.Key);
    }

    /// <summary>A nest lets out spiders whom nobody has to beat.</summary>
    [Fact]
    public void Whoever_was_called_leaves_with_all_others()
    {
        Begin("campaign-3-2");
        // Called in beside the leader during the fight, and so not one of the foes the stage
        // started with.
        UnitsManager.Instance.CreateEnemy(10005, 1, Team.Leader!.PosWorld, []);
        BattleScene.Current!.BattleController.EndGame(true);
        // The end of the battle must leave no enemy alive, whether he came with the stage or
        // later.
        Assert.DoesNotContain(FieldUnits.Instance.All, unit => unit.CharacterModel is EnemyModel { IsDead: false });
    }

    [Fact]
    public void Beaten_rivals_leave_neither_rings_nor_helpers()
    {
        Begin("arena");
        var rival = Team.GetAllHero(TeamType.Enemy)[0];
        // The rival gets a pet that fights for him, so both he and his helper have to be gone in
        // the end.
        UnitsManager.Instance.CreateHeroPet("Pet2011", rival, new(HeroPets.ShareOf(rival, 100)), -1, rival.PosWorld, []);
        Beat(rival);
        host.Run(3, 1 / 30f);
        Assert.False(rival.OwnerTransform!.GetInChildren<FootRing>()!.IsLive);
        BattleScene.Current!.BattleController.EndGame(true);
        // Looks at the whole field and not only at this rival, but leaves out pets of the own
        // team.
        Assert.DoesNotContain(FieldUnits.Instance.All, unit =>
            unit.CharacterModel is HeroPetModel { TeamType: TeamType.Enemy, IsDead: false }
        );
    }

    /// <summary>
    /// The win is stored as soon as the battle knows of it. A second end, or leaving before the
    /// window opens, neither changes the result nor pays again.
    /// </summary>
    [Fact]
    public void A_win_counts_from_the_moment_it_is_known_and_once()
    {
        Open("campaign-1-1", 200);
        List<GameStateEventType> results = [];
        MessageManager.Instance.SubscriberGlobal<GameStateChangedMessage>(message => results.Add(message.GameStateType), new());
        Battle.IsAutoBattle = true;
        var controller = ((BattleScene)Navigator.Main.Screen!).BattleController;
        while (!controller.IsEndGame)
            host.Step(1 / 30f);
        // One very short frame, far too short for a window, must be enough for the stage to count
        // as cleared.
        host.Step(0.01f);
        Assert.True(Player.CampaignUserData.StageClear(1, 1, DifficultType.Normal));
        string money = Money();
        // The battle is already won, so this call must do nothing: no third message in results, no
        // change of money.
        controller.EndGame(false);
        // Away before the window comes.
        Patiently(Navigator.Main.PopToRootAsync(animate: false));
        // Long enough for a late window or reward to turn up, if one were still on its way.
        host.Run(5, 1 / 30f);
        Assert.Equal([GameStateEventType.StartStage, GameStateEventType.WinStage], results);
        Assert.Equal(money, Money());
        Assert.Null(Navigator.Main.TopModal?.Key);

        // Puts the amounts of all currencies in one text, so a change in any of them shows.
        static string Money() =>
            string.Join(' ', Enum.GetValues<MoneyType>().Select(type => Player.CurrencyRoamingData.GetMoney(type)));
    }

    /// <summary>Also for whoever goes on from stage to stage and never comes home.</summary>
    [Fact]
    public void A_fight_through_midnight_is_won_today_and_a_free_visit_was_yesterday_s()
    {
        QuestManager.Instance.Initialized();
        Player.IsCanCheckNewDay = true;
        // Settles the day on which the fight begins, so that the jump below is a new one.
        Player.CheckNewDay();
        Begin("dungeon-1-1");
        // A whole day passes between the start and the win.
        TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        BattleScene.Current!.BattleController.EndGame(true);
        host.Run(1);
        // Checked again after the win, as the change of day must not wipe out what the win has
        // just added.
        Player.CheckNewDay();
        // The quest of the new day counts this win, so it stands at 1. The visit was charged to
        // the day before, so both free ones are there again.
        Assert.Equal(
            (1, 2),
            (
                QuestManager
                    .Instance.GetQuest(QuestContainerIds.Daily)!
                    .GetQuests()
                    .Single(quest => quest.TargetType == TargetQuestType.DailyDungeon)
                    .CurrentCount,
                DungeonKinds.FreeRuns(DungeonMode.SlimeCave)
            )
        );
    }

    [Fact]
    public void Nobody_tries_a_tower_again_that_midnight_has_shut()
    {
        Begin("tower-1-1");
        var battle = BattleScene.Current!.BattleController;
        // The tower is open on some days only. The clock goes on by whole days until it is shut.
        while (battle.IsOpen)
            TimeManager.AddTimeServer(ConfigStatic.TIME_SECONDS_OF_DAY);
        battle.Retry();
        // Waits until a journey, if any was begun, has ended; only then is it certain that no
        // battle has opened.
        Patiently(Wait.Until(() => !DirectionGoTo.IsTravelling));
        Assert.False(DirectionGoTo.IsInBattle);
    }

    /// <summary>The last blows land while it opens.</summary>
    [Theory]
    [InlineData("campaign-3-2", TeamType.Ally, ScreenIds.defeat_modal)]
    [InlineData("tower-0-1", TeamType.Enemy, ScreenIds.victory_tower_modal)]
    public void Who_falls_in_the_pause_has_fallen(string name, TeamType side, string window)
    {
        // Begun with two heroes, so that the fall of one side decides the battle.
        Begin(name, [2009, 3005]);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.battle_pause_modal));
        // All of one side fall while the pause covers the battle. The result may come only after
        // the pause has closed, but then it must come within the time given to End.
        Team.GetAllHeroActive(side).ForEach(Beat);
        host.Run(() => Navigator.Main.PopModalAsync());
        Assert.Equal(window, End(5));
    }

    /// <summary>The maze closes at midnight, and a pause may be asked for with the last blow.</summary>
    [Fact]
    public void A_battle_that_ends_in_the_pause_shows_its_result()
    {
        Begin("tower-0-1");
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.battle_pause_modal));
        // The pause is not closed by the test. The result has to take its place by itself, and
        // time must run at its normal speed again.
        BattleScene.Current!.BattleController.EndGame(false);
        host.Run(4);
        Assert.Equal((ScreenIds.defeat_modal, 1), (Navigator.Main.TopModal?.Key, Time.Scale));
    }

    [Fact]
    public void A_leader_who_falls_in_the_last_moment_falls_in_time()
    {
        Begin("campaign-1-1");
        var battle = BattleScene.Current!.BattleController;
        // Goes to the last thirtieth of a second without letting the time run out. With 0.04 left
        // the step is 0.03 and not a full frame, so 0.01 remains.
        while (battle.TimeLeft > 1 / 30f)
            host.Step(Math.Min(1 / 30f, battle.TimeLeft - 0.01f));
        // All foes fall with less than a frame left. That must count as a win and not as time that
        // ran out.
        battle.Map.Foes.ToList().ForEach(Beat);
        Assert.Equal(ScreenIds.victory_modal, End(10));
    }

    /// <summary>It began without them, or below the question whether to leave the game.</summary>
    [Fact]
    public void A_fight_that_loads_waits_for_whoever_looks_elsewhere_and_no_key_gets_through_its_cover()
    {
        host.Run(() => Navigator.Main.LoadScreenAsync("Screens/gallery"));
        DirectionGoTo.GotoHeroTrialBattle(3005, 1, ScreenIds.hero_info_main_modal);
        // Waits for the cover that lies over everything while the battle loads.
        Patiently(Wait.Until(() => Navigator.Main.IsActivityOpen));
        // Pressed under the cover, where it must neither close anything nor ask a question.
        Navigator.Main.PressBack();
        // The player turns to something else while the battle still loads.
        MainLoop.Pause(true);
        Patiently(Wait.Until(() => !DirectionGoTo.IsTravelling));
        host.Run(3);
        // The battle waits in its pause, and that is the only window: nothing came from the key.
        Assert.Equal([ScreenIds.battle_pause_modal], Navigator.Main.Modals.Select(view => view.Key));
    }

    /// <summary>Under the cover the fight is still to be seen.</summary>
    [Fact]
    public void Nothing_is_won_on_the_way_out()
    {
        Begin("tower-0-1");
        // The player leaves first, and the foes fall afterwards while the way out is still being
        // covered.
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        Team.GetAllHeroActive(TeamType.Enemy).ForEach(Beat);
        host.Run(0.5f);
        // No floor may be counted for them.
        Assert.Equal(0, Player.TowerUserData.CurrentStage);
    }

    /// <summary>The last stage of a place: first its show, then one window with all that the win has brought.</summary>
    [Fact]
    public void The_end_of_a_place_is_shown_before_one_window_that_tells_everything()
    {
        Player.TutorialUserData.SkipAllTutorial = true;
        QuestManager.Instance.Initialized();
        // Stages 1 to 19 are cleared, so the battle below is the one that finishes the map.
        TestGrants.ClearMap(1, DifficultType.Normal, last: 19);
        Open("campaign-1-20", 200, [2009, 3005, 3018]);
        // As much as there ever is: two rows of rewards, and somebody saw that this stage was lost before.
        Battle.RewardDrops.Add(new(MoneyType.Gem, 1));
        Player.AnalyticsUserData.AddNumberPlayBeforeVictory(Battle.CalculateStageId());
        int level = Player.InfoUserData.PlayerLevel;
        // Enough experience for a new level, which would otherwise be a window of its own.
        Player.InfoUserData.PlayerExp = 100_000;
        End();
        host.Run(2, 1 / 30f);
        Assert.Equal(ScreenIds.chapter_end_modal, Navigator.Main.TopModal?.Key);
        // Two steps back lead through the show, with a second for each to pass.
        for (int tap = 0; tap < 2; tap++)
        {
            Navigator.Main.TopModal!.Back();
            host.Run(1, 1 / 30f);
        }
        host.Run(3, 1 / 30f);
        // One window is left, and by now it must have dealt with everything: the new level is
        // reached, no reward is still owed, and the main quest has nothing to collect.
        Assert.Equal(ScreenIds.victory_modal, Navigator.Main.TopModal?.Key);
        Assert.True(Player.InfoUserData.PlayerLevel > level);
        Assert.Empty(Player.InfoUserData.OwedRewards);
        Assert.False(QuestManager.Instance.GetQuest<MainQuestContainer>()!.Current is { IsCanReceive: true });
        Assert.Empty(Check.Faults(Navigator.Main.TopModal!));
    }

    [Fact]
    public void The_end_of_the_road_tells_how_the_story_ends()
    {
        Begin("campaign-30-20");
        // Won at once, as only what follows the last stage matters here. It gets 20 seconds to
        // appear.
        BattleScene.Current!.BattleController.EndGame(true);
        Assert.Equal(ScreenIds.chapter_end_modal, End(20));
    }

    [Fact]
    public void Who_lets_the_team_fight_alone_does_so_everywhere_and_may_steer_in_one_place()
    {
        // A choice made in one mode holds for those where nothing else was chosen. A choice of
        // their own goes before it, and doesn't change the others.
        Choose(ModeType.Campaign, true);
        Assert.True(BeginsAlone(ModeType.WorldBoss));
        Choose(ModeType.WorldBoss, false);
        Assert.Equal((true, false), (BeginsAlone(ModeType.DailyDungeon), BeginsAlone(ModeType.WorldBoss)));

        static void Choose(ModeType mode, bool isAuto)
        {
            // The battle is taken first, because the choice is kept for the mode of the current
            // one.
            Battle.Take(new(mode));
            Battle.IsAutoBattle = isAuto;
            Battle.KeepAutoChoice();
        }
        static bool BeginsAlone(ModeType mode)
        {
            Battle.Take(new(mode));
            // Reads the kept choice into the new battle; before this IsAutoBattle may still be
            // that of the last one.
            Battle.InitTracking();
            return Battle.IsAutoBattle;
        }
    }

    /// <summary>What is felled stays felled: two wins with a tree each are as good as one with two.</summary>
    [Fact]
    public void Trees_of_earlier_wins_count_for_the_star()
    {
        // Serves twice: as the number of the tree that is cut, a different one each time, and as
        // the star expected afterwards. After the first win one of two trees is down and the star
        // is missing, after the second it is there.
        foreach (int stars in new[] { 0, 1 })
        {
            Open("campaign-3-10", 200);
            var battle = ((BattleScene)Navigator.Main.Screen!).BattleController;
            // Replaces the stage's own conditions by a single one, so the star asked for below is
            // at index 0.
            Battle.ConditionStars = [new(ConditionStarCampaign.CutTree, 2)];
            host.Run(3, 1 / 30f);
            this.PostEvent(EventDispatcherIDs.CutTree, battle.Map.Trees[stars]);
            battle.EndGame(true);
            Assert.Equal(stars, Player.CampaignUserData.GetStarClear(3, 10, DifficultType.Normal)[0]);
        }
    }

    /// <summary>The star of two trees is won by then, and asks for no more: two of two became two of three.</summary>
    [Fact]
    public void Trees_are_not_counted_anew_when_the_stage_is_won()
    {
        Begin("campaign-1-5");
        var scene = BattleScene.Current!;
        // Exactly the two trees the star asks for, reported as if the team had cut them.
        foreach (int tree in scene.BattleController.Map.Trees.Take(2))
            this.PostEvent(EventDispatcherIDs.CutTree, tree);
        host.Run(0.1f, 1 / 30f);
        Assert.Contains("2/2", Check.Says((Widget)scene.Root.Owner!));
        scene.BattleController.EndGame(true);
        host.Run(0.1f, 1 / 30f);
        // The win stores the trees, and the text on the screen must not add them to those of this
        // battle.
        Assert.DoesNotContain("2/3", Check.Says((Widget)scene.Root.Owner!));
    }

    [Fact]
    public void Reports_tell_how_a_stage_went_and_never_who_played()
    {
        const string secret = "token-of-the-player";
        // A text that can't occur by chance, so that any report that gives it away is found below.
        Player.InfoUserData.SetAuthToken(secret, isForce: false);
        // The usual service is remembered, as both places are shared and are set back in the end
        // even if a check fails.
        var (usual, heard, sponsor) = (GameAnalytics.Service, new Listener(), new Listener());
        // Starting a stage costs bread, and the spending has to be reported too.
        Player.CurrencyRoamingData.Bread = 100;
        (GameAnalytics.Service, GameAnalytics.Attribution) = (heard, sponsor);
        try
        {
            // First a defeat, then a win of the same stage: the results must be 0 and 1, and only
            // the win may unlock a level.
            Open("campaign-1-1", 200);
            ((BattleScene)Navigator.Main.Screen!).BattleController.EndGame(false);
            host.Run(5, 1 / 30f);
            Open("campaign-1-1", 200);
            ((BattleScene)Navigator.Main.Screen!).BattleController.EndGame(true);
            host.Run(5, 1 / 30f);
            Assert.Equal(
                ["level_start", "level_end", "level_start", "level_end", "level_unlocked"],
                heard.Events.Select(told => told.Name).Where(name => name.StartsWith("level_", StringComparison.Ordinal))
            );
            Assert.Equal([0L, 1L], heard.Events.Where(told => told.Name == "level_end").Select(told => told.Values["result"]));
            var first = heard.Events.Find(told => told.Name == "level_unlocked").Values;
            // Stage 1-1 on Normal has the number 10101.
            Assert.Equal((10101L, "campaign", 1), (first["stage_id"], first["level_mode"], first["number"]));
            // The second listener hears of the unlocking only, once under a name with the stage in
            // it and once without.
            Assert.Equal(["level_unlocked_10101", "level_unlocked"], sponsor.Events.Select(told => told.Name));
            Assert.Contains(heard.Events, told => told.Name == "battle_info" && told.Values["equipment_4_id"] is -1 or 0);
            Assert.Contains(heard.Events, told =>
                told.Name == "spend_currency"
                && told.Values["virtual_currency_name"] is "Bread"
                && told.Values["source"] is "campaign"
            );
            Assert.DoesNotContain(heard.Events.SelectMany(told => told.Values.Values), value =>
                $"{value}".Contains(secret, StringComparison.Ordinal)
            );

            // Told twice with the same gold, but the trait may be sent only once.
            PlayerTraits.Tell();
            PlayerTraits.Tell();
            Assert.Equal(
                [$"{Player.CurrencyRoamingData.Gold}"],
                heard.Traits.Where(trait => trait.Name == "gold").Select(trait => trait.Value)
            );

            int before = heard.Events.Count;
            // From here on the account counts as one for testing, so even earned gold leaves no
            // event.
            Player.AnalyticsUserData.IsAccountTest = true;
            RewardUtils.EarnData(MoneyType.Gold, 5, "test");
            Assert.Equal(before, heard.Events.Count);
        }
        finally
        {
            (GameAnalytics.Service, GameAnalytics.Attribution) = (usual, usual);
        }
    }

    /// <summary>
    /// Takes the place of the real service and keeps what it is told in the order it came.
    /// </summary>
    private sealed class Listener : IAnalytics
    {
        public List<(string Name, Dictionary<string, object> Values)> Events { get; } = [];
        public List<(string Name, string Value)> Traits { get; } = [];

        public void Describe(string name, string value) => Traits.Add((name, value));

        /// <summary>
        /// A value name that occurs twice in one event makes ToDictionary throw, so doubled names
        /// don't pass unseen.
        /// </summary>
        public void Tell(string name, IReadOnlyList<(string Name, object Value)> values) =>
            Events.Add((name, values.ToDictionary(value => value.Name, value => value.Value)));
    }
}
