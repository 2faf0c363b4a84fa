/*
 * Follows airship voyages from the offer to the reward: when the house calls the player, who can
 * sail, when a ship is back and what is shown for it. Most tests go through AirshipQuests, where
 * Look finds what an offer stands for, Crew picks who goes, Sail sends them and Claim pays out.
 * Sail returns null when it worked and Claim returns null when there is nothing to pay. The server
 * clock is moved by hand, so that no test waits for a ship.
 */
using Emberhold.Qa;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.Town.Airship;

namespace Emberhold.Tests;

public sealed class AirshipTests : GameTests
{
    [Fact]
    public void An_airship_quest_tells_once_that_it_is_done_and_one_that_ended_before_stays_quiet()
    {
        // One voyage ended five seconds before the first check, the other ends in a minute. Only
        // an end that comes between two checks is to be told.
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
        // 61 seconds take the clock past the 60 of the running voyage. The second check after that
        // must add nothing, which Assert.Single proves.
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
        // Every voyage sent takes its crew from home, until no offer can be manned. Should Sail
        // refuse one that CanSail allowed, the assert ends the test where the loop would go on
        // forever.
        while (AirshipQuests.Offered.FirstOrDefault(AirshipQuests.CanSail) is { } voyage)
            Assert.Null(AirshipQuests.Sail(voyage, AirshipQuests.Crew(AirshipQuests.Look(voyage))));
        Assert.False(Calls());

        static bool Calls() => UINotify.CanShowNotify(House.Of(TypeBuilding.Airship).Waits);
    }

    [Fact]
    public void A_page_that_is_still_shut_is_not_shown_when_its_house_gets_ready()
    {
        // The page is opened while the house isn't built and stays open while it is. Even a
        // refresh must not show voyages before the map is cleared, and after that the page is
        // opened anew.
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.airship_modal));
        Player.BuildingUserData.AirshipUserData.BuildingData.BuildingLevel = 1;
        Assert.False(ShowsVoyages());
        TestGrants.ClearMap(3, DifficultType.Normal);
        host.Run(() => Navigator.Main.PopAllModalAsync());
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.airship_modal));
        Assert.True(ShowsVoyages());

        // The refresh needs some frames before its result can be searched. The widget "swap"
        // stands for the list of voyages.
        bool ShowsVoyages()
        {
            Navigator.Main.TopModal!.Refresh();
            host.Run(0.5f);
            return Navigator.Main.TopModal.Find("swap") != null;
        }
    }

    [Fact]
    public void Who_sails_is_away_until_the_ship_is_back_and_it_pays_once()
    {
        Player.BuildingUserData.AirshipUserData.BuildingData.BuildingLevel = 1;
        foreach (var hero in Player.InventoryUserData.HeroItems)
            Player.InventoryUserData.UnlockHero(hero.HeroId);
        var quest = AirshipQuests.Offered[0];
        int[] crew = AirshipQuests.Crew(AirshipQuests.Look(quest));

        Assert.Null(AirshipQuests.Sail(quest, crew));
        // The quest is taken already, so the same call now gives a reason instead of null.
        Assert.NotNull(AirshipQuests.Sail(quest, crew));
        Assert.DoesNotContain(AirshipQuests.WhoFits(AirshipQuests.Look(quest)), hero => crew.Contains(hero.HeroId));
        Assert.Null(AirshipQuests.Claim(out _));
        Assert.Single(AirshipQuests.Taken);

        // The clock moves by exactly the time required, so a ship counts as back at that very
        // second and not one later.
        TimeManager.AddTimeServer(AirshipQuests.Look(quest).TimeRequired);
        Assert.NotEmpty(AirshipQuests.Claim(out _)!);
        Assert.Null(AirshipQuests.Claim(out _));
        Assert.Empty(AirshipQuests.Taken);
    }

    [Fact]
    public void What_several_ships_bring_of_one_kind_is_shown_as_one()
    {
        PopupUtils.ShowPopupReward([new(MoneyType.Wood, 30), new(MoneyType.Wood, 30)]);
        // One toast with the sum of 60, and not two with 30 each.
        Assert.Contains("60", string.Join(' ', Check.Says((Widget)Assert.Single(Navigator.Main.Toasts).Owner!)));
    }

    [Fact]
    public void Airship_quests_that_there_are_no_more_are_forgotten()
    {
        var airship = Player.BuildingUserData.AirshipUserData;
        var known = AirshipQuests.Offered[0];
        // Three kinds of leftovers: an offer with an unknown id, one with a known id but a class
        // too many, and a taken quest with an unknown id. Complete has to drop them all and keep
        // the good offer in first place.
        airship.AddQuest(new() { QuestId = 999 });
        airship.AddQuest(new() { QuestId = known.QuestId, ClassRequired = [.. known.ClassRequired, 0] });
        airship.AddTakenQuest(new() { QuestId = -1, HeroId = [1001] });

        Player.Complete();

        Assert.Equal((known, 0), (AirshipQuests.Offered[0], AirshipQuests.Taken.Count));
        // Look must find something for each offer that is left; one that was forgotten by the
        // tables would fail here.
        Assert.All(AirshipQuests.Offered, quest => AirshipQuests.Look(quest));
    }
}
