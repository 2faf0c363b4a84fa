namespace Emberhold.Engine;

/// <summary>Chance, apart for what counts and for what only looks: a spark more never changes a fight.</summary>
public static class GameRandom
{
    public static RandomSource Rules { get; } = new((ulong)Environment.TickCount64);
    public static RandomSource Looks { get; } = new(~(ulong)Environment.TickCount64);
}

/// <summary>A small, fast source that gives the same numbers for the same seed everywhere.</summary>
public sealed class RandomSource(ulong seed)
{
    private ulong state = seed;

    public void Seed(ulong seed) => state = seed;

    private ulong Next()
    {
        ulong mixed = state += 0x9E3779B97F4A7C15;
        mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
        return mixed ^ mixed >> 31;
    }

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double Share() => (Next() >> 11) * (1.0 / (1UL << 53));

    /// <summary>The upper end is never drawn.</summary>
    public int Int(int min, int max) => max <= min ? min : min + (int)(Share() * ((long)max - min));

    public float Float(float min, float max) => min + (float)Share() * (max - min);

    /// <param name="share">From 0, never, to 1, always.</param>
    public bool Chance(double share) => Share() < share;

    public T Pick<T>(IReadOnlyList<T> from) => from[Int(0, from.Count)];

    public void Shuffle<T>(IList<T> list)
    {
        for (int i = list.Count - 1; i > 0; i--)
        {
            int other = Int(0, i + 1);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }
}
