/*
 * Shows a festival's season of days as weeks of gift cards, and gives out the gift that is due or,
 * after a rewarded ad, one that was missed. The view keeps no state of its own: Initialize begins
 * the days, and Build then asks FestivalDays how each day stands. Taps on the cards and on the
 * button below them meet in Take and MakeUp. Both end in Show, which redraws the page before the
 * reward popup opens.
 */
using Emberhold.Config;
using Emberhold.Shared;
using Emberhold.Shop;

namespace Emberhold.Events.Festivals;

/// <summary>A gift for each day, in weeks that lead up to a larger card.</summary>
[FestivalPage(typeof(FestivalCheckin))]
public sealed class FestivalCheckin : FestivalView
{
    /// <summary>
    /// A week is split into four cards above and the rest below. RowTall is used both for the
    /// head's height and for the scroll's start, so it has to match the height a row of cards
    /// really takes.
    /// </summary>
    private const int DaysInWeek = 7,
        Above = 4,
        RowTall = 245;

    public override Task Initialize()
    {
        FestivalDays.Begin(Festival);
        return Task.CompletedTask;
    }

    public override Widget Build()
    {
        var missed = FestivalDays.Missed(Festival);
        // Only the last chunk can be short, and with four days or fewer it takes one row. Ten days
        // make 2 + 1 rows, so the head gets 150 + 3 * 245 = 885.
        var weeks = Festival.Season.Days.Chunk(DaysInWeek).ToList();
        // The place under the cards holds one thing at most: a gift that is due goes before a
        // missed one, and the clock to the next day shows only when neither waits and this isn't
        // the last day.
        return new Page(Title, Behind)
        {
            Head(Festival.Says("gifts"), 150 + weeks.Sum(week => week.Length > Above ? 2 : 1) * RowTall),
            new Scroll(gap: 18, from: RowOfToday * RowTall) { weeks.Select(Week) },
            FestivalDays.IsDue(Festival)
                ? new Button("button/btn_claim", ButtonKind.Act).Size(560).At(Place.Centre).Named("claim").Click(Take)
            : missed != null
                ? new Button(
                    $"{LocalizeUtils.GetText("shop/watch")} ({LocalizeUtils.GetFormattedText("common/day_x", missed.Day)})",
                    icon: "speech-bubble"
                )
                    .Size(560)
                    .At(Place.Centre)
                    .Named("make-up")
                    .Click(() => MakeUp(missed))
            : Festival.IsLastDay ? null
            : Items.Clock(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/next_day_in").At(Place.Centre),
        };
    }

    /// <summary>How many rows lie before the one with today's gift, or with the next one.</summary>
    private int RowOfToday
    {
        get
        {
            var days = Festival.Season.Days;
            int today = Array.FindIndex(days, day =>
                FestivalDays.Of(Festival, day.Day) is not (DayState.Taken or DayState.Missed)
            );
            // The day at index 12 lies in the second week, past its first four: 12 / 7 * 2 + 1 = 3
            // rows come before it. When all days are taken or missed the index is -1 and the list
            // starts at the top.
            return today < 0 ? 0 : today / DaysInWeek * 2 + (today % DaysInWeek < Above ? 0 : 1);
        }
    }

    /// <summary>
    /// In a full week the seventh card grows by 2.06, about two cards and the gap between them, so
    /// that three cards below fill the width of four above.
    /// </summary>
    private Column Week(CheckinDayConfig[] days) =>
        new(gap: 16)
        {
            new Row(gap: 16) { days.Take(Above).Select(day => Day(day, 128).Grow()) },
            days.Length <= Above
                ? null
                : new Row(gap: 16)
                {
                    days.Skip(Above).Select(day => Day(day, 128).Grow(day == days[^1] && days.Length == DaysInWeek ? 2.06f : 1)),
                },
        };

    private Column Day(CheckinDayConfig day, float size)
    {
        var state = FestivalDays.Of(Festival, day.Day);
        return new Column(state == DayState.Due ? Frame.Ready : Festival.Card, gap: 8, centred: true)
        {
            new Row(gap: 8, centred: true)
            {
                state == DayState.Missed ? new Icon("speech-bubble", 36) : null,
                new Label(LocalizeUtils.GetFormattedText("common/day_x", day.Day), Style.Count),
            },
            new Row(gap: 8, centred: true)
            {
                day.Rewards.Select(reward => Items.Cell(reward, day.Rewards.Length > 1 ? size * 0.7f : size, tells: false)),
            },
        }
            .Named($"day {day.Day}")
            .Done(state == DayState.Taken)
            .Glow(state == DayState.Due)
            .Click(() => Tapped(day));
    }

    /// <summary>
    /// The state is asked again at the tap, because the day may have changed since the card was
    /// drawn.
    /// </summary>
    private void Tapped(CheckinDayConfig day)
    {
        switch (FestivalDays.Of(Festival, day.Day))
        {
            case DayState.Due:
                Take();
                break;
            case DayState.Missed:
                MakeUp(day).Forget();
                break;
            case DayState.Taken:
                PopupUtils.ShowToastMessage("button/status_received");
                break;
            default:
                PopupUtils.ShowToastMessage("game_event/black_friday_popup_later");
                break;
        }
    }

    private void Take() => Show(FestivalDays.Take(Festival));

    private async Task MakeUp(CheckinDayConfig day)
    {
        // Without a true answer from the ad nothing is given, and the day stays as it was.
        if (await AdsManager.ShowRewardAds(Festival.Ads))
            Show(FestivalDays.MakeUp(Festival, day));
    }

    /// <summary>
    /// The gifts are already booked when this runs, since the callers pass the result of Take or
    /// MakeUp. The redraw therefore shows the day in its new state.
    /// </summary>
    private void Show(List<ResourceDataExtra> given)
    {
        Refresh();
        PopupUtils.ShowPopupReward(given);
    }
}
