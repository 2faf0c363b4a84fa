/*
 * Holds the berries chosen for one pet and decides which more it may take. Take, PutBack and
 * PutAllBack change only the choice, while Eaten reads what the pet has had and Coming what the
 * choice would add. Feed carries the choice out: it takes the berries from the stock, notes them
 * on the pet, empties the choice and publishes the gain.
 */
using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.Units;

namespace Emberhold.Pets;

/// <summary>A meal for one pet: berries are chosen first and eaten together. Each kind raises one stat up to a cap.</summary>
public sealed class PetFeeding(int petId)
{
    /// <summary>
    /// Keyed by kind and rarity. PutBack can leave an entry at 0, so an entry alone does not mean
    /// that a berry is chosen.
    /// </summary>
    private readonly Dictionary<(BerryType Type, RarityType Rarity), int> chosen = [];

    private PetItem? Pet => Player.PetUserData.GetPet(petId);

    /// <summary>What it can still become, stat by stat.</summary>
    public IReadOnlyList<PetStatCapData> Caps { get; } =
        Tables.GetData<PetStatCapConfig>().GetPetConfig(petId)?.GetListStatCap() ?? [];

    /// <summary>From 0 to 1 over all stats.</summary>
    public float Progress => Caps.Count == 0 ? 1 : Caps.Average(cap => Math.Min(1, Eaten(cap.BerryType) / cap.CapValue));

    public bool IsFull => Caps.All(cap => IsFullOf(cap.BerryType));
    public int Count => chosen.Values.Sum();

    /// <summary>
    /// A kind for which the pet has no cap counts as full, so it is neither listed nor taken.
    /// Berries calls this without coming, so a kind chosen up to its cap stays on the screen and
    /// can still be put back.
    /// </summary>
    private bool IsFullOf(BerryType type, float coming = 0) =>
        Caps.FirstOrDefault(cap => cap.BerryType == type) is not { } cap || Eaten(type) + coming >= cap.CapValue;

    /// <summary>What the stock has for it, the best first.</summary>
    public IReadOnlyList<BerryItem> Berries =>
        [
            .. Player
                .BerryUserData.GetListBerry(Caps.Select(cap => cap.BerryType).Where(type => !IsFullOf(type)))
                .OrderByDescending(berry => berry.BerryRarity),
        ];

    public float Eaten(BerryType type) => Pet?.GetBerryValue(type) ?? 0;

    public float Coming(BerryType type) =>
        chosen.Where(pair => pair.Key.Type == type).Sum(pair => ValueOf(type, pair.Key.Rarity) * pair.Value);

    public int Chosen(BerryItem berry) => chosen.GetValueOrDefault((berry.BerryType, berry.BerryRarity));

    public static float ValueOf(BerryType type, RarityType rarity) =>
        Tables.GetData<BerryFarmBuildingConfig>().GetBerryConfig(type)?.GetBuffValue(rarity) ?? 0;

    /// <summary>One berry more. The last one may carry a stat past its cap.</summary>
    public bool Take(BerryItem berry)
    {
        // The test looks at the sum before this berry. With a cap of 10, 7 eaten and berries worth
        // 2, the first is taken at 7 and the second at 9, which makes 11; the third is refused.
        if (
            Chosen(berry) >= Player.BerryUserData.GetBerry(berry.BerryRarity, berry.BerryType)
            || IsFullOf(berry.BerryType, Coming(berry.BerryType))
        )
            return false;
        chosen[(berry.BerryType, berry.BerryRarity)] = Chosen(berry) + 1;
        return true;
    }

    public void PutBack(BerryItem berry)
    {
        if (Chosen(berry) > 0)
            chosen[(berry.BerryType, berry.BerryRarity)]--;
    }

    public void PutAllBack() => chosen.Clear();

    public void Feed()
    {
        if (Count == 0 || Pet is not { } pet)
            return;
        // A sheet of the pet before the meal, to compare with afterwards. The records are copied
        // because EatBerry raises their numbers in place; with shared records the old sums could
        // already hold the new berries.
        PetDataModel sheet = new(
            pet.PetId,
            pet.Level,
            pet.Promote,
            [.. pet.ListAteBerry.Select(eaten => new BerryEatUserData(eaten.BerryType, eaten.BerryRarity, eaten.BerryNumber))]
        );
        // Kept for the message below, since the choice is emptied before it is sent.
        int count = Count;
        foreach (var (berry, number) in chosen)
            Player.BerryUserData.SubBerry(berry.Rarity, berry.Type, number);
        // Entries at 0 are left out, or the pet would get records of berries it never ate.
        pet.EatBerry(chosen.Where(pair => pair.Value > 0).Select(pair => (pair.Key.Type, pair.Key.Rarity, pair.Value)));
        chosen.Clear();
        sheet.UpdateCacheListAte(pet.ListAteBerry, showToast: true);
        MessageManager.Instance.PublisherGlobal(new PetActionMessage(petId, PetActionType.FeedBerry, count));
        GameAnalytics.Character(petId, pet.Level, pet.Promote, 0, CharacterType.Pet, AnalyticsActionType.FeedBerry, "feed_berry");
        this.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
