using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>All who fought for a win, side by side. They come when it is known how much room there is.</summary>
internal sealed class LineUp(string[] team) : Stack
{
    /// <summary>How far they stand before each other.</summary>
    private const float Overlap = 70;

    /// <summary>At their usual size, and how much of it they keep whatever there is to tell.</summary>
    private const float Height = 500,
        Least = 0.3f;

    /// <summary>The less height is left, the smaller they are, unless they have a page for themselves. Answers how much of it they take.</summary>
    public float Fill(float left)
    {
        float width = Math.Min(340, (Ui.Wide - 80 + Overlap * (team.Length - 1)) / Math.Max(team.Length, 1)),
            most = Math.Clamp(width / 250, 0.8f, 1.15f),
            tall = Ui.IsBroad ? most : Math.Clamp(left / Height, Least, most),
            room = width + (team.Length - 1) * (width - Overlap);
        float[] sizes = [.. team.Select((_, i) => (i == 0 ? 1.5f : 1.3f) * tall)];
        // They may reach into the free edge.
        var places = Line([.. team.Select(look => ArtBaker.Book.FigureOf(look))], sizes, room + Overlap);
        var figures = team.Select(
            (look, i) =>
                new Figure(look, "victory", sizes[i]) { IsWhole = true }
                    .Size(places[i].Width, Height * tall)
                    .At(Place.Bottom, places[i].Middle)
        );
        // They look to the right, and carry capes and teapots behind them: whoever stands further left stands in front.
        Add(figures.Reverse());
        this.Size(room, Height * tall);
        return Height * tall;
    }

    /// <summary>
    /// Places side by side, from the left. Where there is no room for that, each moves so far behind the one
    /// before it that its eyes are still seen: past a horse's head, and over a cat.
    /// </summary>
    private static (float Middle, float Width)[] Line(Art.Figure[] team, float[] sizes, float room)
    {
        if (team.Length == 0)
            return [];
        SKRect[] boxes = [.. team.Select((one, i) => Sized(one.Standing, i))];
        float[] most = [.. boxes.Skip(1).Select((box, i) => boxes[i].Right - box.Left)],
            least = [.. most.Select((way, i) => Math.Min(way, WayToEyes(i)))];
        float free = room + boxes[0].Left - boxes[^1].Right,
            share = Math.Clamp((free - least.Sum()) / Math.Max(most.Sum() - least.Sum(), 1), 0, 1),
            missing = Math.Max(least.Sum() - free, 0) / Math.Max(least.Length, 1);
        float[] feet = new float[team.Length];
        for (int i = 0; i < least.Length; i++)
            feet[i + 1] = feet[i] + float.Lerp(least[i], most[i], share) - missing;
        float middle = (boxes[0].Left + feet[^1] + boxes[^1].Right) / 2;
        return [.. boxes.Select((box, i) => (feet[i] + box.MidX - middle, box.Width))];

        SKRect Sized(SKRect box, int i) =>
            new(box.Left * sizes[i], box.Top * sizes[i], box.Right * sizes[i], box.Bottom * sizes[i]);

        float WayToEyes(int before)
        {
            var eyes = Sized(team[before + 1].Eyes, before + 1);
            float size = sizes[before];
            return team[before].ReachBetween(eyes.Top / size, eyes.Bottom / size) * size - eyes.Left;
        }
    }
}
