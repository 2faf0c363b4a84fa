using System.Numerics;
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Events;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.Town.Airship;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;
using Emberhold.Units.Field;
using Emberhold.UserData;

namespace Emberhold.Tests;

public sealed class TownTests : GameTests
{
    [Fact]
    public void Work_on_a_building_is_paid_takes_its_time_and_can_be_called_off()
    {
        var (record, next) = (
            Player.GetBuildingUpgradeDataByType(TypeBuilding.Bakery)!,
            BuildingManager.Next(TypeBuilding.Bakery)!
        );
        foreach (var material in next.MaterialUpgrades)
            RewardUtils.EarnData((MoneyType)material.ResourceId, material.ResourceNumber, "test");
        Player.InfoUserData.PlayerLevel = 100;
        int Held() => next.MaterialUpgrades.Sum(material => Player.CurrencyRoamingData.GetMoney((MoneyType)material.ResourceId));
        int before = Held();

        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.Bakery));
        Assert.NotNull(BuildingManager.Instance.Start(TypeBuilding.Bakery));
        BuildingManager.Instance.Cancel(TypeBuilding.Bakery);
        BuildingManager.Instance.Cancel(TypeBuilding.Bakery);
        Assert.Equal((before, 0), (Held(), record.BuildingLevel));

        BuildingManager.Instance.Start(TypeBuilding.Bakery);
        TimeManager.AddTimeServer(next.UpgradeTime + 1);
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Equal((1, 0), (record.BuildingLevel, record.EndUpgradeTime));
        Assert.True(BuildingManager.HasGrown(TypeBuilding.Bakery));
        // It was built in that town, and not in one that takes its place.
        BaseUserData.SetInstance(new());
        Assert.False(BuildingManager.HasGrown(TypeBuilding.Bakery));
    }

    /// <summary>A later version may have built higher, and there is damage that nobody notices otherwise.</summary>
    [Theory]
    [InlineData(TypeBuilding.Tavern, 14, 5, 10)]
    [InlineData(TypeBuilding.Tavern, -3, 0, 0)]
    [InlineData(TypeBuilding.Bakery, 999, long.MaxValue, 10)]
    [InlineData(TypeBuilding.TownHall, 0, -1, 1)]
    public void A_house_is_no_higher_than_the_game_knows_and_no_lower_than_in_a_new_town(
        TypeBuilding building,
        int saved,
        long end,
        int level
    )
    {
        var record = Player.GetBuildingUpgradeDataByType(building)!;
        (record.BuildingLevel, record.EndUpgradeTime) = (saved, end);
        Player.Complete();
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Equal((level, 0), (record.BuildingLevel, record.EndUpgradeTime));
    }

    [Fact]
    public void A_home_where_nothing_changes_is_not_laid_out_anew()
    {
        host.Run(() => HomeScene.Open(TabHomeIds.Heroes, CampaignCallbackType.None));
        host.Step();
        var seen = new Counting { Parent = ((ViewBox)Navigator.Main.Screen!.Owner!).Content };
        host.Step();
        int before = seen.Layouts;
        for (int i = 0; i < 10; i++)
            host.Step();
        Assert.Equal((true, before), (before > 0, seen.Layouts));
    }

    private sealed class Counting : Widget
    {
        public int Layouts { get; private set; }

        protected override SkiaSharp.SKSize Wish(float room) => default;

        protected override void Settle(Place place) => Layouts++;

        protected override void Paint(Pen pen) { }
    }

    [Fact]
    public void A_new_house_is_shown_once_to_whoever_stands_in_it()
    {
        QuestManager.Instance.Initialized();
        var record = Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!;
        record.EndUpgradeTime = TimeManager.NowInSeconds + 10;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_modal));
        // There is nothing left to call off when it is done.
        PopupUtils.ShowPopupYesNo("?", () => BuildingManager.Instance.Cancel(TypeBuilding.Tavern));
        host.Run(1);
        TimeManager.AddTimeServer(11);
        BuildingManager.Instance.CheckBuildingUpgrade();
        host.Run(2);
        Assert.Equal(
            (ScreenIds.upgrade_building_complete_modal, false),
            (Navigator.Main.TopModal?.Key, BuildingManager.HasGrown(TypeBuilding.Tavern))
        );

        host.Run(() => Navigator.Main.PopAllModalAsync());
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_modal));
        host.Run(2);
        Assert.Equal(ScreenIds.tavern_modal, Navigator.Main.TopModal?.Key);
    }

    [Fact]
    public void Whoever_is_sent_for_the_first_bread_gets_it_once_from_an_empty_oven_and_however_full_the_bin_is()
    {
        var (record, next) = (
            Player.GetBuildingUpgradeDataByType(TypeBuilding.Bakery)!,
            BuildingManager.Next(TypeBuilding.Bakery)!
        );
        foreach (var material in next.MaterialUpgrades)
            RewardUtils.EarnData((MoneyType)material.ResourceId, material.ResourceNumber, "test");
        Player.InfoUserData.PlayerLevel = 4;
        RewardUtils.EarnData(MoneyType.Bread, 199, "test");
        BuildingManager.Instance.Start(TypeBuilding.Bakery);
        TimeManager.AddTimeServer(next.UpgradeTime + 1);
        BuildingManager.Instance.CheckBuildingUpgrade();

        QuestManager.Instance.Initialized();
        Assert.Null(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Assert.Equal(199, Player.CurrencyRoamingData.Bread);
        var chain = QuestManager.Instance.GetQuest<MainQuestContainer>()!;
        Player.DailyUserData.MainQuestUserData.QuestId = Array
            .Find(Tables.GetData<MainQuestConfig>().QuestLevelData, quest => quest.QuestType == QuestType.Earn)!
            .QuestId;
        Assert.Equal(new(MoneyType.Bread, 12), BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Assert.Null(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Assert.Equal((199 + 12, true), (Player.CurrencyRoamingData.Bread, chain.Current!.IsCanReceive));
    }

    [Fact]
    public void Whoever_hears_from_no_server_can_build_and_gets_the_first_bread()
    {
        Host.Begin();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        QuestManager.Instance.Initialized();
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.Tavern));
        host.Run(BuildingManager.Next(TypeBuilding.Tavern)!.UpgradeTime + 2);
        Assert.Equal(1, Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel);

        Player.GetBuildingUpgradeDataByType(TypeBuilding.Bakery)!.BuildingLevel = 1;
        Assert.Null(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Player.DailyUserData.MainQuestUserData.QuestId = Array
            .Find(Tables.GetData<MainQuestConfig>().QuestLevelData, quest => quest.QuestType == QuestType.Earn)!
            .QuestId;
        Assert.NotNull(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
    }

    [Fact]
    public void A_building_shows_that_it_can_grow_once_the_player_is_far_and_rich_enough()
    {
        Player.InfoUserData.PlayerLevel = 100;
        Assert.False(BuildingManager.CanStart(TypeBuilding.TownHall));
        foreach (var material in BuildingManager.Next(TypeBuilding.TownHall)!.MaterialUpgrades)
            RewardUtils.EarnData((MoneyType)material.ResourceId, material.ResourceNumber, "test");
        Assert.True(BuildingManager.CanStart(TypeBuilding.TownHall));
        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.TownHall));
        Assert.False(BuildingManager.CanStart(TypeBuilding.TownHall));
    }

    /// <summary>Records of the first games know only the id that their quest had then.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Medals_stay_with_whom_they_were_earned_when_somebody_new_joins(bool joinsBeforeTheNextStart)
    {
        string[] earned = ["2001 Own", "300401 Own", "400604 Own", "7003 Count", "9905 Own", "9803 Own", "600501 Own"];
        Player.BuildingUserData.TownHallUserData.QuestTownHall.AddRange(
            new[] { 54, 3068, 4006, 5026, 9012, 9806, 10022 }.Select(id =>
                SavedJson.Read<QuestItemUserData>($$"""{"0":{{id}},"1":1,"2":0,"3":1,"4":1,"5":0}""")!
            )
        );
        if (!joinsBeforeTheNextStart)
            Assert.Equal(earned.Order(), Earned());

        var (heroes, foes, things) = (
            Tables.GetAllHeroStatsBaseInfo(),
            Tables.GetData<EnemyBaseStatConfig>().EnemyBaseStats,
            Tables.GetData<EquipmentBaseStatConfig>().ItemEquipments
        );
        Tables.Set(new HeroBaseStatConfig { HeroBaseStats = [heroes[0] with { Id = 1099 }, .. heroes] });
        Tables.Set(new EnemyBaseStatConfig { EnemyBaseStats = [foes[0] with { Id = 4099 }, .. foes] });
        Tables.Set(
            new EquipmentBaseStatConfig
            {
                ItemEquipments =
                [
                    .. things.Select(thing => thing with { Key = thing.Key with { Id = thing.Key.Id + 50 } }),
                    .. things,
                ],
            }
        );
        Assert.Equal(earned.Order(), Earned());

        static IEnumerable<string> Earned()
        {
            QuestManager.Instance.Initialized();
            return QuestManager
                .Instance.GetQuest<TownHallQuestContainer>()!
                .GetQuests()
                .Where(quest => quest.IsReceived)
                .Select(quest => $"{quest.Victim} {quest.QuestType}")
                .Order();
        }
    }

    [Fact]
    public void Meeting_and_training_heroes_brings_medals_that_raise_the_hall()
    {
        QuestManager.Instance.Initialized();
        var quests = QuestManager.Instance.GetQuest<TownHallQuestContainer>()!;
        Assert.Equal(
            quests.GetQuests().Count,
            quests.GetQuests().Select(quest => TownHallQuestContainer.Say(quest)).Distinct().Count()
        );
        quests.ClaimMedals();
        int before = Player.CurrencyRoamingData.HallMedal;
        Assert.True(before > 0);
        Assert.NotNull(HallWork.Raise());

        RewardUtils.AddReward(new(ResourceType.Hero, 3018, 1), "test");
        Assert.Equal(
            1,
            quests.GetQuests().Single(quest => quest.Victim == 3018 && quest.QuestType == QuestType.Upgrade).CurrentCount
        );
        Player.InventoryUserData.GetHero(3018)!.Level = 45;
        MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(3018, 45));
        var claimed = quests.ClaimMedals();
        Assert.Equal([8, 2], claimed.Select(row => row.Medals));
        Assert.Equal(before + 10, Player.CurrencyRoamingData.HallMedal);
        Assert.Empty(quests.ClaimMedals());

        Assert.Null(HallWork.Raise());
        Assert.Equal((1, before + 2), (Player.BuildingUserData.TownHallUserData.HallLevel, Player.CurrencyRoamingData.HallMedal));
    }

    [Fact]
    public void Whoever_has_met_all_foes_of_the_road_has_earned_every_medal_for_that()
    {
        foreach (int map in Enumerable.Range(1, 30))
        foreach (var wave in Tables.GetAllStageInMap(map, DifficultType.Normal).SelectMany(stage => stage.Waves))
            Player.CampaignUserData.UnlockEnemy(wave.EnemyId);
        QuestManager.Instance.Initialized();
        Assert.All(
            QuestManager
                .Instance.GetQuest<TownHallQuestContainer>()!
                .GetQuests()
                .Where(quest => quest.TargetType == TargetQuestType.EnemyUnlock),
            quest => Assert.True(quest.IsCanReceive, TownHallQuestContainer.Say(quest))
        );
    }

    [Fact]
    public void A_mastery_opens_when_those_before_it_are_far_enough_and_the_academy_teaches_it()
    {
        var academy = Player.BuildingUserData.AcademyUserData;
        academy.BuildingData.BuildingLevel = 1;
        Mastery Of(int id, UnitClass unitClass = UnitClass.Mage) =>
            AcademyTraining.Masteries(unitClass).First(mastery => mastery.Id == id);
        Assert.Null(Of(1).Missing);
        Assert.NotNull(AcademyTraining.Learn(UnitClass.Mage, 1));
        for (int i = 0; i < 5; i++)
        {
            foreach (var price in Of(1).Price)
                RewardUtils.AddReward(price, "test");
            Assert.Null(AcademyTraining.Learn(UnitClass.Mage, 1));
            Assert.All(Of(1).Price, price => Assert.Equal(0, RewardUtils.GetStock(price)));
        }
        Assert.NotNull(Of(2).Missing);
        int before = Of(2).Price[0].ResourceNumber;
        academy.BuildingData.BuildingLevel = 5;
        Assert.Null(Of(2).Missing);
        Assert.NotNull(Of(2, UnitClass.Fighter).Missing);
        Assert.True(Of(2).Price[0].ResourceNumber < before);
        academy.BuildingData.BuildingLevel = 9;
        Assert.Equal(550_000 * 84 / 100, Of(9).Price[0].ResourceNumber);
    }

    [Fact]
    public void An_airship_quest_tells_once_that_it_is_done_and_one_that_ended_before_stays_quiet()
    {
        var (over, running) = (
            new AirshipTakenQuestUserData { TimeComplete = TimeManager.NowInSeconds - 5 },
            new AirshipTakenQuestUserData { TimeComplete = TimeManager.NowInSeconds + 60 }
        );
        Player.BuildingUserData.AirshipUserData.AddTakenQuest(over);
        Player.BuildingUserData.AirshipUserData.AddTakenQuest(running);
        List<AirshipTakenQuestUserData> back = [];
        using var lifetime = new Lifetime();
        MessageManager.Instance.SubscriberGlobal<AirshipQuestCompleteMessage>(
            message => back.Add(message.TakenQuestUserData),
            lifetime
        );

        AirshipManager.Instance.CheckDoingQuest();
        Assert.Empty(back);
        TimeManager.AddTimeServer(61);
        AirshipManager.Instance.CheckDoingQuest();
        AirshipManager.Instance.CheckDoingQuest();
        Assert.Same(running, Assert.Single(back));
    }

    /// <summary>Offers are gone with the day. Before the first voyage can be made, none is drawn.</summary>
    [Fact]
    public void The_airship_calls_while_somebody_at_home_could_leave()
    {
        var airship = Player.BuildingUserData.AirshipUserData;
        airship.BuildingData.BuildingLevel = 1;
        TestGrants.AddHero();
        Assert.False(Calls());
        Assert.Empty(airship.ListQuest);
        TestGrants.ClearMap(3, DifficultType.Normal);
        Assert.True(Calls());
        while (AirshipQuests.Offered.FirstOrDefault(AirshipQuests.CanSail) is { } voyage)
            Assert.Null(AirshipQuests.Sail(voyage, AirshipQuests.Crew(AirshipQuests.Look(voyage))));
        Assert.False(Calls());

        static bool Calls() => UINotify.CanShowNotify(House.Of(TypeBuilding.Airship).Waits);
    }

    [Fact]
    public void A_page_that_is_still_shut_is_not_shown_when_its_house_gets_ready()
    {
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.airship_modal));
        Player.BuildingUserData.AirshipUserData.BuildingData.BuildingLevel = 1;
        Assert.False(ShowsVoyages());
        TestGrants.ClearMap(3, DifficultType.Normal);
        host.Run(() => Navigator.Main.PopAllModalAsync());
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.airship_modal));
        Assert.True(ShowsVoyages());

        bool ShowsVoyages()
        {
            Navigator.Main.TopModal!.Refresh();
            host.Run(0.5f);
            return Navigator.Main.TopModal.Find("swap") != null;
        }
    }

    [Fact]
    public void A_summon_takes_tickets_gives_all_it_shows_and_knows_the_next_one_already()
    {
        RewardUtils.EarnData(MoneyType.HeroGachaTicket, 20, "test");
        var came = Summons.Summon(SummonType.Hero, 10, out _)!;
        var ready = Player.BuildingUserData.TavernUserData.HeroSum10.ToList();
        Assert.Equal((10, 10, 10), (came.Count, ready.Count, Player.CurrencyRoamingData.GetMoney(MoneyType.HeroGachaTicket)));

        came = Summons.Summon(SummonType.Hero, 10, out _)!;
        Assert.Equal(ready.Select(item => item.ResourceId), came.Select(item => item.ResourceId));
        Assert.Null(Summons.Summon(SummonType.Hero, 10, out var why));
        Assert.Equal(MoneyType.HeroGachaTicket, why!.Price!.MoneyType);
    }

    [Fact]
    public void A_call_is_free_again_in_a_tavern_that_stands_open_at_midnight()
    {
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel = 1;
        var tavern = Player.BuildingUserData.TavernUserData;
        tavern.AddSummonFreeNumber(SummonType.Hero);
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_modal));
        Assert.Equal(2, Words());
        tavern.HeroTavernData.NumberFree = 0;
        Player.PostEvent(EventDispatcherIDs.RefreshNewDay);
        host.Run(0.1f);
        Assert.Equal(1, Words());

        // What it is called, and what it costs.
        static int Words() => Check.Says(Navigator.Main.TopModal!.Find("summon 1")!).Count();
    }

    [Fact]
    public void The_last_guest_on_the_stage_stands_a_window_of_another_size()
    {
        int ended = 0;
        SummonReveal show = new(SummonType.Hero, [new(ResourceType.Hero, 3018, 1)], () => ended++);
        host.Run(() => Navigator.Main.OpenAsync(() => show));
        for (int tap = 0; tap < 2; tap++)
        {
            host.Run(0.5f);
            Ui.Tap(new(540, 960));
        }
        Assert.Equal(1, ended);
        Assert.NotNull(show.Build());
    }

    [Theory, InlineData(3001, MoneyType.HeroRateupGachaTicket), InlineData(990108, MoneyType.EidolonGachaTicket)]
    public void A_guest_is_called_with_tickets_of_his_own_and_each_call_brings_his_presents_nearer(int guest, MoneyType ticket)
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar)!.BuildingLevel = 1;
        var call = SummonCall.For(guest);
        Assert.Contains(call, SummonCall.GuestsOf(call.Type));
        Assert.True(call.Chance > 0 && call.Table.Chances(guest).Sum(row => row.Percent) is > 99.9f and < 100.1f);
        Assert.Empty(call.Presents.Take());
        RewardUtils.EarnData(ticket, 10, "test");
        int came = 0;
        SummonCounter.Ask(call, 10, result => came = result.Count);
        Assert.Equal((10, 10, 0), (came, call.Presents.Reached, Player.CurrencyRoamingData.GetMoney(ticket)));
        Assert.NotEmpty(call.Presents.Take());
        Assert.Empty(call.Presents.Take());

        // Who has nothing to buy tickets with is shown his parcels.
        SummonCounter.Ask(call, 1, _ => Assert.Fail("Nothing was left to pay with."));
        host.Run(0.5f);
        Assert.Equal(ScreenIds.rate_up_package_modal, Navigator.Main.TopModal!.Key);
        EventOnlineService.Instance.SetData(new());
        Assert.Null(Summons.Summon(call, 1, out _));
    }

    [Fact]
    public void No_tickets_are_sold_for_a_guest_who_leaves_while_the_player_thinks()
    {
        TestGrants.OpenEvents();
        RewardUtils.EarnData(MoneyType.Gem, 10_000, "test");
        int gems = Player.CurrencyRoamingData.GetMoney(MoneyType.Gem);
        SummonCounter.Ask(SummonCall.For(3001), 10, _ => Assert.Fail("The guest has left."));
        host.Run(0.5f);
        EventOnlineService.Instance.SetData(new());
        Ui.Tap(Check.Reachable().First(thing => thing.Name == "pay").At);
        host.Run(0.5f);
        Assert.Equal((gems, null), (Player.CurrencyRoamingData.GetMoney(MoneyType.Gem), Navigator.Main.TopModal));
    }

    /// <summary>Each has chances and tickets of its own.</summary>
    [Theory, InlineData(3001, 1), InlineData(3001, 10), InlineData(990108, 10)]
    public void What_was_drawn_ahead_for_anybody_goes_to_no_guest_and_waits_for_the_next_call(int guest, int count)
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar)!.BuildingLevel = 1;
        var call = SummonCall.For(guest);
        var (one, ten) = call.Kind.Next(Player.BuildingUserData.TavernUserData);
        ResourceDataExtra drawn = new(MoneyType.Wood, 7);
        (count == 1 ? one : ten).AddRange(Enumerable.Repeat(drawn, count));
        Assert.DoesNotContain(drawn, Call(call));
        var record = Player.EventUserData.GetRateUpData(guest);
        var next = count == 1 ? record.Sum1 : record.Sum10;
        var ahead = next.ToList();
        Assert.All(Call(call.Type), item => Assert.Equal(drawn, item));
        Assert.Equal(count, next.Count);
        Assert.Equal(ahead, next);

        List<ResourceDataExtra> Call(SummonCall who)
        {
            RewardUtils.AddReward(ResourceDataExtra.From(who.Prices.Of(count)), "test");
            return Summons.Summon(who, count, out _)!;
        }
    }

    [Fact]
    public void Who_calls_two_friends_long_enough_gets_the_one_who_is_missing()
    {
        TestGrants.OpenEvents();
        var call = SummonCall.For(990108);
        foreach (int friend in call.Units)
        {
            var gift = Assert.Single(call.Presents.All[^1].Rewards);
            Assert.Equal(new(ResourceType.Eidolon, friend, 1), gift);
            RewardUtils.AddReward(gift, "test");
        }
    }

    [Fact]
    public void A_house_opens_on_the_page_and_with_the_guest_that_one_came_for()
    {
        TestGrants.OpenEvents();
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel = 1;
        host.Run(() => DirectionGoTo.GoTo(SummonCall.For(3001).Place));
        host.Run(0.5f);
        Assert.NotNull(Navigator.Main.TopModal!.Find("bundles"));
        host.Run(() => DirectionGoTo.GoTo(new SummonCall(SummonType.Soulbound).Place));
        host.Run(0.5f);
        Assert.Null(Navigator.Main.TopModal!.Find("guest 0"));
        host.Run(() => DirectionGoTo.GoTo(new SummonCall(SummonType.Pet).Place));
        // The tree is still to be found.
        Assert.Equal(ScreenIds.tavern_modal, Navigator.Main.TopModal!.Key);
    }

    [Fact]
    public void Whoever_chooses_another_house_in_the_air_comes_to_the_last_one()
    {
        Battle.Take(new(ModeType.None));
        var town = host.Run(() => TownScene.Open());
        var far = town.Signs.OrderByDescending(sign => Vector2.Distance(sign.At, town.LeaderAt)).First().Building;
        var first = town.GoTo(far);
        host.Run(0.5f);
        Assert.Equal((true, false), (host.Run(() => town.GoTo(TypeBuilding.TownHall)), host.Run(() => first)));
        host.Step();
        Assert.Equal(TypeBuilding.TownHall, town.With);
    }

    [Fact]
    public void A_chest_in_town_waits_while_the_player_looks_at_something_else()
    {
        Battle.Take(new(ModeType.None));
        var town = host.Run(() => TownScene.Open());
        var chest = Scene.Find<ChestObject>()!;
        chest.Owner.Position = town.LeaderAt;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.whats_on_modal));
        host.Run(2 * chest.Model.TimeTrigger);
        Assert.False(chest.IsOpen);
        host.Run(() => Navigator.Main.PopAllModalAsync());
        host.Run(2 * chest.Model.TimeTrigger);
        Assert.True(chest.IsOpen);
    }
}
