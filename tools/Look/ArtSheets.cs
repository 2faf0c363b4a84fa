/*
 * Turns the words of a command into sheets of game art, or into a map written in letters. Save
 * picks the method by the first word and hands it the names; most methods then add one drawing
 * callback per cell to a Sheet and return what its Save gives. Stand, Bust and Frame draw what
 * several sheets share, in pixels of the cell, and Fitting finds the scale at which a figure has
 * room.
 */
using System.Globalization;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Tools;

/// <summary>The pictures an artist works with: units, their clips, parts. Each is saved to out/.</summary>
public sealed class ArtSheets(LookBook book)
{
    public const string Usage = """
        Look units|close|crowd|portraits NAMES  units by id, or whole groups of art/looks: 3001,foes-a; crowd: small, side by side
        Look film NAMES [CLIPS]                 clips as film strips, all of the body's own when none is named; ! is the blow
        Look effects PATTERN [UNIT]             effects as film strips: "hit-*,heal"
        Look parts PATTERN [WEARER]             parts side by side: "hat" worn by a unit, "glyph/fire*"
        Look maps NAMES [SCALE]                 whole maps, small, side by side: "puddle-court,camel-corner-7", "camel-corner*"
        Look letters NAME                       the drawing of a map in letters
        Look draft SEED [WIDTH HEIGHT]          the ground of a new map in letters, to be drawn on by hand; "random" takes any seed
        """;

    /// <summary>Paints what the words ask for, or nothing when they ask for no sheet.</summary>
    public static string? Save(string[] words)
    {
        // A kind without names gives null, just as an unknown kind does.
        if (words is not [var kind, var names, .. var more])
            return null;
        // Lazy, so that letters, draft and unknown kinds don't have to open the book of looks.
        Lazy<ArtSheets> sheets = new(() => new(ArtBaker.Book));
        return kind switch
        {
            "units" => sheets.Value.Units(names),
            "close" => sheets.Value.Close(names),
            "crowd" => sheets.Value.Crowd(names),
            "portraits" => sheets.Value.Portraits(names),
            "film" => sheets.Value.Film(names, more.FirstOrDefault()),
            "effects" => new EffectFilm(ArtBaker.Book, new(Path.Combine(ArtBaker.Book.Folder, "effects"))).Save(
                names,
                more.FirstOrDefault() ?? "rowan"
            ),
            "parts" => sheets.Value.Parts(names, more.FirstOrDefault() ?? "rowan"),
            "maps" => sheets.Value.Maps(names, more is [var scale] ? float.Parse(scale, CultureInfo.InvariantCulture) : 0.1f),
            "letters" => string.Join('\n', GameMap.Read(names)),
            "draft" => Draft(names, more),
            _ => null,
        };
    }

    /// <summary>
    /// The size counts only when exactly two words follow the seed; otherwise the map keeps its
    /// default size.
    /// </summary>
    private static string Draft(string seed, string[] size)
    {
        var map = size is [var width, var height]
            ? new ProceduralTilemap(int.Parse(width), int.Parse(height))
            : new ProceduralTilemap();
        (map.Seed, map.IsRandomSeed) = (seed, seed == "random");
        // The seed has to be settled before the map is generated. The text then takes it from the
        // map and not from the argument, so that a random draft shows what GetSeed left there.
        map.GetSeed();
        map.Init();
        map.GenerateTilemap();
        return $"Seed {map.Seed}\n{map}";
    }

    /// <summary>
    /// Small is a scale, used as an upper limit for units and as it is for worn parts; Portrait is
    /// a side in pixels.
    /// </summary>
    private const float Small = 0.8f,
        Portrait = 96;

    /// <summary>
    /// Indexed by rarity, which therefore has to lie between 0 and 3.
    /// </summary>
    private static readonly SKColor[] RarityColours =
    [
        .. new[] { "#3FC454", "#4F9DFF", "#B865F7", "#FF6A4D" }.Select(SKColor.Parse),
    ];

