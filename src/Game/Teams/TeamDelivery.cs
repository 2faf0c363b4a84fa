using Emberhold.Battles;
using Emberhold.Protocol;

namespace Emberhold.Teams;

/// <summary>
/// Others see some of the player's teams, and fight them. Whoever has been there
/// knows what the server has: when that isn't the team as it stands, it is sent.
/// </summary>
public static class TeamDelivery
{
    /// <summary>Answers whether the server has the team now; what failed is sent again by the next call.</summary>
    public static async Task<bool> Send(FormationType type)
    {
        if (GameMode.All.FirstOrDefault(mode => mode.Shown?.Team == type)?.Shown is not { } shown)
            return true;
        var team = TeamData.Of(type);
        return team.FormationData.Count == 0
            || shown.Known().AsSpan().SequenceEqual(team.Pack())
            || HttpConstants.IsSuccess(await shown.Send(team));
    }
}
