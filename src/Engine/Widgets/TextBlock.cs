using System.Text.RegularExpressions;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>A piece of a line in one colour.</summary>
/// <param name="First">How many letters stand before it.</param>
public readonly record struct Piece(string Text, SKColor? Colour, bool IsStruck, float X, float Width, int First);

/// <summary>Text laid out for a width: sentences wrap, names and numbers stay on their line and shrink until they fit.</summary>
public sealed partial class TextBlock
{
    private const float Smallest = 0.62f,
        Shortest = 0.25f;
    private const int Most = 4096;
    private const string Tags = @"<color=(?<colour>[^>]+)>|</color>|</?[sbi]>|<br ?/?>";

    private static readonly Dictionary<(string, float, bool, bool, float, bool), TextBlock> Known = [];

    private readonly bool lastIsWrapped;

    public List<List<Piece>> Lines { get; } =
    [
        [],
    ];

    public Style Style { get; }

    /// <summary>How much the letters had to shrink.</summary>
    public float Scale { get; }

    public float Width { get; }
    public float Height => Lines.Count * Style.LineHeight * Scale;

    /// <summary>All letters, without tags.</summary>
    public int Length { get; }

    /// <summary>The block for a text, laid out once for each width.</summary>
    /// <param name="isTyped">By a player, and as long as it pleased them: what has no room gives way to "…".</param>
    public static TextBlock Of(string text, Style style, float room, bool isTyped = false)
    {
        var key = (text, style.Size, style.Lettering, style.Wraps, MathF.Round(room), isTyped);
        if (Known.TryGetValue(key, out var block))
            return block;
        if (Known.Count >= Most)
            Known.Clear();
        text = Texts.Find(text);
        return Known[key] = isTyped ? Cut(text, style, room) : Even(text, style, room);
    }

    internal static void Forget() => Known.Clear();

    private static TextBlock Cut(string text, Style style, float room)
    {
        TextBlock block = new(text, style, room);
        for (int end = text.Length - 1; end > 0 && block.Width > room + 1; end--)
            // Half of a pair would be drawn as an empty box.
            if (!char.IsLowSurrogate(text[end]))
                block = new(text[..end].TrimEnd() + "…", style, room);
        return block;
    }

    /// <summary>No short word stands alone in the last line, where the lines above can spare some of theirs.</summary>
    private static TextBlock Even(string text, Style style, float room)
    {
        TextBlock block = new(text, style, room),
            next = block;
        while (next.EndsShort)
        {
            room = next.Width - 1;
            next = new(text, style, room);
            if (next.Lines.Count > block.Lines.Count || next.Width > room)
                return block;
        }
        return next;
    }

    private bool EndsShort => lastIsWrapped && Lines[^1] is [.., var last] && last.X + last.Width < Shortest * Width;

    private TextBlock(string text, Style style, float room)
    {
        float natural = 0;
        foreach (string line in Tag().Replace(text, tag => tag.Value.StartsWith("<br") ? "\n" : "").Split('\n'))
            natural = Math.Max(natural, style.WidthOf(line));
        (Style, Scale) = (style, style.Wraps ? 1 : Math.Clamp((room + 1) / (natural + 1), Smallest, 1));

        float x = 0;
        var words = Words(text).ToArray();
        var phrases = PhraseEnds(words);
        Func<int, bool> mayBreak = MayBreak,
            endsPhrase = EndsPhrase,
            ends = mayBreak;
        for (int i = 0; i < words.Length; i++)
        {
            var (word, colour, struck) = words[i];
            // Phrases stay whole. Only one that is longer than a line breaks within.
            if (phrases != null && EndsPhrase(i))
                ends = Together(i, endsPhrase) > room + 0.5f ? mayBreak : endsPhrase;
            if (word == "\n" || (x > 0 && ends(i) && x + Together(i, ends) > room + 0.5f))
            {
                Lines.Add([]);
                x = 0;
                lastIsWrapped = word != "\n";
                if (word == "\n")
                    continue;
            }
            float width = style.WidthOf(word) * Scale;
            Lines[^1].Add(new(word, colour, struck, x, width, Length));
            Length += word.Length;
            x += width;
        }
        foreach (var line in Lines)
        {
            if (line.Count == 0)
                continue;
            // The blank behind the last word of a line takes no room.
            line[^1] = line[^1] with { Width = style.WidthOf(line[^1].Text.TrimEnd()) * Scale };
            Width = Math.Max(Width, line[^1].X + line[^1].Width);
        }

        bool MayBreak(int next) =>
            style.Wraps
            && (
                next == 0
                || words[next - 1].Word == "\n"
                || LineBreaks.IsAllowed(words[next - 1].Word[^1], words[next].Word[0])
                    && !LineBreaks.IsMeasure(words[next - 1].Word, words[next].Word)
            );

        bool EndsPhrase(int next) => MayBreak(next) && phrases![next];

        // A colour may change within a word, and a sign that no line begins with may follow it.
        float Together(int first, Func<int, bool> ends)
        {
            int last = first;
            float width = 0;
            while (last + 1 < words.Length && words[last + 1].Word != "\n" && !ends(last + 1))
                width += style.WidthOf(words[last++].Word) * Scale;
            return width + style.WidthOf(words[last].Word.TrimEnd()) * Scale;
        }
    }

    /// <summary>Before which words a phrase ends; null where every word may be the last of a line.</summary>
    private static bool[]? PhraseEnds((string Word, SKColor? Colour, bool IsStruck)[] words)
    {
        string all = string.Concat(words.Select(word => word.Word));
        if (!LineBreaks.IsJapanese(all))
            return null;
        int at = 0;
        var ends = new bool[words.Length];
        for (int i = 0; i < words.Length; at += words[i++].Word.Length)
            ends[i] = at == 0 || LineBreaks.IsPhraseEnd(all, at);
        return ends;
    }

    /// <summary>Words with the blank behind them, each in the colour of the tags around it.</summary>
    private static IEnumerable<(string Word, SKColor? Colour, bool IsStruck)> Words(string text)
    {
        var colours = new Stack<SKColor>();
        bool struck = false;
        foreach (Match token in Token().Matches(text))
        {
            string word = token.Value;
            if (token.Groups["colour"].Success)
                colours.Push(Tint.Find(token.Groups["colour"].Value.Trim('"', '\'')));
            else if (word == "</color>")
                colours.TryPop(out _);
            else if (word is "<s>" or "</s>")
                struck = word == "<s>";
            else if (word.StartsWith("<br"))
                yield return ("\n", null, false);
            else if (word is not ("<b>" or "</b>" or "<i>" or "</i>"))
                foreach (string part in LineBreaks.Split(word))
                    yield return (part, colours.TryPeek(out var colour) ? colour : null, struck);
        }
    }

    [GeneratedRegex(Tags)]
    private static partial Regex Tag();

    /// <summary>Tags, ends of lines, and words with the blank behind them. A no-break space is a letter like others.</summary>
    [GeneratedRegex(Tags + @"|\n|[^ \t\r\n<]+ ?|<| ")]
    private static partial Regex Token();
}
