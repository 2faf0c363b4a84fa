namespace Emberhold.Engine;

/// <summary>Where a sentence may go on in the next line, in the way of each script.</summary>
internal static class LineBreaks
{
    private const string NeverFirst =
            "　、。，．・：；！？…‥ー〜～—％々ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ」』）】》〉〕］｝”’,.:;!?%)]}°",
        NeverLast = "「『（【《〈〔［｛“‘([{+-#$€¥第";

    /// <summary>
    /// Chinese and Japanese break between any two letters, but for endings and particles, which
    /// hang on their word. All others break at blanks: Thai has invisible ones between its words.
    /// </summary>
    public static bool IsAllowed(char last, char next)
    {
        if (last is ' ' or '\t' or Letters.Nothing)
            return true;
        // A number stays with what it counts.
        return (IsFree(last) || IsFree(next))
            && !char.IsAsciiDigit(last)
            && !NeverLast.Contains(last)
            && !NeverFirst.Contains(next)
            && !(KindOf(next) == Kind.Hiragana && KindOf(last) is Kind.Kanji or Kind.Katakana)
            && !Letters.IsMark(next);
    }

    /// <summary>
    /// Whether a phrase of a Japanese text ends before a letter. Nobody writes blanks there, but the scripts show it: a phrase
    /// begins with a word in Chinese letters or in katakana and ends with its particles in hiragana. Chinese has no such phrases.
    /// </summary>
    public static bool IsPhraseEnd(string text, int next)
    {
        var (last, first) = (KindOf(text[next - 1]), KindOf(text[next]));
        return (last, first) switch
        {
            (Kind.Other, _) => !char.IsAsciiLetterOrDigit(text[next - 1]),
            (Kind.Hiragana, Kind.Hiragana) => IsParticle(text, next - 1),
            (Kind.Hiragana, _) => !HangsOn(text, next - 1),
            // "会心ダメージ" are two words, "全ヒーロー" and "レア度" are one.
            (Kind.Katakana, Kind.Kanji) => next + 1 < text.Length && KindOf(text[next + 1]) == Kind.Kanji,
            (Kind.Kanji, Kind.Katakana) => next > 1 && KindOf(text[next - 2]) == Kind.Kanji,
            (_, Kind.Other) => NeverLast.Contains(text[next]) && !char.IsAscii(text[next]),
            _ => false,
        };
    }

    /// <summary>Only Japanese has kana.</summary>
    public static bool IsJapanese(string text) => text.Any(letter => KindOf(letter) is Kind.Hiragana or Kind.Katakana);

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

    /// <summary>Of what is written in hiragana, only these are no part of a word: "旗を", "今日は", "森には".</summary>
    private static bool IsParticle(string text, int at) =>
        text[at] == 'を'
        || text[at] == 'は'
            && at > 0
            && (KindOf(text[at - 1]) is Kind.Kanji or Kind.Katakana || text[at - 1] is 'に' or 'で' or 'と');

    /// <summary>The "お" of "お昼寝" belongs to what follows, and the "い" of "思い出" stands within a word.</summary>
    private static bool HangsOn(string text, int at) =>
        text[at] is 'お' or 'ご'
        || at > 0
            && KindOf(text[at - 1]) == Kind.Kanji
            && KindOf(text[at + 1]) == Kind.Kanji
            && "いきしちみりぎじびえけせめれべげ".Contains(text[at]);

    private static Kind KindOf(char letter) =>
        letter switch
        {
            >= 'ぁ' and <= 'ゟ' => Kind.Hiragana,
            >= 'ァ' and <= 'ヿ' and not '・' => Kind.Katakana,
            >= '\u3400' and <= '\u9FFF' or '々' => Kind.Kanji,
            _ => Kind.Other,
        };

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

    private enum Kind
    {
        Other,
        Kanji,
        Hiragana,
        Katakana,
    }
}
