/*
 * Runs the server on SQLite files in a temporary folder and checks what can befall them: secrets
 * left in them, damage, a missing folder, and tables written by an earlier server. Calls by bare
 * name reach the server the base class runs on players.db. The other tests give Start a path of
 * their own and put the address it returns before each call. Whatever a test prepares in such a
 * file by hand has to be written and closed before Start.
 */
using System.Text;
using Emberhold.Protocol;
using Emberhold.Server;
using Microsoft.Data.Sqlite;

namespace Emberhold.Tests;

/// <summary>A server with everything in one file.</summary>
public sealed class FileServerTests : ServerTests
{
    /// <summary>
    /// Field initializers run before the base constructor, so Database has its folder even if the
    /// base asks for it there.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("emberhold-server").FullName;

    protected override string Database => Path.Combine(folder, "players.db");

    private string Town => Path.Combine(folder, "town.db");

    public override async ValueTask DisposeAsync()
    {
        // The folder goes last, once the base has ended what it started; on Windows an open file
        // would keep it from being deleted.
        await base.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task No_token_is_kept()
    {
        await Post<bool>("player-update-info", Ann, """{"name":"Somebody"}""");
        // The files SQLite keeps beside the database are read too, as fresh rows may still wait
        // there. The server has them open, hence the shared access, and Latin-1 turns each byte
        // into one character, so text is found between binary data.
        string kept = string.Concat(
            Directory
                .GetFiles(folder)
                .Select(file =>
                {
                    using StreamReader reader = new(
                        new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite),
                        Encoding.Latin1
                    );
                    return reader.ReadToEnd();
                })
        );
        // The name proves that the search sees what was written; without it the next check would
        // also pass on empty files.
        Assert.Contains("Somebody", kept);
        Assert.DoesNotContain(Ann, kept);
    }

    [Theory]
    [InlineData("half")]
    [InlineData("rubbish")]
    public async Task A_damaged_file_of_ones_own_town_is_set_aside(string damage)
    {
        var before = await Start(Town);
        Assert.True((await Post<object>(before + "arena-get-player", Ann)).IsSuccess);
        // Stopped first, so that no running server holds the file or writes over the damage.
        await Stop(before);
        byte[] bytes = File.ReadAllBytes(Town);
        // Half keeps the SQLite header but loses the later pages. Rubbish keeps the length, but
        // byte i becomes i * 7 cut to eight bits: 0, 7, 14, and at index 37 the 259 becomes 3.
        File.WriteAllBytes(Town, damage == "half" ? bytes[..(bytes.Length / 2)] : [.. bytes.Select((_, i) => (byte)(i * 7))]);
        // Somebody has to look at it when it holds the towns of many.
        Assert.Equal(
            GameClientCode.SERVER_MAINTAIN,
            (await Post<object>(await Start(Town) + "arena-get-player", Ann)).ClientCode
        );
        Assert.True((await Post<object>(await Start(Town, beginsAnew: true) + "arena-get-player", Ann)).IsSuccess);
        // The old bytes are kept under another name beside the new file.
        Assert.Single(Directory.GetFiles(folder, "town.db.damaged-*"));
    }

