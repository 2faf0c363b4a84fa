/*
 * Checks how quests count, pay and move on, from a single one up to the daily, main and
 * achievement quests in play. The small tests build a quest with Make and no container, so they
 * call Init themselves where it has to hear events, and CleanEventQuest to end that. The others
 * call Begin for a new player with the full tables, then post events or tap through the windows
 * and read the shared QuestManager. Dispose puts the empty tables back for the tests that follow.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Modes.Dungeons;
using Emberhold.Qa;
using Emberhold.Quests;
using Emberhold.Shared;
using Target = Emberhold.Core.TargetQuestType;

namespace Emberhold.Tests;

public sealed class QuestTests : PlayerTests
{
    private const long Day = 86400;

    private static QuestManager Quests => QuestManager.Instance;

    /// <summary>
    /// Looked up on each use, so that it is the present chain also after the quests were
    /// initialized again.
    /// </summary>
    private static MainQuestContainer Chain => Quests.GetQuest<MainQuestContainer>()!;

    public override void Dispose()
    {
        EmptyTables.Open();
        base.Dispose();
    }

    [Fact]
    public void A_ladder_pays_every_level_that_the_count_has_passed()
    {
        // Level 1 pays one gem, level 2 two and level 3 three, so the amount tells which level was
        // paid.
        ResourceDataExtra[][] pays =
        [
            .. Enumerable.Range(1, 3).Select(level => new[] { new ResourceDataExtra(MoneyType.Gem, level) }),
        ];
        var quest = Make(
            QuestType.Complete,
            Target.AnyStage,
            [new(0, 10, [], pays[0]), new(1, 20, [], pays[1]), new(2, 30, [], pays[2])]
        );
        // 25 has passed the levels at 10 and 20 but not the one at 30. Completing the first level
        // must not lower the count to its 10, or the second would be lost.
        quest.CurrentCount = 25;
        // An operator who completes it takes nothing away.
        quest.SetCompleteProgress();
        Assert.Equal([1, 2], quest.GetRewardAllLevelComplete().Select(reward => reward.ResourceNumber));
        // Both passed levels were paid in one call, and the quest now stands at its third, which
        // asks for 30 and keeps the 25.
        Assert.Equal((30, 25, false), (quest.Count, quest.CurrentCount, quest.IsComplete));

        // On the last level it does raise the count, from 25 to 30. That level is paid once, and
        // then nothing is left.
        quest.SetCompleteProgress();
        Assert.Equal([3], quest.GetRewardAllLevelComplete().Select(reward => reward.ResourceNumber));
        Assert.Empty(quest.GetRewardAllLevelComplete());
    }

    [Fact]
    public void Shards_with_the_number_of_a_currency_are_not_that_currency()
    {
        // The quest asks for the number of Bread. A fragment can carry the same number, so the
        // type has to be compared as well: of 5 fragments and 3 pieces of money just the 3 count.
        var quest = Make(QuestType.Spent, Target.ConsumableItem, [new(0, 20, [(int)MoneyType.Bread], [])]);
        quest.Init();
        foreach (var (type, spent) in new[] { (ResourceType.Fragment, 5), (ResourceType.Money, 3) })
            Player.PostEvent(EventDispatcherIDs.SpentConsumableItem, new ResourceDataExtra(type, (int)MoneyType.Bread, spent));
        Assert.Equal(3, quest.CurrentCount);
        // The quest has listened since Init and belongs to no container that would stop it.
        quest.CleanEventQuest();
    }

    /// <summary>The game may be closed before the window with the result is.</summary>
    [Fact]
    public void A_fight_counts_with_its_result_and_once()
    {
        // The battle is put in place first, because the messages below don't say which mode was
        // played.
        Battle.Take(new(ModeType.Arena));
        var quest = Make(QuestType.Play, Target.ArenaMode, [new(0, 5, [], [])]);
        quest.Init();
        List<int> counts = [];
        foreach (var turn in new[] { GameStateEventType.StartStage, GameStateEventType.LoseStage, GameStateEventType.QuitGame })
        {
            MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(turn));
            counts.Add(quest.CurrentCount);
        }
        // The start counts nothing, the lost fight counts one, and quitting after the result must
        // not count it a second time.
        Assert.Equal([0, 1, 1], counts);
        quest.CleanEventQuest();
    }

    [Fact]
    public void A_table_that_grew_goes_on_above_and_one_that_shrank_still_shows_its_end()
    {
        // The record of someone who had finished and been paid for level 0 with a count of 12,
        // when there was no level after it.
        var saved = new QuestItemUserData(1) { Count = 12, Level = 0 };
        (saved.Receive, saved.Complete) = (1, 1);
        QuestData[] levels = [new(0, 10, [], [new(MoneyType.Gem, 1)]), new(1, 20, [], [new(MoneyType.Gem, 2)])];
        var grown = Make(QuestType.Complete, Target.AnyStage, levels, saved);
        // The new second level is open: it asks for 20, and the old payment doesn't mark it as
        // received.
        Assert.Equal((20, false), (grown.Count, grown.IsReceived));

        // Level 7 is far beyond the two levels of the table, so the quest falls back to the last
        // one instead of reading past the end.
        saved.Level = 7;
        Assert.Equal(20, Make(QuestType.Complete, Target.AnyStage, levels, saved).Count);
    }

    [Fact]
    public void Somebody_counts_every_quest_of_the_tables()
    {
        Begin();
        QuestListConfig?[] lists =
        [
            Tables.GetData<DailyQuestConfig>(),
            Tables.GetData<WeeklyQuestConfig>(),
            Tables.GetData<MainQuestConfig>(),
            Tables.GetData<AchievementQuestConfig>(),
            Tables.GetData<ArenaAchievementConfig>(),
            Tables.GetData<WorldBossAchievementConfig>(),
            Tables.GetData<EidolonEventQuestConfig>(),
        ];
        // A row whose pair of types has no kind could never be counted. The query gives back the
        // pairs themselves, so a failure names them.
        Assert.Empty(
            from row in lists.SelectMany(list => list!.QuestLevelData)
            where QuestKind.Find(row.QuestType, row.TargetQuestType) == null
            select (row.QuestType, row.TargetQuestType)
        );
    }

    [Fact]
    public void A_day_of_errands_is_counted_paid_once_and_begins_anew()
    {
        Begin();
        // Puts the player at the seventh day of the first week, and the refresh then takes the
        // others through a new day.
        Player.EventUserData.NewbieUserData.CurrentDay = 7;
        Player.RefreshNewDayData();
        var daily = Quests.GetQuest(QuestContainerIds.Daily)!;
        // Who has been here for a week still comes home on different days of this one.
        Assert.Equal(1, Quests.GetQuest(QuestContainerIds.Weekly)!.GetQuest(0)!.CurrentCount);
        for (int i = 0; i < 5; i++)
            Player.PostEvent(EventDispatcherIDs.CampaignComplete);
        Assert.Equal(2, daily.GetCountCanReceive());
        Assert.True(UINotify.CanShowNotify(NotifyType.DailyQuest));

        // Two quests were ready, but their points come as one sum of 20 and not as two entries.
        Assert.Equal(20, Assert.Single(daily.Claim()).ResourceNumber);
        Assert.Empty(daily.Claim());
        // The points claimed are what opens the chests. The chest reached is paid once, and after
        // that no dot is left for the daily quests.
        Assert.Equal(20, PointChests.Daily.Reached);
        Assert.NotEmpty(PointChests.Daily.Take());
        Assert.Empty(PointChests.Daily.Take());
        Assert.False(UINotify.CanShowNotify(NotifyType.DailyQuest));

        TimeManager.AddTimeServer(Day);
        Player.RefreshNewDayData();
        // The new day clears the points and the count of quest 1, and still one quest can be
        // received without anything being played.
        Assert.Equal((0, 0, 1), (PointChests.Daily.Reached, daily.GetQuest(1)!.CurrentCount, daily.GetCountCanReceive()));
    }

    [Fact]
    public void The_chain_goes_on_after_a_claim_and_after_a_restart()
    {
        Begin();
        Player.CampaignUserData.SetStarCampaign(1, 1, DifficultType.Normal, 111);
        // Its turn comes later: it doesn't count yet.
        MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(Rare, 2));
        Assert.NotEmpty(Chain.ClaimCurrent());
        // The second claim finds quest 2 in its place, which isn't done, so it pays nothing.
        Assert.Empty(Chain.ClaimCurrent());
        Assert.Equal((2, 0), (Chain.Current!.QuestId, Chain.GetQuest(6)!.CurrentCount));

        // Moves the chain straight to quest 6. The same message that was ignored above is now for
        // the current quest and counts.
        Player.DailyUserData.MainQuestUserData.QuestId = 6;
        MessageManager.Instance.PublisherGlobal(new HeroUpgradeMessage(Rare, 2));
        PlayOn();
        StartAgain();
        Quests.Initialized();
        // Nothing was claimed or posted since the restart, so both the place in the chain and the
        // count of 1 come from what was saved.
        Assert.Equal((6, 1), (Chain.Current!.QuestId, Chain.Current.CurrentCount));
    }

    [Fact]
    public void A_double_click_claims_no_quest_that_nobody_has_seen()
    {
        Begin();
        // Gives so much that the next quests are complete as well. Otherwise a second click would
        // find nothing to claim and the test would prove nothing.
        TestGrants.UnlockAllResource();
        Quests.Initialized();
        var first = Chain.Current!;
        Host.Run(() => Navigator.Main.OpenAsync(() => new MainQuestCard()));
        Host.Run(0.5f);
        var claim = Check.Find((Widget)Navigator.Main.TopModal!.Owner!, "button/btn_claim")!.Middle;
        Ui.Tap(claim);
        // Too short for a person to have seen the next quest. The tap that follows must be
        // ignored, although that quest could be received.
        Host.Run(0.05f);
        Ui.Tap(claim);
        Assert.Equal((true, true, false), (first.IsReceived, Chain.Current!.IsCanReceive, Chain.Current.IsReceived));
        Assert.Equal(first.QuestId + 1, Chain.Current.QuestId);

        // After half a second the same place on the screen takes a tap again, so the pause after a
        // claim doesn't last.
        Host.Run(0.5f);
        Ui.Tap(claim);
        Assert.Equal(first.QuestId + 2, Chain.Current.QuestId);
    }

    [Fact]
    public void All_gifts_that_are_due_come_with_one_tap()
    {
        Begin();
        (Player.DailyUserData.CheckinUserData.CurrentDay, Player.DailyUserData.CheckinUserData.CheckinDay) = (8, 5);
        int gems = Player.CurrencyRoamingData.Gem;
        Host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.daily_checkin_modal));
        Assert.Empty(Check.Faults(Navigator.Main.TopModal!));
        // The player is on day 8 and has taken 5 gifts, so three are due, those of days 6, 7 and
        // 8. One tap has to give them all.
        Ui.Tap(Check.Find((Widget)Navigator.Main.TopModal!.Owner!, "button/btn_claim")!.Middle);
        Host.Run(1);
        Assert.Equal((8, gems + 200), (Player.DailyUserData.CheckinUserData.CheckinDay, Player.CurrencyRoamingData.Gem));
        Assert.Equal(5, Player.InventoryUserData.GetSelectItem(SelectItemType.HERO_ALL)!.Quantity);
    }

    [Fact]
    public void A_sweep_is_a_win_in_the_dungeon_and_fells_no_tree_again()
    {
        Begin();
        // Trees left over in the battle from earlier. A sweep fights no battle, so they must not
        // be counted once more with its win.
        Battle.TreesCut.AddRange([1, 2, 3]);
        // Puts the dungeon at its last stage, so that there is a cleared one to sweep; the key
        // below pays for it.
        Player.DungeonUserData.GoblinData.CurrentStage = Tables
            .GetData<DungeonDataConfig>()
            .GetDungeonConfigByMode(DungeonMode.GoblinLair)
            .Stages.Length;
        Player.CurrencyRoamingData.AddMoney(MoneyType.GoblinKey, 1, "");
        Host.Run(() => DungeonModeModal.Open(DungeonMode.GoblinLair));
        // Names are compared by their beginning and the first place that can be reached is tapped.
        // The second "button/sweep" is looked for anew, on what the first tap has opened.
        foreach (string button in new[] { "floor", "button/sweep", "button/sweep" })
        {
            Host.Run(0.5f);
            Ui.Tap(Check.Reachable().First(place => place.Name.StartsWith(button)).At);
        }
        Host.Run(0.5f);
        var feats = Quests.GetQuest(QuestContainerIds.Achievement)!.GetQuests();
        Assert.Equal(
            [0, 1],
            new[] { Target.CutTree, Target.WinGoblinLair }.Select(target =>
                feats.Single(quest => quest.TargetType == target).CurrentCount
            )
        );
        Assert.Equal(
            1,
            Quests
                .GetQuest(QuestContainerIds.Daily)!
                .GetQuests()
                .Single(quest => quest.TargetType == Target.DailyDungeon)
                .CurrentCount
        );
    }

    [Fact]
    public void Feats_and_medals_can_be_finished()
    {
        Begin();
        var runeModes = Feat(Target.RuneDungeonLevel);
        Player.DungeonUserData.RuneDungeon.AddPassLevel(3, 9);
        Player.PostEvent(EventDispatcherIDs.ClearRuneDungeon, 10);
        // Pays all levels that the count has passed. IsReceived then shows that the highest one
        // was among them, so the table asks for nothing out of reach.
        Assert.NotEmpty(runeModes.GetRewardAllLevelComplete());
        Assert.True(runeModes.IsReceived);

        // Half a minute with the giant counts, too.
        Battle.Take(new(ModeType.WorldBoss));
        // The damage has to be recorded before the message, because the quest takes it from the
        // battle when the result comes. A lost fight counts with all of its 60,000.
        Battle.MyTeamTracking.AddTrackingAtk(Legend, 60_000);
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.LoseStage));
        Assert.Equal(60_000, Feat(Target.DamageWorldBoss).CurrentCount);

        var pet = Tables.GetData<PetBaseStatConfig>().PetBaseStats[0];
        var medals = Quests
            .GetQuest(QuestContainerIds.TownHallQuest)!
            .GetQuests()
            .Single(quest => quest.QuestType == QuestType.Promote && quest.Victim == pet.Id);
        // The highest promotion that a pet of this rarity can have must be enough for the last
        // level of its medal.
        medals.CurrentCount = Tables.GetData<PetPromoteConfig>().GetLevelMax(pet.Rarity);
        medals.GetRewardAllLevelComplete();
        Assert.True(medals.IsReceived);

        static BaseQuest Feat(Target target) =>
            Quests.GetQuest(QuestContainerIds.Achievement)!.GetQuests().Single(quest => quest.TargetType == target);
    }

    /// <summary>A new player of the real tables.</summary>
    private void Begin()
    {
        // The tables come first, the player is made with them, and the quests are initialized last
        // for that player.
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
        Quests.Initialized();
    }

    /// <summary>
    /// Makes a quest that isn't held by the manager and doesn't listen until Init is called.
    /// Without a saved record it starts from an empty one. The two types must form a known kind.
    /// </summary>
    private static BaseQuest Make(QuestType type, Target target, QuestData[] levels, QuestItemUserData? saved = null)
    {
        var quest = new BaseQuest(new(1, 0, type, target, levels), QuestKind.Find(type, target)!);
        quest.SetUserData(saved ?? new(1));
        return quest;
    }
}
