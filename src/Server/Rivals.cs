namespace Emberhold.Server;

/// <summary>Keepers who don't exist, so that the first player of a new server finds company. Nobody can sign in as one of them.</summary>
internal static class Rivals
{
    /// <summary>Their scores go up with their numbers, by so many points each, and begin anew after so many.</summary>
    private const int Circle = 31,
        Step = 55;

    /// <summary>With so many points a beginner stands below all of them.</summary>
    private const int LeastScore = 100;

    /// <summary>Players begin a season beside those who have this share of their power: the first fights are won, and soon some are lost.</summary>
    private const double Handicap = 0.6;

    /// <summary>So much more than when a player came they are worth after each day: less than any day of play brings him.</summary>
    private const double Growth = 0.003;

    /// <summary>One of them tries a defence after so many seconds, and no more than a few while nobody looks.</summary>
    private const long BetweenVisits = 10 * 3600;
    private const int MostVisits = 3;

    private static readonly string[] Names =
    [
        "Barley",
        "Pim",
        "Marigold",
        "Old Hob",
        "Juniper",
        "Tuck",
        "Wren",
        "Saffron",
        "Gus",
        "Nettie",
        "Bramble",
        "Otto",
        "Clover",
        "Fitch",
        "Poppy",
        "Rook",
        "Hazel",
        "Dunstan",
        "Teasel",
        "Mabel",
        "Quince",
        "Birdie",
        "Sorrel",
        "Humphrey",
        "Linden",
        "Pebble",
        "Agatha",
        "Tansy",
        "Rufus",
        "Ottilie",
    ];

    /// <summary>Once, also when ten servers start at the same moment.</summary>
    public static async Task Invent(Work db)
    {
        if (await db.Number("SELECT count(*) FROM players WHERE token IS NULL") > 0)
            return;
        for (int i = 0; i < Names.Length; i++)
            await db.Run(
                """
                INSERT INTO players (id, name, icon, level, created) VALUES ($1, $2, $3, $4, 0)
                ON CONFLICT DO NOTHING
                """,
                i + 1,
                Names[i],
                3001 + i % 13,
                8 + i * 3 / 2
            );
    }

    /// <summary>
    /// Each has a strength of their own, the more the more points: the first are beaten
    /// by whoever has just come, the last by whoever has played for a year. They have
    /// grown since the player came who looks at them, so that a new one begins like all before him.
    /// </summary>
    public static int PowerOf(long rival, Account before, long now)
    {
        double days = Math.Max(0, now - before.Created) / (double)ServerSettings.Day;
        return (int)((16_000 + 1.9 * Math.Pow(rival % Circle, 4)) * (1 + Growth * days));
    }

    /// <summary>The points with which a player begins a season: those of his equals, so that it is a contest from the first day on.</summary>
    public static int FirstScore(Account player, long now) =>
        LeastScore
        + Step * Enumerable.Range(1, Names.Length).Count(rival => PowerOf(rival, player, now) < Handicap * player.Power);

    /// <summary>How many of them have tried a defence since the last one did.</summary>
    public static int VisitsSince(long last, long now) => (int)Math.Clamp((now - last) / BetweenVisits, 0, MostVisits);

    /// <summary>Whether an attack succeeds: half of all against somebody just as strong, and hardly one against twice the power.</summary>
    public static bool Beats(int attack, int defence)
    {
        double ours = Math.Pow(Math.Max(attack, 1), 4),
            theirs = Math.Pow(Math.Max(defence, 1), 4);
        return Random.Shared.NextDouble() * (ours + theirs) < ours;
    }

    /// <summary>
    /// Sees to it that they take part in a season. They have been at it for a while:
    /// from beginners to the best of the ring, a little different each season.
    /// </summary>
    public static async Task EnterArena(Work db, int season)
    {
        if (await AreIn(db, "arena", season))
            return;
        await db.Run(
            $"""
            INSERT INTO arena (player, season, score, is_open)
            SELECT id, $1, 40 + {Step} * (id % {Circle}) + (id * 37 + $1 * 13) % 41, 1 FROM players WHERE token IS NULL ORDER BY id
            ON CONFLICT (player) DO UPDATE SET season = excluded.season, score = excluded.score
            WHERE arena.season <> excluded.season
            """,
            season
        );
    }

    /// <summary>What they did to the boss before anybody else came.</summary>
    public static async Task MeetBoss(Work db, int season, long now)
    {
        if (await AreIn(db, "world_boss", season))
            return;
        int met = await db.Run(
            $"""
            INSERT INTO world_boss (player, season, locked, best, total, updated, short_team)
            SELECT id, $1, 0,
                9000 + 2600 * (id % {Circle}) * (id % {Circle}) + (id * 7919 + $1 * 104729) % 5000,
                24000 + 9100 * (id % {Circle}) * (id % {Circle}), $2, '[]'
            FROM players WHERE token IS NULL ORDER BY id
            ON CONFLICT (player) DO UPDATE
            SET season = excluded.season, best = excluded.best, total = excluded.total, updated = excluded.updated
            WHERE world_boss.season <> excluded.season
            """,
            season,
            now
        );
        // Whoever was first begins the season's count.
        if (met > 0)
            await Places.Count(db, season);
    }

    private static async Task<bool> AreIn(Work db, string ranking, int season) =>
        await db.Number(
            $"""
            SELECT count(*) FROM players p LEFT JOIN {ranking} r ON r.player = p.id
            WHERE p.token IS NULL AND (r.season IS NULL OR r.season <> $1)
            """,
            season
        ) == 0;
}
