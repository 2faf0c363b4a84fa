using SkiaSharp;

namespace Emberhold.Tutorial;

/// <summary>An arrow on the screen.</summary>
/// <param name="Side">On which side of its tip the rest of it is.</param>
internal readonly record struct Arrow(SKRect Box, Vector2 Side)
{
    private const float Hop = 0.12f;

    /// <summary>How far it goes to tap on what it points at.</summary>
    public Vector2 Reach => -Side * Box.Width * Hop;
}

/// <summary>What the player sees around the thing that a lesson is about, and where an arrow and words cover least of it.</summary>
internal sealed class Surroundings
{
    private const float Gap = 10,
        Edge = 12,
        Step = 16;

    /// <summary>Words further away than this belong to nothing. Covering something makes a place as bad as a longer way.</summary>
    private const float Farthest = 260,
        PerPicture = 400,
        PerEdge = 100;

    /// <summary>Arrows become smaller where less is free.</summary>
    private static readonly float[] ArrowSizes = [110, 86, 64];

    /// <summary>How far along the edge of a thing its arrow may stand, from the middle to the ends.</summary>
    private static readonly float[] Along = [0, 0.25f, -0.25f, 0.5f, -0.5f, 0.8f, -0.8f];

    /// <summary>How bad it is when an arrow covers something to tap, words, all of a picture, or lies beside what it means.</summary>
    private const float OverButton = 20,
        OverWords = 10,
        OverPicture = 3,
        Beside = 0.3f,
        Smaller = 1.5f,
        OffMiddle = 0.3f,
        FromTheSide = 0.2f;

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
        frames = [],
        ownWords = [],
        ownPictures = [];

    public Surroundings(Widget lit)
    {
        (this.lit, box) = (lit, lit.ScreenBox);
        var view = lit;
        while (view is not ViewBox { IsRoot: true } && view.Parent is Widget parent)
            view = parent;
        Collect(view, screen);
        CollectOwn(lit);
    }

    /// <summary>
    /// The arrow that points at the thing: its tip lies on it, and as much of the rest as has to,
    /// so that it covers no words and nothing else to tap. There is none while the thing is out of sight.
    /// </summary>
    public Arrow? Point()
    {
        (Arrow? Arrow, float Harm) best = (null, float.MaxValue);
        foreach (float size in ArrowSizes)
        foreach (var side in box.MidY < screen.Height / 2 ? new[] { Below, Above, Right, Left } : [Above, Below, Right, Left])
        foreach (float along in Along)
            for (float deep = size / 5; deep < size * 1.4f; deep += Step / 2)
            {
                var half = new Vector2(box.Width, box.Height) / 2;
                var across = new Vector2(Math.Abs(side.Y), Math.Abs(side.X));
                var tip = new Vector2(box.MidX, box.MidY) + side * half + across * along * half - side * deep;
                var middle = tip + side * size / 2;
                Arrow arrow = new(SKRect.Create(middle.X - size / 2, middle.Y - size / 2, size, size), side);
                float harm = Harm(arrow) + OffMiddle * Math.Abs(along);
                if (harm < best.Harm)
                    best = (arrow, harm);
            }
        return best.Arrow;
    }

    private float Harm(Arrow arrow)
    {
        if (!screen.Contains(arrow.Box))
            return float.MaxValue;
        var there = arrow.Box;
        there.Offset(arrow.Reach.X, arrow.Reach.Y);
        there = Inner(SKRect.Union(arrow.Box, there));
        return OverButton * buttons.Count(there.IntersectsWith)
            + OverWords * (labels.Count(there.IntersectsWith) + ownWords.Count(there.IntersectsWith))
            + OverPicture * ownPictures.Sum(picture => Share(picture, there))
            + OverPicture * pictures.Sum(picture => Share(picture, there))
            + Beside * (1 - Share(arrow.Box, box))
            + Smaller * (1 - arrow.Box.Width / ArrowSizes[0])
            + FromTheSide * Math.Abs(arrow.Side.X);
    }

    /// <summary>How much of something lies below something else.</summary>
    private static float Share(SKRect thing, SKRect cover)
    {
        var both = SKRect.Intersect(thing, cover);
        return both.IsEmpty ? 0 : both.Width * both.Height / (thing.Width * thing.Height);
    }

    /// <summary>The best place for words of a size, and how bad it is: near the thing or its arrow, on nothing to tap, if possible on nothing at all.</summary>
    public (SKRect Place, float Harm)? PlaceFor(SKSize words, Arrow pointer)
    {
        var arrow = pointer.Box;
        float right = screen.Width - words.Width - Edge;
        // Around the arrow and the thing, in the middle, or beside the window that it points into.
        float[] across =
        [
            .. new[]
            {
                arrow.MidX - words.Width / 2,
                arrow.Left - Gap - words.Width,
                arrow.Right + Gap,
                box.Left - Gap - words.Width,
                box.Right + Gap,
                (screen.Width - words.Width) / 2,
            }
                .Concat(labels.Select(label => label.Right + Gap))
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
                float harm = Math.Min(Distance(place, arrow), Distance(place, box));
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

    /// <summary>Between the edges of two things.</summary>
    private static float Distance(SKRect one, SKRect other) =>
        new Vector2(
            Math.Max(0, Math.Max(one.Left - other.Right, other.Left - one.Right)),
            Math.Max(0, Math.Max(one.Top - other.Bottom, other.Top - one.Bottom))
        ).Length();

    /// <summary>Whether words hide something to tap.</summary>
    public bool Hides(SKRect words) => buttons.Exists(words.IntersectsWith);

    /// <summary>How much words hide. What they are about, with its arrow, counts for everything else.</summary>
    public int Hidden(SKRect words, SKRect about)
    {
        int all = buttons.Count + labels.Count;
        words = Inner(words);
        return buttons.Count(words.IntersectsWith) + labels.Count(words.IntersectsWith) + (words.IntersectsWith(about) ? all : 0);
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
            else if (part is Counter)
                labels.Add(there);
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
            else if (part is Label words)
                labels.Add(SKRect.Intersect(words.Written, there));
            else if (part is not (Space or Drawing or Painting))
                labels.Add(there);
            else if (part is not Space && part.Box.Width < Ui.Wide)
                pictures.Add(there);
        }
    }

    /// <summary>What the thing itself says and shows.</summary>
    private void CollectOwn(Widget widget)
    {
        const float Line = 52;
        var there = widget.ScreenBox;
        if (widget is Label words)
            ownWords.Add(words.Written);
        else if (widget is UnitCard)
        {
            ownWords.Add(there with { Bottom = there.Top + Line });
            ownWords.Add(there with { Top = there.Bottom - Line });
            ownPictures.Add(new(there.Left, there.Top + Line, there.Right, there.MidY));
        }
        else if (widget.Parts.Count == 0 && widget is not (Space or Drawing or Painting))
            ownPictures.Add(there);
        foreach (var part in widget.Parts)
            CollectOwn(part);
    }
}
