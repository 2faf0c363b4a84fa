namespace Emberhold.Engine;

/// <summary>Where a sentence may go on in the next line, in the way of each script.</summary>
internal static class LineBreaks
{
    private const string NeverFirst =
            "　、。，．・：；！？…‥ー〜～—％々ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ」』）】》〉〕］｝”’,.:;!?%)]}°",
        NeverLast = "「『（【《〈〔［｛“‘([{+-#$€¥第";

    /// <summary>Chinese and Japanese break between any two letters, all others at blanks: Thai has invisible ones between its words.</summary>
    public static bool IsAllowed(char last, char next)
    {
        if (last is ' ' or '\t' or Letters.Nothing)
            return true;
        // A number stays with what it counts.
        return (IsFree(last) || IsFree(next))
            && !char.IsAsciiDigit(last)
            && !NeverLast.Contains(last)
            && !NeverFirst.Contains(next)
            && !Letters.IsMark(next);
    }

    /// <summary>"6 s" is one thing: a number and the unit behind it, which has few letters in every language.</summary>
    public static bool IsMeasure(string number, string unit) =>
        number.Length > 1
        && number[^1] == ' '
        && char.IsAsciiDigit(number[^2])
        && char.IsLower(unit[0])
        && unit.AsSpan().TrimEnd(" .,;:").Length <= 3;

    /// <summary>The parts of a text that stay together.</summary>
    public static IEnumerable<string> Split(string text)
    {
        int start = 0;
        for (int i = 1; i < text.Length; i++)
        {
            if (!IsAllowed(text[i - 1], text[i]))
                continue;
            yield return text[start..i];
            start = i;
        }
        yield return text[start..];
    }

    private static bool IsFree(char letter) =>
        letter
            is >= '\u2E80'
                and <= '\u2FDF'
                or >= '\u3000'
                and <= '\u312F'
                or >= '\u31F0'
                and <= '\u31FF'
                or >= '\u3400'
                and <= '\u9FFF'
                or >= '\uF900'
                and <= '\uFAFF'
                or >= '\uFF01'
                and <= '\uFF60';
}
