using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Tutorial;
using Emberhold.UserData;

namespace Emberhold.Campaign;

/// <summary>
/// What the team earns while the player is away: a steady income by
/// the stages won, and draws that stay drawn until they are taken.
/// </summary>
public static class IdleRewards
{
    private static IdleCampaignUserData Record => Player.CampaignUserData.IdleCampaignUserData;

    public static IdleDataConfig Rules => Tables.GetData<IdleConfig>().IdleDataConfig;

    public static long Seconds => Math.Min(Record.GetTotalTimeIdle(), Rules.MaxTimeClaim);

    /// <summary>With each of them there may be more in it.</summary>
    public static long Minutes => Seconds / 60;

    public static bool CanClaim => FirstGifts.Chest.Length > 0 || Record.GetTotalTimeIdle() >= Rules.MinTimeClaim;

    private static DifficultType[] Open =>
        FeatureUnlockUtils.CheckFeatureUnlock(FeatureType.HardCampaign)
            ? [DifficultType.Normal, DifficultType.Hard]
            : [DifficultType.Normal];

    /// <summary>What the steady income brings of one currency in so many seconds: chests hold that.</summary>
    public static int IncomeOf(MoneyType money, int seconds) =>
        Open.Sum(difficult =>
            PoolsOf(difficult)
                .Where(pool => pool.IdleRewardPoolType == IdleRewardPoolType.DEFAULT)
                .SelectMany(pool =>
                    Steady(Tables.GetIdleRewardConfig(difficult).GetLevel(Record.GetLevel(difficult)), Units(pool, seconds))
                )
                .FirstOrDefault(reward => reward.ResourceType == ResourceType.Money && reward.MoneyType == money)
                ?.ResourceNumber
            ?? 0
        );

    /// <summary>The steady income, or everything else.</summary>
    public static List<ResourceDataExtra> Now(bool steady)
    {
        List<ResourceDataExtra> rewards = steady ? [.. FirstGifts.Chest] : [];
        foreach (var difficult in Open)
        foreach (var pool in PoolsOf(difficult))
        {
            int units = Units(pool, Seconds);
            if (units < 1 || steady != (pool.IdleRewardPoolType == IdleRewardPoolType.DEFAULT))
                continue;
            var table = Tables.GetIdleRewardConfig(difficult);
            rewards.AddRange(
                pool.IdleRewardPoolType switch
                {
                    IdleRewardPoolType.DEFAULT => Steady(table.GetLevel(Record.GetLevel(difficult)), units),
                    IdleRewardPoolType.CONSUMABLE => Drawn(
                        table.PoolConsumables,
                        Record.GetListConsumableRewards(difficult),
                        units
                    ),
                    _ => Drawn(table.PoolShards, Record.GetListShardRewards(difficult), units),
                }
            );
        }
        return RewardUtils.CompactGift(rewards);
    }

    /// <summary>Gives all of it. Empty when there is nothing yet.</summary>
    /// <param name="percent">Of the steady income. What was drawn stays as it is.</param>
    public static List<ResourceDataExtra> Claim(float percent = 100)
    {
        List<ResourceDataExtra> rewards = [.. Now(steady: true).Select(reward => reward.Percent(percent)), .. Now(steady: false)];
        if (rewards.Count == 0)
            return [];
        Restart();
        var given = RewardUtils.AddRewards(rewards, "idle_reward");
        Record.PostEvent(EventDispatcherIDs.CollectIdle);
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        return given;
    }

    /// <summary>The clock starts again, and with it the draws.</summary>
    public static void Restart()
    {
        Record.ClaimIdle();
        foreach (var difficult in new[] { DifficultType.Normal, DifficultType.Hard })
        {
            Record.Shorten(Record.GetListConsumableRewards(difficult), 0);
            Record.Shorten(Record.GetListShardRewards(difficult), 0);
        }
    }

    private static IdleRewardOfPoolTypeTimeConfig[] PoolsOf(DifficultType difficult) =>
        Array.Find(Rules.IdleRewardsTimeConfigs, row => row.Difficult == difficult)?.IdleRewardOfPoolTypeTimeConfigs ?? [];

    /// <summary>How often a pool has paid after so many seconds.</summary>
    private static int Units(IdleRewardOfPoolTypeTimeConfig pool, long seconds) =>
        pool.MinTimeToClaim > 0 ? (int)(seconds / pool.MinTimeToClaim) : 0;

    private static IEnumerable<ResourceDataExtra> Steady(IdleRewardLevel? level, int units) =>
        from row in level?.Rewards ?? []
        let amount = (int)MathF.Round(row.ResourceNumber * units)
        where amount > 0
        select new ResourceDataExtra(row.ResourceType, row.ResourceId, amount);

    private static List<ResourceDataExtra> Drawn(IdleRewardPool[] pool, List<int> draws, int units)
    {
        if (pool.Length == 0)
            return [];
        if (draws.Count > units)
            Record.Shorten(draws, units);
        while (draws.Count < units)
            Record.Note(draws, RandomUtils.RandomChoiceFollowingDistribution([.. pool.Select(entry => entry.Rate)]));
        // A pool that became shorter since forgives the draws behind its end.
        return [.. draws.Where(index => index < pool.Length).Select(index => ResourceDataExtra.From(pool[index].Reward))];
    }
}

public sealed class IdleNotices : INotices
{
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests => [(NotifyType.CampaignClaimIdle, _ => IdleRewards.CanClaim)];
}
