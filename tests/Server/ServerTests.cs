using System.Net;
using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Emberhold.Server;
using Microsoft.AspNetCore.Builder;

namespace Emberhold.Tests;

/// <summary>Real requests over the loopback, as clients and strangers send them.</summary>
public sealed class ServerTests : IAsyncLifetime
{
    private const string Keeper = "keeper-of-keys-0", Ann = "ann-0123456789-0", Ben = "ben-0123456789-0";

    private readonly string file = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}.db");
    private readonly HttpClient http = new();
    private GameServer server = null!;
    private WebApplication app = null!;
    private DateTimeOffset now = new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);

    public async ValueTask InitializeAsync()
    {
        server = new(new() { Database = file, Operators = [Keeper] }) { Clock = () => now };
        app = server.Open("http://127.0.0.1:0");
        await app.StartAsync();
        http.BaseAddress = new(app.Urls.First() + "/");
    }

    public async ValueTask DisposeAsync()
    {
        await app.DisposeAsync();
        server.Dispose();
        foreach (string part in new[] { "", "-wal", "-shm" }) File.Delete(file + part);
    }

    [Fact]
    public async Task Clock_and_configuration_are_open_to_all()
    {
        var time = JsonSerializer.Deserialize<HttpDefaultParams<DataParseCheckVersion>>(await http.GetStringAsync("get-time?auth_provider=0"))!;
        Assert.Equal(now.ToUnixTimeSeconds(), time.Data!.TimeSeconds);
        var values = JsonSerializer.Deserialize<HttpDefaultParams<Dictionary<string, string>>>(await http.GetStringAsync("remote-config"))!.Data!;
        var events = JsonDocument.Parse(values["event_config"]).RootElement.GetProperty("eventConfig");
        Assert.True(events.GetProperty("1").GetProperty("isLive").GetBoolean());
        Assert.True(events.GetProperty("7").GetProperty("startTime").GetInt64() > 0);
    }

    [Fact]
    public async Task Strangers_and_rubbish_are_refused_and_harm_nothing()
    {
        Assert.Equal(GameClientCode.REQUIRE_AUTHENTICATION, (await Post<object>("arena-get-player", "")).ClientCode);
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("player-update-info", Ann, "{\"level\":")).ClientCode);
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("player-update-info", Ann, "{\"level\":\"many\"}")).ClientCode);
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<object>("player-update-info", Ann, "null")).ClientCode);
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("arena-get-player-info", Ann, "player_id=1;DROP TABLE players")).ClientCode);
        Assert.Equal(GameClientCode.LIMIT_NUMBER, (await Post<object>("player-update-info", Ann, new string('x', 300_000))).ClientCode);
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("player-update-info", Ann, new string('[', 5000))).ClientCode);
        Assert.Equal(GameClientCode.NOT_FOUND, (await Post<object>("no-such-call", Ann)).ClientCode);
        foreach (string call in new[] { "op-lock-player", "op-load-data-player", "op-create-gift-code", "op-get-player-id" })
            Assert.Equal(GameClientCode.FORBIDDEN, (await Post<object>(call, Ann, "player_id=1&auth_token=x")).ClientCode);
        Assert.True((await Post<ArenaPlayerRecord>("arena-get-player", Ann)).IsSuccess);
    }

    [Fact]
    public async Task Nobody_sees_another_players_token_or_touches_their_data()
    {
        await Post<bool>("player-update-info", Ann, """{"name":"Ann","level":12,"power":900,"auth_token":"ben-0123456789-0","player_id":1}""");
        var own = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!;
        Assert.Equal(Ann, own.AuthToken);
        string seen = await Text("arena-get-player-info", Ben, $"player_id={own.PlayerId}");
        Assert.Contains("\"Ann\"", seen);
        Assert.DoesNotContain(Ann, seen);
        Assert.DoesNotContain(Ann, Encoding.UTF8.GetString(Bytes()));

        await Post<bool>("backup-data", Ann, """{"auth_token":"x","data":"AQID","next_time":0}""");
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<ParamBackupData>("restore-data", Ben)).ClientCode);
        Assert.Equal(GameClientCode.DATA_NULL, (await Post<bool>("backup-data", Ann, """{"data":""}""")).ClientCode);
        for (int i = 0; i < 3; i++) Assert.Equal([1, 2, 3], (await Post<ParamBackupData>("restore-data", Ann)).Data!.Data!);
        Assert.Equal(now.ToUnixTimeSeconds() + 86400, (await Post<ParamBackupData>("restore-data", Ann)).Data!.NextTime);
    }

    [Fact]
    public async Task The_arena_has_opponents_from_the_first_day_and_keeps_score()
    {
        await Post<bool>("player-update-info", Ann, """{"name":"Ann","power":1000,"power_attack":1000}""");
        var own = (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!;
        var found = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, """{"00":null,"01":[]}""")).Data!;
        Assert.True(found.Count >= 5);
        Assert.All(found, opponent => Assert.InRange(opponent.PowerDefense, 800, 1200));
        var listed = (await Post<List<ArenaPlayerRecord>>("arena-get-season", Ann)).Data!;
        Assert.All(found, opponent => Assert.Equal(opponent.PowerDefense, listed.Find(entry => entry.PlayerId == opponent.PlayerId)!.PowerDefense));
        // Who never sent a team has none to be fought.
        long ben = (await Post<ArenaPlayerRecord>("arena-get-player", Ben)).Data!.PlayerId;
        Assert.DoesNotContain((await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, "{}")).Data!, opponent => opponent.PlayerId == ben);
        var again = (await Post<List<ArenaPlayerRecord>>("arena-battle-find", Ann, JsonSerializer.Serialize(new ArenaFindPlayerParam { ArenaFindPlayerIdData = [found[1].PlayerId] }))).Data!;
        Assert.Equal(found[1].PlayerId, Assert.Single(again).PlayerId);

        var won = new ArenaFightRecord { PlayerId = found[0].PlayerId, IsWin = true, HeroId = [1], Attack = [50] };
        Assert.Equal(own.Score + 20, (await Post<ArenaUpdateScoreResult>("arena-update-score", Ann, JsonSerializer.Serialize(won))).Data!.Score);
        Assert.True((await Post<List<ArenaFightRecord>>("arena-get-history", Ann)).Data![0].IsWin);
        Assert.Equal(GameClientCode.NOT_EXIST, (await Post<object>("arena-update-score", Ann, JsonSerializer.Serialize(new ArenaFightRecord { PlayerId = own.PlayerId }))).ClientCode);

        now = now.AddDays(14);
        Assert.Equal(own.Score, (await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.Score);
    }

    [Fact]
    public async Task World_boss_scores_add_up_and_rank()
    {
        await Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":5000000,"short_team":[1,10]}""");
        var result = (await Post<WorldBossUpdateScoreResult>("world-boss-update-score-extra", Ann, """{"score":1000}""")).Data!;
        Assert.Equal((5_000_000, 5_001_000), (result.BestScore, result.TotalScore));
        var ranking = (await Post<WorldBossRanking<WorldBossPlayerRecord>>("world-boss-get-ranking-season", Ann)).Data!;
        Assert.Equal(5_000_000, ranking.BestScoreRankings[0].BestScore);
        Assert.True(ranking.TotalScoreRankings.Count > 20);
        Assert.Equal((1, 1 + ranking.TotalScoreRankings.FindIndex(entry => entry.TotalScore == 5_001_000)), (ranking.OwnBestPlace, ranking.OwnTotalPlace));

        // Also who stands behind the list knows their place.
        for (int i = 0; i < 100; i++) await Post<object>("world-boss-update-score-extra", $"player-{i:0000}-0", """{"score":2000}""");
        await Post<object>("world-boss-update-score-extra", Ben, """{"score":1000}""");
        ranking = (await Post<WorldBossRanking<WorldBossPlayerRecord>>("world-boss-get-ranking-season", Ben)).Data!;
        Assert.DoesNotContain(ranking.BestScoreRankings, entry => entry.BestScore == 1000);
        Assert.Equal((132, 132), (ranking.OwnBestPlace, ranking.OwnTotalPlace));
    }

    [Fact]
    public async Task The_team_for_the_boss_leaves_that_of_the_ring_alone()
    {
        await Post<bool>("player-update-info", Ann, """{"name":"Ann","power":1000,"power_attack":1100}""");
        Assert.True((await Post<bool>("world-boss-update-formation", Ann, """{"name":"Ann","power":7000}""")).IsSuccess);
        Assert.Equal((1000, 7000), ((await Post<ArenaPlayerRecord>("arena-get-player", Ann)).Data!.PowerDefense, (await Post<WorldBossPlayerRecord>("world-boss-get-player", Ann)).Data!.PowerDefense));
    }

    [Fact]
    public async Task A_gift_code_pays_each_player_once()
    {
        string gift = """{"code":"cake","number":1,"data":[{"id":1,"quantity":50,"type":0}],"time_expired":"2026-06-01T00:00:00Z"}""";
        Assert.True((await Post<GiftCodeCreateItem>("op-create-gift-code", Keeper, gift)).IsSuccess);
        Assert.Equal(GameClientCode.ERROR_PARAM, (await Post<object>("op-create-gift-code", Keeper, gift.Replace("\"cake\"", "null"))).ClientCode);
        Assert.Equal(50, (await Post<List<GiftCodeItem>>("claim-gift-code", Ann, "code=CAKE")).Data![0].ResourceNumber);
        Assert.Equal(GameClientCode.NOT_AVAILABLE, (await Post<object>("claim-gift-code", Ann, "code=CAKE")).ClientCode);
        Assert.Equal(GameClientCode.NOT_ENOUGH_REMAIN, (await Post<object>("claim-gift-code", Ben, "code=CAKE")).ClientCode);
        Assert.Equal(GameClientCode.NOT_EXIST, (await Post<object>("claim-gift-code", Ben, "code=PIE")).ClientCode);
    }

    [Theory]
    [InlineData("half")]
    [InlineData("rubbish")]
    public async Task A_damaged_file_of_ones_own_town_is_set_aside_and_the_hour_told(string damage)
    {
        string own = file + "-own";
        new GameServer(new() { Database = own }).Dispose();
        byte[] bytes = File.ReadAllBytes(own);
        File.WriteAllBytes(own, damage == "half" ? bytes[..(bytes.Length / 2)] : [.. bytes.Select((_, i) => (byte)(i * 7))]);
        try
        {
            using GameServer healed = new(new() { Database = own, BeginsAnew = true });
            await using var open = healed.Open("http://127.0.0.1:0");
            await open.StartAsync();
            Assert.Contains("time_seconds", await http.GetStringAsync(open.Urls.First() + "/get-time"));
            Assert.Single(Directory.GetFiles(Path.GetTempPath(), Path.GetFileName(own) + ".damaged-*"));
        }
        finally
        {
            foreach (string part in Directory.GetFiles(Path.GetTempPath(), Path.GetFileName(own) + "*")) File.Delete(part);
        }
    }

    [Fact]
    public async Task Many_players_at_once_are_all_served()
    {
        var answers = await Task.WhenAll(Enumerable.Range(0, 200).Select(i => Post<ArenaPlayerRecord>("arena-get-player", $"player-{i:0000}-0")));
        Assert.All(answers, answer => Assert.True(answer.IsSuccess));
        Assert.Equal(200, answers.Select(answer => answer.Data!.PlayerId).Distinct().Count());
    }

    private async Task<HttpDefaultParams<T>> Post<T>(string path, string token, string body = "") =>
        JsonSerializer.Deserialize<HttpDefaultParams<T>>(await Text(path, token, body), Wire.Json)!;

    private async Task<string> Text(string path, string token, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) };
        request.Headers.Add("auth-token", token);
        using var answer = await http.SendAsync(request);
        Assert.NotEqual(HttpStatusCode.InternalServerError, answer.StatusCode);
        return await answer.Content.ReadAsStringAsync();
    }

    private byte[] Bytes()
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var wal = new FileStream(file + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        using var all = new MemoryStream();
        stream.CopyTo(all);
        wal.CopyTo(all);
        return all.ToArray();
    }
}
