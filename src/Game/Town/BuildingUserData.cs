using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Town.Airship;
using Emberhold.Town.Farm;
using Emberhold.Town.Stalls;
using Emberhold.Town.Summoning;
using Emberhold.Town.Training;
using Emberhold.UserData;

namespace Emberhold.Town;

/// <summary>The town: one part for each building, with its level and what else it keeps.</summary>
[Block("buildinguserdata")]
public sealed class BuildingUserData : ISaveRoamingData
{
    [field: Saved("0")]
    public TownHallUserData TownHallUserData { get; private set; } = new();

    [field: Saved("1")]
    public TavernUserData TavernUserData { get; private set; } = new();

    [field: Saved("2")]
    public GoldmineUserData GoldmineUserData { get; private set; } = new();

    [field: Saved("3")]
    public BakeryUserData BakeryUserData { get; private set; } = new();

    [field: Saved("4")]
    public BlacksmithUserData BlacksmithUserData { get; private set; } = new();

    [field: Saved("5")]
    public BlackMarketUserData BlackMarketUserData { get; private set; } = new();

    [field: Saved("6")]
    public AltarUserData AltarUserData { get; private set; } = new();

    [field: Saved("7")]
    public AirshipUserData AirshipUserData { get; private set; } = new();

    [field: Saved("8")]
    public AcademyUserData AcademyUserData { get; private set; } = new();

    [field: Saved("9")]
    public PetTreeUserData PetTreeUserData { get; private set; } = new();

    [field: Saved("10")]
    public BerryFarmUserData BerryFarmUserData { get; private set; } = new();

    public override IEnumerable<Action> NewDayResets =>
        [
            TavernUserData.ResetNewDay,
            AltarUserData.ResetNewDay,
            BlackMarketUserData.ResetNewDay,
            AirshipUserData.ResetNewDay,
            PetTreeUserData.ResetNewDay,
        ];

    /// <summary>No house is higher than its table knows, nor lower than in a new town.</summary>
    public void Complete()
    {
        BuildingUserData fresh = new();
        foreach (var house in House.All)
        {
            if (house.Record(this) is not { } record || BuildingManager.RowsOf(house.Type) is not { UpgradeMaxLevel: var most })
                continue;
            int level = Math.Max(house.Record(fresh)!.BuildingLevel, Math.Min(record.BuildingLevel, most));
            if (level != record.BuildingLevel)
                record.BuildingLevel = level;
            // Work on what would come next ends too, and so does what never began.
            if (level >= most && record.EndUpgradeTime != 0 || record.EndUpgradeTime < 0)
                record.EndUpgradeTime = 0;
        }
        AirshipUserData.Complete();
        BerryFarmUserData.Complete();
    }
}

/// <summary>A building's level (0 is not built) and when its running upgrade ends (0 is none).</summary>
public sealed class BuildingUpgradeData : IRoamingDataChange
{
    [Saved("01")]
    private long end;

    public BuildingUpgradeData() { }

    public BuildingUpgradeData(int level, long endTime) => (BuildingLevel, EndUpgradeTime) = (level, endTime);

    [field: Saved("00")]
    public int BuildingLevel
    {
        get;
        set => Set(ref field, value);
    }
    public long EndUpgradeTime
    {
        get => end;
        set => Set(ref end, value);
    }

    /// <summary>The running work began since the game was opened. Its clock only runs on: no server has to tell that the time is over.</summary>
    public bool IsFromThisRun { get; set; }

    /// <summary>Work has ended since the game was opened, and the player hasn't seen it yet.</summary>
    public bool HasGrown { get; set; }

    /// <param name="takes">What the whole work takes.</param>
    public long GetTimeRemainUpgrade(long takes) => Math.Max(0, Until(ref end, takes) - TimeManager.NowInSeconds);
}

public sealed class TownHallUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new(1, 0);

    [field: Saved("01")]
    public List<QuestItemUserData> QuestTownHall { get; private set; } = [];

    /// <summary>Bought with hall medals; raises every hero.</summary>
    [field: Saved("02")]
    public int HallLevel
    {
        get;
        set => Set(ref field, value);
    }
}

public sealed class BlacksmithUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();
}

/// <summary>A building that fills its store as time passes.</summary>
public abstract class BaseProductBuildingUserData : IRoamingDataChange
{
    [field: Saved("00")]
    public BuildingUpgradeData BuildingData { get; private set; } = new();

    /// <summary>When the present period began.</summary>
    [field: Saved("01")]
    public long ProduceTimeStart
    {
        get => Since(ref field);
        set => Set(ref field, value);
    }

    public float ProduceTime => Math.Max(TimeManager.NowInSeconds - ProduceTimeStart, 0);

    public abstract ProductBuildingLevelConfig? GetLocalData();

    /// <summary>Whether the store is full.</summary>
    public bool CheckNotiIsMax() =>
        ProduceTimeStart >= 1 && GetLocalData() is { } data && data.ProductTimeCapacity <= ProduceTime;
}

public sealed class BakeryUserData : BaseProductBuildingUserData
{
    public override ProductBuildingLevelConfig? GetLocalData() => Tables.GetData<BakeryBuildingConfig>().BakeryDatas;
}

public sealed class GoldmineUserData : BaseProductBuildingUserData
{
    public override ProductBuildingLevelConfig? GetLocalData() => Tables.GetData<GoldmineBuildingConfig>().GoldmineDatas;
}
