using System.Numerics;

namespace Emberhold.Server;

/// <summary>
/// Places among the scores against the world boss, without counting a million players: scores lie in bands, each about
/// a hundredth wide, and it is kept how many players are in each. Only those of the same band are counted one by one.
/// </summary>
internal static class Places
{
    private const int Fineness = 6;

    /// <summary>A player has other scores than before; 0 is none.</summary>
    public static Task Move(Work db, int season, (long Best, long Total) from, (long Best, long Total) to) =>
        Add(db, season, [.. BandsOf(from).Select(band => (band, -1)), .. BandsOf(to).Select(band => (band, 1))]);

    /// <summary>Counts a season anew. Nobody asks for earlier ones.</summary>
    public static async Task Count(Work db, long season)
    {
        await db.Run("DELETE FROM world_boss_bands WHERE season <= $1", season);
        await Add(
            db,
            season,
            (
                await db.Read(
                    "SELECT best, total FROM world_boss WHERE season = $1 AND locked = 0",
                    row => (row.Long(0), row.Long(1)),
                    season
                )
            )
                .SelectMany(BandsOf)
                .Select(band => (band, 1))
        );
    }

    /// <summary>Where a score stands, from 1; of equal ones the earlier is first. 0 before the first.</summary>
    /// <param name="kind">"best" or "total".</param>
    public static async Task<int> Of(Work db, int season, string kind, long score, long updated)
    {
        if (score <= 0)
            return 0;
        var (band, end) = BandOf(score);
        return (int)
            await db.Number(
                $"""
                SELECT 1
                    + (SELECT coalesce(CAST(sum(players) AS BIGINT), 0) FROM world_boss_bands
                        WHERE season = $1 AND score = $2 AND band > $3)
                    + (SELECT count(*) FROM world_boss
                        WHERE season = $1 AND locked = 0 AND {kind} >= $4 AND {kind} < $5 AND ({kind} > $4 OR updated < $6))
                """,
                season,
                kind,
                band,
                score,
                end,
                updated
            );
    }

    /// <summary>The bands in one order for all, so that two who change them at once never wait for each other.</summary>
    private static async Task Add(Work db, long season, IEnumerable<((string Kind, long Band) Band, int Players)> changes)
    {
        foreach (var change in changes.GroupBy(change => change.Band, change => change.Players).OrderBy(change => change.Key))
            if (change.Sum() is not 0 and var players)
                await db.Run(
                    """
                    INSERT INTO world_boss_bands (season, score, band, players) VALUES ($1, $2, $3, $4)
                    ON CONFLICT (season, score, band) DO UPDATE SET players = world_boss_bands.players + excluded.players
                    """,
                    season,
                    change.Key.Kind,
                    change.Key.Band,
                    players
                );
    }

    private static IEnumerable<(string, long)> BandsOf((long Best, long Total) scores)
    {
        if (scores.Best > 0)
            yield return ("best", BandOf(scores.Best).Number);
        if (scores.Total > 0)
            yield return ("total", BandOf(scores.Total).Number);
    }

    private static (long Number, long End) BandOf(long score)
    {
        int shift = Math.Max(0, BitOperations.Log2((ulong)score) - Fineness);
        return (((long)shift << Fineness) + (score >> shift), (score >> shift) + 1 << shift);
    }
}
