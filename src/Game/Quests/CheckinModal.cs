/*
 * Shows one week of check-in gifts as cards, with tabs for the weeks and either a claim button or
 * a countdown to the next day. Only the chosen week is kept here; what is taken or due is read
 * from the saved record at each Build. The button and a tap on a due card both lead to Claim,
 * which pays the days due in all weeks, not just the one on show.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Quests;

/// <summary>Four weeks of gifts, one a day. One tap takes everything that is due.</summary>
[View(ScreenIds.daily_checkin_modal)]
public sealed class CheckinModal : View
{
    private const int DaysInWeek = 7;

    private int week = WeekOf(Record.CurrentDay);

    private static CheckinUserData Record => Player.DailyUserData.CheckinUserData;
    private static CheckinWeekConfig[] Weeks => Tables.GetData<CheckinConfig>().CheckinDatas;

    /// <summary>
    /// Days count from 1 and weeks from 0: day 7 gives 6 / 7 = 0, day 8 gives 1.
    /// </summary>
    private static int WeekOf(int day) => (day - 1) / DaysInWeek;

    public override Widget Build()
    {
        // A week that the table doesn't have shows no cards instead of failing.
        var days = Weeks.ElementAtOrDefault(week)?.DayConfig ?? [];
        return new Window("popup/title_daily_checkin")
        {
            new Speech("keeper-bakery", "toast_message/daily_gift", "tutorial/npc_name_bakery"),
            WeekTabs(),
            new Grid(3, gap: 18) { days.SkipLast(1).Select(Day) },
            days.TakeLast(1).Select(LastDay),
            Record.IsCanCheckIn
                ? new Button("button/btn_claim", ButtonKind.Act).Size(560).Named("claim").Click(Claim)
                : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/next_day_in"),
        };
    }

    /// <summary>
    /// A new day may begin the next week or start the cycle over at day 1, so the chosen tab moves
    /// along with it.
    /// </summary>
    protected override void Pushed() =>
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.RefreshNewDay,
            () => week = WeekOf(Record.CurrentDay),
            Lifetime
        );

    private void Choose(int index)
    {
        week = index;
        Refresh();
    }

    private Tabs WeekTabs()
    {
        var tabs = new Tabs(week, Choose);
        foreach (var row in Weeks)
            tabs.Add(LocalizeUtils.GetFormattedText("common/week_x", row.Week));
        return tabs;
    }

    private Widget Day(CheckinDayConfig day) =>
        Mark(
            new Column(Record.IsDue(day) ? Frame.Ready : Frame.Card, gap: 10, centred: true)
            {
                new Label(NameOf(day), Style.Count),
                Items.Cell(day.Rewards[0], 140, tells: false),
            },
            day
        );

    /// <summary>The gift that a week leads up to.</summary>
    private Widget LastDay(CheckinDayConfig day) =>
        Mark(
            new Row(Record.IsDue(day) ? Frame.Ready : Frame.Card, gap: 30, centred: true)
            {
                new Column(gap: 4) { new Label(NameOf(day), Style.Value), LocalizeUtils.GetNameItem(day.Rewards[0]) },
                Items.Cell(day.Rewards[0], 150, tells: false),
            },
            day
        );

    private T Mark<T>(T card, CheckinDayConfig day)
        where T : Widget =>
        card.Named($"day {day.Day}")
            .Done(Record.IsTaken(day))
            .Click(() =>
            {
                // Asked at the tap, not when the card was built. A day that is still to come shows
                // what its gift is.
                if (Record.IsTaken(day))
                    PopupUtils.ShowToastMessage("button/status_received");
                else if (Record.IsDue(day))
                    Claim();
                else
                    PopupUtils.ShowItemDetailCommon(day.Rewards[0]).Forget();
            });

    private static string NameOf(CheckinDayConfig day) => LocalizeUtils.GetFormattedText("common/day_x", day.Day);

    private void Claim()
    {
        // Must come before Refresh: it moves CheckinDay up to CurrentDay, and the redrawn cards
        // take their marks from that.
        var given = Record.Claim();
        Refresh();
        PopupUtils.ShowPopupReward(given);
    }
}
