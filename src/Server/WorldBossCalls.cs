using System.Text.Json;
using Emberhold.Protocol;
using Microsoft.Data.Sqlite;

namespace Emberhold.Server;

/// <summary>The world boss: best and total scores of a season.</summary>
internal sealed class WorldBossCalls(Store store, Seasons seasons)
{
    private const int Listed = 100, MostTeam = 96 * 1024, MostShortTeam = 24;

    private const string Columns = """
        SELECT p.id, p.name, p.country, p.icon, p.level, b.power, b.power, p.locked, p.created, b.season, b.total, b.best, b.updated, b.short_team, {0}
        FROM world_boss b JOIN players p ON p.id = b.player
        """;

    private static readonly string WithTeam = string.Format(Columns, "b.team"), WithoutTeam = string.Format(Columns, "NULL");

    private int season = -1;

    public object? Own(Call call)
    {
        Enter(call);
        var record = Of(call.Player.Id)!;
        record.AuthToken = call.Token;
        return record;
    }

    public object? Other(Call call) => Of(call.Number(DataNameConstants.player_id)) is { } found ? Rivals.Match(store, call, [found])[0] : throw new Refusal(GameClientCode.NOT_EXIST);

    public object? Ranking(Call call)
    {
        int now = Enter(call);
        return new WorldBossRanking<WorldBossPlayerRecord> { BestScoreRankings = By("best"), TotalScoreRankings = By("total"), OwnBestPlace = PlaceBy("best"), OwnTotalPlace = PlaceBy("total") };

        List<WorldBossPlayerRecord> By(string score) => Rivals.Match(store, call,
            store.Read($"{WithoutTeam} WHERE b.season = $0 AND b.{score} > 0 AND p.locked = 0 ORDER BY b.{score} DESC, b.updated LIMIT $1", Row, now, Listed));

        int PlaceBy(string score) => (int)store.Number($"""
            SELECT 1 + (SELECT count(*) FROM world_boss b JOIN players p ON p.id = b.player
                WHERE b.season = own.season AND p.locked = 0 AND (b.{score} > own.{score} OR b.{score} = own.{score} AND b.updated < own.updated))
            FROM world_boss own WHERE own.player = $0 AND own.{score} > 0
            """, call.Player.Id);
    }

    public object? UpdateTeam(Call call)
    {
        Enter(call);
        var record = call.Record<WorldBossPlayerRecord>();
        if (record.HeroAttackData?.Length > MostTeam) throw new Refusal(GameClientCode.LIMIT_NUMBER);
        PlayerCalls.SaveFace(store, call.Player.Id, record);
        store.Run("UPDATE world_boss SET team = $1, power = $2 WHERE player = $0", call.Player.Id, record.HeroAttackData, Math.Max(0, record.PowerDefense));
        return true;
    }

    public object? UpdateScore(Call call)
    {
        if (call.Player.IsLocked) throw new Refusal(GameClientCode.USER_LOCK);
        var result = call.Record<WorldBossUpdateScoreExtra>();
        if (result.Score < 0 || result.ShortTeam?.Length > MostShortTeam) throw new Refusal(GameClientCode.ERROR_PARAM);
        return store.Together(() =>
        {
            Enter(call);
            if (seasons.WorldBoss(call.Now).IsMaintained(call.Now)) throw new Refusal(GameClientCode.ERROR_TIME);
            store.Run("UPDATE world_boss SET total = min(total + $1, $4), best = max(best, $1), updated = $2, short_team = $3 WHERE player = $0",
                call.Player.Id, result.Score, call.Now, JsonSerializer.Serialize(result.ShortTeam ?? [], Wire.Json), long.MaxValue / 4);
            var record = Of(call.Player.Id)!;
            return new WorldBossUpdateScoreResult { BestScore = record.BestScore, TotalScore = record.TotalScore };
        });
    }

    private int Enter(Call call)
    {
        int now = seasons.WorldBoss(call.Now).SeasonCurrent;
        if (season != now)
        {
            Rivals.MeetBoss(store, now, call.Now);
            season = now;
        }
        store.Run("""
            INSERT INTO world_boss (player, season) VALUES ($0, $1)
            ON CONFLICT (player) DO UPDATE SET season = $1, total = 0, best = 0, updated = 0 WHERE season <> $1
            """, call.Player.Id, now);
        return now;
    }

    private WorldBossPlayerRecord? Of(long player) => store.Read(WithTeam + " WHERE p.id = $0", Row, player).FirstOrDefault();

    private static WorldBossPlayerRecord Row(SqliteDataReader row) => new()
    {
        PlayerId = row.GetInt64(0), Name = row[1] as string, CountryCode = row[2] as string, IconIndex = row.GetInt32(3), Level = row.GetInt32(4),
        PowerDefense = row.GetInt32(5), PowerAttack = row.GetInt32(6), IsLocked = row.GetBoolean(7), TimeCreated = DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(8)).UtcDateTime,
        Season = row.GetInt32(9), TotalScore = row.GetInt64(10), BestScore = row.GetInt64(11), TimeUpdated = DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(12)).UtcDateTime,
        ShortTeam = row[13] is string team ? JsonSerializer.Deserialize<int[]>(team) : null, HeroAttackData = row[14] as byte[],
    };
}
