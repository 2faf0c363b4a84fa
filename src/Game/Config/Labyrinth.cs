using System.Text.Json.Serialization;

namespace Emberhold.Config;

public sealed record RoomLabyrinthRewardConfigItem(float RoomResourceRate, ResourceDataExtra Reward);

/// <summary>One way a room can look: its map, its fight and what it pays.</summary>
public sealed record LabyrinthRoomVariantConfig(
    int MapId,
    int[] SubRoom,
    RoomLabyrinthRewardConfigItem[] RoomRewards,
    StageInfoConfigItem StageInfo
)
{
    public ObjectRewardConfigItem[] GetRoomRewards() =>
        [.. RoomRewards.Select(row => new ObjectRewardConfigItem(row.RoomResourceRate, row.Reward))];
}

public sealed record LabyrinthRoomConfig(int RoomId, LabyrinthRoomVariantConfig[] RoomVariant)
{
    /// <summary>Variants count from 1; numbers outside give the nearest.</summary>
    public LabyrinthRoomVariantConfig GetRoomVariantConfig(int subId) =>
        RoomVariant[Math.Clamp(subId - 1, 0, RoomVariant.Length - 1)];
}

public sealed record LabyrinthLevelConfig(
    int Level,
    float EnemyHpBuff,
    float EnemyAtkBuff,
    float EnemyArmorResBuff,
    ResourceDataExtra[] LevelRewards,
    LabyrinthRoomConfig[] RoomConfig
)
{
    /// <summary>Rooms count from 1; numbers outside give the nearest.</summary>
    public LabyrinthRoomConfig GetRoomConfig(int room) => RoomConfig[Math.Clamp(room - 1, 0, RoomConfig.Length - 1)];
}

public sealed record NodeRequireConfig(int RequireId, int RequireLevel);

/// <summary>A lesson of a mastery tree.</summary>
public sealed record NodeConfig
{
    public int Id { get; init; }
    public int Slot { get; init; }
    public int LevelMax { get; init; }

    /// <summary>What each level costs, all of it together.</summary>
    public ResourceDataExtra[] Price { get; init; } = [];
    public NodeRequireConfig[] NoteRequire { get; init; } = [];

    /// <summary>What each level gives.</summary>
    public BuffStatConfig? BuffStat { get; init; }
}

public sealed record LabyrinthMasteryConfig(int Line, NodeConfig[] Config);

public sealed class LabyrinthDataConfig : BaseConfig
{
    private readonly Lazy<Dictionary<int, NodeConfig>> nodes;

    public LabyrinthDataConfig() =>
        nodes = new(() => MasteryConfigs.SelectMany(line => line.Config).ToDictionary(node => node.Id));

    public LabyrinthLevelConfig[] LevelConfigs { get; init; } = [];
    public LabyrinthMasteryConfig[] MasteryConfigs { get; init; } = [];

    /// <summary>All nodes by their id.</summary>
    [JsonIgnore]
    public IReadOnlyDictionary<int, NodeConfig> MasteryNodeConfig => nodes.Value;

    public LabyrinthLevelConfig? GetLevelConfig(int level) => Array.Find(LevelConfigs, row => row.Level == level);
}

/// <summary>A shop entry with the rarity that its frame shows.</summary>
public sealed record ExchangeItemRarityConfig(
    int Id,
    ResourceDataExtra ExchangeItem,
    ResourceDataExtra ExchangePrice,
    RarityType Rarity,
    int Limit = 0,
    string DiscountText = ""
);

public sealed class LabyrinthShopConfig : BaseConfig
{
    /// <summary>Ids count from 1.</summary>
    public ExchangeItemRarityConfig[] ShopConfig { get; init; } = [];
}
