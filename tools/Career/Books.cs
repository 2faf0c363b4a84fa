/*
 * Listens to the game's analytics and adds up currency events by purpose and kind of money.
 * Creating one makes it the service that gets the events, so it has to exist before the money that
 * should count moves. What was earned is cleared by BeginDay, while what was spent adds up over
 * the whole run; Sources and Today therefore speak of a day, Uses and SpentOn of everything so
 * far.
 */
using System.Globalization;
using Emberhold.Backend;

/// <summary>The account's books: the game tells where each day's money came from, and what all of it went for.</summary>
internal sealed class Books : IAnalytics
{
    private readonly Dictionary<(string For, MoneyType Money), double> earned = [],
        spent = [];

    /// <summary>Those that decide how fast an account grows.</summary>
    public static MoneyType[] Monies { get; } = [MoneyType.Gem, MoneyType.Gold, MoneyType.HeroExp, MoneyType.Bread];

    public Books() => GameAnalytics.Service = this;

    void IAnalytics.Tell(string name, IReadOnlyList<(string Name, object Value)> values)
    {
        if (name is not ("earn_currency" or "spend_currency"))
            return;
        object Of(string what) => values.First(value => value.Name == what).Value;
        var rows = name == "earn_currency" ? earned : spent;
        // Spending names its purpose under "source" too. A currency name the enum doesn't know
        // throws.
        var row = ($"{Of("source")}", Enum.Parse<MoneyType>($"{Of("virtual_currency_name")}"));
        rows[row] = rows.GetValueOrDefault(row) + Convert.ToDouble(Of("value"), CultureInfo.InvariantCulture);
    }

    public void BeginDay() => earned.Clear();

    public double Today(MoneyType money) => earned.Where(row => row.Key.Money == money).Sum(row => row.Value);

    public string Sources(MoneyType money) => List(earned.Where(row => row.Key.Money == money), row => row.Key.For);

    public string Uses(MoneyType money) => List(spent.Where(row => row.Key.Money == money), row => row.Key.For);

    public string SpentOn(string purpose) => List(spent.Where(row => row.Key.For == purpose), row => $"{row.Key.Money}");

    /// <summary>
    /// For example, 9500 stays "9500", 12000 becomes "12k" and 25000000 becomes "25M".
    /// </summary>
    public static string Short(double number) =>
        number switch
        {
            < 10_000 => $"{number:0}",
            < 10_000_000 => $"{number / 1000:0}k",
            _ => $"{number / 1_000_000:0}M",
        };

    private static string List(
        IEnumerable<KeyValuePair<(string For, MoneyType Money), double>> rows,
        Func<KeyValuePair<(string For, MoneyType Money), double>, string> name
    ) =>
        !rows.Any()
            ? "nothing"
            : string.Join(", ", rows.OrderByDescending(row => row.Value).Select(row => $"{name(row)} {Short(row.Value)}"));
}
