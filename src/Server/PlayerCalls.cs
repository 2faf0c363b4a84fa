using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>A player's own account: profile, backup, gift codes.</summary>
internal sealed class PlayerCalls(Store store)
{
    private const int MostBackup = 8 * 1024 * 1024, FreeRestores = 3;

    public object? UpdateInfo(Call call)
    {
        SaveProfile(store, call.Player.Id, call.Record<BaseServerUserData>());
        return true;
    }

    /// <summary>Who the player is, and how strong the teams of the arena are.</summary>
    public static void SaveProfile(Store store, long player, BaseServerUserData profile)
    {
        SaveFace(store, player, profile);
        store.Run("UPDATE players SET power = $1, power_attack = $2 WHERE id = $0", player, Math.Max(0, profile.PowerDefense), Math.Max(0, profile.PowerAttack));
    }

    public static void SaveFace(Store store, long player, BaseServerUserData profile) => store.Run("UPDATE players SET name = $1, country = $2, icon = $3, level = $4 WHERE id = $0",
        player, Short(profile.Name, 40), Short(profile.CountryCode, 8), profile.IconIndex, Math.Clamp(profile.Level, 0, 1000));

    public object? Backup(Call call) => SaveBackup(store, call.Player.Id, call.Record<ParamBackupData>().Data, call.Now);

    /// <summary>An empty one never replaces what a player may need.</summary>
    public static bool SaveBackup(Store store, long player, byte[]? data, long now)
    {
        if (data is not { Length: > 0 and <= MostBackup }) throw new Refusal(GameClientCode.DATA_NULL);
        store.Run("INSERT INTO backups VALUES ($0, $1, $2) ON CONFLICT (player) DO UPDATE SET data = $1, time = $2", player, data, now);
        return true;
    }

    /// <summary>A few restores a day are free; then the answer says when the next one is.</summary>
    public object? Restore(Call call) => store.Together<object?>(() =>
    {
        var data = BackupOf(store, call.Player.Id) ?? throw new Refusal(GameClientCode.DATA_NULL);
        var (count, last) = store.Read("SELECT restores, restored FROM players WHERE id = $0", row => (row.GetInt32(0), row.GetInt64(1)), call.Player.Id)[0];
        if (call.Now - last >= ServerSettings.Day) count = 0;
        if (count >= FreeRestores) return new ParamBackupData { NextTime = last + ServerSettings.Day };
        store.Run("UPDATE players SET restores = $1, restored = $2 WHERE id = $0", call.Player.Id, count + 1, count == 0 ? call.Now : last);
        return new ParamBackupData { AuthToken = call.Token, Data = data };
    });

    public static byte[]? BackupOf(Store store, long player) =>
        store.Read("SELECT data FROM backups WHERE player = $0", row => (byte[])row[0], player).FirstOrDefault();

    public object? ClaimGiftCode(Call call) => store.Together(() =>
    {
        string code = call.Field(DataNameConstants.code).ToUpperInvariant();
        var found = store.Read("SELECT number, data, expires, (SELECT count(*) FROM gift_claims WHERE gift_claims.code = gift_codes.code) FROM gift_codes WHERE code = $0",
            row => (Number: row.GetInt64(0), Data: row.GetString(1), Expires: row.GetInt64(2), Claimed: row.GetInt64(3)), code);
        if (found is not [var gift]) throw new Refusal(GameClientCode.NOT_EXIST);
        if (call.Now >= gift.Expires) throw new Refusal(GameClientCode.ERROR_TIME);
        if (store.Number("SELECT count(*) FROM gift_claims WHERE code = $0 AND player = $1", code, call.Player.Id) > 0) throw new Refusal(GameClientCode.NOT_AVAILABLE);
        if (gift.Claimed >= gift.Number) throw new Refusal(GameClientCode.NOT_ENOUGH_REMAIN);
        store.Run("INSERT INTO gift_claims VALUES ($0, $1)", code, call.Player.Id);
        return JsonSerializer.Deserialize<List<GiftCodeItem>>(gift.Data, Wire.Json);
    });

    private static string? Short(string? text, int most)
    {
        if (text == null) return null;
        text = string.Concat(text.Where(letter => !char.IsControl(letter))).Trim();
        return text.Length <= most ? text : text[..most];
    }
}
