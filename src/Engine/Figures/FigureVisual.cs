using System.Numerics;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>
/// Shows the figure of its object in the world, with its shadow on the ground. The
/// object's scale is that of the figure, and a negative one turns it to the left.
/// </summary>
public sealed class FigureVisual : Visual
{
    /// <summary>Pixels for each unit of a figure: people are 245 units tall, and not quite two units of the world.</summary>
    public const float Size = 0.8f;

    /// <summary>Whoever comes further between two pictures was put there, in units of the world.</summary>
    private const float Jump = 1;

    /// <summary>How far arms and weapons reach beyond a body that stands, as a share of its height.</summary>
    private const float Arms = 0.2f;

    private FigurePlayer player = null!;
    private Vector2 last;

    /// <summary>How far it is above the ground, in units of the world: its shadow stays there, and it is before whoever it flies over.</summary>
    public float Height
    {
        get;
        set => (DepthShift, field) = (DepthShift + value - field, value);
    }

    protected internal override float Reach => 700;

    /// <summary>With room for raised arms.</summary>
    protected internal override SKRect Body
    {
        get
        {
            var (box, place) = (player.Standing, Owner.WorldMatrix);
            float high = -box.Top * Size * place.M22,
                side = box.Width / 2 * Size * MathF.Abs(place.M11) + high * Arms;
            return new(-side, -high * (1 + Arms), side, high * Arms);
        }
    }

    protected internal override void Created()
    {
        player = Owner.GetOrAdd<FigurePlayer>();
        Owner.Add(new Shadow(this));
    }

    protected internal override void Draw(Pen pen)
    {
        var at = Owner.WorldPosition;
        float way = Vector2.Distance(at, last);
        if (way is > 0.001f and < Jump)
            player.Walked(way * Stage.Pixels / (Size * Math.Abs(Owner.WorldMatrix.M22)));
        last = at;
        Enter(pen);
        player.Draw(pen);
    }

    private void Enter(Pen pen)
    {
        var place = Owner.WorldMatrix;
        pen.Transform(Matrix3x2.CreateScale(place.M11 * Size, place.M22 * Size));
    }

    /// <summary>Lies below all figures, not only below its own.</summary>
    private sealed class Shadow : Visual
    {
        /// <summary>The higher up, the smaller a shadow, but never less than this: somebody may come down there.</summary>
        private const float Smallest = 0.6f;

        private readonly FigureVisual figure;

        public Shadow(FigureVisual figure) => (this.figure, Order) = (figure, -10);

        protected internal override float Reach => figure.Reach + figure.Height * Stage.Pixels;

        protected internal override void Draw(Pen pen)
        {
            pen.Transform(Matrix3x2.CreateTranslation(0, figure.Height * Stage.Pixels));
            figure.Enter(pen);
            pen.Transform(Matrix3x2.CreateScale(MathF.Max(Smallest, 1 - 0.1f * figure.Height)));
            figure.player.DrawShadow(pen);
        }
    }
}
