using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Town.Farm;

public enum BedState
{
    Closed,
    Empty,
    Growing,
    Ripe,
}

/// <summary>What may be planted in the beds of the berry farm, what grows there and what it gives.</summary>
public static class BerryBeds
{
    public const int Count = 8;

    private const string PlantSource = "berry_seed_plant",
        PickSource = "berry_garden";

    public static readonly MoneyType[] Seeds =
    [
        .. Enumerable.Range((int)MoneyType.BerrySeedHpAdd, Count).Select(seed => (MoneyType)seed),
    ];

    private static BerryFarmUserData Farm => Player.BuildingUserData.BerryFarmUserData;
    private static BerryFarmBuildingConfig Table => Tables.GetData<BerryFarmBuildingConfig>();

    public static BedState StateOf(int bed) =>
        bed >= Farm.MaxSpot ? BedState.Closed
        : Farm.GetSpotData(bed) is not { } plant ? BedState.Empty
        : plant.IsReadyToGather ? BedState.Ripe
        : BedState.Growing;

    /// <summary>Somebody is wanted there: berries are ripe, or the bed is empty and there is a seed for it.</summary>
    public static bool Calls(int bed) =>
        StateOf(bed) switch
        {
            BedState.Ripe => true,
            BedState.Empty => Player.CurrencyRoamingData.HasRemainSeed(),
            _ => false,
        };

    public static SpotBerryUserData? PlantIn(int bed) => Farm.GetSpotData(bed);

    public static int HeldOf(MoneyType seed) => Player.CurrencyRoamingData.GetMoney(seed);

    /// <summary>How long a seed grows, with what the farm takes off.</summary>
    public static int GrowTimeOf(MoneyType seed) =>
        Math.Max(1, (Table.GetBerryConfig(seed)?.GrowTime ?? 0) - Farm.BuildingReduceTime);

    /// <summary>Puts one seed into an empty bed.</summary>
    public static Refusal? Plant(int bed, MoneyType seed)
    {
        if (HeldOf(seed) < 1)
            return "toast_message/not_enough_seed";
        if (Table.GetBerryConfig(seed) is not { } row || StateOf(bed) != BedState.Empty || !Farm.CheckCanPlant(bed))
            return "";
        Farm.PlantBerry(bed, (SeedBerryType)row.BerryType, GrowTimeOf(seed));
        RewardUtils.SpentData(seed, 1, PlantSource);
        Tell(bed, BerrySpotAction.Plant);
        return null;
    }

    /// <summary>Takes what is ripe: each berry is of a rarity of its own.</summary>
    public static List<ResourceDataExtra>? Pick(int bed, out Refusal? why)
    {
        why = Connection.HourMissing;
        if (
            why != null
            || StateOf(bed) != BedState.Ripe
            || Table.GetBerryConfig((BerryType)Farm.GetSpotData(bed)!.SeedType) is not { } row
        )
            return null;
        var berries = Enumerable
            .Range(0, row.NumberBerry)
            .Select(_ => new ResourceDataExtra(ResourceType.Berry, (int)row.BerryType, 1, (int)row.GetRandomBerry().RarityType))
            .ToList();
        Farm.GatherBerry(bed);
        var given = RewardUtils.AddRewards(berries, PickSource);
        Tell(bed, BerrySpotAction.Gather);
        return given;
    }

    private static void Tell(int bed, BerrySpotAction action)
    {
        MessageManager.Instance.PublisherGlobal(new BerryActionMessage(bed, action));
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }
}
