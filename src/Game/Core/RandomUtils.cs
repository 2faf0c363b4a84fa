namespace Emberhold.Core;

/// <summary>
/// Every draw that counts is made here, and all chances are shares from 0
/// to 1: what a table says in percent is divided by 100 where it is read.
/// All come from <see cref="GameRandom.Rules"/>, so that a seed repeats
/// a whole battle. What only looks takes <see cref="GameRandom.Looks"/>.
/// </summary>
public static class RandomUtils
{
    private static RandomSource Source => GameRandom.Rules;

    /// <summary>The upper end is never drawn; without room between the ends it is the lower one.</summary>
    public static int Range(int inclusiveMin, int exclusiveMax) => Source.Int(inclusiveMin, exclusiveMax);

    public static float Range(float min, float max) =>
        min < max || min < 0 || max < 0 ? Source.Float(Math.Min(min, max), Math.Max(min, max)) : min;

    /// <param name="rate">From 0, never, to 1, always.</param>
    public static bool GetBool(float rate) => Source.Share() < rate;

    /// <summary>A new list of the same things in any order.</summary>
    public static List<T> GetRandomList<T>(IReadOnlyList<T>? list)
    {
        List<T> mixed = [.. list ?? []];
        Source.Shuffle(mixed);
        return mixed;
    }

    /// <summary>Any one, or nothing from an empty list.</summary>
    public static T? Random<T>(IReadOnlyList<T>? list) => list is { Count: > 0 } ? list[Range(0, list.Count)] : default;

    /// <summary>Draws an index by weight. Only the ratios count; what weighs nothing never comes, unless nothing weighs anything.</summary>
    public static int RandomChoiceFollowingDistribution(IReadOnlyList<float> probabilities)
    {
        double left = Source.Share() * probabilities.Sum(weight => (double)weight);
        int last = 0;
        for (int i = 0; i < probabilities.Count; i++)
        {
            if (probabilities[i] <= 0)
                continue;
            if (left < probabilities[i])
                return i;
            left -= probabilities[i];
            last = i;
        }
        return last;
    }

    public static int[] RandomChoicesFollowingDistribution(IReadOnlyList<float> probabilities, int numberOfChoices) =>
        [.. Enumerable.Range(0, numberOfChoices).Select(_ => RandomChoiceFollowingDistribution(probabilities))];
}
