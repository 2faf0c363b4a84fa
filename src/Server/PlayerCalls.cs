using System.Text.Json;
using Emberhold.Protocol;

namespace Emberhold.Server;

/// <summary>A player's own account: profile, backup, gift codes.</summary>
internal static class PlayerCalls
{
    private const int MostBackup = 8 * 1024 * 1024,
        FreeRestores = 3;

    public static async Task<object?> UpdateInfo(Call call)
    {
        await SaveProfile(call.Db, call.Player.Id, call.Record<BaseServerUserData>());
        return true;
    }

    /// <summary>Who the player is, and how strong the teams of the arena are.</summary>
    public static async Task SaveProfile(Work db, long player, BaseServerUserData profile)
    {
        await SaveFace(db, player, profile);
        await db.Run(
            "UPDATE players SET power = $2, power_attack = $3 WHERE id = $1",
            player,
            Math.Max(0, profile.PowerDefense),
            Math.Max(0, profile.PowerAttack)
        );
    }

    public static Task SaveFace(Work db, long player, BaseServerUserData profile) =>
        db.Run(
            "UPDATE players SET name = $2, country = $3, icon = $4, level = $5 WHERE id = $1",
            player,
            Short(profile.Name, 40),
            Short(profile.CountryCode, 8),
            profile.IconIndex,
            Math.Clamp(profile.Level, 0, 1000)
        );

    public static async Task<object?> Backup(Call call) =>
        await SaveBackup(call.Db, call.Player.Id, call.Record<ParamBackupData>(), call.Now);

    /// <summary>
    /// An empty one never replaces what a player may need. The one before is kept too, and stays as long
    /// as it has come further: a new game can't take the place of the only good one.
    /// </summary>
    public static async Task<bool> SaveBackup(Work db, long player, ParamBackupData backup, long now)
    {
        if (backup.Data is not { Length: > 0 and <= MostBackup })
            throw new Refusal(GameClientCode.DATA_NULL);
        await db.Run(
            """
            INSERT INTO backups_before (player, data, time, progress)
            SELECT player, data, time, progress FROM backups WHERE player = $1
            ON CONFLICT (player) DO UPDATE SET data = excluded.data, time = excluded.time, progress = excluded.progress
            WHERE excluded.progress >= backups_before.progress
            """,
            player
        );
        await db.Run(
            """
            INSERT INTO backups (player, data, time, progress) VALUES ($1, $2, $3, $4)
            ON CONFLICT (player) DO UPDATE SET
                data = excluded.data, time = excluded.time, progress = excluded.progress, is_restored = 0
            """,
            player,
            backup.Data,
            now,
            Math.Max(0, backup.Progress)
        );
        return true;
    }

    /// <summary>
    /// A few backups a day can be restored; then the answer says when the next one can. Each counts once, however often
    /// it is asked for: the answer may be lost, and whoever is only asked about a lost town may leave without a word.
    /// </summary>
    public static async Task<object?> Restore(Call call)
    {
        var data = await BackupOf(call.Db, call.Player.Id) ?? throw new Refusal(GameClientCode.DATA_NULL);
        if (await call.Db.Number("SELECT is_restored FROM backups WHERE player = $1", call.Player.Id) == 0)
        {
            var (before, last) = (
                await call.Db.Read(
                    "SELECT restores, restored FROM players WHERE id = $1",
                    row => (row.Int(0), row.Long(1)),
                    call.Player.Id
                )
            )[0];
            // A restore of tomorrow was made by a clock that was ahead.
            int count = call.Now - last >= ServerSettings.Day || last > call.Now ? 0 : before;
            if (count >= FreeRestores)
                return new ParamBackupData { NextTime = last + ServerSettings.Day };
            await call.Db.Change(
                "UPDATE players SET restores = $3, restored = $4 WHERE id = $1 AND restores = $2",
                call.Player.Id,
                before,
                count + 1,
                count == 0 ? call.Now : last
            );
            await call.Db.Run("UPDATE backups SET is_restored = 1 WHERE player = $1", call.Player.Id);
        }
        return new ParamBackupData
        {
            AuthToken = call.Token,
            Data = data,
            Before = (
                await call.Db.Read("SELECT data FROM backups_before WHERE player = $1", row => row.Bytes(0), call.Player.Id)
            ).FirstOrDefault(),
        };
    }

    public static async Task<byte[]?> BackupOf(Work db, long player) =>
        (await db.Read("SELECT data FROM backups WHERE player = $1", row => row.Bytes(0), player)).FirstOrDefault();

    public static async Task<object?> ClaimGiftCode(Call call)
    {
        string code = call.Field(DataNameConstants.code).ToUpperInvariant();
        var found = await call.Db.Read(
            "SELECT data, expires FROM gift_codes WHERE code = $1",
            row => (Data: row.Text(0)!, Expires: row.Long(1)),
            code
        );
        if (found is not [var gift])
            throw new Refusal(GameClientCode.NOT_EXIST);
        if (await call.Db.Number("SELECT count(*) FROM gift_claims WHERE code = $1 AND player = $2", code, call.Player.Id) > 0)
        {
            // Whoever keeps a list of their gifts has this one on it, unless the answer was lost.
            if (!call.Has(DataNameConstants.is_missing))
                throw new Refusal(GameClientCode.NOT_AVAILABLE);
        }
        else
        {
            if (call.Now >= gift.Expires)
                throw new Refusal(GameClientCode.ERROR_TIME);
            if (await call.Db.Run("UPDATE gift_codes SET claimed = claimed + 1 WHERE code = $1 AND claimed < number", code) == 0)
                throw new Refusal(GameClientCode.NOT_ENOUGH_REMAIN);
            await call.Db.Run("INSERT INTO gift_claims (code, player) VALUES ($1, $2)", code, call.Player.Id);
        }
        return JsonSerializer.Deserialize<List<GiftCodeItem>>(gift.Data, Wire.Json);
    }

    private static string? Short(string? text, int most)
    {
        if (text == null)
            return null;
        text = string.Concat(text.Where(letter => !char.IsControl(letter))).Trim();
        // Half a letter can't be stored.
        return text.Length <= most ? text : text[..(char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)];
    }
}
