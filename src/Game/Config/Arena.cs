namespace Emberhold.Config;

public sealed record ArenaConfigItem
{
    public int TicketFee { get; init; }
    public int TicketMax { get; init; }

    /// <summary>Seconds until the next free look for opponents, and what an earlier one costs.</summary>
    public int TimeWaitRefreshOpponent { get; init; }
    public int FeeRefreshOpponent { get; init; }
    public int TimeBattleArena { get; init; }

    /// <summary>Percent that every hit is cut by.</summary>
    public float RatioReduceAtk { get; init; }
    public ResourceDataExtra[] WinRewards { get; init; } = [];
    public ResourceDataExtra[] LoseRewards { get; init; } = [];
}

public sealed class ArenaModeConfig : BaseConfig
{
    public ArenaConfigItem ArenaConfig { get; init; } = new();

    /// <summary>One of these comes on top after each fight.</summary>
    public RewardPoolItem[] PoolRewards { get; init; } = [];
}

/// <summary>A medal: the scores that earn it, and what it pays at the end of a season. A highest score of 0 is none.</summary>
public sealed record ArenaRewardRankingData(ArenaRankType ArenaRankType, int MinRank, int MaxRank, ResourceDataExtra[] Rewards);

public sealed class ArenaRankingConfig : BaseConfig
{
    public ArenaRewardRankingData[] RewardRankings { get; init; } = [];

    public ArenaRewardRankingData? GetRankingConfig(ArenaRankType rank) =>
        Array.Find(RewardRankings, row => row.ArenaRankType == rank);

    /// <summary>The medal that a score earns. Among the masters, the first three of the season have medals of their own.</summary>
    public ArenaRankType RankOf(int score, int place = 0)
    {
        var rank = Array
            .Find(RewardRankings, row => row.MinRank <= score && (row.MaxRank >= score || row.MaxRank == 0))
            ?.ArenaRankType
            ?? ArenaRankType.Iron;
        return rank >= ArenaRankType.Master && place is >= 1 and <= 3 ? ArenaRankType.Top1 + 1 - place : rank;
    }
}

public sealed record ArenaMarketItemConfig : ExchangeItemConfig
{
    /// <summary>Its weight when the market is stocked.</summary>
    public float Rate { get; init; }
}

public sealed class ArenaMarketShopConfig : BaseConfig
{
    public ArenaMarketItemConfig[] ShopItems { get; init; } = [];

    /// <summary>How many goods stand in the market at a time.</summary>
    public int NumberItemActive { get; init; }
    public required MarketRefresh RefreshConfig { get; init; }

    public ArenaMarketItemConfig? GetShopItemConfig(int id) => Array.Find(ShopItems, item => item.Id == id);
}
