using System.Globalization;
using Emberhold.Content.Config;

/// <summary>
/// Where whole accounts lost more, or less, than with the same power elsewhere on the road. What one account or its team
/// finds hard everywhere isn't blamed on the stages.
/// </summary>
internal static class Walls
{
    /// <summary>How sharply a little more power turns a fight.</summary>
    private const double Slope = 20;

    /// <summary>Whatever makes fights harder: by how much, in logarithms of power, and how much is usual.</summary>
    private sealed class Cause(double usual)
    {
        public readonly List<Fight> Fights = [];
        public double Harder;

        /// <summary>A step to where the fights are explained best.</summary>
        public void Weigh()
        {
            double pull = -Harder / (usual * usual),
                hold = 1 / (usual * usual);
            foreach (var fight in Fights)
            {
                double chance = 1 / (1 + Math.Exp(Slope * (fight.Causes.Sum(cause => cause.Harder) - fight.Power)));
                pull += Slope * (chance - (fight.IsWon ? 1 : 0));
                hold += Slope * Slope * chance * (1 - chance);
            }
            Harder += Math.Clamp(pull / hold, -0.1, 0.1);
        }
    }

    private sealed record Fight(double Power, bool IsWon, Cause[] Causes);

    /// <summary>Rows for <see cref="FairLevels"/> that even the road out, from fights that were played with the present ones.</summary>
    public static void Even(string[] files)
    {
        const int rounds = 60,
            maps = 4;
        const double clear = 0.015;
        Dictionary<(string Of, int Number), Cause> causes = [];
        foreach (string file in files)
        foreach (string[] fight in File.ReadLines(file).Select(line => line.Split(',')).Where(fight => fight[1] == "Normal"))
        {
            int[] numbers = [.. fight[2..6].Select(word => int.Parse(word, CultureInfo.InvariantCulture))];
            var (stage, asks, power, isWon) = (numbers[0] - 1, numbers[1], numbers[2], numbers[3] == 1);
            Cause[] all = [Of("road", 0, 1), Of("stage", stage, 0.05), Of(file, -1, 0.08), Of(file, stage / 20 / maps, 0.03)];
            Fight went = new(Math.Log((double)power / asks), isWon, all);
            foreach (var cause in all)
                cause.Fights.Add(went);
        }
        for (int round = 0; round < rounds; round++)
            foreach (var cause in causes.Values)
                cause.Weigh();
        foreach (string fights in FairLevels.Percent.Keys)
            if (fights.Split('-') is ["campaign", var map])
            {
                int first = 20 * (int.Parse(map, CultureInfo.InvariantCulture) - 1);
                Measures.PrintRow(fights, Enumerable.Range(first, 20).Select(Harder));
            }

        Cause Of(string what, int number, double usual) =>
            causes.TryGetValue((what, number), out var cause) ? cause : causes[(what, number)] = new(usual);

        double Harder(int stage) =>
            causes.TryGetValue(("stage", stage), out var cause) && Math.Abs(cause.Harder) > clear ? cause.Harder : 0;
    }
}
