using Emberhold.Protocol;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>
/// What the keepers of the game ask of the server. It answers nobody else, whatever their game
/// believes. Players are meant by their number: who has a token can sign in as its player.
/// </summary>
public static class OperatorService
{
    /// <summary>
    /// The server has said in this run that the account is an operator's.
    /// What is shown for it is still refused to everybody else.
    /// </summary>
    public static bool IsKnown { get; private set; }

    public static async Task AskWhoIAm()
    {
        Dictionary<string, string> token = new() { [DataNameConstants.auth_token] = Player.InfoUserData.AuthToken };
        var (code, _) = await GameClient.Instance.Post<long>(HttpConstants.OPGetPlayerId, token);
        IsKnown = HttpConstants.IsSuccess(code);
    }

    /// <summary>The number of a player who told the eight digits of their profile.</summary>
    public static Task<(GameClientCode Code, long Data)> FindPlayer(long publicId) =>
        About<long>(HttpConstants.OPFindPlayer, publicId);

    public static Task<(GameClientCode Code, bool Data)> LockPlayer(long player) =>
        About<bool>(HttpConstants.OPLockPlayer, player);

    public static Task<(GameClientCode Code, bool Data)> UnlockPlayer(long player) =>
        About<bool>(HttpConstants.OPUnlockPlayer, player);

    /// <summary>Null when nobody could tell.</summary>
    public static async Task<bool?> CheckUserBanned(long player) =>
        await About<bool>(HttpConstants.OPIsLocked, player) is (GameClientCode.SUCCESS, var isLocked) ? isLocked : null;

    /// <summary>The player may restore their town again today.</summary>
    public static Task<(GameClientCode Code, bool Data)> ResetLoadPlayer(long player) =>
        About<bool>(HttpConstants.OPResetLoadPlayer, player);

    public static Task<(GameClientCode Code, bool Data)> UpdateArenaScore(long player, int score) =>
        About<bool>(HttpConstants.OPUpdateArenaScore, player, (DataNameConstants.score, $"{score}"));

    public static Task<(GameClientCode Code, bool Data)> CleanCache() =>
        GameClient.Instance.Post<bool>(HttpConstants.OPCleanCache, showLoading: true);

    public static Task<(GameClientCode Code, List<ArenaPlayerRecord>? Data)> ArenaGetReport() =>
        GameClient.Instance.Post<List<ArenaPlayerRecord>>(HttpConstants.OPArenaGetReportHack, showLoading: true);

    public static Task<(GameClientCode Code, bool Data)> ArenaRemoveReport(long player) =>
        About<bool>(HttpConstants.OPArenaRemoveReportHack, player);

    /// <summary>The gift codes that a player has used.</summary>
    public static async Task<(GameClientCode Code, string[] Data)> GetCodeReceived(long player)
    {
        var (code, gifts) = await About<List<GiftCodeCreateItem>>(HttpConstants.OPGetCodeReceived, player);
        return (code, [.. (gifts ?? []).Select(gift => gift.Code)]);
    }

    public static Task<(GameClientCode Code, GiftCodeCreateItem? Data)> CreateGiftCode(GiftCodeCreateItem gift) =>
        !Player.InfoUserData.IsAuthenticated || gift.Data.Count == 0
            ? Task.FromResult((GameClientCode.FORBIDDEN, (GiftCodeCreateItem?)null))
            : GameClient.Instance.Post<GiftCodeCreateItem>(HttpConstants.OPCreateGiftCode, gift, showLoading: true);

    /// <summary>The town that a player saved last, to be looked at.</summary>
    public static async Task<(GameClientCode Code, BaseUserData? Data)> LoadDataPlayer(long player)
    {
        var (code, backup) = await About<ParamBackupData>(HttpConstants.OPLoadDataPlayer, player);
        if (!HttpConstants.IsSuccess(code))
            return (code, null);
        return PlayerService.Unpack(backup?.Data) is { } data ? (code, data) : (GameClientCode.NOT_FOUND, null);
    }

    /// <summary>Puts a town in the place of the one that a player saved last. It alone gets through while another town is open.</summary>
    public static Task<(GameClientCode Code, bool Data)> SaveOverrideDataPlayer(long player, BaseUserData data)
    {
        var (client, backup) = (GameClient.Instance, PlayerService.Pack(data) with { PlayerId = player });
        bool rested = !client.CanRequest;
        client.CanRequest = true;
        // A request that has begun goes on, whatever is said later.
        var asked = client.Post<bool>(HttpConstants.OPSaveOverrideDataPlayer, backup, showLoading: true);
        client.CanRequest = !rested;
        return asked;
    }

    private static Task<(GameClientCode Code, T? Data)> About<T>(
        string path,
        long player,
        params (string Name, string Value)[] more
    ) =>
        GameClient.Instance.Post<T>(
            path,
            more.Prepend((DataNameConstants.player_id, $"{player}")).ToDictionary(),
            showLoading: true
        );
}
