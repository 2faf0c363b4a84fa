/*
 * Leads from the list of dungeons down to a fight or a sweep. DungeonModal opens either the floors
 * of an ordinary dungeon or the vaults of the rune dungeon, whose difficulties have a window of
 * their own. Both paths end in FormationModal, which is given what to do for a fight, what it
 * costs and, for a stage already won, how to sweep it. The actions themselves are in Dungeons:
 * Fight writes the chosen stage into GameplayDataManager and goes to the battle, while Sweep
 * settles keys, rewards and quest events on the spot.
 */
using Emberhold.Battle;
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Quests;
using Emberhold.Ui;
using Emberhold.UserData;

namespace Emberhold.Screens.Modes;

/// <summary>What the dungeons have in common.</summary>
internal static class Dungeons
{
    public const string SweepSource = "dungeon_sweep", RewardSource = "daily_dungeon";

    public static DungeonDataConfig Table => DataManager.ConfigData.GetData<DungeonDataConfig>()!;
    public static DungeonUserData Player => BaseUserData.Instance.DungeonUserData;

    /// <summary>
    /// The rune dungeon has a title key of its own; the others build theirs from the number of
    /// their feature, so the number behind a FeatureType is part of the text key.
    /// </summary>
    public static string NameOf(DungeonMode mode) => mode == DungeonMode.RuneDungeon ? "popup/title_dungeon_rune_mode" : $"building/feature_name_{(int)FeatureOf(mode)}";

    /// <summary>The main quest that opens a dungeon, 0 for none.</summary>
    public static int QuestOf(DungeonMode mode) => mode switch { DungeonMode.SlimeCave => 35, DungeonMode.GoblinLair => 21, _ => 0 };

    /// <summary>
    /// The resource id of a key is read as a MoneyType, both for the icon and for the number the
    /// player holds. A key must therefore be a currency.
    /// </summary>
    public static (string Icon, double Number) Keys(ResourceData key) =>
        (PathUtils.GetIconConsumable((MoneyType)key.ResourceId), BaseUserData.Instance.CurrencyRoamingData.GetMoney((MoneyType)key.ResourceId));

    /// <summary>
    /// An ordinary dungeon passes its own mode number as prefab and the floor as stage; the rune
    /// dungeon passes the vault and the level.
    /// </summary>
    public static void Fight(DungeonMode mode, int prefab, int stage)
    {
        // The battle's ids go into the shared manager, so they have to be set before the change of
        // scene.
        var battle = GameplayDataManager.Instance;
        (battle.MapId, battle.StagePrefId, battle.StageId) = ((int)mode, prefab, stage);
        DirectionGoTo.GotoDungeonBattle();
    }

    /// <summary>Takes what so many runs bring, and counts them as won for the quests.</summary>
    public static void Sweep(DungeonMode mode, ResourceData key, int runs, List<ResourceDataExtra> rewards)
    {
        // The cost is worked out here, but the rewards must already cover all the runs: 3 runs at
        // 1 key each take 3 keys, while the list is added just as it comes.
        RewardUtils.SpentData((MoneyType)key.ResourceId, key.ResourceNumber * runs, SweepSource);
        PopupUtils.ShowPopupReward(RewardUtils.AddRewards(rewards, RewardSource));
        var battle = GameplayDataManager.Instance;
        // The mode is set before the wins are announced and put back to None after them, so the
        // order matters to listeners that look at it. WinStage is sent once for each run, whereas
        // the dungeon's own event is posted once with the number of runs. The notices are
        // refreshed last.
        battle.ModeType = ModeType.DailyDungeon;
        for (int i = 0; i < runs; i++) MessageManager.Instance.PublisherGlobal(new GameStateChangedMessage(GameStateEventType.WinStage));
        if (WinOf(mode) is { } won) battle.PostEvent(won, runs);
        battle.ModeType = ModeType.None;
        battle.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    /// <summary>
    /// The rune dungeon would fall to DarkForest here, but NameOf, the one caller, deals with it
    /// beforehand.
    /// </summary>
    private static FeatureType FeatureOf(DungeonMode mode) => mode switch
    {
        DungeonMode.SlimeCave => FeatureType.SlimeCave,
        DungeonMode.GoblinLair => FeatureType.GoblinLair,
        DungeonMode.EidolonRuin => FeatureType.EidolonRuin,
        _ => FeatureType.DarkForest,
    };

    /// <summary>
    /// The rune dungeon has no win event of its own and gives null, which makes Sweep leave that
    /// event out.
    /// </summary>
    private static EventDispatcherIDs? WinOf(DungeonMode mode) => mode switch
    {
        DungeonMode.SlimeCave => EventDispatcherIDs.WinSlimeCave,
        DungeonMode.GoblinLair => EventDispatcherIDs.WinGoblinLair,
        DungeonMode.EidolonRuin => EventDispatcherIDs.WinEidolonRuin,
        DungeonMode.DarkForest => EventDispatcherIDs.WinDarkForest,
        _ => null,
    };
}

/// <summary>The five dungeons, what they pay, and what opens them.</summary>
[View(ScreenIds.dungeon_modal)]
public sealed class DungeonModal : View
{
    /// <summary>
    /// The order here is the order on the page. Land picks the scenery behind a poster and Unit the
    /// figure on it.
    /// </summary>
    private static readonly (DungeonMode Mode, int Land, string Unit)[] Places =
    [
        (DungeonMode.SlimeCave, 1, "king-slime"), (DungeonMode.GoblinLair, 2, "5001"), (DungeonMode.EidolonRuin, 6, "9903"), (DungeonMode.DarkForest, 4, "7001"), (DungeonMode.RuneDungeon, 5, "6001"),
    ];

