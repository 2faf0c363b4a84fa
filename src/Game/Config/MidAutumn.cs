/*
 * Holds the seasonal settings of a festival and of a dice board, each with its own season table.
 * The records only carry data, and their lists start empty, so one left out reads as no rows.
 */
namespace Emberhold.Config;

public sealed class EventMidAutumnFestivalSeasonConfig : EventSeasonConfig<EventMidAutumnFestivalConfig>;

public sealed record EventMidAutumnFestivalConfig : EventSeason
{
    public CheckinDayConfig[] Checkin { get; init; } = [];
    public IapConfigItem[] SkinBundles { get; init; } = [];
    public QuestItemData[] Quests { get; init; } = [];
    public BaseEventExchangeConfig[] Exchanges { get; init; } = [];
    public IapConfigItem[] Bundles { get; init; } = [];
}

public sealed class EventMidAutumnFestivalDiceBoardSeasonConfig : EventSeasonConfig<EventMidAutumnFestivalDiceBoardConfig>;

/// <summary>
/// Round rewards and tiles name a Round, the two completion lists a FromRound. Nothing here sorts
/// the rows or checks them for gaps or duplicates, so that rests with the table and its readers.
/// </summary>
public sealed record EventMidAutumnFestivalDiceBoardConfig : EventSeason
{
    public DiceBoardRoundReward[] RoundRewards { get; init; } = [];
    public DiceBoardTileOfRound[] TilesOfRounds { get; init; } = [];
    public DiceBoardCompleteRoundRewards[] CompleteRoundRewards { get; init; } = [];
    public DiceBoardCompleteRollRewards[] CompleteRollRewards { get; init; } = [];
}

public sealed record DiceBoardRoundReward(int Round, ResourceDataExtra[] Rewards);

/// <summary>
/// A tile has no id: only its place in Tiles tells it apart, so reordering the list moves its
/// rewards.
/// </summary>
public sealed record DiceBoardTile(ResourceDataExtra[] Rewards);

public sealed record DiceBoardTileOfRound(int Round, DiceBoardTile[] Tiles);

public sealed record DiceBoardCompleteRoundRewards(int FromRound, ResourceDataExtra[] Rewards);

public sealed record DiceBoardCompleteRollRewards(int FromRound, ResourceDataExtra[] Rewards);
