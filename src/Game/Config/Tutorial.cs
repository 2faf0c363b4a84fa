namespace Emberhold.Config;

public enum NpcTutorialType
{
    None = 0,
    NpcMain = 1,
    Npc1009 = 2,
    Npc1010 = 3,
    NpcTavern = 4,
    NpcBlackMarket = 5,
    NpcBakery = 6,
    NpcBlackSmith = 7,
    NpcTownHall = 8,
}

/// <summary>One step of the guided start. Texts are terms of the tutorial sheet; a step without a speaker is no line of a dialog.</summary>
public sealed record StepTutorialData
{
    public int TutorialId { get; init; }
    public int GroupId { get; init; }
    public string Dialog { get; init; } = "";
    public NpcTutorialType SpeakerId { get; init; }

    /// <summary>The hint beside what the step points at.</summary>
    public string DescFocus { get; init; } = "";

    /// <summary>Finishing this step finishes its group.</summary>
    public bool IsAutoCompleteGroup { get; init; }
}

public sealed class TutorialDataConfig : BaseConfig
{
    public StepTutorialData[] StepTutorialDatas { get; init; } = [];

    public StepTutorialData? GetStepTutorialData(int stepId) => Array.Find(StepTutorialDatas, step => step.TutorialId == stepId);

    /// <summary>In the order in which they are played.</summary>
    public List<StepTutorialData> GetAllStepInGroupData(int groupId) =>
        [.. StepTutorialDatas.Where(step => step.GroupId == groupId)];

    public int CalculateCountTutorialInGroup(int groupId) => StepTutorialDatas.Count(step => step.GroupId == groupId);
}
