using Emberhold.Heroes;
using Emberhold.UserData;

namespace Emberhold.Teams;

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

    /// <summary>A hero's power has changed, and with it that of every team it is in.</summary>
    public static void UpdatePowerHero(int heroId, int powerChange) => ChangePower(team => team.CheckHasHero(heroId) ? 1 : 0, powerChange);

    public static void UpdatePowerEidolon(int eidolonId, int powerChange) => ChangePower(team => team.GetListEidolon().Count(id => id == eidolonId), powerChange);

    private static void ChangePower(Func<FormationData, int> times, int powerChange)
    {
        foreach (var type in Enum.GetValues<FormationType>())
            if (BaseUserData.Instance.FormationUserData.GetFormationData(type) is { Power: > 0 } team && times(team) is > 0 and var count) team.SetPower(team.Power + count * powerChange);
    }
}
