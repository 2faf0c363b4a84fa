/*
 * Keeps the player's progress in the dungeons: the free runs used today, the highest floor cleared
 * and, for the rune vaults, the difficulties cleared in each. Battles, sweeps and modals reach a
 * record through GetDungeonDataByMode and change it in place. Property setters go through Set, but
 * additions inside the vaults' dictionary bypass them and have to be reported with DataChanged.
 * NewDayResets hands out the actions that give the free runs back.
 */
using Emberhold.Battles;
using Emberhold.UserData;

namespace Emberhold.Modes.Dungeons;

[Block("dungeonuserdata")]
public sealed class DungeonUserData : ISaveRoamingData, IAutoChoice
{
    [field: Saved("0")]
    public DungeonModeData SlimeData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("1")]
    public DungeonModeData GoblinData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("2")]
    public DungeonModeData EidolonData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("3")]
    public bool EnableAutoPlay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("4")]
    public DungeonModeData DarkForest
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("5")]
    public DungeonRuneData RuneDungeon
    {
        get;
        set => Set(ref field, value);
    } = new();

    /// <summary>
    /// Null only for a mode that is not one of the five. Callers that suppress the null check
    /// depend on that, so a new dungeon needs a case here.
    /// </summary>
    public DungeonModeData? GetDungeonDataByMode(DungeonMode mode) =>
        mode switch
        {
            DungeonMode.SlimeCave => SlimeData,
            DungeonMode.GoblinLair => GoblinData,
            DungeonMode.EidolonRuin => EidolonData,
            DungeonMode.DarkForest => DarkForest,
            DungeonMode.RuneDungeon => RuneDungeon,
            _ => null,
        };

    /// <summary>
    /// A record left out of this list would keep its used runs for good, and its dungeon would stay
    /// without free runs once they were spent.
    /// </summary>
    public override IEnumerable<Action> NewDayResets =>
        new[] { SlimeData, GoblinData, EidolonData, DarkForest, RuneDungeon }.Select(mode => (Action)mode.ResetNewDay);
}

public class DungeonModeData : IRoamingDataChange
{
    /// <summary>Free entries used today.</summary>
    [field: Saved("0")]
    public int NumberFreeUsed
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The highest stage cleared.</summary>
    [field: Saved("1")]
    public int CurrentStage
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// Only the daily count goes back; the floors cleared stay.
    /// </summary>
    public void ResetNewDay() => NumberFreeUsed = 0;
}

/// <summary>
/// A win in a vault is written to DictMode and leaves the inherited CurrentStage alone, so progress
/// here is read through IsPassDiff or HighestLevel.
/// </summary>
public sealed class DungeonRuneData : DungeonModeData
{
    /// <summary>By rune mode, the difficulties cleared.</summary>
    [field: Saved("02")]
    public Dictionary<int, List<int>> DictMode
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Of all vaults, as players count it: from 1. 0 is none.</summary>
    public int HighestLevel => DictMode.Values.SelectMany(passed => passed).DefaultIfEmpty(-1).Max() + 1;

    /// <summary>
    /// A difficulty already passed returns early, so lists hold no duplicates and nothing is
    /// reported as changed. The list of a vault is made at its first win.
    /// </summary>
    public void AddPassLevel(int runeMode, int difficulty)
    {
        if (IsPassDiff(runeMode, difficulty))
            return;
        if (!DictMode.TryGetValue(runeMode, out var passed))
            DictMode[runeMode] = passed = [];
        passed.Add(difficulty);
        // Adding to a list or to the dictionary does not pass through the setter of DictMode, so
        // without this call the change would go unreported.
        DataChanged();
    }

    /// <summary>
    /// A vault without a win has no list yet and counts as not passed.
    /// </summary>
    public bool IsPassDiff(int runeMode, int difficulty) =>
        DictMode.TryGetValue(runeMode, out var passed) && passed.Contains(difficulty);
}
