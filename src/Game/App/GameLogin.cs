using System.Security.Cryptography;
using Emberhold.Backend;
using Emberhold.Shared;

namespace Emberhold.App;

/// <summary>Who the player is, as the machine or a service knows them. Null when nobody signs in.</summary>
public interface IGameSignIn
{
    /// <summary>Somebody has signed in here before.</summary>
    bool IsKnown => false;

    Task<(string PlayerId, string Name)?> SignIn();
}

/// <summary>An identity of this machine: made once, and known to nobody else.</summary>
public sealed class LocalSignIn(string file) : IGameSignIn
{
    public bool IsKnown => File.Exists(file);

    public Task<(string PlayerId, string Name)?> SignIn()
    {
        try
        {
            string id = File.Exists(file) ? File.ReadAllText(file).Trim('\0', '\r', '\n', ' ') : "";
            return Task.FromResult<(string, string)?>((id == "" ? Make() : id, ""));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"no identity: {e.Message}", nameof(LocalSignIn));
            return Task.FromResult<(string, string)?>(null);
        }
    }

    /// <summary>A crash leaves all of it or nothing.</summary>
    private string Make()
    {
        string id = RandomNumberGenerator.GetHexString(32, lowercase: true),
            draft = file + ".new";
        File.WriteAllText(draft, id);
        File.Move(draft, file, overwrite: true);
        return id;
    }
}

/// <summary>Signs the player in when something needs the server. The token that comes of it is kept and never shown.</summary>
public static class GameLogin
{
    public static IGameSignIn? Service { get; set; }

    /// <summary>Tells whether the player is signed in, after trying to.</summary>
    public static void CheckLogin(Action<bool> callback) => Run(callback).Forget();

    public static async Task<bool> CheckLoginAsync()
    {
        if (Player.InfoUserData.IsAuthenticated)
            return true;
        // Nobody signs in from another player's town.
        if (Player.IsCheckData)
            return false;
        if (Service == null || await Service.SignIn() is not { PlayerId.Length: > 0 } player)
            return false;
        if (player.Name != "" && Player.InfoUserData.IsNameEmpty)
            Player.InfoUserData.UserName = player.Name;
        Player.InfoUserData.SetAuthToken($"{player.PlayerId}{(int)GameSetup.GetGameProviderType()}", isForce: false);
        GameSetup.SetHeader();
        if (Player.InfoUserData.IsAuthenticated)
            GameAnalytics.Login();
        return Player.InfoUserData.IsAuthenticated;
    }

    private static async Task Run(Action<bool> callback)
    {
        bool isIn;
        using (Ui.Block(10))
            isIn = await CheckLoginAsync();
        callback(isIn);
    }
}
