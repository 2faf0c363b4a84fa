/*
 * Runs a battle in one of the five dungeons and settles what a win brings. An order puts its
 * dungeon, floor and vault into MapId, StageId and StagePrefId, and DungeonBattleController reads
 * them back from Battle, keeping only the cost and the day of entry itself. ReadDataMap finds the
 * stage to open; Settle then writes the record, posts the quest events, gives the reward and takes
 * the cost. VictoryDungeonModal only shows what was given and may lead on to the next floor.
 */
using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Modes.Dungeons;

/// <summary>A floor of a dungeon.</summary>
public record DungeonOrder(DungeonMode Dungeon, int Floor) : BattleOrder(ModeType.DailyDungeon)
{
    public override int MapId => (int)Dungeon;
    public override int StageId => Floor;
    public override int StagePrefId => (int)Dungeon;
    /// <summary>
    /// Each dungeon shifts the number by a thousand times its enum value, so a mode with value 3
    /// adds 3000 to the base number.
    /// </summary>
    public override int Number => base.Number + MapId * 1000;
}

/// <summary>One of the vaults with runes.</summary>
public sealed record RuneDungeonOrder(int RuneMode, int Level) : DungeonOrder(DungeonMode.RuneDungeon, Level)
{
    /// <summary>
    /// MapId stays that of the rune dungeon for all vaults, so StagePrefId is what tells one vault
    /// from another. StageId is the difficulty, which counts from 0.
    /// </summary>
    public override int StagePrefId => RuneMode;
}

/// <summary>One of the daily dungeons, with the campaign's team. Only a win costs an entry.</summary>
public sealed class DungeonBattleController : BaseBattleController
{
    /// <summary>What a win costs was told at the door. A visit through midnight is one of the day on which it began.</summary>
    private readonly (ResourceData? Fee, long Day) entry = (DungeonKinds.FeeOf(Mode), Player.DailyUserData.LastVisit);

    /// <summary>
    /// Static, so that the initializer of entry can use it. It means something only while the
    /// battle at hand came from a DungeonOrder, whose MapId is the enum value cast back here.
    /// </summary>
    public static DungeonMode Mode => (DungeonMode)Battle.MapId;

    public override string Title =>
        Mode == DungeonMode.RuneDungeon
            ? $"{LocalizeUtils.GetNameRuneMode(Battle.StagePrefId)} - {LocalizeUtils.GetNameRuneDiff(Battle.StageId)}"
            : LocalizeUtils.GetFormattedText("common/stage_x", Battle.StageId);

    public override string Name => LocalizeUtils.GetNameFeature(DungeonKinds.Kinds[Mode].Feature);
    /// <summary>
    /// Worked out anew at each call, unlike entry. With a FreeLimit of 2, the win that brings
    /// NumberFreeUsed to 2 turns this from null into the price of a key.
    /// </summary>
    public override Price? Price =>
        DungeonKinds.FeeOf(Mode) is { } fee ? Items.Price((MoneyType)fee.ResourceId, fee.ResourceNumber) : null;
    public override bool CanRetry => true;
    public override int AdvisedPower => Battle.StageDataConfig.RecCp;

    /// <summary>
    /// Vaults are looked up by vault and difficulty, other dungeons by mode and floor. A stage
    /// without a row throws here, before any map is opened.
    /// </summary>
    protected override Task ReadDataMap()
    {
        var stages = Tables.GetData<DungeonStageInfoConfig>();
        return OpenMap(
            (
                Mode == DungeonMode.RuneDungeon
                    ? stages.GetRuneStageInfo(Battle.StagePrefId, Battle.StageId)
                    : stages.GetDungeonStageInfo(Mode, Battle.StageId)
            ) ?? throw new InvalidDataException($"There is no stage {Battle.StageId} in {Mode}.")
        );
    }

    /// <summary>
    /// A defeat publishes its result and returns, before any record, reward or cost is touched.
    /// </summary>
    protected override Task<BattleEnd?> Settle(bool isVictory)
    {
        PublishResult(isVictory);
        if (!isVictory)
            return Task.FromResult<BattleEnd?>(BattleEnd.Defeat);

        var kind = DungeonKinds.Kinds[Mode];
        var record = Player.DungeonUserData.GetDungeonDataByMode(Mode)!;
        this.PostEvent(kind.Win, 1);
        if (record is DungeonRuneData runes)
        {
            // Winning a difficulty again adds nothing to the record, yet the Clear event is posted
            // all the same. It carries the level as players count it: difficulty 2 posts 3.
            runes.AddPassLevel(Battle.StagePrefId, Battle.StageId);
            this.PostEvent(kind.Clear, Battle.StageId + 1);
        }
        else if (Battle.StageId > record.CurrentStage)
        {
            // Only a floor above the record gets here. Winning floor 3 again with CurrentStage at
            // 5 leaves the 5 and posts no Clear.
            record.CurrentStage = Battle.StageId;
            this.PostEvent(kind.Clear, Battle.StageId);
        }
        var given = RewardUtils.AddRewards(
            DungeonKinds.Table.GetDungeonRewardStage(Mode, Battle.StageId, Battle.StagePrefId),
            DungeonKinds.RewardSource
        );
        // The cost noted at the start decides, not the runs left now. A noted fee is spent
        // whatever the day; a free run is counted only if LastVisit has not moved on, so that a
        // win after midnight uses up none of the new day's free runs.
        if (entry.Fee is { } fee)
            RewardUtils.SpentData(fee, "dungeon");
        else if (entry.Day == Player.DailyUserData.LastVisit)
            record.NumberFreeUsed++;
        return Task.FromResult<BattleEnd?>(
            new(() => VictoryDungeonModal.Open(given), Mode == DungeonMode.EidolonRuin ? BattleEnd.Short : BattleEnd.Long)
        );
    }
}

[View(ScreenIds.battle_dungeon_scene)]
public sealed class BattleDungeonScene() : BattleScene(new DungeonBattleController());

/// <summary>A dungeon swept, a hero tried, a maze walked through. Dungeons lead on to their next stage.</summary>
[View(ScreenIds.victory_dungeon_modal)]
public sealed class VictoryDungeonModal(
    IReadOnlyList<ResourceDataExtra>? reward = null,
    string title = "popup/title_victory_dungeon"
) : VictoryView(title, reward ?? [])
{
    public static Task Open(IReadOnlyList<ResourceDataExtra> reward, string title = "popup/title_victory_dungeon") =>
        Navigator.Main.OpenAsync(() => new VictoryDungeonModal(reward, title));

    /// <summary>Not behind the last floor.</summary>
    protected override Button? Next =>
        Battle.Order is not DungeonOrder { Dungeon: not DungeonMode.RuneDungeon }
        || Battle.StageId >= DungeonKinds.Table.GetDungeonConfigByMode(DungeonBattleController.Mode).GetStageCount()
            ? null
            : new Button("button/next_stage", ButtonKind.Act, "next").Click(GoOn).Named("next");

    /// <summary>
    /// The next floor is read from Battle after the message has gone out, so this relies on Battle
    /// still holding the finished fight once the handlers of QuitGame have run.
    /// </summary>
    private static void GoOn()
    {
        MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.QuitGame));
        DirectionGoTo.GotoDungeonMode(DungeonBattleController.Mode, Battle.StageId + 1).Forget();
    }
}
