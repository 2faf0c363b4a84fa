using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Modes.Dungeons;

/// <summary>What the dungeons have in common.</summary>
public static class DungeonKinds
{
    public const string RewardSource = "daily_dungeon";

    public static DungeonDataConfig Table => Tables.GetData<DungeonDataConfig>();

    /// <summary>What a win and a new record are called, the feature that opens the dungeon, and the dot that says that one can go there.</summary>
    public static readonly Dictionary<
        DungeonMode,
        (GameEvent<int> Win, GameEvent<int> Clear, FeatureType Feature, NotifyType Key)
    > Kinds = new()
    {
        [DungeonMode.SlimeCave] = (
            EventDispatcherIDs.WinSlimeCave,
            EventDispatcherIDs.ClearSlimeCave,
            FeatureType.SlimeCave,
            NotifyType.SlimeKey
        ),
        [DungeonMode.GoblinLair] = (
            EventDispatcherIDs.WinGoblinLair,
            EventDispatcherIDs.ClearGoblinLair,
            FeatureType.GoblinLair,
            NotifyType.GoblinKey
        ),
        [DungeonMode.EidolonRuin] = (
            EventDispatcherIDs.WinEidolonRuin,
            EventDispatcherIDs.ClearEidolonRuin,
            FeatureType.EidolonRuin,
            NotifyType.EidolonKey
        ),
        [DungeonMode.DarkForest] = (
            EventDispatcherIDs.WinDarkForest,
            EventDispatcherIDs.ClearDarkForest,
            FeatureType.DarkForest,
            NotifyType.DarkForestKey
        ),
        [DungeonMode.RuneDungeon] = (
            EventDispatcherIDs.WinRuneDungeon,
            EventDispatcherIDs.ClearRuneDungeon,
            FeatureType.RuneDungeon,
            NotifyType.RuneDungeonKey
        ),
    };

    public static string NameOf(DungeonMode mode) =>
        mode == DungeonMode.RuneDungeon ? "popup/title_dungeon_rune_mode" : $"building/feature_name_{(int)Kinds[mode].Feature}";

    /// <summary>What the player has to do before a dungeon opens; null when it is open. The first two belong to the main quests.</summary>
    public static string? WhatIsMissing(DungeonMode mode) =>
        mode switch
        {
            DungeonMode.SlimeCave => Doors.WhatIsMissing(35),
            DungeonMode.GoblinLair => Doors.WhatIsMissing(21),
            _ => FeatureUnlockUtils.WhatIsMissing(Kinds[mode].Feature),
        };

    /// <summary>Seconds until a vault opens; 0 while it is open.</summary>
    public static long UntilOpen(RuneModeConfig vault)
    {
        int days = Enumerable
            .Range(0, 7)
            .FirstOrDefault(ahead => vault.DayOpen.Contains((DayOfWeek)(((int)TimeManager.DayOfWeek + ahead) % 7)), 7);
        return days == 0
            ? 0
            : TimeManager.StartTimeOfDaySeconds + days * ConfigStatic.TIME_SECONDS_OF_DAY - TimeManager.NowInSeconds;
    }

    /// <summary>When a vault opens again, in words; null while it is open.</summary>
    public static string? WhatShuts(RuneModeConfig vault) =>
        UntilOpen(vault) is > 0 and var left ? LocalizeUtils.GetFormattedText("toast_message/opens_in", Texts.Time(left)) : null;

    /// <summary>How many wins still cost nothing today.</summary>
    public static int FreeRuns(DungeonMode mode) =>
        Math.Max(
            0,
            Table.GetDungeonConfigByMode(mode).FreeLimit - Player.DungeonUserData.GetDungeonDataByMode(mode)!.NumberFreeUsed
        );

    /// <summary>What the next win costs; null while free runs are left today.</summary>
    public static ResourceData? FeeOf(DungeonMode mode) => FreeRuns(mode) > 0 ? null : Table.GetDungeonConfigByMode(mode).Key;

    /// <summary>What tells of them; null when there are none.</summary>
    public static Label? FreeSign(DungeonMode mode) =>
        FreeRuns(mode) is > 0 and var free
            ? new Label(LocalizeUtils.GetFormattedText("common/free_runs", free), Style.Count, Tint.Gold)
            : null;

    /// <summary>To the floors of a dungeon, or to a vault that is open today.</summary>
    /// <param name="floor">Where the player wants to go on.</param>
    public static WayBack WayBack(DungeonMode mode, int floor = 0)
    {
        int runeMode = Battle.Order is RuneDungeonOrder last ? last.RuneMode : -1;
        IEnumerable<Func<Task>> windows =
            mode != DungeonMode.RuneDungeon ? [() => DungeonModeModal.Open(mode, floor)]
            : Table.RuneModes.Any(vault => vault.ModeId == runeMode && UntilOpen(vault) == 0)
                ? [DirectionGoTo.Window(ScreenIds.dungeon_rune_mode_modal), () => DungeonRuneDiffModal.Open(runeMode)]
            : [DirectionGoTo.Window(ScreenIds.dungeon_rune_mode_modal)];
        return new(TabHomeIds.ShadowRealm, windows.Prepend(DirectionGoTo.Window(ScreenIds.dungeon_modal)));
    }

    /// <summary>Pays for so many runs through what was won before, gives what they bring, and counts them for the quests.</summary>
    /// <param name="runeMode">Which of the vaults; there the stage is the difficulty.</param>
    public static List<ResourceDataExtra>? Sweep(DungeonMode mode, int stage, int runs, out Refusal? why, int runeMode = 0)
    {
        var record = Player.DungeonUserData.GetDungeonDataByMode(mode)!;
        var key = Table.GetDungeonConfigByMode(mode).Key;
        var price = key.Times(runs);
        bool isWon = record is DungeonRuneData runes ? runes.IsPassDiff(runeMode, stage) : stage <= record.CurrentStage;
        why =
            !isWon ? ""
            : mode == DungeonMode.RuneDungeon && WhatShuts(Table.RuneModes[runeMode]) is { } notice ? notice
            : (mode == DungeonMode.RuneDungeon ? IfFull(stage, runs) : null) ?? Refusal.IfShort(price);
        if (why != null)
            return null;
        RewardUtils.SpentData(price, "dungeon_sweep");
        var given = RewardUtils.AddRewards(
            RewardUtils.CompactGift(
                Enumerable.Range(0, runs).SelectMany(_ => Table.GetDungeonRewardStage(mode, stage, runeMode))
            ),
            RewardSource
        );
        record.PostEvent(Kinds[mode].Win, runs);
        record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>How many runs through a vault the bag has room for, if luck is good.</summary>
    public static int RunsThatFit(int difficulty) =>
        (Player.InventoryUserData.CapacityItems - Player.InventoryUserData.GetNumberGear()) / MostRunes(difficulty);

    /// <summary>Null where all that so many runs may bring finds a place.</summary>
    public static Refusal? IfFull(int difficulty, int runs) => Player.InventoryUserData.IfFull(runs * MostRunes(difficulty));

    private static int MostRunes(int difficulty) => Math.Max(1, Table.GetNumberMaxReward(difficulty));
}
