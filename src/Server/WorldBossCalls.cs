/*
 * Keeps each player's best and total score against the boss, one row per player, and builds
 * records and rankings from it. Own, Ranking, UpdateTeam and UpdateScore go through Enter first,
 * which moves the caller's row into the current season; Other reads a row as it stands. Places is
 * told when the scores of an unlocked player change in UpdateScore, and when Lock takes scores out
 * or puts them back. All of it runs on the Work of the call, so a ClashException undoes the whole
 * and it begins again.
 */
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>The world boss: best and total scores of a season.</summary>
internal sealed class WorldBossCalls(Seasons seasons)
{
    private const int Listed = 100,
        MostTeam = 96 * 1024,
        MostShortTeam = 24;
    /// <summary>
    /// A quarter of the range, so that two numbers up to this limit can be added without overflow
    /// before the sum is cut back to it.
    /// </summary>
    private const long MostTotal = long.MaxValue / 4;

    /// <summary>
    /// Ends in a comma: each query adds one more column, the team or NULL. Record reads the columns
    /// by position, 0 to 14, so a change of order here must be made there too.
    /// </summary>
    private const string Columns = """
        SELECT p.id, p.name, p.country, p.icon, p.level, t.power, p.locked, p.created,
            CASE WHEN p.token IS NULL THEN 1 ELSE 0 END, b.season, b.total, b.best, b.updated, b.short_team,
        """;
    /// <summary>
    /// The LEFT JOIN keeps players who never sent a team; their power is NULL, which Row.Int reads
    /// as 0.
    /// </summary>
    private const string From =
        " FROM world_boss b JOIN players p ON p.id = b.player LEFT JOIN world_boss_teams t ON t.player = b.player";

    public async Task<object?> Own(Call call)
    {
        await Enter(call);
        return call.Signed((await Of(call, call.Player.Id))!);
    }

    /// <summary>
    /// A player without a row is refused. A row from an earlier season is shown with that season's
    /// number and scores.
    /// </summary>
    public async Task<object?> Other(Call call) =>
        await Of(call, call.Number(DataNameConstants.player_id)) ?? throw new Refusal(GameClientCode.NOT_EXIST);

    public async Task<object?> Ranking(Call call)
    {
        int now = await Enter(call);
        var own = (await Of(call, call.Player.Id))!;
        // Places gets the time in seconds, as the table keeps it. Row.Time made it a UTC DateTime,
        // so the way back shifts nothing.
        long updated = new DateTimeOffset(own.TimeUpdated).ToUnixTimeSeconds();
        return new WorldBossRanking<WorldBossPlayerRecord>
        {
            BestScoreRankings = await By("best"),
            TotalScoreRankings = await By("total"),
            OwnBestPlace = await Places.Of(call.Db, now, "best", own.BestScore, updated),
            OwnTotalPlace = await Places.Of(call.Db, now, "total", own.TotalScore, updated),
        };

        // A column name can't be a parameter, so it is pasted into the SQL; pass only "best" or
        // "total". Among equal scores the earlier one stands first. The NULL fills the team's
        // column, so the list carries no teams.
        Task<List<WorldBossPlayerRecord>> By(string score) =>
            call.Db.Read(
                $"""
                {Columns} NULL{From} WHERE b.season = $1 AND b.locked = 0 AND b.{score} > 0
                ORDER BY b.{score} DESC, b.updated LIMIT $2
                """,
                Record(call),
                now,
                Listed
            );
    }

    public async Task<object?> UpdateTeam(Call call)
    {
        await Enter(call);
        var record = call.Record<WorldBossPlayerRecord>();
        // A missing team passes, as null is not greater than the limit, and is stored as NULL over
        // the one before.
        if (record.HeroAttackData?.Length > MostTeam)
            throw new Refusal(GameClientCode.LIMIT_NUMBER);
        await PlayerCalls.SaveFace(call.Db, call.Player.Id, record);
        await call.Db.Run(
            """
            INSERT INTO world_boss_teams (player, team, power) VALUES ($1, $2, $3)
            ON CONFLICT (player) DO UPDATE SET team = excluded.team, power = excluded.power
            """,
            call.Player.Id,
            record.HeroAttackData,
            Math.Max(0, record.PowerDefense)
        );
        return true;
    }

    /// <summary>
    /// Adds one fight: with best 500 and total 800, a score of 300 leaves best 500 and makes total
    /// 1100. Locked players are refused before anything is read or written.
    /// </summary>
    public async Task<object?> UpdateScore(Call call)
    {
        if (call.Player.IsLocked)
            throw new Refusal(GameClientCode.USER_LOCK);
        var (db, me, result) = (call.Db, call.Player.Id, call.Record<WorldBossUpdateScoreExtra>());
        if (result.Score < 0 || result.ShortTeam?.Length > MostShortTeam)
            throw new Refusal(GameClientCode.ERROR_PARAM);
        int now = await Enter(call);
        // A report may come twice when the answer to the first was lost. The second time the
        // stored scores are returned and nothing is added.
        bool isNew = await Account.Hears(db, me, result.Report);
        var (isLocked, before) = await ScoresOf(db, me);
        if (!isNew)
            return new WorldBossUpdateScoreResult { BestScore = before.Best, TotalScore = before.Total };
        // Nobody fights in the break: what is told then was won before it, while the server was away.
        var after = (
            Best: Math.Max(before.Best, result.Score),
            Total: Math.Min(before.Total + Math.Min(result.Score, MostTotal), MostTotal)
        );
        // Matches only while lock and scores are as they were read above. If another call was
        // faster, no row changes, Change throws, and the work is repeated with the new numbers, so
        // neither score is lost.
        await db.Change(
            """
            UPDATE world_boss SET best = $5, total = $6, updated = $7, short_team = $8
            WHERE player = $1 AND locked = $2 AND best = $3 AND total = $4
            """,
            me,
            isLocked ? 1 : 0,
            before.Best,
            before.Total,
            after.Best,
            after.Total,
            call.Now,
            JsonSerializer.Serialize(result.ShortTeam ?? [], Wire.Json)
        );
        // Scores of a locked row are kept but not counted among the places; Lock brings them in
        // when the player is let back.
        if (!isLocked)
            await Places.Move(db, now, before, after);
        return new WorldBossUpdateScoreResult { BestScore = after.Best, TotalScore = after.Total };
    }

