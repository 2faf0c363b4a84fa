namespace Emberhold.Shared;

/// <summary>Somebody, and a window that tells of them: below, or beside where two pages find room.</summary>
internal static class Portrait
{
    /// <summary>How much larger they stand there.</summary>
    public static float Size => Ui.IsBroad ? 1.5f : 1;

    /// <summary>The light behind them.</summary>
    public static Painting Rays(SkiaSharp.SKColor colour) => Backdrop.Rays(colour, Ui.IsBroad ? 0.42f : 0.2f);

    /// <param name="tall">The height of the window.</param>
    /// <param name="hasTabs">One of several pages may need more, so beside them it takes all that there is.</param>
    public static Column Of(Widget who, Widget facts, float tall, bool hasTabs = false) =>
        new Column(Frame.Edge, gap: 0)
        {
            who.Grow().Aside(),
            new Column(Frame.Window) { facts.Grow() }.Size(height: hasTabs && Ui.IsBroad ? Ui.Size.Height - 160 : tall),
        }
            .Size(Ui.Breadth)
            .At(Place.Fill);

    /// <summary>Somebody who has the left page for himself. A narrow window has no room for him.</summary>
    /// <param name="place">What stands behind him.</param>
    public static Widget? Host(string who, Widget? place = null) =>
        Ui.IsBroad
            ? new Stack
            {
                place,
                new Figure(who, scale: 2.5f) { IsWhole = true }
                    .Size(1000, 700)
                    .At(Place.Bottom),
            }
                .Grow()
                .Aside()
            : null;

    /// <summary>The ways to the one before and the one after.</summary>
    public static IEnumerable<Widget> Turns(int at, int[]? among, Action<int> turn)
    {
        if (among != null && at > 0)
            yield return new RoundButton("back", size: 84)
                .Named("previous")
                .Click(() => turn(among[at - 1]))
                .At(Place.Left, 0, 195);
        if (among != null && at < among.Length - 1)
            yield return new RoundButton("next", size: 84).Named("next").Click(() => turn(among[at + 1])).At(Place.Right, 0, 195);
    }
}
