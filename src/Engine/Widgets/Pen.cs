using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// A corner of a piece of a picture: where it is on the screen, in pixels,
/// which point of the texture, and its colour, multiplied by alpha.
/// </summary>
public record struct Corner(Vector2 At, Vector2 Texture, Vector4 Colour);

/// <summary>Takes the pieces that a pen puts down, in their order.</summary>
public interface IPaper
{
    /// <summary>Four corners around a piece; two may be one.</summary>
    void Put(Baked picture, in Corner a, in Corner b, in Corner c, in Corner d);

    /// <summary>Whether what follows is laid over the picture or multiplied with it, as light is.</summary>
    bool Multiplies
    {
        get => false;
        set { }
    }
}

/// <summary>
/// All that widgets draw with: baked pictures, letters, soft boxes. What lies outside the current clip
/// is cut off here, and what is near the end of a list fades, so the window draws all of it in one go.
/// </summary>
public sealed class Pen
{
    /// <summary>How things are seen now. Keep it, change it, and put it back.</summary>
    public readonly record struct Look
    {
        internal Matrix3x2 Matrix { get; init; }
        internal float Alpha { get; init; }
        internal bool IsGrey { get; init; }
        internal bool IsPaper { get; init; }
        internal SKRect Clip { get; init; }

        /// <summary>Where a list begins and ends, and over how many pixels it fades there.</summary>
        internal (bool Across, float Start, float End, float Before, float After) Fades { get; init; }
    }

    private const int MostCorners = 16;

    private readonly IPaper? paper;
    private float density = 1;
    private bool isEverywhere;

    /// <summary>A pen without paper only finds out which pictures are needed.</summary>
    internal Pen(IPaper? paper) => this.paper = paper;

    internal IPaper? Paper => paper;

    public Look State { get; set; }

    internal void Begin(SKRect screen, float density, bool everywhere = false)
    {
        this.density = density;
        var clip = everywhere ? new SKRect(-1e6f, -1e6f, 1e6f, 1e6f) : new(0, 0, screen.Width * density, screen.Height * density);
        State = new()
        {
            Matrix = Matrix3x2.CreateScale(density),
            Alpha = 1,
            Clip = clip,
        };
        isEverywhere = everywhere;
    }

    // ---- how it is seen ----

    /// <summary>Whether something in this box, or standing out of it a little, is seen at all.</summary>
    public bool Sees(SKRect box)
    {
        var matrix = State.Matrix;
        if (isEverywhere || matrix.M12 != 0 || matrix.M21 != 0)
            return true;
        float more = 100 + box.Height / 2;
        float x = box.Left * matrix.M11 + matrix.M31,
            y = (box.Top - more) * matrix.M22 + matrix.M32;
        return x - 100 * density < State.Clip.Right
            && x + (box.Width + 100) * matrix.M11 > State.Clip.Left
            && y < State.Clip.Bottom
            && y + (box.Height + 2 * more) * matrix.M22 > State.Clip.Top;
    }

    public void Transform(Matrix3x2 matrix) => State = State with { Matrix = matrix * State.Matrix };

    public void Fade(float alpha)
    {
        if (alpha < 1)
            State = State with { Alpha = State.Alpha * Math.Max(0, alpha) };
    }

    /// <summary>Without colours: what can't be used now.</summary>
    public void Grey() => State = State with { IsGrey = true };

    /// <summary>Sentences are brown instead of pale.</summary>
    public void OnPaper() => State = State with { IsPaper = true };

    /// <summary>Only what lies in the box is seen.</summary>
    public void Within(SKRect box)
    {
        var seen = OnScreen(box);
        seen.Intersect(State.Clip);
        State = State with { Clip = seen.Width > 0 && seen.Height > 0 ? seen : SKRect.Empty };
    }

    /// <summary>The sight of a list: it fades at its ends.</summary>
    internal void Within(SKRect box, bool across, float before, float after)
    {
        var whole = OnScreen(box);
        Within(box);
        if (before > 0 || after > 0)
            State = State with
            {
                Fades = across
                    ? (true, whole.Left, whole.Right, before * density, after * density)
                    : (false, whole.Top, whole.Bottom, before * density, after * density),
            };
    }

