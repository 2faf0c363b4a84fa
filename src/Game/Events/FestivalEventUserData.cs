/*
 * Holds the state of festivals that add a boss rush and an exchange to the check-in of the base
 * class. The daily and seasonal resets let the base class go first and then handle the rush. The
 * two sealed classes at the end add no members; they give Spring and Golden Fall a record type
 * each.
 */
using Emberhold.Config;

namespace Emberhold.Events;

/// <summary>A festival with check-in, a boss rush and skins.</summary>
public abstract class FestivalEventUserData : CheckinEventUserData, IBossRushUserData
{
    [field: Saved("12")]
    public Dictionary<int, int> DictExchange
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("14")]
    public bool IsResetHeroBuff
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public int BossId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("16")]
    public List<int> BuffHeroes
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("17")]
    public bool EnableAutoPlay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("18")]
    public long TimeResetNewSeasonBossRush
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("19")]
    public int NumberChallenge
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("20")]
    public List<int> ListRewardDailyClaimed
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>
    /// Not marked Saved and not passed through Set, unlike its neighbours: it starts as null in
    /// each new record.
    /// </summary>
    public BuffStatConfig? BuffStatConfig { get; set; }

    protected override bool HasDailyBundle => false;
    /// <summary>
    /// Read afresh on each use, so the base class also sees a dictionary that was assigned later.
    /// </summary>
    protected override Dictionary<int, int> Exchanged => DictExchange;

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        this.BeginRushDay();
    }

    protected override void ClearSeason()
    {
        base.ClearSeason();
        this.ClearBossRush();
    }
}

public sealed class SpringEventUserData : FestivalEventUserData;

public sealed class EventGoldenFallUserData : FestivalEventUserData;
