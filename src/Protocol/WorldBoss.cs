namespace Emberhold.Protocol;

public class WorldBossPlayerRecord : BaseServerUserData
{
    [JsonPropertyName("season")]
    public int Season { get; set; }

    [JsonPropertyName("total_score")]
    public long TotalScore { get; set; }

    [JsonPropertyName("best_score")]
    public long BestScore { get; set; }

    [JsonPropertyName("update_data")]
    public bool CanUpdateData { get; set; }

    [JsonPropertyName("heroes_attack")]
    public byte[]? HeroAttackData { get; set; }

    /// <summary>When the scores last changed: of equal ones, the earlier is first.</summary>
    [JsonPropertyName("TimeUpdated")]
    public DateTime TimeUpdated { get; set; }

    /// <summary>Pairs of unit id and level.</summary>
    [JsonPropertyName("short_team")]
    public int[]? ShortTeam { get; set; }
}

public class WorldBossRanking<T>
    where T : WorldBossPlayerRecord
{
    [JsonPropertyName("best_score_rankings")]
    public List<T> BestScoreRankings { get; set; } = [];

    [JsonPropertyName("total_score_rankings")]
    public List<T> TotalScoreRankings { get; set; } = [];

    /// <summary>Where the player stands who asks, also far behind both lists; 0 before the first score.</summary>
    [JsonPropertyName("own_best_place")]
    public int OwnBestPlace { get; set; }

    [JsonPropertyName("own_total_place")]
    public int OwnTotalPlace { get; set; }
}

public sealed record WorldBossUpdateScoreExtra
{
    [JsonPropertyName("score")]
    public long Score { get; set; }

    [JsonPropertyName("short_team")]
    public int[]? ShortTeam { get; set; }

    [JsonPropertyName("ticket_remain")]
    public int TicketRemain { get; set; }

    [JsonPropertyName("time_new_day")]
    public long TimeNewDay { get; set; }

    /// <summary>The attack's own number, by which the server knows a report that it has had already.</summary>
    [JsonPropertyName("report")]
    public long Report { get; set; }
}

public sealed record WorldBossUpdateScoreResult
{
    [JsonPropertyName("best_score")]
    public long BestScore { get; set; }

    [JsonPropertyName("total_score")]
    public long TotalScore { get; set; }
}
