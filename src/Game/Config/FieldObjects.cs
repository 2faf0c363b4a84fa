namespace Emberhold.Config;

/// <summary>What a chest, a mine or a tree may hold, and how likely, from 0 to 1.</summary>
public sealed record ObjectRewardConfigItem(float ResourceRate, ResourceDataExtra Reward);

public sealed record ChestConfigItem
{
    /// <summary>0 stands for all chests of a kind.</summary>
    public int Id { get; init; }
    public int Type { get; init; }

    /// <summary>Seconds that the leader must stay near.</summary>
    public float TimeClaimTrigger { get; init; }
    public float RangeDetect { get; init; }
    public ObjectRewardConfigItem[] Rewards { get; init; } = [];
}

/// <summary>Something that heroes hit until it breaks.</summary>
public sealed record ObjectLevelConfigItem
{
    public int Id { get; init; }
    public int Level { get; init; }
    public int DestroyHits { get; init; }
    public float DistanceAttack { get; init; } = 1;
    public ObjectRewardConfigItem[] Rewards { get; init; } = [];
}

public sealed class ChestConfig : BaseConfig
{
    public ChestConfigItem[] ChestConfigItems { get; init; } = [];

    public ChestConfigItem GetChestInfo(int chestId, int typeChest) =>
        Array.Find(ChestConfigItems, row => row.Id == Math.Min(chestId, 0) && row.Type == typeChest) ?? new();
}

public sealed class MineConfig : BaseConfig
{
    public ObjectLevelConfigItem[] MineConfigs { get; init; } = [];

    public ObjectLevelConfigItem? GetMineInfo(int mineId) => Array.Find(MineConfigs, row => row.Id == mineId);
}

public sealed class WoodConfig : BaseConfig
{
    public ObjectLevelConfigItem[] WoodConfigs { get; init; } = [];

    public ObjectLevelConfigItem? GetTreeInfo(int treeId) => Array.Find(WoodConfigs, row => row.Id == treeId);
}
