using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Finds the typeface for every letter, also of scripts that the game's own fonts lack, and knows how wide it is.</summary>
internal static class Letters
{
    /// <summary>A letter without width: it keeps typed text from being read as a tag.</summary>
    public const char Nothing = '\u200B';

    private static readonly SKTypeface Plain = SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "Fonts", "Roboto-Bold.ttf"));
    private static readonly ConcurrentDictionary<(int, bool), (SKTypeface Face, float Advance)> Known = [];

    public static SKTypeface FaceOf(Rune letter, bool lettering) => Find(letter, lettering).Face;

    /// <summary>How far the next letter stands, for letters of size 1.</summary>
    public static float AdvanceOf(Rune letter, bool lettering) => Find(letter, lettering).Advance;

    public static float Width(ReadOnlySpan<char> text, bool lettering)
    {
        float width = 0;
        foreach (var letter in text.EnumerateRunes()) width += Find(letter, lettering).Advance;
        return width;
    }

    private static (SKTypeface Face, float Advance) Find(Rune letter, bool lettering)
    {
        if (Known.TryGetValue((letter.Value, lettering), out var found)) return found;
        var face = lettering ? Art.Lettering.Black : Plain;
        using var font = new SKFont(face, 100) { Subpixel = true };
        if (font.GetGlyph(letter.Value) == 0) font.Typeface = face = SKFontManager.Default.MatchCharacter(face.FamilyName, SKFontStyle.Bold, null, letter.Value) ?? face;
        return Known[(letter.Value, lettering)] = (face, letter.Value == Nothing ? 0 : font.MeasureText(letter.ToString()) / 100);
    }
}
