/*
 * Turns the main tower's idle seconds into rewards and pays them out. Now prices the time through
 * Earned without paying, so a window can call it for a preview; Claim calls it again, pays, and
 * only then moves the idle clock. The start time and the seconds banked per level live in
 * Player.TowerUserData.
 */
using Emberhold.UserData;

namespace Emberhold.Modes.Towers;

/// <summary>What the main tower has gathered. Only whole periods are paid, the rest keeps counting.</summary>
public static class TowerIdle
{
    private const string Source = "idle_tower_reward";

    /// <summary>What can be taken now, and the seconds that it uses up.</summary>
    public static (List<ResourceDataExtra> Rewards, long Used) Now()
    {
        var (rules, player) = (Tower.Rules.TowerConfigItems[0], Player.TowerUserData);
        long seconds = Math.Min(player.GetTotalTimeIdle(), rules.MaxTimeClaim);
        if (seconds < rules.MinTimeClaim)
            return ([], 0);
        // With a minimum of 60, 100 s banked at level 2 and 250 s in all, the bank pays one period
        // at level 2, the other 150 s pay two at the current level, and 220 s count as used.
        long banked = player.CacheTimeIdle.Values.Sum(),
            periods = Math.Max(0, (seconds - banked) / rules.MinTimeClaim);
        List<ResourceDataExtra> rewards =
        [
            .. player.CacheTimeIdle.SelectMany(part => Earned(part.Key, part.Value / rules.MinTimeClaim)),
            .. Earned(player.LevelIdle, periods),
        ];
        return (RewardUtils.CompactGift(rewards), banked + periods * rules.MinTimeClaim);
    }

    /// <summary>Gives it. Empty when there is nothing yet.</summary>
    public static List<ResourceDataExtra> Claim(float percent = 100)
    {
        var (rewards, used) = Now();
        if (rewards.Count == 0)
            return [];
        rewards = [.. rewards.Select(reward => reward.Percent(percent))];
        // Read before the clock moves: 250 s with 220 used restart it 30 s in the past, while a
        // full store restarts from now.
        long idle = Player.TowerUserData.GetTotalTimeIdle();
        var given = RewardUtils.AddRewards(rewards, Source);
        Player.TowerUserData.CacheTimeIdle = [];
        Player.TowerUserData.TimeStartIdle =
            TimeManager.NowInSeconds - (idle < Tower.Rules.TowerConfigItems[0].MaxTimeClaim ? idle - used : 0);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.CollectIdleTower);
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>
    /// Levels count from 1, so level 0 finds no row and earns nothing; an amount that rounds to 0
    /// is dropped.
    /// </summary>
    private static IEnumerable<ResourceDataExtra> Earned(int level, long periods) =>
        from reward in Tower.Rules.TowerIdleConfigs.ElementAtOrDefault(level - 1)?.Rewards ?? []
        let amount = (int)MathF.Round(reward.ResourceNumber * periods)
        where amount > 0
        select ResourceDataExtra.From(reward) with
        {
            ResourceNumber = amount,
        };
}
