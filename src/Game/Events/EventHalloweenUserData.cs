using Emberhold.Config;

namespace Emberhold.Events;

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
