using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Tutorial;

namespace Emberhold.Qa;

/// <summary>Moves quests and lessons on, or back.</summary>
public sealed class QuestTools : ITools
{
    private static readonly Field Quest = new("Quest"),
        Group = new("Group"),
        First = new("From group"),
        Last = new("To group"),
        Step = new("Step");

    public IEnumerable<ToolGroup> Groups =>
        [
            new(
                ToolPage.Quests,
                "Main quests",
                [Quest],
                new("Show", ShowQuest) { IsSilent = true },
                new("Skip", SkipQuest),
                new("Begin Anew", BeginAnew) { Question = "Back to the first quest?" }
            ),
            new(ToolPage.Quests, "Daily quests", [], new Tool("Complete All", () => Complete(QuestContainerIds.Daily))),
            new(
                ToolPage.Quests,
                "The guide",
                [Group, First, Last, Step],
                new("Complete Groups", CompleteGroups),
                new("Forget Group", ForgetGroup),
                new("Complete Step", () => TutorialManager.Instance.CompleteStepTutorial(Step.Number)),
                new("Show Step", ShowStep) { IsSilent = true }
            ),
        ];

    private static MainQuestUserData Main => Player.DailyUserData.MainQuestUserData;

    /// <summary>Counts every quest of a family up to its goal.</summary>
    internal static void Complete(QuestContainerIds family)
    {
        foreach (
            var quest in QuestManager.Instance.GetQuest(family)?.GetQuests() ?? throw new ToolRefusal("Its quests aren't there.")
        )
            quest.SetCompleteProgress();
    }

    private static Task ShowQuest() =>
        QuestManager.Instance.GetQuest<MainQuestContainer>()?.GetQuest(Quest.Number) != null
            ? MainQuestFloat.Open(Quest.Number)
            : throw new ToolRefusal("Which quest?");

    private static void SkipQuest()
    {
        if (
            QuestManager.Instance.GetQuest(QuestContainerIds.MainQuest) is not { } family
            || family.GetTotalQuest() <= Main.QuestId
        )
            throw new ToolRefusal("That was the last one.");
        // Doors that wait for it open.
        family.GetQuest(Main.QuestId)?.SetCompleteProgress();
        Main.QuestId++;
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.ClaimMainQuest);
    }

    private static void BeginAnew()
    {
        Main.QuestId = 1;
        Main.MainQuest.Clear();
        QuestManager.Instance.Initialized();
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.ClaimMainQuest);
    }

    private static void CompleteGroups()
    {
        if (Group.Number < 1 && (First.Number < 1 || Last.Number < 1))
            throw new ToolRefusal("Which group?");
        if (Group.Number > 0)
            Player.TutorialUserData.AddFullGroupTutorialFollowId(Group.Number);
        if (First.Number > 0)
            foreach (
                int group in Tables
                    .GetData<TutorialDataConfig>()
                    .StepTutorialDatas.Select(step => step.GroupId)
                    .Distinct()
                    .Where(group => group >= First.Number && group <= Last.Number)
            )
                Player.TutorialUserData.AddFullGroupTutorialFollowId(group);
    }

    private static void ShowStep()
    {
        if (Step.Number < 1 || TutorialManager.Instance.ExecuteStepTutorialQA(Step.Number) is not { } place)
            throw new ToolRefusal("Which step?");
        PopupUtils.ShowToastMessage($"It comes in {place}.");
    }

    private static void ForgetGroup()
    {
        if (!Player.TutorialUserData.DictCompleteStepTutorial.Remove(Group.Number))
            throw new ToolRefusal("Nothing of it is done.");
        Player.TutorialUserData.DataChanged();
    }
}
