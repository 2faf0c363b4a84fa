using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>Numbers that rise from whoever is hurt or healed. They are drawn by one thing, so that a crowd of them costs little.</summary>
public sealed class DamageFloatingTextController : Visual
{
    private const float Seconds = 0.8f,
        Fading = 0.25f;

    /// <summary>More would be a cloud that nobody reads: the newest count.</summary>
    private const int Most = 20;

    private const float Whisper = 0.1f;

    /// <summary>What somebody loses within so many seconds is one number: ten who strike him at once leave ten otherwise.</summary>
    private const float Together = 0.5f;

    private static DamageFloatingTextController? instance;
    private readonly List<Line> lines = [];
    private float loudest;
    private double heard;

    private readonly record struct Line(
        CharacterModel? Whose,
        bool IsGain,
        bool IsCrit,
        float Value,
        TextBlock Text,
        Vector2 Place,
        SKColor Colour,
        double Since,
        double Last,
        float Size
    )
    {
        public Vector2 Room => new Vector2(Text.Width, Text.Style.Size) * Size;
    }

    /// <summary>Where a number goes when others still stand there, in pixels: the nearest place that is free.</summary>
    private static readonly Vector2[] Lanes =
    [
        new(0, 0),
        new(-70, 8),
        new(70, 8),
        new(0, 40),
        new(-70, 48),
        new(70, 48),
        new(0, 80),
        new(-70, 88),
        new(70, 88),
        new(-140, 30),
        new(140, 30),
        new(0, 120),
    ];

    public DamageFloatingTextController() => Order = 110;

    /// <summary>None where there is no battle.</summary>
    public static DamageFloatingTextController? Instance => instance.Exists() ? instance : null;

    protected override float Reach => 100_000;

    protected override void Created() => instance = this;

    /// <param name="type">What kind of damage it was.</param>
    /// <param name="whose">Who lost or gained it, if it was somebody.</param>
    public void Show(string kind, float value, Vector2 place, DamageType type = DamageType.NONE, CharacterModel? whose = null)
    {
        value = MathF.Floor(value);
        // A fight that nobody sees does without them, and so does whoever fights beside the screen.
        var view = Camera.Instance.View;
        if (value < 1 || Ui.Paper == null || place.X < view.Left || place.X > view.Right)
            return;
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
        double since = Time.Now;
        int same = whose == null ? -1 : FindFresh(whose, isGain);
        if (same >= 0)
        {
            var before = lines[same];
            // The greater part says what it was, and a critical hit always.
            if (before.IsCrit || (!isCrit && value < before.Value))
                (isCrit, colour) = (before.IsCrit, before.Colour);
            (value, place, since) = (value + before.Value, before.Place, before.Since);
        }
        // Two teams who all strike at once would hide each other behind what hardly counts.
        else if (Battle.ModeCanAutoPlay && value < Loudest * Whisper)
            return;
        string text = isGain ? "+" + Texts.Number(value) : Texts.Number(value);
        Line line = new(
            whose,
            isGain,
            isCrit,
            value,
            TextBlock.Of(text, isCrit ? Style.Title : Style.Value, 300),
            place,
            colour,
            since,
            Time.Now,
            (kind == "damage_text_normal" || isGain || isCrit ? 0.85f : 1) * Loudness(value)
        );
        if (same >= 0)
        {
            lines[same] = line;
            return;
        }
        if (lines.Count == Most)
            lines.RemoveAt(0);
        lines.Add(line with { Place = FreePlace(line) });
    }

    /// <summary>The number that a further loss or gain goes into.</summary>
    private int FindFresh(CharacterModel whose, bool isGain)
    {
        for (int i = lines.Count - 1; i >= 0; i--)
            if (lines[i].Whose == whose && lines[i].IsGain == isGain && Time.Now - lines[i].Since < Together)
                return i;
        return -1;
    }

    private Vector2 FreePlace(Line next)
    {
        foreach (var lane in Lanes)
        {
            var place = Whole(next.Place + lane / Stage.Pixels);
            if (!lines.Exists(line => Covers(line, place)))
                return place;
        }
        return Whole(next.Place);

        // What the edge of the screen cuts off makes another number of it.
        Vector2 Whole(Vector2 place) => place + new Vector2(Camera.Instance.Aside(place, next.Room.X / Stage.Pixels), 0);

        bool Covers(Line line, Vector2 place)
        {
            var (apart, room) = (Vector2.Abs(line.Place - place) * Stage.Pixels, (line.Room + next.Room) / 2);
            return apart.X < room.X && apart.Y < room.Y && Time.Now - line.Last < Seconds - Fading;
        }
    }

    /// <summary>The greatest hit of the last moments; it is forgotten little by little.</summary>
    private float Loudest => loudest * MathF.Pow(0.8f, (float)(Time.Now - heard));

    /// <summary>What is little beside the greatest hit of the last moments is written small.</summary>
    private float Loudness(float value)
    {
        (loudest, heard) = (Math.Max(value, Loudest), Time.Now);
        return 0.62f + 0.38f * MathF.Sqrt(value / loudest);
    }

    protected override void Draw(Pen pen)
    {
        lines.RemoveAll(static line => Time.Now - line.Last > Seconds);
        var origin = Owner.WorldPosition;
        foreach (var line in lines)
        {
            float share = (float)(Time.Now - line.Since) / Seconds,
                left = Seconds - (float)(Time.Now - line.Last);
            var at = (line.Place - origin) * Stage.Pixels;
            var state = pen.State;
            pen.Fade(Math.Min(1, left / Fading));
            // It jumps out, settles, hangs a moment and drifts off.
            float grown =
                share < 0.08f ? 0.5f + 13.75f * share
                : share < 0.22f ? 1.6f - (share - 0.08f) * 4.3f
                : 1;
            pen.Transform(
                Matrix3x2.CreateScale(line.Size * grown)
                    * Matrix3x2.CreateTranslation(at.X, -at.Y - 46 * Ease.OutCubic.At(Math.Min(share, 1)))
            );
            pen.Write(line.Text, SKRect.Create(-150, -40, 300, 80), Place.Centre, line.Colour);
            pen.State = state;
        }
    }
}
