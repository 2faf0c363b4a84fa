using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Emberhold.App;

/// <summary>What belongs to one installation: read from settings.json beside the program, where each member can be replaced.</summary>
public sealed record GameSettings
{
    /// <summary>Where the game server is. Empty, the program runs one of its own.</summary>
    public string ServerUrl { get; init; } = "";

    public string ClientKey { get; init; } = "";

    /// <summary>Locks the save file. Whoever changes it starts anew.</summary>
    public string SavePassword { get; init; } = "a lantern in the window";

    public bool IsQa { get; init; }

    /// <summary>Logs every status effect that begins or ends.</summary>
    public bool ShowLogEffect { get; init; }

    /// <summary>Logs how every hit comes to its damage.</summary>
    public bool ShowLogDamage { get; init; }

    public string StoreUrl { get; init; } = "";
    public string DiscordUrl { get; init; } = "";
    public string FanpageUrl { get; init; } = "";
    public string TweeterUrl { get; init; } = "";
    public string SurveyUrl { get; init; } = "";

    /// <summary>What the file says, or the defaults when there is none or it can't be read.</summary>
    public static GameSettings Read(string file)
    {
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<GameSettings>(File.ReadAllText(file)) ?? new() : new();
        }
        catch (Exception e) when (e is JsonException or IOException)
        {
            Log.Error($"{file} can't be read, the defaults are used: {e.Message}", nameof(GameSettings));
            return new();
        }
    }
}
