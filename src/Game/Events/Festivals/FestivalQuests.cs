using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What the festival asks for, day by day where it has days. What is finished comes first, and one tap claims it all.</summary>
[FestivalPage(typeof(FestivalQuests))]
public sealed class FestivalQuests : FestivalView
{
    private const int TabWide = 142,
        TabGap = 12,
        InView = 7;

    private int? chosen;

    private EventQuests Family => QuestRows.FamilyOf(Festival);

    public override Widget Build()
    {
        int[] days = [.. Family.Days];
        int today = Family.Today;
        // Whoever follows a red dot finds what it means: the newest day with something to claim, else today.
        int day = chosen ?? days.LastOrDefault(HasNews, days.LastOrDefault(row => row <= today, 1));
        var quests = QuestRows.InReach(Festival, Family.Of(day)).ToList();
        return new Page(Title, Behind, money: Items.Held(Festival.Money))
        {
            Head(
                Festival.Says("quests"),
                quests.Count * 172 + (days.Length > 1 ? 160 : 0) + (day > today ? 260 : 0) + (Family.Cap == null ? 0 : 110)
            ),
            Family.HasEnded ? new Row(Frame.Plate) { new Label("common/event_quest_expire", Style.Value) }.At(Place.Centre)
            : Festival.Key != MoneyType.None
                ? Items.Clock(Festival.UntilLastDays, "common/time_remain_for_quest", Refresh).At(Place.Centre)
            : null,
            Family.Cap is not { } cap
                ? null
                : new Row(Frame.Well, gap: 18)
                {
                    new Label(cap.Text, Style.Value).Grow(),
                    new Bar(cap.Paid, cap.Most, Tint.Amber).Size(420),
                },
            days.Length > 1
                ? new Scroll(across: true, gap: TabGap, from: (Array.IndexOf(days, day) - InView / 2) * (TabWide + TabGap))
                {
                    days.Select(row => Tab(row, day, today)),
                }.Size(height: 132)
                : null,
            day > today
                ? new Column(Frame.Well, gap: 14, centred: true)
                {
                    new Icon("locked", 120),
                    new Countdown(Family.TimeUntil(day), ended: Refresh),
                }
                : null,
            new Scroll(gap: 16) { QuestRows.Of(Festival, quests, Refresh) },
        };
    }

    private bool HasNews(int day) => Family.Of(day).Any(Family.CheckCanReceive);

    private Column Tab(int day, int open, int today) =>
        new Column((day == open ? Frame.Ready : Festival.Card) with { Room = 10 }, gap: 0, centred: true)
        {
            day == today ? new Label("common/today", Style.Count, Tint.Gold) : null,
            new Label(LocalizeUtils.GetFormattedText("common/day_x", day), Style.Count),
        }
            .Size(TabWide, 124)
            .Named($"day {day}")
            .Badge(HasNews(day))
            .Disabled(day > today)
            .Refused(() => Choose(day))
            .Click(() => Choose(day));

    private void Choose(int day)
    {
        chosen = day;
        Refresh();
    }
}

/// <summary>How the quests of all events look.</summary>
internal static class QuestRows
{
    public static EventQuests FamilyOf(Festival festival) => (EventQuests)QuestManager.Instance.GetQuest(festival.Quests)!;

    /// <summary>All quests of an event without days. Whoever can't do any yet hears what has to be done before.</summary>
    public static Widget List(Festival festival, Action changed)
    {
        var quests = FamilyOf(festival).GetQuests();
        BaseQuest[] near = [.. InReach(festival, quests)];
        return near.Length == 0 && quests.Select(QuestGuide.WhatIsMissing).FirstOrDefault(missing => missing != null) is { } first
            ? new Nothing(festival.Host, first)
            : new Scroll(gap: 16) { Of(festival, near, changed) };
    }

    /// <summary>
    /// Nothing is asked for that can't be done: its place isn't open
    /// yet, its fight is over, or too few days are left to come back.
    /// </summary>
    public static IEnumerable<BaseQuest> InReach(Festival festival, IEnumerable<BaseQuest> quests) =>
        quests.Where(quest =>
            quest.IsComplete
            || quest.TargetType switch
            {
                TargetQuestType.Online or TargetQuestType.StreakLogin => quest.Count - quest.CurrentCount <= festival.DaysLeft,
                _ when quest.TargetType == festival.Fight?.Errand => !RushDay.HasEnded(festival),
                _ => QuestGuide.IsOpen(quest),
            }
        );

    /// <summary>Those to claim first, the claimed ones last. Where all ask for the same, each is a step with a number.</summary>
    public static IEnumerable<Row> Of(Festival festival, IEnumerable<BaseQuest> quests, Action changed)
    {
        List<BaseQuest> shown = [.. quests];
        bool areSteps = shown.Count > 1 && shown.DistinctBy(quest => quest.TargetType).Count() == 1;
        return shown
            .OrderBy(quest => quest.IsReceived)
            .ThenByDescending(quest => quest.IsCanReceive)
            .Select(quest => Line(quest, festival, changed, areSteps ? shown.IndexOf(quest) + 1 : 0));
    }

    /// <summary>Everything that is due, in one go: a quest may have come several steps.</summary>
    public static void Claim(Festival festival, Action changed)
    {
        var family = FamilyOf(festival);
        List<ResourceDataExtra> given = [];
        bool isCut = false;
        while (family.GetCountCanReceive() > 0)
        {
            isCut |= family.IsAtCap;
            given.AddRange(family.Claim());
        }
        if (isCut)
            PopupUtils.ShowToastMessage("toast_message/soulbound_event_max_star");
        changed();
        PopupUtils.ShowPopupReward(given);
    }

    private static Row Line(BaseQuest quest, Festival festival, Action changed, int step)
    {
        var family = FamilyOf(festival);
        bool isDue = family.CheckCanReceive(quest);
        return new Row(isDue ? Frame.Ready : festival.Card, gap: 20)
        {
            step == 0 ? null : new Row(Frame.Plate, centred: true) { new Label(step, Style.Title) }.Size(84),
            new QuestSign(quest, festival.Quests).Grow(),
            quest.Rewards.Select(reward => Items.Cell(reward, 104)),
            isDue
                ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named("claim").Click(() => Claim(festival, changed))
            : !quest.IsComplete && !family.HasEnded && family.IsOpen(quest) && QuestGuide.Way(quest) is { } way
                ? new Button("button/go", small: true).Named($"go {quest.QuestId}").Click(way)
            : null,
        }
            .Done(quest.IsReceived)
            .Disabled(!family.IsOpen(quest))
            .Locked(quest.IsComplete || !family.IsOpen(quest) ? null : QuestGuide.WhatIsMissing(quest));
    }
}
