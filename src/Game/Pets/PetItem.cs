/*
 * Holds what is saved about one pet: its level, promotion, skills and the berries it ate. Simple
 * values report changes through their setters, while EatBerry alters the list in place and reports
 * that itself. LevelPrice and GetBerryValue are worked out from these values and the config tables
 * on each call, so nothing derived is stored.
 */
using Emberhold.Config;
using Emberhold.Heroes;
using Emberhold.UserData;

namespace Emberhold.Pets;

public sealed class PetItem : IRoamingDataChange
{
    /// <summary>
    /// Leaves Level at 0 and Skills empty; a newly gained pet is made with the constructor below,
    /// which starts it at level 1 with one skill.
    /// </summary>
    public PetItem() { }

    public PetItem(int id)
    {
        (PetId, Level) = (id, 1);
        Skills.Add(new(0, 0));
    }

    /// <summary>
    /// The text is the key in the save, so a key once used must keep its meaning.
    /// </summary>
    [field: Saved("0")]
    public int PetId
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public int Level
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public int Promote
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public List<Skill> Skills
    {
        get;
        set => Set(ref field, value);
    } = [];

    // Old saves hold something else under "4".
    [field: Saved("5")]
    public List<BerryEatUserData> ListAteBerry
    {
        get;
        set => Set(ref field, value);
    } = [];

    public int LevelCap => Utils.GetEidolonLevelCapByPromote(Promote);

    /// <summary>What the next level costs. The pet tree makes it cheaper.</summary>
    public (int Gold, int Food)? LevelPrice
    {
        get
        {
            var tree = Player.BuildingUserData.PetTreeUserData;
            // The current level picks the row, and without a row there is no price. The table's
            // ExpRequire is what is paid in food.
            return Tables.GetData<PetUpgradeCostConfig>().GetUpgradeCost(Level) is { } cost
                ? (
                    MathUtils.Reduced(cost.GoldRequire, tree.GetReduceGold()),
                    MathUtils.Reduced(cost.ExpRequire, tree.GetReduceFood())
                )
                : null;
        }
    }

    /// <summary>What the berries of one kind have added so far.</summary>
    public float GetBerryValue(BerryType type) =>
        Tables.GetData<BerryFarmBuildingConfig>().GetBerryConfig(type) is { } row
            ? ListAteBerry
                .Where(eaten => eaten.BerryType == type)
                .Sum(eaten => row.GetBuffValue(eaten.BerryRarity) * eaten.BerryNumber)
            : 0;

    /// <summary>Notes berries as eaten. Taking them out of the stock is the feeder's task.</summary>
    public void EatBerry(IEnumerable<(BerryType Type, RarityType Rarity, int Number)> berries)
    {
        foreach (var (type, rarity, number) in berries)
        {
            // Keeps one record for each pair of kind and rarity: 2 more of a berry eaten 3 times
            // make one record of 5, not a second record.
            if (ListAteBerry.Find(eaten => eaten.BerryType == type && eaten.BerryRarity == rarity) is { } known)
                known.BerryNumber += number;
            else
                ListAteBerry.Add(Own(new BerryEatUserData(type, rarity, number)));
        }
        // Adding to the list does not run its setter, so the change is reported here, once for the
        // whole meal.
        DataChanged();
    }
}

/// <summary>How many berries of one kind and rarity a pet has eaten.</summary>
public sealed class BerryEatUserData : IRoamingDataChange
{
    public BerryEatUserData() { }

    public BerryEatUserData(BerryType type, RarityType rarity, int number) =>
        (BerryType, BerryRarity, BerryNumber) = (type, rarity, number);

    [field: Saved("0")]
    public BerryType BerryType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public RarityType BerryRarity
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>
    /// EatBerry raises this in place, and the record is a class, so whoever holds it sees the new
    /// number. PetFeeding.Feed copies the records for that reason.
    /// </summary>
    [field: Saved("2")]
    public int BerryNumber
    {
        get;
        set => Set(ref field, value);
    }
}
