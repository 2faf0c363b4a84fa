using Emberhold.Backend;
using Emberhold.Protocol;
using Emberhold.Teams;

namespace Emberhold.Modes.Arena;

/// <summary>
/// The arena on the server: the season, the player's record, opponents, results.
/// What was fetched is kept until a season ends or <see cref="CleanCache"/>.
/// </summary>
public sealed class ArenaService : Singleton<ArenaService>
{
    private const int Offered = 5;

    public ArenaServerData? YourData { get; set; }
    public ArenaConfigData? ConfigData { get; private set; }
    public List<ArenaServerData> SeasonData { get; private set; } = [];

    /// <summary>The opponent of the next fight.</summary>
    public ArenaServerData? NearestEnemy { get; private set; }

    private static ArenaUserData Record => Player.ArenaUserData;

    public void CleanCache() => (YourData, ConfigData) = (null, null);

    public void CleanCacheYourData() => YourData = null;

    public bool CheckIsMe(long playerId) => YourData?.PlayerId == playerId;

    public Task<(GameClientCode Code, ArenaConfigData? Data)> GetConfig() =>
        Online.Calendar(HttpConstants.ArenaGetConfig, ConfigData, Record.SeasonId, showLoading: false, data =>
        {
            ConfigData = data;
            Record.SetData(data.SeasonCurrent, data.StartTime);
        });

    public async Task<(GameClientCode Code, ArenaServerData? Data)> GetData()
    {
        // That of the last season stays until the new one is there: a fight may begin meanwhile.
        if (YourData == null || ConfigData is { } now && now.SeasonCurrent != YourData.Season)
        {
            var (code, data) = await GameClient.Instance.Post<ArenaServerData>(HttpConstants.ArenaGetPlayer);
            if (!HttpConstants.IsSuccess(code) || data == null)
                return (code, data);
            (YourData, Record.PlayerId) = (data, data.PlayerId);
            if (data.IsLocked)
                Player.InfoUserData.IsLocked = true;
        }
        YourData.CalculateIndex(SeasonData);
        return (GameClientCode.SUCCESS, YourData);
    }

    /// <summary>Whether others see something else of the player than there is.</summary>
    public bool CheckAndUpdateYourData(ArenaServerData? record)
    {
        if (record == null)
            return true;
        var now = PlayerService.Profile();
        return !record.Shows(now)
            || now.PowerDefense > 0 && now.PowerDefense != record.PowerDefense
            || now.PowerAttack > 0 && now.PowerAttack != record.PowerAttack;
    }

    public void UpdatePlayerInfo(BaseServerUserData profile)
    {
        if (YourData is not { } own)
            return;
        own.Take(profile);
        own.PowerDefense = profile.PowerDefense;
        own.PowerAttack = profile.PowerAttack;
    }

    /// <summary>Uploads the defence team when it isn't the one that others fight.</summary>
    public async Task<GameClientCode> UpdateTeamDefense(TeamData team)
    {
        if (!Player.InfoUserData.IsAuthenticated)
            return GameClientCode.REQUIRE_AUTHENTICATION;
        if (YourData is not { } own)
            return GameClientCode.NOT_INITIALIZE;
        UpdatePlayerInfo(PlayerService.Profile());
        byte[]? known = own.HeroDefenseData;
        own.SetTeamDefenseData(team);
        var (code, _) = await GameClient.Instance.Post<bool>(HttpConstants.ArenaUpdateDefendFormation, own);
        if (!HttpConstants.IsSuccess(code))
            own.HeroDefenseData = known;
        return code;
    }

    /// <summary>The season's best, in order.</summary>
    public async Task<(GameClientCode Code, List<ArenaServerData>? Data)> GetSeason()
    {
        var (code, list) = await GameClient.Instance.Post<List<ArenaServerData>>(HttpConstants.ArenaGetSeason);
        if (!HttpConstants.IsSuccess(code) || list is not { Count: > 0 })
            return (code, list);
        SeasonData = [.. list.Where(entry => !entry.IsLocked).OrderByDescending(entry => entry.Score)];
        for (int i = 0; i < SeasonData.Count; i++)
            SeasonData[i].Index = i + 1;
        if (YourData is not { } own)
            return (code, SeasonData);
        if (SeasonData.Find(entry => entry.PlayerId == own.PlayerId) is { } fresher)
            own.Score = fresher.Score;
        NoteMedal(own);
        Record.AwaitsPlace = false;
        return (code, SeasonData);
    }

    /// <summary>
    /// Remembers the medal that the season will pay, also for who stands behind the list. A clock
    /// that is a little slow still counts this season when the list is about the next one.
    /// </summary>
    private void NoteMedal(ArenaServerData own)
    {
        own.CalculateIndex(SeasonData);
        if (
            ConfigData is { } season
            && TimeManager.NowInSeconds < season.GetTimeNextSeason()
            && SeasonData.TrueForAll(entry => entry.Season == season.SeasonCurrent)
        )
            Record.LastRank = ArenaModal.RankOf(own);
    }

