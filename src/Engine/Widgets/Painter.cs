/*
 * Turns one recipe into pixels and a place for them. Paint chooses by subject what to draw and how
 * much room it needs around it; the drawing methods work in the recipe's own units, around 0,0.
 * Both forms of Draw end in the one that turns units into pixels by density, trims clear borders
 * and stores the result in baked, while a kept painting is put there directly. A painter serves
 * for one call of Paint, since a painting changes its density.
 */
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Paints one picture of the interface, on a worker thread.</summary>
internal sealed class Painter(Recipe recipe, Baked baked, float density)
{
    /// <summary>
    /// Each row of five makes one channel: weights for red, green, blue and alpha, then a part that
    /// is added. White becomes .63, .62, .77 and black .05, .05, .09, so greys lean to blue and
    /// black turns a little lighter. Alpha passes unchanged.
    /// </summary>
    private static readonly SKColorFilter Greyed = SKColorFilter.CreateColorMatrix([
        .18f,
        .30f,
        .10f,
        0,
        .05f,
        .17f,
        .30f,
        .10f,
        0,
        .05f,
        .20f,
        .32f,
        .16f,
        0,
        .09f,
        0,
        0,
        0,
        1,
        0,
    ]);

    private static LookBook Book => ArtBaker.Book;

    private readonly SKRect box = SKRect.Create(recipe.Width, recipe.Height);

    /// <summary>
    /// The argument is read only for a painting, and must not be null there.
    /// </summary>
    public void Paint(Action<SKCanvas, SKRect>? paint)
    {
        switch (recipe.Subject)
        {
            case Subject.Frame:
                // Room for what reaches beyond the box: 15 units a side at scale 0.5. Too much is
                // trimmed away later, too little would cut the picture.
                Draw(26 * recipe.Scale + 2, Stretched);
                break;
            case Subject.Whole:
                Draw(0.06f * recipe.Width + 2, canvas => Picture.Draw(canvas, Book.Parts[recipe.Name], Colours(), box));
                break;
            case Subject.Glyph:
                Draw(0.08f * recipe.Width + 2, Glyph);
                break;
            case Subject.Portrait:
                Draw(1, Portrait);
                break;
            case Subject.Unit:
                Unit();
                break;
            case Subject.Round:
                Draw(2.5f * recipe.Scale + 1, Round);
                break;
            case Subject.Ring:
                Draw(9, Ring);
                break;
            case Subject.Tail:
                Draw(8, Tail);
                break;
            case Subject.Ink or Subject.Letter:
                Letter();
                break;
            case Subject.Painting:
                // Has to come before Scene, which uses density for the file, the pixels and the
                // box. Density 2 at scale 0.5 paints one pixel a unit, and the picture still
                // covers the same units.
                density *= recipe.Scale;
                Scene(paint!);
                break;
        }
    }

    /// <summary>Large scenes take long, so they are kept between starts, when they fill their box without a gap.</summary>
    private void Scene(Action<SKCanvas, SKRect> paint)
    {
        string? file = Photograph.FileOf(recipe, density);
        // The size comes from the pixels, 800 of them at density 2 being 400 units, and the corner
        // is set at 0,0. That fits because only pictures that fill their box are saved.
        if (Photograph.Load(file) is { } kept)
        {
            (baked.Pixels, baked.Box) = (kept, SKRect.Create(kept.Width / density, kept.Height / density));
            return;
        }
        Draw(0, canvas => paint(canvas, box));
        if (file != null && FillsBox())
            Photograph.Save(baked.Pixels, file, edge: 1);
    }

    /// <summary>
    /// Looks at what Draw has just stored, so it must run after it.
    /// </summary>
    private bool FillsBox()
    {
        // One row at each side is clear, and the last ones may be cut.
        const int edge = 2;
        var (width, height, bytes) = baked.Pixels;
        // A painting with wide clear borders was trimmed smaller than its box, and fails here
        // without a scan.
        if (width < box.Width * density || height < box.Height * density)
            return false;
        // Four bytes a pixel, alpha last: at width 100, the pixel at 3,2 has its alpha at byte
        // (200 + 3) * 4 + 3 = 815. One that is not opaque is enough to refuse.
        for (int y = edge; y < height - edge; y++)
        for (int x = edge; x < width - edge; x++)
            if (bytes[(y * width + x) * 4 + 3] < 255)
                return false;
        return true;
    }

