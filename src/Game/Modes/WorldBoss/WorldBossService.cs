using System.Text.Json.Serialization;
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Modes.Arena;
using Emberhold.Protocol;
using Emberhold.Teams;
using Emberhold.Units;

namespace Emberhold.Modes.WorldBoss;

/// <summary>A player before the world boss, with their places in both rankings.</summary>
public sealed class WorldBossServerData : WorldBossPlayerRecord
{
    [JsonIgnore]
    public int IndexTotal { get; set; }

    [JsonIgnore]
    public int IndexSingle { get; set; }

    /// <summary>A copy of the team at each reading; null without one that can be read.</summary>
    public TeamData? GetTeamAttackData() => ArenaServerData.Unpack(HeroAttackData);

    public void SetTeamAttackData(TeamData? team) => HeroAttackData = team?.Pack();
}

/// <summary>The world boss on the server: the season with its stronger heroes, scores, rankings.</summary>
public sealed class WorldBossService : Singleton<WorldBossService>
{
    public WorldBossServerData? YourData { get; private set; }
    public WorldBossConfigData? ConfigData { get; set; }
    public List<WorldBossServerData> TotalDmgRanking { get; private set; } = [];
    public List<WorldBossServerData> SingleDmgRanking { get; private set; } = [];

    private static WorldBossUserData Record => Player.WorldBossUserData;
    private static FormationData Formation => Player.FormationUserData.GetFormationData(FormationType.WorldBoss);

    public void CleanCache() => (YourData, ConfigData) = (null, null);

    public void CleanCacheYourData() => YourData = null;

    public void CleanCacheRankingData() => (TotalDmgRanking, SingleDmgRanking) = ([], []);

    public bool CheckResetNewSeason() =>
        ConfigData is { } known && known.SeasonCurrent != known.SeasonAt(TimeManager.NowInSeconds);

    /// <summary>The heroes who are stronger this season.</summary>
    public IReadOnlyList<int> BuffHero => ConfigData?.HeroBuff is { } buff ? [.. buff.Take(2)] : [];

    /// <summary>What makes them stronger: triples of stat, value and layer behind the heroes; a last one may be short.</summary>
    public IReadOnlyList<BuffStatConfig> BuffStats =>
        ConfigData?.HeroBuff is not { Length: > 2 } buff
            ? []
            :
            [
                .. buff.Skip(2)
                    .Chunk(3)
                    .Select(part => new BuffStatConfig(
                        (StatType)part[0],
                        part.ElementAtOrDefault(1),
                        (StatModifyType)part.ElementAtOrDefault(2)
                    )),
            ];

    public Task<(GameClientCode Code, WorldBossConfigData? Data)> GetConfig(bool showLoading = false) =>
        Online.Calendar(HttpConstants.WorldBossGetConfig, ConfigData, Record.SeasonId, showLoading, data =>
        {
            ConfigData = data;
            Record.SetData(data.SeasonCurrent, data.StartTime);
        });

    public async Task<(GameClientCode Code, WorldBossServerData? Data)> GetData(bool showLoading = false)
    {
        if (YourData != null)
            return (GameClientCode.SUCCESS, YourData);
        var (code, data) = await GameClient.Instance.Post<WorldBossServerData>(
            HttpConstants.WorldBossGetPlayer,
            showLoading: showLoading
        );
        if (!HttpConstants.IsSuccess(code) || data == null)
            return (code, data);
        // Each server has numbers of its own.
        (YourData, Record.PlayerId) = (data, data.PlayerId);
        (Record.BestScore, Record.TotalScore) = (data.BestScore, data.TotalScore);
        if (data.IsLocked)
            Player.InfoUserData.IsLocked = true;
        return (code, data);
    }

    /// <summary>Whether others see something else of the player than there is.</summary>
    public static bool CheckAndUpdateYourData(WorldBossServerData? record) => record?.Shows(PlayerService.Profile()) != true;

    public async Task<GameClientCode> UpdateTeam(TeamData team)
    {
        if (!Player.InfoUserData.IsAuthenticated)
            return GameClientCode.REQUIRE_AUTHENTICATION;
        if (YourData is not { } own)
            return GameClientCode.NOT_INITIALIZE;
        own.Take(PlayerService.Profile());
        own.PowerDefense = Formation.Power;
        byte[]? known = own.HeroAttackData;
        own.SetTeamAttackData(team);
        var (code, _) = await GameClient.Instance.Post<bool>(HttpConstants.WorldBossUpdateFormation, own);
        if (!HttpConstants.IsSuccess(code))
            own.HeroAttackData = known;
        return code;
    }