    /// <summary>Five opponents, the strongest first: those of the last search, unless others are wanted.</summary>
    public async Task<(GameClientCode Code, List<ArenaServerData> Data)> BattleFind(bool wantsOthers, bool showLoading = false)
    {
        var wish = new ArenaFindPlayerParam
        {
            ArenaFindPlayerIdData = wantsOthers ? null : Record.ArenaFindPlayerIdData,
            ListIgnore = Record.ArenaListIgnoreData,
        };
        var (code, found) = await GameClient.Instance.Post<List<ArenaServerData>>(
            HttpConstants.ArenaBattleFind,
            wish,
            showLoading
        );
        if (!HttpConstants.IsSuccess(code) || found == null)
            return (code, []);
        found.RemoveAll(entry => CheckIsMe(entry.PlayerId) || entry.PlayerId == NearestEnemy?.PlayerId);
        GameRandom.Looks.Shuffle(found);
        found = [.. found.Take(Offered).OrderByDescending(entry => entry.PowerDefense)];
        Record.ArenaFindPlayerIdData = [.. found.Select(entry => entry.PlayerId)];
        return (code, found);
    }

    public Task<(GameClientCode Code, List<ArenaBattleHistory>? Data)> GetBattleHistory(bool showLoading = false) =>
        GameClient.Instance.Post<List<ArenaBattleHistory>>(HttpConstants.ArenaGetHistory, showLoading: showLoading);

    public Task<(GameClientCode Code, ArenaServerData? Data)> GetPlayerInfo(long playerId, bool showLoading = false) =>
        playerId > 0 && Player.InfoUserData.IsAuthenticated
            ? GameClient.Instance.Post<ArenaServerData>(HttpConstants.ArenaGetPlayerInfo, PlayerField(playerId), showLoading)
            : Task.FromResult((GameClientCode.REQUIRE_AUTHENTICATION, default(ArenaServerData)));

    public async Task<(GameClientCode Code, ArenaUpdateScoreResult? Data)> UpdateScore(
        ArenaBattleHistory fight,
        bool showLoading = false
    )
    {
        var (code, result) = await GameClient.Instance.Post<ArenaUpdateScoreResult>(
            HttpConstants.ArenaUpdateScore,
            fight,
            showLoading
        );
        if (!HttpConstants.IsSuccess(code) || result == null)
            return (code, result);
        if (YourData is { } own)
        {
            own.Score = result.Score;
            NoteMedal(own);
        }
        this.PostEvent(EventDispatcherIDs.ArenaPoint, result.Score);
        PlayerService.Instance.UpdateInfo().Forget();
        return (code, result);
    }

    /// <summary>
    /// Tells the end of a fight that the server hasn't heard. One that began and never came to an end counts as lost.
    /// Then the place is asked for until it comes: the player may not look into the ring again before the season ends.
    /// Answers what stands in the way of the result, if something does.
    /// </summary>
    public async Task<GameClientCode> CheckUpdateScore()
    {
        if (Online.IsFighting(ModeType.Arena))
            return GameClientCode.SUCCESS;
        if (Record.NearestPlayerIdFight >= 0)
        {
            // When the server answers, somebody else may have told it, and the next fight may be on.
            var (opponent, report, hasWon) = (Record.NearestPlayerIdFight, Record.NearestReport, Record.HasWonNearest);
            var code = await Online.Tell(() => UpdateScore(opponent, report, hasWon));
            if (!HttpConstants.IsSuccess(code))
                return code;
            Record.AwaitsPlace = true;
            if (Record.NearestReport == report)
                Record.CheckAndResetNearestPlayerId();
        }
        if (Record.AwaitsPlace && HttpConstants.IsSuccess((await GetConfig()).Code) && (await GetData()).Data != null)
            await GetSeason();
        return GameClientCode.SUCCESS;
    }

    private async Task<GameClientCode> UpdateScore(long opponentId, long report, bool hasWon)
    {
        var (code, opponent) = await GameClient.Instance.Post<ArenaServerData>(
            HttpConstants.ArenaGetSeasonPlay,
            PlayerField(opponentId)
        );
        if (opponent == null)
            return code switch
            {
                // Against somebody who is gone nothing can be won or lost any more.
                GameClientCode.NOT_EXIST => GameClientCode.SUCCESS,
                GameClientCode.SUCCESS => GameClientCode.FAIL,
                _ => code,
            };
        ArenaBattleHistory fight = new(opponent)
        {
            Report = report,
            IsWin = hasWon,
            Time = TimeManager.NowInSeconds,
        };
        return (await UpdateScore(fight)).Code;
    }

    public void SetNearestEnemy(ArenaServerData opponent) => NearestEnemy = opponent;

    public void StartBattle() => Record.SetNearestPlayerId(NearestEnemy?.PlayerId ?? -1);

    public void EndBattle()
    {
        CleanFindData();
        Record.CheckAndResetNearestPlayerId();
    }

    public static void CleanFindData() => Record.ArenaFindPlayerIdData = [];

    private static Dictionary<string, string> PlayerField(long id) => new() { [DataNameConstants.player_id] = $"{id}" };
}
