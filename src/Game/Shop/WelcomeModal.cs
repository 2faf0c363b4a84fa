/*
 * Shows the days of the first-purchase present and lets the player claim what is due. Build draws
 * from the shared daily record, so a change there shows only after Refresh. Opening the window
 * marks the present as seen, and so does a new day while it is open; Claim takes the present, then
 * redraws or closes.
 */
using Emberhold.Config;
using Emberhold.Quests;
using Emberhold.Shared;
using Emberhold.UserData;

namespace Emberhold.Shop;

/// <summary>A present a day for turning up, three in all.</summary>
[View(ScreenIds.first_purchase_modal)]
public sealed class WelcomeModal : View
{
    private static FirstPurchaseUserData Record => Player.DailyUserData.FirstPurchaseUserData;

    public override Widget Build() =>
        new Window("popup/title_first_purchase")
        {
            new Speech("keeper-goddess", "popup/first_purchase_text"),
            Tables
                .GetData<FirstPurchaseConfig>()
                .DayConfig.Select(day =>
                    new Row(Record.IsDue(day) ? Frame.Ready : Frame.Card, gap: 24)
                    {
                        new Icon(Offers.Wrapping(day.Day), 150),
                        new Label(LocalizeUtils.GetFormattedText("common/day_x", day.Day), Style.Title).Grow(),
                        day.Reward.Select(reward => Items.Cell(reward, 150)),
                    }.Done(day.Day <= Record.LastDay)
                ),
            Record.IsCanClaim
                ? new Button("button/btn_claim", ButtonKind.Act).Named("claim").Size(520).Click(Claim)
                : new Countdown(TimeManager.GetEndTimeOfDaySecondsRemain(), "common/next_day_in"),
        };

    protected override void Pushed()
    {
        See();
        // When a day begins under the open window, the redraw lets the claim button take the place
        // of the countdown.
        EventDispatcher.Instance.RegisterListener(
            EventDispatcherIDs.RefreshNewDay,
            () =>
            {
                See();
                Refresh();
            },
            Lifetime
        );
    }

    private static void See()
    {
        // Set before the event, so that a listener who reads the flag finds it already changed.
        Record.DailyNoti = true;
        EventDispatcher.Instance.PostEvent(EventDispatcherIDs.RefreshNotify);
    }

    private void Claim()
    {
        // Null and an empty list are treated alike: no popup, and the window stays as it is.
        if (Record.Claim() is not { Count: > 0 } given)
            return;
        PopupUtils.ShowPopupReward(given);
        // Asked after the claim, which may have ended the run: then there is nothing left to
        // redraw.
        if (Record.IsRunning)
            Refresh();
        else
            Close();
    }
}
