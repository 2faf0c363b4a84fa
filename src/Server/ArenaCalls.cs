/*
 * Answers the arena's requests: the player's own record, the ranking, opponents, fight results,
 * history and teams. Calls that need the current season go through Enter first, which gives the
 * player a row in it, so that Of finds one afterwards. A result passes from Hears, which stops
 * repeats, to Settle, which moves the points, and to Remember, which writes each side's history.
 * Looking at the ranking also triggers Visit, where invented keepers attack the player through the
 * same Settle and Remember. Rows become records in Record, which depends on the column order of
 * the shared SELECT texts.
 */
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>The arena: records, opponents, results. Some thirty invented keepers see to it that nobody stands there alone.</summary>
internal sealed class ArenaCalls(Seasons seasons)
{
    /// <summary>
    /// MostTeam is in bytes, 98304 for each of the two teams. MostHistory limits both what is kept
    /// and what is read.
    /// </summary>
    private const int Listed = 100,
        Found = 10,
        Neighbours = 5,
        MostHistory = 30,
        MostTeam = 96 * 1024;

    /// <summary>
    /// Record reads these columns by position, 0 to 11, and the teams as 12 and 13. A column added
    /// or moved here must be moved there too.
    /// </summary>
    private const string Columns = """
        SELECT p.id, p.name, p.country, p.icon, p.level, p.power, p.power_attack, p.locked, p.created,
            CASE WHEN p.token IS NULL THEN 1 ELSE 0 END, a.season, a.score,
        """;
    /// <summary>
    /// WithoutTeams puts NULL in places 12 and 13, which spares long lists the team data. The LEFT
    /// JOIN keeps players who have sent no team; a plain join would make Of answer null for them.
    /// </summary>
    private const string From = " FROM arena a JOIN players p ON p.id = a.player",
        WithoutTeams = Columns + " NULL, NULL" + From,
        WithTeams = Columns + " t.attack, t.defense" + From + " LEFT JOIN arena_teams t ON t.player = a.player";

    /// <summary>
    /// Enter has made sure of the row, so Of can't come back empty here.
    /// </summary>
    public async Task<object?> Own(Call call)
    {
        await Enter(call);
        return call.Signed((await Of(call, call.Player.Id))!);
    }

    public async Task<object?> Season(Call call)
    {
        int now = await Enter(call);
        // Visit comes before the read, since it may change scores that the list shows.
        await Visit(call, now);
        return await call.Db.Read(
            WithoutTeams + " WHERE a.season = $1 AND p.locked = 0 ORDER BY a.score DESC, a.player LIMIT $2",
            Record(call),
            now,
            Listed
        );
    }

    /// <summary>
    /// The record is found whatever season it belongs to, locked or not; only a player without an
    /// arena row is refused.
    /// </summary>
    public async Task<object?> Other(Call call)
    {
        await Enter(call);
        return await Of(call, call.Number(DataNameConstants.player_id)) ?? throw new Refusal(GameClientCode.NOT_EXIST);
    }

    /// <summary>
    /// Those who were found last time, else whoever has about as many points.
    /// Only who has sent a team can be fought; the invented keepers always can.
    /// </summary>
    public async Task<object?> Find(Call call)
    {
        // Opponents asked for again by id go first. Unknown and locked ones drop out, and a single
        // one left is enough to answer without a search.
        int now = await Enter(call);
        var wish = call.Record<ArenaFindPlayerParam>();
        List<ArenaPlayerRecord> found = [];
        foreach (long id in (wish.ArenaFindPlayerIdData ?? []).Take(Found))
            if (await Of(call, id) is { IsLocked: false } again)
                found.Add(again);
        if (found.Count > 0)
            return found;

        // Row values compare score first, then id, so players with equal points are split between
        // the two sides by id and nobody turns up twice.
        int score = (await Of(call, call.Player.Id))!.Score;
        // The query's limit grows with this set, because the ignored are only filtered out
        // afterwards. With 3 ids ignored and the player's own, each side reads up to 14 rows; even
        // if 4 drop out, 10 remain.
        var ignored = (wish.ListIgnore ?? []).Take(100).Append(call.Player.Id).ToHashSet();
        // The neighbours on both sides: whoever is nearest is among them.
        foreach (var (side, order) in new[] { (">", ""), ("<", " DESC") })
            found.AddRange(
                await call.Db.Read(
                    $"""
                    {WithTeams} WHERE a.season = $1 AND a.is_open = 1 AND (a.score, a.player) {side} ($2, $3)
                    ORDER BY a.score{order}, a.player{order} LIMIT $4
                    """,
                    Record(call),
                    now,
                    score,
                    call.Player.Id,
                    Found + ignored.Count
                )
            );
        // Both sides are merged by distance: for a player with 500 points, 480 comes before 530.
        return found
            .Where(record => !ignored.Contains(record.PlayerId))
            .OrderBy(record => Math.Abs(record.Score - score))
            .Take(Found)
            .ToList();
    }

