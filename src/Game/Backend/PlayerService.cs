using Emberhold.Protocol;
using Emberhold.UserData;

namespace Emberhold.Backend;

/// <summary>The player's own account on the server: the clock, gift codes, the public profile, the backup.</summary>
public sealed class PlayerService : Singleton<PlayerService>
{
    private const float BackupEvery = 300;

    private Task<bool>? asking;
    private double nextBackup;

    /// <summary>Sets the clock after the server's, once. Who asks while somebody else does gets the same answer.</summary>
    public Task<bool> SetupTimeAndVerify()
    {
        if (TimeManager.IsSyncedTime)
            return Task.FromResult(true);
        if (asking is { IsCompleted: false })
            return asking;
        return asking = Ask();

        static async Task<bool> Ask()
        {
            var (code, time) = await GameClient.Instance.Get<DataParseCheckVersion>(
                $"{HttpConstants.GetTime}?{DataNameConstants.auth_provider}={(int)GameProviderType.ANDROID}"
            );
            bool isKnown = HttpConstants.IsSuccess(code) && time is { TimeSeconds: > 0 };
            if (isKnown)
                TimeManager.Setup(TimeManager.DateTimeFromSeconds(time!.TimeSeconds + TimeManager.Added), isSynced: true);
            Log.Info(isKnown ? "[Time]Time verify success!" : "[Time]Time verify fail!");
            return isKnown;
        }
    }

    /// <summary>The rewards of a gift code that the save doesn't have yet. The caller gives them to the player, and notes it there.</summary>
    public async Task<(GameClientCode Code, List<ResourceDataExtra>? Rewards)> ClaimGiftCode(string giftCode)
    {
        if (!Player.InfoUserData.IsAuthenticated)
            return (GameClientCode.REQUIRE_AUTHENTICATION, null);
        if (Player.InfoUserData.GiftCodes.Contains(giftCode.Trim()))
            return (GameClientCode.NOT_AVAILABLE, null);
        var (code, items) = await GameClient.Instance.Post<List<GiftCodeItem>>(
            HttpConstants.ClaimGiftCode,
            new Dictionary<string, string> { [DataNameConstants.code] = giftCode, [DataNameConstants.is_missing] = "1" },
            showLoading: true
        );
        return HttpConstants.IsSuccess(code)
            ? (
                code,
                [
                    .. (items ?? []).Select(item => new ResourceDataExtra(
                        (ResourceType)item.ResourceType,
                        item.ResourceId,
                        item.ResourceNumber,
                        item.ExtendData
                    )),
                ]
            )
            : (code, null);
    }

    /// <summary>Tells the others who the player is.</summary>
    public Task<(GameClientCode Code, bool Data)> UpdateInfo() =>
        Player.InfoUserData.IsAuthenticated
            ? GameClient.Instance.Post<bool>(HttpConstants.PlayerUpdateInfo, Profile())
            : Task.FromResult((GameClientCode.REQUIRE_AUTHENTICATION, false));

    /// <summary>What others see of the player now.</summary>
    public static BaseServerUserData Profile()
    {
        var formations = Player.FormationUserData;
        int defense = formations.GetFormationData(FormationType.ArenaDefense).Power,
            attack = formations.GetFormationData(FormationType.ArenaAttack).Power;
        // Who comes to the ring for the first time fights with the team of the campaign.
        if (attack < 1)
            attack = defense < 1 ? formations.GetFormationData(FormationType.Campaign).Power : defense;
        long arena = Player.ArenaUserData.PlayerId,
            boss = Player.WorldBossUserData.PlayerId;
        return new()
        {
            PlayerId = arena != 0 ? arena : boss,
            Name = Player.InfoUserData.UserName,
            CountryCode = Player.SettingUserData.CountryCode,
            IconIndex = Player.InfoUserData.AvatarId,
            Level = Player.InfoUserData.PlayerLevel,
            PowerDefense = defense,
            PowerAttack = attack,
            TimeCreated = TimeManager.Now,
        };
    }

