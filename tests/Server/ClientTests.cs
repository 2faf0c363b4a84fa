/*
 * Runs the client services of the game against a GameServer that listens on a free local port and
 * has a database file of its own for each test. HeadlessHost drives the game loop while the calls
 * are under way. Tests move time through server.Clock and Time.WallClock, and cut or delay the
 * connection by pointing ServerUrl at a dead port, at Proxy or at a Line that passes calls on. The
 * services and Player are shared singletons, so the address and the token have to be set before
 * the first call. CleanCache stands for a restart of the game.
 */
using Emberhold.App;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Content.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Modes.Arena;
using Emberhold.Modes.WorldBoss;
using Emberhold.Profile;
using Emberhold.Protocol;
using Emberhold.Server;
using Emberhold.Shared;
using Emberhold.UserData;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;

namespace Emberhold.Tests;

/// <summary>The game's own client before the real server.</summary>
public sealed class ClientTests : IDisposable
{
    /// <summary>
    /// Tokens that the server tells players by. Only Keeper is listed among its operators.
    /// </summary>
    private const string Ann = "ann-0123456789-0",
        Keeper = "keeper-of-keys-0";

    /// <summary>
    /// The random name keeps the database of one test apart from those of others, also when a run
    /// was broken off and left its files behind.
    /// </summary>
    private readonly string file = Path.Combine(Path.GetTempPath(), $"emberhold-{Guid.NewGuid():N}.db");
    private readonly HeadlessHost host = new();
    private readonly GameServer server;
    private readonly WebApplication app;

    public ClientTests()
    {
        DefaultTables.Open();
        server = new(
            new()
            {
                Database = file,
                Operators = [Keeper],
                FirstSeason = OnlineTests.FirstSeason,
            }
        );
        app = server.Open("http://127.0.0.1:0");
        // Task.Run keeps the start off any synchronization context of this thread, which Wait
        // blocks meanwhile.
        Task.Run(() => app.StartAsync()).Wait();
        // Port 0 lets the system choose, so the address is known only after the start. The slash
        // at the end is needed by Line, which puts the path directly behind this address.
        GameClient.Instance.ServerUrl = app.Urls.First() + "/";
        SignIn(Ann);
    }

    public void Dispose()
    {
        // The web application goes first, so that no call is running when the server behind it
        // closes. The files come last, because an open database may not be deletable.
        Task.Run(async () => await app.DisposeAsync()).Wait();
        server.Dispose();
        host.Dispose();
        // SQLite can leave a write-ahead log and its index beside the database. File.Delete does
        // nothing when a file is not there.
        foreach (string part in new[] { "", "-wal", "-shm" })
            File.Delete(file + part);
    }

    [Fact]
    public void The_clock_follows_the_server_once()
    {
        server.Clock = () => new(2030, 1, 2, 3, 4, 5, TimeSpan.Zero);
        Assert.True(host.Run(() => PlayerService.Instance.SetupTimeAndVerify()));
        server.Clock = () => DateTimeOffset.UnixEpoch;
        // The second call succeeds as well, but its answer of 1970 must not move a clock that is
        // already set.
        Assert.True(host.Run(() => PlayerService.Instance.SetupTimeAndVerify()));
        Assert.Equal(2030, TimeManager.Now.Year);
    }

    [Fact]
    public void What_stands_open_when_the_computer_wakes_up_tells_the_new_hour()
    {
        var evening = new DateTimeOffset(2030, 1, 2, 12, 0, 0, TimeSpan.Zero);
        server.Clock = () => evening;
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        // Hour changes only when the view is built. It holds 12 after opening, and reads 21 later
        // only if the open view was built again.
        HourHand hand = new();
        host.Run(() => Navigator.Main.OpenAsync(() => hand));

        server.Clock = () => evening.AddHours(9);
        // The computer's clock jumps by the same nine hours as the server's, as it does after a
        // sleep. IsConnect is asked next, and the test then waits for the time to be in step with
        // the server again.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddHours(9);
        Assert.True(Connection.IsConnect());
        host.Run(() => Wait.Until(() => TimeManager.IsSyncedTime));
        host.Step();
        Assert.Equal(21, hand.Hour);
    }

