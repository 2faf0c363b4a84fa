/*
 * Keeps the finished tutorial steps in the player's save, as one list of step ids per group. A
 * group is complete when its list is as long as the configuration's count, and the tutorial when
 * groups 1 to 22 are, or when everything is skipped.
 */
using Emberhold.Core;

namespace Emberhold.UserData;

/// <summary>Which steps of the guided tutorial are done, by group.</summary>
public sealed class TutorialUserData : ISaveRoamingData
{
    private const int FirstGroup = 1, LastMainGroup = 22;

    [field: Saved("0")] public Dictionary<int, List<int>> DictCompleteStepTutorial { get; private set; } = [];

    /// <summary>Every group counts as done.</summary>
    [field: Saved("1")] public bool SkipAllTutorial { get; set => Set(ref field, value); }

    [field: Saved("2")] public int PlanTutorial { get; set => Set(ref field, value); }

    public void AddCompletedStepId(int stepId)
    {
        // Unknown steps and repeats are ignored; a repeat would spoil the count that completes a
        // group.
        if (DataManager.ConfigData.GetTutorialDataConfig()?.GetStepTutorialData(stepId) is not { } step || CheckStepComplete(stepId)) return;
        if (!DictCompleteStepTutorial.TryGetValue(step.groupId, out var done)) DictCompleteStepTutorial[step.groupId] = done = [];
        done.Add(stepId);
        // The list changes in place, past any setter, so the change must be announced here.
        DataChanged();
    }

    public bool CheckStepComplete(int stepId) =>
        DataManager.ConfigData.GetTutorialDataConfig()?.GetStepTutorialData(stepId) is { } step
        && DictCompleteStepTutorial.TryGetValue(step.groupId, out var done) && done.Contains(stepId);

    /// <summary>
    /// False for a group without a list or without configuration; SkipAllTutorial is not
    /// considered.
    /// </summary>
    public bool CheckCompleteGroupTutorial(int groupId) =>
        DictCompleteStepTutorial.TryGetValue(groupId, out var done) && done.Count == DataManager.ConfigData.GetTutorialDataConfig()?.CalculateCountTutorialInGroup(groupId);

    public void AddFullGroupTutorialFollowId(int groupId)
    {
        DictCompleteStepTutorial[groupId] = [.. DataManager.ConfigData.GetTutorialDataConfig()?.GetAllStepInGroupData(groupId).Select(step => step.tutorialId) ?? []];
        DataChanged();
    }

    public bool TutorialComplete()
    {
        if (SkipAllTutorial) return true;
        for (int group = FirstGroup; group <= LastMainGroup; group++)
            if (!CheckCompleteGroupTutorial(group)) return false;
        return true;
    }
}
