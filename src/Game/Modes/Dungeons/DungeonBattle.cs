using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Modes.Dungeons;

/// <summary>One of the daily dungeons, with the campaign's team. Only a win costs an entry.</summary>
public sealed class DungeonBattleController : BaseBattleController
{
    /// <summary>What a win and a new record are called, and where the dungeon is known by name.</summary>
    private static readonly Dictionary<DungeonMode, (EventDispatcherIDs Win, EventDispatcherIDs Clear, FeatureType Name)> Kinds = new()
    {
        [DungeonMode.SlimeCave] = (EventDispatcherIDs.WinSlimeCave, EventDispatcherIDs.ClearSlimeCave, FeatureType.SlimeCave),
        [DungeonMode.GoblinLair] = (EventDispatcherIDs.WinGoblinLair, EventDispatcherIDs.ClearGoblinLair, FeatureType.GoblinLair),
        [DungeonMode.EidolonRuin] = (EventDispatcherIDs.WinEidolonRuin, EventDispatcherIDs.ClearEidolonRuin, FeatureType.EidolonRuin),
        [DungeonMode.DarkForest] = (EventDispatcherIDs.WinDarkForest, EventDispatcherIDs.ClearDarkForest, FeatureType.DarkForest),
        [DungeonMode.RuneDungeon] = (EventDispatcherIDs.WinRuneDungeon, EventDispatcherIDs.ClearRuneDungeon, FeatureType.RuneDungeon),
    };

    public static DungeonMode Mode => (DungeonMode)Battle.MapId;
    public static DungeonModeConfig Rules => DataManager.ConfigData.GetData<DungeonDataConfig>()!.GetDungeonConfigByMode(Mode);

    public override string Title => Mode == DungeonMode.RuneDungeon ? $"{LocalizeUtils.GetNameRuneMode(Battle.StagePrefId)} - {LocalizeUtils.GetNameRuneDiff(Battle.StageId)}"
        : $"{LocalizeUtils.GetText("common/stage")} {Battle.StageId}";

    public override string Name => LocalizeUtils.GetNameFeature(Kinds[Mode].Name);
    public override Price? Price => Items.Price((MoneyType)Rules.Key.ResourceId, Rules.Key.ResourceNumber);
    public override bool CanRetry => true;

    protected override Task ReadDataMap()
    {
        var stages = DataManager.ConfigData.GetData<DungeonStageInfoConfig>();
        return OpenMap((Mode == DungeonMode.RuneDungeon ? stages?.GetRuneStageInfo(Battle.StagePrefId, Battle.StageId) : stages?.GetDungeonStageInfo(Mode, Battle.StageId))
            ?? throw new InvalidDataException($"There is no stage {Battle.StageId} in {Mode}."));
    }

    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(isVictory);
        if (!isVictory) return Task.FromResult<BattleEnd?>(new(ScreenIds.defeat_modal));

        var (win, clear, _) = Kinds[Mode];
        List<ResourceDataExtra> reward = [.. DataManager.ConfigData.GetData<DungeonDataConfig>()!.GetDungeonRewardStage(Mode, Battle.StageId, Battle.StagePrefId)];
        var record = Player.DungeonUserData.GetDungeonDataByMode(Mode)!;
        this.PostEvent(win, 1);
        if (record is DungeonRuneData runes)
        {
            this.PostEvent(clear, Battle.StageId);
            runes.AddPassLevel(Battle.StagePrefId, Battle.StageId);
        }
        else if (Battle.StageId > record.CurrentStage)
        {
            record.CurrentStage = Battle.StageId;
            this.PostEvent(clear, Battle.StageId);
        }
        RewardUtils.AddRewards(reward, "daily_dungeon");
        if (record.NumberFreeUsed < Rules.FreeLimit) record.NumberFreeUsed++;
        else RewardUtils.SpentData(Rules.Key, "dungeon");
        return Task.FromResult<BattleEnd?>(new(ScreenIds.victory_dungeon_modal, Mode == DungeonMode.EidolonRuin ? BattleEnd.Short : BattleEnd.Long, reward));
    }
}

[View(ScreenIds.battle_dungeon_scene)]
public sealed class BattleDungeonScene() : BattleScene(new DungeonBattleController());

/// <summary>A dungeon swept, a hero tried, a maze walked through. Dungeons lead on to their next stage.</summary>
[View(ScreenIds.victory_dungeon_modal)]
public sealed class VictoryDungeonModal(IReadOnlyList<ResourceDataExtra>? reward = null) : VictoryView("popup/title_victory_dungeon", reward ?? [])
{
    private static DungeonModeConfig Rules => DungeonBattleController.Rules;
    private static MoneyType KeyMoney => (MoneyType)Rules.Key.ResourceId;

    protected override Button? Next => Battle.ModeType != ModeType.DailyDungeon || DungeonBattleController.Mode == DungeonMode.RuneDungeon ? null
        : new Button("button/next_stage", ButtonKind.Act, "next", costs: Items.Price(KeyMoney, Rules.Key.ResourceNumber)).Size(700).Click(GoOn).Named("next");

    protected override void Pushed() => MessageManager.Instance.SubscriberGlobal<ChangeMoneyMessage>(_ => Refresh(), Lifetime);

    private void GoOn()
    {
        if (!RewardUtils.CheckEnoughResource(Rules.Key, true)) return;
        if (Battle.StageId + 1 > Rules.GetStageCount())
        {
            PopupUtils.ShowToastMessage("toast_message/limit_map_notice");
            return;
        }
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        Battle.StageId++;
        DirectionGoTo.GotoDungeonBattle();
    }
}
