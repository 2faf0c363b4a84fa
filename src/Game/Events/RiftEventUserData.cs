/*
 * Keeps a player's progress through a seasonal event with a rift: the stage they stand at, the
 * stages cleared, the rewards collected and the purchases counted by id. The two sealed types at
 * the end add nothing of their own, so a change here reaches both. CurrentStage and
 * FirstClearStage are separate counters, and neither NextStage nor ClearStage moves the other's. A
 * new day takes back the daily mark, while ClearSeason empties all that is declared here.
 */
using Emberhold.UserData;

namespace Emberhold.Events;

/// <summary>An event with a rift to climb, a pass, and a market that opens as money is spent there.</summary>
public abstract class RiftEventUserData : BaseEventOnlineUserData
{
    [field: Saved("7")]
    public int CurrentStage
    {
        // Stages count from 1, though a fresh or cleared season stores 0. NextStage reads through
        // this floor, so from a stored 0 it goes to 2, not to 1.
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    /// <summary>Today's stamina was given.</summary>
    [field: Saved("8")]
    public bool IsReceiveDaily
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>All stages up to this one were cleared.</summary>
    [field: Saved("9")]
    public int FirstClearStage
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public Dictionary<int, int> DictExchange
    {
        get;
        private set => Set(ref field, value);
    } = [];

    /// <summary>Spent in the market this season.</summary>
    [field: Saved("11")]
    public int UsedCurrency
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public List<int> ListFreeCollected
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("14")]
    public List<int> ListPairCollected
    {
        get;
        private set => Set(ref field, value);
    } = [];

    [field: Saved("15")]
    public Dictionary<int, int> DictLimited
    {
        get;
        private set => Set(ref field, value);
    } = [];

    protected override Dictionary<int, int> Exchanged => DictExchange;

    public void NextStage() => CurrentStage++;

    /// <summary>
    /// With FirstClearStage at 3, stages 1 to 3 are cleared and 4 isn't.
    /// </summary>
    public bool IsClearStage(int stage) => FirstClearStage >= stage;

    /// <summary>
    /// Takes no stage, so call it once per newly cleared stage; a repeat would mark the following
    /// stage as cleared too.
    /// </summary>
    public void ClearStage() => FirstClearStage++;

    public void AddFreeCollected(int level) => this.Note(ListFreeCollected, level);

    public void AddPairCollected(int level) => this.Note(ListPairCollected, level);

    public void AddNumberLimited(int id) => this.Count(DictLimited, id, 1);

    public int GetNumberLimitedPurchase(int id) => DictLimited.GetValueOrDefault(id);

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        IsReceiveDaily = false;
    }

    protected override void ClearSeason()
    {
        CurrentStage = 0;
        IsReceiveDaily = false;
        FirstClearStage = 0;
        UsedCurrency = 0;
        DictExchange = [];
        ListFreeCollected = [];
        ListPairCollected = [];
        DictLimited = [];
    }
}

public sealed class XmasEventUserData : RiftEventUserData;

public sealed class LunarNYEventUserData : RiftEventUserData;
