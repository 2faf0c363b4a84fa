/*
 * Presents one pet to the shared Growth base: its names, prices, stars and stats, and the two
 * steps that raise it. The saved PetItem and a PetDataModel computed from it are kept side by
 * side. RaiseLevel and RaiseStars change the saved pet first, then hand the new total to the
 * sheet, then publish a message. A pet that is not owned has no PetItem and is shown from a sheet
 * at level 1 without stars.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.Units;

namespace Emberhold.Pets;

public sealed class PetGrowth : Growth
{
    /// <summary>
    /// Null while the pet is not owned. It is looked up once, so a pet gained later needs a new
    /// PetGrowth.
    /// </summary>
    private readonly PetItem? pet;
    private readonly PetDataModel sheet;

    public PetGrowth(int petId)
        : base(petId, FragmentType.Pet, CharacterType.Pet)
    {
        pet = Player.PetUserData.GetPet(petId);
        sheet = pet == null ? new(petId, 1, 0, []) : new(pet);
    }

    public override string Name => LocalizeUtils.GetNamePet(Id);
    public override string Tag => LocalizeUtils.GetPetQuote(Id);
    public override RarityType Rarity => sheet.Rarity;
    public override UnitClass Role => sheet.ClassPet;
    public override bool IsOwned => pet != null;
    public override int Level => sheet.Level;
    public override int Stars => sheet.Promote;
    public override int MostStars => sheet.GetLevelPromoteMax();
    public override IReadOnlyList<Skill> Skills => pet?.Skills ?? [new(0, 0)];
    public override SkillDataConfig? SkillTable => Tables.GetPetSkills(Id);
    /// <summary>
    /// Empty both for a pet that is not owned and when the cost table has no row for the current
    /// level.
    /// </summary>
    public override (MoneyType, int)[] LevelPrice =>
        pet?.LevelPrice is { } price ? [(MoneyType.Gold, price.Gold), (MoneyType.PetFood, price.Food)] : [];

    /// <summary>
    /// Null when the pet tree saves neither gold nor food, so a line with two zeros is never given.
    /// </summary>
    public override string? Savings =>
        Player.BuildingUserData.PetTreeUserData is var tree && tree.GetReduceGold() + tree.GetReduceFood() > 0
            ? LocalizeUtils.GetFormattedText(
                "upgrade/pet_tree_saves",
                tree.GetReduceGold().ToString("0.#", Texts.Culture),
                tree.GetReduceFood().ToString("0.#", Texts.Culture)
            )
            : null;

    public override StarStep StarAfter(int stars)
    {
        var step = Tables.GetData<PetPromoteConfig>().GetPromotePet(Rarity, stars);
        // The table's value goes down by one, so 3 becomes 2, and -1 marks a step whose type is
        // None.
        return new(step.GoldRequire, step.FragmentRequire, step.PromoteType == PromoteType.None ? -1 : step.Value - 1);
    }

    protected override string LevelSource => "pet_upgrade";
    protected override string StarSource => "pet_promote";
    protected override FeatureType LevelFeature => FeatureType.PetLevelUp;
    protected override FeatureType StarFeature => FeatureType.PetPromote;

    /// <summary>What it lends to its whole team.</summary>
    public override IEnumerable<StatLine> Stats(int? stars = null)
    {
        // Another number of stars is tried on a sheet of its own, with the same level and berries,
        // so looking ahead leaves the real sheet alone. A stat with both a flat part and a share
        // gives two lines, and parts of zero give none.
        var lent = stars is { } other ? new PetDataModel(Id, Level, other, sheet.ListAteBerry) : sheet;
        return from sum in lent.DictCombineStat.Values
            from line in new[] { (Value: sum.ValueAdd, IsPercent: false), (Value: sum.ValuePercent, IsPercent: true) }
            where line.Value != 0
            select new StatLine(
                sum.StatType,
                line.IsPercent,
                line.Value,
                Texts.Show($"+{line.Value:#,##0.##}{(line.IsPercent ? "%" : "")}")
            );
    }

    public override string SkillName(int skill) => LocalizeUtils.GetPetSkillName(Id, skill);

    public override string SkillText(int skill, string[] details) => LocalizeUtils.GetPetSkillDesc(Id, skill, details);

    /// <summary>
    /// Needs an owned pet, as pet is null otherwise. The price is not taken here.
    /// </summary>
    protected override void RaiseLevel()
    {
        pet!.Level++;
        sheet.UpdateCacheData(CacheType.Base, pet.Level, showToast: true);
        MessageManager.Instance.PublisherGlobal(new PetActionMessage(Id, PetActionType.Upgrade, pet.Level));
    }

    protected override IReadOnlyList<ResourceDataExtra> RaiseStars()
    {
        pet!.Promote++;
        // Asks for no message about the changed stats, unlike RaiseLevel.
        sheet.UpdateCacheData(CacheType.Promote, pet.Promote);
        MessageManager.Instance.PublisherGlobal(new PetActionMessage(Id, PetActionType.Promote, pet.Promote));
        return [];
    }
}
