using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Microsoft.AspNetCore.WebUtilities;

namespace Emberhold.Server;

/// <summary>Ends a call with a code instead of data.</summary>
public sealed class Refusal(GameClientCode code) : Exception(code.ToString())
{
    public GameClientCode Code => code;
}

/// <summary>One request: who asks, and what they sent.</summary>
public sealed class Call(Player player, string token, byte[] body, long now)
{
    public Player Player => player;

    /// <summary>Only for the player's own record.</summary>
    public string Token => token;

    public byte[] Body => body;
    public long Now => now;

    public string Field(string name)
    {
        var form = QueryHelpers.ParseQuery(Encoding.UTF8.GetString(body));
        return form.TryGetValue(name, out var value) && value.Count == 1 ? value.ToString().Trim() : throw new Refusal(GameClientCode.ERROR_PARAM);
    }

    public long Number(string name) => long.TryParse(Field(name), out long number) ? number : throw new Refusal(GameClientCode.ERROR_PARAM);

    public T Record<T>() where T : class => JsonSerializer.Deserialize<T>(body, Wire.Json) ?? throw new Refusal(GameClientCode.DATA_NULL);
}
