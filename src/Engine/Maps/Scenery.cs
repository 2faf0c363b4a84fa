using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>The pictures behind menus: files of art/backdrops.</summary>
public static class Scenery
{
    /// <summary>The ground that the town wears, where it isn't its usual one: what lives outside wears it, too.</summary>
    public static string? Season { get; set; }

    /// <summary>What sways in each picture: painted once, however often a page is built.</summary>
    private static readonly Dictionary<string, (SKPoint At, float Size, Painted Picture)[]> Swaying = [];

    public static Painting Of(string name) => new($"scenery {name}", (canvas, box) =>
        {
            // It covers the screen, whatever its shape, and keeps its foot at the lower edge.
            float scale = Math.Max(box.Width / Ui.Wide, box.Height / Ui.Tall);
            canvas.Translate(box.MidX - Ui.Wide / 2 * scale, box.Bottom - Ui.Tall * scale);
            canvas.Scale(scale);
            Read(name).Paint(canvas);
        });

    /// <summary>
    /// The picture behind a page. It lives: its weather moves, and so do those whom the
    /// file calls alive. It is as wide as the window, and its middle is that of the screen.
    /// </summary>
    /// <param name="sinks">How much of what a low window can't show lies below it, rather than above: 0 to 1.</param>
    /// <param name="hasPeople">Not where somebody else stands before them, or a page.</param>
    public static Widget Living(string name, float sinks = 0, bool hasPeople = true)
    {
        float Foot(float height) => Ui.Tall - Math.Max(0, Ui.Tall - height) * sinks;
        var picture = Read(name, season: Season);
        var ground = picture.Ground;
        var weather = Weather.Of(ground);
        string look = $"{name} {ground.Id}";
        if (!Swaying.TryGetValue(look, out var swaying))
            Swaying[look] = swaying = [
                .. picture.Swaying.Select(thing =>
                    (thing.At, thing.Size, Painted.Of(thing.Part, thing.Colours, 1.5f, margin: 12))
                ),
            ];
        return new Stack
        {
            new Painting($"living {look} {sinks}", (canvas, box) =>
            {
                float scale = picture.IsWide ? 1 : Math.Max(1, box.Height / Ui.Tall),
                    width = box.Width / scale,
                    height = box.Height / scale;
                canvas.Translate(box.MidX, box.Bottom);
                canvas.Scale(scale);
                canvas.Translate(-Ui.Wide / 2, -Foot(height));
                picture.Paint(
                    canvas,
                    SKRect.Create(Ui.Wide / 2 - width / 2, Foot(height) - height, width, height),
                    stands: false
                );
            }),
            new Drawing(
                (pen, box) =>
                {
                    foreach (var (at, size, thing) in swaying)
                    {
                        // The string stays where it is; the lower a thing hangs, the further it swings.
                        float lean = 0.09f * MathF.Sin((float)Time.RealNow * 1.7f + at.Y * 0.02f),
                            x = box.MidX + at.X - Ui.Wide / 2,
                            y = box.Bottom + at.Y - Foot(box.Height);
                        thing.Show(pen, new(size, 0, lean * size, size, x, y), Vector4.One);
                    }
                }
            ),
            (hasPeople ? picture.Alive : []).Select(one =>
                new Figure(one.Unit.TrimStart('-'), scale: one.Unit[0] == '-' ? -one.Size : one.Size)
                    .Size(10, 10)
                    .At(Place.Bottom, one.Feet.X - Ui.Wide / 2, one.Feet.Y - Foot(Ui.Size.Height))
            ),
            new Drawing((pen, box) => weather.Fall(pen, new(box.Left, box.Top), box.Size, (float)Time.RealNow, default)),
        };
    }

    /// <summary>A piece of such a picture, for posters.</summary>
    /// <param name="middle">Which point of it lies in the middle.</param>
    public static Painting Part(string name, SKPoint middle, float scale)
    {
        string? season = Season;
        return new($"part {name} {season} {middle} {scale}", (canvas, box) => Cut(canvas, box, name, middle, scale, season));
    }

