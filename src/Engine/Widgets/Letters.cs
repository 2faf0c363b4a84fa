using System.Collections.Concurrent;
using System.Globalization;
using System.Runtime.InteropServices;
using System.Text;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A letter as it is drawn, with the marks that stand above and below it.</summary>
internal sealed class Letter
{
    private readonly string text;
    private readonly SKTypeface face;
    private readonly float rounding;
    private readonly (ushort Glyph, SKPoint At)[] marked = [];

    internal Letter(int id, string text, SKTypeface face, float rounding, bool isMarked)
    {
        Id = id;
        this.text = text;
        this.face = face;
        this.rounding = rounding;
        IsBlank = text.All(letter => char.IsWhiteSpace(letter) || letter is Letters.Nothing or Letters.Joiner);
        if (isMarked && Marks.Place(text, face) is { } placed)
            (marked, Advance) = placed;
        else if (text[0] is not (Letters.Nothing or Letters.Joiner))
        {
            using var font = new SKFont(face, 100) { Subpixel = true };
            Advance = font.MeasureText(text) / 100;
        }
    }

    /// <summary>Its pictures are known by this number.</summary>
    public int Id { get; }

    /// <summary>How far the next letter stands, for letters of size 1.</summary>
    public float Advance { get; }

    public bool IsBlank { get; }

    /// <summary>Marks may stand higher and lower than any letter without them.</summary>
    public SKRect Room(float size) =>
        new(
            -0.3f * size,
            (marked.Length > 0 ? -1.6f : -1.1f) * size,
            (Advance + 0.3f) * size,
            (marked.Length > 0 ? 0.7f : 0.45f) * size
        );

    /// <summary>With a bright face, or as the ink behind it.</summary>
    public void Write(SKCanvas canvas, float size, SKColor? top, SKColor? bottom, SKColor? ink)
    {
        using var font = new SKFont(face, size) { Subpixel = true };
        using var outline = marked.Length == 0 ? font.GetTextPath(text, SKPoint.Empty) : Outline(font);
        Lettering.Write(canvas, outline, 0, size, top, bottom, ink, rounding);
    }

    public void Write(SKCanvas canvas, float size, SKPaint paint)
    {
        using var font = new SKFont(face, size) { Subpixel = true };
        if (marked.Length == 0)
        {
            canvas.DrawText(text, 0, 0, SKTextAlign.Left, font, paint);
            return;
        }
        using var outline = Outline(font);
        canvas.DrawPath(outline, paint);
    }

    private SKPath Outline(SKFont font)
    {
        using var all = new SKPathBuilder();
        foreach (var (glyph, at) in marked)
        {
            using var part = font.GetGlyphPath(glyph);
            if (part != null)
                all.AddPath(part, at.X * font.Size, at.Y * font.Size);
        }
        return all.Detach();
    }

    /// <summary>Fonts say where a mark belongs on each letter.</summary>
    private static class Marks
    {
        private static readonly ConcurrentDictionary<SKTypeface, HarfBuzzSharp.Font?> Fonts = [];

        /// <summary>Nothing for a font of the system that keeps this to itself.</summary>
        public static ((ushort, SKPoint)[] Marked, float Advance)? Place(string text, SKTypeface face)
        {
            if (Fonts.GetOrAdd(face, Read) is not { } font)
                return null;
            lock (font)
            {
                using var buffer = new HarfBuzzSharp.Buffer();
                buffer.AddUtf16(text);
                buffer.GuessSegmentProperties();
                font.Shape(buffer);
                font.GetScale(out int size, out _);
                var placed = new (ushort, SKPoint)[buffer.Length];
                float x = 0;
                for (int i = 0; i < placed.Length; i++)
                {
                    var place = buffer.GlyphPositions[i];
                    placed[i] = (
                        (ushort)buffer.GlyphInfos[i].Codepoint,
                        new(x + (float)place.XOffset / size, -(float)place.YOffset / size)
                    );
                    x += (float)place.XAdvance / size;
                }
                return (placed, x);
            }
        }

        private static HarfBuzzSharp.Font? Read(SKTypeface face)
        {
            using var file = face.OpenStream(out int index);
            if (file == null)
                return null;
            nint copy = Marshal.AllocHGlobal(file.Length);
            file.Read(copy, file.Length);
            using var blob = new HarfBuzzSharp.Blob(copy, file.Length, HarfBuzzSharp.MemoryMode.ReadOnly, () =>
                Marshal.FreeHGlobal(copy)
            );
            var font = new HarfBuzzSharp.Font(new HarfBuzzSharp.Face(blob, index));
            font.SetFunctionsOpenType();
            return font;
        }
    }
}

/// <summary>Finds the typeface for every letter, also of scripts that the game's own fonts lack, and knows how wide it is.</summary>
internal static class Letters
{
    /// <summary>Letters without width: a line may break at the one and never at the other.</summary>
    public const char Nothing = '\u200B',
        Joiner = '\u2060';

    private const char FirstMark = '\u0300',
        ThaiAm = '\u0E33';

    private static readonly string[] Scripts = ["Japanese", "Chinese", "Taiwanese", "Korean", "KoreanMore"];
    private static readonly ConcurrentDictionary<string, SKTypeface> Files = [];
    private static readonly ConcurrentDictionary<(int, bool), Letter> Plain = [];
    private static readonly ConcurrentDictionary<string, Letter> Marked = [],
        MarkedLettering = [];
    private static readonly ConcurrentDictionary<int, Letter> Drawn = [];
    private static readonly ConcurrentDictionary<int, bool> Drawable = [];

