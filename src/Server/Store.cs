using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Emberhold.Server;

/// <summary>A player as the server knows them. Tokens are kept as fingerprints only: nobody who reads the file can sign in as somebody else.</summary>
public sealed record Player(long Id, bool IsLocked, bool IsInvented);

/// <summary>All that lasts, in one file. Calls are short and take turns.</summary>
public sealed class Store : IDisposable
{
    private const string Schema = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = NORMAL;
        PRAGMA foreign_keys = ON;
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY AUTOINCREMENT, token TEXT UNIQUE, name TEXT, country TEXT, icon INTEGER NOT NULL DEFAULT 0, level INTEGER NOT NULL DEFAULT 0,
            power INTEGER NOT NULL DEFAULT 0, power_attack INTEGER NOT NULL DEFAULT 0, locked INTEGER NOT NULL DEFAULT 0, created INTEGER NOT NULL,
            restores INTEGER NOT NULL DEFAULT 0, restored INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE IF NOT EXISTS arena (
            player INTEGER PRIMARY KEY REFERENCES players, season INTEGER NOT NULL, score INTEGER NOT NULL, attack BLOB, defense BLOB);
        CREATE INDEX IF NOT EXISTS arena_scores ON arena (season, score);
        CREATE TABLE IF NOT EXISTS fights (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL REFERENCES players, record TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS fights_of ON fights (player, id);
        CREATE TABLE IF NOT EXISTS world_boss (
            player INTEGER PRIMARY KEY REFERENCES players, season INTEGER NOT NULL, total INTEGER NOT NULL DEFAULT 0, best INTEGER NOT NULL DEFAULT 0,
            updated INTEGER NOT NULL DEFAULT 0, team BLOB, short_team TEXT, power INTEGER NOT NULL DEFAULT 0);
        CREATE INDEX IF NOT EXISTS boss_best ON world_boss (season, best);
        CREATE INDEX IF NOT EXISTS boss_total ON world_boss (season, total);
        CREATE TABLE IF NOT EXISTS backups (player INTEGER PRIMARY KEY REFERENCES players, data BLOB NOT NULL, time INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS gift_codes (code TEXT PRIMARY KEY, number INTEGER NOT NULL, data TEXT NOT NULL, created INTEGER NOT NULL, expires INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS gift_claims (code TEXT NOT NULL REFERENCES gift_codes, player INTEGER NOT NULL REFERENCES players, PRIMARY KEY (code, player));
        CREATE TABLE IF NOT EXISTS reports (player INTEGER NOT NULL REFERENCES players, reporter INTEGER NOT NULL REFERENCES players, PRIMARY KEY (player, reporter));
        """;

    private readonly SqliteConnection connection;
    private readonly Lock turn = new();
    private SqliteTransaction? transaction;

    /// <param name="beginsAnew">Sets a damaged file aside.</param>
    public Store(string file, bool beginsAnew = false)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        if (beginsAnew && File.Exists(file) && !IsSound())
        {
            connection.Close();
            string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            foreach (string part in new[] { "", "-wal", "-shm" })
                if (File.Exists(file + part)) File.Move(file + part, aside + part, overwrite: true);
        }
        connection.Open();
        Run(Schema);
        // Files of the first servers.
        if (Number("SELECT count(*) FROM pragma_table_info('world_boss') WHERE name = 'power'") == 0) Run("ALTER TABLE world_boss ADD COLUMN power INTEGER NOT NULL DEFAULT 0");
    }

    /// <summary>Does several things as one: all of them happen, or none.</summary>
    public T Together<T>(Func<T> work)
    {
        lock (turn)
        {
            if (transaction != null) return work();
            using (transaction = connection.BeginTransaction())
            {
                try
                {
                    var result = work();
                    transaction.Commit();
                    return result;
                }
                finally
                {
                    transaction = null;
                }
            }
        }
    }

    /// <summary>Runs a command with its values for $0, $1 and so on, and returns how many rows it changed.</summary>
    public int Run(string sql, params object?[] values)
    {
        lock (turn)
        {
            using var command = Command(sql, values);
            return command.ExecuteNonQuery();
        }
    }

    public List<T> Read<T>(string sql, Func<SqliteDataReader, T> row, params object?[] values)
    {
        lock (turn)
        {
            using var command = Command(sql, values);
            using var reader = command.ExecuteReader();
            List<T> rows = [];
            while (reader.Read()) rows.Add(row(reader));
            return rows;
        }
    }

    public long Number(string sql, params object?[] values) => Read(sql, row => row.IsDBNull(0) ? 0 : row.GetInt64(0), values).FirstOrDefault();

    public Player? Find(long id) =>
        Read("SELECT id, locked, token IS NULL FROM players WHERE id = $0", row => new Player(row.GetInt64(0), row.GetBoolean(1), row.GetBoolean(2)), id).FirstOrDefault();

    /// <summary>The player with a token. Who comes for the first time is welcome.</summary>
    public Player SignIn(string token, long now) => Together(() =>
    {
        string print = Fingerprint(token);
        Run("INSERT INTO players (token, created) VALUES ($0, $1) ON CONFLICT DO NOTHING", print, now);
        return Find(Number("SELECT id FROM players WHERE token = $0", print))!;
    });

    public long IdOf(string token) => Number("SELECT id FROM players WHERE token = $0", Fingerprint(token));

    public static string Fingerprint(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    public void Dispose() => connection.Dispose();

    /// <summary>Reads it all once: half a file opens without a word.</summary>
    private bool IsSound()
    {
        const int Damaged = 11, NoDatabase = 26;
        try
        {
            connection.Open();
            return Read("PRAGMA quick_check(1)", row => row.GetString(0)) is ["ok"];
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Damaged or NoDatabase)
        {
            return false;
        }
    }

    private SqliteCommand Command(string sql, object?[] values)
    {
        var command = connection.CreateCommand();
        (command.CommandText, command.Transaction) = (sql, transaction);
        for (int i = 0; i < values.Length; i++) command.Parameters.AddWithValue($"${i}", values[i] ?? DBNull.Value);
        return command;
    }
}
