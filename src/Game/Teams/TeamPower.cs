using Emberhold.Battles;
using Emberhold.Eidolons;
using Emberhold.Heroes;
using SkiaSharp;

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

    /// <summary>What a fight asks, in words. A team that is a little weaker never reads as just strong enough.</summary>
    public static string Asked(int power) => Texts.Number(Texts.RoundUp(power));

    /// <summary>The colour of what a fight asks. A team with somebody who can do nothing there is promised nothing.</summary>
    public static SKColor? Against(int asked, FormationType type) =>
        Of(Player.FormationUserData.GetFormationData(type)) < asked ? Tint.Bad
        : IsAllNeeded(type) ? Tint.Good
        : null;

    /// <summary>All heroes of a team are of use where it fights.</summary>
    public static bool IsAllNeeded(FormationType type) =>
        Player.FormationUserData.GetFormationData(type).TeamHeroes.All(id => id < 1 || GameMode.Of(type).Needs(id));

    private static IEnumerable<int> Members(FormationData team) => team.TeamHeroes.Concat(team.GetListEidolon());

    private static int PowerOf(int id) =>
        Player.InventoryUserData.GetHero(id) is { } hero ? new HeroDataModel(hero).GetCombatPower()
        : Player.InventoryUserData.GetEidolon(id) is { Unlock: true } eidolon ? new EidolonDataModel(eidolon).GetCombatPower()
        : 0;
}
