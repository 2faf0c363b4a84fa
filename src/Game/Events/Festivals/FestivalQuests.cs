/*
 * Lists a festival's quests for one day, with tabs to change the day where there are several. The
 * rules come from the EventQuests family, and QuestRows draws the rows and does the claiming.
 * Build decides which day is open, and a tab, a claim or a clock that runs out leads back to it
 * through Refresh. Days still to come can be opened too, but show a lock and a countdown.
 */
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Events.Festivals;

/// <summary>What the festival asks for, day by day where it has days. What is finished comes first, and one tap claims it all.</summary>
[FestivalPage(typeof(FestivalQuests))]
public sealed class FestivalQuests : FestivalView
{
    /// <summary>
    /// One tab takes 142 + 12 = 154 of the strip. The scroll starts three tabs before the open day,
    /// half of InView, so that day stands in the middle: index 9 starts at 6 * 154 = 924.
    /// </summary>
    private const int TabWide = 142,
        TabGap = 12,
        InView = 7;

    /// <summary>
    /// Null until a tab is tapped. Until then Build picks the day anew at each drawing, so claiming
    /// the last gift of a day can move the page on.
    /// </summary>
    private int? chosen;

    private EventQuests Family => QuestRows.FamilyOf(Festival);

    public override Widget Build()
    {
        int[] days = [.. Family.Days];
        // With days 1 to 5 and today 3, a claimable quest on day 2 opens day 2, and without one
        // day 3 opens. This relies on the days being in rising order; if none has come yet, it is
        // day 1.
        int today = Family.Today;
        // Whoever follows a red dot finds what it means: the newest day with something to claim, else today.
        int day = chosen ?? days.LastOrDefault(HasNews, days.LastOrDefault(row => row <= today, 1));
        var quests = QuestRows.InReach(Festival, Family.Of(day)).ToList();
        // The head's height is added up from what stands on it: five quests with tabs, on a day
        // already open and without a cap, make 5 * 172 + 160 = 1020. A new part on the page needs
        // its share here.
        return new Page(Title, Behind, money: QuestRows.Paid(Festival))
        {
            Head(
                Festival.Says("quests"),
                quests.Count * 172 + (days.Length > 1 ? 160 : 0) + (day > today ? 260 : 0) + (Family.Cap == null ? 0 : 110)
            ),
            Family.HasEnded ? new Row(Frame.Plate) { new Label("common/event_quest_expire", Style.Value) }.At(Place.Centre)
            : Festival.Key != MoneyType.None
                ? Items.Clock(Festival.UntilLastDays, "common/time_remain_for_quest", Refresh).At(Place.Centre)
            : null,
            QuestRows.Cap(Festival) is { } cap
                ? new Column(Frame.Well) { cap }
                : null,
            days.Length > 1
                ? new Scroll(across: true, gap: TabGap, from: (Array.IndexOf(days, day) - InView / 2) * (TabWide + TabGap))
                {
                    days.Select(row => Tab(row, day, today)),
                }.Size(height: 132)
                : null,
            day > today
                ? new Column(Frame.Well, gap: 14, centred: true)
                {
                    new Icon("locked", 120),
                    new Countdown(Family.TimeUntil(day), ended: Refresh),
                }
                : null,
            new Scroll(gap: 16) { QuestRows.Of(Festival, quests, Refresh) },
        };
    }

    private bool HasNews(int day) => Family.Of(day).Any(Family.CheckCanReceive);

    /// <summary>
    /// A coming day is disabled only in looks: the refused tap chooses it as well, which is how its
    /// countdown is reached.
    /// </summary>
    private Column Tab(int day, int open, int today) =>
        new Column((day == open ? Frame.Ready : Festival.Card) with { Room = 10 }, gap: 0, centred: true)
        {
            day == today ? new Label("common/today", Style.Count, Tint.Gold) : null,
            new Label(LocalizeUtils.GetFormattedText("common/day_x", day), Style.Count),
        }
            .Size(TabWide, 124)
            .Named($"day {day}")
            .Badge(HasNews(day))
            .Disabled(day > today)
            .Refused(() => Choose(day))
            .Click(() => Choose(day));

    private void Choose(int day)
    {
        chosen = day;
        Refresh();
    }
}
