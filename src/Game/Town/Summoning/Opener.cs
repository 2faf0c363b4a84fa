using SkiaSharp;

namespace Emberhold.Town.Summoning;

/// <summary>What knocks, glows and opens before somebody comes.</summary>
/// <param name="Scene">The picture behind it.</param>
/// <param name="At">Where it stands on that.</param>
public sealed record Opener(
    string Scene,
    string Closed,
    string Open,
    SKPoint At,
    float Size,
    SKRect ClosedShape,
    SKRect OpenShape
)
{
    public static readonly Opener Door = new(
        "doorway",
        "backdrop/tavern-door-closed",
        "backdrop/tavern-door",
        new(560, 1310),
        1.25f,
        new(-267, -463, 153, 45),
        new(-267, -463, 153, 45)
    )
    {
        ShowsGuest = true,
    };

    public static readonly Opener Chest = new(
        "forge",
        "prop/chest-big",
        "prop/chest-big-open",
        new(540, 1590),
        2.1f,
        new(-70, -135, 70, 11),
        new(-106, -182, 106, 11)
    );

    public static readonly Opener Egg = new("nest", "glyph/hatching-egg", "", new(540, 1560), 3, new(-50, -90, 50, 10), default);

    public static readonly Opener Crystal = new("altar", "", "", new(540, 1290), 1, default, default) { OnlyShines = true };

    /// <summary>Who stands there is a shape before the light.</summary>
    public bool ShowsGuest { get; init; }

    /// <summary>It is part of the picture, and golden for whoever comes in person. Others wear the colour of the rarest.</summary>
    public bool OnlyShines { get; init; }
}
