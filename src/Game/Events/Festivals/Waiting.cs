using Emberhold.Quests;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>What may wait behind a door of a festival while it runs.</summary>
internal static class Waiting
{
    public static bool Quests(Festival festival) => QuestManager.Instance.GetQuest(festival.Quests)?.GetCountCanReceive() > 0;

    /// <summary>A parcel for nothing, or for an ad.</summary>
    public static bool Presents(Festival festival) => festival.Season.Packages.Any(Purchases.Waits);

    /// <summary>Today's gift, or a missed one to make up for.</summary>
    public static bool Days(Festival festival)
    {
        FestivalDays.Begin(festival);
        return FestivalDays.IsDue(festival) || FestivalDays.Missed(festival) != null;
    }

    public static bool Tries(Festival festival) => RushDay.TriesLeft(festival) > 0;

    /// <summary>What trying has earned.</summary>
    public static bool Trophies(Festival festival) => RushDay.Presents(festival).Wait;

    public static bool Keys(Festival festival) => Holds(festival.Key) || FestivalRift.HasKeys(festival);

    public static bool Pass(Festival festival) => new PassState(festival).Due > 0;

    public static bool Goods(Festival festival) => FestivalGoods.CanTrade(festival);

    public static bool Money(Festival festival) => Holds(festival.Money);

    public static bool SecondMoney(Festival festival) => Holds(festival.SecondMoney);

    private static bool Holds(MoneyType money) => Player.CurrencyRoamingData.GetMoney(money) > 0;
}
