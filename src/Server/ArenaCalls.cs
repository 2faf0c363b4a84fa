using System.Text.Json;
using Emberhold.Protocol;
using Microsoft.Data.Sqlite;

namespace Emberhold.Server;

/// <summary>The arena: records, opponents, results. Some thirty invented keepers see to it that nobody stands there alone.</summary>
internal sealed class ArenaCalls
{
    private const int Listed = 100, Found = 12, MostHistory = 30, MostTeam = 96 * 1024, FirstScore = 100;

    private const string Columns = """
        SELECT p.id, p.name, p.country, p.icon, p.level, p.power, p.power_attack, p.locked, p.created, a.season, a.score, {0}
        FROM arena a JOIN players p ON p.id = a.player
        """;

    private static readonly string WithTeams = string.Format(Columns, "a.attack, a.defense"), WithoutTeams = string.Format(Columns, "NULL, NULL");

    private readonly Store store;
    private readonly Seasons seasons;
    private int season = -1;

    public ArenaCalls(Store store, Seasons seasons)
    {
        (this.store, this.seasons) = (store, seasons);
        Rivals.Invent(store);
    }

    public object? Own(Call call)
    {
        Enter(call);
        var record = Of(call.Player.Id)!;
        record.AuthToken = call.Token;
        return record;
    }

    public object? Season(Call call)
    {
        int now = Enter(call);
        return Rivals.Match(store, call, store.Read(WithoutTeams + " WHERE a.season = $0 AND p.locked = 0 ORDER BY a.score DESC, p.id LIMIT $1", Row, now, Listed));
    }

    public object? Other(Call call)
    {
        Enter(call);
        return Of(call.Number(DataNameConstants.player_id)) is { } found ? Rivals.Match(store, call, [found])[0] : throw new Refusal(GameClientCode.NOT_EXIST);
    }

    /// <summary>Those who were found last time, else whoever has about as many points. Only who has sent a team can be fought; the invented keepers always can.</summary>
    public object? Find(Call call)
    {
        int now = Enter(call);
        var wish = call.Record<ArenaFindPlayerParam>();
        var again = (wish.ArenaFindPlayerIdData ?? []).Take(Found).Select(Of).OfType<ArenaPlayerRecord>().Where(record => !record.IsLocked).ToList();
        if (again.Count > 0) return Rivals.Match(store, call, again);

        int score = Of(call.Player.Id)!.Score;
        var ignored = (wish.ListIgnore ?? []).Take(100).Append(call.Player.Id).ToHashSet();
        return Rivals.Match(store, call, [.. store.Read($"{WithTeams} WHERE a.season = $0 AND p.locked = 0 AND (a.defense IS NOT NULL OR p.token IS NULL) ORDER BY abs(a.score - $1), p.id LIMIT $2", Row, now, score, Found + ignored.Count)
            .Where(record => !ignored.Contains(record.PlayerId)).Take(Found)]);
    }

    public object? UpdateScore(Call call)
    {
        if (call.Player.IsLocked) throw new Refusal(GameClientCode.USER_LOCK);
        var fight = call.Record<ArenaFightRecord>();
        return store.Together(() =>
        {
            int now = Enter(call);
            var rules = seasons.Arena(call.Now);
            if (rules.IsMaintained(call.Now)) throw new Refusal(GameClientCode.ERROR_TIME);
            if (fight.PlayerId == call.Player.Id || Of(fight.PlayerId) is not { } opponent) throw new Refusal(GameClientCode.NOT_EXIST);
            Add(call.Player.Id, fight.IsWin ? rules.PointAttackWin : rules.PointAttackLose);
            if (opponent.Season == now) Add(opponent.PlayerId, fight.IsWin ? rules.PointDefenseLose : rules.PointDefenseWin);
            Remember(call.Player.Id, fight, Rivals.Match(store, call, [opponent])[0], call.Now, attacked: true);
            if (store.Find(opponent.PlayerId) is { IsInvented: false }) Remember(opponent.PlayerId, fight, Of(call.Player.Id)!, call.Now, attacked: false);
            return new ArenaUpdateScoreResult { Score = Of(call.Player.Id)!.Score };
        });
    }