    [Fact]
    public async Task The_hour_is_told_also_without_a_file()
    {
        // SQLite creates a missing file but not a missing folder, so this database can't be opened
        // until the folder is made below. The same server then answers without a restart.
        string missing = Path.Combine(folder, "missing");
        var server = await Start(Path.Combine(missing, "town.db"));
        Assert.Contains("time_seconds", await http.GetStringAsync(server + "get-time"));
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, (await Post<object>(server + "arena-get-player", Ann)).ClientCode);
        Directory.CreateDirectory(missing);
        Assert.True((await Post<object>(server + "arena-get-player", Ann)).IsSuccess);
    }

    [Fact]
    public async Task Files_of_earlier_servers_are_taken_over()
    {
        long now = new DateTimeOffset(2026, 5, 4, 12, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
        // Rows carry the number of their season, so both numbers are worked out for the hour above
        // and written into the old file.
        var (arena, boss) = (new Seasons(new()).Arena(now).SeasonCurrent, new Seasons(new()).WorldBoss(now).SeasonCurrent);
        var (annsToken, bensToken) = (Account.Fingerprint(Ann), Account.Fingerprint(Ben));
        // Without pooling, disposal really closes the file before the server opens it.
        await using (SqliteConnection earlier = new($"Data Source={Town};Pooling=false"))
        {
            earlier.Open();
            var command = earlier.CreateCommand();
            // Barley has no token, Ann is player 2 and Ben player 3. Tokens are stored as
            // fingerprints, and by these the two must be found again. CAKE is good for one claim,
            // which Ann has already made, so Ben comes too late.
            command.CommandText = $"""
                CREATE TABLE players (id INTEGER PRIMARY KEY AUTOINCREMENT, token TEXT UNIQUE, name TEXT, country TEXT,
                    icon INTEGER NOT NULL DEFAULT 0, level INTEGER NOT NULL DEFAULT 0, power INTEGER NOT NULL DEFAULT 0,
                    power_attack INTEGER NOT NULL DEFAULT 0, locked INTEGER NOT NULL DEFAULT 0, created INTEGER NOT NULL,
                    restores INTEGER NOT NULL DEFAULT 0, restored INTEGER NOT NULL DEFAULT 0);
                CREATE TABLE arena (player INTEGER PRIMARY KEY REFERENCES players, season INTEGER NOT NULL, score INTEGER NOT NULL,
                    attack BLOB, defense BLOB);
                CREATE INDEX arena_scores ON arena (season, score);
                CREATE TABLE fights (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL REFERENCES players, record TEXT NOT NULL);
                CREATE TABLE world_boss (player INTEGER PRIMARY KEY REFERENCES players, season INTEGER NOT NULL,
                    total INTEGER NOT NULL DEFAULT 0, best INTEGER NOT NULL DEFAULT 0, updated INTEGER NOT NULL DEFAULT 0,
                    team BLOB, short_team TEXT, power INTEGER NOT NULL DEFAULT 0);
                CREATE INDEX boss_best ON world_boss (season, best);
                CREATE TABLE backups (player INTEGER PRIMARY KEY REFERENCES players, data BLOB NOT NULL, time INTEGER NOT NULL);
                CREATE TABLE gift_codes (code TEXT PRIMARY KEY, number INTEGER NOT NULL, data TEXT NOT NULL,
                    created INTEGER NOT NULL, expires INTEGER NOT NULL);
                CREATE TABLE gift_claims (code TEXT NOT NULL REFERENCES gift_codes, player INTEGER NOT NULL REFERENCES players,
                    PRIMARY KEY (code, player));
                CREATE TABLE reports (player INTEGER NOT NULL REFERENCES players, reporter INTEGER NOT NULL REFERENCES players,
                    PRIMARY KEY (player, reporter));
                INSERT INTO players (id, name, created) VALUES (1, 'Barley', 0);
                INSERT INTO players (id, token, name, created) VALUES (2, '{annsToken}', 'Ann', 7), (3, '{bensToken}', 'Ben', 8);
                INSERT INTO arena VALUES (2, {arena}, 340, x'01', x'02'), (3, {arena}, 320, NULL, NULL);
                INSERT INTO world_boss VALUES (2, {boss}, 900, 800, 5, x'03', '[1,2]', 77), (3, {boss}, 950, 700, 6, NULL, '[]', 0);
                INSERT INTO backups VALUES (2, x'010203', 9);
                INSERT INTO gift_codes VALUES ('CAKE', 1, '[]', 0, {now + 1000});
                INSERT INTO gift_claims VALUES ('CAKE', 2);
                """;
            command.ExecuteNonQuery();
        }
        var server = await Start(Town);
        var ann = (await Post<ArenaPlayerRecord>(server + "arena-get-player", Ann)).Data!;
        Assert.Equal((2L, 340, (byte)1, (byte)2), (ann.PlayerId, ann.Score, ann.HeroAttackData![0], ann.HeroDefenseData![0]));
        // Ben must be offered Ann but not himself; ids up to 1 are left out of the comparison.
        Assert.Equal(
            [2],
            (await Post<List<ArenaPlayerRecord>>(server + "arena-battle-find", Ben, "{}"))
                .Data!.Select(found => found.PlayerId)
                .Where(id => id > 1)
        );
        var hit = (await Post<WorldBossPlayerRecord>(server + "world-boss-get-player", Ann)).Data!;
        Assert.Equal((800L, 900L, 77, (byte)3), (hit.BestScore, hit.TotalScore, hit.PowerDefense, hit.HeroAttackData![0]));
        var ranking = (await Post<WorldBossRanking<WorldBossPlayerRecord>>(server + "world-boss-get-ranking-season", Ann)).Data!;
        // Ann beats Ben in best score, 800 to 700, but not in total, 900 to 950, so each place is
        // checked against its own list. FindIndex counts from 0, places from 1.
        Assert.Equal(ranking.BestScoreRankings.FindIndex(entry => entry.PlayerId == 2) + 1, ranking.OwnBestPlace);
        Assert.Equal(ranking.TotalScoreRankings.FindIndex(entry => entry.PlayerId == 2) + 1, ranking.OwnTotalPlace);
        Assert.Equal([1, 2, 3], (await Post<ParamBackupData>(server + "restore-data", Ann)).Data!.Data!);
        Assert.Equal(
            GameClientCode.NOT_ENOUGH_REMAIN,
            (await Post<object>(server + "claim-gift-code", Ben, "code=CAKE")).ClientCode
        );
        Assert.Equal(2, (await Post<long>(server + "op-find-player", Keeper, $"player_id={PublicId.Of(Ann)}")).Data);
    }
}
