namespace Emberhold.Protocol;

/// <summary>A player's place in the arena, with the packed teams that others fight.</summary>
public class ArenaPlayerRecord : BaseServerUserData
{
    [JsonPropertyName("season")]
    public int Season { get; set; }

    [JsonPropertyName("score")]
    public int Score { get; set; }

    [JsonPropertyName("update_data")]
    public bool CanUpdateData { get; set; }

    [JsonPropertyName("heroes_attack")]
    public byte[]? HeroAttackData { get; set; }

    [JsonPropertyName("heroes_defense")]
    public byte[]? HeroDefenseData { get; set; }
}

/// <summary>A fight with what every hero did. The player fields are the opponent's.</summary>
public class ArenaFightRecord : ArenaPlayerRecord
{
    /// <summary>The fight's own number, by which the server knows a report that it has had already.</summary>
    [JsonPropertyName("report")]
    public long Report { get; set; }

    [JsonPropertyName("time")]
    public long Time { get; set; }

    [JsonPropertyName("is_win")]
    public bool IsWin { get; set; }

    [JsonPropertyName("is_attack")]
    public bool IsAttack { get; set; }

    [JsonPropertyName("hero_id")]
    public List<int>? HeroId { get; set; }

    [JsonPropertyName("stat_attack")]
    public List<int>? Attack { get; set; }

    [JsonPropertyName("stat_heal")]
    public List<int>? Heal { get; set; }

    [JsonPropertyName("stat_defense")]
    public List<int>? Defense { get; set; }

    [JsonPropertyName("enemy_hero_id")]
    public List<int>? EnemyHeroId { get; set; }

    [JsonPropertyName("enemy_stat_attack")]
    public List<int>? EnemyAttack { get; set; }

    [JsonPropertyName("enemy_stat_heal")]
    public List<int>? EnemyHeal { get; set; }

    [JsonPropertyName("enemy_stat_defense")]
    public List<int>? EnemyDefense { get; set; }
}

public sealed record ArenaUpdateScoreResult
{
    [JsonPropertyName("score")]
    public int Score { get; set; }

    [JsonPropertyName("elo")]
    public int Elo { get; set; }
}

/// <summary>Whom a search should find again, and whom it should leave out.</summary>
public sealed record ArenaFindPlayerParam
{
    [JsonPropertyName("00")]
    public List<long>? ArenaFindPlayerIdData { get; set; }

    [JsonPropertyName("01")]
    public List<long>? ListIgnore { get; set; }
}