    private SKRect OnScreen(SKRect box)
    {
        var (from, to) = (
            Vector2.Transform(new(box.Left, box.Top), State.Matrix),
            Vector2.Transform(new(box.Right, box.Bottom), State.Matrix)
        );
        return new(Math.Min(from.X, to.X), Math.Min(from.Y, to.Y), Math.Max(from.X, to.X), Math.Max(from.Y, to.Y));
    }

    // ---- parts, frames and icons ----

    public void Frame(Frame frame, SKRect box)
    {
        if (frame.Part == "")
            return;
        if (frame.Shadow > 0)
            Shadow(box, frame.Slice, frame.Shadow);
        Draw(frame.Part, box, frame.Slice, frame.Colour);
    }

    /// <summary>A part that stretches between its corners.</summary>
    public void Draw(string part, SKRect box, float slice, SKColor? main = null, float scale = 1, int rarity = 3) =>
        Put(
            Get(
                new(
                    Subject.Frame,
                    part,
                    Whole(box.Width),
                    Whole(box.Height),
                    slice,
                    Step(scale),
                    main,
                    Detail: rarity,
                    IsGrey: State.IsGrey
                )
            ),
            new(box.Left, box.Top)
        );

    /// <summary>A part that grows from the left: its ends keep their shape, so it is painted once for all lengths.</summary>
    public void Fill(string part, SKRect box, float width, float slice, SKColor colour, float scale)
    {
        float end = slice * scale,
            whole = Whole(4 * end);
        var picture = Get(
            new(Subject.Frame, part, whole, Whole(box.Height), slice, Step(scale), colour, Detail: 3, IsGrey: State.IsGrey)
        );
        Slices(
            picture,
            SKRect.Create(box.Left, box.Top, width, Whole(box.Height)),
            new(whole, Whole(box.Height)),
            end,
            0,
            Vector4.One
        );
    }

    /// <summary>A part as it is: a badge, a round button, a cloud.</summary>
    public void Whole(string part, SKRect box, SKColor? main = null, SKColor? second = null) =>
        Put(
            Get(new(Subject.Whole, part, Whole(box.Width), Whole(box.Height), Main: main, Second: second, IsGrey: State.IsGrey)),
            new(box.Left, box.Top)
        );

    /// <summary>Where a part stands that is as large as the box allows, on its lower edge: a house, a tree.</summary>
    public static SKRect Standing(string part, SKRect box)
    {
        var size = ArtBaker.Book.Parts[part].Box;
        float scale = Math.Min(box.Width / size.Width, box.Height / size.Height),
            width = size.Width * scale;
        return new(box.MidX - width / 2, box.Bottom - size.Height * scale, box.MidX + width / 2, box.Bottom);
    }

    public static IconLook Icon(string name) => Pictures.Icon(name);

    /// <summary>An icon by its key, or by its glyph.</summary>
    public void Glyph(string name, SKRect box, SKColor? gold = null)
    {
        var look = Icon(name);
        if (look.Unit != null)
        {
            Portrait(look.Unit, box, box.Width * 0.11f);
            return;
        }
        if (look.Element != null)
        {
            Medallion(look.Element, box);
            box = SKRect.Inflate(box, -box.Width * 0.2f, -box.Height * 0.2f);
        }
        Put(
            Get(new(Subject.Glyph, name, Whole(box.Width), Whole(box.Height), Main: gold, IsGrey: State.IsGrey)),
            new(box.Left, box.Top)
        );
    }

    /// <summary>The round gold frame of skills and classes, filled with an element.</summary>
    public void Medallion(string element, SKRect box)
    {
        var (centre, field) = Tint.Elements.TryGetValue(element, out var colours) ? colours : Tint.Elements["light"];
        Whole("ui/medallion", box, field, centre);
    }

    /// <summary>A unit on its feet, as large as the box allows.</summary>
    public void Unit(string id, SKRect box) =>
        Put(Get(new(Subject.Unit, id, Whole(box.Width), Whole(box.Height), IsGrey: State.IsGrey)), new(box.MidX, box.Bottom));

