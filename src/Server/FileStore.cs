/*
 * Keeps the data in one SQLite file behind a single connection that callers use in turn. Take
 * waits for the turn and opens the file when needed; GiveBack ends the turn and drops a broken
 * connection, so that the next Take opens a new one. Open may first check the file and move a
 * damaged one away. Build recognises the earlier table layout and carries its rows over around the
 * base class's own Build.
 */
using System.Data.Common;
using Microsoft.Data.Sqlite;

namespace Emberhold.Server;

/// <summary>One file, which needs nothing installed. Calls are short and take turns.</summary>
/// <param name="beginsAnew">Sets a damaged file aside.</param>
internal sealed class FileStore(string file, bool beginsAnew) : Store
{
    /// <summary>
    /// SQLite's own result codes. The first five are what Judge takes for mistakes in a statement;
    /// the last two are what IsSound takes for a damaged file.
    /// </summary>
    private const int Mistake = 1,
        Constraint = 19,
        Mismatch = 20,
        Misuse = 21,
        Range = 25,
        Damaged = 11,
        NoDatabase = 26;

    /// <summary>
    /// A single permit, held from Take to GiveBack. It also guards the connection field, so each
    /// Take needs exactly one GiveBack.
    /// </summary>
    private readonly SemaphoreSlim turn = new(1);
    private SqliteConnection? connection;

    /// <summary>
    /// SQLite doesn't give out the ids of deleted rows again under AUTOINCREMENT, so sorting by id
    /// keeps the order of insertion.
    /// </summary>
    protected override string Key => "INTEGER PRIMARY KEY AUTOINCREMENT";
    protected override string Owner => "INTEGER";
    protected override string Bytes => "BLOB";
    /// <summary>
    /// Counts 1 for a column that exists and 0 otherwise, also when the whole table is missing.
    /// </summary>
    protected override string CountColumn => "SELECT count(*) FROM pragma_table_info($1) WHERE name = $2";

    public override void Dispose()
    {
        connection?.Dispose();
        turn.Dispose();
        base.Dispose();
    }

    protected override async Task<DbConnection> Take()
    {
        // Outside the try: if the wait itself fails, no permit is held and none may be released.
        await turn.WaitAsync();
        try
        {
            // When Open throws, the field stays null and the next caller tries again.
            return connection ??= Open();
        }
        catch
        {
            // Without this, a failed opening would leave later callers waiting forever.
            turn.Release();
            throw;
        }
    }

    protected override ValueTask GiveBack(DbConnection used, bool isBroken)
    {
        if (isBroken)
        {
            used.Dispose();
            // Otherwise the next Take would hand out the disposed connection.
            connection = null;
            // The next file may be a new one.
            IsReady = false;
        }
        // Comes last, as the next caller may go on at once and must find the fields already reset.
        turn.Release();
        return ValueTask.CompletedTask;
    }

    /// <summary>
    /// Turns 1 into $1, the form in which the statements name their parameters.
    /// </summary>
    protected override string NameOf(int value) => $"${value}";

    /// <summary>Whatever isn't our own mistake lies with the disk.</summary>
    protected override Fault Judge(DbException problem) =>
        problem is SqliteException { SqliteErrorCode: Mistake or Constraint or Mismatch or Misuse or Range }
            ? Fault.None
            : Fault.Away;

    protected override async Task Build(Work db)
    {
        // Asked before anything changes and remembered: once SetApart has renamed the table, the
        // old column no longer shows under this name.
        bool isEarlier = await Has(db, "arena", "defense");
        if (isEarlier)
            await SetApart(db);
        await base.Build(db);
        if (isEarlier)
            await TakeOver(db);
    }

