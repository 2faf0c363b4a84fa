using Emberhold.Config;
using Emberhold.Pets;
using Emberhold.Units;

namespace Emberhold.Battles;

/// <summary>Brings teams onto the field, one after the other, and remembers how they look.</summary>
public static class BattleTeam
{
    private const float Between = 0.04f;

    /// <summary>The player's heroes of a formation. Empty slots, and heroes who have left the town, are passed over.</summary>
    /// <param name="place">By hero and by how many came before.</param>
    public static async Task AddHeroes(IEnumerable<int> heroIds, Func<int, int, Vector2> place, CancellationToken ct)
    {
        int index = 0;
        foreach (int id in heroIds)
        {
            if (Team.IsMaxMember)
                return;
            if (id <= 0 || Player.InventoryUserData.GetHero(id) is not { } hero)
                continue;
            Join(TeamType.Ally, UnitsManager.Instance.CreateHero(id, hero.Level, place(id, index++)));
            await Wait.Seconds(Between, ct);
        }
    }

    public static void AddPets(IEnumerable<int> petIds, Func<Vector2> place)
    {
        foreach (int id in petIds)
            if (id > 0 && Player.PetUserData.GetPet(id) is { } pet)
                AddPet(TeamType.Ally, pet, place());
    }

    public static void AddPet(TeamType side, PetItem pet, Vector2 place) =>
        UnitsManager.Instance.CreatePet(pet.PetId, side, pet.Level, pet.Promote, pet.Skills, pet.ListAteBerry, place);

    /// <summary>Answers whether somebody has come.</summary>
    public static bool Join(TeamType side, SceneObject? unit)
    {
        if (unit?.Get<Character>() is not { } character)
            return false;
        Team.AddHero(side, character.CharacterModel);
        return true;
    }

    /// <summary>Those who fight hand to hand stand in front.</summary>
    public static List<int> SortingFormation(IEnumerable<int> heroIds)
    {
        var stats = Tables.GetData<HeroBaseStatConfig>().HeroBaseStats;
        return [.. heroIds.Where(id => id > 0).OrderBy(id => Array.Find(stats, row => row.Id == id)?.AttackRange > 0)];
    }

    /// <summary>As pictures show them, the leader first.</summary>
    public static string[] Looks(int most) =>
        [.. Team.GetAllHero(TeamType.Ally).OrderByDescending(hero => hero.IsLeader).Take(most).Select(hero => hero.Look)];
}
