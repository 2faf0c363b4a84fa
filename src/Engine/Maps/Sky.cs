/*
 * Paints the air over a map in screen coordinates, whatever its owner's place. The constructor
 * sets up the pictures from the map's ground: sun, two corners of growth, a glow, and one far and
 * one near flake for each palette. Draw then turns the pen to the screen and lays them from back
 * to front: haze, sun, flakes, growth. No flake is stored; Fall works out each one anew from its
 * index, the time and the camera, with Luck for its fixed traits.
 */
using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>What lies between the eye and a map: haze far away, shafts of sun, weather, and dark growth close by. All of it moves, and none of it is kept.</summary>
internal sealed class Sky : Visual
{
    private const float Margin = 80;
    private static readonly SKRect Screen = SKRect.Create(Ui.Wide, Ui.Tall);

    private readonly Ground ground;
    private readonly Painted sun, leftGrowth, rightGrowth, glow;
    private readonly Painted[] near, far;

    public Sky(GameMap map)
    {
        (ground, Order, SeenOn) = (map.Ground.Ground, 60, SeenOn.World);
        // The callback reads ground, so ground must be set before this.
        Painted Of(SKRect box, float sharpness, Action<Ambience> paint) => new(box, sharpness, canvas => paint(new(canvas, ArtBaker.Book, ground)));
        sun = Of(SKRect.Create(Ui.Wide, Ui.Tall * 0.66f), 0.25f, ambience => ambience.Sun(Screen));
        leftGrowth = Of(new(0, Ui.Tall - 420, 400, Ui.Tall), 0.5f, ambience => ambience.Foreground(Screen));
        rightGrowth = Of(new(Ui.Wide - 400, Ui.Tall - 420, Ui.Wide, Ui.Tall), 0.5f, ambience => ambience.Foreground(Screen));
        glow = new(new(-26, -26, 26, 26), 0.8f, canvas =>
        {
            var colour = Ambience.ColourOf(ArtBaker.Book, ground);
            using var paint = new SKPaint { Shader = SKShader.CreateRadialGradient(default, 26, [colour.WithAlpha(110), colour.WithAlpha(0)], SKShaderTileMode.Clamp) };
            canvas.DrawRect(new(-26, -26, 26, 26), paint);
        });
        // Read at once, so the art book must hold this part before a Sky is made.
        var part = ArtBaker.Book.Parts[ground.Weather.Part];
        Painted Flake(Palette palette, float blur) => new(SKRect.Inflate(part.Box, 9, 9), 1.5f, canvas =>
        {
            using var veil = new SKPaint();
            if (blur > 0) veil.ImageFilter = SKImageFilter.CreateBlur(blur, blur);
            // The blur works on the finished layer, so the marks soften as one shape and not each
            // by itself. The box is 9 wider on all sides to leave room for it.
            canvas.SaveLayer(veil);
            foreach (var (_, mark) in part.Marks) mark.Paint(new Brush(canvas, palette));
            canvas.Restore();
        });
        far = [.. ground.Palettes.Select(palette => Flake(palette, 0))];
        near = [.. ground.Palettes.Select(palette => Flake(palette, 2.4f))];
    }

    protected internal override float Reach => float.PositiveInfinity;

