namespace Emberhold.Config;

/// <summary>An offer of an event's shop.</summary>
public sealed record BaseEventExchangeConfig(int Id, ResourceDataExtra ExchangeItem, ResourceDataExtra Price, int Limit);

/// <summary>A shelf of the shop. It opens when enough of the event's currency has been spent.</summary>
public sealed record BaseEventExchangeLevelConfig(int Level, int ConditionUnlock, BaseEventExchangeConfig[] ExchangeArr);

/// <summary>Given once a day to whoever holds less of it than the limit.</summary>
public sealed record BaseEventDailyRewardSeasonConfig(ResourceDataExtra[] Exchange, int StaminaLimit);

public sealed record BaseEventPassConfig(int Level, ResourceDataExtra[] RewardPair, ResourceDataExtra[] RewardFree);

/// <summary>Points of one pass level, and what buying one grants and costs.</summary>
public sealed record BaseEventPassDataConfig(int LevelExp, ResourceDataExtra ExchangeResource, ResourceDataExtra Price);

public sealed record BaseEventStageConfig
{
    public int StageId { get; init; }
    public int Time { get; init; }
    public TowerOpponentInfo[] OpponentInfos { get; init; } = [];

    /// <summary>The eidolon on the other side; none when 0.</summary>
    public int GodId { get; init; }
    public int GodLevel { get; init; }
    public int GodPromote { get; init; }

    /// <summary>Heroes that must still stand for the next stage to open.</summary>
    public int ConditionNextStage { get; init; }
}

public sealed record BaseEventStageRewardConfig(int StageId, ResourceDataExtra[] RewardClear, ResourceDataExtra[] RewardSweep);

/// <summary>All that an event offers in one of its runs.</summary>
public abstract record EventSeason
{
    public int SeasonId { get; init; }
}

/// <summary>An event that comes back: its seasons in order. The schedule says which one runs.</summary>
public abstract class SeasonConfig<T> : BaseConfig
    where T : EventSeason
{
    public T[] Seasons { get; init; } = [];

    /// <summary>A season that the table doesn't know (yet) looks like the first.</summary>
    public T GetSeasonConfig(int seasonId) => Seasons[seasonId >= 0 && seasonId < Seasons.Length ? seasonId : 0];
}

public sealed class EventGoldenFallSeasonConfig : SeasonConfig<EventGoldenFallConfig>;

public sealed class EventSpringSeasonConfig : SeasonConfig<EventSpringConfig>;

public sealed class EventHalloweenSeasonConfig : SeasonConfig<EventHalloweenConfig>;

public sealed class EventHeroSeasonConfig : SeasonConfig<EventHeroConfig>;

public sealed class EventLunarNYSeasonConfig : SeasonConfig<EventLunarNYConfig>;

public sealed class EventXmasSeasonConfig : SeasonConfig<EventXmasConfig>;

public sealed class EventMidAutumnFestivalSeasonConfig : SeasonConfig<EventMidAutumnFestivalConfig>;

public sealed class EventMidAutumnFestivalDiceBoardSeasonConfig : SeasonConfig<EventMidAutumnFestivalDiceBoardConfig>;

public sealed class EventSummer1SeasonConfig : SeasonConfig<EventSummer1Config>;

public sealed class EventSummer2SeasonConfig : SeasonConfig<EventSummer2Config>;

public sealed class EventSoulboundSeasonConfig : SeasonConfig<EventSoulboundConfig>;

public sealed class EventSkinBundleConfig : SeasonConfig<BundleSeasonConfig>;

public sealed class EventBirthDaySeasonConfig : SeasonConfig<EventBirthDayConfig>;

public sealed class EventBlackFridaySeasonConfig : SeasonConfig<EventBlackFridayConfig>;

public sealed record BundleSeasonConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
}

/// <summary>Two weeks of check-in, quests, a shop and packages.</summary>
public abstract record FestivalConfig : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public BaseEventDailyRewardSeasonConfig? DailyReward { get; init; }
    public BaseEventExchangeConfig[] ExchangeConfig { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
}

public sealed record EventGoldenFallConfig : FestivalConfig;

