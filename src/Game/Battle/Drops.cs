using Emberhold.Units;

namespace Emberhold.Battle;

/// <summary>What enemies leave behind. It counts at once, so that nothing is lost that nobody has picked up.</summary>
public static class Drops
{
    public static void Fall(EnemyModel enemy)
    {
        if (enemy.Rewards.Count == 0) return;
        GameplayDataManager.Instance.RewardDrops.AddRange(enemy.Rewards);
        Engine.Effects.Play(enemy.Rewards.Any(drop => drop.ResourceType == ResourceType.Money && drop.MoneyType != MoneyType.Gold) ? "drop-gems" : "drop-coins", enemy.PosWorld);
    }
}