    /// <summary>The first servers kept teams and scores in one table.</summary>
    private async Task SetApart(Work db)
    {
        // TakeOver selects power by name, so a table without it gets the column first.
        if (!await Has(db, "world_boss", "power"))
            await db.Run("ALTER TABLE world_boss ADD COLUMN power BIGINT NOT NULL DEFAULT 0");
        await db.Run(
            """
            ALTER TABLE arena RENAME TO earlier_arena;
            ALTER TABLE world_boss RENAME TO earlier_world_boss;
            ALTER TABLE players ADD COLUMN number BIGINT NOT NULL DEFAULT 0;
            ALTER TABLE players ADD COLUMN heard TEXT NOT NULL DEFAULT '';
            ALTER TABLE gift_codes ADD COLUMN claimed BIGINT NOT NULL DEFAULT 0;
            """
        );
    }

    /// <summary>
    /// Needs the new tables in place. The inserts name no target columns, so values go in by
    /// position and must follow the tables' column order.
    /// </summary>
    private static async Task TakeOver(Work db)
    {
        await db.Run(
            """
            INSERT INTO arena SELECT a.player, a.season, a.score, p.locked = 0 AND (a.defense IS NOT NULL OR p.token IS NULL)
                FROM earlier_arena a JOIN players p ON p.id = a.player;
            INSERT INTO arena_teams SELECT player, attack, defense FROM earlier_arena WHERE attack IS NOT NULL OR defense IS NOT NULL;
            INSERT INTO world_boss SELECT b.player, b.season, p.locked, b.total, b.best, b.updated, b.short_team
                FROM earlier_world_boss b JOIN players p ON p.id = b.player;
            INSERT INTO world_boss_teams SELECT player, power, team FROM earlier_world_boss WHERE team IS NOT NULL;
            UPDATE gift_codes SET claimed = (SELECT count(*) FROM gift_claims WHERE gift_claims.code = gift_codes.code);
            DROP TABLE earlier_arena;
            DROP TABLE earlier_world_boss;
            """
        );
        // The token column holds the fingerprint in hex, from which NumberOf works. Invented
        // players have none and keep the number 0.
        var players = await db.Read("SELECT id, token FROM players WHERE token IS NOT NULL", row => (row.Long(0), row.Text(1)!));
        foreach (var (id, print) in players)
            await db.Run("UPDATE players SET number = $2 WHERE id = $1", id, Account.NumberOf(print));
        foreach (long season in await db.Read("SELECT DISTINCT season FROM world_boss ORDER BY season DESC", row => row.Long(0)))
            await Places.Count(db, season);
    }

    private SqliteConnection Open()
    {
        // Without beginsAnew a damaged file is neither checked nor moved.
        if (beginsAnew && File.Exists(file) && !IsSound())
        {
            string aside = $"{file}.damaged-{DateTime.UtcNow:yyyyMMdd-HHmmss}";
            // The side files belong to the database file and must go with it, or a new file would
            // start beside the log of the old one.
            foreach (string part in new[] { "", "-wal", "-shm" })
                if (File.Exists(file + part))
                    File.Move(file + part, aside + part, overwrite: true);
        }
        return Connect();
    }

    /// <summary>Reads it all once: half a file opens without a word.</summary>
    private bool IsSound()
    {
        try
        {
            using var trial = Connect();
            using var command = trial.CreateCommand();
            command.CommandText = "PRAGMA quick_check(1)";
            return command.ExecuteScalar() is "ok";
        }
        catch (SqliteException e) when (e.SqliteErrorCode is Damaged or NoDatabase)
        {
            // Only damage counts. Other errors, such as a locked file, go on to the caller, so
            // that a healthy file isn't set aside.
            return false;
        }
    }

    private SqliteConnection Connect()
    {
        // Without pooling, disposing really closes the file, which lets Open move it after the
        // trial.
        SqliteConnection opened = new(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            opened.Open();
            using var command = opened.CreateCommand();
            // Up to a quarter of a gigabyte of what is read again and again stays in memory.
            command.CommandText =
                "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA foreign_keys = ON; PRAGMA cache_size = -250000;";
            // Foreign keys, cache size and synchronous hold for one connection only, so every new
            // one has to run this.
            command.ExecuteNonQuery();
            return opened;
        }
        catch
        {
            // A connection that failed halfway would otherwise keep the file open while Open tries
            // to move it.
            opened.Dispose();
            throw;
        }
    }
}
