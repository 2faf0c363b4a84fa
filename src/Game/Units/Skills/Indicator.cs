using Emberhold.Units.Views;
using SkiaSharp;

namespace Emberhold.Units.Skills;

/// <summary>
/// The warning on the ground where a blow is about to land: its outline fills up until that moment. It
/// goes when its time is over or the lifetime ends, whichever comes first: give it that of the cast.
/// </summary>
public static class Indicator
{
    public static void Circle(CharacterModel by, Vector2 place, float radius, float seconds, Lifetime lifetime)
    {
        string name = by.TeamType == TeamType.Ally ? "aim-circle" : "warn-circle";
        if (seconds <= 0 || lifetime.IsOver || StatusVfx.Play(by, name, place, radius) is not { } effect)
            return;
        effect.Speed = effect.Seconds / seconds;
        lifetime.OnEnd(effect.Stop);
    }

    /// <summary>From a place into a direction, as long as that is.</summary>
    public static void Rect(Vector2 from, Vector2 way, float width, float seconds, Lifetime lifetime) =>
        Show(
            from,
            way,
            way.Length(),
            width,
            isLong: true,
            "warn-box",
            static (canvas, paint) => canvas.DrawRoundRect(SKRect.Create(0, -50, 100, 100), 3, 3, paint),
            seconds,
            lifetime
        );

    /// <summary>A third of a circle, as wide as it is long.</summary>
    public static void Sector(Vector2 from, Vector2 way, float seconds, Lifetime lifetime) =>
        Show(
            from,
            way,
            way.Length(),
            way.Length(),
            isLong: false,
            "warn-sector",
            static (canvas, paint) => canvas.DrawArc(SKRect.Create(-100, -100, 200, 200), -60, 120, true, paint),
            seconds,
            lifetime
        );

    private static void Show(
        Vector2 from,
        Vector2 way,
        float length,
        float width,
        bool isLong,
        string name,
        Action<SKCanvas, SKPaint> shape,
        float seconds,
        Lifetime lifetime
    )
    {
        if (seconds <= 0 || lifetime.IsOver || Ui.Paper == null)
            return;
        SceneObject thing = new(name)
        {
            Position = from,
            Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI,
            Scale = new(length, width),
        };
        thing.Add(new Warning(name, shape, isLong, seconds));
        thing.Parent = Scene.Root;
        lifetime.OnEnd(thing.Destroy);
    }

    /// <summary>One unit long and wide; its object stretches it.</summary>
    private sealed class Warning : Visual
    {
        private readonly string name;
        private readonly Action<SKCanvas, SKPaint> shape;
        private readonly bool isLong;
        private readonly float seconds;
        private float age;

        public Warning(string name, Action<SKCanvas, SKPaint> shape, bool isLong, float seconds)
        {
            this.name = name;
            this.shape = shape;
            this.isLong = isLong;
            this.seconds = seconds;
            Order = -50;
        }

        protected override float Reach => 1500;

        protected override void Frame()
        {
            if ((age += Time.Delta) >= seconds)
                Owner.Destroy();
        }

        protected override void Draw(Pen pen)
        {
            var place = Owner.WorldMatrix;
            // Upwards in the world is downwards on the screen.
            pen.Transform(new(place.M11, -place.M12, -place.M21, place.M22, 0, 0));
            Paint(pen, "-edge", 60, 230);
            float done = Math.Min(age / seconds, 1);
            pen.Transform(Matrix3x2.CreateScale(done, isLong ? 1 : done));
            Paint(pen, "-fill", 110, 0);
        }

        private void Paint(Pen pen, string part, byte fill, byte edge) =>
            pen.Paint(
                name + part,
                SKRect.Create(-104, -104, 208, 208),
                (canvas, box) =>
                {
                    canvas.Translate(box.MidX, box.MidY);
                    using SKPaint paint = new() { IsAntialias = true, Color = new(235, 50, 40, fill) };
                    shape(canvas, paint);
                    if (edge == 0)
                        return;
                    (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 2, new(255, 120, 90, edge));
                    shape(canvas, paint);
                },
                fineness: 3
            );
    }
}
