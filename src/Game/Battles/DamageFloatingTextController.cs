using Emberhold.Units;
using SkiaSharp;

namespace Emberhold.Battles;

/// <summary>What a rising number tells.</summary>
public enum NumberKind
{
    /// <summary>A foe was hurt, or a tree.</summary>
    Hit,
    Crit,

    /// <summary>One of the player's side was hurt.</summary>
    Loss,
    Heal,
    Bonus,
}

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
    private readonly List<Number> numbers = [];
    private float loudest;
    private double heard;

    /// <param name="whose">Who lost or gained it, if it was somebody.</param>
    private sealed class Number(CharacterModel? whose, bool isGain)
    {
        private NumberKind kind;
        private DamageType type;

        public float Value { get; private set; }
        public TextBlock Text { get; private set; } = null!;
        public Vector2 Place { get; set; }
        public double Since { get; } = Time.Now;
        public double Last { get; private set; }
        public float Size { get; private set; }

        public Vector2 Room => new Vector2(Text.Width, Text.Style.Size) * Size;

        /// <summary>Only critical hits stand out. What burns on and on would hide faces behind gold.</summary>
        public SKColor Colour =>
            kind switch
            {
                NumberKind.Heal => Tint.Good,
                NumberKind.Bonus or NumberKind.Crit => Tint.Gold,
                NumberKind.Loss => Tint.Bad,
                _ => type == DamageType.MAGIC ? Tint.Quiet : Tint.White,
            };

        /// <summary>Whether a further loss or gain goes into it.</summary>
        public bool Takes(CharacterModel? from, bool gain) =>
            from != null && from == whose && gain == isGain && Time.Now - Since < Together;

        public void Add(NumberKind more, DamageType by, float value, float loudness)
        {
            // The greater part says what it was, and a critical hit always.
            if (kind != NumberKind.Crit && (more == NumberKind.Crit || value >= Value))
                (kind, type) = (more, by);
            (Value, Last) = (Value + value, Time.Now);
            string text = isGain ? "+" + Texts.Number(Value) : Texts.Number(Value);
            Text = TextBlock.Of(text, kind == NumberKind.Crit ? Style.Title : Style.Value, 300);
            Size = (kind == NumberKind.Hit ? 1 : 0.85f) * loudness;
        }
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
    public void Show(NumberKind kind, float value, Vector2 place, DamageType type = DamageType.NONE, CharacterModel? whose = null)
    {
        value = MathF.Floor(value);
        // A fight that nobody sees does without them, and so does whoever fights beside the screen.
        var view = Camera.Instance.View;
        if (value < 1 || Ui.Paper == null || place.X < view.Left || place.X > view.Right)
            return;
        bool isGain = kind is NumberKind.Heal or NumberKind.Bonus;
        for (int i = numbers.Count - 1; i >= 0; i--)
            if (numbers[i] is var fresh && fresh.Takes(whose, isGain))
            {
                fresh.Add(kind, type, value, Loudness(fresh.Value + value));
                return;
            }
        // Two teams who all strike at once would hide each other behind what hardly counts.
        if (Battle.ModeCanAutoPlay && value < Loudest * Whisper)
            return;
        Number next = new(whose, isGain) { Place = place };
        next.Add(kind, type, value, Loudness(value));
        if (numbers.Count == Most)
            numbers.RemoveAt(0);
        next.Place = FreePlace(next);
        numbers.Add(next);
    }

    private Vector2 FreePlace(Number next)
    {
        foreach (var lane in Lanes)
        {
            var place = Whole(next.Place + lane / Stage.Pixels);
            if (!numbers.Exists(number => Covers(number, place)))
                return place;
        }
        return Whole(next.Place);

        // What the edge of the screen cuts off makes another number of it.
        Vector2 Whole(Vector2 place) => place + new Vector2(Camera.Instance.Aside(place, next.Room.X / Stage.Pixels), 0);

        bool Covers(Number number, Vector2 place)
        {
            var (apart, room) = (Vector2.Abs(number.Place - place) * Stage.Pixels, (number.Room + next.Room) / 2);
            return apart.X < room.X && apart.Y < room.Y && Time.Now - number.Last < Seconds - Fading;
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
        numbers.RemoveAll(static number => Time.Now - number.Last > Seconds);
        var origin = Owner.WorldPosition;
        foreach (var number in numbers)
        {
            float share = (float)(Time.Now - number.Since) / Seconds,
                left = Seconds - (float)(Time.Now - number.Last);
            var at = (number.Place - origin) * Stage.Pixels;
            var state = pen.State;
            pen.Fade(Math.Min(1, left / Fading));
            // It jumps out, settles, hangs a moment and drifts off.
            float grown =
                share < 0.08f ? 0.5f + 13.75f * share
                : share < 0.22f ? 1.6f - (share - 0.08f) * 4.3f
                : 1;
            pen.Transform(
                Matrix3x2.CreateScale(number.Size * grown)
                    * Matrix3x2.CreateTranslation(at.X, -at.Y - 46 * Ease.OutCubic.At(Math.Min(share, 1)))
            );
            pen.Write(number.Text, SKRect.Create(-150, -40, 300, 80), Place.Centre, number.Colour);
            pen.State = state;
        }
    }
}
