/*
 * Holds who stands in which slot of a team and which slot leads. Single slots are written through
 * Put, SetTeam replaces everybody, and the two Remove methods share SendHome, which empties slots
 * and then finds the leader again. Whoever leaves is replaced by 0, and nobody moves up. The
 * arrays are written past the reporting setters, which is why DataChanged is called by hand.
 */
using Emberhold.UserData;

namespace Emberhold.Teams;

/// <summary>One team: ids by slot, 0 for an empty one.</summary>
public sealed class FormationData : IRoamingDataChange
{
    public FormationData() { }

    /// <summary>
    /// The hero also leads, since LeadSlot reads as 0 until it is set.
    /// </summary>
    public FormationData(int heroId) => TeamHeroes[0] = heroId;

    [field: Saved("0")]
    public int[] TeamHeroes { get; private set; } = new int[ConfigStatic.START_SLOT_HERO];

    [field: Saved("1")]
    public int PetId
    {
        get;
        set => Set(ref field, value);
    } = -1;

    /// <summary>The one eidolon of the first team layout; <see cref="ValidateEidolonIds"/> moves it to its slot.</summary>
    [field: Saved("2")]
    public int EidolonId
    {
        get;
        set => Set(ref field, value);
    } = -1;

    [field: Saved("3")]
    public int LeadSlot
    {
        get => Math.Max(field, 0);
        set => Set(ref field, Math.Max(value, 0));
    } = -1;

    [field: Saved("4")]
    public int Power
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("5")]
    public int[] EidolonIds { get; private set; } = [];

    // Old saves hold something else under "7".
    [field: Saved("6")]
    public int[] PetIds { get; private set; } = [];

    /// <summary>
    /// Put may return a new, longer array, so its result has to be stored.
    /// </summary>
    public void SetTeamHero(int index, int heroId) => TeamHeroes = Put(TeamHeroes, index, heroId, ConfigStatic.MAX_HERO_TEAM);

    public void SetTeamEidolon(int index, int eidolonId) =>
        EidolonIds = Put(EidolonIds, index, eidolonId, ConfigStatic.MAX_EIDOLON_TEAM);

    public void SetTeamPet(int index, int petId) => PetIds = Put(PetIds, index, petId, ConfigStatic.MAX_PET_TEAM);

    /// <summary>Sends everybody home and fills the places from the front.</summary>
    public void SetTeam(int[] heroes, int[] eidolons, int[] pets)
    {
        (TeamHeroes, EidolonIds, PetIds) = (
            Resize(heroes, Math.Max(heroes.Length, TeamHeroes.Length)),
            Resize(eidolons, Math.Max(eidolons.Length, EidolonIds.Length)),
            Resize(pets, Math.Max(pets.Length, PetIds.Length))
        );
        // Measured against the heroes given, not the slots: with three heroes in five slots, a
        // lead of 4 would point at an empty place.
        if (LeadSlot >= heroes.Length)
            LeadSlot = 0;
        DataChanged();
    }

    /// <summary>Nobody stands in two places; earlier versions could save such teams.</summary>
    public void RemoveDoubles() => SendHome((places, i) => Array.IndexOf(places, places[i]) < i);

    /// <summary>Nobody stands there who isn't the player's: a damaged save may have lost who was.</summary>
    public void RemoveStrangers()
    {
        var bag = Player.InventoryUserData;
        // Tells the kind of id by which array it is handed, so SendHome has to pass the arrays
        // themselves and not copies.
        SendHome(
            (places, i) =>
                places == TeamHeroes ? !bag.IsUnlockedHero(places[i])
                : places == EidolonIds ? !bag.IsUnlockedEidolon(places[i])
                : !Player.PetUserData.IsUnlockedPet(places[i])
        );
    }

    /// <summary>Gives the team as many slots as the player has opened.</summary>
    public void ValidateSize()
    {
        // Fewer slots cut off whoever stands at the end; more add empty ones.
        var slots = Player.FormationUserData;
        if ((TeamHeroes.Length, EidolonIds.Length, PetIds.Length) != (slots.MaxHero, slots.MaxEidolon, slots.MaxPet))
        {
            (TeamHeroes, EidolonIds, PetIds) = (
                Resize(TeamHeroes, slots.MaxHero),
                Resize(EidolonIds, slots.MaxEidolon),
                Resize(PetIds, slots.MaxPet)
            );
            DataChanged();
        }
        // Checked even when the sizes already fit, because LeadSlot has no upper bound of its own.
        if (LeadSlot >= TeamHeroes.Length)
            LeadSlot = 0;
    }

    /// <summary>
    /// 0 when the leading slot is empty or lies past the end.
    /// </summary>
    public int GetLeaderId() => LeadSlot < TeamHeroes.Length ? TeamHeroes[LeadSlot] : 0;

    /// <summary>
    /// 0 marks an empty slot and would otherwise be found as a hero.
    /// </summary>
    public bool CheckHasHero(int heroId) => heroId >= 1 && TeamHeroes.Contains(heroId);

    public int GetNumberHeroInTeam() => TeamHeroes.Count(id => id > 0);

    public int[] GetListEidolon()
    {
        ValidateEidolonIds();
        return EidolonIds;
    }

    public void ValidateEidolonIds()
    {
        if (EidolonId <= 0)
            return;
        EidolonIds = [EidolonId];
        // Makes the move happen once; otherwise each later call would put the slots back to this
        // one eidolon.
        EidolonId = 0;
    }

    private void SendHome(Func<int[], int, bool> leaves)
    {
        // Remembered by id before the loop, which may empty the leader's slot.
        int leader = GetLeaderId();
        bool isMended = false;
        foreach (int[] places in new[] { TeamHeroes, EidolonIds, PetIds })
            for (int i = 0; i < places.Length; i++)
                if (places[i] > 0 && leaves(places, i))
                    (places[i], isMended) = (0, true);
        if (!isMended)
            return;
        // The lead follows the hero: in 7, 3, 7 with slot 2 leading, the second 7 goes and slot 0
        // leads. If the leader is gone, the first hero left takes over; with none left the -1
        // becomes 0 in the setter.
        LeadSlot = CheckHasHero(leader) ? Array.IndexOf(TeamHeroes, leader) : Array.FindIndex(TeamHeroes, id => id > 0);
        DataChanged();
    }

    private static int[] Resize(int[] slots, int size)
    {
        // Gives back the same array when the size already fits. SetTeam may thus keep the caller's
        // own array, which is why BeginTeam hands it copies.
        Array.Resize(ref slots, size);
        return slots;
    }

    private int[] Put(int[] slots, int index, int id, int most)
    {
        if (index < 0 || index >= most)
            return slots;
        // Grows just far enough: index 4 in an array of 3 makes 5 slots, with slot 3 empty.
        if (slots.Length <= index)
            slots = Resize(slots, index + 1);
        slots[index] = id;
        DataChanged();
        return slots;
    }
}