    private void Draw(float margin, Action<SKCanvas> draw) => Draw(SKRect.Inflate(box, margin, margin), draw);

    /// <summary>
    /// Takes the area in units and rounds it outwards, so nothing is cut: at density 1.5, -3 to 103
    /// becomes -5 to 155. From there on the area is in pixels.
    /// </summary>
    private void Draw(SKRect area, Action<SKCanvas> draw)
    {
        // Whole pixels on all sides, so that what is shown unscaled stays sharp.
        area = new(
            MathF.Floor(area.Left * density),
            MathF.Floor(area.Top * density),
            MathF.Ceiling(area.Right * density),
            MathF.Ceiling(area.Bottom * density)
        );
        var (pixels, left, top) = Pixels.PaintTrimmed((int)area.Width, (int)area.Height, canvas =>
        {
            // The shift is in pixels, so it has to stand before the scale. At density 2 with the
            // area's left at -10, the point 0 lands on pixel 10.
            canvas.Translate(-area.Left, -area.Top);
            canvas.Scale(density);
            if (recipe.IsGrey)
            {
                // The layer gathers the whole drawing and is greyed once, at Restore, so marks
                // that overlap blend in their true colours first.
                using var grey = new SKPaint { ColorFilter = Greyed };
                canvas.SaveLayer(grey);
            }
            draw(canvas);
            if (recipe.IsGrey)
                canvas.Restore();
        });
        // Nothing was visible: baked stays as it was.
        if (pixels.Width == 0)
            return;
        baked.Pixels = pixels;
        // Adds back what trimming took off, then returns to units: an area from -5 that lost 3
        // pixels at density 2 begins at -1.
        baked.Box = SKRect.Create(
            (area.Left + left) / density,
            (area.Top + top) / density,
            pixels.Width / density,
            pixels.Height / density
        );
    }

    /// <summary>A part that stretches between its corners. Parts are drawn around 0,0 or from there to the right and down.</summary>
    private void Stretched(SKCanvas canvas)
    {
        var drawing = Book.Parts[recipe.Name];
        float scale = recipe.Scale,
            slice = recipe.Radius;
        // A box from -50 to 50 counts as drawn around 0,0, as -50 is less than -25. One from 4 to
        // 96 does not: its margin of 4 is taken to be the same on the far side, which makes 100
        // from 0.
        bool around = drawing.Box.Left < -drawing.Box.Width / 4;
        var from = around
            ? drawing.Box
            : SKRect.Create(drawing.Box.Width + 2 * drawing.Box.Left, drawing.Box.Height + 2 * drawing.Box.Top);
        // Stretches in the drawing's units, before the canvas is scaled: a box 300 wide at scale
        // 0.5 is a target of 600. So the slice is in those units too, and corners follow the
        // scale, not the box.
        SKPoint Move(SKPoint p) =>
            new(
                Stretching.Along(p.X - from.Left, from.Width, box.Width / scale, slice),
                Stretching.Along(p.Y - from.Top, from.Height, box.Height / scale, slice)
            );
        // Works on a copy, because the book's drawing serves other recipes too.
        var stretched = drawing with { Marks = [.. drawing.Marks.Select(mark => (mark.Slot, mark.Mark.Stretched(Move)))] };
        canvas.Scale(scale);
        Picture.Draw(canvas, stretched, Colours(), recipe.Detail);
    }

    private void Glyph(SKCanvas canvas)
    {
        // The recipe names an icon, and the icon names the part to draw. A main colour replaces
        // only the gold; without it the icon's own colours are used.
        var icon = Pictures.Icon(recipe.Name);
        Picture.Draw(
            canvas,
            Book.Parts[icon.Glyph],
            recipe.Main is { } all
                ? Book.Palette.With(new Dictionary<string, SKColor> { ["gold"] = all })
                : Book.Palette.With(icon.Colours),
            box
        );
    }

    /// <summary>Head and shoulders, cut to a rounded box; a circle when the radius is half of it.</summary>
    private void Portrait(SKCanvas canvas)
    {
        canvas.ClipRoundRect(new SKRoundRect(box, recipe.Radius), antialias: true);
        // Drawn 4% larger on each side than the clip, 108 wide for a box of 100.
        Book.DrawPortrait(canvas, recipe.Name, SKRect.Inflate(box, box.Width * 0.04f, box.Height * 0.04f));
    }