    /// <summary>A unit in a place, at the scale of that place. A negative scale turns it to the left.</summary>
    public void Unit(string id, SKPoint feet, float scale)
    {
        var state = State;
        if (scale < 0)
            Transform(Matrix3x2.CreateScale(-1, 1, new(feet.X, feet.Y)));
        Put(Get(new(Subject.Unit, id, 0, 0, Scale: Math.Abs(scale), IsGrey: State.IsGrey)), feet);
        State = state;
    }

    /// <summary>Only the shape of a unit, in one colour.</summary>
    public void Shape(string id, SKPoint feet, float scale, SKColor colour)
    {
        var picture = Get(new(Subject.Unit, id, 0, 0, Scale: scale));
        if (!picture.IsEmpty)
            Put(
                picture,
                SKRect.Create(feet.X + picture.Box.Left, feet.Y + picture.Box.Top, picture.Box.Width, picture.Box.Height),
                Colour(colour)
            );
    }

    /// <summary>Head and shoulders, cut to a rounded box; a circle when the radius is half of it.</summary>
    public void Portrait(string id, SKRect box, float radius) =>
        Put(
            Get(new(Subject.Portrait, id, Whole(box.Width), Whole(box.Height), Whole(radius), IsGrey: State.IsGrey)),
            new(box.Left, box.Top)
        );

    public static int RarityOf(string unit) => ArtBaker.Book.Has(unit) ? ArtBaker.Book[unit].Rarity : 0;

    /// <summary>A picture of its own, painted once for its size under its key.</summary>
    public void Paint(string key, SKRect box, Action<SKCanvas, SKRect> paint, float fineness = 1)
    {
        var picture = Get(
            new(Subject.Painting, key, Whole(box.Width), Whole(box.Height), Scale: fineness, IsGrey: State.IsGrey),
            paint
        );
        if (!picture.IsEmpty)
            Put(
                picture,
                SKRect.Create(box.Left + picture.Box.Left, box.Top + picture.Box.Top, picture.Box.Width, picture.Box.Height),
                Vector4.One
            );
    }

    // ---- text ----

    /// <summary>A few letters on a picture: how many, which level.</summary>
    public void Note(string text, SKRect box, Place place)
    {
        if (text == "")
            return;
        var room = SKRect.Inflate(box, -10, -4);
        var block = TextBlock.Of(text, Style.Count, room.Width);
        Write(
            block,
            SKRect.Create(room.Left, room.Top + (room.Height - block.Height) * place.Y, room.Width, block.Height),
            place,
            null
        );
    }

    /// <summary>A line or some, in a box: what the text of a label is.</summary>
    public void Write(string text, Style style, SKRect box, Place place, SKColor? colour = null) =>
        Write(TextBlock.Of(text, style, box.Width), box, place, colour);

    public void Write(TextBlock text, SKRect box, Place place, SKColor? colour, int letters = int.MaxValue)
    {
        bool lettering = text.Style.Lettering;
        float size = text.Style.Size * text.Scale,
            line = text.Style.LineHeight * text.Scale;
        float y = box.MidY - text.Height / 2 + line / 2 + size * 0.355f;
        foreach (var pieces in text.Lines)
        {
            if (pieces.Count > 0)
            {
                float left = box.Left + (box.Width - pieces[^1].X - pieces[^1].Width) * Math.Max(0, place.X);
                // All ink first, so that no outline covers the letter before it.
                if (lettering)
                    foreach (var piece in pieces)
                        Letters(Seen(piece, letters), Subject.Ink, left + piece.X, y, size, null);
                foreach (var piece in pieces)
                {
                    Letters(
                        Seen(piece, letters),
                        lettering ? Subject.Letter : Subject.Round,
                        left + piece.X,
                        y,
                        size,
                        piece.Colour ?? colour
                    );
                    if (piece.IsStruck && piece.First < letters)
                        Round(SKRect.Create(left + piece.X - 4, y - size * 0.4f, piece.Width + 8, 5), 2, Tint.Bad);
                }
            }
            y += line;
        }
    }