    public override bool IsFullScreen => true;

    public override Widget Build() => new Page("popup/title_dungeon") { new Scroll(gap: 26) { Places.Select(place => Poster(place.Mode, place.Land, place.Unit)) } };

    protected override void ShownAgain(object[] results) => Refresh();

    private static Widget Poster(DungeonMode mode, int land, string unit)
    {
        var row = Dungeons.Table.GetDungeonConfigByMode(mode);
        // A dungeon without a record counts as unused, so all its free runs are left; a limit of 2
        // with 1 used leaves 1. The rune dungeon is set to 0 and so shows neither the line about
        // free runs nor a badge.
        int free = mode == DungeonMode.RuneDungeon ? 0 : row.FreeLimit - (Dungeons.Player.GetDungeonDataByMode(mode)?.NumberFreeUsed ?? 0), quest = Dungeons.QuestOf(mode);
        // A dungeon is open if no quest guards it or its quest is complete. If there is no main
        // quest container at all, it counts as open too.
        bool isOpen = quest == 0 || QuestManager.Instance.GetQuest<MainQuestContainer>() is not { } main || main.CheckComplete(quest);
        return new Poster(new Stack { Scenery.Land(land), new Figure(unit, scale: -0.9f).Size(300, 240).At(Place.BottomRight, -20, -14) }, 270)
        {
            new Label(Dungeons.NameOf(mode), Style.Value),
            new Row(gap: 10) { row.RewardPreview.Take(5).Select(reward => Items.Cell(reward, 96)) },
            new Space(),
            free > 0 ? new Label(LocalizeUtils.GetFormattedText("common/free_runs", free), Style.Count, Tint.Gold) : null,
        }.Named($"{mode}").Badge(isOpen && free > 0 ? free : null).Locked(isOpen ? null : LocalizeUtils.GetFormattedText("toast_message/not_enough_condition", quest))
            .Click(() => Navigator.Main.LoadModalAsync(mode == DungeonMode.RuneDungeon ? ScreenIds.dungeon_rune_mode_modal : ScreenIds.dungeon_mode_modal, mode).Forget());
    }
}

/// <summary>The floors of a dungeon. Those won before can be swept.</summary>
[View(ScreenIds.dungeon_mode_modal)]
public sealed class DungeonModeModal(DungeonMode mode) : View
{
    private readonly DungeonModeConfig row = Dungeons.Table.GetDungeonConfigByMode(mode);

    private DungeonModeData Record => Dungeons.Player.GetDungeonDataByMode(mode)!;

    public override bool IsFullScreen => true;

    public override Widget Build()
    {
        var list = new ListView(row.Stages.Length, i => Floor(row.Stages[i]));
        // CurrentStage used as an index lands on the floor after the last one won when the floors
        // count from 1. With 10 floors, 4 won jumps to index 4, the fifth floor, and 10 won is
        // held at index 9, the last.
        list.JumpTo(Math.Min(Record.CurrentStage, row.Stages.Length - 1));
        return new Page(Dungeons.NameOf(mode), money: Dungeons.Keys(row.Key)) { list };
    }

