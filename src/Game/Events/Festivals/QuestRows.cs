using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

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

    /// <summary>For the head of their page: what they pay, which isn't always what the festival's stalls take.</summary>
    public static (string Icon, double Number, double Most) Paid(Festival festival) =>
        Items.Held(FamilyOf(festival).GetQuests().FirstOrDefault()?.Rewards[0].MoneyType ?? festival.Money);

    /// <summary>How much of what its quests bring has come, where that has an end.</summary>
    public static Row? Cap(Festival festival) =>
        FamilyOf(festival).Cap is { } cap
            ? new(gap: 18) { new Label(cap.Text, Style.Value).Grow(), new Bar(cap.Paid, cap.Most, Tint.Amber).Size(420) }
            : null;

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
        bool isDue = family.CheckCanReceive(quest),
            isOpen = family.IsOpen(quest);
        var way = quest.IsComplete || family.HasEnded || !isOpen ? null : QuestGuide.Way(quest);
        return new Row(isDue ? Frame.Ready : festival.Card, gap: 20)
        {
            step == 0 ? null : new Row(Frame.Plate, centred: true) { new Label(step, Style.Title) }.Size(84),
            new QuestSign(quest, festival.Quests).Grow(),
            quest.Rewards.Select(reward => Items.Cell(reward, 104)),
            isDue
                ? new Button("button/btn_claim", ButtonKind.Act, small: true).Named("claim").Click(() => Claim(festival, changed))
            : way != null ? new Button("button/go", small: true).Named($"go {quest.QuestId}").Click(way)
            : null,
        }
            .Done(quest.IsReceived)
            .Disabled(!isOpen)
            .Locked(quest.IsComplete || !isOpen ? null : QuestGuide.WhatIsMissing(quest))
            .Refused(way);
    }
}