    private static ReadOnlySpan<char> Seen(in Piece piece, int letters)
    {
        int end = Math.Clamp(letters - piece.First, 0, piece.Text.Length);
        while (end > 0 && end < piece.Text.Length && Engine.Letters.IsMark(piece.Text[end]))
            end++;
        return piece.Text.AsSpan(0, end);
    }

    /// <summary>Plain letters on a line.</summary>
    internal void Letters(ReadOnlySpan<char> text, float x, float y, float size, SKColor colour) =>
        Letters(text, Subject.Round, x, y, size, colour);

    private void Letters(ReadOnlySpan<char> text, Subject subject, float x, float y, float size, SKColor? colour)
    {
        bool plain = subject == Subject.Round;
        // Sizes in steps of two: texts that shrink a little less or more share their letters.
        float step = MathF.Ceiling(size / 2) * 2,
            scale = size / step;
        SKColor? top = null,
            bottom = null;
        var tint = Vector4.One;
        if (plain)
            tint = Colour(State.IsPaper ? colour?.Mix(Tint.Brown, 0.45f) ?? Tint.Brown : colour ?? Tint.Quiet);
        else if (subject == Subject.Letter)
            (top, bottom) = colour is { } own ? (own.Mix(SKColors.White, 0.35f), own) : (SKColors.White, Tint.Cream);
        bool still = scale == 1 && IsStill;
        while (text.Length > 0)
        {
            var letter = Engine.Letters.Take(ref text, !plain);
            if (!letter.IsBlank)
            {
                float at = x,
                    shift = 0;
                if (still)
                {
                    // Letters stand on half pixels and are painted so.
                    float pixels = at * density + State.Matrix.M31;
                    shift = MathF.Round(pixels * 2) / 2 - MathF.Floor(MathF.Round(pixels * 2) / 2);
                    at = (MathF.Floor(MathF.Round(pixels * 2) / 2) - State.Matrix.M31) / density;
                }
                var picture = Get(
                    new(
                        plain ? Subject.Letter : subject,
                        "",
                        step,
                        0,
                        shift / density,
                        1,
                        top,
                        bottom,
                        letter.Id,
                        !plain && State.IsGrey
                    )
                );
                if (!picture.IsEmpty)
                {
                    var box = picture.Box;
                    Put(
                        picture,
                        SKRect.Create(at + box.Left * scale, y + box.Top * scale, box.Width * scale, box.Height * scale),
                        tint
                    );
                }
            }
            x += letter.Advance * size;
        }
    }

    // ---- soft boxes, shades, pies ----

    public void Shadow(SKRect box, float radius, float depth)
    {
        box.Offset(0, depth * 0.6f);
        Round(box, radius, Tint.Night.WithAlpha(107), depth * 0.6f);
    }

    /// <summary>A box in one colour, with round corners, and soft edges when it is blurred.</summary>
    public void Round(SKRect box, float radius, SKColor colour, float blur = 0)
    {
        if (colour.Alpha == 0 || box.Width <= 0 || box.Height <= 0)
            return;
        if (radius <= 0.5f && blur == 0)
        {
            Plain(box, Colour(colour), Colour(colour), across: false);
            return;
        }
        radius = Math.Min(radius, Math.Min(box.Width, box.Height) / 2);
        float corner = MathF.Ceiling(Math.Max(radius, 2.5f * blur)) + 1,
            whole = 2 * corner + 2;
        bool wide = box.Width >= whole,
            tall = box.Height >= whole;
        var size = new SKSize(wide ? whole : Whole(box.Width), tall ? whole : Whole(box.Height));
        var picture = Get(new(Subject.Round, "", size.Width, size.Height, MathF.Round(radius * 2) / 2, Step(blur)));
        Slices(picture, box, size, wide ? corner : 0, tall ? corner : 0, Colour(colour));
    }

    /// <summary>A frame around a picture: ink outside, a band of colour inside.</summary>
    internal void Ring(SKRect box, float radius, float width, SKColor ink, SKColor colour)
    {
        float whole = 2 * radius + 4;
        Slices(
            Get(new(Subject.Ring, "", whole, whole, radius, width, ink, colour, IsGrey: State.IsGrey)),
            box,
            new(whole, whole),
            radius + 1,
            radius + 1,
            Vector4.One
        );
    }

