/*
 * Keeps the player's settings in the roaming save, together with reward flags, version numbers and
 * the nested rating and greeting records. The setters store through Set, and two of them also act
 * at once: the graphics level changes Stage.Richness, and the language is handed to LocalizeUtils.
 * Graphics and language fall back to what the device suggests as long as nothing is stored.
 * RefreshData applies the graphics level again from the data held here.
 */
using Emberhold.Town;
using Emberhold.UserData;

namespace Emberhold.Profile;

public enum GraphicsLevel
{
    None = -1,
    Low = 0,
    Medium = 1,
    High = 2,
}

/// <summary>The player's settings, and a few flags that travel with them.</summary>
[Block("settinguserdata")]
public sealed class SettingUserData : ISaveRoamingData
{
    /// <summary>What the computer can carry, until the player chooses.</summary>
    [field: Saved("2")]
    public GraphicsLevel GraphicQuantityType
    {
        // The guess is worked out at each read and not stored, so None stays in the save until a
        // level is set. Readers get Low, Medium or High.
        get =>
            field != GraphicsLevel.None ? field
            : DeviceUtility.IsLowEndDevice() ? GraphicsLevel.Low
            : GraphicsLevel.Medium;
        // The initializer fills the backing field without coming through here, so creating the
        // object leaves the stage as it is.
        set
        {
            Set(ref field, value);
            Apply(value);
        }
    } = GraphicsLevel.None;

    [field: Saved("3")]
    public bool IsVotedGame
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The language on display; the device's until the player picks one.</summary>
    [field: Saved("4")]
    public string CountryCode
    {
        get => field == "" ? DeviceUtility.DetectLanguageDevice() : field;
        set
        {
            Set(ref field, value);
            // An operator's account still stores the value, but the language on display doesn't
            // follow it.
            if (!Player.AnalyticsUserData.IsAccountOperator)
                LocalizeUtils.SetLanguage(value);
        }
    } = "";

    [field: Saved("5")]
    public bool CanClaimRewardDiscord
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("6")]
    public bool IsClaimedRewardDiscord
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("7")]
    public int GameVersionUpdate
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("8")]
    public int FeatureVersionUpdate
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("9")]
    public bool CanClaimRewardFb
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("10")]
    public bool IsClaimedRewardFb
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("11")]
    public bool CanClaimRewardTweeter
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("12")]
    public bool IsClaimedRewardTweeter
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("13")]
    public RatingUserData RatingUserData
    {
        get;
        set => Set(ref field, value);
    } = new();

    [field: Saved("14")]
    public float MusicVolume
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("15")]
    public float SoundVolume
    {
        get;
        set => Set(ref field, value);
    } = 1;

    [field: Saved("16")]
    public GreetedUserData Greeted { get; private set; } = new();

    /// <summary>
    /// Reads through the getter, so a stored None arrives as the device's level: on a weak device
    /// Low, thus 0.5.
    /// </summary>
    public override void RefreshData() => Apply(GraphicQuantityType);

    private static void Apply(GraphicsLevel level) =>
        Stage.Richness = level switch
        {
            GraphicsLevel.Low => 0.5f,
            GraphicsLevel.High => 1.5f,
            _ => 1,
        };
}
