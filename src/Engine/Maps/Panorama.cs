using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// A map that is only looked at: a picture as wide as the window and as long as the map, behind signs to
/// tap. Workers paint it when it is first seen, and it fades in; or before, and it stands there at once.
/// </summary>
public sealed class Panorama
{
    private const float FadesIn = 0.35f,
        Melts = 130;

    private readonly string name;
    private readonly Lifetime lifetime;
    private readonly Ground ground;
    private readonly MapPlan plan;
    private readonly Weather weather;
    private Picture? picture;
    private float painted;
    private double since = double.NegativeInfinity;
    private Task work = Task.CompletedTask;

    private Panorama(string name, string? mood, MapPlan plan, Lifetime lifetime)
    {
        (this.name, this.plan, this.lifetime) = (name, plan, lifetime);
        var grounds = ArtBaker.Book.Grounds;
        ground = mood == null ? grounds[plan.Ground] : grounds[plan.Ground, mood];
        weather = Weather.Of(ground);
        lifetime.OnEnd(() => picture?.Pictures.Drop());
    }

    /// <summary>Workers lay out the map: a whole land takes longer than a frame. Without a window it is done at once.</summary>
    /// <param name="name">As <see cref="GameMap.Load"/> takes it.</param>
    /// <param name="mood">A ground whose light and weather it has instead of its own.</param>
    /// <param name="lifetime">Its pictures go with it.</param>
    public static async Task<Panorama> Open(string name, string? mood, Lifetime lifetime)
    {
        MapPlan LayOut() => new(GameMap.Read(name));
        return new(name, mood, Ui.Paper == null ? LayOut() : await Task.Run(LayOut), lifetime);
    }

    public float Height => plan.Area.Height;

    /// <summary>Where a letter of the drawing stands, from its upper left corner.</summary>
    public SKPoint this[char letter] => plan[letter];

    public bool IsWater(SKPoint at) => plan.IsWater(at);

    /// <summary>Paints it for the window as it is. Without a window there is nothing to paint.</summary>
    /// <param name="beyond">How much of it lies outside the window.</param>
    public Task Prepare(float beyond = 0)
    {
        if (Ui.Paper != null && Ui.Size.Width + beyond > painted)
            work = Paint(Ui.Size.Width + beyond, isSeen: false);
        return work;
    }

    /// <param name="joins">Another land lies above and below it.</param>
    public Widget Land(bool joins = false) => new Drawing((pen, box) => Draw(pen, box, joins)).Size(height: Height);

    /// <summary>What falls and floats before it, wherever it has been slid to.</summary>
    public Widget Air() =>
        new Drawing((pen, box) => weather.Fall(pen, new(box.Left, box.Top), box.Size, (float)Time.RealNow, default)).At(
            Place.Fill
        );

    private void Draw(Pen pen, SKRect box, bool joins)
    {
        if (pen.Paper == null)
            return;
        if (box.Width > painted)
            (work = Paint(box.Width, isSeen: true)).Forget();
        var state = pen.State;
        // It melts into the land behind it.
        if (joins)
            pen.Within(new(box.Left, box.Top - Melts, box.Right, box.Bottom), across: false, Melts, 0);
        pen.Round(
            new(box.Left, box.Top - (joins ? Melts : 0), box.Right, box.Bottom),
            0,
            Shaded(ground.Palettes[0]["grass"].Base)
        );
        if (picture is not { } all)
        {
            pen.State = state;
            return;
        }
        var shade =
            new Vector4(Daylight.LightOf(ground.Light.Shade), 1) * Math.Clamp((float)(Time.RealNow - since) / FadesIn, 0, 1);
        var corner = new Vector2(box.MidX - plan.Area.MidX, box.Top);
        all.Pictures.Show(pen, corner, shade);
        pen.State = state;
        foreach (var (look, foot, scale) in all.Things)
        {
            var at = corner + foot;
            var (left, top) = (at.X + look.Box.Left * scale, at.Y + look.Box.Top * scale);
            var place = SKRect.Create(left, top, look.Box.Width * scale, look.Box.Height * scale);
            if (joins && (foot.Y < 0 || foot.Y > Height) || !pen.Sees(place))
                continue;
            look.Show(pen, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(at), shade);
        }
        foreach (var lamp in all.Lamps)
        {
            if (joins && (lamp.At.Y < lamp.Reach / 2 || lamp.At.Y > Height))
                continue;
            var at = corner + new Vector2(lamp.At.X, lamp.At.Y);
            if (pen.Sees(SKRect.Create(at.X - lamp.Reach, at.Y - lamp.Reach, 2 * lamp.Reach, 2 * lamp.Reach)))
                Daylight.Glow.Show(
                    pen,
                    Matrix3x2.CreateScale(lamp.Reach * 0.008f) * Matrix3x2.CreateTranslation(at),
                    new(Daylight.LightOf(lamp.Colour) * 0.3f, 0)
                );
        }
    }

    private SKColor Shaded(SKColor colour)
    {
        var shade = ground.Light.Shade;
        return new(
            (byte)(colour.Red * shade.Red / 255),
            (byte)(colour.Green * shade.Green / 255),
            (byte)(colour.Blue * shade.Blue / 255)
        );
    }

    /// <summary>A window that grows wider sees more of it.</summary>
    private async Task Paint(float width, bool isSeen)
    {
        painted = width;
        float density = Ui.Density * Stage.Richness;
        var fresh = await Task.Run(() =>
        {
            var wide = new MapGround(ArtBaker.Book, ground, new(GameMap.Read(name), new(width, 0)));
            GroundPainter painter = new(ArtBaker.Book, wide);
            MapPictures pictures = new(wide, painter);
            pictures.Paint(density);
            return new Picture(
                pictures,
                [
                    .. wide.Standing.Select(thing =>
                        (pictures.Props.Of(thing.Part, thing.Tint, thing.Deep), new Vector2(thing.At.X, thing.At.Y), thing.Scale)
                    ),
                ],
                ground.Light.Shade == SKColors.White ? [] : [.. painter.Lamps()]
            );
        });
        if (lifetime.IsOver || width < painted)
        {
            fresh.Pictures.Drop();
            return;
        }
        if (picture == null && isSeen)
            since = Time.RealNow;
        picture?.Pictures.Drop();
        picture = fresh;
    }

    /// <param name="Things">All that stands there, from back to front.</param>
    /// <param name="Lamps">What shines where it is dark.</param>
    private sealed record Picture(MapPictures Pictures, (Painted Look, Vector2 Foot, float Scale)[] Things, Lamp[] Lamps);
}
