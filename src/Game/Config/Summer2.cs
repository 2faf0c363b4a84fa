/*
 * Holds the data of a summer event with check-ins, bundles, quests, exchanges and a seashell
 * beach, where a cell number is matched to a special reward by range.
 */
namespace Emberhold.Config;

public sealed class EventSummer2SeasonConfig : EventSeasonConfig<EventSummer2Config>;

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

public sealed record EventSummer2CommonConfig(int MaxSpin);

public sealed record SeashellDataConfig(
    float[] Rates,
    ResourceDataExtra SpentTicket,
    SeashellRewardConfig[] RewardSpecial,
    ResourceDataExtra[] RewardNormal
)
{
    /// <summary>
    /// Both ends count: a find from 5 to 8 covers cells 5, 6, 7 and 8. If ranges overlap, the
    /// earlier entry wins; null means that no special find covers the cell.
    /// </summary>
    public SeashellRewardConfig? GetSpecialReward(int shellMatrixId) =>
        Array.Find(RewardSpecial, find => find.FieldStart <= shellMatrixId && shellMatrixId <= find.FieldEnd);
}

/// <summary>A big find that covers several cells of the beach.</summary>
public sealed record SeashellRewardConfig(int Id, int FieldStart, int FieldEnd, ResourceDataExtra[] Rewards);
