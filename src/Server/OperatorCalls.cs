/*
 * Carries out what operators do for players: locking, finding, mending backups, arena scores, gift
 * codes and reports. Most methods first turn the call's player_id into an account with the private
 * Find, which refuses unknown ones, and then work on the call's Db. Nothing here checks who is
 * calling: GameServer's table does that by wrapping these methods in Operator, all but Report.
 * Lock and Unlock belong to an instance because they need the server's WorldBossCalls; the others
 * are static.
 */
using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>What the keepers of the server do for players, and about them. Only reports are open to everybody.</summary>
internal sealed class OperatorCalls(WorldBossCalls boss)
{
    /// <summary>
    /// The reporter is the account that signed in, never a field of the call. Nobody can report
    /// themselves, and a repeated report adds no row but is answered with true as well.
    /// </summary>
    public static async Task<object?> Report(Call call)
    {
        long reported = (await Find(call)).Id;
        if (reported == call.Player.Id)
            throw new Refusal(GameClientCode.ERROR_PARAM);
        await call.Db.Run(
            "INSERT INTO reports (player, reporter) VALUES ($1, $2) ON CONFLICT DO NOTHING",
            reported,
            call.Player.Id
        );
        return true;
    }

    public static async Task<object?> Reports(Call call) => await ArenaCalls.Reported(call);

    /// <summary>
    /// False when there was no report about the player.
    /// </summary>
    public static async Task<object?> RemoveReports(Call call) =>
        await call.Db.Run("DELETE FROM reports WHERE player = $1", (await Find(call)).Id) > 0;

    public Task<object?> Lock(Call call) => Lock(call, isLocked: true);

    public Task<object?> Unlock(Call call) => Lock(call, isLocked: false);

    /// <summary>The number of a player who told their public one. Among a million some have the same: nobody may be taken for another.</summary>
    public static async Task<object?> FindPlayer(Call call) =>
        await call.Db.Read(
            "SELECT id FROM players WHERE number = $1 AND token IS NOT NULL LIMIT 2",
            row => row.Long(0),
            call.Number(DataNameConstants.player_id)
        ) switch
        {
            [var only] => only,
            [] => throw new Refusal(GameClientCode.NOT_EXIST),
            _ => throw new Refusal(GameClientCode.EXIST),
        };

    /// <summary>
    /// The table holds fingerprints, so the token asked about is turned into one before the
    /// comparison.
    /// </summary>
    public static async Task<object?> PlayerOf(Call call) =>
        await call.Db.Number(
            "SELECT id FROM players WHERE token = $1",
            Account.Fingerprint(call.Field(DataNameConstants.auth_token))
        );

    public static async Task<object?> IsLocked(Call call) => (await Find(call)).IsLocked;

    /// <summary>
    /// With restored at 0 the last restore lies more than a day back, so PlayerCalls.Restore starts
    /// counting from none again.
    /// </summary>
    public static async Task<object?> ResetRestores(Call call) =>
        await call.Db.Run("UPDATE players SET restores = 0, restored = 0 WHERE id = $1", (await Find(call)).Id) > 0;

    /// <summary>
    /// Unlike a player's own Restore this neither counts as one nor marks the backup as restored.
    /// </summary>
    public static async Task<object?> LoadData(Call call) =>
        new ParamBackupData
        {
            Data = await PlayerCalls.BackupOf(call.Db, (await Find(call)).Id) ?? throw new Refusal(GameClientCode.DATA_NULL),
        };

    public static async Task<object?> SaveData(Call call)
    {
        var backup = call.Record<ParamBackupData>();
        if (await Account.Find(call.Db, backup.PlayerId) is not { Id: var player })
            throw new Refusal(GameClientCode.NOT_EXIST);
        // What an operator has mended stands for all that the player had reached.
        backup.Progress = Math.Max(
            backup.Progress,
            await call.Db.Number("SELECT progress FROM backups WHERE player = $1", player)
        );
        // SaveBackup later keeps this backup as the one before only if its progress is no less
        // than that of the one already kept. If the player had 40 and the operator sent 10, 40 is
        // stored; with 10 the player's next save would drop the mended backup.
        return await PlayerCalls.SaveBackup(call.Db, player, backup, call.Now);
    }

