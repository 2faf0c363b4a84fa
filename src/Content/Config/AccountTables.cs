using Emberhold.Config;
using Emberhold.Core;

namespace Emberhold.Content.Config;

/// <summary>The keeper's levels, the daily gift, the ads, and how much simple effects hurt.</summary>
public static class AccountTables
{
    private const int Levels = 120, Weeks = 4;

    public static AccountLevelConfig AccountLevels() => new()
    {
        AccountLevelData = [.. Enumerable.Range(1, Levels).Select(level => new AccountLevelData(
            level, (int)MathF.Round(10 + 2.4f * MathF.Pow(level, 1.4f)), 60 + 2 * level, Math.Min(2 + level / 2, Curves.Maps), [Reward.Of(MoneyType.Bread, 15), Reward.Gem(10)]))],
    };

    /// <summary>The same six days each week; the seventh has five boxes with a hero to pick from, or tickets.</summary>
    public static CheckinConfig Checkin() => new()
    {
        CheckinDatas = [.. Enumerable.Range(1, Weeks).Select(week => new CheckinWeekConfig(week, [.. new[]
        {
            Reward.Gem(100), Reward.Of(MoneyType.GearGachaTicket, 5), Reward.Of(MoneyType.SmallHeroExpChest, 2), Reward.Of(MoneyType.HeroGachaTicket, 2),
            Reward.Of(MoneyType.SmallGoldChest, 2), Reward.Gem(100), week is 1 or Weeks ? Reward.Box(SelectItemType.HERO_ALL, 5) : Reward.Of(MoneyType.HeroGachaTicket, 5),
        }.Select((reward, day) => new CheckinDayConfig(7 * (week - 1) + day + 1, [reward]))]))],
    };

    /// <summary>One a day everywhere; more only where an ad shortens building.</summary>
    public static AdsLimitConfig AdsLimits() => new()
    {
        AdsLimitDatas = [.. Enum.GetValues<AdsPlacementType>().Where(place => place != AdsPlacementType.None).Distinct()
            .Select(place => new AdsLimitData(place, Enum.GetName(place)!.EndsWith("Upgrade") ? 5 : 1))],
    };

    public static EffectDebuffConfig Debuffs() => new()
    {
        EffectConfig = new() { DmgAtkPoison = 12, AspdReducePoison = 10, MoveReducePoison = 10, DmgAtkBleed = 20, AspdReduceBleed = 10, DmgAtkBurn = 25, BlindMissChance = 40 },
    };
}