    protected override void ShownAgain(object[] results) => Refresh();

    /// <summary>
    /// Floors up to CurrentStage are won, the next one can be fought, and those beyond are locked.
    /// With CurrentStage at 4, floor 5 is open and floor 6 is locked with a message naming floor 5.
    /// </summary>
    private Widget Floor(DungeonStageConfig stage) => new Row(Frame.Card, gap: 20)
    {
        new Column(gap: 10) { new Label($"{LocalizeUtils.GetText("common/stage")} {stage.StageId}", Style.Value), new Row(gap: 10) { stage.Reward.Take(5).Select(reward => Items.Cell(reward, 100)) } }.Grow(),
        new Button("common/enter", ButtonKind.Act, small: true).Named($"floor {stage.StageId}").Click(() => Choose(stage)),
    }.Locked(stage.StageId <= Record.CurrentStage + 1 ? null : LocalizeUtils.GetFormattedText("toast_message/unlock_when_clear_stage_x", stage.StageId - 1));

    /// <summary>
    /// The cost is null while free runs are left, and the sweep is null for a floor not yet won.
    /// For a sweep each reward is copied with its number multiplied, 50 over 3 runs becoming 150,
    /// so the config's own entry stays as it is.
    /// </summary>
    private void Choose(DungeonStageConfig stage) => FormationModal.Open(new(
        () => Dungeons.Fight(mode, (int)mode, stage.StageId),
        Record.NumberFreeUsed < row.FreeLimit ? null : row.Key,
        stage.StageId > Record.CurrentStage ? null : runs => Dungeons.Sweep(mode, row.Key, runs, [.. stage.Reward.Select(reward => reward with { ResourceNumber = reward.ResourceNumber * runs })])),
        FormationType.Campaign);
}

/// <summary>The vaults of the rune dungeon: today's first, the others with the time until they open.</summary>
[View(ScreenIds.dungeon_rune_mode_modal)]
public sealed class DungeonRuneModeModal : View
{
    public override bool IsFullScreen => true;

    /// <summary>
    /// True sorts above false when descending, which puts the vaults open today on top; within both
    /// halves they go by ModeId.
    /// </summary>
    public override Widget Build() => new Page("popup/title_dungeon_rune_mode", money: Dungeons.Keys(Dungeons.Table.GetDungeonConfigByMode(DungeonMode.RuneDungeon).Key))
    {
        new Label("building/dungeon_rune_mode_info"),
        new Scroll { Dungeons.Table.RuneModes.OrderByDescending(IsToday).ThenBy(vault => vault.ModeId).Select(Vault) },
    };

    /// <summary>
    /// A new day changes which vaults are open, so the order, the buttons and the countdowns have
    /// to be built again.
    /// </summary>
    protected override void Pushed() => EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, (_, _) => Refresh(), Lifetime);

    private static bool IsToday(RuneModeConfig vault) => vault.DayOpen.Contains(TimeManager.DayOfWeek);

    private static Widget Vault(RuneModeConfig vault) => new Row(Frame.Card, gap: 20)
    {
        new Column(gap: 10)
        {
            new Label($"building/rune_mode_{vault.ModeId}", Style.Value),
            new Row(gap: 10) { vault.PossibleRune.Take(5).Select(rune => Items.Cell(new ResourceData(ResourceType.Rune, rune, 0), 96)) },
        }.Grow(),
        IsToday(vault) ? new Button("common/enter", ButtonKind.Act, small: true).Click(() => Navigator.Main.LoadModalAsync(ScreenIds.dungeon_rune_diff_modal, vault.ModeId).Forget())
            : new Countdown(UntilOpen(vault), "common/open_in"),
    }.Named($"vault {vault.ModeId}");