    /// <summary>
    /// The order matters: the report is checked for a repeat before points move, and the own score
    /// is read after they have moved.
    /// </summary>
    public async Task<object?> UpdateScore(Call call)
    {
        if (call.Player.IsLocked)
            throw new Refusal(GameClientCode.USER_LOCK);
        var (db, me, fight) = (call.Db, call.Player.Id, call.Record<ArenaFightRecord>());
        int now = await Enter(call);
        // A repeated report is answered with the score as it stands, and neither points nor
        // history change again.
        if (!await Account.Hears(db, me, fight.Report))
            return new ArenaUpdateScoreResult { Score = (await Of(call, me))!.Score };
        // The opponent is read before Settle, so the attacker's history shows the opponent's score
        // from before the fight.
        if (fight.PlayerId == me || await Of(call, fight.PlayerId) is not { } opponent)
            throw new Refusal(GameClientCode.NOT_EXIST);
        // Nobody fights in the break: what is told then was fought before it, while the server was away.
        await Settle(db, seasons.Arena(call.Now), fight.IsWin, me, opponent.Season == now ? opponent.PlayerId : null);
        // Read after Settle: this is the score that is answered, and the one the defender's
        // history shows for the attacker.
        var own = (await Of(call, me))!;
        await Remember(db, me, fight, opponent, call.Now, attacked: true);
        // Invented keepers get no history of their own.
        if (await Account.Find(db, opponent.PlayerId) is { IsInvented: false })
            await Remember(db, opponent.PlayerId, fight, own, call.Now, attacked: false);
        return new ArenaUpdateScoreResult { Score = own.Score };
    }

    public async Task<object?> History(Call call) => await Fights(call);

    /// <summary>The newest first.</summary>
    private static Task<List<ArenaFightRecord>> Fights(Call call) =>
        call.Db.Read<ArenaFightRecord>(
            "SELECT record FROM fights WHERE player = $1 ORDER BY id DESC LIMIT $2",
            row => JsonSerializer.Deserialize<ArenaFightRecord>(row.Text(0)!, Wire.Json)!,
            call.Player.Id,
            MostHistory
        );

    public async Task<object?> UpdateTeams(Call call)
    {
        await Enter(call);
        var record = call.Record<ArenaPlayerRecord>();
        // A missing team passes, as a comparison with null is false, and is then stored as null
        // over the earlier one.
        if (record.HeroAttackData?.Length > MostTeam || record.HeroDefenseData?.Length > MostTeam)
            throw new Refusal(GameClientCode.LIMIT_NUMBER);
        await PlayerCalls.SaveProfile(call.Db, call.Player.Id, record);
        await call.Db.Run(
            """
            INSERT INTO arena_teams (player, attack, defense) VALUES ($1, $2, $3)
            ON CONFLICT (player) DO UPDATE SET attack = excluded.attack, defense = excluded.defense
            """,
            call.Player.Id,
            record.HeroAttackData,
            record.HeroDefenseData
        );
        // Has to follow the insert, since Open looks at the stored defence. Whoever sends null for
        // it can no longer be found in a search.
        await Open(call.Db, call.Player.Id);
        return true;
    }

    /// <summary>Answers how many players that has changed.</summary>
    public static Task<int> SetScore(Work db, long player, int score) =>
        db.Run("UPDATE arena SET score = $2 WHERE player = $1", player, score);

    /// <summary>Others find whoever has a team and isn't locked.</summary>
    public static Task Open(Work db, long player) =>
        db.Run(
            """
            UPDATE arena SET is_open = (
                SELECT count(*) FROM players p LEFT JOIN arena_teams t ON t.player = p.id
                WHERE p.id = $1 AND p.locked = 0 AND (t.defense IS NOT NULL OR p.token IS NULL))
            WHERE player = $1
            """,
            player
        );

