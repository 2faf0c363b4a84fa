using System.Data.Common;
using System.Net.Sockets;

namespace Emberhold.Server;

/// <summary>The database can't be had just now: players come back later, and their game goes on without it.</summary>
public sealed class StoreAwayException(Exception reason) : Exception(reason.Message, reason);

/// <summary>Somebody else has changed meanwhile what this work is built on. The store does it again.</summary>
public sealed class ClashException() : Exception("Somebody was faster.");

/// <summary>
/// All that lasts, in a file or in PostgreSQL. The calls don't know which: they speak plain SQL,
/// so that engines with the same language that spread over many machines can take its place.
/// </summary>
public abstract class Store : IDisposable
{
    private const int MostClashes = 50,
        MostLost = 3;

    private readonly SemaphoreSlim preparing = new(1);

    protected enum Fault
    {
        None,
        Clash,
        Away,
    }

    /// <summary>All tables are there.</summary>
    protected bool IsReady { get; set; }

    /// <summary>How the database calls a number that it counts up by itself.</summary>
    protected abstract string Key { get; }

    /// <summary>A 64-bit number that is the key of its table.</summary>
    protected abstract string Owner { get; }

    protected abstract string Bytes { get; }

    /// <summary>Asks whether the table $1 has the column $2.</summary>
    protected abstract string CountColumn { get; }

    private string Schema =>
        $"""
            CREATE TABLE IF NOT EXISTS players (
                id {Key}, token TEXT UNIQUE, number BIGINT NOT NULL DEFAULT 0,
                name TEXT, country TEXT, icon BIGINT NOT NULL DEFAULT 0, level BIGINT NOT NULL DEFAULT 0,
                power BIGINT NOT NULL DEFAULT 0, power_attack BIGINT NOT NULL DEFAULT 0,
                locked BIGINT NOT NULL DEFAULT 0, created BIGINT NOT NULL,
                restores BIGINT NOT NULL DEFAULT 0, restored BIGINT NOT NULL DEFAULT 0, heard TEXT NOT NULL DEFAULT '');
            CREATE INDEX IF NOT EXISTS players_number ON players (number);
            CREATE TABLE IF NOT EXISTS arena (
                player {Owner} PRIMARY KEY REFERENCES players,
                season BIGINT NOT NULL, score BIGINT NOT NULL, is_open BIGINT NOT NULL DEFAULT 0);
            CREATE INDEX IF NOT EXISTS arena_best ON arena (season, score DESC, player);
            CREATE INDEX IF NOT EXISTS arena_near ON arena (season, is_open, score, player);
            CREATE TABLE IF NOT EXISTS arena_before (
                player {Owner} PRIMARY KEY REFERENCES players, season BIGINT NOT NULL, score BIGINT NOT NULL);
            CREATE TABLE IF NOT EXISTS arena_teams (player {Owner} PRIMARY KEY REFERENCES players, attack {Bytes}, defense {Bytes});
            CREATE TABLE IF NOT EXISTS fights (id {Key}, player BIGINT NOT NULL REFERENCES players, record TEXT NOT NULL);
            CREATE INDEX IF NOT EXISTS fights_of ON fights (player, id);
            CREATE TABLE IF NOT EXISTS world_boss (
                player {Owner} PRIMARY KEY REFERENCES players, season BIGINT NOT NULL, locked BIGINT NOT NULL,
                total BIGINT NOT NULL DEFAULT 0, best BIGINT NOT NULL DEFAULT 0,
                updated BIGINT NOT NULL DEFAULT 0, short_team TEXT);
            CREATE INDEX IF NOT EXISTS world_boss_best ON world_boss (season, locked, best DESC, updated);
            CREATE INDEX IF NOT EXISTS world_boss_total ON world_boss (season, locked, total DESC, updated);
            CREATE TABLE IF NOT EXISTS world_boss_before (
                player {Owner} PRIMARY KEY REFERENCES players, season BIGINT NOT NULL,
                total BIGINT NOT NULL, best BIGINT NOT NULL, updated BIGINT NOT NULL);
            CREATE TABLE IF NOT EXISTS world_boss_teams (
                player {Owner} PRIMARY KEY REFERENCES players, power BIGINT NOT NULL, team {Bytes});
            CREATE TABLE IF NOT EXISTS world_boss_bands (
                season BIGINT NOT NULL, score TEXT NOT NULL, band BIGINT NOT NULL, players BIGINT NOT NULL,
                PRIMARY KEY (season, score, band));
            CREATE TABLE IF NOT EXISTS backups (
                player {Owner} PRIMARY KEY REFERENCES players, data {Bytes} NOT NULL, time BIGINT NOT NULL,
                progress BIGINT NOT NULL DEFAULT 0, is_restored BIGINT NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS backups_before (
                player {Owner} PRIMARY KEY REFERENCES players, data {Bytes} NOT NULL, time BIGINT NOT NULL,
                progress BIGINT NOT NULL);
            CREATE TABLE IF NOT EXISTS gift_codes (
                code TEXT PRIMARY KEY, number BIGINT NOT NULL, data TEXT NOT NULL,
                created BIGINT NOT NULL, expires BIGINT NOT NULL, claimed BIGINT NOT NULL DEFAULT 0);
            CREATE TABLE IF NOT EXISTS gift_claims (
                code TEXT NOT NULL REFERENCES gift_codes, player BIGINT NOT NULL REFERENCES players, PRIMARY KEY (code, player));
            CREATE INDEX IF NOT EXISTS gift_claims_of ON gift_claims (player);
            CREATE TABLE IF NOT EXISTS reports (
                player BIGINT NOT NULL REFERENCES players, reporter BIGINT NOT NULL REFERENCES players,
                PRIMARY KEY (player, reporter));
            """;

