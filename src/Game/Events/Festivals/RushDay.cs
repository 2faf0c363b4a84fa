/*
 * Keeps a festival's boss fight in step with the clock: which boss stands there, how many tries
 * are left and which heroes are favoured. Meet works out the current season and, when it has
 * changed, settles and resets the record. TriesLeft goes through Meet, so merely asking for tries
 * can write.
 */
using Emberhold.Config;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>Who turns up, who is good against them today, and how often one may still try.</summary>
internal static class RushDay
{
    private const int Pair = 2;

    public static BossRushConfig Rules(Festival festival) =>
        Tables.GetData<BossRushConfig>(ConfigDataManager.KeyOf(festival.Fight!.Table))!;

    /// <summary>They follow one another from the festival's first day. Whoever comes brings new tries.</summary>
    public static IBossRushUserData Meet(Festival festival)
    {
        var (record, rules, start) = (
            (IBossRushUserData)festival.Record!,
            Rules(festival).GetBossRushConfig(),
            festival.Entry?.StartTime ?? 0
        );
        // With a SeasonTime of 86400 and 200000 seconds gone, number is 2 and end is start +
        // 259200. Max holds a time before the start in season 0.
        long number = Math.Max(0, TimeManager.NowInSeconds - start) / rules.SeasonTime,
            end = start + (number + 1) * rules.SeasonTime;
        if (record.TimeResetNewSeasonBossRush == end)
            return record;
        // Comes before the reset, because presents are reckoned from NumberChallenge, which is
        // about to become 0.
        Presents(festival).Take();
        (record.TimeResetNewSeasonBossRush, record.BossId, record.NumberChallenge) = (
            end,
            rules.ListBossIds[(int)(number % rules.ListBossIds.Length)],
            0
        );
        return record;
    }

    public static int TriesLeft(Festival festival)
    {
        var rules = Rules(festival).GetBossRushConfig();
        // Once the fight has ended Meet isn't reached, so no new season begins from here.
        return HasEnded(festival) ? 0 : Math.Max(0, rules.TicketFee + rules.TicketAds - Meet(festival).NumberChallenge);
    }

    public static bool HasEnded(Festival festival) => festival.Fight is { EndsEarly: true } && festival.IsInLastDays;

    /// <summary>Two Legendary heroes, and not those of the day before while there are others.</summary>
    public static IReadOnlyList<int> HelpersOf(Festival festival)
    {
        var record = (IBossRushUserData)festival.Record!;
        // True means that a pair has been drawn and is to be kept.
        if (record.IsResetHeroBuff)
            return record.BuffHeroes;
        // False sorts before true, so heroes outside the old pair come first, and the old ones
        // fill up only when fewer than two others exist.
        var heroes = RandomUtils.GetRandomList(Tables.GetListHeroByRarity(RarityType.Legendary)).Select(hero => hero.Id);
        (record.BuffHeroes, record.IsResetHeroBuff) = ([.. heroes.OrderBy(record.BuffHeroes.Contains).Take(Pair)], true);
        return record.BuffHeroes;
    }

    /// <summary>What trying is worth, each day anew.</summary>
    public static Presents Presents(Festival festival)
    {
        var record = (IBossRushUserData)festival.Record!;
        return new(
            record.NumberChallenge,
            record.ListRewardDailyClaimed,
            Rules(festival)
                .BossRushDailyRewards.Select(row => new Present(row.NumberPlayRequire, row.NumberPlayRequire, row.Rewards)),
            tries => record.ListRewardDailyClaimed = [.. record.ListRewardDailyClaimed, tries],
            $"{festival.Words}_boss_rush_daily"
        );
    }
}
