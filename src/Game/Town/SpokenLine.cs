/*
 * Draws a speech bubble over one figure in town for a few seconds. Say takes over the speaker, the
 * text and the end time, and holds the speaker's Stroller still; LateFrame keeps the bubble with
 * the speaker and lets them walk on once the time is up. Draw and Covers share the box from
 * Bubble, so what is tested is where the full-grown bubble stands.
 */
using SkiaSharp;

namespace Emberhold.Town;

/// <summary>A bubble above the head of somebody in town. Only one speaks at a time.</summary>
internal sealed class SpokenLine : Visual
{
    private const float Wide = 330,
        Edge = 24,
        Head = 190,
        Tail = 30,
        Lasts = 4;

    private SceneObject? speaker;
    private Stroller? stands;
    private TextBlock? text;
    private double until;

    public bool IsOver => Time.Now >= until;

    /// <summary>Whoever is out for a walk stops for it: the words would go with them, below the buttons at the edge.</summary>
    public void Say(SceneObject who, string line)
    {
        // The former speaker is released first; once stands is overwritten, nothing here could set
        // them walking again.
        GoOn();
        (speaker, text, until) = (who, TextBlock.Of(line, Style.Text, Wide), Time.Now + Lasts);
        stands = who.Get<Stroller>();
        stands?.Enabled = false;
        Owner.Scale = default;
        Owner.TweenScale(1, 0.25f).Ease(Ease.OutBack);
    }

    private void GoOn()
    {
        stands?.Enabled = true;
        // Forgetting the walker makes further calls harmless: LateFrame comes here in each frame
        // after the end and must not keep switching it on.
        stands = null;
    }

    /// <summary>Whether the bubble hides something of this part of the world.</summary>
    public bool Covers(SKRect part)
    {
        if (text == null || IsOver)
            return false;
        // The bubble is measured in pixels with y downwards, the world with y upwards, so the
        // bubble's bottom edge gives the lowest y in the world.
        var bubble = Bubble;
        return SKRect
            .Create(
                Owner.Position.X + bubble.Left / Stage.Pixels,
                Owner.Position.Y - bubble.Bottom / Stage.Pixels,
                bubble.Width / Stage.Pixels,
                bubble.Height / Stage.Pixels
            )
            .IntersectsWith(part);
    }

    /// <summary>
    /// Needs a text, which both callers check first. The bottom edge stays at -190 and longer texts
    /// grow upwards: a text 40 high puts the top at -278.
    /// </summary>
    private SKRect Bubble =>
        SKRect.Create(-text!.Width / 2 - Edge, -Head - text.Height - 2 * Edge, text.Width + 2 * Edge, text.Height + 2 * Edge);

    protected override void Created() => (Order, SeenOn) = (110, SeenOn.World);

    protected override void LateFrame()
    {
        if (speaker != null)
            Owner.Position = speaker.Position;
        if (IsOver)
            GoOn();
    }

    protected override void Draw(Pen pen)
    {
        if (text == null || IsOver)
            return;
        var size = Owner.Scale.X;
        // It grows from a point 30 below its lower edge, towards the speaker's head, rather than
        // from its own middle.
        pen.Transform(Matrix3x2.CreateScale(size, new Vector2(0, -Head + Tail)));
        // Fades over the last quarter of a second: with 0.125 left it is half visible.
        pen.Fade((float)Math.Clamp((until - Time.Now) * 4, 0, 1));
        var box = Bubble;
        pen.Frame(Engine.Frame.Paper, box);
        // The turn is for the tail alone; restoring the state afterwards keeps the text upright.
        var state = pen.State;
        pen.Transform(Matrix3x2.CreateRotation(-MathF.PI / 2, new(0, box.Bottom - 5)));
        pen.Tail(new(0, box.Bottom - 5));
        pen.State = state;
        pen.OnPaper();
        pen.Write(text, SKRect.Inflate(box, -Edge, -Edge), Place.Centre, null);
    }
}