    private static TimeSpan UntilOpen(RuneModeConfig vault)
    {
        // Looks from tomorrow up to a week ahead for the first open day, wrapping round after
        // Saturday. On a Wednesday, day 3, a vault that opens on Monday, day 1, gives 5, as (3 +
        // 5) % 7 is 1. With no open day found it stays at 7.
        int days = Enumerable.Range(1, 7).FirstOrDefault(ahead => vault.DayOpen.Contains((DayOfWeek)(((int)TimeManager.DayOfWeek + ahead) % 7)), 7);
        // Counted from the start of today, not from now, so the clock ends as the day begins: at
        // ten in the morning with 1 day to go, 86400 - 36000 leaves 50400 seconds, or 14 hours.
        return TimeSpan.FromSeconds(TimeManager.StartTimeOfDaySeconds + days * 86400 - TimeManager.NowInSeconds);
    }
}

/// <summary>How hard a vault may be. Each level opens the next.</summary>
[View(ScreenIds.dungeon_rune_diff_modal)]
public sealed class DungeonRuneDiffModal(int vault) : View
{
    private readonly ResourceDataExtra key = Dungeons.Table.GetDungeonConfigByMode(DungeonMode.RuneDungeon).Key;

    private static InventoryUserData Bag => BaseUserData.Instance.InventoryUserData;

    public override bool IsFullScreen => true;

    public override Widget Build() => new Page($"building/rune_mode_{vault}", money: Dungeons.Keys(key)) { new Scroll { Dungeons.Table.RuneDiffs.Select(Level) } };

    /// <summary>
    /// The vault chosen may not be open on the new day, so this window closes instead of being
    /// refreshed like the list of vaults.
    /// </summary>
    protected override void Pushed() => EventDispatcher.Instance.RegisterListener(EventDispatcherIDs.RefreshNewDay, (_, _) => Close(), Lifetime);

    protected override void ShownAgain(object[] results) => Refresh();

    private bool IsWon(int level) => Dungeons.Player.RuneDungeon.IsPassDiff(vault, level);

    /// <summary>
    /// Levels count from 0. The first is always open, and any other needs the one before it to be
    /// won in this same vault. The message names level.Diff, which is the previous level counted
    /// from 1: level 2 needs level 1, the second one. The tint's index is held within the table for
    /// rarities outside it.
    /// </summary>
    private Widget Level(RuneDiffConfig level) => new Row(Frame.Card, gap: 20)
    {
        new Column(gap: 6)
        {
            new Label($"building/rune_diff_{level.Diff}", Style.Value),
            new Row { level.Reward.Select(reward => new Label($"{LocalizeUtils.GetEquipmentRarity(reward.Rarity)} {reward.Chance}%", Style.Text, Tint.Grade[Math.Clamp((int)reward.Rarity, 0, Tint.Grade.Length - 1)])) },
        }.Grow(),
        new Button("common/enter", ButtonKind.Act, small: true).Named($"level {level.Diff}").Click(() => Choose(level.Diff)),
    }.Locked(level.Diff == 0 || IsWon(level.Diff - 1) ? null : LocalizeUtils.GetFormattedText("toast_message/unlock_when_clear_stage_x", level.Diff));

    private void Choose(int level)
    {
        // The number of runs whose gear is sure to fit, taking the largest reward of the level for
        // each: 25 free slots and up to 10 pieces a run give 2. The divisor is at least 1, so a
        // level that gives nothing does not divide by zero. With room for less than one run even a
        // plain fight is refused.
        int runs = (Bag.CapacityItems - Bag.GetNumberGear()) / Math.Max(1, Dungeons.Table.GetNumberMaxReward(level));
        if (runs < 1)
        {
            PopupUtils.ShowToastMessage("toast_message/max_slot_inventory");
            return;
        }
        // The limit is handed to FormationModal and also applied to the number that comes back, so
        // a sweep cannot bring more than the bag was found to hold. Only a level already won has a
        // sweep.
        FormationModal.Open(new(() => Dungeons.Fight(DungeonMode.RuneDungeon, vault, level), key, IsWon(level) ? times => Sweep(level, Math.Min(times, runs)) : null, runs), FormationType.Campaign);
    }

    /// <summary>
    /// The reward is asked for once per run and the results joined, where the ordinary dungeons
    /// multiply one fixed reward.
    /// </summary>
    private void Sweep(int level, int runs) => Dungeons.Sweep(DungeonMode.RuneDungeon, key, runs,
        [.. Enumerable.Range(0, runs).SelectMany(_ => Dungeons.Table.GetDungeonRewardStage(DungeonMode.RuneDungeon, level, vault))]);
}
