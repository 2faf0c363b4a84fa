using System.Diagnostics;
using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Emberhold.Server;

namespace Emberhold.Benchmarks;

/// <summary>Five hundred players at once, each doing what a client does in its first minute. None may be refused.</summary>
internal static class ServerLoad
{
    private const int Players = 500;

    private static readonly (string Call, string Body)[] Minute =
    [
        (HttpConstants.PlayerUpdateInfo, """{"name":"Somebody","level":12,"power":900}"""), (HttpConstants.ArenaGetConfig, ""), (HttpConstants.ArenaGetPlayer, ""), (HttpConstants.ArenaBattleFind, "{}"),
        (HttpConstants.WorldBossGetConfig, ""), (HttpConstants.WorldBossGetPlayer, ""), (HttpConstants.ArenaGetSeason, ""),
    ];

    public static async Task Measure()
    {
        string file = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}.db");
        using GameServer server = new(new() { Database = file });
        var app = server.Open("http://127.0.0.1:0");
        await app.StartAsync();
        using HttpClient http = new(new SocketsHttpHandler { MaxConnectionsPerServer = Players }) { BaseAddress = new(app.Urls.First() + "/") };
        List<double> waits = [];
        int refused = 0;
        var clock = Stopwatch.StartNew();
        await Task.WhenAll(Enumerable.Range(0, Players).Select(Play));
        double seconds = clock.Elapsed.TotalSeconds;
        waits.Sort();
        Console.WriteLine($"{Players} players, {waits.Count} calls in {seconds:0.0} s, {refused} refused; half answered within {waits[waits.Count / 2]:0} ms, all but one in a hundred within {waits[waits.Count * 99 / 100]:0} ms");
        await app.DisposeAsync();
        foreach (string part in new[] { "", "-wal", "-shm" }) File.Delete(file + part);

        async Task Play(int number)
        {
            foreach (var (call, body) in Minute)
            {
                using HttpRequestMessage request = new(HttpMethod.Post, call) { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) };
                request.Headers.Add(DataNameConstants.header_auth_token, $"player-{number:000000000}-0");
                double from = clock.Elapsed.TotalMilliseconds;
                using var answer = await http.SendAsync(request);
                bool isRefused = JsonSerializer.Deserialize<HttpDefaultParams<object>>(await answer.Content.ReadAsStringAsync(), Wire.Json) is not { IsSuccess: true };
                lock (waits)
                {
                    waits.Add(clock.Elapsed.TotalMilliseconds - from);
                    if (isRefused) refused++;
                }
            }
        }
    }
}
