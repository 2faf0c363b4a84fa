/*
 * Plays out a draw that Summer1Wheel.Turn has already settled; nothing here picks the prize. A
 * button hands the resulting Spun to Play, which aims Turning at its field. Each Tick then steps
 * the turn and, once the wheel has stood for a moment, opens the reward popup and drops the
 * result. One Turning lives as long as the window, while each Build makes a new Wheel that reads
 * the shared angle to place fields, pegs and tongue.
 */
using Emberhold.Shared;
using Emberhold.UserData;
using SkiaSharp;

namespace Emberhold.Events.Boards;

/// <summary>The wheel of Midsummer: it turns, ticks, slows down and stops at what was drawn.</summary>
[View(ScreenIds.summer_1_spin_modal)]
public sealed class Summer1WheelModal : BoardView
{
    private const float Shines = 0.9f;

    private readonly Turning turning = new(Summer1Wheel.Fields.Length);
    private Spun? result;
    /// <summary>
    /// Zero means that the stop hasn't been noticed yet, so Play must reset it or the next stop
    /// would have no sound and no pause.
    /// </summary>
    private double stood;

    protected override bool IsStill => result == null;

    public override Widget Build() =>
        new Stack
        {
            new Page(Title, Square, money: Items.Held(MoneyType.SunCoin))
            {
                Clock(),
                new Wheel([.. Summer1Wheel.Fields.Select(field => field.RewardSpin)], turning).Grow().Aside(),
                Items.Way("ships-wheel", Summer1Wheel.Presents, Refresh),
                new Row { Door("quest", ScreenIds.summer_1_list_quest_modal), Turn(1).Grow(), Turn(10).Grow(1.2f) },
            },
            Cover,
        };

    /// <summary>Turns to where it was decided that it stops, and shows what came.</summary>
    public void Play(Spun spun)
    {
        (result, stood) = (spun, 0);
        turning.Start(spun.Field);
        Refresh();
    }

    protected override void Hurry() => turning.Stand();

    protected override void Tick()
    {
        // Steps before the check below, so the frame that ends the turn can already start the
        // pause.
        turning.Step();
        if (result == null || turning.IsTurning)
            return;
        if (stood == 0)
        {
            stood = Time.RealNow;
            SoundManager.PlaySound(SoundType.Reward);
        }
        if (Time.RealNow - stood < Shines)
            return;
        PopupUtils.ShowPopupReward(result.Given);
        // Without this the popup would open again on the next Tick; it also makes IsStill true
        // again.
        result = null;
        Refresh();
    }

    private Button Turn(int turns)
    {
        var price = Summer1Wheel.PriceOf(turns);
        return new Button(
            $"{LocalizeUtils.GetText("game_event/summer_1_fortune_spin")} x{turns}",
            turns == 1 ? ButtonKind.Summon : ButtonKind.Act,
            costs: Items.Price(price.MoneyType, price.ResourceNumber)
        )
            .Named($"turn {turns}")
            .Badge(RewardUtils.IsEnough(price))
            .Click(() =>
            {
                // The draw happens before any animation; on null the wheel doesn't move and only
                // the reason is shown.
                if (Summer1Wheel.Turn(turns, out var why) is { } spun)
                    Play(spun);
                else
                    PopupUtils.Explain(why);
            });
    }
}

/// <summary>How the wheel turns. The window keeps it, so it goes on while the window is built anew.</summary>
internal sealed class Turning(int fields)
{
    private const float Seconds = 5.4f,
        Rounds = 4,
        Between = 0.24f;

    private readonly float step = 360f / fields;
    private float from,
        to;
    private double since;
    /// <summary>
    /// The whole part of Pegs at the last step; a change means that a peg has passed the top.
    /// </summary>
    private int pegs;

    /// <summary>In degrees, clockwise.</summary>
    public float Angle { get; private set; }

    public bool IsTurning { get; private set; }

    /// <summary>The field at the top.</summary>
    public int Field => ((int)MathF.Round(-Angle / step) % fields + fields) % fields;