    /// <summary>Each unit as a card, as a portrait of 96 pixels, and as large as in battle.</summary>
    public string Units(string names)
    {
        var sheet = new Sheet(530, 420, 3);
        foreach (var look in book.Select(names))
        {
            sheet.Add(canvas =>
            {
                var figure = book.FigureOf(look.Id);
                Frame(canvas, "ui/unit-card", SKRect.Create(12, 12, 278, 396), look.Rarity);
                // Fitting only lowers the scale here: a large figure shrinks into 280 by 290, but
                // a small one stops at 1.4 and still looks small. The battle size below works the
                // same way with Small.
                Stand(canvas, figure, figure.Body.Stance, 148, 330, Math.Min(1.4f, Fitting(figure, 280, 290)));
                Lettering.Write(canvas, look.Name, 151, 384, 30);
                Lettering.Write(canvas, LookBook.Rarities[look.Rarity], 34, 54, 34, Align.Left, face: Lettering.Italic);
                Bust(canvas, look, SKRect.Create(312, 24, Portrait, Portrait));
                Stand(canvas, figure, figure.Body.Stance, 410, 380, Math.Min(Small, Fitting(figure, 300, 260)));
            });
        }
        return sheet.Save(names);
    }

    /// <summary>Portraits side by side.</summary>
    public string Portraits(string names)
    {
        var sheet = new Sheet(120, 140, 12);
        foreach (var look in book.Select(names))
            sheet.Add(canvas =>
            {
                Bust(canvas, look, SKRect.Create(12, 12, Portrait, Portrait));
                Lettering.Write(canvas, look.Name, 60, 132, 16);
            });
        return sheet.Save($"portraits-{names}");
    }

    /// <summary>Units at 200 pixels side by side: can they be told apart?</summary>
    public string Crowd(string names)
    {
        var sheet = new Sheet(200, 232, 11);
        foreach (var look in book.Select(names))
            sheet.Add(canvas =>
            {
                var figure = book.FigureOf(look.Id);
                // With no upper limit, small and large units fill the same box, so size doesn't
                // help to tell them apart.
                Stand(canvas, figure, figure.Body.Stance, 100, 196, Fitting(figure, 196, 186));
                Lettering.Write(canvas, look.Name, 100, 224, 17);
            });
        return sheet.Save("crowd");
    }

    /// <summary>Units as large as on the hero screen, to look at every line.</summary>
    public string Close(string names)
    {
        var sheet = new Sheet(560, 680, 3);
        foreach (var look in book.Select(names))
            sheet.Add(canvas =>
            {
                var figure = book.Dress(look);
                // With the feet at 640 and at most 600 of height, the head stays 40 pixels below
                // the top edge.
                Stand(canvas, figure, figure.Body.Stance, 280, 640, Fitting(figure, 540, 600));
            });
        return sheet.Save($"close-{names}");
    }

