using Emberhold.Core;

namespace Emberhold.Config;

/// <summary>A medal: the scores that earn it, and what it pays at the end of a season. A highest score of 0 is none.</summary>
public sealed record ArenaRewardRankingData(ArenaRankType ArenaRankType, int MinRank, int MaxRank, ResourceDataExtra[] Rewards);

public sealed class ArenaRankingConfig : BaseConfig
{
    public ArenaRewardRankingData[] RewardRankings { get; init; } = [];

    /// <summary>The medal that a score earns.</summary>
    public ArenaRankType RankOf(int score) =>
        Array.Find(RewardRankings, row => row.MinRank <= score && (row.MaxRank >= score || row.MaxRank == 0))?.ArenaRankType ?? ArenaRankType.Iron;
}
