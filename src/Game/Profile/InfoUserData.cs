using Emberhold.UserData;

namespace Emberhold.Profile;

/// <summary>The player's account and profile.</summary>
[Block("infouserdata")]
public sealed class InfoUserData : ISaveRoamingData
{
    private const string NoToken = "Unavailable";

    [Saved("2")]
    private string name = "";

    /// <summary>A hero, or a skin (hero × 1000 + index).</summary>
    [field: Saved("0")]
    public int AvatarId
    {
        get;
        set
        {
            Set(ref field, value);
            MessageManager.Instance.PublisherGlobal(new ChangeAvatarMessage(value));
        }
    } = ConfigStatic.FIRST_HERO_ID;

    /// <summary>What the town calls the player until there is a better name.</summary>
    public string UserName
    {
        get => IsNameEmpty ? Nickname : name;
        set
        {
            Set(ref name, value ?? "");
            MessageManager.Instance.PublisherGlobal(new ChangeUserNameMessage(name));
        }
    }

    // Old saves hold something else under "1" and "3".
    [field: Saved("4")]
    public string AuthToken
    {
        get;
        set => Set(ref field, value ?? "");
    } = "";

    [field: Saved("5")]
    public int PlayerExp
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public int PlayerLevel
    {
        get => Math.Max(field, 1);
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public List<int> DisplayTeam
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("8")]
    public int SplashArtId
    {
        get;
        set => Set(ref field, value);
    } = ConfigStatic.FIRST_HERO_ID;

    /// <summary>Rewards of levels reached that no window has given yet.</summary>
    [field: Saved("9")]
    public List<ResourceDataExtra> OwedRewards
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>
    /// Something of the save was lost for good: the backup on the server
    /// may be all that is left of it, and only the player may replace that.
    /// </summary>
    [field: Saved("10")]
    public bool KeepsBackup
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The codes whose gifts this save has. The server gives one again when its answer was lost.</summary>
    [field: Saved("12")]
    public List<string> GiftCodes { get; private set; } = [];

    /// <summary>The last level that the player has heard of; 0 when that isn't known. It isn't saved.</summary>
    public int LevelTold { get; set; }

    [field: Saved("11")]
    private string Nickname
    {
        get
        {
            if (field == "")
                Set(
                    ref field,
                    $"{GameRandom.Looks.Pick(LocalizeUtils.GetText("common/nicknames").Split(", "))} {GameRandom.Looks.Int(10, 100)}"
                );
            return field;
        }
        set;
    } = "";

    /// <summary>The server has locked the account. Learnt anew in each run.</summary>
    public bool IsLocked { get; set; }

    public bool IsNameEmpty => name == "";
    public bool IsAuthenticated => AuthToken != "" && !AuthToken.Contains(NoToken);

    /// <summary>The first valid token stays unless forced.</summary>
    public void SetAuthToken(string token, bool isForce)
    {
        if (isForce || !IsAuthenticated)
            AuthToken = token;
    }

    public void NoteGift(string code)
    {
        GiftCodes.Add(code.Trim());
        DataChanged();
    }

    /// <summary>A face that the player doesn't own, or no longer, goes back to the first hero's.</summary>
    public override void RefreshData()
    {
        if (!IsOwned(AvatarId))
            AvatarId = ConfigStatic.FIRST_HERO_ID;
        if (!IsOwned(SplashArtId))
            SplashArtId = ConfigStatic.FIRST_HERO_ID;
    }

    private static bool IsOwned(int id) =>
        id != 0
        && (
            id == ConfigStatic.FIRST_HERO_ID
            || (
                Utils.IsIdHero(id)
                    ? Player.InventoryUserData.IsUnlockedHero(id)
                    : !Utils.IsSkinId(id) || Player.SkinUserData.IsUnlockSkin(id)
            )
        );
}
