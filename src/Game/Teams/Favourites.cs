using Emberhold.Events.Festivals;
using Emberhold.Modes.WorldBoss;

namespace Emberhold.Teams;

/// <summary>Heroes who are stronger than usual where a team fights: each season of the world boss and each day of a rush has its own.</summary>
public static class Favourites
{
    public static IReadOnlyList<int> Of(FormationType team) =>
        team == FormationType.WorldBoss ? WorldBossService.Instance.BuffHero
        : Array.Find(Festival.All, one => one.Fight is { Table: not "" } rush && rush.Team == team) is { IsOn: true } festival
            ? RushDay.HelpersOf(festival)
        : [];
}