    /// <summary>Clips of units as film strips, all of the body's own when none is named. A ! marks what the clip reports.</summary>
    public string Film(string names, string? clips)
    {
        // Also the number of columns, so each clip fills one row.
        const int frames = 12;
        var sheet = new Sheet(170, 220, frames);
        foreach (var look in book.Select(names))
        {
            var figure = book.FigureOf(look.Id);
            float scale = Math.Min(0.6f, Fitting(figure, 190, 170));
            foreach (string clip in clips?.Split(',') ?? [.. figure.Rig.Clips.Keys])
            {
                // A clip that this body doesn't have is passed over, so one list of clips can
                // serve different units.
                if (figure.Body.Moves[clip] is not { } motion)
                    continue;
                // A new puppet for each clip, so that no swing of hair or cape carries over from
                // the last one.
                var puppet = new Puppet(figure, age: 1);
                // Air against the walk: a stride of 120 in 0.8 seconds gives -150, and a clip
                // without a stride gives no wind.
                var wind = -motion.Clip.Stride / motion.Seconds;
                // A loop leaves out its end, which equals its start: 1.2 seconds are shown from 0
                // to 1.1. A clip that plays once is divided by 11 instead, so that the last
                // picture shows its end.
                float frame = motion.Seconds / (motion.Clip.Loops ? frames : frames - 1),
                    time = 0;
                // A loop has been running for a while: hair and capes have found their way.
                for (int i = 0; i < (motion.Clip.Loops ? frames * 4 : 1); i++)
                    puppet.Move(motion, motion.ShareAt(i * frame, motion.Clip.Loops), frame, wind);
                string caption = $"{look.Name}: {clip} {motion.Seconds:0.##}";
                for (int i = 0; i < frames; i++, time += frame)
                {
                    // No time passes for the first picture, since the puppet was already moved
                    // above; later ones let a whole frame pass, in which loose parts swing on.
                    puppet.Move(motion, motion.ShareAt(time, motion.Clip.Loops), i == 0 ? 0 : frame, wind);
                    // The puppet moves on in the next round, so the callback gets a pose of its
                    // own and stays right even if it is drawn later.
                    var pose = puppet.Pose.Copy();
                    // Shares of the clip, not seconds, like the times of the cues. In a loop, a
                    // cue at 0.45 marks the seventh picture, which looks back from 0.5 to about
                    // 0.42.
                    float now = time / motion.Seconds,
                        before = now - 1f / frames;
                    string text =
                        caption + (motion.Cues.Any(cue => cue.Value == 0 && cue.Time > before && cue.Time <= now) ? " !" : "");
                    // Only the first picture of a row carries the name; the others show at most
                    // the mark.
                    caption = "";
                    sheet.Add(canvas =>
                    {
                        Stand(canvas, figure, pose, 85, 185, scale);
                        Lettering.Write(canvas, text, 4, 212, 15, Align.Left);
                    });
                }
            }
        }
        return sheet.Save("film");
    }

    /// <summary>Parts side by side: worn by a unit, or alone when nobody can wear them. Glyphs also at 40 pixels and on a skill.</summary>
    public string Parts(string pattern, string wearer)
    {
        var sheet = new Sheet(240, 330, 6);
        foreach (string part in book.Parts.Names(pattern))
            sheet.Add(canvas =>
            {
                var drawing = book.Parts[part];
                // A mark with a slot means that the part can be worn.
                if (drawing.Marks.Any(mark => mark.Slot != ""))
                {
                    // The wearer is a changed copy, so the look in the book keeps its own rarity.
                    // The condition holds for worn parts from the same folder as the shown one,
                    // such as other hats for a hat.
                    var figure = book.Dress(
                        book[wearer] with
                        {
                            Rarity = 3,
                        },
                        worn => Path.GetDirectoryName(worn) == Path.GetDirectoryName(part),
                        part
                    );
                    Stand(canvas, figure, figure.Body.Stance, 120, 280, Small);
                }
                else if (part.StartsWith("glyph/"))
                {
                    Picture.Draw(canvas, drawing, book.Palette, SKRect.Create(35, 12, 170, 170));
                    Picture.Draw(canvas, drawing, book.Palette, SKRect.Create(40, 220, 40, 40));
                    // The medallion comes first or it would cover the glyph, which sits in its
                    // middle with 20 pixels on each side.
                    Picture.Draw(canvas, book.Parts["ui/medallion"], book.Palette, SKRect.Create(108, 192, 96, 96));
                    Picture.Draw(canvas, drawing, book.Palette, SKRect.Create(128, 212, 56, 56));
                }
                else
                    Picture.Draw(canvas, drawing, book.Palette, SKRect.Create(20, 20, 200, 250));
                Lettering.Write(canvas, Path.GetFileName(part), 120, 318, 20);
            });
        // Stars are dropped because Windows doesn't allow them in file names.
        return sheet.Save(pattern.Replace("*", ""));
    }