    /// <summary>Sends all progress. One that can't be written is not sent: it would replace a good one.</summary>
    public async Task<GameClientCode> BackupData(BaseUserData data, bool showLoading = false)
    {
        if (!data.InfoUserData.IsAuthenticated)
            return GameClientCode.FORBIDDEN;
        ParamBackupData backup;
        try
        {
            backup = Pack(data);
        }
        catch (Exception e)
        {
            Log.Exception(e, nameof(BackupData));
            return GameClientCode.SERIALIZE_DATA_FAIL;
        }
        var (code, isKept) = await GameClient.Instance.Post<bool>(HttpConstants.BackupData, backup, showLoading, isWhole: true);
        if (!HttpConstants.IsSuccess(code))
            return code;
        if (!isKept)
            return GameClientCode.FAIL;
        if (data.InfoUserData.KeepsBackup)
            data.InfoUserData.KeepsBackup = false;
        return code;
    }

    /// <summary>
    /// The progress that was sent last, not yet in place, and the one before it if that has come further:
    /// somebody began anew. Or when they may be had; without either there is none.
    /// </summary>
    public async Task<(GameClientCode Code, List<BaseUserData> Towns, long NextTime)> RestoreData(bool showLoading = false)
    {
        var (code, backup) = await GameClient.Instance.Post<ParamBackupData>(HttpConstants.RestoreData, showLoading: showLoading);
        if (code == GameClientCode.DATA_NULL)
            return (GameClientCode.SUCCESS, [], 0);
        if (!HttpConstants.IsSuccess(code))
            return (code, [], 0);
        if (backup == null)
            return (GameClientCode.SUCCESS, [], 0);
        if (TimeManager.NowInSeconds < backup.NextTime)
            return (code, [], backup.NextTime);
        List<BaseUserData> towns = [];
        foreach (byte[]? packed in new[] { backup.Data, backup.Before })
            if (packed != null && Unpack(packed) is { } town && (towns.Count == 0 || town.Progress > towns[0].Progress))
                towns.Add(town);
        if (towns.Count == 0)
            return (GameClientCode.DESERIALIZE_DATA_FAIL, [], 0);
        foreach (var town in towns)
        {
            town.InfoUserData.SetAuthToken(Player.InfoUserData.AuthToken, isForce: true);
            town.InfoUserData.KeepsBackup = false;
        }
        return (code, towns, backup.NextTime);
    }

    /// <summary>Progress as it travels. The token stays here: whoever had it could sign in as the player.</summary>
    public static ParamBackupData Pack(BaseUserData data)
    {
        string json = data.GetDataJson(),
            token = data.InfoUserData.AuthToken;
        return new()
        {
            Data = ConvertUtils.ObjectToByteArray(ConvertUtils.CompressString(token == "" ? json : json.Replace(token, ""))),
            Progress = data.Progress,
        };
    }

    /// <summary>Progress out of a backup, the player's or another's, without a token; null when it is damaged.</summary>
    public static BaseUserData? Unpack(byte[]? backup)
    {
        try
        {
            var data = BaseUserData.ParseDataJson(ConvertUtils.DecompressString(ConvertUtils.ByteArrayToText(backup ?? [])));
            data?.InfoUserData.SetAuthToken("", isForce: true);
            return data;
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or IOException)
        {
            Log.Exception(e, nameof(Unpack));
            return null;
        }
    }

    /// <summary>Saves on the device, and on the server when that is due. Summons, purchases and results that matter force it.</summary>
    public async Task AutoBackupData(bool isForce)
    {
        AutoSaveData.Instance.FlushToDisk(wait: false);
        await Wait.Seconds(0.2f);
        if (!isForce && (nextBackup > Time.Now || Player.CampaignUserData.GetNumberStageClear() == 0))
            return;
        if (
            Player.InfoUserData.KeepsBackup
            || !Player.InfoUserData.IsAuthenticated
            || !Connection.IsConnect(showNotify: false, isCheckNewDay: false)
        )
            return;
        nextBackup = Time.Now + BackupEvery;
        await BackupData(Player);
    }
}
