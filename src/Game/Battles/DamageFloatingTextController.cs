using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>Numbers that rise from whoever is hurt or healed. They are drawn by one thing, so that a crowd of them costs little.</summary>
public sealed class DamageFloatingTextController : Visual
{
    private const float Seconds = 0.8f;

    /// <summary>More would be a cloud that nobody reads: the newest count.</summary>
    private const int Most = 20;

    private const float Whisper = 0.1f;

    private static DamageFloatingTextController? instance;
    private readonly List<Line> lines = [];
    private float loudest;
    private double heard;

    private readonly record struct Line(string Text, Vector2 Place, SKColor Colour, Style Style, double Since, float Size);

    /// <summary>Where a number goes when others still stand over the same unit, in pixels.</summary>
    private static readonly Vector2[] Lanes =
    [
        new(0, 0),
        new(-74, 16),
        new(74, 16),
        new(-38, 62),
        new(40, 62),
        new(0, 104),
        new(-80, 104),
        new(80, 104),
    ];

    private const float Fresh = 0.45f;

    public DamageFloatingTextController() => Order = 110;

    /// <summary>None where there is no battle.</summary>
    public static DamageFloatingTextController? Instance => instance.Exists() ? instance : null;

    protected override float Reach => 100_000;

    protected override void Created() => instance = this;

    /// <param name="type">What kind of damage it was.</param>
    public void Show(string kind, float value, Vector2 place, DamageType type = DamageType.NONE)
    {
        value = MathF.Floor(value);
        // A fight that nobody sees does without them.
        if (value < 1 || Ui.Paper == null)
            return;
        float loudness = Loudness(value);
        // Two teams who all strike at once would hide each other behind what hardly counts.
        if (Battle.ModeCanAutoPlay && value < loudest * Whisper)
            return;
        if (lines.Count == Most)
            lines.RemoveAt(0);
        // Only these stand out. What burns on and on would hide faces behind gold.
        bool isCrit = kind == "damage_crit_text",
            isGain = kind is "heal_text" or "bonus_text";
        var colour = kind switch
        {
            "heal_text" => Tint.Good,
            "bonus_text" => Tint.Gold,
            "damage_text_normal" => Tint.Bad,
            _ when isCrit => Tint.Gold,
            _ when type == DamageType.MAGIC => Tint.Quiet,
            _ => Tint.White,
        };
        foreach (var lane in Lanes)
        {
            var spot = place + lane / Stage.Pixels;
            if (
                lines.Exists(line =>
                    Time.Now - line.Since < Fresh
                    && MathF.Abs(line.Place.X - spot.X) < 0.62f
                    && MathF.Abs(line.Place.Y - spot.Y) < 0.34f
                )
            )
                continue;
            place = spot;
            break;
        }
        lines.Add(
            new(
                isGain ? "+" + Texts.Number(value) : Texts.Number(value),
                place,
                colour,
                isCrit ? Style.Title : Style.Value,
                Time.Now,
                (
                    isCrit ? 1.1f
                    : kind == "damage_text_normal" || isGain ? 0.85f
                    : 1
                ) * loudness
            )
        );
    }

    /// <summary>What is little beside the greatest hit of the last moments is written small.</summary>
    private float Loudness(float value)
    {
        loudest = Math.Max(value, loudest * MathF.Pow(0.8f, (float)(Time.Now - heard)));
        heard = Time.Now;
        return 0.62f + 0.38f * MathF.Sqrt(value / loudest);
    }

    protected override void Draw(Pen pen)
    {
        lines.RemoveAll(static line => Time.Now - line.Since > Seconds);
        var origin = Owner.WorldPosition;
        foreach (var line in lines)
        {
            float share = (float)(Time.Now - line.Since) / Seconds;
            var at = (line.Place - origin) * Stage.Pixels;
            var state = pen.State;
            pen.Fade(Math.Min(1, 3 * (1 - share)));
            // It jumps out, settles, hangs a moment and drifts off.
            float grown =
                share < 0.08f ? 0.5f + 13.75f * share
                : share < 0.22f ? 1.6f - (share - 0.08f) * 4.3f
                : 1;
            pen.Transform(
                Matrix3x2.CreateScale(line.Size * grown) * Matrix3x2.CreateTranslation(at.X, -at.Y - 46 * Ease.OutCubic.At(share))
            );
            pen.Write(line.Text, line.Style, SKRect.Create(-150, -40, 300, 80), Place.Centre, line.Colour);
            pen.State = state;
        }
    }
}
