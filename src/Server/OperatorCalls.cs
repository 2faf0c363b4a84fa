using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>What the keepers of the server do for players, and about them. Only reports are open to everybody.</summary>
internal sealed class OperatorCalls(Store store, ArenaCalls arena)
{
    public object? Report(Call call)
    {
        long reported = Find(call).Id;
        if (reported == call.Player.Id) throw new Refusal(GameClientCode.ERROR_PARAM);
        store.Run("INSERT INTO reports VALUES ($0, $1) ON CONFLICT DO NOTHING", reported, call.Player.Id);
        return true;
    }

    public object? Reports(Call call) => arena.Where("p.id IN (SELECT player FROM reports)");

    public object? RemoveReports(Call call) => store.Run("DELETE FROM reports WHERE player = $0", Find(call).Id) > 0;

    public object? Lock(Call call) => store.Run("UPDATE players SET locked = 1 WHERE id = $0", Find(call).Id) > 0;

    public object? Unlock(Call call) => store.Run("UPDATE players SET locked = 0 WHERE id = $0", Find(call).Id) > 0;

    /// <summary>The number of a player who told their public one.</summary>
    public object? FindPlayer(Call call)
    {
        long wanted = call.Number(DataNameConstants.player_id);
        return store.Read("SELECT id, token FROM players WHERE token IS NOT NULL", row => (Id: row.GetInt64(0), Print: row.GetString(1)))
            .Where(player => PublicId.Of(Convert.FromHexString(player.Print)) == wanted).Select(player => (long?)player.Id).FirstOrDefault() ?? throw new Refusal(GameClientCode.NOT_EXIST);
    }

    public object? IsLocked(Call call) => Find(call).IsLocked;

    public object? ResetRestores(Call call) => store.Run("UPDATE players SET restores = 0, restored = 0 WHERE id = $0", Find(call).Id) > 0;

    public object? LoadData(Call call) => new ParamBackupData { Data = PlayerCalls.BackupOf(store, Find(call).Id) ?? throw new Refusal(GameClientCode.DATA_NULL) };

    public object? SaveData(Call call)
    {
        var backup = call.Record<ParamBackupData>();
        if (store.Find(backup.PlayerId) is not { Id: var player }) throw new Refusal(GameClientCode.NOT_EXIST);
        return PlayerCalls.SaveBackup(store, player, backup.Data, call.Now);
    }

    public object? UpdateArenaScore(Call call)
    {
        arena.SetScore(Find(call).Id, (int)Math.Clamp(call.Number(DataNameConstants.score), 0, 100_000));
        return true;
    }

    public object? CreateGiftCode(Call call)
    {
        var gift = call.Record<GiftCodeCreateItem>();
        // Whoever writes null gets past what the record says.
        gift.Code = (gift.Code ?? "").Trim().ToUpperInvariant();
        if (gift.Code.Length is < 3 or > 40 || gift.Number < 1 || gift.Data?.Count is not (>= 1 and <= 50) || gift.Data.Contains(null!)) throw new Refusal(GameClientCode.ERROR_PARAM);
        int made = store.Run("INSERT INTO gift_codes VALUES ($0, $1, $2, $3, $4) ON CONFLICT DO NOTHING", gift.Code, gift.Number, JsonSerializer.Serialize(gift.Data, Wire.Json),
            call.Now, new DateTimeOffset(DateTime.SpecifyKind(gift.TimeExpired, DateTimeKind.Utc)).ToUnixTimeSeconds());
        if (made == 0) throw new Refusal(GameClientCode.EXIST);
        gift.TokenCreate = null;
        return gift;
    }

    public object? CodesOf(Call call) => store.Read("SELECT code, number, data, created, expires FROM gift_codes WHERE code IN (SELECT code FROM gift_claims WHERE player = $0)", row => new GiftCodeCreateItem
    {
        Code = row.GetString(0), Number = row.GetInt32(1), Data = JsonSerializer.Deserialize<List<GiftCodeItem>>(row.GetString(2), Wire.Json)!,
        TimeCreated = DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(3)).UtcDateTime, TimeExpired = DateTimeOffset.FromUnixTimeSeconds(row.GetInt64(4)).UtcDateTime,
    }, Find(call).Id);

    private Player Find(Call call) => store.Find(call.Number(DataNameConstants.player_id)) ?? throw new Refusal(GameClientCode.NOT_EXIST);
}