    /// <summary>
    /// A room behind a page that leaves little of it free: its hearth is seen
    /// beside the title, and where the left page is free, all of it.
    /// </summary>
    /// <param name="hearth">How far right it burns.</param>
    /// <param name="top">Which height of the picture lies at the upper edge of a narrow window.</param>
    public static Painting Room(string name, float hearth, float top) => new($"room {name}", (canvas, box) =>
        {
            const float besideTitle = 230,
                floor = 1230;
            Cut(
                canvas,
                box,
                name,
                Ui.IsBroad ? new(hearth + Ui.Wide / 2, floor) : new(hearth - besideTitle, top + box.Height / 2),
                1
            );
        });

    private static void Cut(SKCanvas canvas, SKRect box, string name, SKPoint middle, float scale, string? season = null)
    {
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(scale);
        canvas.Translate(-middle.X, -middle.Y);
        Read(name, season: season)
            .Paint(
                canvas,
                SKRect.Create(
                    middle.X - box.Width / 2 / scale,
                    middle.Y - box.Height / 2 / scale,
                    box.Width / scale,
                    box.Height / scale
                )
            );
    }

    /// <summary>
    /// A round piece of a living picture, in its place, as it is with all windows
    /// lit. It melts into the picture below: fade it, and a house goes dark.
    /// </summary>
    public static Widget Lit(string name, SKPoint middle, float reach)
    {
        var view = SKRect.Create(Ui.Wide / 2 - Ui.Size.Width / 2, Ui.Tall - Ui.Size.Height, Ui.Size.Width, Ui.Size.Height);
        return new Painting($"lit {name} {middle}", (canvas, box) =>
        {
            canvas.Translate(box.MidX - middle.X, box.MidY - middle.Y);
            canvas.ClipRect(SKRect.Create(middle.X - reach, middle.Y - reach, 2 * reach, 2 * reach));
            canvas.SaveLayer();
            Read(name, isLit: true).Paint(canvas, view, stands: false);
            using var edge = SKShader.CreateRadialGradient(
                middle,
                reach,
                [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)],
                [0, 0.62f, 1],
                SKShaderTileMode.Clamp
            );
            using SKPaint mask = new() { Shader = edge, BlendMode = SKBlendMode.DstIn };
            canvas.DrawPaint(mask);
            canvas.Restore();
        }).Size(2 * reach, 2 * reach).At(Place.Bottom, middle.X - Ui.Wide / 2, middle.Y + reach - Ui.Tall);
    }

    private static Art.Backdrop Read(string name, bool isLit = false, string? season = null)
    {
        var book = ArtBaker.Book;
        return new(book, Path.Combine(book.Folder, "backdrops", name + ".txt")) { IsLit = isLit, Season = season };
    }

    /// <summary>A land by its number, 1 to 6, as it lies behind a page: its trees on the horizon, and little else.</summary>
    public static Painting Land(int land) => new($"land {land}", (canvas, box) =>
        {
            const string trees = "20,230 150,190 280,215 420,185 560,205 700,190 830,220 960,185 1080,215";
            var look = ArtBaker.Book.Lands[Math.Clamp(land, 1, 6) - 1];
            var painter = new LandPainter(canvas, ArtBaker.Book.Parts, ArtBaker.Book.Palette.With(look.Colours), seed: 9);
            canvas.Translate(box.MidX - Ui.Wide / 2, box.Top);
            var area = SKRect.Create(Ui.Wide / 2 - box.Width / 2, 0, box.Width, box.Height);
            painter.Ground(area);
            painter.Scatter(area, 110);
            // A wide window sees more of the same wood.
            int sides = (int)MathF.Ceiling(Math.Max(0, (box.Width / Ui.Wide - 1) / 2));
            foreach (
                var at in Enumerable
                    .Range(-sides, 2 * sides + 1)
                    .SelectMany(place => Outline.Points(trees).Select(at => at + new SKPoint(place * Ui.Wide, 0)))
                    .OrderBy(at => at.Y)
            )
                painter.Prop(look.Tree, at, 1.2f);
        });
}