public sealed record EventSpringConfig : FestivalConfig;

public sealed record EventHalloweenConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public BaseEventExchangeConfig[] Exchange { get; init; } = [];
    public QuestItemData[] Quest { get; init; } = [];
}

public sealed record EventHeroConfig : EventSeason
{
    public IapConfigItem[] Bundle { get; init; } = [];
    public QuestItemData[] Quest { get; init; } = [];
}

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

public sealed record EventXmasConfig : RiftEventConfig;

public sealed record EventLunarNYConfig : RiftEventConfig;

public sealed record EventMidAutumnFestivalConfig : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] SkinBundles { get; init; } = [];
    public QuestItemData[] Quests { get; init; } = [];
    public BaseEventExchangeConfig[] Exchanges { get; init; } = [];
    public IapConfigItem[] Bundles { get; init; } = [];
}

public sealed record DiceBoardRoundReward(int Round, ResourceDataExtra[] Rewards);

public sealed record DiceBoardTile(int TileIndex, ResourceDataExtra[] Rewards);

public sealed record DiceBoardTileOfRound(int Round, DiceBoardTile[] Tiles);

public sealed record DiceBoardCompleteRoundRewards(int FromRound, ResourceDataExtra[] Rewards);

public sealed record DiceBoardCompleteRollRewards(int FromRound, ResourceDataExtra[] Rewards);

public sealed record EventMidAutumnFestivalDiceBoardConfig : EventSeason
{
    public DiceBoardRoundReward[] RoundRewards { get; init; } = [];
    public DiceBoardTileOfRound[] TilesOfRounds { get; init; } = [];
    public DiceBoardCompleteRoundRewards[] CompleteRoundRewards { get; init; } = [];
    public DiceBoardCompleteRollRewards[] CompleteRollRewards { get; init; } = [];
}

public sealed record EventSummer1CommonConfig(int MaxSunCoin, ResourceDataExtra RewardConvert);

public sealed record ItemSpinConfig(int SlotId, float Rate, ResourceDataExtra RewardSpin);

public sealed record AccumulatedSpinConfig(int ItemId, int Point, ResourceDataExtra RewardAccumulated);

/// <summary>The lucky wheel: its prices, its slots, and what many turns bring.</summary>
public sealed record EventSummer1SpinConfigSeason(
    ResourceData FeeSpin1,
    ResourceData FeeSpin10,
    ItemSpinConfig[] ItemSpinConfigs,
    AccumulatedSpinConfig[] AccumulatedSpin
);

public sealed record EventSummer1Config : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
    public required EventSummer1CommonConfig CommonConfig { get; init; }
    public required EventSummer1SpinConfigSeason LuckyWheelConfig { get; init; }
}

public sealed record EventSummer2CommonConfig(int MaxSpin);

/// <summary>A big find that covers several cells of the beach.</summary>
public sealed record SeashellRewardConfig(int Id, int FieldStart, int FieldEnd, ResourceDataExtra[] Rewards);

public sealed record SeashellDataConfig(
    float[] Rates,
    ResourceDataExtra SpentTicket,
    SeashellRewardConfig[] RewardSpecial,
    ResourceDataExtra[] RewardNormal
)
{
    public SeashellRewardConfig? GetSpecialReward(int shellMatrixId) =>
        Array.Find(RewardSpecial, find => find.FieldStart <= shellMatrixId && shellMatrixId <= find.FieldEnd);
}

public sealed record EventSummer2Config : EventSeason
{
    public required EventSummer2CommonConfig CommonConfig { get; init; }
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] SkinBundle { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
    public BaseEventExchangeConfig[] ExchangeArr { get; init; } = [];
    public required SeashellDataConfig Seashell { get; init; }
}

public sealed record EventSoulboundCommonConfig(
    int MaxRoundClaimStar,
    int MaxStarPerDay,
    int MaxRoundGachaExclusive,
    int NumberGachaReceiveExclusive
);

public sealed record EventSoulboundExchangeLevelConfig(int Level, ResourceData BonusItem, BaseEventExchangeConfig[] ExchangeArr);

public sealed record EventSoulboundStarReward(int Id, int StarRequired, ResourceData[] Rewards);