    /// <summary>The tail of a bubble, from its edge to the left.</summary>
    public void Tail(SKPoint edge) =>
        Put(Get(new(Subject.Tail, "", 30, 38, IsGrey: State.IsGrey)), new(edge.X - 30, edge.Y - 20));

    /// <summary>A field from one colour to another: downwards, or from left to right.</summary>
    public void Shade(SKRect box, SKColor first, SKColor last, bool across = false) =>
        Plain(box, Colour(first), Colour(last), across);

    /// <summary>Covers what is still missing of a full turn.</summary>
    public void Pie(SKRect box, float done, SKColor colour)
    {
        const int pieces = 24;
        float radius = MathF.Round(box.Width / 2);
        var disc = Get(new(Subject.Round, "", 2 * radius, 2 * radius, radius, 0));
        if (disc.IsEmpty)
            return;
        var tint = Colour(colour) * State.Alpha;
        var middle = new Vector2(box.MidX, box.MidY);
        float step = (1 - done) * MathF.Tau / pieces;
        Corner At(float angle, float reach)
        {
            var way = new Vector2(MathF.Sin(angle), -MathF.Cos(angle)) * reach;
            var point = way + new Vector2(radius) - new Vector2(disc.Box.Left, disc.Box.Top);
            return new(Vector2.Transform(middle + way, State.Matrix), point / new Vector2(disc.Box.Width, disc.Box.Height), tint);
        }
        for (int i = 0; i < pieces; i += 2)
        {
            float angle = done * MathF.Tau + i * step;
            // The edge of the disc itself is soft, so the pieces reach a little over it.
            Cut(At(0, 0), At(angle, radius + 1), At(angle + step, radius + 1), At(angle + 2 * step, radius + 1), disc);
        }
    }

    // ---- figures ----

    /// <summary>Only finds out which pictures are needed.</summary>
    internal bool IsScout => paper == null;

    /// <summary>How many pixels one unit is worth now.</summary>
    internal float Fineness => new Vector2(State.Matrix.M11, State.Matrix.M12).Length() * Stage.Richness;

    /// <summary>A plate of a figure, carried by its bone.</summary>
    internal void Plate(Baked sheet, in PlatePicture plate, float scale, in Matrix3x2 bone, Vector4 tint)
    {
        if (plate.Width == 0)
            return;
        var matrix = bone * State.Matrix;
        tint *= State.Alpha;
        var corner = Vector2.Transform(new(plate.X, plate.Y), matrix);
        Vector2 across = new Vector2(matrix.M11, matrix.M12) * (plate.Width / scale),
            down = new Vector2(matrix.M21, matrix.M22) * (plate.Height / scale);
        var size = new Vector2(sheet.Pixels.Width, sheet.Pixels.Height);
        Vector2 from = new Vector2(plate.Left, plate.Top) / size,
            to = new Vector2(plate.Left + plate.Width, plate.Top + plate.Height) / size;
        Cut(
            new(corner, from, tint),
            new(corner + across, new(to.X, from.Y), tint),
            new(corner + across + down, to, tint),
            new(corner + down, new(from.X, to.Y), tint),
            sheet
        );
    }

    /// <summary>A soft spot: shadows on the ground.</summary>
    internal void Oval(SKRect box, SKColor colour)
    {
        var spot = Get(new(Subject.Round, "", 64, 64, 32, 5));
        if (!spot.IsEmpty)
            Put(spot, box, new(0, 0, 1, 1), Colour(colour), Colour(colour), across: false);
    }

    // ---- putting down ----

    private Baked Get(in Recipe recipe, Action<SKCanvas, SKRect>? paint = null) => Pictures.Get(recipe, paper == null, paint);

    private static float Whole(float size) => Math.Max(1, MathF.Round(size));

    /// <summary>Sizes that hardly differ share a picture.</summary>
    private static float Step(float scale) => MathF.Round(scale * 50) / 50;

