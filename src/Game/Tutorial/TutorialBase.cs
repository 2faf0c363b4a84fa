using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.UserData;

namespace Emberhold.Tutorial;

/// <summary>One step of the guided start. A class of its own for each; the manager finds them. What a step keeps stays with it until the program ends.</summary>
public abstract class TutorialBase(TutorialIds id)
{
    public int TutorialId => (int)id;

    /// <summary>Its row, once it has been shown.</summary>
    protected StepTutorialData? StepData { get; private set; }

    protected static TutorialManager Manager => TutorialManager.Instance;

    /// <summary>Shows the step.</summary>
    public virtual void Execute()
    {
        StepData = DataManager.ConfigData.GetData<TutorialDataConfig>()?.GetStepTutorialData(TutorialId);
        Log.Info($"TUTORIAL EXECUTE {TutorialId}");
    }

    /// <summary>The player has done it: notes the step, or all of its group.</summary>
    public virtual void Complete()
    {
        Log.Info($"TUTORIAL COMPLETE {TutorialId}");
        if (TutorialId < 1 || StepData == null || !Manager.IsCurrentTutorial(TutorialId)) return;
        GameAnalytics.TutorialStep(TutorialId);
        var saved = BaseUserData.Instance.TutorialUserData;
        if (StepData.IsAutoCompleteGroup) saved.AddFullGroupTutorialFollowId(StepData.GroupId);
        else saved.AddCompletedStepId(TutorialId);
    }

    protected static void ExecuteNextStepTutorial()
    {
        Manager.ComputeNextStep();
        Manager.ExecuteCurrentStepTutorial();
    }

    /// <summary>The same after a while in which nothing can be tapped.</summary>
    protected static async Task ExecuteNextStepTutorialDelay(float seconds)
    {
        Manager.ShowBlock(TutorialManager.LongestBlock, ignoreTimeScale: false);
        await Wait.Seconds(seconds);
        ExecuteNextStepTutorial();
    }
}
