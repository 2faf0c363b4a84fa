/*
 * Describes chests, ore and trees as rows of rewards, with Chest and Thing filling in the values
 * that all rows of a kind share.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What stands beside the road: chests by their size, trees and ore.</summary>
public static class FieldTables
{
    /// <summary>A row of the mines.</summary>
    public const int Gem = 1;

    public static ChestConfig Chests() =>
        new()
        {
            ChestConfigItems =
            [
                Chest(0, [new(1, Reward.Of(MoneyType.TinyGoldChest, 1))]),
                Chest(1, [new(1, Reward.Of(MoneyType.SmallGoldChest, 1)), new(0.5f, Reward.Gem(10))]),
                Chest(2, [new(1, Reward.Of(MoneyType.BigGoldChest, 1)), new(1, Reward.Gem(20))]),
            ],
        };

    /// <summary>
    /// Gem here is the row's id from the constant above, not the money, which is why the other rows
    /// spell out MoneyType.
    /// </summary>
    public static MineConfig Mines() => new() { MineConfigs = [Thing(Gem, 5, Reward.Gem(1))] };

    public static WoodConfig Trees() => new() { WoodConfigs = [Thing(0, 3, Reward.Of(MoneyType.Wood, 1))] };

    /// <summary>
    /// Reach and claim time are the same for every size; only type and rewards vary. A chest that
    /// needs its own must get a new parameter.
    /// </summary>
    private static ChestConfigItem Chest(int type, ObjectRewardConfigItem[] rewards) =>
        new()
        {
            Type = type,
            TimeClaimTrigger = 2,
            RangeDetect = 3,
            Rewards = rewards,
        };

    /// <summary>
    /// Ore and trees share this shape: one level, one reward and the same reach, so they differ in
    /// id, hits and what they give.
    /// </summary>
    private static ObjectLevelConfigItem Thing(int id, int hits, ResourceDataExtra reward) =>
        new()
        {
            Id = id,
            Level = 1,
            DestroyHits = hits,
            DistanceAttack = 1.2f,
            Rewards = [new(1, reward)],
        };
}
