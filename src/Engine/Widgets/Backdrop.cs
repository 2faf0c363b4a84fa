/*
 * Paints a glow with a fan of pale rays, both from one middle. Night is the same painting in a
 * fixed colour, so a change to Rays changes both. The drawing scales with the height of the box,
 * and its colours derive from the one given.
 */
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>What stands behind a page.</summary>
public static class Backdrop
{
    /// <summary>The plain indigo evening: lists, shops, settings.</summary>
    public static Painting Night() => Rays(SKColor.Parse("#3D3A8C"), 0.35f);

    /// <summary>Light behind one who matters, in the colour of their rarity or element.</summary>
    public static Painting Rays(SKColor colour, float height = 0.3f) =>
        new(
            $"rays {colour} {height}",
            (canvas, box) =>
            {
                var tones = Tones.Of(colour);
                // The height is a share from the top: 0.3 puts the light 30% of the way down.
                var middle = new SKPoint(box.MidX, box.Top + box.Height * height);
                // Past the radius of 0.75 heights, Clamp carries on the darkest tone into the
                // corners. Dithering hides bands in so slow a gradient.
                using var glow = new SKPaint
                {
                    Shader = SKShader.CreateRadialGradient(
                        middle,
                        box.Height * 0.75f,
                        [tones.Light.Mix(colour, 0.35f), colour, tones.Deep, tones.Deep.Mix(Tint.Night, 0.65f)],
                        [0, 0.28f, 0.66f, 1],
                        SKShaderTileMode.Clamp
                    ),
                    IsDither = true,
                };
                canvas.DrawRect(box, glow);
                using var rays = new SKPathBuilder();
                SKPoint Far(float angle) => middle + new SKPoint(MathF.Cos(angle) * box.Height, MathF.Sin(angle) * box.Height);
                // Fourteen triangles, one each 0.45 radians and 0.2 wide, so the gaps are a little
                // wider than the rays. The loop ends before a fifteenth could cover the first.
                for (float angle = 0.1f; angle < MathF.Tau; angle += MathF.Tau / 14)
                    rays.AddPoly([middle, Far(angle), Far(angle + 0.2f)], close: true);
                using var path = rays.Detach();
                // White fades out at 0.6 heights, well before the far edges of the triangles at a
                // full height, so those edges aren't seen.
                using var light = new SKPaint
                {
                    IsAntialias = true,
                    Shader = SKShader.CreateRadialGradient(
                        middle,
                        box.Height * 0.6f,
                        [SKColors.White.WithAlpha(41), SKColors.White.WithAlpha(0)],
                        SKShaderTileMode.Clamp
                    ),
                };
                canvas.DrawPath(path, light);
            },
            fineness: 0.5f
        );
}
