/*
 * Shows the guests whose events are active and the presents for calling them often. GuestsModal
 * asks for the running events at each build and puts a GuestBanner on the page, with tabs when
 * there are several. The banner reads names, chance, time and presents from the SummonCall of its
 * event. No call is made here: the button leads to the guest's place, and only the presents are
 * taken on the spot, followed by a rebuild.
 */
using Emberhold.Events.Festivals;
using Emberhold.Protocol;
using Emberhold.Shared;
using Emberhold.Town.Summoning;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>The guests of the day, each on a stage of their own.</summary>
[View(ScreenIds.event_modal)]
public sealed class GuestsModal : View
{
    /// <summary>
    /// Index into the running guests. It is kept between rebuilds while the list may shrink, so
    /// Stages fits it to the list before use.
    /// </summary>
    private int chosen;

    public override Widget Build() => new Page("popup/title_event") { Stages() };

    /// <summary>
    /// A rebuild asks for the guests again, so the marks on the tabs and the list itself follow
    /// when this event is posted.
    /// </summary>
    protected override void Pushed() => this.RefreshOn(EventDispatcherIDs.RefreshNotify);

    private Widget Stages()
    {
        var guests = EventOnlineService.Instance.GetEventRateUpActiveInGroup();
        // Has to be answered first: without guests the line below would give -1, and the lookup
        // after it would fail.
        if (guests.Count == 0)
            return new Speech("keeper-tavern", "toast_message/event_has_end");
        // If the third of three was open and one has left, Math.Min(2, 1) opens the second, now
        // the last.
        chosen = Math.Min(chosen, guests.Count - 1);
        // Whoever stands on the stage is new no more.
        Player.EventUserData.GetRateUpData(guests[chosen].EventType).IsClickNoti = true;
        // Comes after the guest is marked as seen, so a lone guest without a tab is marked as
        // well.
        if (guests.Count == 1)
            return Stage(guests[0]);
        // Choosing a tab runs Stages again. It marks the new guest as seen before the tabs ask for
        // their notifications.
        Tabs tabs = new(chosen, index =>
        {
            chosen = index;
            Refresh();
        });
        foreach (var (entry, guest) in guests.Select(entry => (entry, SummonCall.For(entry.EventType))))
            tabs.Add(
                Texts.List(guest.Names),
                PathUtils.GetAvatar(guest.Units[0]),
                () => Stage(entry),
                UINotify.CanShowNotify(
                    [NotifyType.EventRateUpNew, NotifyType.EventRateUpPity, NotifyType.EventRateUpFreeBundle],
                    guest.Guest
                )
            );
        return tabs;
    }

    private static Column Stage(EventSchedule guest) => new Column { new GuestBanner(guest) }.Grow();
}

/// <summary>A guest of the day on the stage: a hero, or two eidolons who belong together. Whoever calls them often gets presents.</summary>
/// <param name="entry">The event; its type is the guest.</param>
public sealed class GuestBanner(EventSchedule entry) : View
{
    private const float Tall = 980;

    /// <summary>
    /// Made once for each banner; the presents shown and the presents taken by Claim come from this
    /// same object.
    /// </summary>
    private readonly SummonCall guest = SummonCall.For(entry.EventType);

    /// <summary>
    /// Decides more than the layout: a pair gets the texts and the ticket of eidolons, a single
    /// guest those of a hero.
    /// </summary>
    private bool IsPair => guest.Units.Length > 1;

