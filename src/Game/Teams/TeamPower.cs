using Emberhold.Eidolons;
using Emberhold.Heroes;

namespace Emberhold.Teams;

/// <summary>What a team is worth, wherever it is told: the sum of its heroes and eidolons. Pets only help.</summary>
public static class TeamPower
{
    public static int Of(FormationData team) => Members(team).Sum(PowerOf);

    /// <summary>Writes the power of every team into its record. Whatever makes somebody stronger ends with it.</summary>
    public static void Update()
    {
        var teams = Player.FormationUserData.TeamDict.Values;
        // The same few stand in most of them, and adding up somebody's stats takes a while.
        var powers = teams.SelectMany(Members).Distinct().ToDictionary(id => id, PowerOf);
        foreach (var team in teams)
            team.Power = Members(team).Sum(id => powers[id]);
    }

    private static IEnumerable<int> Members(FormationData team) => team.TeamHeroes.Concat(team.GetListEidolon());

    private static int PowerOf(int id) =>
        Player.InventoryUserData.GetHero(id) is { } hero ? new HeroDataModel(hero).GetCombatPower()
        : Player.InventoryUserData.GetEidolon(id) is { Unlock: true } eidolon ? new EidolonDataModel(eidolon).GetCombatPower()
        : 0;
}
