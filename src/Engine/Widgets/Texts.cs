using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Emberhold.Engine;

/// <summary>Words and numbers as the player reads them.</summary>
public static partial class Texts
{
    internal const char NoBreak = '\u00A0';

    private const string OwnShare = "$1%",
        Unknown = "?";

    /// <summary>What people write behind large numbers. Most count in thousands, the east in ten thousands.</summary>
    private static readonly Dictionary<string, (double Step, string[] Units)> Large = new()
    {
        ["de"] = (1e3, [$"{NoBreak}Tsd.", $"{NoBreak}Mio.", $"{NoBreak}Mrd."]),
        ["es"] = (1e3, [$"{NoBreak}mil", $"{NoBreak}M"]),
        ["fr"] = (1e3, [$"{NoBreak}k", $"{NoBreak}M", $"{NoBreak}Md"]),
        ["id"] = (1e3, [$"{NoBreak}rb", $"{NoBreak}jt", $"{NoBreak}M"]),
        ["it"] = (1e3, [$"{NoBreak}mila", $"{NoBreak}Mln", $"{NoBreak}Mrd"]),
        ["nl"] = (1e3, ["K", $"{NoBreak}mln.", $"{NoBreak}mld."]),
        ["pl"] = (1e3, [$"{NoBreak}tys.", $"{NoBreak}mln", $"{NoBreak}mld"]),
        ["pt"] = (1e3, [$"{NoBreak}mil", $"{NoBreak}mi", $"{NoBreak}bi"]),
        ["ru"] = (1e3, [$"{NoBreak}тыс.", $"{NoBreak}млн", $"{NoBreak}млрд"]),
        ["tr"] = (1e3, [$"{NoBreak}B", $"{NoBreak}Mn", $"{NoBreak}Mr"]),
        ["vi"] = (1e3, [$"{NoBreak}N", $"{NoBreak}Tr", $"{NoBreak}T"]),
        ["ja"] = (1e4, ["万", "億", "兆"]),
        ["ko"] = (1e4, ["만", "억", "조"]),
        ["zh"] = (1e4, ["万", "亿", "万亿"]),
        ["zh-TW"] = (1e4, ["萬", "億", "兆"]),
    };

    private static readonly (double Step, string[] Units) Short = (1e3, ["K", "M", "B"]);

    /// <summary>The short word behind a number of days.</summary>
    private static string dayUnit = "d";
    private static string share = OwnShare,
        comma = ", ";
    private static (double Step, string[] Units) large = Short;

    /// <summary>
    /// Finds the text of a key in the player's language; whatever is no
    /// key is shown as it is. Open views change their language with it.
    /// </summary>
    public static Func<string, string> Find
    {
        get;
        set
        {
            field = value;
            TextBlock.Forget();
            Ui.RefreshAll();
        }
    } = key => key;

    /// <summary>How the player's language writes numbers. For what is seen only: files and servers know one way.</summary>
    public static CultureInfo Culture { get; private set; } = CultureInfo.InvariantCulture;

    /// <summary>Numbers, times and signs follow a language.</summary>
    /// <param name="language">Its code: "de", "zh-TW".</param>
    public static void Speak(string language, string day)
    {
        dayUnit = day;
        Letters.Prefer(language);
        // The program runs without the system's cultures, which not every machine has.
        Culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var numbers = Culture.NumberFormat;
        (numbers.NumberGroupSeparator, numbers.NumberDecimalSeparator) = language switch
        {
            "de" or "es" or "id" or "it" or "nl" or "pt" or "tr" or "vi" => (".", ","),
            "fr" or "pl" or "ru" => ($"{NoBreak}", ","),
            _ => (",", "."),
        };
        large = Large.GetValueOrDefault(language, Short);
        comma = language is "ja" or "zh" or "zh-TW" ? "、" : ", ";
        share = language switch
        {
            "fr" => $"$1{NoBreak}%",
            "tr" => "%$1",
            _ => OwnShare,
        };
    }

    /// <summary>Numbers in a text of code: "+4.5%" is +4,5 % in France.</summary>
    public static string Show(FormattableString text)
    {
        string shown = text.ToString(Culture);
        return share == OwnShare ? shown : Share().Replace(shown, share);
    }

    /// <summary>
    /// What a player typed, so that it is shown as it is and never read as a tag. What
    /// nobody here can draw, an emoji or a script without a font, becomes one mark.
    /// </summary>
    public static string Typed(string text)
    {
        StringBuilder shown = new(text.Length);
        bool wasUnknown = false;
        foreach (var letter in text.EnumerateRunes())
        {
            bool isUnknown = !Letters.CanDraw(letter);
            if (!isUnknown)
                shown.Append(letter);
            else if (!wasUnknown)
                shown.Append(Unknown);
            if (letter.Value == '<')
                shown.Append(Letters.Joiner);
            wasUnknown = isUnknown;
        }
        // First and last name of a script from right to left are one piece, or they would change places.
        for (int i = 1; i < shown.Length - 1; i++)
            if (shown[i] == ' ' && Letters.IsJoined(shown[i - 1]) && Letters.IsJoined(shown[i + 1]))
                shown[i] = NoBreak;
        return shown.ToString();
    }

    /// <summary>What somebody has or gets, to the tenth: 16,241.4, and a share of something 12.5%.</summary>
    public static string Exact(double value, bool isShare = false) => Show($"{value:#,##0.#}{(isShare ? "%" : "")}");

    /// <summary>12,400 in full; from 100,000 on 128K, 1.25M.</summary>
    public static string Number(double value)
    {
        var (size, unit, step) = Scale(value);
        // Half a point of damage is nobody's business.
        if (unit == "")
            return value.ToString(Math.Abs(value) < 100 ? "0.##" : "#,0", Culture);
        // Digits are cut off: a purse never says that it holds a coin more.
        return (Math.Truncate(value / step) * step / size).ToString("0.##", Culture) + unit;
    }

    /// <summary>The next value that is shown in full: a price never says that it is a coin less.</summary>
    public static double RoundUp(double value) =>
        Scale(value) is { Unit: not "", Step: var step } ? Math.Ceiling(value / step) * step : value;

    /// <summary>What a value is counted in, and the smallest part of it that is shown.</summary>
    private static (double Size, string Unit, double Step) Scale(double value)
    {
        var (size, unit) = (1d, "");
        if (Math.Abs(value) >= 100_000)
            foreach (string next in large.Units)
                if (Math.Abs(value) >= size * large.Step)
                    (size, unit) = (size * large.Step, next);
        int parts = Math.Abs(value / size) switch
        {
            < 10 => 100,
            < 100 => 10,
            _ => 1,
        };
        return (size, unit, size / parts);
    }

    public static string Time(double seconds) => Time(TimeSpan.FromSeconds(seconds));

    /// <summary>05:42:10, and with whole days 2d 04:12:30.</summary>
    public static string Time(TimeSpan time) => (time.Days > 0 ? $"{time.Days}{dayUnit} " : "") + $"{time:hh\\:mm\\:ss}";

    /// <summary>For small clocks: whole days, and the time only on the last one.</summary>
    public static string ShortTime(TimeSpan time) => time.Days > 0 ? $"{time.Days}{dayUnit}" : Time(time);

    /// <summary>Names in one line, with the comma of the player's language between them.</summary>
    public static string List(IEnumerable<string> names) => string.Join(comma, names);

    [GeneratedRegex(@"([\d.,]*\d)%")]
    private static partial Regex Share();
}
