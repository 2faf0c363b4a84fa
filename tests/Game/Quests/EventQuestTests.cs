/*
 * Checks how the quests of events count, pay and start over while the calendar changes and days go
 * by. Each test calls Begin, which opens the full tables, makes a new player and sets the first
 * calendar; Hold replaces that calendar later, and GoOn lets days pass. Begin fixes the start
 * once, so each later Hold describes the same 21 days. Progress is made by posting events or
 * messages or by completing quests directly, and is read from the quest family or the player's
 * records. The tables, the clock and the managers are shared, so their order of setup matters.
 */
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Quests;

namespace Emberhold.Tests;

public sealed class EventQuestTests : PlayerTests
{
    /// <summary>
    /// Day is in seconds and Length in days. Their product is 1,814,400, well within an int.
    /// </summary>
    private const int Day = 86400,
        Length = 21;

    /// <summary>
    /// Start of the events in server seconds, taken from the day on which Begin ran. It is kept so
    /// that a Hold after some days doesn't move the event along with the clock.
    /// </summary>
    private long start;

    public override void Dispose()
    {
        // The full tables are shared by the whole process, so they are put away before the next
        // test.
        EmptyTables.Open();
        base.Dispose();
    }

    /// <summary>
    /// With true the calendar is known before the quests are initialized; with false it comes after
    /// they are set up and the day has begun. Both orders must give the same counts.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void Quests_of_an_event_count_are_paid_once_and_begin_anew_with_its_next_season(bool isCalendarFirst)
    {
        Begin(isCalendarFirst ? EventOnlineType.GoldenFall : EventOnlineType.None);
        if (!isCalendarFirst)
            Hold(EventOnlineType.GoldenFall);
        var family = Family(QuestContainerIds.EventGoldenFall);
        // One event is enough for one quest. Its single olive branch is paid by the first Claim,
        // and the second finds nothing left.
        Player.PostEvent(EventDispatcherIDs.CollectIdle);
        Assert.Equal(1, family.GetCountCanReceive());
        Assert.True(Festival.Find(EventOnlineType.GoldenFall)!.HasNews);
        Assert.Equal(MoneyType.OliveBranch, Assert.Single(family.Claim()).MoneyType);
        Assert.Empty(family.Claim());

        // The dates stay the same and just the season number changes, so it is this number that
        // sets the counts back to 0.
        Hold(EventOnlineType.GoldenFall, season: 2);
        Assert.All(family.GetQuests(), quest => Assert.Equal(0, quest.CurrentCount));
        Player.PostEvent(EventDispatcherIDs.CollectIdle);
        Assert.Equal(1, Player.EventUserData.EventGoldenFallUserData.Quest[0].Count);
        // An empty calendar takes the quests out of the family, while the family itself stays
        // usable.
        Hold(EventOnlineType.None);
        Assert.Empty(family.GetQuests());
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Who_came_home_today_has_done_so_once(bool isCalendarFirst)
    {
        Begin(isCalendarFirst ? EventOnlineType.Spring : EventOnlineType.None);
        if (!isCalendarFirst)
            Hold(EventOnlineType.Spring);
        // When the calendar comes late, the login has already been refreshed in Begin, and it must
        // still be counted as 1.
        Assert.Equal((1, true), (Login().CurrentCount, Login().IsCanReceive));
        GoOn(1);
        Assert.Equal(2, Login().CurrentCount);

        // On some mornings the line is slow, and the calendar comes after the new day.
        for (int day = 3; day <= 4; day++)
        {
            // The event is missing while the day turns, and then comes back with the same season.
            // The count has to survive that gap and grow by one, to 3 and then 4. The second Hold
            // brings the same calendar again and must add nothing.
            Hold(EventOnlineType.None);
            GoOn(1);
            Hold(EventOnlineType.Spring);
            Hold(EventOnlineType.Spring);
            Assert.Equal(day, Login().CurrentCount);
        }

        // Looks the quest up on each call, so that no quest from before a change of the calendar
        // is read.
        static BaseQuest Login() =>
            Family(QuestContainerIds.EventSpring).GetQuests().Single(quest => quest.TargetType == TargetQuestType.Online);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void Summer_counts_todays_errands_also_those_before_the_calendar_came(bool isCalendarFirst)
    {
        Begin(EventOnlineType.None);
        // These errands belong to the first day. None of them may count for the next one, on which
        // the summer event is looked at.
        foreach (var errand in Family(QuestContainerIds.Daily).GetQuests())
            errand.SetCompleteProgress();
        TimeManager.AddTimeServer(Day);
        if (isCalendarFirst)
        {
            // The clock has passed midnight but the player's day hasn't been refreshed, so the
            // finished errands are still those of yesterday. The event must show 0 and not take
            // them over.
            Hold(EventOnlineType.Summer1);
            Assert.Equal(0, Errands());
        }
        Player.RefreshNewDayData();
        Hold(EventOnlineType.Summer1);
        Hold(EventOnlineType.Summer1);
        // After the refresh one errand is done on the new day. It counts once, even though the
        // calendar came twice.
        Assert.Equal(1, Errands());

        static int Errands() =>
            Family(QuestContainerIds.EventSummer1)
                .GetQuests()
                .Single(quest => quest.TargetType == TargetQuestType.CompleteQuestDaily)
                .CurrentCount;
    }

    [Fact]
    public void Quests_of_a_later_day_count_and_wait_and_all_end_three_days_before_the_rift()
    {
        Begin(EventOnlineType.Xmas);
        var family = Family(QuestContainerIds.EventXmas);
        // A rift of another mode is posted first and must not help; the three that follow are of
        // the right one.
        Player.PostEvent(EventDispatcherIDs.FirstClearStageRift, ModeType.LunarRift);
        for (int i = 0; i < 3; i++)
            Player.PostEvent(EventDispatcherIDs.FirstClearStageRift, ModeType.XmasRift);
        Assert.Equal(30, family.Claim().Sum(reward => reward.ResourceNumber));
        GoOn(2);
        // No rift was cleared since the first day, yet a rift quest is now complete: the clears
        // were counted for it while it was still waiting for its day.
        Assert.Equal(1, family.GetQuestsComplete().Count(quest => quest.TargetType == TargetQuestType.XmasRift));

        // Two days have gone by, and 21 - 5 = 16 more and a second make at least 18 days. That
        // leaves less than three days of the 21, which is when the counting ends.
        TimeManager.AddTimeServer((Length - 5) * Day + 1);
        int counted = family.GetQuests().Sum(quest => quest.CurrentCount);
        Player.PostEvent(EventDispatcherIDs.FirstClearStageRift, ModeType.XmasRift);
        Assert.Equal((true, counted), (family.HasEnded, family.GetQuests().Sum(quest => quest.CurrentCount)));
        // The end stops the count but not the payment: what was completed before can still be
        // claimed.
        Assert.NotEmpty(family.Claim());
    }

    [Fact]
    public void Days_in_a_row_are_all_paid_also_to_who_claims_them_at_the_end()
    {
        Begin(EventOnlineType.MidAutumnFestival);
        // With the first day this makes 11 logins in a row. Nothing is claimed on the way, so the
        // three levels passed are all paid by the one call below.
        GoOn(10);
        var streak = Family(QuestContainerIds.EventMidAutumnFestival)
            .GetQuests()
            .Single(quest => quest.TargetType == TargetQuestType.StreakLogin);
        Assert.Equal(3, streak.GetRewardAllLevelComplete().Count);
    }

    [Fact]
    public void Summer_pays_by_itself_up_to_its_cap()
    {
        Begin(EventOnlineType.Summer1);
        var record = Player.EventUserData.EventSummer1UserData;
        Player.PostEvent(EventDispatcherIDs.CollectIdle);
        // The coin is there and nothing waits to be claimed, so the quest has paid at the moment
        // it was completed.
        Assert.Equal(
            (1, 1, 0),
            (
                record.NumberSpin,
                Player.CurrencyRoamingData.GetMoney(MoneyType.SunCoin),
                Family(QuestContainerIds.EventSummer1).GetCountCanReceive()
            )
        );

        // Sets the count to three for each day of the event, 63 in all. A new day follows, so that
        // the missing coin is due to this number and not to what was already done the day before.
        record.NumberSpin = 3 * Length;
        GoOn(1);
        Player.PostEvent(EventDispatcherIDs.CollectIdle);
        Assert.Equal(1, Player.CurrencyRoamingData.GetMoney(MoneyType.SunCoin));
    }

    [Fact]
    public void The_soulbound_event_has_so_many_stars_a_day_and_more_for_summons_until_its_rounds_are_done()
    {
        Begin(EventOnlineType.SoulboundEvent);
        var family = Family(QuestContainerIds.EventSoulbound);
        // Ten summoned heroes come in a single message and each must be counted. With the arena
        // win they make 11 stars.
        MessageManager.Instance.PublisherGlobal(
            new SummonHeroMessage([.. Enumerable.Repeat(new ResourceDataExtra(ResourceType.Hero, Rare, 1), 10)])
        );
        Player.PostEvent(EventDispatcherIDs.ArenaWin);
        Assert.Equal(11, Stars());
        foreach (var quest in family.GetQuests())
            quest.SetCompleteProgress();
        // Completing the quests by hand and claiming them adds 30 to the 11, so these stars come
        // on top of those paid for play.
        family.Claim();
        Assert.Equal(11 + 30, Stars());

        // With three rounds recorded as done, another arena win pays no star and the sum stays at
        // 41.
        Player.EventUserData.EventSoulboundUserData.RoundCompletedQuest = 3;
        Player.PostEvent(EventDispatcherIDs.ArenaWin);
        Assert.Equal(11 + 30, Stars());

        static int Stars() => Player.CurrencyRoamingData.GetMoney(MoneyType.StarSoulboundEvent);
    }

    [Fact]
    public void The_first_week_opens_day_by_day_and_its_last_quest_of_a_day_is_to_do_the_others()
    {
        Begin(EventOnlineType.None);
        var family = Family(QuestContainerIds.EventNewbie);
        // Nothing has been done yet but coming in, so the login is the one quest that is complete.
        Assert.Equal(TargetQuestType.Online, Assert.Single(family.GetQuestsComplete()).TargetType);
        // Twelve quests are two days of six. The login and the quest for doing all the others are
        // left out, since they have to complete by themselves.
        foreach (
            var quest in family
                .GetQuests()
                .Take(12)
                .Where(quest => quest.TargetType is not (TargetQuestType.CompleteAllQuest or TargetQuestType.Online))
        )
            quest.SetCompleteProgress();
        // Six of the first day can be received; those of the second are done but not open yet. The
        // total of 42 below is seven such days.
        Assert.Equal(6, family.GetCountCanReceive());
        family.Claim();
        Assert.Equal(
            (6, 42),
            (Player.EventUserData.NewbieUserData.NumbQuestClaimed, Player.EventUserData.NewbieUserData.GetTotalQuest())
        );

        // The same after a restart; and the next day brings its own login.
        QuestManager.Instance.Initialized();
        GoOn(1);
        // The family is looked up again, as the one above was taken before Initialized ran. The
        // six quests completed ahead of their day are now open.
        Assert.Equal(6, Family(QuestContainerIds.EventNewbie).GetCountCanReceive());
    }

    [Fact]
    public void Every_quest_of_every_event_says_what_it_asks()
    {
        // All events are live at once, except those that stand for a group, so that one pass sees
        // every family.
        Begin([.. Enum.GetValues<EventOnlineType>().Where(type => type > 0 && !EventOnlineService.IsEventOnlineGroup(type))]);
        // Picks the containers by the name of their id. Ids for which the manager has no container
        // are dropped by OfType.
        QuestContainer[] families =
        [
            .. Enum.GetValues<QuestContainerIds>()
                .Where(id => $"{id}".StartsWith("Event"))
                .Select(QuestManager.Instance.GetQuest)
                .OfType<QuestContainer>(),
        ];
        // A family without quests would pass the check of the titles without being looked at.
        Assert.DoesNotContain(families, family => family.GetTotalQuest() == 0);
        // The general word for a quest. A quest that shows it as its title counts as one without a
        // text of its own.
        string nothing = LocalizeUtils.GetText("quest/quest");
        Assert.Empty(
            families.SelectMany(family =>
                family
                    .GetQuests()
                    .Where(quest => QuestGuide.Title(quest, family.Id) == nothing)
                    .Select(quest => $"{family.Id} {quest.QuestId}")
            )
        );
    }

    private static QuestContainer Family(QuestContainerIds id) => QuestManager.Instance.GetQuest(id)!;

    /// <summary>
    /// The order matters: the tables are opened before the player is made, the start is read before
    /// Hold uses it, and the calendar is set before the quests. The refresh at the end brings the
    /// login of the first day. Passing None gives an empty calendar.
    /// </summary>
    private void Begin(params EventOnlineType[] events)
    {
        ConfigDataManager.Open(DefaultTables.All);
        StartAgain();
        Player.Complete();
        start = TimeManager.StartTimeOfDaySeconds;
        Hold(events, 1);
        QuestManager.Instance.Initialized();
        Player.RefreshNewDayData();
    }

    private void Hold(EventOnlineType type, int season = 1) => Hold([type], season);

    /// <summary>
    /// Replaces the whole calendar, so events that aren't named are over. None is filtered out by
    /// its value, which leaves an empty calendar for it.
    /// </summary>
    private void Hold(EventOnlineType[] events, int season) =>
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = events
                    .Where(type => type > 0)
                    .ToDictionary(
                        type => (int)type,
                        _ =>
                            (EventSchedule?)
                                new EventSchedule
                                {
                                    SeasonId = season,
                                    IsLive = true,
                                    StartTime = start,
                                    EndTime = start + Length * Day,
                                }
                    ),
            }
        );

    /// <summary>
    /// Refreshes the player on each day, as someone who logs in daily. One jump over several days
    /// would be refreshed just once and count as a single login.
    /// </summary>
    private static void GoOn(int days)
    {
        for (int i = 0; i < days; i++)
        {
            TimeManager.AddTimeServer(Day);
            Player.RefreshNewDayData();
        }
    }
}
