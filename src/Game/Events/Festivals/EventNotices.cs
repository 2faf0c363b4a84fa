/*
 * Pairs each NotifyType with a test that says whether something waits for the player. Most pairs
 * come from While, which applies one test to several events and answers false unless the event has
 * a festival whose schedule entry is open. The newbie and rate-up pairs at the end are built
 * without it. Rate-up tests find their heroes and eidolon pairs through Guests, which takes a
 * positive id as it is and otherwise asks EventOnlineService for those open now.
 */
using Emberhold.Config;
using Emberhold.Events.Boards;
using Emberhold.Quests;
using Emberhold.Shop;
using Emberhold.Town.Summoning;
using Emberhold.Ui;

namespace Emberhold.Events.Festivals;

/// <summary>What waits in the events that run.</summary>
public sealed class EventNotices : INotices
{
    /// <summary>
    /// The list is built on each read, but festivals are looked up only when a test is called, so a
    /// test follows later changes of the schedule. While checks that the event is open before it
    /// runs the inner test, so the casts of Rules are not reached for a closed one. The number
    /// passed in matters to three rate-up tests: New and Pity take 0 as all open guests, while
    /// FreeBundle answers false for 0 and leaves that question to FreeBundleAll. The Soulbound
    /// gacha waits while NumbGachaFree is 0, the value that the record's ResetNewDay restores.
    /// </summary>
    public IEnumerable<(NotifyType, Func<int, bool>)> Tests =>
        [
            .. While(
                HasQuests,
                (NotifyType.EventSpringQuest, EventOnlineType.Spring),
                (NotifyType.EventGoldenFallQuest, EventOnlineType.GoldenFall),
                (NotifyType.EventHalloweenMission, EventOnlineType.Halloween),
                (NotifyType.EventBlackFridayQuest, EventOnlineType.BlackFriday),
                (NotifyType.EventXmasQuest, EventOnlineType.Xmas),
                (NotifyType.EventLunarNYQuest, EventOnlineType.LunarNY),
                (NotifyType.EventMidAutumnFestivalQuest, EventOnlineType.MidAutumnFestival),
                (NotifyType.EventSoulboundQuest, EventOnlineType.SoulboundEvent),
                (NotifyType.EventHeroMission, EventOnlineType.EventHero),
                (NotifyType.EidolonEventMission, EventOnlineType.EidolonEvent)
            ),
            .. While(
                HasPresent,
                (NotifyType.EventSpringPack, EventOnlineType.Spring),
                (NotifyType.EventGoldenFallPack, EventOnlineType.GoldenFall),
                (NotifyType.EventHalloweenPack, EventOnlineType.Halloween),
                (NotifyType.EventBlackFridayBundle, EventOnlineType.BlackFriday),
                (NotifyType.EventXmasPack, EventOnlineType.Xmas),
                (NotifyType.EventLunarNYPack, EventOnlineType.LunarNY),
                (NotifyType.EventMidAutumnFestivalWatchAdsBundle, EventOnlineType.MidAutumnFestival),
                (NotifyType.EventSummer1Pack, EventOnlineType.Summer1),
                (NotifyType.EventSummer2Pack, EventOnlineType.Summer2),
                (NotifyType.EventSoulboundBundle, EventOnlineType.SoulboundEvent),
                (NotifyType.EventHeroPack, EventOnlineType.EventHero),
                (NotifyType.EidolonEventPack, EventOnlineType.EidolonEvent)
            ),
            .. While(
                HasDay,
                (NotifyType.EventSpringCheckIn, EventOnlineType.Spring),
                (NotifyType.EventGoldenFallCheckIn, EventOnlineType.GoldenFall),
                (NotifyType.EventSummer1Checkin, EventOnlineType.Summer1),
                (NotifyType.EventSummer2Checkin, EventOnlineType.Summer2),
                (NotifyType.EventMidAutumnFestivalCheckIn, EventOnlineType.MidAutumnFestival),
                (NotifyType.EventBlackFridayCheckin, EventOnlineType.BlackFriday),
                (NotifyType.EventBirthDayCheckin, EventOnlineType.BirthDay)
            ),
            .. While(
                HasTry,
                (NotifyType.EventSpringBossRush, EventOnlineType.Spring),
                (NotifyType.EventGoldenFallBossRush, EventOnlineType.GoldenFall),
                (NotifyType.EventHalloweenBossRush, EventOnlineType.Halloween)
            ),
            .. While(
                festival => RushRewards.Of(festival).Wait,
                (NotifyType.EventSpringDailyBossRush, EventOnlineType.Spring),
                (NotifyType.EventGoldenFallDailyBossRush, EventOnlineType.GoldenFall),
                (NotifyType.EventHalloweenDailyBossRush, EventOnlineType.Halloween)
            ),
            .. While(
                festival => Holds(festival.Key) || FestivalRift.HasKeys(festival),
                (NotifyType.EventXmasRift, EventOnlineType.Xmas),
                (NotifyType.EventLunarNYRift, EventOnlineType.LunarNY)
            ),
            .. While(
                festival => new PassState(festival).Due > 0,
                (NotifyType.EventXmasPass, EventOnlineType.Xmas),
                (NotifyType.EventLunarNYPass, EventOnlineType.LunarNY)
            ),
            .. While(
                FestivalGoods.CanTrade,
                (NotifyType.EventSummer2ExchangeShop, EventOnlineType.Summer2),
                (NotifyType.EventMidAutumnFestivalExchange, EventOnlineType.MidAutumnFestival)
            ),
            .. While(_ => Holds(MoneyType.SunCoin), (NotifyType.EventSummer1Spin, EventOnlineType.Summer1)),
            .. While(_ => SunWheel.Presents.Wait, (NotifyType.EventSummer1Accumulate, EventOnlineType.Summer1)),
            .. While(_ => Holds(MoneyType.Summer2Ticket), (NotifyType.EventSummer2SeashellSecrets, EventOnlineType.Summer2)),
            .. While(_ => Holds(MoneyType.Dice), (NotifyType.EventMidAutumnFestivalDice, EventOnlineType.MidAutumnFestival)),
            .. While(_ => Holds(MoneyType.BlackFridayTicket), (NotifyType.EventBlackFridayGacha, EventOnlineType.BlackFriday)),
            .. While(
                festival =>
                    Player.EventUserData.BirthDayEventUserData.GetExchangeNotifyStatus(
                        ((EventBirthDayConfig)festival.Rules!).AccountLevelExchange.Select(row => row.LevelRequired)
                    ),
                (NotifyType.EventBirthDayExchange, EventOnlineType.BirthDay)
            ),
            .. While(
                festival => ((EventSoulboundConfig)festival.Rules!).StarReward.Any(AtticCalls.IsDue),
                (NotifyType.EventSoulboundQuestStar, EventOnlineType.SoulboundEvent)
            ),
            .. While(
                _ => Player.EventUserData.EventSoulboundUserData.NumbGachaFree < 1,
                (NotifyType.EventSoulboundGacha, EventOnlineType.SoulboundEvent)
            ),
            (NotifyType.EventNewbie, _ => Player.EventUserData.NewbieUserData.IsCanShowNotiBundle() || HasQuests(FirstDays)),
            (NotifyType.EventNewbieQuest, _ => HasQuests(FirstDays)),
            (NotifyType.EventNewbieBundle, _ => Player.EventUserData.NewbieUserData.IsCanShowNotiBundle()),
            (NotifyType.EventRateUpNew, guest => Guests(guest).Any(id => !Player.EventUserData.GetRateUpData(id).IsClickNoti)),
            (NotifyType.EventRateUpPity, guest => Guests(guest).Any(id => SummonCall.For(id).Presents.Wait)),
            (NotifyType.EventRateUpFreeBundle, guest => guest > 0 && Player.EventUserData.GetRateUpData(guest).FreePackNoti()),
            (NotifyType.EventRateUpFreeBundleAll, _ =>
                Guests(0).Any(id => Player.EventUserData.GetRateUpData(id).FreePackNoti())
            ),
        ];

