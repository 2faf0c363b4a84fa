using System.Security.Cryptography;
using System.Text;

namespace Emberhold.Protocol;

/// <summary>The server's clock.</summary>
public sealed record DataParseCheckVersion
{
    [JsonPropertyName("time_seconds")]
    public long TimeSeconds { get; set; }

    [JsonPropertyName("language_code")]
    public string? LanguageCode { get; set; }
}

/// <summary>One reward of a gift code.</summary>
public sealed record GiftCodeItem
{
    [JsonPropertyName("id")]
    public int ResourceId { get; set; }

    [JsonPropertyName("quantity")]
    public int ResourceNumber { get; set; }

    [JsonPropertyName("type")]
    public int ResourceType { get; set; }

    [JsonPropertyName("branch_type")]
    public int ExtendData { get; set; }
}

/// <summary>A gift code as operators make it.</summary>
public sealed record GiftCodeCreateItem
{
    [JsonPropertyName("code")]
    public string Code { get; set; } = "";

    /// <summary>How many players can use it.</summary>
    [JsonPropertyName("number")]
    public int Number { get; set; }

    [JsonPropertyName("data")]
    public List<GiftCodeItem> Data { get; set; } = [];

    [JsonPropertyName("time_created")]
    public DateTime TimeCreated { get; set; }

    [JsonPropertyName("time_expired")]
    public DateTime TimeExpired { get; set; }

    [JsonPropertyName("token_created")]
    public string? TokenCreate { get; set; }
}

/// <summary>The whole progress of a player, packed.</summary>
public sealed record ParamBackupData
{
    [JsonPropertyName("auth_token")]
    public string? AuthToken { get; set; }

    [JsonPropertyName("data")]
    public byte[]? Data { get; set; }

    /// <summary>How far the player has come with it.</summary>
    [JsonPropertyName("progress")]
    public long Progress { get; set; }

    /// <summary>In an answer: the backup before it.</summary>
    [JsonPropertyName("before")]
    public byte[]? Before { get; set; }

    /// <summary>Whose it is, when an operator sends it.</summary>
    [JsonPropertyName("player_id")]
    public long PlayerId { get; set; }

    /// <summary>In an answer: not to be restored before this second.</summary>
    [JsonPropertyName("next_time")]
    public long NextTime { get; set; }
}

/// <summary>The eight digits by which players tell others who they are. Nobody finds a token from them.</summary>
public static class PublicId
{
    private const uint Most = 100_000_000;

    public static long Of(string token) => Of(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    public static long Of(ReadOnlySpan<byte> fingerprint) => BitConverter.ToUInt32(fingerprint) % Most;
}

/// <summary>What others see of a player. The token is a credential: it only ever travels in the player's own record.</summary>
public class BaseServerUserData
{
    [JsonPropertyName("auth_token")]
    public string? AuthToken { get; set; }

    [JsonPropertyName("player_id")]
    public long PlayerId { get; set; }

    [JsonPropertyName("name")]
    public string? Name { get; set; }

    [JsonPropertyName("country_code")]
    public string? CountryCode { get; set; }

    [JsonPropertyName("icon_index")]
    public int IconIndex { get; set; }

    [JsonPropertyName("level")]
    public int Level { get; set; }

    [JsonPropertyName("power")]
    public int PowerDefense { get; set; }

    [JsonPropertyName("power_attack")]
    public int PowerAttack { get; set; }

    [JsonPropertyName("is_locked")]
    public bool IsLocked { get; set; }

    [JsonPropertyName("TimeCreated")]
    public DateTime TimeCreated { get; set; }

    /// <summary>From now on shows the player as this one does.</summary>
    public void Take(BaseServerUserData profile) =>
        (Name, CountryCode, IconIndex, Level) = (profile.Name, profile.CountryCode, profile.IconIndex, profile.Level);

    /// <summary>Whether others see the same player in both.</summary>
    public bool Shows(BaseServerUserData profile) =>
        (Name, CountryCode, IconIndex, Level) == (profile.Name, profile.CountryCode, profile.IconIndex, profile.Level);
}
