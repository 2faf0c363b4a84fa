/*
 * Paints the program's icon as nested rounded squares, an ink rim, a gold rim and a glowing field,
 * with a portrait from the look book on top. Everything is laid out on a 256 grid and scaled to
 * the wanted side.
 */
using SkiaSharp;

namespace Emberhold.Art;

/// <summary>How the program looks among others: one of its people, before the light of the Hearth.</summary>
public static class ProgramIcon
{
    private const string Face = "1";

    public static Pixels Paint(LookBook book, int side) => Pixels.Paint(side, side, canvas =>
        {
            const float radius = 52;
            canvas.Scale(side / 256f);
            SKRect edge = new(6, 6, 250, 250),
                inside = SKRect.Inflate(edge, -10, -10);
            using SKPaint ink = new() { IsAntialias = true, Color = Inks.Interface },
                gold = new() { IsAntialias = true, Color = SKColor.Parse("#FFC93A") };
            // Each inset takes as much off the radius as off the edge, so the rims stay evenly
            // wide around the corners.
            canvas.DrawRoundRect(edge, radius, radius, ink);
            canvas.DrawRoundRect(SKRect.Inflate(edge, -4, -4), radius - 4, radius - 4, gold);
            using var light = SKShader.CreateRadialGradient(
                new(128, 120),
                150,
                [SKColor.Parse("#FFF0B0"), SKColor.Parse("#FFB52E"), SKColor.Parse("#E8432A"), SKColor.Parse("#7A1F3D")],
                [0, 0.35f, 0.75f, 1],
                SKShaderTileMode.Clamp
            );
            using SKPaint glow = new() { IsAntialias = true, Shader = light };
            canvas.DrawRoundRect(inside, radius - 10, radius - 10, glow);
            // Must follow the rims, which it would cut off. The portrait's rectangle reaches 6
            // beyond the field and is trimmed here.
            canvas.ClipRoundRect(new SKRoundRect(inside, radius - 10), antialias: true);
            book.DrawPortrait(canvas, Face, SKRect.Inflate(inside, 6, 6));
        });
}
