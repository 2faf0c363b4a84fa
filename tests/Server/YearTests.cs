/*
 * Walks through the server's calendar with a clock set by hand and checks what it brings to
 * players. One test collects the events of many fortnights and looks for heroes who never come.
 * The other plays day after day: it hands the day's events to the client's services, earns
 * festival money while a festival is on, and checks that nothing of it is left afterwards.
 */
using Emberhold.Content.Config;
using Emberhold.Events;
using Emberhold.Events.Festivals;
using Emberhold.Quests;
using Emberhold.Server;
using Emberhold.Town.Summoning;
using Emberhold.UserData;

namespace Emberhold.Tests;

/// <summary>The calendar of the server, lived through day by day.</summary>
public sealed class YearTests
{
    /// <summary>Whoever stands here lacks a number in EventOnlineType, or a turn: LegendaryHeroes in Server/Almanac.cs.</summary>
    [Fact]
    public void Every_legendary_hero_is_a_guest_at_the_tavern_now_and_then()
    {
        DateTimeOffset start = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);
        // A hundred fortnights are 1400 days, nearly four years, which gives rare guests time for
        // a turn. Types that the enum does not define are dropped, so a hero without a number
        // there counts as absent.
        var guests = Enumerable
            .Range(0, 100)
            .SelectMany(fortnight => Almanac.Events(start.AddDays(14 * fortnight)))
            .Select(entry => entry.EventType)
            .Where(type => Enum.IsDefined((EventOnlineType)type));
        var legends = UnitTables.Heroes.Where(hero => hero.Rarity == RarityType.Legendary).Select(hero => hero.Id);
        // Hero numbers are compared with event types directly: a hero's visit has the hero's own
        // number as its type.
        Assert.Empty(legends.Except(guests));
    }

    /// <summary>
    /// With steps of four days the player misses days, perhaps a festival's last, and must still be
    /// left with nothing.
    /// </summary>
    [Theory, InlineData(1), InlineData(4)]
    public void No_festival_keeps_what_was_earned_in_it(int everySoManyDays)
    {
        using HeadlessHost host = new();
        DefaultTables.Open();
        Player.Complete();
        TimeManager.Setup(new(2030, 1, 1, 9, 0, 0, DateTimeKind.Utc), isSynced: true);
        QuestManager.Instance.Initialized();
        // The currencies to be earned and checked. None is no currency, and gems are not looked
        // at.
        MoneyType[] Coins(Festival festival) =>
            [
                .. new[] { festival.Money, festival.Key, festival.Points }.Where(money =>
                    money is not (MoneyType.None or MoneyType.Gem)
                ),
            ];
        HashSet<EventOnlineType> seen = [],
            told = [];
        // Only counts the days; the date itself is moved by AddTimeServer at the end of each
        // round.
        for (int day = 0; day < 400; day += everySoManyDays)
        {
            EventOnlineService.Instance.SetData(
                new()
                {
                    EventConfig = Almanac
                        .Events(TimeManager.Now)
                        .ToDictionary(entry => entry.EventType, entry => (Protocol.EventSchedule?)entry),
                }
            );
            // Runs after the new calendar is set, so the resets already see today's events.
            foreach (var reset in Player.EventUserData.NewDayResets)
                reset();
            seen.UnionWith(Festival.All.Where(one => one.IsOn).Select(one => one.Type));
            foreach (var festival in Festival.All.Where(one => one.Record != null))
            {
                if (festival.IsOn)
                {
                    festival.Record!.Visit();
                    FestivalDays.Begin(festival);
                    foreach (var money in Coins(festival))
                        RewardUtils.EarnData(money, 20, "test");
                    continue;
                }
                // Asked before SayGoodbye is called, while the festival still owes it.
                if (festival.OwesGoodbye && festival.Record!.Gifts.Count + festival.Record.Rests.Count > 0)
                    told.Add(festival.Type);
                // Called on each day without the festival, also before its first and after its
                // last, so repeating it must do no harm.
                festival.Record!.SayGoodbye();
                Assert.All(Coins(festival), money => Assert.Equal(0, Player.CurrencyRoamingData.GetMoney(money)));
                Assert.False(FestivalDays.IsDue(festival));
            }
            // Calls for guests go on from one to the next.
            foreach (var guest in SummonCall.GuestsOf(SummonType.Hero))
                Player.EventUserData.GetRateUpData(guest.Guest).PityValue++;
            // The count just raised belongs to guests who are here. For one who has left it must
            // be back at 0.
            Assert.All(Player.EventUserData.DictRateUpEvent, guest =>
                Assert.True(guest.Value.PityValue == 0 || SummonCall.For(guest.Key).IsHere)
            );
            TimeManager.AddTimeServer(everySoManyDays * 86_400);
        }
        // Whoever stands here has no days in the calendar, Server/Almanac.cs.
        Assert.Empty(Festival.All.Select(one => one.Type).Except(seen));
        // These have neither gifts for coming by nor a money of their own.
        EventOnlineType[] plain =
        [
            EventOnlineType.EventHero,
            EventOnlineType.EidolonEvent,
            EventOnlineType.SkinBundle,
            EventOnlineType.Newbie,
        ];
        // What remains was on at some time but never had gifts or rests to tell of at its end.
        Assert.Empty(seen.Except(plain).Except(told));
    }
}
