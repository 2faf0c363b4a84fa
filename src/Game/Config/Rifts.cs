namespace Emberhold.Config;

/// <summary>A festival with a rift to climb, a pass, and a shop that opens in levels.</summary>
public abstract record RiftEventConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public IapConfigItem[] LimitedBundle { get; init; } = [];
    public BaseEventDailyRewardSeasonConfig? DailyReward { get; init; }
    public BaseEventExchangeLevelConfig[] ExchangeConfig { get; init; } = [];
    public BaseEventPassConfig[] PassConfig { get; init; } = [];
    public QuestItemDataDay[] QuestDayArr { get; init; } = [];
    public BaseEventStageConfig[] StageConfig { get; init; } = [];
    public BaseEventStageRewardConfig[] StageRewardConfig { get; init; } = [];

    public int GetMaxStage() => StageConfig.Length;

    public BaseEventStageConfig? GetInfoStage(int level) => Array.Find(StageConfig, stage => stage.StageId == level);

    public BaseEventStageRewardConfig? GetStageReward(int level) =>
        Array.Find(StageRewardConfig, stage => stage.StageId == level);
}

public sealed record BaseEventStageConfig
{
    public int StageId { get; init; }
    public int Time { get; init; }
    public int RecCp { get; init; }
    public TowerOpponentInfo[] OpponentInfos { get; init; } = [];

    /// <summary>The eidolon on the other side; none when 0.</summary>
    public int GodId { get; init; }
    public int GodLevel { get; init; }
    public int GodPromote { get; init; }

    /// <summary>Heroes that must still stand for the next stage to open.</summary>
    public int ConditionNextStage { get; init; }
}

public sealed record BaseEventStageRewardConfig(int StageId, ResourceDataExtra[] RewardClear, ResourceDataExtra[] RewardSweep);

/// <summary>A shelf of the shop. It opens when enough of the event's currency has been spent.</summary>
public sealed record BaseEventExchangeLevelConfig(int Level, int ConditionUnlock, BaseEventExchangeConfig[] ExchangeArr);

public sealed record BaseEventPassConfig(int Level, ResourceDataExtra[] RewardPair, ResourceDataExtra[] RewardFree);

public sealed class EventXmasSeasonConfig : EventSeasonConfig<EventXmasConfig>;

public sealed record EventXmasConfig : RiftEventConfig;

public sealed class EventLunarNYSeasonConfig : EventSeasonConfig<EventLunarNYConfig>;

public sealed record EventLunarNYConfig : RiftEventConfig;

/// <summary>The price of a pass level and the points it stands for.</summary>
public abstract class EventPassConfig : BaseConfig
{
    public required BaseEventPassDataConfig PassDataConfig { get; init; }
}

/// <summary>Points of one pass level, and what buying one grants and costs.</summary>
public sealed record BaseEventPassDataConfig(int LevelExp, ResourceDataExtra ExchangeResource, ResourceDataExtra Price);

public sealed class EventXmasPassConfig : EventPassConfig;

public sealed class EventLunarNYPassConfig : EventPassConfig;
