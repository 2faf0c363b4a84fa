/*
 * Checks the medals of the town hall: that old records still belong to the right hero, foe or
 * thing after the tables have grown, that progress with heroes brings medals, and that medals
 * raise the hall. QuestManager.Initialized builds the quests from the tables and the player's
 * records, so the tests call it after they have changed either. Claimed medals go to the player's
 * currency, from which HallWork.Raise takes its price; it returns null when the hall was raised.
 */
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>Medals for all that a town has collected and raised, and what they raise.</summary>
public sealed class HallTests : GameTests
{
    /// <summary>Records of the first games know only the id that their quest had then.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Medals_stay_with_whom_they_were_earned_when_somebody_new_joins(bool joinsBeforeTheNextStart)
    {
        // Each entry is the victim and the quest type that one of the old ids below must lead to,
        // written in the way Earned puts them together.
        string[] earned = ["2001 Own", "300401 Own", "400604 Own", "7003 Count", "9905 Own", "9803 Own", "600501 Own"];
        // With two dollar signs only the doubled braces are filled in, and the single ones belong
        // to the JSON. The records hold a number and no victim, so the victim has to be found from
        // the number.
        Player.BuildingUserData.TownHallUserData.QuestTownHall.AddRange(
            new[] { 54, 3068, 4006, 5026, 9012, 9806, 10022 }.Select(id =>
                SavedJson.Read<QuestItemUserData>($$"""{"0":{{id}},"1":1,"2":0,"3":1,"4":1,"5":0}""")!
            )
        );
        // Without this the records are first read after the tables have changed. With it they are
        // read once before and once after, and the second reading must not move them.
        if (!joinsBeforeTheNextStart)
            Assert.Equal(earned.Order(), Earned());

        var (heroes, foes, things) = (
            Tables.GetAllHeroStatsBaseInfo(),
            Tables.GetData<EnemyBaseStatConfig>().EnemyBaseStats,
            Tables.GetData<EquipmentBaseStatConfig>().ItemEquipments
        );
        // The newcomers are put in front, so everybody else moves one place down. A medal that was
        // found by its place in the table would now go to a neighbour.
        Tables.Set(new HeroBaseStatConfig { HeroBaseStats = [heroes[0] with { Id = 1099 }, .. heroes] });
        Tables.Set(new EnemyBaseStatConfig { EnemyBaseStats = [foes[0] with { Id = 4099 }, .. foes] });
        // Here all things are doubled with ids 50 higher, and the copies stand first. The old ones
        // move down by the whole length of the table.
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

        // Builds the quests anew from whatever tables are set at the moment, and sorts the result,
        // as the order of the quests has changed with the tables.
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
        // No two quests may read the same, or the player couldn't tell them apart.
        Assert.Equal(
            quests.GetQuests().Count,
            quests.GetQuests().Select(quest => TownHallQuestContainer.Say(quest)).Distinct().Count()
        );
        // Takes what the starting player has earned already, so that later claims hold only what
        // the new hero brings.
        quests.ClaimMedals();
        int before = Player.CurrencyRoamingData.HallMedal;
        Assert.True(before > 0);
        Assert.NotNull(HallWork.Raise());

        RewardUtils.AddReward(new(ResourceType.Hero, 3018, 1), "test");
        Assert.Equal(
            1,
            quests.GetQuests().Single(quest => quest.Victim == 3018 && quest.QuestType == QuestType.Upgrade).CurrentCount
        );
        // The level is written straight into the record, so the message that goes with an upgrade
        // has to be sent by hand for the quests to count it.
        Player.InventoryUserData.GetHero(3018)!.Level = 45;
        MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(3018, 45));
        var claimed = quests.ClaimMedals();
        // 8 and 2 medals make the 10 that are added below. The raise then costs 8, which leaves
        // before + 2.
        Assert.Equal([8, 2], claimed.Select(row => row.Medals));
        Assert.Equal(before + 10, Player.CurrencyRoamingData.HallMedal);
        Assert.Empty(quests.ClaimMedals());

        Assert.Null(HallWork.Raise());
        Assert.Equal((1, before + 2), (Player.BuildingUserData.TownHallUserData.HallLevel, Player.CurrencyRoamingData.HallMedal));
    }

    [Fact]
    public void Whoever_has_met_all_foes_of_the_road_has_earned_every_medal_for_that()
    {
        // The foes are met before the quests are built, so the quests must count what is in the
        // record already. Foes that stand in several waves are simply unlocked again.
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
}