    public static async Task<object?> UpdateArenaScore(Call call)
    {
        // Clamped before the cast, which could wrap round: 5,000,000,000 becomes 100,000, and -5
        // becomes 0.
        int score = (int)Math.Clamp(call.Number(DataNameConstants.score), 0, 100_000);
        // Whoever has never been in the ring has no score there.
        if (await ArenaCalls.SetScore(call.Db, (await Find(call)).Id, score) == 0)
            throw new Refusal(GameClientCode.NOT_EXIST);
        return true;
    }

    public static async Task<object?> CreateGiftCode(Call call)
    {
        var gift = call.Record<GiftCodeCreateItem>();
        // Whoever writes null gets past what the record says.
        gift.Code = (gift.Code ?? "").Trim().ToUpperInvariant();
        // The length is that of the trimmed code. The pattern on Count also catches a missing
        // list, so Contains is reached only when there is one. Number is how many players may
        // claim the code, hence at least 1.
        if (
            gift.Code.Length is < 3 or > 40
            || gift.Code.Contains('\0')
            || gift.Number < 1
            || gift.Data?.Count is not (>= 1 and <= 50)
            || gift.Data.Contains(null!)
        )
            throw new Refusal(GameClientCode.ERROR_PARAM);
        // The code is stored in capitals because ClaimGiftCode looks it up so. The expiry is read
        // as UTC whatever its kind says: 12:00 means 12:00 UTC, not the server's local noon.
        int made = await call.Db.Run(
            "INSERT INTO gift_codes (code, number, data, created, expires) VALUES ($1, $2, $3, $4, $5) ON CONFLICT DO NOTHING",
            gift.Code,
            gift.Number,
            JsonSerializer.Serialize(gift.Data, Wire.Json),
            call.Now,
            new DateTimeOffset(DateTime.SpecifyKind(gift.TimeExpired, DateTimeKind.Utc)).ToUnixTimeSeconds()
        );
        // No row means that the code was there already; the old gift stays as it was.
        if (made == 0)
            throw new Refusal(GameClientCode.EXIST);
        gift.TokenCreate = null;
        return gift;
    }

    /// <summary>
    /// Lists what the player has claimed, expired codes included. The gifts are read with the same
    /// Wire.Json that CreateGiftCode wrote them with.
    /// </summary>
    public static async Task<object?> CodesOf(Call call) =>
        await call.Db.Read(
            "SELECT code, number, data, created, expires FROM gift_codes WHERE code IN (SELECT code FROM gift_claims WHERE player = $1)",
            row => new GiftCodeCreateItem
            {
                Code = row.Text(0)!,
                Number = row.Int(1),
                Data = JsonSerializer.Deserialize<List<GiftCodeItem>>(row.Text(2)!, Wire.Json)!,
                TimeCreated = row.Time(3),
                TimeExpired = row.Time(4),
            },
            (await Find(call)).Id
        );

    /// <summary>Nobody is ranked or found who is locked.</summary>
    private async Task<object?> Lock(Call call, bool isLocked)
    {
        long player = (await Find(call)).Id;
        await call.Db.Run("UPDATE players SET locked = $2 WHERE id = $1", player, isLocked ? 1 : 0);
        // The boss ranking has a locked column of its own, by which Places counts, so changing
        // players alone isn't enough. Open isn't told the new state, so the update of players has
        // to come before it.
        await ArenaCalls.Open(call.Db, player);
        await boss.Lock(call, player, isLocked);
        return true;
    }

    /// <summary>
    /// The player the call is about, not the one who makes it, who is call.Player. Never null, so
    /// callers can take the Id at once.
    /// </summary>
    private static async Task<Account> Find(Call call) =>
        await Account.Find(call.Db, call.Number(DataNameConstants.player_id)) ?? throw new Refusal(GameClientCode.NOT_EXIST);
}
