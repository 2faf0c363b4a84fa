/*
 * Keeps one saved record per owned pet, keyed by pet id, so that having a record is the same as
 * being unlocked.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Pets;

/// <summary>The pets the player owns: those that have a record.</summary>
[Block("petuserdata")]
public sealed class PetUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public Dictionary<int, PetItem> DictPetItem { get; private set; } = [];

    public PetItem? GetPet(int petId) => DictPetItem.GetValueOrDefault(petId);

    public bool IsUnlockedPet(int petId) => DictPetItem.ContainsKey(petId);

    public List<PetItem> GetListPetUnlocked() => [.. DictPetItem.Values];

    public void UnlockPet(int petId)
    {
        // A second unlock would put a fresh PetItem over the existing one, and an id without
        // config gets no record.
        if (IsUnlockedPet(petId) || Table.GetPetConfig(petId) == null)
            return;
        DictPetItem[petId] = Own(new PetItem(petId));
    }

    public void UnlockAllPet()
    {
        foreach (var pet in Table.PetBaseStats)
            UnlockPet(pet.Id);
    }

    public void RemovePet(int petId)
    {
        // Removing an id that has no record changes nothing and reports nothing.
        if (DictPetItem.Remove(petId))
            DataChanged();
    }

    private static PetBaseStatConfig Table => Tables.GetData<PetBaseStatConfig>();
}
