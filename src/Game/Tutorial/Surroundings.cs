using SkiaSharp;

namespace Emberhold.Tutorial;

/// <summary>An arrow on the screen. It hops as if to tap on what it points at, and stays in its box.</summary>
/// <param name="Side">On which side of its tip the rest of it is.</param>
internal sealed record Arrow(Vector2 Tip, Vector2 Side, float Length)
{
    private const float Width = 0.76f,
        Hop = 0.08f;

    public SKRect Box
    {
        get
        {
            var (tail, half) = (Tip + Side * Length, new Vector2(Math.Abs(Side.Y), Math.Abs(Side.X)) * Length * Width / 2);
            var (from, to) = (Vector2.Min(Tip, tail) - half, Vector2.Max(Tip, tail) + half);
            return new(from.X, from.Y, to.X, to.Y);
        }
    }

    public void Draw(Pen pen, SKRect box)
    {
        float hop = MathF.Abs(MathF.Sin((float)(Time.RealNow % 2) * MathF.PI)) - 0.5f;
        var middle = new Vector2(box.MidX, box.MidY);
        pen.Transform(Matrix3x2.CreateRotation(MathF.Atan2(Side.X, -Side.Y), middle));
        pen.Glyph("pointer", SKRect.Create(middle.X - Length / 2, middle.Y + (Hop * hop - 0.5f) * Length, Length, Length));
    }
}

/// <summary>A place for words, and how bad it is.</summary>
internal sealed record Spot(SKRect Box, float Harm);

/// <summary>What the player sees around the thing that a lesson is about, and where an arrow and words cover least of it.</summary>
internal sealed class Surroundings
{
    private const float Gap = 10,
        Edge = 12,
        Step = 16;

    /// <summary>Words further away than this belong to nothing.</summary>
    private const float Farthest = 300;

    /// <summary>
    /// Arrows point at the middle of their thing from as near as they can. So much further off they rather are than over something
    /// to tap, over words and what tells as much, all of a picture or the edge of a card, beside their thing, smaller, or like one that leads on.
    /// </summary>
    private const float OverButton = 4000,
        OverWords = 2000,
        OverPicture = 1000,
        OverEdge = 100,
        Beside = 200,
        Smaller = 500,
        FromLeft = 50;

    /// <summary>Arrows become smaller where less is free.</summary>
    private static readonly float[] Lengths = [110, 85, 60];

    private static readonly Vector2[] Sides = [new(1, 0), new(0, -1), new(0, 1), new(-1, 0)];

    /// <summary>Where the tip may lie on the thing, from edge to edge.</summary>
    private static readonly float[] Shares = [.. Enumerable.Range(1, 9).Select(part => part / 10f)];

    private readonly Widget lit;
    private readonly SKRect box;
    private readonly SKRect screen = SKRect.Create(Ui.Size);

