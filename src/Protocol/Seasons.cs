namespace Emberhold.Protocol;

/// <summary>Seasons follow each other from a first start: so long to play, then a pause. All times are seconds since 1970, UTC.</summary>
public abstract class SeasonConfig
{
    [JsonPropertyName("start_time")]
    public long StartTime { get; set; }

    [JsonPropertyName("season_time")]
    public long SeasonTime { get; set; }

    [JsonPropertyName("maintenance_time")]
    public long MaintenanceTime { get; set; }

    [JsonPropertyName("season_current")]
    public int SeasonCurrent { get; set; }

    private long Period => SeasonTime + MaintenanceTime;

    /// <summary>The season that a moment lies in.</summary>
    public int SeasonAt(long now) => Period <= 0 ? 0 : (int)Math.Floor((double)(now - StartTime) / Period);

    public long GetStartSeasonTime() => StartTime + SeasonCurrent * Period;

    public long GetEndTimeCanPlay() => GetStartSeasonTime() + SeasonTime;

    public long GetTimeNextSeason() => GetStartSeasonTime() + Period;

    /// <summary>Whether a moment lies before the end of the current season. After it comes the pause, and then a season that nobody may have told of yet.</summary>
    public bool IsPlayable(long now) => now < GetEndTimeCanPlay();

    /// <summary>Whether a moment lies in the pause after the current season.</summary>
    public bool IsMaintained(long now) => !IsPlayable(now) && now < GetTimeNextSeason();
}

public sealed class ArenaConfigData : SeasonConfig
{
    [JsonPropertyName("point_attack_win")]
    public int PointAttackWin { get; set; }

    [JsonPropertyName("point_attack_lose")]
    public int PointAttackLose { get; set; }

    [JsonPropertyName("point_defense_win")]
    public int PointDefenseWin { get; set; }

    [JsonPropertyName("point_defense_lose")]
    public int PointDefenseLose { get; set; }

    [JsonPropertyName("map_current")]
    public int MapCurrent { get; set; }
}

public sealed class WorldBossConfigData : SeasonConfig
{
    /// <summary>Two heroes who are stronger this season, then triples of stat, value and layer.</summary>
    [JsonPropertyName("hero_buff")]
    public int[]? HeroBuff { get; set; }

    [JsonPropertyName("boss_id")]
    public int BossId { get; set; }
}

public sealed class LabyrinthConfigData : SeasonConfig
{
    [JsonPropertyName("time_reset_shop")]
    public long TimeNextResetShop { get; set; }
}