    public override Widget Build()
    {
        var (names, presents) = (guest.Names, guest.Presents);
        // The clock is left out when no time remains. It is given the refresh of the root, not of
        // this banner, because a guest whose time is up changes the list of tabs around it.
        return new Column(gap: 20)
        {
            new Stack
            {
                new Diorama(Scenery.Of("stage"))
                {
                    GreatMoment.Rays(Tint.Cream, 600),
                    guest.Units.Select(OnStage),
                    new Drawing(Curtain).At(Place.Fill),
                }.At(Place.Fill),
                new Ribbon(
                    LocalizeUtils.GetFormattedText(IsPair ? "common/text_eidolon_x_rateup" : "common/event_x_rateup", [.. names]),
                    Tint.Blue
                )
                    .Size(880)
                    .At(Place.Top, 0, -14),
                new Column(centred: true)
                {
                    guest.TimeLeft > 0
                        ? Items.Clock(guest.TimeLeft, "common/text_time_remaining", () => Root.Refresh()).At(Place.Centre)
                        : null,
                    new Row(Frame.Plate, gap: 14, centred: true)
                    {
                        new Label(LocalizeUtils.GetFormattedText("common/text_rate_up_x", Texts.List(names)), Style.Value),
                        new Label(Texts.Show($"{guest.Chance:0.##}%"), Style.Title, Tint.Gold),
                    }.Named("chance"),
                }
                    .Size(840)
                    .At(Place.Bottom, 0, -18),
            }
                .Size(height: Tall)
                .Aside(),
            // The two answer each other.
            new Row
            {
                guest.Units.Select(unit => new Speech($"{unit}", IsPair ? $"eidolon/{unit}_quote" : $"hero/{unit}_quote").Grow()),
            },
            new Scroll(gap: 14) { presents.All.Select(present => Gift(presents, present, Texts.List(names))) }.Grow(),
            new Row
            {
                new RoundButton("bundle-gift", size: 110)
                    .Named("bundles")
                    .Notify(guest.Guest, NotifyType.EventRateUpFreeBundle)
                    .Click(() => GuestPackages.Open(guest.Guest)),
                new Button("button/btn_draw", ButtonKind.Act, IsPair ? "eidolon-ticket" : "lucky-hero-ticket")
                    .Named("call")
                    .Grow()
                    .Click(() => DirectionGoTo.GoTo(guest.Place)),
            }
                .Size(760)
                .At(Place.Centre),
        }.Grow();
    }

    /// <summary>
    /// As wide as the stage, with the height in the proportion 1080 to 1024, so the picture isn't
    /// stretched when the width changes.
    /// </summary>
    private static void Curtain(Pen pen, SKRect box) =>
        pen.Whole("event/curtain", SKRect.Create(box.Left, box.Top, box.Width, box.Width * 1080 / 1024));

    /// <summary>Two share the podium, face to face.</summary>
    private Widget OnStage(int unit, int place)
    {
        // The first stands at -170 with scale 1.1, the second at 170 with -1.1, where the minus
        // mirrors the figure. Any later place would get the same side as the second, so the podium
        // holds two. A single guest ignores the side and stands in the middle at 1.7.
        int side = place == 0 ? -1 : 1;
        return new Figure($"{unit}", scale: IsPair ? -1.1f * side : 1.7f)
            .Size(460, 560)
            .At(Place.Bottom, IsPair ? 170 * side : 0, -336);
    }

    /// <summary>
    /// The bar sets all calls reached so far against this present's own goal. Only a present that
    /// is due can be clicked, and the click takes all that are due, not just this one.
    /// </summary>
    private Widget Gift(Presents presents, Present present, string names) =>
        new Row(presents.IsDue(present) ? Frame.Ready : Frame.Card, gap: 18)
        {
            new Column(gap: 12)
            {
                new Label(
                    LocalizeUtils.GetFormattedText(
                        "quest/gacha_rate_up_quest",
                        $"<color=gold>{names}</color>",
                        $"<color=gold>{present.Goal}</color>"
                    ),
                    Style.Value
                ),
                new Bar(presents.Reached, present.Goal),
            }.Grow(),
            present.Rewards.Select(reward => Items.Cell(reward, 124)),
        }
            .Named($"present {present.Goal}")
            .Done(presents.IsTaken(present))
            .Click(presents.IsDue(present) ? Claim : null);

    /// <summary>All presents that are reached.</summary>
    private void Claim()
    {
        // Take comes before Refresh, because frames, marks and clicks are settled in Build;
        // without the rebuild, presents already taken would still look ready.
        PopupUtils.ShowPopupReward(guest.Presents.Take());
        Refresh();
    }
}
