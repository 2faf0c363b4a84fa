namespace Emberhold.Server;

/// <summary>What the keeper of a server can set: in appsettings.json, by environment, or on the command line.</summary>
public sealed class ServerSettings
{
    /// <summary>The file with all players, or how PostgreSQL is reached: "Host=...;Database=...".</summary>
    public string Database { get; set; } = "emberhold-server.db";

    /// <summary>
    /// A file that can't be read any more is set aside, and a new one begun: right
    /// for a town of one's own. Whoever keeps the server of many wants to look first.
    /// </summary>
    public bool BeginsAnew { get; set; }

    /// <summary>When set, clients must send the same.</summary>
    public string ClientKey { get; set; } = "";

    /// <summary>Tokens of players who may use the operator's calls.</summary>
    public string[] Operators { get; set; } = [];

    /// <summary>A JSON object of remote configuration keys that replaces or adds to the built-in ones.</summary>
    public string RemoteConfig { get; set; } = "";

    /// <summary>Monday 5 January 2026, when all first seasons began.</summary>
    public long FirstSeason { get; set; } = 1767571200;

    public static long Day => 86400;
}
