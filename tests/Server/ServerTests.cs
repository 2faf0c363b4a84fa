/*
 * Runs a real server on a loopback port, sends it the requests that a game client would, and
 * checks the decoded answers. A derived class names the database; the test framework calls
 * InitializeAsync before a test and DisposeAsync after it. Requests with a token go through Post,
 * which decodes what Text sent and read. Start and Stop share the table of open servers. The
 * servers read their time from one field that tests move by hand, so that days and seasons pass
 * without waiting.
 */
using System.Net;
using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Emberhold.Server;
using Microsoft.AspNetCore.Builder;

namespace Emberhold.Tests;

/// <summary>Real requests over the loopback, as clients and strangers send them, to a server with either database.</summary>
public abstract class ServerTests : IAsyncLifetime
{
    /// <summary>
    /// Start lists only Keeper among the operators. Calls that begin with op- therefore work with
    /// this token and are answered FORBIDDEN for Ann.
    /// </summary>
    protected const string Keeper = "keeper-of-keys-0",
        Ann = "ann-0123456789-0",
        Ben = "ben-0123456789-0";

    /// <summary>
    /// Its base address is the first server's. A test that starts a second one must put that
    /// server's address before the path.
    /// </summary>
    protected readonly HttpClient http = new();
    /// <summary>
    /// Holds server and app together, because Stop has to dispose of both.
    /// </summary>
    private readonly Dictionary<Uri, (GameServer Server, WebApplication App)> open = [];
    /// <summary>
    /// Every server started here reads this field anew through its Clock, so an assignment in a
    /// test moves the time of all of them at once.
    /// </summary>
    private DateTimeOffset now = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Must give the same database each time it is read within one test, since the test of the
    /// older database opens it three times. Scores such as 100 at the start also need it to hold no
    /// players yet.
    /// </summary>
    protected abstract string Database { get; }

    public async ValueTask InitializeAsync() => http.BaseAddress = await Start(Database);

    public virtual async ValueTask DisposeAsync()
    {
        // Stop removes the entry while this loop walks over the keys. Dictionary permits that for
        // Remove, whereas adding an entry here would make the next step throw.
        foreach (var address in open.Keys)
            await Stop(address);
        http.Dispose();
        GC.SuppressFinalize(this);
    }

    protected async Task<Uri> Start(string database, bool beginsAnew = false)
    {
        GameServer server = new(
            new()
            {
                Database = database,
                Operators = [Keeper],
                BeginsAnew = beginsAnew,
            }
        )
        {
            // A lambda and not a value: a copy of the time would stay at the moment of the start.
            Clock = () => now,
        };
        // Port 0 lets the system choose a free one, so servers can run side by side. The real
        // number is in app.Urls only once StartAsync is done, which is why the address is read
        // after it.
        var app = server.Open("http://127.0.0.1:0");
        await app.StartAsync();
        Uri address = new(app.Urls.First() + "/");
        // Whatever is entered here is stopped by DisposeAsync, so a test need not stop its servers
        // itself.
        open[address] = (server, app);
        return address;
    }

    /// <summary>
    /// Takes an address that Start returned and that has not been stopped since; for any other
    /// there is no app to dispose of.
    /// </summary>
    protected async Task Stop(Uri address)
    {
        open.Remove(address, out var found);
        // The app goes first, so that it no longer takes requests when the server behind it is
        // disposed of.
        await found.App.DisposeAsync();
        found.Server.Dispose();
    }

    [Fact]
    public async Task Clock_and_configuration_are_open_to_all()
    {
        // These two calls are sent with GET and without a token. GetStringAsync throws on a status
        // that is no success, so a refusal fails the test too.
        var time = JsonSerializer.Deserialize<HttpDefaultParams<DataParseCheckVersion>>(
            await http.GetStringAsync("get-time?auth_provider=0")
        )!;
        Assert.Equal(now.ToUnixTimeSeconds(), time.Data!.TimeSeconds);
        var values = JsonSerializer
            .Deserialize<HttpDefaultParams<Dictionary<string, string>>>(await http.GetStringAsync("remote-config"))!
            .Data!;
        // The value is itself JSON written into a string, hence the second parse.
        var events = JsonDocument.Parse(values["event_config"]).RootElement.GetProperty("eventConfig");
        Assert.True(events.GetProperty("1").GetProperty("isLive").GetBoolean());
        Assert.True(events.GetProperty("7").GetProperty("startTime").GetInt64() > 0);
    }

