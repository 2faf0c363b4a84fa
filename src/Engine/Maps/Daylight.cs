/*
 * Works out light as a net of colours half a world unit apart and multiplies it over the visible
 * part of a map. Settle computes the light that stays put for the whole map, on the first Draw and
 * whenever the count of prop changes differs. Each Draw copies the visible part into a reused net,
 * brightens it around units and effects, dims it, then lays it over the picture; in dark places
 * lamp glows follow. These steps share left, low, wide and high, which must describe the same net.
 */
using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// The light of a map, multiplied with all that stands in it: the shade of the place,
/// lamps that brighten it, a little light around units and effects, the shadows of passing
/// clouds, and darker corners. It is a net of points whose colours melt into each other.
/// </summary>
internal sealed class Daylight : Visual
{
    private const float Cell = 0.5f;

    /// <summary>How much further the light of a window reaches on the ground.</summary>
    private const float Thrown = 1.9f;

    /// <summary>Everybody carries a little light into the dark; effects carry more.</summary>
    private static readonly Vector3 Spark = LightOf(SKColor.Parse("#C4B8A4")),
        Flare = new(0.92f);
    private static readonly Vector3 Corner = LightOf(SKColor.Parse("#7C86D0")),
        Beyond = LightOf(SKColor.Parse("#A4ACDC"));

