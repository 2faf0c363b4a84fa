using Emberhold.UserData;

namespace Emberhold.Units.Sheets;

/// <summary>What teams are worth: the sum of their heroes.</summary>
public static class TeamPower
{
    public static int Of(FormationData team) =>
        team.TeamHeroes.Where(id => id > 0).Select(BaseUserData.Instance.InventoryUserData.GetHero).OfType<HeroItem>().Sum(hero => new HeroDataModel(hero).GetCombatPower());

    /// <summary>Writes the power of every team into its record, after something that all heroes profit from.</summary>
    public static void UpdatePowerHeroFull()
    {
        foreach (var team in BaseUserData.Instance.FormationUserData.TeamDict.Values) team.SetPower(Of(team));
    }
}