    private Vector4 Colour(SKColor colour)
    {
        float alpha = colour.Alpha / 255f;
        var light = new Vector3(colour.Red, colour.Green, colour.Blue) / 255;
        if (State.IsGrey)
            light = new(
                Vector3.Dot(light, new(.18f, .30f, .10f)) + .05f,
                Vector3.Dot(light, new(.17f, .30f, .10f)) + .05f,
                Vector3.Dot(light, new(.20f, .32f, .16f)) + .09f
            );
        return new(light * alpha, alpha);
    }

    /// <summary>Nothing turns or grows it: pixels can stay pixels.</summary>
    private bool IsStill => State.Matrix is { M12: 0, M21: 0 } matrix && matrix.M11 == density && matrix.M22 == density;

    /// <summary>A picture where it was painted for.</summary>
    private void Put(Baked picture, SKPoint at)
    {
        if (!picture.IsEmpty)
            Put(
                picture,
                SKRect.Create(at.X + picture.Box.Left, at.Y + picture.Box.Top, picture.Box.Width, picture.Box.Height),
                Vector4.One
            );
    }

    private void Put(Baked picture, SKRect box, Vector4 tint) => Put(picture, box, new(0, 0, 1, 1), tint, tint, false);

    private void Plain(SKRect box, Vector4 first, Vector4 last, bool across)
    {
        var white = Get(new(Subject.Round, "", 8, 8));
        if (!white.IsEmpty)
            Put(white, box, new(0.5f, 0.5f, 0.5f, 0.5f), first, last, across);
    }

