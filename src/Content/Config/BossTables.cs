/*
 * Builds the tables for endless boss fights: stats for each level, rewards, rankings and the coin
 * shop. WorldBoss has its two bosses fixed, while Rush takes its bosses and its coin from the
 * caller; both draw on the same reward ladder and pool. The methods keep no state and can be
 * called in any order.
 */
using Emberhold.Config;
using Emberhold.Core;
using Emberhold.Units;
using static Emberhold.Core.MoneyType;

namespace Emberhold.Content.Config;

/// <summary>Bosses that are never beaten, only woken further: the two neighbours, and those who come with the seasons.</summary>
public static class BossTables
{
    /// <summary>
    /// Levels bounds both the stats and the reward ladder, so each level with stats has a reward.
    /// </summary>
    private const int Levels = 30, FightSeconds = 90, Day = 86_400;

    public static BossBaseStatConfig Stats(int bossId)
    {
        // Guests of the seasons have half the health, and so get up more often.
        var guest = bossId is not (20001 or 20002);
        // These fight from afar with magic. The others strike close up with physical damage, and
        // the range that does not apply is 0.
        var far = bossId is 20002 or 9909 or 9911 or 9913 or 3003001 or 3015001 or 3029001;
        // Health grows evenly and damage with the square of the level. At level 1 a neighbour has
        // 64,000 health and a guest 32,000, both with 155.5 damage; at level 30 it is 470,000 or
        // 235,000, with 5,100 damage.
        return new()
        {
            BossBaseStats = [.. Enumerable.Range(1, Levels).Select(level => new BossBaseStats
            {
                Id = bossId, LevelBoss = level, Rarity = RarityType.Legendary, DamageType = far ? DamageType.MAGIC : DamageType.PHYSICS,
                Hp = (50_000 + 14_000 * level) * (guest ? 0.5f : 1), Damage = 150 + 5.5f * level * level, Armor = 10 * level, Resistance = 10 * level,
                AttackSpeed = 0.8f, MoveSpeed = 2.6f, AttackRange = far ? 5 : 0, AttackMeleeRange = far ? 0 : 5, DistanceAttack = 2,
            })],
        };
    }

    /// <summary>A fight pays for every level that the boss got to.</summary>
    public static WorldBossModeConfig WorldBoss() => new()
    {
        WorldBossConfigItems = [new(2, 1, FightSeconds, [Reward.Of(WorldBossCoin, 10), Reward.Of(BlueAmber, 1), Reward.Of(GearStone, 20)])],
        WorldBossRewards = Rewards(WorldBossCoin),
        PoolRewards = Pool,
        BossSpawnPositions = [new(20001, 0, 3), new(20002, 0, 3)],
    };

    public static WorldBossRankingConfig WorldBossRanking()
    {
        int[] firsts = [1, 2, 3, 4, 11, 51, 101, 501], gems = [1000, 800, 600, 500, 400, 300, 200, 100];
        // Each bracket ends one place before the next begins: the fourth covers places 4 to 10,
        // the last 501 to 1000. The rank type is the position plus one, so both lists must keep
        // their order and equal length. Coins are a tenth of the gems, from 100 down to 10.
        WorldBossRankingItem[] places = [.. firsts.Select((first, i) => new WorldBossRankingItem(
            (WorldBossRankType)(i + 1), first, i + 1 < firsts.Length ? firsts[i + 1] - 1 : 1000, [Reward.Gem(gems[i]), Reward.Of(WorldBossCoin, gems[i] / 10)]))];
        // Both rankings hold the same array, so a change to an element through one shows in the
        // other.
        return new() { TotalDmgRankings = places, SingleDmgRankings = places };
    }

    public static WorldBossMarketConfig WorldBossMarket()
    {
        (ResourceDataExtra Item, int Gems, int Limit)[] goods =
        [
            (Reward.Box(SelectItemType.HERO_ALL), Reward.HeroBoxGems, 2), (Reward.Of(BlueAmber, 5), 40, 5), (Reward.Of(Amber, 50), 50, 5), (Reward.Of(EidolonGachaTicket, 1), 150, 3),
            (Reward.Of(SoulboundTicket, 1), 150, 3), (Reward.Of(DivineEssence, 20), 60, 5), (Reward.Of(BigGoldChest, 1), 120, 2), (Reward.Of(BigHeroExpChest, 1), 120, 2),
        ];
        // Prices are noted in gems and turned into whole coins by the coin's worth in gems. The
        // position in the list becomes the item's number, so inserting a good in the middle
        // renumbers those after it.
        return new() { WorldBossMarket = [.. goods.Select((good, i) => new ExchangeConfigItem(
            i, [new(0, PriceType.Money, [good.Item], (int)WorldBossCoin, MathF.Round(good.Gems / Reward.GemsOf(WorldBossCoin)))], good.Limit))] };
    }

    /// <summary>Another guest every day. Its coins go to the event's shop.</summary>
    public static BossRushConfig Rush(int[] bosses, MoneyType coin) => new()
    {
        BossRushConfigItems =
        [
            new()
            {
                TicketFee = 2, TicketAds = 1, SeasonTime = Day, TimeBattleBossRush = FightSeconds, ListBossIds = bosses, BuffHero = new(StatType.Damage, 25, StatModifyType.BaseMultiply),
                RewardsPreview = [Reward.Of(coin, 10), Reward.Of(GearStone, 20)],
            },
        ],
        BossRushRewards = Rewards(coin), PoolRewards = Pool,
        BossRushDailyRewards = [new(1, [Reward.Of(coin, 10)]), new(2, [Reward.Of(coin, 10)]), new(3, [Reward.Of(coin, 20)])],
    };

    /// <summary>
    /// A property, so each read builds a new array and the two modes share none. The leading
    /// numbers add up to 100.
    /// </summary>
    private static RewardPoolItem[] Pool => [new(50, Reward.Of(GearStone, 20)), new(30, Reward.Of(Bread, 10)), new(15, Reward.Gem(10)), new(5, Reward.Of(GearGachaTicket, 1))];

    /// <summary>Ten coins for coming, one for each further level, and something rare at every fifth.</summary>
    private static BossLevelReward[] Rewards(MoneyType coin) => [.. Enumerable.Range(1, Levels).Select(level =>
        new BossLevelReward(level, [Reward.Of(coin, level == 1 ? 11 : 1), .. level == 1 || level % 5 == 0 ? [Reward.Of(BlueAmber, 1)] : Array.Empty<ResourceDataExtra>()], level % 5 == 0))];
}