    /// <summary>
    /// Takes neither season nor lock into account, but a reported player without an arena row is
    /// left out by the join.
    /// </summary>
    public static Task<List<ArenaPlayerRecord>> Reported(Call call) =>
        call.Db.Read(WithoutTeams + " WHERE p.id IN (SELECT player FROM reports)", Record(call));

    /// <summary>
    /// Makes sure that the player takes part in the season that is on. Who
    /// only left it with a clock that was wrong has the old score again.
    /// </summary>
    private async Task<int> Enter(Call call)
    {
        int now = seasons.Arena(call.Now).SeasonCurrent;
        // The usual case ends here; what follows runs only for a player new to this season.
        if (await call.Db.Number("SELECT count(*) FROM arena WHERE player = $1 AND season = $2", call.Player.Id, now) > 0)
            return now;
        await Rivals.EnterArena(call.Db, now);
        // Must be read before the next statement, which overwrites the single row kept for a
        // player. Say 420 points in season 7 and the clock jumps to 8: arena_before holds 7 and
        // 420. Back in 7, this finds the 420, and season 8 is put aside in its place.
        var before = await call.Db.Read(
            "SELECT score FROM arena_before WHERE player = $1 AND season = $2",
            row => row.Int(0),
            call.Player.Id,
            now
        );
        // For a player without an arena row the SELECT is empty and nothing is put aside.
        await call.Db.Run(
            """
            INSERT INTO arena_before (player, season, score) SELECT player, season, score FROM arena WHERE player = $1
            ON CONFLICT (player) DO UPDATE SET season = excluded.season, score = excluded.score
            """,
            call.Player.Id
        );
        // The condition on the season leaves the row alone if another call has entered the player
        // meanwhile, so its score isn't set back. The update doesn't touch is_open: a team stays
        // open to others across seasons.
        await call.Db.Run(
            """
            INSERT INTO arena (player, season, score) VALUES ($1, $2, $3)
            ON CONFLICT (player) DO UPDATE SET season = excluded.season, score = excluded.score WHERE arena.season <> excluded.season
            """,
            call.Player.Id,
            now,
            before.Count > 0 ? before[0] : Rivals.FirstScore(call.Player, call.Now)
        );
        return now;
    }

    /// <summary>Gives and takes the points of a fight.</summary>
    /// <param name="defender">Nobody, when he doesn't take part in the season.</param>
    private static async Task Settle(Work db, ArenaConfigData rules, bool isWin, long attacker, long? defender)
    {
        // Points are added as configured, so a loss costs something only when its number is
        // negative. The score stops at zero: 5 points and a change of -12 give 0. A win for the
        // attacker counts as PointDefenseLose for the defender.
        List<(long Player, int Points)> changes = [(attacker, isWin ? rules.PointAttackWin : rules.PointAttackLose)];
        if (defender is { } other)
            changes.Add((other, isWin ? rules.PointDefenseLose : rules.PointDefenseWin));
        // In one order for all: two who fight each other would wait for each other.
        foreach (var (player, points) in changes.Order())
            await db.Run(
                "UPDATE arena SET score = CASE WHEN score + $2 > 0 THEN score + $2 ELSE 0 END WHERE player = $1",
                player,
                points
            );
    }

    /// <summary>
    /// The invented keepers come too, so that a defence is good for something where nobody else
    /// lives. What happened since the last visit is found out when the player comes to look.
    /// </summary>
    private async Task Visit(Call call, int season)
    {
        var (db, me) = (call.Db, (await Of(call, call.Player.Id))!);
        // Without a stored defence, with no power or when locked, the player is not visited.
        if (me is { HeroDefenseData: null } or { PowerDefense: < 1 } or { IsLocked: true })
            return;
        var rules = seasons.Arena(call.Now);
        // Fights come newest first, so this is the latest defence. With none among those kept, the
        // time counts from the account's creation.
        long last = (await Fights(call))
            .Where(fight => !fight.IsAttack)
            .Select(fight => fight.Time)
            .FirstOrDefault(call.Player.Created);
        // The pattern also names the count: visits is set and above zero from here on.
        if (rules.IsMaintained(call.Now) || Rivals.VisitsSince(last, call.Now) is not (> 0 and var visits))
            return;
        // The invented keepers nearest in score, at most five, which also caps one look at five
        // visits however many are due.
        var near = await db.Read(
            WithoutTeams + " WHERE a.season = $1 AND p.token IS NULL ORDER BY abs(a.score - $2), a.player LIMIT $3",
            Record(call),
            season,
            me.Score,
            Neighbours
        );
        // Shuffled, so that one visit doesn't fall to the nearest keeper each time.
        foreach (var rival in near.OrderBy(_ => Random.Shared.Next()).Take(visits))
        {
            bool isWin = Rivals.Beats(rival.PowerAttack, me.PowerDefense);
            // The keeper is the attacker here, so isWin is seen from his side, and the player gets
            // the defender's points.
            await Settle(db, rules, isWin, rival.PlayerId, me.PlayerId);
            // The entry carries the current time, from which the next Visit counts. The empty
            // fight record brings no team lists.
            await Remember(db, me.PlayerId, new() { IsWin = isWin }, rival, call.Now, attacked: false);
        }
    }

