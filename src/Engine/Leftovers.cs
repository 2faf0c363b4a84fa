namespace Emberhold.Engine;

/// <summary>
/// Pixels that lie on textures by now, and what a recording was made of: large things that are soon
/// over. The collector comes late for them, so they would gather to hundreds of megabytes.
/// </summary>
internal static class Leftovers
{
    private const long Most = 48 << 20;

    private static long bytes;

    /// <summary>So much is no longer needed. Now and then it is cleared up beside the game.</summary>
    public static void Add(long more)
    {
        if (Interlocked.Add(ref bytes, more) < Most)
            return;
        Interlocked.Exchange(ref bytes, 0);
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
    }
}