    /// <summary>How far it has come from one peg to the next.</summary>
    public float Way => Pegs - MathF.Floor(Pegs);

    /// <summary>
    /// Pegs sit a quarter step either side of a field's middle, so they are half a step apart. The
    /// 0.5 makes this whole just when one is at the top: with ten fields the first comes at 9
    /// degrees, and 9 / 18 + 0.5 = 1.
    /// </summary>
    private float Pegs => Angle / (step / 2) + 0.5f;

    public void Start(int field)
    {
        // Not always in the very middle: it could have been the next one.
        float stop = -step * field + GameRandom.Looks.Float(-Between, Between) * step / 2;
        // Dropping whole turns keeps the angle small and looks the same.
        from = Angle % 360;
        // The double remainder keeps the last part within 0 to 360, so the wheel only runs
        // forward, by four to five turns. With ten fields, from 0 to the middle of field 3, stop
        // is -108, the remainder 252 and the end 1692, which Field reads back as 3.
        to = from + Rounds * 360 + ((stop - from) % 360 + 360) % 360;
        (since, IsTurning) = (Time.RealNow, true);
    }

    /// <summary>
    /// Only moves the start back, so the next Step lands on the exact end angle; a turn already
    /// past its time is left alone.
    /// </summary>
    public void Stand() => since = Math.Min(since, Time.RealNow - Seconds);

    public void Step()
    {
        if (!IsTurning)
            return;
        float share = Math.Clamp((float)(Time.RealNow - since) / Seconds, 0, 1);
        // Fast at first and slowing to nothing; at share 1 it is exactly the end angle.
        Angle = from + (to - from) * (1 - MathF.Pow(1 - share, 3.4f));
        IsTurning = share < 1;
        int now = (int)MathF.Floor(Pegs);
        if (now != pegs)
            Audio.Play("wheel-tick");
        pegs = now;
    }
}

/// <summary>A wheel with a gift on each field, pegs at its edge and a leather tongue above them.</summary>
internal sealed class Wheel(IReadOnlyList<ResourceDataExtra> gifts, Turning turning) : Widget
{
    private const int Bulbs = 20;
    /// <summary>
    /// Half the wheel's width in the units that At takes; scale turns them into the box's size.
    /// </summary>
    private const float Drawn = 500;

    private static readonly SKColor[] Colours =
    [
        Tint.Find("#FF8A62"),
        Tint.Find("#FFD45E"),
        Tint.Find("#5CCBB8"),
        Tint.Find("#FFF0C9"),
    ];

    private readonly string[] icons = [.. gifts.Select(PathUtils.GetIcon)],
        counts = [.. gifts.Select(gift => gift.ResourceNumber > 1 ? Texts.Number(gift.ResourceNumber) : "")];

    protected override bool IsWide => true;

    protected override SKSize Wish(float room) => new(room, room);

