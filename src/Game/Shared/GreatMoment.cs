using SkiaSharp;

namespace Emberhold.Shared;

/// <summary>
/// What a player should remember has the screen for itself, and happens beat by beat: a star
/// falls, a house stands there. A tap shows the last beat at once, another one goes on:
/// not the second one of a double click, which would take it away unseen.
/// </summary>
/// <param name="beats">How many seconds each takes. After them comes the last one, which stays.</param>
public abstract class GreatMoment(params float[] beats) : View
{
    /// <summary>How wide it is where it happens, and what stays free at the edges of a wide window.</summary>
    private const float Middle = 760,
        Margin = 36;

    private int turn;

    /// <summary>What happens now, from 0.</summary>
    protected int Beat { get; private set; }

    protected bool IsTold => Beat == beats.Length;

    public override bool IsFullScreen => true;

    /// <summary>Where it happens.</summary>
    protected abstract Widget Setting { get; }

    protected abstract string Title { get; }

    /// <summary>Below the title from the beginning.</summary>
    protected virtual Widget? Crown => null;

    /// <summary>What stands below at the end.</summary>
    protected abstract IEnumerable<Widget?> Gains { get; }

    public override Widget Build() =>
        new Stack
        {
            Setting.At(Place.Fill),
            First(new(Frame.Edge, gap: 18, centred: true) { new Space().Size(height: 30), new Ribbon(Title), Crown }),
            IsTold ? Last(new(Frame.Edge, gap: 20, centred: true) { Gains, new Label("common/tap_on", Style.Value) }) : null,
        }
            .Switched(IsTold)
            .Click(Next)
            .Silent()
            .Named("moment")
            .At(Place.Fill);

    /// <summary>Words above what happens. In a wide window they stand at its left, and cover none of it.</summary>
    internal static Column First(Column words) =>
        Ui.IsBroad ? words.Size(SideWide).At(Place.Centre, -(Middle + SideWide) / 2) : words.Size(Ui.Wide).At(Place.Top);

    /// <summary>Words below it, or at its right.</summary>
    internal static Column Last(Column words) =>
        Ui.IsBroad
            ? words.Size(SideWide).At(Place.Centre, (Middle + SideWide) / 2)
            : words.Size(Ui.Wide).At(Place.Bottom, 0, -20);

    private static float SideWide => Math.Min(Ui.Wide, (Ui.Size.Width - Middle) / 2 - Margin);

    /// <summary>Light turns slowly behind whoever it is all about.</summary>
    /// <param name="height">Of its middle above the lower edge.</param>
    internal static Drawing Rays(SKColor colour, float height) =>
        new Drawing(
            (pen, box) =>
            {
                const int count = 12;
                const float reach = 1000;
                var (state, middle) = (pen.State, new Vector2(box.MidX, box.Bottom - height));
                var ray = SKRect.Create(middle.X, middle.Y - reach * 0.11f, reach, reach * 0.22f);
                float turned = (float)(Time.RealNow * 0.12 % MathF.Tau);
                for (int i = 0; i < count; i++)
                {
                    pen.Transform(Matrix3x2.CreateRotation(turned + i * MathF.Tau / count, middle));
                    pen.Fade(0.55f);
                    pen.Whole("effect/ray", ray, second: colour);
                    pen.State = state;
                }
                pen.Round(SKRect.Create(middle.X - 300, middle.Y - 300, 600, 600), 300, colour.WithAlpha(150), blur: 110);
            }
        ).At(Place.Fill);

    /// <summary>A beat begins, and its widgets have their places.</summary>
    protected abstract void Began();

    protected override void Entered() => Play().Forget();

    private async Task Play()
    {
        int own = ++turn;
        Began();
        while (!IsTold)
        {
            await Wait.RealSeconds(beats[Beat], Lifetime.Token);
            if (own != turn)
                return;
            Beat++;
            Refresh(Began);
        }
    }

    private void Next()
    {
        if (IsTold)
        {
            Close();
            return;
        }
        turn++;
        Beat = beats.Length;
        Refresh(Began);
    }

    public override void Back() => Next();
}
