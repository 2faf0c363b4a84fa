/*
 * Defines what client and server must agree on: result codes, paths, header and field names, the
 * envelope of an answer and the JSON options. An answer carries its code as a plain number, which
 * HttpDefaultParams turns back into a GameClientCode.
 */
using System.Text.Json;

namespace Emberhold.Protocol;

/// <summary>What the server answers, and what the client itself reports when no answer came.</summary>
public enum GameClientCode
{
    /// <summary>
    /// The values follow from the order, from FAIL as 0 and SUCCESS as 1 to CODE_USER_CHEAT as 31,
    /// and answers carry the number. Inserting or moving a name would change the meaning of those
    /// after it, so new ones belong at the end.
    /// </summary>
    FAIL,
    SUCCESS,
    REQUIRE_AUTHENTICATION,
    ERROR_PARAM,
    HEADER_ERROR,
    SERIALIZE_DATA_FAIL,
    DATA_NULL,
    NOT_FOUND,
    DATABASE_ERROR,
    DATA_IS_RECEIVED,
    USER_LOCK,
    ERROR_TIME,
    NOT_ENOUGH_CURRENCY,
    NOT_AVAILABLE,
    EXIST,
    NOT_EXIST,
    NOT_IMPLEMENT,
    LIMIT_NUMBER,
    DESERIALIZE_DATA_FAIL,
    NOT_INITIALIZE,
    NOT_ENOUGH,
    INTERNAL_SERVER_ERROR,
    FORBIDDEN,
    CANCELED,
    NOT_ENOUGH_REMAIN,
    CODE_COMPLETE,
    CODE_NOT_COMPLETE,
    IS_OPERATOR,
    SERVER_MAINTAIN,
    CODE_CAN_NOT_AUTHENTICATION,
    CODE_LIMIT_REACHED,
    CODE_USER_CHEAT,
}

/// <summary>Where a player's identity comes from.</summary>
public enum GameProviderType
{
    /// <summary>
    /// Numbered by order as well; ANDROID is 0 and therefore what an unset value reads as.
    /// </summary>
    ANDROID,
    IOS,
    ANDROID_PREMIUM,
}

/// <summary>The paths behind the server's address.</summary>
public static class HttpConstants
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so both sides need rebuilding after
    /// a change. Search by the text rather than the name: OPAutoCkPlayer stands for
    /// op-auto-lock-player.
    /// </summary>
    public const string GetTime = "get-time",
        RemoteConfig = "remote-config",
        ClaimGiftCode = "claim-gift-code",
        BackupData = "backup-data",
        RestoreData = "restore-data",
        PlayerUpdateInfo = "player-update-info",
        LabyrinthGetConfig = "labyrinth-get-config",
        ArenaGetConfig = "arena-get-config",
        ArenaGetPlayer = "arena-get-player",
        ArenaGetSeason = "arena-get-season",
        ArenaUpdateScore = "arena-update-score",
        ArenaGetHistory = "arena-get-history",
        ArenaBattleFind = "arena-battle-find",
        ArenaGetSeasonPlay = "arena-get-season-player",
        ArenaUpdateDefendFormation = "arena-update-defend-formation",
        ArenaGetPlayerInfo = "arena-get-player-info",
        WorldBossGetPlayer = "world-boss-get-player",
        WorldBossGetConfig = "world-boss-get-config",
        WorldBossGetRankingSeason = "world-boss-get-ranking-season",
        WorldBossUpdateFormation = "world-boss-update-formation",
        WorldBossGetPlayerInfo = "world-boss-get-player-info",
        WorldBossUpdateScoreExtra = "world-boss-update-score-extra",
        OPCleanCache = "op-clean-cache",
        OPLockPlayer = "op-lock-player",
        OPIsLocked = "op-is-locked",
        OPFindPlayer = "op-find-player",
        OPUnlockPlayer = "op-unlock-player",
        OPAutoCkPlayer = "op-auto-lock-player",
        OPLoadDataPlayer = "op-load-data-player",
        OPSaveOverrideDataPlayer = "op-save-data-player",
        OPCreateGiftCode = "op-create-gift-code",
        OPUpdateArenaScore = "op-update-arena-score-player",
        OPGetPlayerId = "op-get-player-id",
        OPResetLoadPlayer = "op-reset-load-player",
        OPGetCodeReceived = "op-get-code-received",
        OPArenaGetReportHack = "op-arena-get-report-hack",
        OPArenaReportHack = "op-arena-report-hack",
        OPArenaRemoveReportHack = "op-arena-remove-report-hack";

    public static bool IsSuccess(GameClientCode code) => code == GameClientCode.SUCCESS;
}

/// <summary>The names of headers and form fields.</summary>
public static class DataNameConstants
{
    /// <summary>
    /// Headers are written with hyphens and fields with underscores, so header_auth_token and
    /// auth_token are different texts and can't stand in for each other.
    /// </summary>
    public const string header_auth_token = "auth-token",
        header_auth_provider = "auth-provider",
        header_client_key = "client-key",
        auth_token = "auth_token",
        auth_provider = "auth_provider",
        code = "code",
        is_missing = "is_missing",
        player_id = "player_id",
        score = "score",
        load_cheat = "load_cheat";
}

/// <summary>Every answer: a code, and data where there are any.</summary>
public sealed record HttpDefaultParams<T>(
    [property: JsonPropertyName("code"), JsonRequired] int Code,
    [property: JsonPropertyName("data")] T? Data
)
{
    /// <summary>
    /// The cast checks nothing: a number without a name, such as 99, is kept and simply isn't a
    /// success. An answer that lacks the code fails to parse, because JsonRequired keeps it from
    /// passing as 0, which is FAIL.
    /// </summary>
    [JsonIgnore]
    public GameClientCode ClientCode => (GameClientCode)Code;

    /// <summary>
    /// Derived from the code and kept out of the JSON. Success doesn't promise data, so Data still
    /// needs its own null check.
    /// </summary>
    [JsonIgnore]
    public bool IsSuccess => ClientCode == GameClientCode.SUCCESS;
}

/// <summary>How both sides write JSON.</summary>
public static class Wire
{
    /// <remarks>What is missing is left out: a "no" to a call that answers a number has no number.</remarks>
    public static readonly JsonSerializerOptions Json = new()
    {
        MaxDepth = 32,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };
}
