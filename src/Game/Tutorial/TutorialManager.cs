using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Quests;
using Emberhold.UserData;

namespace Emberhold.Tutorial;

/// <summary>The groups of steps. Which step belongs to which says the table.</summary>
public enum TutorialGroup
{
    StartNewGame = 1, PlaceHero = 2, ClearStage3 = 3, ClaimIdle = 4, ClearStage4Hidden = 5, UpgradeTavern = 6, SummonHero = 7, UpgradeHero4Times = 8, ClearStage4 = 9, ClearStage6 = 10,
    UpgradeBlackMarket = 11, BuyBlackMarket = 12, UpgradeBakery = 13, CollectBakery = 14, PlayGoblinLair = 15, UpgradeTownHall = 16, GachaEquipment = 17, AutoEquipment = 18,
    PlaySlimeCave = 19, UpgradeBlackSmith = 20, EnhanceEquipment = 21, EndTutorial = 22, ArenaDefFormation = 23, ArenaFight = 24, EndTutArena = 25, TutTower = 26, TutUpgradeAltar = 27,
    TutGachaEidolon = 28, TutUpgradeEidolon = 29, TutEquipEidolon = 30, TutWorldBoss = 31, TutHardCampaign = 32,
}

/// <summary>
/// Leads new players: it knows the running step, what follows it, and what is done. Screens start the step that belongs on them.
/// It also owns the block that keeps taps out while something moves.
/// </summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    public const float LongestBlock = 10;

    private readonly Dictionary<int, TutorialBase> steps = Registry.MakeAll<TutorialBase>().DistinctBy(step => step.TutorialId).ToDictionary(step => step.TutorialId);
    private IDisposable? block;
    private Action? timedOut;
    private int timeOutTask;

    /// <summary>0 while none runs.</summary>
    public int CurrentTutorialId { get; private set; }

    private static BaseUserData Player => BaseUserData.Instance;
    private static TutorialUserData Saved => Player.TutorialUserData;
    private static TutorialDataConfig? Table => DataManager.ConfigData.GetData<TutorialDataConfig>();

    /// <summary>Without steps there is nothing to learn: whoever begins now has finished it, and stays so when there are some one day.</summary>
    public void InitTutorialManager()
    {
        if (steps.Count == 0 && !Saved.TutorialComplete()) SkipAllTutorial();
    }

    public bool IsCurrentTutorial(int id) => CurrentTutorialId == id;

    public void ResetCurrentTutorialId() => CurrentTutorialId = 0;

    /// <summary>Starts a step, unless it runs already.</summary>
    public void ExecuteStepTutorial(TutorialIds id)
    {
        if (IsCurrentTutorial((int)id)) return;
        CurrentTutorialId = (int)id;
        ExecuteCurrentStepTutorial();
    }

    /// <summary>The same after a while in which nothing can be tapped.</summary>
    public async Task ExecuteStepTutorialDelay(TutorialIds id, float seconds)
    {
        if (IsCurrentTutorial((int)id)) return;
        ShowBlock(LongestBlock, ignoreTimeScale: false);
        await Wait.Seconds(seconds);
        ExecuteStepTutorial(id);
    }

    public void ExecuteCurrentStepTutorial() => steps.GetValueOrDefault(CurrentTutorialId)?.Execute();

    public void CompleteCurrentTutorial()
    {
        if (CurrentTutorialId > 0) steps.GetValueOrDefault(CurrentTutorialId)?.Complete();
    }

    public void CompleteStepTutorial(int id)
    {
        CurrentTutorialId = id;
        steps.GetValueOrDefault(id)?.Complete();
    }

    public void ComputeNextStep()
    {
        if (CurrentTutorialId < 1 || Table?.GetStepTutorialData(CurrentTutorialId) is not { } row) return;
        CurrentTutorialId = row.CustomizeNextTutorialId != 0 ? row.CustomizeNextTutorialId : CurrentTutorialId + 1;
    }

    public bool CheckStepComplete(int step) => Saved.SkipAllTutorial || Saved.CheckStepComplete(step);

    /// <summary>Done, or no longer needed because the player has come further.</summary>
    public bool CheckCompleteGroupTutorial(TutorialGroup group) => Saved.SkipAllTutorial || Saved.CheckCompleteGroupTutorial((int)group) || CheckAutoSkipGroup(group);

    /// <summary>Notes a group as done whose lesson the player has learned alone.</summary>
    public bool CheckAutoSkipGroup(TutorialGroup group)
    {
        bool isLearned = group switch
        {
            TutorialGroup.ClaimIdle or TutorialGroup.ClearStage4Hidden or TutorialGroup.UpgradeHero4Times or TutorialGroup.ClearStage4 or TutorialGroup.ClearStage6 => IsCleared(5),
            TutorialGroup.ArenaDefFormation => Player.FormationUserData.GetFormationData(FormationType.ArenaDefense).GetNumberHeroInTeam() > 0,
            TutorialGroup.TutTower => Player.TowerUserData.CurrentStage >= 1,
            TutorialGroup.ClearStage3 => IsCleared(3) && QuestManager.Instance.GetQuest<MainQuestContainer>()?.CheckReceived(3) == true,
            TutorialGroup.PlaceHero => IsCleared(2) && Saved.CheckStepComplete((int)TutorialIds.TapToClaimQuest2),
            _ => false,
        };
        if (isLearned) Saved.AddFullGroupTutorialFollowId((int)group);
        return isLearned;

        static bool IsCleared(int stage) => Player.CampaignUserData.StageClear(1, stage, DifficultType.Normal);
    }

    public void SkipAllTutorial() => Skip(Table?.StepTutorialDatas ?? []);

    /// <summary>Up to the arena; from there on the lessons still come.</summary>
    public void SkipAllTutorialPlanA() => Skip((Table?.StepTutorialDatas ?? []).TakeWhile(row => row.GroupId != (int)TutorialGroup.ArenaDefFormation));

    /// <summary>Takes no taps and no back key for a while. A new block replaces the old one, whose action is then never called.</summary>
    public void ShowBlock(float timeOut, bool ignoreTimeScale = true, Action? callbackTimeout = null)
    {
        HideBlock();
        (block, timedOut, Navigator.Main.IgnoresBackKey) = (Engine.Ui.Block(), callbackTimeout, true);
        timeOutTask = FastInvoke.Instance.Invoke(() =>
        {
            var late = timedOut;
            HideBlock();
            late?.Invoke();
        }, timeOut, ignoreTimeScale);
    }

    public void HideBlock()
    {
        if (block == null) return;
        block.Dispose();
        (block, timedOut, Navigator.Main.IgnoresBackKey) = (null, null, false);
        FastInvoke.Instance.CancelInvoke(ref timeOutTask);
    }

    private void Skip(IEnumerable<StepTutorialData> rows)
    {
        foreach (var row in rows) Saved.AddCompletedStepId(row.TutorialId);
        ResetCurrentTutorialId();
    }
}
