using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The colours that a view may name.</summary>
public static class Tint
{
    public static readonly SKColor White = "#FFFFFF".ToColour(),
        Cream = "#FFE7A6".ToColour(),
        Gold = "#FFC93A".ToColour(),
        Quiet = "#C9C4F7".ToColour(),
        Good = "#A6F06A".ToColour(),
        Bad = "#FF8A7A".ToColour(),
        Brown = "#5A3420".ToColour(),
        Night = "#120B2E".ToColour(),
        Green = "#6CCB2E".ToColour(),
        Blue = "#3BA4F2".ToColour(),
        Amber = "#FFB52E".ToColour(),
        Red = "#F2584B".ToColour(),
        Violet = "#9A5BEA".ToColour(),
        Indigo = "#4B479F".ToColour();

    /// <summary>Rare, Epic, Unique, Legendary: heroes, eidolons, pets.</summary>
    public static readonly SKColor[] Rarity =
    [
        .. new[] { "#3FC454", "#4F9DFF", "#B865F7", "#FF6A4D" }.Select(ColourExtensions.ToColour),
    ];

    /// <summary>Common to Ultimate: gear and every other item.</summary>
    public static readonly SKColor[] Grade =
    [
        .. new[] { "#9AA6B8", "#27B070", "#3C7BFF", "#A85AE0", "#F8C422", "#F5382F" }.Select(ColourExtensions.ToColour),
    ];

    /// <summary>Centre and field of the medallions.</summary>
    public static readonly IReadOnlyDictionary<string, (SKColor Centre, SKColor Field)> Elements = new Dictionary<
        string,
        (SKColor, SKColor)
    >
    {
        ["fire"] = ("#FFB03B".ToColour(), "#E8432A".ToColour()),
        ["water"] = ("#8FEAFF".ToColour(), "#2C8CEB".ToColour()),
        ["nature"] = ("#C9F56A".ToColour(), "#3DAE49".ToColour()),
        ["light"] = ("#FFF6B8".ToColour(), "#F5B32E".ToColour()),
        ["dark"] = ("#D99BFF".ToColour(), "#7434C9".ToColour()),
        ["storm"] = ("#B8F5FF".ToColour(), "#3F6BE8".ToColour()),
        ["blood"] = ("#FF9AA0".ToColour(), "#C92343".ToColour()),
        ["steel"] = ("#E6EDF7".ToColour(), "#8393B0".ToColour()),
    };

    /// <summary>The colour that a text tag asks for, by name or as #RRGGBB. What is neither stays white.</summary>
    public static SKColor Find(string name) =>
        name.ToLowerInvariant() switch
        {
            "white" => White,
            "gold" or "yellow" or "orange" => Gold,
            "good" or "green" => Good,
            "bad" or "red" => Bad,
            "blue" => Blue,
            "grey" or "gray" or "quiet" => Quiet,
            "purple" or "violet" => Violet,
            _ => SKColor.TryParse(name, out var colour) ? colour : White,
        };
}

/// <summary>How text looks. There are three sizes in the game, so no view can mix more.</summary>
public sealed record Style(float Size, bool Lettering)
{
    /// <summary>The name of the page, the one number that matters.</summary>
    public static readonly Style Title = new(56, true);

    /// <summary>Names, values, buttons.</summary>
    public static readonly Style Value = new(36, true);

    /// <summary>Counts and levels on pictures.</summary>
    public static readonly Style Count = new(28, true);

    /// <summary>Sentences and labels. They wrap.</summary>
    public static readonly Style Text = new(28, false);

    /// <summary>A short message on the picture, or a task on its card. It wraps.</summary>
    public static readonly Style Note = new(36, true) { Wraps = true };

    /// <summary>A name or a heading on paper.</summary>
    public static readonly Style Heading = new(36, false);

    /// <summary>What is too long goes on in the next line. Otherwise it stays on its line and shrinks until it fits.</summary>
    internal bool Wraps { get; private init; } = !Lettering;

    internal float LineHeight => Size * (Lettering ? 1.2f : 1.3f) * Letters.Tallness;

    internal float WidthOf(ReadOnlySpan<char> text) => Letters.Width(text, Lettering) * Size;
}

/// <summary>A drawn border that stretches between its corners, with the room it leaves at its edges.</summary>
/// <param name="Slice">The width of the corners, which keep their shape.</param>
public sealed record Frame(string Part, float Slice, float Room, float Shadow = 0, SKColor? Colour = null, bool IsPaper = false)
{
    public static readonly Frame Window = new("ui/window", 96, 44, Shadow: 26);

    /// <summary>A row of a list, a thing to tap.</summary>
    public static readonly Frame Card = new("ui/tab", 34, 22, Shadow: 6);

    /// <summary>A card that waits for the player: a reward to claim, the next stage.</summary>
    public static readonly Frame Ready = Card with { Colour = "#3F8F4A".ToColour() };

    /// <summary>A dark hollow that holds things together.</summary>
    public static readonly Frame Well = new("ui/well", 30, 22);

    /// <summary>Spoken or written text.</summary>
    public static readonly Frame Paper = new("ui/paper", 36, 30, Shadow: 8, IsPaper: true);

    /// <summary>A small plate for a name or a number on a picture.</summary>
    public static readonly Frame Plate = new("ui/nameplate", 24, 10);

    /// <summary>Nothing drawn: only the free edge of a screen.</summary>
    public static readonly Frame Edge = new("", 0, 28);

    public static readonly Frame Toast = new("ui/toast", 48, 24, Shadow: 8);
}