    /// <summary>Takes a player out of the rankings, or back in with all they had.</summary>
    public async Task Lock(Call call, long player, bool isLocked)
    {
        int now = seasons.WorldBoss(call.Now).SeasonCurrent;
        // The condition on locked makes a second call with the same value change nothing, so the
        // scores are never moved twice.
        if (
            await call.Db.Run("UPDATE world_boss SET locked = $2 WHERE player = $1 AND locked <> $2", player, isLocked ? 1 : 0)
            == 0
        )
            return;
        // A row of another season has only its flag changed: its scores don't belong to the places
        // of this one.
        if (await call.Db.Number("SELECT season FROM world_boss WHERE player = $1", player) != now)
            return;
        var (_, scores) = await ScoresOf(call.Db, player);
        // The default is 0 for both scores: locking moves the player from their scores to none,
        // unlocking from none to their scores.
        await (isLocked ? Places.Move(call.Db, now, scores, default) : Places.Move(call.Db, now, default, scores));
    }

    /// <summary>
    /// Returns the current season after making sure that the caller's row is in it. From season 4
    /// to 5, the row of 4 is copied to world_boss_before and begins again with zeros. Should the
    /// clock fall back to 4, the scores of 4 are read from there and restored, while those of 5
    /// take their place.
    /// </summary>
    private async Task<int> Enter(Call call)
    {
        int now = seasons.WorldBoss(call.Now).SeasonCurrent;
        if (await call.Db.Number("SELECT count(*) FROM world_boss WHERE player = $1 AND season = $2", call.Player.Id, now) > 0)
            return now;
        await Rivals.MeetBoss(call.Db, now, call.Now);
        // Who only left the season with a clock that was wrong goes on in it.
        var before = await call.Db.Read(
            "SELECT total, best, updated FROM world_boss_before WHERE player = $1 AND season = $2",
            row => (Total: row.Long(0), Best: row.Long(1), Updated: row.Long(2)),
            call.Player.Id,
            now
        );
        // Without a kept row this is a tuple of zeros, which is how a new season begins.
        var (total, best, updated) = before.FirstOrDefault();
        // There is one kept row per player, so this must come after the read above, which it
        // overwrites, and before the next command, which replaces the scores copied here.
        await call.Db.Run(
            """
            INSERT INTO world_boss_before (player, season, total, best, updated)
            SELECT player, season, total, best, updated FROM world_boss WHERE player = $1
            ON CONFLICT (player) DO UPDATE
            SET season = excluded.season, total = excluded.total, best = excluded.best, updated = excluded.updated
            """,
            call.Player.Id
        );
        // The lock is taken from players. If the row is in this season by now, the last WHERE
        // leaves its scores alone.
        await call.Db.Run(
            """
            INSERT INTO world_boss (player, season, locked, total, best, updated)
            SELECT id, $2, locked, $3, $4, $5 FROM players WHERE id = $1
            ON CONFLICT (player) DO UPDATE
            SET season = excluded.season, locked = excluded.locked,
                total = excluded.total, best = excluded.best, updated = excluded.updated
            WHERE world_boss.season <> excluded.season
            """,
            call.Player.Id,
            now,
            total,
            best,
            updated
        );
        return now;
    }

    /// <summary>
    /// Throws for a player without a row: UpdateScore calls Enter before it, and Lock has just
    /// changed the row.
    /// </summary>
    private static async Task<(bool IsLocked, (long Best, long Total))> ScoresOf(Work db, long player) =>
        (
            await db.Read(
                "SELECT locked, best, total FROM world_boss WHERE player = $1",
                row => (row.Flag(0), (row.Long(1), row.Long(2))),
                player
            )
        )[0];

    private static async Task<WorldBossPlayerRecord?> Of(Call call, long player) =>
        (await call.Db.Read($"{Columns} t.team{From} WHERE b.player = $1", Record(call), player)).FirstOrDefault();

    /// <summary>How a row looks to the player who asks.</summary>
    private static Func<Row, WorldBossPlayerRecord> Record(Call call) =>
        row =>
        {
            // Players without a token have their power worked out for whoever asks and for the
            // time of the call; others show what they sent with their team.
            int power = row.Flag(8) ? Rivals.PowerOf(row.Long(0), call.Player, call.Now) : row.Int(5);
            return new()
            {
                PlayerId = row.Long(0),
                Name = row.Text(1),
                CountryCode = row.Text(2),
                IconIndex = row.Int(3),
                Level = row.Int(4),
                PowerDefense = power,
                PowerAttack = power,
                IsLocked = row.Flag(6),
                TimeCreated = row.Time(7),
                Season = row.Int(9),
                TotalScore = row.Long(10),
                BestScore = row.Long(11),
                TimeUpdated = row.Time(12),
                ShortTeam = row.Text(13) is { } team ? JsonSerializer.Deserialize<int[]>(team) : null,
                HeroAttackData = row.Bytes(14),
            };
        };
}
