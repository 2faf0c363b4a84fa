using Emberhold.Backend;
using Emberhold.Config;
using Emberhold.UserData;

namespace Emberhold.Events.Boards;

/// <summary>Who comes out of the dark at the Night Sale. One call pays, draws, gives and counts; its window only plays what it answers.</summary>
public static class BlackFridayCalls
{
    private const string Source = "black_friday_summon";
    private const int MostTries = 5;

    private static EventBlackFridayUserData Record => Player.EventUserData.EventBlackFridayUserData;

    public static BlackFridayGachaConfig Table =>
        Tables.GetData<EventBlackFridaySeasonConfig>().GetSeasonConfig(Record.SeasonId).Gacha;

    /// <summary>Whether the player hopes for enough heroes, and one of them hasn't come yet.</summary>
    public static bool IsChosen =>
        Record.ListSelectHero.Count(hero => hero > 0) >= Table.NumberSelect && Record.ListResultCache.Count < Table.NumberSelect;

    /// <summary>How likely each row of the table is now, in percent. Whoever has had luck has a little less of it for a while.</summary>
    public static float[] Chances => Table.GetListPossibility(Record.UrCount >= Table.OverrideUr);

    /// <summary>Calls once or ten times. Null, and nothing happened, when it can't be.</summary>
    public static IReadOnlyList<ResourceDataExtra>? Call(int count, out Refusal? why)
    {
        ResourceData price = new(MoneyType.BlackFridayTicket, count);
        why = Connection.Missing ?? (IsChosen ? Refusal.IfShort(price) : "game_event/black_friday_select_hero_toast");
        if (why != null)
            return null;
        var table = Table;
        (Record.OverrideStep, Record.NumberSelectCache, Record.BlockSelectHero) = (
            table.OverrideNumber,
            table.NumberSelect,
            true
        );
        RewardUtils.SpentData(price, Source);
        List<ResourceDataExtra> came = [];
        int top = table.RateConfig.Length - 1;
        foreach (int index in Draw(table, count))
        {
            int hero = Who(table, table.RateConfig[index], isTop: index == top);
            Record.AddNumberSummon(1);
            Record.GuaranteeCount = index == top ? 0 : Record.GuaranteeCount + 1;
            if (index == top)
            {
                Record.UrCount++;
                Record.ValidateHeroResult(hero);
            }
            if (hero < 1)
                continue;
            int shards = table.RateConfig[index].Number;
            bool isWhole =
                shards == ConfigStatic.NUMBER_SHARD_PER_HERO
                && !Player.InventoryUserData.IsUnlockedHero(hero)
                && !came.Exists(item => item.ResourceType == ResourceType.Hero && item.ResourceId == hero);
            came.Add(isWhole ? new(ResourceType.Hero, hero, 1) : new(FragmentType.Hero, hero, shards));
        }
        var given = RewardUtils.AddRewards(came, Source);
        Record.PostEvent(EventDispatcherIDs.RefreshNotify);
        PlayerService.Instance.AutoBackupData(isForce: true).Forget();
        return given;
    }

    /// <summary>Rows of the table. The sure one comes in time, and then hardly a second one beside it.</summary>
    private static List<int> Draw(BlackFridayGachaConfig table, int count)
    {
        float[] weights = Chances;
        int top = weights.Length - 1,
            since = Record.GuaranteeCount,
            stars = since + count >= table.GuaranteeNumber ? 1 : 0;
        List<int> drawn = [];
        for (int i = 0; i < count; i++)
        {
            if (++since >= table.GuaranteeNumber)
            {
                since = 0;
                drawn.Add(top);
                continue;
            }
            int index = RandomUtils.RandomChoiceFollowingDistribution(weights);
            for (int tries = 0; index == top && stars >= table.UrSingleCap && tries < MostTries; tries++)
                index = RandomUtils.RandomChoiceFollowingDistribution(weights);
            if (index == top)
                (since, stars) = (0, stars + 1);
            drawn.Add(index);
        }
        return drawn;
    }

    /// <summary>Those who were hoped for come more often.</summary>
    private static int Who(BlackFridayGachaConfig table, BlackFridayRateConfig row, bool isTop)
    {
        int[] hoped = [.. Record.ListSelectHero.Where(hero => hero > 0 && !Record.CheckCompleteHero(hero))];
        return isTop && hoped.Length > 0 && RandomUtils.GetBool(table.RateSelect / 100)
            ? RandomUtils.Random(hoped)
            : RandomUtils.Random(Tables.GetListHeroByRarity((RarityType)row.Rarity))?.Id ?? 0;
    }
}