    /// <summary>What nothing may cover, and how bad it is to do so all the same.</summary>
    private readonly List<(SKRect Box, float Price)> things = [];
    private readonly List<SKRect> pictures = [],
        frames = [];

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
        var arrows =
            from length in Lengths
            from side in Sides
            from x in Shares
            from y in Shares
            let arrow = new Arrow(new(box.Left + x * box.Width, box.Top + y * box.Height), side, length)
            where screen.Contains(arrow.Box)
            orderby Harm(arrow)
            select arrow;
        return arrows.FirstOrDefault();
    }

    private float Harm(Arrow arrow)
    {
        var there = arrow.Box;
        var off = arrow.Tip - new Vector2(box.MidX, box.MidY);
        // To point past the middle is worse than to end before it.
        return (2 * off - Vector2.Dot(off, arrow.Side) * arrow.Side).Length()
            + Below(there).Sum(thing => thing.Price)
            + OverPicture * pictures.Sum(picture => Share(picture, there))
            + OverEdge * frames.Count(frame => Crosses(there, frame))
            + Beside * (1 - Share(there, box))
            + Smaller * (1 - arrow.Length / Lengths[0])
            + FromLeft * Math.Max(0, -arrow.Side.X);
    }

    /// <summary>How much of something lies below something else.</summary>
    private static float Share(SKRect thing, SKRect cover)
    {
        var both = SKRect.Intersect(thing, cover);
        return both.IsEmpty ? 0 : both.Width * both.Height / (thing.Width * thing.Height);
    }

    /// <summary>The best place for words of a size: near the arrow, and on nothing at all.</summary>
    public Spot? PlaceFor(SKSize words, SKRect arrow)
    {
        float right = screen.Width - words.Width - Edge,
            top = Ui.Margins.Top + Edge;
        // In the middle of the arrow, or close beside whatever else is there.
        var across = frames
            .Concat(things.Select(thing => thing.Box))
            .Prepend(box)
            .Prepend(arrow)
            .SelectMany(thing => new[] { thing.Left - Gap - words.Width, thing.Right + Gap })
            .Prepend(arrow.MidX - words.Width / 2)
            .Select(x => Math.Clamp(x, Edge, right))
            .Distinct()
            .ToList();
        var places =
            from row in Enumerable.Range(0, (int)((screen.Height - Edge - words.Height - top) / Step))
            from x in across
            let place = SKRect.Create(x, top + row * Step, words.Width, words.Height)
            let way = Distance(place, arrow)
            where way < Farthest && !place.IntersectsWith(arrow) && !place.IntersectsWith(box)
            let harm = way + OverEdge * frames.Count(frame => Crosses(place, frame))
            where harm < Farthest
            orderby harm
            select new Spot(place, harm);
        return places.FirstOrDefault(spot => IsFree(spot.Box));
    }

    /// <summary>Between the edges of two things.</summary>
    private static float Distance(SKRect one, SKRect other) =>
        new Vector2(
            Math.Max(0, Math.Max(one.Left - other.Right, other.Left - one.Right)),
            Math.Max(0, Math.Max(one.Top - other.Bottom, other.Top - one.Bottom))
        ).Length();

    /// <summary>Whether words would hide nothing there.</summary>
    public bool IsFree(SKRect words) => !Below(words).Any() && !pictures.Exists(words.IntersectsWith);

    /// <summary>How much words hide. What they are about, with its arrow, counts for everything else.</summary>
    public int Hidden(SKRect words, SKRect about) => Below(words).Count() + (words.IntersectsWith(about) ? things.Count : 0);

    private IEnumerable<(SKRect Box, float Price)> Below(SKRect cover) => things.Where(thing => cover.IntersectsWith(thing.Box));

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
            CollectMarks(part, seen);
            var there = SKRect.Intersect(Seen(part), seen);
            if (part == lit || there.IsEmpty)
                continue;
            if (part is UnitCard or Speech || part.TakesTaps && there.Height < screen.Height / 3)
                things.Add((there, OverButton));
            else if (part is Counter or Ribbon)
                things.Add((there, OverWords));
            else if (part is Figure)
                things.Add(
                    there.Height > Giant
                        ? (there, OverButton)
                        : (there with { Bottom = there.Top + Body * there.Height }, OverWords)
                );
            else if (part.Parts.Count > 0)
            {
                if (part is Container { IsSolid: true } and not Sliding)
                    frames.Add(there);
                Collect(part, part is Sliding ? there : seen);
            }
            else if (part is Label words)
                things.Add((SKRect.Intersect(words.Written, there), OverWords));
            else if (part is not (Space or Drawing or Painting))
                things.Add((there, OverWords));
            else if (part is not Space && part.Box.Width < Ui.Wide)
                pictures.Add(there);
        }
    }

    /// <summary>Above the heads of those who stand in a row there is room.</summary>
    private static SKRect Seen(Widget part) =>
        part is Figure figure ? figure.Shown
        : part is Stack && part.Parts.Any(one => one is Figure) ? part.Parts.Select(Seen).Aggregate(SKRect.Union)
        : part.ScreenBox;

    /// <summary>What the thing itself says and shows.</summary>
    private void CollectOwn(Widget widget)
    {
        const float Line = 52,
            Outline = 4,
            Crown = 0.15f;
        var there = widget.ScreenBox;
        if (widget is Label words)
            things.Add((SKRect.Inflate(words.Written, Outline, 0), OverWords));
        else if (widget is Figure)
            things.Add((there with { Top = there.Top + Crown * there.Height }, OverWords));
        else if (widget is UnitCard)
        {
            things.Add((there with { Bottom = there.Top + Line }, OverWords));
            things.Add((there with { Top = there.Bottom - Line }, OverWords));
            pictures.Add(SKRect.Inflate(there, -there.Width / 4, -Line));
        }
        else if (widget.Parts.Count == 0 && (widget == lit || widget is not (Space or Drawing or Painting)))
            pictures.Add(there);
        foreach (var part in widget.Parts)
        {
            CollectMarks(part, screen);
            CollectOwn(part);
        }
    }

    /// <summary>They reach beyond the corners of what wears them.</summary>
    private void CollectMarks(Widget part, SKRect seen)
    {
        foreach (var mark in new[] { part.BadgeBox, part.TagBox })
            if (SKRect.Intersect(mark, seen) is { IsEmpty: false } shown)
                things.Add((shown, OverWords));
    }
}