    public static Store For(ServerSettings settings) =>
        settings.Database.Contains("Host=", StringComparison.OrdinalIgnoreCase)
            ? new PostgresStore(settings.Database)
            : new FileStore(settings.Database, settings.BeginsAnew);

    /// <summary>
    /// Does several things as one: all of them happen, or none. What clashes with the
    /// work of others, or loses its connection, is done again from the beginning;
    /// so it changes nothing but the database.
    /// </summary>
    public Task<T> Together<T>(Func<Work, Task<T>> work) => Repeat(work, needsTables: true);

    public virtual void Dispose()
    {
        preparing.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A connection for one at a time.</summary>
    protected abstract Task<DbConnection> Take();

    /// <param name="isBroken">Whoever comes next needs another.</param>
    protected abstract ValueTask GiveBack(DbConnection connection, bool isBroken);

    protected abstract Fault Judge(DbException problem);

    /// <summary>How the database calls the first value of a command, the second and so on. The commands say $1, $2.</summary>
    protected abstract string NameOf(int value);

    /// <summary>Makes what isn't there yet.</summary>
    protected virtual async Task Build(Work db)
    {
        await db.Run(Schema);
        // Earlier servers didn't ask how far a backup had come, nor whether it was counted already.
        foreach (string column in new[] { "progress", "is_restored" })
            if (!await Has(db, "backups", column))
                await db.Run($"ALTER TABLE backups ADD COLUMN {column} BIGINT NOT NULL DEFAULT 0");
        await Rivals.Invent(db);
    }

    protected async Task<bool> Has(Work db, string table, string column) => await db.Number(CountColumn, table, column) > 0;

    private async Task Prepare()
    {
        await preparing.WaitAsync();
        try
        {
            IsReady =
                IsReady
                || await Repeat(
                    async db =>
                    {
                        await Build(db);
                        return true;
                    },
                    needsTables: false
                );
        }
        finally
        {
            preparing.Release();
        }
    }

    private async Task<T> Repeat<T>(Func<Work, Task<T>> work, bool needsTables)
    {
        for (int clashes = 0, lost = 0; ; )
        {
            if (needsTables && !IsReady)
                await Prepare();
            DbConnection? connection = null;
            bool isPromised = false,
                isBroken = false;
            try
            {
                connection = await Take();
                await using var transaction = await connection.BeginTransactionAsync();
                var result = await work(new(transaction, NameOf));
                isPromised = true;
                await transaction.CommitAsync();
                return result;
            }
            catch (Exception e) when (FaultOf(e) == Fault.Clash)
            {
                if (++clashes > MostClashes)
                    throw new StoreAwayException(e);
            }
            catch (Exception e) when (FaultOf(e) == Fault.Away)
            {
                isBroken = true;
                // A connection may have died while it rested; a new one that fails tells
                // more. And nobody knows whether a promise without an answer was kept:
                // the player asks again, and says that it is the same report.
                if (connection == null || isPromised || ++lost >= MostLost)
                    throw new StoreAwayException(e);
            }
            finally
            {
                if (connection != null)
                    await GiveBack(connection, isBroken);
            }
            await Task.Delay(Random.Shared.Next(1, 4 + clashes * 4 + lost * 50));
        }
    }

    private Fault FaultOf(Exception e) =>
        e switch
        {
            ClashException => Fault.Clash,
            DbException problem => Judge(problem),
            IOException or UnauthorizedAccessException or SocketException or TimeoutException => Fault.Away,
            _ => Fault.None,
        };
}

/// <summary>Commands that take effect together.</summary>
public sealed class Work(DbTransaction transaction, Func<int, string> nameOf)
{
    /// <summary>Runs a command with its values for $1, $2 and so on, and returns how many rows it changed.</summary>
    public async Task<int> Run(string sql, params object?[] values)
    {
        await using var command = Command(sql, values);
        return await command.ExecuteNonQueryAsync();
    }

