/*
 * Keeps the ids of finished steps in lists under their group's id, which the config table supplies
 * for each step. A group is done when its list is as long as the table's count, so no id may be
 * listed twice. SkipAllTutorial changes none of these answers; TutorialManager asks for it
 * separately.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Tutorial;

/// <summary>Which steps of the guided tutorial are done, by group.</summary>
[Block("tutorialuserdata")]
public sealed class TutorialUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public Dictionary<int, List<int>> DictCompleteStepTutorial { get; private set; } = [];

    /// <summary>Every group counts as done.</summary>
    [field: Saved("1")]
    public bool SkipAllTutorial
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int PlanTutorial
    {
        get;
        set => Set(ref field, value);
    }

    private static TutorialDataConfig Table => Tables.GetData<TutorialDataConfig>();

    public void AddCompletedStepId(int stepId)
    {
        // A step unknown to the table has no group to go under, and a repeated one would lengthen
        // the list.
        if (Table.GetStepTutorialData(stepId) is not { } step || CheckStepComplete(stepId))
            return;
        if (!DictCompleteStepTutorial.TryGetValue(step.GroupId, out var done))
            DictCompleteStepTutorial[step.GroupId] = done = [];
        done.Add(stepId);
        DataChanged();
    }

    public bool CheckStepComplete(int stepId) =>
        Table.GetStepTutorialData(stepId) is { } step
        && DictCompleteStepTutorial.TryGetValue(step.GroupId, out var done)
        && done.Contains(stepId);

    /// <summary>
    /// Compares counts, not ids: 3 saved against 4 is unfinished, while nothing saved against 0 is
    /// done.
    /// </summary>
    public bool CheckCompleteGroupTutorial(int groupId) =>
        (DictCompleteStepTutorial.GetValueOrDefault(groupId)?.Count ?? 0) == Table.CalculateCountTutorialInGroup(groupId);

    public void AddFullGroupTutorialFollowId(int groupId)
    {
        // Replaces the list instead of adding to it, so steps done before aren't counted twice.
        DictCompleteStepTutorial[groupId] = [.. Table.GetAllStepInGroupData(groupId).Select(step => step.TutorialId)];
        DataChanged();
    }
}
