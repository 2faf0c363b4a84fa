using Emberhold.Battles;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>What a beaten player hears.</summary>
public sealed class AdviceTests : GameTests
{
    [Fact]
    public void What_can_be_done_now_comes_before_what_always_helps()
    {
        var team = Player.FormationUserData.GetFormationData(FormationType.Campaign);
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
        Assert.Equal(
            team.GetNumberHeroInTeam() < Player.FormationUserData.MaxHero
                ? ["button/team", "button/level_up"]
                : ["button/level_up", "button/team"],
            now[..2]
        );
        Assert.Contains("town/name_btn_bag", now);
        Assert.Contains("button/sweep", now);

        static string[] Names() => [.. Advice.All.Select(advice => advice.Name)];
    }
}
