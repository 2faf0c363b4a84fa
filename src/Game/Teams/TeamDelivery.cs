using Emberhold.Modes.Arena;
using Emberhold.Modes.WorldBoss;
using Emberhold.Protocol;

namespace Emberhold.Teams;

/// <summary>Others see and fight two of the player's teams. Whatever changes there goes to the server: at once, or when it is next visited.</summary>
public static class TeamDelivery
{
    /// <summary>Sends a team that the server doesn't have yet. Answers whether it has it now; what failed is sent again by the next call.</summary>
    public static async Task<bool> Send(FormationType type)
    {
        if (type is not (FormationType.ArenaDefense or FormationType.WorldBoss))
            return true;
        if (!Player.FormationUserData.TeamDict.TryGetValue(type, out var team) || team.Unsent == 0)
            return true;
        int sent = team.Unsent;
        var own = TeamData.Of(type);
        var code =
            type == FormationType.WorldBoss
                ? await WorldBossService.Instance.UpdateTeam(own, showLoading: false)
                : await ArenaService.Instance.UpdateTeamDefense(own, showLoading: false);
        // It may have changed on the way.
        if (HttpConstants.IsSuccess(code) && team.Unsent == sent)
            team.Unsent = 0;
        return team.Unsent == 0;
    }
}