    /// <summary>Computers do this by themselves when they find the network late. The own server goes by the same clock.</summary>
    [Fact]
    public void A_clock_that_is_put_right_meanwhile_brings_the_festival_back()
    {
        BaseUserData.LoadAndSetData();
        Player.IsCanCheckNewDay = true;
        var right = new DateTimeOffset(2030, 8, 27, 12, 0, 0, TimeSpan.Zero);
        // Thirty days too late makes it 26 September, when the festival is over. The new day is
        // checked and the schedule loaded under this wrong date, so both have to be put right
        // later.
        server.Clock = () => right.AddDays(30);
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        Player.CheckNewDay();
        Assert.True(host.Run(() => GameRemoteConfig.Instance.ReloadDataAsync()));
        Assert.False(EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.GoldenFall));
        // A tester looks at a later hour.
        TimeManager.AddTimeServer(3600);

        server.Clock = () => right;
        // The jump goes backwards this time. The festival must open without another call to
        // ReloadDataAsync from here.
        Time.WallClock = () => DateTimeOffset.UtcNow.AddDays(-30);
        Assert.True(Connection.IsConnect());
        host.Run(() => Wait.Until(() => EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.GoldenFall)));
        // The day is the right one again, and the hour is 12 plus the one added by the tester.
        // Setting the clock right must not swallow that shift.
        Assert.Equal((27, 13), (TimeManager.Now.Day, TimeManager.Now.Hour));
    }

    [Fact]
    public void An_event_that_begins_at_midnight_is_there_at_once()
    {
        BaseUserData.LoadAndSetData();
        // Twenty seconds before midnight. One minute later it is 00:00:40 on 25 August, and the
        // festival is open.
        var eve = new DateTimeOffset(2030, 8, 24, 23, 59, 40, TimeSpan.Zero);
        server.Clock = () => eve;
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        Assert.True(host.Run(() => GameRemoteConfig.Instance.ReloadDataAsync()));
        Assert.False(EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.GoldenFall));
        host.Run(() => Navigator.Main.LoadModalAsync(ScreenIds.whats_on_modal));

        server.Clock = () => eve.AddMinutes(1);
        // The clock of the game follows the server only once, so it is moved by hand as far as the
        // server's.
        TimeManager.AddTimeServer(60);
        Player.RefreshNewDayData();
        host.Run(() => Wait.Until(() => EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.GoldenFall)));
        // The season is counted in months: 12 * 2030 + 8 = 24368 for August 2030.
        Assert.Equal(12 * 2030 + 8, Player.EventUserData.EventGoldenFallUserData.SeasonId);
        host.Run(0.1f);
        // The window was opened before midnight and is not opened again, so it has to take in the
        // new event by itself.
        Assert.NotNull(Navigator.Main.TopModal!.Find(Festival.Find(EventOnlineType.GoldenFall)!.Sign));
    }

    [Fact]
    public void An_event_that_begins_while_the_server_is_away_opens_once_it_is_back()
    {
        BaseUserData.LoadAndSetData();
        server.Clock = () => new(2030, 8, 25, 0, 1, 0, TimeSpan.Zero);
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        string address = GameClient.Instance.ServerUrl;
        // Nobody is expected to listen on this port, so the connection is refused at once instead
        // of running into a timeout.
        GameClient.Instance.ServerUrl = "http://127.0.0.1:9/";
        Assert.False(host.Run(() => GameRemoteConfig.Instance.ReloadDataAsync()));
        GameClient.Instance.ServerUrl = address;
        // The address is right again, but nothing here asks for the schedule a second time. The
        // failed load has to be repeated by the game.
        host.Run(() => Wait.Until(() => EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.GoldenFall)));
    }

    /// <summary>The server was away when the fight ended.</summary>
    [Theory]
    [InlineData(-1800, 500)]
    [InlineData(60, 0)]
    public void A_score_that_is_told_late_counts_until_the_break_is_over(int after, long counted)
    {
        var (boss, record) = (WorldBossService.Instance, Player.WorldBossUserData);
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        long next = host.Run(() => boss.GetConfig()).Data!.GetTimeNextSeason();
        // A result that has not been told yet. A value of -1 means that none is waiting.
        record.NearestScore = 500;
        // Half an hour before the next season the 500 still count, and one minute after its start
        // they do not. In both cases the waiting score is cleared, since telling it again could
        // change nothing.
        server.Clock = () => DateTimeOffset.FromUnixTimeSeconds(next + after);
        // Adds just the difference, so that the game's clock shows the same second as the
        // server's.
        TimeManager.AddTimeServer(next + after - TimeManager.NowInSeconds);
        // The game starts anew.
        boss.CleanCache();
        host.Run(() => boss.CheckUpdateScore());
        Assert.Equal((counted, -1), (host.Run(() => boss.GetData()).Data!.TotalScore, record.NearestScore));
    }

    [Fact]
    public void Without_a_server_every_call_says_so_and_nothing_is_lost()
    {
        GameClient.Instance.ServerUrl = "http://127.0.0.1:9/";
        Assert.False(host.Run(() => PlayerService.Instance.SetupTimeAndVerify()));
        Player.WorldBossUserData.NearestScore = 500;
        host.Run(() => WorldBossService.Instance.CheckUpdateScore());
        // A failed call must leave the score waiting, because this record is what a later
        // CheckUpdateScore tells the server.
        Assert.Equal(500, Player.WorldBossUserData.NearestScore);
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, host.Run(() => ArenaService.Instance.GetConfig()).Code);
    }

    [Fact]
    public void A_backup_brings_all_progress_back()
    {
        Player.CurrencyRoamingData.AddMoney(MoneyType.Gem, 77, "");
        Assert.Equal(GameClientCode.SUCCESS, host.Run(() => PlayerService.Instance.BackupData(Player)));
        var (code, towns, _) = host.Run(() => PlayerService.Instance.RestoreData());
        Assert.Equal(GameClientCode.SUCCESS, code);
        // Compared with what the player holds now and not with 77, so gems from the start do not
        // matter.
        Assert.Equal(
            Player.CurrencyRoamingData.GetMoney(MoneyType.Gem),
            Assert.Single(towns).CurrencyRoamingData.GetMoney(MoneyType.Gem)
        );
    }

    [Theory]
    [InlineData("restore")]
    [InlineData("none")]
    public void A_town_that_is_gone_here_comes_back_after_one_question(string answer)
    {
        Player.CurrencyRoamingData.AddMoney(MoneyType.Gem, 77, "");
        (Player.TutorialUserData.PlanTutorial, Player.InfoUserData.PlayerLevel) = (1, 30);
        host.Run(() => PlayerService.Instance.BackupData(Player));
        // An empty town takes the place of the saved one, as on a new computer. Only the server
        // still has the 77 gems.
        BaseUserData.SetInstance(new());
        GameLogin.Service = new Door();
        host.Run(() => Navigator.Main.ReloadScreenAsync(() => new StartScene()));
        host.Run(() => Wait.Until(() => Navigator.Main.TopModal is SavedTownsModal));
        host.Run(1);
        // The answer is also the name of the button, so both cases go through a real tap.
        Ui.Tap(Navigator.Main.TopModal!.Find(answer)!.Middle);
        host.Run(() => Wait.Until(() => Navigator.Main.TopModal == null));
        host.Run(1);
        Assert.Equal((answer == "restore" ? 77 : 0, false), (Player.CurrencyRoamingData.Gem, Player.InfoUserData.KeepsBackup));

        // However often a new game is saved, the profile can still bring the old one back.
        for (int summon = 0; summon < 3; summon++)
            host.Run(() => PlayerService.Instance.BackupData(Player));
        // In the case "none" the new game has been backed up three times by now. The old town has
        // to be kept as the last in the list and must not be pushed out by them.
        Assert.Equal(77, host.Run(() => PlayerService.Instance.RestoreData()).Towns[^1].CurrencyRoamingData.Gem);
        GameLogin.Service = null;
    }

    /// <summary>
    /// Signs in as Ann. It leaves out the last character of her token, and the login has to arrive
    /// at the full token again for her towns to be found.
    /// </summary>
    private sealed class Door : IGameSignIn
    {
        public bool IsKnown => true;

        public Task<(string PlayerId, string Name)?> SignIn() => Task.FromResult<(string, string)?>((Ann[..^1], ""));
    }

    [Fact]
    public void Operators_mend_a_town_without_ever_holding_its_token()
    {
        Player.CurrencyRoamingData.AddMoney(MoneyType.Gem, 77, "");
        host.Run(() => PlayerService.Instance.BackupData(Player));
        long ann = host.Run(() => ArenaService.Instance.GetData()).Data!.PlayerId;
        // Ann is no operator, so even her own town is refused by this way.
        Assert.Equal(GameClientCode.FORBIDDEN, host.Run(() => OperatorService.LoadDataPlayer(ann)).Code);

        SignIn(Keeper);
        Assert.Equal(ann, host.Run(() => OperatorService.FindPlayer(PublicId.Of(Ann))).Data);
        var town = host.Run(() => OperatorService.LoadDataPlayer(ann)).Data!;
        Assert.Equal(77, town.CurrencyRoamingData.Gem);
        // The town that an operator gets must not contain the player's token, which would let him
        // act as her.
        Assert.DoesNotContain(Ann, town.GetDataJson());
        town.CurrencyRoamingData.AddMoney(MoneyType.Gem, 23, "");
        // With CanRequest off, ordinary calls fail before they do anything, as CleanCache shows.
        // Saving the mended town has to get through all the same.
        GameClient.Instance.CanRequest = false;
        Assert.Equal(GameClientCode.SUCCESS, host.Run(() => OperatorService.SaveOverrideDataPlayer(ann, town)).Code);
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, host.Run(() => OperatorService.CleanCache()).Code);
        GameClient.Instance.CanRequest = true;
        // Whoever has never been in the ring has no score there.
        long keeper = host.Run(() => OperatorService.FindPlayer(PublicId.Of(Keeper))).Data;
        Assert.Equal(GameClientCode.SUCCESS, host.Run(() => OperatorService.UpdateArenaScore(ann, 100)).Code);
        Assert.Equal(GameClientCode.NOT_EXIST, host.Run(() => OperatorService.UpdateArenaScore(keeper, 100)).Code);

        host.Run(() => OperatorService.LockPlayer(ann));
        Assert.True(host.Run(() => OperatorService.CheckUserBanned(ann)));

        SignIn(Ann);
        // Exactly one town comes back, so the override has replaced the backup and not added to
        // it. Its gems are 77 + 23 = 100, and the token that was missing for the operator is in
        // its place again.
        var restored = Assert.Single(host.Run(() => PlayerService.Instance.RestoreData()).Towns);
        Assert.Equal((100, Ann), (restored.CurrencyRoamingData.Gem, restored.InfoUserData.AuthToken));
    }

    [Fact]
    public void An_arena_fight_moves_the_score_and_an_unfinished_one_counts_as_lost()
    {
        var arena = ArenaService.Instance;
        host.Run(() => arena.GetConfig());
        int before = host.Run(() => arena.GetData()).Data!.Score;
        var found = host.Run(() => arena.BattleFind(wantsOthers: true)).Data;
        Assert.Equal(5, found.Count);
        // The opponent has to be chosen before StartBattle, which notes the fight as open until a
        // result is told.
        arena.SetNearestEnemy(found[0]);
        arena.StartBattle();
        host.Run(() => arena.UpdateScore(new(found[0]) { IsWin = true }));
        arena.EndBattle();
        Assert.Equal(before + 20, arena.YourData!.Score);

        // This fight gets no result. CheckUpdateScore finds it open and tells it as lost, which
        // takes 10 from the 20 just won and leaves before + 10.
        arena.StartBattle();
        host.Run(() => arena.CheckUpdateScore());
        Assert.Equal(before + 10, arena.YourData.Score);
        host.Run(() => arena.GetSeason());
        host.Run(() => arena.GetData());
        Assert.True(arena.YourData.Index > 1);
    }

    [Fact]
    public void A_page_of_somebody_else_counts_as_no_connection()
    {
        using var proxy = Proxy();
        GameClient.Instance.ServerUrl = proxy.Urls.First();
        Player.WorldBossUserData.NearestScore = 486_832;
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, host.Run(() => WorldBossService.Instance.GetConfig()).Code);
        // An answer that is no proper answer of the server must not count as success, or the
        // waiting score would be deleted without having arrived.
        host.Run(() => WorldBossService.Instance.CheckUpdateScore());
        Assert.Equal(486_832, Player.WorldBossUserData.NearestScore);
    }

    [Fact]
    public void A_lost_answer_neither_counts_twice_nor_takes_a_gift()
    {
        SignIn(Keeper);
        host.Run(() =>
            OperatorService.CreateGiftCode(
                new()
                {
                    Code = "CAKE",
                    Number = 1,
                    Data = [new() { ResourceId = 1, ResourceNumber = 50 }],
                    TimeExpired = DateTime.UtcNow.AddDays(1),
                }
            )
        );
        SignIn(Ann);
        var (arena, boss) = (ArenaService.Instance, WorldBossService.Instance);
        int before = ChooseOpponent();
        host.Run(() => boss.GetConfig());
        string address = GameClient.Instance.ServerUrl;
        // Without brings every call reaches the server and is carried out there, but its answer is
        // dropped. The client cannot tell this from a call that never arrived.
        using var line = Line(address);
        GameClient.Instance.ServerUrl = line.Urls.First();
        Player.WorldBossUserData.NearestScore = 12_345;
        host.Run(() => boss.CheckUpdateScore());
        arena.StartBattle();
        // The report goes along with the result, so that the server can recognise it when it is
        // told once more.
        host.Run(() => arena.UpdateScore(new(arena.NearestEnemy!) { Report = Player.ArenaUserData.NearestReport }));
        Assert.Equal(GameClientCode.SERVER_MAINTAIN, host.Run(() => PlayerService.Instance.ClaimGiftCode("CAKE")).Code);

        GameClient.Instance.ServerUrl = address;
        host.Run(() => boss.CheckUpdateScore());
        host.Run(() => arena.CheckUpdateScore());
        // Both results have now been told twice. The score is 12345 and not 24690, the ring takes
        // 10 points and not 20, and -1 shows that nothing waits any more.
        Assert.Equal((12_345, -1), (Player.WorldBossUserData.TotalScore, Player.WorldBossUserData.NearestScore));
        Assert.Equal((before - 10, -1), (arena.YourData!.Score, Player.ArenaUserData.NearestPlayerIdFight));
        Assert.Equal(50, host.Run(() => PlayerService.Instance.ClaimGiftCode("CAKE")).Rewards![0].ResourceNumber);
        // Once the player's data holds the code, the gift has arrived for good. Until then the
        // same player may claim it again, and from now on it is refused.
        Player.InfoUserData.NoteGift("CAKE");
        Assert.Equal(GameClientCode.NOT_AVAILABLE, host.Run(() => PlayerService.Instance.ClaimGiftCode("CAKE")).Code);
    }

    /// <summary>The start of the game and the window of the ring tell the same result, and the next fights are on when the answers come.</summary>
    [Fact]
    public void An_answer_that_comes_late_counts_once_and_ends_no_other_fight()
    {
        var (arena, boss, ring, giant) = (
            ArenaService.Instance,
            WorldBossService.Instance,
            Player.ArenaUserData,
            Player.WorldBossUserData
        );
        int before = ChooseOpponent();
        host.Run(() => boss.GetConfig());
        arena.StartBattle();
        (ring.HasWonNearest, giant.NearestScore) = (true, 100);
        string address = GameClient.Instance.ServerUrl;
        // Holds back the first two answers to results until the next fights have begun.
        TaskCompletionSource news = new();
        int told = 0;
        using var line = Line(address, brings: async path =>
        {
            // The counter is reached only for the two paths of results, since && stops before it
            // for others. Answers from the third on pass without waiting.
            if (path is HttpConstants.ArenaUpdateScore or HttpConstants.WorldBossUpdateScoreExtra && ++told <= 2)
                await news.Task;
            return true;
        });
        GameClient.Instance.ServerUrl = line.Urls.First();
        host.Run(async () =>
        {
            // The ring is asked twice at once, as by the start of the game and by its window. Its
            // one win may still count only once.
            Task[] asked = [arena.CheckUpdateScore(), arena.CheckUpdateScore(), boss.CheckUpdateScore()];
            await Wait.Until(() => told >= 2);
            // New fights begin while the old answers are on their way. An answer may clear only
            // the result it belongs to, so the open fight and the 1000 have to stay.
            arena.StartBattle();
            giant.NearestScore = 1000;
            news.SetResult();
            await Task.WhenAll(asked);
        });
        Assert.Equal((before + 20, true, 1000), (arena.YourData!.Score, ring.NearestPlayerIdFight >= 0, giant.NearestScore));
    }

    /// <summary>The season pays by them, also whoever never looks at the ring and the giant again.</summary>
    [Fact]
    public void Places_that_a_result_has_brought_are_asked_for_until_they_come()
    {
        var (arena, boss, ring, giant) = (
            ArenaService.Instance,
            WorldBossService.Instance,
            Player.ArenaUserData,
            Player.WorldBossUserData
        );
        ChooseOpponent();
        arena.StartBattle();
        host.Run(() => boss.GetConfig());
        giant.ResetNewSeason();
        (ring.HasWonNearest, giant.NearestScore) = (true, 500);

        string address = GameClient.Instance.ServerUrl;
        // Lets only the seasons and the results through. The results are accepted, but the calls
        // that would tell the new places get no answer.
        using var line = Line(address, brings: path =>
            Task.FromResult(
                path
                    is HttpConstants.ArenaGetSeasonPlay
                        or HttpConstants.ArenaUpdateScore
                        or HttpConstants.WorldBossGetConfig
                        or HttpConstants.WorldBossUpdateScoreExtra
            )
        );
        Start(line.Urls.First());
        // Nothing is waiting to be told any more, yet the ranks are still unknown. The second
        // start has to ask for them although it has no result to send.
        Assert.Equal((-1, -1), (ring.NearestPlayerIdFight, giant.NearestScore));
        Assert.Equal((ArenaRankType.None, WorldBossRankType.None), (ring.LastRank, giant.LastBestRank));
        Start(address);
        Assert.True(ring.LastRank > ArenaRankType.None && giant.LastBestRank > WorldBossRankType.None);

        // Emptying the caches makes both services ask the server again, as after a new start of
        // the game.
        void Start(string server)
        {
            GameClient.Instance.ServerUrl = server;
            arena.CleanCache();
            boss.CleanCache();
            host.Run(() => arena.CheckUpdateScore());
            host.Run(() => boss.CheckUpdateScore());
        }
    }

    /// <summary>It answers every question, but its disk is full. There is room for one result that is told later.</summary>
    [Fact]
    public void Nobody_fights_on_while_the_server_takes_no_results()
    {
        var arena = ArenaService.Instance;
        ChooseOpponent();
        arena.StartBattle();
        host.Run(() => WorldBossService.Instance.GetConfig());
        Player.WorldBossUserData.NearestScore = 100;
        // Drops just the answers to results, so everything else works and both results stay
        // waiting for the client.
        using var line = Line(GameClient.Instance.ServerUrl, brings: path =>
            Task.FromResult(path is not (HttpConstants.ArenaUpdateScore or HttpConstants.WorldBossUpdateScoreExtra))
        );
        GameClient.Instance.ServerUrl = line.Urls.First();
        foreach (string window in new[] { ScreenIds.arena_modal, ScreenIds.world_boss_modal })
        {
            host.Run(() => Navigator.Main.LoadModalAsync(window));
            // Each window has to close by itself. If it stayed open, a new fight could overwrite
            // the one waiting result.
            host.Run(() => Wait.Until(() => Navigator.Main.TopModal == null));
        }
    }

    /// <summary>Each summon makes one, and whoever saves by hand waits until the last has arrived.</summary>
    [Fact]
    public void No_backup_is_overtaken_on_its_way_and_of_those_that_wait_only_the_newest_goes()
    {
        int sent = 0;
        // The first backup takes 300 milliseconds to reach the server and later ones go at once.
        // Without an order among them, a later backup would arrive first and then be overwritten
        // by the older one.
        using var line = Line(GameClient.Instance.ServerUrl, _ => Task.Delay(sent++ == 0 ? 300 : 0), _ => Task.FromResult(true));
        GameClient.Instance.ServerUrl = line.Urls.First();
        List<Task<GameClientCode>> backups = [];
        host.Run(async () =>
        {
            for (int gems = 1; gems <= 5; gems++)
            {
                Player.CurrencyRoamingData.Gem = gems;
                backups.Add(PlayerService.Instance.BackupData(Player));
                // Makes sure that the first backup is on its way before the next is asked for. The
                // other four then come while it is still travelling.
                await Wait.Until(() => sent == 1);
            }
            await Task.WhenAll(backups);
        });
        Assert.All(backups, backup => Assert.Equal(GameClientCode.SUCCESS, backup.Result));
        // Only the backups with 1 and with 5 gems are sent. Those with 2 to 4 are replaced while
        // they wait, but their tasks still end in success, because newer data has arrived in their
        // place.
        Assert.Equal(2, sent);
        Assert.Equal(5, host.Run(() => PlayerService.Instance.RestoreData()).Towns[0].CurrencyRoamingData.Gem);
    }

    /// <summary>A way to the server.</summary>
    /// <param name="goes">Awaited before a call arrives there.</param>
    /// <param name="brings">Awaited when it was answered. Without one, no answer ever comes back.</param>
    private static WebApplication Line(string address, Func<string, Task>? goes = null, Func<string, Task<bool>>? brings = null)
    {
        var line = WebApplication.Create(["--urls=http://127.0.0.1:0", "--Logging:LogLevel:Default=None"]);
        HttpClient http = new();
        line.MapFallback(async context =>
        {
            // The address already ends with a slash, so the one in front of the path is taken
            // away.
            string path = context.Request.Path.Value!.TrimStart('/');
            await (goes?.Invoke(path) ?? Task.CompletedTask);
            using HttpRequestMessage request = new(HttpMethod.Post, address + path)
            {
                Content = new StreamContent(context.Request.Body),
            };
            // The server knows the player by this header, so it has to be handed on with the body.
            request.Headers.Add(
                DataNameConstants.header_auth_token,
                context.Request.Headers[DataNameConstants.header_auth_token].ToString()
            );
            using var answer = (await http.SendAsync(request)).EnsureSuccessStatusCode();
            // By now the server has carried out the call. Abort cuts the connection without an
            // answer, which the client sees as a network failure.
            if (brings != null && await brings(path))
                await answer.Content.CopyToAsync(context.Response.Body);
            else
                context.Abort();
        });
        Task.Run(() => line.StartAsync()).Wait();
        return line;
    }

    /// <summary>Stands where the server should be, and has a page for everybody.</summary>
    private static WebApplication Proxy()
    {
        var proxy = WebApplication.Create(["--urls=http://127.0.0.1:0", "--Logging:LogLevel:Default=None"]);
        // Answers every path with HTML and status 502, so the client does get an answer, but one
        // it can make no use of.
        proxy.MapFallback(() => Results.Content("<h1>Bad gateway</h1>", "text/html", statusCode: 502));
        Task.Run(() => proxy.StartAsync()).Wait();
        return proxy;
    }

    [Fact]
    public void A_mode_that_is_swept_says_when_it_opens_again()
    {
        LocalizeUtils.Open(Path.Combine(AppContext.BaseDirectory, "Content", "texts"));
        // A start of -1 alone does not shut a mode: the giant below has the same one but is live.
        // Here IsLive is missing and the end of the maintenance lies an hour ahead, which is the
        // time that the message has to name.
        EventSchedule swept = new() { StartTime = -1, EndTimeMaintained = TimeManager.NowInSeconds + 3600 };
        EventOnlineService.Instance.SetData(
            new()
            {
                EventConfig = new()
                {
                    [(int)EventOnlineType.Arena] = swept,
                    [(int)EventOnlineType.WorldBoss] = new() { StartTime = -1, IsLive = true },
                },
            }
        );
        Assert.Matches(@"\d:\d\d", EventOnlineService.Instance.WhatShuts(EventOnlineType.Arena));
        // The giant is awake. Towers need no schedule, the maze does.
        Assert.Null(EventOnlineService.Instance.WhatShuts(EventOnlineType.WorldBoss));
        Assert.Null(EventOnlineService.Instance.WhatShuts(EventOnlineType.Tower));
        Assert.NotNull(EventOnlineService.Instance.WhatShuts(EventOnlineType.Labyrinth));
    }

    [Fact]
    public void The_schedule_opens_events_and_a_new_season_begins_afresh()
    {
        host.Run(() => PlayerService.Instance.SetupTimeAndVerify());
        long now = TimeManager.NowInSeconds;
        // Builds a schedule in which only the season and the end differ. The entry 4242 belongs to
        // no event used here and must not disturb the others.
        EventOnlineConfig Schedule(int season, long end) =>
            new()
            {
                EventConfig = new()
                {
                    [(int)EventOnlineType.Xmas] = new()
                    {
                        SeasonId = season,
                        IsLive = true,
                        StartTime = now - 10,
                        EndTime = end,
                    },
                    [4242] = new(),
                },
            };
        EventOnlineService.Instance.SetData(Schedule(1, now + 1000));
        Assert.True(EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.Xmas));
        var record = EventOnlineService.Instance.GetEventUserData<Events.XmasEventUserData>(EventOnlineType.Xmas)!;
        record.PurchaseBundle(5);
        Player.CurrencyRoamingData.AddMoney(MoneyType.XmasSnowflake, 30, "");
        // The same season, ended five seconds ago. The event's currency is taken away, but the
        // purchases stay on record until another season begins.
        EventOnlineService.Instance.SetData(Schedule(1, now - 5));
        Assert.Equal((1, 0), (record.GetNumberPurchase(5), Player.CurrencyRoamingData.GetMoney(MoneyType.XmasSnowflake)));
        Assert.False(EventOnlineService.Instance.CheckEventOnlineOpen(EventOnlineType.Xmas));
        // Only the new season number clears the purchases. The record is still the object fetched
        // before, so it is emptied in place and not exchanged.
        EventOnlineService.Instance.SetData(Schedule(2, now + 1000));
        Assert.Equal(0, record.GetNumberPurchase(5));
    }

    /// <summary>Finds somebody to fight in the ring, and answers the player's score before that.</summary>
    private int ChooseOpponent()
    {
        var arena = ArenaService.Instance;
        host.Run(() => arena.GetConfig());
        int score = host.Run(() => arena.GetData()).Data!.Score;
        arena.SetNearestEnemy(host.Run(() => arena.BattleFind(wantsOthers: true)).Data[0]);
        return score;
    }

    /// <summary>
    /// Sets the token in two places, the player's data and the header of the requests. Both have to
    /// name the same player, or the data of one would travel under the name of another.
    /// </summary>
    private static void SignIn(string token)
    {
        Player.InfoUserData.AuthToken = token;
        GameClient.Instance.SetHeaderSync(token, GameProviderType.ANDROID, "");
    }

    [View("Tests/hour_hand")]
    private sealed class HourHand : View
    {
        public int Hour { get; private set; }

        /// <summary>
        /// Assigns Hour while the text is put together, so a test can read what the label showed at
        /// the last build.
        /// </summary>
        public override Widget Build() => new Label($"{Hour = TimeManager.Now.Hour}");
    }
}