    protected internal override void Draw(Pen pen)
    {
        // From the world's measure to that of the screen.
        var camera = Camera.Instance;
        float scale = camera.Zoom / Stage.Pixels;
        // Undoes the owner's place and the zoom: with the owner at (100, 50) on the screen and a
        // scale of 2, the corner (0, 0) becomes (-50, -25) here.
        pen.Transform(Matrix3x2.CreateTranslation(-camera.ToScreen(Owner.WorldPosition)) * Matrix3x2.CreateScale(1 / scale));

        var size = Ui.Size;
        float time = (float)Time.Now;
        pen.Shade(new(0, 0, size.Width, size.Height * 0.42f), ground.Light.Haze, ground.Light.Haze.WithAlpha(0));
        if (ground.Light.Sun.Alpha > 0)
        {
            float bright = 0.62f + 0.12f * MathF.Sin(time * 0.4f);
            sun.Show(pen, Matrix3x2.CreateScale(size.Width / Ui.Wide, size.Height / Ui.Tall) * Matrix3x2.CreateTranslation(24 * MathF.Sin(time * 0.13f), 0), new(bright, bright, bright, 0));
        }
        Fall(pen, size, time, camera.Position);
        float sway = 5 * MathF.Sin(time * 0.7f);
        // Sway runs from -5 to 5, so this shift stays between -11 and -1 and the picture's edge
        // never comes into view. The right side mirrors it.
        leftGrowth.Show(pen, Matrix3x2.CreateTranslation(sway - 6, size.Height - Ui.Tall + 4), Vector4.One);
        rightGrowth.Show(pen, Matrix3x2.CreateTranslation(size.Width - Ui.Wide + 6 - sway, size.Height - Ui.Tall + 4), Vector4.One);
    }

    /// <summary>Small far away, large and blurred right before the eye. Where each is follows from the time and from where the camera looks.</summary>
    private void Fall(Pen pen, SKSize size, float time, Vector2 eye)
    {
        var weather = ground.Weather;
        // Amount is for a screen of Ui.Wide by Ui.Tall; twice the area gets twice as many.
        int count = (int)(weather.Amount * size.Width * size.Height / (Ui.Wide * Ui.Tall));
        for (int i = 0; i < count; i++)
        {
            bool isNear = i % 9 == 8;
            // Pace grows with size: 0.85 to 1.2 for far ones, 1.5 to 1.9 for near ones.
            float luck = Luck(i, 0), large = weather.Size * (isNear ? 1.8f + 0.8f * luck : 0.5f + 0.7f * luck), pace = 0.6f + 0.5f * large / weather.Size;
            // Near ones pass faster when the camera moves.
            float x = Luck(i, 1) * (size.Width + 2 * Margin) + weather.Drifts * pace * time + weather.Sways * MathF.Sin(time * (0.7f + luck) + i) - eye.X * Stage.Pixels * pace;
            float y = Luck(i, 2) * (size.Height + 2 * Margin) + weather.Falls * pace * time + eye.Y * Stage.Pixels * pace;
            // Wrapping over a margin of 80 on each side hides the jump: at a width of 1000, 1170
            // wraps at 1160 to 10 and lands at -70.
            var at = new Vector2(Around(x, size.Width + 2 * Margin), Around(y, size.Height + 2 * Margin)) - new Vector2(Margin);
            float turn = weather.Turns == 0 ? 0 : (i * 57 + weather.Turns * pace * time * (i % 2 == 0 ? 1 : -1)) * MathF.PI / 180;
            float shine = weather.Glows ? 0.75f + 0.25f * MathF.Sin(time * 2 + i) : 1;
            if (weather.Glows) glow.Show(pen, Matrix3x2.CreateScale(large) * Matrix3x2.CreateTranslation(at), new(shine, shine, shine, 0));
            (isNear ? near : far)[i % far.Length].Show(pen, Matrix3x2.CreateRotation(turn) * Matrix3x2.CreateScale(large) * Matrix3x2.CreateTranslation(at), new(shine * (isNear ? 0.5f : 0.55f + 0.4f * luck)));
        }
    }

    /// <summary>The same chance in every frame.</summary>
    private static float Luck(int i, int kind)
    {
        // Three kinds fit each index: kind 2 of flake 0 gives 3, kind 0 of flake 1 gives 4. A kind
        // 3 would repeat the next flake's kind 0.
        uint mixed = (uint)(i * 3 + kind + 1) * 0x9E3779B1;
        mixed = (mixed ^ mixed >> 15) * 0x85EBCA77;
        mixed = (mixed ^ mixed >> 13) * 0xC2B2AE3D;
        return (mixed ^ mixed >> 16) / (float)uint.MaxValue;
    }

    /// <summary>
    /// Floor, unlike %, also brings negatives into range: -30 around 100 gives 70.
    /// </summary>
    private static float Around(float value, float length) => value - length * MathF.Floor(value / length);
}
