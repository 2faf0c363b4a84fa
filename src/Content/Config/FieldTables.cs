using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What stands beside the road: chests by their size, and for each land its trees and its ore.</summary>
public static class FieldTables
{
    private const int Lands = 6;

    public static ChestConfig Chests() => new()
    {
        ChestConfigItems =
        [
            Chest(0, [new(1, Reward.Of(MoneyType.TinyGoldChest, 1))]),
            Chest(1, [new(1, Reward.Of(MoneyType.SmallGoldChest, 1)), new(0.5f, Reward.Gem(10))]),
            Chest(2, [new(1, Reward.Of(MoneyType.BigGoldChest, 1)), new(1, Reward.Gem(20))]),
        ],
    };

    public static MineConfig Mines() => new() { MineConfigs = [.. Objects(5, Reward.Gem(1))] };

    public static WoodConfig Trees() => new() { WoodConfigs = [.. Objects(3, Reward.Of(MoneyType.Wood, 1))] };

    private static ChestConfigItem Chest(int type, ObjectRewardConfigItem[] rewards) => new() { Type = type, TimeClaimTrigger = 2, RangeDetect = 3, Rewards = rewards };

    private static IEnumerable<ObjectLevelConfigItem> Objects(int hits, ResourceDataExtra reward) =>
        Enumerable.Range(0, Lands + 1).Select(land => new ObjectLevelConfigItem { Id = land, Level = 1, DestroyHits = hits, TimeRespawn = 60, DistanceAttack = 1.2f, Rewards = [new(1, reward)] });
}
