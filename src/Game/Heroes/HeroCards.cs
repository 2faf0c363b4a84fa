using Emberhold.Config;
using Emberhold.Eidolons;
using Emberhold.Pets;

namespace Emberhold.Heroes;

/// <summary>How heroes, eidolons and pets look in lists.</summary>
public static class HeroCards
{
    public static UnitClass ClassOf(int heroId) => Tables.GetHeroStatsBaseInfo(heroId)?.ClassHero ?? UnitClass.Fighter;

    public static string IconOf(UnitClass role) => $"UnitClassSprite/{(int)role}";

    /// <summary>A hero in the clothes that the player chose.</summary>
    public static string LookOf(int heroId) => Player.InventoryUserData.GetHero(heroId)?.Look ?? $"{heroId}";

    /// <summary>Whoever leads a team; where nobody does, the player's first hero.</summary>
    public static string LookOfLeader(FormationType team) =>
        LookOf(
            Player.FormationUserData.GetFormationData(team).GetLeaderId() is > 0 and var leader
                ? leader
                : ConfigStatic.FIRST_HERO_ID
        );

    public static UnitCard Card(HeroItem hero, string foot = "") =>
        new(
            LookOf(hero.HeroId),
            hero.Unlock ? $"{hero.Level}{(hero.LevelTranscend > 0 ? $" <color=#7FE8FF>+{hero.LevelTranscend}" : "")}" : "",
            hero.LevelPromote,
            IconOf(ClassOf(hero.HeroId)),
            foot
        );

    public static UnitCard Card(EidolonItem eidolon, string foot = "") =>
        new($"{eidolon.ID}", eidolon.Unlock ? $"{eidolon.Level}" : "", eidolon.LevelPromote, IconOf(eidolon.ClassEidolon), foot);

    public static UnitCard Card(PetBaseStats row, PetItem? pet, string foot = "") =>
        new($"{row.Id}", pet == null ? "" : $"{pet.Level}", pet?.Promote ?? 0, IconOf(row.ClassPet), foot);

    /// <summary>How many shards of somebody who is still on the road are here, of how many; nothing before the first.</summary>
    public static string OnTheRoad(int id) =>
        Growth.Of(id) is { IsOwned: false, Shards: > 0 and var shards } ? $"{shards}/{ConfigStatic.NUMBER_SHARD_PER_HERO}" : "";
}