    private static readonly Lazy<SKTypeface[]> Machines = new(() =>
        [
            .. SKFontManager
                .Default.FontFamilies.Select(family => SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold))
                .OfType<SKTypeface>(),
        ]
    );

    private static string[] order = Scripts;
    private static int last;

    /// <summary>How much higher than others the lines of the player's language are: Thai has marks above its marks.</summary>
    public static float Tallness { get; private set; } = 1;

    /// <summary>The script that comes first: the same sign looks different in Japan and in China.</summary>
    public static void Prefer(string language)
    {
        Tallness = language == "th" ? 1.06f : 1;
        string first = language switch
        {
            "zh" => "Chinese",
            "zh-TW" => "Taiwanese",
            _ => Scripts[0],
        };
        if (first == order[0])
            return;
        order = [first, .. Scripts.Where(script => script != first)];
        Plain.Clear();
        Marked.Clear();
        MarkedLettering.Clear();
    }

    /// <summary>The letter whose pictures have this number.</summary>
    public static Letter Get(int id) => Drawn[id];

    /// <summary>Takes the first letter off a text, with its marks.</summary>
    public static Letter Take(ref ReadOnlySpan<char> text, bool lettering)
    {
        Rune.DecodeFromUtf16(text, out var rune, out int length);
        int end = IsJoined(rune.Value) ? EndOfJoined(text) : length;
        while (end < text.Length && text[end] >= FirstMark && IsMark(text[end]))
            end++;
        var letter = end == length ? Find(rune, lettering) : Find(text[..end], rune, lettering);
        text = text[end..];
        return letter;
    }

    public static float Width(ReadOnlySpan<char> text, bool lettering)
    {
        float width = 0;
        while (text.Length > 0)
            width += Take(ref text, lettering).Advance;
        return width;
    }

    /// <summary>Whether the game or this machine has a picture of it. Coloured signs have none: letters are drawn by their outline.</summary>
    public static bool CanDraw(Rune letter) => Drawable.GetOrAdd(letter.Value, static value =>
        {
            Rune letter = new(value);
            if (value < 0x80 || Rune.IsWhiteSpace(letter) || value is Nothing or Joiner)
                return true;
            if (FaceOf(letter, lettering: false) is not { } face)
                return false;
            using var font = new SKFont(face);
            using var outline = font.GetGlyphPath(font.GetGlyph(value));
            return outline is { IsEmpty: false };
        });

    /// <summary>
    /// Scripts whose letters change with their neighbours, or run from right to
    /// left: Hebrew to Tibetan, Burmese, Khmer. Their words are drawn whole.
    /// </summary>
    public static bool IsJoined(int letter) =>
        letter
            is >= 0x590
                and < 0xE00
                or >= 0xF00
                and < 0x10A0
                or >= 0x1780
                and < 0x1800
                or >= 0xFB1D
                and < 0xFE00
                or >= 0xFE70
                and < 0xFEFF;

    private static int EndOfJoined(ReadOnlySpan<char> text)
    {
        int end = 1;
        // Words of a name keep their order, too.
        while (
            end < text.Length
            && (IsJoined(text[end]) || end + 1 < text.Length && text[end] == Texts.NoBreak && IsJoined(text[end + 1]))
        )
            end++;
        return end;
    }

    /// <summary>Whether it stands on the letter before it.</summary>
    public static bool IsMark(char letter) =>
        letter >= FirstMark
        && (
            letter == ThaiAm || char.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
        );

    private static Letter Find(Rune rune, bool lettering) =>
        Plain.TryGetValue((rune.Value, lettering), out var known)
            ? known
            : Plain[(rune.Value, lettering)] = Make(rune.ToString(), rune, lettering, isMarked: false);

    private static Letter Find(ReadOnlySpan<char> text, Rune first, bool lettering)
    {
        var all = lettering ? MarkedLettering : Marked;
        return all.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out var known)
            ? known
            : all[text.ToString()] = Make(text.ToString(), first, lettering, isMarked: true);
    }

    private static Letter Make(string text, Rune first, bool lettering, bool isMarked)
    {
        var own = Own(lettering);
        var face = FaceOf(first, lettering) ?? own;
        var letter = new Letter(
            Interlocked.Increment(ref last),
            text,
            face,
            face == own ? Lettering.Rounding : Lettering.Rounding / 3,
            isMarked
        );
        return Drawn[letter.Id] = letter;
    }

    private static SKTypeface Own(bool lettering) => File(lettering ? "Roboto-Black" : "Roboto-Bold");

    /// <summary>Of the game's own fonts, or of the machine's. Not every system finds the right one by itself.</summary>
    private static SKTypeface? FaceOf(Rune letter, bool lettering)
    {
        var own = Own(lettering);
        return order.Prepend(lettering ? "Thai" : "ThaiText").Select(File).Prepend(own).FirstOrDefault(face => Has(face, letter))
            ?? SKFontManager.Default.MatchCharacter(own.FamilyName, SKFontStyle.Bold, null, letter.Value)
            ?? Machines.Value.FirstOrDefault(face => Has(face, letter));
    }

    private static bool Has(SKTypeface face, Rune letter)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(letter.Value);
    }

    private static SKTypeface File(string name) => Files.GetOrAdd(name, _ => SKTypeface.FromFile(ProgramFiles.Font(name)));
}
