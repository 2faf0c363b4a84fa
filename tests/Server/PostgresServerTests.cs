/*
 * Checks that servers sharing one PostgreSQL agree with each other and get over its loss. Start
 * runs servers for the tests, while the last test runs two as processes, so that one can be
 * killed. Many requests are sent at once and exact counts compared, so that a lost or doubled
 * entry shows. A test that stops PostgreSQL has to start it again, since the whole assembly shares
 * the fixture.
 */
using System.Diagnostics;
using Emberhold.Protocol;

namespace Emberhold.Tests;

/// <summary>Several servers on one PostgreSQL.</summary>
public sealed class PostgresServerTests(Postgres postgres) : ServerTests
{
    /// <summary>
    /// Made once for each test; with =&gt; in place of the initializer, each reading would create
    /// another database. Create also skips the test where PostgreSQL isn't installed.
    /// </summary>
    protected override string Database { get; } = postgres.Create();

    [Fact]
    public async Task Ten_servers_that_begin_at_once_share_one_season()
    {
        string database = postgres.Create();
        var servers = await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => Start(database)));
        var answers = await Task.WhenAll(
            servers.Select(
                (server, i) =>
                    Post<WorldBossRanking<WorldBossPlayerRecord>>(server + "world-boss-get-ranking-season", $"player-{i:0000}-0")
            )
        );
        // Ann then scores through one server and asks another, and 31 puts her right behind these
        // 30. Had two servers each filled the season, she would come after 60.
        Assert.All(answers, answer => Assert.Equal(30, answer.Data!.BestScoreRankings.Count));
        await Post<object>(servers[3] + "world-boss-update-score-extra", Ann, """{"score":1}""");
        Assert.Equal(
            31,
            (await Post<WorldBossRanking<WorldBossPlayerRecord>>(servers[7] + "world-boss-get-ranking-season", Ann))
                .Data!
                .OwnBestPlace
        );
    }

    [Fact]
    public async Task The_last_gifts_go_to_as_many_as_there_are()
    {
        await Post<object>(
            "op-create-gift-code",
            Keeper,
            """{"code":"cake","number":7,"data":[{"id":1,"quantity":50,"type":0}],"time_expired":"2026-06-01T00:00:00Z"}"""
        );
        var answers = await Task.WhenAll(
            Enumerable.Range(0, 60).Select(i => Post<object>("claim-gift-code", $"player-{i:0000}-0", "code=CAKE"))
        );
        // 7 and 53 make up all 60 askers, so no gift too many is given and nobody meets another
        // error.
        Assert.Equal(
            (7, 53),
            (
                answers.Count(answer => answer.IsSuccess),
                answers.Count(answer => answer.ClientCode == GameClientCode.NOT_ENOUGH_REMAIN)
            )
        );
    }

    [Fact]
    public async Task While_the_database_is_away_players_are_told_so()
    {
        await AskAll();
        // Both calls wait until they are done. The pool's connections are broken by then, and the
        // next request must succeed all the same.
        postgres.Stop();
        postgres.GoOn();
        Assert.True((await Post<object>("arena-get-player", Ann)).IsSuccess);

        postgres.Stop();
        try
        {
            Assert.Equal(GameClientCode.SERVER_MAINTAIN, (await Post<object>("arena-get-player", Ann)).ClientCode);
            Assert.Contains("time_seconds", await http.GetStringAsync("get-time"));
        }
        finally
        {
            // Also after a failed check, as other tests need the same PostgreSQL.
            postgres.GoOn();
        }
        await AskAll();

        // Many, so that each connection of the pool is needed, and broken afterwards.
        async Task AskAll() =>
            Assert.All(
                await Task.WhenAll(Enumerable.Range(0, 100).Select(i => Post<object>("arena-get-player", $"player-{i:0000}-0"))),
                answer => Assert.True(answer.IsSuccess)
            );
    }

    [Fact]
    public async Task A_server_dies_and_the_database_too_and_nothing_is_lost_or_counted_twice()
    {
        const int Players = 40,
            Reports = 25;
        using Process first = Run(out string firstAddress),
            second = Run(out string secondAddress);
        try
        {
            int told = 0;
            long rival = (await Tell<List<ArenaPlayerRecord>>(secondAddress, "arena-battle-find", Ann, "{}"))!.First().PlayerId;
            await Task.WhenAll(Enumerable.Range(0, Players).Select(Play));
            foreach (int player in Enumerable.Range(0, Players))
            {
                var boss = await Tell<WorldBossPlayerRecord>(secondAddress, "world-boss-get-player", Name(player), "");
                var ring = await Tell<ArenaPlayerRecord>(secondAddress, "arena-get-player", Name(player), "");
                // Reports 1 to 25 add up to 325 damage, and 25 wins of 20 points on top of the
                // first 100 make 600; a report lost or counted twice would change the sum.
                Assert.Equal((Enumerable.Range(1, Reports).Sum(), 100 + Reports * 20), ((int)boss!.TotalScore, ring!.Score));
            }

            async Task Play(int player)
            {
                // One player's reports go one after another, the players side by side.
                for (int report = 1; report <= Reports; report++)
                {
                    await Tell<object>(
                        firstAddress,
                        "world-boss-update-score-extra",
                        Name(player),
                        $$"""{"score":{{report}},"report":{{report}}}"""
                    );
                    // Arena numbers go on at 26, after the boss's 1 to 25, so none of a player's
                    // numbers is used for two reports. A report sent again keeps its number.
                    await Tell<object>(
                        firstAddress,
                        "arena-update-score",
                        Name(player),
                        $$"""{"player_id":{{rival}},"is_win":true,"report":{{report + Reports}}}"""
                    );
                    int all = Interlocked.Increment(ref told);
                    // Of 1000 rounds the 333rd kills the first server and the 666th crashes the
                    // database. Interlocked gives each count to one player only, so both happen
                    // once.
                    if (all == Players * Reports / 3)
                        first.Kill();
                    if (all != Players * Reports * 2 / 3)
                        continue;
                    postgres.Stop("immediate");
                    postgres.GoOn();
                }
            }
        }
        finally
        {
            // Disposing a Process doesn't end it, so whatever still runs is killed here.
            foreach (var server in new[] { first, second })
            {
                if (!server.HasExited)
                    server.Kill();
                await server.WaitForExitAsync();
            }
        }

        // A server of its own process, as it is run.
        Process Run(out string address)
        {
            var server = Process.Start(
                new ProcessStartInfo(
                    "dotnet",
                    [
                        Path.Combine(AppContext.BaseDirectory, "Emberhold.Server.dll"),
                        "--urls",
                        "http://127.0.0.1:0",
                        "--Database",
                        Database,
                        "--FirstSeason",
                        $"{OnlineTests.FirstSeason}",
                    ]
                )
                {
                    RedirectStandardOutput = true,
                }
            )!;
            // ReadLine waits until the server prints its first line, whose last word is the
            // address with the port the system chose.
            address = server.StandardOutput.ReadLine()!.Split(' ')[^1] + "/";
            return server;
        }

        static string Name(int player) => $"player-{player:0000}-0";

        // As a balancer and the game do together: whoever gives no answer is asked again, elsewhere.
        async Task<T?> Tell<T>(string address, string call, string player, string body)
        {
            for (int tries = 0; ; tries++)
                try
                {
                    // Even tries go to the given address, odd ones to the second server, so a call
                    // to the dead one moves on at the next try.
                    if (
                        await Post<T>((tries % 2 == 0 ? address : secondAddress) + call, player, body) is
                        { IsSuccess: true } answer
                    )
                        return answer.Data;
                    // An answer without success is asked for again after 50 ms, a broken
                    // connection at once; from try 200 on, either fails the test.
                    Assert.True(tries < 200);
                    await Task.Delay(50);
                }
                catch (Exception e) when (e is HttpRequestException or IOException && tries < 200) { }
        }
    }
}