    /// <summary>A unit as it stands, around the place of its feet: at a scale, or as large as a box above them.</summary>
    private void Unit()
    {
        var figure = Book.FigureOf(recipe.Name);
        var pose = figure.Body.Stance;
        var size = figure.BoxIn(pose);
        // The feet stay in the middle, so the wider side counts against half the width. A figure
        // from -30 to 40 and 80 tall, in a box of 100 by 120, gets the smaller of 1.5 and 1.25.
        // Width 0 means that the recipe's scale is used.
        float scale =
            recipe.Width == 0
                ? recipe.Scale
                : Math.Min(recipe.Height / -size.Top, recipe.Width / 2 / Math.Max(-size.Left, size.Right));
        float reach = figure.Rig.Shadow;
        var area = SKRect.Union(SKRect.Inflate(size, 8, 8), new(-reach, -reach / 3, reach, reach / 3));
        // Scaled around 0,0 by hand, since Draw needs the final area before the canvas is scaled.
        area = new(area.Left * scale, area.Top * scale, area.Right * scale, area.Bottom * scale);
        Draw(area, canvas =>
        {
            canvas.Scale(scale);
            var (x, wider) = figure.Body.Shadow(pose);
            // Two soft ovals that darken whatever lies below.
            foreach (var (width, height, opacity, blur) in new[] { (0.84f, 0.25f, 70, 5f), (0.6f, 0.165f, 100, 2.2f) })
            {
                using var shadow = new SKPaint
                {
                    IsAntialias = true,
                    Color = SKColor.Parse("#1C1450").WithAlpha((byte)opacity),
                    MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur),
                };
                // A narrower shadow also gets flatter, a wider one doesn't get taller: 0.8 shrinks
                // both ways, 1.2 only widens.
                canvas.DrawOval(x, 0, reach * width * wider, reach * height * Math.Min(wider, 1), shadow);
            }
            figure.Draw(canvas, pose);
        });
    }

    /// <summary>White, to be tinted.</summary>
    private void Round(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        if (recipe.Scale > 0)
            paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, recipe.Scale);
        canvas.DrawRoundRect(box, recipe.Radius, recipe.Radius, paint);
    }

    private void Ring(SKCanvas canvas)
    {
        // Both bands start at the box's edge and the second lies over the first: at scale 3 it
        // takes the inner 3 units and leaves the main colour from 3 to 8. Both colours must be
        // set, or Value throws.
        foreach (var (width, colour) in new[] { (8f, recipe.Main!.Value), (recipe.Scale, recipe.Second!.Value) })
        {
            using var paint = new SKPaint { IsAntialias = true, Color = colour };
            canvas.DrawRoundRectDifference(
                new SKRoundRect(SKRect.Inflate(box, width, width), recipe.Radius + width),
                new SKRoundRect(box, recipe.Radius),
                paint
            );
        }
    }

    /// <summary>The tail of a bubble, its tip at the left.</summary>
    private void Tail(SKCanvas canvas)
    {
        using var tail = SKPath.ParseSvgPathData("M30,0 0,20 30,38z");
        var brush = new Brush(canvas, Book.Palette.With(new Dictionary<string, SKColor>()));
        // The outline goes first, so that the fill covers what falls inside.
        brush.Line(tail, SKColor.Parse("#4A2E1E"), 8);
        brush.Fill(tail, SKColor.Parse("#FFF7E3"));
    }

    /// <summary>One letter around its foot: the ink behind lettering, its bright face, or a plain white letter to be tinted.</summary>
    private void Letter()
    {
        // Here Detail holds the letter, Width its size and Radius a shift to the right. The area
        // from Room doesn't move with that shift.
        var letter = Letters.Get(recipe.Detail);
        Draw(letter.Room(recipe.Width), canvas =>
        {
            canvas.Translate(recipe.Radius, 0);
            if (recipe.Subject == Subject.Ink)
                letter.Write(canvas, recipe.Width, Inks.Interface, Inks.Interface, null);
            else if (recipe.Main != null)
                letter.Write(canvas, recipe.Width, recipe.Main, recipe.Second, SKColors.Transparent);
            else
            {
                using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
                letter.Write(canvas, recipe.Width, paint);
            }
        });
    }

    private Palette Colours()
    {
        // A colour that isn't set adds no entry, so only those the recipe brings are handed to the
        // palette.
        var colours = new Dictionary<string, SKColor>();
        if (recipe.Main is { } main)
            colours["main"] = main;
        if (recipe.Second is { } second)
            colours["second"] = second;
        return Book.Palette.With(colours);
    }
}
