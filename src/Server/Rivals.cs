using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>Keepers who don't exist, so that the first player of a new server finds company. Nobody can sign in as one of them.</summary>
internal static class Rivals
{
    /// <summary>Their scores go up with their numbers, and begin anew after so many.</summary>
    private const int Circle = 31;

    private static readonly string[] Names =
    [
        "Barley", "Pim", "Marigold", "Old Hob", "Juniper", "Tuck", "Wren", "Saffron", "Gus", "Nettie", "Bramble", "Otto", "Clover", "Fitch", "Poppy",
        "Rook", "Hazel", "Dunstan", "Teasel", "Mabel", "Quince", "Birdie", "Sorrel", "Humphrey", "Linden", "Pebble", "Agatha", "Tansy", "Rufus", "Ottilie",
    ];

    public static void Invent(Store store) => store.Together(() =>
    {
        if (store.Number("SELECT count(*) FROM players WHERE token IS NULL") > 0) return 0;
        for (int i = 0; i < Names.Length; i++)
            store.Run("INSERT INTO players (name, icon, level, power, power_attack, created) VALUES ($0, $1, $2, $3, $3, 0)", Names[i], 3001 + i % 13, 8 + i * 3 / 2, 400 + i * i * 40);
        return Names.Length;
    });

    /// <summary>They are as strong as whoever looks at them, give or take, and the same at every look. Those with more points are the stronger ones.</summary>
    public static List<T> Match<T>(Store store, Call call, List<T> records) where T : BaseServerUserData
    {
        long power = Math.Max(200, store.Number("SELECT max(power, power_attack) FROM players WHERE id = $0", call.Player.Id));
        var invented = store.Read("SELECT id FROM players WHERE token IS NULL", row => row.GetInt64(0)).ToHashSet();
        foreach (var record in records)
            if (invented.Contains(record.PlayerId)) record.PowerDefense = record.PowerAttack = (int)(power * (0.8 + record.PlayerId % Circle * 0.4 / Circle));
        return records;
    }

    /// <summary>They have been at it for a while: from beginners to the best of the ring, a little different each season.</summary>
    public static void StartSeason(Store store, int season) => store.Run($"""
        INSERT INTO arena (player, season, score) SELECT id, $0, 40 + 55 * (id % {Circle}) + (id * 37 + $0 * 13) % 41 FROM players WHERE token IS NULL
        ON CONFLICT (player) DO UPDATE SET season = excluded.season, score = excluded.score WHERE arena.season <> excluded.season
        """, season);

    /// <summary>What they did to the boss before anybody else came.</summary>
    public static void MeetBoss(Store store, int season, long now) => store.Run($"""
        INSERT INTO world_boss (player, season, best, total, updated, short_team)
        SELECT id, $0, 9000 + 2600 * (id % {Circle}) * (id % {Circle}) + (id * 7919 + $0 * 104729) % 5000, 24000 + 9100 * (id % {Circle}) * (id % {Circle}), $1, '[]' FROM players WHERE token IS NULL
        ON CONFLICT (player) DO UPDATE SET season = excluded.season, best = excluded.best, total = excluded.total, updated = excluded.updated WHERE world_boss.season <> excluded.season
        """, season, now);
}