    [Fact]
    public async Task Every_call_that_the_game_knows_is_answered()
    {
        List<string> silent = [];
        // Goes through the constants by reflection, so a path added to HttpConstants is tested
        // without a change here. GetRawConstantValue works for constants only, and the cast wants
        // each to be a string.
        foreach (var path in typeof(HttpConstants).GetFields().Select(field => (string)field.GetRawConstantValue()!))
            if (
                path is not (HttpConstants.GetTime or HttpConstants.RemoteConfig)
                && (await http.PostAsync(path, null)).StatusCode == HttpStatusCode.NotFound
            )
                silent.Add(path);
        // Paths are gathered first, so a failure names all the silent ones and not just the first.
        Assert.Empty(silent);
    }

    [Fact]
    public async Task Strangers_and_rubbish_are_refused_and_harm_nothing()
    {
        Assert.Equal(GameClientCode.REQUIRE_AUTHENTICATION, (await Post<object>("arena-get-player", "")).ClientCode);
        // This JSON breaks off after the colon; the next has text where a number belongs. Both
        // count as a wrong parameter.
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("player-update-info", Ann, "{\"level\":")).ClientCode);
        Assert.Equal(
            GameClientCode.ERROR_PARAM,
            (await Post<object>("player-update-info", Ann, "{\"level\":\"many\"}")).ClientCode
        );
        // The word null is valid JSON but holds no object, and so has a code of its own.
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<object>("player-update-info", Ann, "null")).ClientCode);
        Assert.Equal(
            GameClientCode.ERROR_PARAM,
            (await Post<object>("arena-get-player-info", Ann, "player_id=1;DROP TABLE players")).ClientCode
        );
        // 300,000 bytes are refused for their size, before it matters that they are no JSON.
        Assert.Equal(
            GameClientCode.LIMIT_NUMBER,
            (await Post<object>("player-update-info", Ann, new string('x', 300_000))).ClientCode
        );
        // Small enough to be read, but nested 5000 deep: it must end in a refusal, since Text
        // fails on any status 500.
        Assert.Equal(
            GameClientCode.ERROR_PARAM,
            (await Post<object>("player-update-info", Ann, new string('[', 5000))).ClientCode
        );
        Assert.Equal(GameClientCode.NOT_FOUND, (await Post<object>("no-such-call", Ann)).ClientCode);
        // Ann is refused by the token in her header; the auth_token in the body does not help her.
        foreach (string call in new[] { "op-lock-player", "op-load-data-player", "op-create-gift-code", "op-get-player-id" })
            Assert.Equal(GameClientCode.FORBIDDEN, (await Post<object>(call, Ann, "player_id=1&auth_token=x")).ClientCode);
        // After all those refusals Ann can still be served, so none of them left her account or
        // the server in disorder.
        Assert.True((await Post<ArenaPlayerRecord>("arena-get-player", Ann)).IsSuccess);
    }

    [Fact]
    public async Task Nobody_sees_another_players_token_or_touches_their_data()
    {
        // The body claims Ben's token and a player number. The server has to go by the header
        // alone and change only Ann.
        await Post<bool>(
            "player-update-info",
            Ann,
            """{"name":"Ann","level":12,"power":900,"auth_token":"ben-0123456789-0","player_id":1}"""
        );
        var own = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!;
        Assert.Equal(Ann, own.AuthToken);
        // Searches the raw text instead of a decoded record, so a token is also found in a field
        // that the record does not have.
        string seen = await Text("arena-get-player-info", Ben, $"player_id={own.PlayerId}");
        Assert.Contains("\"Ann\"", seen);
        Assert.DoesNotContain(Ann, seen);

        await Post<bool>("backup-data", Ann, """{"auth_token":"x","data":"AQID","next_time":0}""");
        // Ben has no backup, which shows that Ann's went to her although its body named another
        // token.
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<ParamBackupData>("restore-data", Ben)).ClientCode);
        // Empty data is refused, and the next line shows that it did not replace the three bytes
        // saved before.
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<bool>("backup-data", Ann, """{"data":""}""")).ClientCode);
        Assert.Equal([1, 2, 3], (await Post<ParamBackupData>("restore-data", Ann)).Data!.Data!);
    }

    /// <summary>
    /// The first three backups can be restored at once. From the fourth on the answer has no data,
    /// but the time when to ask again: now plus 86400 seconds, a day. The inner loop asks five
    /// times after each backup, so only backups may count against the limit and not the questions.
    /// </summary>
    [Fact]
    public async Task A_few_backups_a_day_can_be_restored_and_each_is_shown_as_often_as_somebody_asks()
    {
        for (int i = 0; i < 5; i++)
        {
            await Post<bool>("backup-data", Ann, """{"data":"AQID"}""");
            for (int start = 0; start < 5; start++)
            {
                var answer = (await Post<ParamBackupData>("restore-data", Ann)).Data!;
                Assert.Equal(i < 3 ? 0 : now.ToUnixTimeSeconds() + 86400, answer.NextTime);
                Assert.Equal(i < 3, answer.Data != null);
            }
        }
    }

    [Fact]
    public async Task A_backup_that_has_come_further_outlives_new_games_also_on_a_database_of_before()
    {
        await Post<bool>("backup-data", Ann, """{"data":"AA=="}""");
        // Takes away the table and the column that an older database lacks. The second server,
        // started on it afterwards, has to add them again without losing Ann's backup.
        using (var earlier = Store.For(new() { Database = Database }))
            await earlier.Together(async db =>
            {
                await db.Run("DROP TABLE backups_before");
                await db.Run("ALTER TABLE backups DROP COLUMN progress");
                return true;
            });
        var server = await Start(Database);
        Assert.Equal([0], (await Post<ParamBackupData>(server + "restore-data", Ann)).Data!.Data!);

        // 301 replaces 300 because it has come further. 3 is a new game, so the backup with 301
        // moves to Before; 4 then replaces 3 and must leave Before alone. That leaves the bytes 4
        // and 2.
        foreach (var (data, progress) in new[] { ("AQ==", 300), ("Ag==", 301), ("Aw==", 3), ("BA==", 4) })
            await Post<bool>(server + "backup-data", Ann, $$"""{"data":"{{data}}","progress":{{progress}}}""");
        var kept = (await Post<ParamBackupData>(server + "restore-data", Ann)).Data!;
        Assert.Equal([4, 2], [.. kept.Data!, .. kept.Before!]);
    }

    [Fact]
    public async Task The_arena_has_opponents_from_the_first_day_and_keeps_score()
    {
        await Post<bool>("player-update-info", Ann, """{"name":"Ann","power":1000,"power_attack":1000}""");
        var own = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!;
        // Null and an empty list name no opponent, so the server chooses them itself.
        var found = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, """{"00":null,"01":[]}""")).Data!;
        Assert.True(found.Count >= 5);
        // A new one begins among those whom a newcomer beats.
        Assert.True(found.Count(opponent => opponent.PowerDefense < 30_000) >= 5);
        var listed = (await Post<List<ArenaPlayerRecord>>("arena-get-season", Ann)).Data!;
        // Every opponent offered must also stand in the season's list, with the same strength; one
        // that is missing there fails at the Find.
        Assert.All(found, opponent =>
            Assert.Equal(opponent.PowerDefense, listed.Find(entry => entry.PlayerId == opponent.PlayerId)!.PowerDefense)
        );
        // Who never sent a team has none to be fought.
        long ben = (await Post<ArenaPlayerRecord>("arena-get-player", Ben)).Data!.PlayerId;
        Assert.DoesNotContain((await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, "{}")).Data!, opponent =>
            opponent.PlayerId == ben
        );
        // Naming a player brings back just that one, so an opponent seen earlier can be met again.
        var again = (
            await Post<List<ArenaPlayerRecord>>(
                "arena-battle-find",
                Ann,
                JsonSerializer.Serialize(new ArenaFindPlayerParam { ArenaFindPlayerIdData = [found[1].PlayerId] })
            )
        ).Data!;
        Assert.Equal(found[1].PlayerId, Assert.Single(again).PlayerId);

        var won = new ArenaFightRecord
        {
            PlayerId = found[0].PlayerId,
            IsWin = true,
            HeroId = [1],
            Attack = [50],
        };
        // A win is worth 20 points, counted from the score that Ann had before.
        Assert.Equal(
            own.Score + 20,
            (await Post<ArenaUpdateScoreResult>("arena-update-score", Ann, JsonSerializer.Serialize(won))).Data!.Score
        );
        Assert.True((await Post<List<ArenaFightRecord>>("arena-get-history", Ann)).Data![0].IsWin);
        // Nobody can fight themselves: Ann's own number is answered as if there were no such
        // player.
        Assert.Equal(
            GameClientCode.NOT_EXIST,
            (
                await Post<object>(
                    "arena-update-score",
                    Ann,
                    JsonSerializer.Serialize(new ArenaFightRecord { PlayerId = own.PlayerId })
                )
            ).ClientCode
        );

        // Two weeks later another season has begun, and the score is back at what a newcomer has.
        now = now.AddDays(14);
        Assert.Equal(own.Score, (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.Score);
    }

    /// <summary>A player who has grown since the last season would else beat beginners for a week.</summary>
    [Theory]
    [InlineData(20_000)]
    [InlineData(108_000)]
    [InlineData(600_000)]
    public async Task A_season_begins_among_equals(int power)
    {
        // The order matters: Ann enters the arena while weak, the season passes, and only then
        // does she grow. Opponents have to fit the new strength and not the one she entered with.
        await Post<ArenaPlayerRecord>("arena-get-player", Ann);
        now = now.AddDays(14);
        await Post<bool>("player-update-info", Ann, $$"""{"name":"Ann","power_attack":{{power}}}""");
        var found = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, "{}")).Data!;
        // At least three rivals are weaker and at least two are not, so there is something to win
        // and something to fear.
        Assert.InRange(found.Count(rival => rival.PowerDefense < power), 3, found.Count - 2);
        Assert.True(found.Max(rival => rival.PowerDefense) > power);
        // The rival in the middle, by strength, has between half and twice the player's power: for
        // 20,000 that is 10,000 to 40,000.
        Assert.InRange(found.Select(rival => rival.PowerDefense).Order().ElementAt(found.Count / 2), power / 2, 2 * power);
    }

    [Fact]
    public async Task Invented_rivals_stay_who_they_are_and_now_and_then_try_a_defence()
    {
        // Ann has no team yet, so the filter on strength leaves her out. That is how she is told
        // from the rivals further down.
        var before = (await Ring()).Where(rival => rival.PowerDefense > 0).ToDictionary(rival => rival.PlayerId);
        // Far stronger than any rival, so that each attack on it is held and the score can be
        // foretold.
        ArenaPlayerRecord team = new() { PowerDefense = 10_000_000, HeroDefenseData = [1] };
        await Post<bool>("arena-update-defend-formation", Ann, JsonSerializer.Serialize(team));
        Assert.Empty(await Ring(fights: true));

        now = now.AddDays(9);
        var after = await Ring();
        // Rivals may grow by 5 percent at most in these nine days and never get weaker. Those who
        // were not there before are passed over.
        Assert.All(after.Where(rival => before.ContainsKey(rival.PlayerId)), rival =>
            Assert.InRange(rival.PowerDefense, before[rival.PlayerId].PowerDefense, 1.05 * before[rival.PlayerId].PowerDefense)
        );
        // Nobody beats such a team, and who looks again finds nothing new.
        int held = (await Ring(fights: true)).Count;
        Assert.InRange(held, 1, 3);
        // Each defence held brings 5 points: with two of them Ann has 110. She is the one whom the
        // first list did not keep.
        Assert.Equal(100 + 5 * held, (await Ring()).Find(player => !before.ContainsKey(player.PlayerId))!.Score);

        // Both calls are decoded as the same type, because of the history only the number of
        // entries is used.
        async Task<List<ArenaPlayerRecord>> Ring(bool fights = false) =>
            (await Post<List<ArenaPlayerRecord>>(fights ? "arena-get-history" : "arena-get-season", Ann)).Data!;
    }

    [Fact]
    public async Task World_boss_scores_add_up_and_rank()
    {
        await Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":5000000,"short_team":[1,10]}""");
        var result = (await Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":1000}""")).Data!;
        // The best score keeps the higher of the two reports, while the total adds them: 5,000,000
        // and 5,001,000.
        Assert.Equal((5_000_000, 5_001_000), (result.BestScore, result.TotalScore));
        var ranking = (await Post<WorldBossRanking<WorldBossPlayerRecord>>("world-boss-get-ranking-season", Ann)).Data!;
        Assert.Equal(5_000_000, ranking.BestScoreRankings[0].BestScore);
        Assert.True(ranking.TotalScoreRankings.Count > 20);
        // Places count from 1. FindIndex gives -1 for an entry that is missing, which would be
        // place 0 here.
        Assert.Equal(
            (1, 1 + ranking.TotalScoreRankings.FindIndex(entry => entry.TotalScore == 5_001_000)),
            (ranking.OwnBestPlace, ranking.OwnTotalPlace)
        );

        // Also who stands behind the list knows their place.
        for (int i = 0; i < 100; i++)
            await Post<object>("world-boss-update-score-extra", $"player-{i:0000}-0", """{"score":2000}""");
        await Post<object>("world-boss-update-score-extra", Ben, """{"score":1000}""");
        ranking = (await Post<WorldBossRanking<WorldBossPlayerRecord>>("world-boss-get-ranking-season", Ben)).Data!;
        Assert.DoesNotContain(ranking.BestScoreRankings, entry => entry.BestScore == 1000);
        // Ben is last of 132: 30 rivals that the server brings along, Ann, the hundred players
        // above, and himself.
        Assert.Equal((132, 132), (ranking.OwnBestPlace, ranking.OwnTotalPlace));
    }

    /// <summary>Whoever plays alone has the server on the same computer: a clock that was ahead for an hour must cost nothing.</summary>
    [Fact]
    public async Task A_season_that_a_wrong_clock_left_goes_on()
    {
        await Post<object>("world-boss-update-score-extra", Ann, """{"score":5000}""");
        long rival = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, "{}")).Data![0].PlayerId;
        var won = JsonSerializer.Serialize(new ArenaFightRecord { PlayerId = rival, IsWin = true });
        int score = (await Post<ArenaUpdateScoreResult>("arena-update-score", Ann, won)).Data!.Score;
        // Forty days ahead and the same forty back, so the second round stands at the very moment
        // where the scores were made.
        foreach (int days in new[] { 40, -40 })
        {
            now = now.AddDays(days);
            int arena = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.Score;
            long boss = (await Post<WorldBossPlayerRecord>("world-boss-get-player", Ann)).Data!.BestScore;
            // Ahead, a fresh season shows 100 and 0. Back again, the old figures must return, so
            // beginning a season may not erase what an earlier one holds.
            Assert.Equal(days > 0 ? (100, 0) : (score, 5000), (arena, boss));
        }
    }

    [Fact]
    public async Task Everybody_stands_where_the_list_shows_them()
    {
        string[] players = [.. Enumerable.Range(0, 40).Select(i => $"player-{i:0000}-0")];
        // The fixed seed gives the same scores in every run. They are 1 to 3 times a power of ten
        // from the third to the eighth, plus 0 or 1: 200,001 for example.
        Random random = new(5);
        // Everyone reports twice and the first twenty a third time, so best and total differ and
        // the two lists are ordered differently.
        foreach (string player in players.Concat(players).Concat(players.Take(20)))
        {
            // No two reports share a second, so players with equal scores can be told apart by
            // time.
            now = now.AddSeconds(1);
            // Some have exactly the same, some nearly, some a thousand times as much.
            long score = random.Next(1, 4) * (long)Math.Pow(10, random.Next(3, 9)) + random.Next(0, 2);
            await Post<object>("world-boss-update-score-extra", player, $$"""{"score":{{score}}}""");
        }
        long cheat = (await Post<WorldBossPlayerRecord>("world-boss-get-player", players[7])).Data!.PlayerId;
        await Compare(but: 0);
        // Locking takes the player off the lists and moves those behind up by one. Unlocking must
        // bring back the old scores, which the last Compare checks.
        await Post<bool>("op-lock-player", Keeper, $"player_id={cheat}");
        await Compare(but: cheat);
        await Post<bool>("op-unlock-player", Keeper, $"player_id={cheat}");
        await Compare(but: 0);

        // Asks as each player in turn and compares the place they are told with where the list has
        // them. 0 stands for nobody locked.
        async Task Compare(long but)
        {
            foreach (string player in players)
            {
                var ranking = (
                    await Post<WorldBossRanking<WorldBossPlayerRecord>>("world-boss-get-ranking-season", player)
                ).Data!;
                long id = (await Post<WorldBossPlayerRecord>("world-boss-get-player", player)).Data!.PlayerId;
                // Forty players and 30 rivals make 70; a locked player leaves 69.
                Assert.Equal(70 - (but == 0 ? 0 : 1), ranking.BestScoreRankings.Count);
                if (id == but)
                    Assert.DoesNotContain(ranking.BestScoreRankings, entry => entry.PlayerId == id);
                else
                    Assert.Equal(
                        (
                            1 + ranking.BestScoreRankings.FindIndex(entry => entry.PlayerId == id),
                            1 + ranking.TotalScoreRankings.FindIndex(entry => entry.PlayerId == id)
                        ),
                        (ranking.OwnBestPlace, ranking.OwnTotalPlace)
                    );
            }
        }
    }

    [Fact]
    public async Task A_report_counts_once_however_often_it_comes()
    {
        // All at once, as a line that drops may send it, and once more on the next day after others.
        var hits = await Task.WhenAll(
            Enumerable
                .Range(0, 8)
                .Select(_ =>
                    Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":12345,"report":77}""")
                )
        );
        // Eight copies at once count as one, yet each is answered with the full total and not with
        // an error.
        Assert.All(hits, hit => Assert.Equal(12345, hit.Data!.TotalScore));
        await Post<object>("world-boss-update-score-extra", Ann, """{"score":5,"report":78}""");
        // 12345 and 5 make 12350. Report 77 comes again after 78, so remembering only the latest
        // number would count it twice.
        Assert.Equal(
            12350,
            (await Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":12345,"report":77}"""))
                .Data!
                .TotalScore
        );

        var rival = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, "{}")).Data![0];
        string fight = JsonSerializer.Serialize(
            new ArenaFightRecord
            {
                PlayerId = rival.PlayerId,
                IsWin = true,
                Report = 79,
            }
        );
        var wins = await Task.WhenAll(
            Enumerable.Range(0, 8).Select(_ => Post<ArenaUpdateScoreResult>("arena-update-score", Ann, fight))
        );
        // 100 to begin with and 20 for one win; the history below must likewise hold a single
        // fight.
        Assert.All(wins, win => Assert.Equal(120, win.Data!.Score));
        Assert.Single((await Post<List<ArenaFightRecord>>("arena-get-history", Ann)).Data!);
    }

    [Fact]
    public async Task Two_who_fight_each_other_are_both_heard()
    {
        long ann = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.PlayerId,
            ben = (await Post<ArenaPlayerRecord>("arena-get-player", Ben)).Data!.PlayerId;
        // Both send the numbers 1 to 10, so a report's number may only be compared with those of
        // the same player. Twenty fights change both scores at once, and a lost update would show:
        // 100 + 200 - 100 = 200.
        await Task.WhenAll(Enumerable.Range(1, 10).SelectMany(i => new[] { Win(Ann, ben, i), Win(Ben, ann, i) }));
        // Ten wins of 20 points, and ten defeats at home of 10.
        Assert.Equal(200, (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.Score);

        Task Win(string who, long over, int report)
        {
            ArenaFightRecord fight = new()
            {
                PlayerId = over,
                IsWin = true,
                Report = report,
            };
            return Post<object>("arena-update-score", who, JsonSerializer.Serialize(fight));
        }
    }

    [Fact]
    public async Task The_team_for_the_boss_leaves_that_of_the_ring_alone()
    {
        // The ring takes its defence from power, 1000, and not from power_attack. The boss team's
        // 7000 is kept apart from it.
        await Post<bool>("player-update-info", Ann, """{"name":"Ann","power":1000,"power_attack":1100}""");
        Assert.True((await Post<bool>("world-boss-update-formation", Ann, """{"name":"Ann","power":7000}""")).IsSuccess);
        Assert.Equal(
            (1000, 7000),
            (
                (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.PowerDefense,
                (await Post<WorldBossPlayerRecord>("world-boss-get-player", Ann)).Data!.PowerDefense
            )
        );
    }

    [Fact]
    public async Task A_gift_code_pays_each_player_once()
    {
        // A number of 1 means that one player in all can claim it. The gift expires after the day
        // on which the tests' clock starts.
        string gift =
            """{"code":"cake","number":1,"data":[{"id":1,"quantity":50,"type":0}],"time_expired":"2026-06-01T00:00:00Z"}""";
        Assert.True((await Post<GiftCodeCreateItem>("op-create-gift-code", Keeper, gift)).IsSuccess);
        Assert.Equal(
            GameClientCode.ERROR_PARAM,
            (await Post<object>("op-create-gift-code", Keeper, gift.Replace("\"cake\"", "null"))).ClientCode
        );
        // Made as cake and claimed as CAKE: upper and lower case are the same code.
        Assert.Equal(50, (await Post<List<GiftCodeItem>>("claim-gift-code", Ann, "code=CAKE")).Data![0].ResourceNumber);
        Assert.Equal(GameClientCode.NOT_AVAILABLE, (await Post<object>("claim-gift-code", Ann, "code=CAKE")).ClientCode);
        // The answer was lost, and the player's save knows of no gift.
        Assert.Equal(
            50,
            (await Post<List<GiftCodeItem>>("claim-gift-code", Ann, "code=CAKE&is_missing=1")).Data![0].ResourceNumber
        );
        // Ann's second payment was for the same claim, but the only one there was is used up, so
        // Ben comes too late.
        Assert.Equal(GameClientCode.NOT_ENOUGH_REMAIN, (await Post<object>("claim-gift-code", Ben, "code=CAKE")).ClientCode);
        Assert.Equal(GameClientCode.NOT_EXIST, (await Post<object>("claim-gift-code", Ben, "code=PIE")).ClientCode);
    }

    [Fact]
    public async Task Many_players_at_once_are_all_served()
    {
        // All two hundred are new, so their accounts are created at the same time, and each must
        // get a number of its own.
        var answers = await Task.WhenAll(
            Enumerable.Range(0, 200).Select(i => Post<ArenaPlayerRecord>("arena-get-player", $"player-{i:0000}-0"))
        );
        Assert.All(answers, answer => Assert.True(answer.IsSuccess));
        Assert.Equal(200, answers.Select(answer => answer.Data!.PlayerId).Distinct().Count());
    }

    /// <summary>
    /// Does not check for success: on a refusal the caller finds the code in ClientCode and must
    /// not count on Data. Tests that want only the code pass object as T.
    /// </summary>
    protected async Task<HttpDefaultParams<T>> Post<T>(string path, string token, string body = "") =>
        JsonSerializer.Deserialize<HttpDefaultParams<T>>(await Text(path, token, body), Wire.Json)!;

    private async Task<string> Text(string path, string token, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path)
        {
            Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)),
        };
        request.Headers.Add("auth-token", token);
        using var answer = await http.SendAsync(request);
        // Refusals are expected and carry a code in their body, but an unhandled error on the
        // server fails whichever test met it.
        Assert.NotEqual(HttpStatusCode.InternalServerError, answer.StatusCode);
        return await answer.Content.ReadAsStringAsync();
    }
}
