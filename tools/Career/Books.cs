using Emberhold.UserData;

/// <summary>The account's books: where each day's money came from, and what all of it went for.</summary>
internal sealed class Books
{
    private const string Me = "career";

    private readonly Dictionary<(string From, MoneyType Money), double> earned = [],
        spent = [];

    /// <summary>Those that decide how fast an account grows.</summary>
    public static MoneyType[] Monies { get; } = [MoneyType.Gem, MoneyType.Gold, MoneyType.HeroExp, MoneyType.Bread];

    public static bool Can(params (MoneyType Money, int Count)[] price) =>
        price.All(part => Player.CurrencyRoamingData.GetMoney(part.Money) >= part.Count);

    public void Give(string from, params IEnumerable<ResourceData> rewards)
    {
        ResourceData[] given = [.. rewards];
        foreach (var reward in given)
            Note(from, reward);
        RewardUtils.AddRewards(given, Me);
        RewardUtils.GrantOwed();
    }

    /// <summary>For what the game pays by itself.</summary>
    public void Note(string from, ResourceData reward)
    {
        if (reward.ResourceType == ResourceType.Money)
            Add(earned, from, reward.MoneyType, reward.ResourceNumber);
    }

    /// <summary>Plays, and notes what a won fight has paid.</summary>
    public Fight Watch(string from, Fights fights, string battle)
    {
        int[] before = [.. Monies.Select(Player.CurrencyRoamingData.GetMoney)];
        var fight = fights.Play(battle);
        RewardUtils.GrantOwed();
        foreach (var (money, had) in Monies.Zip(before))
            if (Player.CurrencyRoamingData.GetMoney(money) > had)
                Add(earned, from, money, Player.CurrencyRoamingData.GetMoney(money) - had);
        return fight;
    }

    public void Pay(string purpose, params (MoneyType Money, int Count)[] price)
    {
        foreach (var (money, count) in price)
        {
            Player.CurrencyRoamingData.AddMoney(money, -count, Me);
            NoteSpent(purpose, money, count);
        }
    }

    public void NoteSpent(string purpose, MoneyType money, int count) => Add(spent, purpose, money, count);

    public void BeginDay() => earned.Clear();

    public double Today(MoneyType money) => earned.Where(row => row.Key.Money == money).Sum(row => row.Value);

    public string Sources(MoneyType money) => List(earned.Where(row => row.Key.Money == money), row => row.Key.From);

    public string Uses(MoneyType money) => List(spent.Where(row => row.Key.Money == money), row => row.Key.From);

    public string SpentOn(string purpose) => List(spent.Where(row => row.Key.From == purpose), row => $"{row.Key.Money}");

    public static string Short(double number) =>
        number switch
        {
            < 10_000 => $"{number:0}",
            < 10_000_000 => $"{number / 1000:0}k",
            _ => $"{number / 1_000_000:0}M",
        };

    private static void Add(Dictionary<(string, MoneyType), double> rows, string who, MoneyType money, double count) =>
        rows[(who, money)] = rows.GetValueOrDefault((who, money)) + count;

    private static string List(
        IEnumerable<KeyValuePair<(string From, MoneyType Money), double>> rows,
        Func<KeyValuePair<(string From, MoneyType Money), double>, string> name
    ) =>
        !rows.Any()
            ? "nothing"
            : string.Join(", ", rows.OrderByDescending(row => row.Value).Select(row => $"{name(row)} {Short(row.Value)}"));
}
