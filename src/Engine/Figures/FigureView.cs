using System.Numerics;
using Emberhold.Art;
using SkiaSharp;

namespace Emberhold.Engine;

/// <summary>How a figure is seen, and the puppet that takes its poses. Nothing of this runs until somebody draws it.</summary>
internal sealed class FigureView
{
    /// <summary>Thickness of an outline, in units, and the directions in which ink is laid to make it.</summary>
    private const float Thick = 3.4f;

    /// <summary>How much slower and faster than usual legs can move.</summary>
    private const float Slowest = 0.4f,
        Fastest = 2.5f;

    private static readonly Vector2[] Around =
    [
        .. Enumerable.Range(0, 8).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)) * Thick),
    ];

    private static readonly Vector4 Ink = new(Inks.Unit.Red / 255f, Inks.Unit.Green / 255f, Inks.Unit.Blue / 255f, 1);

    /// <summary>A wide pale spot and a small dark one: shares of the figure's own width, and their opacity.</summary>
    private static readonly (float Width, float Height, byte Opacity)[] Shadows = [(0.92f, 0.29f, 66), (0.64f, 0.185f, 96)];

    private readonly float age = GameRandom.Looks.Float(0, 10);
    private Puppet? puppet;

    /// <summary>Ground covered since the last pose, and how far a running clip has come by it.</summary>
    private float walked,
        step;

    private Vector4 light;
    private float flash = -10,
        flashing;
    private bool melts;

    /// <summary>Time that passed since the last pose.</summary>
    private float unseen;

    public void Advance(float seconds, float speed)
    {
        unseen += seconds * speed;
        flash -= seconds;
    }

    /// <summary>A new clip begins: the last pose melts into it.</summary>
    public void Melt() => melts = true;

    public void Walk(float way) => walked += way;

    /// <summary>Under a hail of blows it still shows its own colours most of the time.</summary>
    public void Flash(Vector4 colour, float seconds)
    {
        if (flash > -2 * seconds)
            return;
        (light, flash, flashing) = (colour, seconds, seconds);
    }

    public void Draw(FigurePlayer player, string look, Pen pen)
    {
        if (pen.IsScout)
        {
            Pictures.Expect(FigurePlates.Of(look, pen.Fineness).Work);
            return;
        }
        var plates = FigurePlates.Ready(look, pen.Fineness);
        TakePose(player, plates.Figure);

        var state = pen.State;
        if (player.FacesLeft)
            pen.Transform(Matrix3x2.CreateScale(-1, 1));
        // A blow presses it down and back; its feet stay.
        if (flash > -flashing && flashing > 0)
        {
            float give = MathF.Sin(MathF.PI * Math.Clamp((flash + flashing) / (2 * flashing), 0, 1));
            pen.Transform(new Matrix3x2(1 + 0.05f * give, 0, 0.1f * give, 1 - 0.09f * give, -9 * give, 0));
        }
        float alpha = player.Tint.W * state.Alpha;
        pen.State = pen.State with { Alpha = 1 };
        if (alpha >= 1)
            Draw(player, plates, pen);
        else if (alpha > 0)
            Fade(player, plates, pen, alpha);
        // Light without alpha is added, and where plates overlap it can't get brighter than bright.
        if (flash > 0 && alpha > 0)
            Lay(pen, plates, new Vector4(light.X, light.Y, light.Z, 0) * (MathF.Min(1, 2 * flash / flashing) * alpha), default);
        pen.State = state;
    }

    private void Fade(FigurePlayer player, FigurePlates plates, Pen pen, float alpha) =>
        pen.AsOne(RoomOf(plates), alpha, pen => Draw(player, plates, pen));

    private void Draw(FigurePlayer player, FigurePlates plates, Pen pen)
    {
        var pose = puppet!.Pose;
        var tint = player.Tint with { W = 1 };
        if (player.Outline.W > 0)
            foreach (var way in Around)
                Lay(pen, plates, player.Outline with { W = 1 }, way);
        Lay(pen, plates, Ink * tint, default);
        foreach (ref readonly var plate in (pose.Behind ? plates.Behind : plates.Front).AsSpan())
            pen.Plate(plates.Sheet, pose.EyesClosed ? plate.Closed : plate.Paint, plates.Scale, pose.Places[plate.Bone], tint);
    }

    /// <summary>All ink in one colour, moved a little.</summary>
    private void Lay(Pen pen, FigurePlates plates, Vector4 colour, Vector2 way)
    {
        var pose = puppet!.Pose;
        foreach (ref readonly var plate in (pose.Behind ? plates.Behind : plates.Front).AsSpan())
        {
            var place = pose.Places[plate.Bone];
            place.Translation += way;
            pen.Plate(plates.Sheet, plate.Ink, plates.Scale, place, colour);
        }
    }

    /// <summary>What it may cover while it jumps and swings its weapon.</summary>
    private static SKRect RoomOf(FigurePlates plates)
    {
        var room = plates.Figure.Standing;
        room.Inflate(MathF.Max(room.Width / 2, room.Height), room.Height / 2);
        return room;
    }

    /// <summary>The soft shadow on the ground: it gets small when the figure leaps.</summary>
    public void DrawShadow(FigurePlayer player, Pen pen)
    {
        if (pen.IsScout || puppet == null)
            return;
        var figure = puppet.Figure;
        var (x, wider) = figure.Body.Shadow(puppet.Pose);
        if (player.FacesLeft)
            x = -x;
        float reach = figure.Rig.Shadow,
            high = Math.Min(wider, 1);
        foreach (var (width, height, opacity) in Shadows)
            pen.Oval(
                new(x - reach * width * wider, -reach * height * high, x + reach * width * wider, reach * height * high),
                new(28, 20, 80, (byte)(opacity * player.Tint.W))
            );
    }

    private void TakePose(FigurePlayer player, Art.Figure figure)
    {
        if (puppet?.Figure != figure)
            (puppet, melts) = (new(figure, age), false);
        // Whoever is hidden is drawn twice in a frame.
        else if (unseen == 0 && !melts)
            return;
        if (melts)
        {
            puppet.Melt();
            step = 0;
        }
        melts = false;
        if (player.Now is { } now && now.Form.Moves == figure.Body.Moves)
        {
            float share = now.Share;
            Vector2 wind = default;
            if (now.Motion.Clip.Stride is var stride && stride != default)
            {
                // Feet keep step with the ground as far as legs can; who is held up runs on the spot.
                float usual = unseen * now.Speed / now.Length;
                float done = walked > 0 ? Math.Clamp(walked / stride.Length(), Slowest * usual, Fastest * usual) : usual;
                step = share = (step + done) % 1;
                if (unseen > 0)
                    wind = stride * (-done / unseen);
            }
            puppet.Move(now.Motion, share, unseen, wind);
        }
        else
            puppet.Move(null, 0, unseen);
        walked = 0;
        unseen = 0;
    }
}
