using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Plays effects by name, in the world and on screens. They end by
/// themselves; loops go on until they are stopped or their object is gone.
/// </summary>
public static class Effects
{
    /// <summary>
    /// Plays an effect that goes with an object: at its feet, as large as it is,
    /// turned as it is turned. On a widget it plays around the middle, in real time.
    /// </summary>
    /// <param name="name">Of a file in art/effects, or a name of the game
    /// that stands for one; "{element}" is that of the unit.</param>
    /// <param name="aim">The way to the target, in units of the world, or
    /// the speed of a shot. Without it, shots look where they fly.</param>
    /// <param name="seconds">When a loop ends.</param>
    public static PlayingEffect Play(
        string name,
        SceneObject on,
        Vector2 offset = default,
        float scale = 1,
        Vector2 aim = default,
        float seconds = 0
    ) => Start(name, on, offset, scale, aim, seconds);

    /// <summary>Plays an effect at a place of the world.</summary>
    public static PlayingEffect Play(string name, Vector2 place, float scale = 1, Vector2 aim = default, float seconds = 0) =>
        Start(name, Scene.Root, place, scale, aim, seconds);

    /// <summary>The effect that a name stands for when a unit of this number plays it, in its element: for shots, which have no figure.</summary>
    public static string Find(string name, int unitId) => EffectPictures.Book.Find(name, $"{unitId}");

    /// <summary>Paints what effects need before they are seen.</summary>
    public static Task Prepare(IEnumerable<string> names)
    {
        if (Ui.Paper == null)
            return Task.CompletedTask;
        var book = EffectPictures.Book;
        var layers = names
            .SelectMany(name => book[book.Find(name)].Layers)
            .DistinctBy(layer => (layer.Picture, layer.Colours))
            .ToArray();
        float pixels = Ui.Density * Stage.Richness * FigureVisual.Size * 0.5f;
        return Task.Run(() => Parallel.ForEach(layers, layer => EffectPictures.Of(layer).Prepare(pixels)));
    }

    private static PlayingEffect Start(string name, SceneObject on, Vector2 offset, float scale, Vector2 aim, float seconds)
    {
        if (on is Widget)
            return on.Add(new PlayingEffect(name, null, offset, scale, aim, seconds) { InRealTime = true });
        var thing = new SceneObject(name) { Position = offset, Scale = new(scale) };
        var effect = thing.Add(new PlayingEffect(name, on == Scene.Root ? null : on, offset, scale, aim, seconds));
        thing.Parent = on;
        return effect;
    }
}

/// <summary>An effect that plays. To stop it twice, or after its end, is harmless.</summary>
public sealed class PlayingEffect : Component, IPaints
{
    /// <summary>Hero's height in the measure of recipes, and how far others may differ from it.</summary>
    private const float Hero = 245,
        Smallest = 0.6f,
        Largest = 2.4f;

    /// <summary>How long a stopped one fades.</summary>
    private const float Farewell = 0.25f;

    private static int plays;

    private readonly EffectPicture picture;
    private readonly FigurePlayer? figure;
    private readonly float seconds;
    private readonly Vector2 offset;
    private Vector2 before = Points.NoPoint,
        flight;
    private (string Look, float Times) size = ("", 1);

    internal PlayingEffect(string name, SceneObject? on, Vector2 offset, float scale, Vector2 aim, float seconds)
    {
        figure = on?.GetInChildren<FigurePlayer>();
        picture = new(name, figure?.Look ?? "", scale) { Seed = plays++ };
        (this.offset, Scale, Aim, this.seconds) = (offset, scale, aim, seconds);
    }

    /// <summary>The way to its target, or the speed at which it flies.</summary>
    public Vector2 Aim { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Goes on while the game is paused.</summary>
    public bool InRealTime { get; set; }

    /// <summary>How many seconds it has played.</summary>
    public float Age => picture.Time;

    /// <summary>How many seconds it lasts; without end for loops.</summary>
    public float Seconds => picture.Effect.Seconds;

    /// <summary>Fades it out and ends it.</summary>
    public void Stop() => picture.Ends = Math.Min(picture.Ends, picture.Time);

    /// <summary>Of those on widgets; in the world, its object has it too.</summary>
    private float Scale { get; }

    void IPaints.Paint(Pen pen, SKRect box)
    {
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateScale(Scale) * Matrix3x2.CreateTranslation(box.MidX + offset.X, box.MidY + offset.Y));
        picture.Draw(pen, Aim);
        pen.State = state;
    }

    protected internal override void Created()
    {
        if (Owner is Widget)
            return;
        foreach (var depth in Enum.GetValues<Depth>())
            if (picture.Effect.Layers.Any(layer => layer.Depth == depth))
                Owner.Add(new Sheet(this, depth));
    }

