/*
 * Checks life in town: building, shortening and calling off work, the windows that go with it,
 * bread, masteries, and walking about the scene. BuildingManager.Start and Collect, and
 * AcademyTraining.Learn, return null or a reward as their answer, so a null from Start or Learn
 * means that it worked, while a null from Collect means that nothing was fetched. Work ends when
 * the server time has passed EndUpgradeTime and CheckBuildingUpgrade has seen it, so the tests
 * move the clock and then check. Those about the scene first call Battle.Take without a mode and
 * then open TownScene.
 */
using System.Numerics;
using Emberhold.App;
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Town;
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
        // Earns exactly what the next level costs, so whatever is missing later was taken by the
        // work.
        foreach (var material in next.MaterialUpgrades)
            RewardUtils.EarnData((MoneyType)material.ResourceId, material.ResourceNumber, "test");
        Player.InfoUserData.PlayerLevel = 100;
        int Held() => next.MaterialUpgrades.Sum(material => Player.CurrencyRoamingData.GetMoney((MoneyType)material.ResourceId));
        int before = Held();

        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.Bakery));
        // Refused, because the work is going on already.
        Assert.NotNull(BuildingManager.Instance.Start(TypeBuilding.Bakery));
        BuildingManager.Instance.Cancel(TypeBuilding.Bakery);
        // Cancelled a second time on purpose: the materials may come back only once, or Held would
        // be above what it was before.
        BuildingManager.Instance.Cancel(TypeBuilding.Bakery);
        Assert.Equal((before, 0), (Held(), record.BuildingLevel));

        BuildingManager.Instance.Start(TypeBuilding.Bakery);
        // One second beyond the end. The level goes up only in the check that follows, which also
        // sets EndUpgradeTime back to 0.
        TimeManager.AddTimeServer(next.UpgradeTime + 1);
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Equal((1, 0), (record.BuildingLevel, record.EndUpgradeTime));
        Assert.True(BuildingManager.HasGrown(TypeBuilding.Bakery));
        // It was built in that town, and not in one that takes its place.
        BaseUserData.SetInstance(new());
        Assert.False(BuildingManager.HasGrown(TypeBuilding.Bakery));
    }

    /// <summary>It was seen once more while the feast left.</summary>
    [Fact]
    public void Behind_the_feast_of_a_finished_house_its_site_is_gone()
    {
        var record = Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!;
        (record.EndUpgradeTime, record.IsFromThisRun) = (TimeManager.NowInSeconds + 60, true);
        // Opens the house on its upgrade tab, where "shorten" is shown as long as the work goes
        // on.
        host.Run(() => BuildingModal.Open(ScreenIds.tavern_modal, "button/tab_upgrade", guest: 0));
        var page = Navigator.Main.TopModal!;
        Assert.NotNull(page.Find("shorten"));
        TimeManager.AddTimeServer(61);
        BuildingManager.Instance.CheckBuildingUpgrade();
        host.Run(1);
        Assert.IsType<BuildingFinishedModal>(Navigator.Main.TopModal);
        // The page is still held here though the feast covers it. It must have been drawn again
        // below, without the site.
        Assert.Null(page.Find("shorten"));
    }

    [Fact]
    public void Whoever_builds_stands_only_once_on_a_wide_page()
    {
        Ui.Resize(2160, 1440);
        var record = Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!;
        (record.BuildingLevel, record.EndUpgradeTime) = (1, TimeManager.NowInSeconds + 60);
        host.Run(() => BuildingModal.Open(ScreenIds.tavern_modal, "button/tab_upgrade", guest: 0));
        host.Run(0.5f);
        // Climbs from the button to the topmost widget, so that the figures are counted in all
        // that is shown and not just beside the button.
        Widget page = Navigator.Main.TopModal!.Find("shorten")!;
        while (page.Parent is Widget around)
            page = around;
        Assert.Single(Below(page).OfType<Figure>());
    }

    [Fact]
    public void A_locked_tab_of_a_house_says_what_opens_it()
    {
        Player.GetBuildingUpgradeDataByType(TypeBuilding.Altar)!.BuildingLevel = 1;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.altar_modal));
        // The altar stands at its first level, where this tab is still shut. The tap must explain
        // itself in one toast.
        Tap("tab chain-link");
        Assert.Single(Navigator.Main.Toasts);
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
        // Covers both ends. 14 and 999 come down to 10 and -3 goes up to 0, while the town hall
        // goes from 0 to 1, since a new town already has it. Whatever end time was saved, from -1
        // to the highest long, no work may be left.
        var record = Player.GetBuildingUpgradeDataByType(building)!;
        (record.BuildingLevel, record.EndUpgradeTime) = (saved, end);
        // Complete comes before the check, so that the check meets a record already within bounds
        // and adds no level for the damaged end time.
        Player.Complete();
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Equal((level, 0), (record.BuildingLevel, record.EndUpgradeTime));
    }

    [Fact]
    public void A_home_where_nothing_changes_is_not_laid_out_anew()
    {
        host.Run(() => HomeScene.Open(TabHomeIds.Heroes));
        host.Step();
        // The probe hangs in the content of the screen, so it is settled whenever that content is
        // laid out.
        var seen = new Counting { Parent = ((ViewBox)Navigator.Main.Screen!.Owner!).Content };
        host.Step();
        int before = seen.Layouts;
        for (int i = 0; i < 10; i++)
            host.Step();
        // The count must be above 0, or a probe that was never reached would pass with 0 equal to
        // 0. After that ten quiet steps may add nothing.
        Assert.Equal((true, before), (before > 0, seen.Layouts));
    }

    /// <summary>
    /// Takes no room and paints nothing, so it doesn't change the page that it watches. It counts
    /// how often it is given its place.
    /// </summary>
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
        // The work is set straight into the record, to end in ten seconds, so no materials or
        // player level are needed.
        record.EndUpgradeTime = TimeManager.NowInSeconds + 10;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.tavern_modal));
        // There is nothing left to call off when it is done.
        PopupUtils.ShowPopupYesNo("?", () => BuildingManager.Instance.Cancel(TypeBuilding.Tavern));
        host.Run(1);
        TimeManager.AddTimeServer(11);
        BuildingManager.Instance.CheckBuildingUpgrade();
        host.Run(2);
        // The finished house has pushed the question about calling off aside. Because it was shown
        // at once, HasGrown no longer reports it as news.
        Assert.Equal(
            (ScreenIds.upgrade_building_complete_modal, false),
            (Navigator.Main.TopModal?.Key, BuildingManager.HasGrown(TypeBuilding.Tavern))
        );

        // Coming back to the same house must show the house itself, and not the feast a second
        // time.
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
        // Bread is brought close to what the bin holds before any is collected, to see that the
        // first bread of the quest is added all the same.
        RewardUtils.EarnData(MoneyType.Bread, 199, "test");
        BuildingManager.Instance.Start(TypeBuilding.Bakery);
        TimeManager.AddTimeServer(next.UpgradeTime + 1);
        BuildingManager.Instance.CheckBuildingUpgrade();

        QuestManager.Instance.Initialized();
        // The house has only just been finished, so the oven is empty and there is nothing to
        // fetch without the quest.
        Assert.Null(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Assert.Equal(199, Player.CurrencyRoamingData.Bread);
        var chain = QuestManager.Instance.GetQuest<MainQuestContainer>()!;
        // Puts the player at the first main quest in the table that asks to earn something. The
        // same oven now gives 12.
        Player.DailyUserData.MainQuestUserData.QuestId = Array
            .Find(Tables.GetData<MainQuestConfig>().QuestLevelData, quest => quest.QuestType == QuestType.Earn)!
            .QuestId;
        Assert.Equal(new(MoneyType.Bread, 12), BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        // The gift is made only once, even though the quest hasn't been claimed yet. 199 + 12 is
        // all that arrives, and it is enough to finish the quest.
        Assert.Null(BuildingManager.Instance.Collect(TypeBuilding.Bakery, out _));
        Assert.Equal((199 + 12, true), (Player.CurrencyRoamingData.Bread, chain.Current!.IsCanReceive));
    }

    [Fact]
    public void Whoever_hears_from_no_server_can_build_and_gets_the_first_bread()
    {
        // Begins again without a time from a server. The player and the screens have to be set up
        // once more after that.
        Host.Begin();
        new SceneObject("screens", Scene.Root).Add<ScreenNavigator>();
        Player.Complete();
        QuestManager.Instance.Initialized();
        BuildingManager.Instance.CheckBuildingUpgrade();
        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.Tavern));
        // No clock is moved and no check is called here. The time must pass and the work must end
        // just by running the host, with two seconds to spare.
        host.Run(BuildingManager.Next(TypeBuilding.Tavern)!.UpgradeTime + 2);
        Assert.Equal(1, Player.GetBuildingUpgradeDataByType(TypeBuilding.Tavern)!.BuildingLevel);

        // The bakery is set up by hand, as this part is only about the bread: nothing without the
        // quest, something with it.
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
        // The player's level is high enough, so only the materials are missing here.
        Assert.False(BuildingManager.CanStart(TypeBuilding.TownHall));
        foreach (var material in BuildingManager.Next(TypeBuilding.TownHall)!.MaterialUpgrades)
            RewardUtils.EarnData((MoneyType)material.ResourceId, material.ResourceNumber, "test");
        Assert.True(BuildingManager.CanStart(TypeBuilding.TownHall));
        Assert.Null(BuildingManager.Instance.Start(TypeBuilding.TownHall));
        // Work has begun, so there is nothing more to start, whatever is left in the stores.
        Assert.False(BuildingManager.CanStart(TypeBuilding.TownHall));
    }

    [Fact]
    public void A_mastery_opens_when_those_before_it_are_far_enough_and_the_academy_teaches_it()
    {
        var academy = Player.BuildingUserData.AcademyUserData;
        academy.BuildingData.BuildingLevel = 1;
        // Looks the mastery up anew at each call, so Missing and Price follow the levels that the
        // test has changed in between.
        Mastery Of(int id, UnitClass unitClass = UnitClass.Mage) =>
            AcademyTraining.Masteries(unitClass).First(mastery => mastery.Id == id);
        Assert.Null(Of(1).Missing);
        // Nothing stands before this mastery, but it can't be paid for yet, so the answer is a
        // reason.
        Assert.NotNull(AcademyTraining.Learn(UnitClass.Mage, 1));
        for (int i = 0; i < 5; i++)
        {
            // The price is read again in each round, as it belongs to the next level. Exactly that
            // much is given, so the stock must be back at 0 after learning.
            foreach (var price in Of(1).Price)
                RewardUtils.AddReward(price, "test");
            Assert.Null(AcademyTraining.Learn(UnitClass.Mage, 1));
            Assert.All(Of(1).Price, price => Assert.Equal(0, RewardUtils.GetStock(price)));
        }
        // Five levels in the first mastery aren't enough while the academy is still at level 1. At
        // level 5 the second one opens.
        Assert.NotNull(Of(2).Missing);
        int before = Of(2).Price[0].ResourceNumber;
        academy.BuildingData.BuildingLevel = 5;
        Assert.Null(Of(2).Missing);
        // What the mages have learned counts for them alone; the fighters have not begun with
        // their first mastery.
        Assert.NotNull(Of(2, UnitClass.Fighter).Missing);
        // The price of the same step falls as the academy grows. At level 9 the mastery below
        // costs 84 of every 100, so 462,000 instead of 550,000.
        Assert.True(Of(2).Price[0].ResourceNumber < before);
        academy.BuildingData.BuildingLevel = 9;
        Assert.Equal(550_000 * 84 / 100, Of(9).Price[0].ResourceNumber);
    }

    [Fact]
    public void Whoever_chooses_another_house_in_the_air_comes_to_the_last_one()
    {
        Battle.Take(new(ModeType.None));
        var town = host.Run(() => TownScene.Open());
        // The house farthest from the leader, so that the way there is still going on after half a
        // second.
        var far = town.Signs.OrderByDescending(sign => Vector2.Distance(sign.At, town.LeaderAt)).First().Building;
        var first = town.GoTo(far);
        host.Run(0.5f);
        // The parts are worked out from left to right: the second way is finished first and gives
        // true, then the first one, which was broken off, gives false.
        Assert.Equal((true, false), (host.Run(() => town.GoTo(TypeBuilding.TownHall)), host.Run(() => first)));
        host.Step();
        Assert.Equal(TypeBuilding.TownHall, town.With);
    }

    [Fact]
    public void At_dusk_the_town_stands_until_the_next_one_does()
    {
        Battle.Take(new(ModeType.None));
        // The scene takes day or night from this clock. Noon opens it by day, and 23 o'clock below
        // makes the next one a night.
        Time.WallClock = () => new(2026, 5, 4, 12, 0, 0, default);
        var day = host.Run(() => TownScene.Open());
        Assert.NotNull(PathMap.Current);
        Time.WallClock = () => new(2026, 5, 4, 23, 0, 0, default);
        // Not waited for, so that the test can look in between the steps. The old town must stay
        // live until the new one is ready, or there would be a moment with no town at all.
        var dusk = TownScene.Open(day);
        while (!dusk.IsCompleted)
        {
            Assert.True(day.IsLive);
            host.Step();
        }
        var night = host.Run(() => dusk);
        Assert.Equal((false, true, true), (day.IsLive, night.IsLive, night.IsNight));
    }

    [Fact]
    public void Whoever_leads_the_team_walks_in_town()
    {
        Battle.Take(new(ModeType.None));
        var town = host.Run(() => TownScene.Open());
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        foreach (int hero in new[] { 1, 1001, 3018 })
        {
            team.SetTeamHero(team.LeadSlot, hero);
            // The change is made in the formation alone, and the town takes it over when it is
            // dressed again. The look is then named after the hero's id.
            town.Dress();
            Assert.Equal($"{hero}", town.LeaderLook);
        }
    }

    [Fact]
    public void A_chest_in_town_waits_while_the_player_looks_at_something_else()
    {
        Battle.Take(new(ModeType.None));
        var town = host.Run(() => TownScene.Open());
        var chest = Scene.Find<ChestObject>()!;
        // The chest is placed where the leader stands, so nobody has to walk and only the waiting
        // time decides.
        chest.Owner.Position = town.LeaderAt;
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.whats_on_modal));
        // Twice the time it needs to open, and still it must stay shut, because a modal covers the
        // town. The same time without the modal opens it.
        host.Run(2 * chest.Model.TimeTrigger);
        Assert.False(chest.IsOpen);
        host.Run(() => Navigator.Main.PopAllModalAsync());
        host.Run(2 * chest.Model.TimeTrigger);
        Assert.True(chest.IsOpen);
    }
}