    protected override void Paint(Pen pen)
    {
        float radius = Math.Min(Box.Width, Box.Height - 40) / 2,
            scale = radius / Drawn,
            step = 360f / icons.Length;
        Vector2 middle = new(Box.MidX, Box.MidY + 14);
        var state = pen.State;
        pen.Whole("event/wheel-stand", SKRect.Create(middle.X - 420 * scale, middle.Y, 840 * scale, 720 * scale));
        pen.Round(At(0, 0, 1000), radius, Tint.Night.WithAlpha(70), 12);
        for (int i = 0; i < icons.Length; i++)
        {
            Turn(i * step);
            // Drawn for ten fields; others are as wide as they must be.
            pen.Transform(Matrix3x2.CreateScale(MathF.Tan(MathF.PI / icons.Length) / MathF.Tan(MathF.PI / 10), 1, middle));
            pen.Whole(
                "event/wheel-field",
                SKRect.Create(middle.X - 140 * scale, middle.Y - 430 * scale, 280 * scale, 430 * scale),
                Colours[i % Colours.Length]
            );
        }
        // A second pass, so that no neighbouring field is painted over an icon or a peg.
        for (int i = 0; i < icons.Length; i++)
        {
            Turn(i * step);
            pen.Glyph(icons[i], At(0, -296, 150));
            pen.Write(counts[i], Style.Value, At(0, -212, 130), Place.Centre);
            foreach (float side in new[] { -0.25f, 0.25f })
            {
                // Replaces the field's rotation, so the icon and count must be drawn before it.
                Turn((i + side) * step);
                pen.Whole("event/wheel-peg", At(0, -408, 32));
            }
        }
        pen.State = state;
        // An angle of 0 means that it hasn't turned yet; every finished turn ends at 1440 degrees
        // or more.
        if (!turning.IsTurning && turning.Angle != 0)
            Chosen();
        pen.Whole("event/wheel-rim", At(0, 0, 1000));
        for (int i = 0; i < Bulbs; i++)
            Bulb(i);
        // The rays turn the other way at three tenths of the wheel's angle, without the wheel's
        // own rotation added.
        Turn(turning.Angle * -0.3f, alone: true);
        pen.Whole("event/wheel-rays", At(0, 0, 300));
        pen.State = state;
        pen.Whole("event/wheel-sun", At(0, 0, 206));
        // Hinged near its top; the minus swings the lower end to the right, the way the pegs pass
        // beneath it.
        pen.Transform(Matrix3x2.CreateRotation(-Push() * MathF.PI / 180, new(middle.X, middle.Y - 474 * scale)));
        pen.Whole("event/wheel-tongue", SKRect.Create(middle.X - 50 * scale, middle.Y - 514 * scale, 100 * scale, 160 * scale));
        pen.State = state;

        SKRect At(float x, float y, float size) =>
            SKRect.Create(middle.X + (x - size / 2) * scale, middle.Y + (y - size / 2) * scale, size * scale, size * scale);

        void Turn(float degrees, bool alone = false)
        {
            // Starts again from the saved state, so rotations don't add up from one call to the
            // next.
            pen.State = state;
            pen.Transform(Matrix3x2.CreateRotation((degrees + (alone ? 0 : turning.Angle)) * MathF.PI / 180, middle));
        }

        // The others step back, and what was won shines.
        void Chosen()
        {
            float shine = 0.5f + 0.5f * MathF.Sin((float)Time.RealNow * 9);
            Turn(turning.Field * step);
            pen.Round(At(0, -296, 190), 95 * scale, Tint.Cream.WithAlpha((byte)(110 + 90 * shine)), 16);
            pen.Transform(Matrix3x2.CreateScale(1.16f + 0.06f * shine, new Vector2(middle.X, middle.Y - 296 * scale)));
            pen.Glyph(icons[turning.Field], At(0, -296, 150));
            pen.Write(counts[turning.Field], Style.Value, At(0, -212, 130), Place.Centre);
            pen.State = state;
        }

        void Bulb(int i)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / Bulbs);
            // While turning, every fourth bulb is lit and the light runs against the wheel; at
            // rest every second one, swapping 1.6 times a second. Twenty divides by both, so the
            // pattern closes round the rim.
            bool isLit = (i + (int)(Time.RealNow * (turning.IsTurning ? 14 : 1.6))) % (turning.IsTurning ? 4 : 2) == 0;
            if (isLit)
                pen.Round(At(sin * 464, -cos * 464, 74), 37 * scale, Tint.Cream.WithAlpha(150), 11);
            pen.Whole("event/wheel-bulb", At(sin * 464, -cos * 464, 36), isLit ? Tint.Find("#FFF3B8") : Tint.Find("#E2953A"));
        }
    }

    /// <summary>Each peg bends the tongue until it slips off.</summary>
    private float Push()
    {
        // From 0.78 on, the coming peg lifts the tongue, to 15 degrees at 0.89 and 30 at 1; then
        // it swings out from 30. A stopped wheel rests between about 0.26 and 0.74, so there the
        // tongue hangs straight.
        float way = turning.Way;
        return way > 0.78f ? (way - 0.78f) / 0.22f * 30
            : turning.IsTurning ? 30 * MathF.Cos(way * 34) * MathF.Exp(-way * 11)
            : 0;
    }
}