    public object? History(Call call) =>
        store.Read("SELECT record FROM fights WHERE player = $0 ORDER BY id DESC LIMIT $1", row => JsonSerializer.Deserialize<ArenaFightRecord>(row.GetString(0), Wire.Json), call.Player.Id, MostHistory);

    public object? UpdateTeams(Call call)
    {
        Enter(call);
        var record = call.Record<ArenaPlayerRecord>();
        if (record.HeroAttackData?.Length > MostTeam || record.HeroDefenseData?.Length > MostTeam) throw new Refusal(GameClientCode.LIMIT_NUMBER);
        PlayerCalls.SaveProfile(store, call.Player.Id, record);
        store.Run("UPDATE arena SET attack = $1, defense = $2 WHERE player = $0", call.Player.Id, record.HeroAttackData, record.HeroDefenseData);
        return true;
    }

    public void SetScore(long player, int score) => store.Run("UPDATE arena SET score = max(0, $1) WHERE player = $0", player, score);

    public List<ArenaPlayerRecord> Where(string test) => store.Read(WithoutTeams + " WHERE " + test, Row);

    /// <summary>Makes sure that the player takes part in the season that is on.</summary>
    private int Enter(Call call)
    {
        int now = seasons.Arena(call.Now).SeasonCurrent;
        if (season != now)
        {
            Rivals.StartSeason(store, now);
            season = now;
        }
        store.Run("""
            INSERT INTO arena (player, season, score) VALUES ($0, $1, $2)
            ON CONFLICT (player) DO UPDATE SET season = $1, score = $2 WHERE season <> $1
            """, call.Player.Id, now, FirstScore);
        return now;
    }

    private void Add(long player, int points) => store.Run("UPDATE arena SET score = max(0, score + $1) WHERE player = $0", player, points);

    private ArenaPlayerRecord? Of(long player) => store.Read(WithTeams + " WHERE p.id = $0", Row, player).FirstOrDefault();

    private void Remember(long player, ArenaFightRecord fight, ArenaPlayerRecord other, long now, bool attacked)
    {
        var record = new ArenaFightRecord
        {
            PlayerId = other.PlayerId, Name = other.Name, CountryCode = other.CountryCode, IconIndex = other.IconIndex, Level = other.Level, Score = other.Score, Season = other.Season,
            PowerDefense = other.PowerDefense, PowerAttack = other.PowerAttack, Time = now, IsWin = fight.IsWin == attacked, IsAttack = attacked,
            HeroId = Team(attacked ? fight.HeroId : fight.EnemyHeroId), EnemyHeroId = Team(attacked ? fight.EnemyHeroId : fight.HeroId),
            Attack = Team(attacked ? fight.Attack : fight.EnemyAttack), EnemyAttack = Team(attacked ? fight.EnemyAttack : fight.Attack),
            Heal = Team(attacked ? fight.Heal : fight.EnemyHeal), EnemyHeal = Team(attacked ? fight.EnemyHeal : fight.Heal),
            Defense = Team(attacked ? fight.Defense : fight.EnemyDefense), EnemyDefense = Team(attacked ? fight.EnemyDefense : fight.Defense),
        };
        store.Run("INSERT INTO fights (player, record) VALUES ($0, $1)", player, JsonSerializer.Serialize(record, Wire.Json));
        store.Run("DELETE FROM fights WHERE player = $0 AND id NOT IN (SELECT id FROM fights WHERE player = $0 ORDER BY id DESC LIMIT $1)", player, MostHistory);
    }

    private static List<int>? Team(List<int>? values) => values?.Count <= 10 ? values : null;

    private static ArenaPlayerRecord Row(SqliteDataReader row) => new()
    {
        PlayerId = row.GetInt64(0), Name = row[1] as string, CountryCode = row[2] as string, IconIndex = row.GetInt32(3), Level = row.GetInt32(4),
        PowerDefense = row.GetInt32(5), PowerAttack = row.GetInt32(6), IsLocked = row.GetBoolean(7), TimeCreated = DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(8)).UtcDateTime,
        Season = row.GetInt32(9), Score = row.GetInt32(10), HeroAttackData = row[11] as byte[], HeroDefenseData = row[12] as byte[],
    };
}