    /// <summary>
    /// Found by its window rather than by event type, and used without While, so no open schedule
    /// entry is asked for here.
    /// </summary>
    private static Festival FirstDays => Festival.Of(ScreenIds.event_newbie_modal);

    /// <summary>The same test for several events, each while it runs.</summary>
    private static IEnumerable<(NotifyType, Func<int, bool>)> While(
        Func<Festival, bool> test,
        params (NotifyType Type, EventOnlineType Event)[] rows
    ) =>
        rows.Select(row =>
            (row.Type, (Func<int, bool>)(_ => Festival.Find(row.Event) is { Entry.IsOpenEvent: true } festival && test(festival)))
        );

    /// <summary>
    /// One unit is enough, whatever a spin or a throw may cost; a balance of 0 gives no notice.
    /// </summary>
    private static bool Holds(MoneyType money) => Player.CurrencyRoamingData.GetMoney(money) > 0;

    /// <summary>
    /// Where the manager has no quests for the festival, the count is null, and null &gt; 0 is
    /// false: no notice, and no exception.
    /// </summary>
    private static bool HasQuests(Festival festival) => QuestManager.Instance.GetQuest(festival.Quests)?.GetCountCanReceive() > 0;

    /// <summary>
    /// The "or" belongs to the pattern, so the condition reads as (Free or WatchAds) and something
    /// left. A free offer with 0 left doesn't count, nor does a paid one with 3 left.
    /// </summary>
    private static bool HasPresent(Festival festival) =>
        festival.Season.Packages.Any(offer =>
            offer.PriceType is PriceType.Free or PriceType.WatchAds && Purchases.Left(offer) > 0
        );

    private static bool HasDay(Festival festival)
    {
        // Has to come before the two questions below, so that they are answered for days that have
        // begun.
        FestivalDays.Begin(festival);
        // Either is enough: with today's check-in already taken, a missed day still raises the
        // notice.
        return FestivalDays.IsDue(festival) || FestivalDays.Missed(festival) != null;
    }

    /// <summary>
    /// Looks at the tries alone. Rewards of the rush that wait to be collected have their own
    /// NotifyType, tested through RushRewards, so one can show without the other.
    /// </summary>
    private static bool HasTry(Festival festival) => RushDay.TriesLeft(festival) > 0;

    /// <summary>One guest, or all who are here.</summary>
    private static IEnumerable<int> Guests(int guest) =>
        guest > 0 ? [guest] : EventOnlineService.Instance.GetEventRateUpActiveInGroup().Select(entry => entry.EventType);
}
