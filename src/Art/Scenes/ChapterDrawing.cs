using SkiaSharp;

namespace Emberhold.Art;

/// <summary>
/// A whole place of the campaign as one picture: a way that swings from side to side past
/// all its stages, up to the boss. Beside each stop stands what its field is full of.
/// </summary>
internal sealed class ChapterDrawing : WayDrawing
{
    private const int Above = 12,
        Below = 5,
        Amplitude = 8;

    /// <param name="themes">What each stage but the last is full of, in their order.</param>
    /// <param name="landmark">What stands behind the boss.</param>
    public ChapterDrawing(IReadOnlyList<string[]> themes, string landmark, int seed)
        : base(
            Above + Height(themes.Count + 1) + Below,
            StopsOf(themes.Count, seed % 2 * 2 - 1),
            [(13, Above + Height(themes.Count + 1) + Below + 1)],
            []
        )
    {
        Random random = new(seed);
        var boss = At(Stops[^1]);
        Border();
        for (int x = 0; x < Columns; x++)
            Ground[x, 0] = Ground[x, 1] = '#';
        // In each bend there is a lake, a hill, a copse or open ground.
        for (int i = 1; i < Stops.Length - 1; i += 2)
            if (".~#^~."[random.Next(6)] is not '.' and var kind)
                Patch(kind, new(Stops[i].X > 13 ? 3.5f : 23.5f, (Stops[i].Y + 0.6f) * Tall), 6);
        Put(landmark, boss - new SKPoint(0, 3.4f * Tall));
        for (int i = 0; i < themes.Count; i++)
            foreach (string thing in themes[i])
                Furnish(At(Stops[i]), thing, at => SKPoint.Distance(at, boss) > 8);
    }

    protected override char SignOf(int stop) => stop == Stops.Length - 1 ? 'B' : base.SignOf(stop);

    private static (int X, int Y)[] StopsOf(int count, int side)
    {
        int[] bends = [0, side * Amplitude, 0, -side * Amplitude];
        return
        [
            .. Enumerable.Range(0, count).Select(i => (13 + bends[i % 4], Above + Height(count + 1) - Height(i))),
            (13, Above),
        ];
    }

    /// <summary>Two lines to the side, three back to the middle.</summary>
    private static int Height(int stop) => stop / 2 * 5 + stop % 2 * 2;
}

/// <summary>
/// A land of the world with its five places, each with its landmark
/// across the way. What is drawn above it goes on where this one ends.
/// </summary>
internal sealed class LandDrawing : WayDrawing
{
    /// <summary>How many lines one land takes, and how many more the last one has at its end.</summary>
    private const int High = 20,
        End = 4;

    private static readonly (int X, int Y)[] Places = [(19, 17), (7, 13), (19, 9), (7, 5), (8, 1)];

    public LandDrawing(IReadOnlyList<string> landmarks, IReadOnlyList<string[]> themes, bool isFirst, bool isLast)
        : base(
            High + (isLast ? End : 0),
            Shifted(isLast ? End : 0),
            isFirst ? [(13, High + 2)] : [(7, High + 5 + (isLast ? End : 0)), (8, High + 1 + (isLast ? End : 0))],
            isLast ? [(13, 3)] : [(19, -3), (7, -7)]
        )
    {
        Border();
        for (int x = 0; x < Columns; x++)
            foreach (int y in (ReadOnlySpan<int>)[0, Rows - 1])
                if (FromRoad(At((x, y))) > 3.4f)
                    Ground[x, y] = '#';
        for (int i = 0; i < landmarks.Count; i++)
            Put(
                Smaller(landmarks[i]),
                isLast && i == landmarks.Count - 1
                    ? At((13, 2))
                    : At((Stops[i].X > 13 ? 5 : 21, Stops[i].Y + (i == landmarks.Count - 1 ? 1 : 0)))
            );
        for (int i = 0; i < themes.Count; i++)
            foreach (string thing in themes[i])
                Furnish(At(Stops[i]), thing, at => MathF.Abs(at.X - Stops[i].X) > 6 || at.Y < Stops[i].Y * Tall);
    }

    /// <summary>Seen from far away.</summary>
    private static string Smaller(string landmark)
    {
        string[] words = landmark.Split('*');
        float size = words.Length > 1 ? Text.Number(words[1]) : 1;
        size *= words[0].StartsWith("building/") ? 0.68f : 0.62f;
        return $"{words[0]}*{size:0.##}";
    }

    private static (int X, int Y)[] Shifted(int by) => [.. Places.Select(place => (place.X, place.Y + by))];
}
