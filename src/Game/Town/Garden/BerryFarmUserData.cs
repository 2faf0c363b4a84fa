/*
 * Keeps the saved state of a farm: open beds, seconds taken off, a record for each planted bed,
 * numbers bought in the shop and the end of the current day. PlantBerry and GatherBerry add and
 * remove records, and ReduceGatherTime passes a shortening on to the plant. Whether a plant is
 * ripe is worked out from GatherTime and the clock when asked.
 */
using Emberhold.UserData;

namespace Emberhold.Town.Garden;

/// <summary>What grows on the farm. A spot without a record is empty.</summary>
public sealed class BerryFarmUserData : IRoamingDataChange
{
    [field: Saved("0")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    [field: Saved("1")]
    public long TimeResetNewDay
    {
        get => DayEnd(ref field);
        set => Set(ref field, value);
    }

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

    /// <summary>
    /// The key is the number of the bed.
    /// </summary>
    [field: Saved("4")]
    public Dictionary<int, SpotBerryUserData> DictSpotData
    {
        get;
        set => Set(ref field, value);
    } = [];

    [field: Saved("5")]
    public Dictionary<int, int> DictShopBuy
    {
        get;
        set => Set(ref field, value);
    } = [];

    public void SetMaxSpot(int spots) => MaxSpot = spots;

    public void SetBuildingReduceTime(int seconds) => BuildingReduceTime = seconds;

    public SpotBerryUserData? GetSpotData(int spotId) => DictSpotData.GetValueOrDefault(spotId);

    public bool CheckCanPlant(int spotId) => !DictSpotData.ContainsKey(spotId);

    public void PlantBerry(int spotId, SeedBerryType seed, long growTime)
    {
        // Planting over a record would lose what grows there, so the call then does nothing, and
        // says nothing.
        if (!CheckCanPlant(spotId))
            return;
        DictSpotData[spotId] = Own(new SpotBerryUserData(seed, growTime));
    }

    public void GatherBerry(int spotId)
    {
        // The dictionary changes without its setter, so the change has to be reported by hand; an
        // empty bed reports none.
        if (DictSpotData.Remove(spotId))
            DataChanged();
    }

    public void ReduceGatherTime(int spotId, int seconds)
    {
        // Zero and negative numbers stop here, so they neither lengthen the time nor count as a
        // use.
        if (seconds > 0)
            GetSpotData(spotId)?.ReduceGatherTime(seconds);
    }

    public void ResetNewDay()
    {
        // Once the new end is set, further calls change nothing until that is due.
        if (NewDay.IsDue(TimeResetNewDay))
            TimeResetNewDay = NewDay.End;
    }

    public void AddShopNumberBuy(int moneyId, int number) => this.Count(DictShopBuy, moneyId, number);
}

/// <summary>One planted seed.</summary>
public sealed class SpotBerryUserData : IRoamingDataChange
{
    public SpotBerryUserData() { }

    public SpotBerryUserData(SeedBerryType seed, long growTime)
    {
        // The clock is read once, so that GatherTime is exactly growTime after PlantTime even if a
        // second passes meanwhile.
        long now = TimeManager.NowInSeconds;
        SeedType = seed;
        PlantTime = now;
        GrowTime = growTime;
        GatherTime = now + growTime;
    }

    [field: Saved("0")]
    public SeedBerryType SeedType
    {
        get;
        set => Set(ref field, value);
    }

    [field: Saved("1")]
    public long PlantTime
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

    /// <summary>
    /// Counts the shortenings that took effect; one that meets a ripe plant is left out.
    /// </summary>
    [field: Saved("4")]
    public int TimeUseReduce
    {
        get;
        set => Set(ref field, value);
    }

    public long RemainTime => Math.Max(0, GatherTime - TimeManager.NowInSeconds);
    public bool IsReadyToGather => RemainTime < 1;

    public void ReduceGatherTime(long seconds)
    {
        long now = TimeManager.NowInSeconds;
        if (now >= GatherTime)
            return;
        // With now at 5000 and GatherTime at 5300, 120 seconds off give 5180, while 400 off stop
        // at 5000 and the plant is ripe.
        GatherTime = Math.Max(now, GatherTime - seconds);
        TimeUseReduce++;
    }
}
