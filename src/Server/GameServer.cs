/*
 * Answers the game's HTTP calls from a table, built in the constructor, that maps each path to a
 * handler. Open sets up the web application: GETs for the clock and the configuration are answered
 * on the spot, and POSTs go through Post. Post checks path, client key and token length, reads the
 * body, then signs the player in and runs the handler inside one Together of the shared store.
 * Handlers return data or throw a Refusal; Post turns either, and other failures, into the same
 * JSON envelope.
 */
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>
/// The game server: one table of paths, each with the method that answers it. Every call but the
/// clock and the configuration needs a token, and sees and changes only what belongs to its player.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>
    /// MostBackup measures the backup itself and must agree with the limit in PlayerCalls. Requests
    /// may have half as much again, 12 MiB, since base64 makes 8 MiB into about 10.7.
    /// </summary>
    private const int MostBody = 256 * 1024,
        MostBackup = 8 * 1024 * 1024;

    private readonly ServerSettings settings;
    private readonly Store store;
    /// <summary>
    /// Fingerprints, not tokens, so a caller's token has to go through Account.Fingerprint before
    /// it is looked up here.
    /// </summary>
    private readonly HashSet<string> operators;
    private readonly Dictionary<string, Func<Call, Task<object?>>> calls;
    /// <summary>
    /// Shared by all requests at once and changed only by Interlocked.Exchange, so that an outage
    /// is logged once and not for each player.
    /// </summary>
    private bool isAway;

    public GameServer(ServerSettings settings)
    {
        this.settings = settings;
        store = Store.For(settings);
        // Post refuses tokens under 8 or over 200 characters, so an operator's token outside that
        // range would never get as far as this set.
        operators = [.. settings.Operators.Where(token => token != "").Select(Account.Fingerprint)];
        // One Seasons serves the configuration calls, the arena and the boss, and the operators'
        // calls lock players through the same boss object that answers the players.
        var seasons = new Seasons(settings);
        var arena = new ArenaCalls(seasons);
        var boss = new WorldBossCalls(seasons);
        var keeper = new OperatorCalls(boss);
        // Post lets any token of fitting length through, so a path meant for operators must be
        // wrapped in Operator here. A path entered twice keeps the later handler without an error.
        calls = new()
        {
            [HttpConstants.PlayerUpdateInfo] = PlayerCalls.UpdateInfo,
            [HttpConstants.BackupData] = PlayerCalls.Backup,
            [HttpConstants.RestoreData] = PlayerCalls.Restore,
            [HttpConstants.ClaimGiftCode] = PlayerCalls.ClaimGiftCode,
            [HttpConstants.LabyrinthGetConfig] = call => Told(seasons.Labyrinth(call.Now)),
            [HttpConstants.ArenaGetConfig] = call => Told(seasons.Arena(call.Now)),
            [HttpConstants.ArenaGetPlayer] = arena.Own,
            [HttpConstants.ArenaGetSeason] = arena.Season,
            [HttpConstants.ArenaGetSeasonPlay] = arena.Other,
            [HttpConstants.ArenaGetPlayerInfo] = arena.Other,
            [HttpConstants.ArenaBattleFind] = arena.Find,
            [HttpConstants.ArenaUpdateScore] = arena.UpdateScore,
            [HttpConstants.ArenaGetHistory] = arena.History,
            [HttpConstants.ArenaUpdateDefendFormation] = arena.UpdateTeams,
            [HttpConstants.WorldBossGetConfig] = call => Told(seasons.WorldBoss(call.Now)),
            [HttpConstants.WorldBossGetPlayer] = boss.Own,
            [HttpConstants.WorldBossGetPlayerInfo] = boss.Other,
            [HttpConstants.WorldBossGetRankingSeason] = boss.Ranking,
            [HttpConstants.WorldBossUpdateFormation] = boss.UpdateTeam,
            [HttpConstants.WorldBossUpdateScoreExtra] = boss.UpdateScore,
            [HttpConstants.OPArenaReportHack] = OperatorCalls.Report,
            [HttpConstants.OPCleanCache] = Operator(_ => Told(true)),
            [HttpConstants.OPLockPlayer] = Operator(keeper.Lock),
            [HttpConstants.OPUnlockPlayer] = Operator(keeper.Unlock),
            [HttpConstants.OPFindPlayer] = Operator(OperatorCalls.FindPlayer),
            [HttpConstants.OPIsLocked] = Operator(OperatorCalls.IsLocked),
            [HttpConstants.OPAutoCkPlayer] = Operator(keeper.Lock),
            [HttpConstants.OPLoadDataPlayer] = Operator(OperatorCalls.LoadData),
            [HttpConstants.OPSaveOverrideDataPlayer] = Operator(OperatorCalls.SaveData),
            [HttpConstants.OPCreateGiftCode] = Operator(OperatorCalls.CreateGiftCode),
            [HttpConstants.OPUpdateArenaScore] = Operator(OperatorCalls.UpdateArenaScore),
            [HttpConstants.OPGetPlayerId] = Operator(OperatorCalls.PlayerOf),
            [HttpConstants.OPResetLoadPlayer] = Operator(OperatorCalls.ResetRestores),
            [HttpConstants.OPGetCodeReceived] = Operator(OperatorCalls.CodesOf),
            [HttpConstants.OPArenaGetReportHack] = Operator(OperatorCalls.Reports),
            [HttpConstants.OPArenaRemoveReportHack] = Operator(OperatorCalls.RemoveReports),
        };
    }

    /// <summary>The time, which tests set.</summary>
    public Func<DateTimeOffset> Clock { get; set; } = () => DateTimeOffset.UtcNow;

    /// <summary>
    /// Makes the tables before the first player comes, or takes over those of an earlier
    /// server. Answers why it can't; then it happens as soon as the database is there.
    /// </summary>
    public async Task<string?> Prepare()
    {
        try
        {
            // The work does nothing; what counts is that the store has to reach the database for
            // it. Other exceptions than StoreAwayException go on to the caller.
            return await store.Together(_ => Task.FromResult<string?>(null));
        }
        catch (StoreAwayException e)
        {
            return e.Message;
        }
    }

    /// <summary>A web application that answers for this server, to be started by whoever made it.</summary>
    /// <param name="isAlone">Ends with the process's signals; inside another program they are that one's.</param>
    public WebApplication Open(string address, string[]? args = null, bool isAlone = false)
    {
        var builder = WebApplication.CreateSlimBuilder(args ?? []);
        builder.Logging.SetMinimumLevel(LogLevel.Warning);
        builder.WebHost.UseUrls(address);
        // The registration made last is the one the host takes, so Guest displaces the default
        // lifetime, which would listen for Ctrl+C.
        if (!isAlone)
            builder.Services.AddSingleton<IHostLifetime, Guest>();
        // The outer limit for all paths; ReadBody sets the narrower one. A declared length above
        // this fails at the first read with BadHttpRequestException, and is answered with
        // ERROR_PARAM instead of LIMIT_NUMBER.
        builder.WebHost.ConfigureKestrel(kestrel => kestrel.Limits.MaxRequestBodySize = MostBackup * 3 / 2);
        var app = builder.Build();
        // Neither GET touches the store, so both answer while the database is away. Clock is read
        // at each request, so a clock set after Open still counts.
        app.MapGet("/" + HttpConstants.GetTime, () =>
            Answer(new DataParseCheckVersion { TimeSeconds = Clock().ToUnixTimeSeconds() })
        );
        app.MapGet("/" + HttpConstants.RemoteConfig, () => Answer(Almanac.Configuration(Clock(), settings.RemoteConfig)));
        app.MapPost("/{path}", Post);
        return app;
    }

    public void Dispose() => store.Dispose();

    private sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    /// <summary>
    /// Checks run from cheap to dear, the database last. A Refusal goes out with status 200 and its
    /// code in the envelope; only an unknown path, an absent database and an unexpected failure
    /// have a status of their own.
    /// </summary>
    private async Task<IResult> Post(string path, HttpRequest request, ILogger<GameServer> log)
    {
        try
        {
            if (!calls.TryGetValue(path, out var answer))
                return Refuse(GameClientCode.NOT_FOUND, StatusCodes.Status404NotFound);
            if (settings.ClientKey != "" && request.Headers[DataNameConstants.header_client_key] != settings.ClientKey)
                throw new Refusal(GameClientCode.HEADER_ERROR);
            // A missing header gives an empty text, which the length check refuses too. Lengths of
            // exactly 8 and 200 pass.
            string token = request.Headers[DataNameConstants.header_auth_token].ToString();
            if (token.Length is < 8 or > 200)
                throw new Refusal(GameClientCode.REQUIRE_AUTHENTICATION);
            // Read to the end before the store is asked, so that a slow sender doesn't hold up
            // work on the database.
            byte[] body = await ReadBody(
                request,
                path is HttpConstants.BackupData or HttpConstants.OPSaveOverrideDataPlayer ? MostBackup * 3 / 2 : MostBody
            );
            // Taken once, so that signing in and the handler reckon with the same second.
            long now = Clock().ToUnixTimeSeconds();
            object? data = await store.Together(async db =>
                await answer(new(db, await Account.SignIn(db, token, now), token, body, now))
            );
            // Exchange returns the old value, so of many requests that succeed after an outage
            // only the first reports it.
            if (Interlocked.Exchange(ref isAway, false))
                log.LogWarning("The database is back");
            return Answer(data);
        }
        catch (StoreAwayException e)
        {
            if (!Interlocked.Exchange(ref isAway, true))
                log.LogError(
                    "The database doesn't answer: {Reason}. Until it does, players are told to come back later",
                    e.Message
                );
            return Refuse(GameClientCode.SERVER_MAINTAIN, StatusCodes.Status503ServiceUnavailable);
        }
        catch (Refusal refusal)
        {
            return Refuse(refusal.Code);
        }
        catch (Exception e) when (e is JsonException or FormatException or BadHttpRequestException)
        {
            return Refuse(GameClientCode.ERROR_PARAM);
        }
        catch (Exception e)
        {
            // The log gets the whole exception, the player only a code.
            log.LogError(e, "{Path} failed", path);
            return Refuse(GameClientCode.INTERNAL_SERVER_ERROR, StatusCodes.Status500InternalServerError);
        }
    }

    /// <summary>
    /// Wraps a handler when the table is built, but checks at each call. By then Post has signed
    /// the caller in, so operators have a player's account as well.
    /// </summary>
    private Func<Call, Task<object?>> Operator(Func<Call, Task<object?>> answer) =>
        call => operators.Contains(Account.Fingerprint(call.Token)) ? answer(call) : throw new Refusal(GameClientCode.FORBIDDEN);

    /// <summary>
    /// Counts what really arrives, so it holds without a declared length too. The check comes
    /// before the write: with a limit of 262,144 bytes exactly that many pass, and one more is
    /// refused without being kept.
    /// </summary>
    private static async Task<byte[]> ReadBody(HttpRequest request, int most)
    {
        using var body = new MemoryStream();
        byte[] piece = new byte[8192];
        for (int read; (read = await request.Body.ReadAsync(piece, request.HttpContext.RequestAborted)) > 0; )
        {
            if (body.Length + read > most)
                throw new Refusal(GameClientCode.LIMIT_NUMBER);
            body.Write(piece, 0, read);
        }
        return body.ToArray();
    }

    /// <summary>
    /// Puts a value that is ready at once into a finished task, as the table's handlers must return
    /// one.
    /// </summary>
    private static Task<object?> Told(object? data) => Task.FromResult(data);

    private static IResult Answer(object? data) =>
        Results.Json(new HttpDefaultParams<object>((int)GameClientCode.SUCCESS, data), Wire.Json);

    private static IResult Refuse(GameClientCode code, int status = StatusCodes.Status200OK) =>
        Results.Json(new HttpDefaultParams<object>((int)code, null), Wire.Json, statusCode: status);
}
