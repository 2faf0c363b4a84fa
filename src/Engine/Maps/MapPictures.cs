using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>Each thing is painted once for all places where it stands, in the colours of its land.</summary>
internal sealed class PropPictures(int tints, Func<int, bool, Palette> colours)
{
    /// <summary>Cameras come a little nearer than one to one.</summary>
    private const float Closer = 1.2f;

    private readonly ConcurrentDictionary<(string Part, int Tint, bool Deep), Painted> things = [];

    /// <summary>Those of the map that is played, or in plain colours.</summary>
    [AllowNull]
    public static PropPictures Current
    {
        get => field ?? Plain.Value;
        set;
    }

    private static Lazy<PropPictures> Plain { get; } = new(() => new(1, (_, _) => ArtBaker.Book.Palette));

    /// <summary>How often a thing has changed its looks.</summary>
    public int Changes { get; set; }

    public Painted Of(string part, int tint = 0, bool deep = false) =>
        things.GetOrAdd((part, tint % tints, deep), key =>
            Painted.Of(key.Part, colours(key.Tint, key.Deep), Math.Max(0.5f, Ui.Density) * Closer, margin: 4)
        );

    public void Drop()
    {
        foreach (var drawing in things.Values)
            drawing.Drop();
    }
}

/// <summary>All that is painted for a map: its things, and its ground in tiles, which are kept on disk.</summary>
/// <param name="props">Those of the same place, when they are painted already.</param>
internal sealed class MapPictures(MapGround map, GroundPainter painter, PropPictures? props = null)
{
    /// <summary>Changes whenever grounds are painted differently, so that old ones are painted anew.</summary>
    private const int Format = 3;

    /// <summary>Tiles have textures of their own: shared ones would leave a seam.</summary>
    private const int Smallest = 1026,
        Largest = 1500;

    public PropPictures Props { get; } = props ?? new(map.Ground.Palettes.Count, painter.PaletteOf);
    public List<(SKRect Area, Baked Picture)> Tiles { get; private set; } = [];

    /// <summary>Shows other tiles from now on.</summary>
    public void Take(List<(SKRect, Baked)> tiles)
    {
        foreach (var (_, picture) in Tiles)
            picture.Drop();
        Tiles = tiles;
    }

    /// <summary>Paints everything, on all cores.</summary>
    public void Paint(float density)
    {
        float sharpness = Math.Clamp(density, 0.4f, 1);
        var area = map.Plan.Frame;
        int columns = CountOf(area.Width * sharpness),
            rows = CountOf(area.Height * sharpness);
        float width = Math.Max(Smallest, MathF.Ceiling(area.Width * sharpness / columns)),
            height = Math.Max(Smallest, MathF.Ceiling(area.Height * sharpness / rows));
        for (int i = 0; i < columns * rows; i++)
        {
            float x = area.Left + i % columns * width / sharpness,
                y = area.Top + i / columns * height / sharpness;
            Tiles.Add((SKRect.Create(x, y, width / sharpness, height / sharpness), new()));
        }
        string? start = ArtBaker.CacheFolder is { } folder ? Keep(folder, $"{sharpness:0.00}") : null;
        var drawings = map
            .Standing.Select(thing => (thing.Part, thing.Tint, thing.Deep))
            .Distinct()
            .Select(key => Props.Of(key.Part, key.Tint, key.Deep))
            .Distinct()
            .ToArray();
        Parallel.Invoke(
            () => Parallel.For(0, Tiles.Count, PaintTile),
            () => Parallel.ForEach(drawings, drawing => drawing.Prepare(density))
        );

        void PaintTile(int i)
        {
            string? file = start == null ? null : $"{start}-{i}.jpg";
            Tiles[i].Picture.Pixels = Tile(Tiles[i].Area, (int)width, (int)height, sharpness, file);
        }
    }

    /// <summary>Draws the ground, which begins at this corner.</summary>
    public void Show(Pen pen, Vector2 corner, Vector4 tint)
    {
        foreach (var (area, tile) in Tiles)
            pen.Show(
                tile,
                Matrix3x2.CreateScale(area.Width / tile.Pixels.Width, area.Height / tile.Pixels.Height)
                    * Matrix3x2.CreateTranslation(corner + new Vector2(area.Left, area.Top)),
                tint
            );
    }

    /// <summary>Gives all textures back.</summary>
    public void Drop()
    {
        foreach (var (_, picture) in Tiles)
            picture.Drop();
        Props.Drop();
    }

    /// <summary>Where its tiles are kept. Those of an older drawing go.</summary>
    private string Keep(string folder, string size)
    {
        string name = $"ground-{map.Ground.Id}-{Text.Fingerprint([map.Plan.Name])[..6]}-",
            own = name + Fingerprint()[..16];
        Kept.Renew(folder, name + "*", own);
        return Path.Combine(folder, $"{own}-{size}");
    }

    private static int CountOf(float pixels) => Math.Max(1, (int)MathF.Ceiling(pixels / Largest));

    private Pixels Tile(SKRect area, int width, int height, float sharpness, string? file)
    {
        if (Photograph.Load(file) is { } kept && (kept.Width, kept.Height) == (width, height))
            return kept;
        var pixels = Pixels.Paint(width, height, canvas =>
        {
            canvas.Scale(sharpness);
            canvas.Translate(-area.Left, -area.Top);
            painter.Paint(canvas);
        });
        if (file != null)
            Photograph.Save(pixels, file);
        return pixels;
    }

    private string Fingerprint() =>
        Text.Fingerprint([
            $"{Format} {map.Ground.Way} {map.Ground.Water}",
            .. map.Ground.Palettes.Select(palette => palette.Fingerprint),
            .. map.Lying.Concat(map.Standing).Select(thing => thing.ToString()),
            map.Ways.ToSvgPathData(),
            map.Woods.ToSvgPathData(),
            map.Cliffs.ToSvgPathData(),
            map.Water.ToSvgPathData(),
            .. map
                .Lying.Concat(map.Standing)
                .Select(thing => thing.Part)
                .Distinct()
                .Select(part => ArtBaker.Book.Parts[part].Fingerprint),
        ]);
}
