/*
 * Lets a random townsperson speak in place of an ad: a countdown runs first, then a button to
 * collect takes its place. TownAds opens it, waits until its lifetime is over and reads WasSeen to
 * tell whether the ad counts.
 */
using Emberhold.Config;
using Emberhold.Shared;

namespace Emberhold.Shop;

/// <summary>Somebody from town has something to say. It takes a moment.</summary>
[View(ScreenIds.ads_modal)]
public sealed class AdsModal : View
{
    private const int Seconds = 3;

    private static readonly (string Who, string Text)[] Words =
    [
        ("keeper-bakery", "shop/clip_0"),
        ("keeper-blackmarket", "shop/clip_1"),
        ("keeper-airship", "shop/clip_2"),
        ("keeper-berryfarm", "shop/clip_3"),
    ];

    /// <summary>
    /// Picked once for each modal, so the rebuild after the countdown keeps the same speaker.
    /// </summary>
    private readonly (string Who, string Text) word = GameRandom.Looks.Pick(Words);

    public bool WasSeen { get; private set; }

    protected override bool ClosesOutside => false;

    public override Widget Build() =>
        new Window("shop/clip_title")
        {
            new Figure(word.Who).Size(460, 460),
            new Speech(word.Who, word.Text),
            WasSeen
                ? new Button("button/collect", ButtonKind.Act).Named("done").Click(Close)
                : new Countdown(Seconds, ended: () =>
                {
                    // Set before the refresh, because Build chooses between countdown and button
                    // by it.
                    WasSeen = true;
                    Refresh();
                }),
        };
}
