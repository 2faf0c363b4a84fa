/*
 * Keeps the saved state of the farm: how many beds are open, how many seconds building levels take
 * off, and one record for each planted bed. PlantBerry adds a record and GatherBerry removes it,
 * without paying anything out. Ripeness is not saved but follows from GatherTime and the clock at
 * each reading.
 */
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Town.Farm;

/// <summary>What grows on the farm. A spot without a record is empty.</summary>
public sealed class BerryFarmUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("2")]
    public int MaxSpot
    {
        get;
        private set => Set(ref field, value);
    }

    [field: Saved("3")]
    public int BuildingReduceTime
    {
        get;
        private set => Set(ref field, value);
    }

    [field: Saved("4")]
    public Dictionary<int, SpotBerryUserData> DictSpotData
    {
        get;
        set => Set(ref field, value);
    } = [];

    /// <summary>Where a seed grows that there is no more, the bed is free again.</summary>
    public void Complete()
    {
        var table = Tables.GetData<BerryFarmBuildingConfig>();
        // Walks a copy, since GatherBerry removes from the dictionary itself.
        foreach (var (bed, plant) in DictSpotData.ToList())
            if (table.GetBerryConfig((BerryType)plant.SeedType) == null)
                GatherBerry(bed);
    }

    // Old saves hold something else under "1" and "5".
    public void SetMaxSpot(int spots) => MaxSpot = spots;

    public void SetBuildingReduceTime(int seconds) => BuildingReduceTime = seconds;

    public SpotBerryUserData? GetSpotData(int spotId) => DictSpotData.GetValueOrDefault(spotId);

    public bool CheckCanPlant(int spotId) => !DictSpotData.ContainsKey(spotId);

    public void PlantBerry(int spotId, SeedBerryType seed, long growTime)
    {
        // A taken bed keeps its plant and the caller is not told, so ask CheckCanPlant first.
        if (!CheckCanPlant(spotId))
            return;
        DictSpotData[spotId] = Own(new SpotBerryUserData(seed, growTime));
    }

    public void GatherBerry(int spotId)
    {
        // Removing does not pass through the setter of DictSpotData, so the change is reported
        // here, and only if there was a record.
        if (DictSpotData.Remove(spotId))
            DataChanged();
    }

    public void ReduceGatherTime(int spotId, int seconds)
    {
        // A negative number would make the plant take longer.
        if (seconds > 0)
            GetSpotData(spotId)?.ReduceGatherTime(seconds);
    }
}

/// <summary>One planted seed.</summary>
public sealed class SpotBerryUserData : IRoamingDataChange
{
    public SpotBerryUserData() { }

    public SpotBerryUserData(SeedBerryType seed, long growTime)
    {
        SeedType = seed;
        GrowTime = growTime;
        GatherTime = TimeManager.NowInSeconds + growTime;
    }

    [field: Saved("0")]
    public SeedBerryType SeedType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("2")]
    public long GrowTime
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("3")]
    public long GatherTime
    {
        get => Until(ref field, GrowTime);
        set => Set(ref field, value);
    }

    // Old saves hold something else under "1" and "4".
    public long RemainTime => Math.Max(0, GatherTime - TimeManager.NowInSeconds);
    public bool IsReadyToGather => RemainTime < 1;

    public void ReduceGatherTime(long seconds)
    {
        long now = TimeManager.NowInSeconds;
        // With now at 1000 and GatherTime at 1600, 200 seconds off give 1400, and 900 off give
        // 1000, which is ripe at once. A ripe plant is left alone, as Max would otherwise move its
        // time forward to now.
        if (now < GatherTime)
            GatherTime = Math.Max(now, GatherTime - seconds);
    }
}