    /// <summary>Changes a row that is as it was read, else all begins again: many servers may be at it.</summary>
    public async Task Change(string sql, params object?[] values)
    {
        if (await Run(sql, values) == 0)
            throw new ClashException();
    }

    public async Task<List<T>> Read<T>(string sql, Func<Row, T> row, params object?[] values)
    {
        await using var command = Command(sql, values);
        await using var reader = await command.ExecuteReaderAsync();
        List<T> rows = [];
        while (await reader.ReadAsync())
            rows.Add(row(new(reader)));
        return rows;
    }

    /// <summary>The number in the first row; 0 without any.</summary>
    public async Task<long> Number(string sql, params object?[] values) =>
        (await Read(sql, row => row.Long(0), values)).FirstOrDefault();

    private DbCommand Command(string sql, object?[] values)
    {
        var command = transaction.Connection!.CreateCommand();
        (command.CommandText, command.Transaction) = (sql, transaction);
        for (int i = 0; i < values.Length; i++)
        {
            var parameter = command.CreateParameter();
            (parameter.ParameterName, parameter.Value) = (nameOf(i + 1), values[i] ?? DBNull.Value);
            command.Parameters.Add(parameter);
        }
        return command;
    }
}

/// <summary>One row of an answer. All numbers are kept in 64 bits.</summary>
public readonly struct Row(DbDataReader reader)
{
    public long Long(int column) => reader.IsDBNull(column) ? 0 : reader.GetInt64(column);

    public int Int(int column) => (int)Math.Clamp(Long(column), int.MinValue, int.MaxValue);

    public bool Flag(int column) => Long(column) != 0;

    public string? Text(int column) => reader.IsDBNull(column) ? null : reader.GetString(column);

    public byte[]? Bytes(int column) => reader.IsDBNull(column) ? null : reader.GetFieldValue<byte[]>(column);

    public DateTime Time(int column) => DateTimeOffset.FromUnixTimeSeconds(Long(column)).UtcDateTime;
}