    /// <summary>A unit that comes back from its pool doesn't burn any more.</summary>
    protected internal override void OnDisabled() => picture.Ends = float.NegativeInfinity;

    protected internal override void Frame()
    {
        float step = (InRealTime ? Time.RealDelta : Time.Delta) * Speed;
        picture.Time += step;
        if (seconds > 0 && picture.Time >= seconds)
            Stop();
        if (picture.Time >= Math.Min(picture.Effect.Seconds, picture.Ends + Farewell))
        {
            if (Owner is Widget)
                Destroy();
            else
                Owner.Destroy();
            return;
        }
        if (!picture.Effect.Aims || Aim != default || step <= 0)
            return;
        var place = Owner.WorldPosition;
        if (!before.IsNoPoint() && place != before)
            flight = (place - before) / step;
        before = place;
    }

    /// <summary>Larger bodies have larger effects.</summary>
    private float SizeOf(FigurePlayer figure) =>
        ArtBaker.Book.Has(figure.Look)
            ? Math.Clamp(-ArtBaker.Book.FigureOf(figure.Look).Standing.Top / Hero, Smallest, Largest)
            : 1;

    private void Draw(Pen pen, Depth depth)
    {
        // Whoever turns into somebody larger keeps what is on him.
        if (figure != null && size.Look != figure.Look)
            size = (figure.Look, SizeOf(figure));
        // The figure may hang below its unit, larger or turned to the left.
        var world = (figure?.Owner ?? Owner.Parent ?? Owner).WorldMatrix;
        float area = world.M11 * world.M22 - world.M12 * world.M21,
            scale = MathF.Sqrt(MathF.Abs(area)) * Owner.Scale.X * FigureVisual.Size * size.Times;
        if (scale == 0)
            return;
        bool isLeft = area < 0 != (figure?.FacesLeft ?? false);
        pen.Transform(Matrix3x2.CreateScale(isLeft ? -scale : scale, scale));
        var aim = (Aim != default ? Aim : flight) * (Stage.Pixels / scale);
        picture.Draw(pen, depth, new(isLeft ? -aim.X : aim.X, -aim.Y));
    }

    /// <summary>One of its three depths: on the ground, behind its object, or before it.</summary>
    private sealed class Sheet : Visual
    {
        private readonly PlayingEffect effect;
        private readonly Art.Depth depth;

        public Sheet(PlayingEffect effect, Art.Depth depth)
        {
            (this.effect, this.depth) = (effect, depth);
            if (depth == Art.Depth.Ground)
                Order = -50;
            // However high it plays, it belongs to the feet below.
            else
                DepthShift =
                    effect.figure != null ? effect.offset.Y + (depth == Art.Depth.Behind ? -0.02f : 0.02f)
                    : depth == Art.Depth.Behind ? -0.4f
                    : 0.02f;
        }

        protected internal override float Reach => 700;

        protected internal override void Draw(Pen pen) => effect.Draw(pen, depth);
    }
}

/// <summary>An effect at one moment, for whoever draws: the world, or a widget. It keeps nothing but its time.</summary>
public sealed class EffectPicture
{
    /// <summary>So many sparks are never thinned out.</summary>
    private const int Few = 3;

    private static readonly List<Sprite> Sprites = [];

    public EffectPicture(string name, string unit = "", float scale = 1)
    {
        var book = EffectPictures.Book;
        Effect = book.At(scale, book.Find(name, unit));
    }

    internal Effect Effect { get; }

    public int Seed { get; set; }
    public float Time { get; set; }

    /// <summary>When a loop was stopped.</summary>
    public float Ends { get; set; } = float.PositiveInfinity;

    public bool IsOver => Time >= Math.Min(Effect.Seconds, Ends + 0.25f);

    /// <summary>Draws all of it around the pen's place, in the measure of figures: people are 245 high.</summary>
    public void Draw(Pen pen, Vector2 aim = default)
    {
        Draw(pen, Depth.Ground, aim);
        Draw(pen, Depth.Behind, aim);
        Draw(pen, Depth.Before, aim);
    }

    public void Draw(Pen pen, Depth depth, Vector2 aim = default)
    {
        if (pen.IsScout)
            return;
        foreach (var layer in Effect.Layers)
        {
            if (layer.Depth != depth)
                continue;
            Sprites.Clear();
            var picture = EffectPictures.Of(layer);
            layer.Show(new(Time, Seed, aim, Ends), picture.Box.Width, Sprites, Stage.Richness < 1 && layer.Count > Few ? 2 : 1);
            foreach (var sprite in Sprites)
                picture.Show(
                    pen,
                    sprite.Place,
                    layer.Adds ? new(sprite.Opacity, sprite.Opacity, sprite.Opacity, 0) : new(sprite.Opacity)
                );
        }
    }
}
