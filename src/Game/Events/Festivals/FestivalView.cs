using Emberhold.Shared;
using SkiaSharp;
using static Emberhold.Art.ColourExtensions;

namespace Emberhold.Events.Festivals;

/// <summary>
/// A window of a festival. Its key says of which one; it follows the
/// festival's money and days, and closes when the festival ends.
/// </summary>
public abstract class FestivalView : View
{
    private const float PageRoom = 1640;
    private const int LastHours = 3 * 3600;

    private Festival? festival;

    public override bool IsFullScreen => true;

    protected Festival Festival => festival ??= Festival.Of(Key);

    /// <summary>Back from a trial to the window that offered the outfit. Whoever tried it still wears it there.</summary>
    public static Task ReturnTo(string window, int skin) =>
        Navigator.Main.OpenAsync<FestivalView>(window, page => page.Wear(skin));

    private protected virtual void Wear(int skin) { }

    /// <summary>Its front page counts the days on which the player looks in.</summary>
    public override Task Initialize()
    {
        if (Key == Festival.Hub)
            Festival.Record?.Visit();
        if (Festival.Fight is { } fight)
            Player.FormationUserData.BeginTeam(fight.Team);
        return Task.CompletedTask;
    }

    protected override void Pushed()
    {
        this.RefreshOn(EventDispatcherIDs.RefreshNotify);
        this.RefreshOn<ChangeMoneyMessage>();
        EndWithFestival().Forget();
    }

    /// <summary>The name of the window, and its festival's colour behind it.</summary>
    private protected string Title => Door.TitleOf(Key);

    /// <summary>
    /// The festival itself, where the page leaves room to see it. Where two
    /// pages find room, its people would stand behind the buttons of the right one.
    /// </summary>
    private protected Widget Square => Scenery.Living(Festival.Scene, hasPeople: !Ui.IsBroad);

    /// <summary>The festival goes on behind the page, under its colour. Beside the page nothing lies over it.</summary>
    private protected Stack Behind =>
        Ui.IsBroad
            ? new()
            {
                Square,
                new Drawing(
                    (pen, box) =>
                    {
                        const float melts = 150;
                        float fold = box.MidX;
                        pen.Shade(
                            new(fold - melts, box.Top, fold, box.Bottom),
                            Veil.WithAlpha(0),
                            Veil.WithAlpha(175),
                            across: true
                        );
                        pen.Shade(new(fold, box.Top, box.Right, box.Bottom), Veil.WithAlpha(175), Veil.WithAlpha(175));
                    }
                ).At(Place.Fill),
            }
            : new()
            {
                Scenery.Part(Festival.Scene, new(540, 960), 1),
                new Drawing((pen, box) => pen.Shade(box, Veil.WithAlpha(205), Veil.Mix(Tint.Night, 0.4f).WithAlpha(225))),
            };

    private SKColor Veil => Festival.Deep.ToColour().Mix(Tint.Night, 0.25f);

    /// <summary>
    /// A glimpse of the festival, with a word of its host and the time
    /// that is left. It takes the room that the page doesn't need, or stands beside it.
    /// </summary>
    /// <param name="below">How tall the rest of the page is, without its title.</param>
    private protected Widget Head(string text, float below = PageRoom)
    {
        if (Ui.IsBroad)
            return new Stack
            {
                new Figure(Festival.Host, scale: 2.9f).Size(800, 800).At(Place.Bottom, 0, -20),
                new Column(gap: 16)
                {
                    Clock(),
                    new Column(Frame.Paper) { text }
                        .Size(640)
                        .At(Place.Centre),
                }.At(Place.Top),
            }
                .Grow()
                .Aside();
        float height = Math.Clamp(PageRoom - below, 390, Posters.Tallest);
        return new Poster(Posters.Of(Festival.Host, Festival.Scene, height), height)
        {
            new Column(Frame.Paper) { text }.Size(540),
            new Space(),
            TimeLeft(),
        };
    }

    private protected Countdown? TimeLeft() =>
        Festival.Entry is not { StartTime: >= 0 } entry
            ? null
            : new(entry.TimeEventOpenRemain, "common/time_remain_for_event", redFor: Festival.EndsCalmly ? -1 : LastHours);

    /// <summary>The same on a small plate, which reads on any picture.</summary>
    private protected Row? Clock() => TimeLeft() is { } left ? new Row(Frame.Plate) { left }.At(Place.Centre) : null;

    /// <summary>What was just won is still played or shown.</summary>
    private static bool IsWinning =>
        Navigator.Main.IsLoading || Navigator.Main.Modals.Any(view => view is IShowsWin { ShowsWin: true });

    /// <summary>
    /// Whether or not the page tells the time. Several windows of it may be open: one
    /// goodbye is enough, and it waits until the player has seen what the last seconds brought.
    /// </summary>
    private async Task EndWithFestival()
    {
        await Wait.Until(() => Festival.IsOver && !IsWinning, Lifetime.Token);
        if (!IsOpen)
            return;
        await Navigator.Main.PopAllModalAsync();
        Festival.Record?.Settle();
        if (Festival.OwesGoodbye)
            await FestivalFarewell.Open((int)Festival.Type);
        else
            PopupUtils.ShowToastMessage("toast_message/event_has_end");
    }
}
