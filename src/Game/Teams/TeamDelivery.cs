using Emberhold.Battles;
using Emberhold.Protocol;

namespace Emberhold.Teams;

/// <summary>
/// Others see some of the player's teams, and fight them. Whatever
/// changes there goes to the server: at once, or when it is next visited.
/// </summary>
public static class TeamDelivery
{
    /// <summary>The server has no team of the player: it gets the one that another server has, too.</summary>
    public static void Owe(FormationType type)
    {
        if (Player.FormationUserData.TeamDict.GetValueOrDefault(type) is { Unsent: 0 } team && team.GetNumberHeroInTeam() > 0)
            team.Unsent = 1;
    }

    /// <summary>Some have changed in a way that their power doesn't show. Whoever meets them in one of the player's teams is to hear of it.</summary>
    public static void Note(Predicate<int> who)
    {
        foreach (var team in Player.FormationUserData.TeamDict.Values)
            if (team.TeamHeroes.Concat(team.EidolonIds).Concat(team.PetIds).Any(id => id > 0 && who(id)))
                team.Unsent++;
    }

    /// <summary>Sends a team that the server doesn't have yet. Answers whether it has it now; what failed is sent again by the next call.</summary>
    public static async Task<bool> Send(FormationType type)
    {
        if (GameMode.All.FirstOrDefault(mode => mode.Shown?.Team == type)?.Shown is not { } shown)
            return true;
        if (!Player.FormationUserData.TeamDict.TryGetValue(type, out var team) || team.Unsent == 0)
            return true;
        int sent = team.Unsent;
        var code = await shown.Send(TeamData.Of(type));
        // It may have changed on the way.
        if (HttpConstants.IsSuccess(code) && team.Unsent == sent)
            team.Unsent = 0;
        return team.Unsent == 0;
    }
}
