using SkiaSharp;

namespace Emberhold.Tutorial;

/// <summary>What the player sees around the thing that a lesson is about, and where an arrow and words cover least of it.</summary>
internal sealed class Surroundings
{
    private const float ArrowSize = 110,
        Gap = 10,
        Edge = 12,
        Step = 16;

    /// <summary>Words further away than this belong to nothing. Covering something makes a place as bad as a longer way.</summary>
    private const float Farthest = 700,
        PerPicture = 400,
        PerEdge = 100;

    /// <summary>An arrow may cover a word, rather than something to tap. From the side it seems to point at two things in a row.</summary>
    private const float OverLabel = 1,
        OverButton = 8,
        FromTheSide = 0.9f;

    private static readonly Vector2 Below = new(0, 1),
        Above = new(0, -1),
        Right = new(1, 0),
        Left = new(-1, 0);

    private readonly Widget lit;
    private readonly SKRect box;
    private readonly SKRect screen = SKRect.Create(Ui.Size);
    private readonly List<SKRect> buttons = [],
        labels = [],
        pictures = [],
        frames = [];

    public Surroundings(Widget lit)
    {
        (this.lit, box) = (lit, lit.ScreenBox);
        var view = lit;
        while (view is not ViewBox { IsRoot: true } && view.Parent is Widget parent)
            view = parent;
        Collect(view, screen);
    }

    /// <summary>Where the arrow stands that points at a thing from one side.</summary>
    public static SKRect Arrow(SKRect box, Vector2 side) =>
        SKRect.Create(
            box.MidX + side.X * (box.Width / 2 + Gap + ArrowSize / 2) - ArrowSize / 2,
            box.MidY + side.Y * (box.Height / 2 + Gap + ArrowSize / 2) - ArrowSize / 2,
            ArrowSize,
            ArrowSize
        );

    /// <summary>Where the arrow covers least. In windows it likes to come from below: above their buttons stand the amounts.</summary>
    public Vector2 FreeSide()
    {
        Vector2[] sides = box.MidY < screen.Height / 2 || IsInWindow ? [Below, Above, Right, Left] : [Above, Below, Right, Left];
        return sides.MinBy(side =>
        {
            var arrow = Inner(Arrow(box, side));
            return screen.Contains(arrow)
                ? OverButton * (1 + Math.Abs(side.X)) * buttons.Count(arrow.IntersectsWith)
                    + OverLabel * labels.Count(arrow.IntersectsWith)
                    + FromTheSide * Math.Abs(side.X)
                : float.MaxValue;
        });
    }

    /// <summary>The best place for words of a size, and how bad it is: near the arrow, on nothing to tap, if possible on nothing at all.</summary>
    public (SKRect Place, float Harm)? PlaceFor(SKSize words, Vector2 side)
    {
        var arrow = Arrow(box, side);
        var tail = new Vector2(arrow.MidX, arrow.MidY) + side * ArrowSize / 2;
        float right = screen.Width - words.Width - Edge;
        // Around the arrow, in the middle, or beside the window that it points into.
        float[] across =
        [
            .. new[]
            {
                arrow.MidX - words.Width / 2,
                arrow.Left - Gap - words.Width,
                arrow.Right + Gap,
                (screen.Width - words.Width) / 2,
            }
                .Concat(
                    frames
                        .Where(frame => frame.Contains(box))
                        .SelectMany(frame => new[] { frame.Left - words.Width, frame.Right })
                )
                .Select(x => Math.Clamp(x, Edge, right))
                .Distinct(),
        ];
        (SKRect Place, float Harm)? best = null;
        for (float y = Edge + Ui.Margins.Top; y + words.Height + Edge < screen.Height; y += Step)
            foreach (float x in across)
            {
                var place = SKRect.Create(x, y, words.Width, words.Height);
                float harm = Vector2.Distance(
                    tail,
                    new(Math.Clamp(tail.X, place.Left, place.Right), Math.Clamp(tail.Y, place.Top, place.Bottom))
                );
                if (harm >= Math.Min(Farthest, best?.Harm ?? Farthest))
                    continue;
                harm +=
                    PerPicture * pictures.Count(place.IntersectsWith) + PerEdge * frames.Count(frame => Crosses(place, frame));
                if (
                    harm < (best?.Harm ?? Farthest)
                    && !place.IntersectsWith(arrow)
                    && !place.IntersectsWith(box)
                    && !Hides(place)
                    && !labels.Exists(place.IntersectsWith)
                )
                    best = (place, harm);
            }
        return best;
    }

    /// <summary>Whether words hide something to tap.</summary>
    public bool Hides(SKRect words) => buttons.Exists(words.IntersectsWith);

    /// <summary>How much words hide. What they are about counts for everything else.</summary>
    public int Hidden(SKRect words, Vector2 side)
    {
        int all = buttons.Count + labels.Count;
        words = Inner(words);
        return buttons.Count(words.IntersectsWith)
            + labels.Count(words.IntersectsWith)
            + (words.IntersectsWith(SKRect.Union(box, Arrow(box, side))) ? all : 0);
    }

    private bool IsInWindow
    {
        get
        {
            Widget? widget = lit;
            while (widget is not (null or Window))
                widget = widget.Parent as Widget;
            return widget != null;
        }
    }

    /// <summary>Edges may touch.</summary>
    private static SKRect Inner(SKRect box) => SKRect.Inflate(box, -Gap, -Gap);

    /// <summary>Half on a card and half beside it.</summary>
    private static bool Crosses(SKRect words, SKRect frame) => words.IntersectsWith(frame) && !frame.Contains(words);

    /// <summary>
    /// Of figures all but the feet. Nobody stands before whom a page is
    /// about. What is painted behind a whole page isn't a picture on it.
    /// </summary>
    private void Collect(Widget widget, SKRect seen)
    {
        const float Giant = 420,
            Body = 0.75f;
        foreach (var part in widget.Parts)
        {
            var there = SKRect.Intersect(part.ScreenBox, seen);
            if (part == lit || there.IsEmpty)
                continue;
            if (part is UnitCard or Speech || part.TakesTaps && there.Height < screen.Height / 3)
                buttons.Add(there);
            else if (part is Figure)
            {
                if (there.Height > Giant)
                    buttons.Add(there);
                else
                    labels.Add(SKRect.Create(there.Left, there.Top, there.Width, there.Height * Body));
            }
            else if (part.Parts.Count > 0)
            {
                if (part is Container { IsSolid: true } and not Sliding)
                    frames.Add(there);
                Collect(part, part is Sliding ? there : seen);
            }
            else if (part is not (Space or Drawing or Painting))
                labels.Add(there);
            else if (part is not Space && part.Box.Width < Ui.Wide)
                pictures.Add(there);
        }
    }
}
