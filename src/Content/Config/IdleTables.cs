/*
 * Sets what idle time pays on the Normal and Hard campaigns, how often, and within which limits.
 * Settings holds the timers, while Normal and Hard hold the amounts, both built by Levels with a
 * different share. The reward kinds timed for a difficulty have to agree with what its own method
 * fills in. Gold and experience follow Curves, so tuning the campaign also moves idle income.
 */
using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>What the team earns while the player is away. Every won stage raises it.</summary>
public static class IdleTables
{
    /// <summary>
    /// Times in these tables are in seconds.
    /// </summary>
    private const int Minute = 60,
        Hour = 3600;

    /// <summary>The team that is left alone earns less than the one that is led.</summary>
    private const float Share = 0.5f;

    /// <summary>Hard stages add a fifth of what their number would pay.</summary>
    private const float HardShare = 0.2f * Share;

    /// <summary>
    /// A claim needs 600 seconds and stops growing at 43,200. Hard has only the DEFAULT timer
    /// because Hard() fills no pools; giving it another kind means filling that pool as well.
    /// </summary>
    public static IdleConfig Settings() =>
        new()
        {
            IdleDataConfig = new()
            {
                MinTimeClaim = 10 * Minute,
                MaxTimeClaim = 12 * Hour,
                RatioBonus = 120,
                TimeEnableBonusAds = Hour,
                IdleRewardsTimeConfigs =
                [
                    new(
                        DifficultType.Normal,
                        [
                            new(IdleRewardPoolType.DEFAULT, Minute),
                            new(IdleRewardPoolType.CONSUMABLE, 2 * Hour),
                            new(IdleRewardPoolType.SHARD, 4 * Hour),
                        ]
                    ),
                    new(DifficultType.Hard, [new(IdleRewardPoolType.DEFAULT, Minute)]),
                ],
            },
        };

    /// <summary>
    /// Wood and both pools are found only here. The tutorial reward is a fixed sum that does not
    /// depend on the stage reached.
    /// </summary>
    public static IdleRewardConfig Normal() =>
        new()
        {
            IdleRewardLevels = Levels(Share, withWood: true),
            PoolConsumables = Consumables(),
            PoolShards = Shards(),
            IdleRewardTutorial = [Reward.Gold(5000), Reward.Of(MoneyType.HeroExp, 2000), Reward.Of(MoneyType.Wood, 20)],
        };

    /// <summary>The pools are drawn once, on the Normal side.</summary>
    public static HardIdleRewardConfig Hard() => new() { IdleRewardLevels = Levels(HardShare, withWood: false) };

    /// <summary>
    /// One row for each campaign stage, numbered from 1 across all maps. Taking 1 off before the
    /// division keeps a map's last stage on that map: only the stage after it opens the next. Share
    /// scales gold and experience but not wood, which is flat at every level. HardShare comes to
    /// 0.1, against 0.5 for Normal.
    /// </summary>
    private static IdleRewardLevel[] Levels(float share, bool withWood) =>
        [
            .. Enumerable
                .Range(1, Curves.Maps * Curves.StagesPerMap)
                .Select(level => new IdleRewardLevel(
                    level,
                    (level - 1) / Curves.StagesPerMap + 1,
                    Curves.StageOf(level),
                    [
                        new(ResourceType.Money, (int)MoneyType.Gold, share * Curves.Gold(level)),
                        new(ResourceType.Money, (int)MoneyType.HeroExp, share * Curves.Exp(level)),
                        .. withWood
                            ? [new ResourceIdle(ResourceType.Money, (int)MoneyType.Wood, 0.133f)]
                            : Array.Empty<ResourceIdle>(),
                    ]
                )),
        ];

    /// <summary>
    /// The first numbers add up to 100, so each reads as a percent. Keep the sum when adding goods.
    /// </summary>
    private static IdleRewardPool[] Consumables() =>
        [
            new(50, Reward.Of(MoneyType.GearStone, 5)),
            new(36, Reward.Of(MoneyType.Bread, 3)),
            new(9, Reward.Of(MoneyType.GearGachaTicket, 1)),
            new(5, Reward.Of(MoneyType.HeroGachaTicket, 1)),
        ];

    /// <summary>
    /// These add up to 100 as well, and the rarer the shard, the fewer come at once.
    /// </summary>
    private static IdleRewardPool[] Shards() =>
        [
            new(60, Random(FragmentType.HeroRandomRare, 3)),
            new(30, Random(FragmentType.HeroRandomEpic, 2)),
            new(10, Random(FragmentType.HeroRandomUnique, 1)),
        ];

    /// <summary>Random shards are told by their kind alone.</summary>
    private static ResourceDataExtra Random(FragmentType kind, int number) => Reward.Shards(kind, (int)kind, number);
}