    /// <summary>
    /// Null when the player has no arena row. The season isn't checked: callers to whom it matters
    /// compare it themselves.
    /// </summary>
    private static async Task<ArenaPlayerRecord?> Of(Call call, long player) =>
        (await call.Db.Read(WithTeams + " WHERE a.player = $1", Record(call), player)).FirstOrDefault();

    /// <summary>
    /// Writes a fight as one player saw it. The fight comes as the attacker told it, so for the
    /// defender the result and both teams are swapped; other has to be the opposite side. IsWin is
    /// a comparison: the attacker won and attacked is false gives false, the attacker lost and
    /// attacked is false gives true.
    /// </summary>
    private static async Task Remember(
        Work db,
        long player,
        ArenaFightRecord fight,
        ArenaPlayerRecord other,
        long now,
        bool attacked
    )
    {
        var record = new ArenaFightRecord
        {
            PlayerId = other.PlayerId,
            Name = other.Name,
            CountryCode = other.CountryCode,
            IconIndex = other.IconIndex,
            Level = other.Level,
            Score = other.Score,
            Season = other.Season,
            PowerDefense = other.PowerDefense,
            PowerAttack = other.PowerAttack,
            Time = now,
            IsWin = fight.IsWin == attacked,
            IsAttack = attacked,
            HeroId = Team(attacked ? fight.HeroId : fight.EnemyHeroId),
            EnemyHeroId = Team(attacked ? fight.EnemyHeroId : fight.HeroId),
            Attack = Team(attacked ? fight.Attack : fight.EnemyAttack),
            EnemyAttack = Team(attacked ? fight.EnemyAttack : fight.Attack),
            Heal = Team(attacked ? fight.Heal : fight.EnemyHeal),
            EnemyHeal = Team(attacked ? fight.EnemyHeal : fight.Heal),
            Defense = Team(attacked ? fight.Defense : fight.EnemyDefense),
            EnemyDefense = Team(attacked ? fight.EnemyDefense : fight.Defense),
        };
        await db.Run("INSERT INTO fights (player, record) VALUES ($1, $2)", player, JsonSerializer.Serialize(record, Wire.Json));
        // Run after each insert, it keeps a player's history at the newest 30.
        await db.Run(
            "DELETE FROM fights WHERE player = $1 AND id NOT IN (SELECT id FROM fights WHERE player = $1 ORDER BY id DESC LIMIT $2)",
            player,
            MostHistory
        );
    }

    /// <summary>
    /// A list of 10 is kept, one of 11 becomes null. A missing list stays null, since comparing
    /// null with 10 is false.
    /// </summary>
    private static List<int>? Team(List<int>? values) => values?.Count <= 10 ? values : null;

    /// <summary>How a row looks to the player who asks.</summary>
    private static Func<Row, ArenaPlayerRecord> Record(Call call) =>
        row =>
        {
            // An invented keeper's power is worked out from the player who asks, so two players
            // may see different numbers for the same one. Visit uses these numbers too.
            var (id, isInvented) = (row.Long(0), row.Flag(9));
            return new()
            {
                PlayerId = id,
                Name = row.Text(1),
                CountryCode = row.Text(2),
                IconIndex = row.Int(3),
                Level = row.Int(4),
                PowerDefense = isInvented ? Rivals.PowerOf(id, call.Player, call.Now) : row.Int(5),
                PowerAttack = isInvented ? Rivals.PowerOf(id, call.Player, call.Now) : row.Int(6),
                IsLocked = row.Flag(7),
                TimeCreated = row.Time(8),
                Season = row.Int(10),
                Score = row.Int(11),
                HeroAttackData = row.Bytes(12),
                HeroDefenseData = row.Bytes(13),
            };
        };
}
