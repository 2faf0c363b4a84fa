using Emberhold.Battles;
using Emberhold.Config;
using Emberhold.Events.Festivals;

namespace Emberhold.Events;

/// <summary>What every event with a boss rush keeps of it.</summary>
public interface IBossRushUserData : IAutoChoice
{
    /// <summary>Today's pair of helpful heroes is drawn.</summary>
    bool IsResetHeroBuff { get; set; }

    int BossId { get; set; }
    List<int> BuffHeroes { get; set; }

    /// <summary>When another boss comes.</summary>
    long TimeResetNewSeasonBossRush { get; set; }

    int NumberChallenge { get; set; }

    /// <summary>Daily rewards taken, by the number of tries that they ask for.</summary>
    List<int> ListRewardDailyClaimed { get; set; }

    Dictionary<int, int> DictExchange { get; set; }

    /// <summary>What the pair gets in this rush; the rush's screen knows.</summary>
    BuffStatConfig? BuffStatConfig { get; set; }
}

public static class BossRushUserDataExtension
{
    extension<T>(T record)
        where T : BaseEventOnlineUserData, IBossRushUserData
    {
        /// <summary>A new day: what was earned by trying is given, and counts anew.</summary>
        internal void BeginRushDay()
        {
            if (record.NumberChallenge > 0 && Festival.Find((EventOnlineType)record.EventType) is { } festival)
                RushRewards.Of(festival).Take();
            record.ResetBossRushDay();
        }

        private void ResetBossRushDay() =>
            (record.IsResetHeroBuff, record.NumberChallenge, record.ListRewardDailyClaimed) = (false, 0, []);

        internal void ClearBossRush()
        {
            record.ResetBossRushDay();
            record.BossId = 0;
            record.TimeResetNewSeasonBossRush = 0;
            record.BuffHeroes = [];
            record.DictExchange = [];
        }
    }
}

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

    public BuffStatConfig? BuffStatConfig { get; set; }

    protected override bool HasDailyBundle => false;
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

public sealed class EventHalloweenUserData : BaseEventOnlineUserData, IBossRushUserData
{
    [field: Saved("7")]
    public Dictionary<int, int> DictExchange
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("9")]
    public bool IsResetHeroBuff
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public int BossId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public List<int> BuffHeroes
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("12")]
    public bool EnableAutoPlay
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public long TimeResetNewSeasonBossRush
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("14")]
    public int NumberChallenge
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("15")]
    public List<int> ListRewardDailyClaimed
    {
        get;
        set => Set(ref field, value);
    } = [];

    public BuffStatConfig? BuffStatConfig { get; set; }

    protected override Dictionary<int, int> Exchanged => DictExchange;

    public override void ResetNewDay()
    {
        base.ResetNewDay();
        this.BeginRushDay();
    }

    protected override void ClearSeason() => this.ClearBossRush();
}