    /// <summary>Whole maps with all that stands on them, each as the game lays it out.</summary>
    public string Maps(string names, float scale)
    {
        // Taken once, before the maps are painted in parallel.
        var grounds = book.Grounds;
        // Only a star at the end is a wildcard. It passes over maps whose whole name is a number;
        // those have to be named in full.
        var chosen = names
            .Split(',')
            .SelectMany(name =>
                name.EndsWith('*')
                    ? GameMap.Names.Where(known => known.StartsWith(name[..^1]) && !int.TryParse(known, out _))
                    : [name]
            )
            .ToArray();
        // Two maps are painted at a time, and AsOrdered keeps them in the order asked for.
        var pictures = chosen
            .AsParallel()
            .AsOrdered()
            .WithDegreeOfParallelism(2)
            .Select(name =>
            {
                var plan = new MapPlan(GameMap.Read(name));
                var ground = new MapGround(book, grounds[plan.Ground], plan);
                var painter = new GroundPainter(book, ground);
                // An area of 6000 by 3000 at scale 0.1 becomes 600 by 300. The canvas is scaled
                // alike, so the painter goes on working in the map's own units.
                var info = new SKImageInfo((int)(plan.Area.Width * scale), (int)(plan.Area.Height * scale));
                using var surface = SKSurface.Create(info);
                surface.Canvas.Scale(scale);
                painter.Paint(surface.Canvas);
                // After the ground, so that it doesn't cover what stands on it.
                foreach (var thing in ground.Standing)
                    painter.Draw(surface.Canvas, thing);
                return (Name: name, Picture: surface.Snapshot());
            })
            .ToArray();
        // The smallest have no room for names, and stand as a place's stages do: twenty in a row.
        bool isNamed = scale > 0.05f;
        int margin = isNamed ? 6 : 2;
        // Every cell has room for the largest map, so at least one must have been chosen: Max
        // fails on an empty list. The 22 pixels hold the line for the name.
        var sheet = new Sheet(
            pictures.Max(one => one.Picture.Width) + margin * 2,
            pictures.Max(one => one.Picture.Height) + margin * 2 + (isNamed ? 22 : 0),
            Math.Min(isNamed ? 10 : 20, pictures.Length)
        );
        foreach (var (name, picture) in pictures)
            sheet.Add(canvas =>
            {
                canvas.DrawImage(picture, new SKPoint(margin, margin), new SKSamplingOptions(SKFilterMode.Linear));
                if (isNamed)
                    Lettering.Write(canvas, name, 6, picture.Height + 26, 18, Align.Left);
                // The picture is gone once drawn, so this callback may run only once.
                picture.Dispose();
            });
        return sheet.Save("maps");
    }

    /// <summary>
    /// The rarity colours whatever the part paints with "main", and is passed to the drawing as
    /// well.
    /// </summary>
    private void Frame(SKCanvas canvas, string part, SKRect box, int rarity)
    {
        var colours = new Dictionary<string, SKColor> { ["main"] = RarityColours[rarity] };
        Picture.Draw(canvas, book.Parts[part], book.Palette.With(colours), box, rarity);
    }

    /// <summary>The scale at which a figure on its feet fits into a width and a height.</summary>
    private static float Fitting(Art.Figure figure, float width, float height)
    {
        // The feet are at zero and up is negative, so the box has to reach above them. Half the
        // width goes to each side, and the wider side decides: a box from -50 to 80 and up to
        // -200, in 280 by 290, gives the smaller of 290 / 200 = 1.45 and 140 / 80 = 1.75.
        var box = figure.BoxIn(figure.Body.Stance);
        return Math.Min(height / -box.Top, width / 2 / Math.Max(-box.Left, box.Right));
    }

    /// <summary>
    /// x and y say where the feet go. Moving before scaling keeps them in pixels of the cell, and
    /// the shadow is drawn first to lie under the figure.
    /// </summary>
    private static void Stand(SKCanvas canvas, Art.Figure figure, Pose pose, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        figure.DrawShadow(canvas, pose);
        figure.Draw(canvas, pose);
        canvas.Restore();
    }

    /// <summary>Head and shoulders: no weapon, no back item.</summary>
    private void Bust(SKCanvas canvas, Look look, SKRect box)
    {
        canvas.Save();
        // The frame reaches 10 pixels beyond the box and has to be drawn before the clip, which
        // lets only the portrait's middle through: 86 of 96 pixels. Restore lifts the clip again
        // for the name written afterwards.
        Frame(canvas, "ui/cell", SKRect.Inflate(box, 10, 10), look.Rarity);
        canvas.ClipRoundRect(new SKRoundRect(SKRect.Inflate(box, -5, -5), 9), antialias: true);
        book.DrawPortrait(canvas, look.Id, box);
        canvas.Restore();
    }
}
