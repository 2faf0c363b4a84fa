using System.Text;
using System.Text.Json;
using Emberhold.Protocol;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.Primitives;

namespace Emberhold.Server;

/// <summary>Ends a call with a code instead of data.</summary>
public sealed class Refusal(GameClientCode code) : Exception(code.ToString())
{
    public GameClientCode Code => code;
}

/// <summary>One request: who asks, and what they sent. All that it does to the database happens, or nothing.</summary>
public sealed class Call(Work db, Account player, string token, byte[] body, long now)
{
    public Work Db => db;
    public Account Player => player;

    /// <summary>Only for the player's own record.</summary>
    public string Token => token;

    public long Now => now;

    /// <summary>The player's own record, with the token that only it carries.</summary>
    public T Signed<T>(T own)
        where T : BaseServerUserData
    {
        own.AuthToken = Token;
        return own;
    }

    public string Field(string name) =>
        Form.TryGetValue(name, out var value) && value.Count == 1 && !value.ToString().Contains('\0')
            ? value.ToString().Trim()
            : throw new Refusal(GameClientCode.ERROR_PARAM);

    public bool Has(string name) => Form.ContainsKey(name);

    public long Number(string name) =>
        long.TryParse(Field(name), out long number) ? number : throw new Refusal(GameClientCode.ERROR_PARAM);

    private Dictionary<string, StringValues> Form => QueryHelpers.ParseQuery(Encoding.UTF8.GetString(body));

    public T Record<T>()
        where T : class => JsonSerializer.Deserialize<T>(body, Wire.Json) ?? throw new Refusal(GameClientCode.DATA_NULL);
}
