/*
 * Fills a database with made-up players, starts the server on it in this process and times real
 * HTTP calls. Measure first sends each kind of call many times in a row, then lets many players go
 * through the whole list at the same moment, and prints the middle and the slow end of the waits.
 * Fill and the server share the same settings and the same fixed time, so the rows written belong
 * to the seasons that the server finds current. Fill must be over before the server opens.
 */
using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Emberhold.Server;

namespace Emberhold.Benchmarks;

/// <summary>
/// A server that a million players know already: how long each call takes one
/// after the other, and whether five hundred players at once are all served.
/// "server 10000" measures fewer, "server 1000000 Host=...;Command Timeout=600" an empty PostgreSQL instead of a file.
/// </summary>
internal static class ServerLoad
{
    /// <summary>
    /// AtOnce is also the client's limit of connections, so no player of the crowd waits for
    /// another's connection and adds that to the time.
    /// </summary>
    private const int AtOnce = 500,
        Asked = 1000;

    /// <summary>In the middle of a season.</summary>
    private static readonly DateTimeOffset Noon = new(2026, 5, 6, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Each player of the crowd sends these from top to bottom, so their order is the order in
    /// which the server sees one player act.
    /// </summary>
    private static readonly (string Call, string Body)[] Calls =
    [
        (HttpConstants.PlayerUpdateInfo, """{"name":"Somebody","level":12,"power":900}"""),
        (HttpConstants.ArenaGetConfig, ""),
        (HttpConstants.ArenaGetPlayer, ""),
        (HttpConstants.ArenaBattleFind, "{}"),
        (HttpConstants.ArenaGetSeason, ""),
        (HttpConstants.ArenaUpdateScore, """{"player_id":7,"is_win":true}"""),
        (HttpConstants.ArenaGetHistory, ""),
        (HttpConstants.WorldBossGetConfig, ""),
        (HttpConstants.WorldBossGetPlayer, ""),
        (HttpConstants.WorldBossUpdateScoreExtra, """{"score":40000}"""),
        (HttpConstants.WorldBossGetRankingSeason, ""),
        (HttpConstants.BackupData, """{"data":"AQIDBAUGBwgJ"}"""),
        (HttpConstants.RestoreData, ""),
    ];

    public static async Task Measure(int players = 1_000_000, string? database = null)
    {
        string folder = Directory.CreateTempSubdirectory("emberhold-load").FullName;
        // Without a database given, the players go into a file in the temporary folder, which is
        // deleted at the end.
        ServerSettings settings = new() { Database = database ?? Path.Combine(folder, "players.db") };
        var clock = Stopwatch.StartNew();
        await Fill(settings, players);
        Console.WriteLine($"{players:N0} players written in {clock.Elapsed.TotalSeconds:0} s");
        using GameServer server = new(settings) { Clock = () => Noon };
        // Port 0 lets the system choose a free one. The real address is therefore read from
        // app.Urls, and only after the start.
        await using var app = server.Open("http://127.0.0.1:0");
        await app.StartAsync();
        using HttpClient http = new(new SocketsHttpHandler { MaxConnectionsPerServer = AtOnce })
        {
            BaseAddress = new(app.Urls.First() + "/"),
        };
        // The first one begins the season.
        await Ask(0, HttpConstants.WorldBossGetPlayer, "");

        Console.WriteLine($"{"one after the other", -34} {"half within", 12} {"99 of 100", 12}");
        foreach (var (call, body) in Calls)
        {
            List<double> waits = [];
            // Players 0 to 49 take turns, so each of them sends every kind of call 20 times.
            for (int i = 0; i < Asked; i++)
                waits.Add((await Ask(i % 50, call, body)).Wait);
            Console.WriteLine($"{call, -34} {Within(waits, 50), 9:0.00} ms {Within(waits, 99), 9:0.00} ms");
        }

        clock.Restart();
        // Players 1000 to 1499 had no part in the calls before. Select starts them all without
        // waiting for one another, which makes 500 * 13 = 6500 answers.
        var all = (await Task.WhenAll(Enumerable.Range(1000, AtOnce).Select(Play))).SelectMany(answers => answers).ToList();
        List<double> crowd = [.. all.Select(answer => answer.Wait)];
        int refused = all.Count(answer => !answer.IsServed);
        Console.WriteLine(
            $"{AtOnce} players at once: {all.Count} calls in {clock.Elapsed.TotalSeconds:0.0} s, {refused} refused; "
                + $"half within {Within(crowd, 50):0} ms, 99 of 100 within {Within(crowd, 99):0} ms"
        );
        // The server stops first, since its database file may lie in the folder that goes next.
        await app.StopAsync();
        Directory.Delete(folder, recursive: true);

        async Task<List<(double Wait, bool IsServed)>> Play(int player)
        {
            List<(double, bool)> answers = [];
            // One player waits for each answer before the next call, so at most 500 requests are
            // under way.
            foreach (var (call, body) in Calls)
                answers.Add(await Ask(player, call, body));
            return answers;
        }

        async Task<(double Wait, bool IsServed)> Ask(int player, string call, string body)
        {
            using HttpRequestMessage request = new(HttpMethod.Post, call)
            {
                Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)),
            };
            request.Headers.Add(DataNameConstants.header_auth_token, $"player-{player:000000000}-0");
            long from = Stopwatch.GetTimestamp();
            using var answer = await http.SendAsync(request);
            // The wait includes the whole body. The clock is read before the JSON is parsed, so
            // the client's own work doesn't count.
            byte[] bytes = await answer.Content.ReadAsByteArrayAsync();
            double wait = Stopwatch.GetElapsedTime(from).TotalMilliseconds;
            // Served means that the body says success; the HTTP status isn't looked at. A body
            // that is no JSON throws and ends the measurement.
            return (wait, JsonSerializer.Deserialize<HttpDefaultParams<JsonElement>>(bytes, Wire.Json) is { IsSuccess: true });
        }
    }

    /// <summary>
    /// The index is rounded down: of 1000 waits, 99 percent gives 999 * 99 / 100 = 989, the 990th
    /// shortest. The list must not be empty.
    /// </summary>
    private static double Within(List<double> waits, int percent) => waits.Order().ElementAt((waits.Count - 1) * percent / 100);

    /// <summary>Everybody has fought in both rankings, and sent their teams.</summary>
    private static async Task Fill(ServerSettings settings, int players)
    {
        long now = Noon.ToUnixTimeSeconds();
        var (seasons, team) = (new Seasons(settings), new byte[1000]);
        Random.Shared.NextBytes(team);
        using var store = Store.For(settings);
        await store.Together(async db =>
        {
            // The recursion counts from 1 to $1. Because 97 shares no factor with 100000000, the
            // numbers stay distinct for up to that many players.
            await db.Run(
                """
                WITH RECURSIVE crowd(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM crowd WHERE i < $1)
                INSERT INTO players (token, number, name, icon, level, power, power_attack, created)
                SELECT 'crowd ' || i, i * 97 % 100000000, 'Player ' || i, 3001, i % 100, 500 + i % 9000, 500 + i % 9000, 0
                FROM crowd
                """,
                (long)players
            );
            // Scores spread over 100 to 3099: id 1 gets 100 + 7919 % 3000 = 2019.
            await db.Run(
                "INSERT INTO arena (player, season, score, is_open) SELECT id, $1, 100 + id * 7919 % 3000, 1 FROM players WHERE token IS NOT NULL",
                seasons.Arena(now).SeasonCurrent
            );
            await db.Run(
                "INSERT INTO arena_teams (player, attack, defense) SELECT id, $1, $1 FROM players WHERE token IS NOT NULL",
                team
            );
            // The best score is a product of three factors, at most 1000 * 1000 * 100, so low
            // scores are far more common than high ones. Id 1 gets 920 * 908 * 30 = 25060800. The
            // total is 1 to 20 times the best and so never below it.
            await db.Run(
                """
                INSERT INTO world_boss (player, season, locked, best, total, updated, short_team)
                SELECT id, $1, 0, b, b * (1 + id % 20), id, '[3001,10,3002,10,3003,10]'
                FROM (
                    SELECT id, (id * 7919 % 1000 + 1) * (id * 7907 % 1000 + 1) * (id * 104729 % 100 + 1) AS b
                    FROM players WHERE token IS NOT NULL
                ) crowd
                """,
                seasons.WorldBoss(now).SeasonCurrent
            );
            return await db.Run(
                "INSERT INTO world_boss_teams (player, team, power) SELECT id, $1, 1000 FROM players WHERE token IS NOT NULL",
                team
            );
        });
    }
}