    public async Task<GameClientCode> GetRankingSeasonData(bool showLoading = false)
    {
        var (code, data) = await GameClient.Instance.Post<WorldBossRanking<WorldBossServerData>>(
            HttpConstants.WorldBossGetRankingSeason,
            showLoading: showLoading
        );
        if (!HttpConstants.IsSuccess(code) || data == null)
            return code;
        SingleDmgRanking =
        [
            .. data.BestScoreRankings.OrderByDescending(entry => entry.BestScore).ThenBy(entry => entry.TimeUpdated),
        ];
        TotalDmgRanking =
        [
            .. data.TotalScoreRankings.OrderByDescending(entry => entry.TotalScore).ThenBy(entry => entry.TimeUpdated),
        ];
        for (int i = 0; i < SingleDmgRanking.Count; i++)
            SingleDmgRanking[i].IndexSingle = i + 1;
        for (int i = 0; i < TotalDmgRanking.Count; i++)
            TotalDmgRanking[i].IndexTotal = i + 1;
        if (YourData is not { } own)
            return code;
        // The places that the season will pay, also for who stands behind the lists.
        (own.IndexSingle, own.IndexTotal) = (data.OwnBestPlace, data.OwnTotalPlace);
        KeepPlaces(own);
        Record.AwaitsPlaces = false;
        if (SingleDmgRanking.Find(entry => entry.PlayerId == own.PlayerId) is { } best)
            own.BestScore = best.BestScore;
        if (TotalDmgRanking.Find(entry => entry.PlayerId == own.PlayerId) is { } total)
            own.TotalScore = total.TotalScore;
        return code;
    }

    /// <summary>What a running season will pay the player for, once it is over. First the last one is paid.</summary>
    private void KeepPlaces(WorldBossServerData own)
    {
        if (
            own.PlayerId != Record.PlayerId
            || Record.IsNewSeason
            || ConfigData is not { } season
            || TimeManager.NowInSeconds >= season.GetTimeNextSeason()
        )
            return;
        var table = Tables.GetData<WorldBossRankingConfig>();
        if (own.IndexSingle > 0)
            (Record.LastBestRank, Record.IndexBestRank) = (table.RankOf(own.IndexSingle, isTotal: false), own.IndexSingle);
        if (own.IndexTotal > 0)
            (Record.LastTotalRank, Record.IndexTotalRank) = (table.RankOf(own.IndexTotal, isTotal: true), own.IndexTotal);
    }

    public Task<(GameClientCode Code, WorldBossServerData? Data)> GetPlayerInfo(long playerId, bool showLoading = false) =>
        playerId > 0 && Player.InfoUserData.IsAuthenticated
            ? GameClient.Instance.Post<WorldBossServerData>(
                HttpConstants.WorldBossGetPlayerInfo,
                new Dictionary<string, string> { [DataNameConstants.player_id] = $"{playerId}" },
                showLoading
            )
            : Task.FromResult((GameClientCode.REQUIRE_AUTHENTICATION, default(WorldBossServerData)));

    /// <summary>What a fight's report says beside the score: who fought, and what is left of the day's tickets.</summary>
    public static WorldBossUpdateScoreExtra GetDataScoreExtra(long score)
    {
        var (inventory, rules) = (Player.InventoryUserData, Tables.GetData<WorldBossModeConfig>().GetWorldBossConfig);
        return new()
        {
            Score = score,
            Report = Record.NearestReport,
            TicketRemain = rules.TicketFee + rules.TicketAds - Record.NumbChallenge,
            TimeNewDay = Player.DailyUserData.TimeResetNewDay,
            ShortTeam =
            [
                .. Formation.TeamHeroes.Where(id => id > 0).SelectMany(id => new[] { id, inventory.GetHero(id)?.Level ?? 1 }),
                .. Formation.EidolonIds.Where(id => id > 0).SelectMany(id => new[] { id, inventory.GetEidolon(id)?.Level ?? 1 }),
            ],
        };
    }

    public async Task<(GameClientCode Code, WorldBossUpdateScoreResult? Data)> UpdateScoreExtra(
        WorldBossUpdateScoreExtra report,
        bool showLoading = false
    )
    {
        var (code, result) = await GameClient.Instance.Post<WorldBossUpdateScoreResult>(
            HttpConstants.WorldBossUpdateScoreExtra,
            report,
            showLoading
        );
        if (!HttpConstants.IsSuccess(code) || result == null)
            return (code, result);
        (Record.BestScore, Record.TotalScore) = (result.BestScore, result.TotalScore);
        if (YourData is { } own)
            (own.BestScore, own.TotalScore) = (result.BestScore, result.TotalScore);
        return (code, result);
    }

    /// <summary>
    /// Reports a score that the server never confirmed. It stays until the server has answered. Then the places are
    /// noted that it has brought, and asked for until they come: the player may not look at the giant again before
    /// the season ends. Answers what stands in the way of the score, if something does.
    /// </summary>
    public async Task<GameClientCode> CheckUpdateScore(bool showLoading = false)
    {
        if (!Record.IsOwed)
            return GameClientCode.SUCCESS;
        var (code, season) = await GetConfig(showLoading);
        if (season == null)
            return code;
        // The calendar has put away a score whose season is over: it never counts in the new one.
        if (Record.NearestScore > 0)
        {
            var report = GetDataScoreExtra(Record.NearestScore);
            code = await Online.Tell(async () => (await UpdateScoreExtra(report, showLoading)).Code);
            if (!HttpConstants.IsSuccess(code))
                return code;
            Record.AwaitsPlaces = true;
            // The next fight may have ended before the server answered.
            if (Record.NearestReport == report.Report)
                Record.NearestScore = -1;
        }
        if (Record.AwaitsPlaces && (await GetData(showLoading)).Data != null)
            await GetRankingSeasonData(showLoading);
        return code;
    }
}
