using System.Globalization;

namespace Emberhold.Engine;

/// <summary>Words and numbers as the player reads them.</summary>
public static class Texts
{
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

    /// <summary>What a player typed, so that it is shown as it is and never read as a tag.</summary>
    public static string Typed(string text) => text.Replace("<", $"<{Letters.Nothing}");

    /// <summary>12,400 in full; from 100,000 on 128K, 1.25M.</summary>
    public static string Number(double value)
    {
        var (size, unit) = Math.Abs(value) switch { < 100_000 => (1, ""), < 1e6 => (1e3, "K"), < 1e9 => (1e6, "M"), _ => (1e9, "B") };
        // Half a point of damage is nobody's business.
        if (unit == "") return value.ToString(Math.Abs(value) < 100 ? "0.##" : "#,0", CultureInfo.InvariantCulture);
        // Digits are cut off: a purse never says that it holds a coin more.
        double step = size / (Math.Abs(value / size) switch { < 10 => 100, < 100 => 10, _ => 1 });
        return (Math.Truncate(value / step) * step / size).ToString("0.##", CultureInfo.InvariantCulture) + unit;
    }

    /// <summary>05:42:10, and with whole days 2d 04:12:30.</summary>
    public static string Time(TimeSpan time) => (time.Days > 0 ? $"{time.Days}d " : "") + $"{time:hh\\:mm\\:ss}";
}
