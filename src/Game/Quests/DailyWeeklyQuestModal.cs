/*
 * Shows daily, weekly and achievement quests on three tabs and lets the player claim them or go
 * where they are done. The chosen tab is the one piece of state: Choose stores it and refreshes,
 * and List looks up the family of that tab, sorts its quests and has Line draw each. Errands puts
 * the point chests and the countdown above the same list for the daily and weekly tabs. Claiming
 * pays first, then Show redraws and opens the reward popup.
 */
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Quests;

public enum TabQuestIds
{
    Daily = 0,
    Weekly = 1,
    Achievement = 2,
}

/// <summary>What to do today, this week, and ever. Finished quests come first, are green, and are claimed all at once.</summary>
[View(ScreenIds.daily_quest_modal)]
public sealed class DailyWeeklyQuestModal(TabQuestIds tab = TabQuestIds.Daily) : View
{
    /// <summary>
    /// Indexed by the number of a TabQuestIds, so both must keep the same order, as must the tabs
    /// in Build: Weekly is 1 and finds the second entry.
    /// </summary>
    private static readonly QuestContainerIds[] Families =
    [
        QuestContainerIds.Daily,
        QuestContainerIds.Weekly,
        QuestContainerIds.Achievement,
    ];

    public static Task Open(TabQuestIds tab = TabQuestIds.Daily) =>
        Navigator.Main.OpenAsync(() => new DailyWeeklyQuestModal(tab));

    private static DailyUserData Record => Player.DailyUserData;

    public override Widget Build() =>
        new Page("popup/title_daily_quest")
        {
            new Tabs((int)tab, Choose)
            {
                {
                    "button/tab_daily",
                    "quest",
                    () => Errands(PointChests.Daily, Record.DailyQuestUserData.GetTimeRemainReset(), "quest/next_day"),
                    Waits(TabQuestIds.Daily, PointChests.Daily)
                },
                {
                    "button/tab_weekly",
                    "calendar",
                    () => Errands(PointChests.Weekly, Record.WeeklyQuestUserData.GetTimeRemainReset(), "quest/next_week"),
                    Waits(TabQuestIds.Weekly, PointChests.Weekly)
                },
                { "button/btn_achievement", "trophy", List, Waits(TabQuestIds.Achievement) },
            },
        };

    private static QuestContainer? Family(TabQuestIds tab) => QuestManager.Instance.GetQuest(Families[(int)tab]);

    /// <summary>
    /// A count wins over a plain mark: 3 claimable quests show 3, while 0 or a missing family falls
    /// back to whether a chest waits.
    /// </summary>
    private static Badge Waits(TabQuestIds tab, Presents? chests = null) =>
        Family(tab)?.GetCountCanReceive() is > 0 and var ready ? ready : chests?.Wait == true;

    private void Choose(int index)
    {
        // Must be set before Refresh, since Build and List read it.
        tab = (TabQuestIds)index;
        Refresh();
    }

    private Column Errands(Presents chests, long secondsLeft, string whatComes) =>
        new(gap: 22)
        {
            new Column(Frame.Well, gap: 14)
            {
                new Row(gap: 10)
                {
                    new Icon("quest-point", 52),
                    new Label(chests.Reached, Style.Value).Grow(),
                    new Countdown(secondsLeft, whatComes),
                },
                Items.Chests(chests, Refresh),
            },
            List().Grow(),
        };

    private Widget List()
    {
        if (Family(tab) is not { } family)
            return new Space();
        // False sorts before true, so received quests sink to the end. Progress is capped at 1, so
        // overshooting a goal gains no rank, and ties keep the family's own order.
        var quests = family
            .GetQuests()
            .OrderBy(quest => quest.IsReceived)
            .ThenByDescending(quest => quest.IsCanReceive)
            .ThenByDescending(QuestGuide.IsOpen)
            .ThenByDescending(quest => Math.Min(1, quest.GetProgressComplete()))
            .ToList();
        // TrueForAll is true for an empty list; without the count check, a family with no quests
        // would be praised as all done.
        return new Scroll(gap: 18)
        {
            quests.Count > 0 && quests.TrueForAll(quest => quest.IsReceived)
                ? new Speech("keeper-goddess", "quest/all_done")
                : null,
            quests.Select(quest => Line(quest, family)),
        };
    }

    private Row Line(BaseQuest quest, QuestContainer family)
    {
        // Null when there is nowhere to send the player; then an unfinished quest gets no button.
        var way = QuestGuide.Way(quest);
        return new Row(quest.IsCanReceive ? Frame.Ready : Frame.Card, gap: 22)
        {
            new QuestSign(quest, family.Id).Grow(),
            quest.Rewards.Select(reward => Items.Cell(reward, 104)),
            quest.IsReceived ? null
            : quest.IsCanReceive
                ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named("claim").Click(() => Show(family.Claim()))
            : way != null ? new Button("button/go", small: true).Named($"go {quest.QuestId}").Click(way)
            : null,
        }
            .Done(quest.IsReceived)
            .Locked(quest.IsComplete ? null : QuestGuide.WhatIsMissing(quest))
            .Refused(way);
    }

    private void Show(List<ResourceDataExtra> given)
    {
        // The claim has already run as the argument, so the rows redraw as received beneath the
        // popup.
        Refresh();
        PopupUtils.ShowPopupReward(given);
    }
}
