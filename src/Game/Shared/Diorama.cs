namespace Emberhold.Shared;

/// <summary>A framed picture in which somebody stands: a ring, a room, the way ahead. Those added later stand in front.</summary>
internal sealed class Diorama : Stack
{
    /// <param name="height">Null where it grows with its room.</param>
    public Diorama(Widget picture, float? height = null)
    {
        // A picture that brings its own place is higher than the frame, and shows a part of itself.
        Add(picture);
        this.Size(height: height);
    }

    protected override void PaintChildren(Pen pen)
    {
        var state = pen.State;
        pen.Within(Box);
        base.PaintChildren(pen);
        pen.State = state;
        pen.Draw("ui/picture-frame", Box, 40);
    }
}
