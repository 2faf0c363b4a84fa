/*
 * Checks which advice a beaten player gets and in which order. Advice.All is read for its names,
 * while Advice.Now is read after a tower order was taken by Battle, since the advice to swap
 * heroes depends on the tower and its team. The tests give heroes from those the player doesn't
 * own yet, set their levels by hand and look for names in the text.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Modes.Towers;
using Emberhold.Teams;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What a beaten player hears.</summary>
public sealed class AdviceTests : GameTests
{
    [Fact]
    public void What_can_be_done_now_comes_before_what_always_helps()
    {
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
        // A legendary hero who is not owned yet, so that giving him later really puts somebody new
        // at home.
        int home = Player
            .InventoryUserData.HeroItems.First(hero => !hero.Unlock && hero.RarityType == RarityType.Legendary)
            .HeroId;
        string[] plain = Names();
        Assert.DoesNotContain("button/sweep", plain);

        RewardUtils.AddRewards(
            [new(MoneyType.HeroExp, 5000), new(MoneyType.Gold, 5000), new(MoneyType.Bread, 60), new(MoneyType.TinyGoldChest, 1)],
            "test"
        );
        RewardUtils.AddReward(new(ResourceType.Hero, home, 1), "test");
        Player.CampaignUserData.SetStarCampaign(1, 1, DifficultType.Normal, 111);
        string[] now = Names();
        // With a free place in the team, filling it comes first; in a full team levelling up does.
        Assert.Equal(
            team.GetNumberHeroInTeam() < Player.FormationUserData.MaxHero
                ? ["button/team", "button/level_up"]
                : ["button/level_up", "button/team"],
            now[..2]
        );
        Assert.Contains("town/name_btn_bag", now);
        Assert.Contains("button/sweep", now);

        // Copied into an array at each call, so the names taken before the rewards don't change
        // with them.
        static string[] Names() => [.. Advice.All.Select(advice => advice.Name)];
    }

    [Fact]
    public void The_beaten_team_keeps_its_only_healer_and_gets_nobody_whose_blows_are_not_felt()
    {
        Player.FormationUserData.SetMaxHero(3);
        // The tank comes first in others and a third mage second; the checks below go by these
        // places.
        int[] mages = [.. Of(UnitClass.Mage).Take(2)],
            others = [.. Of(UnitClass.Tanker).Take(1), .. Of(UnitClass.Mage).Skip(2).Take(1)];
        int healer = Of(UnitClass.Supporter).First();
        foreach (int hero in mages.Concat(others).Append(healer))
            RewardUtils.AddReward(new(ResourceType.Hero, hero, 1), "test");
        foreach (int hero in mages.Append(others[1]))
            Player.InventoryUserData.GetHero(hero)!.Level = 20;
        Player.InventoryUserData.GetHero(others[0])!.Level = 60;
        // Replaces the 20 from the loop. Now the tank is the strongest at home, the mage next, and
        // both are above the two mages in the team.
        Player.InventoryUserData.GetHero(others[1])!.Level = 40;
        foreach (var type in new[] { FormationType.Tower, FormationType.Agony })
            Player.FormationUserData.GetFormationData(type).SetTeam([healer, .. mages], [], []);

        Assert.Equal(others[0], Joins(TowerModeType.MainTower));
        // The tank has the higher level but isn't named for this tower; the mage is.
        Assert.Equal(others[1], Joins(TowerModeType.Agony));

        // Takes the order first, because Advice.Now answers for the battle that was taken last.
        // Single makes the test fail if there is no swap or more than one, or if the text names
        // both candidates.
        int Joins(TowerModeType tower)
        {
            Battle.Take(new TowerOrder(tower, 1));
            string text = Advice.Now.Single(advice => advice.Icon == "swap").Text;
            Assert.DoesNotContain(LocalizeUtils.GetNameHero(healer), text);
            return others.Single(hero => text.Contains(LocalizeUtils.GetNameHero(hero)));
        }
    }

    [Fact]
    public void A_better_healer_is_recommended_though_the_strongest_at_home_finds_no_place()
    {
        Player.FormationUserData.SetMaxHero(3);
        int[] healers = [.. Of(UnitClass.Supporter).Take(2)];
        int mage = Of(UnitClass.Mage).First(),
            fighter = Of(UnitClass.Fighter).First(),
            tank = Of(UnitClass.Tanker).First();
        // The team is all at level 1. The healer at home has 40 and the tank 80, so a choice by
        // level alone would name the tank.
        foreach (var (hero, level) in new[] { (healers[0], 1), (mage, 1), (fighter, 1), (healers[1], 40), (tank, 80) })
        {
            RewardUtils.AddReward(new(ResourceType.Hero, hero, 1), "test");
            Player.InventoryUserData.GetHero(hero)!.Level = level;
        }
        Player.FormationUserData.GetFormationData(FormationType.Tower).SetTeam([healers[0], mage, fighter], [], []);
        Battle.Take(new TowerOrder(TowerModeType.MainTower, 1));

        string text = Advice.Now.Single(advice => advice.Icon == "swap").Text;

        // Both names must be there: who goes out and who comes in.
        Assert.All(healers, healer => Assert.Contains(LocalizeUtils.GetNameHero(healer), text));
    }

    /// <summary>
    /// The levels are 100 for mages, 60 for fighters and 20 for the healer. In the main tower the
    /// three strongest go; in each of the other two one class stays at home in spite of its level,
    /// and the healer fills the place.
    /// </summary>
    [Theory]
    [InlineData(TowerModeType.MainTower, FormationType.Tower, UnitClass.Mage, UnitClass.Mage, UnitClass.Fighter)]
    [InlineData(TowerModeType.Agony, FormationType.Agony, UnitClass.Mage, UnitClass.Mage, UnitClass.Supporter)]
    [InlineData(TowerModeType.Misery, FormationType.Misery, UnitClass.Fighter, UnitClass.Fighter, UnitClass.Supporter)]
    public void The_team_that_is_chosen_for_a_tower_can_do_something_there_and_needs_no_advice(
        TowerModeType tower,
        FormationType type,
        params UnitClass[] wanted
    )
    {
        Player.FormationUserData.SetMaxHero(3);
        foreach (
            var (kind, number, level) in new[]
            {
                (UnitClass.Mage, 2, 100),
                (UnitClass.Fighter, 2, 60),
                (UnitClass.Supporter, 1, 20),
            }
        )
        foreach (int hero in Of(kind).Take(number).ToList())
        {
            RewardUtils.AddReward(new(ResourceType.Hero, hero, 1), "test");
            Player.InventoryUserData.GetHero(hero)!.Level = level;
        }
        host.Run(() => TeamFormationModal.Open(type));
        Navigator.Main.TopModal!.Find("auto")!.Tap();

        // Both sides are sorted, so only the classes count and not the places in the team.
        Assert.Equal(
            wanted.Order(),
            Player
                .FormationUserData.GetFormationData(type)
                .TeamHeroes.Select(hero => Tables.GetHeroStatsBaseInfo(hero)!.ClassHero)
                .Order()
        );
        Battle.Take(new TowerOrder(tower, 1));
        Assert.DoesNotContain(Advice.Now, advice => advice.Icon == "swap");
    }

    /// <summary>
    /// Filters while it is read, and giving a hero changes what it filters by. Callers therefore
    /// copy the numbers before they hand out rewards. Heroes without base stats match no class.
    /// </summary>
    private static IEnumerable<int> Of(UnitClass wanted) =>
        Player
            .InventoryUserData.HeroItems.Where(hero => !hero.Unlock)
            .Select(hero => hero.HeroId)
            .Where(hero => Tables.GetHeroStatsBaseInfo(hero)?.ClassHero == wanted);
}
