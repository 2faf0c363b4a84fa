using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.Shop;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>Nothing that was earned in a festival is lost with it.</summary>
internal static class FestivalEnd
{
    /// <summary>Gives all that waits there to be taken, the money that opens further presents first.</summary>
    public static List<ResourceDataExtra> Take(Festival festival) =>
        [
            .. EventQuests.TakeFinished(festival),
            .. FestivalDays.Take(festival),
            .. festival.Fight is { Table: not "" } ? RushDay.Presents(festival).Take() : [],
            .. festival.Pass() == null ? [] : new PassState(festival).Take(),
            // Whoever never looked in has forgotten no parcel there.
            .. festival.Record is { Visits: > 0 } ? Purchases.TakePresents(festival.Season.Packages) : [],
            .. festival.Presents?.Invoke() ?? [],
        ];

    /// <summary>What its money is worth when its shops are closed.</summary>
    public static int GemsFor(MoneyType money, int amount) =>
        (int)Math.Ceiling(amount * (decimal)Tables.GetData<EventRestConfig>().Gems.GetValueOrDefault(money));
}