public sealed record EventSoulboundConditionAddStar(TargetQuestType TargetQuestType, ResourceDataExtra[] RewardBonus);

public sealed record EventSoulboundConfig : EventSeason
{
    public required EventSoulboundCommonConfig CommonConfig { get; init; }
    public IapConfigItem[] Bundle { get; init; } = [];
    public EventSoulboundExchangeLevelConfig[] ExchangeConfig { get; init; } = [];
    public QuestItemData[] QuestArr { get; init; } = [];
    public EventSoulboundStarReward[] StarReward { get; init; } = [];
    public EventSoulboundConditionAddStar[] SeasonalConfigs { get; init; } = [];
    public SummonPrice[] SummonPriceConfig { get; init; } = [];
}

/// <summary>The price of a pass level and the points it stands for.</summary>
public abstract class EventPassConfig : BaseConfig
{
    public required BaseEventPassDataConfig PassDataConfig { get; init; }
}

public sealed class EventXmasPassConfig : EventPassConfig;

public sealed class EventLunarNYPassConfig : EventPassConfig;

/// <summary>What is left of an event's money when the event is over, in gems for each.</summary>
public sealed class EventRestConfig : BaseConfig
{
    public Dictionary<MoneyType, float> Gems { get; init; } = [];
}

public sealed record DayArrQuestItem(int DayId, QuestItemData[] QuestItemData);

/// <summary>The first week of a new player.</summary>
public sealed class NewbieDataConfig : BaseConfig
{
    public IapConditionItem[] Bundle { get; init; } = [];
    public DayArrQuestItem[] QuestArr { get; init; } = [];
}

/// <summary>For a player's level: a gift, an exchange and an offer.</summary>
public sealed record BirthDayExchangeConfig(
    int LevelRequired,
    ResourceDataExtra FreeItem,
    ResourceDataExtra ExchangeItem,
    ResourceDataExtra ExchangePrice,
    IapConfigItem Iap
);

public sealed record EventBirthDayConfig : EventSeason
{
    public IapConfigItem[] LimitedOffer { get; init; } = [];
    public BirthDayExchangeConfig[] AccountLevelExchange { get; init; } = [];
    public CheckinDayConfig[] Checkin { get; init; } = [];
}

/// <summary>A day with two gifts, the second for those who took the pass.</summary>
public sealed record BlackFridayCheckinConfig(int Day, ResourceDataExtra RewardFree, ResourceDataExtra RewardPre);

/// <param name="OverrideRate">The weight for players who have had their share of luck.</param>
public sealed record BlackFridayRateConfig(int Rarity, int Number, float Rate, float OverrideRate);

/// <summary>Summons for which the player names the heroes that the best results may be.</summary>
public sealed record BlackFridayGachaConfig : BaseTavernConfig
{
    public int NumberSelect { get; init; }

    /// <summary>How often a best result is one of the named heroes, in percent.</summary>
    public float RateSelect { get; init; }

    /// <summary>The summon that is a best result at the latest.</summary>
    public int GuaranteeNumber { get; init; }

    /// <summary>Best results in one go; what comes beyond is drawn again.</summary>
    public int UrSingleCap { get; init; }
    public int OverrideNumber { get; init; }

    /// <summary>So many best results bring the other weights.</summary>
    public int OverrideUr { get; init; }

    /// <summary>From the lowest to the best.</summary>
    public BlackFridayRateConfig[] RateConfig { get; init; } = [];

    public override float[] GetListPossibility() => GetListPossibility(false);

    public float[] GetListPossibility(bool isOverride) => [.. RateConfig.Select(row => isOverride ? row.OverrideRate : row.Rate)];
}

public sealed record EventBlackFridayConfig : EventSeason
{
    public IapConfigItem[] Limited { get; init; } = [];
    public IapConfigItem[] Bundle { get; init; } = [];
    public IapConfigItem[] Skin { get; init; } = [];
    public BlackFridayCheckinConfig[] Checkin { get; init; } = [];
    public required BlackFridayGachaConfig Gacha { get; init; }
    public QuestItemData[] Quest { get; init; } = [];
}