    /// <summary>
    /// A blank texture, so that only the colours of the net's corners count when it is cut into
    /// quads.
    /// </summary>
    private static readonly Baked White = new() { Pixels = Pixels.Paint(8, 8, canvas => canvas.Clear(SKColors.White)) };
    internal static readonly Painted Glow = new(new(-100, -100, 100, 100), 0.64f, canvas =>
    {
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(
                default,
                100,
                [SKColors.White, SKColors.White.WithAlpha(115), SKColors.White.WithAlpha(0)],
                [0, 0.4f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.DrawRect(new(-100, -100, 100, 100), paint);
    });

    private readonly MapScene scene;
    private readonly GameMap map;
    private readonly Vector3 shade;
    /// <summary>
    /// Dark means a shade other than plain white; only then do lamps and carried light matter,
    /// since nothing gets brighter than white.
    /// </summary>
    private readonly bool isDark,
        isSunny;
    /// <summary>
    /// Two points more than whole cells put the last one on or past the edge: a width of 10.3 gives
    /// 22 points, from 0 to 10.5.
    /// </summary>
    private readonly int columns,
        rows;

    /// <summary>What never moves, for the whole map.</summary>
    private readonly Vector3[] still;
    private readonly List<Lamp> lamps = [];
    private Vector3[] net = [];
    /// <summary>
    /// Starts at -1 so that the first Draw differs from a fresh count of 0 and settles the light.
    /// </summary>
    private int changes = -1;

    public Daylight(MapScene scene)
    {
        (this.scene, map) = (scene, scene.Map);
        (Order, SeenOn) = (50, SeenOn.World);
        var light = map.Ground.Ground.Light;
        (shade, isDark, isSunny) = (LightOf(light.Shade), light.Shade != SKColors.White, light.Sun.Alpha > 0);
        (columns, rows) = ((int)(map.Size.X / Cell) + 2, (int)(map.Size.Y / Cell) + 2);
        still = new Vector3[columns * rows];
    }

    protected internal override float Reach => float.PositiveInfinity;

    protected internal override void Draw(Pen pen)
    {
        if (pen.Paper == null)
            return;
        if (changes != map.Pictures.Props.Changes)
            Settle();
        var view = Camera.Instance.View;
        // The view's Top is its lowest y here, as the world counts upwards. Rounding outwards
        // covers the whole view: from 3.2 to 10.1 the points run from 6 to 21, which makes 16.
        int left = (int)MathF.Floor(view.Left / Cell),
            low = (int)MathF.Floor(view.Top / Cell);
        int wide = (int)MathF.Ceiling(view.Right / Cell) - left + 1,
            high = (int)MathF.Ceiling(view.Bottom / Cell) - low + 1;
        // The net only grows, so it may be longer than this view needs. Rows are wide apart, and
        // what lies behind wide * high is stale.
        if (net.Length < wide * high)
            net = new Vector3[wide * high];
        // Points outside the map take the light of the nearest point at its edge.
        for (int y = 0; y < high; y++)
        for (int x = 0; x < wide; x++)
            net[y * wide + x] = still[Math.Clamp(low + y, 0, rows - 1) * columns + Math.Clamp(left + x, 0, columns - 1)];
        // Carried light goes into the net and not into the still light, so it is gone with the
        // next copy. It comes before the dimming, which therefore darkens it too.
        if (isDark && Stage.Richness >= 1)
            Carry(left, low, wide, high);
        Soften(view, left, low, wide, high);
        Lay(pen, left, low, wide, high);
        // Glows come after the net is laid, or it would dim them.
        if (isDark)
            Shine(pen, view);
    }

    /// <summary>Units and effects bring their own light.</summary>
    private void Carry(int left, int low, int wide, int high)
    {
        var shown = Stage.Shown;
        for (int i = 0; i < shown.Count; i++)
        {
            var visual = shown[i];
            var (reach, colour) =
                visual is FigureVisual ? (2.5f, Spark)
                : visual.Order == 0 && visual.Owner.Get<PlayingEffect>() != null ? (2f, Flare)
                : default;
            if (reach > 0)
                Light(net, left, low, wide, high, visual.Owner.WorldPosition + new Vector2(0, 0.8f), reach, colour);
        }
    }

    private static void Light(Vector3[] net, int left, int low, int wide, int high, Vector2 at, float reach, Vector3 colour)
    {
        // Bounds are cut to the net, so a light outside it touches nothing. The square still holds
        // points out of reach, which the distance check skips.
        int fromX = Math.Max(0, (int)MathF.Ceiling((at.X - reach) / Cell) - left),
            toX = Math.Min(wide - 1, (int)((at.X + reach) / Cell) - left);
        int fromY = Math.Max(0, (int)MathF.Ceiling((at.Y - reach) / Cell) - low),
            toY = Math.Min(high - 1, (int)((at.Y + reach) / Cell) - low);
        for (int y = fromY; y <= toY; y++)
        for (int x = fromX; x <= toX; x++)
        {
            float far = Vector2.Distance(new Vector2(left + x, low + y) * Cell, at) / reach;
            if (far >= 1)
                continue;
            // Falls steeply near the light and gently further out. Both lines meet at 0.45 when
            // far is 0.4, and the second ends at 0 when far is 1.
            float strength = far < 0.4f ? 1 - far * 1.375f : 0.75f * (1 - far);
            ref var light = ref net[y * wide + x];
            // Multiplies what is missing to white, so lights add up without passing 1 and their
            // order doesn't matter: 0.4 lit by 0.5 gives 0.7.
            light = Vector3.One - (Vector3.One - light) * (Vector3.One - colour * strength);
        }
    }

    /// <summary>Clouds drift over sunny places, and the corners of the picture are a little darker.</summary>
    private void Soften(SKRect view, int left, int low, int wide, int high)
    {
        float time = (float)Time.Now * 0.12f,
            reach = Math.Max(view.Width, view.Height) * 0.62f;
        var middle = new Vector2(view.MidX, view.MidY);
        for (int y = 0; y < high; y++)
        for (int x = 0; x < wide; x++)
        {
            var at = new Vector2(left + x, low + y) * Cell;
            ref var light = ref net[y * wide + x];
            // For a view 20 wide, reach is 12.4: darkening starts about 7.7 from the middle and is
            // full at 12.4.
            float far = (Vector2.Distance(at, middle) / reach - 0.62f) / 0.38f;
            if (far > 0)
                light *= Vector3.Lerp(Vector3.One, Corner, Math.Min(far, 1));
            // What lies beyond the map is in the shade.
            float beyond = Vector2.Distance(at, Vector2.Clamp(at, Vector2.Zero, map.Size));
            if (beyond > 0)
                light *= Vector3.Lerp(Vector3.One, Beyond, Math.Min(beyond / 5, 1));
            if (!isSunny || Stage.Richness < 1)
                continue;
            // Waves below about 0.29 cast no shadow, those above about 0.71 a full one. Taking the
            // place from the world keeps shadows on the land when the camera moves.
            float cloud = Math.Clamp(Contour.Wave(at.X * 0.16f - time, at.Y * 0.2f + time * 0.3f) * 2.4f - 0.7f, 0, 1);
            light *= Vector3.One - new Vector3(0.13f, 0.1f, 0.03f) * cloud;
        }
    }

    private void Lay(Pen pen, int left, int low, int wide, int high)
    {
        var matrix = pen.State.Matrix;
        // Turns y over, as drawing counts downwards, and scales world units to pixels before the
        // pen's own matrix.
        Corner At(int x, int y) =>
            new(
                Vector2.Transform(new Vector2(left + x, -(low + y)) * (Cell * Stage.Pixels), matrix),
                new(0.5f),
                new(net[y * wide + x], 1)
            );
        pen.Paper!.Multiplies = true;
        for (int y = 0; y < high - 1; y++)
        for (int x = 0; x < wide - 1; x++)
            pen.Cut(At(x, y), At(x + 1, y), At(x + 1, y + 1), At(x, y + 1), White);
        // Has to be set back, or later drawing on this paper would multiply too.
        pen.Paper.Multiplies = false;
    }

    /// <summary>Lamps glow, and breathe a little.</summary>
    private void Shine(Pen pen, SKRect view)
    {
        for (int i = 0; i < lamps.Count; i++)
        {
            var (at, reach, colour) = lamps[i];
            var place = map.ToWorld(at);
            float wide = reach / Stage.Pixels;
            if (
                place.X + wide < view.Left
                || place.X - wide > view.Right
                || place.Y + wide < view.Top
                || place.Y - wide > view.Bottom
            )
                continue;
            // The index gives lamps one of three speeds and a phase of their own, so that they
            // don't pulse together. The strength stays between 0.175 and 0.225.
            float breath = 0.2f + 0.025f * MathF.Sin((float)Time.Now * (2 + i % 3 * 0.7f) + i);
            Glow.Show(
                pen,
                Matrix3x2.CreateScale(reach * 0.006f)
                    * Matrix3x2.CreateTranslation(place.X * Stage.Pixels, -place.Y * Stage.Pixels),
                new(LightOf(colour) * breath, 0)
            );
        }
    }

    private void Settle()
    {
        changes = map.Pictures.Props.Changes;
        lamps.Clear();
        lamps.AddRange(map.Lamps);
        var windows = map.Ground.Ground.Palettes[0]["lamp"].Base;
        foreach (var (spot, prop) in scene.Props)
        {
            // The reverse of ToWorld: lamps are measured in pixels from the top of the map.
            SKPoint foot = new(spot.At.X * Stage.Pixels, (map.Size.Y - spot.At.Y) * Stage.Pixels);
            // Asks for the part that the prop shows now, so a building at another stage gets other
            // lamps.
            foreach (var lamp in Ambience.Lamps(ArtBaker.Book.Parts[prop.Part], foot, prop.Owner.Scale.X, windows))
            {
                lamps.Add(lamp);
                // Windows throw their light on the ground before the house.
                if (prop.Part.StartsWith("building/") && lamp.Colour == windows)
                    lamps.Add(
                        new(new(lamp.At.X, foot.Y + lamp.Reach * 0.35f), lamp.Reach * Thrown, windows.Mix(SKColors.Black, 0.4f))
                    );
            }
        }
        Array.Fill(still, shade);
        if (!isDark)
            return;
        // A reach of at least one cell makes sure that a small lamp inside the map touches a
        // point: none is further than about 0.35 away.
        foreach (var lamp in lamps)
            Light(
                still,
                0,
                0,
                columns,
                rows,
                map.ToWorld(lamp.At),
                Math.Max(lamp.Reach / Stage.Pixels, Cell),
                LightOf(lamp.Colour.Mix(SKColors.White, 0.35f))
            );
    }

    internal static Vector3 LightOf(SKColor colour) => new Vector3(colour.Red, colour.Green, colour.Blue) / 255;
}
