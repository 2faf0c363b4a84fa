namespace Emberhold.Shared;

/// <summary>Nothing is here yet: somebody from town stands in the middle, says so, and perhaps knows the way to where there is more.</summary>
public sealed class Nothing : Column
{
    private readonly Widget bubble;

    public Nothing(string speaker, string text, Widget? way = null)
        : base(gap: 44, centred: true)
    {
        Add(
            new Row(Frame.Paper with { Room = 34 }) { new Label(text, Style.Heading) }
                .At(Place.Centre)
                .As(out bubble)
        );
        Add(new Figure(speaker, scale: 2.4f).Size(620, 600));
        Add(way);
        this.Grow();
    }

    protected override void PaintChildren(Pen pen)
    {
        base.PaintChildren(pen);
        // The bubble's tail, turned down to whoever speaks.
        var (state, edge) = (pen.State, new Vector2(bubble.Box.MidX + 40, bubble.Box.Bottom - 4));
        pen.Transform(Matrix3x2.CreateRotation(-MathF.PI / 2, edge));
        pen.Tail(new(edge.X, edge.Y));
        pen.State = state;
    }
}
