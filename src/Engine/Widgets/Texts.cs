using System.Globalization;
using System.Text.RegularExpressions;

namespace Emberhold.Engine;

/// <summary>Words and numbers as the player reads them.</summary>
public static partial class Texts
{
    private const string NoBreak = "\u00A0", OwnShare = "$1%";

    /// <summary>The short word behind a number of days.</summary>
    private static string dayUnit = "d";
    private static string share = OwnShare;

    /// <summary>Finds the text of a key in the player's language; whatever is no key is shown as it is. Open views change their language with it.</summary>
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
            "fr" or "pl" or "ru" => (NoBreak, ","),
            _ => (",", "."),
        };
        share = language switch { "fr" => $"$1{NoBreak}%", "tr" => "%$1", _ => OwnShare };
    }

    /// <summary>Numbers in a text of code: "+4.5%" is +4,5 % in France.</summary>
    public static string Show(FormattableString text)
    {
        string shown = text.ToString(Culture);
        return share == OwnShare ? shown : Share().Replace(shown, share);
    }

    /// <summary>What a player typed, so that it is shown as it is and never read as a tag.</summary>
    public static string Typed(string text) => text.Replace("<", $"<{Letters.Joiner}");

    /// <summary>12,400 in full; from 100,000 on 128K, 1.25M.</summary>
    public static string Number(double value)
    {
        var (size, unit) = Math.Abs(value) switch { < 100_000 => (1, ""), < 1e6 => (1e3, "K"), < 1e9 => (1e6, "M"), _ => (1e9, "B") };
        // Half a point of damage is nobody's business.
        if (unit == "") return value.ToString(Math.Abs(value) < 100 ? "0.##" : "#,0", Culture);
        // Digits are cut off: a purse never says that it holds a coin more.
        double step = size / (Math.Abs(value / size) switch { < 10 => 100, < 100 => 10, _ => 1 });
        return (Math.Truncate(value / step) * step / size).ToString("0.##", Culture) + unit;
    }

    /// <summary>05:42:10, and with whole days 2d 04:12:30.</summary>
    public static string Time(TimeSpan time) => (time.Days > 0 ? $"{time.Days}{dayUnit} " : "") + $"{time:hh\\:mm\\:ss}";

    [GeneratedRegex(@"([\d.,]*\d)%")]
    private static partial Regex Share();
}
