/*
 * Works out the stats that one pet lends, from its level, its promotion and the berries it ate.
 * Refresh is the one place that computes them: the constructor runs it at the end, and both update
 * methods run it after they have stored the new input. RefreshAndTell wraps it to compare the sums
 * before and after, and publishes the differences when asked to. The model changes only itself;
 * the saved pet has to be changed by the caller.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Pets;

/// <summary>
/// What one pet lends to its team: for each stat a flat part and a share
/// in percent, by its level, its promotion and the berries it ate.
/// </summary>
public sealed class PetDataModel
{
    public PetDataModel(int petId, int level, int promote, IReadOnlyList<BerryEatUserData> ateBerries)
    {
        PetId = petId;
        Level = level;
        Promote = promote;
        ListAteBerry = ateBerries;
        // A pet without a row in the table counts as Rare and has no class.
        var row = Tables.GetData<PetBaseStatConfig>().GetPetConfig(petId);
        (Rarity, ClassPet) = (row?.Rarity ?? RarityType.Rare, row?.ClassPet ?? UnitClass.None);
        // Has to come last, as it reads the level, the promotion and the berries set above.
        Refresh();
    }

    public PetDataModel(PetItem pet)
        : this(pet.PetId, pet.Level, pet.Promote, pet.ListAteBerry) { }

    public int PetId { get; }
    public int Level { get; private set; }
    public int Promote { get; private set; }
    public RarityType Rarity { get; }
    public UnitClass ClassPet { get; }
    /// <summary>
    /// This is the caller's list, held without a copy. A change inside it reaches DictCombineStat
    /// only at the next Refresh.
    /// </summary>
    public IReadOnlyList<BerryEatUserData> ListAteBerry { get; private set; }
    public IReadOnlyDictionary<StatType, BuffCombineStat> DictCombineStat { get; private set; } =
        new Dictionary<StatType, BuffCombineStat>();
    public int LevelCap => Utils.GetEidolonLevelCapByPromote(Promote);

    public int GetLevelPromoteMax() => Tables.GetData<PetPromoteConfig>().GetLevelMax(Rarity);

    /// <summary>
    /// The level argument is the new total, not a step, and its meaning depends on the first
    /// argument: the pet's level for Base, its promotion for Promote. Each is held to its own
    /// maximum. Other values of changed only compute the sums again.
    /// </summary>
    public void UpdateCacheData(CacheType changed, int level = 0, bool showToast = false)
    {
        if (changed == CacheType.Base)
            Level = Math.Min(level, ConfigStatic.PET_LEVEL_MAX);
        if (changed == CacheType.Promote)
            Promote = Math.Min(level, GetLevelPromoteMax());
        RefreshAndTell(showToast);
    }

    public void UpdateCacheListAte(IReadOnlyList<BerryEatUserData> ateBerries, bool showToast)
    {
        ListAteBerry = ateBerries;
        RefreshAndTell(showToast);
    }

    private void RefreshAndTell(bool tells)
    {
        // Refresh puts a new dictionary in place and leaves the old one as it was, so this
        // reference keeps the old sums.
        var before = DictCombineStat;
        Refresh();
        if (!tells)
            return;
        // Each stat present both before and after yields two changes, zeros included: from 10 flat
        // and 5 percent to 12 and 5, it gives +2 and +0%.
        var changes =
            from now in DictCombineStat.Values
            let then = before.GetValueOrDefault(now.StatType)
            where then != null
            from change in new[]
            {
                (Value: now.ValueAdd - then.ValueAdd, IsPercent: false),
                (Value: now.ValuePercent - then.ValuePercent, IsPercent: true),
            }
            select new StatValueChange(LocalizeUtils.GetStatName(now.StatType), change.Value, change.IsPercent);
        MessageManager.Instance.PublisherGlobal(new StatChangeMessage([.. changes]));
    }

    private void Refresh()
    {
        Dictionary<StatType, BuffCombineStat> sums = [];
        // Sums up by stat, so level, promotion and berries may all raise the same one.
        void Add(StatType stat, float flat, float percent)
        {
            var sum = sums.GetValueOrDefault(stat) ?? new(stat, 0, 0);
            sums[stat] = new(stat, sum.ValueAdd + flat, sum.ValuePercent + percent);
        }
        foreach (var (stat, buff) in Tables.GetPetLevelBuffs(PetId)?.GetTotalBuff(Level) ?? [])
            Add(stat, buff.ValueAdd, buff.ValuePercent);
        if (Promote > 0)
            foreach (var (stat, buff) in Tables.GetData<PetPromoteBuffConfig>().GetTotalBuff(PetId, Promote))
                Add(stat, buff.ValueAdd, buff.ValuePercent);
        foreach (var eaten in ListAteBerry)
        {
            if (Tables.GetData<PetStatCapConfig>().GetPetConfig(PetId)?.GetStatCap(eaten.BerryType) is not { } cap)
                continue;
            float value =
                (Tables.GetData<BerryFarmBuildingConfig>().GetBerryConfig(eaten.BerryType)?.GetBuffValue(eaten.BerryRarity) ?? 0)
                * eaten.BerryNumber;
            value = Math.Min(value, cap.CapValue);
            // The cap's kind decides the side: 3 berries worth 0.5 each, under a percent cap of
            // 10, add 1.5 to the share and nothing to the flat part.
            Add(cap.GetStatType(), cap.IsPercent() ? 0 : value, cap.IsPercent() ? value : 0);
        }
        DictCombineStat = sums;
    }
}