    /// <summary>A picture whose corners keep their size while its middle stretches.</summary>
    private void Slices(Baked picture, SKRect box, SKSize size, float cornerX, float cornerY, Vector4 tint)
    {
        if (picture.IsEmpty)
            return;
        Span<float> fromX = stackalloc float[4],
            toX = stackalloc float[4],
            fromY = stackalloc float[4],
            toY = stackalloc float[4];
        int columns = Stops(picture.Box.Left, picture.Box.Right, size.Width, cornerX, box.Left, box.Right, fromX, toX);
        int rows = Stops(picture.Box.Top, picture.Box.Bottom, size.Height, cornerY, box.Top, box.Bottom, fromY, toY);
        for (int y = 0; y < rows; y++)
        for (int x = 0; x < columns; x++)
            Put(
                picture,
                new(toX[x], toY[y], toX[x + 1], toY[y + 1]),
                new(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]),
                tint,
                tint,
                false
            );
    }

    private static int Stops(
        float first,
        float last,
        float size,
        float corner,
        float start,
        float end,
        Span<float> from,
        Span<float> to
    )
    {
        float At(float point) => (point - first) / (last - first);
        if (corner == 0)
        {
            (from[0], from[1]) = (0, 1);
            // Stretched a little, because sizes are rounded.
            (to[0], to[1]) = (start + first * (end - start) / size, start + last * (end - start) / size);
            return 1;
        }
        (from[0], to[0]) = (0, start + first);
        (from[1], to[1]) = (At(corner), start + corner);
        (from[2], to[2]) = (At(size - corner), end - corner);
        (from[3], to[3]) = (1, end + last - size);
        return 3;
    }

    /// <summary>A part of a picture in a box, from one colour to another.</summary>
    private void Put(Baked picture, SKRect box, SKRect texture, Vector4 first, Vector4 last, bool across)
    {
        if (paper == null || State.Alpha <= 0)
            return;
        var matrix = State.Matrix;
        (first, last) = (first * State.Alpha, last * State.Alpha);
        Vector2 from = new(box.Left, box.Top),
            to = new(box.Right, box.Bottom);
        if (matrix.M12 == 0 && matrix.M21 == 0)
        {
            (from, to) = (Vector2.Transform(from, matrix), Vector2.Transform(to, matrix));
            if (IsStill)
            {
                // Whole pixels stay sharp: pictures keep their size, slices their common edges.
                var size = to - from;
                from = Round(from);
                to = texture is { Left: 0, Top: 0, Right: 1, Bottom: 1 } ? from + Round(size) : Round(to);
            }
            Cut(
                new(from, new(texture.Left, texture.Top), first),
                new(new(to.X, from.Y), new(texture.Right, texture.Top), across ? last : first),
                new(to, new(texture.Right, texture.Bottom), last),
                new(new(from.X, to.Y), new(texture.Left, texture.Bottom), across ? first : last),
                picture
            );
            return;
        }
        Cut(
            new(Vector2.Transform(from, matrix), new(texture.Left, texture.Top), first),
            new(Vector2.Transform(new(to.X, from.Y), matrix), new(texture.Right, texture.Top), across ? last : first),
            new(Vector2.Transform(to, matrix), new(texture.Right, texture.Bottom), last),
            new(Vector2.Transform(new(from.X, to.Y), matrix), new(texture.Left, texture.Bottom), across ? first : last),
            picture
        );
    }

    private static Vector2 Round(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));

    /// <summary>Puts down what of a piece lies within the clip, fading near the ends of a list.</summary>
    internal void Cut(in Corner a, in Corner b, in Corner c, in Corner d, Baked picture)
    {
        if (paper == null)
            return;
        var low = Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At));
        var high = Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At));
        var clip = State.Clip;
        if (low.X >= clip.Right || high.X <= clip.Left || low.Y >= clip.Bottom || high.Y <= clip.Top)
            return;
        var (across, start, end, before, after) = State.Fades;
        float near = across ? low.X : low.Y,
            far = across ? high.X : high.Y;
        bool fades = before + after > 0 && (near < start + before || far > end - after);
        if (!fades && low.X >= clip.Left && high.X <= clip.Right && low.Y >= clip.Top && high.Y <= clip.Bottom)
        {
            paper.Put(picture, a, b, c, d);
            return;
        }
        Span<Corner> corners = stackalloc Corner[MostCorners],
            spare = stackalloc Corner[MostCorners];
        (corners[0], corners[1]) = (a, b);
        (corners[2], corners[3]) = (c, d);
        int count = Keep(corners, spare, 4, false, clip.Left, 1);
        count = Keep(corners, spare, count, false, clip.Right, -1);
        count = Keep(corners, spare, count, true, clip.Top, 1);
        count = Keep(corners, spare, count, true, clip.Bottom, -1);
        if (!fades)
        {
            Put(corners[..count], picture);
            return;
        }
        // Opacity changes evenly within each band, so the colours of the corners are enough.
        Span<Corner> band = stackalloc Corner[MostCorners];
        for (int i = 0; i < 3; i++)
        {
            var (from, to) = i switch
            {
                0 => (start, start + before),
                1 => (start + before, end - after),
                _ => (end - after, end),
            };
            if (to <= from)
                continue;
            corners[..count].CopyTo(band);
            int left = Keep(band, spare, count, !across, from, 1);
            left = Keep(band, spare, left, !across, to, -1);
            for (int j = 0; j < left && i != 1; j++)
            {
                float at = across ? band[j].At.X : band[j].At.Y;
                band[j].Colour *= Math.Clamp(i == 0 ? (at - from) / before : (to - at) / after, 0, 1);
            }
            Put(band[..left], picture);
        }
    }

    private void Put(Span<Corner> corners, Baked picture)
    {
        for (int i = 1; i + 1 < corners.Length; i += 2)
            paper!.Put(picture, corners[0], corners[i], corners[i + 1], corners[Math.Min(i + 2, corners.Length - 1)]);
    }

    /// <summary>Keeps what lies on one side of a line, and returns how many corners that has.</summary>
    private static int Keep(Span<Corner> corners, Span<Corner> spare, int count, bool down, float line, int side)
    {
        if (count < 3)
            return 0;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            ref var from = ref corners[i];
            ref var to = ref corners[(i + 1) % count];
            float a = ((down ? from.At.Y : from.At.X) - line) * side,
                b = ((down ? to.At.Y : to.At.X) - line) * side;
            if (a >= 0)
                spare[kept++] = from;
            if (a >= 0 == b >= 0)
                continue;
            float share = a / (a - b);
            spare[kept++] = new(
                Vector2.Lerp(from.At, to.At, share),
                Vector2.Lerp(from.Texture, to.Texture, share),
                Vector4.Lerp(from.Colour, to.Colour, share)
            );
        }
        spare[..kept].CopyTo(corners);
        return kept;
    }
}
